/*
 * Lets the player build up the own server's city for a cost and keeps the state of the battle
 * days' chests. The offers come from a config table, and what is left of each is its daily limit
 * minus today's count in the shared stores. A build reply is applied in one callback: the cost is
 * deducted locally, the ranking values are noted, the reply is routed, and awards and city values
 * are saved before the caller hears of it. The phase worked out from the period number also
 * decides whether the badge may show.
 */
#include "modules/expeditions/crossSiege/CrossSiegeBuildMod.h"

#include "engine/display/Colour.h"
#include "enum/CROSS_SIEGE_STATUS.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/tableRows.h"

#include <algorithm>

using crossSiege::Period;

Value CrossSiegeBuildMod::getCrossSiegeBuild() const { return configTable("TcCrossSiegeBuild"); }

void CrossSiegeBuildMod::updateLimitNum(const Value& id) const {
    // Counts are keyed by the id's text, as `buildsLeft` reads them. A missing count reads as 0,
    // so the first build makes it 1.
    stores().today->buildCounts.set(id.text(), stores().today->buildCounts[id.text()].integer() + 1);
}

std::int64_t CrossSiegeBuildMod::buildsLeft(const Value& row) const {
    return row["DailyLimit"].integer() - stores().today->buildCounts[row["Id"].text()].integer();
}

bool CrossSiegeBuildMod::ifCanSilverBuild() const {
    Value forSilver;
    // If several rows cost silver, the last one decides. Without any the answer is false.
    for (const Value& row : getCrossSiegeBuild().items())
        if (row["CostItem"][1][1] == ITEMTYPE::SILVER) forSilver = row;
    return forSilver && buildsLeft(forSilver) > 0;
}

bool CrossSiegeBuildMod::judgeIfBuildRoseUp() const {
    if (const auto phase = getBuildCityStatusEndTime(stores().period); phase && phase->isClosed) return false;
    const Value rows = getCrossSiegeBuild(), cost = rows[3]["CostItem"][1];
    // Either is enough: a build left today in the first row, or the third row's cost in hand. The
    // third row's daily limit plays no part.
    return buildsLeft(rows[1]) > 0 || (cost && itemMod().holds(cost));
}

std::optional<CrossSiegeBuildMod::BuildPhase> CrossSiegeBuildMod::getBuildCityStatusEndTime(const Value& number) const {
    if (number.integer() < CROSS_SIEGE_STATUS::DEPLOY) return std::nullopt;
    // From the third preparation on, the default phase is returned: no end, no key, closed.
    if (number.integer() >= CROSS_SIEGE_STATUS::THIRD_PREPARE) return BuildPhase{};
    // Looks at the period asked for, which need not be the current one. Building is open only in
    // deployment and review periods.
    const Period& asked = crossSiege::periodOf(number);
    const bool isOpen = asked.kind == Period::deployment || asked.kind == Period::review;
    return BuildPhase{
        stores().activity[asked.buildEnd].text(), asked.buildKey, isOpen ? Colour::warning : Colour::value, !isOpen};
}

Value CrossSiegeBuildMod::getCrossSiegeHpRatioCfg(const Value& cityLv) const {
    // `sortBy` works in place, so the rows are first joined into a new list, which leaves the
    // config table's order alone.
    const Value rows = joined({configTable("TcCrossSiegeHPRatio")});
    if (cityLv) {
        const Value ofLevel = filtered(rows, {{"CityLv", cityLv}});
        // Lists count from 1, so the size is the index of the last row of that level.
        return ofLevel[ofLevel.size()];
    }
    sortBy(rows, [](const Value& row) { return row["CityLv"].integer(); });
    return rows;
}

Value CrossSiegeBuildMod::getBuildCheckStatus(const Value& value) {
    // Tests for none, not for truth, so that false can be stored too.
    if (!value.isNone()) *buildCheck = value;
    return *buildCheck;
}

void CrossSiegeBuildMod::takeOwnCity(const Value& reply) {
    kept().ownCity.merge(picked(reply, {"Exp", "CityLv", "GuardNum"}));
}

// The reply to a build does not tell what is left.
void CrossSiegeBuildMod::pay(const Value& cost) const {
    if (!cost) return;
    // A cost is {type, id, number}. With 500 held and a cost of 200, 300 are left; with only 100
    // held the result is raised from -100 to 0.
    const std::int64_t left = itemMod().getItemNum(cost[1], cost[2], itemsId()) - cost[3].integer();
    takeLeft(Value::list({cost[1], cost[2], std::max<std::int64_t>(left, 0)}));
}

void CrossSiegeBuildMod::buildCrossSiegeCity(const Value& buildType, Reply done) {
    send(15752, {{"BuildType", buildType}}, [this, buildType, done](const Value& reply) {
        pay(findRecord(getCrossSiegeBuild(), {{"Id", buildType}})["CostItem"][1]);
        if (reply["DonateRankList"].size() > 0) note("DonateRankList", reply["DonateRankList"]);
        // A missing or zero value leaves the one noted earlier in place.
        for (const char* name : {"DonateScore", "DonateRank"})
            if (reply[name].number() > 0) note(name, reply[name]);
        route(reply);
        itemMod().saveAwardList(reply["Award"], itemsId());
        takeOwnCity(reply);
        done(reply);
    });
}

void CrossSiegeBuildMod::getCrossSiegeCityDateInfo(Reply done) {
    send(15753, {}, [done](const Value& reply) {
        takeOwnCity(reply);
        done(reply);
    });
}

Value CrossSiegeBuildMod::getBreakChestData(bool wantBreakChest) const {
    return stores().chests[wantBreakChest ? "BreakChest" : "BreakChestInfo"];
}

void CrossSiegeBuildMod::updateBreakChestData(const Value& key, const Value& value) const {
    if (key) stores().chests.set(key, value);
    else stores().chests = Value::table();
}

Value CrossSiegeBuildMod::getCurrentDayChestStatus() const {
    // Days count from 1; without a chest day the result is an empty value.
    const int day = period().chestDay;
    return day > 0 ? stores().chests["BreakChestAwardStatus"][day] : Value();
}

Value CrossSiegeBuildMod::getBreakChestCfg(const Value& chestId) const {
    return configRowOrAll("TcCrossSiegeBreakChest", "ChestId", chestId);
}

void CrossSiegeBuildMod::getBreakChestAward(const Value& chestId, Reply done) {
    send(15740, {{"ChestId", chestId}}, [this, done](const Value& reply) {
        stores().chests.merge(picked(reply, {"BreakChestAwardStatus"}));
        itemMod().saveAwardList(reply["AwardList"], itemsId());
        done(reply);
    });
}
