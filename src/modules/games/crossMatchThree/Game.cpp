/*
 * Plays out a move, or the removal of given cells, on the board of a game and adds up what it
 * yields. Both ways in mark their first cells through a Cascade and then let it settle: clear,
 * fall, look for new runs, and again until none is found or the limit on rounds is reached. The
 * Cascade holds the game by reference, so board, generator and score change in place, while its
 * Outcome gathers the figures of this one move.
 */
#include "modules/games/crossMatchThree/Game.h"

namespace matchThree {
namespace {
// All that follows from one move.
class Cascade {
public:
    Cascade(Game& ofGame, const Rules& byRules) : game(ofGame), board(ofGame.board), rules(byRules) {}

    void setOff(Removal kind, Coord from, Coord to) {
        // The pieces have already changed places when this runs, so both types are read at the new
        // positions.
        const bool isFromSpecial = !judgeIsNormalChess(board.typeAt(from));
        const Coord special = isFromSpecial ? from : to, other = isFromSpecial ? to : from;
        switch (kind) {
        case Removal::normal: break;
        case Removal::oneBomb: take({special}); break;
        case Removal::bigBomb:
            // Both are marked beforehand, so take finds them spent and neither sets off its own
            // smaller square.
            mark(from);
            mark(to);
            take(board.calAllWillCrushByBomb(to, rules.reachOf(true)));
            break;
        case Removal::same:
            mark(special);
            take(board.getAllSameTypeChess(board.typeAt(other)));
            break;
        case Removal::all:
        case Removal::allDouble:
            for (const Coord at : allCoords()) mark(at, kind == Removal::allDouble);
        }
    }

    // A bomb among them takes its square along.
    void take(const Coords& cells) {
        // The recursion ends because mark accepts a cell just once, so two bombs within reach of
        // each other do not call back and forth.
        for (const Coord at : cells)
            if (mark(at) && board.typeAt(at) == bomb) take(board.calAllWillCrushByBomb(at, rules.reachOf(false)));
    }

    Outcome settle(std::vector<Coords> groups, Coords justStopped) {
        constexpr int longest = 200;    // weights that favour one type could keep it going for ever
        do {
            crush(groups, justStopped);
            justStopped = fall();
            groups = board.checkCrushAfterChessMove(justStopped);
        } while (++outcome.combo < longest && !groups.empty());
        game.score += outcome.score;
        return outcome;
    }

private:
    bool mark(Coord at, bool isDoubled = false) {
        // The exchange sets the flag and tells whether it was set before, so a cell shared by two
        // groups scores once.
        if (board.typeAt(at) == empty || std::exchange(board[at].isRemove, true)) return false;
        outcome.score += rules.calAddValueOnCrush(board[at].type, isDoubled);
        outcome.removed++;
        return true;
    }

    void crush(const std::vector<Coords>& groups, const Coords& justStopped) {
        for (const Coords& group : groups) take(group);
        for (const Coord at : allCoords())
            if (board[at].isRemove) board[at] = {};
        // Special pieces are placed after the clearing, which would otherwise wipe them with the
        // marked cells.
        for (const Coords& group : groups)
            if (const int special = getGenerateSpecialType(group.size()); special != empty) {
                board[judgeCreateSpecialChessCoord(group, justStopped)].type = special;
                outcome.made++;
            }
    }

    // Gives where pieces came to rest.
    Coords fall() {
        Coords stopped;
        for (int column = 1; column <= side; column++) {
            int gap = side;
            while (gap >= 1 && board[{gap, column}].type != empty) gap--;
            // Listed before anything moves: with the lowest gap at row 3, rows 3, 2 and 1 will
            // hold a moved or new piece. A full column adds none.
            for (int row = gap; row >= 1; row--) stopped.push_back({row, column});
            for (const Coord at : board.getDropChessByCol(column)) std::swap(board[at], board[{gap--, column}]);
            for (; gap >= 1; gap--, outcome.born++)
                board[{gap, column}].type = rules.getBornCellTyp(game.step, game.random);
        }
        return stopped;
    }

    Game& game;
    Board& board;
    const Rules& rules;
    Outcome outcome;
};
}

Game Game::of(const Value& values) {
    Game game{.board = Board::of(values["Chart"]),
        .random = {},
        .score = values["Score"].integer(),
        .step = values["Step"].integer(),
        .leftStep = values["LeftStep"].integer()};
    game.random.setLCRandomSeed(values["RandSeed"]);
    return game;
}

std::optional<Outcome> Game::swap(Coord from, Coord to, const Rules& rules) {
    auto stands = board.checkCrushBeforeChessMove(from, to);
    if (!stands || leftStep <= 0) return std::nullopt;
    // Counted before the cascade, because the step goes into the choice of each new piece.
    step++;
    leftStep--;
    std::swap(board[from], board[to]);

    Cascade cascade(*this, rules);
    cascade.setOff(stands->kind, from, to);
    return cascade.settle(std::move(stands->groups), {from, to});
}

Outcome Game::remove(const Coords& cells, const Rules& rules) {
    Cascade cascade(*this, rules);
    cascade.take(cells);
    // Without groups the first round just clears what take marked and leaves no special piece.
    return cascade.settle({}, {});
}
}
