// The cross-server island: alliances search its grids, fight its bosses and each other. Its records and stages.
#pragma once
#include "modules/timed/EventModule.h"
#include "modules/timed/phases.h"

class IslandMod : public EventModule {
public:
    Value eventId() const override { return login.activity["ActivityId"]; }

    // Records. Setting merges field by field; who once is on the roster stays on it.
    Value getIslandActivityData() const { return login.activity; }
    PlayTimes playTimes() const { return {login.activity, login.activity["OpenTime"]}; }
    Value getIslandRoleData() const { return login.role; }
    Value getIslandCfgData() const { return login.tables; }
    Value getIslandLocalData() const { return login.local; }
    void setIslandRoleData(const Value& changes) { login.role.merge(changes); }
    void setIslandRoleBloodData(const Value& hp, const Value& maxHp, const Value& lifeNum);
    void setIslandLocalData(const Value& changes) { login.local.merge(changes); }
    void setAutoPopupsFlag(Key name, Value flag) { login.local.make("AutoPopupsFlag").set(name, flag); }
    Value getAutoPopupsFlag(Key name) const { return login.local["AutoPopupsFlag"][name]; }
    // Whether it is the group that is made up of players without allies. Without a number, the player's own.
    bool checkAlliesIsTemp(const Value& alliesNo = {}) const;
    std::string getAlliesName(const Value& alliance) const;    // with `GetType` 1 only its zone stands in brackets
    void syncIslandData(const Value& block);
    void takeIslandReply(const Value& reply);    // the blocks that any reply may have
    // None if the last reply of this event, or of the one before, has told the same.
    Value unpaidFinds(const Value& found) const;

    void getIslandMainData(Callback<> done = {});    // with which a visit begins

    // What the screens remember on this device for the whole event.
    void setThisActivityData(Key mark, Value value);
    Value getThisActivityData(Key mark) const { return marks("Island_Data").get(mark); }

    // Stages. The special one marks stretches in which the screens ask the server for more.
    struct Stage : Phase {
        int special;
    };
    Stage getIslandStage() const;
    bool checkActivityExist() const;
    bool checkActivityInApply() const;
    bool checkActivityInProgress() const;
    bool checkActivityInAward() const;

    enum class Ranking { personal = 1, alliance, boss, final };
    Value getRankAwardData(Ranking kind);

    // Red dots. "main_red" is the hub's: the sync's word, until `setMainRedPointWithBtn` sums up the others.
    bool getRedPointStatus(std::string_view key);
    void setMainRedPointWithBtn();
    void setIslandRed(Key name, bool isRed) { login.role.make("RedDict").set(name, isRed); }
    void setSeasonSecondRedStatus(bool isRed) { login.local.set("_secondSeasonRed", isRed); }

private:
    // What begins anew with every login and every event.
    struct Login {
        Value activity = Value::table(), role = Value::table(), tables = Value::table(), local = Value::table();
        PushLabel temporaryGroup;
    };

    void init() override;
    void forgetEvent() override;
    void mergeIslandActivityData(const Value& changes);
    void followTemporaryGroup();
    void applyRemainItem(const Value& left) const;
    void resetIslandRoleDefaults();
    void updateAward(const Value& found, const Value& paid);

    Login login;
    Value lastFinds;    // of the event before
};

inline IslandMod& islandMod() { return module<IslandMod>(); }
