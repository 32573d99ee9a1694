#include "practice/PracticeRule.h"
#include "practice/standings.h"

namespace {
// The line-up comes as ids, and goes back as entries that begin with them.
const PracticeRule editTeams(20608, [](Court& court, const Value& fields) -> Value {
    const Value teams = Value::record({});
    for (const auto& [number, ids] : Value::parse(fields["TeamDataList"].text()).fields())
        for (const Value& id : ids.items()) teams.make(number).push(Value::list({id}));
    court.block("FightRole").set("TeamData", teams);
    return {{"TeamData", teams.copy()}};
});

// Votes and cheers are what the reputation is made of.
const PracticeRule tellRanking(20625, [](Court& court, const Value& fields) -> Value {
    constexpr int ofReputation = 8;
    if (fields["RankType"] != ofReputation) return court.fixedReply(20625);
    const Value votes = court.block("FightVotes"), rivals = Value::table(), rows = Value::table();
    const auto add = [&](const char* name, const char* key, int server, int id) {
        rivals.push({{"NickName", name}, {"Score", votes[key]}, {"ServerId", server}, {"RoleGuid", id}});
    };
    add("Lord Anping", "Anping", 2, 9101);
    add("Marquis Wei", "Wei", 3, 9102);
    add("Duke Rong", "Rong", 4, 9103);
    const Value told = practiceStandings::among(court, rivals, court.block("FightHour")["Reputation"].integer());
    for (const Value& row : told["RankList"].items())
        rows.push(Value::list({row["NickName"], row["Score"], row["ServerId"], row["RoleGuid"]}));
    told.set("RankList", rows);
    return told;
});
}
