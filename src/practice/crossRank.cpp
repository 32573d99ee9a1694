// One cross-server ranking is running, and another can be signed up for.
#include "practice/PracticeRule.h"
#include "value/lists.h"

namespace {
Value state(const Court& court) { return court.state("CrossRank"); }

// Gives the activity's own record, so that what `signUp` merges into it stays in the block. An
// unknown id gives an empty table.
Value shownOf(const Court& court, const Value& fields) {
    return tableOr(findRecord(court.block("ShowCrossActivity"), {{"ActivityId", fields["ActivityId"]}}));
}

// The shown activity is laid over the common detail, so its values win where both have a field.
Value detailOf(const Court& court, const Value& fields) {
    const Value detail = state(court)["Detail"].copy(), shown = shownOf(court, fields);
    detail.merge(shown);
    // This is the stored claim record, not a copy. `claim` relies on that, as it marks the award
    // through the detail.
    detail.set("AchieveStatus", state(court).make("Claims")[shown["ActivityId"]]);
    return detail;
}

// Rows {name, power, ...}, the strongest first.
Value signedUp(const Court& court, const Value& shown) {
    // The player's row is added to a copy on each call, and only once he has a score. The stored
    // rows hold the rivals alone, so he can't appear twice.
    const Value rows = state(court)["SignedUp"].copy(), role = court.block("TbRole");
    if (shown["ActorScore"].integer() > 0)
        rows.push(
            Value::list({role["NickName"], shown["ActorScore"], 1, role["RoleGuid"], role["SmallHeadId"], 0, 1, 0}));
    // Negated, as the sort puts the smallest first.
    sortBy(rows, [](const Value& row) { return -row[2].integer(); });
    return rows;
}

Value standings(const Court& court, const Value& shown) {
    return {{"RankList", signedUp(court, shown)},
        {"ActivityPrepareInfo", {{"PersonalRank", shown["ActorRank"]}, {"PersonalScore", shown["ActorScore"]}}}};
}

const PracticeRule sync(10053, [](Court& court, const Value&) {
    const Value reply = court.fixedReply(10053);
    reply.set("ShowCrossActivity", court.block("ShowCrossActivity"));
    return reply;
});

const PracticeRule open(15301, [](Court& court, const Value& fields) -> Value {
    return {{"ReturnData", detailOf(court, fields)}};
});

const PracticeRule list(15303, [](Court& court, const Value& fields) -> Value {
    constexpr int nickName = 1, roleId = 4;
    const Value rows = state(court)[fields["RankType"] == 1 ? "Players" : "Servers"].copy(),
                own = court.block("TbRole");
    // The stored rows may hold an old name of the player, so his current one is put into the copy.
    for (const Value& row : rows.items())
        if (row[roleId] == own["RoleGuid"]) row.set(nickName, own["NickName"]);
    return {{"ReturnData", rows}};
});

const PracticeRule claim(15304, [](Court& court, const Value& fields) -> Value {
    const bool isOwn = fields["RankType"] == 1;
    const Value detail = detailOf(court, fields), status = detail["AchieveStatus"];
    const char* ranking = isOwn ? "Personal" : "Server";
    // A status of 1 can be claimed and 2 has been claimed. It is set to 2 before the award is
    // given, so each ranking pays once.
    if (status[ranking] != 1) return Court::refusal("There is nothing to claim yet.");
    status.set(ranking, 2);
    const Value rank = detail[isOwn ? "Rank" : "ServerRank"];
    // Counts the ranges that begin at or before the rank. With ranges from 1, 2 and 6, rank 4
    // gives tier 2, the second entry of the awards. The ranges must therefore stand in the order
    // of the awards.
    int tier = 0;
    for (const Value& range : detail[isOwn ? "RankRange" : "ServerRange"].items())
        tier += range[1].integer() <= rank.integer();
    const Value awards = court.give(detail[isOwn ? "AwardList" : "ServerAwardList"][tier]);
    return {{"ReturnData", {{"Award", awards}, {"AchieveStatus", status}}}};
});

const PracticeRule openSignUp(15311, [](Court& court, const Value& fields) {
    const Value reply = standings(court, shownOf(court, fields));
    reply.set("ActivityInfo", detailOf(court, fields));
    return reply;
});

const PracticeRule signUp(15312, [](Court& court, const Value& fields) -> Value {
    const Value shown = shownOf(court, fields);
    const std::int64_t power = court.block("TbIndicators")["Comprehensive"].integer();
    int rank = 1;
    // A rival with equal power stands ahead. Against 900, 500 and 500, a power of 500 comes in
    // fourth.
    for (const Value& rival : state(court)["SignedUp"].items()) rank += rival[2].integer() >= power;
    // Stored before `standings` is called, which reads both and lists the player only if he has a
    // score. Signing up again replaces the old values.
    shown.merge({{"ActorScore", power}, {"ActorRank", rank}});
    return {{"ReturnData", standings(court, shown)}};
});

const PracticeRule listSignedUp(15313, [](Court& court, const Value& fields) -> Value {
    const Value shown = shownOf(court, fields);
    return {{"ReturnData",
        {{"RankList", signedUp(court, shown)}, {"Rank", shown["ActorRank"]}, {"Score", shown["ActorScore"]}}}};
});
}
