#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"

namespace {
// The line-up comes as ids, and goes back as entries that begin with them.
const PracticeRule editTeams(20608, [](Court& court, const Value& fields) -> Value {
    const Value teams = Value::record({});
    for (const auto& [number, ids] : Value::parse(fields["TeamDataList"].text()).fields())
        for (const Value& id : ids.items()) teams.make(number).push(Value::list({id}));
    court.block("FightRole").set("TeamData", teams);
    return {{"TeamData", teams.copy()}};
});

// Whoever fights later in a team that wins has more strength left. Of one that loses nobody stands.
Value membersAfter(const Value& ids, bool isWon) {
    constexpr int full = 1000, lostByFirst = 700;
    const Value team = Value::table();
    for (const Value& id : ids.items())
        if (id.integer() != 0)
            team.push(Value::list({0, full, 0, 0, 0, 0, 0, 0, id, isWon ? full - lostByFirst / (team.size() + 1) : 0}));
    return team;
}

const PracticeRule attack(20605, [](Court& court, const Value& fields) -> Value {
    const Value reply = fixedReplies::booked(court, 20605, fields);
    if (reply["Stat"].integer() != 0) return reply;
    const Value teams = Value::table(), results = Value::table(), isWon = reply["BattleStatus"];
    for (const Value& ids : Value::parse(fields["AtkTeamDataList"].text()).items()) {
        if (ids.size() == 0) continue;
        teams.push(membersAfter(ids, isWon == 1));
        results.push(Value::list({teams.size(), isWon}));
    }
    reply.merge({{"BattleAtkTeam", teams}, {"TeamBattleResult", results}});
    return reply;
});
}
