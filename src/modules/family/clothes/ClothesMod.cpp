/*
 * Keeps the colourings that the player has saved, as lists of colour items for each outfit, and
 * turns them into skin names for the figure. Saved items are laid over the outfit's base colouring
 * by the inherited ClothesColours, and the resulting conditions give the names. The saved list is
 * filled at init and changed through updateAllColorItemIdList, which the save request calls with
 * what the server returned.
 */
#include "modules/family/clothes/ClothesMod.h"

#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
Value without(const Value& names, const Value& others) {
    // The names are gathered into a list through joined, and the removal works on that one.
    const Value left = joined({names});
    left.removeIf([&](const Value& name) { return containsId(others, name); });
    return left;
}
}

// A list that the login lacks stays out of its data: there it would unlock the screen.
void ClothesMod::init() {
    // Only the member gets an empty table in place of a missing list. isUnlockNewClothesScene goes
    // on asking the login data itself.
    saved = tableOr(dataMod().getRoleData("RoleClothesColor"));
    isInTest = false;
}

bool ClothesMod::isUnlockNewClothesScene() const { return isInTest || dataMod().getRoleData("RoleClothesColor"); }

// A missing login day counts as day 1, so the guide stays hidden then and can show from day 2.
bool ClothesMod::isShowNewViewGuide() const { return roleMod().getRoleLoginDay().integer(1) > 1; }

Value ClothesMod::getAllColorItemIdList(const Value& outfitId) const {
    // An outfit without saved colours gives an empty table, which leaves its base colouring
    // unchanged when laid over it.
    return tableOr(findRecord(saved, {{"HeadId", outfitId}})["DefaultColor"]);
}

Value ClothesMod::getCurrentColorItemIdList() const { return getAllColorItemIdList(roleMod().getHeadId()); }

void ClothesMod::updateAllColorItemIdList(const Value& outfitId, const Value& colourItemIds) {
    // A first save adds a row without colours, and the loop below then fills it together with any
    // other rows of the same outfit.
    if (!findRecord(saved, {{"HeadId", outfitId}}))
        saved.push({{"RoleGuid", roleMod().getRid() ? roleMod().getRid() : Value("")}, {"HeadId", outfitId}});
    for (const Value& colouring : filtered(saved, {{"HeadId", outfitId}}).items())
        colouring.set("DefaultColor", tableOr(colourItemIds));
}

Value ClothesMod::getSelfClotheConditionList(const Value& outfitId) const {
    return getClotheConditionWithExtraList(outfitId, getAllColorItemIdList(outfitId));
}

ClothesMod::Skins ClothesMod::getSpineSkinNameList(const Value& outfitId, const Value& changes, bool asSaved) const {
    // Outfits that cannot be dyed get an empty list of names and no colouring.
    if (!isChangeColorClothes(outfitId)) return {Value::table(), {}};
    const Value colouring =
        asSaved ? getSelfClotheConditionList(outfitId) : getClotheConditionWithExtraList(outfitId, changes);
    return {getSpineSkinNameListByConditionList(colouring), colouring};
}

Value ClothesMod::getSpineSkinNameListByConditionList(const Value& conditions) {
    const std::string prefix = cfgManager()["clothesSpineFrameCfg"]["PLACE_NAME"].text();
    const Value names = Value::table();
    for (const Value& condition : conditions.items())
        names.push(prefix + condition[2].text() + "_" + condition[3].text());
    return names;
}

ClothesMod::SkinChange ClothesMod::getNeedDealSkinNameListData(const Value& previous, const Value& next) {
    if (!previous || !next) return {};
    // Nothing is worn yet, so the whole new list is put on and takeOff stays an empty table.
    if (previous.size() == 0) return {.putOn = next};
    // Skins found in both lists are left alone: going from 3_1 and 4_2 to 3_1 and 4_5 takes off
    // 4_2 and puts on 4_5.
    if (previous.size() == next.size()) return {without(previous, next), without(next, previous)};
    // Lists of different, non-zero lengths are not compared. Both are reported to the archive, and
    // the figure keeps its skins.
    const Value lists = {{"BeforeSkinNameList", previous}, {"CurrentSkinNameList", next}};
    archiveMod().saveCostumeInfo({{"ActionId", "10131"}, {"CostumeLog", lists.json()}, {"Type", "Length is unequal"}});
    return {};
}

void ClothesMod::requestExchangeColorPlace(const Value& colours, Reply done) {
    send(10130, {{"ItemList", colours.json()}}, [=](const Value& reply) {
        // The bought colours and the remaining cost items are booked before done, so the caller
        // already sees the new counts.
        itemMod().saveAwardList(reply["AwardList"]);
        itemMod().takeLeft(reply["CostItem"]);
        done(reply);
    });
}

void ClothesMod::requestSaveClothColor(const Value& outfitId, const Value& colourItemIds, Reply done) {
    send(10131, {{"HeadId", outfitId}, {"ClothesColor", colourItemIds.json()}}, [=, this](const Value& reply) {
        // What is stored comes from the reply and not from the arguments. If either field is
        // missing the saved colours stay as they were, and done is still called.
        if (reply["HeadId"] && reply["ClothesColor"]) updateAllColorItemIdList(reply["HeadId"], reply["ClothesColor"]);
        done(reply);
    });
}
