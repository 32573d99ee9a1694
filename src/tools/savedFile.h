// Records that outlive the run, each in a file of its own.
#pragma once
#include "engine/files.h"
#include "log/log.h"
#include "value/value.h"

inline bool saveFile(const std::string& name, const std::string& json) {
    return files::write(Folder::documents, name, json);
}

// None if there is no such file, or if it holds no record.
inline Value readNewFile(const std::string& name) {
    const auto text = files::read(Folder::documents, name);
    const Value record = Value::parse(text.value_or(""));
    if (text && !record.isTable()) report("unreadable file: " + name);
    return record.isTable() ? record : Value();
}
