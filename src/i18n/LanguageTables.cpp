/*
 * Decides which file a table is read from, by language, by the sex of the role and by what an
 * update has replaced. `pathOf` tries the variant folder first and the common one next, each
 * through `pathIn`. `settings` reads the table found and is offered to the data module as a
 * function. An event at login sets the suffix that the choice depends on.
 */
#include "i18n/LanguageTables.h"

#include "configs/table.h"
#include "i18n/LanguageCopies.h"
#include "log/log.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"
#include "updater/LoaderMod.h"

#include <algorithm>

void LanguageTables::load() {
    eventManager().addEventListener("__login_update_cfg_sex", onSex);
    // Set only if nothing is there yet. The function asks for `languageTables()` at each call
    // instead of holding `this`, so it doesn't depend on the life of this object.
    if (!dataMod().languageTable)
        dataMod().languageTable = [](std::string_view name) { return languageTables().settings(name); };
}

// Sex 0 leads to the folder "configs0"; otherwise the suffix is empty and `pathOf` skips the
// variants.
void LanguageTables::chooseVariants() { suffix = roleMod().getSex() == 0 ? "0" : ""; }

Value LanguageTables::read(const std::string& path) const {
    if (!known[path]) known.set(path, readTable(path));
    return known[path];
}

// None if the edition has no double texts or the language has no list; `hasVariant` then says no
// for each name.
Value LanguageTables::replaceTableList() const {
    if (!switches().i18n["IS_DOUBLE_TXT"]) return {};
    const std::string list = "configs/replaceTableList", path = languageCopies().table(list);
    if (!path.empty()) return read(path);
    const std::string missing = languageCopies().folder + list;
    if (!known[missing]) note("no tables for a woman's role: " + missing + ".json is missing");
    // The key contains the language's folder, so the note for one language doesn't stand in for
    // another's.
    known.set(missing, Value::table());
    return {};
}

bool LanguageTables::hasVariant(const std::string& name) const {
    const Value list = replaceTableList();
    // The list is nested by folder: "contents/TIPS" is looked up as "contents", then "TIPS", while
    // "envset" stands at the top.
    const std::size_t slash = name.find('/');
    if (slash == name.npos) return bool(list[name]);
    return bool(list[name.substr(0, slash)][name.substr(slash + 1)]);
}

// None if the language has no copy there. Empty if an update has replaced the table: then nothing else stands for it.
std::optional<std::string> LanguageTables::pathIn(const std::string& folder, const std::string& name) const {
    const std::string path = folder + "/" + name;
    if (const Value replaced = loaderMod().getPatchFiles()["script"]) {
        // Updates name tables as modules: "configs/contents/TIPS" is looked up as
        // "configs.contents.TIPS".
        std::string module = path;
        std::ranges::replace(module, '/', '.');
        if (replaced[module]) return "";
    }
    std::string own = languageCopies().table(path);
    return own.empty() ? std::nullopt : std::optional(std::move(own));
}

std::string LanguageTables::pathOf(const std::string& name) const {
    if (!suffix.empty() && hasVariant(name))
        if (const auto hers = pathIn("configs" + suffix, name)) return *hers;
    // Callers needn't tell the two cases apart: no copy and a replaced table both come out empty,
    // and the base table counts.
    return pathIn("configs", name).value_or("");
}

Value LanguageTables::settings(std::string_view name) const {
    const std::string path = pathOf("settings/" + std::string(name));
    return path.empty() ? Value() : read(path);
}
