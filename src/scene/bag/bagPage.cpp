/*
 * Shows the bag with its three tabs: items to use or sell, things to compose or resolve, and gifts
 * of other players. A button first asks for what is still open, such as a count, a minister or a
 * choice of awards, and then sends an order to itemUseMod. The rows come from itemMod and from the
 * sorted list of bagItems, which must not be changed, so orders are built as new tables. Which
 * buttons an item gets depends on its type and on its config.
 */
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/ItemUseMod.h"
#include "modules/store/monthlyPass/MonthlyPassMod.h"
#include "scene/bag/bagItems.h"
#include "scene/bag/recipe.h"
#include "scene/bag/usedOnSomebody.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/placeMap/Entrance.h"
#include "tools/lists.h"
#include "value/lists.h"

#include <algorithm>

using namespace page;

namespace {
constexpr const char* bagScene = "scene.item.itemScene";

// Makes a new table, so that a choice can be added to the order without touching the item in the
// shared list of the bag.
Value orderOf(const Value& item, std::int64_t count) {
    return {{"ItemType", item["ItemType"]}, {"ItemId", item["ItemId"]}, {"ItemNum", count}};
}

// What a package or a box lets the player choose from, and how many of it.
ItemCatalogue::BoxContents optionsOf(const Value& type, const Value& id) {
    // Collection boxes and choice packages keep their options in different configs. For other
    // types the package is null and its options are empty, by which `use` knows that there is
    // nothing to choose.
    if (type == ITEMTYPE::M_CHOOSE_N_COLLECTION_BOX)
        return itemMod().getCollectionBoxItem(itemMod().getCollectionBoxItemCfg(type, id));
    const Value package = type == ITEMTYPE::CHOOSE_PACKAGE ? itemMod().getItemChoosePackage(id) : Value();
    return {package["OptionsList"], package["OptionNum"]};
}

void useUp(const Value& order, const Done& done) {
    const Value type = order["ItemType"];
    // The award box is opened here for these types only. The reply of the others is passed on
    // without one.
    const bool isShownHere =
        ItemMod::isCollectionBox(type) || type == ITEMTYPE::CHOOSE_PACKAGE || type == ITEMTYPE::VOUCHER_FRAME;
    itemUseMod().useItem(order, done.after([isShownHere](const Value& reply) {
        if (isShownHere) awardBox({.awards = reply["UpdateFields"]["AwardList"]});
    }));
}

// The cases are tried in order: a minister is picked for numeric items, awards are picked for
// packages and boxes, a single item is used at once, and for more the player gives a count.
void use(const Value& item, const Done& done) {
    const Value id = item["ItemId"];
    if (item["ItemType"] == ITEMTYPE::PEOPLE_NUMERIC_ITEM)
        return pickMinister(
            {}, [=](const Value& minister) { itemUseMod().useChooseGrowAndSkillPoint(id, minister, done); });
    if (const auto [options, wanted] = optionsOf(item["ItemType"], id); options.size() > 0) {
        // The least and the most are the same, so the player must choose exactly this many. It is
        // held within the options: 8 wanted out of 5 gives 5, and 0 gives 1.
        const int count = wanted.within(1, options.size());
        const auto cellOf = [](const Value& award) { return Cell{Icon::item(award), itemName(award)}; };
        return pickSeveral({.among = options, .least = count, .most = count}, cellOf, [=](const Value& chosen) {
            // A choice holds for one item, so one is used at a time, and the chosen awards travel
            // as JSON text.
            const Value order = orderOf(item, 1);
            order.set("ChooseList", chosen.json());
            useUp(order, done);
        });
    }
    if (item["Count"] == 1) return useUp(orderOf(item, 1), done);
    pickCount({itemName(item), Icon::item(item), item["Count"].integer()},
        [=](std::int64_t count) { useUp(orderOf(item, count), done); });
}

void sell(const Value& item, const Done& done) {
    const std::int64_t silver = itemMod().getTcItemSellCfg(item["ItemType"], item["ItemId"])["Silvers"].integer();
    // The picker calls this for the count chosen, so the price follows it: at 50 silver each, 3
    // items read 150. Without a silver price the wording for the count alone is used.
    const auto textOf = [silver](std::int64_t count) {
        const Value price = Value::list({ITEMTYPE::SILVER, 0, silver * count});
        return words("BAG", silver > 0 ? "SELL_FOR" : "SELL_COUNT", {{"{num}", count}, {"{price}", priceText(price)}});
    };
    pickCount({textOf, Icon::item(item), item["Count"].integer(), itemName(item)},
        [=](std::int64_t count) { itemUseMod().sellItem(orderOf(item, count), done); });
}

Row itemRow(const Value& item) {
    const Value type = item["ItemType"], id = item["ItemId"];
    Row row{.icon = Icon::item(item), .title = itemName(item), .detail = itemMod().getItemEffectDesc(type, id)};
    if (item["IsTimeLimit"].integer() != 0) row.note = timeLeft(item["ExpireTime"]);
    // An item can be sold if it has a sale config with entries, even if that names no silver.
    if (itemMod().getTcItemSellCfg(type, id).size() > 0)
        row.actions.push_back({words("BAG", "SELL"), [item](Done done) { sell(item, done); }, Action::plain});
    // An item that cannot be used by itself may still be used on somebody. An action without `run`
    // means that it cannot, and then no button is added.
    if (itemMod().ifItemCanUse(type, id))
        row.actions.push_back({words("BAG", "USE"), [item](Done done) { use(item, done); }});
    else if (const Action action = usedOnSomebody(type, id); action.run) row.actions.push_back(action);
    return row;
}

void showItems(Sheet& sheet) {
    sheet.whenEmpty(words("BAG", "EMPTY"));
    sheet.rows(bagItems(), itemRow);
}

// How many lower letters make a higher one is told of the higher.
std::int64_t takenFor(const Value& letter) {
    // At least 1, also when the config names no number, because peerageRow divides by it.
    return std::max<std::int64_t>(itemMod().getItemCfg(letter[1], letter[2])["ComposeNeedNum"].integer(1), 1);
}

// Letters of appointment are made of lower ones, or resolved.
Row peerageRow(const Value& peerage, bool composing) {
    // These numbers are sent as DoType, so compose must stay 1 and resolve 2.
    enum DoType { compose = 1, resolve };
    const Value type = peerage["ItemType"], id = peerage["ItemId"];
    const std::int64_t need = composing ? takenFor(peerage["ComposeAward"][1]) : 1;
    // Whole times only: 7 letters at 3 each can be composed 2 times, and 1 is left over. Resolving
    // takes one letter each, so the same 7 allow 7 times.
    const std::int64_t most = itemMod().getItemNum(type, id) / need;
    const auto change = [=](const Done& done) {
        const auto show = [](const Value& reply) { awardBox({.awards = Value::list({reply["Award"]})}); };
        // The player picks how often to do it, not how many letters to spend, and Num carries that
        // number of times.
        pickCount({itemName(peerage), Icon::item(type, id), most}, [=](std::int64_t times) {
            itemUseMod().composeOrResolvePeerage(
                {{"ItemId", id}, {"DoType", int(composing ? compose : resolve)}, {"Num", times}}, done.after(show),
                monthlyPassMod().isPrivileged(MonthlyPassMod::Contest::none));
        });
    };
    return {.icon = Icon::item(Value::list({type, id, itemMod().getItemNum(type, id)})),
        .title = itemName(peerage),
        .detail = words("BAG", composing ? "TAKES" : "BECOMES", {{"{num}", need}}),
        .awards = peerage[composing ? "ComposeAward" : "DecomposeAward"],
        .actions = {{.label = words("BAG", composing ? "MAKE" : "RESOLVE"),
            .run = change,
            .style = composing ? Action::main : Action::danger,
            .refusal = most > 0 ? "" : words("BAG", "LACK")}}};
}

// Whether a recipe is shown depends on the first thing it needs. The dot of the tab filters this
// same list, so a hidden recipe cannot light it.
Value shownRecipes() {
    return filter(itemMod().getQualityComposeList(), [](const Value& recipe) {
        const Value need = recipe["NeedList"][1];
        return itemMod().getShowQualityComposeItemBtn(need[1], need[2]);
    });
}

void showRecipes(Sheet& sheet) {
    sheet.whenEmpty(words("BAG", "NO_RECIPES"));
    sheet.rows(shownRecipes(), recipeRow);
    // First the letters that can be composed, then those that can be resolved; the flag chooses
    // both the list and the kind of row.
    for (const bool composing : {true, false})
        sheet.rows(itemMod().getPeerageComposeList(composing),
            [composing](const Value& peerage) { return peerageRow(peerage, composing); });
}

// Of other players
Row giftRow(const Value& gift) {
    const Value id = gift["GiftId"];
    const auto claim = [id](const Done& done) {
        // The gift is marked as received before `done` and the award box run, so what they redraw
        // already finds it marked.
        itemUseMod().getGiftFromRole(id, [id, done](const Value& reply) {
            itemMod().useGiftItemData(ItemMod::markReceived, id);
            withAwardBox(done)(reply);
        });
    };
    return {.icon = Icon::item(gift),
        .title = itemName(gift),
        .detail = words("BAG", "GIFT_OF", {{"{name}", gift["NickName"].text(common("NAMELESS"))}}),
        .actions = {claimButton(claim)},
        .isDone = gift["HasReceive"] == 2};
}

void showGifts(Sheet& sheet) {
    sheet.whenEmpty(words("BAG", "NO_GIFTS"));
    // Without arguments this call reads the gifts; with markReceived, as in giftRow, it changes
    // one.
    sheet.rows(itemMod().useGiftItemData(), giftRow);
}

// The dots are worked out apart from the tabs' contents: one when a shown recipe can be made, the
// other when the second number of getGiftItemData is above 0.
Page bagPage() {
    return {.title = words("ENTRANCES", "BAG"),
        .tabs = {{.label = words("BAG", "ITEMS"), .show = showItems},
            {.label = words("BAG", "COMPOSE"),
                .show = showRecipes,
                .hasDot = [] { return filter(shownRecipes(), canMake).size() > 0; }},
            {.label = words("ENTRANCES", "GIFT"),
                .show = showGifts,
                .hasDot = [] { return itemMod().getGiftItemData().second > 0; }}},
        .refreshOn = {"update_gift_btn_status"}};
}

const PageName name(bagScene, bagPage);
const EntranceOf entrance(
    {.way = Entrance::bottom, .label = {"ENTRANCES", "BAG"}, .glyph = "glyph_bag", .order = 2, .scene = bagScene});
}
