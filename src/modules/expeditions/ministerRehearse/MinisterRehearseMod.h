// The rehearsal, in which one minister crosses from platform to platform on ladders: its records, stages and red flags.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/timed/EventModule.h"
#include "modules/timed/phases.h"

class MinisterRehearseMod : public EventModule {
public:
    static constexpr int activityType = 2006;
    enum Level { normal = 1, advanced };
    enum Ranking { highestScore = 1, totalActive };
    using enum buttonStage::Type;

    Value eventId() const override { return kept->activityId; }
    void syncCrossRehearseData(const Value& block);
    // The role record names the state of the given level as that of the normal one: `CurScore`, `CurStep` and so on.
    void updateData(const Value& reply, Level level = normal);
    void getMinisterRehearseSceneData(Callback<> done);

    Value getRehearseActivityData() const { return login.block; }              // of the login or the last sync
    Value getMinisterRehearseActivityCfg() const { return kept->activity; }    // complete once the event was entered
    Value getMinisterRehearseRoleCfg() const { return kept->role; }
    Value getLastMinister() const { return login.lastMinister; }    // who rehearsed in the last event
    Value getMinisterRehearseExceedHistory() const { return login.exceedHistory; }
    enum class Record { none = 1, personal, ofAll };    // which the last reply has broken
    Record getMinisterHistoryRank() const;

    // Stages
    PlayTimes playTimes() const { return {login.block, login.block["OpenTime"]}; }
    Phase getMinisterRehearseBtnStage() const { return buttonPhase(login.block, login.block["OpenTime"]); }
    bool checkMinisterRehearseExist() const { return getMinisterRehearseBtnStage().stage != over; }
    bool checkMinisterRehearseInDailyOpen() const { return getMinisterRehearseBtnStage().stage == open; }
    bool checkMinisterRehearseInAward() const { return getMinisterRehearseBtnStage().stage == awards; }
    bool checkMinisterRehearseActivityOpen() const;    // by the configuration, the awards included
    static bool getMinisterRehearseQualifications();

    // Red flags
    Value getMinisterRehearseRed() const { return login.reds; }
    void setMinisterRehearseRed(const Value& flags) { login.reds.merge(flags); }
    void setSeasonSecondRedStatus(bool isRed);
    bool updateMinisterRehearseRedStatus() const;    // whether the entrance has its dot

    // Rankings: {Rank, Score} and the rows
    Value getMinisterRehearseActiveRank() const { return login.activeRank; }
    Value getMinisterRehearseHistoryMaxRank() const { return kept->historyRank; }
    Value getAllRank();                                               // the last one known of the total, for the hub
    Value ministerRehearseRankActivityDate(Ranking ranking) const;    // for the rank-award popup
    void getMinisterRehearseRank(int ranking, int endIndex, Reply done);
    void getMinisterRehearseRankAward(int ranking, Reply done);

    // What the screens keep here: the first two for the event, the others until the next login
    Value getMinisterRehearseCurStatus() const { return kept->screenStatus; }
    void setMinisterRehearseCurStatus(const Value& status) { kept->screenStatus = status; }
    bool getMinisterRehearseEnterRed() const { return kept->isEntranceRed; }
    void setMinisterRehearseEnterRed(bool isRed) { kept->isEntranceRed = isRed; }
    bool getMinisterRehearseSpecialFuncFlag() const { return login.hasSpecialFlag; }
    void setMinisterRehearseSpecialFuncFlag() { login.hasSpecialFlag = true; }
    Value getLocalData(Key key) const { return login.ofScreens[key]; }
    void setLocalData(Key key, const Value& value) { login.ofScreens.set(key, value); }

private:
    struct Login {
        Value block = Value::table(), exceedHistory = Value::table(), activeRank = Value::table();
        Value reds = {{"HistoryRankRed", false}, {"ActiveRankRed", false}, {"VitRed", false}, {"ProcessRed", false},
            {"ActiveRed", false}, {"SeasonSecondRed", false}};
        std::int64_t personRank = 0;
        Value lastMinister, ofScreens = Value::table();
        bool hasSpecialFlag = false;
    };
    struct Kept {
        Value activityId, historyRank, screenStatus;
        Value activity = Value::table(), role = Value::table();
        bool isEntranceRed = false;
    };

    void init() override;
    void forgetEvent() override;
    void takeBlock(const Value& block);

    Login login;
    KeptForRole<Kept> kept;
};

inline MinisterRehearseMod& ministerRehearseMod() { return module<MinisterRehearseMod>(); }
