/*
 * Lets the player's teams fight an opponent who was found by a search or challenged from a report,
 * with goals, a coin shop and the champion's outfit around it. A search stores its opponents in
 * the account's FightAffair, a challenge stores one in the report, and the attack looks for its
 * AffairId among the reports before it falls back to the search. These three change the records
 * only once the booked reply has a Stat of 0. The attack reckons the battle before the booking,
 * which is handed its outcome, and then adds to the progress that the goal rules read.
 */
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "enum/CROSS_FIGHT_PVP.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossFight/CrossFightShopMod.h"
#include "practice/PracticeRule.h"
#include "practice/Till.h"
#include "practice/attacks.h"
#include "practice/dailyEvents.h"
#include "practice/fixedReply.h"
#include "practice/ministers.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
Value progress(const Court& court) { return court.block("FightGoals")["Progress"]; }

// The line-up comes as ids, and goes back as entries that begin with them.
const PracticeRule editTeams(20608, [](Court& court, const Value& fields) -> Value {
    // For example {"1": [7, 9]} becomes {"1": [[7], [9]]}. A team without ids gets no entry, as
    // make is reached with an id in hand, and the new teams replace all the old ones.
    const Value teams = Value::record({});
    for (const auto& [number, ids] : Value::parse(fields["TeamDataList"].text()).fields())
        for (const Value& id : ids.items()) teams.make(number).push(Value::list({id}));
    court.block("FightRole").set("TeamData", teams);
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
    const Value reply = fixedReplies::booked(court, action, fields), all = court.state("FightOpponents");
    if (reply["Stat"].integer() != 0) return reply;
    // Counted after the booking has succeeded, so a refused search skips nobody.
    const std::int64_t search = court.state("FightSearches").add("Count", 1).integer();
    // The opponents go round: of three, searches 1, 2, 3 and 4 meet number 1, 2, 3 and 1 again, as
    // lists count from 1. The search's number also becomes the AffairId.
    const Value affair = {{"AffairId", search}, {"SelectEnemyDict", all[(search - 1) % all.size() + 1].copy()}};
    court.account().set("FightAffair", affair);
    reply.set("Affair", affair.copy());
    return reply;
}

const PracticeRule search(20603, [](Court& court, const Value& fields) { return findOpponents(court, 20603, fields); });
const PracticeRule others(20604, [](Court& court, const Value& fields) { return findOpponents(court, 20604, fields); });

// What its buffs add to the strength of a side.
double bonusOf(const Court& court, const Value& buffs) {
    // Adds up percents by count and returns a fraction: two buffs of 5 and one of 10 make 20, so
    // 0.2.
    double percent = 0;
    for (const auto& [id, count] : buffs.fields())
        percent += count.number() * findById(court.tables()["TcCrossBuff"], "BuffId", id)["AddValue"].number();
    return percent / 100;
}

// The same strength as if a search had found him.
Value opponentNamed(const Court& court, const Value& name) {
    // The result keeps the grade as its key, the same form as SelectEnemyDict from a search, so
    // that attack can look up EnemyGradeId in both. The first opponent of that name is taken.
    for (const Value& found : court.state("FightOpponents").items())
        for (const auto& [grade, opponent] : found.fields())
            if (opponent["NickName"] == name) return Value::record({{grade, opponent.copy()}});
    return {};
}

// Whoever has attacked the player can be challenged, and then waits in that report.
const PracticeRule challenge(20610, [](Court& court, const Value& fields) {
    const Value report = findById(court.block("FightReports"), "ReportId", fields["ReportId"]),
                opponent = opponentNamed(court, report["NickName"]);
    // A RevoltAffairId means that the challenge is already open; attack removes it, and the report
    // can then be challenged again.
    if (!opponent || report["RevoltAffairId"]) return Court::refusal("This is no longer there.");
    const Value reply = fixedReplies::booked(court, 20610, fields);
    // With the prefix, report 12 gives revolt12, which can't be mistaken for the plain number of a
    // search.
    if (reply["Stat"].integer() == 0)
        report.merge({{"RevoltAffairId", "revolt" + report["ReportId"].text()}, {"SelectEnemyDict", opponent}});
    return reply;
});

// {-, strength before the battle, ..., id, what is left}
Value memberAfter(const Value& id, std::int64_t before, std::int64_t left) {
    return Value::list({0, before, 0, 0, 0, 0, 0, 0, id, left});
}

// The teams fight one after another. Each that has somebody left has won.
Value battleOf(const Court& court, const Value& teams, std::int64_t opponent) {
    using namespace practiceAttack;
    const double bonus = bonusOf(court, court.block("FightRole")["PvPRoleBuff"][1]);
    // The teams are joined into one row for a single battle, and at later finds each member's
    // share again: with teams of 3 and 2, the second team begins at 3. This needs one strength for
    // each id, in the same order.
    Strengths all;
    for (const Value& ids : teams.items())
        std::ranges::copy(
            strengthened(powersOf(court, ids), ids, CROSS_FIGHT_PVP::ACTIVITY_TYPE, bonus), std::back_inserter(all));
    const Battle result = battle(all, opponent);
    const Value after = Value::table(), results = Value::table();
    std::size_t at = 0;
    for (const Value& ids : teams.items()) {
        const Value team = Value::table();
        std::int64_t left = 0;
        for (const Value& id : ids.items()) {
            left += result.left[at];
            team.push(memberAfter(id, all[at], result.left[at]));
            at++;
        }
        after.push(team);
        results.push(Value::list({after.size(), int(left > 0)}));
    }
    return {{"BattleStatus", int(result.isWon)}, {"BattleAtkTeam", after}, {"TeamBattleResult", results}};
}

const PracticeRule attack(20605, [](Court& court, const Value& fields) -> Value {
    const Value challenged = findById(court.block("FightReports"), "RevoltAffairId", fields["AffairId"]),
                affair = challenged ? challenged : court.block("FightAffair"),
                opponent = affair["SelectEnemyDict"][fields["EnemyGradeId"]],
                teams = Value::parse(fields["AtkTeamDataList"].text());
    if (!opponent) return Court::refusal("This is no longer there.");
    // Zeros are places without a minister. They go before the empty teams do, since a team may be
    // empty only then: [5, 0, 8] and [0, 0] leave [5, 8].
    for (const Value& ids : teams.items()) ids.removeIf([](const Value& id) { return id == 0; });
    teams.removeIf([](const Value& ids) { return ids.size() == 0; });
    // An opponent of 1000 with buffs of 20 percent fights with 1200.
    const double strength =
        opponent["FightPower"].number() * (1 + bonusOf(court, court.written(20605)["EnemyRoleBuffDict"]));
    const Value battle = battleOf(court, teams, saturated(strength));
    // The booking takes the fields, so the outcome has to be in them beforehand.
    fields.merge({{"BattleStatus", battle["BattleStatus"]}, {"IsRevolt", int(bool(challenged))}});
    const Value reply = fixedReplies::booked(court, 20605, fields);
    if (reply["Stat"].integer() != 0) return reply;
    // The challenge is used up whether won or lost, but a booking that fails leaves it open.
    if (challenged) challenged.remove("RevoltAffairId");
    reply.merge(battle);
    enum Goal { fight = 1, win };
    // A team's result is {number, won}, so this looks for a 0 in second place. One beaten team is
    // enough to keep the win goal from counting; the fight goal counts anyway.
    const bool hasLostTeam = bool(findRecord(battle["TeamBattleResult"], {{2, 0}}));
    for (const Goal goal : {fight, win})
        if (goal == fight || !hasLostTeam) findRecord(progress(court), {{"TaskType", goal}}).add("AchieveData", 1);
    return reply;
});

// Of who led the last hour.
const PracticeRule tellHour(20635, [](Court& court, const Value& fields) {
    constexpr int id = 4;
    const Value reply = fixedReplies::booked(court, 20635, fields), leader = reply["LastFirstRankRole"][id];
    reply.set("HourRankInfo", {{"HourGroupId", 1}, {"Reputation", court.block("FightVotes")[leader]}});
    return reply;
});

// By goal the last step that was claimed, as a list.
Value claimedSteps(const Court& court) {
    const Value steps = Value::record({});
    for (const auto& [goal, claimed] : court.block("FightGoals")["Claimed"].fields())
        steps.set(goal, claimed == 0 ? Value::table() : Value::list({claimed}));
    return steps;
}

const PracticeRule tellGoals(20623, [](Court& court, const Value&) -> Value {
    const Value reached = Value::record({});
    for (const Value& goal : progress(court).items()) reached.set(goal["TaskType"].text(), goal["AchieveData"]);
    return {{"AchieveAwardRole", {{"AwardStat", claimedSteps(court)}}},
        {"AchieveRole", {{"ClassId", CLASS_TASK_TYPE_CFG::CROSS_FIGHT_CLASSID}, {"AchieveStat", reached}}}};
});

// The step that is named, or all that the player has reached.
Value claimGoals(Court& court, const Value& fields) {
    // Without a TaskType each goal of the table is tried, so the same function claims one step or
    // all. Claimed is handed over itself, not as a copy, and claimedSteps reads it afterwards.
    Value awards = Value::table();
    for (const Value& goal : court.serverTables()["TbCrossAchieveCfg"].items())
        if (!fields["TaskType"] || fields["TaskType"] == goal["TaskType"])
            awards = joined({awards, practiceDaily::reachedSteps(goal, progress(court),
                                         court.block("FightGoals")["Claimed"], fields["Index"])});
    if (awards.size() == 0) return Court::refusal("There is nothing to claim.");
    return {{"AwardStat", claimedSteps(court)}, {"AwardList", court.give(awards)}};
}

const PracticeRule claimStep(20624, claimGoals), claimAllSteps(20638, claimGoals);

// The coins are no items, so their price is reckoned here.
const PracticeRule buy(20622, [](Court& court, const Value& fields) -> Value {
    constexpr int mostAtOnce = 9999;
    const Value shelves = court.written(20621), own = court.block("FightRole");
    const Value goods =
        findRecord(joined({shelves["CommonShopCfg"], shelves["SeniorShopCfg"]}), {{"ShopId", fields["ShopId"]}});
    // Count is held to 0 to 9999, so a negative one can't make the price a gain.
    const std::int64_t price = goods["CostNum"].integer() * fields["Count"].within(0, mostAtOnce);
    const bool isOrdinary = goods["BuyType"] == CrossFightShopMod::ordinaryCoins;
    if (own[isOrdinary ? "OrdinaryCoin" : "SeniorCoin"].integer() < price)
        return Court::refusal("You don't have enough for this.");
    // Booked as a negative number: 4 pieces at 30 are -120.
    fields.merge({{"Paid", -price}});
    return fixedReplies::booked(court, 20622, fields);
});

// The client takes the counts of all goods for those that it has.
const PracticeSale sell("23", [](Court& court, const std::vector<Value>&, const Value& reply) {
    reply.set("ShopRole", court.block("FightShop").copy());
});

const PracticeRule giveOutfit(20633, [](Court& court, const Value& fields) -> Value {
    const Value own = court.block("FightRole"), claims = own.make("MatchRankAwardStat");
    // First place alone is not enough; FourStageEndTime must have passed.
    const bool hasWon =
        own["GroupRank"] == 1 && dateToSec(court.block("CrossFightActivity")["FourStageEndTime"]) <= Court::now();
    if (!hasWon || claims[CROSS_FIGHT_PVP::CLOTHES_AWARD] == 1) return Court::refusal("This is for the champion.");
    // Marked before the outfit is given, so a second request is refused.
    claims.set(CROSS_FIGHT_PVP::CLOTHES_AWARD, 1);
    return court.give(Value::list({Value::list({ITEMTYPE::CLOTHES, fields["ItemId"], 1})}))[1];
});
}
