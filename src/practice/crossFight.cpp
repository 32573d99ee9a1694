/*
 * Answers the requests of the cross-server fights: line-ups, the search for opponents, attacks,
 * goals with their awards, a coin shop and the champion's outfit. Most replies begin as a fixed
 * one that is booked, and the code then adds what depends on the player. The line-up, coins and
 * outfit claim are kept in the block FightRole, the goals in FightGoals. An attack raises the
 * progress there, and claiming later compares that progress with the configured steps.
 */
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "enum/CROSS_FIGHT_PVP.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossFight/CrossFightShopMod.h"
#include "practice/PracticeRule.h"
#include "practice/Till.h"
#include "practice/dailyEvents.h"
#include "practice/fixedReply.h"
#include "practice/ministers.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// The records themselves, not a copy: `attack` counts on them directly.
Value progress(const Court& court) { return court.block("FightGoals")["Progress"]; }

// The line-up comes as ids, and goes back as entries that begin with them.
const PracticeRule editTeams(20608, [](Court& court, const Value& fields) -> Value {
    // Team 1 with the ids 5 and 7 becomes team 1 with the entries {5} and {7}. A team without ids
    // gets no entry at all, since `make` runs once per id.
    const Value teams = Value::record({});
    for (const auto& [number, ids] : Value::parse(fields["TeamDataList"].text()).fields())
        for (const Value& id : ids.items()) teams.make(number).push(Value::list({id}));
    court.block("FightRole").set("TeamData", teams);
    // Copied, so that later changes to the reply can't reach the stored line-up.
    return {{"TeamData", teams.copy()}};
});

// Of all ministers, as the client looks for those of a line-up.
template <int action> Value withTalents(Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, action, fields), ids = Value::table();
    for (const Value& minister : court.block("TbMinister").items()) ids.push(minister["Id"]);
    reply.merge(practiceMinisters::starTalents(ids, CROSS_FIGHT_PVP::ACTIVITY_TYPE));
    return reply;
}
const PracticeRule arena(20602, withTalents<20602>), lineUp(20607, withTalents<20607>);

// Whoever searches again meets others.
Value findOpponents(const Court& court, int action, const Value& fields) {
    // The opponents come in turn by the number of searches so far. With 3 of them, search 1 finds
    // the first, search 3 the third, and search 4 the first again.
    const Value reply = fixedReplies::booked(court, action, fields), all = court.state("FightOpponents");
    if (reply["Stat"].integer() != 0) return reply;
    // Counted only after the reply has turned out well, so a failed search skips nobody. The count
    // also serves as the id of the affair, which makes it a new one each time.
    const std::int64_t search = court.state("FightSearches").add("Count", 1).integer();
    const Value affair = {{"AffairId", search}, {"SelectEnemyDict", all[(search - 1) % all.size() + 1].copy()}};
    court.account().set("FightAffair", affair);
    reply.set("Affair", affair.copy());
    return reply;
}

const PracticeRule search(20603, [](Court& court, const Value& fields) { return findOpponents(court, 20603, fields); });
const PracticeRule others(20604, [](Court& court, const Value& fields) { return findOpponents(court, 20604, fields); });

// Whoever fights later in a team that wins has more strength left. Of one that loses nobody stands.
Value membersAfter(const Value& ids, bool isWon) {
    // In a winning team the loss is 700 divided by the place: the first member keeps 300 of 1000,
    // the second 650, the third 767.
    constexpr int full = 1000, lostByFirst = 700;
    const Value team = Value::table();
    for (const Value& id : ids.items())
        if (id.integer() != 0)
            team.push(Value::list({0, full, 0, 0, 0, 0, 0, 0, id, isWon ? full - lostByFirst / (team.size() + 1) : 0}));
    return team;
}

// The fixed reply decides the outcome, and every team that was sent shares it. The members and
// results are built from the ids in the request.
const PracticeRule attack(20605, [](Court& court, const Value& fields) -> Value {
    const Value reply = fixedReplies::booked(court, 20605, fields);
    if (reply["Stat"].integer() != 0) return reply;
    const Value teams = Value::table(), results = Value::table(), isWon = reply["BattleStatus"];
    for (const Value& ids : Value::parse(fields["AtkTeamDataList"].text()).items()) {
        // Skipped before anything is pushed, so the teams in the result are numbered without gaps.
        if (ids.size() == 0) continue;
        teams.push(membersAfter(ids, isWon == 1));
        results.push(Value::list({teams.size(), isWon}));
    }
    reply.merge({{"BattleAtkTeam", teams}, {"TeamBattleResult", results}});
    // The values are the TaskType of the goals in the progress. A lost battle counts for `fight`
    // alone, a won one for both.
    enum Goal { fight = 1, win };
    for (const Goal goal : {fight, win})
        if (goal == fight || isWon == 1) findRecord(progress(court), {{"TaskType", goal}}).add("AchieveData", 1);
    return reply;
});

// By goal the last step that was claimed, as a list.
Value claimedSteps(const Court& court) {
    // A goal with nothing claimed gives an empty list, and one claimed up to step 3 gives {3}.
    const Value steps = Value::record({});
    for (const auto& [goal, claimed] : court.block("FightGoals")["Claimed"].fields())
        steps.set(goal, claimed == 0 ? Value::table() : Value::list({claimed}));
    return steps;
}

const PracticeRule tellGoals(20623, [](Court& court, const Value&) -> Value {
    const Value reached = Value::record({});
    // The progress is a list of records, but the client gets it keyed by the goal's type as text.
    for (const Value& goal : progress(court).items()) reached.set(goal["TaskType"].text(), goal["AchieveData"]);
    return {{"AchieveAwardRole", {{"AwardStat", claimedSteps(court)}}},
        {"AchieveRole", {{"ClassId", CLASS_TASK_TYPE_CFG::CROSS_FIGHT_CLASSID}, {"AchieveStat", reached}}}};
});

// The step that is named, or all that the player has reached.
Value claimGoals(Court& court, const Value& fields) {
    // Without a TaskType in the request every goal is tried, so one function serves both request
    // numbers below. Awards of several goals are joined and given in one go.
    Value awards = Value::table();
    for (const Value& goal : court.serverTables()["TbCrossAchieveCfg"].items())
        if (!fields["TaskType"] || fields["TaskType"] == goal["TaskType"])
            awards = joined({awards, practiceDaily::reachedSteps(goal, progress(court),
                                         court.block("FightGoals")["Claimed"], fields["Index"])});
    if (awards.size() == 0) return Court::refusal("There is nothing to claim.");
    // The claimed steps are read only now, after all goals have been gone through.
    return {{"AwardStat", claimedSteps(court)}, {"AwardList", court.give(awards)}};
}

const PracticeRule claimStep(20624, claimGoals), claimAllSteps(20638, claimGoals);

// The coins are no items, so their price is reckoned here.
const PracticeRule buy(20622, [](Court& court, const Value& fields) -> Value {
    constexpr int mostAtOnce = 9999;
    const Value shelves = court.written(20621), own = court.block("FightRole");
    const Value goods =
        findRecord(joined({shelves["CommonShopCfg"], shelves["SeniorShopCfg"]}), {{"ShopId", fields["ShopId"]}});
    // The price is worked out from the shelves, not from the request: 4 pieces at 30 coins cost
    // 120.
    const std::int64_t price = goods["CostNum"].integer() * fields["Count"].within(0, mostAtOnce);
    const bool isOrdinary = goods["BuyType"] == CrossFightShopMod::ordinaryCoins;
    if (own[isOrdinary ? "OrdinaryCoin" : "SeniorCoin"].integer() < price)
        return Court::refusal("You don't have enough for this.");
    // Handed on as a negative amount for the booking, as in -120. It must be merged before
    // `booked` is called, which gets the same fields.
    fields.merge({{"Paid", -price}});
    return fixedReplies::booked(court, 20622, fields);
});

// The client takes the counts of all goods for those that it has.
const PracticeSale sell("23", [](Court& court, const std::vector<Value>&, const Value& reply) {
    reply.set("ShopRole", court.block("FightShop").copy());
});

const PracticeRule giveOutfit(20633, [](Court& court, const Value& fields) -> Value {
    const Value own = court.block("FightRole"), claims = own.make("MatchRankAwardStat");
    // Two things are needed: the first place in the group, and an end of the fourth stage that has
    // passed.
    const bool hasWon =
        own["GroupRank"] == 1 && dateToSec(court.block("CrossFightActivity")["FourStageEndTime"]) <= Court::now();
    if (!hasWon || claims[CROSS_FIGHT_PVP::CLOTHES_AWARD] == 1) return Court::refusal("This is for the champion.");
    // Marked before the outfit is given, so a second request is refused. The reply is the first
    // entry of what was given.
    claims.set(CROSS_FIGHT_PVP::CLOTHES_AWARD, 1);
    return court.give(Value::list({Value::list({ITEMTYPE::CLOTHES, fields["ItemId"], 1})}))[1];
});
}
