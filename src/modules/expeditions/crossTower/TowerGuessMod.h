// The tower's daily guess: one question for each day of the event, which is its round.
#pragma once
#include "modules/timed/DailySubject.h"
#include "modules/timed/KeptForEvent.h"

class TowerGuessMod : public DailySubject {
public:
    TowerGuessMod();

    Value getCrossTowerGuessData() const { return kept->data; }             // {QuestionList, GuessList, GuessCountList}
    Value getCrossTowerCurrentQuestionList(const Value& day = {}) const;    // the question of that day, or of today
    Value getCrossTowerGuessList(const Value& day) const;                   // the player's guess
    // Whether the award for a right guess of that day waits. Without a day: whether any guess, right or wrong, has had none.
    bool getGuessIsGetAwardStatus(const Value& day = {}) const;
    static Value getGuessTaskType(const Value& questionId, const Value& day);    // {its row, the row of its kind}

    static std::int64_t secondsToGuess();    // today; below 0 once it is too late
    static bool checkCrossTowerGuessIsOvered() { return secondsToGuess() < 0; }

    void enterCrossTowerGuessViewPort(Reply done = {});
    void selectCrossTowerGuessChoice(const Value& choice, Reply done = {});
    void getCrossTowerGuessAward(const Value& roundId, Reply done = {});

private:
    struct Guesses {
        Value data = Value::table();
    };
    void init() override { kept.clear(); }

    KeptForEvent<Guesses> kept{*this};
};

inline TowerGuessMod& towerGuessMod() { return module<TowerGuessMod>(); }
