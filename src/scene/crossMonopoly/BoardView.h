// The board as the player plays it: his token on the cells, how he stands, and the dice.
#pragma once
#include "engine/Callback.h"
#include "modules/timed/PopupQueue.h"
#include "net/OneRequest.h"
#include "net/RepeatedRequest.h"
#include "ui/widgets/View.h"

#include <deque>

class Button;
class ScrollView;
class Text;
namespace grid {
class GridFactory;
}

namespace crossMonopoly {
class BoardView : public View {
public:
    BoardView();    // once the board's data have come

private:
    void addBoard(Group& ground);
    void addStanding();
    void addControls();
    void closed() override { leaveBoard(); }
    void tick();

    void showStanding();
    void showVitality();
    bool isStopOpen() const;    // the player has left the cell's box, and can finish it later
    bool isReady() const;
    void throwDice(int rollType, std::int64_t pips);
    void resume();
    void returnToStop();
    void lookForHelp();

    Point placeOf(const Value& gridId, const Value& affair) const;
    void placeToken();
    void placeAllies(const Value& reply);
    void move(const Value& reply);
    void step();

    const Callback<> leaveBoard;
    std::shared_ptr<ScrollView> scroll;
    std::shared_ptr<grid::GridFactory> board;
    GroupPtr token, allies;
    std::shared_ptr<Text> score, coupons, rank, laps, vitality;
    std::shared_ptr<Button> throwButton, chooseButton, resumeButton, helpButton, charmsButton;

    std::deque<Point> way;       // that the token still has to go
    Value target;                // the cell at its end
    PopupQueue::Shown moving;    // the popups wait for the token as for a box
    OneRequest asking{*group()};
    RepeatedRequest places;    // of the allies on the board
};
}
