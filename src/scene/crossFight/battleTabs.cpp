// Where the player lines his ministers up, and fights.
#include "modules/expeditions/crossFight/CrossFightBattleMod.h"
#include "modules/expeditions/crossFight/lineUps.h"
#include "modules/expeditions/crossFight/schedule.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/crossFight/tournamentTabs.h"
#include "scene/page/boxButton.h"
#include "scene/page/boxes.h"
#include "scene/page/fights.h"
#include "scene/page/listed.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/strength.h"
#include "scene/page/talents.h"
#include "tools/numbers.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>

using namespace page;
using namespace crossFight;

namespace tournament {
namespace {
// The values run 2, 3, 4 and are handed to getCrossFightRecoverVit as they are, so the order of
// the names must not change.
enum VitId { forGold = 2, forItem, forEventItem };

Value activity() { return crossFightMod().getActivityData(); }

Value ministersOf(const Value& team) {
    const Value ids = joined({team});
    // An empty slot holds 0. {12, 0, 7} becomes {12, 7}, so a position in the result no longer
    // tells the slot.
    ids.removeIf([](const Value& id) { return id == 0; });
    return ids;
}

// Of one side; empty if it has none.
std::string buffLine(const Value& buffs, const char* label) {
    const auto tell = [](const Value& buff) {
        const Value name = CrossFightMod::getCrossFightTcCfg("TcCrossBuff", buff["itemId"])["Name"];
        // A buff without a name in the table is still listed, under a general word and with its
        // count.
        return name.text(text("BUFF")) + " ×" + amount(buff["count"]);
    };
    const std::string names = listed(buffs, tell);
    // Without buffs the label is left out as well. The callers rely on the empty text to drop the
    // whole line.
    return names.empty() ? "" : text(label, {{"{buffs}", names}});
}

// The side is matched with showType; showResult asks for 1 as the player's and 2 as the rival's.
// The line break belongs to the line itself, so a side without buffs leaves no gap in the text.
std::string buffsInBattle(int side, const char* label) {
    const std::string line = buffLine(filtered(crossFightBattleMod().getCrossFightBuff(), {{"showType", side}}), label);
    return line.empty() ? "" : "\n" + line;
}

std::string buffsForNextBattle() {
    constexpr int ofTeams = 1;
    const Value buffs = Value::table();
    // The role data maps ids to counts, while buffLine wants a list of {itemId, count}. Buffs with
    // a count of zero are left out on the way.
    for (const auto& [id, count] : crossFightMod().getRoleData()["PvPRoleBuff"][ofTeams].fields())
        if (count.integer() > 0) buffs.push({{"itemId", id.integer()}, {"count", count}});
    return buffLine(buffs, "OWN_BUFFS");
}

// How the ministers of a team came out of the battle.
Row teamRow(int team, const Value& reply) {
    const Value members = crossFightMod().getFightData()["BattleAtkTeam"][team];
    std::string fared;
    for (int slot = 1; slot <= members.length(); slot++) {
        // Of the answer, 3 is the minister's id, with 0 for an empty slot, and 2 his remaining
        // health as a fraction: 0.5 is shown as 50 percent.
        const Value health = crossFightBattleMod().getCrossFightBattleBloorData(false, {false, team, slot}, true);
        if (health[3].integer() == 0) continue;
        fared += (fared.empty() ? "" : ", ") + ministerName(health[3]) + " " +
                 percentConversion(getNumFormPrecision(health[2].number() * 100, 0));
    }
    // A first argument of 1 asks about a single team; showResult passes 2 and team 0 for the
    // battle as a whole. In both cases 1 means won.
    const bool isWon = CrossFightBattleMod::getCrossFightBattleResult(1, team, reply) == 1;
    return {.title = text("TEAM", {{"{num}", team}}), .detail = fared, .note = text(isWon ? "TEAM_WON" : "TEAM_LOST")};
}

void showResult(const Value& reply) {
    const Value awards = joined({reply["AwardList"]});
    // The first award is the score. It has to be taken off before the size is tested, or a battle
    // that brought nothing but score would show it as a reward.
    const Value score = awards.remove(1)["Count"];
    std::vector<Row> rows;
    if (awards.size() > 0) rows.push_back({.title = text("REWARDS"), .awards = awards});
    // Bounded by the results in the reply as well as by teamCount, so a battle decided with fewer
    // teams gets fewer rows.
    for (int team = 1; team <= std::min(reply["TeamBattleResult"].length(), teamCount); team++)
        rows.push_back(teamRow(team, reply));
    const bool isWon = CrossFightBattleMod::getCrossFightBattleResult(2, 0, reply) == 1;
    const Handle box = choiceBox({.title = common(isWon ? "VICTORY" : "DEFEAT"),
        .text = text("RESULT", {{"{num}", amount(score)}}) + buffsInBattle(1, "OWN_BUFFS") +
                buffsInBattle(2, "RIVAL_BUFFS"),
        .rows = rows});
    withFight(box, {.isOurs = isWon});
}

// Teams made up of zeros alone do not count as a line-up, since ministersOf drops the empty slots.
bool hasLineUp() {
    for (const Value& team : getTeamMinisterId(LineUp::attacking).items())
        if (ministersOf(team).size() > 0) return true;
    return false;
}

Row enemyRow(const Value& enemy) {
    return {.icon = Icon::player(enemy),
        .title = enemy["NickName"].text(common("NAMELESS")),
        .detail = text("POWER", {{"{num}", amount(enemy["FightPower"])}}),
        .actions = {{.label = text("ATTACK"),
            .run = [enemy](const Done& done) { attack(enemy, done); },
            .style = Action::danger,
            .refusal = whyNotFight()}}};
}

// They wait until one of them is attacked, whatever the red dots say.
Value waitingEnemies() {
    const Value found = activity()["SelectEnemyDict"];
    // If no enemies were found the result is an empty value, and the callers go by its size alone.
    return found ? crossFightBattleMod().getHandleEnemyData(found) : Value();
}

// Between the battles the player may prepare for the next.
std::string whyOver() {
    using namespace CROSS_FIGHT_PVP::CROSS_FIGHT_STATUS;
    // Milder than whyNotNow, which asks for DAILY_BATTLE: vitality can still be bought during
    // DAILY_CLOSE and is refused only once the awards have begun or the run is over.
    const auto status = getCrossFightScheduleStage().status;
    return status == AWARD || status == AFTER_END ? text("CLOSED") : "";
}

std::string gainOf(VitId way) {
    const std::int64_t gain = CrossFightBattleMod::getCrossFightRecoverVit(way)["VitAdd"].integer();
    // Without a positive gain in the table the title falls back to the plain word, rather than
    // promising a gain of 0.
    return gain > 0 ? common("GAIN", {{"{num}", amount(gain)}}) : text("VITALITY");
}

Row goldOffer() {
    return {.icon = Icon::picture("mark_gold"),
        .title = gainOf(forGold),
        .actions = {withPrice({.label = common("BUY"),
                                  .run = [](Done done) { crossFightBattleMod().crossFightGoldBuyVit(done); },
                                  .refusal = whyOver(),
                                  .question = text("BUY_VITALITY_ASK")},
            CrossFightBattleMod::getCrossFightRecoverVit(forGold)["ConsumeItemList"][1])}};
}

// Items of the event are counted under its run.
Row itemOffer(VitId way) {
    // The way's first item, read by position: 1 is its type and 2 its id.
    const Value item = CrossFightBattleMod::getCrossFightRecoverVit(way)["ConsumeItemList"][1];
    const bool isOfEvent = way == forEventItem;
    const std::int64_t held = itemMod().getItemNum(item[1], item[2], isOfEvent ? crossFightMod().itemsId() : Value());
    // Everything is captured by value, so the most that can be picked is the number held when the
    // row was built.
    const auto use = [=](const Done& done) {
        pickCount(
            {.counted = itemName(item), .icon = Icon::item(item[1], item[2]), .most = held}, [=](std::int64_t count) {
                const Value order{{"num", count}, {"itemType", item[1]}, {"itemId", item[2]}};
                // The order looks the same for both kinds, but items of the event go through a
                // request of their own, just as they are counted apart above.
                if (isOfEvent) crossFightBattleMod().useLimitItemRecoverVit(order, done);
                else crossFightBattleMod().useItemRecoverVit(order, done);
            });
    };
    return {.icon = Icon::item(item[1], item[2]),
        .title = gainOf(way),
        .detail = itemName(item) + " · " + common("LEFT", {{"{num}", amount(held)}}),
        .actions = {{.label = text("USE"),
            .run = use,
            .refusal = held > 0 ? whyOver() : common("LACK", {{"{name}", itemName(item)}})}}};
}

void showVitalityOffers(Sheet& sheet) {
    sheet.status(text("VITALITY"), amount(crossFightMod().getRoleData()["Vit"]));
    sheet.row(goldOffer());
    // A way without an item in the table is skipped here, because itemOffer reads type and id
    // without checking.
    for (const VitId way : {forItem, forEventItem})
        if (CrossFightBattleMod::getCrossFightRecoverVit(way)["ConsumeItemList"][1]) sheet.row(itemOffer(way));
}

// To be measured against that of the opponents.
std::int64_t ownPower() {
    // Summed as a double and made whole only at the end, so fractions are not cut off minister by
    // minister. Without a line-up the sum is 0, and showBattle then leaves the line out.
    double power = 0;
    for (const Value& team : getTeamMinisterId(LineUp::attacking).items())
        for (const Value& id : ministersOf(team).items())
            power += ministerMod().getMinisterInfo(id)["FightPower"].number();
    return saturated(power);
}

// The final may end before its last day closes. If that closes first, no battles follow.
void showCountdown(Sheet& sheet) {
    using namespace CROSS_FIGHT_PVP::CROSS_FIGHT_STATUS;
    Schedule now = getCrossFightScheduleStage();
    const Value end = activity()["EndTime"];
    const std::int64_t toTheEnd = dateToSec(end) - dataMod().getNowTime();
    // With 20000 seconds to the end and 36000 until the daily close is over, no further battle can
    // come, so the end of the run is counted down instead. With only 5000 left of the close, the
    // status and its own time are shown below.
    if (now.status == DAILY_CLOSE && now.left >= toTheEnd) return sheet.countdown(common("ENDS_IN"), end);
    // A battle day with 7200 seconds left in a run that ends in 3600 shows 3600.
    if (now.status == DAILY_BATTLE) now.left = std::min(now.left, toTheEnd);
    sheet.status(filled(textsOf("CROSS_FIGHT")["STATUS"][now.status]), now.left > 0 ? formatTime(now.left) : "");
}

void showBattle(Sheet& sheet) {
    const Value role = crossFightMod().getRoleData();
    sheet.status(text("VITALITY"), amount(role["Vit"]));
    sheet.status(common("SCORE"), amount(role["GroupScore"]));
    if (ownPower() > 0) sheet.status(text("OWN_POWER"), amount(ownPower()));
    showCountdown(sheet);
    const Value enemies = waitingEnemies();
    // The buffs are told only next to waiting enemies, where the next battle is at hand.
    if (const std::string buffs = buffsForNextBattle(); enemies.size() > 0 && !buffs.empty()) sheet.paragraph(buffs);
    sheet.rows(enemies, enemyRow);
    sheet.whenEmpty(text("NO_ENEMY"));
    sheet.button(reportsButton());
    sheet.button(boxButton(text("MORE_VITALITY"), {.show = showVitalityOffers}));
    // Only waiting enemies can be exchanged for others. The refusal is whyNotNow and not
    // whyNotFight, so this needs the battle hours but no line-up.
    if (enemies.size() > 0)
        sheet.button(withPrice({.label = text("OTHERS"),
                                   .run = [](Done done) { crossFightBattleMod().changeAttackEnemy({}, done); },
                                   .style = Action::plain,
                                   .refusal = whyNotNow(),
                                   .question = text("OTHERS_ASK")},
            priceOf(CrossFightBattleMod::changeEnemy)));
    const std::string refusal = whyNotFight();
    sheet.button({.label = text("SEARCH"),
        .run = [](Done done) { crossFightBattleMod().getSearchEnemyData(done); },
        .refusal = refusal.empty() && role["Vit"].integer() <= 0 ? text("NO_VITALITY") : refusal,
        .question = enemies.size() > 0 ? text("SEARCH_ASK") : ""});
}

// They fill the teams in the order in which they were picked.
Value lineUpOf(const Value& picks) {
    const Value teams = Value::table();
    for (int before = 0; before < teamCount * slotCount; before += slotCount) {
        const Value team = Value::table();
        // The first pick of a team decides whether it is begun. With three teams of five slots,
        // seven picks give one full team, one with two ministers and three zeros, and one empty
        // list: a begun team is filled up with zeros, an untouched one gets no slots.
        for (int slot = 1; picks[before + 1] && slot <= slotCount; slot++) team.push(picks[before + slot].integer());
        teams.push(team);
    }
    return teams;
}

void changeLineUp(Done done) {
    // The ministers now in the teams are gathered in one flat list, to be marked in the picker.
    const Value saved = getEditTeamSquad(getTeamMinisterId()), present = Value::table();
    for (const Value& team : saved.items())
        for (const Value& id : ministersOf(team).items()) present.push(id);
    const Picking picking{.noteOf = strengthOf,
        .least = std::max(present.size(), 1),
        .most = std::max(saved.size(), 1) * slotCount,
        .marked = present};
    pickMinisters(picking, [done](const Value& picks) { crossFightBattleMod().editTeamBattle(lineUpOf(picks), done); });
}

void showLineUp(Sheet& sheet) {
    for (int number = 0; const Value& team : getEditTeamSquad(getTeamMinisterId()).items()) {
        const Value ids = ministersOf(team);
        // The talent of a minister depends on who stands beside him, so the whole team is passed
        // along with his id. The ids are captured by value for the cells drawn from them.
        const auto talentIn = [ids](const Value& id) {
            return crossFightBattleMod().getCrossFightMinisterAddNum(id, ids);
        };
        sheet.heading(text("TEAM", {{"{num}", ++number}}));
        sheet.cells(
            ids,
            [talentIn](const Value& id) {
                const std::string talent = ownTalent(talentIn(id));
                return Cell{
                    Icon::minister(id), ministerName(id), strengthOf(id) + (talent.empty() ? "" : " " + talent)};
            },
            slotCount);
        // The shared part is read from the first minister and stands for the team.
        sheet.paragraph(sharedTalent(talentIn(ids[1])));
    }
    sheet.button({text("CHANGE"), changeLineUp});
}
}

std::string whyNotNow() {
    // Closed in each status but DAILY_BATTLE, the daily close included.
    return getCrossFightScheduleStage().status == CROSS_FIGHT_PVP::CROSS_FIGHT_STATUS::DAILY_BATTLE ? ""
                                                                                                    : text("CLOSED");
}

// A missing line-up is told first, even outside the battle hours, because the player can do
// something about it.
std::string whyNotFight() { return hasLineUp() ? whyNotNow() : text("NO_LINE_UP"); }
// Waiting enemies come before the other reasons: they have to be dealt with before a challenge.
std::string whyNotChallenge() { return waitingEnemies().size() > 0 ? text("ENEMY_WAITS") : whyNotFight(); }

void attack(const Value& enemy, const Done& done) {
    // Only the two ids of the enemy are sent, together with the line-up as it stands at the press.
    // The reply then reaches showResult through done.
    const Value order = picked(enemy, {"AffairId", "EnemyGradeId"});
    order.set("AtkTeamDataList", getTeamMinisterId(LineUp::attacking));
    crossFightBattleMod().getAttackEnemyData(order, done.after(showResult));
}

Tab battleTab() {
    const auto hasDot = [] {
        // Waiting enemies light the dot only during the battle hours, when they can be attacked;
        // vitality and reports light it regardless of the hours.
        const bool isAwaited = waitingEnemies().size() > 0 && whyNotNow().empty();
        return crossFightMod().getCrossFightRed("VIT_RED") || isAwaited || hasReportDot();
    };
    return {.label = text("BATTLE"),
        .show = showBattle,
        .fetch = [](Done done) { crossFightBattleMod().gotoSecondScene(done); },
        .hasDot = hasDot};
}

Tab lineUpTab() {
    const auto fetch = [](Done done) { crossFightBattleMod().gotoTeamBattleScene(done); };
    // Nothing in this tab asks for the hours, so a change of the teams is offered outside the
    // battles, too.
    return {.label = text("LINE_UP"), .show = showLineUp, .fetch = fetch};
}
}
