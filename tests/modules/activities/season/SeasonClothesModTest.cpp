/*
 * Plays the season's clothes and lottery against scripted server replies. A test joins a season,
 * fills the config tables it needs, sends a request through a mod, and hands the reply to agree(),
 * which returns what was sent. The reply is merged into the season's role data, its red marks or
 * the player's resources, and the tests read their results there. A request has to go out before
 * its reply is given.
 */
#include "modules/activities/season/SeasonClothesMod.h"
#include "configs/CfgManager.h"
#include "modules/activities/season/SeasonLotteryMod.h"
#include "modules/activities/season/SeasonTest.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"

namespace {
class SeasonClothesModTest : public SeasonTest {
protected:
    // Five of the six rows carry ActivityType 2025 and belong to the season. Row 9 has another
    // type and the widest GetRank, so it would show up if the type were ignored. Only 1027 has a
    // rank range and an unlock count.
    void joinWithClothes() {
        join();
        setTable("TcItemClothes", R"([{"ItemId":1027,"ActivityType":2025,"GetRank":[1,3],"ForeverUnlockTimes":5},
            {"ItemId":500,"ActivityType":2025},{"ItemId":1023,"ActivityType":2025},{"ItemId":502,"ActivityType":2025},
            {"ItemId":501,"ActivityType":2025},{"ItemId":9,"ActivityType":1,"GetRank":[1,99]}])");
    }
    SeasonClothesMod& clothes = seasonClothesMod();
};
using SeasonLotteryModTest = SeasonTest;
}

TEST_F(SeasonClothesModTest, TheBestChooseForAWhileAfterTheEnd) {
    struct Case {
        const char *now, *mainData;
        std::optional<std::int64_t> left;
        bool mayChoose;
    };
    const char *earned = R"({"SeasonRank":3,"SeasonHasAward":2})", *soonAfter = "2026-05-10 00:01:40";
    // The time left is the end plus ChooseClothesTime minus now. At 100 seconds past the end, a
    // ChooseClothesTime of 100 leaves 0, and without one the window is 8900 seconds, which leaves
    // 8800. Choosing also needs a rank inside GetRank [1,3], SeasonHasAward at 2 and no
    // IsGetClothes, while the countdown runs regardless of these three.
    for (const auto& [now, mainData, left, mayChoose] :
        {Case{soonAfter, earned, 8800, true}, {"2026-05-09 23:59:59", earned, {}, false},
            {soonAfter, R"({"SeasonRank":3,"SeasonHasAward":2,"ChooseClothesTime":100})", 0, false},
            {soonAfter, R"({"SeasonRank":4,"SeasonHasAward":2})", 8800, false},
            {soonAfter, R"({"SeasonRank":3,"SeasonHasAward":0})", 8800, false},
            {soonAfter, R"({"SeasonRank":3,"SeasonHasAward":2,"IsGetClothes":1})", 8800, false}}) {
        joinWithClothes();
        setNow(now);
        enterSeason(mainData);
        EXPECT_EQ(clothes.getSeasonClothesEnterTime(), left) << mainData;
        EXPECT_EQ(clothes.getSeasonClothesEnterShowFlag(), mayChoose) << mainData;
    }
}

TEST_F(SeasonClothesModTest, EachChoiceCountsTowardsOwningThem) {
    joinWithClothes();
    enterSeason(R"({"ChooseClothesRed":true})");
    // ChooseTimes is a running total, not a step: of the 5 unlock times, 1 leaves 4 and 3 leaves
    // 2. An empty ChooseData keeps the last total.
    for (const auto& [reply, left] : {std::pair{R"({"ChooseData":{"ClothesId":1027,"ChooseTimes":1}})", 4},
             {R"({"ChooseData":{"ClothesId":1027,"ChooseTimes":3}})", 2}, {R"({"ChooseData":{}})", 2}}) {
        clothes.getSeasonChooseClothes(1027);
        EXPECT_EQ(agree(19751, reply)["ClothesId"], 1027);
        EXPECT_EQ(clothes.getSeasonLeftUnlockTimes(1027), left);
    }
    // Three choices of the same clothes make one entry in ChooseDataList, and the palace reply,
    // given no content here, does not drop it.
    clothes.getSeasonClothesPalace();
    agree(19750);
    EXPECT_EQ(seasonMod().getSeasonRoleData()["ChooseDataList"].size(), 1);
    EXPECT_EQ(seasonMod().getSeasonRoleData()["IsGetClothes"], 1);
    EXPECT_EQ(seasonMod().getSeasonRedData("ChooseClothesRed"), false);
}

TEST_F(SeasonClothesModTest, ListedClothesComeLastAndHiddenOnesNotAtAll) {
    joinWithClothes();
    // The enum names 1023 and 1027, which therefore follow 500 and 501 although 1027 is the first
    // row of the table.
    cfgManager()["enum"].set("SEASON_CLOTHES", Value::parse(R"({"ONE":[1023,1024],"OTHER":[1026,1027]})"));
    const Value everywhere = Value::list({cfgManager()["enum"]["DEFAULT_SHOW_CLASS_CHANNEL"]});
    setTable("TcShowClothes", "[]");
    // The rows pushed below reach the mod because this Value shares its contents with the table; a
    // deep copy would leave the table empty.
    const Value visible = dataMod().getTcData("TcShowClothes");
    // 502 drops out because its row has OnlyOwnerCanSee, and 9 because of its ActivityType.
    for (int id : {9, 500, 501, 502, 1023, 1027})
        visible.push({{"ItemId", id}, {id == 502 ? "OnlyOwnerCanSee" : "AllCanSee", everywhere}});
    EXPECT_TRUE(same(clothes.getSeasonClothes(), "[500,501,1023,1027]"));
}

TEST_F(SeasonClothesModTest, StarsAddChoicesForTheFirstOnly) {
    join();
    setTable("TcCrossSeasonDan", R"([{"DanId":1,"DanType":1,"AddChooseTimes":7},
        {"DanId":2,"DanType":2,"AddChooseTimes":0},{"DanId":3,"DanType":2,"AddChooseTimes":2}])");
    EXPECT_EQ(clothes.getEveryAddNeedStar(), 2);
    // The first rank has one choice to begin with, and a dan of DanType 2 adds its AddChooseTimes:
    // 1 + 2 = 3 for dan 3. Dan 1 adds nothing despite its 7, nor does the unknown dan 9, and rank
    // 2 gets none at all.
    for (const auto& [rank, dan, choices] : {std::array{1, 3, 3}, {1, 1, 1}, {1, 9, 1}, {2, 3, 0}})
        EXPECT_EQ(clothes.getFirstRankAddUnlockTime(rank, dan), choices) << rank << " " << dan;
    enterSeason(R"({"SeasonRank":1,"Dan":3})");
    EXPECT_EQ(clothes.getFirstRankAddUnlockTime(), 3);

    // Dan 3 keeps its own 2 here, yet the bonus is gone, so the answer depends on more of the
    // table than the player's row.
    setTable("TcCrossSeasonDan", R"([{"DanId":1},{"DanId":3,"DanType":2,"AddChooseTimes":2}])");
    EXPECT_EQ(clothes.getEveryAddNeedStar(), 0);
    EXPECT_EQ(clothes.getFirstRankAddUnlockTime(), 1);
}

TEST_F(SeasonLotteryModTest, ChancesAreRoundedUp) {
    // The weight is the fifth number of an entry. One of three equal weights is 0.33333..., raised
    // at the fifth decimal to 0.33334. A pool whose weights add up to 0 gives 0 instead of
    // dividing by it.
    for (const auto& [pool, chance] : {std::pair{"[[0,0,0,0,1],[0,0,0,0,1],[0,0,0,0,1]]", 0.33334},
             {"[[0,0,0,0,1],[0,0,0,0,3]]", 0.25}, {"[[0,0,0,0,0]]", 0}})
        EXPECT_DOUBLE_EQ(SeasonLotteryMod::calAwardWeight(Value::parse(pool), 1), chance) << pool;
}

TEST_F(SeasonLotteryModTest, ADrawPaysFromAllPoolsAndTheDotFollowsTheTickets) {
    join();
    SeasonLotteryMod& lottery = seasonLotteryMod();
    lottery.enterLottery();
    agree(19710, R"({"MiniRare":1,"RareAward":[]})");
    lottery.setLotteryChooseTimes(5);
    lottery.lottery(10);
    const Value sent = agree(19711, R"({"MiniRare":6,"RemainingItem":[9049,1,2],"CommonAwardList":[[203,0,1]],
        "CritAwardList":[[203,0,10]],"RareAwardList":[[203,0,100]]})");
    // Consume is the price times the chosen count, 10 * 5 = 50. The three award lists then add up
    // to 1 + 10 + 100 = 111.
    EXPECT_TRUE(same(picked(sent, {"Count", "Consume"}), R"({"Count":5,"Consume":50})"));
    EXPECT_TRUE(same(lottery.getLotteryData(), R"({"MiniRare":6,"RareAward":[]})"));
    EXPECT_EQ(roleMod().getResource("Golds"), 111);

    // A reply without RemainingItem leaves the 2 tickets and the mark as they were; a count of 0
    // puts the mark out.
    for (const auto& [reply, tickets] : {std::pair{"{}", 2}, {R"({"RemainingItem":[9049,1,0]})", 0}}) {
        lottery.lottery(10);
        agree(19711, reply);
        EXPECT_EQ(itemMod().getItemNum(9049, 1), tickets);
        EXPECT_EQ(seasonMod().getSeasonRedData("LotteryRed"), tickets > 0);
    }
    join();
    EXPECT_EQ(lottery.getLotteryChooseTimes(), 1);
}
