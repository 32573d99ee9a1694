/*
 * Builds and checks the minister teams, works out their buffs, and carries an attack on a
 * stronghold from request to awards. Teams are grids of minister ids that count from 1, with 0 for
 * an empty slot. After a victory the city record is updated first, then the next city is judged,
 * then the awards are taken. First-pass awards that bring a new minister or concubine are held
 * back, and the caller gets a handle to apply them later.
 */
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeTeamMod.h"

#include "enum/GIVING_GIFTS_TB_TASK_ID.h"
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeCityMod.h"
#include "modules/expeditions/crossSeaTrade/stores.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"
#include "modules/timed/tableRows.h"
#include "tools/lists.h"

#include <algorithm>

using namespace crossSeaTrade;

namespace {
constexpr int fiveOfGroup = 1, ofRarity = 2, fourOfGroup = 3;

// Both indexes count from 1, and slots are pushed in order, so `slotOf` is called once for each
// slot, team by team.
template <class SlotOf> Value gridOf(int teams, SlotOf slotOf) {
    const Value grid = Value::table();
    for (int team = 1; team <= teams; team++) {
        grid.push(Value::table());
        for (int slot = 1; slot <= CrossSeaTradeTeamMod::teamSize; slot++) grid[team].push(slotOf(team, slot));
    }
    return grid;
}

int filledSlots(const Value& teams) {
    return filter(flattened(teams), [](const Value& id) { return id.integer() != 0; }).size();
}

bool countsFor(const Value& buff, const Value& ministerId) {
    // A rarity buff compares the minister's rarity, the other kinds his group. The id 0 of an
    // empty slot is ruled out below, whatever the lookup gives.
    const Value trait = buff["BuffType"] == ofRarity ? getCrossTcSeaTradeCfg("TcMinister", ministerId)["Rarity"]
                                                     : ministerCfgMod().getTcMinisterGroup(ministerId)["GroupId"];
    return ministerId.integer() != 0 && containsId(buff["Condition"], trait);
}
}

// Builds a new grid of full size even if fewer teams are stored, so a caller may edit it without
// touching the store.
Value CrossSeaTradeTeamMod::getTeamMinisterId() const {
    const Value stored = role()["TeamList"];
    return gridOf(teamCount, [&](int team, int slot) { return stored[team][slot].integer(); });
}

// Lays single slots over the stored teams: an override of slot 3 in team 2 changes that slot
// alone, and an id of 0 empties it. The result is not saved.
Value CrossSeaTradeTeamMod::getEditTeamSquad(const Value& overrides) const {
    const Value teams = getTeamMinisterId();
    for (int team = 1; team <= teamCount; team++)
        for (const auto& [slot, id] : overrides[team].fields()) teams[team].set(slot, id);
    return teams;
}

Value CrossSeaTradeTeamMod::getCrossSeaTradeMinisters(const Value& teams) const {
    const Value ids = teams ? teams : getEditTeamSquad();
    return editMinisters(ids, ids);
}

// `teams` gives the number of teams and `ids` the ministers. The records are copies, and a slot
// without a minister holds a table too, so its fields can be read alike.
Value CrossSeaTradeTeamMod::editMinisters(const Value& teams, const Value& ids) const {
    return gridOf(teams.length(),
        [&](int team, int slot) { return tableOr(ministerMod().getMinisterInfo(ids[team][slot].integer()).copy()); });
}

Value CrossSeaTradeTeamMod::getMinisterData(const Value& byTeamId) {
    const Value teams = Value::table();
    for (const auto& [id, team] : byTeamId.fields())
        if (team.isTable()) {
            // The id is written into the records that were passed in, as the list built here loses
            // the keys.
            team.set("teamId", id.integer());
            teams.push(team);
        }
    sortBy(teams, [](const Value& team) { return team["teamId"].integer(); });
    return teams;
}

// Does not ask for full teams, but for no fewer ministers than are stored: with 7 stored, 6 fail
// and 7 pass. The bound is capped at the slots of the stored teams.
bool CrossSeaTradeTeamMod::checkMinisterIsComplete(const Value& newTeams) const {
    const Value stored = role()["TeamList"];
    return filledSlots(newTeams) >= std::min(filledSlots(stored), teamSize * stored.size());
}

// Gives the number of the first team with an empty slot, or 0 if there is none. Teams beyond the
// given grid are not looked at, so a `count` of 3 with two full teams gives 0.
int CrossSeaTradeTeamMod::checkBattleMinisterIsComplete(const Value& teams, int count) {
    for (int team = 1; team <= std::min(count, teams.length()); team++)
        if (containsId(teams[team], 0)) return team;
    return 0;
}

Value CrossSeaTradeTeamMod::getTeamActiveBuff(const Value& ministerIds) {
    const Value ids = ministerIds ? ministerIds : Value::list({43, 44, 50, 46, 51}), active = Value::table();
    for (const Value& buff : configTable("TcTradeFightBuff").items()) {
        const int count = filter(ids, [&](const Value& id) { return countsFor(buff, id); }).size();
        const Value type = buff["BuffType"];
        // One minister is enough for a rarity buff, which also tells how many count. Group buffs
        // need 4 or 5, and as these are lower bounds, 5 of one group light both kinds if both rows
        // name that group.
        if (type == ofRarity && count > 0)
            active.push({{"buffType", type}, {"buffId", buff["BuffId"]}, {"num", count}, {"sortId", 99}});
        else if ((type == fiveOfGroup && count >= 5) || (type == fourOfGroup && count >= 4))
            active.push({{"buffType", type}, {"buffId", buff["BuffId"]}, {"sortId", 1}});
    }
    return active;
}

// The first matching row decides, and further matches are not added up. An empty slot gives 0.
std::int64_t CrossSeaTradeTeamMod::getRarityBuffAdd(const Value& ministerId) {
    for (const Value& buff : filtered(configTable("TcTradeFightBuff"), {{"BuffType", ofRarity}}).items())
        if (countsFor(buff, ministerId)) return buff["AddNum"].integer();
    return 0;
}

// Index and round lie in the role store but in none of its lists of reply fields, so
// `updateSpecValueTo` does not write them and the end of a sea does not remove them. Both read as
// 1 until they are set.
std::int64_t CrossSeaTradeTeamMod::getTradeCityBattleIndex() const { return role()["fightIndex"].integer(1); }
void CrossSeaTradeTeamMod::updateTradeCityBattleIndex(std::int64_t index) const { role().set("fightIndex", index); }
std::int64_t CrossSeaTradeTeamMod::getTradeCityRoundIndex() const { return role()["fightRound"].integer(1); }
void CrossSeaTradeTeamMod::updateTradeCityRoundIndex(std::int64_t round) const { role().set("fightRound", round); }

void CrossSeaTradeTeamMod::editTeamBattle(const Value& teams, Reply done) {
    send(21703, {{"TeamList", teams.json()}}, [done](const Value& reply) {
        route(reply);
        done(reply);
    });
}

void CrossSeaTradeTeamMod::attackStrongHold(
    const Value& cityId, const Value& strongholdId, const Value& teams, Attacked done) {
    crossSeaTradeMod().setActivityData({{"BattleCity", cityId}, {"BattleStronghold", strongholdId}});
    const Value fields{{"CityId", cityId}, {"StrongholdId", strongholdId}, {"TeamList", teams.json()}};
    send(21704, fields, [this, done](const Value& reply, const Value& sent) {
        route(reply["TradeRoleData"]);
        // The ids are taken from the request, as `takeVictory` reads them from the reply and the
        // stored battle may have changed meanwhile.
        reply.merge(picked(sent, {"CityId", "StrongholdId"}));
        if (!reply["IsFinalWin"])
            givingGiftsMod().detectionPlayerAction(GIVING_GIFTS_TB_TASK_ID::SEA_TRADE_STRONGHOLD_BATTLE_FAIL, 1);
        // The second argument is null after a defeat, and also after a victory that holds nothing
        // back.
        done(reply, reply["IsFinalWin"] ? takeVictory(reply) : nullptr);
    });
}

std::shared_ptr<HeldBack> CrossSeaTradeTeamMod::takeVictory(const Value& reply) {
    const CrossSeaTradeCityMod& cities = crossSeaTradeCityMod();
    // Must come before the next city is judged below, since that counts the stars and levels of
    // the stored cities.
    cities.setSingleCityDetailInfo(reply["CityData"], reply["CitySpeed"]);
    cities.tellMap(reply["CityId"], "star");
    cities.tellMap(reply["CityId"], "red");
    if (const auto next = cities.judgeCurCityCanLock(); next.canUnlock) reply.set("LockCityId", next.id);
    tell({"update_trade_city_process"});
    auto heldBack = takeFirstPassAward(reply);
    itemMod().saveAwardList(reply["StarAward"], crossSeaTradeMod().itemsId());
    cities.addTradeCoins(reply["StarAward"], reply);
    tell({"update_trade_city_money"});
    return heldBack;
}

std::shared_ptr<HeldBack> CrossSeaTradeTeamMod::takeFirstPassAward(const Value& reply) {
    // Applies awards still held back from an earlier battle. Done later, their `save` would remove
    // the `BattleReward` that this battle stores.
    if (const auto earlier = waiting.lock()) earlier->apply();
    const Value awards = reply["FirstPassAward"];
    const auto isNewcomer = [](const Value& award) {
        const Value type = ItemMod::getItemInfoDict(award)["ItemType"];
        return type == ITEMTYPE::MINISTER || type == ITEMTYPE::CONCUBINE;
    };
    // Takes the awards by value, because it may run long after the reply is gone.
    const auto save = [awards] {
        activity().remove("BattleReward");
        itemMod().saveAwardList(awards, crossSeaTradeMod().itemsId());
    };
    // Trade coins are counted at once, even if the awards themselves are held back.
    CrossSeaTradeCityMod::addTradeCoins(awards, reply);
    if (filter(awards, isNewcomer).size() == 0) {
        save();
        return nullptr;
    }
    reply.set("showMinister", true);
    activity().set("BattleReward", awards);
    auto heldBack = std::make_shared<HeldBack>(session.whileAlive(save));
    // This is a weak reference, so the caller has to keep the returned pointer for as long as the
    // awards wait.
    waiting = heldBack;
    return heldBack;
}
