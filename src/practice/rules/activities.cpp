// Time-limited and ranked activities in all their phases. The rivals stand still; what the player gives to a minister
// or a consort moves him past them.
#include "enum/ACTIVITY_CLASS.h"
#include "enum/ITEMTYPE.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/activities/crossRank/crossRankTypes.h"
#include "modules/timed/passCard.h"
#include "practice/PracticeRule.h"
#include "practice/alliance.h"
#include "practice/clock.h"
#include "practice/consorts.h"
#include "practice/ministers.h"
#include "practice/paths.h"
#include "practice/scores.h"
#include "practice/standings.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
using namespace achieveStatus;
// The first two are compared with ActivityType. The last two tell addToRanking where a gift to a
// minister or consort counts.
constexpr int powerRanking = 1, allianceRanking = 19, ministerRanking = 100, consortRanking = 101;

// Some rankings follow a score that the account keeps itself.
Value scoreOf(const Court& court, const Value& ranking) {
    // Without an alliance membership that holds for the ranking's end, the score counts as 0.
    if (ranking["ActivityType"] == allianceRanking && !practiceAlliance::membership(court, ranking["EndTime"])["Id"])
        return 0;
    if (ranking["ActivityType"] == powerRanking) return court.block("TbIndicators")["Comprehensive"];
    // ScoreAt is a path into the account, so such a score is read afresh each time. Other rankings
    // keep theirs in Score.
    return ranking["ScoreAt"] ? practicePaths::valueAt(court.account(), ranking["ScoreAt"].text()) : ranking["Score"];
}

// A ranking that names an event of the account ends with it.
void follow(const Court& court, const Value& ranking) {
    // The times are copied on every call, since the event's own may have moved, and before the end
    // is checked below.
    if (const Value event = ranking["Event"])
        ranking.merge(
            picked(practicePaths::valueAt(court.account(), event.text()), {"StartTime", "EndTime", "AwardEndTime"}));
    // Only a status of 0 is changed, so a prize already claimed does not open again. It takes a
    // score above 0 and a ranking that has ended.
    if (scoreOf(court, ranking).integer() > 0 && ranking["AchieveStatus"] == 0 &&
        dateToSec(ranking["EndTime"]) <= Court::now())
        ranking.set("AchieveStatus", claimable);
}

// Those that run or still pay
Value listOf(const Court& court, const Value& activityClass) {
    const bool areRanked = activityClass == ACTIVITY_CLASS::RANK;
    // Ranked activities are brought up to date while they are filtered, because follow may change
    // the very dates that decide whether they stay.
    return filter(court.state("Activities")[areRanked ? "Ranked" : "TimeLimited"], [&](const Value& activity) {
        if (areRanked) follow(court, activity);
        // An activity without an AwardEndTime is dropped at its EndTime.
        return dateToSec(firstOf({activity["AwardEndTime"], activity["EndTime"]})) > Court::now();
    });
}

// Whoever has scored since he last looked finds that a day has passed, and so comes to his prize.
void passTime(const Court& court) {
    constexpr int hours = 24;
    for (const Value& ranking : court.state("Activities")["Ranked"].items()) {
        const Value score = scoreOf(court, ranking), before = ranking["SeenScore"];
        // Rankings tied to an event are left out, as follow takes their times from the event. On
        // the first look there is no SeenScore to compare with, so no time passes.
        if (!ranking["Event"] && before && score.integer() > before.integer())
            practiceClock::passFor(ranking, ranking["EndTime"], hours);
        // Noted on every look, so that one gain moves the time only once: from 500 to 800 a day
        // passes, and at the next look 800 is compared with 800.
        ranking.set("SeenScore", score.integer());
    }
}

// Searches only what listOf still shows, so a ranking found here is up to date, and an activity
// that is over is not found.
Value activityOf(const Court& court, const Value& activityClass, const Value& fields) {
    return findRecord(listOf(court, activityClass), {{"ActivityId", fields["ActivityId"]}});
}

// Builds the rivals' rows anew each time from the shared list of names, so no scores of theirs are
// stored.
Value rivalsOf(const Court& court, const Value& ranking) {
    const Value rows = Value::table();
    std::int64_t score = ranking["TopScore"].integer();
    for (const Value& rival : court.state("Activities")["Rivals"].items()) {
        rows.push({{"NickName", rival}, {"Score", score}, {"SmallHeadId", 1}});
        // Each rival has nine tenths of the one before, rounded down: 1000, 900, 810, 729, 656.
        score = score * 9 / 10;
    }
    return rows;
}

// The power ranking has its own table. For the others the player's score is placed among the
// made-up rivals.
Value standings(const Court& court, const Value& ranking) {
    const Value now =
        ranking["ActivityType"] == powerRanking
            ? practiceScores::powerRanking(court)
            : practiceStandings::among(court, rivalsOf(court, ranking), scoreOf(court, ranking).integer());
    // The same name and face are repeated under the leader's fields, whatever the ranking.
    for (const Value& row : now["RankList"].items())
        row.merge({{"LeaderName", row["NickName"]}, {"LeaderSmallHeadId", row["SmallHeadId"]}});
    return now;
}

// Turns a stored activity into what the client is told. It works on a copy, so the removals and
// additions below leave the account's record alone.
Value recordOf(const Court& court, const Value& activity) {
    const Value record = activity.copy();
    if (record["ConfigData"]) return record;    // it has steps, and no ranks
    // These fields only steer the rules here and are not for the client.
    for (const char* rule : {"TopScore", "ScoreAt", "Event", "SeenScore"}) record.remove(rule);
    const Value now = standings(court, activity), rows = now["RankList"];
    // The rank ranges and their awards are kept once for all rankings, and claimRankAward reads
    // them from this record.
    record.merge(picked(court.state("Activities"), {"Range", "AwardList"}));
    record.merge(picked(now, {"Rank", "Score"}));
    record.set("TheFirst", Value::list({rows[1], rows[2], rows[3]}));
    return record;
}

const PracticeRule tellEntrances(10051, [](Court& court, const Value&) {
    const Value timeLimited = listOf(court, ACTIVITY_CLASS::TIME_LIMIT), ranked = listOf(court, ACTIVITY_CLASS::RANK);
    bool hasStep = false;
    // A time-limited activity has a status for each step, so one claimable step is enough. A
    // ranking has a single status.
    for (const Value& activity : timeLimited.items())
        hasStep = hasStep || containsId(activity["AchieveStatus"], claimable);
    const bool hasRankAward = positionOf(ranked, {{"AchieveStatus", claimable}}) > 0;
    // 2 if a rank award waits, 1 if there are only rankings to see, 0 if there are none.
    const int rankings = hasRankAward ? 2 : int(ranked.size() > 0);
    const Value reply = court.fixedReply(10051);
    reply.merge({{"ShowActivity", Value::list({timeLimited.size() > 0, hasStep})},
        {"ShowRankActivity", Value::list({rankings})}});
    reply.set("ReusableActivity", court.account()["ReusableActivity"]);
    // The client takes it that these events go on for as long as they are told.
    const Value jewellery = reply["QueenJewelryActivity"],
                summons = court.written(13904)["EmperorActivityData"]["TbFamousMinisterActivity"][1];
    if (dateToSec(jewellery["AwardEndTime"]) <= Court::now()) reply.remove("QueenJewelryActivity");
    if (dateToSec(summons["EndTime"]) <= Court::now()) reply.remove("FamousMinisterActivity");
    // The entrance stays only while its ranking is still among those listed.
    if (!findRecord(ranked, {{"ActivityId", reply["DrillRankActivity"][1]}})) reply.remove("DrillRankActivity");
    return reply;
});

// The awards of a time-limited activity come only with its detail.
const PracticeRule tellList(11801, [](Court& court, const Value& fields) -> Value {
    const bool isRanked = fields["ActivityClass"] == ACTIVITY_CLASS::RANK;
    // This has to come before listOf, which judges by the dates as passTime leaves them. Opening
    // the list is thus what brings a ranking nearer to its end.
    if (isRanked) passTime(court);
    const Value records = Value::table();
    for (const Value& activity : listOf(court, fields["ActivityClass"]).items()) {
        const Value record = recordOf(court, activity);
        if (!isRanked) record.remove("AwardList");
        records.push(record);
    }
    return {{isRanked ? "TbRankActivity" : "TbTimeLimitActivity", records}};
});

const PracticeRule claimRankAward(11802, [](Court& court, const Value& fields) -> Value {
    const Value ranking = activityOf(court, ACTIVITY_CLASS::RANK, fields);
    // The record with rank and ranges is built only for a claimable ranking, so a second claim
    // after the status is set finds nothing.
    const Value record = ranking["AchieveStatus"] == claimable ? recordOf(court, ranking) : Value();
    const int range = practiceStandings::rangeOf(record["Range"], record["Rank"]);
    // Range 0 means that no award belongs to the rank. It is refused before the status changes.
    if (range == 0) return Court::refusal("There is nothing to claim.");
    ranking.set("AchieveStatus", claimed);
    // If the naval event runs this same ranking, its own mark for a waiting rank award has to go
    // out as well.
    if (const Value naval = court.block("BattleshipActivity"); isSameId(naval["ActivityId"], ranking["ActivityId"]))
        naval.set("RankRedDot", Value::list({1, false}));
    // The title is found by class and type of activity, and titleOfFirst decides by the rank
    // whether it is given.
    const Value title = findRecord(
        court.tables()["TcTitle"], {{"ActivityClass", ACTIVITY_CLASS::RANK}, {"ActivityType", record["ActivityType"]}});
    return {{"Award", court.give(record["AwardList"][range])}, {"Rank", record["Rank"]},
        {"NewTitleId", practiceStandings::titleOfFirst(court, record["Rank"], title["TitleId"])}};
});

const PracticeRule claimStep(11803, [](Court& court, const Value& fields) -> Value {
    const Value activity = activityOf(court, ACTIVITY_CLASS::TIME_LIMIT, fields), step = fields["Index"];
    // Index comes from the client, so any step that is not claimable, be it claimed, unreached or
    // unknown, ends here.
    if (activity["AchieveStatus"][step] != claimable) return Court::refusal("There is nothing to claim.");
    // Set in the activity's own list, which the reply then tells in its new state.
    activity["AchieveStatus"].set(step, claimed);
    return {{"Award", court.give(activity["AwardList"][step])}, {"AchieveStatus", activity["AchieveStatus"]}};
});

const PracticeRule claimAllSteps(11813, [](Court& court, const Value& fields) -> Value {
    const Value activity = activityOf(court, ACTIVITY_CLASS::TIME_LIMIT, fields), awards = Value::table();
    const Value statuses = activity["AchieveStatus"];
    // Steps count from 1, and each status belongs to the award list of the same number.
    for (int step = 1; step <= statuses.size(); ++step)
        if (statuses[step] == claimable) {
            statuses.set(step, claimed);
            for (const Value& award : activity["AwardList"][step].items()) awards.push(award);
        }
    if (awards.size() == 0) return Court::refusal("There is nothing to claim.");
    // The awards of all steps are summed first, so that they are given in one go.
    return {{"Award", court.give(summedAwards(awards))}, {"AchieveStatus", statuses}};
});

const PracticeRule tellStandings(11804, [](Court& court, const Value& fields) {
    return standings(court, activityOf(court, ACTIVITY_CLASS::RANK, fields));
});

const PracticeRule tellDetail(11805, [](Court& court, const Value& fields) -> Value {
    // The class comes from the client here, so this one rule serves both kinds. recordOf tells
    // steps and ranks apart.
    const Value activity = activityOf(court, fields["ActivityClass"], fields);
    return activity ? Value{{"Data", recordOf(court, activity)}} : Court::refusal("There is no such event.");
});

// Raises one of a minister's attributes, from this source, and its aptitude. The result is a reply.
Value raise(
    const Court& court, const Value& ministerId, int type, Key source, std::int64_t gain, std::int64_t aptitude) {
    const Value minister = practiceMinisters::find(court, ministerId);
    if (!minister) return Court::refusal("You have no such minister.");
    // The gain counts for the minister ranking as well, under this minister's id, so books and
    // fruits both score there.
    practiceScores::addToRanking(court, ministerRanking, gain, ministerId);
    // The changes are passed as a function, so that develop itself decides when they are made.
    return practiceMinisters::develop(court, minister, [&] {
        minister["Attribute"][type].add(source, gain);
        minister["Aptitude"][type].add("Base", aptitude);
    });
}

const PracticeRule giveBooks(11006, [](Court& court, const Value& fields) -> Value {
    constexpr int perBook = 500, bookTask = 2;
    // Asked before anything is taken, so the player keeps his books if the answer is this code.
    if (practiceMinisters::isAskedBack(court, fields)) return {{"ParagonErrorCode", 2}};
    const std::int64_t count = fields["Num"].integer();
    const auto left = court.take(ITEMTYPE::TREASURE_ITEM, fields["TreasureId"], count);
    if (!left) return Court::refusal("There are not enough books.");
    practiceMinisters::countForShowdown(court, fields, bookTask, count);
    practiceScores::count(court, practiceScores::booksGiven, count);
    const Value book = findRecord(court.tables()["TcItemTreasure"], {{"ItemId", fields["TreasureId"]}});
    // The book's AddType chooses the attribute, held between 1 and 4. Three books add 1500 to it
    // and nothing to the aptitude.
    const Value reply =
        raise(court, fields["MinisterId"], book["AddType"].within(1, 4), "Treasure", count * perBook, 0);
    reply.set("RemainItemCount", *left);
    return reply;
});

const PracticeRule giveFruits(11008, [](Court& court, const Value& fields) -> Value {
    constexpr int perFruit = 120, fruitTask = 1;
    if (practiceMinisters::isAskedBack(court, fields)) return {{"ParagonErrorCode", 2}};
    const std::int64_t count = fields["UseNum"].integer();
    const auto left = court.take(ITEMTYPE::SPECIAL_ITEM, fields["FruitType"], count);
    if (!left) return Court::refusal("There are not enough fruits.");
    practiceMinisters::countForShowdown(court, fields, fruitTask, count);
    // Fruits count twice: here for the cross ranking, and in raise for the minister ranking.
    practiceScores::addToCrossRank(court, crossRankType::fruit, count * perFruit);
    // Fruits always go to attribute 1 and raise its aptitude by one each: two fruits give 240 and
    // 2.
    const Value reply = raise(court, fields["MinisterId"], 1, "Fruit", count * perFruit, count);
    reply.set("RemainCount", *left);
    return reply;
});

const PracticeRule giveGifts(13102, [](Court& court, const Value& fields) -> Value {
    constexpr int perGift = 10, hairpin = 21, politics = 3;
    const std::int64_t count = fields["ItemNum"].integer(), gain = count * perGift;
    if (!court.take(ITEMTYPE::PRINCESS_ITEM, fields["ItemId"], count))
        return Court::refusal("There are not enough gifts.");
    // Counted before the kinds of gift part ways, so hairpins are included.
    practiceScores::count(court, practiceScores::giftsGiven, count);
    const Value consort = findRecord(court.block("TbConcubine"), {{"CfgId", fields["CfgId"]}});
    // Hairpins raise politics and TitleExp instead of fondness, and leave before the consort
    // ranking is scored. Two of them give 100 and 400.
    if (fields["ItemId"] == hairpin) {
        consort["Attribute"].add(politics, 50 * count);
        consort.add("TitleExp", 200 * count);
        return picked(consort, {"Attribute", "TitleExp"});
    }
    // Other gifts are worth 10 each, both in the ranking and in fondness, so three give 30 to
    // either.
    practiceScores::addToRanking(court, consortRanking, gain, fields["CfgId"]);
    return practiceConsorts::growFonder(consort, gain);
});
}
