#include "configs/CfgManager.h"

#include "configs/table.h"

Value CfgManager::operator[](const std::string& name) { return load("configs/" + name, resolveNames); }

Value CfgManager::contents(const std::string& name) { return load("configs/contents/" + name, resolveNames); }

Value CfgManager::settings(const std::string& name) { return load("configs/settings/" + name); }

Value CfgManager::load(const std::string& path, void (*prepare)(const Value&)) {
    if (Value known = tables[path]) return known;
    Value table = readTable(path);
    tables.set(path, table);
    if (prepare) prepare(table);
    return table;
}
