/*
 * Works out how ministers rise in destiny level and awaken, and what that adds to their
 * attributes. The level methods compare experience with the rows of destinyLvCfg, whose NeedExp is
 * the cost of one level, not a running total. Awakening goes through needDestinyUpgradeNum for the
 * level condition, then getMinisterCanWake for the item, and getDestinyBoardRed asks this for the
 * roster. Ministers, resources and items are read from their modules at each call; only the list's
 * sort type is stored, in the local archive.
 */
#include "modules/ministers/destinyAwaken/DestinyAwakenMod.h"

#include "enum/SPEC_MINISTER_ID.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "value/lists.h"

#include <algorithm>

std::optional<DestinyAwakenMod::NextLevel> DestinyAwakenMod::getNextDestinyLvNeedExp(
    std::int64_t level, std::int64_t exp) const {
    const Value row = destinyLvCfg(level + 1);
    // A row that does not lie above the given level means that there is no next one, so the result
    // is empty.
    if (row["Lv"].integer() <= level) return {};
    return NextLevel{std::max<std::int64_t>(row["NeedExp"].integer() - exp, 0), row};
}

// Plays the gain through without changing the minister. The rows must come lowest level first, as
// each one reached takes its NeedExp from what is left. From level 3 with 20 exp, adding 200, and
// rows of 100 and 150: level 4 leaves 120, then 30 are missing for level 5.
DestinyAwakenMod::Preview DestinyAwakenMod::addDestinyExpResult(
    std::int64_t level, std::int64_t exp, std::int64_t added) const {
    Preview result{.endLv = level, .endExp = exp + added};
    for (Value row : destinyLvCfg().items()) {
        if (row["Lv"].integer() <= level) continue;
        const std::int64_t missing = row["NeedExp"].integer() - result.endExp;
        if (missing > 0) {
            result.next = NextLevel{missing, row};
            return result;
        }
        ++result.addLv;
        ++result.endLv;
        result.endExp = -missing;
    }
    // The rows ran out while levels were gained, so the top is reached and the surplus is dropped.
    if (result.addLv > 0) {
        result.maxFlag = true;
        result.endExp = 0;
    }
    return result;
}

Value DestinyAwakenMod::destinyTenUpgrade(const Value& ministerId) const {
    const Value minister = ministerMod().getMinisterInfo(ministerId), rows = destinyLvCfg();
    const std::int64_t level = minister["DestinyLv"].integer();
    // The last row holds the highest level; with fewer than ten levels above the minister there is
    // no offer.
    if (!minister || rows[rows.size()]["Lv"].integer() - level < 10) return {};
    // Experience already held lowers the price: ten levels of 100 each with 30 exp cost 970. The
    // result is none if the player's Perceptions do not cover it.
    std::int64_t cost = -minister["DestinyExp"].integer();
    for (int step = 1; step <= 10; ++step) cost += destinyLvCfg(level + step)["NeedExp"].integer();
    return cost <= roleMod().getResource("Perceptions") ? Value(cost) : Value();
}

DestinyGains::Buff DestinyAwakenMod::destinyLvAddValue(const Value& ministerId, Of level) const {
    const std::int64_t now = ministerMod().getMinisterInfo(ministerId)["DestinyLv"].integer();
    return destinyNextLvAddValue(level == nextLevel ? now + 1 : now)[0];
}

std::pair<bool, std::int64_t> DestinyAwakenMod::needDestinyUpgradeNum(const Value& ministerId) const {
    const Value minister = ministerMod().getMinisterInfo(ministerId);
    const Value row = destinyAwakenLvCfg(ministerId, minister["DestinyWakeLv"].integer() + 1);
    const std::int64_t missing = row["NeedDestinyLv"].integer() - minister["DestinyLv"].integer();
    // Without a next awakening row the missing levels would come out as 0 or less, so the row
    // itself is tested too. A need of 20 at level 17 gives {false, 3}.
    return {row && missing <= 0, std::max<std::int64_t>(missing, 0)};
}

bool DestinyAwakenMod::getMinisterCanWake(const Value& ministerId) const {
    const Value minister = ministerMod().getMinisterInfo(ministerId);
    const std::int64_t next = minister["DestinyWakeLv"].integer() + 1;
    if (!minister || next > destinyAwakenLvCfg(ministerId) || !needDestinyUpgradeNum(ministerId).first) return false;
    // Only the first entry of the item list is asked for.
    return itemMod().holds(destinyAwakenLvCfg(ministerId, next)["NeedItemList"][1]);
}

bool DestinyAwakenMod::getDestinyBoardRed() const {
    for (Value minister : ministerMod().getRoster().items())
        if (minister["Id"] != SPEC_MINISTER_ID::PRINCE && getMinisterCanWake(minister["Id"])) return true;
    // The prince is left out, so he alone does not light the mark.
    return false;
}

std::pair<double, double> DestinyAwakenMod::ministerDestinyWakeAdd(const Share& share) const {
    const Value minister = ministerMod().getMinisterInfo(share.ministerId);
    const auto percent = [&](const Value& row) { return row["CumulativeBuffList"][share.attributeType][2].number(); };
    // The percentages of the destiny level and of the awakening level are added first and handed
    // over as one extra buff.
    const double added = ministerAttributeMod().ministerDestinyAdd({.ministerId = share.ministerId,
        .curAttribute = share.curAttribute,
        .attributeType = share.attributeType,
        .extraAddNum = share.extraAddNum,
        .extraAddBuff = percent(destinyLvCfg(minister["DestinyLv"])) +
                        percent(destinyAwakenLvCfg(share.ministerId, minister["DestinyWakeLv"]))});
    const double parts = share.curAttribute["DestinyWake"].number() + share.curAttribute["Destiny"].number();
    // The first number already contains the second, so adding the two would count the parts twice.
    return {added + parts, parts};
}

Value DestinyAwakenMod::getMinisterListSortType() const {
    return archiveMod().getLocalData()["ministerDestinySaveCfg"][roleMod().getRid().text()]["listSortType"];
}

void DestinyAwakenMod::saveMinsiterListSortType(const Value& type) {
    // The same choice again does not cause another write of the archive.
    if (getMinisterListSortType() == type) return;
    archiveMod()
        .getLocalData()
        .make("ministerDestinySaveCfg")
        .make(roleMod().getRid().text())
        .set("listSortType", type);
    archiveMod().save();
}
