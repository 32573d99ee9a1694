// What the client remembers before any player has logged in.
#pragma once
#include "engine/registry.h"
#include "tools/savedFile.h"
#include "value/lists.h"

class PreArchiveMod {
public:
    const Value& getLocalData() const { return record; }
    void save() const { saveFile(file, record.json()); }

private:
    static constexpr const char* file = "preLocalConfig.data";

    Value record = tableOr(readNewFile(file));
};

inline PreArchiveMod& preArchiveMod() { return module<PreArchiveMod>(); }
