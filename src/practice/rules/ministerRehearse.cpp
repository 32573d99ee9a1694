// The platforms of the rehearsal follow one another in a fixed round; on the advanced level they are half as wide.
#include "modules/expeditions/ministerRehearse/Gap.h"
#include "modules/expeditions/ministerRehearse/RehearseClimbMod.h"
#include "modules/timed/phases.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/standings.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// Runs a climb over platforms on two levels, whose progress stands side by side in one role
// record. replay spends Stamina and puts the player on step 0 with two lives. setLadder then takes
// a ladder for the next gap: one that fits leads through advance to the next step, one that
// doesn't costs a life, and the last life ends the run. Tricks give a step or a life, and the two
// claims pay for steps reached and for activity gathered.
constexpr int lives = 2, pointsForStep = 10, pointsForAward = 30;

Value own(const Court& court) { return court.block("RehearseRole"); }

// The fields of the run on the level that a request names.
struct Run {
    // All but table are keys in the role record, and table is the key of the level's awards.
    // Through them the functions below serve both levels with the same code.
    const char *score, *hp, *steps, *next, *mostSteps, *claimed, *table;
    int narrowing;
};
// LevelType 2 is the advanced level; anything else, even a missing field, is the normal one. The
// runs are static, so the reference outlives the call.
const Run& runOf(const Value& fields) {
    static constexpr Run normal{.score = "CurScore",
        .hp = "CurHp",
        .steps = "CurStepCount",
        .next = "NextStep",
        .mostSteps = "TodayMaxStepCount",
        .claimed = "ProcessAwardStat",
        .table = "TcCrossRehearseProcessAward",
        .narrowing = 1},
        advanced{.score = "AdvancedScore",
            .hp = "AdvancedHp",
            .steps = "AdvancedStepCount",
            .next = "AdvancedNextStep",
            .mostSteps = "AdvancedMaxStepCount",
            .claimed = "AdvancedProcessAwardStat",
            .table = "TcCrossRehearseAdvancedProcessAward",
            .narrowing = 2};
    return fields["LevelType"] == 2 ? advanced : normal;
}

void standOn(const Court& court, const Run& run, std::int64_t step) {
    // In a round of 8, step 0 is followed by entry 1, step 7 by entry 8 and step 8 by entry 1
    // again.
    const Value role = own(court), round = court.state("RehearsePlatforms"), next = round[step % round.size() + 1];
    // The score follows from the step, so step 7 is always 70 points. The most steps never fall,
    // which keeps the claims of claimSteps open after a new start. Half a width is rounded down:
    // 45 becomes 22.
    role.merge({{run.steps, step}, {run.score, step * pointsForStep},
        {run.mostSteps, std::max(step, role[run.mostSteps].integer())},
        {run.next, {{"Distance", next[1]}, {"Width", next[2].integer() / run.narrowing}}}});
}

Value advance(const Court& court, const Run& run, const Value& reply) {
    const Value role = own(court), best = court.block("RehearseBest");
    standOn(court, run, role[run.steps].integer() + 1);
    // Grows with every step on either level and isn't reset by replay; claimStage pays by it.
    role.add("ActiveValue", pointsForStep);
    role.set("IsPlaying", true);
    // The best is shared by both levels. Scores go up by 10, so every third step past the best
    // pays: after 50 the award comes at 60, then at 90. Climbing again to an old best pays
    // nothing.
    if (const std::int64_t score = role[run.score].integer(); score > best["Score"].integer()) {
        best.set("Score", score);
        if (score % pointsForAward == 0)
            reply.set("ScoreUpgrade", {{"AwardList", court.give(court.state("RehearseBestAward"))}});
    }
    reply.set("RoleCfg", role);
    return reply;
}

// advance has already raised Score during the run, so a finished run couldn't exceed it.
// OfLastRuns changes at the end of a run and still holds the earlier best.
void compareWithLastRuns(const Court& court, std::int64_t score, const Value& reply) {
    const Value best = court.block("RehearseBest");
    const std::int64_t before = best["OfLastRuns"].integer();
    if (score <= before) return;
    best.set("OfLastRuns", score);
    // The first run is stored, but there is no history to tell of.
    if (before > 0)
        reply.set("ExceedHistory",
            {{"PreviousScore", before}, {"RoleHistoryRank", practiceStandings::tell(court, "bestRehearsal")["Rank"]}});
}

const PracticeRule setLadder(17005, [](Court& court, const Value& fields) -> Value {
    const Run& run = runOf(fields);
    const Value role = own(court), next = role[run.next];
    if (role[run.hp].integer() <= 0) return {{"Stat", 104}, {"Info", "This run is over."}};
    // A request sent twice or for another step changes nothing; the client is told to refresh.
    if (fields["StepCount"] != role[run.steps])
        return {{"Stat", 100}, {"Refresh", 1}, {"Info", "You stand elsewhere."}};
    if (ministerRehearse::Gap(next).isBridgedBy(fields["LadderLength"])) return advance(court, run, Value::table());
    // The step stays as it is, so with a life left the player tries the same gap again.
    const bool goesOn = role.add(run.hp, -1).integer() > 0;
    role.set("IsPlaying", goesOn);
    const Value reply = {{"RoleCfg", role}};
    if (!goesOn) compareWithLastRuns(court, role[run.score].integer(), reply);
    return reply;
});

void bookGains(const Value& role) {
    const auto now = RehearseClimbMod::regained(role);
    if (!now) return;
    // The count and its time go together. With the old time left in place, the same gain would be
    // booked again.
    role["VitData"].set("Remaining", now->remaining);
    role.set("LastRecoverVitTime", secToDate(now->lastGain));
}

const PracticeRule buyVitality(17004, [](Court& court, const Value& fields) {
    // What came back by itself is booked first, so the purchase starts from the current count.
    bookGains(own(court));
    return fixedReplies::booked(court, 17004, fields);
});

bool spendVitality(const Value& role) {
    const Value vitality = role["VitData"];
    bookGains(role);
    if (vitality["Remaining"].integer() < 1) return false;
    // Nothing is regained while the Stamina is full, so the clock starts when it first drops. With
    // less than the maximum the time stays, and the wait already begun isn't lost.
    if (vitality["Remaining"].integer() >= RehearseClimbMod::getMinisterRehearsePowerMax())
        role.set("LastRecoverVitTime", secToDate(Court::now()));
    vitality.add("Remaining", -1);
    return true;
}

bool isOpen(const Value& event) {
    return dateToSec(event["EndTime"]) > Court::now() && dailyPhase(event["OpenTime"], Edges::both).part == Daily::open;
}

const PracticeRule replay(17007, [](Court& court, const Value& fields) -> Value {
    const Value role = own(court);
    // Checked before the Stamina is spent, so a closed stage costs nothing.
    if (!isOpen(court.block("CrossRehearseActivity"))) return Court::refusal("The stage is closed at this hour.");
    if (!spendVitality(role)) return Court::refusal("You don't have enough Stamina.");
    // Lives are set for the named level alone, while the count of tricks is shared by both and
    // begins anew.
    role.merge({{"IsPlaying", true}, {runOf(fields).hp, lives}, {"CheatStat", Value::table()}});
    standOn(court, runOf(fields), 0);
    return {{"RoleCfg", role}};
});

const PracticeRule useTrick(17006, [](Court& court, const Value& fields) -> Value {
    constexpr int leap = 2;
    const Value role = own(court), number = fields["ItemId"], reply = fixedReplies::booked(court, 17006, fields);
    if (reply["Stat"].integer() != 0) return reply;
    role.make("CheatStat").add(number.text(), 1);
    // Item 2 moves on a step without a ladder, with the same points and awards as a fitting one.
    // Other items add a life.
    if (number == leap) return advance(court, runOf(fields), reply);
    role.add(runOf(fields).hp, 1);
    reply.set("RoleCfg", role);
    return reply;
});

const PracticeRule claimSteps(17009, [](Court& court, const Value& fields) -> Value {
    const Run& run = runOf(fields);
    const Value role = own(court), index = fields["ProcessId"], row = court.tables()[run.table][index];
    // Measured by the most steps, not the current ones, so a failed run doesn't take a reached
    // award away.
    if (!row || containsId(role[run.claimed], index) || role[run.mostSteps].integer() < row["ProcessValue"].integer())
        return Court::refusal("There is nothing to claim.");
    role.make(run.claimed).push(index);
    return {{"RoleCfg", role}, {"AwardList", court.give(row["AwardList"])}};
});

const PracticeRule claimStage(17008, [](Court& court, const Value& fields) -> Value {
    const Value role = own(court), stage = fields["StageId"], reply = Value::table();
    const Value row = findRecord(court.tables()["TcCrossRehearseActive"], {{"StageId", stage}});
    const auto claim = [&](const char* claimed, const std::string& track) {
        // The two tracks keep separate lists of claims. A stage whose free award was taken can
        // still pay the special one once that is unlocked.
        if (!row || role["ActiveValue"].integer() < row["ActivityScore"].integer() || containsId(role[claimed], stage))
            return;
        role.make(claimed).push(stage);
        reply.merge({{track + "List", court.give(row[track])}, {claimed, role[claimed]}});
    };
    claim("ActiveFreeAwardStat", "FreeAward");
    if (role["SpecialAwardLock"] == 1) claim("ActiveSpecialAwardStat", "SpecialAward");
    // One track is enough for success; the refusal comes when neither had anything to give.
    return reply.size() > 0 ? reply : Court::refusal("There is nothing to claim.");
});
}
