/*
 * Makes the tab of the gift shop, the button that gives a held gift to a friend, and the notice of
 * a gift received. The shop's rows are split by how they are paid for: gold goes through the
 * common shop, cash through rows with their own buy button. Giving is a chain of choices, first
 * the gift and then the count, before the request is sent.
 */
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/social/friendlyCountry/FriendGiftMod.h"
#include "modules/timed/purchases.h"
#include "scene/friendlyCountry/FriendlyCountryUi.h"
#include "scene/friendlyCountry/friendPieces.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "scene/page/tabs.h"
#include "scene/store/buyButton.h"
#include "tools/lists.h"

using namespace page;

namespace friendlyCountry {
namespace {
// No value means no limit, which differs from 0, where nothing is left to buy.
std::optional<std::int64_t> leftOf(const Value& row) {
    const Value state = friendGiftMod().getGiftBuyStat(row);
    if (state["statusId"] == BuyStatus::unlimited) return std::nullopt;
    return state["remainNum"].integer();
}

Goods goodsOf(const Value& row) { return {.awards = row["AwardList"], .price = row["Price"], .left = leftOf(row)}; }

// The stock is passed as a function, so the button can ask for it anew instead of relying on the
// number at drawing.
Row cashRow(const Value& row) {
    const std::string name = row["Name"].text(itemName(row["AwardList"]));
    const Product product{FriendGiftMod::cashProduct, row["Amount"], {row["ShopId"]}, name};
    return {.title = name,
        .detail = store::leftText(leftOf(row)),
        .awards = row["AwardList"],
        .actions = {store::buyButton({product, store::always, [row] { return leftOf(row); }})}};
}

void buy(const Value& row, std::int64_t count, const Done& done) {
    friendGiftMod().buyFriendlyGift(row["ShopId"], count, row["ShopType"], withAwardBox(done));
}

void showGifts(Sheet& sheet) {
    const Value all = friendGiftMod().getTcFriendGiftShop();
    // An amount above 0 makes a row a cash row even if it also has a price, so no row is listed
    // twice. One with neither is not shown.
    const auto isForCash = [](const Value& row) { return row["Amount"].number() > 0; };
    const auto isForGold = [&](const Value& row) { return row["Price"] && !isForCash(row); };
    sheet.holding(ITEMTYPE::GAME_GOLD, 0);
    showShop(sheet, {.rows = filter(all, isForGold), .goodsOf = goodsOf, .buy = buy});
    sheet.rows(filter(all, isForCash), cashRow);
}
}

Tab giftsTab() {
    const auto fetch = [](Done done) { friendGiftMod().enterFriendlyGiftShop(done); };
    return {.label = text("GIFTS"), .show = showGifts, .fetch = fetch};
}

Action giveButton(const Value& friendId) {
    const Value gifts = itemMod().getItemListWithItemType(ITEMTYPE::FRIENDLY_SHOP_GIFT);
    // The request goes out only after both choices, and the count is limited to the number held:
    // with 3 of a gift, at most 3.
    const auto give = [=](const Done& done) {
        const auto cellOf = [](const Value& gift) { return Cell{.icon = Icon::item(gift), .label = itemName(gift)}; };
        pickOne({.title = text("CHOOSE_PRESENT"), .among = gifts}, cellOf, [=](const Value& gift) {
            pickCount({.counted = itemName(gift), .icon = Icon::item(gift), .most = gift["Count"].integer()},
                [=](std::int64_t count) { friendGiftMod().giveFriendlyGift(gift["ItemId"], count, friendId, done); });
        });
    };
    return {.label = text("GIVE"),
        .run = give,
        .style = Action::plain,
        .refusal = gifts.size() > 0 ? "" : text("NO_GIFTS")};
}
}

void friendlyCountryUi::createCrossFriendlySpecialGiftDialog(const Value& push) {
    const Value gift = push["data"];
    // The item is named by a list of type and id, and a missing count is told as 1.
    const Value values{{"{name}", gift["NickName"].text(common("NAMELESS"))}, {"{num}", gift["Count"].integer(1)},
        {"{item}", itemName(Value::list({ITEMTYPE::FRIENDLY_SHOP_GIFT, gift["CfgId"].integer()}))}};
    notice({.text = friendlyCountry::text("SPECIAL_GIFT", values)});
}
