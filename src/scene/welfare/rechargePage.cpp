// Gold for money, and what the VIP levels that come with it give.
#include "enum/ITEMTYPE.h"
#include "modules/player/item/NewcomerQueue.h"
#include "modules/player/role/RoleMod.h"
#include "modules/player/role/RoleRequestMod.h"
#include "modules/rewards/welfare/FirstRechargeMod.h"
#include "modules/rewards/welfare/VipAwardMod.h"
#include "modules/rewards/welfare/VipPackMod.h"
#include "modules/rewards/welfare/WelfareMod.h"
#include "modules/store/recharge/OrderBook.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/welfare/OrderListBox.h"
#include "scene/welfare/welfarePieces.h"

using namespace page;
using namespace welfare;

namespace {
// Joins the entrance to the page, which is registered under the same name.
constexpr const char* rechargeDialog = "welfare.rechargeDialog";

void showBanner(Sheet& sheet) {
    const std::int64_t level = roleMod().getVipLv();
    // The points for the next level: at level 4 those of level 5. At the highest level there is no
    // next one and the value stays empty, which drops both the goal after the points and the
    // button for raising the level.
    const Value needed = level < welfareMod().returnMaxVipLv() ? welfareMod().getVipCfg(level + 1)["VipExp"] : Value();
    sheet.status(text("VIP_LEVEL"), amount(level));
    sheet.status(text("VIP_POINTS"), amount(roleMod().getRoleInfo("VipExp")) + (needed ? " / " + amount(needed) : ""));
    sheet.holding(ITEMTYPE::GAME_GOLD, 0);
    // The level can stay behind the points, as after a payment outside the game.
    if (needed && roleMod().getRoleInfo("VipExp").integer() >= needed.integer())
        sheet.button({text("RAISE_VIP"), [](const Done& done) { roleRequestMod().vipUpLevel(done); }});
}

std::string goldOf(const Value& row) {
    constexpr int goldPerUnit = 10;
    // The amount is multiplied as a number, so a fraction isn't lost beforehand, and only then
    // brought into integer range. An amount of 6 gives 60 gold.
    return amount(saturated(row["Amount"].number() * goldPerUnit));
}

// The amount counts once as points and ten times as gold: 6 brings 6 points and 60 gold. The title
// doubles as the product's name.
Row goldRow(const Value& row) {
    const std::string name = text("GOLD_NUM", {{"{num}", goldOf(row)}});
    return {.icon = Icon::item(ITEMTYPE::GAME_GOLD, 0),
        .title = name,
        .detail = text("BRINGS_POINTS", {{"{num}", amount(row["Amount"])}}),
        .actions = {store::buyButton({productOf(row, name), store::always})}};
}

void showGold(Sheet& sheet) {
    // The orders are asked for first, and the box opens with the reply as its first page.
    const auto listOrders = [](Done done) { orderBook().getOrders(done.after(orderListBox::open)); };
    showBanner(sheet);
    sheet.whenEmpty(common("NO_GOODS"));
    sheet.rows(welfareMod().getRechargeOrdinaryList(), goldRow);
    sheet.button({text("PENDING_ORDERS"), listOrders, Action::plain});
}

Row firstRechargeRow() {
    const Value record = firstRechargeMod().getFirstRechargeData();
    // Taken and waiting are two separate questions to the module; if neither holds, the award is
    // still ahead.
    const StepState state =
        claimState(record["getStatus"] == FirstRechargeMod::plainClaimed, firstRechargeMod().isPlainAwardWaiting());
    Row row = taskRow(text("FIRST_RECHARGE"), {}, record["buyAwards"], state,
        [](Done done) { firstRechargeMod().getFirstRechargeAwards(done); });
    row.detail = text("FIRST_RECHARGE_HOW");
    return row;
}

// Reads the module each time, because the buy button below asks it again after the row was drawn.
StepState tierState(int tier) { return claimState(firstRechargeMod().getFirstRechargeData()["newGetStatus"][tier]); }

Row tierRow(int tier) {
    const Value awards = firstRechargeMod().newFirstRechargeAward(tier);
    const StepState state = tierState(tier);
    const std::string name = text("FIRST_RECHARGE_TIER", {{"{num}", tier}});
    const bool isKnown = !awards[1]["AwardList"];    // else they are the rows of the whole table
    Row row = taskRow(name, {}, isKnown ? awards : Value(), state,
        [tier](Done done) { firstRechargeMod().getNewFirstRechargeAward(tier, done.after(showClaimed)); });
    // A tier may have no entry here; it then gets neither the detail nor a buy button, but its row
    // stays.
    const Value sold = firstRechargeMod().getNewRechargeCfg()[tier];
    if (sold) row.detail = text("FIRST_RECHARGE_TIER_HOW", {{"{num}", goldOf(sold)}});
    // Buying makes sense only while the tier is ahead. In the other states the actions made by
    // taskRow stay as they are, so a claim isn't overwritten.
    if (sold && state == StepState::ahead)
        row.actions = {store::buyButton({productOf(sold, name), store::always,
            store::onceUnless([tier] { return tierState(tier) != StepState::ahead; })})};
    return row;
}

Row levelRow(int level) {
    // The module's status says that the award is still to be taken, hence the negation. For a
    // player at level 5, level 3 with a true status gives claimState(false, true) and can be
    // claimed.
    const StepState state = claimState(!vipAwardMod().vipAwardsGetStatus(level), level <= roleMod().getVipLv());
    Row row = taskRow(text("VIP_NUM", {{"{num}", level}}), {}, vipAwardMod().getVipAwards(level), state,
        [level](Done done) { vipAwardMod().getVIPAwards(level, done); });
    row.isMarked = level == vipAwardMod().getVipAwardsLv();
    return row;
}

void showAwards(Sheet& sheet) {
    showBanner(sheet);
    // The first recharge has two forms: one plain row, or a row for each tier. The tiers disappear
    // when the module no longer wants their button, the plain row stays.
    if (!firstRechargeMod().isNewfirstRecharge()) sheet.row(firstRechargeRow());
    else if (firstRechargeMod().getNewRechargeBtn()) {
        // One row for each state the server has sent; with 0 states and 3 offers there are three
        // rows to buy from.
        const int states = firstRechargeMod().getFirstRechargeData()["newGetStatus"].length();
        const int offers = firstRechargeMod().getNewRechargeCfg().size();    // who has never paid has no states yet
        sheet.numberedRows(states > 0 ? states : offers, tierRow);
    }
    // Runs up to and including the highest level; a level without awards gets no row.
    for (int level = 2; level <= welfareMod().returnMaxVipLv(); ++level)
        if (vipAwardMod().getVipAwards(level)) sheet.row(levelRow(level));
}

// Shared by the awards tab and the entrance. The tiers count only where the new form of the first
// recharge is in force.
bool areAwardsRed() {
    return vipAwardMod().allVipAwardsStatus() ||
           (firstRechargeMod().isNewfirstRecharge() && firstRechargeMod().getNewRechargeBtnRed());
}

// A payment only draws the page again here: the gold and awards tabs have no fetch of their own
// and read the modules as they draw.
Page rechargePage() {
    return {.title = text("RECHARGE"),
        .tabs = {{text("GOLD"), showGold}, {text("VIP_AWARDS"), showAwards, {}, areAwardsRed}, vipPackTab()},
        .refreshOn = {"recharge_success"},
        .closed = [] { newcomerQueue().flush(); }};
}

const PageName rechargeName(rechargeDialog, rechargePage);
// areAwardsRed knows nothing of the pack tab, so its dot is asked for separately.
const EntranceOf rechargeEntrance({.way = Entrance::event,
    .label = {"WELFARE", "RECHARGE"},
    .glyph = "glyph_ingot",
    .order = 1,
    .scene = rechargeDialog,
    .hasRedDot = [] { return areAwardsRed() || vipPackMod().getLimitPurchseRed(); },
    .events = {"ui_update_vip_info_btn_point", "ui_update_vip_info_btn_img", "ui_update_first_recharge_btn"}});
}
