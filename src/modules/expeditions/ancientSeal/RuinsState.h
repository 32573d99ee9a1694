// What the client knows of one run of the ruins, and what follows from it.
#pragma once
#include "modules/expeditions/ancientSeal/RuinsEdition.h"
#include "modules/timed/Achievements.h"
#include "modules/timed/KeptForEvent.h"
#include "modules/timed/phases.h"

#include <optional>

class RuinsState : public EventModule {
public:
    enum Ranking { personal = 1, alliance = 2 };

    virtual void init2(const Value& reply);    // takes whichever blocks it has

    Value getRuinsRoleInfo() const { return stores->role; }
    Value getRuinsAllianceInfo() const { return stores->allianceSquares; }
    Value getAffairInfo() const { return stores->affair; }
    Value getRuinsNums() const { return stores->nums; }
    Value getTemporaryData() const { return stores->lastAction; }
    Value getRuinsHistoryInfo() const { return tableOr(stores->history); }
    Value getRuinsRed() const { return flags->list; }    // personal award, alliance award, a step to claim, reports
    void setRuinsRed(const Value& list) { flags->list = tableOr(list); }

    // Kept for the screens
    Value getNoReadDict() const { return stores->unread; }
    void setNoReadDict(const Value& unread) { stores->unread = unread; }
    Value setGetActivityStatus(const Value& status = {});

    // The map shrinks through the day, from scope 0 on. After the last of its times there is none.
    using Scope = std::optional<int>;
    Scope getCurrentSquareScope() const;
    std::int64_t nextShrinking() const;          // server seconds; 0: not today
    Value getSquares(Scope scope = {}) const;    // without a scope: of the current one
    int getTotalSquareNum(Scope scope = {}) const { return getSquares(scope).size(); }
    Value getTcRuinsMap(const Value& squareNum, Scope scope = {}) const;
    bool theSquareHasAlliance(const Value& squareNum) const;
    static Value getRuinBox(const Value& itemId);
    static Value getRobotName(const Value& robotId);
    static bool checkMinister(const Value& ministerId);    // whether his level is high enough
    bool judgeCanSend(const Value& ministerId) const { return !containsId(stores->sentMinisters, ministerId); }

    PlayTimes playTimes() const;
    Value getActivityDateInfo() const { return stores->dates; }
    // "dayTimeStart" and "dayTimeEnd" are the day's hours in seconds; `nextDay` counts only while one is left to play.
    Value getActivityDateInfo(std::string_view key, bool nextDay = false) const;

    Value getRankRewardInfo() const { return stores->ranks; }
    Value getRankRewardInfo(int ranking) const;    // for the rank-award popup

    // Goals of several steps
    Value getGoals() const { return stores->goals; }
    Value typeOf(const Value& goal) const { return goal[edition.goalField]; }
    static StepState stateOf(const Value& goal);
    void changeLimitTimeActivityInfoCfg();
    bool judgeCanReceiveAward() const;
    void upDateAchieveStatus(const Value& subType);    // one more step is claimed

protected:
    explicit RuinsState(const RuinsEdition& ofEdition) : edition(ofEdition) {}

    void takeRoleInfo(const Value& reply);
    void takeMap(const Value& reply);
    void takeAwards(const Value& reply);
    virtual Value rankAwardStatus(int ranking, const Value& record) const = 0;    // once play has ended
    virtual void tellGoalRed(bool canClaim) = 0;

    struct Stores {
        Value role, allianceSquares, affair, nums, dates, ranks, awardInfo, history, status, goals;
        Value goalsByType = Value::table(), sentMinisters = Value::table();
        Value lastAction = Value::table(), unread = Value::table();
    };
    const RuinsEdition& edition;
    KeptForEvent<Stores> stores{*this};

private:
    void forgetEvent() final {}

    struct Flags {
        Value list = Value::table();
    };
    KeptForRole<Flags> flags;    // a sync sets them before it names the event
};
