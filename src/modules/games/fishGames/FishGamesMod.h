// Fishing across the servers: the records of the event and of the player, its calendar, its red dots and the way in.
#pragma once

#include "modules/timed/EventModule.h"
#include "modules/timed/phases.h"
#include "net/OneRequest.h"

class FishGamesMod : public EventModule {
public:
    static constexpr const char* scene = "scene.fishGames.fishGamesMainScene";

    Value eventId() const override { return login.activity["ActivityId"]; }

    // The event with the map in play, and how the player stands in it. The setters change only the fields given.
    Value getActivityData() const { return login.activity; }
    PlayTimes playTimes() const { return {login.activity, login.activity["OpenTime"]}; }
    Value getRoleData() const { return login.role; }
    void setActivityData(const Value& fields, bool reset = false);
    void setRoleData(const Value& fields, bool reset = false);
    void setVitValue(const Value& counter);
    void syncFishGamesData(const Value& block);    // an empty one ends the event
    void applyFishGamesReply(const Value& reply);
    void takeAchieveLists(const Value& reply);

    // What the screens note: until the next login, and on this device for the event.
    void setFishGamesFlag(Key name, Value flag) { login.flags.set(name, std::move(flag)); }
    Value getFishGamesFlag(Key name) const { return login.flags[name]; }
    void setSeasonSecondRedStatus(const Value& isRed) { setFishGamesFlag("_secondSeasonRed", isRed); }
    void setCrossFishGamesPopupLocalData(Key name) const { marks("fishNeedPopup").set(name); }
    // True as long as the mark is not set: the popup is still due.
    bool getCrossFishGamesPopupLocalData(Key name) const { return !marks("fishNeedPopup").get(name); }

    Phase getCrossFishGamesStage() const;    // a FISH_GAMES::ACTIVITY_STAGE
    bool checkActivityExist() const;
    bool getActivityFirstDay() const;    // it is the first day, and the waters have not opened yet

    // Whether play is refused now; a toast then says so.
    enum class Refused { whileClosed = 1, whenOver, unlessOpen };
    bool fishGamesGameOver(Refused when = Refused::whileClosed) const;

    bool getFishRedPointStatus(std::string_view key) const;
    bool setCrossFishSetBtnRed();    // works out what the hub shows from then on
    bool getCrossFishMainRed() const;

    // Server tables, main data, scene; one entry at a time. `entered` runs only when the scene is open.
    void enterCrossFishGamesScene(Callback<> entered = {});
    // `failed` is given the reason of a refusal, which is then not shown.
    void enterMainScene(Reply done, Callback<Value> failed = {});
    Value getClearMapAwardList() const;    // they are saved already
    void clearClearMapAwardList() { login.activity.set("ClearMapAwardList", {}); }

private:
    struct Login {
        Value activity = Value::table(), role = Value::table(), flags = Value::table();
    };

    void init() override;
    void forgetEvent() override { login = {}; }
    void takeMainData(const Value& reply);

    Login login;
    OneRequest entering;
};

inline FishGamesMod& fishGamesMod() { return module<FishGamesMod>(); }
