// The player's alliance.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class AllianceMod : public Module {
public:
    Value getAlliance() const { return unbuilt(); }    // none without an alliance
    bool checkInAlliance() const { return bool(getAlliance()["Id"]) && getAlliance()["Id"] != ""; }
    Value getAllianceMember() const { return unbuilt(); }    // the player's own record in it
    void setAllianceMember(Key /*name*/, const Value& /*value*/) { unbuilt(); }
    Value getAllianceAuthLv(const Value& /*level*/) const { return unbuilt(); }

    // The mystery boss
    Value getTcAllianceMystery(const Value& /*level*/) const { return unbuilt(); }
    // 1 when the player may open it, 2 also with money, else false
    Value getAllianceMysteryAuthLv() const { return unbuilt(); }
    Value getMysteryRed() const { return unbuilt(); }
    Value getMysteryBoxRed() const { return unbuilt(); }
};

inline AllianceMod& allianceMod() { return module<AllianceMod>(); }
