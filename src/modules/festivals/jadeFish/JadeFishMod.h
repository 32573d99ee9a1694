// The jade-fish promotion: nets are cast for awards, one creel each. Its quests and its shop have modules of their own.
#pragma once
#include "enum/JADE_FISH.h"
#include "modules/timed/EventModule.h"
#include "value/lists.h"

class JadeFishMod : public EventModule {
public:
    static constexpr int creel = 31, jadefish = 32;    // its items: each net takes a creel, the shop takes jadefish

    Value eventId() const override { return login.record["ActivityData"]["ActivityId"]; }

    void updateJadeFishLoginData(const Value& changes);
    Value getJadeFishLoginData() const { return login.record; }
    Value getActivityDataByKey(Key name) const { return login.record["ActivityData"][name]; }
    Value getRoleDataByKey(Key name) const { return login.record["PromotionRole"][name]; }
    Value getItemDataByKey() const { return login.record["ShowItem"]; }
    Value getRedDictByKey(Key name) const { return login.record["RedDict"][name]; }
    void updateRedDictByKey(Key name, bool isRed) { login.record.make("RedDict").set(name, isRed); }

    Value getTbCfgByKey(std::string_view table) const;    // empty if the server has not sent it
    Value getGuaranteeCfg() const { return getTbCfgByKey("TbPromotionGuaranteeCfg"); }
    Value getGuaranteeInfo() const;
    Value getAwardCfg() const { return getTbCfgByKey("TbPromotionAwardCfg"); }
    struct Pool {
        Value rare, others;
        double weight;    // of all
    };
    Pool getAwardData() const;

    JADE_FISH::Type getActivityTimeStatue() const;
    bool getActivityIsOpen() const { return getActivityTimeStatue() != JADE_FISH::NONE; }
    bool getJadeFishLastDay() const;
    bool judgeInActivity() const;    // true, with a toast, when it is not open

    std::int64_t getRaffleCount() const;    // creels
    std::int64_t getCoinCount() const;      // jadefish

    // Of the entrance
    void updateMianSceneRed();
    bool getShowRed() const { return login.record["ShowRed"] || getRaffleCount() > 0; }

    // What the screens choose
    void setChooseTimes(int count) { casts = count; }
    int getChooseTimes() const { return casts; }
    void setAutoPopupBoxFlag(Key box, bool flag) { login.boxFlags.set(box, flag); }
    bool getAutoPopupBoxFlag(Key box) const { return bool(login.boxFlags[box]); }

    void enterjadeFishScene(Callback<> done);    // its tables first
    void enterJadeFish(Reply done);
    void usePropsToRaffle(Callback<> listener);    // the show of "jade_fish_play_tag" is given the listener

private:
    void init() override;
    void forgetEvent() override { login = {}; }

    struct Login {
        Value record = Value::table(), boxFlags = Value::table();
    };
    Login login;
    int casts = 1;
};

inline JadeFishMod& jadeFishMod() { return module<JadeFishMod>(); }
