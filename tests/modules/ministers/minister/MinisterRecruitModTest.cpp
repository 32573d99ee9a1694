/*
 * Sends recruiting requests, answers them with fixed replies and checks the roster and the items.
 * The constructor logs the player in before each test. Some awards are given at once, others wait
 * in the reply or for the end of a show, and the tests count items before and after that moment.
 */
#include "modules/ministers/minister/MinisterRecruitMod.h"
#include "ClientTest.h"
#include "agreed.h"
#include "engine/HeldBack.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "ui/Finger.h"

namespace {
class MinisterRecruitModTest : public ClientTest {
protected:
    MinisterRecruitModTest() { login(); }

    MinisterRecruitMod& recruiting = ministerRecruitMod();
    int calls = 0;
};
}

TEST_F(MinisterRecruitModTest, ARecruitJoinsTheRoster) {
    Heard heard{"minister_recruit"};
    recruiting.ministerRecruit(4);
    const Value joined = agreed(R"({"Id":4,"Lv":1,"HasFirstAward":0})");
    answer(11005, joined);
    EXPECT_EQ(heard.take().size(), 1u);
    // The event marks the reply object itself, so the roster must hold a record of its own,
    // without the mark.
    EXPECT_EQ(joined["name"], "http") << "a mark of the event bus";
    EXPECT_FALSE(ministerMod().getMinisterInfo(4)["name"]);
    recruiting.getMinisterRecruitAward(4);
    agree(11020, R"({"AwardList":[[3,1,5]],"HasFirstAward":1})");
    EXPECT_EQ(itemMod().getItemNum(3, 1), 5);
    EXPECT_EQ(ministerMod().getMinisterInfo(4)["HasFirstAward"], 1);
}

TEST_F(MinisterRecruitModTest, TheAwardsOfAnExaminationAreSavedOnce) {
    const Value chosen = agreed(R"({"AwardList":[[3,1,5]]})");
    recruiting.selectExamMinister(4);
    answer(11211, chosen);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 0);
    // Holding chosen keeps the awards back until apply(); the second apply() adds nothing, or
    // there would be 10.
    chosen["saveMinister"].as<HeldBack>()->apply();
    chosen["saveMinister"].as<HeldBack>()->apply();
    EXPECT_EQ(itemMod().getItemNum(3, 1), 5);
    recruiting.selectExamMinister(4);
    // Nobody keeps this reply, so its awards arrive by themselves: 5 + 5 = 10.
    agree(11211, R"({"AwardList":[[3,1,5]]})");
    EXPECT_EQ(itemMod().getItemNum(3, 1), 10) << "no screen took them";

    const Value late = agreed(R"({"AwardList":[[3,1,5]]})");
    recruiting.selectExamMinister(4);
    answer(11211, late);
    role = 8;
    login();
    late["saveMinister"].as<HeldBack>()->apply();
    EXPECT_EQ(itemMod().getItemNum(3, 1), 0) << "they were another player's";
}

TEST_F(MinisterRecruitModTest, FamousMinistersCarryTheirEvent) {
    const Reply count = [this](const Value&) { ++calls; };
    recruiting.enterQingMinister(count);
    // A reply without an activity does not reach the callback.
    agree(13901, "{}");
    EXPECT_EQ(calls, 0);
    recruiting.enterQingMinister(count);
    agree(13901, R"({"TbFamousMinisterActivity":{"GroupId":1,"ActivityId":50,"ConfigData":[[30,{}]]}})");
    EXPECT_EQ(calls, 1);
    // The request takes activity 50 from the entry whose ConfigData lists 30, so entering has to
    // come first.
    recruiting.recruitMinister(30);
    const Value sent = agree(13902, R"({"ItemCount":[3,70,2],"Award":{"ItemType":401,"ItemId":30,
        "Extra":{"Id":30}},"TbMinisterGroup":{"GroupId":1,"HasMinisters":[30]}})");
    EXPECT_EQ(sent["ActivityId"], 50);
    EXPECT_EQ(itemMod().getItemNum(3, 70), 2);
    EXPECT_TRUE(ministerMod().getMinisterInfo(30));
    EXPECT_TRUE(ministerMod().judgeIfHaveMinister(30, 1));
}

TEST_F(MinisterRecruitModTest, AConsortWhoComesAlongWaitsForTheShow) {
    recruiting.recruitMinisterOnlyItem(31, [this] { ++calls; });
    agree(13903, R"({"Award":{"ItemType":401,"ItemId":31,"Extra":{"Id":31}},
        "MatchConcubineAward":{"ItemType":3,"ItemId":9,"Count":1},"RemainItemList":[[3,70,2]]})");
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(ministerMod().getMinisterInfo(31));
    EXPECT_EQ(itemMod().getItemNum(3, 9), 0);
    // The item waits until the show has been tapped away; the event sent later must not add it
    // again.
    passTime(300);
    tapAt(100, 300);
    passTime(300);
    EXPECT_EQ(itemMod().getItemNum(3, 9), 1);
    eventManager().dispatchEvent("npc_animation_end");
    EXPECT_EQ(itemMod().getItemNum(3, 9), 1) << "the next show brings nobody";
}
