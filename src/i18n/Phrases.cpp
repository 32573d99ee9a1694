/*
 * Collects what a language says for each English text, and puts it in the place of that English
 * elsewhere. `forEachTranslation` walks through the language's text tables beside the base ones
 * and then through its phrases. The constructor turns these pairs into a dictionary, and
 * `translate` applies it to a table in place. `phrases` keeps one dictionary and builds it anew
 * when the tables come from another folder.
 */
#include "i18n/Phrases.h"

#include "engine/files.h"
#include "engine/registry.h"
#include "i18n/LanguageCopies.h"
#include "i18n/LanguageTables.h"

#include <algorithm>
#include <optional>

namespace {
bool hasLetters(const std::string& text) {
    // As `unsigned char`, since `isalpha` is undefined for the negative values that bytes of UTF-8
    // can have as `char`.
    return std::ranges::any_of(text, [](unsigned char letter) { return std::isalpha(letter); });
}

// A broken one is told of where it is shown.
Value tableIn(const std::string& path) {
    return Value::parse(files::read(Folder::resources, path + ".json").value_or(""));
}

Value byEnglish() {
    const std::string own = languageTables().pathOf("phrases");
    return own.empty() ? Value::table() : tableIn(own);
}

void visitTexts(
    const Value& own, const Value& english, const std::function<void(const Value& own, const Value& english)>& visit) {
    // Both tables are walked by the language's keys. Where one side is a table and the other a
    // text, or the English is missing, the pair is left out.
    for (const auto& [key, said] : own.fields()) {
        const Value meant = english[key];
        if (said.isTable() && meant.isTable()) visitTexts(said, meant, visit);
        else if (said.kind() == Value::Kind::text && meant.kind() == Value::Kind::text) visit(said, meant);
    }
}
}

void forEachTranslation(const std::function<void(const Value& own, const Value& english)>& visit) {
    for (const files::Entry& file : files::list(Folder::resources, "configs/contents")) {
        // "TIPS.json" becomes "contents/TIPS". The language's path comes from `pathOf`, which is
        // empty if it has no copy or an update has replaced the table; the file is then passed
        // over.
        const std::string table = "contents/" + file.name.substr(0, file.name.rfind('.'));
        if (const std::string own = languageTables().pathOf(table); !own.empty())
            visitTexts(tableIn(own), tableIn("configs/" + table), visit);
    }
    // Here the key is the English and the value the translation, so the two change places for
    // `visit`.
    for (const auto& [english, own] : byEnglish().fields()) visit(own, english);
}

const Phrases& phrases() {
    struct Spoken {
        std::string folder;
        std::optional<Phrases> phrases;
    };
    Spoken& spoken = module<Spoken>();
    // The folder is compared, not the language, as a developer's pick changes only the folder. A
    // new one destroys the old dictionary, and references to it with it.
    if (const std::string folder = languageCopies().tableFolder(); !spoken.phrases || folder != spoken.folder) {
        spoken.folder = folder;
        spoken.phrases.emplace();
    }
    return *spoken.phrases;
}

// A language without phrases of its own says only what its tables do.
Phrases::Phrases() {
    if (languageTables().pathOf("phrases").empty()) return;
    forEachTranslation([this](const Value& said, const Value& meant) {
        // A text such as "+10%" needs no translation.
        if (!hasLetters(meant.text())) return;
        // If "Change" is said in two ways, the entry becomes false and stays so: a third text
        // doesn't equal false either, even if it repeats the first.
        const Value before = known[meant.text()];
        known.set(meant.text(), before.isNone() || before == said ? said : Value(false));
    });
    known.merge(byEnglish());    // it decides where the tables differ
}

void Phrases::translate(const Value& table) const {
    // An entry that is false fails the test below, so an ambiguous text stays in English.
    if (known.size() == 0) return;
    for (const auto& [key, text] : table.fields())
        if (text.isTable()) translate(text);
        else if (text.kind() == Value::Kind::text)
            if (const Value own = known[text.text()]) table.set(key, own);
}
