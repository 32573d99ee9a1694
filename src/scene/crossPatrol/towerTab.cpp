/*
 * Builds the tower tab: the floors above the one reached, a button to fight for the next floor and
 * one to climb several. Both buttons share one reply handler, which judges the fight by whether
 * the player's floor has risen.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolTowerMod.h"
#include "scene/crossPatrol/patrolTabs.h"
#include "scene/page/fights.h"

using namespace page;

namespace patrolPage {
namespace {
std::int64_t reachedFloor() { return own()["Floor"].integer(); }

CrossPatrolTowerMod::Fought showingFight(const Done& done) {
    // `before` is read when the button is pressed, ahead of the request. From floor 4 the foe
    // shown is that of floor 5, and the fight is won if the floor is above 4 once the box opens.
    // An automatic climb also shows the foe of the first floor tried.
    return [done, before = reachedFloor()](const Value& reply, const Callback<>& afterShow) {
        const Value floor = crossPatrolTowerMod().getPatrolTowerFloorCfgData(before + 1);
        done.after([=] {
            fightBox(reachedFloor() > before, {.awards = reply["AwardList"], .closed = afterShow},
                {.foe = Icon::foe(floor["strFlagName"])});
        })();
    };
}

// "[Blue Banner]Archer" is told with a blank between the two.
std::string foeName(std::string flagAndName) {
    // A name without a closing bracket is returned unchanged.
    if (const std::size_t flagEnd = flagAndName.find(']'); flagEnd != flagAndName.npos)
        flagAndName.insert(flagEnd + 1, " ");
    return flagAndName;
}

Row floorRow(std::int64_t floor) {
    const Value shown = crossPatrolTowerMod().getPatrolTowerFloorCfgData(floor);
    std::string title = shown["strTitleName"].text();
    std::erase(title, '\t');
    Row row{.icon = Icon::foe(shown["strFlagName"]),
        .title = title,
        .detail = foeName(shown["strFlagName"].text()),
        .awards = shown["award"]["AwardList"]};
    const auto fight = [](Done done) { crossPatrolTowerMod().getCrossPatrolAttackNpcTower(showingFight(done)); };
    // Only the floor right above the one reached can be fought; higher ones just show their foe
    // and awards.
    if (floor == reachedFloor() + 1)
        row.actions = {{.label = text("FIGHT"), .run = fight, .style = Action::danger, .refusal = whyNotNow()}};
    return row;
}

void showTower(Sheet& sheet) {
    constexpr int mostShown = 20;
    const CrossPatrolTowerMod& tower = crossPatrolTowerMod();
    const std::int64_t reached = reachedFloor();
    showHours(sheet, crossPatrolMod().questTimes());
    sheet.status(text("FLOOR"), reached > 0 ? tower.getFloorTitleInfo(reached) : text("GROUND"));
    sheet.status(text("STRENGTH"), amount(crossPatrolMod().getActivityData()["CurDamage"]));
    // Rows count upwards from the reached floor and stop at 20. With floor 10 reached and 100 the
    // highest, floors 11 to 30 are listed; with 95 reached, floors 96 to 100.
    sheet.numberedRows(Value(tower.getLookMaxFloor() - reached).within(1, mostShown),
        [reached](int above) { return floorRow(reached + above); });
    sheet.button({.label = text("CLIMB", {{"{num}", tower.getAutoTowerNum()}}),
        .run = [](Done done) { crossPatrolTowerMod().getCrossPatrolAutoTower(showingFight(done)); },
        .style = Action::danger,
        .refusal = whyNotNow()});
}
}

Tab towerTab() {
    return {text("TOWER"), showTower, [](Done done) { crossPatrolTowerMod().getCrossPatrolEnterIntoTower(done); },
        [] { return isRed("Tower_Entrance_red"); }};
}
}
