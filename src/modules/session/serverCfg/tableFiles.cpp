/*
 * Keeps server tables as files in the documents folder and reads them back. A table becomes JSON
 * and then base64, and reading undoes both; file names get the same encoding. The functions of
 * `serverDataSaveMod` reshape the rows first and then share the path of those in `tcDataSaveMod`,
 * which take a table as it is.
 */
#include "modules/session/serverCfg/tableFiles.h"

#include "engine/crypto/base64.h"
#include "engine/files.h"
#include "modules/session/serverCfg/reshape.h"

#include <algorithm>

namespace {
// Also makes any name that the server sends a plain file name.
std::string encode(std::string_view text) {
    // A '/' in a file name would start a folder. The '_' does not occur in standard base64, so
    // `decode` can turn it back without doubt.
    std::string code = toBase64(text);
    std::ranges::replace(code, '/', '_');
    return code;
}

std::string decode(std::string code) {
    std::ranges::replace(code, '_', '/');
    return fromBase64(code).value_or("");
}

// The named values are sent as a list of {name, value, id}, ascending by id: the last one of a name counts.
Value namedValues(const Value& triples) {
    const Value values = Value::table();
    // A none is passed over, because setting it would remove the value that an earlier triple gave
    // to the name.
    for (const Value& triple : triples.items())
        if (!triple[2].isNone()) values.set(triple[1], triple[2]);
    return values;
}

// Only this table changes its shape here: {"a", 1, 5} and {"a", 2, 9} are written as a = 2. What
// is read back therefore differs from what `reshaped` returned.
std::string serialised(const std::string& name, const Value& table) {
    return (name == "ConfigEnvSet" ? namedValues(table) : table).json();
}

std::pair<std::string, std::string> fileOf(const std::string& name, const Value& table, const std::string& folder) {
    return {folder + encode(name), encode(serialised(name, table))};
}

bool writeOrRemove(const std::string& path, const std::string& content) {
    if (files::write(Folder::documents, path, content)) return true;
    files::remove(Folder::documents, path);
    return false;
}
}

bool serverDataSaveMod::saveServerDataFile(const std::string& name, const Value& rows, const std::string& folder) {
    return tcDataSaveMod::saveServerTcDataFile(name, reshaped(name, rows), folder);
}

Value serverDataSaveMod::getServerDataContent(const std::string& name, const std::string& folder) {
    return tcDataSaveMod::getServerTcDataContent(name, folder);
}

std::pair<std::string, std::string> serverDataSaveMod::serverDataFile(
    const std::string& name, const Value& rows, const std::string& folder) {
    return fileOf(name, reshaped(name, rows), folder);
}

Value serverDataSaveMod::serverDataOf(const std::string& name, const Value& rows) {
    // The detour through text makes a table served from memory equal to the one that a later
    // session reads from its file.
    return Value::parse(serialised(name, reshaped(name, rows)));
}

bool tcDataSaveMod::saveServerTcDataFile(const std::string& name, const Value& table, const std::string& folder) {
    const auto [path, content] = fileOf(name, table, folder);
    return writeOrRemove(path, content);
}

Value tcDataSaveMod::getServerTcDataContent(const std::string& name, const std::string& folder) {
    // A missing file, broken base64 and broken JSON all end at the table check below.
    const Value table = Value::parse(decode(files::read(Folder::documents, folder + encode(name)).value_or("")));
    return table.isTable() ? table : Value();
}

// Name and content stay unencoded here, so `getServerTcDataContent` does not find such a file.
bool tcDataSaveMod::saveFile(const std::string& name, const Value& table, const std::string& folder) {
    return writeOrRemove(folder + name + ".json", serialised(name, table));
}
