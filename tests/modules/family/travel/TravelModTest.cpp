/*
 * Follows a journey from the server's replies to what the player holds. TravelActionMod sends the
 * requests, and TravelMod keeps the strength, the position, the progress and whatever an event
 * brought that has yet to be paid out. A journey has to be fetched with askTravelData before steps
 * are taken, which setOut does for the tests that walk. The strength cases expect the clock to
 * stand at noon.
 */
#include "modules/family/travel/TravelMod.h"

#include "ClientTest.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/travel/TravelActionMod.h"
#include "modules/player/item/ItemMod.h"

namespace {
class TravelModTest : public ClientTest {
protected:
    void setOut() {
        login(Value::parse(R"({"TbConcubine": [{"CfgId": 4}]})"));
        actions.askTravelData({});
        agree(11401,
            R"({"HPData": {"Remaining": 9, "MaxRounds": 9}, "TravelProgress": 28, "HasGetTravelAward": {"20": 1}})");
    }
    // The step itself costs strength at once, leaving 8. The event's own strength of 6 and its
    // award, both inside Extra, are held back until the walk is over.
    void walkIntoATrap() {
        actions.goTravel({});
        agree(11402,
            R"({"Points": [2, 3], "HPData": {"Remaining": 8, "MaxRounds": 9}, "EventData": {"EventType": 2, "EventId": 5,
            "Extra": {"AwardList": [[3, 8, 1]], "HPData": {"Remaining": 6, "MaxRounds": 9}}}})");
    }
    std::int64_t strength() { return travel.getHpData()["Remaining"].integer(); }

    TravelMod& travel = travelMod();
    TravelActionMod& actions = travelActionMod();
};
}

TEST_F(TravelModTest, StrengthComesBackUpToItsCap) {
    const struct {
        int remaining;
        const char *chargeAt, *after;
    } cases[] = {
        {40, "2026-05-01 09:50:00", R"({"Remaining": 65, "MaxRounds": 100, "ChargeAt": "2026-05-01 12:20:00"})"},
        {98, "2026-05-01 11:00:00", R"({"Remaining": 100, "MaxRounds": 100})"},
        {40, "2026-05-01 12:00:00", R"({"Remaining": 40, "MaxRounds": 100, "ChargeAt": "2026-05-01 12:00:00"})"}};
    // ChargeAt is the moment of the next gain. From 09:50 to noon 25 points come in and the mark
    // moves on to 12:20. Reaching the cap drops ChargeAt, as 98 becoming 100 shows, and a gain due
    // exactly now has not come yet.
    for (const auto& [remaining, chargeAt, after] : cases) {
        login({{"Emperor", {{"Hp", {{"Remaining", remaining}, {"MaxRounds", 100}, {"ChargeAt", chargeAt}}}}}});
        travel.saveHpData({{"Remaining", 1}});    // no travel, no change
        EXPECT_TRUE(same(travel.getHpData(), after));
    }
}

TEST_F(TravelModTest, WhoeverAskedForTheJourneyHearsWhyThereIsNone) {
    login();
    std::string reasons;
    const auto ask = [&] { actions.askTravelData({}, [&](const Value& reason) { reasons += reason.text() + "."; }); };
    ask();
    answer(11401, {{"Stat", 1}, {"Info", "Closed"}});
    ask();
    answer(11401);
    // The refusal passes on its Info and the lost reply an empty reason, each followed by a dot.
    // No toast appears, as the caller is the one told.
    EXPECT_EQ(reasons, "Closed..") << "the second reply was lost";
    EXPECT_TRUE(toasts().empty());
}

TEST_F(TravelModTest, WhatAnEventBringsWaitsForTheWalkAndIsNotLostWithTheScreen) {
    setOut();
    walkIntoATrap();
    EXPECT_EQ(travel.getCurrentPoint(), 3);
    EXPECT_EQ(travel.getTrappedEventId(), 5);
    EXPECT_EQ(strength(), 8);
    EXPECT_EQ(itemMod().getItemNum(3, 8), 0);
    // Leaving the screen pays out what is still waiting, or the trap's loss and award would vanish
    // with it.
    travel.clean();
    EXPECT_EQ(strength(), 6);
    EXPECT_EQ(itemMod().getItemNum(3, 8), 1);
}

TEST_F(TravelModTest, WaitingStrengthGivesWayToNewerAndToALogin) {
    setOut();
    walkIntoATrap();
    actions.useTravelPowerItem(1, {});
    agree(11406, R"({"PhysicalData": {"Remaining": 7, "MaxRounds": 9}, "Count": 0})");
    // The item's reply is newer than the waiting 6, so that must be gone and not overwrite the 7.
    travel.saveHpDataCache();
    EXPECT_EQ(strength(), 7);
    login({{"Emperor", {{"Hp", {{"Remaining", 2}, {"MaxRounds", 9}}}}}});
    travel.clean();
    EXPECT_EQ(strength(), 2);
    EXPECT_EQ(itemMod().getItemNum(3, 8), 0) << "the login has brought it, if it is the player's";
}

TEST_F(TravelModTest, SeveralStepsPayAtOnceAndBeautiesAreMetOrMarried) {
    setOut();
    setTable("TcConcubine", R"([{"Id": 4, "FavorabilityMax": 100}])");
    Value told;
    actions.quickTravel(5, 7, [&](const Value& reply) { told = reply; });
    agree(11409,
        R"({"TravelProgress": 3, "AwardList": [{"ItemType": 3, "ItemId": 8, "Count": 1}, {"ItemType": 3, "ItemId": 8, "Count": 2}],
        "BeautyDataList": [{"CfgId": 4, "Favorability": 1, "IntimateLv": 2, "Intimate": 0}, {"CfgId": 6, "Favorability": 10}]})");
    // The caller gets a reply made ready for display: equal awards are merged, 1 + 2,
    // GoAllProgress is the progress before the walk, and TravelProgress is the 5 steps made. The
    // module itself keeps the server's 3.
    EXPECT_TRUE(
        same(picked(told, {"AwardList", "GoAllProgress", "TravelProgress", "TravelTimes", "IntimateLv", "Points"}),
            R"({"AwardList": [{"ItemType": 3, "ItemId": 8, "Count": 3}], "GoAllProgress": 28, "TravelProgress": 5,
            "TravelTimes": 5, "IntimateLv": 2, "Points": [7]})"));
    EXPECT_EQ(travel.getTravelProgress(), 3);
    EXPECT_EQ(itemMod().getItemNum(3, 8), 3);
    // Concubine 4 is already in the player's list, so she reads as the table's maximum and not as
    // a new visit, unlike 6.
    EXPECT_EQ(travel.getBeautyFavoriteNum(4), 100);
    EXPECT_TRUE(travel.checkConcubineNewVisit(6));
    EXPECT_FALSE(travel.checkConcubineNewVisit(4));
}

TEST_F(TravelModTest, TheFinalAwardBeginsANewCycle) {
    setOut();
    EXPECT_EQ(travel.getCurTravelAwardProgressNum(), 20);
    actions.getProgressAward(30, {});
    agree(11404, R"({"HasGetTravelAward": {"20": 1, "30": 2}})");
    EXPECT_EQ(travel.getCurTravelAwardProgressNum(), std::nullopt);
    actions.askTravelData({});
    agree(11401, R"({"TravelProgress": 30, "HasGetTravelAward": {"30": 2}})");
    // Once the award at 30 has been taken, a progress of 30 reads as the start of the next cycle.
    EXPECT_EQ(travel.getTravelProgress(), 0);
}
