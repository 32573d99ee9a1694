// The current match-three game: its values, its pieces, its requests, and the check of a move against the server's.
#pragma once
#include "modules/games/crossMatchThree/CrossMatchThreeMod.h"
#include "modules/games/crossMatchThree/Game.h"
#include "modules/timed/EventSubject.h"
#include "modules/timed/KeptForEvent.h"

class MatchThreeGameMod : public EventSubject<crossMatchThreeMod> {
public:
    // Raised when the answer to a swap comes after the swap was played out here: with `flashData` it is to be checked,
    // with `resetGame` to be taken back.
    static constexpr const char* answerEvent = "cross_match_three_second_dialog_mask_layer";
    enum class RequestCode { unknown, mapError, scoreStepError };    // why a game is asked for

    Value getGameData() const { return state->values; }
    void setGameData(const Value& changes);    // an empty record begins afresh
    Value getChooseLv() const { return state->level; }
    void clearChooseLv() { state->level = {}; }
    Value getCheckData() const { return state->checkData; }

    // The pieces with the generator, and the counts of the game values. None before a game was dealt.
    std::optional<matchThree::Game> game() const;
    void setGame(const matchThree::Game& played);
    void clearBoard() { state->board.reset(); }
    Value calChessMapData() const { return state->board ? state->board->chart() : Value(); }
    matchThree::Rules rules() const;

    // `failListener` gets the refusal, or none if no answer came or nothing was sent.
    struct Opening {
        Value level;
        Reply listener = {}, failListener = {};
        RequestCode scene = RequestCode::unknown;
    };
    void requestSecondDialog(Opening opening);
    void requestSwapChess(matchThree::Coord a, matchThree::Coord b, Reply failListener = {});
    struct Cheat {
        Value itemId, targetType = {};
        std::optional<matchThree::Coord> coord = {};
        Reply listener = {}, failListener = {};
    };
    void requestUseCheatItem(Cheat cheat);
    static Value cheatItems();    // {item: {type, id}} each. The first one deals a board that is taken unchecked
    void requestSettleGame(const Value& level, Reply listener = {}, Reply failListener = {});
    void requestSettleGameForce(Reply done = {});    // every open game
    bool updateForceCal() const;                     // whether that is due

    // None if both sides agree; then the server's values are taken. Without sides: the last answer, and the game here.
    std::optional<RequestCode> checkResultMapData(Value server = {}, Value client = {});
    Value checkShowTip(Value level = {});    // {moves left, name of the top grade}, once for a board that is near it
    void replaceGuideData(bool restore);     // begins or ends the tutorial's game

    // For developers. The records go to a file among the documents, and come back from it.
    static void printMap(const Value& chart);
    void savaLocalTestData() const;
    void forceUseLocalTestData();

private:
    struct State {
        Value level, values, checkData;
        std::optional<matchThree::Board> board;
        RandomNum random;
    };

    void init() override { state.clear(); }
    void deal(const Value& values);

    KeptForEvent<State> state{*this};
};

inline MatchThreeGameMod& matchThreeGameMod() { return module<MatchThreeGameMod>(); }
