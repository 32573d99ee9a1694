/*
 * Keeps the latest map reply and answers questions about its palaces, chambers, costumes and
 * court. initData replaces the lists, whether for the player's own map or for a visit, and the
 * getters read from them, so they speak of whichever map came last. What the records don't hold,
 * such as the prosperity a level needs or the dresses on offer, comes from the HaremMapTables
 * base.
 */
#include "modules/family/haremMapCache/HaremMapCacheMod.h"

#include "enum/HAREM_PALACE_BUILDING_STATUS.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/dinner/DinnerMod.h"
#include "runtime/Switches.h"
#include "tools/time.h"

void HaremMapCacheMod::initData(const Value& reply, bool isVisit) {
    kept->isVisit = isVisit;
    kept->palaces = tableOr(reply["Palaces"]);
    // Palaces in state 0 are dropped here, so a lookup by id finds nothing for them and the skin
    // count leaves them out.
    kept->palaces.removeIf([](const Value& palace) { return palace["PalaceState"] == 0; });
    kept->court = tableOr(reply["PalaceRole"]);
    kept->chambers = tableOr(reply["PartialPalaces"]);
    kept->partialProfile = tableOr(reply["PartialProfile"]);
    kept->costumes = tableOr(reply["CostumeProfile"]);
    // A profile whose costume is withheld by the switches is no longer found by
    // getCfgPalaceCostume.
    const Value withheld = switches().i18n["UNLOCK_HAREM_PLACE_COSTUME_PROFILE"];
    kept->costumes.removeIf([&](const Value& profile) { return containsId(withheld, profile["CostumeId"]); });
}

Value HaremMapCacheMod::getHaremBuildingInfoWithConcubineId(const Value& concubineId) const {
    return findRecord(kept->palaces, {{"ConcubineId", concubineId}});
}

std::optional<HaremMapCacheMod::Construction> HaremMapCacheMod::getRecentBuildingInfo() const {
    const Value sites = filtered(kept->palaces, {{"PalaceState", HAREM_PALACE_BUILDING_STATUS::UNDER_CONSTR}});
    if (kept->isVisit || sites.size() == 0) return std::nullopt;
    const auto secondsLeft = [](const Value& site) {
        return dateToSec(site["BuiltCompleteTime"]) - dataMod().getNowTime();
    };
    sortBy(sites, secondsLeft);
    // Lists count from 1, so after the sort this is the site with the fewest seconds left: one at
    // -30 comes before one at 600.
    return Construction{sites[1], secondsLeft(sites[1])};
}

Value HaremMapCacheMod::getPartialPalacesData(const Value& palaceId, const Value& chamberId) const {
    return tableOr(findRecord(kept->chambers, {{"PalaceId", palaceId}, {"ChamberId", chamberId}}));
}

Value HaremMapCacheMod::getHaremPartialInfoWithConcubineId(const Value& concubineId) const {
    return findRecord(kept->chambers, {{"ConcubineId", concubineId}});
}

// Gives the whole chamber record, not the bare id its name suggests.
Value HaremMapCacheMod::getPalaceConcubineId(const Value& palaceId) const {
    for (const Value& chamber : getPartialPalacesData(palaceId).items())
        if (chamber["ConcubineId"].integer() != 0) return chamber;
    return {};
}

Value HaremMapCacheMod::getCurrentPalaceCostume(const Value& palaceId) const {
    return getHaremBuildingInfo(palaceId)["CurrentPalaceCostume"];
}

bool HaremMapCacheMod::checkPalaceHaveCostume(const Value& palaceId, const Value& costumeId) const {
    return containsId(getHaremBuildingInfo(palaceId)["PalaceCostumeList"], costumeId);
}

int HaremMapCacheMod::getHaremBuildingTotalSkin() const {
    int count = 0;
    for (const Value& palace : kept->palaces.items()) count += std::max(palace["PalaceCostumeList"].size() - 1, 0);
    return count;
}

Value HaremMapCacheMod::getCfgPalaceCostume(const Value& costumeId) const {
    const Value profile = findRecord(kept->costumes, {{"CostumeId", costumeId}});
    return profile ? profile : kept->costumes;
}

Value HaremMapCacheMod::getPalaceCostumeBuffAdd(const Value& costumeId, Key bonus) const {
    return sumOf(getCfgPalaceCostume(costumeId)[bonus]);
}

int HaremMapCacheMod::getProsperityLv() const {
    int level = 0;
    // Climbs while the next level's need is met. Prosperity 6000 passes 0, 1000, 2000 and 5000 but
    // not 10000, which gives level 4. Past the last level there is no need to compare, and the
    // loop ends.
    while (const auto need = getNeedProsperityWithLv(level + 1)) {
        if (*need > getProsperity()) break;
        level++;
    }
    return level;
}

Value HaremMapCacheMod::getCurrentDinnerDress() const {
    const Value dressId = kept->court["CurrentDinnerDress"];
    // A dress that is missing from the offered ones, or none at all, is shown as dress 1.
    return getMainBuildingDressCfg(dressId) ? dressId : Value(1);
}

void HaremMapCacheMod::rememberDinnerDress() {
    // A court without a dress leaves the older one remembered. initData replaces the court but not
    // this value, so call this before a new map comes in if the old map's dress is wanted.
    if (const Value dressId = kept->court["CurrentDinnerDress"]) kept->rememberedDress = dressId;
}

bool HaremMapCacheMod::checkDinnerOpen() const {
    const Value end = dinnerMod().getMyDinnerEndTime();
    // A visit counts as an open banquet whatever the end time. The player's own is still open in
    // the very second it ends.
    return kept->isVisit || (end && momentOf(end) >= dataMod().getNowTime());
}
