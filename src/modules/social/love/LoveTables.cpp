/*
 * Looks up rows in the configuration tables that concern couples and palaces. Tables asked for by
 * name through table() are held in `read`, which init empties; the static lookups go through
 * configTable and configRow and do not use that store. Palace levels are found by the prosperity
 * threshold that was last reached, and the other lookups match an id or a type.
 */
#include "modules/social/love/LoveTables.h"

#include "configs/CfgManager.h"
#include "enum/ACTIVITY_TYPE.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/tableRows.h"
#include "tools/lists.h"

namespace {
Value levels() { return configTable("TcCrossCouplePalace"); }
}

Value LoveTables::table(const char* name) {
    // A table that came back as none does not count as read, so the next call asks for it again.
    if (!read[name]) read.set(name, dataMod().getTcData(name));
    return tableOr(read[name]);
}

LoveTables::RankAwards LoveTables::getTcRankAward(const Value& rankType) {
    const RankAwards found{Value::table(), Value::table()};
    for (const Value& row : filtered(table("TcRankAward"), {{"RankType", rankType}}).items()) {
        // Both lists grow together: position n of ranges and position n of awards come from the
        // same row.
        found.ranges.push(tableOr(row["RangeList"]));
        found.awards.push(tableOr(row["AwardList"]));
    }
    return found;
}

Value LoveTables::getTcCrossCoupleFeastById(const Value& giftId) {
    return findById(getTcCrossCoupleFeastData(), "GiftId", giftId);
}

Value LoveTables::getTaskTypeCfg(const Value& taskType) {
    return configRow(
        "TcTaskType", {{"ClassId", cfgManager()["loveCfg"]["LOVE_TASK_CLASS_ID"]}, {"TaskType", taskType}})["TaskDesc"];
}

Value LoveTables::levelOf(const Value& prosperity) { return levels()[lastReached(levels(), "Prosperity", prosperity)]; }

Value LoveTables::levelAfter(const Value& prosperity) {
    const int reached = lastReached(levels(), "Prosperity", prosperity);
    // Below the first threshold the answer is none, not the first level. With level 3 reached it
    // is row 4, and after the last level there is no row.
    return reached > 0 ? levels()[reached + 1] : Value();
}

bool LoveTables::getPalaceExpension(const Value& fromLevel, const Value& toLevel) {
    const Value from = findById(levels(), "PalaceLv", fromLevel), to = findById(levels(), "PalaceLv", toLevel);
    const auto grows = [&](const char* side) { return to[side].number() > from[side].number(); };
    // One longer side is enough: 10 by 10 to 10 by 12 counts as growth. An unknown level on either
    // side gives false.
    return from && to && (grows("Width") || grows("Length"));
}

Value LoveTables::getUnlockPalaceRoleLv(bool asName) {
    const Value level = configRow("TcActivityLimitCfg", {{"ActivityType", ACTIVITY_TYPE::LOVE}})["RoleLvLimit"];
    return level && asName ? roleMod().getRoleUpgrade(level).row["Name"] : level;
}

Value LoveTables::getImageGuideAmount(const Value& figureId) {
    constexpr int palaceScene = 2;
    const Value offers =
        filtered(table("TcActivityCashGift"), {{"ActivityType", ACTIVITY_TYPE::LOVE}, {"SceneId", palaceScene}});
    Value last;
    for (const Value& offer : offers.items())
        if (isSameId(offer["Tag"]["FigureId"], figureId)) last = offer;
    return last;
}
