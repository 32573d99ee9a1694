// The war between alliances: rounds in which members man three lines of warships. Its rankings are named "integral"
// (points of alliances), "kill" and "hetuala", after the city whose siege ends the war.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/timed/EventModule.h"

#include <optional>

class AllianceFightMod : public EventModule {
public:
    Value eventId() const override { return getActivityId(); }

    // The state comes with the entry, even with one that is turned away. A login empties it.
    void enterAllianceFight(int page, int pageSize, Reply done);
    Value getActivityId() const { return login.war["ActivityId"]; }
    Value getActivityType() const { return login.war["ActivityType"] == 3 ? Value(1) : login.war["ActivityType"]; }
    Value getActivityStatus() const { return login.war["ActivityStatus"]; }
    void setActivityStatus(const Value& status) { login.war.set("ActivityStatus", status); }
    Value getAllianceBattle() const { return login.war.make("AllianceBattle"); }
    void updateAllianceBattle(Key name, const Value& value) { getAllianceBattle().set(name, value); }
    Value getOwnDispatch() const;        // the player's row among those who sent soldiers
    Value getFinalBattleList() const;    // the members named for the final
    bool getBattleState() const;         // the player may name them
    Value getSiegeAllianceType() const { return login.war["SiegeAllianceType"]; }
    bool getOpenStatus() const { return bool(login.war["IsSwitchOpen"]); }
    Value getAllianceAward() const { return kept->allianceAward; }
    Value getFightAward() const { return kept->fightAward; }

    // Two ticks of the screens, which last from one entry to the next. Given a value they take it.
    bool getBuildCheckStatus(std::optional<bool> value = {});
    bool getLocalDataStatus(std::optional<bool> value = {});

    // The calendar, in server seconds. A day of the cycle is counted from the date on which it was told.
    struct Cycle {
        std::int64_t start, rankingClose, end;
    };
    struct Round {
        std::int64_t start, match, clearing, end;
    };
    Cycle getActivityTime() const;        // by the day of the entry
    Round getSyncActivityTime() const;    // by that of the login or the last sync
    void setDayId(const Value& day);      // of a sync

    // Soldiers
    void allianceFightAddArmy(int line, std::int64_t soldiers, const Value& dispatchKind, Reply done);
    void getArmyBack(const Value& returnKind, Reply done);
    void getSendArmyInfo(Reply done);
    void getAllianceBattleFightResult(const Value& allianceId, Reply done);

    // Awards that wait: of a ranking, "AllianceAward", "FightAward" or "KillHeadAward"
    Value getRedDict() const { return login.war.make("AwardRedDict"); }
    bool getAwardRedDict(const Value& kind) const;
    bool getboxAwardStatus() const;    // any of them
    void setAwardRedDict(Key flag, const Value& value) { getRedDict().set(flag, value); }
    enum class AwardType { alliance = 1, personal };
    void getAllianceBattleAwards(AwardType type, Reply done);
    void getAllianceBattleKillAwards(Reply done);

    // Rankings. An award that `getRankAwardCfg` has found out of reach stays so until the record is fetched anew.
    void getIntegralRank(Reply done) { sendWithoutId(14621, {}, done); }
    void getKillRank(Reply done) { sendWithoutId(14622, {}, done); }
    void initRankAwardCfg(const Value& list, Reply done);
    Value getRankAwardCfg(const Value& list) const;
    void setRankAwardCfg(const Value& list, Key field, const Value& value);
    void getRankAward(const Value& list, Reply done);

private:
    struct Login {
        Value war = Value::table(), rankAwards = Value::table();
        std::int64_t enteredAt = 0, syncedAt = 0;
        bool buildCheck = false, localData = false;
    };
    struct Kept {
        Value allianceAward, fightAward;
    };

    void init() override;
    void forgetEvent() override {}    // each entry replaces the state
    void take(const Value& entry);
    void putOut(const char* flag);
    Value periodOf(const Value& list) const;

    Login login;
    KeptForRole<Kept> kept;
};

inline AllianceFightMod& allianceFightMod() { return module<AllianceFightMod>(); }
