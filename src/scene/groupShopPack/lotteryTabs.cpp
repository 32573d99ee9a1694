/*
 * Builds the lottery tab and the lucky shop tab, and holds the question put to a player who leaves
 * while tickets, tokens or jigsaw pieces are about to run out. Both tabs read what they show from
 * dragonLotteryMod() whenever they are drawn and keep no state here. On the lottery tab a rare
 * award has to be chosen before a draw is possible; the draws made count towards the stages, and
 * draws and claims alike renew the red flag. The shop tab trades tokens for goods, group by group,
 * through the same module.
 */
#include "enum/ITEMTYPE.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/games/jigsawPuzzle/JigsawPuzzleMod.h"
#include "modules/store/groupShopPack/DragonLotteryMod.h"
#include "modules/store/groupShopPack/GroupShopPackMod.h"
#include "scene/groupShopPack/hubTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/pickers.h"
#include "scene/page/tabs.h"
#include "scene/store/buyButton.h"
#include "scene/store/skinCells.h"
#include "tools/lists.h"

using namespace page;
using groupShopDialog::text;

namespace {
Value data() { return dragonLotteryMod().getDragonBoatLotteryData(); }

// Its row of the pool, or the id with which that begins.
Value chosenId() {
    const Value chosen = dragonLotteryMod().getDragonRoleRecord()["ChooseRareAward"],
                id = chosen.isTable() ? chosen[1] : chosen;
    // An id of 0 means that nothing is chosen yet. It is turned into an empty Value so that
    // `!chosenId()` holds in drawButton.
    return id == 0 ? Value() : id;
}

// Fields 2 to 4 of a pool row make up the award. Field 1 is left out because it is the row's id,
// which rareCell compares and sends.
Cell poolCell(const Value& row) {
    const Value award = Value::list({row[2], row[3], row[4]});
    return {.icon = Icon::item(award), .label = itemName(award)};
}

// The award already chosen is marked and gets no tap, so it can't be chosen again; a tap on
// another one replaces the choice. The lambda takes a copy of the id because it runs after this
// call, when the reference to the row may be gone.
Cell rareCell(const Value& row) {
    Cell cell = poolCell(row);
    cell.isMarked = isSameId(row[1], chosenId());
    if (cell.isMarked) cell.note = common("CHOSEN");
    else cell.tap = [id = row[1]](const Done& done) { dragonLotteryMod().choosePool(id, done); };
    return cell;
}

std::int64_t drawsMade() { return dragonLotteryMod().getDragonRoleRecord()["LotteryCount"].integer(); }

// A stage has no id but its goal: the claimed ones are listed in StageAwardStatus by their
// StageCount. With 30 draws made, the stage of 30 is claimable until 30 stands in that list, and
// the stage of 50 is still out of reach.
StepState stateOf(const Value& stage) {
    const Value goal = stage["StageCount"];
    return claimState(
        containsId(dragonLotteryMod().getDragonRoleRecord()["StageAwardStatus"], goal), drawsMade() >= goal.integer());
}

// The login's flag tells of awards that wait; who sees the stages knows better.
void renewFlag() {
    const auto waits = [](const Value& stage) { return stateOf(stage) == StepState::claimable; };
    // A single claimable stage raises the flag, and none at all lowers it, so this has to run
    // again after whatever changes the draws or the claims.
    dragonLotteryMod().setDragonRed(filter(data()["StageAwardList"], waits).size() > 0);
}

Row stageRow(const Value& stage) {
    const Value goal = stage["StageCount"];
    // The goal is also what the claim sends. renewFlag is tied to the request's Done, so the flag
    // follows the claim without a new login.
    return taskRow(text("DRAWS"), {drawsMade(), goal.integer()}, stage["AwardList"], stateOf(stage),
        [goal](const Done& done) { dragonLotteryMod().getTaskActiveAward(goal, withAwardBox(done.after(renewFlag))); });
}

void buyTickets(const Done& done) {
    constexpr std::int64_t mostAtOnce = 100;
    const double price = data()["TicketPrice"].number();
    const auto textOf = [price](std::int64_t count) {
        return text(price > 0 ? "TICKETS_COST" : "TICKETS_COST_GOLD",
            {{"{count}", count}, {"{num}", amount(price * double(count))}});
    };
    pickCount(
        {textOf, Icon::item(ITEMTYPE::ITEM_ACTIVITY, DragonLotteryMod::ticketId), mostAtOnce, text("BUY_TICKETS")},
        [price, done](std::int64_t count) {
            // The gold is checked for the count picked, not for one ticket: at a price of 2.5,
            // four tickets need 10. If it isn't enough, no request is sent.
            if (commonMod().checkGoldEnough(saturated(price * double(count))))
                dragonLotteryMod().buyTicket(count, done);
        });
}

// The missing choice is named before the missing tickets, so a player who lacks both is told to
// choose first. Ten draws with nine tickets are refused; there is no smaller draw in their place.
Action drawButton(int draws) {
    const bool canPay = dragonLotteryMod().getItemActivityCount() >= draws;
    return {.label = text(draws == 1 ? "DRAW" : "DRAW_TEN"),
        .run = [draws](const Done& done) { dragonLotteryMod().lottery(draws, withAwardBox(done.after(renewFlag))); },
        .refusal = !chosenId() ? text("CHOOSE_FIRST")
                   : canPay    ? ""
                               : text("NO_TICKETS"),
        .cost = Value::list({ITEMTYPE::ITEM_ACTIVITY, DragonLotteryMod::ticketId, draws})};
}

void showLottery(Sheet& sheet) {
    const DragonLotteryMod& lottery = dragonLotteryMod();
    sheet.countdown(common("ENDS_IN"), lottery.getDragonEndTime());
    sheet.holding(ITEMTYPE::ITEM_ACTIVITY, DragonLotteryMod::ticketId, lottery.itemsId());
    sheet.holding(ITEMTYPE::GAME_GOLD, 0);
    sheet.heading(text("RARE"));
    sheet.cells(data()["RareAwardList"], rareCell);
    sheet.heading(text("OTHERS"));
    sheet.cells(lottery.getDragonBoatLotteryActivity()["NormalAwardList"], poolCell);
    sheet.rows(data()["StageAwardList"], stageRow);
    store::showSkins(sheet, [](int itemType) { return dragonLotteryMod().getGroupShopActivityItem(itemType); });
    sheet.button({text("BUY_TICKETS"), buyTickets, Action::plain});
    for (const int draws : {1, 10}) sheet.button(drawButton(draws));
}

// What is left is the row's limit less what was exchanged already: a limit of 5 with 3 taken
// leaves 2. TokenType is the id of the item paid with, and CostNum how many of it one exchange
// takes.
Goods goodsOf(const Value& row) {
    return {.awards = DragonLotteryMod::goodsOf(row),
        .price = Value::list({ITEMTYPE::ITEM_ACTIVITY, row["TokenType"], row["CostNum"]}),
        .left = row["Limit"].integer() - dragonLotteryMod().getExchangeBuyNum(row["ShopId"])};
}

void showLuckyShop(Sheet& sheet) {
    const DragonLotteryMod& lottery = dragonLotteryMod();
    // The conditions are tested again for the count at the moment of the exchange, and only then
    // is the request sent.
    const auto exchange = [](const Value& row, std::int64_t count, const Done& done) {
        if (dragonLotteryMod().isMeetExchange(row, count))
            dragonLotteryMod().getLuckyShopChangeAward(row["ShopId"], count, done);
    };
    sheet.countdown(common("ENDS_IN"), lottery.getDragonEndTime());
    for (const auto& [title, rows] : lottery.groupShopPropClassify()) {
        // The first row's token stands for its whole group, so the rows of one group have to share
        // a TokenType, or the holding shown wouldn't fit their prices.
        sheet.holding(ITEMTYPE::ITEM_ACTIVITY, rows[1]["TokenType"], lottery.itemsId());
        sheet.heading(title);
        showShop(sheet, {rows, goodsOf, exchange, lottery.itemsId()});
    }
}
}

Tab groupShopDialog::lotteryTab() {
    // Opening the tab sends no request. The flag is worked out from the data at hand, and then the
    // tab is reported ready.
    const auto enter = [](const Done& done) {
        renewFlag();
        done();
    };
    return {.label = text("LOTTERY"), .show = showLottery, .fetch = enter, .isShown = GroupShopPackMod::isLotteryShown};
}

Tab groupShopDialog::luckyShopTab() {
    return {.label = text("LUCKY_SHOP"),
        .show = showLuckyShop,
        .hasDot = [] { return dragonLotteryMod().getExistValidToken(); },
        .isShown = [] { return GroupShopPackMod::isLotteryShown() && dragonLotteryMod().isExistShopCFG(); }};
}

// At most one question is asked, in the order tickets, tokens, pieces. A warning that was silenced
// doesn't end the search: with the one for tickets ticked away, the one for tokens can still come.
// When none applies, `leave` runs at once.
void groupShopDialog::warnOfLastDay(const Callback<>& leave) {
    GroupShopPackMod& hub = groupShopPackMod();
    const auto ask = [&](const char* warning, auto setSilenced) {
        question(
            {.text = text(warning), .confirm = leave, .confirmLabel = text("LEAVE"), .notAgainToday = setSilenced});
    };
    if (dragonLotteryMod().showConfirmLeaveBoxOrNot() && !hub.getConfirmLeaveDragonStatus())
        ask("TICKETS_EXPIRE", [](bool isTicked) { groupShopPackMod().setConfirmLeaveDragonStatus(isTicked); });
    else if (dragonLotteryMod().activityFinishExitHint() && !hub.getConfirmLeaveDragonStatus2())
        ask("TOKENS_EXPIRE", [](bool isTicked) { groupShopPackMod().setConfirmLeaveDragonStatus2(isTicked); });
    else if (jigsawPuzzleMod().getIsJPuActivityTime() && jigsawPuzzleMod().getActivityLastDay())
        question({.text = text("PIECES_EXPIRE"),
            .confirm = leave,
            .confirmLabel = text("LEAVE"),
            .silencedAs = "jigsawLastDay"});
    else leave();
}
