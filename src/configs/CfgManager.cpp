#include "configs/CfgManager.h"

#include "engine/files.h"
#include "log/log.h"

Value CfgManager::operator[](const std::string& name) { return load("configs/" + name); }

Value CfgManager::contents(const std::string& name) { return load("configs/contents/" + name); }

Value CfgManager::settings(const std::string& name) { return load("configs/settings/" + name); }

Value CfgManager::load(const std::string& path) {
    if (Value known = tables[path]) return known;
    const std::string file = path + ".json";
    Value::JsonError error;
    Value table = Value::parse(files::read(Folder::resources, file).value_or(""), &error);
    if (!table.isTable()) {
        report(
            file + ":" + std::to_string(error.position) + ": " + (error.message.empty() ? "no table" : error.message));
        table = Value::table();
    }
    tables.set(path, table);
    return table;
}
