/*
 * Makes the tab for group purchases, where gifts are bought and stages of their sales bring
 * further awards. giftRow joins a buy button, for gold or for money, with a box of stages in which
 * each reached step can be claimed. The reasons for refusing come from whyClosed and whyNotOnSale,
 * where an empty text means that nothing stands in the way. All data is read from
 * groupPurchaseMod, which has to be filled by the tab's fetch before showGifts can draw it.
 */
#include "enum/ITEMTYPE.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/store/groupShopPack/GroupPurchaseMod.h"
#include "modules/store/groupShopPack/GroupShopPackMod.h"
#include "scene/groupShopPack/hubTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "scene/store/buyButton.h"
#include "tools/clockTime.h"
#include "tools/lists.h"

#include <algorithm>

using namespace page;
using groupShopDialog::text;

namespace {
using Status = GroupPurchaseMod::Status;

std::string nameOf(const Value& gift) { return gift["Name"].text(words("CASH_GIFT", "PACK")); }

// Gives the opening hours as the reason while the shop is closed, from the first to the second
// entry of OpenTime.
std::string whyClosed() {
    const Value hours = groupPurchaseMod().getActivityCfg()["OpenTime"];
    return groupPurchaseMod().getGroupShopIsOpen()
               ? ""
               : text("HOURS", {{"{from}", clockTime(hours[1])}, {"{to}", clockTime(hours[2])}});
}

// Works by elimination. If the sale is not on and not over either, the hours are looked at, and
// when these are no hindrance what remains is a level that is too low.
std::string whyNotOnSale() {
    if (groupPurchaseMod().getGroupShopIsOpen2()) return "";
    return groupPurchaseMod().getGroupShopIsEnd() ? text("SALE_OVER")
           : whyClosed().empty()                  ? text("LEVEL_TOO_LOW")
                                                  : whyClosed();
}

void showStages(Sheet& sheet, const Value& id) {
    const GroupPurchaseMod& group = groupPurchaseMod();
    const Value rows = group.getGiftCumulateCfg(id, {}, GroupPurchaseMod::Stages::rows),
                count = group.getGiftInfoList(id)["Count"];
    // The statuses are worked out once for all rows. They count from 0 while the rows count from
    // 1, so stage 1 reads statuses[0] and rows[1].
    sheet.numberedRows(rows.size(), [=, statuses = group.setGiftProgressStatus(id)](int index) {
        const Status status = statuses[std::size_t(index - 1)];
        const StepState state = claimState(status == Status::claimed, status == Status::claimable);
        // In a stage's row, position 1 is the number of sales needed and position 2 the awards.
        // With 40 sold and 50 needed, the progress is 40 of 50.
        Row row = taskRow(text("STAGE"), {count.integer(), rows[index][1].integer()}, rows[index][2], state,
            [=](const Done& done) { groupPurchaseMod().getGiftProcessAward(id, index, withAwardBox(done)); });
        // The sales count for everybody, but the awards are for buyers, so a reached stage is
        // still refused to others. This relies on taskRow having given the row an action.
        if (!groupPurchaseMod().isRoleBuyGift(id)) row.actions[0].refusal = text("BUY_FIRST");
        return row;
    });
}

Action buyAction(const Value& gift) {
    constexpr int forGold = 1;
    const Value id = gift["GiftId"], price = gift["Price"];
    const auto left = GroupPurchaseMod::getLeft(gift);
    const auto now = [id] { return findById(groupPurchaseMod().getGiftInfoList(), "GiftId", id); };
    // Price and existence of the gift are looked up at the time of buying, since the row may have
    // been drawn some time before.
    const auto product = [id, now, name = nameOf(gift)] {
        return Product{GroupPurchaseMod::productKind, now()["Price"], {groupPurchaseMod().eventId(), id}, name};
    };
    if (gift["GiftType"] != forGold)
        return store::buyButton({product, [] { return groupPurchaseMod().getGroupShopIsOpen2(); },
            [now] { return GroupPurchaseMod::getLeft(now()); }});
    // A gift without a limit has no number left; value_or(1) lets it pass as available, while a
    // number of 0 leads to the sold-out button.
    if (left.value_or(1) <= 0) return store::soldOutButton();
    const auto buy = [=](const Done& done) {
        // The request is sent only if there is enough gold.
        if (commonMod().checkGoldEnough(price.integer())) groupPurchaseMod().useGoldGetGift(id, withAwardBox(done));
    };
    return {.label = common("BUY"), .run = buy, .cost = goldPrice(price)};
}

Row giftRow(const Value& gift) {
    const Value id = gift["GiftId"];
    const auto openStages = [id, title = nameOf(gift)] {
        openBox({.title = title, .tabs = {{.show = [id](Sheet& sheet) { showStages(sheet, id); }}}});
    };
    // The same two conditions as in the box of stages: the gift has been bought and at least one
    // stage can be claimed.
    const bool canClaim = groupPurchaseMod().isRoleBuyGift(id) &&
                          std::ranges::count(groupPurchaseMod().setGiftProgressStatus(id), Status::claimable);
    Action buy = buyAction(gift);
    // Set after the button is made, so it covers purchases with gold, with money and sold-out
    // gifts alike. While the sale is on, the button's own refusal stays.
    if (const std::string why = whyNotOnSale(); !why.empty()) buy.refusal = why;
    return {.title = nameOf(gift),
        .detail = text("SOLD", {{"{num}", amount(gift["Count"])}}) + "    " +
                  store::leftText(GroupPurchaseMod::getLeft(gift)),
        .awards = gift["AwardList"],
        .actions = {{.label = text("STAGES"), .run = openStages, .style = Action::plain, .hasDot = canClaim}, buy}};
}

void showGifts(Sheet& sheet) {
    const GroupPurchaseMod& group = groupPurchaseMod();
    // Once the sale is over, the label and the end time both switch to the period for claiming
    // awards.
    const bool isOver = group.getGroupShopIsEnd(), isWaiting = group.getDailyAwardFlag();
    sheet.countdown(
        common(isOver ? "AWARDS_END_IN" : "ENDS_IN"), group.getActivityCfg()[isOver ? "AwardEndTime" : "EndTime"]);
    sheet.holding(ITEMTYPE::GAME_GOLD, 0);
    sheet.rows(group.getGiftInfoList(), giftRow);
    // The daily gift is bound to the opening hours only, so it goes by whyClosed and not by the
    // conditions of the sale.
    sheet.button({.label = text("DAILY_GIFT"),
        .run = [](const Done& done) { groupPurchaseMod().getGiftDailyAward(withAwardBox(done)); },
        .refusal = isWaiting ? whyClosed() : text("DAILY_TAKEN"),
        .hasDot = isWaiting});
}
}

Tab groupShopDialog::groupPurchaseTab() {
    return {.label = text("TAB"),
        .show = showGifts,
        .fetch = [](const Done& done) { groupPurchaseMod().enterGroupShopPack(done); },
        .isShown = [] { return groupShopPackMod().isGroupPurchaseShown(); }};
}
