#include "scene/set/clothesTab.h"

#include "enum/ITEMTYPE.h"
#include "modules/family/clothes/ClothesMod.h"
#include "modules/family/clothes/wardrobe.h"
#include "modules/player/role/HeadMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/page/Page.h"
#include "scene/page/price.h"
#include "value/lists.h"

using namespace page;

namespace {
constexpr int silk = 16;

std::string text(Key key, const Value& values = {}) { return words("SETTINGS", key, values); }

Action unlockButton(const Value& colour, const Value& condition) {
    Value dye;
    for (const Value& cost : clothesMod().getPlaceColorCostItemByCondition(condition).items())
        if (cost[3].integer() > 0) dye = cost;
    const Value wanted = Value::list({colour["ItemId"]});
    return priced({.label = text("UNLOCK"),
                      .run = [wanted](const Done& done) { clothesMod().requestExchangeColorPlace(wanted, done); },
                      .style = Action::danger},
        Value::list({dye}));
}

Row colourRow(const Value& colour) {
    const Value outfit = colour["HeadId"], condition = clothesMod().convertColorItemIdToCondition(colour["ItemId"]);
    const bool isOn = ClothesMod::compareTwoColorConditionList(
        clothesMod().getSelfClotheConditionList(outfit), Value::list({condition}));
    const auto apply = [=](const Done& done) {
        const Value changes = joined({clothesMod().getSelfClotheConditionList(outfit), Value::list({condition})});
        const Value colouring = clothesMod().getClotheConditionWithExtraList(outfit, changes);
        clothesMod().requestSaveClothColor(outfit, clothesMod().convertConditionListToColorItemIdList(colouring), done);
    };
    const Action applying{.label = text(isOn ? "WORN" : "APPLY"), .run = apply, .isEnabled = !isOn};
    return {.title = colour["Name"].text(text("COLOUR", {{"{num}", colour["ColorId"]}})),
        .actions = {isOn || clothesMod().isUnlockColorByCondition(condition) ? applying
                                                                             : unlockButton(colour, condition)},
        .isMarked = isOn};
}

void openDyeing(const Value& outfit) {
    const auto show = [tool = wardrobe::getChangeClothesColorTool(outfit["ItemId"])](Sheet& sheet) {
        for (const Value& dye : clothesMod().getColorCostItemList().items()) sheet.holding(dye[1], dye[2]);
        for (const Value& place : tool.getItemPositionIdList().items()) {
            sheet.heading(place["ItemPositionName"].text());
            sheet.rows(tool.getColorCfgByItemPositionId(place["ItemPositionId"]), colourRow);
        }
    };
    openBox({.title = outfit["Name"].text(), .tabs = {{.show = show}}});
}

Row outfitRow(const Value& outfit) {
    const Value id = outfit["ItemId"], price = Value::list({ITEMTYPE::SPECIAL_ITEM, silk, outfit["GoldSilkCost"]});
    const bool isWorn = isSameId(id, roleMod().getHeadId());
    const auto wear = [id](const Done& done) { headMod().updateHead(id, done); };
    Row row{.icon = Icon::item(ITEMTYPE::CLOTHES, id), .title = outfit["Name"].text(), .isMarked = isWorn};
    if (outfit["AlreadyGet"]) {
        if (clothesMod().isUnlockNewClothesScene() && clothesMod().isChangeColorClothes(id))
            row.actions.push_back({text("DYE"), [outfit] { openDyeing(outfit); }, Action::plain});
        row.actions.push_back({.label = text(isWorn ? "WORN" : "WEAR"), .run = wear, .isEnabled = !isWorn});
    } else if (price[3].integer() > 0) {
        row.actions.push_back(priced({.label = common("BUY"),
                                         .run = wear,
                                         .style = Action::danger,
                                         .question = text("BUY_OUTFIT", {{"{name}", row.title}})},
            Value::list({price})));
    } else row.detail = text(outfit["IsCanExchange"] ? "HAS_VOUCHER" : "WON_IN_EVENTS");
    return row;
}
}

void showClothes(Sheet& sheet) {
    sheet.holding(ITEMTYPE::SPECIAL_ITEM, silk);
    sheet.rows(wardrobe::getClothesViewDataList().rows, outfitRow);
}
