/*
 * Describes the tower to the screens that the daily events share, and holds the wording and boxes
 * that several tower screens use. look() binds the tower's modules and the small functions above
 * it, through which the shared screens call back for vitality, score texts and red dots. The rest
 * works on records handed in: it names affairs, blessings and guards, offers the way out of a
 * trap, and turns a fight's reply into the shared fight box.
 */
#include "scene/crossTower/look.h"

#include "enum/CROSS_TOWER_ACTIVITY.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/TowerAffairMod.h"
#include "modules/expeditions/crossTower/TowerHelpMod.h"
#include "modules/expeditions/crossTower/TowerLotteryMod.h"
#include "modules/expeditions/crossTower/TowerMapMod.h"
#include "modules/expeditions/crossTower/TowerTeamMod.h"
#include "modules/expeditions/crossTower/TowerVisitMod.h"
#include "modules/expeditions/crossTower/awards.h"
#include "modules/expeditions/crossTower/tables.h"
#include "scene/dailyEvent/boxes.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "value/lists.h"

namespace crossTower {
namespace {
void buyVitality(const Value& vitId, std::int64_t gain, Reply done) {
    towerMapMod().crossTowerBuyVit(vitId, gain, 1, done);
}

// A score packs floor and grid into one number, floor times 100 plus grid: 1234 is floor 12, grid
// 34. This works only for grids below 100.
std::string placeOf(const Value& score) {
    return crossTowerMod()
        .getCrossTowerFloorAndGrid(CrossTowerMod::asText, score.integer() / 100, score.integer() % 100)
        .text();
}

void updateReds() {
    crossTowerMod().setCrossTowerVitRed();
    towerMapMod().setGoToNextRegionRed();
    towerLotteryMod().setNineTowerRed();
    // In open hours the server's flags hold until the marks have been fetched.
    if (!crossTowerMod().checkTowerInDailyOpen()) towerHelpMod().checkAlliesHelpDataRed();
}
}

// A Look holds just references, pointers and a number, so a copy captured by a button still acts
// on the same modules.
dailyEvent::Look look() {
    return {.visit = towerVisitMod(),
        .achievements = towerAchievementMod(),
        .pass = towerPassMod(),
        .ranks = towerRankMod(),
        .texts = "CROSS_TOWER",
        .rankKey = "cross_tower",
        .closeEvent = "cross_tower_close",
        .vitType = vitType,
        .buyVitality = buyVitality,
        .scoreText = placeOf,
        .updateReds = updateReds};
}

// A trap is told by its TrapTime and goes before the class. Entry 1 of the class's texts is the
// name, with TREASURE standing in where there is none; entry 2 is the description that
// affairText() uses.
std::string affairName(const Value& affair) {
    if (affair["AffairContent"]["TrapTime"]) return text("TRAP");
    return page::filled(firstOf({page::textsOf("CROSS_TOWER")["AFFAIRS"][affair["AffairClass"]][1], text("TREASURE")}));
}

// The first state that fits wins. An affair that was won with help therefore tells who helped, not
// just that it is beaten.
std::string affairText(const Value& affair) {
    if (affair["AffairContent"]["TrapTime"]) return text("TRAPPED");
    if (affair["AssistInfo"]) return dailyEvent::whoHelped(affair);
    if (TowerHelpMod::isOver(affair)) return text("BEATEN");
    return page::filled(page::textsOf("CROSS_TOWER")["AFFAIRS"][affair["AffairClass"]][2]);
}

bool isFloorOfBoss(const Value& floor, const Value& bossId) {
    // A missing floor must be ruled out first, as its number would otherwise be looked up in the
    // table.
    return floor && isSameId(getTcCrossTowerFloorCfg(floor.integer())["BossId"], bossId);
}

page::Row blessingRow(const Value& buffId) {
    const Value buff = getTcCrossTowerBuff(buffId);
    return {.icon = page::Icon::picture("mark_ornament"),
        .title = buff["Name"].text(text("BLESSING")),
        .detail = buff["Desc"].text()};
}

void showRescue(page::Sheet& sheet, const Value& affairId) {
    const auto climbOut = [affairId](page::Done done) {
        // The closing is tied to the request's Done, so the box goes with the answer and not with
        // the press.
        towerAffairMod().getAlliesHelpToLeaveTrap(affairId, done.thenClose());
    };
    sheet.paragraph(text("HELP_HAS_COME"));
    sheet.button({text("CLIMB_OUT"), climbOut});
}

// The rank is a key into NpcIdList. The id found there leads to an image, and the image to the
// texts, whose entry 1 is the name.
Value guardName(const Value& affairContent, const Value& rank) {
    const Value image = getTcCrossTowerNpcImage(affairContent["NpcIdList"][rank]).image;
    return page::textsOf("CROSS_TOWER")["NPC_NAME_AND_DESC_TXT_CFG"][image][1];
}

void showFight(const Value& reply, const Value& affair, bool isHelp, const Value& rival) {
    const bool isPlayer = affair["AffairClass"] == CROSS_TOWER_ACTIVITY::AFFAIR::PVP;
    // The enemy in the reply goes first, then the one the caller knows, and last the one stored in
    // the affair.
    const Value enemy = firstOf({reply["EnemyInfo"], rival, affair["AffairContent"]["EnemyInfo"]});
    const Value fight = picked(reply, {"TotalDamage", "FightResultList", "FightResult", "AtkMinisterInfo"});
    // The two keys differ only in their first letter: the small one carries the affair's content
    // as it is, the other just the enemy chosen above. Mixing them up would lose one of the two.
    fight.merge({{"affairContent", affair["AffairContent"]}, {"AffairContent", {{"EnemyInfo", enemy}}}});
    const Value battle = towerTeamMod().getCrossTowerFightData(
        fight, isPlayer ? TowerTeamMod::player : TowerTeamMod::npcs, bool(enemy["DefMinisterList"]), isHelp);
    // Counts the fighters with health left, for the STANDING line of the box.
    const Value standing =
        filter(TowerTeamMod::dealWithFightData(battle["MinisterIdList"], battle["MinisterInfoList"], fight),
            [](const Value& fighter) { return fighter["getHP"].integer() > 0; });
    // A fight against a player names the parts of its awards, each with the score that it brought.
    const Value parts = joined({reply["FightAwardList"], reply["KillAwardList"]});
    const Value content = affair["AffairContent"], guards = content["NpcRankList"];
    // Guards are shown by the last entry of NpcRankList: with {2, 5} the name is that of
    // NpcIdList[5]. The guard is not looked up at all in a fight against a player.
    const page::Icon foe =
        isPlayer ? page::Icon::player(enemy) : page::Icon::foe(guardName(content, guards[guards.size()]));
    // Awards named by parts go first; a reply without any falls back to its plain AwardList.
    dailyEvent::showFight(look(), battle, parts.size() > 0 ? parts : reply["AwardList"],
        text("STANDING", {{"{num}", standing.size()}}), foe);
}
}
