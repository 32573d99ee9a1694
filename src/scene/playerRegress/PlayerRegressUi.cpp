/*
 * Builds the page for returning players, with tabs for signing in, tasks, a wish and gifts, and
 * registers its scene, its entrance and its invitation. The page first fetches through
 * enterPlayerRegress; after that the tabs read the regress modules each time they are drawn and
 * keep no copy of their own. Buttons send requests through the same modules and pass on a Done
 * that takes the reply. Page, entrance and several buttons depend on getPlayerRegressEndFlag,
 * which is true while the event still runs.
 */
#include "scene/playerRegress/PlayerRegressUi.h"

#include "modules/festivals/playerRegress/PlayerRegressGiftMod.h"
#include "modules/festivals/playerRegress/PlayerRegressMod.h"
#include "modules/festivals/playerRegress/PlayerRegressTaskMod.h"
#include "modules/festivals/playerRegress/PlayerRegressWishMod.h"
#include "scene/SceneManager.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/Invitation.h"
#include "scene/store/buyButton.h"
#include "value/lists.h"

using namespace page;

void playerRegressUi::createPlayerRegressLimitIconEffect() { Module::toast("PLAYER_REGRESS", "NEW_GIFT"); }

namespace {
using Status = PlayerRegressWishMod::Status;
constexpr const char* regressScene = "scene.playerRegress.playerRegressScene";
constexpr const char *cashGiftKind = "10", *limitGiftKind = "11";

std::string text(Key key, const Value& values = {}) { return words("PLAYER_REGRESS", key, values); }
std::string dayName(int day) { return text("DAY", {{"{num}", day}}); }
// Looks the field up at each call, so a button that uses it later sees the data of that moment.
Value stored(Key name) { return playerRegressMod().getPlayerRegressData()[name]; }
Value own() { return playerRegressMod().getRoleRecord(); }

void showBanner(Sheet& sheet) { sheet.countdown(common("ENDS_IN"), playerRegressMod().getPlayerRegressEndTime()); }

// Wraps a Done so that the module's reply is shown as a box of awards; the sign-in, login and wish
// claims go through here.
Done thenShowAwards(const Done& done) {
    return done.after([](const Value& awards) { awardBox({.awards = awards}); });
}

// Welcome

bool hasLoginAward() { return playerRegressMod().getPlayerRegressInitAwardStatus() != 2; }

// At most one day can be claimed at a time, the one the module names. If it names 3, day 3 gets a
// claim and the other unclaimed days are not ready.
Row signRow(int day) {
    const bool isClaimed = playerRegressMod().getPlayerRegressSignStatus(day) == PlayerRegressMod::SignDay::claimed;
    return taskRow(dayName(day), {}, playerRegressMod().getPlayerRegressSignData(day),
        claimState(isClaimed, playerRegressMod().getPlayerRegressCanclickSign() == day),
        [day](const Done& done) { playerRegressMod().getPlayerRegressSignAward(day, thenShowAwards(done)); });
}

void showWelcome(Sheet& sheet) {
    showBanner(sheet);
    sheet.status(text("DAYS_AWAY"), amount(playerRegressMod().getPlayerRegressOfflineDay()));
    // The login award has no condition to meet, hence the constant true: it is either claimed or
    // ready.
    sheet.row(taskRow(text("LOGIN_AWARD"), {}, stored("PlayerRegressCfg")["InitAwardList"],
        claimState(!hasLoginAward(), true),
        [](const Done& done) { playerRegressMod().getPlayerRegressLoginAward(thenShowAwards(done)); }));
    sheet.numberedRows(playerRegressMod().getPlayerRegressSignCfg().length(), signRow);
}

// Tasks

Deed claimOf(const Value& task) {
    // The deed runs long after the row was drawn, so it carries copies of the two fields it needs
    // and not a reference to the task.
    const Value id = task["TaskId"], day = task["DayNum"];
    return [=](const Done& done) { playerRegressTaskMod().getPlayerRegressTaskAward(id, day, done); };
}

// Turns a task into a row: the goal from TaskValue serves both the name and the progress, and the
// status decides between claimed, claimable and unfinished.
Row dayTaskRow(const Value& task) {
    const Progress progress{playerRegressTaskMod().getPlayerRegressTaskCompleteNum(task), task["TaskValue"].integer()};
    const StepState state =
        claimState(task["status"] == PlayerRegressTaskMod::claimed, task["status"] == PlayerRegressTaskMod::claimable);
    return taskRow(taskName(task, progress.goal), progress, task["AwardList"], state, claimOf(task));
}

void showTasks(Sheet& sheet) {
    const PlayerRegressTaskMod& tasks = playerRegressTaskMod();
    const std::int64_t today = playerRegressMod().getPlayerRegressTriggerStartTimePassDay();
    showBanner(sheet);
    // Days open one by one up to today, but never beyond the length of the event: on day 3 the
    // days 1 to 3 are listed, before day 1 none. The type of min is spelled out because its
    // arguments differ in type.
    for (int day = 1; day <= std::min<std::int64_t>(today, PlayerRegressMod::days); day++) {
        const Value normal = tasks.getPlayerRegressTaskCfg(false, day),
                    special = tasks.getPlayerRegressTaskCfg(true, day);
        // A day without tasks of either kind gets no heading.
        if (normal.size() > 0 || special.size() > 0) sheet.heading(dayName(day));
        sheet.rows(PlayerRegressTaskMod::sortRegressDataList(normal), dayTaskRow);
        // The ordinary tasks are already listed here; only the row for the whole day is skipped.
        if (special.size() == 0) continue;
        // Progress of the extra award for the whole day. Unlike the ordinary tasks, the special
        // one is handed on as a single record, whose id and day claimOf reads.
        const auto [claimed, total] = tasks.getPlayerRegressSpecialTaskProgress(day);
        sheet.row(taskRow(text("WHOLE_DAY", {{"{num}", day}}), {claimed, total},
            tasks.getPlayerRegressSpecialTaskAwardCfg(day),
            claimState(Value(tasks.getPlayerRegressSpecialTaskAwardStatus(special, day))), claimOf(special)));
    }
}

// Wish

Cell wishCell(const Value& position) {
    const Value award = playerRegressWishMod().getPlayerRegressWishPool()[position];
    return {.icon = Icon::item(award),
        .label = itemName(award),
        .isMarked = playerRegressWishMod().getPlayerRegressWishCheckFlag(int(position.integer()))};
}

// Lists the positions from 1, as the pool is indexed: a pool of three awards gives 1, 2, 3, an
// empty one gives an empty list.
Value wishPositions() {
    const Value positions = Value::table();
    for (int at = 1; at <= playerRegressWishMod().getPlayerRegressWishPool().size(); at++) positions.push(at);
    return positions;
}

// How many awards a wish takes, bounded by the size of the pool. For an empty pool the upper bound
// is raised from 0 to 1, so that the range does not turn upside down.
int wishSize() {
    return playerRegressWishMod().getPlayerRegressWishSelectNum().within(1, std::max(wishPositions().size(), 1));
}

// Least and most are equal, so exactly wishSize awards must be picked.
void makeWish(const Done& done) {
    const Picking picking{
        .title = text("MAKE_WISH"), .among = wishPositions(), .least = wishSize(), .most = wishSize()};
    pickSeveral(picking, wishCell, [done](const Value& positions) {
        // The request takes no positions, only the Done. The choice travels through the module's
        // own list, which must be reset first, then filled, and only then sent.
        playerRegressWishMod().initPlayerRegressWishList();
        for (const Value& at : positions.items()) playerRegressWishMod().addPlayerRegressWishList(int(at.integer()), 1);
        playerRegressWishMod().getPlayerRegressWish(done);
    });
}

void showWish(Sheet& sheet) {
    const bool isOffered = playerRegressWishMod().getPlayerRegressWishShowFlag();
    const std::int64_t status = own()["WishStatus"].integer();
    // While a wish matures, its own countdown takes the place of the one to the end of the event.
    if (status == Status::maturing) sheet.countdown(text("COMES_TRUE_IN"), own()["WishFinishTime"]);
    else showBanner(sheet);
    sheet.paragraph(text(status == Status::claimed ? "WISH_GRANTED" : "WISH_TIP", {{"{num}", wishSize()}}));
    sheet.cells(wishPositions(), wishCell);
    // A wish goes from not begun to maturing, ready and claimed. Only the first state offers
    // making one; the next two show the claim, refused until ready; a claimed wish has no button.
    // Being too late blocks a new wish, not the claim of one already made.
    if (status == Status::notBegun)
        sheet.button({.label = text("MAKE_WISH"), .run = makeWish, .refusal = isOffered ? "" : text("TOO_LATE")});
    else if (status != Status::claimed)
        sheet.button({.label = common("CLAIM"),
            .run = [](const Done& done) { playerRegressWishMod().getPlayerRegressWishAward(thenShowAwards(done)); },
            .refusal = status == Status::ready ? "" : text("NOT_YET"),
            .hasDot = true});
}

// Gifts

Row goldGiftRow(const Value& gift) {
    // The gold gift is bought first and pays gold back later. Before the purchase the row offers
    // buying, afterwards the rebate, which is refused until it is due; once claimed the row is
    // done.
    const bool isReady = playerRegressWishMod().getPlayerRegressGoldGiftRed();
    const std::int64_t status = own()["GoldGiftStatus"].integer();
    // An empty refusal allows the action. The timeout flag is true as long as buying is still
    // possible, contrary to what its name suggests.
    const Action buy =
        withPrice({.label = common("BUY"),
                      .run = [](const Done& done) { playerRegressWishMod().getPlayerRegressBuyGoldGift(done); },
                      .style = Action::danger,
                      .refusal = playerRegressWishMod().getPlayerRegressTimeoutFlag() ? "" : text("TOO_LATE"),
                      .question = text("BUY_QUESTION")},
            goldPrice(gift["NeedGold"]));
    const Action rebate{.label = text("REBATE"),
        .run = [](const Done& done) { playerRegressWishMod().getPlayerRegressRebateGold(done); },
        .refusal = isReady ? "" : text("NOT_YET")};
    return {.title = text("GOLD_GIFT"),
        .detail = status == Status::maturing ? text("REBATE_IN", {{"{time}", timeLeft(own()["GoldGiftFinishTime"])}})
                                             : text("GOLD_GIFT_TIP"),
        .awards = gift["AwardList"],
        .actions = {status == Status::notBegun ? buy : rebate},
        .isDone = status == Status::claimed};
}

// Builds the row of a gift sold through the store. The caller gives functions and not values for
// the record, the offer and the number left, so that the buy button can ask again at the moment of
// buying.
Row saleRow(const std::function<Value()>& now, const char* kind, const std::vector<const char*>& ids,
    store::Rule isOnOffer, const std::function<std::int64_t()>& left) {
    const Value gift = now();
    const std::string name = gift["Name"].text(words("CASH_GIFT", "PACK"));
    // Amount and details are read from the record as it is now, the details in the order of ids:
    // GiftId and then Version for a limited gift. The name stays the one shown in the row.
    const auto product = [=] {
        Product sold{kind, now()["Amount"], {}, name};
        for (const char* id : ids) sold.details.push_back(now()[id]);
        return sold;
    };
    return {.title = name,
        .detail = store::leftText(left()),
        .awards = gift["AwardList"],
        .actions = {store::buyButton({product, std::move(isOnOffer), left})}};
}

Row cashGiftRow(const Value& gift) {
    // A gift without LimitCount can be bought once. With a limit of 3 and one purchase, 2 are
    // left.
    const auto left = [id = gift["GiftId"], limit = gift["LimitCount"].integer(1)] {
        return limit - playerRegressGiftMod().getPlayerRegressCashBuyTimes(id).integer();
    };
    // Finds the gift by its id at each call, since the stored list may have been replaced after
    // the row was drawn.
    const auto now = [id = gift["GiftId"]] { return findRecord(stored("CashGiftCfg"), {{"GiftId", id}}); };
    return saleRow(
        now, cashGiftKind, {"GiftId"}, [] { return playerRegressMod().getPlayerRegressEndFlag(); }, left);
}

// Here own is the player's record of one limited gift and hides the function of that name. It
// supplies the id and the expiry, while name, price and awards come from the configuration found
// by that id.
Row limitGiftRow(const Value& own) {
    const PlayerRegressGiftMod& gifts = playerRegressGiftMod();
    const Value id = own["GiftId"];
    Row row = saleRow([id] { return playerRegressGiftMod().getPlayerRegressLimitGiftCfg(id); }, limitGiftKind,
        {"GiftId", "Version"}, [id] { return playerRegressGiftMod().getPlayerRegressLimitGiftEndFlag(id); },
        [id] { return playerRegressGiftMod().getPlayerRegressRoleLimitGifLetfTimes(id); });
    // Each limited gift runs out at its own time, which is separate from the end of the event in
    // the banner.
    row.note = timeLeft(gifts.getPlayerRegressLimitGiftEndTime(own["ExpireTime"]));
    return row;
}

void showGifts(Sheet& sheet) {
    showBanner(sheet);
    // The gold gift has a row only if the module returns one.
    if (const Value gift = playerRegressWishMod().getPlayerRegressPlayerRegressGoldGift()) sheet.row(goldGiftRow(gift));
    sheet.rows(playerRegressGiftMod().getPlayerRegressSortRoleLimitGift(), limitGiftRow);
    sheet.rows(stored("CashGiftCfg"), cashGiftRow);
}

// Stands where a tab has its fetch, but asks the server for nothing: opening the tab clears the
// flag for new gifts and with it that part of the dot. It must still call done, as a fetch would.
void noteGiftsSeen(const Done& done) {
    playerRegressGiftMod().setPlayerRegressNewLimitFlag(false);
    done();
}

Page regressPage() {
    return {.title = text("ENTRANCE"),
        .tabs = {{text("SIGN_IN"), showWelcome, {},
                     [] { return hasLoginAward() || playerRegressMod().getPlayerRegressSignRed(); }},
            {common("TASKS"), showTasks, {}, [] { return playerRegressTaskMod().getPlayerRegressTaskRed(); }},
            {text("WISH"), showWish, {},
                [] {
                    // Both are required, so the dot goes out when wishes are no longer offered.
                    return playerRegressWishMod().getPlayerRegressWishShowFlag() &&
                           playerRegressWishMod().getPlayerRegressWishRed();
                }},
            {text("GIFTS"), showGifts, noteGiftsSeen,
                [] {
                    // Either reason is enough: a rebate that is ready or a limited gift not yet
                    // seen.
                    return playerRegressWishMod().getPlayerRegressGoldGiftRed() ||
                           playerRegressGiftMod().getPlayerRegressNewLimitFlag();
                }}},
        .fetch = [](const Done& done) { playerRegressMod().enterPlayerRegress(done); },
        .refreshOn = {"recharge_success"},
        .isOver = [] { return !playerRegressMod().getPlayerRegressEndFlag(); }};
}

// These objects register themselves when they are constructed, before main runs, so they need no
// caller.
const PageName name(regressScene, regressPage);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"PLAYER_REGRESS", "ENTRANCE"},
    .glyph = "glyph_return",
    .order = 302,
    .scene = regressScene,
    .isShown = [] { return playerRegressMod().getPlayerRegressEndFlag(); },
    .hasRedDot = [] { return playerRegressMod().getPlayerRegressRedFlag(); },
    .events = {"ui_update_player_regress_btn_point"}});
// Title and text are functions, so the words are looked up when the invitation is shown and not
// during static construction.
const InvitationOf invitation({.name = "return",
    .title = [] { return text("ENTRANCE"); },
    .text = [] { return text("INVITATION"); },
    .until = [] { return Value(playerRegressMod().getPlayerRegressEndTime()); },
    .isDue = [] { return playerRegressMod().checkShowPlayerRegressJoinBox(); },
    .setShown = [](bool wasShown) { playerRegressMod().setPlayerRegressShowBoxFlag(wasShown); },
    .accept = [] { sceneManager().goTo(regressScene); }});
}
