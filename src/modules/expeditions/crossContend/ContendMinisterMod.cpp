/*
 * Keeps the contest's roster of ministers in order, prices their revival and brings the roster up
 * to date with the player's court. Changes to the roster end in a sort, which first rebuilds the
 * table of deaths, since the order of the dead depends on their return times. Revival prices read
 * that same table. Syncing takes two steps: one method compares court and roster and collects ids,
 * another sends them and merges the answer.
 */
#include "modules/expeditions/crossContend/ContendMinisterMod.h"

#include "modules/expeditions/crossContend/calendar.h"
#include "modules/expeditions/crossContend/tables.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"

#include <cmath>
#include <tuple>

using namespace crossContend;

namespace {
// Lists count from 1, so these are the second and third values of {position, return time, wait}.
constexpr int returnsAt = 2, awayFor = 3;    // in the entry of a death

bool isDead(const Value& minister) { return minister["State"] == ContendMinisterMod::dead; }

// Takes records that carry their power under either name; MinisterCombat goes first.
double powerOf(const Value& minister) { return firstOf({minister["MinisterCombat"], minister["FightPower"]}).number(); }

// For records whose key is the id itself. An empty one gives 0, which then equals an unset id read
// as a number.
std::int64_t firstKey(const Value& record) {
    for (const auto& [key, value] : record.fields()) return key.integer();
    return 0;
}

// Power, costume and guard are what count. A change in anything else, such as HP, does not mark a
// minister as changed.
bool differs(const Value& known, const Value& minister) {
    const Value snapshot = known["SnapshotData"];
    const Value costume = ministerCfgMod().getMinisterCurrentCostumeId(minister["Id"], minister).first;
    return powerOf(known) != powerOf(minister) || firstKey(snapshot["Costume"]) != costume.integer() ||
           firstKey(snapshot["AdornGuard"]) != minister["AdornGuardId"].integer();
}
}

// The first list is taken whole. Later ones replace entries in place by id: unknown ids are passed
// over, and known ministers missing from the new list stay as they are.
void ContendMinisterMod::updateCrossContendMinisterDate(const Value& ministers) {
    const Value told = filter(ministers, [](const Value& minister) { return minister.isTable(); });
    if (roster->ministers.size() == 0) roster->ministers = told;
    else
        for (const auto& [position, known] : roster->ministers.fields())
            if (const Value newer = findById(told, "MinisterCfgId", known["MinisterCfgId"]))
                roster->ministers.set(position, newer);
    getCrossContendSortMinisterList();
}

// The living get full HP, the dead 0. A death also raises Deaths, which picks the row for both the
// wait and the price, so it has to be counted before the sort below works out the return time.
// Reviving leaves Deaths as it is, so the next death goes on from that count.
void ContendMinisterMod::updataCrossContendLearnMinisterStatus(const Value& id, State state, const Value& deathTime) {
    for (const Value& minister : roster->ministers.items()) {
        if (!isSameId(minister["MinisterCfgId"], id)) continue;
        minister.merge({{"State", state}, {"HP", state == alive ? minister["MaxHP"] : Value(0)}});
        if (state == dead) minister.merge({{"RefreshTime", deathTime}, {"Deaths", minister["Deaths"].integer() + 1}});
    }
    getCrossContendSortMinisterList();
}

// Return times are written to the dead first, because the sort reads them.
Value ContendMinisterMod::getCrossContendSortMinisterList() {
    const Value deaths = getCrossContendDieMinisterList();
    for (const Value& minister : roster->ministers.items())
        if (const Value death = deaths[minister["MinisterCfgId"].text()]) minister.set("ReliveTime", death[returnsAt]);
    // Smaller tuples come first, so figures are negated to put the larger in front: of two living
    // ministers with MaxHP 500 and 300, -500 precedes -300. The living get 0 for the return time,
    // since a revived minister may still carry an old ReliveTime. Ties go to the higher id.
    sortBy(roster->ministers, [](const Value& minister) {
        return std::tuple(isDead(minister), isDead(minister) ? minister["ReliveTime"].integer() : 0,
            -minister["MaxHP"].integer(), -minister["MinisterCfgId"].integer());
    });
    return roster->ministers;
}

// A minister who died at second 1000 with a wait of 600 gets 1600 as his return time. The table is
// replaced as a whole, so an entry removed by updataCrossContendDieMinisterList comes back here
// while its minister is still dead.
Value ContendMinisterMod::getCrossContendDieMinisterList() {
    const Value deaths = Value::table();
    for (const auto& [position, minister] : roster->ministers.fields()) {
        if (!isDead(minister)) continue;
        const std::int64_t wait = getCrossContendTcCrossContendRelive(minister["Deaths"])["ReliveCD"].integer();
        deaths.set(
            minister["MinisterCfgId"].text(), Value::list({position, dateToSec(minister["RefreshTime"]) + wait, wait}));
    }
    return roster->deaths = deaths;
}

Value ContendMinisterMod::getCrossContendAcademyMinisterIdListData() const {
    const Value ids = Value::table();
    for (const Value& minister : roster->ministers.items())
        if (const Value id = minister["MinisterCfgId"]) ids.push(id);
    return ids;
}

// If an id occurs twice, the later entry wins.
Value ContendMinisterMod::getCrossContendRefactMinisterData(const Value& ministers) {
    const Value byId = Value::table();
    for (const Value& minister : ministers.items()) byId.set(minister["MinisterCfgId"].text(), minister);
    return byId;
}

// The full price shrinks with the time still to wait and is rounded up: with 151 of 600 seconds
// left and a full price of 100, 25.17 becomes 26. Once the return time has passed, the time left
// is held at 0. The death must already be in the table, so the roster has to be sorted after a
// death before this is asked.
std::int64_t ContendMinisterMod::revivalPrice(const Value& minister) const {
    const Value death = roster->deaths[minister["MinisterCfgId"].text()];
    const double left = double(std::max<std::int64_t>(death[returnsAt].integer() - dataMod().getNowTime(), 0));
    const double fullPrice = getCrossContendTcCrossContendRelive(minister["Deaths"])["CostGold"].number();
    return saturated(std::ceil(quotient(left * fullPrice, death[awayFor].number())));
}

ContendMinisterMod::Revival ContendMinisterMod::calQuickRecoverConsume() const {
    constexpr int mostAtOnce = 5;
    const Value fallen = filter(roster->ministers, isDead);
    sortBy(fallen, [](const Value& one) { return -firstOf({one["MinisterCombat"], one["MaxHP"]}).integer(); });
    Revival revival{std::min(fallen.size(), mostAtOnce), 0};
    // Each price is rounded up on its own before it is added, so two ministers at 25.17 cost 52
    // and not 51.
    for (int place = 1; place <= revival.count; place++) revival.gold += revivalPrice(fallen[place]);
    return revival;
}

// The event goes out after the status and the order are settled, so a listener that reads the
// roster finds him alive.
void ContendMinisterMod::revive(const Value& id) {
    updataCrossContendLearnMinisterStatus(id, alive);
    tell("update_cross_contend_recover_lock_" + id.text());
}

void ContendMinisterMod::getCrossContendReviveMinisterInfoData(const Value& id, Callback<> done) {
    ask(18109, {{"CfgId", id}}, [this, id, done](const Value& reply) {
        takeGold(reply);
        revive(id);
        done();
    });
}

void ContendMinisterMod::quickGetCrossContendReviveMinisterInfoData(Callback<> done) {
    ask(18116, {}, [this, done](const Value& reply) {
        takeGold(reply);
        // Who comes back is what the server lists, not the choice made in
        // calQuickRecoverConsume().
        for (const Value& minister : reply["MinisterList"].items()) revive(minister["MinisterCfgId"]);
        done();
    });
}

Value ContendMinisterMod::getCrossContendRankMeetMinisterList() {
    constexpr int neverTakesPart = 100;
    // Rank 3 is the least when the limit gives no number.
    const std::int64_t leastRank = getCrossContendActivityRankLimit().integer(3);
    return filter(ministerMod().getMinisterList(), [leastRank](const Value& minister) {
        return minister["Rank"].integer() >= leastRank && minister["Id"].integer() != neverTakesPart;
    });
}

ContendMinisterMod::Changes ContendMinisterMod::getCrossContendSyncMinisterChangeList() const {
    Changes changes;
    // Either a FightStatus of 1 or open hours are enough to compare; with neither, both lists stay
    // empty.
    if (fightRole()["FightStatus"] != 1 && !isOpenNow()) return changes;
    for (const Value& minister : getCrossContendRankMeetMinisterList().items()) {
        const Value id = minister["Id"], known = findById(roster->ministers, "MinisterCfgId", id);
        if (!known) changes.added.push(id);
        // An unknown minister goes into both lists, and the test for him stands first so that
        // differs() is not run against a missing entry.
        if (!known || differs(known, minister)) changes.changed.push(id);
    }
    return changes;
}

void ContendMinisterMod::getCrossContendUpdateMinisterData(const Changes& changes, Reply done) {
    // Only the changed ids are sent. The added ones are kept for the answer, where they decide who
    // may be entered anew.
    send(18160, {{"MinisterIdList", changes.changed.json()}}, [this, added = changes.added, done](const Value& reply) {
        for (const Value& update : reply["UpdateMinisterList"].items())
            renew(update, containsId(added, update["MinisterCfgId"]));
        getCrossContendSortMinisterList();
        done(reply);
    });
}

void ContendMinisterMod::renew(const Value& update, bool isAdded) {
    const Value id = update["MinisterCfgId"].integer();
    Value minister = findById(roster->ministers, "MinisterCfgId", id);
    // An update for someone neither known nor asked for as new is dropped, so the roster does not
    // grow by accident.
    if (!minister && !isAdded) return;
    if (!minister) {
        minister = {{"MinisterCfgId", id}, {"State", update["State"]}};
        roster->ministers.push(minister);
    }
    minister.merge(picked(update, {"MinisterCombat", "MaxHP", "SnapshotData"}));
    minister.merge(picked(update["SnapshotData"], {"Rank"}));
    if (const Value power = update["MinisterCombat"]) minister.set("FightPower", power);
    // Ministers already in the role's MinisterList keep the HP known here; the update's HP counts
    // for the others.
    if (!containsId(role()["MinisterList"], id)) minister.merge(picked(update, {"HP"}));
}
