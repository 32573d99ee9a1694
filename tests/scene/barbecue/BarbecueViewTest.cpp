/*
 * Plays whole games of barbecue through the page, by taps, drags and button presses, and checks
 * both what is shown and which requests went out. The fixture starts a game and keeps a pointer to
 * its room in the test court, so that playOn reads orders and dishes as data but acts on them
 * through the screen. goHome and then start must come first, since room() and own() rest on the
 * pointer that start fills. The later tests log in again, let the time run out, leave or cross
 * midnight to see what becomes of the game and the daily count.
 */
#include "engine/DeviceClock.h"
#include "modules/social/love/LoveBarbecueMod.h"
#include "practice/BarbecueRoom.h"
#include "scene/barbecue/StoveView.h"
#include "scene/barbecue/TicketView.h"
#include "scene/love/RomanceWalk.h"
#include "tools/time.h"
#include "ui/shown.h"

#include <cmath>

using namespace barbecue;

namespace {
constexpr Point trays{92, 556}, pots{752, 548}, bucket{1066, 548};
// Foods count from 1 and their trays stand 158 apart, so food 3 lies at x = 92 + 158 * 2 = 408.
Point trayOf(int food) { return {trays.x + 158 * float(food - 1), trays.y}; }
Point potOf(int spice) { return {pots.x + 96 * float(spice - 1), pots.y}; }

class BarbecueViewTest : public RomanceWalk {
protected:
    BarbecueViewTest() { court().block("Love")["Palace"].set("Prosperity", 0); }    // it does not rise by a game

    void goHome() {
        RomanceWalk::goHome();
        press("Household");
    }

    void start() {
        press("Barbecue");
        press("Barbecue", "Enter");
        press("Ready");
        passTime(3000);
        press("Light the Fires");
        passTime(3000);
        // The room must be in the court's state by now, as the pointer is dereferenced here. A
        // second start replaces it, and room() then speaks of the new game.
        served = *court().state("Barbecue")["Room"].as<std::shared_ptr<BarbecueRoom>>();
    }

    const BarbecueRoom& room() const { return *served; }
    const Cook& own() const { return room().game.kitchen().cooks.at(room().self); }

    void reserveAndThrowAway() {
        passTime(3500);
        // Index 3 is the fourth ticket, so at least four must be on show after the 3.5 seconds.
        const Point peg = middleOf(*shown<TicketView>()[3]->touchable()), stove{306, 340};
        tapAt(peg.x, peg.y);
        EXPECT_TRUE(sees("Mine"));
        tapAt(trays.x, trays.y);
        tapAt(bucket.x, bucket.y);
        tapAt(stove.x, stove.y);
        passTime(100);
        EXPECT_TRUE(sent(22072) && sent(22076) && sent(22077));
        EXPECT_FALSE(own().on(1));
    }

    // Half a second of somebody who looks, decides and taps or drags.
    void playOn() {
        // One call does at most one thing, because a branch that acts returns at once and the next
        // call looks at the kitchen afresh. Stoves are seen to in order, and a new dish is begun
        // when none of them needs a hand.
        passTime(400);
        const Ms now = room().game.now();
        const Kitchen& kitchen = room().game.kitchen();
        for (int stove = 1; stove <= stoveCount; stove++) {
            const Point at = middleOf(*shown<StoveView>()[stove - 1]->touchable());
            const auto& dish = own().on(stove);
            if (!dish) continue;
            if (dish->isBurnt(now)) return tapAt(at.x, at.y);
            for (const auto& ticket : shown<TicketView>()) {
                const Order* order = kitchen.find(ticket->order());
                if (!order || !order->isOpen(now) || !order->isFor(room().self) || order->food != dish->food) continue;
                const Point peg = middleOf(*ticket->touchable());
                // Stove 1 is worked by taps and the others by drags, so one game goes through both
                // ways of serving and seasoning.
                if (order->wants(*dish) && dish->isDone(now)) return stove == 1 ? tapAt(peg.x, peg.y) : drag(at, peg);
                // Adds one missing spice a call: if the order wants 1 and 2 and the dish has 1,
                // spice 2 follows from x = 752 + 96 = 848. A dish that already has as many spices
                // as the order gets no more.
                for (const int spice : order->spices)
                    if (!std::ranges::count(dish->spices, spice) && dish->spices.size() < order->spices.size())
                        return season(spice, at, stove == 1);
                // The first ticket that fits the food decides. Without this the dish could be
                // seasoned for a second order that wants other spices.
                break;
            }
            if (dish->timeOf(dish->down, now) > 5200 && !dish->isDone(now)) return tapAt(at.x, at.y);
        }
        cookWhatIsWanted(now);
    }

    static Point middleOf(const DisplayObject& object) { return object.contentBounds().middle(); }

    static void season(int spice, Point stove, bool byTaps) {
        const Point pot = potOf(spice);
        if (!byTaps) return drag(pot, stove);
        tapAt(pot.x, pot.y);
        tapAt(stove.x, stove.y);
    }

    void cookWhatIsWanted(Ms now) const {
        for (const Order& order : room().game.kitchen().orders) {
            const auto isCooked = [&](const auto& dish) { return dish && dish->food == order.food; };
            // An order is passed over if a cook has reserved it or its food is already on one of
            // the own stoves, so two open orders for food 3 lead to one dish at first.
            if (!order.isOpen(now) || !order.cook.empty() || std::ranges::any_of(own().stoves, isCooked)) continue;
            return tapAt(trayOf(order.food).x, trays.y);
        }
    }

    std::shared_ptr<BarbecueRoom> served;    // it outlives the payment
};
}

TEST_F(BarbecueViewTest, AGameIsPlayedByTapsAndDragsAndPaidFor) {
    goHome();
    press("Barbecue");
    look("barbecue_hall");
    EXPECT_TRUE(seesDot());
    start();
    reserveAndThrowAway();
    bool isNextStepTold = false;
    for (int step = 1; room().status() == BarbecueRoom::running; step++) {
        playOn();
        // The hint need not be there at the end, so having seen it after one step is enough.
        isNextStepTold = isNextStepTold || sees("Next: ");
        if (step % 40 == 0) picture("barbecue_play_" + std::to_string(step / 40));
    }
    const int points = own().points;
    EXPECT_GT(points, 150);
    EXPECT_TRUE(isNextStepTold);
    look("barbecue_won");
    EXPECT_TRUE(sees(std::to_string(points) + " points"));
    press("OK");
    EXPECT_EQ(timesSent(22070), 1);
    EXPECT_TRUE(sees("Games left 2"));
    press("Hall");
    EXPECT_TRUE(sees("Prosperity " + court().block("Love")["Palace"]["Prosperity"].text()));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Romance", {"Palace", "Enter", "Household", "Barbecue", "Enter"});
}

TEST_F(BarbecueViewTest, WhoWasCutOffComesBackToHisStovesOrIsPaidAtHome) {
    goHome();
    // Both rounds share one court, so their order counts: the first leaves two games for the day,
    // the second one.
    for (const bool isInTime : {true, false}) {
        start();
        playOn();
        playOn();
        enter();
        // The game ends before the player is back in the palace, so the rewards meet him there and
        // not in the barbecue.
        if (!isInTime) passTime(130000);
        visit("Romance");
        press("Palace");
        press("Enter");
        if (isInTime) {
            press("Household");
            press("Barbecue");
            press("Go Back");
            picture("barbecue_again");
            EXPECT_EQ(shown<StoveView>().size(), 3u);
            passTime(130000);
            EXPECT_TRUE(sees("Still Hungry"));
        }
        EXPECT_TRUE(sees(isInTime ? "Place 3 of 3" : "Rewards"));
        press("OK");
        if (!isInTime) press("Household");
        press("Barbecue");
        EXPECT_TRUE(sees(isInTime ? "Games left 2" : "Games left 1"));
        expectOwnsWhatTheServerSays();
    }
}

TEST_F(BarbecueViewTest, TheGamesOfANewDayAreThereThoughThePageWasOpenAtMidnight) {
    court().block("Love")["PalaceRole"].set("SportCountStat", {{"1", 3}});
    goHome();
    press("Barbecue");
    EXPECT_TRUE(sees("Games left 0"));
    const char* midnight = "2026-05-02 00:00:00";
    // The function stays with the clock after this body ends. It copies just the pointer, and the
    // literal behind it lives as long as the program.
    process<DeviceClock>().seconds = [=] { return dateToSec(midnight); };    // the server's, too
    setNow(midnight);
    passTime(2000);
    EXPECT_TRUE(sees("Games left 3"));
    press("Barbecue", "Enter");
    EXPECT_TRUE(sees("Ready"));
}

TEST_F(BarbecueViewTest, TheQuestionOnLeavingGoesWithTheGame) {
    goHome();
    start();
    back();
    EXPECT_TRUE(sees("Leave your stoves?"));
    passTime(130000);
    EXPECT_FALSE(sees("Leave your stoves?"));
    EXPECT_TRUE(sees("Still Hungry"));
    press("OK");
    EXPECT_TRUE(sees("Games left 2"));
}

TEST_F(BarbecueViewTest, WhoLeavesIsAskedFirstAndGetsNothing) {
    goHome();
    start();
    back();
    press("Cancel");
    EXPECT_FALSE(sent(22067));
    back();
    press("OK");
    EXPECT_TRUE(sent(22067));
    passTime(130000);
    EXPECT_FALSE(sent(22070));
    // Unlike a game that runs out, one that is left does not count against the day's three.
    EXPECT_TRUE(sees("Games left 3"));
}
