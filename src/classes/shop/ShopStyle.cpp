/*
 * Turns the configuration of a shop type into a `ShopStyle`. `of` starts from the defaults in the
 * struct, lays the values for the language over them and then those of the shop's entry; without
 * an entry the rest stays default. `periodOf` and `iconOf` later look up what applies to a single
 * row or item type.
 */
#include "classes/shop/ShopStyle.h"

#include "configs/CfgManager.h"
#include "i18n/I18nUiManager.h"
#include "value/lists.h"

namespace {
// The present value serves as the fallback, so a number that the configuration lacks keeps its
// default.
void take(float& field, const Value& given) { field = float(given.number(field)); }
}

ShopStyle ShopStyle::of(const Value& shopType) {
    ShopStyle style;
    take(style.textsY, i18nUiManager()["SHOP"]["BUY_NUM_Y"]);
    take(style.buttonTextSize, i18nUiManager()["CROSSMONOPOLY"]["MONOPOLY_SHOP_EXCHANGE_TXT_SIZE"]);
    const Value entry = cfgManager()["shopEnvset"][shopType.text()];
    if (!entry) return style;

    // Unlike the numbers, the names and texts have no fallback: once there is an entry, it
    // replaces the default picture.
    style.currency = {entry["packFile"].text(), entry["iconPath"].text()};
    take(style.iconItmeScale, entry["iconItmeScale"]);
    take(style.iconPageScale, entry["iconPageScale"]);
    style.newStyle = bool(entry["newStyle"]);
    take(style.absY, entry["absY"]);
    take(style.startY, entry["startY"]);
    take(style.deltaY, entry["deltaY"]);
    take(style.boardOffsetY, entry["boardOffsetY"]);
    take(style.btnExChangeY, entry["btnExChangeY"]);
    style.unlockTxt = entry["unlockTxt"].text();
    style.daily = {entry["limitEnum"]["DAILY"], entry["limitCfg"][1].text(), entry["specialItemDailyPath"].text()};
    style.weekly = {entry["limitEnum"]["WEEK"], entry["limitCfg"][2].text(), entry["specialItemWeekPath"].text()};
    style.specialIconItemScore = entry["specialIconItemScore"];
    return style;
}

const ShopStyle::Period* ShopStyle::periodOf(const Value& row) const {
    for (const Period* period : {&daily, &weekly})
        if (isSameId(period->limitType, row["LimitType"])) return period;
    return nullptr;
}

ShopStyle::GoodsIcon ShopStyle::iconOf(const Value& itemType) const {
    // Types without an entry of their own keep the defaults of `GoodsIcon`.
    const Value special = specialIconItemScore[itemType.text()];
    GoodsIcon icon;
    take(icon.cellSide, special[1]);
    take(icon.panelScale, special[2]);
    take(icon.cellOffsetY, special[3]);
    return icon;
}
