// Records that outlive the run, each in a file of its own.
#pragma once
#include "engine/files.h"
#include "log/log.h"
#include "value/value.h"

// Until a changed file is safe on the disk the player waits, so an unchanged one is left alone.
inline bool saveFile(const std::string& name, const std::string& json) {
    return files::read(Folder::documents, name) == json || files::write(Folder::documents, name, json);
}

// None if there is no such file, or if it holds no record.
inline Value readNewFile(const std::string& name) {
    const auto text = files::read(Folder::documents, name);
    const Value record = Value::parse(text.value_or(""));
    if (text && !record.isTable()) report("unreadable file: " + name);
    return record.isTable() ? record : Value();
}
