/*
 * Finds, reads and prepares configuration tables and keeps them in `tables` by path. `operator[]`,
 * `contents` and `settings` each choose a path and give `read` the preparation that their kind
 * needs, which runs once, when the table is first read. `chooseVariants` sets what `pathOf`
 * decides by, so it has to run before tables that have variants are asked for.
 */
#include "configs/CfgManager.h"

#include "configs/table.h"
#include "engine/files.h"
#include "i18n/LanguageCopies.h"
#include "i18n/LanguageTables.h"
#include "i18n/Phrases.h"
#include "modules/player/role/RoleMod.h"
#include "runtime/Switches.h"

#include <algorithm>
#include <array>

namespace {
// Tables inside are merged as well, lists position by position.
void mergeInto(const Value& table, const Value& overlay) {
    // The overlay wins: {a: 1, b: {c: 2}} with {b: {c: 3}} over it keeps a and gets 3 for c.
    for (auto [key, value] : overlay.fields())
        if (value.isTable()) mergeInto(table.make(key), value);
        else table.set(key, value);
}

void addMissing(const Value& table, const Value& base) {
    // The reverse of `mergeInto`: what the table has wins, and only gaps are filled, at any depth.
    for (auto [key, value] : base.fields())
        if (table[key].isNone()) table.set(key, value);
        else if (table[key].isTable()) addMissing(table[key], value);
}

const std::string baseTexts = "configs/contents/";

// All that stands in them is read by the player. Other tables also hold words that the program looks for.
constexpr std::array<std::string_view, 4> stories{"polts", "polts_en", "concubinePolts", "boyToyPolts"};

// Base texts speak the language in part: `phrases`. The first ones are read before it is known.
void forgetOtherLanguage(const Value& tables) {
    struct Spoken {
        std::string folder;
    };
    Spoken& spoken = module<Spoken>();
    std::string folder = languageCopies().tableFolder();
    // Base texts are translated in place, so after a change of language the kept ones are dropped
    // and read again. Tables under other paths stay.
    if (folder == spoken.folder) return;
    spoken.folder = std::move(folder);
    tables.removeIf([](const Value& path, const Value&) { return path.text().starts_with(baseTexts); });
}

void addEdition(const std::string& name, const Value& table) {
    const Value edition = switches().i18n;
    mergeInto(table, edition["MINISTER_CONCUBINE_DIFFERENT_ENVSET"][name]);
    // Copied, so that translating the stories afterwards does not write into the switches.
    if (const Value plots = edition["MINISTER_CONCUBINE_PLOT"][name]) table.merge(plots.copy());
}
}

void CfgManager::load() { eventManager().addEventListener("__login_update_cfg_sex", onSex); }

// Only now: the start asks for tables before it knows the language.
void CfgManager::chooseVariants() {
    isWoman = roleMod().getSex() == 0;
    const bool hasSome = switches().LANGUAGE == "ru-ru" && switches().BUILDVER && exists("configs/replaceTableList");
    variants = hasSome ? read("configs/replaceTableList") : Value();
}

std::string CfgManager::pathOf(const Value& hasVariant, const std::string& path) {
    // A table of the language's own comes first, then the variant in `configs0`, which must be
    // both listed and present, and last the common one.
    if (std::string own = languageTables().pathOf(path); !own.empty()) return own;
    const bool isHers = isWoman && hasVariant && exists("configs0/" + path);
    return (isHers ? "configs0/" : "configs/") + path;
}

Value CfgManager::operator[](const std::string& name) {
    return read(pathOf(variants[name], name), [&](const Value& table) {
        // The edition is merged before the translation, so that plots which it brings are
        // translated too.
        resolveNames(table);
        addEdition(name, table);
        if (std::ranges::count(stories, name) > 0) phrases().translate(table);
    });
}

Value CfgManager::contents(const std::string& name) {
    // Has to come before `read`, which would return the kept table in the former language.
    forgetOtherLanguage(tables);
    const std::string path = pathOf(variants["contents"][name], "contents/" + name), base = baseTexts + name;
    return read(path, [&](const Value& table) {
        const bool isTranslated = path != base;
        // A table from another path may lack entries. They are filled from the base, which is
        // translated first so that the additions speak the language as far as the phrases allow.
        if (!isTranslated) phrases().translate(table);
        else if (exists(base)) {
            const Value english = readTable(base);
            phrases().translate(english);
            addMissing(table, english);
        }
        // Last, so that names in the filled-in texts are resolved as well.
        resolveNames(table);
    });
}

Value CfgManager::settings(const std::string& name, const std::string& suffix) {
    const std::string path = "configs" + suffix + "/settings/" + name;
    return exists(path) ? read(path, [](const Value& table) { phrases().translate(table); }) : Value();
}

bool CfgManager::exists(const std::string& path) {
    // An absent file is noted as false, so the disk is not asked again. A path that is still none
    // afterwards has a file that was not read yet, and counts as present.
    if (tables[path].isNone() && !files::exists(Folder::resources, path + ".json")) tables.set(path, false);
    return tables[path] != false;
}

Value CfgManager::read(const std::string& path, const Callback<const Value&>& prepare) {
    if (Value known = tables[path]) return known;
    const Value table = readTable(path);
    tables.set(path, table);    // at once, as preparing it may look into it
    prepare(table);
    return table;
}
