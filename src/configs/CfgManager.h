// The tables that come with the client: constants, texts and configuration, each read on first use and shared.
#pragma once
#include "engine/registry.h"
#include "value/value.h"

#include <string>

class CfgManager {
public:
    // A constant table: `cfgManager()["envset"]`. One that cannot be read is empty, and told of once.
    Value operator[](const std::string& name);
    // A text table: `cfgManager().contents("TIPS")["NOT_MORE"]`.
    Value contents(const std::string& name);
    // A configuration table as it came with the client; `getTcData` of `dataMod` prefers the server's copy.
    Value settings(const std::string& name);

private:
    Value load(const std::string& path, void (*prepare)(const Value&) = nullptr);

    Value tables = Value::table();
};

inline CfgManager& cfgManager() { return module<CfgManager>(); }
