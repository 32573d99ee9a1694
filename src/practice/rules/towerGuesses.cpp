// The tower asks a question each day. The next day tells the answer, the last one the event's end, and whoever has guessed
// it claims an award.
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/TowerGuessMod.h"
#include "practice/PracticeRule.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
Value guesses(const Court& court) { return court.block("CrossTowerGuesses"); }
// There is at most one for a day, since a second guess is refused.
Value guessOf(const Court& court, const Value& day) { return findRecord(guesses(court), {{"RoundId", day}}); }
Value questions(const Court& court) { return court.state("TowerQuestions"); }

std::int64_t today(const Court& court) { return CrossTowerMod::dayOf(court.block("CrossTowerActivity"), Court::now()); }

bool hasEnded(const Court& court) { return Court::now() >= dateToSec(court.block("CrossTowerActivity")["EndTime"]); }
// On day 3 the answers of days 1 and 2 are out; that of day 3 follows on day 4 or once the event
// has ended.
bool isAnswered(const Court& court, const Value& day) { return day.integer() < today(court) || hasEnded(court); }

bool takesGuesses(const Court& court) { return !hasEnded(court) && !TowerGuessMod::checkCrossTowerGuessIsOvered(); }

const PracticeRule tell(20831, [](Court& court, const Value&) -> Value {
    // A copy, because answers are blotted out below while claim still needs the stored ones.
    const Value asked = questions(court).copy();
    // Questions of days to come are not shown at all.
    asked.removeIf([&](const Value& question) { return question["RoundId"].integer() > today(court); });
    // A result of 0 stands for an answer that is not out yet.
    for (const Value& question : asked.items())
        if (!isAnswered(court, question["RoundId"])) question.set("QuestionResult", 0);
    return {{"QuestionList", asked}, {"GuessList", guesses(court)}};
});

const PracticeRule guess(20832, [](Court& court, const Value& fields) -> Value {
    const std::int64_t day = today(court);
    if (!takesGuesses(court) || !findRecord(questions(court), {{"RoundId", day}}))
        return Court::refusal("There is no question now.");
    // The day comes from the clock and not from the request, so past days cannot be guessed
    // afterwards.
    if (guessOf(court, day)) return Court::refusal("You have made your guess.");
    const Value made = {{"RoundId", day}, {"GuessChoice", fields["GuessChoice"]}, {"IsGetGuessAward", 0}};
    guesses(court).push(made);
    // The role keeps the latest guess besides the list of them all.
    court.block("CrossTowerRole").set("GuessRole", made);
    return {{"GuessRole", made}};
});

const PracticeRule claim(20833, [](Court& court, const Value& fields) -> Value {
    const Value day = fields["RoundId"], made = guessOf(court, day);
    // Without a guess, or before the answer is out, the comparison is not reached.
    const bool isRight = made && isAnswered(court, day) &&
                         made["GuessChoice"] == findRecord(questions(court), {{"RoundId", day}})["QuestionResult"];
    if (!isRight || made["IsGetGuessAward"] != 0) return Court::refusal("There is nothing to claim.");
    // Marks the guess as paid, so a second claim for that day is refused.
    made.set("IsGetGuessAward", 1);
    return {{"GuessRole", made}, {"AwardList", court.give(Value::parse("[[203, 0, 30]]"))}};
});
}
