// What the tower and the kiln share is tried on both.
#pragma once
#include "DailyEventFixture.h"
#include "modules/expeditions/crossCeladon/CeladonTeamMod.h"
#include "modules/expeditions/crossCeladon/CeladonVisitMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossCeladon/awards.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/TowerTeamMod.h"
#include "modules/expeditions/crossTower/TowerVisitMod.h"
#include "modules/expeditions/crossTower/awards.h"

namespace dailyEvents {
// The modules of one event under their common types. `sync` hides that the two events take their
// block through differently named methods.
struct Subjects {
    EventVisit& visit;
    EventAchievements& achievements;
    EventPass& pass;
    EventRanks& ranks;
    EventTeams& teams;
    std::function<void(Value)> sync;
};

// Holds what differs between the events. It is filled by position, so a new field has to be added
// at the same place in both objects below. `subjects` is a function so that the modules are
// fetched when a test is built and not when these constants are.
struct Twin {
    const char *name, *blockName, *ownRecord, *scene, *allianceGroup, *passValue, *rankRed;
    int bundle, ministers, firstUnlock;
    int claimPass, progress, claimStep, claimAllSteps, rankList, deploy, renew;
    Subjects (*subjects)();
};
// GoogleTest finds this by the argument's type and puts the name into the test names, so it has to
// consist of letters, digits or underscores.
inline void PrintTo(const Twin& twin, std::ostream* out) { *out << twin.name; }

inline const Twin tower{"Tower", "CrossTowerActivity", "TowerRole", "scene.crossTower.crossTowerScene",
    "CROSS_TOWER_ASSIST_RED_31_8_3", "VitUseCount", "update_cross_tower_rank_redPoint", 20800, 5, 20, 20840, 20842,
    20843, 20847, 20844, 20804, 20805, [] {
        return Subjects{towerVisitMod(), towerAchievementMod(), towerPassMod(), towerRankMod(), towerTeamMod(),
            [](Value block) { crossTowerMod().syncCrossTowerData(block); }};
    }};
inline const Twin celadon{"Celadon", "CrossCeladonActivity", "CeladonRole", "scene.crossCeladon.crossCeladonScene",
    "CROSS_CELADON_DECLARE_31_8_3", "Score", "update_cross_celadon_rank_redPoint", 20500, 10, 17, 20550, 20552, 20553,
    20564, 20554, 20504, 20534, [] {
        return Subjects{celadonVisitMod(), celadonAchievementMod(), celadonPassMod(), celadonRankMod(),
            celadonTeamMod(), [](Value block) { crossCeladonMod().syncCrossCeladonData(block); }};
    }};

class DailyEventTwins : public DailyEventFixture, public testing::WithParamInterface<Twin> {
protected:
    DailyEventTwins() { loginTo(twin.blockName); }

    // The second request follows the reply to the first and has the next number. Its reply brings
    // the role's own record.
    void enter(const Value& ownRecord = {{"AlliesId", 8}, {"CountryId", 3}}) {
        the.visit.enter();
        agree(twin.bundle);
        answer(twin.bundle + 1, {{"Stat", 0}, {twin.ownRecord, ownRecord}});
    }
    // Tower and ActiveCfg, for example, give TbCrossTowerActiveCfg.
    void setOwnTable(const char* kind, const char* rows) {
        setServerTable(("TbCross" + std::string(twin.name) + kind).c_str(), rows);
    }
    bool isTower() const { return twin.bundle == tower.bundle; }

    // These three members depend on each other in this order: `the` is built from `twin`, and
    // `event` refers into `the`. They are initialised before the constructor's body logs in, so
    // the modules are fetched before the login.
    const Twin twin = GetParam();
    const Subjects the = twin.subjects();
    DailyEvent& event = the.visit.event;
};
}
