/*
 * Lets the player win the favour of consorts with gifts paid for in banquet points. The gifts are
 * those goods of the banquet shop that raise favour, so this tab and the shop work on the same
 * list. Pressing a consort's button opens a picker of gifts, and the choice is sent with the place
 * of the goods and the consort's id.
 */
#include "modules/social/dinner/DinnerMod.h"
#include "modules/social/dinner/DinnerShopMod.h"
#include "scene/dinner/DinnerUi.h"
#include "scene/dinner/dinnerPieces.h"
#include "scene/page/experience.h"
#include "scene/page/pickers.h"
#include "tools/lists.h"

using namespace page;

namespace dinnerUi {
namespace {
Value exchangeRow(const Value& goods) { return DinnerShopMod::getExchangeItemCfg(goods[1], goods[2]); }

// Gifts are bought by their place among all goods.
Value gifts() {
    // The place is kept beside the goods because filtering shifts them: if the goods at 2 and 5
    // are gifts, they stand here at 1 and 2, but must be bought as 2 and 5. Goods without a count
    // of what is left are taken as available.
    const Value listed = Value::table();
    for (const auto& [place, goods] : dinnerShopMod().getItemList().fields())
        if (isGift(goods) && goods[3].integer(1) > 0) listed.push({{"place", place}, {"goods", goods}});
    return listed;
}

Cell giftCell(const Value& gift) {
    const Value goods = gift["goods"], row = exchangeRow(goods);
    const std::int64_t held = dinnerMod().getDinnerRoleInfo()["DinnerPoint"].integer();
    // Having exactly the price is enough: 300 points buy a gift of 300, while 299 show what is
    // lacking.
    return {.icon = Icon::item(goods[1], goods[2]),
        .label = itemName(goods),
        .note = text("POINTS", {{"{num}", amount(row["Point"])}}),
        .refusal =
            held < row["Point"].integer() ? common("LACK", {{"{name}", text("BANQUET_POINTS")}}) : std::string()};
}

void give(const Value& consort, const Done& done) {
    // The gifts are gathered as the picker opens, so sold out ones are gone by then.
    pickOne({.title = text("CHOOSE_GIFT"), .among = gifts()}, giftCell, [=](const Value& gift) {
        dinnerShopMod().sendConcubineItem(gift["place"], done, {{"ConcubineId", consort}});
    });
}

Row consortRow(const Value& listed) {
    const Value id = listed["Id"];
    const std::string favour =
        experienceText(dinnerShopMod().getDinnerConcubineFavorability(id), listed["FavorabilityMax"]);
    // The button is refused only when there are no gifts at all. Too few points are told on the
    // gift itself, in the picker.
    return {.icon = Icon::consort(id),
        .title = consortName(id),
        .detail = text("FAVOUR", {{"{num}", favour}}),
        .actions = {{.label = text("GIVE"),
            .run = [id](const Done& done) { give(id, done); },
            .refusal = gifts().size() > 0 ? "" : text("NO_GIFTS")}},
        .hasDot = dinnerShopMod().checkNewConcubine(id)};
}

void showConsorts(Sheet& sheet) {
    sheet.status(text("BANQUET_POINTS"), amount(dinnerMod().getDinnerRoleInfo()["DinnerPoint"]));
    sheet.rows(DinnerShopMod::getNotMarryDinnerConcubineList(), consortRow);
}
}

// Divides the goods between two tabs: what raises favour is given here, and showGoods leaves it
// out of the shop.
bool isGift(const Value& goods) { return exchangeRow(goods)["Favorability"].integer() > 0; }

Tab consortsTab() {
    const auto fetch = [](const Done& done) {
        // The goods are asked for first and the consorts second. `done` goes to the second
        // request, so the tab waits for both.
        dinnerShopMod().enterExtrange([done](const Value&) { dinnerShopMod().showDinnerConcubineInfo(done); });
    };
    // With no consort left to win over, the tab is hidden.
    const auto isShown = [] { return DinnerShopMod::getNotMarryDinnerConcubineList().size() > 0; };
    return {.label = text("CONSORTS"), .show = showConsorts, .fetch = fetch, .isShown = isShown};
}
}
