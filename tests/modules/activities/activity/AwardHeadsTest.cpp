/*
 * Checks how lists of awards are turned into the heads of the characters they bring, told apart as
 * minister, consort or dragon emperor. The fixture fills the tables that lead from an award to a
 * character, directly, through composing or through a pack. The tests then go from a single list
 * to a ranking with tiers, and from there to the poster that shows the head and answers a tap.
 */
#include "modules/activities/activity/awardHeads.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "engine/display/Stage.h"
#include "modules/rewards/welfare/prizePreviews.h"
#include "scene/activity/rank/starHead.h"
#include "ui/Finger.h"

namespace {
// Items (3, 100) and (3, 101) recruit ministers 30 and 7, (3, 200) consort 35 and (50, 1) the dragon emperor 42. The
// materials (4, 10) and (51, 2) are composed into the first and the last; the pack (9030, 5) holds the first material.
class AwardHeadsTest : public ClientTest {
protected:
    AwardHeadsTest() {
        login();
        // Ministers stand in the first list and consorts in the second. Minister 7 is in neither,
        // so item (3, 101) recruits him but does not make him a star.
        cfgManager()["envset"].set("STAR_MINISTER_ACTIVITY", Value::parse("[[30],[35]]"));
        setTable("TcMinisterGroup", R"([{"MinisterId":30,"NeedItem":[3,100]},{"MinisterId":7,"NeedItem":[3,101]}])");
        setTable("TcConcubineActivity", R"([{"ConcubineId":35,"NeedItem":[3,200]}])");
        setTable("TcDragonEmperorStrengthen", R"([{"MinisterId":42,"NeedItem":[[50,1]]}])");
        setTable("TcItemComposeCfg", R"([{"ShowTabId":1,"ItemType":3,"ItemId":100,"NeedList":[[4,10,5]]},
            {"ShowTabId":1,"ItemType":50,"ItemId":1,"NeedList":[[51,2,5]]}])");
        // The first option of the pack leads to no character, so the search has to go on to the
        // second.
        setTable("TcItemChoosePackage", R"([{"ItemId":5,"OptionsList":[[200,1,9],[4,10,1]]}])");
    }

    static std::string told(const std::optional<AwardHead>& head) {
        if (!head) return "none";
        const char* kind = head->isDragon ? "dragon " : head->isMinister ? "minister " : "consort ";
        return kind + head->id.text() + " by " + head->itemId.text();
    }
};
}

TEST_F(AwardHeadsTest, TheFirstFamousCharacterOfAListIsFound) {
    // The order of the list decides: the consort comes before the minister who follows her. A
    // dragon does not count as a star here. The pack is followed through (4, 10) to (3, 100), and
    // the head names item 100, not the pack.
    for (const auto& [awards, star] :
        {std::pair{"null", "none"}, {"[[3,101,1],[4,99,1],[50,1,1]]", "none"},
            {"[[3,101,1],[3,200,1],[3,100,1]]", "consort 35 by 200"}, {"[[9030,5,1],[3,200,1]]", "minister 30 by 100"}})
        EXPECT_EQ(told(getStarMinisterIdList(Value::parse(awards))), star) << awards;
    // A dragon found through a material keeps the material's own id: (51, 2) gives "by 2", though
    // it composes into (50, 1).
    EXPECT_EQ(told(getDragonMinisterIdList(Value::parse("[[3,100,1],[50,9,1],[51,2,1]]"))), "dragon 42 by 2");
    const auto previewed = welfare::getDragonByAwardlist(Value::parse("[[51,2,1],[50,9,1],[51,2,1]]"));
    ASSERT_EQ(previewed.size(), 2u) << "a preview shows him once for each award";
    EXPECT_EQ(previewed[1].id, 42);
}

TEST_F(AwardHeadsTest, ARankingPrefersItsMainAwardsButAnyDragonToAnyStar) {
    // The main awards have their star in the second tier and the extra awards in the first. The
    // main one wins all the same, and the tier, counted from 1, is 2.
    const Value personal =
        Value::parse(R"({"Range":[[1,1],[2,3]],"AwardList":[[],[[3,100,1]]],"ExtraAwardList":[[[3,200,1]],[]]})");
    const RankingHead star = headOfRanking(personal, {}).value();
    EXPECT_EQ(told(star.head), "minister 30 by 100");
    EXPECT_EQ(star.tier, 2);
    EXPECT_FALSE(star.isOfAlliance);

    // The alliance's dragon goes before the personal star, although that star is in the main
    // awards.
    const Value alliance = Value::parse(R"({"Range":[[1,1]],"AlliancePAwardList":[[[50,1,1]]]})");
    const RankingHead dragon = headOfRanking(personal, alliance).value();
    EXPECT_EQ(told(dragon.head), "dragon 42 by 1");
    EXPECT_TRUE(dragon.isOfAlliance);
}

TEST_F(AwardHeadsTest, APostersHeadTellsItsTierWhenItIsTapped) {
    // Without awards there is still a group to insert, only an empty one.
    EXPECT_TRUE(showStarMinister({}, {}, {})->children().empty());
    int tier = 0;
    const GroupPtr head = showStarMinister(Value::parse(R"({"Range":[[1,1],[2,3]],"AwardList":[[],[[3,100,1]]]})"), {},
        [&](int ofTier, bool) { tier = ofTier; });
    // The head must be on the stage and in its place before the tap, or the tap would not meet it
    // and tier would stay 0.
    stage().root()->insert(head);
    head->setXY(300, 300);
    tapAt(300, 300);
    EXPECT_EQ(tier, 2);
}
