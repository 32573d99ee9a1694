// Where the player lines his ministers up, and fights.
#include "modules/expeditions/crossFight/CrossFightBattleMod.h"
#include "modules/expeditions/crossFight/lineUps.h"
#include "modules/expeditions/crossFight/schedule.h"
#include "scene/crossFight/tournamentTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace page;
using namespace crossFight;

namespace tournament {
namespace {
Value activity() { return crossFightMod().getActivityData(); }

void showResult(const Value& reply) {
    const Value awards = joined({reply["AwardList"]});
    const Value score = awards.remove(1)["Count"];
    const Value values{{"{won}", crossFightMod().getFightData()["WinTeamNum"].integer()}, {"{score}", amount(score)}};
    fightBox(CrossFightBattleMod::getCrossFightBattleResult(2, 0, reply) == 1,
        {.text = text("RESULT", values), .awards = awards});
}

Row enemyRow(const Value& enemy) {
    const auto attack = [grade = enemy["EnemyGradeId"]](Done done) {
        crossFightBattleMod().getAttackEnemyData(
            {{"EnemyGradeId", grade}, {"AtkTeamDataList", getTeamMinisterId(LineUp::attacking)}},
            done.after(showResult));
    };
    return {.icon = Icon::player(enemy),
        .title = enemy["NickName"].text(common("NAMELESS")),
        .detail = text("POWER", {{"{num}", amount(enemy["FightPower"])}}),
        .actions = {{text("ATTACK"), attack, Action::danger}}};
}

// Only its red dot tells that an enemy waits, and none is kept unless there is a list of them.
void search(Done done) {
    activity().make("RedList");
    crossFightBattleMod().getSearchEnemyData(done);
}

Value waitingEnemies() {
    if (!crossFightMod().getCrossFightRed("FIGHT_TO_DO")) return {};
    return crossFightBattleMod().getHandleEnemyData(activity()["SelectEnemyDict"]);
}

void showBattle(Sheet& sheet) {
    const Value role = crossFightMod().getRoleData();
    const Schedule now = getCrossFightScheduleStage();
    const std::string closed = now.status == CROSS_FIGHT_PVP::CROSS_FIGHT_STATUS::DAILY_BATTLE ? "" : text("CLOSED");
    sheet.status(text("VITALITY"), amount(role["Vit"]));
    sheet.status(common("SCORE"), amount(role["GroupScore"]));
    sheet.status(filled(textsOf("CROSS_FIGHT")["STATUS"][now.status]), now.left > 0 ? formatTime(now.left) : "");
    const Value enemies = waitingEnemies();
    const bool hasEnemy = enemies.size() > 0;
    sheet.rows(enemies, enemyRow);
    sheet.whenEmpty(text("NO_ENEMY"));
    sheet.button({.label = text("BUY_VITALITY"),
        .run = [](Done done) { crossFightBattleMod().crossFightGoldBuyVit(done); },
        .style = Action::plain,
        .question = text("BUY_VITALITY_ASK"),
        .cost = CrossFightBattleMod::getCrossFightRecoverVit(2)["ConsumeItemList"][1]});
    sheet.button({.label = text("SEARCH"),
        .run = search,
        .refusal = hasEnemy                     ? text("ENEMY_WAITS")
                   : role["Vit"].integer() <= 0 ? text("NO_VITALITY")
                                                : closed});
}

Value ministersOf(const Value& team) {
    const Value ids = joined({team});
    ids.removeIf([](const Value& id) { return id == 0; });
    return ids;
}

// They fill the teams in the order in which they were picked.
Value lineUpOf(const Value& picks) {
    const Value teams = Value::table();
    for (int before = 0; before < teamCount * slotCount; before += slotCount) {
        const Value team = Value::table();
        for (int slot = 1; picks[before + 1] && slot <= slotCount; slot++) team.push(picks[before + slot].integer());
        teams.push(team);
    }
    return teams;
}

void changeLineUp(Done done) {
    const Value saved = getEditTeamSquad(getTeamMinisterId()), present = Value::table();
    for (const Value& team : saved.items())
        for (const Value& id : ministersOf(team).items()) present.push(id);
    const Picking picking{
        .least = std::max(present.size(), 1), .most = std::max(saved.size(), 1) * slotCount, .marked = present};
    pickMinisters(picking, [done](const Value& picks) { crossFightBattleMod().editTeamBattle(lineUpOf(picks), done); });
}

void showLineUp(Sheet& sheet) {
    for (int number = 0; const Value& team : getEditTeamSquad(getTeamMinisterId()).items()) {
        sheet.heading(text("TEAM", {{"{num}", ++number}}));
        sheet.cells(
            ministersOf(team),
            [](const Value& id) {
                return Cell{Icon::minister(id), ministerName(id)};
            },
            slotCount);
    }
    sheet.button({text("CHANGE"), changeLineUp});
}
}

Tab battleTab() {
    return {.label = text("BATTLE"),
        .show = showBattle,
        .fetch = [](Done done) { crossFightBattleMod().gotoSecondScene(done); },
        .hasDot =
            [] {
                return crossFightMod().getCrossFightRed("VIT_RED") || crossFightMod().getCrossFightRed("FIGHT_TO_DO");
            }};
}

Tab lineUpTab() {
    return {.label = text("LINE_UP"), .show = showLineUp, .fetch = [](Done done) {
                crossFightBattleMod().gotoTeamBattleScene(done);
            }};
}
}
