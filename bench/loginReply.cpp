// A player's login reply of 2 MB is read, and five fields of each of its records: our own record type beside two widely
// used libraries. "memory" is what the reply holds, in sizes of its text.
#include "value/value.h"

#include <benchmark/benchmark.h>
#include <malloc.h>
#include <nlohmann/json.hpp>
// Has to stand before the RapidJSON headers: it switches on their std::string overloads, which
// Rapid uses to parse the text and to look up members by name.
#define RAPIDJSON_HAS_STDSTRING 1
#include <rapidjson/document.h>

#include <random>

namespace {
enum class Kind { number, numbers, items, name, text, fraction, truth };

// One table of the reply. The first of its fields is Id, which write() puts down by itself; asked
// holds the five names that the sums read.
struct Section {
    std::string name;
    std::vector<std::pair<std::string, Kind>> fields;
    bool isById;    // a record of records, not a list
    std::vector<std::string> asked = {};
};

// The constructor settles the shape of all sections before it writes their text. As the seed is
// fixed, each run of a build gets the same reply, and results can be compared.
class Reply {
public:
    Reply() {
        for (int i = 0; i < 14; i++) sections.push_back(makeSection(i));
        json = R"({"Result":0,"ServerTime":1735200000,"RoleRecord":{"Name":"Ann","VitData":{"Remaining":12}})";
        for (const Section& section : sections) write(section);
        json += '}';
    }

    std::vector<Section> sections;
    std::string json;

private:
    Section makeSection(int number);
    void write(const Section& section);
    std::string value(Kind kind);
    // About two of three numbers are below 1000, the others anything below two billion, so both
    // short and long ones are read.
    std::string number() { return std::to_string(random() % (random() % 3 ? 1000 : 2000000000)); }
    // Gives 0 to most - 1 entries, so with a most of 6 there are five at the utmost. The last one,
    // where left is 1, gets no comma.
    template <class Make> std::string list(unsigned most, Make make) {
        std::string items;
        for (unsigned left = unsigned(random() % most); left > 0; left--) items += make() + (left > 1 ? "," : "");
        return '[' + items + ']';
    }

    std::mt19937 random{7};
};

constexpr const char* words[] = {"Level", "Star", "Rank", "Guild", "Palace", "Garden", "Friend", "Reward", "Event",
    "Skill", "Count", "Time", "Begin", "End", "Total", "Daily", "Visit", "Gift", "Power", "Charm", "Wisdom", "Child",
    "Bonus", "State", "Next", "Last", "Refresh", "Buy"};

Section Reply::makeSection(int number) {
    Section section{std::string(words[number]) + "Records", {{"Id", Kind::number}}, number % 2 == 0};
    // 6 to 40 fields, Id among them. The loop counts fields and not attempts, as a name that is
    // already there is drawn again.
    const std::size_t count = 6 + random() % 35;
    while (section.fields.size() < count) {
        std::string name;
        for (unsigned more = unsigned(random() % 3) + 1; more > 0; more--) name += words[random() % std::size(words)];
        if (std::ranges::count(section.fields, name, &std::pair<std::string, Kind>::first) > 0) continue;
        const unsigned part = unsigned(random() % 100);
        section.fields.emplace_back(name, part < 62   ? Kind::number
                                          : part < 72 ? Kind::numbers
                                          : part < 78 ? Kind::items
                                          : part < 90 ? Kind::name
                                          : part < 94 ? Kind::text
                                          : part < 97 ? Kind::fraction
                                                      : Kind::truth);
    }
    std::vector<std::string> numbers;
    for (const auto& [name, kind] : section.fields)
        if (kind == Kind::number) numbers.push_back(name);
    // Spreads the five over the record: of 21 numbers it takes those at 0, 5, 10, 15 and 20. Fewer
    // than five would repeat some, and Id keeps the list from being empty. Only whole numbers are
    // asked for, as the sums read integers.
    for (std::size_t i = 0; i < 5; i++) section.asked.push_back(numbers[i * (numbers.size() - 1) / 4]);
    return section;
}

void Reply::write(const Section& section) {
    json += ",\"" + section.name + "\":" + (section.isById ? '{' : '[');
    // Keeps the sections alike in size: 6 fields give 1000 records, 40 fields give 150, about 6000
    // values either way.
    const int count = 6000 / int(section.fields.size());
    for (int i = 0; i < count; i++) {
        const std::string id = std::to_string(1000 + i * 7);
        json += (i ? "," : "") + (section.isById ? '"' + id + "\":" : std::string()) + "{\"Id\":" + id;
        for (std::size_t field = 1; field < section.fields.size(); field++)
            json += ",\"" + section.fields[field].first + "\":" + value(section.fields[field].second);
        json += '}';
    }
    json += section.isById ? '}' : ']';
}

std::string Reply::value(Kind kind) {
    switch (kind) {
    case Kind::number: return number();
    case Kind::numbers: return list(6, [&] { return number(); });
    case Kind::items: return list(4, [&] { return "{\"ItemId\":" + number() + ",\"Num\":" + number() + '}'; });
    case Kind::name: return "\"name" + number() + '"';
    case Kind::text: return "\"Gr\u00fc\u00dfe aus dem Garten, \\\"heute\\\" um " + number() + " Uhr\\n\"";
    case Kind::fraction: return number() + "." + std::to_string(1 + random() % 99);
    case Kind::truth: return random() % 2 ? "true" : "false";
    }
    return "null";
}

const Reply& reply() {
    static const Reply only;
    return only;
}

struct Own {
    static Value parse(const std::string& json) { return Value::parse(json); }
    static std::int64_t sum(const Value& root, const Section& section) {
        std::int64_t sum = 0;
        for (const Value record : root[section.name].items())
            for (const std::string& name : section.asked) sum += record[name].integer();
        return sum;
    }
};

struct Nlohmann {
    static nlohmann::json parse(const std::string& json) { return nlohmann::json::parse(json); }
    static std::int64_t sum(const nlohmann::json& root, const Section& section) {
        std::int64_t sum = 0;
        // Iterating a JSON object gives its values, so the loop serves both kinds of section. The
        // const lookup needs a name that is there, and write() gives each record all fields of its
        // section.
        for (const auto& record : root[section.name])
            for (const std::string& name : section.asked) sum += record[name].get<std::int64_t>();
        return sum;
    }
};

struct Rapid {
    static std::unique_ptr<rapidjson::Document> parse(const std::string& json) {
        auto document = std::make_unique<rapidjson::Document>();
        // Both flags are off by default. With them RapidJSON checks the UTF-8 and rounds fractions
        // exactly, work that nlohmann does unasked.
        document->Parse<rapidjson::kParseValidateEncodingFlag | rapidjson::kParseFullPrecisionFlag>(json);
        return document;
    }
    static std::int64_t sum(const std::unique_ptr<rapidjson::Document>& root, const Section& section) {
        std::int64_t sum = 0;
        const auto add = [&](const rapidjson::Value& record) {
            for (const std::string& name : section.asked) sum += record[name].GetInt64();
        };
        const rapidjson::Value& records = (*root)[section.name];
        if (section.isById)
            for (const auto& [id, record] : records.GetObject()) add(record);
        else
            for (const auto& record : records.GetArray()) add(record);
        return sum;
    }
};

double memoryHeld() {
    malloc_trim(0);
    const auto info = mallinfo2();
    // Blocks that malloc maps on their own are counted in hblkhd and not in uordblks; a large one
    // would be missed without the sum.
    return double(info.uordblks + info.hblkhd);
}

template <class Library> void readReply(benchmark::State& state) {
    const std::string& json = reply().json;
    std::int64_t sum = 0;
    for (auto _ : state) {
        // root dies at the end of each round, so freeing it is timed too.
        const auto root = Library::parse(json);
        for (const Section& section : reply().sections) sum += Library::sum(root, section);
    }
    benchmark::DoNotOptimize(sum);
    // Taken after the timed loop, with one reply kept alive: the growth of the heap over the size
    // of the text, so 2 means twice the text.
    const double before = memoryHeld();
    const auto kept = Library::parse(json);
    state.counters["memory"] = (memoryHeld() - before) / double(json.size());
    state.SetBytesProcessed(std::int64_t(json.size()) * state.iterations());
}
}

BENCHMARK(readReply<Own>)->Unit(benchmark::kMillisecond);
BENCHMARK(readReply<Nlohmann>)->Unit(benchmark::kMillisecond);
BENCHMARK(readReply<Rapid>)->Unit(benchmark::kMillisecond);
