// A client that knows a tournament: two days a stage from 1 May, battles from noon to ten.
#pragma once
#include "ClientTest.h"
#include "modules/expeditions/crossFight/CrossFightMod.h"

// Call join() first, since the helpers below read or change the state that the login sets up.
class Tournament : public ClientTest {
protected:
    // The stages start on 1, 3, 5 and 7 May. The fourth ends at 22:00 on 8 May, and the awards
    // stay until midnight at the start of 10 May.
    static Value block() {
        return Value::parse(R"({"ActivityId": 50, "FightId": 60, "StageId": 1, "GroupId": 3, "RedList": [],
            "PrepareTime": "2026-04-30 00:00:00", "FirstStageStartTime": "2026-05-01 00:00:00",
            "SecondStageStartTime": "2026-05-03 00:00:00", "ThirdStageStartTime": "2026-05-05 00:00:00",
            "FourStageStartTime": "2026-05-07 00:00:00", "FourStageEndTime": "2026-05-08 22:00:00",
            "AwardEndTime": "2026-05-10 00:00:00", "OpenTime": ["12:00:00", "22:00:00"],
            "GenerateRosterTime": {"1": "2026-05-01 10:00:00"}, "GenerateTeamTime": {"1": "2026-05-01 11:00:00"}})");
    }
    // The default time lies in the first stage, after its roster (10:00) and teams (11:00) are
    // made and within the open hours.
    void join(const char* now = "2026-05-01 13:00:00") { login({{"CrossFightActivity", block()}}, now); }
    static void route(const char* reply) { crossFightMod().route(Value::parse(reply)); }
    static Value own() { return crossFightMod().getRoleData(); }
    static Value activity() { return crossFightMod().getActivityData(); }
    static bool isRed(const char* key) { return crossFightMod().getCrossFightRed(key); }
};
