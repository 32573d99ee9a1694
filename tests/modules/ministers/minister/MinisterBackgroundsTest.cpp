/*
 * Checks which picture a minister stands before, which pictures may be used, and when a new one
 * lights the academy's mark. The table gives the kinds of pictures and whom they are limited to,
 * and the bag tells which were bought. Choices and seen pictures go to the server as requests, and
 * the replies change the ministers' records. The tests that buy or mark pictures build on their
 * earlier steps, so their order counts.
 */
#include "modules/ministers/minister/MinisterBackgrounds.h"
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/ministers/minister/MinisterMarksMod.h"
#include "modules/player/item/ItemMod.h"

namespace {
class MinisterBackgroundsTest : public ClientTest {
protected:
    // A free one, two that are bought, and one of the dragon emperor 42
    MinisterBackgroundsTest() {
        // Type 1 is free, type 2 is bought and type 3 belongs to a dragon emperor. An empty limit
        // admits everyone. The free picture is not the first row, so the default has to be found
        // by its type.
        setTable("TcItemMinisterBackground", R"([{"ItemId":21,"BackgroundType":2,"MinisterLimit":[]},
            {"ItemId":20,"BackgroundType":1,"MinisterLimit":[]},{"ItemId":22,"BackgroundType":2,"MinisterLimit":[4]},
            {"ItemId":23,"BackgroundType":3,"MinisterLimit":[42]}])");
        login(Value::parse(R"({"TbMinister":[{"Id":4,"BackgroundId":22},{"Id":5}]})"));
    }
    static void buy(int background) { itemMod().addItemNum(ITEMTYPE::MINISTER_BACKGROUND_ITEM, background, 1); }

    const MinisterCfgMod& cfg = ministerCfgMod();
    MinisterMarksMod& marks = ministerMarksMod();
};
}

TEST_F(MinisterBackgroundsTest, EveryMinisterStandsBeforeAPicture) {
    EXPECT_EQ(cfg.getMinisterBgId(4), 22);
    // Minister 5 has chosen none and gets the free one.
    EXPECT_EQ(cfg.getMinisterBgId(5), 20);
    EXPECT_EQ(cfg.getMinisterBgId(77), 20) << "not the player's";
    EXPECT_EQ(cfg.getDragonEmperorBgId(42), 23);
    EXPECT_EQ(cfg.getDragonEmperorBgId(43), 20);
    EXPECT_EQ(cfg.getServerMinisterBgSwitch(), 22);

    setTable("TcItemMinisterBackground", "[]");
    login();
    // With no rows left there is still a number to return, and the list keeps its one fixed entry.
    EXPECT_EQ(cfg.getMinisterBgId(5), 1);
    EXPECT_TRUE(same(cfg.getMinisterBgList(4).second, R"([{"ItemId":9999}])"));
    setTable("TcItemMinisterBackground", R"([{"ItemId":30,"BackgroundType":1}])");
    EXPECT_EQ(cfg.getMinisterBgId(5), 30) << "the picture of before was not remembered";
}

TEST_F(MinisterBackgroundsTest, PicturesAreFreeOrBought) {
    // The order is that of the table, with 9999 at the end. Picture 22 is only for minister 4 and
    // 23 only for 42.
    EXPECT_TRUE(same(cfg.getMinisterBgList(4).first, "[21,20,22,9999]"));
    EXPECT_TRUE(same(cfg.getMinisterBgList(42).first, "[21,20,23,9999]"));
    // The common list leaves out the dragon emperor's picture but keeps 22 in spite of its limit.
    EXPECT_TRUE(same(cfg.getCommonMinisterBackgroundList(), "[21,20,22]"));
    EXPECT_TRUE(same(cfg.getAllCanUseBgIdList(), "[20]"));
    buy(22);
    EXPECT_TRUE(same(cfg.getAllCanUseBgIdList(), "[20,22]"));
    EXPECT_FALSE(cfg.getMinisterBackgroundUnlockStatus(99));
}

TEST_F(MinisterBackgroundsTest, TheServerMayMoveSeveralMinisters) {
    ministerGrowthMod().requestChangeMinisterBackground(20, 4);
    // The request names minister 4 alone, but both entries of the reply are written.
    EXPECT_TRUE(same(answer(11032, Value::parse(R"({"Stat":0,"MinisterBackgroundData":[
        {"CfgId":4,"BackgroundId":20},{"CfgId":5,"BackgroundId":22}]})")),
        R"({"ActionId":11032,"MinisterId":4,"BackgroundId":20})"));
    EXPECT_EQ(cfg.getMinisterBgId(4), 20);
    EXPECT_EQ(cfg.getMinisterBgId(5), 22);
}

TEST_F(MinisterBackgroundsTest, ABoughtPictureIsNewUntilItWasSeen) {
    EXPECT_FALSE(marks.getAcademyBuildRedStatus());
    buy(23);
    EXPECT_FALSE(marks.getAcademyBuildRedStatus()) << "that of a dragon emperor";
    buy(21);
    EXPECT_TRUE(marks.getAcademyBuildRedStatus());
    // Neither is new: 20 is free and 22 has not been bought.
    EXPECT_FALSE(marks.getBackgroundRedStatusByIdList(Value::list({20, 22})));
    // The second 21 sends nothing, so two replies are enough for three calls. Each request carries
    // the whole list seen so far.
    for (int background : {21, 21, 22}) marks.setBackgroundRedStatusByBgId(background);
    for (const char* seen : {"[21]", "[21,22]"}) EXPECT_EQ(answer(10123, {{"Stat", 0}})["NewbieGuide"], seen);
    EXPECT_FALSE(marks.getAcademyBuildRedStatus());
}

TEST_F(MinisterBackgroundsTest, AMinisterWhoCanLearnLightsTheAcademyUnlessHeFights) {
    setTable("TcMinisterDrillSkillLevel", R"([{"Cost":0},{"Cost":3}])");
    // His skill stands at level 1 and the next level costs 3 of his 9 points, so only the status
    // can keep the mark dark.
    for (auto [status, isLit] : {std::pair(0, true), {1, false}}) {
        login({{"TbMinister",
            Value::list({{{"Id", 4}, {"Status", status}, {"SkillPoint", 9}, {"DrillSkill", Value::list({1})}}})}});
        EXPECT_EQ(marks.getAcademyBuildRedStatus(), isLit) << status;
    }
    // Minister 4 still has status 1 from the last login, so the mark set here is the only reason
    // for the light.
    marks.setRedStatus(4, true);
    EXPECT_TRUE(marks.getAcademyBuildRedStatus()) << "his costume can be upgraded";
    marks.updateRedStatus(4);
    EXPECT_FALSE(marks.getAcademyBuildRedStatus());
}
