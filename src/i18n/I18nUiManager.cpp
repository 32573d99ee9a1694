/*
 * Builds the table of measures for a screen family from a default table and the language's changes
 * to it. `operator[]` of the manager settles the language, asks `listOf` whether that language has
 * such a table, and keeps the merged result by language and name. The lookup in `UiMetrics` then
 * works on the merged values alone.
 */
#include "i18n/I18nUiManager.h"

#include "configs/table.h"
#include "debug/HotSwitchLang.h"
#include "engine/files.h"
#include "runtime/Switches.h"

#include <stdexcept>

namespace {
const std::string folder = "i18n/i18nUiConfig/";

Value read(const std::string& path) {
    Value table = readTable(folder + path);
    resolveNames(table);
    return table;
}

// "zh-cn" has its tables in the folder "cn", unless ISOVERSEASVS is set.
std::string languageOfClient() {
    const std::string& language = switches().LANGUAGE;
    return language == "zh-cn" && !switches().ISOVERSEASVS ? "cn" : language;
}
}

UiMetrics::UiMetrics(Value base, Value ofLanguage) : values(std::move(base)), strict(ofLanguage.isTable()) {
    // The language can change a value of the base table but not add one: a key that only the
    // language has is dropped here, and looking it up throws.
    for (auto [key, value] : ofLanguage.fields())
        if (value && values[key]) values.set(key, value);
}

Value UiMetrics::operator[](const std::string& key) const {
    Value value = values[key];
    if (strict && !value) throw std::runtime_error(key + " i18n default config not found!!");
    return value;
}

I18nUiManager::I18nUiManager() : clientLanguage(languageOfClient()) {}

const UiMetrics& I18nUiManager::operator[](const std::string& table) {
    std::string language = clientLanguage;
    // The picked language is asked for on each call. As the key of `tables` contains it, a switch
    // can't return the table of another language.
    if (switches().DEBUG_CFG.USE_GAME_CONTENT_SWITCH)
        if (std::string picked = hotSwitchLang().getHotLanguage(); !picked.empty()) language = picked;
    const std::string path = language + "/" + table;
    auto known = tables.find(path);
    if (known == tables.end()) {
        // Only listed tables are read. For the others the base stands alone, and a key that it
        // lacks gives none instead of an exception.
        Value ofLanguage = listOf(language)[table] ? read(path) : Value();
        known = tables.emplace(path, UiMetrics(read("default/" + table), ofLanguage)).first;
    }
    return known->second;
}

// Not every language has tables of its own.
Value I18nUiManager::listOf(const std::string& language) {
    // The list is turned into a table with the names as keys, so that the caller can look one up
    // directly. It is kept for a language without a list file too.
    if (Value known = lists[language]) return known;
    Value names = Value::table();
    if (const std::string list = language + "/uiCfgList"; files::exists(Folder::resources, folder + list + ".json"))
        for (Value name : read(list).items()) names.set(name, true);
    lists.set(language, names);
    return names;
}
