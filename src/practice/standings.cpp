#include "practice/standings.h"

#include "practice/clock.h"
#include "practice/paths.h"
#include "practice/people.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
constexpr int ownServer = 1;

std::int64_t scoreIn(const Court& court, const Value& standing) {
    return practicePaths::valueAt(court.account(), standing["Score"].text()).integer();
}

Value rowsOf(const Court& court, const Value& rivals) {
    const Value rows = Value::table();
    for (const Value& rival : rivals.items())
        rows.push({{"NickName", rival[1]}, {"Score", rival[2]}, {"ServerId", rival[3]}, {"SrvId", rival[3]},
            {"RoleGuid", rival[4]}, {"SmallHeadId", practicePeople::faceOf(court, rival[1])}});
    return rows;
}

int placeAmong(const Value& rivals, std::int64_t score) {
    int place = score > 0 ? 1 : 0;
    if (score > 0)
        for (const Value& rival : rivals.items()) place += rival[2].integer() >= score;
    return place;
}

void moveClocks(const Court& court, const Value& standing, std::int64_t score) {
    const Value before = standing["Counted"];
    standing.set("Counted", score);
    if (!before || score <= before.integer()) return;
    for (const auto& [path, passing] : standing["Clock"].fields())
        practiceClock::pass(practicePaths::valueAt(court.account(), path.text()), passing);
}
}

Value practiceStandings::among(const Court& court, const Value& rivals, std::int64_t score) {
    const Value rows = tableOr(rivals.copy()),
                own = picked(court.block("TbRole"), {"RoleGuid", "NickName", "SmallHeadId"});
    own.set("Score", score);
    if (rows[1]["ServerId"]) own.merge({{"ServerId", ownServer}, {"SrvId", ownServer}});
    if (const Value alliance = court.block("TbAlliance")["Name"]) own.set("AllianceName", alliance);
    if (score > 0) rows.push(own);
    sortBy(rows, [](const Value& row) { return -row["Score"].integer(); });
    return {{"RankList", rows}, {"Rank", positionOf(rows, {{"RoleGuid", own["RoleGuid"]}})}, {"Score", score}};
}

Value practiceStandings::tell(const Court& court, Key name) {
    const Value standing = court.state("Standings")[name];
    return among(court, rowsOf(court, standing["Rivals"]), scoreIn(court, standing));
}

int practiceStandings::awardState(const Court& court, Key name) {
    const Value standing = court.state("Standings")[name];
    if (court.block("RankAwards")[name]) return 2;
    for (const auto& [path, passing] : standing["Clock"].fields())
        if (dateToSec(practicePaths::valueAt(court.account(), path.text())["EndTime"]) > Court::now()) return 0;
    return scoreIn(court, standing) > 0 ? 1 : 0;
}

void practiceStandings::update(const Court& court) {
    for (const auto& [name, standing] : court.state("Standings").fields()) {
        const std::int64_t score = scoreIn(court, standing);
        const int place = placeAmong(standing["Rivals"], score);
        moveClocks(court, standing, score);
        for (const Value& path : standing["Ranks"].items()) {
            const auto [table, key] = practicePaths::placeIn(court.account(), path.text());
            table.set(key, place);
        }
    }
}
