/*
 * Sends the player's actions in the harem to the server and writes the replies into the local
 * data. A reply is spread over several holders: the map's palaces and chambers, the shared court
 * record, the consorts, the items and, for building and upgrading, a second list of palaces in the
 * login data. The data is written first, then done runs, and where an event follows it comes after
 * done, so both find the new state. Helpers at the top keep the copies in step and are shared by
 * the actions.
 */
#include "modules/family/haremMapCache/HaremMapActionMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/failingFirst.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/haremMapCache/HaremMapCacheMod.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/dinner/DinnerMod.h"

namespace {
HaremMapCacheMod& map() { return haremMapCacheMod(); }
// One record for what belongs to no single palace: prosperity, the drafts, the main building's
// dresses.
Value court() { return map().getChooseData(); }

// What is written for a palace or a consort that is not there goes nowhere.
Value palaceOf(const Value& palaceId) { return tableOr(map().getHaremBuildingInfo(palaceId)); }
Value consortOf(const Value& concubineId) { return tableOr(haremMod().getConcubineInfo(concubineId)); }

// The tasks read the palaces from the login data.
Value ownPalaces() { return dataMod().getTbData()["RoleData"].make("TbPalaceBuildings"); }
// The second copy of a palace, beside that of palaceOf. A change to a field that both hold has to
// be written to both.
Value ownPalaceOf(const Value& palaceId) { return tableOr(findRecord(ownPalaces(), {{"PalaceId", palaceId}})); }

void lockPalaces(bool isLocked) { eventManager().dispatchEvent("ui_harem_map_set_check_palace_lock_flag", isLocked); }

void addChamber(const Value& reply) {
    // Replies without a new chamber leave the list as it is.
    if (const Value chamber = reply["PartialPalace"]) map().getChambers().push(chamber);
}

// One minister grows with the palaces.
void hanldeBuildExtra(const Value& extra) {
    constexpr int steward = 100;
    const Value minister = ministerMod().getMinisterInfo(steward);
    // Without extra data, or while the player lacks this minister, nothing grows.
    if (!extra || !minister) return;
    if (const Value attributes = extra["Attribute"])
        ministerAttributeMod().updateMinisterAttribute(minister, attributes);
    // Merged after the attributes, so the values from the reply are the ones that stand in the
    // end.
    minister.merge(picked(extra, {"FightPower", "Aptitude"}));
}

Value occupantOf(const Value& palaceId, const Value& chamberId) {
    const Value listed = map().getPartialPalacesData(palaceId, chamberId)["ConcubineId"];
    // The occupant of chamber 1 may be noted only at the palace itself, so that is asked when the
    // chamber names nobody. Other chambers have no such second place.
    return !listed && chamberId == 1 ? palaceOf(palaceId)["ConcubineId"] : listed;
}

void house(const Value& palaceId, const Value& chamberId, const Value& concubineId) {
    if (!concubineId) return;
    map().getPartialPalacesData(palaceId, chamberId).set("ConcubineId", concubineId);
    // Chamber 1 is noted twice, and both places must agree, or occupantOf and the palace would
    // name different consorts.
    if (chamberId == 1) palaceOf(palaceId).set("ConcubineId", concubineId);
}

// Whoever lived there takes the place that the newcomer has left, or has none any more.
void move(const Value& reply, const Value& askedPalaceId) {
    const Value newcomer = reply["ConcubineId"], other = reply["ReplaceConcubineId"], left = reply["ReplacePalaceId"];
    // The old occupant must be looked up before house overwrites her chamber. Say A leaves palace
    // 3 for a chamber of palace 5 where B lives: B is set to 0 here, A gets the chamber and palace
    // 5, and the last two lines put B into palace 3.
    if (newcomer) consortOf(occupantOf(reply["PalaceId"], reply["ChamberId"])).set("PalaceId", 0);
    house(reply["PalaceId"], reply["ChamberId"], newcomer);
    consortOf(newcomer).set("PalaceId", askedPalaceId);
    // If the newcomer comes from no known palace, there is nothing to swap, and the former
    // occupant stays at 0.
    if (!map().getHaremBuildingInfo(left)) return;
    house(left, reply["ReplaceChamberId"], other);
    consortOf(other).set("PalaceId", left);
}

void takeDraft(const Value& draft) {
    constexpr int draftToken = 66;
    court().merge(picked(draft, {"DraftLeft", "LastDraftTime", "ItemLeft"}));
    // The tokens left are kept in the court record and among the items; both are set from the same
    // reply. It is the number that remains, not the number spent.
    itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, draftToken, draft["ItemLeft"]);
}

Value saveMaids(const Value& maidId, const Value& count) {
    const Value award = {{"ItemType", ITEMTYPE::HAREM_ITEM}, {"ItemId", maidId.integer()}, {"Count", count.integer()}};
    // Adds the maids to the items and hands the same award back, so that a caller can list it for
    // display.
    itemMod().saveAwardList(Value::list({award}));
    return award;
}
}

void HaremMapActionMod::gotoHaremMap(Reply done) {
    // The harem is requested only after the dinner menu has answered, and not at all if this
    // module's life has ended by then.
    dinnerMod().getDinnerMainMenu(life.whileAlive([=, this](const Value&) { getMyHaremData(done); }));
}

void HaremMapActionMod::getMyHaremData(Reply done, const Value& visitedRid, const Value& visitedServerId) {
    send(16150, {{"VisitorRid", visitedRid}, {"VisitorServerId", visitedServerId}}, [=](const Value& reply) {
        // A visited role's id marks the data as someone else's; without one it is the player's own
        // harem.
        map().initData(reply, bool(visitedRid));
        done(reply);
        map().rememberDinnerDress();
    });
}

void HaremMapActionMod::buildPalace(const Value& palaceId, Reply done) {
    send(16151, {{"PalaceId", palaceId}}, [=](const Value& reply) {
        // Only these fields enter the new record, which goes into both palace lists so that the
        // tasks see the palace too.
        const Value palace =
            picked(reply, {"PalaceId", "PalaceLv", "PalaceState", "ConcubineId", "Popularity", "HaremNum",
                              "LastChangeTime", "BuiltCompleteTime", "PalaceCostumeList", "CurrentPalaceCostume"});
        map().getPalacesList().push(palace);
        ownPalaces().push(palace);
        done(reply);
        eventManager().dispatchEvent("harem_map_construct_palace", reply);
    });
}

void HaremMapActionMod::finishBuild(const Value& palaceId, int useGold, Reply done) {
    auto finished = [=](const Value& reply) {
        // Level and state go into both copies; a copy that is not found is skipped without harm.
        for (const Value& palace : {palaceOf(palaceId), ownPalaceOf(palaceId)})
            palace.merge(picked(reply, {"PalaceLv", "PalaceState"}));
        roleMod().updateResource("Golds", reply["RemainGold"]);
        court().merge(picked(reply, {"Prosperity"}));
        addChamber(reply);
        hanldeBuildExtra(reply["Extra"]);
        done(reply);
        eventManager().dispatchEvent("harem_finish_build", reply);
        // Counted after addChamber, so a chamber that came with this reply is included.
        reply.set("PalaceNum", map().getChambers().size());    // for the gift offers
    };
    // Locked before the request leaves. The unlocking is handed to the reply's handler and to the
    // failure handler, since a lock left behind would keep the palaces closed.
    lockPalaces(true);
    const auto unlock = [] { lockPalaces(false); };
    netProtocol().action(finishPalace, {{"PalaceId", palaceId}, {"UseGold", useGold}},
        life.whileAlive(failingFirst(finished, unlock)), life.whileAlive(unlock));
}

void HaremMapActionMod::unlockPartialPalace(const Value& palaceId, const Value& chamberId, Callback<> done) {
    send(openChamber, {{"PalaceId", palaceId}, {"ChamberId", chamberId}}, [=](const Value& reply) {
        // The first entry of the remaining items carries the gold that is left, which replaces the
        // old amount.
        roleMod().updateResource("Golds", reply["RemainItem"][1]["GameGold"]);
        addChamber(reply);
        done();
    });
}

void HaremMapActionMod::concubineEnter(
    const Value& palaceId, const Value& concubineId, const Value& chamberId, Reply done) {
    send(16153, {{"PalaceId", palaceId}, {"ConcubineId", concubineId}, {"ChamberId", chamberId}},
        [=](const Value& reply) {
            // The reply names the places for the swap, while the newcomer's own record gets the
            // palace that was asked for. All of this is done before done and the event run.
            move(reply, palaceId);
            court().merge(picked(reply, {"LastChangeTime"}));
            done(reply);
            eventManager().dispatchEvent("harem_concubine_enter_palace", reply);
        });
}

void HaremMapActionMod::dispatchHaremMaind(const Value& palaceId, const Value& maidId, int times, Reply done) {
    send(16154, {{"PalaceId", palaceId}, {"HaremId", maidId}, {"UpgradeTime", times}}, [=](const Value& reply) {
        // Set before done, because the reply is extended here with the maid that the request
        // named.
        reply.set("ItemId", maidId);
        palaceOf(palaceId).merge(picked(reply, {"PalaceLv", "Popularity"}));
        court().merge(picked(reply, {"Prosperity"}));
        itemMod().updateItemNum(ITEMTYPE::HAREM_ITEM, maidId, reply["HaremRemain"]);
        hanldeBuildExtra(reply["Extra"]);
        // The two copies take different fields: the map's gets the popularity, the login data's
        // the prosperity. The level goes to both.
        ownPalaceOf(palaceId).merge(picked(reply, {"PalaceLv", "Prosperity"}));
        done(reply);
        // Added only after done, so it is there for the event's listeners but not yet while done
        // runs.
        reply.set("count", times);
        eventManager().dispatchEvent("harem_building_upgrade", reply);
    });
}

void HaremMapActionMod::unlockMainBuildingDress(const Value& dressId, Reply done) {
    send(16155, {{"DressId", dressId}}, [=](const Value& reply) {
        itemMod().takeLeft(reply["ItemCount"]);
        // A reply without a list keeps the dresses known so far instead of wiping them.
        if (const Value dresses = reply["DressList"]) court().set("DinnerDressList", dresses);
        court().merge(picked(reply, {"Prosperity"}));
        done(reply);
        eventManager().dispatchEvent("harem_unlock_main_building_dress", reply);
    });
}

void HaremMapActionMod::changeMainBuildingDress(const Value& dressId, Reply done) {
    send(16156, {{"DressId", dressId}}, [=](const Value& reply) {
        // The new dress is taken from the request, not from the reply.
        court().set("CurrentDinnerDress", dressId);
        done(reply);
        eventManager().dispatchEvent("harem_change_main_building_dress", reply);
    });
}

void HaremMapActionMod::unlockPalaceCostume(const Value& palaceId, const Value& costumeId, Reply done) {
    send(16158, {{"PalaceId", palaceId}, {"CostumeId", costumeId}}, [=](const Value& reply) {
        itemMod().takeLeft(reply["Item"]);
        palaceOf(palaceId).merge(picked(reply, {"PalaceCostumeList", "CurrentPalaceCostume"}));
        // Counted after the merge, so the costume just unlocked is in the number, and set before
        // done can read it.
        reply.set("PalaceCostumeNum", map().getHaremBuildingTotalSkin());    // for the gift offers
        hanldeBuildExtra(reply["Extra"]);
        done(reply);
    });
}

void HaremMapActionMod::replacePalaceCostume(const Value& palaceId, const Value& costumeId, Reply done) {
    send(16159, {{"PalaceId", palaceId}, {"CostumeId", costumeId}}, [=](const Value& reply) {
        palaceOf(palaceId).merge(picked(reply, {"PalaceCostumeList", "CurrentPalaceCostume"}));
        done(reply);
    });
}

void HaremMapActionMod::getChooseMaidMainScreen(Callback<> done) {
    send(16101, {}, [=](const Value& reply) {
        // Refreshes the draft figures in the court record only; unlike takeDraft, it leaves the
        // item count alone.
        court().merge(picked(reply["HaremRole"], {"DraftLeft", "LastDraftTime", "ItemLeft"}));
        done();
    });
}

void HaremMapActionMod::getChooseMaid(int tokens, Callback<> done) {
    send(16102, {{"ItemNum", tokens}}, [=](const Value& reply) {
        takeDraft(reply["HaremRole"]);
        // A draft may bring no maid. Then the tokens are still updated, but the court record keeps
        // its former ItemId and nothing is added.
        if (const Value maidId = reply["HaremRole"]["ItemId"]) {
            court().set("ItemId", maidId);
            saveMaids(maidId, 1);
        }
        done();
    });
}

void HaremMapActionMod::getTenChooseMaid(Callback<> done) {
    send(16103, {}, [=](const Value& reply) {
        if (const Value draft = reply["HaremRole"]) {
            takeDraft(draft);
            const Value maids = Value::table();
            // The dictionary leads from a maid's id to her count, so the list has one entry per
            // kind: three of maid 7 and seven of maid 9 make two awards, not ten.
            for (const auto& [maidId, count] : draft["CatchHaremDict"].fields()) maids.push(saveMaids(maidId, count));
            court().merge(picked(draft, {"UseItemNum"}));
            court().set("itemList", maids);
        }
        // Runs even if the reply held no draft; itemList is then still that of an earlier one.
        done();
    });
}
