// Football across the servers, played by teams of consorts: the records of the event and of the player, what the hub
// asks, and the way in.
#pragma once

#include "modules/KeptForRole.h"
#include "modules/timed/EventModule.h"
#include "net/OneRequest.h"

class FootballMod : public EventModule {
public:
    static constexpr int activityType = 2005;
    static constexpr const char* scene = "scene.football.footballScene";

    Value eventId() const override { return login.activity["ActivityId"]; }

    void updateData(const Value& reply);    // stores every block that it carries

    // A sync replaces the event's record; replies are merged into it.
    Value getCrossSoccerActivity() const { return login.activity; }
    void syncCrossSoccerActivity(const Value& block);
    void updateCrossSoccerActivity(const Value& fields) { login.activity.merge(tableOr(fields)); }
    Value getSoccerRoleInfo() const { return login.role; }
    void updateSoccerRoleInfo(const Value& fields);
    Value getTrainInfo() const { return login.training; }    // none before the first reply that has it
    void updateTrainInfo(const Value& fields);
    Value getConcubineInfoList(const Value& consortId = {}) const;    // the entry of that one; else all
    void updateConcubineInfoList(const Value& consorts);

    static Value getCrossSoccerTeamCfgWithTeamId(const Value& teamId);
    static Value getSoccerPlayerCfgWithPlayId(const Value& playId);
    static Value getSoccerCheerCfg(const Value& cheerId);
    static Value getCrossFootballTbData(const char* name);

    // The screens' copies of three red flags. The hub goes by those in the event's record, which a sync may leave out.
    void setFootBallAllTeamRed(const Value& flag) { kept->allTeamRed = flag == 1; }
    void setFootBallDailyRed(const Value& flag) { kept->dailyRed = flag == 1; }
    void setFootBallChampTeamRed(const Value& flag) { kept->championRed = flag == 1; }
    bool getFootBallAllTeamRed() const { return kept->allTeamRed; }
    bool getFootBallDailyRed() const { return kept->dailyRed; }
    bool getFootBallChampTeamRed() const { return kept->championRed; }
    void setSeasonSecondRedStatus(const Value& flag) { login.activity.set("SeasonSecondRed", flag); }

    // What the screens note until the next login.
    void setLocalFlagDataVale(Key name, Value flag) { login.flags.set(name, std::move(flag)); }
    Value getLocalFlagDataVale(Key name) const { return login.flags[name]; }
    void setFootballTipsBoxFlag(Value flag) { setLocalFlagDataVale("footballJoinBoxFlag", std::move(flag)); }
    bool checkShowFootballJoinBox();

    // What the hub asks
    bool checkSoccerActivityExist() const;
    bool checkActivityInProgress() const;
    bool checkActivityInAward() const;
    bool getSoccerBtnRedPointStatus() const;
    static bool checkActivityQualification();

    // Server tables, main data, scene; one entry at a time. `entered` runs only when the scene is open.
    void goToMainScene(Callback<> entered = {});
    void askCrossFootballTbData(Callback<> done);
    void getSceneData(Reply done = {});

private:
    struct Login {
        Value activity = Value::table(), role = Value::table(), flags = Value::table(), training;
    };
    struct Kept {
        Value consorts = Value::table();
        bool allTeamRed = false, dailyRed = false, championRed = false;
    };

    void init() override;
    void forgetEvent() override;

    Login login;
    KeptForRole<Kept> kept;
    OneRequest entering;
};

inline FootballMod& footballMod() { return module<FootballMod>(); }
