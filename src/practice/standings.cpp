/*
 * Works out scores and places from paths into the account, and writes the places, totals and award
 * states back there. An update moves the clocks by the deeds done, settles events that have just
 * ended, then freezes their scores and tells the places. What is remembered between two looks,
 * such as the counted score, the end and the frozen scores, is kept in the standing itself. Later
 * additions to a frozen score are taken back before places are told, so the order of these steps
 * matters.
 */
#include "practice/standings.h"

#include "enum/ITEMTYPE.h"
#include "practice/alliance.h"
#include "practice/clock.h"
#include "practice/paths.h"
#include "practice/people.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>
#include <map>

namespace {
constexpr int ownServer = 1;

// The map is made on first use, as settlers may register from other files before the globals of
// this one exist.
std::map<std::string, PracticeEnd::Settle>& ends() {
    static std::map<std::string, PracticeEnd::Settle> byStanding;
    return byStanding;
}

// Whoever founds or joins another alliance after the end has won nothing for it.
Value ownMembership(const Court& court, const Value& standing) {
    return practiceAlliance::membership(court, standing["Closed"]["At"]);
}
Value ownAlliance(const Court& court, const Value& standing) { return ownMembership(court, standing)["Name"]; }
// By its id where the row has one, as an alliance may take another name.
bool isOwn(const Value& own, const Value& rival) {
    return rival["Id"] ? isSameId(rival["Id"], own["Id"]) : rival["AllianceName"] == own["Name"];
}
// The first rival speaks for all, so either every rival has an AllianceName or none.
bool ranksAlliances(const Value& standing) { return standing["Side"] && standing["Rivals"][1]["AllianceName"]; }

// What others have won for the player's side. He may have joined one of the rivals, or founded an alliance for which nobody
// has won anything: "Side" tells it of his first one.
std::int64_t scoreOfOthers(const Court& court, const Value& standing) {
    const Value score = standing["Side"]["Score"], first = court.state("Memberships")[1],
                own = ownMembership(court, standing);
    if (!ranksAlliances(standing) || !standing["Total"]) return score.integer();
    // The score of the joined rival becomes that of the others: with 300 of his own and a rival at
    // 64200 he stands at 64500. That rival's row is dropped from the list by rivalsIn, so it does
    // not count twice.
    if (const Value joined = filter(standing["Rivals"], [&](const Value& rival) { return isOwn(own, rival); })[1])
        return joined["Score"].integer();
    // In his first alliance the written score counts; in a later one that is not among the rivals
    // he starts with nothing but his own.
    return !first || isSameId(first["Id"], own["Id"]) ? score.integer() : 0;
}

// Whoever belongs to no alliance adds to none.
std::int64_t scoreIn(const Court& court, const Value& standing) {
    if (ranksAlliances(standing) && !ownAlliance(court, standing)) return 0;
    return practicePaths::valueAt(court.account(), standing["Score"].text()).integer() + scoreOfOthers(court, standing);
}

Value scoreTold(const Value& rival) { return firstOf({rival["Score"], rival[2]}); }    // or where the account has it

std::int64_t scoreOf(const Court& court, const Value& rival) {
    const Value score = scoreTold(rival);
    // A text is a path into the account, anything else the score itself.
    return (score.kind() == Value::Kind::text ? practicePaths::valueAt(court.account(), score.text()) : score)
        .integer();
}

// The player may have joined one of them.
Value rivalsIn(const Court& court, const Value& standing) {
    const Value rivals = standing["Rivals"];
    if (!ranksAlliances(standing)) return rivals;
    return filter(rivals, [own = ownMembership(court, standing)](const Value& rival) { return !isOwn(own, rival); });
}

Value rowsOf(const Court& court, const Value& rivals) {
    const Value rows = Value::table();
    for (const Value& rival : rivals.items())
        rows.push({{"NickName", rival[1]}, {"Score", scoreOf(court, rival)}, {"ServerId", rival[3]},
            {"SrvId", rival[3]}, {"RoleGuid", rival[4]}, {"SmallHeadId", practicePeople::faceOf(court, rival[1])}});
    return rows;
}

int placeAmong(const Court& court, const Value& rivals, std::int64_t score) {
    int place = score > 0 ? 1 : 0;
    // Rivals with the same score stand ahead: 500 against 900, 500 and 100 gives place 3. Without
    // a score the place is 0.
    if (score > 0)
        for (const Value& rival : rivals.items()) place += scoreOf(court, rival) >= score;
    return place;
}

Value eventOf(const Court& court, const Value& standing) {
    return standing["Event"] ? practicePaths::valueAt(court.account(), standing["Event"].text()) : Value();
}

Value endOf(const Court& court, const Value& standing) {
    // The end is a path within the event's record, not within the account.
    return practicePaths::valueAt(eventOf(court, standing), standing["End"].text("EndTime"));
}

// How many since the last look. One may bring several scores, and ten at once take ten points of stamina.
std::int64_t deedsDone(const Court& court, const Value& standing, std::int64_t score) {
    // The old values are read before the merge replaces them.
    const Value path = standing["Spent"], before = standing["Counted"], spentBefore = standing["CountedSpent"];
    const std::int64_t spent = path ? practicePaths::valueAt(court.account(), path.text()).integer() : 0;
    standing.merge({{"Counted", score}, {"CountedSpent", spent}});
    // The first look has nothing to compare with, so it only notes where the counting starts.
    if (!before) return 0;
    // However much the score has grown, that is one deed; if 10 were spent as well, it is 10
    // deeds, not 11.
    return std::max<std::int64_t>(score > before.integer(), spent - spentBefore.integer());
}

void moveClock(const Court& court, const Value& standing, std::int64_t score) {
    const Value game = standing["While"], event = eventOf(court, standing);
    // Leaves Counted as it is during a game, so its deeds are made up for once it is over. The
    // very first look goes on even in a game, to have a start for the counting.
    if (standing["Counted"] && game && practicePaths::valueAt(court.account(), game.text())) return;
    const std::int64_t hours = deedsDone(court, standing, score) * standing["Hours"].integer();
    if (hours > 0 && practiceClock::passFor(event, endOf(court, standing), hours)) practiceClock::tellAtOnce(court);
}

// Whether it has ended since the last look.
bool hasJustEnded(const Court& court, const Value& standing) {
    const Value end = endOf(court, standing), before = standing["HasEnded"];
    const bool hasEnded = end && dateToSec(end) <= Court::now();
    // Noted on every look, so an end is reported once. An event that was already over at the first
    // look has no earlier false and is not settled.
    standing.set("HasEnded", hasEnded);
    return hasEnded && before == Value(false);
}

void tellAccount(const Court& court, const Value& path, std::int64_t number) {
    const auto [table, key] = practicePaths::placeIn(court.account(), path.text());
    table.set(key, number);
}

// Keeps what the account has of an ended event's scores, also of those to which the player adds for others.
void closeIfEnded(const Court& court, const Value& standing) {
    // If the event runs again, its old scores are let go and the account counts anew.
    if (standing["HasEnded"] != Value(true)) return void(standing.remove("Closed"));
    if (standing["Closed"]) return;
    const Value scores = Value::table();
    // The places are gathered as keys first, so one that is named twice is kept once. Their scores
    // are filled in below.
    scores.set(standing["Score"], 0);
    for (const Value& rival : standing["Rivals"].items())
        if (const Value place = scoreTold(rival); place.kind() == Value::Kind::text) scores.set(place, 0);
    // Goes over a copy, as the loop writes to the table itself.
    for (const auto& [place, score] : scores.copy().fields())
        scores.set(place, practicePaths::valueAt(court.account(), place.text()).integer());
    standing.set("Closed", {{"At", secToDate(Court::now())}, {"Scores", scores}});
}

void takeBackLateScores(const Court& court) {
    // A standing that is not closed has no kept scores and is passed over. Only places that differ
    // are written.
    for (const Value& standing : court.state("Standings").items())
        for (const auto& [place, score] : standing["Closed"]["Scores"].fields())
            if (practicePaths::valueAt(court.account(), place.text()).integer() != score.integer())
                tellAccount(court, place, score.integer());
}

// Puts one's own row among those of the rivals, if it has a score.
Value placed(const Value& rows, const Value& own) {
    const Value score = own["Score"];
    if (score.integer() > 0) rows.push(own);
    sortBy(rows, [](const Value& row) { return -row["Score"].integer(); });
    // Searches from the end for his own row. If it was not added, for want of a score, the place
    // ends at 0.
    int place = rows.length();
    while (place > 0 && rows[place] != own) place--;
    return {{"RankList", rows}, {"Rank", place}, {"Score", score}};
}

bool settleIfEnded(const Court& court, const Value& name, const Value& standing) {
    if (!hasJustEnded(court, standing)) return false;
    if (const auto end = ends().find(name.text()); end != ends().end()) end->second(court);
    // Also true if nobody has registered for this standing, as the end still has to move the
    // season on.
    return true;
}
}

// The first settler of a standing stays; emplace drops a second one with the same name.
PracticeEnd::PracticeEnd(const std::string& standing, Settle settle) { ends().emplace(standing, settle); }

Value practiceStandings::among(const Court& court, const Value& rivals, std::int64_t score) {
    // Rows are added and sorted in a copy, so the caller's list keeps its order.
    const Value rows = tableOr(rivals.copy()),
                own = picked(court.block("TbRole"), {"RoleGuid", "NickName", "SmallHeadId"});
    own.set("Score", score);
    // His server is told only if the first rival's row has one, so that all rows have the same
    // form.
    if (rows[1]["ServerId"]) own.merge({{"ServerId", ownServer}, {"SrvId", ownServer}});
    if (const Value alliance = practiceAlliance::membership(court)["Name"]) own.set("AllianceName", alliance);
    return placed(rows, own);
}

Value practiceStandings::tell(const Court& court, Key name) {
    const Value standing = court.state("Standings")[name];
    if (standing["Side"]) {
        // Alliances, countries or servers are ranked by their own rows; the rows for single
        // players are built from lists further down.
        const Value rows = rivalsIn(court, standing).copy(), side = standing["Side"].copy();
        side.set("Score", scoreIn(court, standing));
        if (ranksAlliances(standing)) side.set("AllianceName", ownAlliance(court, standing));
        return placed(rows, side);
    }
    return among(court, rowsOf(court, standing["Rivals"]), scoreIn(court, standing));
}

bool practiceStandings::isPaidAsLeader(const Court& court, Key name) {
    const Value closedAt = court.state("Standings")[name]["Closed"]["At"];
    return practiceAlliance::membership(court, closedAt)["AuthLv"] == practiceAlliance::leader;
}

int practiceStandings::awardState(const Court& court, Key name) {
    const Value standing = court.state("Standings")[name];
    // A claim is looked for first, so it stays 2 whatever the times and scores say. After the end,
    // a player without a score still gets 0.
    if (court.block("RankAwards")[name]) return 2;
    if (dateToSec(endOf(court, standing)) > Court::now()) return 0;
    return scoreIn(court, standing) > 0 ? 1 : 0;
}

int practiceStandings::rangeOf(const Value& ranges, const Value& place) {
    // Only the upper end is compared, so the ranges must rise. With {1, 1}, {2, 5} and {6, 20},
    // place 4 is in the second; place 0 and places after 20 are in none.
    for (int number = 1; number <= ranges.length(); number++) {
        const Value range = ranges[number], last = range["RankMax"] ? range["RankMax"] : range[2];
        if (place.integer() > 0 && place.integer() <= last.integer()) return number;
    }
    return 0;
}

Value practiceStandings::titleOfFirst(const Court& court, const Value& place, const Value& titleId) {
    if (place != 1 || !titleId) return {};
    // The title is given here and now, so this belongs in a claim and not in a mere look.
    court.give(Value::list({Value::list({ITEMTYPE::TITLE, titleId, 1})}));
    return titleId;
}

void practiceStandings::tellPlaces(const Court& court) {
    // Comes first, as the places below are worked out from the scores in the account.
    takeBackLateScores(court);
    for (const auto& [name, standing] : court.state("Standings").fields()) {
        const int place = placeAmong(court, rivalsIn(court, standing), scoreIn(court, standing));
        for (const Value& path : standing["Ranks"].items()) tellAccount(court, path, place);
        if (const Value path = standing["Total"]) tellAccount(court, path, scoreIn(court, standing));
        if (const Value path = standing["Award"]) tellAccount(court, path, awardState(court, name));
    }
}

std::int64_t practiceStandings::count(const Court& court, const Value& own, Key counter, const Value& points) {
    // The score is read again after late points were taken back: 120 and 30 more give 30 while the
    // event runs, and 0 if it was closed at 120.
    const std::int64_t before = own[counter].integer();
    own.add(counter, points);
    takeBackLateScores(court);
    return own[counter].integer() - before;
}

void practiceStandings::update(const Court& court) {
    bool hasAnyEnded = false;
    for (const auto& [name, standing] : court.state("Standings").fields()) {
        // The hours go by before the end is looked for, so the deed that uses up the time also
        // ends the event in the same update.
        moveClock(court, standing, scoreIn(court, standing));
        hasAnyEnded |= settleIfEnded(court, name, standing);
    }
    // A loop of its own, after every settler has run: what a settler brings may count in any
    // standing and must be there before the scores are frozen.
    for (const Value& standing : court.state("Standings").items()) closeIfEnded(court, standing);
    tellPlaces(court);
    if (!hasAnyEnded) return;
    practiceClock::tellAtOnce(court);
    // The season moves on only after the last places are told. Several events that end in one
    // update move it once.
    for (const Value& standing : court.state("Standings").items())
        if (const Value hours = standing["HoursPerEvent"]) practiceClock::pass(eventOf(court, standing), hours);
}
