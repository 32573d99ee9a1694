// A jewellery event with all of its subjects. The game of the player's own server and that across servers are both one.
#pragma once
#include "modules/games/queenJewelry/JewelleryAwards.h"
#include "modules/games/queenJewelry/JewelleryPlay.h"
#include "modules/games/queenJewelry/JewelleryRanks.h"

class Jewellery : public JewelleryEvent {
public:
    JewelleryGrid grid{*this};
    JewelleryBatches batches{*this, grid};
    JewelleryRequests requests{*this, grid};
    JewelleryPlay play{*this, grid, batches, requests};
    JewelleryAwards awards{*this};
    JewelleryRanks ranks{*this};

protected:
    explicit Jewellery(const jewellery::Edition& of) : JewelleryEvent(of) {}

    void resetGame() {
        resetRecords();
        grid.reset();
        requests.reset();
        play.reset();
    }
};
