// A player on the roster of an island that is open from 10 to 22 o'clock; it is noon on its first day.
#pragma once
#include "PayTest.h"
#include "modules/expeditions/island/IslandMod.h"
#include "modules/player/role/RoleMod.h"
#include "ui/Finger.h"
#include "ui/widgets/StackPopup.h"

#include <algorithm>

// Logs a player into a running event before each test and gives short ways to rewrite its state
// and read the screen. The values from own() and activity() are live, so a test that writes
// through them changes what the modules see. loginToEvent() can be called again in mid-test to
// start over with zero silver.
class IslandFixture : public PayTest {
protected:
    IslandFixture() { loginToEvent(); }

    void loginToEvent() {
        login(Value::parse(R"({"TbRole": {"RoleGuid": 7}, "TbResources": {"Silvers": 0, "Golds": 100},
            "CrossIslandActivity": {"ActivityId": 31, "StartTime": "2026-05-01 00:00:00", "EndTime": "2026-05-04 00:00:00",
            "AwardEndTime": "2026-05-05 00:00:00", "OpenTime": ["10:00:00", "22:00:00"], "IsOnRoster": true, "FinalRank": 3}})"));
    }

    static Value own() { return islandMod().getIslandRoleData(); }
    static Value activity() { return islandMod().getIslandActivityData(); }
    static void hold(const char* fields) { islandMod().setIslandRoleData(Value::parse(fields)); }
    static void holdTables(const char* tables) {
        islandMod().takeIslandReply({{"ActivityTbCfg", Value::parse(tables)}});
    }
    static std::int64_t silver() { return roleMod().getResource("Silvers"); }

    static bool shows(const std::string& part) {
        passTime(400);    // a box fades in
        return std::ranges::any_of(shownTexts(), [&](const std::string& text) { return text.find(part) != text.npos; });
    }
    // Waits first so that the box has come in, and again after closing so that whatever the
    // closing sets off has run before the caller looks.
    static void closeBox() {
        passTime(400);
        stackPopup().closeTopPopup();
        passTime(400);
    }
};
