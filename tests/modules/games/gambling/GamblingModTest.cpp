/*
 * Checks the dice game from entering the desk to throws, awards and achievements. Entering asks
 * the server for the desk, and its reply decides whether a throw is sent at all; an agreed throw
 * then updates score, level and the awards still to be chosen. The dice tables are checked apart
 * from that, with a reader of faces written independently of them. Red points come both from the
 * scene's data and from a separate request that the main screen makes.
 */
#include "modules/games/gambling/GamblingMod.h"

#include "ClientTest.h"
#include "modules/games/gambling/dice.h"
#include "modules/player/item/ItemMod.h"
#include "scene/SceneManager.h"
#include "ui/Finger.h"

#include <algorithm>

namespace {
// The result that a player would read from the dice.
int ruleShownBy(const std::vector<int>& faces) {
    // Goes from the rarest result down and returns at the first match, so the order matters: a
    // later line relies on the earlier ones having ruled out their cases.
    const auto count = [&](int face) { return std::ranges::count(faces, face); };
    // Fours count for themselves and are left out of alike, which holds the largest number of any
    // other equal face.
    const auto fours = count(4), alike = std::max({count(1), count(2), count(3), count(5), count(6)});
    if (fours == 6) return 12;
    if (alike == 6) return count(1) == 6 ? 11 : 10;
    if (fours == 5 || alike == 5) return fours == 5 ? 9 : 8;
    // Four fours with two ones is the highest result, so it has to be told from plain four fours
    // here.
    if (fours == 4) return count(1) == 2 ? 13 : 7;
    // The comparison is by position, so the dice of this rule must come in rising order.
    if (faces == std::vector{1, 2, 3, 4, 5, 6}) return 6;
    if (fours == 3) return 5;
    // Only the first face is counted, so four alike are recognised when one of them leads, as in 2
    // 2 2 2 4 5. What remains is told by its fours: none is 1, one is 2, two are 3.
    if (std::ranges::count(faces, faces[0]) == 4) return 4;
    return int(fours) + 1;
}

class GamblingModTest : public ClientTest {
protected:
    static GamblingMod& game() { return gamblingMod(); }
    // Answers the entry request, which has to be done before a throw, as the reply sets whether
    // the desk is open.
    void enter(const char* reply) {
        game().enterGambling();
        agree(12201, reply);
    }
};
}

TEST_F(GamblingModTest, TheDiceShowTheirRule) {
    // The faces are drawn at random, so each rule is tried 200 times.
    for (int rule = 1; rule <= 13; ++rule)
        for (int round = 0; round < 200; ++round) ASSERT_EQ(ruleShownBy(dice::getDicePointTable(rule)->faces), rule);
    EXPECT_FALSE(dice::getDicePointTable(14));
    // The pairs sit on the edges of the ranges: 30650 is the last chance of rule 1 and 30651 the
    // first of rule 2, while rule 13 has just 99969 to 100000.
    for (const auto& [chance, rule] : {std::pair(1, 1), {30650, 1}, {30651, 2}, {99968, 12}, {99969, 13}, {100000, 13}})
        EXPECT_EQ(dice::ruleOf(chance), rule) << chance;
}

TEST_F(GamblingModTest, OnlyAnOpenDeskTakesAThrow) {
    login();
    // A missing status is treated like 2, not like an open desk.
    for (const auto& [reply, type] : {std::pair(R"({"OpenStatus": 0})", 2), {R"({"OpenStatus": 2})", 3}, {"{}", 3}}) {
        enter(reply);
        EXPECT_EQ(game().dialogType(), type);
        bool hasFailed = false;
        // The failure is reported at once, without a request, so the caller is not left waiting.
        game().normalGambling(0, [&] { hasFailed = true; });
        EXPECT_TRUE(hasFailed && !isAsked(12203));
    }
    EXPECT_FALSE(game().getIfFirst());
}

TEST_F(GamblingModTest, OnceInALoginTheMainScreenLearnsOfAwardsThatWait) {
    const auto goHome = [] {
        sceneManager().goTo("scene.placeMap.placeMapScene");
        passTime(100);
    };
    const char *over = "2001-01-01 00:00:00", *never = "2100-01-01 00:00:00";
    // Each pass is a new login. The question goes out only while AwardEndTime lies ahead, and the
    // agree below answers the one from the second pass.
    for (const char* end : {over, never}) {
        login({{"MoonActivity", {{"ActivityId", 5}, {"StartTime", "2000-01-01 00:00:00"}, {"AwardEndTime", end}}}});
        goHome();
        EXPECT_EQ(isAsked(12206), end == never);
    }
    agree(12206, R"({"AchievementRed": {"1": true}, "RankRed": true})");
    goHome();
    EXPECT_FALSE(isAsked(12206));
    EXPECT_TRUE(game().getRedPointStatus(GamblingMod::personal, true));
    EXPECT_EQ(game().getGamblingData("RankRed"), Value(true));
    enter(R"({"OpenStatus": 1})");
    // Learning of waiting awards on the main screen does not count as a visit to the desk.
    EXPECT_TRUE(game().getIfFirst()) << "he has not been there yet";
}

TEST_F(GamblingModTest, AThrowRaisesTheDeskByOneLevelAtMost) {
    setTable("TcMoonDesk", R"([{"Id": 1}, {"Id": 2, "NeedScore": 50}, {"Id": 3, "NeedScore": 51}])");
    login(Value::parse(R"({"TbItem": [{"ItemType": 3, "ItemId": 19, "Count": 4}]})"));
    enter(R"({"OpenStatus": 1, "Lv": "1", "Score": 0})");
    Value thrown;
    const Listener onThrow([&](const Value& reply) { thrown = reply; });
    eventManager().addEventListener("normal_gambling", onThrow);
    // The score goes 50, 100, 150. Fifty is enough for level 2 but one short of the 51 for level
    // 3, which the second throw reaches; the third has no higher desk to go to. Lv arrives as text
    // and still compares as a number.
    for (const int level : {2, 3, 3}) {
        game().normalGambling(0, [] { ADD_FAILURE(); });
        agree(12203, R"({"AddScore": 50, "RuleId": 2, "NumList": [6, 5, 4, 3, 3, 1], "MoonVoucherLimitGoodsNums": 8})");
        EXPECT_EQ(game().getGamblingData("Lv"), level);
    }
    EXPECT_EQ(game().getGamblingData("MoonVoucherLimitGoodsNums"), 8);
    EXPECT_TRUE(same(thrown["table"], "[6, 5, 4, 3, 3, 1]"));
    EXPECT_EQ(thrown["showNum"], 1);
    // None of the three normal throws takes one of the four items.
    EXPECT_EQ(itemMod().getItemNum(3, 19), 4);

    bool hasFailed = false;
    game().normalGambling(0, [&] { hasFailed = true; });
    // A lost reply must reach the same failure callback as a refused throw.
    answer(12203);
    EXPECT_TRUE(hasFailed);
}

TEST_F(GamblingModTest, AwardsAreChosenAtTheDeskOfTheirThrow) {
    setTable("TcMoonDesk", R"([{"Id": 1}, {"Id": 2, "NeedScore": 10}])");
    setTable("TcMoonRule", R"([{"Id": 6, "ChooseNum": 2}])");
    const Value event = Value::parse(R"({"MoonActivity": {"ActivityId": 5}})");
    login(event);
    enter(R"({"OpenStatus": 1, "Lv": 1, "Score": 0})");
    game().normalGambling(0);
    // The throw was made at desk 1, though its 50 points lift the player to level 2. Rule 6 allows
    // two awards.
    agree(12203, R"({"AddScore": 50, "RuleId": 6})");
    // After a new login the server reports level 2 only, so the open choice and its desk must have
    // been kept from before.
    login(event);
    enter(R"({"OpenStatus": 1, "Lv": 2, "Score": 50})");
    EXPECT_EQ(game().awardsToChoose(), 2);
    EXPECT_EQ(game().deskToChooseFrom(), 1);
    game().chooseItem(Value::list({1, 2}));
    agree(12204, "{}");
    EXPECT_EQ(game().awardsToChoose(), 0);
}

TEST_F(GamblingModTest, PoolsPutRareAwardsFirst) {
    setTable("TcMoonPool",
        R"([{"DeskId": 1, "Item": [5, 1, 1], "PoolClass": 1}, {"DeskId": 1, "Item": [5, 2, 1], "PoolClass": 2},
        {"DeskId": 2, "Item": [5, 3, 1], "PoolClass": 3}])");
    login();
    // Desk 1 has classes 1 and 2; the higher class comes first and keeps its place in the table,
    // 2, as index.
    EXPECT_EQ(GamblingMod::getDeskAwardCfg(1)[1]["index"], 2);
    // Awards come as lists or as records with named fields, and both forms have to be understood.
    const Value awards = Value::parse(R"([[5, 1, 1], {"ItemType": 5, "ItemId": 2, "Count": 1}, [5, 3, 1], [5, 1, 4]])");
    EXPECT_EQ(GamblingMod::distinguishAward(awards).first.size(), 1);
    EXPECT_TRUE(same(GamblingMod::distinguishAward(awards).second, "[[5, 1, 1], [5, 1, 4]]"));
    game().setAwardHistory(awards);
    // Equal items are added up in the history: 1 and 4 of item 1 become 5.
    EXPECT_TRUE(same(game().getGamblingData("AwardHistory"), "[[5, 1, 5], [5, 2, 1], [5, 3, 1]]"));
}

TEST_F(GamblingModTest, AnAchievementIsRedUntilItsReachedStepsAreClaimed) {
    login();
    game().getMoonAchievement({}, {}, true);
    // Status 2 is a claimed step and 1 a reached one that waits: with 3 reached, the second step
    // is open, so class 1 is red.
    agree(12205,
        R"({"MoonAchievementData": [{"AchievementClass": 1, "Type": 7, "AchieveStatus": [2, 1], "Config": [1, 3], "ReachCount": 3}]})");
    EXPECT_TRUE(game().getRedPointStatus(1));
    EXPECT_FALSE(game().getRedPointStatus(2));
    game().getAchievementAward({{"AchievementClass", 1}, {"AchievementType", 7}}, {}, {});
    agree(12202, R"({"AchieveStatus": [2, 2], "AwardList": [[5, 1, 1]]})");
    game().haveAwardNotGet();
    agree(12206, R"({"RankRed": true})");
    // With true the red from the separate request counts too, so RankRed shows; without it only
    // the achievements count, and their steps are now all claimed.
    EXPECT_TRUE(game().getRedPointStatus(1, true));
    EXPECT_FALSE(game().getRedPointStatus(1));
    EXPECT_EQ(itemMod().getItemNum(5, 1), 1);
}
