// The season's awards. Each event has its own claims; a ranking stands as far as its score, all others equally far.
#include "enum/ACTIVITY_TYPE.h"
#include "enum/ITEMTYPE.h"
#include "modules/timed/passCard.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/marks.h"
#include "practice/standings.h"
#include "value/lists.h"

#include <algorithm>

namespace {
// The list is made on the first request for an event. Callers push straight into it, and that is
// all it takes to keep a claim.
Value claimsOf(const Court& court, const Value& fields) {
    return court.state("Season").make("Claims").make(fields["ActivityId"].text());
}

Value stageOf(const Court& court, const Value& fields) {
    const Value stage = court.fixedReply(19771);
    const Value ranking = findRecord(court.block("ShowCrossActivity"), {{"ActivityId", fields["ActivityId"]}});
    if (ranking) stage.set("ProgressValue", ranking["Score"].integer());
    return stage;
}

const PracticeRule tellMilestones(19771, [](Court& court, const Value& fields) -> Value {
    const Value reply = stageOf(court, fields), claims = claimsOf(court, fields);
    // The points are not stored but summed from the claims each time. A claim is the number of its
    // row, and the third value of SeasonScore is the amount: claimed rows worth 10 and 30 make 40.
    std::int64_t points = 0;
    for (const Value& milestone : claims.items())
        points += court.tables()["TcCrossSeasonSecondStage"][milestone]["SeasonScore"][3].integer();
    reply.merge({{"SecondAwardStatus", claims.copy()}, {"SeasonScore", points}});
    return reply;
});

const PracticeRule claimMilestones(19772, [](Court& court, const Value& fields) -> Value {
    const Value stage = stageOf(court, fields), rows = court.tables()["TcCrossSeasonSecondStage"];
    const Value claims = claimsOf(court, fields);
    Value awards = Value::table();
    for (int at = 1; at <= lastReached(rows, "ProgressValue", stage["ProgressValue"]); at++) {
        // Either all that are open or just the one asked for. With four reached and 1 and 2
        // claimed, IsGetAll yields 3 and 4, while TaskId 2 yields nothing and is refused below.
        if (containsId(claims, at) || (fields["IsGetAll"] != 1 && fields["TaskId"] != at)) continue;
        // Noted at once, so that the same milestone can't be claimed again.
        claims.push(at);
        // A milestone pays from two places: score and dan experience from the table, the rest from
        // the event's own configuration.
        awards = joined({awards, Value::list({rows[at]["SeasonScore"], rows[at]["DanExp"]}),
            stage["SecondStageAwardCfg"][at]["AwardList"]});
    }
    if (awards.size() == 0) return Court::refusal("There is nothing to claim.");
    return {{"AwardList", court.give(summedAwards(awards))}, {"SecondAwardStatus", claims.copy()}};
});

Value standing(const Court& court) { return court.state("Season")["ConstantRole"]; }

// A dan is left with the experience that the next one asks for.
void promote(const Court& court) {
    // Several dans may be gained in one go. With 250 points in dan 2, where dan 3 asks for 100 and
    // dan 4 for 120, he ends in dan 4 with 30 left. The loop also stops at the last dan, as there
    // is no next row.
    const Value role = court.block("SeasonRole"), dans = court.tables()["TcCrossSeasonDan"];
    while (const Value next = dans[role["Dan"].integer() + 1]) {
        if (role["DanExp"].integer() < next["DanExp"].integer()) return;
        role.add("DanExp", -next["DanExp"].integer());
        role.add("Dan", 1);
    }
}

// The promotion and the marks come first, so that the reply already shows what they changed.
const PracticeRule enterSeason(19701, [](Court& court, const Value& fields) {
    promote(court);
    practiceMarks::lookAnew(court);
    const Value reply = fixedReplies::booked(court, 19701, fields);
    reply.merge(court.block("SeasonRole").copy());
    // The reply took its copy above, so it still tells of the previous visit, while the block now
    // remembers this one for the next.
    court.block("SeasonRole").make("LastEnter").merge({{"LastDan", reply["Dan"]}, {"FirstEnter", 0}});
    reply.make("ConstantRole").merge(standing(court).copy());
    return reply;
});

const PracticeRule tellGroup(19707, [](Court& court, const Value&) {
    const Value reply = court.fixedReply(19707), own = court.block("TbRole")["NickName"];
    // Players are told apart by nickname: the player's own dan comes from his role, that of others
    // from the state of the season.
    for (const Value& row : reply["GroupRankList"].items())
        row.merge({{"Rid", row["RoleGuid"]},
            {"Dan", row["NickName"] == own ? court.block("SeasonRole")["Dan"]
                                           : court.state("Season")["Dans"][row["NickName"]]}});
    return reply;
});

const PracticeRule claimDan(19704, [](Court& court, const Value& fields) -> Value {
    const Value role = court.block("SeasonRole"), dan = fields["DanId"],
                promised = findRecord(court.written(19706)["DanAwardCfg"], {{"DanId", dan}})["AwardList"];
    // Refused if the dan has no award, is not reached yet or has been claimed before.
    if (!promised || role["Dan"].integer() < dan.integer() || containsId(role["UpgradeAwardStatus"], dan))
        return Court::refusal("There is nothing to claim.");
    role["UpgradeAwardStatus"].push(dan);
    return {{"AwardList", court.give(promised)}, {"UpgradeAwardStatus", role["UpgradeAwardStatus"].copy()}};
});

// Whoever has done well in his group also rises, and the best of all earns a title.
const PracticeRule claimPlace(19703, [](Court& court, const Value& fields) {
    constexpr int ofSeason = 1;
    const Value reply = fixedReplies::booked(court, 19703, fields), role = court.block("SeasonRole"),
                stage = court.written(19771)["StageAwardCfg"];
    // A booking that failed is passed on as it is, without a title or a rise.
    if (reply["Stat"].integer() != 0) return reply;
    if (fields["RankType"] == ofSeason) {
        const Value title = findRecord(court.tables()["TcTitle"], {{"ActivityType", ACTIVITY_TYPE::SEASON_ACTIVITY}});
        if (const Value earned = practiceStandings::titleOfFirst(court, role["SeasonRank"], title["TitleId"])) {
            const Value award = Value::list({ITEMTYPE::TITLE, earned, 1});
            // The title is added to what the booking already lists, which must not be replaced.
            reply.set("AwardList", joined({reply["AwardList"], Value::list({award})}));
        }
        return reply;
    }
    // The range into which his place falls is also the index of the dans he rises by.
    const int range = practiceStandings::rangeOf(stage["RangeList"], role["GroupRank"]);
    const std::int64_t risen = role["Dan"].integer() + stage["UpgradeList"][range].integer();
    // Never beyond the last dan: in a table of 30, a rise of 3 from dan 29 ends at 30.
    role.set("Dan", std::min<std::int64_t>(risen, court.tables()["TcCrossSeasonDan"].length()));
    return reply;
});

// Those of the season ask for its points, those of events for what the player has in the one that is running.
Value challenges(const Court& court) {
    const Value all = court.block("SeasonChallenges"), contest = court.block("ShowCrossActivity")[1];
    for (const auto& [kind, points] :
        {std::pair("OfSeason", court.block("SeasonRole")["SeasonScore"]), {"OfEvents", contest["Score"]}})
        for (const Value& challenge : all[kind].items()) {
            challenge.set("AchieveData", points);
            // Only 0 turns into 1, so a claimed challenge, which has 2, does not open again
            // however high the points are.
            if (challenge["AwardStatus"] == 0 && points.integer() >= challenge["ProgressValue"].integer())
                challenge.set("AwardStatus", 1);
        }
    // The rows must be the stored ones, not copies, since claimChallenge marks the one it finds
    // here and writes nothing back.
    return joined({all["OfSeason"], all["OfEvents"]});
}

const PracticeRule tellChallenges(19730, [](Court& court, const Value& fields) {
    // Called for what it does to the stored challenges; the list it returns is not needed.
    challenges(court);
    return fixedReplies::booked(court, 19730, fields);
});

const PracticeRule claimChallenge(19731, [](Court& court, const Value& fields) -> Value {
    // The states are brought up to date first, so a challenge can be claimed even if the player
    // has not asked for the list since he reached it.
    const Value challenge = findRecord(challenges(court), {{"ChallengeId", fields["ChallengeId"]}});
    if (challenge["AwardStatus"] != 1) return Court::refusal("There is nothing to claim.");
    challenge.set("AwardStatus", 2);
    return {{"AwardList", court.give(challenge["AwardList"])}};
});

const PracticeRule tellConstantAwards(19760, [](Court& court, const Value&) -> Value {
    return {{"ConstantRole", standing(court).copy()}};
});

const PracticeRule claimConstantAward(19761, [](Court& court, const Value&) -> Value {
    const Value held = standing(court), tables = court.tables();
    // One award in all: an entry for any big dan bars every further claim.
    if (held["ConstantAwardStat"].size() > 0) return Court::refusal("You have this reward already.");
    const Value bigDan = findRecord(tables["TcCrossSeasonDan"], {{"DanId", held["SettleSeasonDan"]}})["VastDan"];
    const Value seasons = held["ConstantDanDict"][bigDan];
    held.make("ConstantAwardStat").set(bigDan, seasons);
    // The number kept for this big dan picks the row among those of the same VastDan: 2 gives the
    // second.
    const Value row = filtered(tables["TcCrossSeasonConstantAward"], {{"VastDan", bigDan}})[seasons];
    // Copied after the claim was noted, so that the reply shows it as taken.
    return {{"AwardList", court.give(row["AwardList"])}, {"ConstantRole", held.copy()}};
});
}
