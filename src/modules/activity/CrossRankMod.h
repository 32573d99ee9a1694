// The ranked activities across servers.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class CrossRankMod : public Module {
public:
    // The shown ones. Without a type the questions are about any of them.
    void syncCrossRankActivity(const Value& /*list*/) { unbuilt(); }
    Value getSingleCrossRankData(const Value& /*activityType*/) const { return unbuilt(); }
    bool checkCrossRankExist(const Value& /*activityType*/ = {}) const { return unbuilt(); }
    bool checkCrossRankInApply(const Value& /*activityType*/ = {}) const { return unbuilt(); }
    bool checkCrossRankInProgress(const Value& /*activityType*/ = {}) const { return unbuilt(); }
    bool checkCrossRankInAward(const Value& /*activityType*/ = {}) const { return unbuilt(); }
    bool checkCrossRankRedStatus(const Value& /*activityType*/ = {}) const { return unbuilt(); }
    Value getCrossActivityOwnRank(const Value& /*activityType*/) const { return unbuilt(); }
    Value getCrossNumRankInAward() const { return unbuilt(); }
    Value getFirstCrossRankInProgress() const { return unbuilt(); }    // its type

    // The one that is open on the screen
    Value getTbCrossActivity() const { return unbuilt(); }
    Value getActivityPrepareInfo() const { return unbuilt(); }
    Value getRankList() const { return unbuilt(); }    // of those who signed up
    enum class Ranking { personal = 1, server };
    Value getCrossRankAwardInfo(Ranking /*ranking*/) const { return unbuilt(); }

    // Requests
    void getCrossActivityData(const Value& /*activityId*/, Reply done) { done(unbuilt()); }
    void getCrossActivityBriefLeaderboardData(Reply done) { done(unbuilt()); }
    void getCrossActivityPopupData(Ranking /*ranking*/, const Value& /*rankServerId*/, Reply done) { done(unbuilt()); }
    void getCrossActivityAwards(Ranking /*ranking*/, Reply done) { done(unbuilt()); }
    void getCrossActivityOtherInfoData(const Value& /*activityId*/, const Value& /*activityType*/,
        const Value& /*otherRid*/, const Value& /*otherServerId*/, Reply done, Callback<> /*failed*/ = {}) {
        done(unbuilt());
    }
    void getCrossActivitySignInfoData(const Value& /*activityId*/, Reply done) { done(unbuilt()); }
    void updateRankAndPower(Reply done) { done(unbuilt()); }    // signs up, or records the power again
    void getRnak(Reply done) { done(unbuilt()); }

    // The invitations to sign up
    bool checkShowWuXingSignBox() const { return unbuilt(); }
    bool checkShowEquipmentSignBox() const { return unbuilt(); }
    void setShowWuXingSignBoxFlag(bool /*shown*/) { unbuilt(); }
    void setShowEquipmentSignBoxFlag(bool /*shown*/) { unbuilt(); }
};

inline CrossRankMod& crossRankMod() { return module<CrossRankMod>(); }
