/*
 * Decides which dishes come into the line and which lie in the player's hand. After a play
 * `settle` rolls dishes out if there was a combo, lets others in and last refills the hand. What
 * stands outside comes in from `waiting`, and `deal` makes a new dish when nobody waits. `record`
 * and the second constructor carry a game from one request to the next.
 */
#include "practice/FeastKitchen.h"

#include "modules/games/manHanFeast/BallQueue.h"
#include "tools/random.h"

#include <algorithm>
#include <utility>

using namespace feast;

FeastKitchen::FeastKitchen(int ofKinds) : kinds(ofKinds) {
    constexpr int atFirst = 15;
    letIn(atFirst);
    // The opening dishes are not the result of a play, so they are not told as released.
    released.clear();
    fillHand();
}

FeastKitchen::FeastKitchen(int ofKinds, const Value& record)
    : kinds(ofKinds), table(BallQueue{record["BallQuery"], record["StartIndex"].integer()}.field()),
      hand{int(record["FireList"][1].integer()), int(record["FireList"][2].integer())},
      shots(int(record["Shots"].integer())) {
    // `record` writes the line first and then those who wait: with 8 on the table, place 9 is the
    // first that waits.
    for (int place = table.length() + 1; place <= record["BallQuery"].length(); place++)
        waiting.push_back(int(record["BallQuery"][place].integer()));
}

Value FeastKitchen::record() const {
    const Value queue = Value::table();
    // The line has its newest dish in front. It is written from the other end, so that the waiting
    // ones follow in the order in which they come in.
    for (auto dish = table.dishes().rbegin(); dish != table.dishes().rend(); ++dish) queue.push(*dish);
    for (const int dish : waiting) queue.push(dish);
    return {{"BallQuery", queue}, {"StartIndex", table.length() - 1}, {"FireList", Value::list({hand[0], hand[1]})},
        {"Shots", shots}};
}

Outcome FeastKitchen::serve(int place, const Value& comboRows) {
    shots++;
    // The second dish moves up and leaves a 0, a kind that is never dealt, for `fillHand` to
    // replace.
    const int served = std::exchange(hand[0], std::exchange(hand[1], 0));
    return settle(table.serve(place, served), comboRows, dishesPerShot());
}

Outcome FeastKitchen::carve(int place, const Value& comboRows) { return settle(table.carve(place), comboRows, 0); }

// After a combo the line gets time to breathe, but there is always something to aim at.
Outcome FeastKitchen::settle(Outcome outcome, const Value& comboRows, int newDishes) {
    constexpr int shortest = 6;
    const auto retreat = int(retreatAfter(outcome.combo(), comboRows));
    rollOut(retreat);
    // With 4 dishes left after a retreat, max(0, 6 - 4) lets 2 in; with 10 left and no retreat,
    // max(2, 6 - 10) lets in the 2 of the shot.
    letIn(std::max(retreat > 0 ? 0 : newDishes, shortest - table.length()));
    fillHand();
    return outcome;
}

void FeastKitchen::moveBack(int count) {
    rollOut(count);
    fillHand();
}

// What rolls out is the first to come in again.
void FeastKitchen::rollOut(int count) {
    const Dishes before = table.dishes();
    const int moved = table.moveBack(count);
    for (int place = 0; place < moved; place++) waiting.insert(waiting.begin(), before[std::size_t(place)]);
}

void FeastKitchen::letIn(int count) {
    Dishes newest;
    for (; count > 0; count--) {
        int dish = 0;
        if (waiting.empty()) dish = deal();
        else dish = waiting.front(), waiting.erase(waiting.begin());
        // One step to the next kind is enough to differ from the two. The last goes back to the
        // first: of 5 kinds, 5 becomes 5 + 1 - 5 = 1.
        if (wouldBeThird(dish)) dish += colourOf(dish) < kinds ? 1 : 1 - kinds;
        table.letIn(Value::list({dish}));
        newest.insert(newest.begin(), dish);
    }
    released = Value::table();
    for (const int dish : newest) released.push(dish);
}

// Often the same again, so that there are pairs to complete.
int FeastKitchen::deal() const {
    constexpr int repeatsInHundred = 30, delicacyEvery = 18, delicacy = 20;
    const bool repeats = table.length() > 0 && randomNumber(1, 100) <= repeatsInHundred;
    const auto kind = int(repeats ? colourOf(table.dishes().front()) : randomNumber(1, kinds));
    return kind + (randomNumber(1, delicacyEvery) == 1 ? delicacy : 0);
}

// Nobody should wonder why three alike stand there.
bool FeastKitchen::wouldBeThird(int dish) const {
    const Dishes& line = table.dishes();
    return line.size() > 1 && colourOf(line[0]) == colourOf(dish) && colourOf(line[1]) == colourOf(dish);
}

// Only kinds that are on the table are served, or a player could do nothing with them.
void FeastKitchen::fillHand() {
    // A kind that is still on the table stays in the hand. The line needs a dish here, as the
    // place is drawn from 0 to its length - 1.
    for (int& held : hand) {
        const auto isHeld = [held](int dish) { return colourOf(dish) == held; };
        if (std::ranges::none_of(table.dishes(), isHeld))
            held = int(colourOf(table.dishes()[std::size_t(randomNumber(0, table.length() - 1))]));
    }
}

int FeastKitchen::dishesPerShot() const {
    constexpr int warmUp = 25, rush = 60;
    return shots <= warmUp ? 1 : shots <= rush ? 2 : 3;
}
