/*
 * Fills the tab of outfits, where the player wears, buys and dyes them and can exchange special
 * items for a new start or the other sex. Rows are built from the wardrobe's list under a filter
 * that the tab keeps, and an owned outfit may lead on to a box of its dyes. Colours exist in two
 * forms, item ids for requests and pictures and conditions for comparing, unlocking and pricing,
 * so much of the code converts between them. Prices and costs are lists of type, id and count,
 * counted from 1.
 */
#include "scene/set/clothesTab.h"

#include "enum/ITEMTYPE.h"
#include "modules/family/clothes/ClothesMod.h"
#include "modules/family/clothes/wardrobe.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/HeadMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/page/choiceButton.h"
#include "scene/page/price.h"
#include "scene/set/texts.h"
#include "ui/Face.h"
#include "value/lists.h"

using namespace page;
using settings::text;

namespace {
// The id of the item in which outfits are priced; it is shown as a holding and stands second in
// each price.
constexpr int silk = 16;

// The dyes that these colours take.
Value costsOf(const Value& conditions) {
    const Value costs = clothesMod().getColorCostItemList();
    // Costs are matched by item id in field 2 and added up in field 3. Two conditions that take 5
    // and 10 of the same dye thus raise one record by 15, and the button shows one sum for it.
    // Records that end at 0 or below are dropped next.
    for (const Value& condition : conditions.items())
        for (const Value& cost : clothesMod().getPlaceColorCostItemByCondition(condition).items())
            findRecord(costs, {{2, cost[2]}}).add(3, cost[3]);
    costs.removeIf([](const Value& cost) { return cost[3].integer() <= 0; });
    return costs;
}

Action unlockButton(const Value& colour, const Value& condition) {
    // The exchange takes a list of item ids, even for a single colour, while the price is worked
    // out from the condition.
    const Value wanted = Value::list({colour["ItemId"]});
    return priced({.label = text("UNLOCK"),
                      .run = [wanted](const Done& done) { clothesMod().requestExchangeColorPlace(wanted, done); },
                      .style = Action::danger},
        costsOf(Value::list({condition})));
}

// What the player has chosen for an outfit, with this colour in its place.
Value colouringWith(const Value& colour) {
    const Value outfit = colour["HeadId"], condition = clothesMod().convertColorItemIdToCondition(colour["ItemId"]);
    // The new condition is joined after those already chosen. The merged result is turned back
    // into item ids, because that is what saving and drawing take.
    const Value changes = joined({clothesMod().getSelfClotheConditionList(outfit), Value::list({condition})});
    return clothesMod().convertConditionListToColorItemIdList(
        clothesMod().getClotheConditionWithExtraList(outfit, changes));
}

Action applyButton(Deed apply, bool isOn) {
    // The refusal stays empty unless the colouring is already on.
    return {
        .label = text(isOn ? "WORN" : "APPLY"), .run = std::move(apply), .refusal = isOn ? common("IS_CHOSEN") : ""};
}

Row colourRow(const Value& colour) {
    const Value outfit = colour["HeadId"], condition = clothesMod().convertColorItemIdToCondition(colour["ItemId"]);
    // A single colour is compared as a list of one against all that is chosen for the outfit. The
    // chosen list goes first here and in suitRow.
    const bool isOn = ClothesMod::compareTwoColorConditionList(
        clothesMod().getSelfClotheConditionList(outfit), Value::list({condition}));
    // The colouring is worked out again when the button is pressed, so it builds on what is chosen
    // then. The picture below shows the choice as it was when the row was made.
    const auto apply = [=](const Done& done) {
        clothesMod().requestSaveClothColor(outfit, colouringWith(colour), done);
    };
    const Action applying = applyButton(apply, isOn);
    return {.icon = Icon::picture(faceOfRuler(outfit, colouringWith(colour)).bust()),
        .title = colour["Name"].text(text("COLOUR", {{"{num}", colour["ColorId"]}})),
        .actions = {isOn || clothesMod().isUnlockColorByCondition(condition) ? applying
                                                                             : unlockButton(colour, condition)},
        .isMarked = isOn};
}

// Colours that go well together. Those that the player lacks are bought first.
Row suitRow(const Value& outfit, const std::string& name, const Value& colouring) {
    const Value ids = clothesMod().convertConditionListToColorItemIdList(colouring), missing = joined({colouring});
    // What remains is what the player must still buy. The removal works on the joined list, as the
    // whole colouring is still needed for the comparison below.
    missing.removeIf([](const Value& condition) { return clothesMod().isUnlockColorByCondition(condition); });
    const bool isOn =
        ClothesMod::compareTwoColorConditionList(clothesMod().getSelfClotheConditionList(outfit), colouring);
    const auto apply = [=](const Done& done) { clothesMod().requestSaveClothColor(outfit, ids, done); };
    // Buys all missing colours in one request and saves the suit from its callback, since saving
    // needs them unlocked. The page's done goes to the save alone, so it isn't called between the
    // two steps.
    const auto buy = [=, wanted = clothesMod().convertConditionListToColorItemIdList(missing)](const Done& done) {
        clothesMod().requestExchangeColorPlace(wanted, [=](const Value&) { apply(done); });
    };
    return {.icon = Icon::picture(faceOfRuler(outfit, ids).bust()),
        .title = name,
        .actions = {missing.size() == 0
                        ? applyButton(apply, isOn)
                        : priced({.label = common("BUY"), .run = buy, .style = Action::danger}, costsOf(missing))},
        .isMarked = isOn};
}

void showSuits(Sheet& sheet, const Value& outfit) {
    constexpr int saved = 0;
    const Value suits = wardrobe::getClothesColorSuitListByClothId(outfit);
    // Suits of type 0 are left out, so that the heading promises ready-made ones only. This comes
    // before the colourings are fetched, which are then looked up by the same TypeId.
    suits.removeIf([](const Value& suit) { return suit["TypeId"] == saved; });
    const Value colourings = wardrobe::getClothesSuitColorCfg(outfit, suits);
    if (suits.size() > 0) sheet.heading(text("READY_MADE"));
    sheet.rows(
        suits, [=](const Value& suit) { return suitRow(outfit, suit["TypeName"].text(), colourings[suit["TypeId"]]); });
}

void openDyeing(const Value& outfit) {
    const Value id = outfit["ItemId"];
    const auto tool = wardrobe::getChangeClothesColorTool(id);
    const auto show = [id, tool](Sheet& sheet) {
        // The dyes are shown as holdings because unlocking a colour is paid in them.
        for (const Value& dye : clothesMod().getColorCostItemList().items()) sheet.holding(dye[1], dye[2]);
        showSuits(sheet, id);
        // Each position of the outfit has its own heading, with its colours beneath.
        for (const Value& place : tool.getItemPositionIdList().items()) {
            sheet.heading(place["ItemPositionName"].text());
            sheet.rows(tool.getColorCfgByItemPositionId(place["ItemPositionId"]), colourRow);
        }
    };
    openBox({.title = outfit["Name"].text(), .tabs = {{.show = show}}});
}

Row outfitRow(const Value& outfit) {
    // A cost of 300 gives the special item 16, 300 times. Without a cost the count isn't above 0,
    // and the outfit can't be bought here.
    const Value id = outfit["ItemId"], price = Value::list({ITEMTYPE::SPECIAL_ITEM, silk, outfit["GoldSilkCost"]});
    const bool isWorn = isSameId(id, roleMod().getHeadId());
    const auto wear = [id](const Done& done) { headMod().updateHead(id, done); };
    Row row{.icon = Icon::picture(faceOfRuler(id).bust()), .title = outfit["Name"].text(), .isMarked = isWorn};
    // Three cases: an owned outfit can be worn and perhaps dyed, one with a price can be bought,
    // and any other has no button, only a line that tells how it is got.
    if (outfit["AlreadyGet"]) {
        // Only an outfit held for a limited time shows how long is left.
        if (const Value item = itemMod().getItemInfo(ITEMTYPE::CLOTHES, id); item["IsTimeLimit"].integer() != 0)
            row.note = timeLeft(item["ExpireTime"]);
        if (clothesMod().isUnlockNewClothesScene() && clothesMod().isChangeColorClothes(id))
            row.actions.push_back({text("DYE"), [outfit] { openDyeing(outfit); }, Action::plain});
        row.actions.push_back(
            {.label = text(isWorn ? "WORN" : "WEAR"), .run = wear, .refusal = isWorn ? common("IS_CHOSEN") : ""});
    } else if (price[3].integer() > 0) {
        // Buying sends the same request as wearing. The button differs in its price and in the
        // question asked first.
        row.actions.push_back(priced({.label = common("BUY"),
                                         .run = wear,
                                         .style = Action::danger,
                                         .question = text("BUY_OUTFIT", {{"{name}", row.title}})},
            Value::list({price})));
    } else row.detail = outfit["IsCanExchange"] ? text("HAS_VOUCHER") : outfit["FromDesc"].text(text("WON_IN_EVENTS"));
    return row;
}

// A new role begins in one of these.
Value startingClothes(std::int64_t sex) {
    const Value rows = joined({itemMod().getItemCfg(ITEMTYPE::CLOTHES)});
    rows.removeIf([sex](const Value& outfit) {
        // Leaves outfits of the given sex that belong to no activity, cost no silk and aren't worn
        // now.
        return outfit["Sex"] != sex || outfit["ActivityType"].integer() != 0 || outfit["GoldSilkCost"].integer() > 0 ||
               isSameId(outfit["ItemId"], roleMod().getHeadId());
    });
    return rows;
}

// Those of the own sex that the player doesn't have yet.
Value newStart() {
    const Value rows = startingClothes(roleMod().getSex().integer());
    // Owned outfits are dropped for a new start only. For a change of sex, startingClothes is used
    // as it is, so owned ones stay among the choices.
    rows.removeIf([](const Value& outfit) { return itemMod().checkHasClothes(outfit["ItemId"]); });
    return rows;
}

void pickOutfit(const Value& outfits, const std::string& title, Callback<Value> chosen) {
    const auto cellOf = [](const Value& outfit) {
        return Cell{Icon::item(ITEMTYPE::CLOTHES, outfit["ItemId"]), outfit["Name"].text()};
    };
    // The callback gets the outfit's id, not its record.
    pickOne({.title = title, .among = outfits}, cellOf,
        [chosen = std::move(chosen)](const Value& outfit) { chosen(outfit["ItemId"]); });
}

// Each is offered to those who hold its item.
void showChanges(Sheet& sheet) {
    // The ids of the two special items, one of which pays for each change.
    constexpr int anotherStart = 97, anotherSex = 109;
    const std::int64_t sex = roleMod().getSex().integer();
    const auto changeSex = [sex](const Done& done) {
        // 1 - sex swaps the two values: 0 gives 1 and 1 gives 0. It must be the same in the list
        // and in the request, or the outfit would not fit the new sex.
        pickOutfit(startingClothes(1 - sex), text("CHANGE_SEX"),
            [=](const Value& id) { headMod().changeRoleSexCloth(id, 1 - sex, done); });
    };
    const auto changeStart = [](const Done& done) {
        pickOutfit(
            newStart(), text("CHANGE_START"), [done](const Value& id) { headMod().changeRoleInitCloth(id, done); });
    };
    // Without the item the button isn't shown at all; with it, one piece is the price.
    const auto offer = [&](int item, const Action& change) {
        if (itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, item) > 0)
            sheet.button(priced(change, ITEMTYPE::SPECIAL_ITEM, item, 1));
    };
    // A player who owns every starting outfit still sees this button, but it is refused with the
    // reason, as the picker would be empty.
    offer(anotherStart, {.label = text("CHANGE_START"),
                            .run = changeStart,
                            .style = Action::plain,
                            .refusal = newStart().size() > 0 ? "" : text("HAS_ALL_STARTS")});
    offer(anotherSex, {.label = text("CHANGE_SEX"), .run = changeSex, .style = Action::plain});
}

// Which outfits are listed, for as long as the page is open.
struct Filter {
    std::int64_t kind = 0;    // 0: all
    bool isOwned = false;
};
using SharedFilter = std::shared_ptr<Filter>;

Action kindButton(const Value& kinds, const SharedFilter& filter) {
    const Value ids = Value::table();
    for (const Value& kind : kinds.items()) ids.push(kind["TypeId"]);
    // The choice works on bare ids, so the names are looked up again in the captured kinds.
    const auto nameOf = [kinds](const Value& id) { return findRecord(kinds, {{"TypeId", id}})["TypeName"].text(); };
    return choiceButton(
        {textsOf("SETTINGS")["KIND"].text(), ids, filter->kind, nameOf}, [filter](const Value& id, const Done& done) {
            filter->kind = id.integer();
            done();
        });
}

Action ownedButton(const SharedFilter& filter) {
    const auto change = [filter](const Done& done) {
        // The filter is changed before done is called, so that whatever done draws already follows
        // it.
        filter->isOwned = !filter->isOwned;
        done();
    };
    // The label names what a press will bring, not what is listed now.
    return {.label = text(filter->isOwned ? "SHOW_ALL" : "SHOW_OWNED"), .run = change, .style = Action::plain};
}

void showClothes(Sheet& sheet, const SharedFilter& filter) {
    const Value kinds = wardrobe::getClothesClassList();
    sheet.holding(ITEMTYPE::SPECIAL_ITEM, silk);
    sheet.rows(
        wardrobe::getClothesListByFilter({{"typeId", filter->kind}, {"alreadyGet", filter->isOwned}}), outfitRow);
    // With a single kind there is nothing to choose between.
    if (kinds.size() > 1) sheet.button(kindButton(kinds, filter));
    sheet.button(ownedButton(filter));
    showChanges(sheet);
}
}

Tab clothesTab() {
    // The filter is made with the tab and held by this function, so it outlasts a single drawing.
    // Another call of clothesTab starts again with all kinds, owned or not.
    return {.label = text("CLOTHES"),
        .show = [filter = std::make_shared<Filter>()](Sheet& sheet) { showClothes(sheet, filter); }};
}
