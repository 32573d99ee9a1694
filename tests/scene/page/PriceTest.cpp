/*
 * Walks from the palace to places that cost something and checks that the price is named before
 * anything is paid. The first test reads prices from the questions and buttons, the second takes
 * the price away from the configuration and looks at what is still sent.
 */
#include "WalkTest.h"
#include "value/lists.h"

using PriceTest = WalkTest;

TEST_F(PriceTest, WhatNoTableTellsIsNamedBeforeItIsTaken) {
    struct Case {
        const char* entrance;
        std::vector<std::vector<const char*>> presses;    // each a button, or a row with its button
        const char* told;
    };
    for (const Case& c : {Case{"Grand Council", {{"Add Seat"}}, "costs 300 Gold"},
             {"Throne Hall", {{"Levy All"}, {"Hasten"}}, "Pay 50 Gold"},
             {"Academy", {{"Xu Wen"}, {"Aptitude Points", "Buy"}}, "for 50 Gold"},
             {"Drill Ground", {{"Begin"}, {"Without an edict", "Begin"}, {"Buy Morale"}}, "for 20 Gold"},
             {"Drill Ground", {{"Small boost", "Buy"}}, "Buy this boost for 10 morale?"},
             {"Romance", {{"Palace"}, {"Build"}}, "for 500 Gold"},
             {"Vassals", {{"Salt Coast", "Upgrade"}}, "Spend 100 foreign points on Salt Coast"}}) {
        visit(c.entrance);
        // Two texts mean the button within a named row, which matters where several rows have a
        // button of the same name.
        for (const auto& step : c.presses) step.size() == 2 ? press(step[0], step[1]) : press(step[0]);
        EXPECT_TRUE(sees(c.told)) << c.entrance;
        look(std::string("price_") + c.entrance);
        backToPalace();
    }
}

TEST_F(PriceTest, AServerThatTellsNoPriceIsAskedAllTheSame) {
    // The record found is changed in place, so it has to be emptied before the visit reads it.
    findRecord(court().tables()["ConfigEnvSet"], {{"EnvKey", "RequestPrices"}}).set("EnvValue", Value::table());
    visit("Grand Council");
    press("Add Seat");
    EXPECT_TRUE(sees("Another seat costs gold."));
    press("OK");
    // The question names no amount, but "OK" must still send the request, and only once.
    EXPECT_EQ(timesSent(14702), 1);
}
