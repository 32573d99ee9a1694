// The server's tables as files on this device. What does not read comes as none.
#pragma once
#include "value/value.h"

#include <string>
#include <utility>

namespace serverDataSaveMod {
// Brings the rows into the form of the built-in table. A table that cannot be written leaves no older file behind.
bool saveServerDataFile(const std::string& name, const Value& rows, const std::string& folder);
Value getServerDataContent(const std::string& name, const std::string& folder);

// For whoever writes many tables at once: the path and content that `saveServerDataFile` would write, and what the file
// will read as.
std::pair<std::string, std::string> serverDataFile(
    const std::string& name, const Value& rows, const std::string& folder);
Value serverDataOf(const std::string& name, const Value& rows);
}

// The same for tables that have their form already.
namespace tcDataSaveMod {
bool saveServerTcDataFile(const std::string& name, const Value& table, const std::string& folder);
Value getServerTcDataContent(const std::string& name, const std::string& folder);
bool saveFile(const std::string& name, const Value& table, const std::string& folder);    // as a built-in table
}
