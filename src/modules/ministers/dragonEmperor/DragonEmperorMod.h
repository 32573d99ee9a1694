// The line of dragon emperors: chosen ministers who are raised further, with levels, skills and badges of their own.
#pragma once
#include "engine/Callback.h"
#include "modules/Module.h"
#include "modules/ministers/dragonEmperor/DragonEmperorTables.h"

class DragonEmperorMod : public Module, public DragonEmperorTables {
public:
    // The player's dragon emperors and their skills, as the server sent them
    Value getDragonEmperorData() const;
    Value getDragonEmperorSkill() const;
    Value getSingleDragonEmperorData(const Value& ministerId) const;
    Value getSingleDragonEmperorSkillData(const Value& ministerId, const Value& skillId) const;
    Value getDragonEmperorListData(const Value& ministerId) const;    // none unless he is seated
    void setDragonEmperor(const Value& ministerId, const Value& emperor, bool mayBeNew);
    void setSkill(const Value& skillId, const Value& skill);
    Value getSortDragonEmperorSkillCfg(const Value& ministerId);    // {skill: its rows}

    bool checkDragonEmperorOpenStatus() const { return login.block["OpenStatus"] == 1; }
    bool checkDragonEmperorIsOpen() const;    // in this version of the client, too

    // What replies brought since the login, by name
    Value getDragonEmperorRoleData() const { return login.role; }
    void updateDragonEmperorRoleData(const Value& value, Key key) { login.role.set(key, value); }

    // The rankings can be worshipped. The server tells; otherwise it is so while they are empty.
    bool getDragonEmperorWorshipAble() const;
    bool getDragonEmperorCount() const;    // they are empty

    // Red marks. The server's own lights the button until the mark is worked out anew.
    void syncDragonEmperorRed(const Value& block);
    Value getDragonEmperorRedData(Key name) const;
    void updateDragonEmperorRedData(const Value& value, Key name) { login.red.set(name, value); }
    void updateDragonEmperorRedData(const Value& marks) { login.red.merge(marks); }
    bool getDragonEmperorRedPoint() const { return login.red["ShowRed"] || hasNews(); }
    bool isStudyOver() const;    // of somebody whose award waits
    void renewDragonEmperorRedPoint() { login.red.set("ShowRed", hasNews()); }

    // What screens do once in a login, or once a day
    void setLoginCheckFlag(Key key, const Value& value) { login.checks.set(key, value); }
    Value getLoginCheckFlag(Key key) const { return login.checks[key]; }
    void setTodayLocalData(bool on, Key name = "Default") const;
    bool checkTodayLocalData(Key name = "Default") const;    // it is not set today

    void leaveDragonEmperorMainScene(Callback<> left = {}) const;

private:
    // What begins anew with every login.
    struct Login {
        Value block, role = Value::table(), red = Value::table(), checks = Value::table(), skillRows = Value::table();
    };

    void init() override;
    bool hasNews() const;

    Login login;
    Listener onLogin{[](Value) { eventManager().dispatchEvent("ui_update_dragon_emperor_btn_point"); }};
};

inline DragonEmperorMod& dragonEmperorMod() { return module<DragonEmperorMod>(); }

namespace dragonEmperor {
inline Value store() { return dragonEmperorMod().getDragonEmperorRoleData(); }
}
