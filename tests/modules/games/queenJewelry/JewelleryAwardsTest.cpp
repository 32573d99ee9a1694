/*
 * Covers the awards of the jewellery game in its own and cross editions: those for merging, for
 * stages, for rank, and the pill exchange. Most tests enter an edition, feed it replies and look
 * at statuses, items and red dots together. What is claimed has to outlast later replies and syncs
 * that do not mention it. The rank tests also depend on the clock and on the id of the event.
 */
#include "JewelleryFixture.h"
#include "enum/ITEMTYPE.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/item/ItemMod.h"

using JewelleryAwardsTest = JewelleryFixture;

TEST_F(JewelleryAwardsTest, MergeRecordsUnlockTheirAwards) {
    enter();
    JewelleryAwards& awards = own().awards;
    Value told = Value::table();
    const Listener listener([&](const Value& event) { told.push(event["index"]); });
    eventManager().addEventListener("update_queen_jewelry_unlock_award_view", listener);
    for (const int prop : {2, 3, 10, 10}) own().grid.updateMergeRecord(prop);
    // A prop unlocks the award one below its number, so 2, 3 and 10 give 1, 2 and 9. The second 10
    // gives award 10, as there is no higher prop to earn it with.
    EXPECT_TRUE(same(told, "[1, 2, 9, 10]"));
    EXPECT_TRUE(same(own().getLocalData()["mergeRecord"]["3"], "[5, 1]"));
    for (const auto& [id, status] : {std::pair(1, R"({"unlock": true})"), {2, R"({"unlock": true, "award": 0})"},
             {3, "{}"}, {10, R"({"unlock": true, "award": 0})"}, {11, "{}"}})
        EXPECT_TRUE(same(awards.getMergeRecordAwardStaus(id), status)) << id;

    Value shown;
    // The callback receives data prepared for the view: OldLv is 2 beside the level 3 that the
    // reply brings.
    awards.getQueenJewelryUnlockData(10, [&](const Value& reply) { shown = reply; });
    EXPECT_TRUE(same(agree(16607, R"({"MergeAwardStat": [10], "AwardList": [{"ItemType": 301, "ItemId": 4, "Count": 1,
        "Extra": {"IntimateLv": 3, "Intimate": 0}}]})"),
        R"({"ActionId": 16607, "MergeId": 10})"));
    EXPECT_EQ(awards.getMergeRecordAwardStaus(10)["award"], 1);
    EXPECT_EQ(shown["Name"], "P10");
    EXPECT_EQ(shown["tIntimate"]["OldLv"], 2);
}

TEST_F(JewelleryAwardsTest, AClaimedAwardStaysClaimedWhenAReplyLeavesItOut) {
    enter(cross());
    cross().updateData({{"RoleRecord", Value::parse(R"({"MergeRecord": {"2": [4, 4]}, "MergeAwardStat": []})")}});
    EXPECT_TRUE(cross().awards.getMegerAwardRed());
    cross().awards.getQueenJewelryUnlockData(1);
    agree(19107, R"({"MergeAwardStat": [1]})");
    cross().play.startAnew();
    // RoleRecord comes without MergeAwardStat. Taking that for an empty list would make award 1
    // claimable again and light its dot.
    agree(19104, R"({"RoleRecord": {"CurScore": 0}})");
    EXPECT_FALSE(cross().awards.getMegerAwardRed());
}

TEST_F(JewelleryAwardsTest, TheSpecialTrackIsSummedByItemAndOpenedByItsPurchase) {
    enter();
    enter(cross());
    EXPECT_EQ(own().awards.getQueenJewelrySpecialAwardlist().size(), 4);
    // Lists count from 1: the first row is of item type 301, and the second has a summed count of
    // 3.
    EXPECT_EQ(own().awards.getQueenJewelrySpecialAwardlist()[1][1], 301);
    EXPECT_EQ(own().awards.getQueenJewelrySpecialAwardlist()[2][3], 3);

    // Each edition has its own UnlockId. Cross comes second, so its dark dot after the free award
    // shows that the own purchase did not open its special track.
    for (const auto& [game, delivery] :
        {std::pair<Jewellery*, const char*>(&own(), R"({"Stat": 5, "RechargeUnlock": {"UnlockId": 1}})"),
            {&cross(), R"({"Stat": 5, "RechargeUnlock": {"UnlockId": 6}})"}}) {
        EXPECT_TRUE(game->awards.getActiveRed());
        game->awards.getQueenActiveAwardStatus(1);
        // The edition supplies its own action number, so one body of the loop serves both.
        agree(game->edition.action(jewellery::Action::stageAward),
            R"({"ActiveFreeAwardStat": [1], "FreeAwardList": [[200, 0, 5]]})");
        EXPECT_FALSE(game->awards.getActiveRed());
        deliver(delivery);
        EXPECT_TRUE(game->awards.getActiveRed());
    }
    EXPECT_EQ(itemMod().getItemNum(200, 0), 10);
}

TEST_F(JewelleryAwardsTest, ARankAwardWaitsForTheAwardStageAndIsClaimedOnce) {
    JewelleryRanks& ranks = cross().ranks;
    ranks.getQueenJewelryActivityRank(2);
    EXPECT_TRUE(same(agree(19109, R"({"Rank": 3, "Score": 80})"),
        R"({"ActionId": 19109, "ActivityId": "x1", "RankType": 2, "Start": 0, "End": 9})"));
    EXPECT_EQ(seasonMod().getSecondStageStatus(2012, "nowProgressValue"), 80);
    // A rank within reach is not enough: the status stays 0 while the event runs, turns 1 in the
    // award stage and 2 after the claim, and the dot is lit only at 1.
    EXPECT_EQ(ranks.queenJewelryRankActivityDate(2)["AchieveStatus"], 0);
    EXPECT_FALSE(cross().getCrossQueenRedStatus("rank"));

    setNow("2026-05-04 00:00:00");
    EXPECT_EQ(ranks.queenJewelryRankActivityDate(2)["AchieveStatus"], 1);
    EXPECT_TRUE(cross().getCrossQueenRedStatus("rank"));
    ranks.getQueenJewelryActivityAward(2);
    agree(19110, R"({"AwardList": [[200, 0, 5]], "NewSmallHeadId": 8})");
    EXPECT_EQ(ranks.queenJewelryRankActivityDate(2)["AchieveStatus"], 2);
    EXPECT_FALSE(cross().getCrossQueenRedStatus("rank"));
    // Five items and one head: the head comes from NewSmallHeadId and not from the award list, and
    // the sum covers both.
    EXPECT_EQ(itemMod().getItemNum(200, 0) + itemMod().getItemNum(ITEMTYPE::HEAD_ITEM, 8), 6);
}

TEST_F(JewelleryAwardsTest, ASyncFromBeforeTheClaimLightsNoDotAgain) {
    enter();
    own().ranks.setOneScoreRankAwardRedRot(true);
    EXPECT_TRUE(own().ranks.getEntranceRedStatus());
    own().ranks.getQueenJewelryActivityAward(1);
    agree(16610);
    // This repeats what a sync sent before the claim would say, and the claim has to win over it.
    own().ranks.setOneScoreRankAwardRedRot(true);
    EXPECT_FALSE(own().ranks.getEntranceRedStatus());
}

TEST_F(JewelleryAwardsTest, ADotIsThatOfTheEventOfWhichTheServerHasToldIt) {
    // Enters with the given event id and start time in place of the scene's own and returns
    // whether the rank dot is still lit afterwards.
    const auto enterEvent = [this](int id, const char* start) {
        const Value reply = scene();
        reply.set("ActivityCfg", {{"ActivityId", id}, {"StartTime", start}});
        own().play.enter();
        answer(16601, reply);
        return own().ranks.getEntranceRedStatus();
    };
    const char *lastWeek = "2026-04-24 00:00:00", *tomorrow = "2026-05-02 00:00:00";
    // If the login names an event, its id must match the one entered. If it names none, the start
    // time decides: an event that began before the login may own the dot, and one that begins
    // after it cannot.
    const struct {
        const char* what;
        Value named;
        int event;
        const char* start;
        bool isLit;
    } cases[] = {{"the login names no event", {}, 1, lastWeek, true}, {"it names this one", 1, 1, lastWeek, true},
        {"it names the last one", 1, 2, lastWeek, false},
        {"it names none, and this one has begun since", {}, 2, tomorrow, false}};
    for (const auto& [what, named, event, start, isLit] : cases) {
        logout();
        // Every case plays as a new role, so that nothing kept for the last one can decide the
        // result.
        role++;
        login({{"QueenJewelryActivity", Value{{"ActivityId", named}, {"HistoryRankRed", true}}}});
        // Before the entry no event is known to compare with, so the dot is shown as the server
        // told it.
        EXPECT_TRUE(own().ranks.getEntranceRedStatus()) << what;
        EXPECT_EQ(enterEvent(event, start), isLit) << what;
        EXPECT_FALSE(enterEvent(9, lastWeek)) << what << ", and the next one follows";
    }
}

TEST_F(JewelleryAwardsTest, PillsAreTradedForItemsIntimacyAndScore) {
    enter(cross());
    itemMod().updateItemNum(ITEMTYPE::CHEAT_ITEM, 4, 12);
    // Without an exchange row there is nothing to spend the 12 pills on. The row then asks for 10
    // of item 4, which they cover.
    EXPECT_FALSE(cross().getCrossSetRedStatus());
    setTable("TcCrossQueenJewelryExchange", R"([{"Id": 2, "UseItemList": [9036, 4, 10]}])");
    EXPECT_TRUE(cross().getCrossSetRedStatus());

    Value gains;
    cross().pills.getPillExchangeAward(2, [&](const Value& reply) { gains = reply["SpecialAwardList"]; });
    agree(19111, R"({"Rank": 2, "Score": 60, "RoleRecord": {"ActiveValue": 65}, "AwardList": [[200, 0, 5],
        {"ItemType": 301, "ItemId": 0, "Extra": {"IntimateLv": 2, "AddIntimate": 6, "Intimate": 15}}]})");
    // A gain is the new value less the old one and is not cut at zero: the reply's ActiveValue of
    // 65 is below the one held, which gives -60.
    EXPECT_TRUE(same(gains, R"({"AddIntimate": 6, "AddActiveValue": -60, "AddScore": 60})"));
    // The reply has no RemainItem, so the price is taken off here: 12 less 10 leaves 2, too few
    // for another trade, and the dot goes out.
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::CHEAT_ITEM, 4), 2);
    EXPECT_EQ(itemMod().getItemNum(200, 0), 5);
    // The reply's ItemId is 0, yet the intimacy arrives at concubine 4, set to the new total of 15
    // and not raised by the 6.
    EXPECT_EQ(haremMod().getConcubineInfo(4)["Intimate"], 15);
    EXPECT_FALSE(cross().getCrossSetRedStatus());
}
