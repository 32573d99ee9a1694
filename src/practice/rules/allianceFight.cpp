// The alliance war: the soldiers whom the player and others send, whom they meet, and the cannon at the city.
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "practice/alliance.h"
#include "practice/clock.h"
#include "practice/day.h"
#include "practice/fixedReply.h"
#include "practice/mail.h"
#include "practice/people.h"
#include "practice/seaBattle.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

using practiceAlliance::membersOf;

namespace {
Value dispatchesOf(const Court& court) {
    return court.block("AllianceWar").make("Battle").make("AllianceBattleDispatch");
}

// It stays once his soldiers are home, as it tells which rewards of the battle he has claimed.
Value ownDispatch(const Court& court) {
    return findById(dispatchesOf(court), "RoleGuid", court.block("TbRole")["RoleGuid"]);
}

bool isAtSea(const Court& court) { return ownDispatch(court)["SoldierNum"].integer() > 0; }

Value fleetAtSea(const Court& court) {
    return filter(dispatchesOf(court), [](const Value& row) { return row["SoldierNum"].integer() > 0; });
}

// Others of his alliance send soldiers, too: a member for each of the first two waters. The third is left to the player.
void manFleet(const Court& court, const Value& others) {
    constexpr std::int64_t soldiers[] = {90000, 62000};
    const Value fleet = dispatchesOf(court), own = ownDispatch(court);
    fleet.removeIf([&](const Value& row) { return row != own && !findById(others, "RoleGuid", row["RoleGuid"]); });
    for (const Value& member : others.items()) {
        const int manned = fleet.size() - int(bool(own));
        if (manned >= int(std::size(soldiers))) return;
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

// Who fights on which side depends on the alliance that the player belongs to by now.
void gather(const Court& court) {
    const Value war = court.block("AllianceWar"), others = membersOf(court, court.block("TbAlliance")),
                defenders = membersOf(court, practiceSea::foeOf(court, 0)), named = Value::table(),
                roles = Value::record({});
    manFleet(court, others);
    named.push(picked(court.block("TbRole"), {"RoleGuid", "NickName", "SmallHeadId"}));
    for (const Value& row : dispatchesOf(court).items())
        if (const Value member = findById(others, "RoleGuid", row["RoleGuid"]))
            named.push(picked(member, {"RoleGuid", "NickName", "SmallHeadId"}));
    const Value everybody = flattened(court.state("AllianceMembers"));
    for (const Value& player : joined({Value::list({court.block("TbRole")}), everybody}).items())
        roles.set(player["RoleGuid"], columnsOf(court, player));
    war.merge({{"Named", named}, {"Roles", roles},
        {"Defender", picked(findRecord(defenders, {{"AuthLv", practiceAlliance::leader}}), {"RoleGuid", "NickName"})}});
}

// Whoever has just changed his alliance waits.
bool isAdmitted(const Court& court) { return dateToSec(court.block("AllianceWar")["OpenToPlayer"]) <= Court::now(); }

const PracticeRule enter(14601, [](Court& court, const Value& fields) {
    gather(court);
    const Value reply = fixedReplies::booked(court, 14601, fields);
    reply.set("AllianceBattleCheckJoinTime", !isAdmitted(court));
    if (dateToSec(reply["AllianceSiege"]["StartTime"]) > Court::now()) reply.remove("AllianceSiege");
    if (!court.block("AllianceWar")["Sea"]) reply.set("ActivityStatus", 0);    // a new ruler's alliance has no war
    return reply;
});

// Until the rankings close. What the player wins himself is counted apart.
void countFor(const Court& court, const Value& allianceId, std::int64_t points, const Value& time) {
    const Value row = findById(court.state("Standings")["alliancePoints"]["Rivals"], "Id", allianceId);
    if (row && dateToSec(court.block("AllianceWar")["Rankings"]["EndTime"]) > dateToSec(time)) row.add("Score", points);
}

// Each of the waters is won by the stronger side and gives its alliance a point. Whoever has more of them wins the battle,
// and one member collects the reward for all, even if he has sent nobody. Who is left comes home.
void fightAtSea(const Court& court) {
    const Value war = court.block("AllianceWar"), fleet = dispatchesOf(court), own = ownDispatch(court),
                lineUp = practiceSea::lineUpOf(court, fleetAtSea(court), war["Fought"].integer()),
                battle = practiceSea::foughtOut(lineUp),
                ownPart = findById(battle["AllianceDataList"], "RoleGuid", court.block("TbRole")["RoleGuid"]);
    const int won = practiceSea::countWon(battle, practiceSea::own), hasFought = int(bool(ownPart));
    const bool isWon = 2 * won > practiceSea::waters;
    practiceAlliance::sendUnclaimedRewards(court);
    countFor(court, practiceSea::foeOf(court, war["Fought"].integer())["Id"],
        practiceSea::countWon(battle, practiceSea::foes), war["Sea"]["BattleTime"]);
    war.add("Fought", 1);
    war.add("PointsWon", won);
    war.add("Kills", ownPart["KillNum"].integer());
    war.merge({{"LastBattle", lineUp}, {"AllianceAwards", int(isWon)}, {"FightAwards", hasFought},
        {"KillAwards", hasFought}});
    war["Battle"].set("AllianceMatchData", {{"IsAward", 0}});
    if (own) own.merge({{"IsAward", 0}, {"IsKillHeadAward", 0}, {"SoldierNum", ownPart["LeftNum"].integer()}});
    practiceAlliance::comeHome(court);
    fleet.removeIf([&](const Value& row) { return row != own; });
}

std::int64_t eveningOf(std::int64_t time) { return dateToSec(secToDate(time, "20:00:00")); }

// The second battle is on the evening before the rankings close.
std::int64_t secondBattle(const Value& war) { return eveningOf(dateToSec(war["Rankings"]["EndTime"]) - oneDay); }

// Whoever takes part need not wait: after his first battle the days until the second go by, and then those until the siege.
// His comrades fight without him, too, but not before the evening if he has only recalled his soldiers.
const PracticeHourglass battles([](const Court& court) {
    constexpr std::int64_t between = 2 * oneDay;
    constexpr int untilSiege = 7;      // days at most
    constexpr int toPrepare = 3600;    // seconds at least
    const Value war = court.account()["AllianceWar"], sea = war["Sea"];
    const std::int64_t now = Court::now(), time = dateToSec(sea["BattleTime"]), evening = eveningOf(time);
    if (!sea || time > now) return;
    std::int64_t next = secondBattle(war) - between;
    if (isAtSea(court)) {
        fightAtSea(court);
        const std::int64_t left = secondBattle(war) - now - toPrepare;
        const bool wasFirst = war.add("Sailed", 1) == 1 && dateToSec(war["Rankings"]["EndTime"]) > now;
        practiceAlliance::passDays(court, wasFirst ? int(left / oneDay) : untilSiege);
        next = wasFirst ? secondBattle(war) : evening + between;
        practiceClock::tellAtOnce(court);
    } else if (time == evening && court.account()["TbAlliance"]["Id"] && fleetAtSea(court).size() > 0)
        fightAtSea(court);
    while (next <= now) next += between;
    sea.set("BattleTime", secToDate(next));
});

const PracticeRule tellFleet(14605, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 14605, fields);
    reply.set("AllianceDataList", fleetAtSea(court));
    return reply;
});

// Of a battle before he came to the alliance he finds those who fight for it.
const PracticeRule tellBattle(14610, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 14610, fields), war = court.block("AllianceWar");
    const auto isOther = [own = ownDispatch(court)](const Value& row) { return row != own; };
    Value last = war["LastBattle"];
    if (last.size() == 0)
        last = practiceSea::lineUpOf(court, filter(dispatchesOf(court), isOther), war["Fought"].integer() - 1);
    reply.merge(practiceSea::foughtOut(last));
    return reply;
});

const PracticeRule dispatch(14603, [](Court& court, const Value& fields) -> Value {
    if (isAtSea(court)) return Court::refusal("Your soldiers are at sea already.");
    if (const Value barred = fixedReplies::booked(court, 14603, fields); barred["Stat"].integer() != 0) return barred;
    const auto left = court.take(ITEMTYPE::SOLDIER, 0, fields["SoldierNum"].integer());
    if (!left) return Court::refusal("Not enough soldiers.");
    const Value row = tableOr(ownDispatch(court));
    row.merge(picked(fields, {"BattleshipType", "SoldierNum"}));
    row.set("RoleGuid", court.block("TbRole")["RoleGuid"]);
    putRecord(dispatchesOf(court), "RoleGuid", row);
    return {{"SelfArmyNum", *left}, {"AllianceBattleDispatch", dispatchesOf(court)}};
});

const PracticeRule recall(14604, [](Court& court, const Value&) -> Value {
    if (!isAtSea(court)) return Court::refusal("You have no soldiers at sea.");
    practiceAlliance::comeHome(court);
    practiceAlliance::receiveSoldiers(court);
    return {{"SelfArmyNum", court.count(ITEMTYPE::SOLDIER, 0)}};
});

const PracticeRule payForFight(14620, [](Court& court, const Value& fields) {
    constexpr int ofAlliance = 1;
    const Value reply = fixedReplies::booked(court, 14620, fields);
    if (reply["Stat"].integer() == 0 && fields["AwardType"] != ofAlliance) ownDispatch(court).set("IsAward", 1);
    return reply;
});

const PracticeRule payForKills(14624, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 14624, fields);
    if (reply["Stat"].integer() == 0) ownDispatch(court).set("IsKillHeadAward", 1);
    return reply;
});

const PracticeRule payForPlace(14623, [](Court& court, const Value& fields) {
    return isAdmitted(court) ? fixedReplies::booked(court, 14623, fields)
                             : Court::refusal("There is nothing to claim.");
});

Value wallIsDown() { return Court::refusal("The wall is down already."); }

const PracticeRule buildUp(14631, [](Court& court, const Value& fields) {
    constexpr int cannon = 2;
    const Value siege = court.block("AllianceWar")["Siege"],
                need = findRecord(court.tables()["TcAllianceSiegeBuildingLevel"],
                    {{"BuildingType", cannon}, {"Level", siege["ArtilleryLevel"]}})["NeedExp"];
    if (siege["WallHp"] == 0) return wallIsDown();
    if (!need) return Court::refusal("The highest level is reached.");
    const Value reply = fixedReplies::booked(court, 14631, fields);
    if (reply["Stat"].integer() != 0) return reply;
    const Value upgrade = findById(court.tables()["TcAllianceSiegeBuildingUpgrade"], "Id", fields["TypeId"]);
    if (siege.add("ArtilleryExp", upgrade["AddExp"]).integer() >= need.integer()) {
        siege.add("ArtilleryLevel", 1);
        siege.add("ArtilleryExp", -need.integer());
    }
    reply.merge(picked(siege, {"ArtilleryLevel", "ArtilleryExp"}));
    return reply;
});

// The higher the cannon, the harder it hits. Only one of the highest level can bring the wall down with all its shots. Each
// takes some hours, and its fall leaves but the last minutes.
const PracticeRule fire(14633, [](Court& court, const Value& fields) {
    constexpr int percentPerLevel = 50, perShot = 4, untilItsEnd = 7 * 24;
    const Value siege = court.block("AllianceWar")["Siege"],
                shot = findById(court.state("AllianceShots"), "ItemId", fields["ItemId"]);
    if (siege["WallHp"] == 0) return wallIsDown();
    const std::int64_t force = shot["Damage"].integer() *
                               (100 + percentPerLevel * (siege["ArtilleryLevel"].integer() - 1)) / 100,
                       damage = std::min(force, siege["WallHp"].integer());
    fields.merge({{"Damage", damage}, {"Loss", -damage}});
    const Value reply = fixedReplies::booked(court, 14633, fields);
    if (reply["Stat"].integer() != 0) return reply;
    practiceClock::passFor(siege, siege["FightEndTime"], siege["WallHp"] == 0 ? untilItsEnd : perShot);
    reply.merge(picked(siege, {"FightEndTime", "EndTime"}));
    return reply;
});
}

int practiceAlliance::passDays(const Court& court, int days) {
    const Value war = court.block("AllianceWar"), siege = war["Siege"];
    const std::int64_t midnight = dateToSec(secToDate(Court::now(), "00:00:00")),
                       untilSiege = (dateToSec(siege["StartTime"]) - midnight) / oneDay;
    const int passed = Value(untilSiege).within(0, days);
    if (passed == 0) return 0;
    for (const auto& [table, moment] :
        {std::pair(war["Rankings"], "EndTime"), {siege, "StartTime"}, {siege, "FightEndTime"}, {siege, "EndTime"}})
        table.set(moment, secToDate(dateToSec(table[moment]) - passed * oneDay));
    court.account().add("DayId", passed);
    return passed;
}

Value practiceAlliance::membersOf(const Court& court, const Value& alliance) {
    return court.state("AllianceMembers").make(alliance["Id"].text());
}

void practiceAlliance::sailOut(const Court& court) {
    if (isAtSea(court)) practiceClock::begin(court.block("AllianceWar")["Sea"], "BattleTime");
}

void practiceAlliance::comeHome(const Court& court) {
    if (!isAtSea(court)) return;
    court.state("AllianceSoldiers").add("Returned", ownDispatch(court)["SoldierNum"]);
    ownDispatch(court).set("SoldierNum", 0);
}

Value practiceAlliance::receiveSoldiers(const Court& court) {
    const Value returned = court.state("AllianceSoldiers").remove("Returned");
    if (returned) court.give(Value::list({Value::list({ITEMTYPE::SOLDIER, 0, returned})}));
    return returned;
}

void practiceAlliance::leaveWar(const Court& court) {
    comeHome(court);
    sendUnclaimedRewards(court);
    countFor(court, court.block("TbAlliance")["Id"], court.block("AllianceWar")["PointsWon"].integer(),
        secToDate(Court::now()));
}

// Nothing of it can be claimed any more.
void practiceAlliance::sendUnclaimedRewards(const Court& court) {
    const Value war = court.block("AllianceWar"), unclaimed = Value::table();
    const auto enclose = [&](const char* waiting, const Value& reward) {
        if (war[waiting].integer() > 0) unclaimed.push(reward);
        war.set(waiting, 0);
    };
    enclose("AllianceAwards", court.written(14601)["AllianceAward"][1]);
    enclose("FightAwards", court.written(14601)["FightAward"][1]);
    enclose("KillAwards", court.written(14624)["Award"][1]);
    if (unclaimed.size() > 0)
        practiceMail::send(court, "Alliance War", "These rewards of the last battle were not claimed.", unclaimed);
}
