/*
 * Works out where the player stands in the siege and sends his sign-up, line-up and sync requests.
 * Nearly all of it rests on `stores().ministers`, the siege's copies of his ministers, together
 * with the current period. `getMainSceneStatus` condenses both into one state, on which the join
 * box and the sync check build. Sign-up and sync compare the stored copies with those in the
 * reply, so the comparison has to come before the reply is routed. What others have deployed is
 * kept apart from this, in `login` and `lastView`.
 */
#include "modules/expeditions/crossSiege/CrossSiegeDeployMod.h"

#include "configs/CfgManager.h"
#include "modules/expeditions/crossSiege/CrossSiegeRankMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/lists.h"

using namespace CROSS_SIEGE_MAIN_SCENE_STATUS;
using crossSiege::Period;
using crossSiege::tell;

namespace {
// Sorts in place, the minus sign putting the highest power first. `getSiegeMinisterArrangeList`
// thereby reorders the stored list itself, `getSiegeNoDeployMinisterInfo` only its filtered one.
Value strongestFirst(const Value& entries) {
    sortBy(entries, [](const Value& entry) { return -entry["FightPower"].number(); });
    return entries;
}

void addChanges(const Value& reply, const Value& oldList, const Value& newList) {
    if (!reply["MinisterDataList"]) return;
    const auto [list, added] = CrossSiegeDeployMod::getSyncMinisterChangeList(oldList, newList);
    // The result is merged into the reply itself, so whoever gets the reply afterwards finds the
    // changes in it.
    reply.merge({{"ChangeMinisterList", list}, {"ReplaceNum", added}});
}
}

Value CrossSiegeDeployMod::getSiegeMinisterInfo(const Value& ministerId) const {
    return findById(stores().ministers, "MinisterId", ministerId);
}

Value CrossSiegeDeployMod::getSiegeMinisterArrangeList() const { return strongestFirst(stores().ministers); }

Value CrossSiegeDeployMod::getSiegeNoDeployMinisterInfo() const {
    return strongestFirst(filtered(stores().ministers, {{"IsDefaultDeploy", 1}}));
}

Value CrossSiegeDeployMod::getRoundMinisterDeployInfo() const {
    // Outside the deployment all entries count, but joined into a new list so that the sort below
    // does not reorder the stored one.
    const Value entries = period().kind == Period::deployment ? filtered(stores().ministers, {{"IsDefaultDeploy", 0}})
                                                              : joined({stores().ministers});
    // By round first, and within a round the attackers (1) before the defenders (2).
    sortBy(entries,
        [](const Value& entry) { return std::pair(entry["RoundId"].integer(), entry["FightType"].integer()); });
    return entries;
}

bool CrossSiegeDeployMod::getRoundDeployInfo() const {
    // Positions count from 1, and 0 means not found.
    return positionOf(stores().ministers, {{"IsDefaultDeploy", 0}}) > 0;
}

Value CrossSiegeDeployMod::getNeedUpdateMinisterIdList(const Value& rounds, bool asRecords, const Value& list) const {
    const Value found = Value::table();
    for (const Value& entry : (list ? list : stores().ministers).items())
        if (containsId(rounds, entry["RoundId"])) found.push(asRecords ? entry : entry["MinisterId"]);
    return found;
}

CrossSiegeDeployMod::Squads CrossSiegeDeployMod::getDeployWarSquadStatus() const {
    constexpr int empty = 3, manned = 4;
    // All three squads share one answer: a single minister placed by the player makes each of them
    // manned and yields rounds 1 to 3, while none gives three empty squads and no rounds.
    if (!getRoundDeployInfo()) return {Value::list({empty, empty, empty}), Value::table()};
    return {Value::list({manned, manned, manned}), Value::list({1, 2, 3})};
}

std::int64_t CrossSiegeDeployMod::getCrossSiegeMinisterLimitNum() const {
    return dataMod().getEnvCfg("CrossSiegeMinisterLimitNum").integer();
}

bool CrossSiegeDeployMod::checkPlayerInFinalist() const {
    const std::int64_t rank = sceneNumber("PowerRank");
    // Rank 0 means no rank. With 100 places, rank 100 is still in and 101 is out.
    return rank > 0 && rank <= crossSiegeMod().getCrossSiegeActorNum().integer();
}

bool CrossSiegeDeployMod::checkPlayerQualifiedToJoinFight() const {
    return period().kind == Period::signUp || checkPlayerInFinalist();
}

bool CrossSiegeDeployMod::checkPlayerDeployed() const {
    // One entry still placed by the server is enough to count as not deployed.
    return checkPlayerInFinalist() && positionOf(stores().ministers, {{"IsDefaultDeploy", 1}}) == 0;
}

bool CrossSiegeDeployMod::getMainSceneSiegeStatus() const {
    return period().kind != Period::signUp && !checkPlayerApply();
}

std::optional<Type> CrossSiegeDeployMod::getMainSceneStatus() const {
    // Periods without a case give no state, and an empty state equals none of the statuses that
    // callers compare it with.
    switch (period().kind) {
    case Period::signUp: return checkPlayerApply() ? REGISTERED : NOT_REGISTERED;
    case Period::deployment: return checkPlayerDeployed() ? DEPLOYED : NOT_DEPLOYED;
    case Period::waiting: return FIGHT_WAITING;
    case Period::battle: return FIGHTING;
    case Period::review: return FIGHT_END;
    case Period::awards: return crossSiegeRankMod().checkGetActivityAward() ? GET_AWARD : NOT_AWARDED;
    default: return std::nullopt;
    }
}

bool CrossSiegeDeployMod::checkShowCrossSiegeJoinBox() const {
    if (guideMod().isRunning() || login->showedJoinBox) return false;
    const auto state = getMainSceneStatus();
    // Not being registered is enough by itself; the other two states also need the player to be
    // qualified.
    return state == NOT_REGISTERED ||
           (checkPlayerQualifiedToJoinFight() && (state == NOT_DEPLOYED || state == FIGHTING));
}

bool CrossSiegeDeployMod::checkCanSyncMinister() const {
    const auto state = getMainSceneStatus();
    // Before the deployment the whole team can still change, so totals are compared. Later each
    // copy is measured against its own minister, from the current stage on.
    if (state == REGISTERED) return hasStrongerTeam();
    return (state == DEPLOYED || state == FIGHT_END) && hasGrownSinceRound(period().stage);
}

bool CrossSiegeDeployMod::hasStrongerTeam() const {
    const std::int64_t level = dataMod().getEnvCfg("CrossSiegeMinisterLimitLv").integer();
    std::int64_t places = getCrossSiegeMinisterLimitNum();
    double best = 0, held = 0;
    // Takes ministers in the order of `getMinisterList`, so the sum is the strongest team only as
    // long as that list runs from strong to weak. With a limit of 3 and powers of 900, 800 and
    // 700, `best` is 2400 and beats copies worth 2300. With only two ministers of sufficient level
    // one place stays open, and the answer is false.
    for (const Value& minister : ministerMod().getMinisterList().items())
        if (places > 0 && minister["Lv"].integer() >= level) {
            best += minister["FightPower"].number();
            places--;
        }
    for (const Value& entry : stores().ministers.items()) held += entry["FightPower"].number();
    return places == 0 && held < best;
}

bool CrossSiegeDeployMod::hasGrownSinceRound(int first) const {
    // Copies in rounds before `first` are skipped; one grown minister among the others is enough.
    for (const Value& entry : stores().ministers.items())
        if (entry["RoundId"].integer() >= first &&
            ministerMod().getMinisterInfo(entry["MinisterId"])["FightPower"].number() > entry["FightPower"].number())
            return true;
    return false;
}

Value CrossSiegeDeployMod::roundsToSync() const {
    if (period().kind == Period::deployment) return getDeployWarSquadStatus().rounds;
    // Outside the deployment the rounds are the second element of the config row for the current
    // period number.
    return cfgManager()["envset"]["CROSS_SIEGE_CITY_STATUS"][periodNumber()][2];
}

CrossSiegeDeployMod::Changes CrossSiegeDeployMod::getSyncMinisterChangeList(
    const Value& oldList, const Value& newList) {
    // A missing side counts as 0, so a dropped minister with power 500 gets a change of -500. His
    // old entry then serves as `ministerInfo`, there being no new one.
    const auto change = [](const char* type, const Value& before, const Value& after) -> Value {
        return {{"changeType", type}, {"changePower", after["FightPower"].integer() - before["FightPower"].integer()},
            {"changeHp", after["MaxHP"].integer() - before["MaxHP"].integer()},
            {"ministerInfo", after ? after : before}};
    };
    // Keyed by id so that each side can be looked up from the other; of two entries with the same
    // id the later one stays.
    const auto byId = [](const Value& list) {
        const Value entries = Value::table();
        for (const Value& entry : list.items()) entries.set(entry["MinisterId"].text(), entry);
        return entries;
    };
    const Value before = byId(oldList), after = byId(newList);
    const Value grown = Value::table(), added = Value::table(), dropped = Value::table();
    // A minister on both sides is listed only if his power or his hit points rose: +5 power with
    // -20 hit points is listed, -10 power with unchanged hit points is not.
    for (const auto& [id, entry] : after.fields())
        if (!before[id]) added.push(change("add", {}, entry));
        else if (const Value gain = change("change", before[id], entry);
                 gain["changePower"].integer() > 0 || gain["changeHp"].integer() > 0)
            grown.push(gain);
    for (const auto& [id, entry] : before.fields())
        if (!after[id]) dropped.push(change("delete", entry, {}));
    // Each kind is sorted by itself, highest id first, so that in the joined list the grown come
    // before the added and the dropped.
    for (const Value& kind : {grown, added, dropped})
        sortBy(kind, [](const Value& one) { return -one["ministerInfo"]["MinisterId"].integer(); });
    return {joined({grown, added, dropped}), added.size()};
}

void CrossSiegeDeployMod::applyCrossSiegeFormat(Reply done) {
    send(15702, {}, [this, done](const Value& reply) {
        for (const char* name : {"PowerRankList", "PowerScore", "PowerRank"})
            if (reply[name]) note(name, reply[name]);
        // On a first sign-up there are no copies yet, so no changes are added. This must stay
        // ahead of `route`, as it needs the list from before the reply.
        if (checkPlayerApply()) addChanges(reply, stores().ministers, reply["MinisterDataList"]);
        route(reply);
        done(reply);
    });
}

void CrossSiegeDeployMod::updateDeployMinisterData(const Value& ministerIds, Reply done) {
    send(15705, {{"MinisterIdList", tableOr(ministerIds).json()}}, [this, done](const Value& reply) {
        const Value rounds = roundsToSync();
        // Both lists are cut down to the same rounds. If only one were, ministers of other rounds
        // could show up as added or dropped.
        addChanges(reply, getNeedUpdateMinisterIdList(rounds, true),
            getNeedUpdateMinisterIdList(rounds, true, tableOr(reply["MinisterDataList"])));
        route(reply);
        done(reply);
        tell("crossSigeUpdatePowerBtnPoint");
        tell("crossSigeWarSquadPoint");
    });
}

void CrossSiegeDeployMod::deployCrossSiegeSquad(
    int roundId, const Value& attackIds, const Value& defendIds, Reply done) {
    // The ids travel as JSON text, and a missing list is sent as an empty one.
    const Value fields{
        {"RoundId", roundId}, {"AttackIdList", tableOr(attackIds).json()}, {"DefendIdList", tableOr(defendIds).json()}};
    send(15704, fields, [this, done](const Value& reply) {
        route(reply);
        *hasDeployed = true;
        route(reply);    // the screens hear of it again, now with the flag
        done(reply);
        tell("crossSigeUpdatePowerBtnPoint");
    });
}

void CrossSiegeDeployMod::getCrossSiegeServiceDeployData(int showNum, int roundId, Reply done) {
    send(15703, {{"ShowNum", showNum}, {"RoundId", roundId}}, [this, roundId, done](const Value& reply) {
        *lastView = reply;
        // Kept by round, whereas `lastView` holds whichever round was answered last. `init`
        // empties `login` but does not touch `lastView`.
        login->views.set(roundId, reply);
        done(reply);
    });
}

void CrossSiegeDeployMod::getCrossSiegeOtherKingDeployInfo(
    const Value& viewName, const Value& viewServerId, const Value& viewRid, Reply done) {
    send(15706, {{"ViewServerId", viewServerId}, {"ViewRid", viewRid}}, [=](const Value& reply) {
        // The name is not sent to the server; it is put into the reply with the server id so that
        // `done` learns whose line-up this is.
        reply.merge({{"viewServerId", viewServerId}, {"viewName", viewName}});
        done(reply);
    });
}
