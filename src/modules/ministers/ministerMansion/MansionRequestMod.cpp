/*
 * Sends the player's mansion actions to the server and spreads each agreed reply over the client's
 * copies. A request starts from a place on the map, which is turned into a BuildingId, or dropped
 * if no mansion stands there. Its reply then goes to the mansion module, the items and the
 * minister records, and only after that to the caller's callback, so that a screen reads fresh
 * data. House data lives twice, in the full mansions and in the login record's rows, and both have
 * to be kept in step here.
 */
#include "modules/ministers/ministerMansion/MansionRequestMod.h"

#include "enum/GIVING_GIFTS_TB_TASK_ID.h"
#include "enum/ITEMTYPE.h"
#include "modules/activities/crossTalentPower/TalentConflict.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/ministerMansion/MinisterMansionMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"

namespace {
constexpr int levelOfNextHouse = 10;        // a house that reaches it opens the next one
constexpr double beforeGiftOffer = 1000;    // ms

Value buildingIdOf(const Value& orderId) { return ministerMansionMod().getMansionBuildInfo(orderId)["BuildingId"]; }

// Does nothing when the minister has no record.
void takeFightPower(const Value& ministerId, const Value& reply) {
    if (const Value minister = ministerMod().getMinisterInfo(ministerId)) minister.merge(picked(reply, {"FightPower"}));
}

// The rows that count for the owner's attributes
Value rowsOf(const Value& buildingId, const Value& houseId) {
    // These are the login record's own rows, not copies, so a merge or set on them changes that
    // record.
    return filtered(ministerMansionMod().getMinisterMansionHouseBuilding().first,
        {{"BuildingId", buildingId}, {"HouseId", houseId}});
}

void takeHouseRank(const Value& buildingId, const Value& houseId, const Value& reply) {
    for (Value row : rowsOf(buildingId, houseId).items()) row.merge(picked(reply, {"HouseRank"}));
}

void markMansion(const Value& orderId) {
    eventManager().dispatchEvent("update_ministerMansion_name_box_redPoint", orderId);
}

// Serves the changes of guests, after which the red point of each mansion is checked, not just
// that of the changed one.
void markAllMansions() {
    for (auto [orderId, mansion] : ministerMansionMod().getMinisterMansionBuildingList().fields())
        markMansion(orderId.integer());
}

// Adds the house that follows this one in the owner's list, at level 1 and without a guest. If the
// owner opens houses 1, 2 and 3 and house 2 has just reached level 10, house 3 is pushed. Since
// MinisterCfgId and IsNpc are both 0, the new house counts as unoccupied and adds nothing to the
// mansion's percentages.
void openNextHouse(const MansionRequestMod::House& house) {
    const Value houses =
        ministerMansionMod().getMinisterMansionHouse(ministerMansionMod().ownerOf(house.orderId)).first;
    const int position = positionOf(houses, {{"HouseId", house.houseId}});
    const Value next = houses[position + 1];
    // Position 0 means the house is not in the list; without this test the first house would be
    // taken for the next one. The last house has no successor.
    if (position == 0 || !next) return;
    ministerMansionMod()
        .getMansionBuildInfo(house.orderId)
        .make("HouseList")
        .push({{"HouseId", next["HouseId"]}, {"MinisterCfgId", 0}, {"Lv", 1}, {"IsNpc", 0}});
}

void offerGiftsForHouses() {
    givingGiftsMod().checkNamedThings(
        GIVING_GIFTS_TB_TASK_ID::MANSION_LV, [](const Value& house) { return ministerMansionMod().getHouseLv(house); });
}
}

// Adds the ids of the mansion and the house to the caller's own table, so a caller that needs its
// fields afterwards must pass a copy.
void MansionRequestMod::sendFor(const House& house, int action, const Value& fields, Reply agreed) {
    const Value buildingId = buildingIdOf(house.orderId);
    if (!buildingId) return;
    fields.merge({{"BuildingId", buildingId}, {"HouseId", house.houseId}});
    send(action, fields, [=](const Value& reply) { agreed(reply); });
}

// The list has to be stored by updateData before setBuildingListInfo can sort the mansions by
// their places.
void MansionRequestMod::getMansionMainData(Reply done) {
    send(16701, {}, [=](const Value& reply) {
        ministerMansionMod().updateData(reply);
        ministerMansionMod().setBuildingListInfo();
        done(reply);
        // The guest of the first house in the first mansion becomes the last dispatched one;
        // without such a house the earlier value stays.
        if (const Value house = reply["BuildingList"][1]["HouseList"][1])
            ministerMansionMod().setDispatchMinisterId(house["MinisterCfgId"]);
    });
}

// updateData gets the place along with the reply, because it stores the new mansion only when it
// knows where that stands.
void MansionRequestMod::ministerMansionBuildBuilding(const Value& ownerId, const Value& orderId, Reply done) {
    ministerMansionMod().setMansionId(orderId);
    send(16702, {{"MinisterCfgId", ownerId}, {"OrderId", orderId}}, [=](const Value& reply) {
        ministerMansionMod().updateData(reply, orderId);
        done(reply);
        // The login record lists mansions separately from the full ones, so it needs a short row
        // of its own for the new mansion.
        const Value buildings = ministerMansionMod().getMinisterMansionHouseBuilding().second;
        buildings.push(
            {{"OrderId", orderId}, {"MinisterCfgId", ownerId}, {"BuildingId", reply["Building"]["BuildingId"]}});
        markMansion(orderId);
        reply.set("BuildingNum", buildings.size());
    });
}

// Goes to netProtocol directly, because a reply with a Stat other than 0 may be a talent conflict,
// which has to be looked at before it is shown as a plain refusal.
void MansionRequestMod::ministerMansionUpdataBuilding(
    const House& house, const Value& ownerId, Reply done, int scene, int paragonCheck) {
    const Value buildingId = buildingIdOf(house.orderId);
    if (!buildingId) return;
    // Sends the same upgrade again with ParagonCheck 2 instead of the default 1. It is handed to
    // the conflict check, which decides about calling it, and is bound to this module's life since
    // it may run much later.
    const auto goOn = [=, this] { ministerMansionUpdataBuilding(house, ownerId, done, 0, 2); };
    const auto answered = [=, this, goOn = life.whileAlive(goOn)](const Value& reply) {
        if (isTalentConflict(reply, {ownerId, goOn})) return;
        if (reply["Stat"] != 0) return toast(reply["Info"].text());
        raiseHouse(house, buildingId, ownerId, reply);
        done(reply);
        eventManager().dispatchEvent(
            "update_ministerMansion_build_red_Point", {{"mansionId", house.orderId}, {"houseId", house.houseId}});
    };
    netProtocol().action(16703,
        {{"BuildingId", buildingId}, {"HouseId", house.houseId}, {"Scene", scene}, {"ParagonCheck", paragonCheck}},
        life.whileAlive(answered));
}

// Applies an agreed upgrade: first the tokens left, then the level in both copies of the house,
// then the owner's power. It must run before the caller's callback.
void MansionRequestMod::raiseHouse(
    const House& house, const Value& buildingId, const Value& ownerId, const Value& reply) {
    ministerMansionMod().updateData(reply);
    itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, MansionTables::mansionToken, reply["LeftItem"]);
    ministerMansionMod().updateDataHouseData(reply, house.orderId, house.houseId);
    const Value level = reply["HouseLv"];
    // The reply calls the level HouseLv, the rows call it Lv. Without a level in the reply they
    // stay as they are.
    if (level)
        for (Value row : rowsOf(buildingId, house.houseId).items()) row.set("Lv", level);
    takeFightPower(ownerId, reply);
    // Tests for equality, so the next house is opened once, on reaching level 10, and not again at
    // 11 or 12.
    if (level == levelOfNextHouse) openNextHouse(house);
    performWithDelay(beforeGiftOffer, offerGiftsForHouses);
}

// Puts a guest into a house. The power that changes is that of guest.ownerId, the mansion's owner,
// not that of the guest.
void MansionRequestMod::ministerMansionDispatchMinister(const House& house, const Guest& guest, Reply done, int isNpc) {
    const Value buildingId = buildingIdOf(house.orderId);
    const Value placed = {{"MinisterCfgId", guest.ministerId}, {"IsNpc", isNpc}};
    // A copy is sent because sendFor writes the ids of mansion and house into it, and these would
    // otherwise get into the reply through the merge below.
    sendFor(house, 16704, placed.copy(), [=](const Value& reply) {
        // Puts the guest into the reply, since updateDataHouseData takes the house's new occupant
        // from there.
        reply.merge(placed);
        ministerMansionMod().updateDataHouseData(reply, house.orderId, house.houseId);
        // A house that had no row in the login record gets one now, at level 1. That new row
        // carries no MinisterCfgId, which isOccupied still counts as occupied.
        if (const Value row = rowsOf(buildingId, house.houseId)[1])
            row.merge(picked(reply, {"HouseRank", "IsNpc", "MinisterCfgId"}));
        else
            ministerMansionMod().getMinisterMansionHouseBuilding().first.push({{"HouseId", house.houseId}, {"Lv", 1},
                {"BuildingId", buildingId}, {"HouseRank", reply["HouseRank"]}, {"IsNpc", isNpc}});
        takeFightPower(guest.ownerId, reply);
        ministerMansionMod().setDispatchMinisterId(guest.ministerId);
        markAllMansions();
        done(reply);
    });
}

// The full mansion takes the new rank in each mode, but the login record's rows take it only in
// mode 0.
void MansionRequestMod::ministerMansionChangeMinister(const House& house, const Guest& guest, int mode, Reply done) {
    const Value buildingId = buildingIdOf(house.orderId);
    sendFor(house, 16705, {{"MinisterCfgId", guest.ministerId}}, [=](const Value& reply) {
        reply.set("MinisterCfgId", guest.ministerId);
        if (!reply["IsNpc"]) reply.set("IsNpc", 0);    // the stranger whom a minister replaces has gone
        ministerMansionMod().updateDataHouseData(reply, house.orderId, house.houseId);
        ministerMansionMod().updateData(reply);
        takeFightPower(guest.ownerId, reply);
        if (mode == 0) takeHouseRank(buildingId, house.houseId, reply);
        markAllMansions();
        done(reply);
    });
}

// Spends item groups on the guest of a house. The items left, the house's rank and its experience
// come from the reply; nothing is reckoned here.
void MansionRequestMod::ministerMansionCultureMinister(
    const House& house, const Value& ministerId, const Items& items, Reply done) {
    const Value buildingId = buildingIdOf(house.orderId);
    const Value fields = {{"MinisterCfgId", ministerId}, {"ItemGroupId", items.groupId}, {"GroupNum", items.count}};
    sendFor(house, 16706, fields, [=](const Value& reply) {
        ministerMansionMod().updateData(reply);
        itemMod().takeLeft(reply["LeftItemList"]);
        ministerMansionMod().updateDataHouseData(reply, house.orderId, house.houseId);
        // The minister passed in is the one who is cultured, so the owner, whose power changes, is
        // looked up by the mansion's place.
        takeFightPower(ministerMansionMod().ownerOf(house.orderId), reply);
        takeHouseRank(buildingId, house.houseId, reply);
        done(reply);
        eventManager().dispatchEvent(
            "update_ministerMansion_culture_red_Point", {{"mansionId", house.orderId}, {"houseId", house.houseId}});
    });
}

// Concerns the whole mansion and no single house, so it looks up the BuildingId itself instead of
// using sendFor. The name is stored before the callback and the red point follows after it.
void MansionRequestMod::ministerMansionBestowingWord(const Value& orderId, const Value& wordId, Reply done) {
    const Value buildingId = buildingIdOf(orderId);
    if (!buildingId) return;
    send(16707, {{"BuildingId", buildingId}, {"WordId", wordId}}, [=](const Value& reply) {
        ministerMansionMod().getMansionBuildInfo(orderId).set("BestowingWordId", wordId);
        done(reply);
        markMansion(orderId);
    });
}

void MansionRequestMod::ministerMansionMankMinisterRank(const House& house, const Value& ministerId, Reply done) {
    sendFor(house, 16708, {{"MinisterCfgId", ministerId}}, [=](const Value& reply) {
        ministerMansionMod().updateData(reply);
        const Value minister = tableOr(ministerMod().getMinisterInfo(ministerId));
        // Must come before the merge, which overwrites the rank: on a rise from 5 to 6 this keeps
        // 5 for the screen.
        ministerMansionMod().setOldRank(minister["Rank"]);
        minister.merge(picked(reply, {"Rank", "FightPower"}));
        // The new attributes are not merged with the rank but travel in the reply, so the screen
        // decides when they take effect.
        reply.set("attributeUpdateFunc",
            Value::handle(ministerAttributeMod().holdMinisterAttribute(minister, reply["Attribute"])));
        ministerMansionMod().updateDataHouseData(reply, house.orderId, house.houseId);
        minister.merge(picked(reply, {"Aptitude"}));
        // Only mansions that this minister owns are marked, not those where he is a guest.
        for (auto [orderId, mansion] : ministerMansionMod().getMinisterMansionBuildingList().fields())
            if (isSameId(mansion["MinisterCfgId"], ministerId)) markMansion(orderId.integer());
        done(reply);
    });
}

void MansionRequestMod::ministerMansionItemReturn(Reply done) {
    send(16709, {}, [=](const Value& reply) {
        ministerMansionMod().updateData(reply);
        itemMod().receive(reply["AwardList"]);
        // Comes after the reply's own fields, because updateData keeps the count it was given
        // last.
        ministerMansionMod().updateData({{"ItemReturnNum", 0}});
        done(reply);
    });
}
