#include "scene/set/clothesTab.h"

#include "enum/ITEMTYPE.h"
#include "modules/family/clothes/ClothesMod.h"
#include "modules/family/clothes/wardrobe.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/HeadMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/set/texts.h"
#include "ui/Face.h"
#include "value/lists.h"

using namespace page;
using settings::text;

namespace {
constexpr int silk = 16;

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

// What the player has chosen for an outfit, with this colour in its place.
Value colouringWith(const Value& colour) {
    const Value outfit = colour["HeadId"], condition = clothesMod().convertColorItemIdToCondition(colour["ItemId"]);
    const Value changes = joined({clothesMod().getSelfClotheConditionList(outfit), Value::list({condition})});
    return clothesMod().convertConditionListToColorItemIdList(
        clothesMod().getClotheConditionWithExtraList(outfit, changes));
}

Row colourRow(const Value& colour) {
    const Value outfit = colour["HeadId"], condition = clothesMod().convertColorItemIdToCondition(colour["ItemId"]);
    const bool isOn = ClothesMod::compareTwoColorConditionList(
        clothesMod().getSelfClotheConditionList(outfit), Value::list({condition}));
    const auto apply = [=](const Done& done) {
        clothesMod().requestSaveClothColor(outfit, colouringWith(colour), done);
    };
    const Action applying{.label = text(isOn ? "WORN" : "APPLY"), .run = apply, .isEnabled = !isOn};
    return {.icon = Icon::picture(faceOfRuler(outfit, colouringWith(colour)).bust()),
        .title = colour["Name"].text(text("COLOUR", {{"{num}", colour["ColorId"]}})),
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
    Row row{.icon = Icon::picture(faceOfRuler(id).bust()), .title = outfit["Name"].text(), .isMarked = isWorn};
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

// A new role begins in one of these.
Value startingClothes(std::int64_t sex) {
    const Value rows = joined({itemMod().getItemCfg(ITEMTYPE::CLOTHES)});
    rows.removeIf([sex](const Value& outfit) {
        return outfit["Sex"] != sex || outfit["ActivityType"].integer() != 0 || outfit["GoldSilkCost"].integer() > 0 ||
               isSameId(outfit["ItemId"], roleMod().getHeadId());
    });
    return rows;
}

void pickOutfit(const Value& outfits, const std::string& title, Callback<Value> chosen) {
    const auto cellOf = [](const Value& outfit) {
        return Cell{Icon::item(ITEMTYPE::CLOTHES, outfit["ItemId"]), outfit["Name"].text()};
    };
    pickOne({.title = title, .among = outfits}, cellOf,
        [chosen = std::move(chosen)](const Value& outfit) { chosen(outfit["ItemId"]); });
}

// Each is offered to those who hold its item.
void showChanges(Sheet& sheet) {
    constexpr int anotherStart = 97, anotherSex = 109;
    const std::int64_t sex = roleMod().getSex().integer();
    const auto changeSex = [sex](const Done& done) {
        pickOutfit(startingClothes(1 - sex), text("CHANGE_SEX"),
            [=](const Value& id) { headMod().changeRoleSexCloth(id, 1 - sex, done); });
    };
    const auto changeStart = [sex](const Done& done) {
        pickOutfit(startingClothes(sex), text("CHANGE_START"),
            [done](const Value& id) { headMod().changeRoleInitCloth(id, done); });
    };
    const auto offer = [&](int item, const char* label, const Deed& change) {
        if (itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, item) > 0)
            sheet.button(
                priced({.label = text(label), .run = change, .style = Action::plain}, ITEMTYPE::SPECIAL_ITEM, item, 1));
    };
    offer(anotherStart, "CHANGE_START", changeStart);
    offer(anotherSex, "CHANGE_SEX", changeSex);
}
}

void showClothes(Sheet& sheet) {
    sheet.holding(ITEMTYPE::SPECIAL_ITEM, silk);
    sheet.rows(wardrobe::getClothesViewDataList().rows, outfitRow);
    showChanges(sheet);
}
