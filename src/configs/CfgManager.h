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
    // A configuration table as it came with the client, none if it did not; `getTcData` of `dataMod` prefers the
    // server's copy. Some tables have a variant for a woman's role, with the suffix "0".
    Value settings(const std::string& name, const std::string& suffix = "");

private:
    Value load(const std::string& path, void (*prepare)(const Value&) = nullptr);

    Value tables = Value::table();    // by path; false: there is no such file
};

inline CfgManager& cfgManager() { return module<CfgManager>(); }
