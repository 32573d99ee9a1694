/*
 * Walks through the hall of kings and saints, the worship in it, and the honours, wardrobe and
 * antiques that belong to a saint. The fixture logs in as role 7 and knows two event types, and
 * most tests feed the hall or honour reply before they look at the state it leaves. Partial
 * replies are used on purpose: some values must outlive a reply that omits them, while red marks
 * must not. Logging in as another role must forget what belonged to the first.
 */
#include "modules/rewards/annals/AnnalsMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/saintClothes.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/annals/AnnalsHonorMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "ui/GameUi.h"

namespace {
class AnnalsModTest : public ClientTest {
protected:
    AnnalsModTest() {
        login(Value::parse(R"({"TbRole":{"SaintMedalLv":1,"HeadId":2,"SmallHeadId":3},"TbResource":{"Golds":100}})"));
        // Only these two types are known, so a saint listed under any other type is left out of
        // the hall.
        setTable("TcCrossSaintCondition", R"([{"ActivityType":2009,"AntiqueId":2},{"ActivityType":2016}])");
    }
    void enter(const char* reply) {
        annalsMod().getKingSceneData({});
        agree(13501, reply);
    }
    // Turns off one feature in the configuration; the tests use it to see an event's saint and an
    // antique disappear.
    static void switchOffMatchThree() {
        cfgManager()["versionUnlock"].set(VERSION_UNLOCK_FREATURE::ANNALS::MATCH_THREE_ANNALS, false);
    }
};
}

TEST_F(AnnalsModTest, TheHallHoldsTheSaintsOfKnownEventsAndAKingOrAVacancyForEachTitle) {
    // Type 7 is unknown and falls away, which leaves 2. Type "2009" and the role id "7" come as
    // text and must still match their numbers.
    const char* hall = R"({"LatestSaint":[2009],"MonarchShowRed":1,"CurrentSaintList":[[7,{"SaintNickName":"No"}],
        ["2009",{}],[2016,{"SaintRid":"7","SaintNickName":"Me"}]],"MonarchData":[{"TitleId":2,"NickName":"Bo"},{"TitleId":4}]})";
    enter(hall);
    EXPECT_EQ(annalsMod().getCurrentSaintList().size(), 2);
    EXPECT_TRUE(annalsMod().getCrossSaintData(2009)[2]["LatestSaint"]);
    EXPECT_TRUE(annalsMod().checkSelfSaintInKingScene());
    // Titles 1 and 3 are missing from the reply and are filled with vacancies that carry a HeadId
    // of their own.
    EXPECT_TRUE(same(annalsMod().getMonarchData(),
        R"([{"TitleId":1,"HeadId":5},{"TitleId":2,"NickName":"Bo"},{"TitleId":3,"HeadId":6},{"TitleId":4}])"));
    EXPECT_TRUE(redDotMod().getDotFlag("king_achievement"));

    switchOffMatchThree();
    enter(hall);
    // With the feature off, the saint of 2016 no longer counts, and the record of 2009 is empty,
    // so nobody is left.
    EXPECT_FALSE(annalsMod().checkAnySaintInKingScene());
    annalsMod().getKingAchievementAward(1, {});
    agree(13506, R"({"MonarchShowRed":false,"AwardList":[[3,1,2]]})");
    EXPECT_FALSE(redDotMod().getDotFlag("king_achievement"));
    EXPECT_EQ(itemMod().getItemNum(3, 1), 2);
    // The hall of role 7 had a king for title 2; after a login as role 8 he must be gone.
    role = 8;
    login();
    EXPECT_FALSE(annalsMod().checkTitleKingExist(2));
}

TEST_F(AnnalsModTest, WorshipBringsGoldFromAKingAndCostsAnItemAtASaint) {
    enter(R"({"IsAsk":0,"CanWorship":1,"WorshipCount":0})");
    annalsMod().worshipKing(Point{10, 20}, 2, "bo", {});
    // GameGold is the new total: the login gave 100 and the reply sets 130, it does not add it.
    agree(13503, R"({"IsAsk":1,"GameGold":130})");
    EXPECT_EQ(roleMod().getResource("Golds"), 130);
    ASSERT_EQ(gameUi().shownAwardEffects().size(), 1u);
    annalsMod().worshipSaint(2009, "bo", {});
    // LeftItem sets the count of what was paid with to 4, while AwardList adds to what the player
    // has.
    agree(13511, R"({"WorshipCount":1,"LeftItem":{"ItemType":3,"ItemId":1,"Count":4},"AwardList":[[3,2,1]]})");
    EXPECT_EQ(itemMod().getItemNum(3, 1), 4);
    EXPECT_EQ(itemMod().getItemNum(3, 2), 1);
    // Both replies are merged into one record, so CanWorship survives although neither of them
    // repeats it.
    EXPECT_TRUE(same(annalsMod().getTRoleData(), R"({"IsAsk":1,"CanWorship":1,"WorshipCount":1})"));
}

TEST_F(AnnalsModTest, GloryWaitsWhileAReachedStageIsUnclaimed) {
    setTable("TcSaintStageCfg", R"([{"SaintCount":0},{"StageId":1,"SaintCount":1},{"StageId":2,"SaintCount":2},
        {"StageId":3,"SaintCount":3}])");
    // Two saints reach stages 1 and 2. Stage 2 is claimed and stage 1 is not, so glory waits;
    // stage 3 needs a third saint and does not count.
    enter(R"({"Count":2,"StageStatus":[2]})");
    EXPECT_TRUE(annalsMod().getSaintSageKingGlory());
    annalsMod().getSageKingGloryAchievementAward(1, {});
    agree(13508, R"({"StageStatus":[1,2]})");
    // An empty reply keeps both the count of 2 and the claimed stages, so glory does not come
    // back.
    enter("{}");
    EXPECT_EQ(annalsMod().getSaintCount(), 2);
    EXPECT_FALSE(annalsMod().getSaintSageKingGlory());
}

TEST_F(AnnalsModTest, HonoursChangeAfterTheirCallback) {
    Value levelThen;
    // The callback runs before the new level is stored: it still sees 1, and 2 is there only
    // afterwards. A caller that needs the new level has to take it from the reply.
    annalsHonorMod().getSaintHonorData([&](const Value&) { levelThen = annalsHonorMod().getSaintMedalLv(); });
    agree(13513, R"({"SaintMedalLevel":2,"SaintFashionRed":true,"AntiqueRed":{"1":false}})");
    EXPECT_EQ(levelThen, 1);
    EXPECT_TRUE(annalsHonorMod().getSaintHonorRed());
    // Red marks last for one reply only: the empty one clears them, and a single true antique sets
    // them again. The second character tells the two replies apart.
    for (const char* reds : {"{}", R"({"AntiqueRed":{"7":true}})"}) {
        annalsHonorMod().getSaintHonorData({});
        agree(13513, reds);
        EXPECT_EQ(annalsHonorMod().getSaintHonorRed(), reds[1] != '}');
    }
    // The level, unlike the marks, is kept through the two replies that lack it.
    EXPECT_EQ(annalsHonorMod().getSaintMedalLv(), 2);
}

TEST_F(AnnalsModTest, TheWardrobeShowsTheStageThatWasClaimed) {
    EXPECT_TRUE(isSaintClothShown(12) && isSaintClothShown(20));
    login(Value::parse(R"({"TbRole":{"SmallHeadId":3},"HistoryData":{"MedalStage":1,"MedalAwardCfg":2}})"));
    EXPECT_FALSE(isSaintClothShown(12));
    annalsHonorMod().getSaintModelLevelAward(2, 2, {});
    agree(13514,
        R"({"HeadId":21,"AwardList":[[3,1,2]],"Fashion":{"CurrentFashion":{"ItemType":11,"ItemId":21,"Count":1,"Process":2}}})");
    EXPECT_TRUE(isSaintClothShown(21) && !isSaintClothShown(20));
    EXPECT_EQ(itemMod().getItemNum(3, 1), 2) << "also without a callback";
    EXPECT_EQ(roleMod().getHeadId(), 21);
    // The claim changes the head to 21 but must leave the small head from the login alone.
    EXPECT_EQ(roleMod().getSmallHeadId(), 3);
    role = 8;
    login();
    // The claimed stage belongs to role 7, so for role 8 the wardrobe is back to showing 12.
    EXPECT_TRUE(isSaintClothShown(12));
}

TEST_F(AnnalsModTest, AntiquesAreLeafedThroughWithoutTheUnknownAndTheSwitchedOff) {
    using enum AnnalsHonorMod::Direction;
    setTable("TcCrossSaintAntique", "[{},{},{},{},{},{},{},{},{},{},{}]");
    switchOffMatchThree();
    const Value listed = Value::list({{{"AntiqueId", 99}}});
    // The list opens with 99, which the table lacks, and goes on with 1 to 11.
    for (int id = 1; id <= 11; id++) listed.push({{"AntiqueId", id}});
    annalsHonorMod().checkSaintAntiqueAwardData(1, {});
    answer(13516, {{"Stat", 0}, {"SaintRoleAntiqueStatusList", listed}});
    // 10 is hidden by the switched-off feature, so 9 is followed by 11. Before 1 stands only the
    // unknown 99, after 11 nothing, and 10 itself has no place to go on from.
    EXPECT_EQ(annalsHonorMod().getAntiqueIndexId(9, after), 11);
    EXPECT_EQ(annalsHonorMod().getAntiqueIndexId(2, before), 1);
    EXPECT_FALSE(annalsHonorMod().getAntiqueIndexId(1, before) || annalsHonorMod().getAntiqueIndexId(11, after) ||
                 annalsHonorMod().getAntiqueIndexId(10, after));

    // Asking also leaves a mark on the device, so the same question after the new login is
    // answered with no.
    EXPECT_TRUE(AnnalsHonorMod::firstGetAntique(4));
    setLanguage("en");
    login();
    EXPECT_FALSE(AnnalsHonorMod::firstGetAntique(4)) << "after a restart";
}

TEST_F(AnnalsModTest, ACountOfAntiquesNamesAFrameOnlyAtAStageOrBeyondTheLast) {
    setTable("TcCrossSaintAntiqueStage", R"([{"AntiqueId":1,"AntiqueNum":1,"StageId":11},
        {"AntiqueId":1,"AntiqueNum":3,"StageId":12},{"AntiqueId":2,"AntiqueNum":4,"StageId":21}])");
    // For antique 1 the stages lie at 1 and 3: a count of 0 gives 0, 2 falls between them and
    // names no frame, and 3 hits stage 12 exactly.
    for (const auto& [count, stage] : {std::pair<int, Value>{0, 0}, {2, {}}, {3, 12}, {5, 21}})
        EXPECT_EQ(AnnalsHonorMod::getHeadFrameStage(1, count), stage) << count;
    EXPECT_EQ(AnnalsHonorMod::getAntiqueStageCfg(1, {}, 12)["AntiqueNum"], 3);
    EXPECT_EQ(AnnalsHonorMod::getAntiqueStageCfg(1, 4).length(), 3);
}
