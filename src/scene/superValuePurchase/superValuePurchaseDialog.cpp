// The days of the super-value purchase, with its daily and its final award.
#include "modules/store/superValuePurchase/SuperValuePurchaseMod.h"
#include "scene/page/boxes.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/store/buyButton.h"

using namespace page;

namespace {
constexpr const char* purchaseScene = "scene.mainUi.superValuePurchaseDialog";

std::string text(Key key, const Value& values = {}) { return words("SHOP", key, values); }

// Serves all three kinds of award. The id is the day for a cumulative award and stays 1 for the
// daily and the final one.
Row awardRow(const std::string& title, const Value& awards, const Value& status, SuperValuePurchaseMod::AwardType type,
    int id = 1) {
    // Status 1 can be claimed, 0 is still ahead, and any other number counts as done.
    const StepState state = status == 1             ? StepState::claimable
                            : status.integer() == 0 ? StepState::ahead
                                                    : StepState::done;
    return taskRow(title, {}, awards, state,
        [=](const Done& done) { superValuePurchaseMod().getPurchaseAward(type, id, withAwardBox(done)); });
}

void showDays(Sheet& sheet) {
    using enum SuperValuePurchaseMod::AwardType;
    // The activity holds the amounts and the awards, the role's record the status of each. Both
    // index the cumulative awards by the same day.
    const SuperValuePurchaseMod& purchase = superValuePurchaseMod();
    const Value activity = purchase.getActivityData(), record = purchase.getRoleRecord();
    sheet.countdown(common("ENDS_IN"), purchase.getActivityCfg()["EndTime"]);
    sheet.status(
        text("RECHARGED_TODAY"), amount(purchase.getRechargeOfToday()) + "/" + amount(activity["CumulateAmount"]));
    sheet.row(awardRow(text("DAILY_AWARD"), activity["DailyAwardList"], record["DailyAwardStatus"], daily));
    // Days count from 1. The day to be marked is asked for once, when the function for the rows is
    // made, and not again for each row.
    sheet.numberedRows(
        activity["CumulateAwardList"].length(), [=, next = purchase.checkUnlockPageToRecharge()](int day) {
            Row row = awardRow(text("DAY", {{"{num}", day}}), activity["CumulateAwardList"][day],
                record["CumulateAwardStatus"][day], cumulative, day);
            row.isMarked = day == next;
            return row;
        });
    sheet.row(awardRow(text("FINAL_AWARD"), activity["UltimateAwardList"], record["UltimateAwardStatus"], ultimate));
    sheet.button(store::rechargeButton());
}

// Over means that there is no activity id or that a set EndTime has passed. An activity without an
// EndTime does not run out here.
bool isOver() {
    const Value settings = superValuePurchaseMod().getActivityCfg();
    return !settings["ActivityId"] || (settings["EndTime"] && hasPassed(settings["EndTime"]));
}

// The module's flag is set in `opened` and taken back in `cleanUp`, so the two have to stay a
// pair.
Page purchasePage() {
    return {.title = text("SUPER_VALUE"),
        .tabs = {{.show = showDays}},
        .fetch = [](const Done& done) { superValuePurchaseMod().enterSuperValuePurchase(done); },
        .hears = {{"recharge_success", [](const Value&) { superValuePurchaseMod().rechargeSuccessAdExt(); }}},
        .isOver = isOver,
        .opened = [] { superValuePurchaseMod().setIsInSuperValue(true); },
        .cleanUp = [] { superValuePurchaseMod().setIsInSuperValue(false); }};
}

// The entrance below uses the same constant, so both keep to one name for the page.
const PageName name(purchaseScene, purchasePage);

// Shown by the reverse of the rule that ends the page, so the entrance does not lead to a page
// that is over.
const EntranceOf entrance({.way = Entrance::event,
    .label = {"SHOP", "SUPER_VALUE"},
    .glyph = "glyph_purse",
    .order = 210,
    .scene = purchaseScene,
    .isShown = [] { return !isOver(); },
    .hasRedDot = [] { return superValuePurchaseMod().getActivityRedDotStatus(); },
    .block = "SuperWelfare",
    .events = {"ui_update_super_value_purchase_btn_show", "ui_update_super_value_purchase_btn_point"}});
}
