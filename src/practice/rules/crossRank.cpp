// One cross-server ranking is running, and another can be signed up for.
#include "practice/PracticeRule.h"
#include "practice/clock.h"
#include "practice/people.h"
#include "practice/scores.h"
#include "practice/standings.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// ownServer is the number of the player's server in the rankings. shownRivals is the most rows
// that the brief view lists.
constexpr int ownServer = 1, shownRivals = 6;

Value state(const Court& court) { return court.state("CrossRank"); }

Value shownOf(const Court& court, const Value& fields) {
    return tableOr(findRecord(court.block("ShowCrossActivity"), {{"ActivityId", fields["ActivityId"]}}));
}

// The very second of the start already counts as begun.
bool hasBegun(const Value& shown) { return dateToSec(shown["StartTime"]) <= Court::now(); }

// {RankList, Rank, Score}, with the player's score in this event.
Value playersOf(const Court& court, const Value& shown) {
    return practiceStandings::among(court, state(court)["Rivals"], shown["Score"].integer());
}

// {server, score}; what the player does counts for his own.
Value serversOf(const Court& court, const Value& shown) {
    // A copy, because the player's server is pushed below. Otherwise the stored list would gain a
    // further row at each look.
    const Value rows = state(court)["Servers"].copy();
    // HomeScore is what the rest of his server has scored: 500 there and 20 from the player make
    // 520.
    rows.push(Value::list({ownServer, state(court)["HomeScore"].integer() + shown["Score"].integer()}));
    // The negated score puts the highest first, so place 1 is the leading server.
    sortBy(rows, [](const Value& row) { return -row[2].integer(); });
    return rows;
}

// Keeps both places in the event's record, because rangeOf reads them from there and does not rank
// again. It has to run whenever the score has changed.
void rank(const Court& court, const Value& shown) {
    const Value servers = serversOf(court, shown);
    shown.merge({{"Rank", playersOf(court, shown)["Rank"]}, {"ServerRank", positionOf(servers, {{1, ownServer}})}});
}

// Where the player's place in a ranking, or that of his server, earns something; 0 if it does not.
int rangeOf(const Court& court, const Value& shown, bool isOwn) {
    // isOwn has to choose the ranges and the place together, since a player's rank means nothing
    // in the ranges for servers.
    return practiceStandings::rangeOf(
        state(court)["Detail"][isOwn ? "RankRange" : "ServerRange"], shown[isOwn ? "Rank" : "ServerRank"]);
}

// Both awards wait from the end on; none if no ranking is shown.
Value claimsOf(const Court& court, const Value& shown) {
    // Without this test the claims would be kept under an empty id.
    if (!shown["ActivityId"]) return {};
    const Value claims = state(court).make("Claims");
    // The awards are decided once, at the first look after the end, and then kept. An existing
    // entry is left alone, so a claimed award does not open again. Until the end there is no entry
    // and the result is empty.
    if (!claims[shown["ActivityId"]] && dateToSec(shown["EndTime"]) <= Court::now())
        claims.set(shown["ActivityId"],
            {{"Personal", int(rangeOf(court, shown, true) > 0)}, {"Server", int(rangeOf(court, shown, false) > 0)}});
    return claims[shown["ActivityId"]];
}

Value detailOf(const Court& court, const Value& fields) {
    // The common details are copied because the merges below write the player's event into them.
    // Where both have a field, the one from shown wins.
    const Value detail = state(court)["Detail"].copy(), shown = shownOf(court, fields);
    detail.merge(shown);
    detail.merge(
        {{"CumulativeData", {{"CrossRankFruitCount", shown["Score"]}}}, {"AchieveStatus", claimsOf(court, shown)},
            {"SecondAwardStatus", court.state("Season").make("Claims").make(fields["ActivityId"].text()).copy()}});
    // Before the start there is no leader to name, so the reply goes out without TheFirst and
    // TheFirstServer.
    if (!hasBegun(shown)) return detail;
    const Value first = playersOf(court, shown)["RankList"][1];
    detail.merge({{"TheFirstServer", Value::list({serversOf(court, shown)[1][1]})},
        {"TheFirst",
            Value::list({first["NickName"], practicePeople::faceOf(court, first["NickName"]), first["ServerId"]})}});
    return detail;
}

// Rows {name, power, ...}, the strongest first.
Value signedUp(const Court& court, const Value& shown) {
    // A copy again, so that the player's own row does not stay in the stored list.
    const Value rows = state(court)["SignedUp"].copy(), role = court.block("TbRole");
    // ActorScore is set by signUp, so a player who has not signed up is not listed.
    if (shown["ActorScore"].integer() > 0)
        rows.push(
            Value::list({role["NickName"], shown["ActorScore"], 1, role["RoleGuid"], role["SmallHeadId"], 0, 1, 0}));
    sortBy(rows, [](const Value& row) { return -row[2].integer(); });
    return rows;
}

Value standings(const Court& court, const Value& shown) {
    return {{"RankList", signedUp(court, shown)},
        {"ActivityPrepareInfo", {{"PersonalRank", shown["ActorRank"]}, {"PersonalScore", shown["ActorScore"]}}}};
}

// The fixed reply supplies the rest, while the events are replaced by the player's own, which
// carry his scores and places.
Value tellEvents(Court& court, const Value&) {
    const Value reply = court.fixedReply(10053);
    reply.set("ShowCrossActivity", court.block("ShowCrossActivity"));
    return reply;
}
const PracticeRule sync(10053, tellEvents), openHub(15306, tellEvents);

const PracticeRule open(15301, [](Court& court, const Value& fields) -> Value {
    return {{"ReturnData", detailOf(court, fields)}};
});

const PracticeRule tellBrief(15302, [](Court& court, const Value& fields) -> Value {
    const Value shown = shownOf(court, fields), players = playersOf(court, shown), servers = serversOf(court, shown);
    // The rows are built for the whole ranking and then cut from the end until six are left. The
    // player may be among those cut, but his rank and score go out in fields of their own.
    const Value top = Value::table();
    for (const Value& row : players["RankList"].items())
        top.push(Value::list({row["NickName"], practicePeople::faceOf(court, row["NickName"]), row["ServerId"],
            row["Score"], row["RoleGuid"], 0, 0, Value::table()}));
    while (top.size() > shownRivals) top.remove(top.size());
    // serversOf puts the player's server in each time, so this place exists and can serve as an
    // index for its score.
    const int ownPlace = positionOf(servers, {{1, ownServer}});
    return {{"ReturnData", {{"Rank", players["Rank"]}, {"Score", players["Score"]}, {"ServerRank", ownPlace},
                               {"ServerScore", servers[ownPlace][2]}, {"TopServer", servers}, {"Top", top},
                               {"TaskList", shown["TaskList"]}}}};
});

const PracticeRule list(15303, [](Court& court, const Value& fields) -> Value {
    const Value shown = shownOf(court, fields), rows = Value::table();
    // RankType 1 asks for the players; any other value gets the servers.
    if (fields["RankType"] != 1) return {{"ReturnData", serversOf(court, shown)}};
    for (const Value& row : playersOf(court, shown)["RankList"].items())
        rows.push(Value::list({row["NickName"], row["Score"], row["ServerId"], row["RoleGuid"], 1}));
    return {{"ReturnData", rows}};
});

const PracticeRule claim(15304, [](Court& court, const Value& fields) -> Value {
    const bool isOwn = fields["RankType"] == 1;
    // Also settles what can be claimed: if the event has ended and nobody has looked since,
    // claimsOf makes the entry on the way.
    const Value detail = detailOf(court, fields), status = detail["AchieveStatus"];
    const char* ranking = isOwn ? "Personal" : "Server";
    const bool isOver = dateToSec(detail["AwardEndTime"]) <= Court::now();
    // Only a 1 can be claimed. 0 means that the place earned nothing, 2 that the award has been
    // taken, and before the end of the event there is no status at all.
    if (isOver || status[ranking] != 1) return Court::refusal("There is nothing to claim.");
    status.set(ranking, 2);
    // The range number is the place in the award list. It is above 0 here, because claimsOf writes
    // a 1 only for such a range.
    const Value awards =
        court.give(detail[isOwn ? "AwardList" : "ServerAwardList"][rangeOf(court, shownOf(court, fields), isOwn)]);
    return {{"ReturnData", {{"Award", awards}, {"AchieveStatus", status}}}};
});

const PracticeRule openSignUp(15311, [](Court& court, const Value& fields) {
    const Value reply = standings(court, shownOf(court, fields));
    reply.set("ActivityInfo", detailOf(court, fields));
    return reply;
});

const PracticeRule signUp(15312, [](Court& court, const Value& fields) -> Value {
    const Value shown = shownOf(court, fields);
    // The power is noted at this moment. The lists show the stored ActorScore, so later gains
    // appear only after signing up again.
    const std::int64_t power = court.block("TbIndicators")["Comprehensive"].integer();
    int rank = 1;
    // Each rival who is at least as strong moves the player down one place: a power of 800 against
    // 900, 800 and 700 gives rank 3.
    for (const Value& rival : state(court)["SignedUp"].items()) rank += rival[2].integer() >= power;
    // Has to precede standings, which adds the player's row only once ActorScore is set.
    shown.merge({{"ActorScore", power}, {"ActorRank", rank}});
    practiceClock::begin(shown, "StartTime");
    return {{"ReturnData", standings(court, shown)}};
});

const PracticeRule listSignedUp(15313, [](Court& court, const Value& fields) -> Value {
    const Value shown = shownOf(court, fields);
    return {{"ReturnData",
        {{"RankList", signedUp(court, shown)}, {"Rank", shown["ActorRank"]}, {"Score", shown["ActorScore"]}}}};
});
}

// The end itself no longer counts as running, while claimsOf opens the awards from that second on,
// so scoring and claiming do not overlap.
Value practiceScores::runningCrossRank(const Court& court, int activityType) {
    const Value shown = findRecord(court.block("ShowCrossActivity"), {{"ActivityType", activityType}});
    return shown && hasBegun(shown) && dateToSec(shown["EndTime"]) > Court::now() ? shown : Value();
}

void practiceScores::addToCrossRank(const Court& court, int activityType, std::int64_t points, int hours) {
    const Value shown = runningCrossRank(court, activityType);
    // Points earned while no event of this type is running are dropped.
    if (!shown) return;
    shown.add("Score", points);
    // After the points have been added, since both rankings are built from Score.
    rank(court, shown);
    if (practiceClock::passFor(shown, shown["EndTime"], hours)) practiceClock::tellAtOnce(court);
}
