// The ranked and the time-limited activities of the player's own server.
#pragma once
#include "modules/Module.h"
#include "modules/data/DataMod.h"
#include "modules/unbuilt.h"
#include "value/lists.h"

#include <utility>

class ActivityMod : public Module {
public:
    // The records are the lists' own: what is written into them every reader sees.
    Value getRankActivityList() const { return unbuilt(); }
    Value getTimeLimitActivityList() const { return unbuilt(); }
    // The record, and 1 if it is ranked or 2 if it is time-limited
    std::pair<Value, int> getActivityInfo(const Value& /*activityId*/) const { return unbuilt(); }
    Value getRankActivityInfoWithId(const Value& /*activityId*/) const { return unbuilt(); }
    Value getTimeActivityInfoWithId(const Value& /*activityId*/) const { return unbuilt(); }
    Value getRankData(const Value& /*activityType*/) const { return unbuilt(); }
    Value getActivityTypeCfg(const Value& activityClass, const Value& activityType) const {
        return findRecord(dataMod().getTcData("TcActivityType"), {{"Class", activityClass}, {"Type", activityType}});
    }
    Value getTcActivityLimitCfg(const Value& activityType) const {
        return tableOr(findRecord(dataMod().getTcData("TcActivityLimitCfg"), {{"ActivityType", activityType}}));
    }

    bool checkActivityCanGetAward(const Value& /*activityId*/) const { return unbuilt(); }
    void updateActivityRank(const Value& /*activityId*/, const Value& /*rank*/) { unbuilt(); }
    void updateRankBtnStatus() { unbuilt(); }

    // Requests
    void askEmperorListData(Reply done) { done(unbuilt()); }
    void getActivityDetail(const Value& /*activityId*/, int /*activityClass*/, Reply done) { done(unbuilt()); }
    void getActivityRank(const Value& /*activityId*/, Reply done, bool /*keepRank*/ = false) { done(unbuilt()); }
    void getRankActivityAward(const Value& /*activityId*/, Reply done) { done(unbuilt()); }
    void getTimeLimitActivityAward(const Value& /*activityId*/, int /*step*/, Reply done) { done(unbuilt()); }
    void activityEndUseItemBox(const Value& /*reply*/) { unbuilt(); }    // when it says that the activity is over

    // What the main scene shows
    Value getSetWebActivityData(
        const Value& /*list*/ = {}, const Value& /*activityClass*/ = {}, const Value& /*icon*/ = {}) {
        return unbuilt();
    }
    bool getOpenAnniversaryStatus() const { return unbuilt(); }
    bool getOpenChristmasStatus() const { return unbuilt(); }

    void setAutoFightCheckFlag(const Value& flag) { autoFight = flag; }
    Value getAutoFightCheckFlag() const { return autoFight; }

private:
    Value autoFight;
};

inline ActivityMod& activityMod() { return module<ActivityMod>(); }
