/*
 * Tracks who holds which mountain spot, how long it stays protected and what its guard has earned.
 * Spot records and opening hours come from the activity data, while the player's own spot, guard
 * start and coins come from the player's records. The time rules build on the day's opening and
 * closing, computed in seconds. Award lists are put together from replies, and their coins are
 * credited on the way, so building such a list can change the player's total.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolSpotMod.h"

#include "configs/CfgManager.h"
#include "enum/CROSS_PATROL.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/clockTime.h"
#include "tools/firstOf.h"
#include "tools/time.h"

#include <algorithm>
#include <tuple>

using namespace crossPatrol;
using CROSS_PATROL::TYPE_ITEM::PVP_MONEY;

namespace {
std::int64_t now() { return dataMod().getNowTime(); }

struct Hours {
    std::int64_t opening, closing;
};

// Any moment of a day gives that day's opening and closing, so a past start time can be measured
// against its own day.
Hours hoursOn(std::int64_t day) {
    const Value hours = crossPatrolMod().getActivityData()["PvpOpenTime"];
    return {dateToSec(secToDate(day, hours[1])), dateToSec(secToDate(day, hours[2]))};
}

// Today's hours, shortened by the margin at both ends: 10:00 to 22:00 with 1800 seconds become
// 10:30 to 21:30.
Hours protectedHours() {
    const std::int64_t margin = getCrossPatrolConstantValue("COMMON_PROTECT_DISABLE_TIME").integer();
    const Hours today = hoursOn(now());
    return {today.opening + margin, today.closing - margin};
}

Value coinEntry(const Value& amount) { return Value::list({Value::list({PVP_MONEY, amount})}); }
}

// A given type wins over the spot id, so callers that know the type may leave the id empty.
Value CrossPatrolSpotMod::getCrossPatrolSpotCfg(const Value& spotId, const Value& spotType) {
    const Value type = spotType ? spotType : getCrossPatrolCfg("TcCrossPatrolSpot", spotId)["SpotType"];
    return tableOr(getCrossPatrolCfg("TcCrossPatrolSpotType", type));
}

Value CrossPatrolSpotMod::getCrossPatrolSpotData(const Value& spotId) const {
    return findRecord(activity()["SpotDataList"], {{"OccupySpot", spotId}});
}

// Works on a newly joined list and stores it at the end. If spot 1 is held by A and spot 2 by B, a
// new record C for spot 1 gives C, B; with clear it gives an empty slot, B, C. Old slots are
// emptied and not removed, so positions don't shift during the loop.
void CrossPatrolSpotMod::setCrossPatrolSpotData(const Value& spot, bool clear, const Value& spotId) {
    const Value spots = joined({activity()["SpotDataList"]});
    const bool isHeld = spot.size() > 0, replaces = isHeld && !clear;
    bool wasThere = false;
    for (const auto& [position, stored] : spots.fields()) {
        if (!isSameId(stored["OccupySpot"], isHeld ? spot["OccupySpot"] : spotId)) continue;
        spots.set(position, replaces ? spot : Value::table());
        wasThere = true;
    }
    // Appends a record that found no slot to replace, or one whose old slot was just emptied by
    // clear.
    if (isHeld && !(wasThere && replaces)) spots.push(spot);
    activity().set("SpotDataList", spots);
}

// The player is tested first, since his own spot would also match his alliance and country. An
// ally must match in both; one alone makes a rival.
CrossPatrolSpotMod::Holder CrossPatrolSpotMod::getCrossPatrolOccupyRelation(const Value& spot) const {
    if (isSameId(spot["RoleGuid"], roleMod().getRid())) return Holder::player;
    const auto isOurs = [&](Key field) { return isSameId(spot[field], role()[field]); };
    return isOurs("AlliesId") && isOurs("CountryId") ? Holder::ally : Holder::rival;
}

CrossPatrolSpotMod::Holder CrossPatrolSpotMod::getCrossPatrolOccupyStatus(const Value& spot) const {
    return spot.size() == 0 ? Holder::nobody : getCrossPatrolOccupyRelation(spot);
}

Value CrossPatrolSpotMod::getCrossPatrolMountainPoint() const {
    return findRecord(
        cfgManager()["crossPatrolEnvset"]["MOUNTAIN_POS_CFG"], {{"number", pvp()["OccupySpot"]}})["point"];
}

Value CrossPatrolSpotMod::getCrossPatrolPvpRuleReplaceTxt() const {
    const Value hours = activity()["PvpOpenTime"], types = getCrossPatrolCfg("TcCrossPatrolSpotType");
    const Value values = {{"time", clockTimes(hours[1], hours[2])}, {"num", role()["GroupData"].size()},
        {"num2", getCrossPatrolConstantValue("PVP_CD")}, {"num3", getCrossPatrolConstantValue("COMMON_PROTECT_TIME")},
        {"num4", getCrossPatrolConstantValue("COMMON_PROTECT_DISABLE_TIME")},
        {"num5", getCrossPatrolConstantValue("ADVANCED_PROTECT_TIMES")}, {"num6", types[3]["OccupyHpRatio"]},
        {"num7", types[2]["OccupyHpRatio"]}, {"num8", types[1]["OccupyHpRatio"]}};
    for (const auto& [name, value] : values.fields()) values.set(name, Value::list({value}));
    return values;
}

// Both bounds are exclusive and belong to today, so a spot taken on an earlier day doesn't
// qualify, even at the same time of day.
bool CrossPatrolSpotMod::getCrossPatrolCommonProtectEffectFlag(const Value& takenAt) const {
    const auto [opening, closing] = protectedHours();
    return opening < dateToSec(takenAt) && dateToSec(takenAt) < closing;
}

// Taken at second 1000 with a protection of 300, a spot is covered until 1300; at 1100 there are
// 200 seconds left. At 1300 itself the protection is already over.
std::optional<CrossPatrolSpotMod::Protected> CrossPatrolSpotMod::getCrossPatrolCommonProtectTimes(
    const Value& takenAt) const {
    const std::int64_t until = dateToSec(takenAt) + getCrossPatrolConstantValue("COMMON_PROTECT_TIME").integer();
    if (until <= now() || !getCrossPatrolCommonProtectEffectFlag(takenAt)) return std::nullopt;
    return Protected{until, until - now()};
}

Phase CrossPatrolSpotMod::getCrossPatrolMinisterProtectStatus(const Value& spotId) const {
    const Value spot = getCrossPatrolSpotData(spotId);
    // The guard item is checked first, so it is the one reported when both protections run at
    // once.
    if (const std::int64_t left = dateToSec(spot["ProtectTime"]) - now(); left > 0) return {byGuardItem, left};
    if (const auto given = getCrossPatrolCommonProtectTimes(spot["OccupyTime"])) return {common, given->left};
    return {unprotected};
}

// The opening moment counts as inside and the closing moment as after. The seconds returned run to
// the next change; after closing none are given.
Phase CrossPatrolSpotMod::getCrossPatrolProtectTimeStatus() const {
    const auto [opening, closing] = protectedHours();
    if (now() < opening) return {beforeIt, opening - now()};
    return now() < closing ? Phase{insideIt, closing - now()} : Phase{afterIt};
}

// A running guard item's remaining time is added, as new seconds would follow it: with 500 left,
// 600 more make 1100, which is too long if closing is 1000 seconds away. Common protection is not
// added.
bool CrossPatrolSpotMod::getCrossPatrolUseGuardItemTipFlag(std::int64_t seconds) const {
    const auto [protection, left] = getCrossPatrolMinisterProtectStatus(pvp()["OccupySpot"]);
    if (getCrossPatrolOccupySpotFlag() && protection == byGuardItem) seconds += left;
    return hoursOn(now()).closing - now() < seconds;
}

Value CrossPatrolSpotMod::getCrossPatrolGuardAward(const Value& spotType) {
    const Value type = getCrossPatrolSpotCfg({}, spotType);
    // The awards are copied before the coins are joined on, which keeps the configured list
    // unchanged.
    return joined({type["OccupyAwardList"].copy(), coinEntry(type["OccupyCoin"].integer())});
}

// The guard ends with the hours of the day on which it began, or with the event.
std::int64_t CrossPatrolSpotMod::getCrossPatrolHaveGuardAwardFlag() const {
    const std::int64_t since = dateToSec(pvp()["AwardStartTime"]);
    const Value type = getCrossPatrolCfg("TcCrossPatrolSpot", pvp()["OccupySpot"])["SpotType"];
    const std::int64_t period = getCrossPatrolSpotCfg({}, type.integer(1))["OccupyTime"].integer();
    if (!getCrossPatrolOccupySpotFlag() || since == 0 || period <= 0) return 0;
    std::int64_t until = std::min(now(), hoursOn(since).closing);
    if (const Value end = activity()["EndTime"]) until = std::min(until, dateToSec(end));
    // Only whole periods count: a guard from 20:00 to a 22:00 close with periods of 1800 seconds
    // earns 4, however late it is claimed. A start after the end gives zero and not a negative
    // number.
    return std::max<std::int64_t>(until - since, 0) / period;
}

// A claim moves the start time forward, so the distance between the old and new start is the time
// paid for. Without an old start it is zero.
std::int64_t CrossPatrolSpotMod::getCrossPatrolAwardShowTime() const {
    const Value before = pvp()["oldAwardStartTime"];
    return before ? dateToSec(pvp()["AwardStartTime"]) - dateToSec(before) : 0;
}

// The reply is marked, since both its request and whoever shows it come here. A total in it has the coins already.
void CrossPatrolSpotMod::creditCoins(const Value& reply, std::int64_t coins) {
    if (coins == 0 || !reply.isTable() || reply["coinsCredited"] || carries(reply, "Coin")) return;
    reply.set("coinsCredited", true);
    role().set("Coin", role()["Coin"].integer() + coins);
}

// The first non-empty list is shown, current before offline before plain awards. Coins default to
// the growth of PvpCoin: from 100 to 150 gives 50. With plain awards AddCoin replaces that, and an
// amount passed by the caller overrides both; passing 0 leaves the coins out and credits nothing.
Value CrossPatrolSpotMod::getCrossPatrolAwardList(const Value& reply, std::optional<std::int64_t> coins) {
    std::int64_t gained = pvp()["PvpCoin"].integer() - pvp()["oldPvpCoin"].integer();
    Value awards = reply["CurrentAwardList"];
    if (awards.size() == 0) awards = reply["OfflineAwardList"];
    if (awards.size() == 0) {
        awards = reply["AwardList"];
        gained = reply["AddCoin"].integer(gained);
    }
    gained = coins.value_or(gained);
    const Value shown = affairAwrdSort(awards).copy();
    if (gained <= 0) return shown;
    creditCoins(reply, gained);
    return joined({coinEntry(gained), shown});
}

// Event items come first, then patrol features, then the rest by falling level and falling id.
// Among the rest, level 5 with id 12 precedes level 5 with id 10, and both precede level 3 with id
// 99.
Value CrossPatrolSpotMod::affairAwrdSort(const Value& awards) {
    const Value list = tableOr(awards);
    sortBy(list, [](const Value& award) {
        enum Order { eventItem, feature, other };
        // Entries come either with named fields or as positional lists, so both forms are tried
        // before the defaults.
        const Value type = firstOf({award["ItemType"], award[1], 1}), id = firstOf({award["ItemId"], award[2], 0});
        const Order order = type == ITEMTYPE::ITEM_ACTIVITY          ? eventItem
                            : type == ITEMTYPE::CROSS_PATROL_FEATURE ? feature
                                                                     : other;
        // The level is looked up only for the last group; the first two get 0 and are ordered by
        // id alone.
        const std::int64_t level = order == other ? itemMod().getItemCfg(type, id)["ItemLv"].integer(1) : 0;
        return std::tuple(order, -level, -id.integer());
    });
    return list;
}

bool CrossPatrolSpotMod::getCrossPatrolIsSpecial(const Value& itemType) { return itemType == PVP_MONEY; }
