/*
 * Sets up the monthly pass: a page with levels, tasks and renewals, and its entrance on the map.
 * The levels tab sells each track once, while the renewals tab sells tracks already owned again
 * and hands out the awards for that. Both build their product in the same way, so a track has one
 * price and name wherever it is bought.
 */
#include "enum/PRODUCTID_CFG.h"
#include "enum/envset.h"
#include "modules/store/monthlyPass/MonthlyPassMod.h"
#include "modules/store/recharge/CashMod.h"
#include "scene/monthlyPass/passTabs.h"
#include "scene/page/boxes.h"
#include "scene/placeMap/Entrance.h"
#include "scene/store/buyButton.h"

using namespace page;
using monthlyPass::text;

namespace {
namespace buyLevel = envset::MONTHLY_PASS_BUY_LV_CFG;
constexpr const char* passScene = "scene.monthlyPass.monthlyPassScene";

std::string trackName(int buyLv) { return monthlyPass::trackName(monthlyPassMod(), buyLv); }

// The unlock id both finds the amount and goes into the product's details, so the price shown and
// the thing ordered belong together. Any level other than `HIGH` is treated as the normal one.
Product productOf(int buyLv) {
    const int unlockId = buyLv == buyLevel::HIGH ? 23 : 22;
    return {.kind = PRODUCTID_CFG::PASS_CHASH,
        .amount = cashMod().getUnlockRechargeCfg(unlockId)["Amount"],
        .details = {unlockId},
        .name = text("TITLE") + ", " + trackName(buyLv),
        .event = monthlyPassMod().getActivityData()["ActivityNo"]};
}

bool isRunning() { return monthlyPassMod().getVisibleCondition(); }

// Owning this track ends its offer; the other track is not affected.
Action offerOf(int buyLv) {
    return store::buyButton({.product = [buyLv] { return productOf(buyLv); },
        .isOnOffer = isRunning,
        .left = store::onceUnless([buyLv] { return monthlyPassMod().owns(buyLv); }),
        .label = trackName(buyLv)});
}

// The buy button gets no limit here, unlike the one in `offerOf`, because the row is for a track
// that is already owned.
Row renewalRow(int buyLv) {
    // Awards are claimed in order, and the count is read when the button is pressed. With 2
    // claimed so far, the request asks for number 3.
    const auto claim = [buyLv](const Done& done) {
        const std::int64_t claimed = monthlyPassMod().getRoleData()["RepeatAwardStat"][buyLv].integer();
        monthlyPassMod().getRepeatBuyAward(buyLv, claimed + 1, withAwardBox(done));
    };
    // Taken while the row is built, so the claim button changes when the sheet is drawn again.
    const bool canClaim = monthlyPassMod().judgeRepeatAward(buyLv) == MonthlyPassMod::RepeatAward::claimable;
    return {.title = trackName(buyLv),
        .detail = text("RENEWAL"),
        .actions = {store::buyButton({[buyLv] { return productOf(buyLv); }, isRunning}), claimButton(claim, canClaim)}};
}

// Rows appear for owned tracks alone. A player who owns neither gets no row, and the text for an
// empty sheet stands in their place.
void showRenewals(Sheet& sheet) {
    sheet.countdown(common("ENDS_IN"), monthlyPassMod().getActivityData()["EndTime"]);
    sheet.whenEmpty(text("NO_RENEWALS"));
    for (const int buyLv : {buyLevel::NORMAL, buyLevel::HIGH})
        if (monthlyPassMod().owns(buyLv)) sheet.row(renewalRow(buyLv));
}

// The renewals tab has no fetch of its own and relies on the page's, which brings the data for all
// three tabs.
Page passPage() {
    MonthlyPassMod& pass = monthlyPassMod();
    return {.title = text("TITLE"),
        .tabs = {monthlyPass::levelTab(pass, offerOf, text("PRIVILEGE")), monthlyPass::taskTab(pass, "TASK"),
            {.label = text("RENEWALS"),
                .show = showRenewals,
                .hasDot = [] { return monthlyPassMod().getRedPointStatus("REPURCHASE"); }}},
        .fetch = [](const Done& done) { monthlyPassMod().enterMainDialog(done); },
        .refreshOn = {"monthly_pass_recharge_success"},
        .closeOn = {"monthly_pass_out_side_close"},
        .isOver = [] { return !monthlyPassMod().getVisibleCondition(); },
        .closed = [] { monthlyPassMod().setMainViewBtnRed(); }};
}

const PageName name(passScene, passPage);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"MONTHLY_PASS", "TITLE"},
    .glyph = "glyph_moon",
    .order = 200,
    .scene = passScene,
    .isShown = [] { return monthlyPassMod().getVisibleCondition(); },
    .hasRedDot = [] { return monthlyPassMod().getRedPointStatus("Cross_set"); },
    .events = {"ui_update_monthly_pass_btn_visible", "ui_update_monthly_pass_btn_point"}});
}
