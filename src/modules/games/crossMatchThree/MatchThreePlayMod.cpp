/*
 * Plays moves ahead of the server and checks them afterwards. `state->turn` holds the move under
 * way with the game as it stood before it, and no further move is taken while it is set. A swap is
 * worked out on a copy and shown at once, a hammer or sweep when its request is granted. conclude
 * then compares the board with the server's result and either ends the turn, puts the old game
 * back or has the board dealt anew.
 */
#include "modules/games/crossMatchThree/MatchThreePlayMod.h"

using namespace matchThree;
using RequestCode = MatchThreeGameMod::RequestCode;

namespace {
MatchThreeGameMod& table() { return matchThreeGameMod(); }

// Success and failure share one callback, so `ended` runs either way.
void deal(const Value& level, RequestCode why, const Callback<>& ended) {
    const auto end = [ended](const Value&) { ended(); };
    table().requestSecondDialog({.level = level, .listener = end, .failListener = end, .scene = why});
}
}

bool MatchThreePlayMod::takesMoves() const { return !state->turn && table().game(); }

void MatchThreePlayMod::open(const Value& level, Callback<> ended) {
    state.clear();
    deal(level, RequestCode::unknown, ended);
}

bool MatchThreePlayMod::swap(Coord from, Coord to, Callback<> ended) {
    if (!takesMoves()) return false;
    Game played = *table().game();
    const auto outcome = played.swap(from, to, table().rules());
    if (!outcome) return false;

    // The turn has to be set before the request goes out, for fail does nothing without one, and
    // before setGame, for it saves the game to go back to.
    begin(std::move(ended));
    table().requestSwapChess(from, to, [this](const Value& refusal) { fail(refusal); });
    table().setGame(played);
    state->last = *outcome;
    table().setGameData({{"LocalCrush", true}});
    // The answer may already be here, as a failure or as check data. The turn is then closed at
    // once instead of waiting for the answer event.
    if (state->turn && (state->turn->hasFailed || table().getCheckData())) conclude();
    return true;
}

void MatchThreePlayMod::use(Tool tool, Coord at, Callback<> ended) {
    if (!takesMoves() || crossMatchThreeMod().judgeMinisterIsLegal()) return ended();
    begin(std::move(ended));
    const int type = state->turn->before.board.typeAt(at);

    MatchThreeGameMod::Cheat cheat{.itemId = MatchThreeGameMod::cheatItems()[tool]["item"][2]};
    if (tool == Tool::hammer) cheat.coord = at;
    if (tool == Tool::sweep) cheat.targetType = type;
    cheat.listener = [this, tool, at, type](const Value&) {
        if (!state->turn) return;
        // A shuffle is not worked out here, so there is nothing to compare and conclude is passed
        // over.
        if (tool == Tool::shuffle) return std::exchange(state->turn, {})->ended();
        Game played = state->turn->before;
        state->last =
            played.remove(tool == Tool::hammer ? Coords{at} : played.board.getAllSameTypeChess(type), table().rules());
        table().setGame(played);
        conclude();
    };
    cheat.failListener = [this](const Value& refusal) {
        fail(refusal);
        conclude();
    };
    table().requestUseCheatItem(std::move(cheat));
}

void MatchThreePlayMod::settle(Reply settled) {
    if (state->turn || crossMatchThreeMod().judgeMinisterIsLegal()) return;
    const auto agreed = [settled](const Value& reply) {
        table().setGameData(table().getCheckData());
        table().clearBoard();
        settled(reply);
    };
    // If no answer came, the game may be settled all the same. The main data tell.
    const auto failed = [this](const Value& refusal) {
        if (refusal) return;
        leave();
        crossMatchThreeMod().requestMainDialog();
    };
    table().requestSettleGame({}, agreed, failed);
}

void MatchThreePlayMod::leave() {
    state.clear();
    table().clearBoard();
}

void MatchThreePlayMod::begin(Callback<> ended) {
    hear(MatchThreeGameMod::answerEvent, onAnswer);
    state->turn = {*table().game(), table().getChooseLv(), std::move(ended)};
}

// Only marks the turn; conclude acts on the marks. An empty `refusal` stands for no answer and
// leaves isRefused false.
void MatchThreePlayMod::fail(const Value& refusal) {
    if (!state->turn) return;
    state->turn->hasFailed = true;
    state->turn->isRefused = bool(refusal);
}

void MatchThreePlayMod::conclude() {
    // Emptied first, so that a second call finds nothing to do and `ended` can begin the next
    // move.
    const std::optional<Turn> turn = std::exchange(state->turn, {});
    if (!turn) return;
    if (turn->hasFailed) {
        table().setGame(turn->before);
        state->last = {};
        // A move that got no answer may have been made all the same.
        if (!turn->isRefused) return deal(turn->level, RequestCode::unknown, turn->ended);
    } else if (const auto difference = table().checkResultMapData()) {
        state->last = {};
        return deal(turn->level, *difference, turn->ended);
    }
    turn->ended();
}
