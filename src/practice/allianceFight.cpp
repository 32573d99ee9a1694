// The alliance war: the soldiers whom the player and others send, whom they meet, and the cannon at the city.
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "practice/alliance.h"
#include "practice/attacks.h"
#include "practice/clock.h"
#include "practice/day.h"
#include "practice/fixedReply.h"
#include "practice/people.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

using practiceAlliance::ownDispatch;

namespace {
// The player's row and the rows of others stand in this one list and are told apart by RoleGuid.
// Sending, fighting and recalling all change it in place, so code that goes by the number of rows
// has to leave out the player's own.
Value dispatchesOf(const Court& court) {
    return court.block("AllianceWar").make("Battle").make("AllianceBattleDispatch");
}

Value membersOf(const Court& court, const Value& alliance) {
    return court.state("AllianceMembers")[alliance["Id"].text()];
}

// Others of his alliance send soldiers, too: a member for each of the first two waters.
void manFleet(const Court& court, const Value& others) {
    // The place in this array, counted from 0, stands for the waters, counted from 1: the first of
    // the others gets 90000 soldiers in waters 1, the second 42000 in waters 2.
    constexpr std::int64_t soldiers[] = {90000, 42000};
    const Value fleet = dispatchesOf(court), own = court.block("TbRole")["RoleGuid"];
    // Rows of people who are no longer in the player's alliance go first, or they would fill the
    // places counted below. The player's own row has to be spared by name, as the list of others
    // does not contain him.
    fleet.removeIf([&](const Value& row) {
        return !isSameId(row["RoleGuid"], own) && !findById(others, "RoleGuid", row["RoleGuid"]);
    });
    for (const Value& member : others.items()) {
        // The player's soldiers do not take up a place that another member would fill, so his row
        // is not counted. With his row and one other in the fleet, manned is 1, and the next
        // member goes to waters 2 with 42000.
        const int manned = fleet.size() - int(bool(ownDispatch(court)));
        if (manned >= int(std::size(soldiers))) return;
        // A member who already has a row is passed over, so nobody has two.
        if (!findById(fleet, "RoleGuid", member["RoleGuid"]))
            fleet.push(
                {{"RoleGuid", member["RoleGuid"]}, {"BattleshipType", manned + 1}, {"SoldierNum", soldiers[manned]}});
    }
}

// {name, -, clothes, level, portrait, frame}
Value columnsOf(const Court& court, const Value& player) {
    const Value shown = picked(player, {"NickName", "SmallHeadId"});
    shown.set("RoleLv", player["RoleLv"].integer(1));
    practicePeople::introduce(court, shown);
    return Value::list({shown["NickName"], 0, 1, shown["RoleLv"], shown["SmallHeadId"], 0});
}

// The foe is the first alliance in the state that is not the player's own; lists count from 1. If
// he changes his alliance, another one may become the foe, so this is looked up afresh and never
// stored.
Value foeOf(const Court& court) {
    return filter(court.state("Alliances"),
        [own = court.block("TbAlliance")["Id"]](const Value& one) { return !isSameId(one["Id"], own); })[1];
}

// Who fights on which side depends on the alliance that the player belongs to by now.
void gather(const Court& court) {
    const Value war = court.block("AllianceWar"), alliance = court.block("TbAlliance"),
                others = tableOr(membersOf(court, alliance)), named = Value::table(), roles = Value::record({});
    const Value foes = membersOf(court, foeOf(court)),
                foe = picked(findRecord(foes, {{"AuthLv", practiceAlliance::leader}}), {"RoleGuid", "NickName"});
    foe.set("AllianceName", foeOf(court)["Name"]);
    // This has to come before the loop below, which names only members who have a row in the
    // fleet. Those who are manned just now would otherwise be missing from Named.
    manFleet(court, others);
    for (const Value& row : dispatchesOf(court).items())
        if (const Value member = findById(others, "RoleGuid", row["RoleGuid"]))
            named.push(picked(member, {"RoleGuid", "NickName", "SmallHeadId"}));
    for (const Value& player : joined({Value::list({court.block("TbRole")}), foes, others}).items())
        roles.set(player["RoleGuid"], columnsOf(court, player));
    war.merge({{"Named", named}, {"Foe", foe}, {"Roles", roles}});
}

// The siege goes on while the player is away, as only this reply tells how long it lasts.
const PracticeRule enter(14601, [](Court& court, const Value& fields) {
    const Value war = court.block("AllianceWar");
    // The hours are removed from the record as they are read, so that entering again does not make
    // the same hours pass twice.
    practiceClock::passFor(war["Siege"], war["Siege"]["FightEndTime"], war.remove("HoursToPass").integer());
    gather(court);
    const Value reply = fixedReplies::booked(court, 14601, fields);
    reply.set("AllianceBattleCheckJoinTime", dateToSec(war["OpenToPlayer"]) > Court::now());
    return reply;
});

// One of the foes waits in each of the waters, which is won by the stronger side and gives its alliance a point. Who is left
// there stays until he is recalled.
void fightAtSea(const Court& court) {
    const Value war = court.block("AllianceWar"), fleet = dispatchesOf(court), own = ownDispatch(court),
                foes = Value::table();
    // The key of each entry serves twice: as the number of the waters and as the place in the
    // foes' list of members, so waters 2 are held by the second member.
    for (const auto& [waters, soldiers] : court.state("AllianceFoes").fields())
        foes.push({{"RoleGuid", membersOf(court, foeOf(court))[waters]["RoleGuid"]}, {"BattleshipType", waters},
            {"SoldierNum", soldiers}});
    // The copy keeps the line-ups as they were before the battle. The rows themselves lose
    // soldiers below, and those left with none are removed, while tellBattle still has to show who
    // fought with how many.
    war.set("LastBattle", Value{{"AllianceDataList", fleet}, {"EnemyDataList", foes}}.copy());
    for (const Value& foe : foes.items()) {
        const Value side = filtered(fleet, {{"BattleshipType", foe["BattleshipType"]}});
        practiceAttack::Strengths soldiers;
        for (const Value& row : side.items()) soldiers.push_back(row["SoldierNum"].integer());
        const practiceAttack::Battle result = practiceAttack::battle(soldiers, foe["SoldierNum"].integer());
        war.add("PointsWon", int(result.isWon));
        // The player's share of the fallen foes goes by his share of the soldiers in these waters.
        // If he has 10000 there beside 90000 of another and the foe has 50000, the foe loses 50000
        // and he is credited with 50000 * 10000 / 100000 = 5000. This must be reckoned before the
        // next line writes the losses into the rows.
        if (own["BattleshipType"] == foe["BattleshipType"])
            war.add("Kills", result.foeLost * own["SoldierNum"].integer() / practiceAttack::sum(soldiers));
        // The rows count from 1 and the strengths from 0. Both are in the order of the fleet, so
        // whoever stands first in it is hit first.
        for (int at = 1; at <= side.size(); at++) side[at].set("SoldierNum", result.left[std::size_t(at - 1)]);
    }
    // A new battle can be claimed anew. The war's record is reset together with the row, because
    // dispatch copies the flags from there.
    for (const Value& record : {war, own}) record.merge({{"IsAward", 0}, {"IsKillHeadAward", 0}});
    for (const char* award : {"FightAwards", "KillAwards"}) war.set(award, 1);
    fleet.removeIf([](const Value& row) { return row["SoldierNum"] == 0; });
}

const PracticeHourglass battles([](const Court& court) {
    constexpr int twoDays = 2 * 86400;
    const Value sea = court.account()["AllianceWar"]["Sea"];
    if (!sea || dateToSec(sea["BattleTime"]) > Court::now()) return;
    // The next battle is set before this one is fought, and also when the player has no soldiers
    // at sea. Otherwise the time would stay in the past and the battle would be due again at once.
    sea.set("BattleTime", secToDate(Court::now() + twoDays, "20:00:00"));
    if (ownDispatch(court)) fightAtSea(court);
});

// The last battle. Whoever has come to the alliance since was not there.
const PracticeRule tellBattle(14610, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 14610, fields), last = court.block("AllianceWar")["LastBattle"];
    reply.merge(last.copy());
    // Once a battle has been recorded, its own lists are the answer. What follows only trims the
    // booked lists for a player who has seen no battle yet.
    if (last["AllianceDataList"]) return reply;
    const Value own = reply["AllianceDataList"];
    const Value leading = court.block("AllianceWar")["Named"][1]["RoleGuid"];
    // Without any kills of the player, only the row of the first of the named members is kept.
    if (court.block("AllianceWar")["Kills"].integer() == 0)
        own.removeIf([&](const Value& row) { return !isSameId(row["RoleGuid"], leading); });
    if (!leading) reply["EnemyDataList"].clear();
    return reply;
});

// Soldiers are taken last, after the player is known to have none at sea and the booked reply has
// not barred him, so a refusal costs nothing.
const PracticeRule dispatch(14603, [](Court& court, const Value& fields) -> Value {
    if (ownDispatch(court)) return Court::refusal("Your soldiers are at sea already.");
    if (const Value barred = fixedReplies::booked(court, 14603, fields); barred["Stat"].integer() != 0) return barred;
    const auto left = court.take(ITEMTYPE::SOLDIER, 0, fields["SoldierNum"].integer());
    if (!left) return Court::refusal("Not enough soldiers.");
    const Value row = picked(fields, {"BattleshipType", "SoldierNum"});
    // Whoever claims a reward, recalls his soldiers and sends them again gets a row that still
    // shows the claim.
    row.merge(picked(court.block("AllianceWar"), {"IsAward", "IsKillHeadAward"}));
    row.set("RoleGuid", court.block("TbRole")["RoleGuid"]);
    dispatchesOf(court).push(row);
    return {{"SelfArmyNum", *left}, {"AllianceBattleDispatch", dispatchesOf(court)}};
});

// What comes back is the number left in the row, so soldiers lost in battles since the dispatch
// are not returned.
const PracticeRule recall(14604, [](Court& court, const Value&) -> Value {
    const Value own = ownDispatch(court);
    if (!own) return Court::refusal("You have no soldiers at sea.");
    dispatchesOf(court).removeIf([&](const Value& row) { return row == own; });
    court.give(Value::list({Value::list({ITEMTYPE::SOLDIER, 0, own["SoldierNum"]})}));
    return {{"SelfArmyNum", court.count(ITEMTYPE::SOLDIER, 0)}};
});

// What was claimed stands with the soldiers at sea, also with those who are sent later.
template <int action> Value payForBattle(Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, action, fields), own = ownDispatch(court);
    const Value claimed{{action == 14620 ? "IsAward" : "IsKillHeadAward", 1}};
    if (reply["Stat"].integer() != 0) return reply;
    // The war's record keeps the claim even if the player has no row at present; dispatch hands it
    // on to the next one.
    court.block("AllianceWar").merge(claimed);
    if (own) own.merge(claimed);
    return reply;
}
const PracticeRule payForFight(14620, payForBattle<14620>), payForKills(14624, payForBattle<14624>);

const PracticeRule buildUp(14631, [](Court& court, const Value& fields) {
    constexpr int cannon = 2;
    // The need is that of the present level, read before anything is added. A level without
    // NeedExp is the last one, and is refused before the reply is booked.
    const Value siege = court.block("AllianceWar")["Siege"],
                need = findRecord(court.tables()["TcAllianceSiegeBuildingLevel"],
                    {{"BuildingType", cannon}, {"Level", siege["ArtilleryLevel"]}})["NeedExp"];
    if (!need) return Court::refusal("The highest level is reached.");
    const Value reply = fixedReplies::booked(court, 14631, fields);
    if (reply["Stat"].integer() != 0) return reply;
    const Value upgrade = findById(court.tables()["TcAllianceSiegeBuildingUpgrade"], "Id", fields["TypeId"]);
    // With 90 gathered, 20 added and 100 needed, the level rises by one and 10 are carried over to
    // the next.
    if (siege.add("ArtilleryExp", upgrade["AddExp"]).integer() >= need.integer()) {
        siege.add("ArtilleryLevel", 1);
        siege.add("ArtilleryExp", -need.integer());
    }
    reply.merge(picked(siege, {"ArtilleryLevel", "ArtilleryExp"}));
    return reply;
});

// The higher the cannon, the harder it hits.
const PracticeRule fire(14633, [](Court& court, const Value& fields) {
    constexpr int percentPerLevel = 50;
    const Value siege = court.block("AllianceWar")["Siege"],
                shot = findById(court.state("AllianceShots"), "ItemId", fields["ItemId"]);
    // A cannon of level 1 does the plain damage of the shot, and each further level adds half of
    // it: 1000 becomes 1000 * 200 / 100 = 2000 at level 3. The division comes last, so that whole
    // numbers lose as little as possible.
    const std::int64_t damage =
        shot["Damage"].integer() * (100 + percentPerLevel * (siege["ArtilleryLevel"].integer() - 1)) / 100;
    // Both numbers have to be in the fields before the reply is booked from them; Loss is the same
    // damage with its sign turned.
    fields.merge({{"Damage", damage}, {"Loss", -damage}});
    return fixedReplies::booked(court, 14633, fields);
});
}

// This gives the row itself, so what payForBattle or a battle writes into it stays in the fleet.
// An empty result means that he has nobody at sea.
Value practiceAlliance::ownDispatch(const Court& court) {
    return findById(dispatchesOf(court), "RoleGuid", court.block("TbRole")["RoleGuid"]);
}

// All coming times in the Sea record move together until the battle is a minute away. A battle
// that is nearer than that keeps its time.
void practiceAlliance::sailOut(const Court& court) {
    if (ownDispatch(court)) practiceClock::begin(court.block("AllianceWar")["Sea"], "BattleTime");
}
