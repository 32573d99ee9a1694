// What the player buys for his palace, and his collection of furniture.
#include "enum/ITEMTYPE.h"
#include "enum/loveCfg.h"
#include "modules/player/item/ItemMod.h"
#include "modules/social/love/LoveFurnitureMod.h"
#include "modules/social/love/LoveShopMod.h"
#include "scene/love/loveUi.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "tools/lists.h"

using namespace page;

namespace loveUi {
namespace {
// An award is a list with its type first and its id second. Furniture is counted by its own
// module, other goods among the items.
std::int64_t ownedOf(const Value& goods) {
    return goods[1] == ITEMTYPE::PALACE_FURNITURE ? loveFurnitureMod().getOwnSomeFurnitureCount(goods[2])
                                                  : itemMod().getItemNum(goods[1], goods[2]);
}

Goods goodsOf(const Value& row) {
    const Value name = row["ShopName"];
    // Goods with several awards are counted by the first alone. If 3 of it are owned, the name is
    // shown together with 3; at 0 the plain name stands.
    const std::int64_t owned = ownedOf(row["AwardList"][1]);
    return {.awards = row["AwardList"],
        .name = owned > 0 ? text("OWNED_GOODS", {{"{name}", name}, {"{num}", amount(owned)}}) : name.text(),
        .price = Value::list({ITEMTYPE::SPECIAL_ITEM, LoveShopMod::currencyOf(row), row["CostNum"]}),
        .left = loveShopMod().getGoodRemainLimitTimes(row)};
}

void buyGoods(const Value& row, std::int64_t count, const Done& done) {
    loveShopMod().requestPalaceShopBuy(row["ShopType"], row["ShopId"], count, done);
}

void showKind(Sheet& sheet, const std::string& name, const Value& goods) {
    // Hidden rows and those that cannot be bought are left out here, so the callers can pass whole
    // lists from the catalogue.
    const Value rows = filter(goods, [](const Value& row) {
        return row["IsShow"] != 0 && row["BuyType"] != loveCfg::PALACE_SHOP_CURRENCY_BUY_TYPE::CANT;
    });
    // Leaves before the heading is written, so a kind with nothing to sell leaves no trace. If
    // that holds for each kind, the text set by `whenEmpty` has its place.
    if (rows.size() == 0) return;
    // Sorts the filtered rows, so the order of the module's own list does not matter here.
    sortBy(rows, [](const Value& row) { return row["OrderId"].integer(); });
    sheet.heading(name);
    showShop(sheet, {.rows = rows, .goodsOf = goodsOf, .buy = buyGoods});
}

void showGoods(Sheet& sheet) {
    const LoveShopMod& shop = loveShopMod();
    sheet.holding(ITEMTYPE::SPECIAL_ITEM, LoveShopMod::low);
    sheet.holding(ITEMTYPE::SPECIAL_ITEM, LoveShopMod::high);
    sheet.whenEmpty(common("NO_GOODS"));
    showKind(sheet, text("FINEST_GOODS"), shop.getHighShopGoods());
    // Each type of furniture becomes a section of its own, between the finest goods and the rest;
    // a type without a name gets the common heading.
    for (const Value& type : shop.getFurnitureTypeGoods().items())
        showKind(sheet, type["Name"].text(text("FURNISHINGS")),
            shop.getShopClassGoods("FurnitureType", type["FurnitureType"]));
    showKind(sheet, text("OTHER_GOODS"), shop.getShopOtherGoods());
}

// Sets the number of pieces owned of this type against the `Count` of its task. Whether the award
// was received and whether it can be had are asked separately, and `claimState` makes one state of
// the two. The task must exist, which `showCollection` sees to.
Row collectionRow(const Value& typeRow) {
    const LoveFurnitureMod& furniture = loveFurnitureMod();
    const Value type = typeRow["FurnitureType"], task = furniture.getFurnitureCollectionTask(type), id = task["TaskId"];
    return taskRow(text("COLLECT", {{"{name}", typeRow["Name"].text()}}),
        {furniture.getOwnClassFurnitureIdCount(type), task["Count"].integer()}, task["AwardList"],
        claimState(
            furniture.isFurnitureCollectionTaskAwardsReceived(type, id), furniture.isTypeAwardsInCollection(type)),
        [=](const Done& done) { loveFurnitureMod().requestGetFurnitureCollectionAwards(type, id, done); });
}

// The row of the shop that sells it, also among its finest goods; none if neither does.
Value saleOf(const Value& piece) {
    // A piece that can be bought is its own row. Otherwise the finest goods are searched for a row
    // with the same first award, and the first match is taken.
    if (piece["BuyType"] != loveCfg::PALACE_SHOP_CURRENCY_BUY_TYPE::CANT) return piece;
    return filter(loveShopMod().getHighShopGoods(), [goods = piece["AwardList"][1]](const Value& row) {
        const Value sold = row["AwardList"][1];
        // Type and id are compared together, since an id alone does not tell a piece of furniture
        // from an item of another type.
        return sold[1] == goods[1] && isSameId(sold[2], goods[2]);
    })[1];
}

void openTheme(const Value& theme) {
    // Keeps just the theme's id and sorts the pieces anew each time the box is drawn, so the
    // numbers owned and left are current after a purchase.
    const auto show = [id = theme["ThemeId"]](Sheet& sheet) {
        const Value sold = Value::table(), others = Value::table();
        // `row` is what goes into `sold`, not `piece`: for something sold among the finest goods,
        // it carries the price and the limit of that offer. A piece without an offer goes to
        // `others` and is shown without a price.
        for (const Value& piece : loveShopMod().getCommonShopThemeItemCfg(id).items())
            if (const Value row = saleOf(piece)) sold.push(row);
            else others.push(piece);
        showShop(sheet, {.rows = sold, .goodsOf = goodsOf, .buy = buyGoods});
        // The heading appears if something is left over; a theme sold in full ends with the shop.
        if (others.size() > 0) sheet.heading(text("NOT_SOLD"));
        sheet.cells(others, [](const Value& row) {
            return Cell{.icon = Icon::item(row["AwardList"][1]), .label = row["ShopName"].text()};
        });
    };
    openBox({.title = theme["Name"].text(text("FURNISHINGS")), .tabs = {{.show = show}}});
}

// Progress is the number of the theme's pieces owned out of those the catalogue lists for it,
// whether or not they are on sale: 4 owned of 10 listed shows 4 and 10.
Row themeRow(const Value& theme) {
    const Value id = theme["ThemeId"];
    return {.icon = Icon::picture("glyph_fan"),
        .title = theme["Name"].text(text("FURNISHINGS")),
        .progress = {loveFurnitureMod().getOwnThemeFurnitureCount(id),
            loveShopMod().getCommonShopThemeItemCfg(id).size()},
        .actions = {{common("VIEW"), [theme] { openTheme(theme); }, Action::plain}}};
}

void showCollection(Sheet& sheet) {
    // Types without a task are filtered out first, as `collectionRow` takes its count, its award
    // and the id for its claim from the task.
    const auto hasTask = [](const Value& row) {
        return bool(loveFurnitureMod().getFurnitureCollectionTask(row["FurnitureType"]));
    };
    sheet.rows(filter(loveFurnitureMod().getTcCrossCoupleFurnitureType(), hasTask), collectionRow);
    const Value themes = loveShopMod().getTcCrossCoupleFurnitureTheme();
    if (themes.size() > 0) sheet.heading(text("THEMES"));
    sheet.rows(themes, themeRow);
}
}

// Hidden during a visit, like the collection, as both concern the player's own belongings and not
// those of his host.
Tab palaceShopTab() { return {.label = common("SHOP"), .show = showGoods, .isShown = isAtHome}; }

Tab collectionTab() {
    return {.label = text("COLLECTION"),
        .show = showCollection,
        .hasDot = [] { return loveFurnitureMod().isAwardsInCollection(); },
        .isShown = isAtHome};
}
}
