// The ascension that follows a cross-server event: its winner is crowned, and the servers vote on the name of the reign.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"
#include "net/PushMod.h"

#include <deque>
#include <optional>

class AnnalsAscendMod : public Module {
public:
    // Ascensions {ActivityId, RelativeActivityType, StartTime, AscendStartTime, EndTime, ReignId, SaintRid, ServerList}.
    // Without an id the data are a whole block, and what its `ActivityList` lacks goes; with one, fields of that one.
    void updateCrossSaintAscendActivity(const Value& data, const Value& activityId = {});
    Value getCrossSaintAscendActivity() const { return {{"ActivityList", kept->activities}}; }
    Value getCrossSaintAscendActivity(const Value& activityId) const;
    Value getCrossSaintAscendActivityByType(const Value& relativeType) const;
    std::optional<int> getAscendCurStage(const Value& activityId) const;    // an ANNALS_ASCEND_STAGE
    std::int64_t getAutoReignRemainTime(const Value& activityId) const;     // until the server chooses for the saint
    bool checkAscendSaintRole(const Value& activityId) const;               // whether the saint is the player
    std::int64_t getAscendFinalConditionCount(const Value& activityId) const;

    // The player in it {VoteStat, WorshipCountStat, WelfareCountStat, SelfReceiveList}
    Value getTAscendRoleData() const { return login.role; }
    void updateTAscendRoleData(const Value& changes, const Value& activityId);    // unless he has gone on to another

    // Its screen. Whoever is in it hears the ascension's push group; every way out leaves it.
    static std::int64_t getAscendLimitLv();
    static bool checkAscendLvLimit();    // the player has that level
    void enterAscendScene(const Value& activityId, Callback<> entered = {});
    void leaveAscendScene(const Value& activityId, const Value& activityType, Callback<> left = {});
    Value getCurAscendActivityId() const { return login.currentId; }
    bool getEnterAscendSceneStatus() const { return login.isEntered; }
    void getEnterAscendSceneStatus(bool isEntered) { login.isEntered = isEntered; }    // sets it
    void getAscendSceneData(const Value& activityId, Reply done, Reply failed = {});
    void holdingAscend(const Value& activityId, Reply done, Reply failed = {});
    void getContinuousAscendData(const Value& activityId, Reply done);    // in the background
    void leaveAscendSceneData(const Value& activityId, const Value& activityType, Callback<> ended);    // however

    // Reigns. Their heat is kept as pairs {id as text, heat}, in the order of the texts.
    static Value getReignCfg(const Value& reignId);    // empty if there is none
    static Value transformReignFormat(const Value& heatById);
    Value getReignData(const Value& activityId, const Value& reignId) const;
    bool checkReignVoting(const Value& reignId) const { return !login.role["VoteStat"][reignId].isNone(); }
    int getReignVotedCount() const { return login.role["VoteStat"].size(); }
    bool checkAscendVoting() const;    // whether a vote is left
    void voteAscendReign(const Value& activityId, const Value& reignIds, Reply done);
    void selectAscendReign(const Value& activityId, const Value& reignId, Reply done);

    // What this device has shown: the saint's story in two steps, and the crowning.
    Value getAscendPoltFlag(int step, const Value& activityId = {}) const;    // the id of one whose step is still due
    void setAscendPoltFlag(int step, const Value& activityId);
    void triggerAnnalsGuide();
    enum class Mark { read = 1, set };
    bool handleAscendAnimationFlag(const Value& activityId, Mark mode);    // whether it was played before

    // Messages of its chat wait here for the screen, which takes the first with this `MessageId`.
    void saveSaintChatPushData(const Value& message) { enqueue(login.pushed, message); }
    void saveSaintChatDialogData(const Value& message) { enqueue(login.spoken, message); }
    Value getNextSaintChatPushData(const Value& messageId) { return takeFirst(login.pushed, messageId); }
    Value getNextSaintChatDialogData(const Value& messageId) { return takeFirst(login.spoken, messageId); }
    void saintChatPushSwitch(bool isOn);

    // The saints' button on the posters of cross-server rankings
    bool getCrossSaintBtnStatus() const { return login.hasPosterButton; }
    void setCrossSaintBtnStatus(const Value& flag) { login.hasPosterButton = bool(flag); }
    void saintAntiqueCrossPopup(
        const Value& relativeId, const Value& activityType, Reply done, const Value& check = {});

private:
    struct Login {
        Value role = Value::table(), currentId;
        std::deque<Value> pushed, spoken;
        bool isEntered = false, hasPosterButton = false;
        PushLabel pushGroup;
        int visits = 0;    // tells a late end of one from the next
    };
    struct Kept {
        Value activities = Value::table();
    };

    void init() override;
    void endVisit();
    static void enqueue(std::deque<Value>& queue, const Value& message);
    static Value takeFirst(std::deque<Value>& queue, const Value& messageId);

    Login login;
    KeptForRole<Kept> kept;
};

inline AnnalsAscendMod& annalsAscendMod() { return module<AnnalsAscendMod>(); }
