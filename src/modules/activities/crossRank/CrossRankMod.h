#pragma once
// The rankings across servers: the one that the player has opened, its sign-up and its awards.
#include "modules/KeptForRole.h"
#include "modules/activities/crossRank/ShownCrossRanks.h"
#include "modules/activities/crossRank/crossRankTypes.h"
#include "modules/timed/EventModule.h"

class CrossRankMod : public EventModule, public ShownCrossRanks {
public:
    // The one that was opened last
    Value eventId() const override { return kept->current["ActivityId"]; }
    Value getTbCrossActivity() const { return kept->current; }
    void updateTbCrossActivity(Key field, const Value& value);
    Value getProgress() const;    // what the season counts of it
    bool hasAwardToClaim() const;
    enum class Ranking { personal = 1, server };
    Value getCrossRankAwardInfo(Ranking ranking) const;    // for the rank-award popup

    // Its sign-up. The setters keep what there is when they are given none.
    Value getRankList() const { return kept->signedUp; }
    void setRankList(const Value& rows);
    Value getActivityPrepareInfo() const { return kept->ownSignUp; }    // {PersonalRank, PersonalScore}
    void setActivityPrepareInfo(const Value& info);

    // Requests. `done` runs only when the server agreed; these give it the reply,
    void getCrossActivityData(const Value& activityId, Reply done);
    void getCrossActivitySignInfoData(const Value& activityId, Reply done);
    void getCrossActivityBriefLeaderboardData(Reply done);
    void getCrossActivityAwards(Ranking ranking, Reply done);
    // and these its `ReturnData`.
    void getCrossActivityPopupData(Ranking ranking, const Value& rankServerId, Reply done);
    void getCrossActivityOtherInfoData(const Value& activityId, const Value& activityType, const Value& otherRid,
        const Value& otherServerId, Reply done, Callback<> failed = {});
    void updateRankAndPower(Reply done);    // signs up, or records the power again
    void getRnak(Reply done);               // all who signed up

    // Red dots
    bool checkCrossRankRedStatus(const Value& activityType = {}) const;    // no type: of any
    bool getCrossEntranceRedStatus(const Value& activityType) const;

    // The invitations to sign up, each once a login
    bool checkShowWuXingSignBox() const { return !login.sawWuxingBox && awaitsSignUp(crossRankType::wuxing); }
    bool checkShowEquipmentSignBox() const { return !login.sawEquipmentBox && awaitsSignUp(crossRankType::equipment); }
    void setShowWuXingSignBoxFlag(bool isShown) { login.sawWuxingBox = isShown; }
    void setShowEquipmentSignBoxFlag(bool isShown) { login.sawEquipmentBox = isShown; }

private:
    void init() override;
    void forgetEvent() override { kept.clear(); }
    void takeSignUp(const Value& data);
    bool awaitsSignUp(int activityType) const;

    struct Login {
        bool sawWuxingBox = false, sawEquipmentBox = false;
    } login;
    struct Kept {
        Value current = Value::table(), signedUp = Value::table(), ownSignUp = Value::table();
    };
    KeptForRole<Kept> kept;
};

inline CrossRankMod& crossRankMod() { return module<CrossRankMod>(); }
