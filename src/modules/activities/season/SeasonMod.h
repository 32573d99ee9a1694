// The season that cross-server events count for: its records, its phase, its red flags and its chat groups.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"
#include "modules/activities/season/SecondStages.h"
#include "net/PushMod.h"

class SeasonMod : public Module, public SecondStages {
public:
    // What the login and the cross-server sync tell. Around a change of season it lists two.
    void setSeasonLoginData(const Value& block);
    void setSeasonLoginData(const Value& value, Key key);
    Value getLoginData() const { return login.block; }
    Value getCurSeasonLoginData() const;
    Value getInSeasonActivityList() const;    // activity types, of all listed seasons

    // The season that the player has entered, and how he stands in it: empty until `getSeasonMainData` is answered.
    void getSeasonMainData(const Value& seasonId = {}, Reply done = {});
    static Value getSeasonNotReceiveAward(const Value& reply);    // what that reply paid out, to be shown; or none
    Value getSeasonActivityData() const { return login.activity; }
    Value getSeasonRoleData() const { return login.role; }
    Value getRequestedSeasonId() const { return kept->requestedSeasonId; }
    std::int64_t getEnteredSeasonEnd() const;    // server seconds, 0 if unknown

    Value getNowSeasonGoingId() const;    // none: there is no season
    Value getNowSeasonGoingStageId() const;
    Value getNowSeasonGroupId() const { return login.activity["CurGroupId"]; }
    std::int64_t getNowSeasonGoingTotalStageNum() const;

    // The phase is a SEASON::ACTIVITY_STAGE, or 0 for none. Without a season, that of the login's current one.
    int getNowSeasonActivityStageId(const Value& season = {}) const;
    bool checkSeasonStageIsOnGoing(const Value& season = {}) const;
    bool checkSeasonStageIsAward(const Value& season = {}) const;
    bool checkSeasonStageIsEnd(const Value& season = {}) const;
    bool checkSeasonStageIsAwardEnd() const;    // the entered one is in its awards or over

    // Who takes part
    struct Limits {
        Value roleLv, comprehensive, stageRoleLv, loginDay;
    };
    Limits getSeasonTcActivityLimitCfg() const;
    bool getSeasonQualifications() const;
    bool getSeasonVersionNewFlag() const;
    bool mayEnter() const;    // there is a season, and it is open to the player
    bool inPrivilegeTime() const;

    // Events
    bool countsForSeason(const Value& activityType) const;    // the season has begun, and lists it and the player
    Value returnScoreAwardList(const Value& awards, const Value& activityType, bool addScores) const;
    void getSecondStageData(const Value& activityId, const Value& taskType, const Value& activityType, Reply done = {});
    struct SecondStageClaim {
        Value taskType, activityId, activityType;
        int position = 1;
        bool isGetAll = false;
    };
    void getSecondStageAward(const SecondStageClaim& claim, Reply done = {});

    // Chat
    Value getSeasonChatMessageId() const;    // by channel
    Value getSeasonChatMessageId(const Value& channel) const { return getSeasonChatMessageId()[channel]; }
    bool judgeShowSubareaChat() const;

    // Red flags, by name or chat channel, and other values that last for the login
    void setSeasonRedData(Key name, const Value& flag) { login.reds.set(name, flag); }
    Value getSeasonRedData(Key name) const { return login.reds[name]; }
    void setSeasonBroadcastRed();
    void refreshSeasonIconRedStatus();
    bool getSeasonMiniChatRed() const;
    void setSeasonLocalData(Key name, const Value& value) { login.local.set(name, value); }
    Value getSeasonLocalData(Key name) const { return login.local[name]; }

private:
    struct Login {
        Value block = Value::table(), activity = Value::table(), role = Value::table();
        Value local = Value::table(), reds = Value::table();
        PushLabel wholeChat, groupChat, marquee;
    };
    struct Kept {
        Value requestedSeasonId;
    };

    void init() override;
    void logout() override { forgetSecondStages(); }
    void followLoginData();
    void followGroup(const Value& season);
    void updateSeasonPushLabel();
    Value seasonToEnter() const;
    static void payOut(const Value& reply);
    void takeMainData(const Value& reply, const Value& seasonId);
    void sendOfEvent(int action, const Value& fields, const Value& activityType, Reply answered);

    Login login;
    KeptForRole<Kept> kept;
};

inline SeasonMod& seasonMod() { return module<SeasonMod>(); }
