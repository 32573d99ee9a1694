// A football event from 1 to 3 May. Training is from ten to eight; the stadium opens at ten at night, and its matches
// kick off at ten past and at half past.
#pragma once

#include "ClientTest.h"
#include "modules/games/football/FootballMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/serverTbData/ServerTbDataMod.h"

// Gives each test a logged-in player 7 of level 10 with event 5 in progress, so a test states only
// what differs from that.
class FootballTest : public ClientTest {
protected:
    FootballTest() { loginAs(7); }

    // The regular and the finals lists differ, so a test on 3 May reads other hours than one on
    // the first two days. The id is set after parsing; a Value refers to its record, so const does
    // not prevent it.
    static Value block(int id = 5) {
        const Value event = Value::parse(R"({"StartTime":"2026-05-01 00:00:00","EndTime":"2026-05-03 23:00:00",
            "AwardEndTime":"2026-05-04 22:00:00","MatchList":[{"RedTeamScore":2,"BlueTeamScore":0}],
            "CrossSoccerActivityTimeList":["00:00:00","10:00:00","20:00:00","21:00:00","22:00:00"],
            "CrossSoccerActivityFinalsTimeList":["06:00:00","09:00:00","19:00:00","20:00:00","21:00:00"],
            "CrossSoccerGameTimeList":["22:00:00","22:10:00","22:20:00","22:25:00","22:30:00","22:40:00"],
            "GameFinalsTimeList":["21:00:00","21:10:00","21:20:00"]})");
        event.set("ActivityId", id);
        return event;
    }

    // Level 10 just meets CrossSoccerOpenLv. The two durations are match lengths in seconds.
    void loginAs(int player, int level = 10) {
        role = player;
        login({{"CrossSoccerActivity", block()}, {"TbRole", {{"RoleLv", level}}}});
        configure(R"({"CrossSoccerOpenLv":10,"CrossSoccerDurationRegular":180,"CrossSoccerDurationFinal":300})");
    }

    // Merges, so settings made earlier stay unless they are named again.
    static void configure(const char* json) { dataMod().getTcData().make("ConfigEnvSet").merge(Value::parse(json)); }
    static void take(const char* reply) { footballMod().updateData(Value::parse(reply)); }
    static Value activity() { return footballMod().getCrossSoccerActivity(); }
    // The Value returned leads to the module's own record: what a test sets on it, the module
    // sees.
    static Value own() { return footballMod().getSoccerRoleInfo(); }

    // Loads three shelves through the real table request; they open at scores of 0, 100 and 300.
    void stockShop() {
        const Value rows = Value::parse(
            R"([{"ShopLv":1,"UnlockScore":0},{"ShopLv":2,"UnlockScore":100},{"ShopLv":3,"UnlockScore":300}])");
        serverTbDataMod().updateServerTbData(16835);
        answer(16835, {{"Stat", 0}, {"CfgInfo", {{"TbCrossSoccerShopCfg", {{"Ver", "1"}, {"CfgData", rows}}}}}});
    }
};
