// The tournament: what the server last sent of it, and its red dots. Its requests stand beside this, by subject.
// Each run has a `FightId`, under which its items and marks are kept; 1 says that no run is on.
#pragma once
#include "enum/CROSS_FIGHT_PVP.h"
#include "modules/timed/EventModule.h"

class CrossFightMod : public EventModule {
public:
    using Red = CROSS_FIGHT_PVP::RED_POINT::Type;
    static constexpr int noRun = 1;

    Value eventId() const override { return activity["ActivityId"]; }
    Value itemsId() const override { return activity["FightId"]; }
    void syncCrossFightData(const Value& block, bool fromSync = false);
    void route(const Value& reply);    // each field into its store

    // What the subjects keep. It ends with the run, which the next may follow under the same `ActivityId`.
    struct Notes {
        Value enemies, notices;
        bool canClaimAchievement = false;
    };
    Notes& notes() { return run.notes; }

    // The setters merge, into an emptied store if `reset` says so.
    Value getActivityData() const { return activity; }
    Value getRoleData() const { return run.role; }
    Value getFightData() const { return run.fight; }
    Value getCfgData() const { return run.cfg; }
    Value getFightShopCfg() const { return run.shop; }
    void setActivityData(const Value& fields, bool reset = false);
    void setRoleData(const Value& fields, bool reset = false);
    void setFightData(const Value& fields, bool reset = false);
    void setCfgData(const Value& fields, bool reset = false);
    void setFightShopCfg(const Value& fields);
    static Value getMinisterData(const Value& teams);    // by number -> a list, each with its `teamId`
    static Value handleShopData(const Value& goods);     // a list for each tier, which has its `MatchType`

    void setCrossFightFlag(Key name, const Value& value) { run.flags.set(name, value); }
    Value getCrossFightFlag(Key name) const { return run.flags[name]; }
    void setCrossFightTopRoleData(const Value& leader);    // of the last hour, for the banner
    Value getCrossFightTopRoleData() const { return topRole; }

    void updateRoleCoin(const Value& totals);          // by coin: 1 the ordinary, 2 the senior one
    void updateCrossFightCoin(const Value& awards);    // adds the coins among them

    static Value getCrossFightTcCfg(const std::string& table, const Value& id = {});    // without an id all rows
    static Value getCrossFightTbData(const char* table);
    static Value getCrossFightConstantValue(const std::string& name);

    // Without a `RedList` of the server no mark is kept.
    void setCrossFightRed(Red id, bool isOn);
    bool getCrossFightRed(const std::string& key) const;
    bool setCrossFightSetBtnRed();    // that of the world map
    void setCrossFightRedAskMainAction();

    // Whether a box is still to be shown in this run, or in one stage of it: the given one, else the present one.
    bool getCrossFightPopupLocalData(Key box, bool ofStage = false, const Value& stage = {}) const;
    void setCrossFightPopupLocalData(Key box, bool ofStage = false, const Value& stage = {});
    LocalMarks marksOfRun(const char* topic) const { return {topic, itemsId()}; }

private:
    struct Run {
        Value role = Value::table(), fight = Value::table(), cfg = Value::table(), shop = Value::table();
        Value flags = Value::table();
        Notes notes;
    };
    void init() override;
    void forgetEvent() override;
    void noteRun(const Value& block);
    void takeActivity(const Value& block);
    bool isAnyRed(std::initializer_list<Red> ids) const;

    Value activity = Value::table(), topRole;
    Run run;
};

inline CrossFightMod& crossFightMod() { return module<CrossFightMod>(); }
