#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/social/friendlyCountry/FriendGiftMod.h"
#include "modules/timed/purchases.h"
#include "scene/friendlyCountry/FriendlyCountryUi.h"
#include "scene/friendlyCountry/friendPieces.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "scene/page/tabs.h"
#include "tools/lists.h"

using namespace page;

namespace friendlyCountry {
namespace {
Goods goodsOf(const Value& row) {
    Goods goods{.awards = row["AwardList"], .price = row["Price"]};
    if (const Value state = friendGiftMod().getGiftBuyStat(row); state["statusId"] != BuyStatus::unlimited)
        goods.left = state["remainNum"].integer();
    return goods;
}

void buy(const Value& row, std::int64_t count, const Done& done) {
    friendGiftMod().buyFriendlyGift(row["ShopId"], count, row["ShopType"],
        done.after([](const Value& reply) { awardBox({.awards = reply["AwardList"]}); }));
}

void showGifts(Sheet& sheet) {
    const Value priced =
        filter(friendGiftMod().getTcFriendGiftShop(), [](const Value& row) { return bool(row["Price"]); });
    sheet.holding(ITEMTYPE::GAME_GOLD, 0);
    showShop(sheet, {.rows = priced, .goodsOf = goodsOf, .buy = buy});
}
}

Tab giftsTab() {
    return {.label = word("GIFTS"), .show = showGifts, .fetch = [](Done done) {
                friendGiftMod().enterFriendlyGiftShop(done);
            }};
}

void giveGift(const Value& friendId, const Done& done) {
    const Value gifts = itemMod().getItemListWithItemType(ITEMTYPE::FRIENDLY_SHOP_GIFT);
    if (gifts.size() == 0) return Module::toast(word("NO_GIFTS"));
    const auto cellOf = [](const Value& gift) { return Cell{.icon = Icon::item(gift), .label = itemName(gift)}; };
    pickOne({.title = word("CHOOSE_PRESENT"), .among = gifts}, cellOf, [=](const Value& gift) {
        pickCount({.icon = Icon::item(gift), .most = gift["Count"].integer()},
            [=](std::int64_t count) { friendGiftMod().giveFriendlyGift(gift["ItemId"], count, friendId, done); });
    });
}
}

void friendlyCountryUi::createCrossFriendlySpecialGiftDialog(const Value& push) {
    const Value gift = push["data"];
    const Value values{{"{name}", gift["NickName"].text(common("NAMELESS"))}, {"{num}", gift["Count"].integer(1)},
        {"{item}", itemName(Value::list({ITEMTYPE::FRIENDLY_SHOP_GIFT, gift["CfgId"].integer()}))}};
    notice({.text = friendlyCountry::word("SPECIAL_GIFT", values)});
}
