/*
 * Reads tables from JSON and swaps the names in them for values, changing the table in place.
 * `resolve` walks the fields and hands each key and entry to `valueOf`, which asks the server's
 * settings, the content area's sizes or the enumerations.
 */
#include "configs/table.h"

#include "configs/CfgManager.h"
#include "engine/jsonFile.h"
#include "log/log.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"

Value readTable(const std::string& path) {
    const std::string file = path + ".json";
    if (!files::exists(Folder::resources, file)) report(file + ": no such table");
    const Value table = readJson(Folder::resources, file);
    return table ? table : Value::table();
}

namespace {
Value enumMember(std::string_view name) {
    Value found = cfgManager()["enum"];
    // Each round steps into the part before the dot and cuts it off, so "A.B.C" goes through A and
    // B, and C is looked up last.
    for (std::size_t dot; (dot = name.find('.')) != name.npos; name.remove_prefix(dot + 1))
        found = found[name.substr(0, dot)];
    return found[name];
}

// A text that matches nothing comes back unchanged. With "HALF_W-120" the rest after the place is
// "-120", so the result is HALF_W minus 120; a bare "HALF_W" adds 0.
Value valueOf(const Value& entry) {
    if (Value setting = entry["env"]) {
        Value given = dataMod().getEnvCfg(setting);
        return given ? given : entry["default"];
    }
    if (entry.kind() != Value::Kind::text) return entry;
    const std::string name = entry.text();
    static constexpr std::pair<std::string_view, float> places[] = {
        {"SCREEN_W", SCREEN_W}, {"SCREEN_H", SCREEN_H}, {"HALF_W", HALF_W}, {"HALF_H", HALF_H}};
    for (auto [place, size] : places)
        if (name.starts_with(place)) return std::int64_t(size) + std::atoi(name.c_str() + place.size());
    if (name.find('.') == name.npos) return entry;
    Value member = enumMember(name);
    return member ? member : entry;
}

// False if a setting is missing in this very table.
bool resolve(const Value& table) {
    bool complete = true;
    for (auto [key, entry] : table.fields()) {
        Value value = valueOf(entry), named = valueOf(key);
        if (value.isNone()) complete = false;
        // Only the row that lacks the setting is dropped: `complete` stays true here, so the table
        // around it survives.
        if (value.isTable() && !resolve(value)) value = {};
        if (named != key) table.set(key, {});
        table.set(named, value);
    }
    return complete;
}
}

void resolveNames(const Value& table) { resolve(table); }
