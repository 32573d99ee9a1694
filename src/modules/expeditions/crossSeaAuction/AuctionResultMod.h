// The results of settled auctions. What was won is saved with the reply that tells of it; the boxes wait their turn.
#pragma once
#include "modules/expeditions/crossSeaAuction/Subject.h"

#include <deque>

class AuctionResultMod : public crossSeaAuction::Subject {
public:
    enum BoxType { ascendingWon = 1, ascendingLost, sealedWon, sealedWinners, won, nothingWon };

    void takeResults(const Value& reply, bool withRanks);
    void setInitAwardPopupsData(const Value& entry);    // {BoxType, ...}
    // One after another, then `done`. A call while a box is open joins that chain.
    void showAwardPopups(Callback<> done = {});

private:
    struct Boxes {
        std::deque<Value> waiting;
        std::vector<Callback<>> afterwards;
        std::weak_ptr<char> shown;    // held by the box on the screen
    };
    void init() override { boxes.clear(); }
    void queueWinners(const Value& winnersByLot);
    void showNext();

    KeptForEvent<Boxes> boxes{*this};
};

inline AuctionResultMod& auctionResultMod() { return module<AuctionResultMod>(); }
