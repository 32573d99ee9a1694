/*
 * Works out whether the royal city can be fought over, who holds it and for how long, and sees to
 * the base camp's coin. The status is derived from hours, prestige and owner and kept in
 * `activity()`; the tips and the change of owner read it there, so it has to be worked out before
 * they are of use. Holding times combine the tile that was opened with the earlier time that
 * entering the city brings.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordCityMod.h"

#include "enum/SIEGE_LORD.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMapMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTileMod.h"
#include "modules/expeditions/crossSiegeLord/members.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/session/data/DataMod.h"
#include "tools/lists.h"

using namespace siegeLord;
using namespace SIEGE_LORD::TERRAIN_CFG;

void SiegeLordCityMod::initSiegeLordCityOpenStatus() {
    const Daily hours = crossSiegeLordMod().getCrossSiegeLordRoyalTime().part;
    const double needed = getSiegeLordConstantValue("CROSS_SIEGE_OPEN_CITY_TOTAL_PRESTIGE").number();
    // The first case that fits wins. After hours it is `over` even if prestige is short, and too
    // little prestige outweighs the wait for opening; the owner counts only while the city is
    // open.
    updateSiegeLordCityOpenStatus(hours == Daily::after                           ? over
                                  : activity()["TotalPrestige"].number() < needed ? lacksPrestige
                                  : hours == Daily::before                        ? notYetOpen
                                  : cfg()["Royal"]["Owner"] != 0                  ? held
                                                                                  : vacant);
}

std::string SiegeLordCityMod::crossSiegeLordCityPeriodTips(MapPoint at, const Value& terrainId) const {
    constexpr int opensLater = 6, closedForToday = 18;
    const Value terrain = terrainId ? terrainId : siegeLordMapMod().getSiegeLordAreCfg(at)["TerrainId"];
    if (terrain != CITY && terrain != SENIOR_RODE) return {};
    switch (getSiegeLordCityOpenStatus()) {
    case lacksPrestige:
    case notYetOpen: return text("TIPS", opensLater).text();
    case over: return text("TIPS", closedForToday).text();
    default: return {};
    }
}

bool SiegeLordCityMod::isProtected() const {
    const SiegeLordMapMod& map = siegeLordMapMod();
    // Having a free time is what counts here, whatever its length.
    return siegeLordTileMod().getCrossSiegeLordFreeTime(map.getHeadRealPosXY(map.getSiegeLordCityPoint())).has_value();
}

void SiegeLordCityMod::getSiegeLordEnterCity(Reply done) {
    // During a truce nothing is sent and `done` is not called.
    if (isTruce()) return;
    sendAndTake(20226, {}, [done](const Value& reply) {
        for (const char* name : {"RoyalOccupyTime", "TopRankList", "DefTeamCount"}) activity().set(name, reply[name]);
        siegeLordTileMod().takePointInfo(reply["PointInfo"]);
        done(reply);
    });
}

void SiegeLordCityMod::updateSiegeLordCityOwner(const Value& occupier) {
    const Value city = cfg().make("Royal");
    // These two are overwritten even when the occupier is empty; the return below then leaves the
    // status as it was and tells no screen.
    for (const char* name : {"CountryId", "AlliesType"}) city.set(name, occupier[name]);
    city.merge(picked(occupier, {"NameChangeTimes", "CountryName", "AlliesNo"}));
    if (occupier.size() == 0) return;
    const int status = getSiegeLordCityOpenStatus();
    const bool isClosed = status == lacksPrestige || status == notYetOpen;    // and a look at its tile does not open it
    if (!isClosed) updateSiegeLordCityOpenStatus(held);
    tell("update_cross_siege_lord_update_top_info");
}

std::optional<std::int64_t> SiegeLordCityMod::getCrossSiegeLordCurCityOccupyTime() const {
    const Value opened = activity()["PointData"];
    if (!opened) return std::nullopt;
    const std::int64_t taken = textOrSeconds(opened["LastOccupyTimeStr"], opened["LastOccupyTime"]);
    // No opened terrain gives nothing, while one that nobody has taken gives 0. Taken at 940 with
    // the clock at 1000, it has been held for 60.
    return taken == 0 || opened["LastOccupyTime"] == 0 ? 0 : dataMod().getNowTime() - taken;
}

std::optional<std::int64_t> SiegeLordCityMod::getCrossSiegeLordCityOccupyTime() const {
    const auto thisTime = getCrossSiegeLordCurCityOccupyTime();
    return thisTime ? std::optional(*thisTime + activity()["RoyalOccupyTime"].integer()) : std::nullopt;
}

Value SiegeLordCityMod::getCrossSiegeLordBaseChatInfo(const Value& record) {
    const std::int64_t score = record["HoldTimeScore"].integer(), rank = record["HoldTimeRank"].integer();
    const Value values = Value::list({score, rank});
    // A score of 120 behind a top of 200 adds a third value of 80. The first has nobody ahead, so
    // that list ends after two.
    if (rank != 1) values.push(record["TopHoldTimeScore"].integer() - score);
    return values;
}

Value SiegeLordCityMod::getCrossSiegeLordRoyalDefTeamAward() const {
    const Value rows = filtered(getCrossSiegeLordTbData("TbCrossSiegelordRoyalDefTeam"), {{"FieldId", itemsId()}});
    // Of the rows for this event's field the last one's awards are given; lists count from 1, so
    // the size is its index.
    return flattened(rows[rows.size()]["AwardList"]);
}

Value SiegeLordCityMod::getCrossSiegeLordRoyalDefTeamMustAward() {
    using namespace SIEGE_LORD::TYPE_ITEM;
    const Value row = terrainRow(CITY);
    if (!row) return {};
    const Value awards = Value::list({Value::list({PERSON_SCORE, row["GarrisonScore"].integer()}),
        Value::list({ALLIANCE_POINT, row["GarrisonAlliesScore"].integer()}),
        Value::list({ACTIVITY_POINT, row["GarrisonCoin"].integer()})});
    if (const Value ofSeason = row["GarrisonSeasonScore"][1]) awards.push(ofSeason);
    return awards;
}

void SiegeLordCityMod::getSiegeLordBaseCampData(Reply done) {
    if (isTruce()) return;
    sendAndTake(20220, {}, [done](const Value& reply) {
        activity().merge(picked(reply, {"TopRankList"}));
        done(reply);
    });
}

void SiegeLordCityMod::getSiegeLordBaseCampCoinData(Reply done) {
    if (isTruce()) return;
    sendAndTake(20221, {}, [done](const Value& reply) {
        activity().set("AlliesCoinStatus", false);
        done(reply);
    });
}

std::optional<SiegeLordCityMod::Heap> SiegeLordCityMod::getSiegeLordCoinStatus() const {
    constexpr std::int64_t mostOfSmall = 12000;
    const std::int64_t waiting = waitingCoin();
    if (waiting < 0) return std::nullopt;
    // OutCoin 15000 and HaveOutCoin 3000 leave 12000, still a small heap; 12001 is a large one. A
    // negative rest gives no value at all, which is not the same as `none`.
    return waiting == 0 ? Heap::none : waiting <= mostOfSmall ? Heap::small : Heap::large;
}
