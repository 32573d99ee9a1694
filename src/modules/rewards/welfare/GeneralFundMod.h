// Paid funds of a theme, of which several can run at once. Activeness opens their stages and at last a chosen prize.
#pragma once
#include "engine/display/geometry.h"
#include "modules/Module.h"

class GeneralFundMod : public Module {
public:
    // Entries {ActivityData, RoleData, MinisterFundCfg, IsExist, RealActiveness, MinisterFundRedData} by activity id,
    // which every `id` here is.
    Value getMinisterFundData() const { return login.funds; }
    Value getThemeFundData(const Value& id) const;                                        // an empty record for none
    void updateMinisterFund(const Value& funds);                                          // of a sync
    void setGenralFund(const Value& role, const Value& reds, const Value& activeness);    // of a purchase

    Value getThemeIdByActivityId(const Value& id) const { return login.funds[id]["ActivityData"]["ThemeId"]; }
    Value getGeneralEndTime(const Value& id) const { return login.funds[id]["ActivityData"]["EndTime"]; }
    Value getRoleDataByActivity(const Value& id) const { return login.funds[id]["RoleData"]; }
    Value getRedDataByActivity(const Value& id) const { return login.funds[id]["MinisterFundRedData"]; }
    Value getMinisterFundCfg(const Value& id) const;
    bool getIsRepeatRole(const Value& id) const { return bool(login.funds[id]["IsExist"]); }    // has the prize already
    std::int64_t getTodayActiviness(const Value& id) const;
    Value getDailyActivenessTime(const Value& id) const { return getRoleDataByActivity(id)["LastReceiveTime"]; }
    Value getAwardState(const Value& id) const;    // of each stage
    std::int64_t getUltimateByActivity(const Value& id) const;
    std::int64_t getCumulativeActiviness(const Value& id) const;    // no more than the prize needs
    struct Stages {
        Value awards, activeness;
    };
    Stages getStageAwardList(const Value& id) const;
    Value getThemeFundAward(const Value& id) const;    // up to six awards of the last stages
    int getFundChooseListTabIndex(const Value& id, const Value& awardId = {}) const;    // of the chosen one
    static Value getThemeCfg(const Value& themeId);
    static bool getRoleState();                 // the player's level is high enough
    Value getGeneralFundThemePoster() const;    // the entries to advertise

    void enterGenralFund(const Value& id, Reply done);
    void updateUltimateAward(const Value& id, const Value& choice, Callback<> done = {});
    void updateActiveness(const Value& id, const Value& isLogin, const Value& count, Reply done);    // also if it fails
    void getActivenessAward(const Value& id, const Value& awardId, Point button, Callback<> done = {});
    void getUltimateAward(const Value& id, int awardType, Callback<> done = {});

    // A fund has a badge until it was entered on this device.
    bool isGeneralHaveRedData(const Value& id) const;
    static bool getfirstEnterRedData(const Value& id);
    static void setfirstEnterRedData(const Value& id);

    // What the screens keep here until the next login. The first `getEnterType` of a key that was never set gives what
    // is set under "welfare", any other false.
    bool getGeneralFundPopupsFlag(const Value& id) const { return bool(login.popups[id]); }
    void setGeneralFundPopupsFlag(const Value& id, bool flag) { login.popups.set(id.text(), flag); }
    Value getEnterType(Key key);
    void setEnterType(Key key, const Value& value) { login.enterTypes.set(key, value); }

private:
    struct Login {
        Value funds, popups = Value::table(), enterTypes = Value::table();
    };

    void init() override;
    Value entryOf(const Value& id) const { return login.funds.make(id.text()); }
    void updateRoleData(const Value& id, const Value& role, const Value& activeness = {});
    void updateGeneralRed(const Value& id, const Value& reds);

    Login login;
};

inline GeneralFundMod& generalFundMod() { return module<GeneralFundMod>(); }
