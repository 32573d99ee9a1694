// A match-three game as it is played: each move shows at once, and the next is taken when the server has confirmed it.
// Whatever goes wrong with a move, the board ends as the server's, or there is none until the game is opened again.
#pragma once
#include "modules/games/crossMatchThree/MatchThreeGameMod.h"

class MatchThreePlayMod : public EventSubject<crossMatchThreeMod> {
public:
    bool takesMoves() const;
    matchThree::Outcome lastOutcome() const { return state->last; }

    // Each calls `ended` once it is over, in whatever way.
    void open(const Value& level, Callback<> ended = {});
    // False, and nothing is sent or called, if the swap does not stand.
    bool swap(matchThree::Coord from, matchThree::Coord to, Callback<> ended = {});
    enum class Tool { shuffle = 1, hammer, sweep };    // the cheat items in their order; a sweep takes a whole type
    void use(Tool tool, matchThree::Coord at, Callback<> ended = {});

    void settle(Reply settled = {});
    void leave();    // the game stays open on the server; the answer to a move under way no longer touches the board

private:
    // A move between its request and its check.
    struct Turn {
        matchThree::Game before;
        Value level;
        Callback<> ended;
        bool hasFailed = false, isRefused = false;
    };
    struct State {
        std::optional<Turn> turn;
        matchThree::Outcome last;
    };

    void init() override { state.clear(); }
    void begin(Callback<> ended);
    void fail(const Value& refusal);
    void conclude();

    KeptForEvent<State> state{*this};
    Listener onAnswer{[this](Value) { conclude(); }};
};

inline MatchThreePlayMod& matchThreePlayMod() { return module<MatchThreePlayMod>(); }
