/*
 * Fills the tab of battles with one row for each award still to be claimed and each consort's next
 * battle. `battles` gathers plain records, and `battleRow` turns each into a row whose `isWon`
 * decides between a claim button and a fight button. The switch `getHaremFightControl` stops new
 * fights only, so awards already won can still be fetched.
 */
#include "modules/family/harem/HaremMod.h"
#include "modules/family/haremFight/HaremFightMod.h"
#include "scene/haremFight/haremFight.h"
#include "scene/page/tabs.h"

using namespace page;

namespace haremFight {
namespace {
Value unclaimedLevels(const Value& consort) {
    const auto [passed, claimed] = haremFightMod().getAwardCfg(consort);
    const Value waiting = Value::table();
    for (const Value& row : haremFightMod().getHaremFightLevelCfg(consort).items())
        if (containsId(passed, row["LevelId"]) && !containsId(claimed, row["LevelId"])) waiting.push(row);
    return waiting;
}

// Each consort's awards that wait, and the battle that she fights next.
Value battles() {
    const Value all = Value::table();
    for (const Value& concubine : haremMod().getConcubineList().items()) {
        for (const Value& level : unclaimedLevels(concubine["CfgId"]).items())
            all.push({{"level", level}, {"isWon", true}});
        // Comes after her waiting awards, so a consort's claims stand above her next fight.
        // Without a next level she adds no such row.
        if (const Value next = haremFightMod().getNextLevel(concubine["CfgId"]);
            next && haremFightMod().getHaremFightControl())
            all.push({{"level", next}});
    }
    return all;
}

Row battleRow(const Value& battle) {
    const Value level = battle["level"], consort = level["ConcubineId"], id = level["LevelId"];
    Row row{.icon = Icon::consort(consort),
        .title = levelName(level),
        .detail = consortName(consort),
        .awards = level["AwardList"]};
    // Captures by copy, as the button runs it long after this function has returned.
    const auto fight = [=] { open({{"concubineId", consort}, {"levelId", id}}); };
    if (battle["isWon"])
        row.actions = {claimButton([=](const Done& done) { haremFightMod().getPassAwardList(consort, id, done); })};
    else row.actions = {{.label = text("FIGHT"), .run = fight, .style = Action::danger}};
    return row;
}

void showBattles(Sheet& sheet) {
    sheet.whenEmpty(text("ALL_WON"));
    sheet.rows(battles(), battleRow);
}

bool hasAward() {
    for (const Value& concubine : haremMod().getConcubineList().items())
        if (haremFightMod().getAwardRedStatus(concubine["CfgId"])) return true;
    return false;
}
}

Tab battlesTab() {
    // With fights switched off the tab remains while an award waits, or it could not be claimed
    // here.
    const auto isShown = [] { return haremFightMod().getHaremFightControl() || hasAward(); };
    return {.label = text("BATTLES"), .show = showBattles, .hasDot = hasAward, .isShown = isShown};
}
}
