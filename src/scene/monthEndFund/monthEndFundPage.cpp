// A tab for each month-end fund: its sub-funds until one is bought, and from then on that one's days.
#include "modules/store/monthEndFund/MonthEndFundMod.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/store/buyButton.h"
#include "tools/lists.h"

using namespace page;

namespace {
constexpr const char* fundScene = "scene.monthEndFund.monthEndFundScene";
// A day with any other status can be neither claimed now nor counted as claimed.
constexpr int claimable = 1, claimed = 2;    // of `AwardStatus`

std::string text(Key key, const Value& values = {}) { return words("MONTH_END_FUND", key, values); }

// A purchase changes which end counts: the buyer's own `RoleEndTime` then replaces the `EndTime`
// of the sale, so a bought fund can outlast the sale.
Value endOf(const Value& activity) { return activity[activity["IsPurchase"] ? "RoleEndTime" : "EndTime"]; }
// A fund without an end time stays on offer, while an empty activity is not offered at all. That
// lets callers pass the result of a lookup that found nothing.
bool isOffered(const Value& activity) { return activity && !(endOf(activity) && hasPassed(endOf(activity))); }

// Ids are compared as text, so "10" comes before "9". The order is the same at each call, whatever
// order the module gives.
Value offeredFunds() {
    const Value funds = filter(monthEndFundMod().getMonthEndFundActivityData(), isOffered);
    sortBy(funds, [](const Value& fund) { return fund["ActivityId"].text(); });
    return funds;
}

// A row for one sub-fund, with the awards of all its days summed up. There may be no
// recommendation, so that is checked before its fund is compared.
Row subFundRow(const Value& id, const Value& fund) {
    const auto recommended = monthEndFundMod().getRecommendFundData(id);
    const bool isRecommended = recommended && recommended->fund == fund;
    const std::string name = fund["Name"].text(text("ENTRANCE"));
    const Value days = fund["DailyAwardList"];
    // The amount is looked up when the product is asked for. The closure keeps just the ids and
    // the name, not the fund's data as it was when drawn.
    const auto product = [id, fundId = fund["FundId"], name] {
        const Value now = monthEndFundMod().getBuySubMonthEndFundActivityData(id, fundId);
        return Product{MonthEndFundMod::productKind, now["Amount"], {id, fundId}, name};
    };
    // Whether the button is still open depends on the purchase of the whole activity and not of
    // this sub-fund. Buying one therefore closes the offers of its siblings too.
    return {.title = name,
        .detail = text("IN_ALL", {{"{num}", days.size()}}),
        .note = isRecommended ? text("RECOMMENDED") : "",
        .awards = summedAwards(flattened(days)),
        .actions = {store::buyButton({.product = product,
            .isOnOffer = [id] { return isOffered(monthEndFundMod().getMonthEndFundActivityData(id)); },
            .left = store::onceUnless(
                [id] { return bool(monthEndFundMod().getMonthEndFundActivityData(id)["IsPurchase"]); }),
            .rivals = monthEndFundMod().getAllRechargePayStr(id)})},
        .isMarked = isRecommended};
}

// The red point is worked out from all the days after the reply. If days 2 and 3 were claimable
// and 2 is claimed, it stays on for day 3.
void claim(const Value& id, int day, const Done& done) {
    monthEndFundMod().takeMonthEndFundDailyAward(id, day, done.after([id] {
        const Value states = monthEndFundMod().getRoleMonthEndFundData(id)["AwardStatus"];
        monthEndFundMod().updateMonthEndFundRedPoint(id, containsId(states, claimable));
    }));
}

// Before the purchase the sheet lists the sub-funds and returns there; after it, the days of the
// bought one follow. The countdown's label and its end both turn on `IsPurchase`, so they change
// together.
void showFund(Sheet& sheet, const Value& id) {
    const MonthEndFundMod& funds = monthEndFundMod();
    const Value activity = funds.getMonthEndFundActivityData(id), record = funds.getRoleMonthEndFundData(id);
    sheet.countdown(common(activity["IsPurchase"] ? "AWARDS_END_IN" : "ENDS_IN"), endOf(activity));
    if (!activity["IsPurchase"]) {
        sheet.paragraph(text("ONLY_ONE"));
        return sheet.rows(
            funds.getSubMonthEndFundActivityList(id), [id](const Value& fund) { return subFundRow(id, fund); });
    }
    const Value days = funds.getBuySubMonthEndFundActivityData(id, record["FundId"])["DailyAwardList"];
    // The longer of the two lists sets the number of rows, so that neither is cut short: 30 days
    // of awards with 12 statuses give 30 rows. Days count from 1 and are passed to the claim as
    // they are.
    sheet.numberedRows(std::max(days.length(), record["AwardStatus"].length()), [=](int day) {
        const Value status = record["AwardStatus"][day];
        const StepState state = claimState(status == claimed, status == claimable);
        return taskRow(
            text("DAY", {{"{num}", day}}), {}, days[day], state, [=](const Done& done) { claim(id, day, done); });
    });
}

// The label is taken once, but everything else keeps the id and looks the fund up again. A fund
// that ends while the page is open is thus hidden by `isShown`.
Tab fundTab(const Value& activity) {
    const Value id = activity["ActivityId"];
    return {.label = activity["Name"].text(text("ENTRANCE")),
        .show = [id](Sheet& sheet) { showFund(sheet, id); },
        .fetch = [id](const Done& done) { monthEndFundMod().enterMonthEndFundDialog(id, done); },
        .hasDot = [id] { return monthEndFundMod().getMonthEndFundRedPoint(id); },
        .isShown = [id] { return isOffered(monthEndFundMod().getMonthEndFundActivityData(id)); }};
}

// The set of tabs is fixed when the page is made. Funds that run out later hide their tabs, and
// the page is over once none is on offer.
Page fundPage() {
    const auto isOver = [] { return offeredFunds().size() == 0; };
    Page page{.title = text("ENTRANCE"), .refreshOn = {"update_and_sort_month_end_fund_btn"}, .isOver = isOver};
    for (const Value& activity : offeredFunds().items()) page.tabs.push_back(fundTab(activity));
    return page;
}

// Asks the offered funds alone, so a red point left on an ended fund does not light the entrance.
bool isRed() {
    for (const Value& activity : offeredFunds().items())
        if (monthEndFundMod().getMonthEndFundRedPoint(activity["ActivityId"])) return true;
    return false;
}

const PageName name(fundScene, fundPage);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"MONTH_END_FUND", "ENTRANCE"},
    .glyph = "glyph_coins",
    .order = 200,
    .scene = fundScene,
    .isShown = [] { return offeredFunds().size() > 0; },
    .hasRedDot = isRed,
    .events = {"update_and_sort_month_end_fund_btn"}});
}
