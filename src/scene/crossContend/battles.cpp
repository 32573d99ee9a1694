/*
 * Runs the duels tab and shows battles bout by bout, for duels as well as for studies and replays.
 * All of it reads one shared record, the fight role data of `crossContendMod`, which holds the
 * line-up, the opponent and the battle on show. A battle or a replay changes that record, so the
 * tab fetches again afterwards to get the line-up and the next opponent back. Lists in it count
 * from 1, and the same place in both line-ups makes a bout.
 */
#include "modules/expeditions/crossContend/ContendFightMod.h"
#include "modules/expeditions/crossContend/ContendRecordMod.h"
#include "modules/expeditions/crossContend/tables.h"
#include "scene/crossContend/contestTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/listed.h"
#include "scene/page/pageTurner.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/talents.h"
#include "scene/page/vitality.h"
#include "tools/displayNames.h"
#include "tools/firstOf.h"
#include "tools/lists.h"

#include <algorithm>

using namespace page;

namespace contestPage {
namespace {
// The limit holds for the rows of a battle and for the cells of the line-up: of 23 ministers the
// first 20 are shown, five abreast.
constexpr int mostBouts = 20, boutsAbreast = 5;

// `loadDuels` writes through what this returns, so it has to stay the module's own table; with a
// copy the old opponent would remain.
Value fighter() { return crossContendMod().getFightRoleData(); }

std::string nameOf(const Value& serverId, const Value& nickName) {
    return getServerName(serverId, nickName.text(common("NAMELESS")));
}

// In a replay the opponent attacked, and the results are his.
Row boutRow(int bout) {
    const Value record = fighter(), mine = record["MinisterIdList"][bout];
    const Value theirs = record["OldaffairData"]["EnemyMinisterIdList"][bout];
    // `myFightResultList` is what tells a replay apart. There the plain `FightResultList` is the
    // opponent's, and reading it would turn the player's wins into losses.
    const bool isReplay = bool(record["myFightResultList"]);
    const bool isWon = record[isReplay ? "myFightResultList" : "FightResultList"][bout] == 1;
    const Value bars = ContendFightMod::getCrossContendBattlePower(bout, isReplay);
    // The winner is the side with more power left, and the 0 keeps a negative rest from being
    // shown: -30 and 120 give 120, while -30 and -5 give 0.
    const double left = std::max({bars["myLeftPower"].number(), bars["enemyLeftPower1"].number(), 0.0});
    return {.icon = Icon::minister(mine),
        .title = text("BOUT", {{"{mine}", ministerName(mine)}, {"{theirs}", ministerName(theirs)}}),
        .detail = text("WINNER_KEEPS", {{"{num}", amount(saturated(left))}}),
        .note = text(isWon ? "WON" : "LOST")};
}

// The request for a page and the replay of an entry are parameters, so attacks on a study and
// attacks in duels share one list.
Action recordsButton(void (ContendRecordMod::*turn)(int, Reply), void (*replay)(const Value&, Done)) {
    const auto rowOf = [replay](const Value& entry) {
        const auto watch = [replay, entry](const Done& done) { replay(entry, done.after([] { showBattle(); })); };
        return Row{.title = nameOf(entry["AtkSrvId"], entry["AtkNickName"]), .actions = {{text("REPLAY"), watch}}};
    };
    const auto open = [turn, rowOf](const Done& done) {
        // Shared by pointer, because drawing and fetching are separate closures: the page turned
        // to in one has to be the page requested by the other.
        const auto number = std::make_shared<int>(1);
        const auto show = [number, rowOf](Sheet& sheet) {
            sheet.whenEmpty(text("NO_ATTACKS"));
            sheet.rows(sheet.fetched["FightHistory"], rowOf);
            // Nothing here gives the number of pages, so a full page is taken as a sign that
            // another may follow. One entry fewer than `pageSize` makes this the last.
            showPageTurner(sheet, number, sheet.fetched["FightHistory"].size() >= ContendRecordMod::pageSize);
        };
        openCounted({.title = text("ATTACKS"),
            .tabs = {{.show = show, .fetch = [number, turn](Done read) { (contendRecordMod().*turn)(*number, read); }}},
            .closed = done.thenFetch()});    // a replay has taken the place of line-up and opponent
    };
    return {text("ATTACKS"), open, Action::plain};
}

Value opponent() { return fighter()["OldaffairData"]; }

std::string strengthAmong(const Value& infos, const Value& id) {
    return amount(ContendFightMod::strengthOf(infos[id.text()]));
}

std::string ownStrength(const Value& id) { return strengthAmong(fighter()["MinisterInfoList"], id); }

std::string foeStrength(const Value& id) { return strengthAmong(opponent()["EnemyMinisterInfo"], id); }

void deploy(const Done& done) {
    // Least and most are the same, so the choice must have exactly as many ministers as the
    // present line-up. An empty line-up still asks for one.
    const int size = std::max(fighter()["MinisterIdList"].size(), 1);
    const std::string foes = listed(opponent()["EnemyMinisterIdList"], foeStrength);
    pickMinisters({.title = text("CHOOSE_ORDER"),
                      .told = foes.empty() ? "" : text("ORDER_AGAINST", {{"{strengths}", foes}}),
                      .among = ContendFightMod::crossContendSortTopRankMinisterList(),
                      .noteOf = ownStrength,
                      .least = size,
                      .most = size},
        [done](const Value& ids) { contendFightMod().getUpdateCrossContendTopRankDeploy(ids, done); });
}

void fightOnce(const Done& done) {
    // The score is read inside the callback, after the battle's request has been answered. Read
    // outside, it would be the value from before the battle.
    const auto show = [] { showBattle(text("SCORE_GAINED", {{"{num}", amount(fighter()["AddScore"])}})); };
    contendFightMod().getCrossContendTopRankComfrimBattleData(done.thenFetch().after(show));
}

void fightTen(const Done& done) {
    contendFightMod().getTenCrossContendTopRankComfrimBattleData(done.thenFetch().after([](const Value& result) {
        // A 1 in the list is a win, so results of 1, 0, 1 are told as 2 won of 3. The total is the
        // length of the list and not a fixed ten, so a shorter series is counted as it was.
        const int won = filter(result["ResultList"], [](const Value& battle) { return battle == 1; }).size();
        const Value values = {
            {"{won}", won}, {"{count}", result["ResultList"].size()}, {"{num}", amount(result["awardScore"])}};
        notice({.text = text("TEN_FOUGHT", values), .awards = result["AwardList"], .closed = counted()});
    }));
}

// Closed hours are told before a lack of stamina. `battles` is how many fights the stamina has to
// cover, 1 or 10.
std::string whyNotFight(int battles) {
    if (std::string closed = whyNotNow(); !closed.empty()) return closed;
    return whyTired(fighter()["Vit"], battles);
}

Row opponentRow() {
    const Value foe = opponent();
    // An empty table means that no opponent is known. Seeking one is refused on the same terms as
    // a single fight, stamina included.
    if (foe.size() == 0)
        return {.title = text("NO_OPPONENT"),
            .actions = {{.label = text("SEEK"),
                .run = [](Done done) { contendFightMod().getCrossContendTopRankBattleData(done); },
                .refusal = whyNotFight(1)}}};
    // Changing the opponent has a price and a question, but is refused only outside the hours. The
    // fight itself also needs stamina.
    return {.icon = Icon::player(foe),
        .title = nameOf(foe["EnemySrvId"], foe["NickName"]),
        .actions = {withPrice({.label = text("ANOTHER"),
                                  .run = [](Done done) { contendFightMod().getUpdateCrossContendTopRankData(done); },
                                  .style = Action::plain,
                                  .refusal = whyNotNow(),
                                  .question = text("ANOTHER_ASK")},
                        priceOf(ContendFightMod::changeOpponent)),
            {.label = text("FIGHT"), .run = fightOnce, .style = Action::danger, .refusal = whyNotFight(1)}}};
}

// The server's word on who is next holds over the opponent of the last battle.
void loadDuels(const Done& done) {
    // Emptied before the request, so that if the reply names nobody, `opponentRow` finds an empty
    // table and offers to seek an opponent.
    fighter().set("OldaffairData", {});
    contendFightMod().getCrossContendTopRankData(done);
}

// The sheet gets the result and the button gets the function itself, so the button can ask again
// for the counter, the price and the refusal.
Vitality vitalityForDuels() {
    return {.counter = fighter()["Vit"],
        .isOfUse = !crossContendMod().playTimes().areOver(),
        .type = crossContend::vitalityType,
        .bought = fighter()["BuyVitTimes"],
        .activityId = crossContendMod().itemsId(),
        .refusal = whyNotNow(),
        .price = priceOf(ContendFightMod::buyStamina),
        .buy = [](int, std::int64_t, const Done& done) { contendFightMod().getCrossContendTopRankBuyVit(done, 1); }};
}

// Who stands where in the line-up, and whom he meets there.
Cell boutCell(int bout) {
    // Both lists are read at the same place. If the opponent has nobody there, the note stays
    // empty.
    const Value own = fighter()["MinisterIdList"][bout], foe = opponent()["EnemyMinisterIdList"][bout];
    const Value values{{"{name}", ministerName(foe)}, {"{strength}", foeStrength(foe)}};
    const std::string talent = ownTalent(ContendFightMod::getCrossContendStarMinisterAddNum(own));
    return {.icon = Icon::minister(own),
        .label = ministerName(own) + " " + ownStrength(own) + (talent.empty() ? "" : " " + talent),
        .note = foe ? text("MEETS", values) : ""};
}

void showDuels(Sheet& sheet) {
    showCountdown(sheet);
    showVitality(sheet, vitalityForDuels());
    sheet.status(common("SCORE"), amount(fighter()["CurScore"]));
    sheet.row(opponentRow());
    sheet.numberedCells(std::min(fighter()["MinisterIdList"].length(), mostBouts), boutCell, boutsAbreast);
    // Places count from 1, so this is the minister at the front of the line-up.
    const Value leader = fighter()["MinisterIdList"][1];
    sheet.paragraph(sharedTalent(ContendFightMod::getCrossContendStarMinisterAddNum(leader)));
    sheet.button(fightRecordsButton());
    sheet.button({text("LINE_UP"), deploy, Action::plain});
    sheet.button(vitalityButton(vitalityForDuels));
    sheet.button({.label = text("FIGHT_TEN"), .run = fightTen, .style = Action::danger, .refusal = whyNotFight(10)});
}
}

void showBattle(const std::string& outcome) {
    std::vector<Row> rows;
    // The number of bouts comes from `FightResultList` even in a replay, where `boutRow` reads the
    // results from `myFightResultList`. The two have to be equally long. An empty list gives a box
    // without bouts.
    for (int bout = 1; bout <= std::min(fighter()["FightResultList"].length(), mostBouts); bout++)
        rows.push_back(boutRow(bout));
    if (const Value awards = fighter()["AwardList"]; awards.size() > 0)
        rows.insert(rows.begin(), {.title = text("AWARDS"), .awards = awards});
    // The order matters: in a replay `FightResult` is the attacker's, so the player's own result
    // has to be asked for first.
    const bool isWon = firstOf({fighter()["myFightResult"], fighter()["FightResult"]}) == 1;
    choiceBox({.title = common(isWon ? "VICTORY" : "DEFEAT"), .text = outcome, .rows = rows, .closed = counted()});
}

Action studyRecordsButton() {
    return recordsButton(&ContendRecordMod::enterStudyRecord,
        [](const Value& entry, Done done) { contendRecordMod().reviewStudyRecord(entry, done); });
}

Action fightRecordsButton() {
    return recordsButton(&ContendRecordMod::enterFightRecord,
        [](const Value& entry, Done done) { contendRecordMod().getCrossContendTopRankReviewBattleData(entry, done); });
}

Tab duelsTab() {
    return {.label = text("DUELS"),
        .show = showDuels,
        .fetch = loadDuels,
        .hasDot = [] { return isRed("GoldenTitle"); },
        .locked = whyNotForMe};
}
}
