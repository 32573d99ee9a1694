/*
 * Manages the line-ups for an event's battles and the server's record of the strongest ministers
 * that they refer to. A team stores places in the roster; `ministerIdsOf` turns them into ids, and
 * `deploy` sends a proposal and stores what the server returns. `compareWithRecord` sets the
 * present roster against the record, and `renewRecord` has it replaced. The remaining helpers put
 * the two sides of a battle into the form in which it is shown.
 */
#include "modules/timed/EventTeams.h"

#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/MinisterTalentMod.h"
#include "tools/lists.h"
#include "value/lists.h"

void EnemyTeam::add(const Value& id, const Value& info) {
    ids.push(id);
    // The id is the key here, so an empty one gets no details.
    if (id) infoById.set(id.text(), info);
}

void EnemyTeam::addDefender(const Value& defender, const Value& damage) {
    const Value info = picked(defender, {"MinisterId", "MaxHP", "HP", "SnapshotData"});
    info.set("Damage", damage);
    add(defender["MinisterId"], info);
}

void EnemyTeam::addMadeUp(const Value& ministerId, const Value& defender, const Value& damage) {
    // Takes the health of the defender but the id that is passed in. The empty tables stand for no
    // costume and no guards, in the same fields that `describeFighter` fills.
    add(ministerId, {{"MinisterId", ministerId}, {"MaxHP", defender["MaxHP"]}, {"HP", defender["HP"]},
                        {"Damage", damage}, {"Costume", Value::table()}, {"AdornGuard", Value::table()}});
}

Value EventTeams::roster() { return joined({ministerMod().getMinisterList()}); }

Value EventTeams::teams() const {
    const Value all = Value::table();
    for (const char* team : setup.teams) all.push(joined({role()[team]}));
    return all;
}

bool EventTeams::differsFrom(const Value& proposal) const {
    const Value stored = flattened(teams());
    int at = 0;
    // Places are compared in order across all teams, up to the end of the proposal: against a
    // stored 4, 2, 9, the proposal 4, 2 is no difference, while 2, 4 is one at the first place.
    for (const Value& place : flattened(proposal).items())
        if (place != stored[++at]) return true;
    return false;
}

TopChange EventTeams::compareWithRecord() const {
    return compareTop(recordKeeper()["MinisterData"], roster(), setup.topCount);
}

bool EventTeams::isWorthATip() const {
    const TopChange change = compareWithRecord();
    // True also with an unchanged roster until the player has seen the box in this event.
    return change.moved > 0 || change.dropped > 0 || !wasChecked();
}

void EventTeams::deploy(const Value& proposal, Reply done) {
    send(setup.deployAction, {{"MinisterList", proposal.json()}}, [this, done](const Value& reply) {
        for (const char* team : setup.teams)
            if (reply[team]) role().set(team, reply[team]);
        // Picked by the ending of their names, so other fields of the reply stay out of the role
        // record.
        for (const auto& [name, multipliers] : reply.fields())    // what the new line-ups make of the talents
            if (name.text().ends_with("TalentBuff")) role().set(name, multipliers);
        done(reply);
    });
}

void EventTeams::renewRecord(Reply done) {
    if (event.phase().stage >= DailyEvent::awards) return done({});
    send(setup.renewAction, {}, [this, done](const Value& reply) {
        // Runs first, so that a `compareWithRecord` in `done` still measures against the old
        // record.
        done(reply);
        if (const Value record = reply["NewMinisterData"]) recordKeeper().set("MinisterData", record);
    });
}

Value EventTeams::ministerIdsOf(const Value& team) {
    const Value ministers = roster(), ids = Value::table();
    // A place of 3 gives the `Id` of the third strongest minister. The roster is read as it is
    // now, so the same team can give other ids after a change of power.
    for (int at = 1; at <= teamSize; at++) ids.push(ministers[team[at].integer()]["Id"]);
    return ids;
}

Value EventTeams::describeFighter(const Value& ministerId, const Value& minister) {
    const Value guards = Value::table();
    // Keyed by the guard's id, with one entry at most; without a guard the table stays empty.
    if (const Value guard = minister["AdornGuardId"])
        guards.set(guard.text(), ministerCfgMod().getGuardLv(ministerId, guard));
    return {{"DestinyWakeLv", minister["DestinyWakeLv"]}, {"AdornGuard", guards},
        {"Costume", tableOr(minister["CurrentCostume"])}, {"FightPower", minister["FightPower"].integer()},
        {"SnapshotData", minister["SnapshotData"]}};
}

Value EventTeams::fighterIn(const Value& fight, const Value& ministerId) {
    for (const Value& fighter : fight["AtkMinisterInfo"].items())
        if (isSameId(fighter["MinisterId"], ministerId)) return fighter;
    return {};
}

Value EventTeams::battleRecord(const Value& fight, const Value& ids, const Value& infoById, const EnemyTeam& enemies) {
    return {{"MinisterIdList", ids}, {"MinisterInfoList", infoById}, {"FightResultList", fight["FightResultList"]},
        {"FightResult", fight["FightResult"]},
        {"EnemyData", {{"EnemyMinisterIdList", enemies.ids}, {"EnemyMinisterInfo", enemies.infoById}}}};
}
