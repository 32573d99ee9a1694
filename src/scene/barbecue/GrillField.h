// The kitchen table while a game runs. Everything can be dragged to where it belongs, or tapped: food goes to a free
// stove, food on a stove is turned, a spice or the bucket waits for the stove that is tapped next, and an order gets
// the dish that fits it or, if there is none yet, is reserved.
#pragma once
#include "scene/barbecue/Hand.h"
#include "scene/barbecue/Scoreboard.h"
#include "scene/barbecue/StoveView.h"
#include "scene/barbecue/TicketView.h"

namespace barbecue {
class GrillField : public Group {
public:
    explicit GrillField(PlayedGame& played);

    void pass(double ms);

private:
    static constexpr int bucket = spiceCount + 1;    // stands beside the spices

    void addStoves();
    void addTrays();
    void addPots();
    void addTickets();

    void tapFood(int food, DisplayObject& tray);
    void tapStove(int stove);
    void tapTicket(TicketView& ticket);
    void choose(int pot);    // 0: none
    void use(int pot, int stove);
    void dropDish(int stove, Point at);
    bool serve(int stove, int order);
    bool play(Move move);

    int stoveAt(Point at) const;    // 0: none
    TicketView* ticketAt(Point at) const;
    void showTickets(Ms now);
    void showStoves(Ms now, double ms);
    void showCountdown(Ms now);
    StoveView::Hint hintFor(const Dish& dish, Ms now) const;
    void fly(const DisplayPtr& thing, Point from, Point to, double time);

    PlayedGame& game;
    std::vector<std::shared_ptr<StoveView>> stoves;
    std::vector<std::shared_ptr<TicketView>> tickets;
    std::vector<GroupPtr> pots;
    std::shared_ptr<Scoreboard> scores;
    std::shared_ptr<Text> countdown;
    std::shared_ptr<Hand> hand;
    int chosen = 0, lifted = 0;    // a pot; the stove whose food is in the hand
};
}
