// What the screens keep, and small questions of many features.
#pragma once
#include "modules/Module.h"
#include "modules/data/DataMod.h"
#include "modules/unbuilt.h"
#include "value/lists.h"

class CommonMod : public Module {
public:
    // In memory until the next login
    void setLocalData(Key key, Value value) { login.local.set(key, std::move(value)); }
    Value getLocalData(Key key) const { return login.local[key]; }
    // On this device, for this player
    void setNativeData(Key /*key*/, const Value& /*value*/) { unbuilt(); }
    Value getNativeData(Key /*key*/) const { return unbuilt(); }

    Value getTcCfgByCondition(const std::string& table, Key field, const Value& value) const {
        return findRecord(dataMod().getTcData(table), {{field, value}});
    }
    Value useProgramWord() const { return unbuilt(); }
    // True when the player's level is too low, with a toast
    bool checkRoleLvWithActivityType(const Value& /*activityType*/, bool /*silent*/ = false) const { return unbuilt(); }
    Value judgeWorship(const Value& /*activity*/) const { return unbuilt(); }
    void lookRoleDetailsBox(const Value& /*rankRow*/) { unbuilt(); }
    void gotoToShopView(const Value& /*selectedIndex*/ = {}, const Value& /*otherParams*/ = {}, Callback<> shown = {},
        Callback<> /*closed*/ = {}) {
        shown();
        unbuilt();
    }

private:
    struct Login {
        Value local = Value::table();
    };
    void init() override { login = {}; }
    Login login;
};

inline CommonMod& commonMod() { return module<CommonMod>(); }
