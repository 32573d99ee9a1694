// The searches find the same affairs in turn. Every attack takes the same health.
// Buffs double what a hit scores and what a box holds.
#include "practice/dailyEvents.h"
#include "practice/day.h"
#include "practice/fixedReply.h"
#include "practice/records.h"
#include "practice/standings.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>

namespace {
// Plays the Chess climb: a search costs one Power and puts an affair in the climb's record, where
// the rules for attacking, marking and opening boxes look for it. The ten searches run these steps
// at once by the player's stored choices. Fighting goes through strike, which calls takeSpoils on
// the last blow, and the kills noted there open the next floor in goUp. Marks keep a target within
// reach after another search. The team rules move a team out of the ranking's rivals and back,
// together with its score.
constexpr int damage = 600, pointsPerHit = 10;

Value own(const Court& court) { return court.block("CrossChessRole"); }
Value climb(const Court& court) { return court.block("CrossChessClimb"); }
// A target without an NpcId is looked up as row 11.
Value npcOf(const Court& court, const Value& target) {
    return findById(court.tables()["TcCrossChessNpcCfg"], "Id", target["NpcId"].integer(11));
}
Value nextFloor(const Court& court) {
    return findById(court.tables()["TcCrossChessFloorCfg"], "Floor", own(court)["ChessFloor"].integer() + 1);
}

Value findAffair(const Court& court) {
    const Value affairs = court.state("ChessAffairs");
    const std::int64_t searches = climb(court).add("Searches", 1).integer();
    // With 5 affairs the sixth search gives 5 % 5 + 1 = 1, the first again, under the new id
    // affair6. It is a copy, since blows are written into it.
    const Value content = affairs[(searches - 1) % affairs.size() + 1].copy();
    content.set("AffairId", "affair" + std::to_string(searches));
    // Nothing is tested here, so callers must make sure that Power is left.
    own(court).add("Power", -1);
    return {{"AffairType", content["AffairType"]}, {"AffairContent", content}};
}

// Only marks pay more than points: one's own the marker's award, a teammate's that of the team.
const char* awardsOf(const Court& court, const Value& target) {
    // One's own mark stands in Marks as well, so it has to be asked for first.
    if (isSameId(target["AffairId"], own(court)["MarkAffairId"])) return "MarkAwardList";
    return findById(climb(court)["Marks"], "AffairId", target["AffairId"]) ? "TeamAwardList" : "";
}

// Points count for the player and for his team.
void score(const Court& court, const Value& points) {
    practiceStandings::count(court, own(court), "TotalScore", points);
    if (climb(court)["Team"]) practiceStandings::count(court, climb(court), "TeamScore", points);
}

Value takeSpoils(const Court& court, const Value& target, bool counts) {
    const Value npc = npcOf(court, target);
    score(court, npc["KillScore"]);
    own(court).add("TotalManual", target["EnemyRid"] ? target["EnemyTotalManual"] : npc["Manual"]);
    own(court).add("Progress", 1);
    // These kills decide about the next floor. Points, Manual and Progress come even when the kill
    // does not count.
    if (counts) own(court).make("KillNpcData").add(npc["NpcType"].text(), 1);
    return court.give(flattened(npc[awardsOf(court, target)]));
}

void noteFight(const Court& court, const Value& target, int points) {
    constexpr int kept = 18;    // so all are on the first page
    const Value latest = picked(target, {"NpcId", "EnemyNickName"});
    latest.merge({{"NickName", court.block("TbRole")["NickName"]}, {"BattleScore", points},
        {"CreateTime", secToDate(Court::now())}});
    practiceRecords::note(climb(court).make("Fights"), latest, kept);
}

const char* bloodOf(const Value& target) { return target["EnemyRid"] ? "EnemyBlood" : "NpcBlood"; }
bool isBeaten(const Value& target) { return target[bloodOf(target)].integer() <= 0; }

// One blow, and the spoils if it is the last.
Value strike(const Court& court, const Value& target, bool counts) {
    // Health of 1500 goes to 900, 300 and then 0, never below. LostBlood takes the full 600 each
    // time and ends at 1800.
    const std::int64_t left = std::max<std::int64_t>(target[bloodOf(target)].integer() - damage, 0);
    target.merge({{bloodOf(target), left}, {"Blood", left}, {"LostBlood", target["LostBlood"].integer() + damage}});
    const Value buffs = own(court)["Buff"];
    const bool isDoubled = buffs["1"].integer() > 0;
    // While the buff lasts, a blow uses up one of it and scores 20 instead of 10.
    if (isDoubled) buffs.add("1", -1);
    const int points = isDoubled ? 2 * pointsPerHit : pointsPerHit;
    climb(court).add("Blows", 1);    // by which the event's clock goes
    score(court, points);
    noteFight(court, target, points);
    const Value battle = {{"BattleScore", points}, {"IsBuff", isDoubled ? 1 : 0}};
    // Another blow at a beaten target would pay the spoils again, so callers must not strike one.
    // BattleScore holds the blow's own points without KillScore.
    if (isBeaten(target))
        battle.merge(
            {{"KillScore", npcOf(court, target)["KillScore"]}, {"AwardList", takeSpoils(court, target, counts)}});
    return battle;
}

// His Power and his team's marks call him back, so the syncs tell of them, too.
void tellOfChances(const Court& court) {
    const Value event = court.account()["CrossChessActivity"];
    if (!event["ActivityId"]) return;
    const bool canHelp = climb(court)["Marks"].size() > 0 && dateToSec(event["EndTime"]) > Court::now();
    // Worked out anew from the marks and the event's end, so a change to Marks should be followed
    // by this method, as in markTarget and attack.
    own(court).set("IsBattle", int(canHelp));
    event.merge(picked(own(court), {"IsBattle", "Power"}));
}
const PracticeHourglass chances(tellOfChances);

const PracticeRule search(16552, [](Court& court, const Value&) -> Value {
    if (own(court)["Power"].integer() < 1) return Court::refusal("You have no Power left.");
    climb(court).set("Affair", findAffair(court));
    return {{"AffairInfo", climb(court)["Affair"].copy()}, {"ChessRoleInfo", own(court)}};
});

Value openFoundBox(const Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 16557, fields), found = reply["PropInfo"],
                buffs = own(court)["Buff"];
    if (!found || buffs["2"].integer() <= 0) return reply;
    buffs.add("2", -1);
    // The contents are given once more on top of the booked reply, and the client is shown both
    // lots.
    found.merge({{"IsBuff", 1}, {"AwardList", joined({found["AwardList"], court.give(found["AwardList"])})}});
    return reply;
}

// In the place of the player's earlier mark.
void markTarget(const Court& court, const Value& target) {
    const Value marks = climb(court).make("Marks");
    // This comes before MarkAffairId is overwritten, as that id is what tells the earlier mark.
    marks.removeIf([&](const Value& old) { return isSameId(old["AffairId"], own(court)["MarkAffairId"]); });
    marks.push(target);
    own(court).set("MarkAffairId", target["AffairId"]);
    tellOfChances(court);
}

// What the player has chosen for each kind of target.
const PracticeRule choose(16582, [](Court& court, const Value& fields) {
    climb(court).set("Choices", Value::parse(fields["OperationAutoSetting"].text()));
    return Value::table();
});

// In as many blows as by hand.
Value beat(const Court& court, const Value& target) {
    Value battle;
    // At least one blow is struck, since the awards come with the last. Health of 1500 takes
    // three.
    do battle = strike(court, target, true);
    while (!isBeaten(target));
    return battle["AwardList"];
}

// Settles what was found by the player's choices. Each target that is told with its name counts as a kill.
Value settleFound(const Court& court, const Value& fields, const Value& awards) {
    enum Choice { fight = 1, mark };
    constexpr int box = 2, stranger = 3;
    const Value affair = climb(court)["Affair"];
    if (affair["AffairType"] == box) {
        for (const Value& award : openFoundBox(court, fields)["PropInfo"]["AwardList"].items()) awards.push(award);
        return affair["AffairContent"].copy();
    }
    if (affair["AffairType"] == stranger) fixedReplies::booked(court, 16558, fields);
    const Value target = affair["AffairContent"];
    const std::int64_t choice = climb(court)["Choices"][npcOf(court, target)["AutoNpcType"].text()].integer(fight);
    if (choice == fight) {
        for (const Value& award : beat(court, target).items()) awards.push(award);
        return target.copy();
    }
    // A mark needs a team here. Without one, or with another choice, the target is passed by and
    // told without its name.
    if (choice == mark && climb(court)["Team"]) markTarget(court, target);
    return picked(target, {"AffairId", "AffairType"});
}

// The client counts the kills itself. What the player had found before is still there.
const PracticeRule searchTen(16583, [](Court& court, const Value& fields) -> Value {
    const int count = fields["SearchCount"].within(0, 10);
    // Power for the whole set must be there at the start, because findAffair takes it without
    // asking. A count of 0 ends here too.
    if (count < 1 || own(court)["Power"].integer() < count) return Court::refusal("You have no Power left.");
    const Value found = Value::table(), awards = Value::table(), before = climb(court)["Affair"];
    for (int i = 0; i < count; i++) {
        climb(court).set("Affair", findAffair(court));
        found.push(settleFound(court, fields, awards));
    }
    climb(court).set("Affair", before);
    const Value role = own(court).copy();
    // Removed from a copy, since goUp still needs the kills in the record.
    role.remove("KillNpcData");
    return {{"AffairInfoList", found}, {"AwardList", awards}, {"ChessRoleInfo", role}};
});

const PracticeRule tellFights(16566, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 16566, fields);
    if (!fields["TeamId"]) reply.set("HistoryList", joined({climb(court)["Fights"], reply["HistoryList"]}));
    return reply;
});

Value attack(Court& court, const Value& fields) {
    const bool isOwn = fields["BattleType"] == 1;
    const Value marks = climb(court).make("Marks"), found = climb(court)["Affair"]["AffairContent"];
    const bool isFound = isSameId(found["AffairId"], fields["AffairId"]);
    // The current find comes before the marks, through which a target can still be attacked after
    // another search.
    const Value target = isFound ? found : findById(marks, "AffairId", fields["AffairId"]);
    // A beaten target takes no blow: the answer is Stat 30 if it has an EnemyRid, otherwise 29.
    if (isBeaten(target)) return {{"Stat", target["EnemyRid"] ? 30 : 29}};
    // A teammate's mark brings points and spoils but no kill for the next floor, unless it is also
    // the current find or BattleType is 1.
    const bool counts = isOwn || isFound || isSameId(target["AffairId"], own(court)["MarkAffairId"]);
    const Value battle = strike(court, target, counts);
    if (isBeaten(target)) {
        // The mark goes after the blow, because awardsOf looks in Marks to choose the award. Taken
        // out earlier, a teammate's mark would not be known as one.
        marks.removeIf([&](const Value& mark) { return isSameId(mark["AffairId"], target["AffairId"]); });
        tellOfChances(court);
    }
    battle.merge(picked(own(court), {"TotalScore", "TotalManual", "Progress", "IsBattle"}));
    return {{"AffairContent", target.copy()}, {"BattleInfo", battle}};
}
const PracticeRule attackNpc(16556, attack), attackPlayer(16559, attack);

const PracticeRule openBox(16557, [](Court& court, const Value& fields) {
    // Refused before openFoundBox, so an empty box uses up no buff.
    if (climb(court)["Affair"]["AffairContent"]["PropStatus"] == 1) return Court::refusal("This box is empty.");
    return openFoundBox(court, fields);
});

const PracticeRule mark(16553, [](Court& court, const Value&) -> Value {
    markTarget(court, climb(court)["Affair"]["AffairContent"]);
    return Value::table();
});

const PracticeRule tellOwnMark(16554, [](Court& court, const Value&) -> Value {
    return {{"OldMarkInfo", findById(climb(court)["Marks"], "AffairId", own(court)["MarkAffairId"]).copy()}};
});

const PracticeRule goUp(16564, [](Court& court, const Value&) -> Value {
    const Value next = nextFloor(court);
    // The kills must be of the type that the next floor names: with NpcNum 3, two are too few.
    // After the last floor there is no next one.
    if (!next || own(court)["KillNpcData"][next["NpcType"].text()].integer() < next["NpcNum"].integer())
        return Court::refusal("The stairs are still closed.");
    // The kills start again from none, so those of one floor cannot open two.
    own(court).merge({{"ChessFloor", next["Floor"]}, {"KillNpcData", Value::table()}});
    return {{"ChessRoleInfo", picked(own(court), {"ChessFloor", "KillNpcData"}).copy()}};
});

Value rankingOfTeams(const Court& court) { return court.state("Standings")["climbingTeams"]; }

// The player's team stands in the ranking apart from its rivals, with the score that it had among them.
Value enterTeam(Court& court, int action, const Value& fields) {
    // Team is read after the booking, so that a team set by it is seen here.
    const Value reply = fixedReplies::booked(court, action, fields), team = climb(court)["Team"];
    if (reply["Stat"].integer() != 0 || !team) return reply;
    const Value ranked = rankingOfTeams(court), rivals = ranked["Rivals"];
    const int place = positionOf(rivals, {{"TeamId", team["TeamId"]}});
    // The team is taken out of the rivals, or it would stand in the ranking twice, and its score
    // comes along. One that is not among them starts at 0.
    climb(court).set("TeamScore", place > 0 ? rivals.remove(place)["Score"] : Value(0));
    ranked["Side"].merge({{"TeamId", team["TeamId"]}, {"NickName", team["TeamName"]}});
    return reply;
}
constexpr int toFound = 16502, toJoin = 16503, toLeave = 16516;
const PracticeRule found(toFound, [](Court& court, const Value& fields) { return enterTeam(court, toFound, fields); });
const PracticeRule join(toJoin, [](Court& court, const Value& fields) { return enterTeam(court, toJoin, fields); });

// What he has scored for his companions stays with them. A team that he has founded is disbanded.
Value leaveTeam(Court& court, const Value& fields) {
    // Both are read before the reset and the booking below, while they still tell of the team that
    // is left.
    const Value team = climb(court)["Team"], score = climb(court)["TeamScore"];
    // Undoes enterTeam: a team joined at 340, with 60 scored since, goes back to the rivals with
    // 400. The leader's own team does not go back.
    if (team && !isSameId(team["LeaderRid"], court.block("TbRole")["RoleGuid"]))
        rankingOfTeams(court)["Rivals"].push(
            {{"TeamId", team["TeamId"]}, {"NickName", team["TeamName"]}, {"Score", score}});
    climb(court).set("TeamScore", 0);
    return fixedReplies::booked(court, toLeave, fields);
}
const PracticeRule leave(toLeave, leaveTeam), disband(16512, leaveTeam);

const PracticeRule acceptInvitation(16509, [](Court& court, const Value& fields) {
    // This books an ordinary join, and the invitations are cleared only if it succeeds.
    const Value reply = enterTeam(court, toJoin, fields);
    if (reply["Stat"].integer() != 0) return reply;
    climb(court)["Invitations"].clear();
    reply.set("IsSuccess", 1);
    return reply;
});

Value claimPass(Court& court, const Value& fields) {
    const practiceDaily::Pass pass{court.tables()["TcCrossChessActive"], own(court)["TotalScore"].integer(),
        own(court)["IsUnlockSpecialAward"], 28};
    // Claims are made before the reply picks the claim fields, so it already tells the new state.
    const Value awards = practiceDaily::claimRows(own(court), pass, fields["StageId"]);
    if (awards.size() == 0) return Court::refusal("There is nothing to claim.");
    const Value reply = picked(own(court), {pass.freeClaims, pass.specialClaims}).copy();
    reply.set("AwardList", court.give(awards));
    return reply;
}
const PracticeRule claimRow(16580, claimPass), claimAllRows(16581, claimPass);
}
