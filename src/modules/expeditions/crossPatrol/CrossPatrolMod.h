// The cross-server patrol, in which ministers go on quests and hold mountain spots: records, stages and awards.
#pragma once
#include "modules/timed/EventModule.h"
#include "modules/timed/phases.h"
#include "value/unbuilt.h"

class CrossPatrolMod : public EventModule {
public:
    Value eventId() const override { return login.activity["ActivityId"]; }

    // Records. Setting merges field by field.
    Value getActivityData() const { return login.activity; }
    Value getRoleData() const { return login.role; }
    Value getPvpRoleData() const { return login.pvp; }
    Value getShopRoleRecord() const { return login.shop; }
    void setActivityData(const Value& changes) { login.activity.merge(changes); }
    void setRoleData(const Value& changes) { login.role.merge(changes); }
    void setPvpRoleData(const Value& changes) { login.pvp.merge(changes); }
    void setShopRoleRecord(const Value& changes) { login.shop.merge(changes); }
    void syncPatrolData(const Value& block);
    void takeReply(const Value& reply);

    // Stages: of the event, and of the spots, whose hours are their own.
    Phase getCrossPatrolStage() const;
    std::optional<Phase> getCrossPatrolPvpStatus() const;
    bool getCrossPatrolPvpTips() const;
    bool checkActivityExist() const;
    bool checkActivityInProgress() const;
    bool checkActivityInAward() const;
    bool checkActivityInProgressShowPoster() const;

    // The way in
    bool getCrossPatrolJoinFlag() const { return unbuilt(); }
    std::string getCrossPatrolActivityTips() const { return unbuilt(); }    // why not
    void enterCrossPatrolScene(Callback<> /*entered*/ = {}) { unbuilt(); }

    // Pass card and rank awards
    Value getPassCardAward() const { return unbuilt(); }    // the rows
    Value getActiveFuncData();
    void setCrossPatrolActiveRed();
    bool getCrossPatrolRechargeUnlockType();
    enum class Ranking { personal = 1, alliance, final };
    Value getRankAwardData(Ranking kind);

    // What the hub asks
    bool getCrossPatrolRedPointStatus(Key /*key*/) const { return unbuilt(); }

    // Rankings and their awards
    std::string getFloorTitleInfo(const Value& /*floor*/) const { return unbuilt(); }    // "4-1"
    void getCrossPatrolGetRankList(const Value& /*count*/, int /*ranking*/, Reply done) { done(unbuilt()); }
    void getCrossPatrolAward(int /*ranking*/, Reply done) { done(unbuilt()); }

private:
    // What begins anew with every login and every event.
    struct Login {
        Value activity = Value::table(), role = Value::table(), pvp = Value::table(), shop = Value::table();
    };

    void init() override;
    void forgetEvent() override { login = {}; }
    bool isStartDay() const;
    void lockPassOffRoster();

    Login login;
};

inline CrossPatrolMod& crossPatrolMod() { return module<CrossPatrolMod>(); }
