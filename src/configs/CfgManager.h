// The tables that come with the client: constants, texts and configuration, each read on first use and shared.
#pragma once
#include "engine/Callback.h"
#include "event/EventManager.h"

#include <string>

class CfgManager {
public:
    void load();

    // A constant table: `cfgManager()["envset"]`. One that cannot be read is empty, and told of once.
    Value operator[](const std::string& name);
    // A text table: `cfgManager().contents("TIPS")["NOT_MORE"]`. A translation takes what it lacks from the base.
    Value contents(const std::string& name);
    // A configuration table as it came with the client, none if it did not; `getTcData` of `dataMod` prefers the
    // server's copy. Some tables have a variant for a woman's role, with the suffix "0".
    Value settings(const std::string& name, const std::string& suffix = "");

private:
    Value read(const std::string& path, const Callback<const Value&>& prepare = {});
    bool exists(const std::string& path);

    Value tables = Value::table();    // by path; false: there is no such file

    // In Russian some tables speak of a woman's role otherwise than of a man's.
    std::string pathOf(const Value& hasVariant, const std::string& path);
    void chooseVariants();
    Value variants;    // names the tables that have one for a woman's role
    bool isWoman = false;
    Listener onSex{[this](Value) { chooseVariants(); }};
};

inline CfgManager& cfgManager() { return module<CfgManager>(); }
