// Every floor has the same grids, but for the master who bars the stairs of some, and its guards are stronger than those
// below. Most affairs end as their fixed reply says.
#include "enum/ACTIVITY_TYPE.h"
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "enum/CROSS_TOWER_ACTIVITY.h"
#include "practice/Till.h"
#include "practice/dailyEvents.h"
#include "practice/fixedReply.h"
#include "practice/helpCalls.h"
#include "practice/standings.h"
#include "practice/vitality.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace practiceDaily;
using namespace CLASS_TASK_TYPE_CFG;
using namespace CROSS_TOWER_ACTIVITY;

namespace {
// Moves the player through the floors of a tower, column by column, and settles what he meets
// there. standAt lays out the affairs of the next column in NextAffairDict, and rules find theirs
// through ahead, so what he has passed is gone unless a call for help still holds it. step and
// autoMove spend stamina, book the reply and then let standAt replace that table. Calls are kept
// in CrossTowerOwnMarks and TrapMark and are brought up to date before they are judged. A beaten
// master stays ahead until settle has noted both of his conditions.
const Event tower{.ownRecord = "CrossTowerRole",
    .passTable = "TbCrossTowerActiveCfg",
    .passValue = "VitUseCount",
    .achievementTable = "TbCrossTowerAchievementCfg",
    .ownClass = CROSS_TOWER_PERSONAL_CLASSID,
    .alliedClass = CROSS_TOWER_ALLIES_CLASSID,
    .everyRowUnlock = 21,
    .topCount = 5,
    .teams = {"AtkMinisterList", "AssistMinisterList"},
    .activityType = ACTIVITY_TYPE::CROSS_TOWER,
    .talents = {{"AtkMinisterList", "PvpAtk"}, {"AssistMinisterList", "PveAssist"}}};
// These requests have no rule of their own below. Rules takes them under the numbers given here
// and learns from tower which records and tables are meant.
const Rules<tower> shared({.deploy = 20804,
    .renew = 20805,
    .claimPass = 20840,
    .claimWholePass = 20841,
    .progress = 20842,
    .claimStep = 20843,
    .claimAllSteps = 20847});

Value ownOf(const Court& court) { return court.block(tower.ownRecord); }
// The affairs that can be reached from where the player stands, by AffairId. An id that is not
// among them gives an empty value, which the rules turn into a refusal.
Value ahead(const Court& court, const Value& affairId) { return ownOf(court)["NextAffairDict"][affairId]; }

Value gone() { return Court::refusal("This is no longer there."); }
Value tired() { return Court::refusal("You don't have enough Stamina."); }

// Fights that the player has called for. They wait for him wherever he goes meanwhile.
Value ownMarks(const Court& court) {
    const Value marks = court.block("CrossTowerOwnMarks");
    practiceHelp::catchUp(court, marks);
    return marks;
}

Value takeOwnMark(const Court& court, const Value& affairId) {
    // The mark is looked up before the removal, as it could not be found afterwards. Without such
    // a mark nothing happens, so callers need not test for one first.
    const Value marks = ownMarks(court), mark = findRecord(marks, {{"AffairId", affairId}});
    marks.removeIf([&](const Value& one) { return isSameId(one["AffairId"], affairId); });
    return mark;
}

bool isBarred(const Court& court, std::int64_t floor, std::int64_t column) {
    const Value floors = court.tables()["TcCrossTowerFloorCfg"];
    // The last column of a floor is barred if the floor's row names a boss. The rows repeat when
    // the floors outnumber them: with 10 rows, floor 10 uses row 10 and floor 11 uses row 1.
    return column == court.tables()["TcCrossTowerRegion"][1]["ColumnCount"].integer() &&
           floors[(floor - 1) % floors.size() + 1]["BossId"].integer() > 0;
}

// The player is one of them.
int playersOnHisFloor(const Court& court) {
    constexpr int perFloor = 100;
    // Score is floor * 100 + column, as standAt writes it, so 312 divided by 100 gives floor 3.
    // This holds as long as a column stays below 100.
    const std::int64_t floor = ownOf(court)["Floor"].integer();
    return filter(practiceStandings::tell(court, "tower")["RankList"], [floor](const Value& row) {
        return row["Score"].integer() / perFloor == floor;
    }).size();
}

Value onFloor(const Value& grid, std::int64_t floor) {
    // Each floor adds 5 percent of the first floor's health, not of the floor below: 1000 on floor
    // 1 is 1100 on floor 3. Fractions are dropped.
    constexpr int percentPerFloor = 5;
    const Value affair = grid.copy();
    for (const Value& guard : affair["AffairContent"]["NpcInfo"].items())
        for (const char* health : {"MaxHP", "HP"})
            guard.set(health, guard[health].integer() * (100 + percentPerFloor * (floor - 1)) / 100);
    // The grid in TowerGrids serves every floor, so a copy is changed. Otherwise the increase
    // would pile up with each visit.
    return affair;
}

Value standAt(const Court& court, std::int64_t floor, std::int64_t column) {
    const Value own = ownOf(court), grids = Value::table();
    for (const auto& [name, grid] : court.state("TowerGrids").fields()) {
        const bool isMaster = grid["AffairClass"] == AFFAIR::BOSS;
        // Only the next column is laid out. Where it is barred, the master stands there alone, and
        // elsewhere masters are left out.
        if (grid["Column"] != column + 1 || isMaster != isBarred(court, floor, column + 1)) continue;
        const Value affair = onFloor(grid, floor);
        // The floor is appended to the name, so that an affair differs from the same grid a floor
        // below: grid 7 is 7 on floor 1 and 72 on floor 2.
        affair.set("AffairId", name.text() + (floor > 1 ? std::to_string(floor) : ""));
        grids.set(affair["AffairId"], affair);
    }
    own.merge({{"Floor", floor}, {"Column", column}, {"NextAffairDict", grids}});
    own.set("Score", floor * 100 + column);
    // The order counts here: Floor and Score are written first, then the standings are told, and
    // then the players on his floor are counted from them. An earlier count would still see him on
    // his old place.
    practiceStandings::tellPlaces(court);
    court.block("CrossTowerActivity").set("FloorCount", playersOnHisFloor(court));
    return picked(
        own, {"Floor", "Column", "CurAffairDict", "NextAffairDict", "Vit", "VitUseCount", "AlliesScore", "Rank"});
}

Value goTo(const Court& court, const Value& affair) {
    // The player now stands in the column of the affair, so the one behind it is laid out and the
    // affair itself is no longer ahead.
    return standAt(court, ownOf(court)["Floor"].integer(), affair["Column"].integer());
}

// What is won from other players counts for his alliance, too.
Value booked(const Court& court, int action, const Value& fields) {
    const Value reply = fixedReplies::booked(court, action, fields);
    // The client is told what count gives back instead of the points in the fixed reply. A reply
    // without such points stays as it is.
    if (const Value points = reply["AtkAlliesScore"])
        reply.set("AtkAlliesScore", practiceStandings::count(court, ownOf(court), "AlliesScore", points));
    return reply;
}

template <int action> Value step(Court& court, const Value& fields) {
    // The affair is fetched before goTo replaces the table in which it stands.
    const Value own = ownOf(court), affair = ahead(court, fields["AffairId"]);
    if (!affair) return gone();
    // Nothing has been changed up to here, so a refusal for want of stamina leaves the affair
    // ahead and its mark in place.
    if (!practiceVitality::spend(own)) return tired();
    takeOwnMark(court, fields["AffairId"]);
    // The old affair is cleared before the booking and not after it, so that whatever the booking
    // may put there is kept.
    own.set("CurAffairDict", Value::table());
    const Value reply = booked(court, action, fields);
    reply.merge(goTo(court, affair));
    return reply;
}

// These share step as it is, and differ in the number under which their reply is booked.
const PracticeRule chest(20813, step<20813>), fingerGame(20814, step<20814>), stone(20815, step<20815>),
    altar(20816, step<20816>), treasure(20829, step<20829>);

// Each blessing of an altar makes all of his ministers stronger.
Value fightAgainst(const Court& court, const Value& affair, const Value& rival, bool isHelp = false) {
    constexpr double perBlessing = 0.1;
    // The foe is the rival of that index in EnemyList, the first if no index is given, or else the
    // one in EnemyInfo. If there is neither, the guards' health is the strength to beat. Three
    // blessings add 0.3 to the player's side.
    const Value content = affair["AffairContent"],
                player = firstOf({content["EnemyList"][rival.integer(1)], content["EnemyInfo"]});
    return fight(court, tower, isHelp ? "AssistMinisterList" : "AtkMinisterList",
        player ? player["FightPower"].integer() : healthOfGuards(content),
        perBlessing * ownOf(court)["BuffStat"].size());
}

// Who has lost stays where he is.
Value repelled(const Court& court, const Value& battle) {
    battle.merge(picked(ownOf(court), {"NextAffairDict", "Vit", "VitUseCount"}));
    return battle;
}

// A call of the player's own may stand for a fight that he has left behind, and an ally's is none of his way.
template <int action> Value attack(Court& court, const Value& fields) {
    constexpr int helping = 4;
    const bool isHelp = fields["FightType"] == helping;
    // The affair ahead comes first. Failing that, a helper looks among the calls of his allies and
    // the player among his own.
    const Value id = fields["AffairId"], onTheWay = ahead(court, id),
                affair = firstOf(
                    {onTheWay, findById(isHelp ? court.block("CrossTowerFights") : ownMarks(court), "AffairId", id)});
    if (!affair) return gone();
    const Value battle = fightAgainst(court, affair, fields["EnemyIndex"], isHelp);
    if (battle["FightResult"] == 0) {
        // The price of a defeat is asked in each case, as payForDefeat stands first in the
        // condition. If it cannot be paid, this is a refusal only on the way; elsewhere the defeat
        // is told all the same.
        if (!payForDefeat(ownOf(court), affair["AffairContent"], battle) && onTheWay) return tired();
        repelled(court, battle);
        if (isHelp) battle.set("MarkData", affair);
        return battle;
    }
    // On the way step removes the mark itself. A fight that was left behind does not pass through
    // step, so its mark goes here, or it could be won again.
    if (!onTheWay && !isHelp) takeOwnMark(court, id);
    // A victory on the way costs stamina and moves the player on. Any other is just booked, and he
    // stays where he is.
    const Value reply = onTheWay ? step<action>(court, fields) : booked(court, action, fields);
    reply.merge(battle);
    return reply;
}

const PracticeRule guards(20808, attack<20808>), rivals(20809, attack<20809>);

const PracticeRule otherRivals(20810, [](Court& court, const Value& fields) {
    const Value affair = ahead(court, fields["AffairId"]);
    if (!affair) return gone();
    const Value reply = fixedReplies::booked(court, 20810, fields);
    // The new rivals move from the reply into the affair, where fightAgainst finds them by
    // EnemyIndex. The client sees them there through NextAffairDict. If the reply has none, the
    // old ones stay.
    if (const Value others = reply.remove("EnemyList")) affair["AffairContent"].set("EnemyList", others);
    reply.merge(picked(ownOf(court), {"NextAffairDict"}));
    return reply;
});

// Each floor may put the same gift on offer again, so it is known by its affair.
const PracticeSale gift("25", [](Court&, const std::vector<Value>& ids, const Value& reply) {
    if (ids.size() == 3) reply.set("AffairId", ids[2]);
});

// What stands ahead and is dealt with on an automatic climb, by the player's settings, and the request that does it. He
// passes by whom he could not beat.
std::pair<Value, int> dealtWithAhead(const Court& court) {
    // The order is the order of preference: with a chest and guards both ahead and both switched
    // on, the chest is taken.
    constexpr std::pair<int, int> requests[] = {{AFFAIR::CHEST, 20813}, {AFFAIR::PVE, 20808}, {AFFAIR::PVP, 20809},
        {AFFAIR::FINGER_GUESS, 20814}, {AFFAIR::GAMBLE_STONE, 20815}, {AFFAIR::BUFF, 20816}};
    const Value own = ownOf(court);
    for (const auto& [affairClass, request] : requests) {
        const Value affair = findRecord(own["NextAffairDict"], {{"AffairClass", affairClass}});
        const bool isFight = affairClass == AFFAIR::PVE || affairClass == AFFAIR::PVP;
        // The setting is tested before the fight, so nobody is fought whose class is switched off.
        // If nothing qualifies, the empty result has request 0, which autoMove takes as an empty
        // step.
        if (affair && own["AffairAutoSetting"][affairClass] == 1 &&
            (!isFight || fightAgainst(court, affair, {})["FightResult"] == 1))
            return {affair, request};
    }
    return {};
}

const PracticeRule autoMove(20823, [](Court& court, const Value& fields) -> Value {
    const Value own = ownOf(court);
    if (own["NextAffairDict"].size() == 0) {    // what was left open on the last step is passed by
        own.set("CurAffairDict", Value::table());
        return picked(own, {"CurAffairDict"});
    }
    // A master is not fought on an automatic climb. This test comes before stamina is spent, so
    // stopping in front of him is free.
    if (isBarred(court, own["Floor"].integer(), own["Column"].integer() + 1))
        return Court::refusal("Deal with the master of the floor first.");
    if (!practiceVitality::spend(own)) return tired();
    own.set("CurAffairDict", Value::table());
    const auto [affair, request] = dealtWithAhead(court);
    // The booking reads the affair from the fields, and the request did not name one, so it is
    // added here.
    fields.set("AffairId", affair["AffairId"]);
    const Value reply = request == 0 ? Value{{"AwardList", court.give(Value::parse("[[200, 0, 1000]]"))}}
                                     : booked(court, request, fields);
    if (affair) takeOwnMark(court, affair["AffairId"]);
    reply.merge(standAt(court, own["Floor"].integer(), own["Column"].integer() + 1));
    return reply;
});

const PracticeRule tellFloor(20802, [](Court& court, const Value&) -> Value {
    constexpr int farUp = 3;
    const Value own = ownOf(court);
    // If nothing is laid out yet, standAt does it for the stored floor and column, so that the
    // reply below has something ahead to show.
    if (!own["NextAffairDict"]) standAt(court, own["Floor"].integer(), own["Column"].integer());
    // Allies may have come to the trap meanwhile, so its mark is brought up to date before the
    // reply tells of it.
    practiceHelp::catchUp(court, Value::list({own["TrapMark"]}));
    noteTalents(court, tower);
    const Value reply = fixedReplies::booked(court, 20802, {});
    if (own["Floor"].integer() < farUp) reply.set("HonorAchieve", {});
    reply.merge({{"TowerRole", own}, {"TrapMark", own["TrapMark"]}, {"MinisterData", strongest(court, tower)},
        {"AssistAwardRed", bool(practiceHelp::dealtWith(court, ownMarks(court), {}))}});
    return reply;
});

const PracticeRule goUp(20806, [](Court& court, const Value&) {
    const Value own = ownOf(court);
    // An empty table means that the floor has no further column, so the player stands at the
    // stairs. A master who is not settled yet is still ahead and keeps him here, too.
    if (own["NextAffairDict"].size() > 0) return Court::refusal("You have not reached the stairs.");
    own.set("TrapMark", Value::table());
    const Value reply = standAt(court, own["Floor"].integer() + 1, 1);
    // standAt has just counted the players of the new floor, so the number is read after it.
    reply.set("FloorCount", court.block("CrossTowerActivity")["FloorCount"]);
    return reply;
});

// Calls for help, out of fights and out of the player's trap

const PracticeRule callForHelp(20811, [](Court& court, const Value& fields) -> Value {
    constexpr int helpPush = 20891;
    const bool isTrap = fields["AffairClass"] == AFFAIR::BUFF;
    // A trap is what the player is caught in now, while a fight is still ahead of him, so the two
    // are looked up in different tables.
    const Value own = ownOf(court), affair = own[isTrap ? "CurAffairDict" : "NextAffairDict"][fields["AffairId"]];
    if (!affair) return gone();
    if (practiceHelp::isCalledFor(affair)) return Court::refusal("Your alliance has been asked already.");
    // Marks are found again by their AffairId, so it has to be part of the affair itself and not
    // just its key.
    affair.set("AffairId", fields["AffairId"]);
    if (isTrap) own.set("TrapMark", affair);
    else ownMarks(court).push(affair);
    // The court is captured by value, so the function does not depend on this rule still running.
    // It asks whether the mark is still there, as the player may have settled the matter himself
    // or moved on, and then there is nothing to tell.
    practiceHelp::call(court, affair, [court, isTrap](const Value& mark) {
        const Value id = mark["AffairId"];
        if (isTrap && isSameId(ownOf(court)["TrapMark"]["AffairId"], id)) court.push(helpPush, {{"MarkData", mark}});
        if (!isTrap && findRecord(ownMarks(court), {{"AffairId", id}}))
            court.push(helpPush, {{"AssistAwardRed", true}, {"MarkData", mark}});
    });
    const Value reply = picked(own, {"CurAffairDict", "NextAffairDict"});
    reply.set("MarkData", affair);
    return reply;
});

const PracticeRule listCalls(20839, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 20839, fields);
    reply.set("MyFightMarkList", ownMarks(court));
    return reply;
});

Value givePrize(const Court& court, const Value& affair, const Value& fields) {
    const Value tables = court.serverTables();
    // A master has one award list for all, taken from the first row. For other fights the row is
    // found by AffairClass, and the first entry of its list is the prize.
    const Value prize =
        affair["AffairClass"] == AFFAIR::BOSS
            ? tables["TbCrossTowerBossAwardCfg"][1]["AwardList"]
            : findRecord(tables["TbCrossTowerFightAwardCfg"], {{"AffairClass", affair["AffairClass"]}})["AwardList"][1];
    return court.give(prize, fields["ActivityId"]);
}

Value leaveTrap(const Court& court) {
    // Both records go together. With TrapMark left behind, the client would go on showing a trap
    // that the player is out of.
    ownOf(court).merge({{"CurAffairDict", Value::table()}, {"TrapMark", Value::table()}});
    return picked(ownOf(court), {"CurAffairDict", "Vit", "VitUseCount"});
}

const PracticeRule breakFree(20819, [](Court& court, const Value& fields) {
    constexpr int strength = 3;
    // The trap is looked up before stamina is spent, so a request for one that is gone costs
    // nothing. Breaking free costs 3, while climbOut is free but needs the help of allies.
    if (!ownOf(court)["CurAffairDict"][fields["AffairId"]]) return gone();
    return practiceVitality::spend(ownOf(court), strength) ? leaveTrap(court) : tired();
});

const PracticeRule climbOut(20821, [](Court& court, const Value&) {
    const Value trap = ownOf(court)["TrapMark"];
    // The mark has to be brought up to date first, or help that has come since the last request
    // would not be seen by isOver.
    practiceHelp::catchUp(court, Value::list({trap}));
    return practiceHelp::isOver(trap) ? leaveTrap(court) : Court::refusal("Nobody has come yet.");
});

// The master of a floor goes once his reward has been taken and his secret floor left, in either order.

Value settle(const Court& court, const Value& master, const char* step) {
    const Value content = master["AffairContent"];
    content.set(step, 1);
    // The first of the two steps just leaves its mark and the player stays. The second finds both
    // at 1 and moves him on, without stamina, and the master leaves the table.
    if (content["HasGetAward"] == 1 && content["IsSecretLeft"] == 1) return goTo(court, master);
    return picked(ownOf(court), {"NextAffairDict"});
}

Value beatenMaster(const Court& court, const Value& fields) {
    // Called for its catching up alone: a master whom allies were asked to beat may be over by
    // now, and isOver is asked right after.
    ownMarks(court);
    const Value master = ahead(court, fields["AffairId"]);
    return practiceHelp::isOver(master) ? master : Value();
}

const PracticeRule fightMaster(20824, [](Court& court, const Value& fields) {
    const Value master = ahead(court, fields["AffairId"]), own = ownOf(court);
    if (!master || practiceHelp::isOver(master)) return gone();
    const Value battle = fightAgainst(court, master, {});
    if (battle["FightResult"] == 0)
        return payForDefeat(own, master["AffairContent"], battle) ? repelled(court, battle) : tired();
    if (!practiceVitality::spend(own)) return tired();
    takeOwnMark(court, fields["AffairId"]);
    // The master is marked as beaten but stays ahead, and the player does not move. His reward and
    // the secret floor are reached through this entry.
    master.set("AffairStatus", 1);
    battle.merge(picked(own, {"NextAffairDict", "Vit", "VitUseCount"}));
    return battle;
});

Value takeMastersReward(Court& court, const Value& fields) {
    const Value master = beatenMaster(court, fields);
    // HasGetAward keeps the reward from being given twice while the player is still on the secret
    // floor.
    if (!master || master["AffairContent"]["HasGetAward"] == 1) return gone();
    // The mark goes as well, so that wonByAllies does not pay for the same master again.
    takeOwnMark(court, fields["AffairId"]);
    const Value reply = {{"AwardList", givePrize(court, master, fields)}};
    reply.merge(settle(court, master, "HasGetAward"));
    return reply;
}

const PracticeRule mastersReward(20825, takeMastersReward);

const PracticeRule enterSecret(20826, [](Court& court, const Value& fields) {
    return beatenMaster(court, fields) ? picked(ownOf(court), {"NextAffairDict"}) : gone();
});

const PracticeRule secretBox(20827, [](Court& court, const Value& fields) {
    const Value master = beatenMaster(court, fields), opened = master["AffairContent"].make("OpenList");
    if (!master || containsId(opened, fields["Index"])) return gone();
    // A box is noted by its Index before it is booked, and a second request for it is refused
    // above.
    opened.push(fields["Index"]);
    const Value reply = fixedReplies::booked(court, 20827, fields);
    reply.merge(picked(ownOf(court), {"NextAffairDict"}));
    return reply;
});

const PracticeRule leaveSecret(20828, [](Court& court, const Value& fields) {
    const Value master = beatenMaster(court, fields);
    return master ? settle(court, master, "IsSecretLeft") : gone();
});

const PracticeRule wonByAllies(20812, [](Court& court, const Value& fields) -> Value {
    constexpr int allianceScore = 20;
    const Value mark = practiceHelp::dealtWith(court, ownMarks(court), fields["AffairId"]);
    if (!mark) return Court::refusal("Your allies are not done with it yet.");
    // A master who is still ahead cannot simply be passed, as his secret floor may be open yet.
    // His reward goes through settle, and the alliance score below is not counted for him.
    if (mark["AffairClass"] == AFFAIR::BOSS && ahead(court, mark["AffairId"]))
        return takeMastersReward(court, {{"AffairId", mark["AffairId"]}, {"ActivityId", fields["ActivityId"]}});
    takeOwnMark(court, mark["AffairId"]);
    const std::int64_t counted = practiceStandings::count(court, ownOf(court), "AlliesScore", allianceScore);
    const Value reply = {{"AwardList", givePrize(court, mark, fields)}, {"KillAlliesScore", counted}};
    // If the affair is still ahead, the player moves past it without spending stamina. If he went
    // another way meanwhile, he gets the prize and stays where he is.
    if (ahead(court, mark["AffairId"])) reply.merge(goTo(court, mark));    // the way is free
    return reply;
});
}
