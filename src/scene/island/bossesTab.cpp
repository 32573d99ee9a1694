/*
 * Draws the tab of the island's bosses and carries an attack through to its end. The attack of a
 * row goes to islandBossMod, and its reply to showBlow, which puts the fight together from the
 * module's boss data and opens the fight box. Closing that box releases the awards held back and
 * then fetches the tab again, so the rows show the new health.
 */
#include "enum/ISLAND.h"
#include "modules/expeditions/island/IslandBossMod.h"
#include "modules/expeditions/island/IslandFightMod.h"
#include "modules/expeditions/island/gains.h"
#include "modules/expeditions/island/names.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/island/IslandUi.h"
#include "scene/island/islandTabs.h"
#include "scene/page/vitality.h"
#include "tools/lists.h"

using namespace page;

namespace islandPage {
namespace {
namespace enemyType = ISLAND::FIGHT_ENEMY_TYPE;

// The boxes of the bosses' rank awards wait until the fight and its own awards have been seen.
void showBlow(const Value& bossId, const Value& reply, const Done& done) {
    // The awards are worked out before the status is looked at, so a player whose boss is already
    // gone still sees what the reply brought.
    const Value won = island::dealWithAwardData(reply["AwardInfo"], reply["AwardInfo"]["KillAwardList"]);
    if (reply["BossStatus"].integer() != 0) return showAwards(won, done.thenFetch(), text("BOSS_GONE"));
    // Read after the reply, so BossHp is what the blow has left and can serve as enemyAfterHp.
    const Value boss = islandBossMod().getIslandBossData()[bossId];
    const Value fight =
        IslandFightMod::getFightData({{"enemyMaxHp", boss["BossMaxHp"]}, {"enemyAfterHp", boss["BossHp"]},
            {"hurtNum", boss["Damage"]}, {"enemyType", enemyType::BOSS}, {"enemyId", bossId}});
    const auto seen = [done] {
        islandBossMod().forceShowAwardPopups();
        done.thenFetch()();
    };
    // The flag must be set before the fight box opens; `seen` lets the waiting awards through once
    // it is closed.
    islandMod().setIslandLocalData({{"WaitShowAward", true}});
    // showIslandFightDialog looks for the awards in this field of the fight.
    fight.set("won", won);
    islandUi().showIslandFightDialog(fight, seen);
}

void showBossRankAwards() {
    showRankAwardDialog(
        {.activityCfg = {{islandMod().getRankAwardData(IslandMod::Ranking::boss), "island_boss_rank", 1}}});
}

Row bossRow(const Value& boss) {
    const Value id = boss["BossId"], cost = IslandBossMod::getBossFightCostVit(id);
    const auto attack = [id](Done done) {
        islandBossMod().atkIslandBoss(id, [id, done](const Value& reply) { showBlow(id, reply, done); });
    };
    const auto rank = [id](Done done) { islandBossMod().getBossRankList(id, done.after(showBossRankAwards)); };
    // The row starts out as that of a fallen boss, whose ranking can still be opened. A living one
    // gets its health and the attack below.
    Row row{.icon = Icon::foe(island::getIslandShowName(enemyType::BOSS, id)),
        .title = island::getIslandShowName(enemyType::BOSS, id),
        .detail = text("FALLEN"),
        .actions = {{common("RANKING"), rank, Action::plain}}};
    if (boss["BossHp"].number() <= 0) return row;
    row.detail = healthText(boss["BossHp"], boss["BossMaxHp"]);
    // Without a configured cost the note is left out, and the check for tiredness counts with 1.
    const Value vitality = cost["CostCfg"]["CostVit"];
    if (vitality) row.note = text("VITALITY_COST", {{"{num}", amount(vitality)}});
    row.actions.push_back({.label = text("ATTACK"),
        .run = attack,
        .style = Action::danger,
        .refusal = whyNotNow().empty() ? whyTired(own()["VitData"], vitality.integer(1)) : whyNotNow()});
    return row;
}

void showBosses(Sheet& sheet) {
    showPlay(sheet);
    sheet.whenEmpty(text("NO_BOSS"));
    sheet.rows(filter(islandBossMod().getIslandBossData(), IslandBossMod::checkBossDataList), bossRow);
}
}

// The fetch empties IsBoss and the dot reads the same field, so opening the tab puts the dot out.
Tab bossesTab() {
    const auto fetch = [](Done done) {
        islandBossMod().getBossDialogData(done.after([] { own().set("IsBoss", {}); }));    // the player has seen it
    };
    return {text("BOSSES"), showBosses, fetch, [] { return bool(own()["IsBoss"]); }};
}
}
