// What a practice file says twice or what nobody reads is a slip of its author, and the player sees less than was written.
// A guide that names such a thing misleads the author of a server.
#include "ClientTest.h"
#include "engine/files.h"
#include "practice/Court.h"
#include "tools/firstOf.h"
#include "value/lists.h"

#include <algorithm>
#include <fstream>
#include <functional>
#include <set>
#include <sstream>
#include <unordered_set>

namespace {
using Words = std::unordered_set<std::string>;

// Digits count too, so that an action number such as 15408 comes out of a text as a word. The cast
// is needed because isalnum is undefined for a negative char.
bool isLetter(char letter) { return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_'; }

// Hands over each unbroken run of letters with the place where it starts. The inner loop stops on
// a separator, hence the next search begins one behind it: "a, 12" gives "a" at 0 and "12" at 3,
// and the empty run between comma and space is dropped.
void eachWord(const std::string& text, const std::function<void(std::string, std::size_t)>& found) {
    for (std::size_t from = 0, to = 0; from < text.size(); from = to + 1) {
        for (to = from; to < text.size() && isLetter(text[to]); to++) {}
        if (to > from) found(text.substr(from, to - from), from);
    }
}

// Scans the raw text and keeps one set of keys for each brace that is open, since two objects may
// well share a key. The text has to be valid JSON: braces must pair up and strings must close.
std::vector<std::string> repeatedKeys(const std::string& json) {
    std::vector<std::string> repeated;
    std::vector<std::set<std::string>> open;
    for (std::size_t at = 0; at < json.size(); at++) {
        if (json[at] == '{') open.emplace_back();
        if (json[at] == '}') open.pop_back();
        if (json[at] != '"') continue;
        const std::size_t from = at + 1;
        // A backslash moves on by one more, so an escaped quote does not end the string.
        // Afterwards the position is on the closing quote, and braces inside a string are never
        // counted.
        for (at = from; json[at] != '"'; at++) at += json[at] == '\\';
        // A string with no colon behind it is a value and may be repeated.
        if (json[json.find_first_not_of(" \n", at + 1)] != ':') continue;
        if (const std::string key = json.substr(from, at - from); !open.back().insert(key).second)
            repeated.push_back(key);
    }
    return repeated;
}

// The constructor gathers the texts of the practice files and the words of the sources before a
// test begins. GoogleTest builds a new fixture for each test, so what the maps of people collect
// does not carry over to the next one.
class PracticeFilesTest : public ClientTest {
protected:
    PracticeFilesTest() {
        for (const files::Entry& file : files::list(Folder::practice)) {
            texts[file.name] = *files::read(Folder::practice, file.name);
            noteValues(Value::parse(texts[file.name]));
        }
        // The path is relative: the tests must run from the folder that holds src, and noteSource
        // relies on paths that begin with it.
        for (const auto& file : std::filesystem::recursive_directory_iterator("src"))
            if (file.is_regular_file()) noteSource(file.path());
    }

    void noteSource(const std::filesystem::path& path) {
        std::stringstream content;
        content << std::ifstream(path).rdbuf();
        const std::string source = content.str();
        const bool isClient = !path.string().starts_with("src/practice");
        eachWord(source, [&](const std::string& word, std::size_t at) {
            read.insert(word);
            if (isClient) readByClient.insert(word);
            // In "action = 15400" the number is noted as a first, from which isAsked counts on.
            // Without the check of the position, at - 2 would wrap around at the start of a file.
            if (at > 1 && source.compare(at - 2, 2, "= ") == 0) firsts.insert(word);
        });
    }

    // Text values count as read, for one entry may name a field of another. Keys are not noted
    // here, or each would vouch for itself.
    void noteValues(const Value& value) {
        if (value.kind() == Value::Kind::text)
            eachWord(value.text(), [this](const std::string& word, std::size_t) { read.insert(word); });
        for (const auto& [key, inner] : value.fields()) noteValues(inner);
    }

    // Some names are put together, such as that of the "Red" and the "Blue" team.
    static bool isAmong(const Words& words, const std::string& name) {
        if (words.contains(name)) return true;
        // Cuts the name before a character that is no lowercase letter and wants both halves
        // known: "RedScore" passes if "Red" and "Score" are words. The first half has at least
        // three characters, and there is only one cut.
        for (std::size_t at = 3; at < name.size(); at++)
            if (!std::islower(static_cast<unsigned char>(name[at])) && words.contains(name.substr(0, at)) &&
                words.contains(name.substr(at)))
                return true;
        return false;
    }

    // Some features count their actions on from the first.
    bool isAsked(int action) const {
        constexpr int mostOfOneFeature = 15;
        if (read.contains(std::to_string(action))) return true;
        // With a first of 15400, the actions up to 15415 count as asked and 15416 does not.
        for (int first = action - mostOfOneFeature; first < action; first++)
            if (firsts.contains(std::to_string(first))) return true;
        return false;
    }

    void expectRead(const Value& table, const std::string& where) {
        for (const auto& [key, inner] : table.fields()) {
            if (key.kind() == Value::Kind::text)
                eachWord(key.text(), [&](const std::string& word, std::size_t) {
                    // Only capitalized words of four characters or more are taken for field names,
                    // so numbers, ids and short keys pass unchecked.
                    const bool isName = word.size() > 3 && std::isupper(static_cast<unsigned char>(word[0]));
                    EXPECT_TRUE(!isName || isAmong(read, word)) << where << ": nothing reads " << word;
                });
            expectRead(inner, where);
        }
    }

    // Whatever is told first of a person stands, and each later mention must agree with it. Names
    // that the state "People" lacks are passed over.
    void expectPerson(const Value& name, const Value& id, const Value& server, const std::string& where) {
        if (!people[name]) return;
        const auto expectOne = [&](std::map<std::string, std::string>& known, const Value& key, const Value& told) {
            // emplace leaves an earlier entry alone and returns it, so a second, different value
            // is compared with the first. A value that is left out contradicts nothing.
            if (told)
                EXPECT_EQ(known.emplace(key.text(), told.text()).first->second, told.text())
                    << where << " tells it of " << name.text();
        };
        if (server.integer() > 0) expectOne(servers, name, server);
        if (id.integer() <= 0) return;
        // Both directions are needed: the first finds a person with two ids, the second an id that
        // two people share.
        expectOne(ids, name, id);
        expectOne(names, id, name);
    }

    // A record names him beside his id or under it, a row of rivals has {name, score, server, id}.
    void expectSamePeople(const Value& table, const std::string& where) {
        // A key above this is taken for the person's id if the record has no id field of its own;
        // a lower one may be a mere place in a list.
        constexpr int firstId = 1000;
        for (const auto& [key, inner] : table.fields()) {
            expectPerson(firstOf({inner["NickName"], inner["EnemyNickName"]}),
                firstOf({inner["RoleGuid"], inner["Rid"], inner["EnemyRid"], key.integer() > firstId ? key : Value()}),
                firstOf({inner["ServerId"], inner["SrvId"], inner["EnemySrvId"]}), where);
            if (key == "Rivals")
                for (const Value& row : inner.items()) expectPerson(row[1], row[4], row[3], where);
            expectSamePeople(inner, where);
        }
    }

    std::map<std::string, std::string> texts;    // of the files, by name
    // The first has words from the sources and from text values in the practice files, the second
    // only from sources outside src/practice.
    Words read, readByClient, firsts;
    const Value people = Court().state("People");
    std::map<std::string, std::string> ids, names, servers;    // of these
};
}

TEST_F(PracticeFilesTest, SayNothingTwice) {
    // Tries the scanner itself first: the quoted "a" inside a string and those of the inner
    // objects do not count, only the second one of the outer object.
    EXPECT_EQ(
        repeatedKeys(R"({"a": {"b": "\"a\":"}, "b": [{"a": 1}, {"a": 2}], "a": 3})"), std::vector<std::string>{"a"});
    for (const auto& [name, json] : texts)
        for (const std::string& key : repeatedKeys(json)) ADD_FAILURE() << name << " has " << key << " twice";
}

TEST_F(PracticeFilesTest, SayNothingThatNobodyReads) {
    for (const auto& [name, json] : texts) {
        const Value file = Value::parse(json);
        expectRead(file, name);
        // The outermost keys are the actions; one whose integer is 0 is not taken for an action.
        for (const auto& [action, reply] : file.fields())
            EXPECT_TRUE(action.integer() == 0 || isAsked(int(action.integer())))
                << name << ": nobody asks " << action.text();
    }
}

TEST_F(PracticeFilesTest, TheGuideToFieldsNamesOnlyWhatTheClientReads) {
    std::stringstream guide;
    guide << std::ifstream("docs/server-fields.md").rdbuf();
    int names = 0;
    eachWord(guide.str(), [&](const std::string& word, std::size_t) {
        const auto isUpper = [](unsigned char letter) { return std::isupper(letter) != 0; };
        // A capital at the start, another further on and a small letter somewhere: "NickName" is a
        // field, "Name" and "JSON" are not.
        const bool isField = isUpper(word[0]) && std::any_of(word.begin() + 1, word.end(), isUpper) &&
                             std::ranges::any_of(word, [](unsigned char letter) { return std::islower(letter) != 0; });
        if (isField) EXPECT_TRUE(isAmong(readByClient, word)) << word;
        if (word.size() == 5 && std::isdigit(static_cast<unsigned char>(word[0])))
            EXPECT_TRUE(isAsked(int(Value(word).integer())) || readByClient.contains("push" + word)) << word;
        names += isField;
    });
    // A guide that could not be opened would give no words, and the checks above would pass
    // without having looked at anything.
    EXPECT_GT(names, 100);
}

// Who has two ids is two people to the client: it proposes a friend as a new one, and shows another's profile.
TEST_F(PracticeFilesTest, APersonHasOneIdAndOneServer) {
    // The maps are shared by the files, so two files that contradict each other are found as well.
    for (const auto& [name, json] : texts)
        for (const auto& [action, known] : Value::parse(json).fields()) expectSamePeople(known, name);
    EXPECT_GT(ids.size(), 40u);
}

// The rivals are of the player's own kind: he can overtake the next one, and none has what nobody can ever reach.
TEST_F(PracticeFilesTest, RivalsAreWithinReachOfOneAnother) {
    constexpr int mostTimes = 10;
    const Court court;
    for (const auto& [name, standing] : court.state("Standings").fields()) {
        std::vector<std::int64_t> scores;
        for (const Value& rival : standing["Rivals"].items())
            scores.push_back(firstOf({rival["Score"], rival[2]}).integer());
        std::ranges::sort(scores);
        // Sorted upwards, each score is held against its lower neighbour: after 50, 500 is within
        // reach and 501 is not. After a 0, only another 0 passes.
        for (std::size_t rank = 1; rank < scores.size(); rank++)
            EXPECT_LE(scores[rank], mostTimes * scores[rank - 1]) << name.text();
    }
}

// Whoever lacks a thing is sent there.
TEST_F(PracticeFilesTest, TheMarketSellsWhatIsSaidToComeFromIt) {
    const Court court;
    int named = 0;
    // Each item type tells which table has its things and which column of that table has their id,
    // so the shop is searched by type and id together.
    for (const Value& type : court.tables()["TcItemType"].items())
        for (const Value& thing : court.tables()[type["CfgTable"].text()].items()) {
            if (thing["FromDesc"] != "Market") continue;
            named++;
            EXPECT_TRUE(findRecord(
                court.tables()["TcShop"], {{"ItemType", type["ItemType"]}, {"ItemId", thing[type["KeyName"].text()]}}))
                << thing["Name"].text();
        }
    EXPECT_GT(named, 0);
}
