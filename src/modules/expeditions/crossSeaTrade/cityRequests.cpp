// The requests of the trade cities, and how their replies change the records.
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeCityMod.h"
#include "modules/expeditions/crossSeaTrade/stores.h"
#include "modules/player/item/ItemMod.h"
#include "scene/crossSeaTrade/CrossSeaTradeUi.h"
#include "value/lists.h"

using namespace crossSeaTrade;

namespace {
std::int64_t rateOf(const Value& record) { return record["CitySpeedSum"].integer(); }
std::int64_t totalRate() { return role()["SpeedSum"].integer(); }

// Gives the record that gave way, none if the list has no such city.
Value replaceIn(const Value& list, const Value& record) {
    // Positions count from 1, so 0 means that the city isn't listed. The record is then dropped,
    // not appended.
    const int position = positionOf(list, {{"CityId", record["CityId"]}});
    if (position == 0) return {};
    const Value old = list[position];
    list.set(position, record);
    return old;
}
}

void CrossSeaTradeCityMod::tellMap(const Value& cityId, const char* what) {
    eventManager().dispatchEvent("update_trade_map_city", Value::list({cityId, what}));
}

// Does nothing if the reply carries a TradeGold of its own. Otherwise only awards of type
// SEA_TRADE_HANG_COIN with id 1 raise the count.
void CrossSeaTradeCityMod::addTradeCoins(const Value& awards, const Value& reply) {
    if (reply["TradeRoleData"]["TradeGold"]) return;
    for (const Value& entry : awards.items())
        if (const Value award = ItemMod::getItemInfoDict(entry);
            award["ItemType"] == ITEMTYPE::SEA_TRADE_HANG_COIN && award["ItemId"] == 1)
            role().set("TradeGold", crossSeaTradeMod().getTradeCoinCount() + award["Count"].integer());
}

// City and rate are stored together or not at all, so that a half-filled reply can't leave a city
// without its rate.
void CrossSeaTradeCityMod::addNewCityInfo(const Value& reply) const {
    if (!reply["CityData"] || !reply["CitySpeed"]) return;
    putRecord(activity().make("CityList"), "CityId", reply["CityData"]);
    putRecord(role().make("CitySpeedList"), "CityId", reply["CitySpeed"]);
}

// The city replaces a known record only. The rate is optional: without a CityId in it, the method
// ends before the totals are touched and before any event is sent.
void CrossSeaTradeCityMod::setSingleCityDetailInfo(const Value& city, const Value& rate) const {
    replaceIn(activity()["CityList"], city);
    if (!rate["CityId"]) return;
    // The total moves by the difference, so the old rate must be read before putRecord overwrites
    // it. With a total of 500 and a city going from 40 to 55 it becomes 515.
    const std::int64_t total = totalRate() + rateOf(rate) - rateOf(getCityRateInfo(rate["CityId"]));
    const std::int64_t base = getConstantValue("TRADE_GOLD_BASE").integer();
    putRecord(role().make("CitySpeedList"), "CityId", rate);
    // A total below the base is taken not to include it yet. With a base of 100, a first city of
    // rate 30 gives 30, which is stored as 130; later sums are above the base and stay as they
    // are.
    route({{"SpeedSum", total < base ? total + base : total}});
    tell({"update_trade_city_total_rate"});
}

// Stores all changed cities and reports how the rates moved, with the appointed city apart from
// the others. If the total is 500 and two cities go from 40 to 55 and from 30 to 20, it passes 515
// and ends at 505, so Type is `rose`. Without rates the report is empty.
Value CrossSeaTradeCityMod::setCityDetailInfo(
    const Value& cities, const Value& rates, const Value& appointedCityId) const {
    constexpr int rose = 1, fell = 2, unchanged = 3;
    for (const Value& city : cities.items()) replaceIn(activity()["CityList"], city);
    if (rates.size() == 0) return {};
    const std::int64_t before = totalRate();
    const Value others = Value::table();
    Value appointed = Value::table();
    for (const Value& rate : rates.items()) {
        const Value old = replaceIn(role()["CitySpeedList"], rate);
        // A rate for a city that has none stored is skipped, neither kept nor counted, unlike in
        // setSingleCityDetailInfo.
        if (!old) continue;
        // The sum is stored on each pass because the next pass starts from totalRate() again.
        route({{"SpeedSum", totalRate() + rateOf(rate) - rateOf(old)}});
        const Value change{{"CityId", rate["CityId"]}, {"OldCityTate", rateOf(old)}, {"NewCityTate", rateOf(rate)}};
        if (isSameId(rate["CityId"], appointedCityId)) appointed = change;
        else others.push(change);
    }
    const std::int64_t after = totalRate();
    return {{"Type", after > before   ? rose
                     : after < before ? fell
                                      : unchanged},
        {"ThisCityData", appointed}, {"ChangeCityList", others}, {"OldTotalTate", before}, {"NewTotalTate", after}};
}

void CrossSeaTradeCityMod::enterTradeCityMainDialog(Reply done) {
    send(21702, {}, [done](const Value& reply) {
        routeWithRole(reply);
        done(reply);
    });
}

void CrossSeaTradeCityMod::unlockTradeCity(const Value& cityId, Reply done, Callback<> failed) {
    const auto unlocked = [this, done](const Value& reply) {
        addNewCityInfo(reply);
        done(reply);
    };
    send(21705, {{"CityId", cityId}}, unlocked, [failed](const Value&) { failed(); });
}

// The dispatch is sent as JSON text. Records are changed before anything is announced, so
// listeners and the rate display find the new totals.
void CrossSeaTradeCityMod::appointMinister(const Value& dispatch, const Value& cityId, Reply done) {
    send(21706, {{"DispatchMsg", dispatch.json()}}, [this, cityId, done](const Value& reply) {
        const Value change = setCityDetailInfo(reply["NewCityData"], reply["NewCitySpeed"], cityId);
        tell({"update_trade_city_minister_appoint", "update_trade_city_total_rate"});
        crossSeaTradeUi().cityRateChange(change);
        tellMap(cityId, "rate");
        done(reply);
    });
}

void CrossSeaTradeCityMod::getHangUpReward(Reply done) {
    send(21707, {}, [done](const Value& reply) {
        route(reply["TradeRoleData"]);
        // The reward has just been collected, so the mark for full hang-up time is cleared here
        // without waiting for the server.
        crossSeaTradeMod().setRedPointStvaluesetatus({{"TradeGoldMaxTime", false}});
        tell({"update_trade_city_hang_up"});
        done(reply);
    });
}

void CrossSeaTradeCityMod::tradeCityBuild(const Value& cityId, int buildType, std::int64_t times, Reply done) {
    const Value fields{{"CityId", cityId}, {"BuildType", buildType}, {"BuildTimes", times}};
    send(21708, fields, [this, cityId, done](const Value& reply) {
        itemMod().takeLeft(reply["ItemLeft"], crossSeaTradeMod().itemsId());
        setSingleCityDetailInfo(reply["NewCityData"]);
        // The city's record is replaced in any case; rates and their events follow only if the
        // reply has both the old and the new rate.
        if (reply["NewCitySpeed"] && reply["OldCitySpeed"]) takeBuiltRate(cityId, reply);
        tell({"update_trade_city_exp"});
        done(reply);
    });
}

// The new rate is stored first, so totalRate() is already the new total and the old one is worked
// out backwards: 515 with a rise from 40 to 55 gives 500.
void CrossSeaTradeCityMod::takeBuiltRate(const Value& cityId, const Value& reply) const {
    setSingleCityDetailInfo({}, reply["NewCitySpeed"]);
    const std::int64_t before = rateOf(reply["OldCitySpeed"]), after = rateOf(reply["NewCitySpeed"]);
    const Value shown{{"CityId", cityId}, {"OldCityLv", reply["OldCityData"]["Lv"]},
        {"NewCityLv", reply["NewCityData"]["Lv"]}, {"OldCityRate", before}, {"NewCityRate", after},
        {"OldTotalRate", totalRate() - (after - before)}, {"NewTotalRate", totalRate()}};
    // LockCityId and ShowData are written into the reply itself, which is how they reach the
    // caller's `done`. This has to run before `done` is called.
    if (const NextCity next = judgeCurCityCanLock(); next.canUnlock) reply.set("LockCityId", next.id);
    reply.set("ShowData", shown);
    tell({"update_trade_city_total_rate", "update_trade_city_cur_rate", "update_trade_city_minister_appoint"});
    tellMap(cityId, "lv");
    tellMap(cityId, "rate");
}

void CrossSeaTradeCityMod::getTradeCityStarReward(const Value& cityId, int index, Reply done) {
    send(21711, {{"CityId", cityId}, {"Index", index}}, [this, cityId, index, done](const Value& reply) {
        setSingleCityDetailInfo(reply["CityData"]);
        itemMod().saveAwardList(reply["AwardList"], crossSeaTradeMod().itemsId());
        addTradeCoins(reply["AwardList"], reply);
        // The tasks stand one place further on than the index sent: index 2 reads the third entry
        // of StarTask.
        reply.set("ReceiveStar", getCrossTcSeaTradeCfg("TcTradeCity", cityId)["StarTask"][index + 1].integer());
        tellMap(cityId, "red");
        done(reply);
    });
}
