/*
 * Answers what goes on at each city of the siege map and sends the requests that keep that picture
 * up to date. Cities and running battles are read from `kept()`, and ministers, chests and scores
 * from `stores()`. A reply is first passed to `route`, so the shared records are renewed before
 * the caller's `done` runs. The brigands' city goes by the special id `brigands`, and `targetOf`
 * hides that difference from most of the other methods.
 */
#include "modules/expeditions/crossSiege/CrossSiegeBrigandMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeDeployMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeFightMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/timed/tableRows.h"
#include "tools/lists.h"

using crossSiege::Period;
using crossSiege::tell;

namespace {
// A life of exactly 0 counts as fallen, which is what setCityLifeToZero writes.
bool stands(const Value& city) { return city["HP"].number() > 0; }
bool hasBrigands() { return crossSiegeBrigandMod().checkAoeAtkIsBrigandOrPlayer(); }
}

Value CrossSiegeFightMod::getSeigeCityInfoWithServerId(const Value& serverId) const {
    return findById(kept().cities, "ServerId", serverId);
}

Value CrossSiegeFightMod::getSelfServerCityInfo() const {
    return getSeigeCityInfoWithServerId(loginMod().getData("sid"));
}

Value CrossSiegeFightMod::getSiegeCityLvWithServerId(const Value& serverId) const {
    return findById(kept().cityLevels, "ServerId", serverId)["CityLv"];
}

// The brigands' city is not looked for among the kept cities, but asked of its own module.
Value CrossSiegeFightMod::targetOf(const Value& serverId) {
    return serverId == brigands ? crossSiegeBrigandMod().city() : findById(kept().cities, "ServerId", serverId);
}

void CrossSiegeFightMod::setLife(const Value& serverId, const Value& life) {
    // The test is whether a life was given at all; setCityLifeToZero relies on a 0 passing it. An
    // id without a city changes nothing.
    if (const Value target = targetOf(serverId); target.size() > 0 && life) target.set("HP", life);
}

void CrossSiegeFightMod::setCityLifeToZero(const Value& serverId) const {
    // While the brigands are not the target, their city keeps its life and no update is sent
    // round.
    if (serverId == brigands && !hasBrigands()) return;
    setLife(serverId, 0);
    route();
}

Value CrossSiegeFightMod::getTodayAtkMinisterList() const {
    const Value squad = filtered(stores().ministers,
        {{"RoundId", crossSiegeMod().getFightDayRound()}, {"FightType", CrossSiegeDeployMod::attacking}});
    sortBy(squad, [](const Value& entry) { return entry["FightSeat"].integer(); });
    return squad;
}

// A kept battle record can outlast its fight, so it counts only in a battle period and while the
// city stands.
Value CrossSiegeFightMod::battleAt(const Value& serverId) const {
    if (period().kind != Period::battle || !stands(targetOf(serverId))) return {};
    if (serverId == brigands) return kept().brigandBattle["BrigandId"] ? kept().brigandBattle : Value();
    const Value battle = kept().cityBattle;
    // There is one kept city battle for the whole map. It belongs to this city only if it names it
    // as the defender, and it goes on only while a defending player and his minister are both
    // named.
    const bool goesOn = isSameId(battle["DefServerId"], serverId) && battle["DefRoleGuid"] && battle["DefMinisterId"];
    return goesOn ? battle : Value();
}

// Brigands take precedence over a city battle. Without them the record supplies its own city id,
// so the id check in battleAt passes and the period, the city's life and the named defender
// decide.
Value CrossSiegeFightMod::getCrossSiegeBattleStat() const {
    return battleAt(hasBrigands() ? Value(brigands) : kept().cityBattle["DefServerId"]);
}

Value CrossSiegeFightMod::getKillAwardCfg() const { return tableOr(dataMod().getEnvCfg("CrossSiegeKillAward")); }

Value CrossSiegeFightMod::getMercenaryEventId() const {
    if (period().kind != Period::battle) return {};
    // Lists count from 1, so this is the first event. With brigands about, the state of the
    // player's own city does not matter; otherwise that city must still stand.
    if (hasBrigands()) return kept().brigandBattle["MercenaryEvent"][1];
    return stands(getSelfServerCityInfo()) ? kept().cityBattle["MercenaryEvent"][1] : Value();
}

Value CrossSiegeFightMod::getCrossSiegeMercenaryCfg(const Value& id) const {
    return configRow("TcCrossSiegeMercenaryShop", {{"Id", id}});
}

std::int64_t CrossSiegeFightMod::getCrossSiegeAOECount() const {
    return stores().scene["CumulativeData"]["CrossSiegeAOECount"].integer();
}

// `make` provides the table to write into, so the count can be set before a reply has brought
// `CumulativeData`.
void CrossSiegeFightMod::setCrossSiegeAOECount(const Value& count) const {
    stores().scene.make("CumulativeData").set("CrossSiegeAOECount", count);
}

// Rank and score are taken only as a pair; a reply with just one of them leaves both old values.
// With `keepDamageScore` the player's rank is renewed but the score on show stays.
void CrossSiegeFightMod::takeRanks(const Value& reply, bool keepDamageScore) {
    if (reply["Rank"] && reply["Score"]) {
        note("ServerRank", reply["Rank"]);
        note("ServerScore", reply["Score"]);
    }
    if (!reply["RoleRank"] || !reply["RoleScore"]) return;
    note("DamageRank", reply["RoleRank"]);
    if (!keepDamageScore) note("DamageScore", reply["RoleScore"]);
}

void CrossSiegeFightMod::getCrossSiegeFightData(Reply done, crossSiege::MapLoad how) {
    const auto loaded = [done, keepDamageScore = how.keepDamageScore](const Value& reply) {
        reply.make("CrossSiegeBattleStat");    // the map names every fight that goes on
        // Replaced even if the reply names no brigand battle, so that one which has ended does not
        // linger.
        kept().brigandBattle = reply["CrossSiegeBrigandBattleStat"];
        takeRanks(reply, keepDamageScore);
        route(reply);
        stores().chests.set("BreakChest", reply["BreakChest"]);
        if (reply["BreakChest"] == 0) tell("update_city_break_chest");
        stores().chests.set("BreakChestInfo", reply["BreakChestInfo"]);
        stores().brigand.set("BrigandCityInfo", reply["BrigandCityInfo"]);
        tell("update_brigand_city_group_visible");
        stores().brigand.set("BrigandServerStage", reply["BrigandServerStage"]);
        if (reply["BrigandServerStage"]) tell("update_brigand_btn_visible");
        // By now the reply is stored and the events are sent. With no cities in the reply or in
        // the kept list, the caller gets this toast instead of `done`.
        if (reply["Citys"].size() == 0 || kept().cities.size() == 0)
            return toast("CROSS_SIEGE", "FIGHT_CITY_EMPTY_TIPS");
        done(reply);
    };
    send(15730, how.notLoading ? Value{{"notLoading", true}} : Value(), loaded,
        [failed = how.failed](const Value&) { failed(); });
}

void CrossSiegeFightMod::getCrossSiegeFightCityData(const Value& serverId, Reply done) {
    send(15731, {{"DefServerId", serverId}}, [serverId, done](const Value& reply) {
        route(reply);
        // Merging one picked field leaves the chest data from the map's reply in place.
        stores().chests.merge(picked(reply, {"LifeHP"}));
        done(reply);
        // Looked up after `route`, so the index comes from the renewed cities. If no city has this
        // id, the event is not sent.
        if (const Value city = targetOf(serverId))
            tell("cross_siege_enter_city", {{"cityIndex", city["CityIndex"]}, {"responseData", reply}});
    });
}

void CrossSiegeFightMod::getTargetCityAtkDefRank(const Value& serverId, int fightType, Reply done) {
    send(15735, {{"DefServerId", serverId}, {"FightType", fightType}}, [fightType, done](const Value& reply) {
        done(reply);
        // A list of attackers reaches only the caller; the event is for the defenders' list.
        if (fightType == CrossSiegeDeployMod::defending) tell("cross_siege_update_target_def_rank", reply);
    });
}

void CrossSiegeFightMod::crossSiegeRetreat(const Value& serverId, Reply done) {
    send(15734, {{"DefServerId", serverId}}, [done](const Value& reply) {
        route(reply);
        done(reply);
        tell("cross_siege_retreat", reply);
    });
}
