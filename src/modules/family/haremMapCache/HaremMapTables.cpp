/*
 * Looks up rows in the game's tables of palaces, palace levels, costumes and dresses, and leaves
 * out what this client has not unlocked. Nothing is kept between calls, so a feature that gets
 * unlocked shows at the next one. Lookups by palace level ask isOffered first, and the lookup of a
 * dress searches the already reduced list of getMainBuildingCfgList.
 */
#include "modules/family/haremMapCache/HaremMapTables.h"

#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/behaviourCount/BehaviourCountMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "runtime/Switches.h"

#include <array>

namespace {
Value rowsOf(const char* table) { return tableOr(dataMod().getTcData(table)); }

// Levels up to 5 need no feature. From level 6 on, the further chambers must be unlocked, or the
// callers act as if the level had no row.
bool isOffered(const Value& palaceLevel) {
    constexpr int highestWithoutChambers = 5;
    return palaceLevel.integer() <= highestWithoutChambers || HaremMapTables::hasFurtherChambers();
}
}

bool HaremMapTables::hasFurtherChambers() {
    return versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::HAREM::PARTIAL_PALACE);
}

std::optional<std::int64_t> HaremMapTables::getNeedProsperityWithLv(int level) {
    constexpr std::array needs{0, 1000, 2000, 5000, 10000, 30000, 50000, 80000, 130000};
    // Levels count from 1 and the array from 0: level 1 needs 0, level 4 needs 5000 and level 9
    // needs 130000. Levels 0 and 10 give nothing, and getProsperityLv relies on that to stop.
    if (level < 1 || level > std::ssize(needs)) return std::nullopt;
    return needs[level - 1];
}

Value HaremMapTables::getUnlockDecorateWithLv(int prosperityLevel) const {
    return filtered(rowsOf("TcPalaceViews"), {{"ProsperityLv", prosperityLevel}});
}

Value HaremMapTables::getHaremBuildingCfgList() const { return rowsOf("TcPalaceBuilt"); }

Value HaremMapTables::getHaremBuildingCfg(const Value& palaceId) const {
    return findRecord(getHaremBuildingCfgList(), {{"PalaceId", palaceId}});
}

bool HaremMapTables::checkPalaceCanBuild(const Value& palaceId) const {
    constexpr int loginDays = 403;
    const Value needs = getHaremBuildingCfg(palaceId);
    const RoleMod& role = roleMod();
    // A palace without a row cannot be built. With one, each need has to be met, and meeting it
    // exactly is enough: a RoleLv of 20 lets a role of level 20 build.
    return needs &&
           needs["LoginDay"].integer() <=
               behaviourCountMod().getBehaviourInfoWithBehaviourType(loginDays)["Count"].integer() &&
           needs["Comprehensive"].integer() <= role.getIndicators("Comprehensive") &&
           needs["ConcubineNum"].integer() <= haremMod().getConcubineList().size() &&
           needs["VipLv"].integer() <= role.getVipLv() &&
           needs["RoleLv"].integer() <= role.getRoleInfo("RoleLv").integer();
}

Value HaremMapTables::getHaremBuildingLvCfg(const Value& palaceId, const Value& level) const {
    return isOffered(level) ? findRecord(rowsOf("TcPalaceLevel"), {{"PalaceId", palaceId}, {"PalaceLv", level}})
                            : Value();
}

Value HaremMapTables::getHaremBuildingLvBuffAdd(const Value& palaceId, const Value& level, Key bonus) const {
    return sumOf(getHaremBuildingLvCfg(palaceId, level)[bonus]);
}

Value HaremMapTables::getVisitWayValue(const Value& level, Key field, const Value& costumeId) const {
    if (!isOffered(level)) return {};
    const Value rows = filtered(rowsOf("TcDinnerVisitWay"), {{"PalaceLv", level}});
    // Costume 1 takes the first row of the level without a look at its CostumeId, so the order of
    // the table matters here. Other costumes are found by their id.
    return (costumeId == 1 ? rows[1] : findRecord(rows, {{"CostumeId", costumeId}}))[field];
}

Value HaremMapTables::getMainBuildingCfgList() const {
    constexpr int ofPalaceCostumes = 6;
    const bool hasCostumes = versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::HAREM::PALACE_COSTUME);
    const Value dresses = joined({rowsOf("TcDinnerDress")}), withheld = switches().i18n["UNLOCK_DINNER_PLACE_COSTUME"];
    dresses.removeIf([&](const Value& row) {
        // Dress 6 is tied to the feature of palace costumes, and the switches can withhold further
        // dresses by id. A dress removed here is unknown to getMainBuildingDressCfg too, which
        // makes the map fall back to dress 1.
        return (row["DressId"] == ofPalaceCostumes && !hasCostumes) || containsId(withheld, row["DressId"]);
    });
    return dresses;
}

Value HaremMapTables::getMainBuildingDressCfg(const Value& dressId) const {
    return findRecord(getMainBuildingCfgList(), {{"DressId", dressId}});
}

Value HaremMapTables::getTcPalaceCostume(const Value& itemId) const {
    // The item's id is the second entry of ItemRequirement. The first row that names it wins.
    for (const Value& row : rowsOf("TcPalaceCostume").items())
        if (isSameId(row["ItemRequirement"][2], itemId)) return row;
    return {};
}

Value HaremMapTables::getPalaceCostumeName(const Value& costumeId) const {
    return findRecord(rowsOf("TcPalaceCostume"), {{"CostumeId", costumeId}})["CostumeName"];
}

Value HaremMapTables::getMaidName(const Value& imageId) const {
    return findRecord(rowsOf("TcItemHarem"), {{"ImageId", imageId}})["Name"];
}

Value HaremMapTables::sumOf(const Value& bonus) {
    // A single number goes back unchanged, and so does a missing bonus. A list such as 5, 10 and
    // 20 becomes 35.
    if (!bonus.isTable()) return bonus;
    double sum = 0;
    for (const Value& share : bonus.items()) sum += share.number();
    return sum;
}
