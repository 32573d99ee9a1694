// Moves that were played ahead wait here in batches. The server plays each batch again and says whether it agrees.
#pragma once
#include "modules/games/queenJewelry/JewelleryGrid.h"

class JewelleryBatches {
public:
    JewelleryBatches(JewelleryEvent& ofEvent, JewelleryGrid& ofGrid) : event(ofEvent), grid(ofGrid) {}

    enum Change { append = 1, dropOldest, dropAll };
    void setMoveT(Change change, const Value& batch = {});
    Value getMoveT() const { return queue; }    // the oldest first

    // How a chain of batches ends. Only the first leaves none of them behind for sure.
    enum class Ending {
        accepted,
        upgraded,
        gameOver,
        replaced,    // the server has sent its own board
        failed       // the board here is not known to be the server's
    };
    using Ended = Callback<Ending>;
    // Sends this batch, the oldest, and then each of the others when the one before it was accepted.
    void getMoveSceneData(const Value& batch, Ended ended = {});

    // Of the game's screen, while it is open.
    struct Boxes {
        Callback<Value> createBreakScoreGroup = {};
        Callback<> noCompose = {};    // the game is over
    } boxes;

private:
    void sendOldest(const Ended& ended);
    void takeCheck(const Value& reply, const Ended& ended);
    void takeAccepted(const Value& result, const Ended& ended);
    Ending takeOverruled(const Value& result);
    bool takeServersBoard(const Value& result);
    void showUpgrade(const Value& result, bool wasAccepted);
    void showGameOver(const Value& result);

    JewelleryEvent& event;
    JewelleryGrid& grid;
    const Value queue = Value::table();
};
