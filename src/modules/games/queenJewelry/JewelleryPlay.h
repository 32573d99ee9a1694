// A jewellery game as it is played: each move shows at once and is checked by the server afterwards. Whatever goes
// wrong with a check, the board ends as the server's.
#pragma once
#include "modules/games/queenJewelry/JewelleryBatches.h"
#include "modules/games/queenJewelry/JewelleryRequests.h"

class JewelleryPlay {
public:
    JewelleryPlay(JewelleryEvent& ofEvent, JewelleryGrid& ofGrid, JewelleryBatches& queue, JewelleryRequests& asking)
        : event(ofEvent), grid(ofGrid), batches(queue), requests(asking) {}
    void reset();

    // These wait for the moves that are still being checked.
    void enter(Reply done = {});
    void renew();    // the same within a visit
    void startAnew(Callback<> done = {});
    void whenChecked(Callback<> next);    // however the checks end

    // What keeps the player from moving.
    enum class Bar { none, noBoard, awaitsServer, noConsort, noVitality, gameOver };
    Bar bar() const;
    bool slide(jewellery::Direction direction);    // false if nothing moved; then nothing is spent

    // Nothing is sent while the box of a score upgrade is open.
    void pause() { state.isPaused = true; }
    void resume();

private:
    struct State {
        bool hasBoard = false, needsBoard = false;
        bool isAsking = false, isPaused = false;
        bool awaitsServer = false;    // the last move reached a score stage
        std::vector<Callback<>> held;
        std::vector<Reply> entering;    // they wait for the next board
    };

    void queue(const Value& move);
    void proceed();
    void goOn();    // the request that was under way has ended
    void finish(JewelleryBatches::Ending ending);
    void load();
    void trustBoard();

    JewelleryEvent& event;
    JewelleryGrid& grid;
    JewelleryBatches& batches;
    JewelleryRequests& requests;
    State state;
    Life deal;    // the answer to a new game is of no concern to the next event
};
