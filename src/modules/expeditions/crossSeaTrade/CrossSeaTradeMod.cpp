/*
 * Sorts the fields of server replies into a role store and an activity store that last for a
 * login, and clears the sea's part of both when a sea ends. A reply goes through
 * `updateSpecValueTo`, which picks fields by the name lists below and hands them to the setters.
 * The activity setter has to run first, because it notices a change of sea. The role setter also
 * passes privilege experience and trade money on to the auction house.
 */
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeMod.h"

#include "modules/expeditions/crossSeaAuction/CrossSeaAuctionMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/firstOf.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// The fields of replies, by store. Those of the sea end with it; the others are the player's for good.
constexpr const char* roleOfCities[] = {"MaxCityId", "MaxStrongholdIdx", "ShopDayBuyCount", "ShopWeekBuyCount",
    "ShopMonthBuyCount", "LastRefreshDayShop", "LastRefreshWeekShop", "LastRefreshMonthShop", "TradeGoldStartTime",
    "PrivilegeExp", "LastRefreshPrivilegeExp", "TeamList", "MinisterDataDict", "CitySpeedList", "SpeedSum", "SpeedBase",
    "TradeGold", "DragonEmperorSkill"};
// These two lists of the sea serve twice: they pick fields out of a reply, and they tell
// `removeSea` what to delete. A name added here is therefore lost when the sea ends.
constexpr const char* roleAtSea[] = {"GroupRank", "GroupScore", "AllRank", "AllScore", "ServerRank", "ServerScore",
    "Worshipable", "TradeSeaHanding", "CrossTradeRole", "CrossTradeSeaRoleMoraleInfo", "CrossTradeSeaRoleHand",
    "CrossTradeSeaRoleEvent", "CrossTradeSeaRoleItemInfo", "CrossTradeSeaRoleSellLog"};
constexpr const char* activityOfCities[] = {"CityList", "TradeOpenTime", "TradeRed"};
constexpr const char* activityAtSea[] = {
    "CrossTradeActivity", "CityItems", "AllRankList", "ServerRankList", "GroupRankList"};

// With `reset` the store is emptied before `fields` is read, so `fields` must not be the store
// itself.
void fill(const Value& store, const Value& fields, bool reset = false) {
    if (reset) store.clear();
    for (const auto& [name, value] : fields.fields()) store.set(name, value);
}
}

void CrossSeaTradeMod::init() {
    login = {};
    const Value cities = dataMod().getRoleData("TradeCity"), block = dataMod().getRoleData("TradeSea");
    setActivityData({{"TradeOpenTime", cities["TradeOpenTime"]}, {"TradeRed", cities["TradeCityRed"]}});
    if (block.size() > 0) {
        // A missing flag is set as false, since a record sets the flags it names.
        setRedPointStvaluesetatus({{"WorshipRed", block["WorshipRed"] ? block["WorshipRed"] : false}});
        syncSeaTradeData(block);
    }
    followPushGroup();
}

void CrossSeaTradeMod::Role::beginDay() {
    record.remove("ShopDayBuyCount");
    if (checkTimeWeek(begun)) record.remove("ShopWeekBuyCount");
    if (checkTimeMonth(begun)) record.remove("ShopMonthBuyCount");
    // Comes last, because the week and month checks above need the previous day.
    begun = secToDate(dataMod().getNowTime());
}

void CrossSeaTradeMod::forgetEvent() {
    // `removeSea` tries both lists on a record, so it serves either store. The fields of the
    // cities stay.
    for (const Value& store : {login.role->record, login.activity}) removeSea(store);
    login.role->record.remove("endTradeFlag");
    login.activity.remove("ActivityId");
}

void CrossSeaTradeMod::removeSea(const Value& record) {
    for (const char* name : roleAtSea) record.remove(name);
    for (const char* name : activityAtSea) record.remove(name);
}

Value CrossSeaTradeMod::itemsId() const { return firstOf({login.activity["ActivityId"], eventId()}); }

void CrossSeaTradeMod::setActivityData(const Value& fields, bool reset) {
    const Value seaId = fields["CrossTradeActivity"]["ActivityId"];
    // Must come before the fields are stored: a change of sea clears the old sea's fields, and
    // would take the new ones with them.
    noteEvent(seaId);
    // Fields without a sea leave the last id as it was.
    if (seaId) login.lastSea = seaId;
    fill(login.activity, fields, reset);
}

// The auction house keeps its own copy of these two values, so they are handed on here. Fields
// that lack them leave its copy alone.
void CrossSeaTradeMod::setRoleData(const Value& fields, bool reset) {
    if (fields["PrivilegeExp"]) crossSeaAuctionMod().setAuctionRoleData(picked(fields, {"PrivilegeExp"}));
    if (const Value money = fields["CrossTradeRole"]["TradeMoney"])
        crossSeaAuctionMod().setAuctionRoleData({{"TradeMoney", money}});
    fill(login.role->record, fields, reset);
}

void CrossSeaTradeMod::setCfgData(const Value& fields, bool reset) { fill(login.configuration, fields, reset); }

// Changes single fields inside one record, where `setRoleData` would replace the record whole. The
// record is made if it is missing.
void CrossSeaTradeMod::updateCrossTradeRole(Key record, const Value& fields) {
    fill(login.role->record.make(record), fields);
}

void CrossSeaTradeMod::updateSpecValueTo(const Value& reply) {
    setActivityData(picked(reply, activityAtSea));    // first, as another sea empties the records of the last
    setActivityData(picked(reply, activityOfCities));
    setRoleData(picked(reply, roleOfCities));
    setRoleData(picked(reply, roleAtSea));
}

void CrossSeaTradeMod::syncSeaTradeData(const Value& block) {
    if (block.size() == 0) return;
    // A block without a sea stores an empty one, so `getCrossSeaTradeDealLockFlag` turns false,
    // and the rest of the block is left out.
    setActivityData(block["CrossTradeActivity"] ? block : Value{{"CrossTradeActivity", Value::table()}});
}

Value CrossSeaTradeMod::getCrossSeaTradeLocalSaveData(Key key) const {
    const Value today = marks("CrossSeaTrade").getToday(key);
    // Tests for none and not for truth, as a false that was set today must come back as false.
    return today.isNone() ? Value(true) : today;
}

void CrossSeaTradeMod::setCrossSeaTradeLocalSaveData(Key key, const Value& value) const {
    marks("CrossSeaTrade").setToday(key, value);
}

Value CrossSeaTradeMod::getCrossSeaTradeMarqueeInfo() {
    if (login.marquee.empty()) return {};
    Value oldest = std::move(login.marquee.front());
    login.marquee.pop_front();
    return oldest;
}
