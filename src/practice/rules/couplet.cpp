// A round of the couplet quiz opens with the start of the program and every six hours after it. The rounds of a day have
// couplets of their own.
#include "practice/PracticeRule.h"
#include "practice/records.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// A quiz that runs on the clock: the number of the round is worked out from the time since the
// first opening, and from it the round's questions and solutions. The player's progress is reached
// through playerOf, which starts it anew when the round has changed. Answers are gathered piece by
// piece; submit compares them with the solution and moves to the next couplet or, after the last,
// stores the time by which solvers ranks him.
constexpr std::int64_t roundLength = 6 * 3600;

std::int64_t firstOpening(const Court& court) { return dateToSec(court.state("Couplet")["FirstOpening"].text()); }
// Whole rounds that have passed, counted from 1: 25'200 s after the first opening, 25'200 / 21'600
// gives 1 and so round 2, which opened at 21'600.
std::int64_t roundId(const Court& court) { return (Court::now() - firstOpening(court)) / roundLength + 1; }
std::int64_t opening(const Court& court) { return firstOpening(court) + (roundId(court) - 1) * roundLength; }

// The round's part of a list that has something for each couplet.
Value ofRound(const Court& court, const Value& all) {
    constexpr int couplets = 3;
    // In a list of 12, round 2 starts at 3 % 12 + 1 = 4 and round 5 at 1 again. Questions and
    // solutions both go through here, which keeps them in step.
    return practiceRecords::part(all, int((roundId(court) - 1) * couplets % all.size()) + 1, couplets);
}
Value solutions(const Court& court) { return ofRound(court, court.state("Couplet")["Solutions"]); }

Value playerOf(const Court& court) {
    const Value quiz = court.state("Couplet");
    // The whole player record is replaced, so the time and rank of the last round go with its
    // answers.
    if (quiz["RoundId"] != roundId(court))
        quiz.merge({{"RoundId", roundId(court)}, {"Player", {{"QuestionIndex", 1}, {"AnswerData", Value::table()}}}});
    return quiz["Player"];
}

// Who has solved the round by now, the fastest first.
Value solvers(const Court& court) {
    const std::int64_t passed = Court::now() - opening(court);
    // A solver from the fixed reply appears once his time has passed: with a UseTime of 90, from
    // 90 s after the opening.
    const Value player = playerOf(court), rows = filter(court.fixedReply(16305)["RankList"],
                                              [&](const Value&row) { return row["UseTime"].integer() <= passed; });
    if (player["UseTime"]) {
        const Value own = picked(court.block("TbRole"), {"RoleGuid", "NickName", "SmallHeadId", "RoleLv", "ClothesId"});
        own.merge({{"UseTime", player["UseTime"]}, {"AllianceName", court.block("TbAlliance")["Name"]}});
        rows.push(own);
    }
    sortBy(rows, [](const Value& row) { return row["UseTime"].integer(); });
    return rows;
}

// Everybody hears who has solved the round, and who was the first.
void tellFinisher(const Court& court, const Value& rank) {
    constexpr int finisher = 1501;
    const Value told = picked(solvers(court)[rank], {"NickName", "UseTime", "ClothesId"});
    told.set("Rank", rank);
    court.push(finisher, told);
}

const PracticeRule tellSolvers(16305, [](Court& court, const Value&) -> Value {
    return {{"RankList", solvers(court)}};
});

const PracticeRule enter(16301, [](Court& court, const Value&) {
    const Value reply = court.fixedReply(16301), questions = Value::table();
    for (const Value& row : ofRound(court, court.tables()["TcCouplet"]).items()) questions.push(row["CoupletId"]);
    reply.merge(picked(playerOf(court), {"RoleRank", "UseTime"}));
    if (const Value first = solvers(court)[1]) reply.set("FirstRoleInfo", first);
    reply.merge({{"RoleRecord", playerOf(court)}, {"ShowRoundId", roundId(court)},
        {"CurRoundInfo",
            {{"RoundId", roundId(court)}, {"CoupletQuestionList", questions}, {"CoupletAnswerRandom", solutions(court)},
                {"OpenTime", secToDate(opening(court))}, {"CloseTime", secToDate(opening(court) + roundLength)}}}});
    return reply;
});

const PracticeRule place(16302, [](Court& court, const Value& fields) {
    playerOf(court)["AnswerData"].push(fields["Answer"]);
    return playerOf(court);
});

const PracticeRule reset(16303, [](Court& court, const Value&) {
    playerOf(court)["AnswerData"].clear();
    return playerOf(court);
});

const PracticeRule submit(16304, [](Court& court, const Value&) {
    const Value player = playerOf(court), question = player["QuestionIndex"];
    const Value rows = court.tables()["TcCoupletAward"];
    // Has to come before the answer is cleared. That happens after a wrong one too, so the same
    // couplet starts empty again.
    const bool isCorrect = player["AnswerData"].sameContent(solutions(court)[question]);
    Value awards;
    player["AnswerData"].clear();
    if (isCorrect && question == solutions(court).size()) {
        // UseTime has to be set before solvers is asked for the rank, as without it the player is
        // not in the list.
        player.merge({{"QuestionIndex", -1}, {"UseTime", Court::now() - opening(court)}});
        const Value rank = positionOf(solvers(court), {{"RoleGuid", court.block("TbRole")["RoleGuid"]}});
        player.set("RoleRank", rank);
        tellFinisher(court, rank);
        player.make("RoundFinishTimeList").set(std::to_string(roundId(court)), secToDate(Court::now()));
        // The first solver gets the first row of type 2, later ones the second.
        awards = court.give(filtered(rows, {{"AwardType", 2}})[player["RoleRank"] == 1 ? 1 : 2]["AwardList"]);
    } else if (isCorrect) {
        player.add("QuestionIndex", 1);
        awards = court.give(rows[question]["AwardList"]);
    }
    // A copy, so that IsCorrect and the awards go into the reply and not into the stored player.
    const Value reply = player.copy();
    reply.merge({{"IsCorrect", isCorrect}, {"AwardList", awards}});
    return reply;
});
}
