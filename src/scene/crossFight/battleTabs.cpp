// Where the player lines his ministers up, and fights.
#include "modules/expeditions/crossFight/CrossFightBattleMod.h"
#include "modules/expeditions/crossFight/lineUps.h"
#include "modules/expeditions/crossFight/schedule.h"
#include "modules/player/item/ItemMod.h"
#include "scene/crossFight/tournamentTabs.h"
#include "scene/page/boxButton.h"
#include "scene/page/boxes.h"
#include "scene/page/listed.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/talents.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace page;
using namespace crossFight;

namespace tournament {
namespace {
enum VitId { forGold = 2, forItem, forEventItem };

Value activity() { return crossFightMod().getActivityData(); }

// The buffs of one side in the last battle; empty if it had none.
std::string buffsOf(int side, const char* label) {
    const auto tell = [](const Value& buff) {
        const Value name = CrossFightMod::getCrossFightTcCfg("TcCrossBuff", buff["itemId"])["Name"];
        return name.text(text("BUFF")) + " ×" + amount(buff["count"]);
    };
    const std::string names = listed(filtered(crossFightBattleMod().getCrossFightBuff(), {{"showType", side}}), tell);
    return names.empty() ? "" : "\n" + text(label, {{"{buffs}", names}});
}

void showResult(const Value& reply) {
    const Value awards = joined({reply["AwardList"]});
    const Value score = awards.remove(1)["Count"];
    const Value values{{"{won}", crossFightMod().getFightData()["WinTeamNum"].integer()}, {"{score}", amount(score)}};
    fightBox(CrossFightBattleMod::getCrossFightBattleResult(2, 0, reply) == 1,
        {.text = text("RESULT", values) + buffsOf(1, "OWN_BUFFS") + buffsOf(2, "RIVAL_BUFFS"), .awards = awards});
}

Row enemyRow(const Value& enemy) {
    return {.icon = Icon::player(enemy),
        .title = enemy["NickName"].text(common("NAMELESS")),
        .detail = text("POWER", {{"{num}", amount(enemy["FightPower"])}}),
        .actions = {{text("ATTACK"), [enemy](const Done& done) { attack(enemy, done); }, Action::danger}}};
}

// They wait until one of them is attacked, whatever the red dots say.
Value waitingEnemies() {
    const Value found = activity()["SelectEnemyDict"];
    return found ? crossFightBattleMod().getHandleEnemyData(found) : Value();
}

Row goldOffer() {
    return {.icon = Icon::picture("mark_gold"),
        .title = text("FOR_GOLD"),
        .actions = {withPrice({.label = common("BUY"),
                                  .run = [](Done done) { crossFightBattleMod().crossFightGoldBuyVit(done); },
                                  .question = text("BUY_VITALITY_ASK")},
            CrossFightBattleMod::getCrossFightRecoverVit(forGold)["ConsumeItemList"][1])}};
}

// Items of the event are counted under its run.
Row itemOffer(VitId way) {
    const Value item = CrossFightBattleMod::getCrossFightRecoverVit(way)["ConsumeItemList"][1];
    const bool isOfEvent = way == forEventItem;
    const std::int64_t held = itemMod().getItemNum(item[1], item[2], isOfEvent ? crossFightMod().itemsId() : Value());
    const auto use = [=](const Done& done) {
        pickCount(
            {.counted = itemName(item), .icon = Icon::item(item[1], item[2]), .most = held}, [=](std::int64_t count) {
                const Value order{{"num", count}, {"itemType", item[1]}, {"itemId", item[2]}};
                if (isOfEvent) crossFightBattleMod().useLimitItemRecoverVit(order, done);
                else crossFightBattleMod().useItemRecoverVit(order, done);
            });
    };
    return {.icon = Icon::item(item[1], item[2]),
        .title = itemName(item),
        .detail = common("LEFT", {{"{num}", amount(held)}}),
        .actions = {{.label = text("USE"),
            .run = use,
            .refusal = held > 0 ? "" : common("LACK", {{"{name}", itemName(item)}})}}};
}

void showVitalityOffers(Sheet& sheet) {
    sheet.status(text("VITALITY"), amount(crossFightMod().getRoleData()["Vit"]));
    sheet.row(goldOffer());
    for (const VitId way : {forItem, forEventItem})
        if (CrossFightBattleMod::getCrossFightRecoverVit(way)["ConsumeItemList"][1]) sheet.row(itemOffer(way));
}

void showBattle(Sheet& sheet) {
    const Value role = crossFightMod().getRoleData();
    const Schedule now = getCrossFightScheduleStage();
    sheet.status(text("VITALITY"), amount(role["Vit"]));
    sheet.status(common("SCORE"), amount(role["GroupScore"]));
    sheet.status(filled(textsOf("CROSS_FIGHT")["STATUS"][now.status]), now.left > 0 ? formatTime(now.left) : "");
    const Value enemies = waitingEnemies();
    sheet.rows(enemies, enemyRow);
    sheet.whenEmpty(text("NO_ENEMY"));
    sheet.button(reportsButton());
    sheet.button(boxButton(text("MORE_VITALITY"), {.show = showVitalityOffers}));
    if (enemies.size() > 0)
        sheet.button(withPrice({.label = text("OTHERS"),
                                   .run = [](Done done) { crossFightBattleMod().changeAttackEnemy({}, done); },
                                   .style = Action::plain,
                                   .refusal = whyNotNow(),
                                   .question = text("OTHERS_ASK")},
            priceOf(20604)));
    const std::string refusal = whyNotNow();
    sheet.button({.label = text("SEARCH"),
        .run = [](Done done) { crossFightBattleMod().getSearchEnemyData(done); },
        .refusal = refusal.empty() && role["Vit"].integer() <= 0 ? text("NO_VITALITY") : refusal,
        .question = enemies.size() > 0 ? text("SEARCH_ASK") : ""});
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
        const Value ids = ministersOf(team);
        const auto talentIn = [ids](const Value& id) {
            return crossFightBattleMod().getCrossFightMinisterAddNum(id, ids);
        };
        sheet.heading(text("TEAM", {{"{num}", ++number}}));
        sheet.cells(
            ids,
            [talentIn](const Value& id) {
                return Cell{Icon::minister(id), ministerName(id), ownTalent(talentIn(id))};
            },
            slotCount);
        sheet.paragraph(sharedTalent(talentIn(ids[1])));
    }
    sheet.button({text("CHANGE"), changeLineUp});
}
}

std::string whyNotNow() {
    return getCrossFightScheduleStage().status == CROSS_FIGHT_PVP::CROSS_FIGHT_STATUS::DAILY_BATTLE ? ""
                                                                                                    : text("CLOSED");
}

std::string whyNotChallenge() { return waitingEnemies().size() > 0 ? text("ENEMY_WAITS") : whyNotNow(); }

void attack(const Value& enemy, const Done& done) {
    const Value order = picked(enemy, {"AffairId", "EnemyGradeId"});
    order.set("AtkTeamDataList", getTeamMinisterId(LineUp::attacking));
    crossFightBattleMod().getAttackEnemyData(order, done.after(showResult));
}

Tab battleTab() {
    return {.label = text("BATTLE"),
        .show = showBattle,
        .fetch = [](Done done) { crossFightBattleMod().gotoSecondScene(done); },
        .hasDot =
            [] {
                return crossFightMod().getCrossFightRed("VIT_RED") || waitingEnemies().size() > 0 || hasReportDot();
            }};
}

Tab lineUpTab() {
    return {.label = text("LINE_UP"), .show = showLineUp, .fetch = [](Done done) {
                crossFightBattleMod().gotoTeamBattleScene(done);
            }};
}
}
