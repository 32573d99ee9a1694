/*
 * Handles the clothes a player may choose once a season has ended. The palace reply puts the
 * clothes ids into activity() and the player's choices into role(); a choice sent later updates
 * that list, clears the red dot and marks the clothes as taken. Whether the entrance shows is
 * worked out from rank, remaining time and such marks, while the counts towards permanent
 * ownership set role() against the season's tables. Lists for display follow the SEASON_CLOTHES
 * order.
 */
#include "modules/activities/season/SeasonClothesMod.h"

#include "configs/CfgManager.h"
#include "enum/ACTIVITY_TYPE.h"
#include "enum/SHOW_CLASS_TYPE.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/activities/season/seasonTables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/lists.h"

namespace {
Value seasonClothes() {
    return filtered(getCrossTcSeasonCfg("TcItemClothes"), {{"ActivityType", ACTIVITY_TYPE::SEASON_ACTIVITY}});
}

// None in an older table, whose dans add no choices.
Value starDans() {
    constexpr int star = 2;
    const Value dans = getCrossTcSeasonCfg("TcCrossSeasonDan");
    return dans[1]["AddChooseTimes"] ? filtered(dans, {{"DanType", star}}) : Value();
}

Value getSortTable() {
    const Value lists = cfgManager()["enum"]["SEASON_CLOTHES"];
    return joined({lists["ONE"], lists["OTHER"]});
}
}

void SeasonClothesMod::getSeasonClothesPalace(Reply done) {
    sendUnlessOver(19750, {}, [done](const Value& reply) {
        activity().merge(picked(reply, {"ClothesIdList"}));
        role().merge(picked(reply, {"ChooseDataList"}));
        done(reply);
    });
}

void SeasonClothesMod::getSeasonChooseClothes(const Value& clothesId, Reply done) {
    sendUnlessOver(19751, {{"ClothesId", clothesId.integer(1)}}, [done](const Value& reply) {
        if (const Value choice = reply["ChooseData"]; choice.size() > 0) updateSeasonClothesChooseData(choice);
        seasonMod().setSeasonRedData("ChooseClothesRed", false);
        role().set("IsGetClothes", 1);
        itemMod().receive(reply["AwardList"]);
        done(reply);
    });
}

void SeasonClothesMod::updateSeasonClothesChooseData(const Value& choice) {
    const Value choices = role().make("ChooseDataList");
    // Merging into the known record keeps one entry for each ClothesId, which the lookup of
    // ChooseTimes relies on, as it reads a single record.
    if (const Value known = findRecord(choices, {{"ClothesId", choice["ClothesId"]}})) known.merge(choice);
    else choices.push(choice);
}

std::optional<std::int64_t> SeasonClothesMod::getSeasonClothesEnterTime() const {
    constexpr std::int64_t usualWindow = 8900;
    const std::int64_t end = seasonMod().getEnteredSeasonEnd(), since = dataMod().getNowTime() - end;
    if (end == 0 || since < 0) return std::nullopt;
    // Counts down from the season's end: with the end at 1000 and the usual window, 8800 is left
    // at 1100, and -1 at 9901.
    return activity()["ChooseClothesTime"].integer(usualWindow) - since;
}

Value SeasonClothesMod::getSeasonClothesGetRank() const {
    const Value rank = role()["SeasonRank"];
    // The first clothes whose range holds the rank settle it. Both ends count, so {1, 3} takes 3
    // but not 4; clothes without a range are passed over.
    for (const Value& clothes : seasonClothes().items())
        if (const Value ranks = clothes["GetRank"];
            ranks.size() > 0 && ranks[1].integer() <= rank.integer() && rank.integer() <= ranks[2].integer())
            return rank;
    return {};
}

bool SeasonClothesMod::getSeasonClothesEnterShowFlag() const {
    return getSeasonClothesGetRank() && getSeasonClothesEnterTime().value_or(0) > 0 && role()["IsGetClothes"] != 1 &&
           role()["SeasonHasAward"].integer() != 0;
}

Value SeasonClothesMod::getClothesName(const Value& itemId) const {
    return getCrossTcSeasonCfg("TcItemClothes", itemId)["Name"];
}

Value SeasonClothesMod::getSeasonGetRankClothes(const Value& itemId) const {
    return findRecord(seasonClothes(), {{"ItemId", itemId}})["GetRank"];
}

std::int64_t SeasonClothesMod::getSeasonClothesChooseTimes(const Value& itemId) const {
    return findRecord(role()["ChooseDataList"], {{"ClothesId", itemId}})["ChooseTimes"].integer();
}

std::int64_t SeasonClothesMod::getSeasonForeverUnlockTimes(const Value& itemId) const {
    return getCrossTcSeasonCfg("TcItemClothes", itemId)["ForeverUnlockTimes"].integer();
}

std::int64_t SeasonClothesMod::getSeasonLeftUnlockTimes(const Value& itemId, const Value& chosen) const {
    // A chosen count handed in replaces the recorded one: with 5 needed and 3 chosen, 2 are left.
    return getSeasonForeverUnlockTimes(itemId) - chosen.integer(getSeasonClothesChooseTimes(itemId));
}

int SeasonClothesMod::getEveryAddNeedStar() const {
    const Value stars = starDans();
    // Star rows are read in table order; if the first two add nothing and the third does, the
    // answer is 3.
    for (int count = 1; count <= stars.size(); count++)
        if (stars[count]["AddChooseTimes"].integer() != 0) return count;
    return 0;
}

std::int64_t SeasonClothesMod::getFirstRankAddUnlockTime(const Value& rank, const Value& dan) const {
    if (rank.integer(role()["SeasonRank"].integer()) != 1) return 0;
    // The choice itself counts once and the star dan adds to it: 2 extra make 3. A dan without a
    // star row leaves 1.
    return 1 + findRecord(starDans(), {{"DanId", dan.integer(role()["Dan"].integer(1))}})["AddChooseTimes"].integer();
}

Value SeasonClothesMod::getSeasonClothes() const {
    const Value seen = roleMod().getCanSeeByClassCfg(SHOW_CLASS_TYPE::CLOTHES)["AllCanSee"], ids = Value::table();
    for (const Value& clothes : seasonClothes().items())
        if (containsId(seen, clothes["ItemId"])) ids.push(clothes["ItemId"]);
    return sortClothesList(ids);
}

Value SeasonClothesMod::sortClothesList(const Value& ids) const {
    const Value order = getSortTable();
    // Ids the table does not list come first in their given order, then the listed ones in the
    // table's order: {7, 3, 9} with a table of {9, 3} gives {7, 9, 3}.
    return joined({filter(ids, [&](const Value& id) { return !containsId(order, id); }),
        filter(order, [&](const Value& id) { return containsId(ids, id); })});
}
