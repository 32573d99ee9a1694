// The records of a feast, its calendar and its red flags, and what every reply does to them.
#pragma once
#include "modules/games/common/GameEvent.h"
#include "modules/games/manHanFeast/Edition.h"
#include "modules/timed/phases.h"

class FeastEvent : public GameEvent {
public:
    const feast::Edition& edition;
    Value eventId() const override { return login.activity["ActivityId"]; }

    Value getManHanFeastActivity() const { return login.activity; }
    PlayTimes playTimes() const { return {login.activity, login.activity["OpenTime"]}; }
    Value getManHanFeastRoleDate() const { return login.role; }
    Value getManHanFeastActiveFuncData() const { return login.pass; }
    Value getActiveCfg(const Value& stageId = {}) const;    // a row of the pass, or all of them
    Value getManHanFeastComboCfg() const { return login.combos; }
    Value getManHanFeastlotteryData() const { return login.lottery; }
    Value ponds() const { return login.ponds; }
    void updateManHanFeastActivity(const Value& changes);
    virtual void updateData(const Value& reply);
    void takeVitality(const Value& reply) const;

    void getMainSceneData(Reply done = {});
    Value getBlessBtnRed() const { return login.blessRed; }
    bool hasNewBlessing() const { return login.blessRed && login.blessRed != 0; }
    void noteBlessingsAsSeen() { login.blessRed = {}; }
    Value getActivityType() const { return login.activityType; }

    enum Stage { running = 1, awardStage, over };
    std::optional<int> getActivityStage() const;                // none before the start
    std::optional<DailyPhase> getDailyActivityStage() const;    // none without daily hours
    bool isOpenNow() const;
    bool getManHanFirstDay() const;
    std::int64_t levelLimit() const;
    bool reachesLevelLimit() const;

    Value getManhanRedT() const { return login.reds; }
    void setManhanRedT(Key name, const Value& flag) { login.reds.set(name, flag); }
    void setManhanActiveRed();
    void setManhanVitRed();
    void setManhanSecondMenuRed();
    virtual bool getManhanMainSceneRed() const;
    virtual void setManhanMainSceneRed();    // tells the main map

    // Boxes that the player does not want to see again today.
    void setLocalCfgPopupsData(bool isHidden, Key box = "Default") const;
    bool checkShowManHanFeastBox(Key box = "Default") const { return !marks("ManHanFeast").getToday(box); }

    void tell(const char* event, const Value& payload = {}) const;    // under this edition's name for it

protected:
    explicit FeastEvent(const feast::Edition& of) : GameEvent(of.isCross), edition(of) {}
    void forgetEvent() override { login = {}; }

private:
    // What begins anew with every login and every event.
    struct Login {
        Value activity = Value::table(), role = Value::table(), reds = Value::table();
        Value pass = Value::table(), passRows = Value::table(), combos = Value::table();
        Value lottery = Value::table(), ponds = Value::table();
        Value blessRed, activityType;
    };

    void takeOvertaking(const Value& history) const;
    void takeStandings(const Value& reply) const;

    Login login;
};
