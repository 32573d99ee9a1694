#include "configs/CfgManager.h"

#include "configs/table.h"
#include "engine/files.h"

Value CfgManager::operator[](const std::string& name) { return load("configs/" + name, resolveNames); }

Value CfgManager::contents(const std::string& name) { return load("configs/contents/" + name, resolveNames); }

Value CfgManager::settings(const std::string& name, const std::string& suffix) {
    const std::string path = "configs" + suffix + "/settings/" + name;
    if (tables[path].isNone() && !files::exists(Folder::resources, path + ".json")) tables.set(path, false);
    return tables[path] == false ? Value() : load(path);
}

Value CfgManager::load(const std::string& path, void (*prepare)(const Value&)) {
    if (Value known = tables[path]) return known;
    Value table = readTable(path);
    tables.set(path, table);
    if (prepare) prepare(table);
    return table;
}
