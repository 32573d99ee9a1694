// Deals the dishes of the feast's game and lets them in: what the practice server decides, while the rules of `DishLine`
// do the rest. It knows no request.
#pragma once
#include "modules/games/manHanFeast/DishLine.h"

#include <array>

class FeastKitchen {
public:
    explicit FeastKitchen(int kinds);                // a new game, with so many kinds of dishes
    FeastKitchen(int kinds, const Value& record);    // goes on with one
    Value record() const;

    const feast::DishLine& line() const { return table; }
    int inHand() const { return hand[0]; }

    // Each returns what the play was worth. What came in after it is `released`, the newest first.
    feast::Outcome serve(int place, const Value& comboRows);
    feast::Outcome carve(int place, const Value& comboRows);
    void moveBack(int count);
    Value released = Value::table();

private:
    int deal() const;
    bool wouldBeThird(int dish) const;    // alike, were it to come in now
    void letIn(int count);
    void rollOut(int count);
    void fillHand();
    feast::Outcome settle(feast::Outcome outcome, const Value& comboRows, int newDishes);
    int dishesPerShot() const;

    int kinds;
    feast::DishLine table;
    feast::Dishes waiting;        // outside; the first comes in next
    std::array<int, 2> hand{};    // the dish to be served, and the one after it
    int shots = 0;
};
