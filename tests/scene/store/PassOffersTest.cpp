/*
 * Builds the offers of a pass from fixed tables and cards, with no page on screen, and checks
 * which are made and which are refused. The names of a case are joined into one string, so that
 * one comparison covers choice, order and refusal.
 */
#include "scene/store/passOffers.h"

#include "ClientTest.h"
#include "modules/expeditions/island/IslandMod.h"
#include "runtime/Switches.h"

using PassOffersTest = ClientTest;

// Nobody pays for what opens no row, or more for the same rows. What can't be bought now stands in brackets.
TEST_F(PassOffersTest, EachOpensMoreThanTheCheaperOne) {
    login({}, "2026-05-02 12:00:00");
    switches().i18n.merge({{"CASH_GIFT_BAG_PRICE_TXT_CFG", "#{symbol}##{num}#"}, {"CURRENCY_SYMBOL_TXT", "$"}});
    setTable("TcUnlockRecharge", R"([{"UnlockId": 7, "Amount": 5}, {"UnlockId": 8, "Amount": 20}])");
    setTable("TcRecharge", R"([{"ProductId": "5", "Amount": 5}, {"ProductId": "5", "Amount": 20}])");
    struct Case {
        int level, lock;
        const char *end, *offers;
    };
    // The login is at 12:00 on 2 May, so the first end is a day ahead and the second an hour past.
    // Once it is past, Special is refused at level 0 but still sold at level 2.
    const char *stillPlayed = "2026-05-03 12:00:00", *played = "2026-05-02 11:00:00";
    for (const auto& [level, lock, end, expected] :
        {Case{0, 0, stillPlayed, "Special, All Levels, "}, Case{0, 0, played, "(Special), All Levels, "},
            Case{2, 0, played, "Special, All Levels, "}, Case{2, 4, stillPlayed, "All Levels, "},
            Case{3, 0, stillPlayed, "Special, "}, Case{3, 4, stillPlayed, ""}, Case{2, 5, stillPlayed, ""}}) {
        const Value card = {{"ActiveLevel", level}, {"SpecialAwardLock", lock}},
                    event = {{"StartTime", "2026-05-01 00:00:00"}, {"EndTime", end}};
        const auto offers = passOffers({.unlocks = {4, 5},
            .card = [card] { return card; },
            .rowCount = 3,
            .event = islandMod(),
            .times = [event] { return PlayTimes{event}; },
            .isOnOffer = store::always,
            .soldAs = PassUnlocks{7, 8}});
        std::string told;
        for (const page::Action& offer : offers) {
            // Cuts the label at its last space to compare the name alone; a label with no space
            // stays whole, as rfind gives npos.
            const std::string name = offer.label.substr(0, offer.label.rfind(' '));
            told += (offer.refusal.empty() ? name : "(" + name + ")") + ", ";
        }
        EXPECT_EQ(told, expected) << level << ", " << lock << ", " << end;
    }
}
