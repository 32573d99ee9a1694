/*
 * Reads a file, parses it as JSON and hands on only a table; a parse error's offset becomes line
 * and column.
 */
#include "engine/jsonFile.h"

#include "log/log.h"

#include <algorithm>

namespace {
std::string placeIn(std::string_view text, std::size_t position) {
    const std::string_view before = text.substr(0, position);
    // For "{\n x" and offset 3, the line begins at 2, so the place is 2:2.
    const std::size_t line = before.rfind('\n') + 1;    // where it begins: 0 for the first one
    return std::to_string(std::ranges::count(before, '\n') + 1) + ":" + std::to_string(before.size() - line + 1);
}
}

Value readJson(Folder folder, const std::string& path) {
    const auto content = files::read(folder, path);
    if (!content) return {};
    Value::JsonError error;
    const Value table = Value::parse(*content, &error);
    if (table.isTable()) return table;
    if (error.message.empty()) error.message = "no table";
    report(path + ":" + placeIn(*content, error.position) + ": " + error.message);
    return {};
}
