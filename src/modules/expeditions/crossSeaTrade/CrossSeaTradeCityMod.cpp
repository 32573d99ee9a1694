// The rules of the trade cities.
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeCityMod.h"
#include "enum/GIVING_GIFTS_TB_TASK_ID.h"
#include "modules/expeditions/crossSeaTrade/stores.h"
#include "modules/player/role/RoleMod.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"
#include "modules/timed/tableRows.h"
#include "tools/lists.h"

#include <algorithm>

using namespace crossSeaTrade;

namespace {
Value cities() { return activity()["CityList"]; }
// An empty id skips the table lookup and gives an empty row, so the id of a record that was not
// found may be passed on.
Value cityRow(const Value& cityId) { return cityId ? getCrossTcSeaTradeCfg("TcTradeCity", cityId) : Value(); }
}

Value CrossSeaTradeCityMod::getCityDeatilInfo(const Value& cityId) const {
    return findById(cities(), "CityId", cityId);
}

Value CrossSeaTradeCityMod::getCityRateInfo(const Value& cityId) const {
    return findById(role()["CitySpeedList"], "CityId", cityId);
}

// A stored status other than `conquered`, or none for a city not held, gives `contested` if it is
// stored so or the city may be unlocked, else `locked`. Perfection is worked out from the stars:
// with 5 strongholds, 14 stars leave a city `conquered` and 15 make it `perfected`.
CrossSeaTradeCityMod::CityStatus CrossSeaTradeCityMod::getCityStatus(const Value& cityId) const {
    const Value status = getCityDeatilInfo(cityId)["CityStatus"];
    if (status != conquered) return status == contested || judgeCityCanLock(cityId) ? contested : locked;
    const auto [won, possible] = getCityStarInfo(cityId);
    return won >= possible ? perfected : conquered;
}

bool CrossSeaTradeCityMod::judgeCityCanLock(const Value& cityId) const {
    constexpr int ownLevel = 1, stars = 2, cityLevels = 3;
    const Value row = cityRow(cityId), needs = row["UnlockIdDict"];
    const std::int64_t id = cityId.integer();
    if (!row) return false;
    // City 1 goes on to the full check even without needs, while a later city without needs is
    // open at once.
    if (needs.size() == 0 && id != 1) return true;
    // City 1 has no city before it, so that condition is waived for it. City 4 asks that
    // `MaxCityId` is at least 3.
    return !getCityDeatilInfo(cityId) && (id == 1 || judgeCityOccupied(id - 1)) &&
           roleMod().getRoleInfo("RoleLv").integer() >= needs[ownLevel].integer() &&
           getAllStarAndLv(Total::stars) >= needs[stars].integer() &&
           getAllStarAndLv(Total::levels) >= needs[cityLevels].integer();
}

// With 3 as `MaxCityId` the candidate is city 4. The id is given back even if the city may not be
// unlocked yet.
CrossSeaTradeCityMod::NextCity CrossSeaTradeCityMod::judgeCurCityCanLock() const {
    const std::int64_t next = role()["MaxCityId"].integer(1) + 1;
    return {judgeCityCanLock(next), next};
}

// Compares with the highest id reached, so it relies on cities being conquered in order: with
// `MaxCityId` 3, cities 1 to 3 count and city 4 does not, even if its record is already there.
bool CrossSeaTradeCityMod::judgeCityOccupied(const Value& cityId) const {
    return cityId.integer() <= role()["MaxCityId"].integer();
}

bool CrossSeaTradeCityMod::judgeCityOrStrongHoldExist(const Value& cityId, const Value& strongholdId) const {
    return bool(strongholdId ? getStrongHoldInfo(cityId, strongholdId) : cityRow(cityId));
}

// The table is filtered at the first request for a city and the rows are kept in the activity
// store. A reset of that store drops them, and the next call gathers them again.
Value CrossSeaTradeCityMod::getStrongHoldInfo(const Value& cityId, const Value& strongholdId) const {
    const Value gathered = activity().make("strongHoldCfg");
    const std::int64_t id = cityId.integer();
    if (!gathered[id]) gathered.set(id, filtered(configTable("TcTradeStronghold"), {{"CityId", id}}));
    return strongholdId ? findById(gathered[id], "StrongholdId", strongholdId) : gathered[id];
}

Value CrossSeaTradeCityMod::judgeMinisterAppoint(const Value& ministerId) const {
    for (const Value& city : cities().items())
        if (containsId(city["MinisterIdList"], ministerId)) return city["CityId"];
    return {};
}

bool CrossSeaTradeCityMod::judgeHangUpStatus() const {
    for (const Value& rate : role()["CitySpeedList"].items())
        if (rate["CitySpeedSum"].number() > 0) return true;
    return false;
}

void CrossSeaTradeCityMod::checkUnlockCityGivingGift() const {
    givingGiftsMod().checkPlayerActionCondition(
        GIVING_GIFTS_TB_TASK_ID::SEA_TRADE_UNLOCK_CITY, Value::list({cities().size()}));
}

// The possible stars come from the configured strongholds, 3 for one, and not from the player's
// record.
CrossSeaTradeCityMod::Pair CrossSeaTradeCityMod::getCityStarInfo(const Value& cityId) const {
    constexpr std::int64_t starsOfStronghold = 3;
    return {getCityDeatilInfo(cityId)["AllStar"].integer(), starsOfStronghold * getStrongHoldInfo(cityId).size()};
}

CrossSeaTradeCityMod::Pair CrossSeaTradeCityMod::getCityProcess() const {
    // `furthest` starts at 1, so a city in which nothing is won yet still points to its first
    // stronghold.
    std::int64_t last = 0, furthest = 1;
    for (const Value& city : cities().items()) last = std::max(last, city["CityId"].integer());
    const Value won = getCityDeatilInfo(last)["StrongholdStar"];
    for (const Value& row : getStrongHoldInfo(last).items())
        if (const std::int64_t id = row["StrongholdId"].integer(); won[id]) furthest = std::max(furthest, id);
    return {last, furthest};
}

// Reads the whole table, so the rows may stand in any order. An empty table gives {0, 0}.
CrossSeaTradeCityMod::Pair CrossSeaTradeCityMod::getMaxCiytLv() const {
    Pair highest{0, 0};
    for (const Value& row : configTable("TcTradeCityLv").items())
        if (row["Lv"].integer() > highest.first) highest = {row["Lv"].integer(), row["Exp"].integer()};
    return highest;
}

// The sum is gathered as a double and narrowed once at the end, so adding up cannot overflow an
// integer.
std::int64_t CrossSeaTradeCityMod::getAllStarAndLv(Total kind) const {
    double sum = 0;
    for (const Value& city : cities().items()) sum += city[kind == Total::stars ? "AllStar" : "Lv"].number();
    return saturated(sum);
}

bool CrossSeaTradeCityMod::isStarStepClaimed(const Value& cityId, int index) const {
    return containsId(getCityDeatilInfo(cityId)["StarTaskStatus"], index);
}

bool CrossSeaTradeCityMod::hasStarReward(const Value& cityId) const {
    const Value city = getCityDeatilInfo(cityId);
    int index = 0;
    // `index` must advance at every step, so it stands in the first operand, which is not
    // short-circuited. With needs 5, 10, 15, step 0 claimed and 11 stars, step 1 gives true. A
    // city not held has no row here and so no steps.
    for (const Value& needed : cityRow(city["CityId"])["StarTask"].items())
        if (!isStarStepClaimed(cityId, index++) && needed.integer() <= city["AllStar"].integer()) return true;
    return false;
}
