// Every table that comes with the client is read here once, so that no screen is the first to meet a broken one.
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "configs/table.h"
#include "engine/files.h"
#include "i18n/Phrases.h"
#include "practice/Court.h"
#include "tools/text.h"
#include "value/lists.h"

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

namespace {
using DataFilesTest = ClientTest;

// What a translation must keep: the places for values, and the "#" marks of coloured pieces.
std::vector<std::string> marksOf(const std::string& text) {
    std::vector<std::string> marks;
    // A place is taken with its braces and name, so "{n} of #{m}#" gives "{n}", "#", "{m}" and
    // "#". Repeated marks are kept, since their number has to agree too.
    for (std::size_t at = 0; (at = text.find_first_of("{#", at)) != text.npos; at++)
        marks.push_back(text[at] == '#' ? "#" : text.substr(at, text.find('}', at) + 1 - at));
    // Another language may need another order of words, so just the set of marks is compared, with
    // repeats, and not their sequence.
    std::ranges::sort(marks);
    return marks;
}

// A copy of a configuration table stands for the whole table; texts that are not translated fall back on English.
void expectSameForm(const Value& base, const Value& copy, const std::string& where, bool isWhole) {
    // For a whole table a missing entry goes on to the comparison of kinds and fails there.
    if (copy.isNone() && !isWhole) return;
    if (base.kind() != copy.kind()) {
        ADD_FAILURE() << where << " is not translated: " << base.json();
        return;
    }
    // A key that the base lacks would never be asked for, so a misspelt one is told of here. The
    // loop at the end goes over the base's keys instead and finds those that the copy lacks.
    for (auto [key, entry] : copy.fields()) EXPECT_FALSE(base[key].isNone()) << where << " has " << key.text();
    // Numbers and switches are no matter of language and must be equal. Tables pass here because
    // their entries are compared one by one below.
    if (base.kind() != Value::Kind::text) EXPECT_TRUE(base.isTable() || base == copy) << where << ": " << copy.json();
    EXPECT_EQ(marksOf(base.text()), marksOf(copy.text())) << where << ": " << copy.text();
    for (auto [key, entry] : base.fields()) expectSameForm(entry, copy[key], where + "." + key.text(), isWhole);
}

void addTexts(const Value& value, std::set<std::string>& texts) {
    // Values alone are collected, at any depth. Keys are left out, as they are not shown as texts
    // here.
    if (value.kind() == Value::Kind::text) texts.insert(value.text());
    for (const auto& [key, entry] : value.fields()) addTexts(entry, texts);
}

// Each English text with its translation.
using Translations = std::vector<std::pair<std::string, std::string>>;

void addTranslations(const Value& english, const Value& own, Translations& texts) {
    if (own.kind() == Value::Kind::text) texts.emplace_back(english.text(), own.text());
    // The walk follows the translation and not the English table, so texts that are not translated
    // yet make no pair. The same key on both sides keeps the two in step.
    for (const auto& [key, entry] : own.fields()) addTranslations(english[key], entry, texts);
}

// What the rules of the practice server say stands in their code.
std::string codeOfRules() {
    std::string code;
    // The path is relative, so the tests have to run from the root of the project. The order of
    // the files is open, which does no harm to callers that search the joined text.
    for (const auto& file : std::filesystem::recursive_directory_iterator("src/practice")) {
        if (file.is_directory()) continue;
        std::ifstream source(file.path());
        code.append(std::istreambuf_iterator<char>(source), {});
    }
    return code;
}

// Words such as "$sent" in "$sent Field", and the names in "$gives", which are the author's own.
void addOrders(const Value& value, std::set<std::string>& words, std::set<std::string>& booked) {
    static const std::regex order("^\\$[a-z]+");
    const auto add = [&](const Value& said) {
        // Keys and values both pass through here. What is not a text becomes an empty one, which
        // the pattern cannot match.
        const std::string text = said.kind() == Value::Kind::text ? said.text() : "";
        if (std::smatch word; std::regex_search(text, word, order)) words.insert(word.str());
    };
    add(value);
    for (const auto& [key, entry] : value.fields()) {
        add(key);
        // The entry is still walked as usual below, because orders may stand inside it as well.
        if (key == "$gives") addTexts(entry, booked);
        addOrders(entry, words, booked);
    }
}

std::vector<std::string> tablesIn(const std::string& folder) {
    std::vector<std::string> names;
    for (const files::Entry& entry : files::list(Folder::resources, folder))
        if (!entry.isFolder) names.push_back(entry.name.substr(0, entry.name.rfind('.')));
    return names;
}

void expectPairs(const Value& value, const std::string& where) {
    // A mark opens or closes a coloured piece, so an odd number leaves one open to the end of the
    // text.
    EXPECT_EQ(std::ranges::count(value.text(), '#') % 2, 0) << where << ": " << value.text();
    for (auto [key, entry] : value.fields()) expectPairs(entry, where + "." + key.text());
}

// Two words or more: a single one may be a name that is the same everywhere.
void expectThai(const Value& value, const std::string& where) {
    // Places and tags are removed first, as the Latin letters in them belong to the code. The
    // second word must begin with a small letter: "Tap here" is found, while a name such as
    // "Island Shop" passes.
    static const std::regex places("\\{[^}]*\\}|<[^>]*>"), twoWords("[A-Za-z]{2,}[ ,.!?]+[a-z]{2,}");
    const std::string text = std::regex_replace(value.text(), places, "");
    EXPECT_FALSE(std::regex_search(text, twoWords)) << where << " is not translated: " << text;
    for (const auto& [key, entry] : value.fields()) expectThai(entry, where + "." + key.text());
}

// What players write themselves stays as it is, and has other fields.
void expectThaiNews(const Value& value, const std::string& where) {
    // News may lie at any depth, so these two fields are looked for at each level on the way down.
    // The translation is made in place, and what is still English in the picked fields fails.
    const Value told = picked(value, {"Info", "Content"});
    phrases().translate(told);
    expectThai(told, where);
    for (const auto& [key, entry] : value.fields()) expectThaiNews(entry, where);
}

// Those that are no part of a longer one, such as "Fruit" in "Fruit Shard".
std::vector<std::string> namesIn(const std::string& text, const std::set<std::string>& names) {
    std::vector<std::string> found;
    std::ranges::copy_if(names, std::back_inserter(found), [&](const std::string& name) {
        const std::size_t at = text.find(name), end = at + name.size();
        if (at == text.npos) return false;
        // The name must not be part of a word, but a plural "s" may follow: "Fruit Shard" is found
        // in "two Fruit Shards" and not in "Fruit Sharding".
        const bool isWhole = (at == 0 || !std::isalpha(text[at - 1])) &&
                             (end >= text.size() || text[end] == 's' || !std::isalpha(text[end]));
        return isWhole && std::ranges::none_of(names, [&](const std::string& other) {
            return other != name && other.find(name) != other.npos && text.find(other) != text.npos;
        });
    });
    return found;
}

// Not its first letter, which may be a small one there.
std::string inner(const std::string& word, std::size_t letters) {
    std::string part;
    // Letters are counted as characters and not as bytes, since a Cyrillic letter takes two bytes
    // in UTF-8 and a cut between them would match nothing. With 3 letters "Silver" gives "il".
    const std::vector<std::string> all = ustring(word);
    for (std::size_t at = 1; at < std::min(letters, all.size()); at++) part += all[at];
    return part;
}

bool isCalled(const std::string& text, const std::string& name, bool isInflected) {
    // The size in bytes is at least the number of letters, so the whole name but its first letter
    // is looked for.
    if (!isInflected) return text.find(inner(name, name.size())) != text.npos;
    constexpr std::size_t shortest = 4;    // others may be articles
    return std::ranges::all_of(split(name, " "), [&](const std::string& word) {
        const std::size_t letters = ustring(word).size();
        // About six tenths of a word are taken as its stem, rounded down, but at least 3 letters.
        // A word of 10 letters is looked for by its letters 2 to 6, one of 4 letters by its second
        // and third. The words may stand apart or in another order.
        return letters < shortest || text.find(inner(word, std::max<std::size_t>(3, letters * 6 / 10))) != text.npos;
    });
}

void expectNoNameLeft(const Value& value, const std::string& where) {
    const std::string text = value.text();
    // Names of members are replaced when a table is read, so one that is still there has no such
    // member. The part before the first dot must be a known enumeration, which lets "assets/a.png"
    // pass.
    if (const std::size_t dot = text.find('.'); dot != text.npos && cfgManager()["enum"][text.substr(0, dot)])
        ADD_FAILURE() << where << ": no " << text;
    for (auto [key, entry] : value.fields()) {
        // Keys may be written as names too, as in a table that is ordered by kinds of items.
        expectNoNameLeft(key, where);
        expectNoNameLeft(entry, where + "." + key.text());
    }
}
}

TEST_F(DataFilesTest, TablesNameOnlyMembersThatExist) {
    for (const std::string& name : tablesIn("configs")) expectNoNameLeft(cfgManager()[name], name);
    for (const std::string& name : tablesIn("configs/contents")) expectNoNameLeft(cfgManager().contents(name), name);
}

TEST_F(DataFilesTest, TextsHavePairsOfColourMarks) {
    for (const std::string& name : tablesIn("configs/contents")) expectPairs(cfgManager().contents(name), name);
}

TEST_F(DataFilesTest, TranslatedTablesHaveTheFormOfTheBaseTable) {
    for (const files::Entry& language : files::list(Folder::resources, "i18n/delete"))
        for (const std::string kind : {"contents/", "settings/"}) {
            const std::string folder = "i18n/delete/" + language.name + "/configs/" + kind;
            for (const std::string& name : tablesIn(folder)) {
                const Value base = readTable("configs/" + kind + name), copy = readTable(folder + name);
                // Names are resolved on both sides first, so a copy may write a number where the
                // base has the name for it.
                for (const Value& table : {base, copy}) resolveNames(table);
                // Settings are taken whole from the copy, so nothing may be missing there.
                // Contents may have gaps.
                expectSameForm(base, copy, language.name + "." + name, kind == "settings/");
            }
        }
}

TEST_F(DataFilesTest, PhrasesAreTranslatedWholeAndStillStandInTheTables) {
    // English texts have three sources here: the tables of the client, the data of the practice
    // server and the literals in its rules. A phrase is found by its exact English text, so after
    // a change of wording the old entry would translate nothing, and this test tells of it.
    std::set<std::string> english;
    for (const std::string folder : {"configs/contents/", "configs/settings/"})
        for (const std::string& name : tablesIn(folder)) addTexts(readTable(folder + name), english);
    for (const char* story : {"polts", "polts_en", "concubinePolts", "boyToyPolts"})
        addTexts(readTable(std::string("configs/") + story), english);
    for (const files::Entry& file : files::list(Folder::practice))
        addTexts(Value::parse(*files::read(Folder::practice, file.name)), english);
    const std::string rules = codeOfRules();
    for (const files::Entry& language : files::list(Folder::resources, "i18n/delete")) {
        const std::string path = "i18n/delete/" + language.name + "/configs/phrases";
        for (const auto& [phrase, said] : readTable(path).fields()) {
            // With its quotation marks around it, a phrase has to be a whole literal in the rules
            // and not a piece of a longer one.
            EXPECT_TRUE(english.contains(phrase.text()) || rules.find('"' + phrase.text() + '"') != rules.npos)
                << path << ": nothing says " << phrase.text();
            EXPECT_EQ(marksOf(phrase.text()), marksOf(said.text())) << path << ": " << said.text();
        }
    }
}

// Thai has no Latin letters, so a text that was forgotten shows by them. The other languages are translated with it.
TEST_F(DataFilesTest, EveryTextOfThePagesIsTranslated) {
    setLanguage("th-la");
    for (const std::string& name : tablesIn("configs/contents")) expectThai(cfgManager().contents(name), name);
}

// A misspelt one would stand for nothing, or be ignored.
TEST_F(DataFilesTest, ThePracticeServerKnowsEveryWordThatTellsItWhatToDo) {
    const std::string rules = codeOfRules();
    std::set<std::string> words, booked;
    for (const files::Entry& file : files::list(Folder::practice))
        addOrders(Value::parse(*files::read(Folder::practice, file.name)), words, booked);
    // A word is known if it is a name from "$gives", if Court reads it as a time without its "$",
    // or if the rules have it as a literal.
    for (const std::string& word : words)
        EXPECT_TRUE(
            booked.contains(word) || Court::timeOf(word.substr(1)) || rules.find('"' + word + '"') != rules.npos)
            << word;
    // Without a lower bound the test would also pass if no words were found at all, for example
    // after a change in the layout of the data. The counts in the tests below serve the same end.
    EXPECT_GT(words.size(), 20u);
}

// The name of a thing may be a single word, so no Latin letter may be left in it.
TEST_F(DataFilesTest, EveryThingOfThePracticeServerIsTranslated) {
    setLanguage("th-la");
    int things = 0;
    for (const files::Entry& file : files::list(Folder::practice))
        for (const auto& [name, rows] : Value::parse(*files::read(Folder::practice, file.name))["Tables"].fields()) {
            // The other tables are skipped, so the four fields are checked for items and nothing
            // else.
            if (!name.text().starts_with("TcItem")) continue;
            for (const Value& row : rows.items()) {
                const Value told = picked(row, {"Name", "TypeName", "EffectDesc", "FromDesc"});
                phrases().translate(told);
                for (const Value& text : told.items())
                    EXPECT_FALSE(std::regex_search(text.text(), std::regex("[A-Za-z]")))
                        << file.name << ": " << text.text();
                things++;
            }
        }
    EXPECT_GT(things, 100);
}

// In the bag and in the rules a thing has one name. Its words may be inflected, so their beginnings are looked for.
TEST_F(DataFilesTest, TranslationsCallEachItemByItsOwnName) {
    std::set<std::string> names;    // of one word they may mean something else, too
    for (const files::Entry& file : files::list(Folder::practice))
        for (const auto& [table, rows] : Value::parse(*files::read(Folder::practice, file.name))["Tables"].fields())
            for (const Value& row : rows.items())
                if (const std::string name = row["Name"].text();
                    table.text().starts_with("TcItem") && name.find(' ') != name.npos)
                    names.insert(name);
    EXPECT_GT(names.size(), 200);
    for (const files::Entry& language : files::list(Folder::resources, "i18n/delete")) {
        const std::string folder = "i18n/delete/" + language.name + "/configs/";
        // The phrases say what an item is called in this language. They are the measure for the
        // other texts and are themselves among the texts that are checked.
        const Value said = readTable(folder + "phrases");
        Translations texts;
        for (const auto& [phrase, own] : said.fields()) texts.emplace_back(phrase.text(), own.text());
        for (const std::string& table : tablesIn(folder + "contents"))
            addTranslations(readTable("configs/contents/" + table), readTable(folder + "contents/" + table), texts);
        // In Thai and Vietnamese words do not change their form, so there the name has to appear
        // as it is.
        const bool isInflected = language.name != "th-la" && language.name != "vi-vn";
        for (const auto& [english, own] : texts)
            for (const std::string& name : namesIn(english, names))
                EXPECT_TRUE(isCalled(own, said[name].text(), isInflected))
                    << language.name << " calls " << name << " " << said[name].text() << ", but here: " << own;
    }
}

TEST_F(DataFilesTest, EveryRefusalOfThePracticeServerIsTranslated) {
    const std::string rules = codeOfRules();
    // The first pattern takes a call up to its semicolon, or an "Info" entry up to the closing
    // brace. The second takes the literals in that piece which end in a full stop: refusal("Too
    // late."); yields "Too late.", whereas a key without the full stop is passed over.
    const std::regex refusal("(refusal|failure)\\([^;]*;|\"Info\", [^}]*"), sentence("\"([^\"]+\\.)\"");
    const Value told = Value::table();
    for (std::sregex_iterator place(rules.begin(), rules.end(), refusal), none; place != none; ++place) {
        // The piece needs a variable of its own, because the inner iterator points into it for as
        // long as the loop runs.
        const std::string code = place->str();
        for (std::sregex_iterator text(code.begin(), code.end(), sentence); text != none; ++text)
            told.push((*text)[1].str());
    }
    EXPECT_GT(told.size(), 100);
    setLanguage("th-la");
    phrases().translate(told);
    for (const Value& text : told.items())
        EXPECT_FALSE(std::regex_search(text.text(), std::regex("[A-Za-z]"))) << text.text();
}

TEST_F(DataFilesTest, TheNewsOfThePracticeServerIsTranslated) {
    setLanguage("th-la");
    for (const files::Entry& file : files::list(Folder::practice))
        expectThaiNews(Value::parse(*files::read(Folder::practice, file.name)), file.name);
}

TEST_F(DataFilesTest, EveryMetricOfALanguageHasItsDefault) {
    const std::string root = "i18n/i18nUiConfig/";
    for (const files::Entry& language : files::list(Folder::resources, root)) {
        if (language.name == "default") continue;
        const std::string folder = root + language.name + "/";
        const Value names = readTable(folder + "uiCfgList");
        // The list itself is the one table more. A file that is not listed, or a listed one that
        // is missing, upsets the count.
        EXPECT_EQ(tablesIn(folder).size(), names.size() + 1) << folder;
        for (Value name : names.items()) {
            const Value base = readTable(root + "default/" + name.text());
            for (auto [key, value] : readTable(folder + name.text()).fields()) {
                EXPECT_TRUE(base[key]) << folder << name.text() << "." << key.text();
                // A value and its default must both be tables or both be none, because code
                // written for the one form could not read the other.
                EXPECT_EQ(base[key].isTable(), value.isTable()) << folder << name.text() << "." << key.text();
            }
        }
    }
}
