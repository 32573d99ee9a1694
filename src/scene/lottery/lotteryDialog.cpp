/*
 * Describes the lottery page with its tabs for the pool, tasks, shop and ranking, along with its
 * entrance, its invitation and a separate ranking box. The functions keep no state: they read
 * lotteryMod when a sheet is shown and pass actions back to it with a Done. Refusals are texts, an
 * empty one meaning that the action is allowed. The red dots of the tasks are worked out by
 * judgeDots and stored in the module.
 */
#include "scene/lottery/lotteryDialog.h"

#include "enum/ITEMTYPE.h"
#include "modules/games/lottery/LotteryMod.h"
#include "scene/SceneManager.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/page/boxButton.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/hours.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/Invitation.h"
#include "tools/lists.h"
#include "tools/numbers.h"

using namespace page;

namespace {
constexpr const char* dialog = "scene.lottery.lotteryDialog";

LotteryMod& lottery() { return lotteryMod(); }
std::string text(Key key, const Value& values = {}) { return words("LOTTERY", key, values); }

void showBanner(Sheet& sheet) {
    showHours(sheet, lottery().playTimes());
    sheet.holding(ITEMTYPE::ITEM_ACTIVITY, LotteryMod::ticketId, lottery().itemsId());
    sheet.holding(ITEMTYPE::SPECIAL_ITEM, LotteryMod::coinId);
}

std::string whyOver() { return lottery().checkLotteryActivityInProgress() ? "" : words("DAILY_EVENT", "PLAY_OVER"); }

// The first reason that applies is told: the end of the event, then closed hours, then a lack of
// tickets.
std::string whyNoDraw(std::int64_t tickets) {
    if (const std::string over = whyOver(); !over.empty()) return over;
    if (!lottery().isOpenNow()) return text("CLOSED");
    return lottery().getItemActivityCount() < tickets ? text("NO_TICKETS") : "";
}

Action drawButton(int draws) {
    // A price missing from the config counts as 1 ticket a draw; at 2 a draw, ten draws cost 20.
    const std::int64_t tickets = saturated(LotteryMod::getCrossLotteryTicketConsume().number(1) * draws);
    const auto showWon = [](const Value& reply) {
        awardBox({.awards = joined({reply["CoreAwardList"], reply["CommonAwardList"]})});
    };
    return {.label = text(draws == 1 ? "DRAW" : "DRAW_TEN"),
        .run = [=](const Done& done) { lottery().drawLottery(draws, done.after(showWon)); },
        .refusal = whyNoDraw(tickets),
        .cost = Value::list({ITEMTYPE::ITEM_ACTIVITY, LotteryMod::ticketId, tickets})};
}

Row poolRow(const Value& pool) {
    const bool isChosen = isSameId(pool["PoolId"], lottery().getPoolCfg()["PoolId"]);
    Row row{
        .title = itemName(pool["AwardList"][1]), .awards = LotteryMod::getOnePoolMiniAward(pool), .isMarked = isChosen};
    // The chosen pool gets a note in place of the button. The price of a change is asked about
    // only when a pool was chosen before, so the first choice comes without a question.
    if (isChosen) row.note = common("CHOSEN");
    else
        row.actions = {{.label = common("CHOOSE"),
            .run = [pool](const Done& done) { lottery().choosePool(pool, done.thenClose()); },
            .refusal = whyOver(),
            .question = lottery().getPoolCfg()
                            ? text("CHANGE_POOL", {{"{price}", priceText(priceOf(LotteryMod::changePool))}})
                            : ""}};
    return row;
}

void showPool(Sheet& sheet) {
    // Without a chosen pool there are no cells, and the text for an empty sheet stands in for
    // them.
    const Value pool = lottery().getPoolCfg();
    showBanner(sheet);
    const std::string over = whyOver();
    sheet.whenEmpty(over.empty() ? text("NO_POOL") : over);
    sheet.numberedCells(pool["AwardList"].length(), [pool](int position) {
        const Value award = pool["AwardList"][position];
        // The weight is a share of 1: 0.0125 becomes 1.25 percent. Positions count from 1, and the
        // weight has to be that of the same position as the award.
        const double odds = getNumFormPrecision(100 * LotteryMod::calAwardWeight(pool, position), 2);
        return Cell{Icon::item(award), itemName(award), percentConversion(odds)};
    });
    sheet.button(
        boxButton(text("POOLS"), {.show = [](Sheet& pools) { pools.rows(lottery().getPoolCfgList(), poolRow); },
                                     .fetch = [](Done done) { lottery().getPoolCfgFunc(done); }}));
    sheet.button(withPrice({.label = text("BUY_TICKET"),
                               .run = [](const Done& done) { lottery().goldBuyIcon(done); },
                               .style = Action::plain,
                               .refusal = whyTooLate(lottery().playTimes()),
                               .question = text("TICKET_FOR_GOLD")},
        priceOf(LotteryMod::buyTicket)));
    // The ticket button stands without a pool, the draw buttons do not.
    if (pool)
        for (const int draws : {1, 10}) sheet.button(drawButton(draws));
}

Value classifiedTasks() {
    const Value rows = flattened(lottery().sortTaskCfgByTaskType());
    // classifyTask is called for its effect alone, and both callers look at the rows after this
    // pass.
    for (const Value& row : rows.items()) lottery().classifyTask(row);
    return rows;
}

// The server tells of the dots only when the lottery is entered.
void judgeDots() {
    // positionOf counts from 1, so a result above 0 means that a row was found.
    lottery().setAchievementRed(positionOf(lottery().getSortAchievementCfg(), {{"status", 1}}) > 0);
    // With no tasks loaded there is nothing to judge by, and the dot keeps its last state instead
    // of going out.
    if (const Value tasks = classifiedTasks(); tasks.size() > 0)
        lottery().setTaskRed(positionOf(tasks, {{"status", StepState::claimable}}) > 0);
}

// The status of these rows needs claimState to become a StepState, while that of a task in
// lotteryTaskRow is cast to one directly. A claim runs judgeDots too, so that the dot follows.
Row countRow(const Value& row) {
    const Progress draws{lottery().getRoleData("LotteryTimes").integer(), row["LotteryCount"].integer()};
    return taskRow(text("DRAWS"), draws, row["AwardList"], claimState(row["status"]),
        [id = row["StageId"]](const Done& done) { lottery().getLotteryProcessWard(id, done.after(judgeDots)); });
}

Row lotteryTaskRow(const Value& row) {
    const Value type = row["TaskType"], id = row["TaskId"];
    const Progress progress{lottery().getSelfProgressValue(type), row["ProgressValue"].integer()};
    const StepState state = StepState(row["status"].integer());
    Row shown = taskRow(taskName(LotteryMod::getTcCrossLotteryTask(type, id), progress.goal), progress,
        row["AwardList"], state, [=](const Done& done) { lottery().getActiveAward(id, type, done.after(judgeDots)); });
    // A sharing task still ahead gets a button to share in place of the actions from taskRow.
    if (type == LotteryMod::sharing && state == StepState::ahead)
        shown.actions = {{text("SHARE"), [](const Done& done) { lottery().shareResult(done.thenFetch()); }}};
    return shown;
}

void showTasks(Sheet& sheet) {
    showBanner(sheet);
    sheet.rows(lottery().getSortAchievementCfg(), countRow);
    sheet.rows(classifiedTasks(), lotteryTaskRow);
}

Goods goodsOf(const Value& row) {
    Goods goods{
        .awards = row["AwardList"], .price = Value::list({ITEMTYPE::SPECIAL_ITEM, LotteryMod::coinId, row["Price"]})};
    // A limit of 5 with 2 exchanged leaves 3; without a limit above 0, `left` keeps its default.
    if (const std::int64_t limit = row["LimitTimes"].integer(); limit > 0)
        goods.left = limit - lottery().exchangeItemCount(row["ProductId"]);
    return goods;
}

void showGoods(Sheet& sheet) {
    const auto buy = [](const Value& row, std::int64_t count, const Done& done) {
        lottery().buyItem(row["ProductId"], count, done);
    };
    showBanner(sheet);
    showShop(sheet, {lottery().getShopCfgData(), goodsOf, buy});
}

void showRanks(Sheet& sheet) {
    const auto showAwards = [] {
        showRankAwardDialog({.activityCfg = {{lottery().lotteryRankActivityDate(), "lottery"}}});
    };
    showRanking(sheet, {.rows = lottery().getRankList(),
                           .myRank = lottery().getRank(),
                           .myScore = lottery().getScore(),
                           .showAwards = showAwards});
}

bool hasTaskAward() { return lottery().getAchievementRed() || lottery().getTaskRed(); }
bool hasRankAward() { return lottery().lotteryRankActivityDate()["AchieveStatus"] == 1; }

void warnOfTickets(const Callback<>& leave) {
    // `leave` has to be called on both ways out, or the page could not be left: at once when no
    // warning is due, else when the player confirms.
    if (!lottery().showConfirmLeaveBoxOrNot() || lottery().getConfirmLeaveStatus()) return leave();
    question({.text = text("FINISH_WARNING"),
        .confirm = leave,
        .confirmLabel = text("LEAVE"),
        .notAgainToday = [](bool isTicked) { lottery().setConfirmLeaveStatus(isTicked); }});
}

Page lotteryPage() {
    const auto fetch = [](Done done) {
        // enterLotterySecond waits for the reply to enterLottery. The tasks are asked for as well,
        // since their dot has to be judged before their tab is opened, but that request gets no
        // Done, so the page does not wait for it.
        lottery().enterLottery([done](const Value&) {
            lottery().enterLotterySecond(
                done.after([] { lottery().enterActivityTask([](const Value&) { judgeDots(); }); }));
        });
    };
    // The pool tab has no fetch of its own, as the page's fetch covers it. The page is over under
    // the opposite of the condition that shows the entrance.
    return {.title = text("TITLE"),
        .tabs = {{text("POOL"), showPool},
            {common("TASKS"), showTasks, [](Done done) { lottery().enterActivityTask(done.after(judgeDots)); },
                hasTaskAward},
            {common("SHOP"), showGoods, [](Done done) { lottery().enterShop(done); }},
            {common("RANKING"), showRanks, [](Done done) { lottery().getRankInfo(done); }, hasRankAward}},
        .fetch = fetch,
        .refreshOn = {"lottery_daily_close", "update_lottery_choose_pool", "update_lottery_rank_redPoint"},
        .hears = {{"update_lottery_process_award", [](const Value&) { judgeDots(); }}},
        .isOver = [] { return !lottery().checkLotteryActivityExist(); },
        .beforeLeaving = warnOfTickets};
}

const PageName name(dialog, lotteryPage);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"LOTTERY", "TITLE"},
    .glyph = "glyph_wheel",
    .order = 300,
    .scene = dialog,
    .isShown = [] { return lottery().checkLotteryActivityExist(); },
    .block = "CrossLotteryActivity",
    .events = {"ui_update_lottery_btn_visible"}});
const InvitationOf invitation({.name = "lottery",
    .title = [] { return text("TITLE"); },
    .text = [] { return text("INVITATION"); },
    .until = [] { return lottery().getEndTime(); },
    .isDue = [] { return lottery().checkShowJoinBox(); },
    .setShown = [](bool wasShown) { lottery().setShowBoxFlag(wasShown); },
    .accept = [] { sceneManager().goTo(dialog); }});
}

// showRanks takes rows, rank and score from the module; here they come from the reply alone, so
// the box does not need the page.
void lotteryDialog::createCrossLotteryLeaderboard(const Value& reply) {
    rankingBox({}, {.rows = reply["RankList"], .myRank = reply["Rank"], .myScore = reply["Score"]});
}
