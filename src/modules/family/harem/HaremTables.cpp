/*
 * Picks from the data module's tables the rows about consorts: who can be gained and how, what
 * titles and intimacy levels bring, and which consort an item recruits. Each call reads the tables
 * afresh and writes nothing back. The player's own state enters through isOwned alone.
 */
#include "modules/family/harem/HaremMod.h"
#include "runtime/Switches.h"
#include "tools/lists.h"

namespace {
bool isOwned(const Value& row) { return bool(haremMod().getConcubineInfo(row["Id"])); }

std::int64_t sumOf(const Value& numbers) {
    std::int64_t sum = 0;
    for (Value number : numbers.items()) sum += number.integer();
    return sum;
}
}

Value HaremTables::getSomeTypeConcubineList(const Value& unlockType) const {
    return filter(getConcubineCfgList(), [type = unlockType.integer()](const Value& row) {
        // Presence is tested first, so a row without an UnlockType matches no type, not even
        // hidden, which is 0.
        return row["UnlockType"] && row["UnlockType"].integer() == type;
    });
}

Value HaremTables::getTravelNotMarryList() const {
    return filter(getTravelConcubineCfgList(), [](const Value& row) { return !isOwned(row); });
}

Value HaremTables::getNotMarryConcubineList() const {
    const bool withPowerful = bool(switches().i18n["ACADEMY_NOT_UNLOCK_SHOW_99"]);
    return filter(getConcubineCfgList(), [=](const Value& row) {
        // A row without a type reads as -1, which is neither hidden nor nationalPower, so it stays
        // in the list unless owned.
        const auto type = row["UnlockType"].integer(-1);
        return type != hidden && (type != nationalPower || withPowerful) && !isOwned(row);
    });
}

Value HaremTables::getConcubineTitleAtt(const Value& title) const {
    const Value row = getConcubineTitleCfgWithTitle(title), attributes = row["NeedAttribute"];
    const Value next = getTcConcubineTitle()[title.integer() + 1];
    return Value::list({row["MinisterFullBuff"][1].integer(), sumOf(row["PrinceAptitude"]),
        attributes ? attributes : Value::list({0, 0, 0, 0}), next["NeedTitleExp"].integer()});
}

Value HaremTables::getTightLvCfg(const Value& level) const {
    const Value rows = dataMod().getTcData("TcConcubineIntimateLev");
    if (!level) return rows;
    if (const Value row = findRecord(rows, {{"Lv", level.integer()}})) return row;
    // A level without a row still gets a NeedValue, from the settings or else 100, but no other
    // field.
    return {{"NeedValue", dataMod().getEnvCfg("UpgrateIntimateLvExp").integer(100)}};
}

HaremTables::IntimateStrengthen HaremTables::getSingleIntimateUnlockStrengthen(
    const Value& concubineId, const Value& unlockLv, bool withSums) const {
    IntimateStrengthen found{.row = Value::table()};
    // Level 0 gets no sums: if no row matched it, the loop would run on and add up all the
    // consort's rows.
    const bool isSummed = withSums && unlockLv.integer() > 0;
    for (Value row : getTcIntimateUnlockStrengthen(concubineId).items()) {
        if (isSummed) {
            found.concubineAdd += row["ConcubineAdd"].integer();
            found.ministerAdd += row["MinisterAdd"].integer();
        }
        // The matching row is already in the sums when the loop stops, so rows must come in rising
        // UnlockLv. With a ConcubineAdd of 5, 5 and 10 for levels 1 to 3, level 2 gives 10.
        if (!isSameId(row["UnlockLv"], unlockLv)) continue;
        found.row = row;
        break;
    }
    return found;
}

Value HaremTables::getConcubineIdWithRecruitByItem(const Value& itemType, const Value& itemId) const {
    for (Value row : dataMod().getTcData("TcConcubineActivity").items())
        if (const Value item = row["NeedItem"]; isSameId(item[1], itemType) && isSameId(item[2], itemId))
            return row["ConcubineId"];
    return {};
}

Value HaremTables::getConcubineIdWithRecruitItem(const Value& itemId) const {
    switch (itemId.integer()) {
    case 85: return 35;
    case 86: return 36;
    case 87: return 37;
    case 88: return 38;
    }
    return {};
}
