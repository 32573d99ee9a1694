/*
 * Joins three views of a minister: his event records in role()["MinisterData"], his entries as a
 * member of the teams, and the roster. The attack team must be loaded before
 * initCrossSiegeLordMinisterData copies its members into records; replies then refresh those
 * records. Health is held both in the records and in the teams, so a recovery is written to both.
 * Places are kept apart, in role()["ministerPosCfg"], with the base camp as the fallback. The
 * lists for the screens are computed from these stores at each call.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordMinisterMod.h"

#include "modules/expeditions/crossSiegeLord/SiegeLordBuffMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMapMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTeamMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/MinisterTalentMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/lists.h"

#include <tuple>

using namespace siegeLord;

namespace {
Value attackTeam() { return siegeLordTeamMod().getSiegeLordAtkTeamsData(); }
bool isRecovering(const Value& record) {
    return record["MinisterStatus"] == downInTeam || record["MinisterStatus"] == downIdle;
}

// By minister id, the position of his last record.
Value lastPositions(const Value& records) {
    // A later record overwrites the position of an earlier one: for the ids 7, 9, 7 the result is
    // 7 at 3 and 9 at 2. Records without an id are left out.
    const Value positions = Value::table();
    for (const auto& [position, record] : records.fields())
        if (record["MinisterId"]) positions.set(record["MinisterId"].text(), position);
    return positions;
}
}

// Appends without looking for records already held, which is why readers must go by the last one.
// The status can only be inTeam or downInTeam here, as these ministers all come from a team.
void SiegeLordMinisterMod::initCrossSiegeLordMinisterData() {
    const Value records = role().make("MinisterData");
    for (const Value& one : attackTeam()["Ministers"].items())
        records.push({{"MinisterId", one[member::id]}, {"Rank", one[member::rank]}, {"FightPower", one[member::power]},
            {"MaxHP", one[member::maxHp]}, {"HP", one[member::hp]}, {"AdornGuardId", one[member::guard]},
            {"CurrentCostume", one[member::costume]}, {"RefreshTime", one[member::revival]},
            {"RefreshTimeStr", one[member::revivalText]}, {"MinisterStatus", isDown(one) ? downInTeam : inTeam}});
}

// Each held record of a minister, older duplicates included, is replaced by the last one sent for
// him. With 7, 9, 7 held and only 7 sent, positions 1 and 3 change and 9 stays.
void SiegeLordMinisterMod::updateMinisterData(const Value& reply) {
    const Value records = role()["MinisterData"], sent = reply["MinisterData"], positions = lastPositions(sent);
    for (const auto& [position, record] : records.fields())
        if (const Value newer = positions[record["MinisterId"].text()]) records.set(position, sent[newer]);
}

Value SiegeLordMinisterMod::getSiegeLordMinisters() const {
    const Value records = role()["MinisterData"], last = lastPositions(records), each = Value::table();
    // A record stays if its position is the last one for its id: of 7, 9, 7 those at 2 and 3
    // remain.
    for (const auto& [position, record] : records.fields())
        if (last[record["MinisterId"].text()] == position) each.push(record);
    return each;
}

Value SiegeLordMinisterMod::getCrossSiegeLordMinisterData(const Value& ministerId) const {
    const Value records = role()["MinisterData"];
    // Walks backwards, so the first hit is the minister's last record, the one that counts.
    for (int position = records.length(); position > 0; position--)
        if (isSameId(records[position]["MinisterId"], ministerId)) return records[position];
    return {};
}

// Heals all of his records, not just the last. One who was down goes back to inTeam or idle,
// according to which of the two down states he had; other states stay.
void SiegeLordMinisterMod::updateMinisterStatus(const Value& ministerId) {
    for (const Value& record : role()["MinisterData"].items()) {
        if (!isSameId(record["MinisterId"], ministerId)) continue;
        // Reached only for a minister who has a record; without one his teams are left alone too.
        // A second record merely sets the same health again.
        updateSiegeLordMinisterInfo(ministerId);
        record.set("HP", record["MaxHP"]);
        if (isRecovering(record)) record.set("MinisterStatus", record["MinisterStatus"] == downInTeam ? inTeam : idle);
    }
}

void SiegeLordMinisterMod::updateSiegeLordMinisterInfo(const Value& ministerId) {
    for (const Value& team : siegeLordTeamMod().allTeams().items())
        if (const Value one = memberOf(team, ministerId)) one.set(member::hp, one[member::maxHp]);
}

bool SiegeLordMinisterMod::getSiegeLordMinisterIsAtcFlag(const Value& ministerId) const {
    return bool(memberOf(attackTeam(), ministerId));
}

// The attack team is searched first. If no team has him, both parts of the pair are empty.
std::pair<Value, Value> SiegeLordMinisterMod::getSiegeLordMinisterInfo(const Value& ministerId) const {
    for (const Value& team : siegeLordTeamMod().allTeams().items())
        if (const Value one = memberOf(team, ministerId)) return {one, team["TeamId"]};
    return {};
}

StarBonus SiegeLordMinisterMod::getSiegeLordStarMinisterAddNum(const Value& teamId, const Value& ministerId) const {
    const Value team = siegeLordTeamMod().getSiegeLordTeamInfo(teamId);
    return StarBonus::of(ministerId, team["SelfTalentBuff"], team["TeamTalentBuff"]);
}

// Talents raise the base health first, and buffs then work on the raised value. With 500 of 1000
// health, own and shared stars of 0.25 each and a buff of 0.5, talent is 1.5, so most is 1500 and
// now is 750 before buffs. The result is {2250, 1125, 750}; `fromBuffs` is already contained in
// `most`. Rounding comes last, so that no fraction is lost between the steps.
SiegeLordMinisterMod::Health SiegeLordMinisterMod::getSiegeLordRealHp(const Value& ministerId) const {
    const Value one = memberOf(attackTeam(), ministerId);
    const StarBonus stars = getSiegeLordStarMinisterAddNum(attackTeam()["TeamId"], ministerId);
    const double talent = 1 + stars.own + stars.shared, buff = siegeLordBuffMod().healthBonus();
    const double most = one[member::maxHp].number() * talent, now = one[member::hp].number() * talent;
    return {roundedUp(most * (1 + buff)), roundedUp(now * (1 + buff)), roundedUp(most * buff)};
}

void SiegeLordMinisterMod::initSiegeLordMinisterXY() {
    for (const Value& team : siegeLordTeamMod().allTeams().items()) setSiegeLordMinisterXY(team);
}

// Members have no place of their own: each takes the tile of his team. After a team moves, this
// has to run again or getSiegeLordMinisterXY keeps giving the old tile.
void SiegeLordMinisterMod::setSiegeLordMinisterXY(const Value& team) {
    for (const Value& one : team["Ministers"].items())
        role().make("ministerPosCfg").set(one[member::id].text(), MapPoint::of(team).pair());
}

void SiegeLordMinisterMod::sendToBaseCamp(const Value& ministerId) {
    role().make("ministerPosCfg").set(ministerId.text(), siegeLordMapMod().getBaseCampPoint().pair());
}

MapPoint SiegeLordMinisterMod::getSiegeLordMinisterXY(const Value& ministerId) const {
    const Value stored = role()["ministerPosCfg"][ministerId.text()];
    const MapPoint at = MapPoint::at(stored[1], stored[2]), camp = siegeLordMapMod().getBaseCampPoint();
    // A coordinate below 0 counts as not set, and each one falls back to the base camp by itself.
    return {at.x < 0 ? camp.x : at.x, at.y < 0 ? camp.y : at.y};
}

Value SiegeLordMinisterMod::downInAttackTeam() const {
    const Value down = Value::table();
    for (const auto& [slot, one] : attackTeam()["Ministers"].fields())
        if (isDown(one))
            down.set(one[member::id].text(),
                Value::list({slot, textOrSeconds(one[member::revivalText], one[member::revival])}));
    return down;
}

// Goes by the last records, so a minister with an old down record and a newer healthy one is not
// listed. The position is that in role()["MinisterData"], whereas downInAttackTeam gives the slot
// in the team.
Value SiegeLordMinisterMod::downInEvent() const {
    const Value records = role()["MinisterData"], down = Value::table();
    for (const auto& [id, position] : lastPositions(records).fields())
        if (isRecovering(records[position])) down.set(id, Value::list({position, revivalOf(records[position])}));
    return down;
}

// A recovery time equal to now counts as over.
bool SiegeLordMinisterMod::getCrossSiegeLordDefendMinisterDieFlag(const Value& records) {
    return filter(records, [](const Value& record) { return revivalOf(record) > dataMod().getNowTime(); }).size() > 0;
}

Value SiegeLordMinisterMod::getSpecialMinisterList(Ailing kind) const {
    const Value ailing = Value::table();
    for (const Value& minister : ministerMod().getMinisterList().items()) {
        const Value record = getCrossSiegeLordMinisterData(minister["Id"]);
        // Ministers unknown to the event are skipped, as are those whose state is not of the kind
        // asked for.
        if (!record || isRecovering(record) != (kind == Ailing::recovering)) continue;
        const double share = quotient(record["HP"].number(), record["MaxHP"].number());
        // Someone marked as down whose time is up is no longer listed, nor is a minister at full
        // health. With 300 of 1200 the share is 0.25, and he is listed as wounded with that
        // `perHp`.
        if (isRecovering(record) ? revivalOf(record) <= dataMod().getNowTime() : share == 1) continue;
        if (isRecovering(record)) minister.set("RefreshTime", revivalOf(record));
        else minister.set("perHp", share);
        ailing.push(minister);
    }
    return ailing;
}

Value SiegeLordMinisterMod::candidatesFor(Offered offered, const Value& teamId) const {
    const Value team = siegeLordTeamMod().getSiegeLordTeamInfo(teamId), candidates = Value::table();
    for (const Value& record : getSiegeLordMinisters().items()) {
        const Value status = record["MinisterStatus"];
        const bool isIdle = status == idle || status == downIdle;
        // Idle ministers are offered unless only members are asked for. The others must belong to
        // the team being edited, so nobody is taken out of another team; of these, inTeam ones
        // drop out when only the idle are wanted.
        const bool isOffered = isIdle ? offered != Offered::members
                                      : (status == downInTeam || (status == inTeam && offered != Offered::idle)) &&
                                            memberOf(team, record["MinisterId"]);
        if (!isOffered) continue;
        // Written before sorting, because getSiegeLordSortMinisterList orders by it.
        record.set("Status", isIdle ? 1 : 0);
        candidates.push(record);
    }
    return candidates;
}

Value SiegeLordMinisterMod::getSiegeLordSortMinisterList(Offered offered, const Value& teamId) const {
    const Value candidates = candidatesFor(offered, teamId);
    sortBy(candidates, [](const Value& record) {
        // The minus signs turn the order round: greater health first, then the greater id. Members
        // 3 and 5 with 900 health each and idle 4 with 2000 come out as 5, 3, 4.
        return std::tuple(record["Status"].integer(), -record["MaxHP"].integer(), -record["MinisterId"].integer());
    });
    return candidates;
}

// Only the attack team is left out; members of defending teams remain in the list.
Value SiegeLordMinisterMod::outsideAttackTeam() const {
    return filter(getSiegeLordMinisters(),
        [this](const Value& record) { return !getSiegeLordMinisterIsAtcFlag(record["MinisterId"]); });
}

Value SiegeLordMinisterMod::geSiegeLordSyncMinisterFightChangeFlag() const {
    const Value ids = Value::table();
    // A minister without an event record has no power to compare and is not reported.
    for (const Value& minister : ministerMod().getRoster().items())
        if (const Value record = getCrossSiegeLordMinisterData(minister["Id"]))
            if (record["FightPower"].number() != minister["FightPower"].number()) ids.push(minister["Id"]);
    return ids;
}
