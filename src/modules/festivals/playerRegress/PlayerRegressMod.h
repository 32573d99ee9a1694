// The event for a player who comes back after some days: its state, its login award and its sign days. Tasks, wish and
// gifts have modules of their own.
#pragma once
#include "modules/Module.h"

#include <optional>

class PlayerRegressMod : public Module {
public:
    // What the login and the sync tell
    void updateDataPlayerRegressData(const Value& block) { login.event = block.isTable() ? block : Value::table(); }
    std::string getPlayerRegressEndTime() const { return login.event["EndTime"].text("2000-08-25 23:59:59"); }
    std::int64_t secondsLeft() const;
    bool getPlayerRegressEndFlag() const { return secondsLeft() > 0; }    // true while it runs
    Value getPlayerRegressTriggerStartTime() const { return login.event["TriggerStartTime"]; }
    std::int64_t getPlayerRegressTriggerStartTimePassDay() const;    // 1 on the day it began
    bool getPlayerRegressRedFlag() const { return bool(login.event["ShowRed"]); }
    Value getPlayerRegressInitAwardStatus() const { return login.event["InitAwardStatus"]; }
    Value getPlayerRegressOfflineDay() const { return login.event["OfflineDay"]; }
    Value getPlayerRegressOpenStatus() const { return login.event["OpenStatus"]; }

    // What the replies tell
    void updateData(const Value& reply);
    Value getPlayerRegressData() const { return login.store; }
    Value getRoleRecord() const { return login.store.make("RegressRoleRecord"); }
    struct Choices {
        Value wishes = Value::table();
        bool hasNewLimitGift = false;
    };
    Choices& choices() { return login.choices; }

    // The welcome
    bool checkShowPlayerRegressJoinBox() const;    // once a login
    void setPlayerRegressShowBoxFlag(bool isShown) { login.isBoxShown = isShown; }
    Value getPlayerRegressIntroduceCfg() const;
    Value getPlayerRegressGuideMinister() const;     // the ablest
    Value getPlayerRegressGuideConcubine() const;    // the closest
    int getPlayerRegressGuideConcubineSex() const;

    enum class SignDay { notOpen, claimable, claimed };
    Value getPlayerRegressSignCfg() const { return getRoleRecord()["SignAwardCfg"]; }
    Value getPlayerRegressSignData(int day) const { return getPlayerRegressSignCfg()[day]; }
    SignDay getPlayerRegressSignStatus(int day) const;
    bool getPlayerRegressSignRed() const;
    std::optional<int> getPlayerRegressCanclickSign() const;    // the day after the highest that was claimed

    void enterPlayerRegress(Callback<> done);
    void exitPlayerRegressScene();    // back to where it was entered
    // These two answer with the awards.
    void getPlayerRegressLoginAward(Reply done);
    void getPlayerRegressSignAward(int day, Reply done);

    static constexpr int days = 7;

private:
    void init() override;

    struct Login {
        Value event, store = Value::table();
        Choices choices;
        bool isBoxShown = false;
        std::string preScene = "scene.placeMap.placeMapScene";
    };
    Login login;
};

inline PlayerRegressMod& playerRegressMod() { return module<PlayerRegressMod>(); }
