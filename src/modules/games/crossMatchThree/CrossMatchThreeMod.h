// The match-three event across servers: its records, its stages, the way in and its red dots. Its games, awards,
// achievements and head shop are subjects of their own.
#pragma once
#include "modules/games/common/GameEvent.h"
#include "modules/timed/phases.h"

class CrossMatchThreeMod : public GameEvent {
public:
    CrossMatchThreeMod() : GameEvent(true) {}
    static constexpr int vitType = 10;    // in TcCommonVitCfg
    Value eventId() const override { return login.activity["ActivityId"]; }

    Value getActivityData() const { return login.activity; }
    Value getActivityData(Key key) const { return login.activity[key]; }
    PlayTimes playTimes() const { return {login.activity, login.activity["OpenTime"]}; }
    Value getRoleData() const { return login.role; }
    Value getCfgData() const { return login.tables; }
    void setActivityData(const Value& changes, bool reset = false);
    void setRoleData(const Value& changes, bool reset = false);
    void setCfgData(const Value& changes, bool reset = false);
    void route(const Value& reply);    // each field into the record that it belongs to
    static Value getInitActivity();

    // What the screens note until the next login, and on this device.
    Value getLocalData() const { return login.flags; }
    void setLocalData(Key name, const Value& flag) { login.flags.set(name, flag); }
    Value getAutoPopupBoxFlag(Key name) const { return login.flags["_AutoPopupFlagList"][name]; }
    void setAutoPopupBoxFlag(Key name, const Value& flag) { login.flags.make("_AutoPopupFlagList").set(name, flag); }
    LocalMarks nativeDataStorage() const { return marks("cross_match_three"); }

    Phase judgeActState() const;                             // a COMMON_ACTIVITY_STAGE
    bool isRefreshingData() const;                           // in the last hours before it opens again
    bool getActivityStatus(std::string_view group) const;    // "NoIsExist", "List", "Apply" or "Award"
    bool getMatchThressPointDay() const;                     // the points end soon: the last day, and the awards
    bool isGameOpen(const Value& level) const;               // begun and not yet settled

    void requestMainDialog(Reply done = {});
    void requestSendMinister(const Value& ministerId, Reply done = {});
    void requestBuyVit(const Value& vitCfgId, Reply done = {});
    void requestAllianceList(Reply done) { request(19809, {}, std::move(done)); }
    bool judgeMinisterIsLegal() const;    // true, after telling why: the minister who was sent cannot act

    enum class Asset { path = 1, suffixed, themeName, themeEntry, framePrefix };
    Value getAssetsPath(const std::string& name = {}, Asset kind = Asset::path) const;

    bool getRedPointStatus(std::string_view name) const;
    bool setCrossSetBtnRed();    // works out the dot of the hub
    void setSeasonSecondRedStatus(bool isRed) { setLocalData("_secondSeasonRed", isRed); }

    // The clothes that the champion of any event chooses
    void finalClothAward(const Value& activityId, const Value& activityType, const Value& itemId, Callback<> done);

private:
    // What begins anew with every login and every event.
    struct Login {
        Value activity = Value::table(), role = Value::table(), tables = Value::table(), flags = Value::table();
    };

    void init() override;
    void forgetEvent() override { login = {}; }
    void noteMinisterState();

    Login login;
};

inline CrossMatchThreeMod& crossMatchThreeMod() { return module<CrossMatchThreeMod>(); }
