/*
 * Builds the anniversary event's page, with tabs for tasks, gifts and exchanges, and puts it in
 * place together with its entrance and invitation. None of the event's state is kept here: rows
 * and tabs read it from celebrationMod() when they are drawn, and purchases and claims go back to
 * the same module along with the `done` they were given. The event has a running stage and then an
 * award stage, and isRunning() tells the two apart.
 */
#include "scene/celebration/CelebrationUi.h"

#include "enum/ITEMTYPE.h"
#include "modules/festivals/celebration/CelebrationMod.h"
#include "scene/SceneManager.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/Invitation.h"
#include "scene/store/buyButton.h"

#include <algorithm>

using namespace page;

namespace {
using Exchange = CelebrationMod::Exchange;
constexpr const char *celebrationScene = "scene.celebration.celebrationScene", *giftKind = "15";

std::string text(Key key) { return words("CELEBRATION", key); }
Value own() { return celebrationMod().getRoleData(); }
// In the award stage this is false although the event still exists. The page stays open then,
// since its isOver asks for existence alone, and the banner counts down to AwardEndTime instead of
// EndTime.
bool isRunning() {
    return celebrationMod().checkCelebrationActivityExist() && !celebrationMod().checkCelebrationInAward();
}

void showBanner(Sheet& sheet) {
    const auto [plain, advanced] = celebrationMod().getCelebrationItem();
    sheet.countdown(common(isRunning() ? "ENDS_IN" : "AWARDS_END_IN"),
        celebrationMod().getActivityCfg()[isRunning() ? "EndTime" : "AwardEndTime"]);
    // A coin that is not set is skipped, so no empty holding appears.
    for (const Value& coin : {plain, advanced})
        if (coin) sheet.holding(ITEMTYPE::ITEM_ACTIVITY, coin, celebrationMod().itemsId());
}

// Shows a whole chain of tasks as one row, that of the first task not yet claimed. The list counts
// from 1, and the type of its first entry stands for the entire chain.
Row chainRow(const Value& tasks) {
    const Value type = tasks[1]["TaskType"];
    const int claimed = own()["TaskAwardStat"][type].size();
    // With 2 of 5 awards claimed this is task 3. With all 5 claimed, min(6, 5) keeps it at the
    // last task, so a finished chain still has a row to show.
    const Value task = celebrationMod().getDetailTaskData(type, std::min(claimed + 1, tasks.size()));
    // Progress is recorded by type and not by task, so one count is measured against each goal of
    // the chain in turn.
    const Progress progress{own()["TaskProgressRecord"][type].integer(), task["ProgressValue"].integer()};
    // The first argument of claimState says that nothing is left to claim, the second that the
    // task shown can be claimed. The bare `task` keeps a missing one from counting as reached.
    return taskRow(taskName(celebrationMod().getDetailTaskDesc(type), progress.goal), progress, task["AwardList"],
        claimState(claimed >= tasks.size(), task && progress.reached >= progress.goal),
        [type, id = task["TaskId"]](const Done& done) { celebrationMod().getActiveTaskAward(type, id, done); });
}

void showTasks(Sheet& sheet) {
    showBanner(sheet);
    for (const Value& tasks : celebrationMod().getActiveTaskList().items()) sheet.row(chainRow(tasks));
}

// A gift with no amount of money is free and gets a row to claim instead of a button to buy.
// `isFreeOneWaiting` is one answer for the whole list, the same that lights the tab's dot.
Row giftRow(const Value& gift, bool isFreeOneWaiting) {
    const Value id = gift["GiftId"];
    const std::string name = gift["Name"].text(words("CASH_GIFT", "PACK"));
    if (gift["Amount"].number() <= 0)
        return taskRow(name, {}, gift["AwardList"], claimState(!isFreeOneWaiting, true),
            [id](const Done& done) { celebrationMod().getLimitGiftAward(id, withAwardBox(done)); });
    // The limit is fixed when the row is built, but the purchases are read on each call, so the
    // button notices one made since. A limit of 3 with 1 purchase leaves 2; without a
    // PurchaseLimit the gift can be bought once.
    const auto left = [id, limit = gift["PurchaseLimit"].integer(1)] {
        return limit - own()["PayRecord"][id].integer();
    };
    const auto product = [id, name, price = gift["Amount"]] {
        return Product{giftKind, price, {celebrationMod().eventId(), id}, name};
    };
    return {.title = name,
        .detail = store::leftText(left()),
        .awards = gift["AwardList"],
        .actions = {store::buyButton({product, isRunning, left})}};
}

// Gifts are on offer only until the award stage.
Tab giftTab(const char* label, const char* list, bool (CelebrationMod::*isWaiting)() const) {
    // Holding the method instead of its result lets the dot and the free gift's state be asked
    // anew on each call.
    const auto hasDot = [isWaiting] { return (celebrationMod().*isWaiting)(); };
    const auto show = [list, hasDot](Sheet& sheet) {
        showBanner(sheet);
        sheet.rows(
            celebrationMod().getActivityData()[list], [hasDot](const Value& gift) { return giftRow(gift, hasDot()); });
    };
    return {.label = text(label), .show = show, .hasDot = hasDot, .isShown = isRunning};
}

// Serves both shops: `exchange` picks the coin that pays, the list of goods and the red flag.
Tab exchangeTab(Exchange exchange) {
    const bool isLuxury = exchange == Exchange::luxury;
    const auto goodsOf = [isLuxury](const Value& product) {
        const auto [plain, advanced] = celebrationMod().getCelebrationItem();
        return Goods{.awards = product["AwardList"],
            .price = Value::list({ITEMTYPE::ITEM_ACTIVITY, isLuxury ? advanced : plain, product["Price"]}),
            .left = celebrationMod().getRemainExchangeNum(product)};
    };
    const auto buy = [](const Value& product, std::int64_t count, const Done& done) {
        celebrationMod().celebrationExchangeAward(product["ProductId"], count, done);
    };
    const auto show = [=](Sheet& sheet) {
        showBanner(sheet);
        showShop(sheet, {celebrationMod().getActivityData()[isLuxury ? "LuxuryList" : "SuperValueList"], goodsOf, buy,
                            celebrationMod().itemsId()});
    };
    // Stands in the place of the tab's fetch, so visiting the tab puts out its red flag. Nothing
    // is requested, hence `done` has to be called here.
    const auto noteSeen = [exchange](const Done& done) {
        celebrationMod().setLoginRedStatus(exchange, false);
        done();
    };
    // The list of red flags is indexed one below the value of `exchange`.
    return {text(isLuxury ? "LUXURY" : "SUPER_VALUE"), show, noteSeen,
        [exchange] { return celebrationMod().getRedList()[exchange - 1]; }};
}

// In the award stage the two gift tabs go, while the tasks and both exchanges stay until the event
// no longer exists.
Page celebrationPage() {
    return {.title = text("TITLE"),
        .tabs = {{common("TASKS"), showTasks, {}, [] { return celebrationMod().getActiveTaskRed(); }},
            giftTab("DAILY_GIFTS", "DailyGift", &CelebrationMod::getDailyGiftRed),
            giftTab("EVENT_GIFTS", "ActivityGift", &CelebrationMod::getActivityGiftRed),
            exchangeTab(Exchange::superValue), exchangeTab(Exchange::luxury)},
        .fetch = [](const Done& done) { celebrationMod().enterCelebrationDialog(done); },
        .refreshOn = {"update_celebration_coin_num", "celebration_success_recharge"},
        .isOver = [] { return !celebrationMod().checkCelebrationActivityExist(); }};
}

// Nothing refers to these three constants. Their construction at program start does the work, and
// all share the scene's name, by which the entrance and the invitation find the page.
const PageName name(celebrationScene, celebrationPage);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"CELEBRATION", "TITLE"},
    .glyph = "glyph_firework",
    .order = 303,
    .scene = celebrationScene,
    .isShown = [] { return celebrationMod().checkCelebrationActivityExist(); },
    .block = "Anniversary",
    .events = {"ui_update_celebration_btn_show", "ui_update_celebration_btn_point"}});
const InvitationOf invitation({.name = "anniversary",
    .title = [] { return text("TITLE"); },
    .text = [] { return text("INVITATION"); },
    .until = [] { return celebrationMod().getActivityCfg()["EndTime"]; },
    .isDue = [] { return celebrationMod().checkCelebrationPosterFlag(); },
    .setShown = [](bool wasShown) { celebrationMod().setCelebrationPosterFlag(wasShown); },
    .accept = [] { sceneManager().goTo(celebrationScene); }});
}

// Sets the same flag as the invitation's setShown, before the notice appears.
void createCelebrationCardPoster() {
    celebrationMod().setCelebrationPosterFlag(true);
    notice({.title = text("TITLE"), .text = text("CARD")});
}
