/*
 * Checks what the other players of the practice server do while time passes: lists grow, but not
 * without end, and no affair is offered twice. The first test enters the game and lets time pass
 * there; the other two move the device clock by an hour and call practiceOthers::act themselves.
 * The Values taken at the start must refer to the court's own lists, since their sizes are
 * compared afterwards.
 */
#include "practice/others.h"

#include "WalkTest.h"
#include "moveDeviceClock.h"
#include "practice/day.h"
#include "practice/paths.h"

#include <set>

using OthersTest = WalkTest;

TEST_F(OthersTest, WhoeverWasAnsweredIsFollowedByOthers) {
    const char* told[] = {"TrainingHelp.List", "DragonRecords.Applications", "CrossMonopolyAlliance.Marks",
        "CrossMonopolyAlliance.Traps", "CrossCeladonCamps", "CrossCeladonChests", "CrossTowerTraps", "CrossTowerFights",
        "CrossFishHelp.Waiting", "NaadamCalls", "IslandCalls", "ConquestGifts",
        "SeasonFireworks.RedList.CelebrateRedList"};
    std::vector<std::pair<std::string, Value>> lists = {{"alliance", court().state("AllianceApplications")},
        {"country", court().state("AlliesApplicants")}, {"friends", court().state("Friends")["ApplyList"]},
        {"suitors", court().state("Suitors")[1]}};
    court().block("TbAlliance").set("RandomApply", 0);
    for (const char* path : told) lists.emplace_back(path, practicePaths::valueAt(court().account(), path));
    enter();
    // Emptied after entering, so what is found at the end has come within the next 4 * 16 = 64
    // minutes.
    for (const auto& [name, list] : lists) list.clear();
    for (int quarter = 0; quarter < 4; quarter++) passTime(16 * 60'000);
    for (const auto& [name, list] : lists) EXPECT_GT(list.size(), 0) << name;
}

TEST_F(OthersTest, AnAllianceThatAdmitsAllLetsNobodyWait) {
    const Value waiting = court().state("AllianceApplications"), members = court().state("AllianceMembers")["a1"];
    const int before = members.size(), asked = waiting.size();
    for (int hour = 0; hour < 3; hour++) {
        moveDeviceClock(3600);
        practiceOthers::act(court());
    }
    EXPECT_GT(members.size(), before);
    EXPECT_EQ(waiting.size(), asked);
}

TEST_F(OthersTest, WhoeverLeavesTheProgramAloneForDaysFindsNoEndlessLists) {
    court().block("CrossCouple").set("PalaceId", "p1001");
    const Value lines = court().state("Chat")["Lines"], visits = court().block("Love")["Visits"];
    // 100 hours are four days and four hours; a day that is due begins before the others act in
    // it.
    for (int hour = 0; hour < 100; hour++) {
        moveDeviceClock(3600);
        practiceDay::beginIfDue(court());
        practiceOthers::act(court());
    }
    EXPECT_LT(lines.size(), 40);
    EXPECT_LT(visits.size(), 20) << "the rest would be another page";
    std::set<std::string> offers;
    for (const Value& gift : court().block("ConquestGifts").items())
        EXPECT_TRUE(offers.insert(gift["AffairId"].text()).second) << "whoever buys one would have bought another";
}
