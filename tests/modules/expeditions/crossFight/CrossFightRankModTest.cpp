/*
 * Tests rankings, rank awards, promotion, the hourly list and voting. Stand prepares a player with
 * a given rank at a given time, because award status and promotion depend on both. Claims, cheers
 * and votes then go through a request and its answer, and the tests check that the result lasts
 * when dots or lists are worked out again. Tests that do not need a prepared rank call join
 * directly.
 */
#include "modules/expeditions/crossFight/CrossFightRankMod.h"
#include "modules/expeditions/crossFight/CrossFightHourMod.h"
#include "modules/expeditions/crossFight/Tournament.h"
#include "modules/expeditions/crossFight/schedule.h"
#include "modules/player/item/ItemMod.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/crossFight/TournamentStanding.h"
#include "ui/Finger.h"
#include "ui/shown.h"
#include "ui/widgets/StackPopup.h"

namespace {
// Adds two matches to the tournament, of which the second takes the first ten of the first, so
// that promotion can be worked out.
class CrossFightRankModTest : public Tournament {
protected:
    // The rank is set after the reply is routed and is not part of it, so that a test can place
    // the player inside or outside the three ranges.
    void stand(const char* now, int rank) {
        join(now);
        setTable("TcCrossFightMatch",
            R"([{"MatchId": 1, "MatchType": 1}, {"MatchId": 4, "MatchType": 2, "UpFromMatch": 1, "UpRange": [1, 10], "TicketId": 2}])");
        route(
            R"({"MatchId": 1, "MatchAwardCfg": {"RangeList": [[1, 1], [2, 10], [11, 100]], "AwardList": [[[200, 0, 9]]]}})");
        own().set("GroupRank", rank);
        // The result is dropped: the call is there for what working out the stage leaves in the
        // tournament, so it has to follow the new clock and data.
        crossFight::getCrossFightScheduleStage();
    }
    static Value group() { return crossFightRankMod().getRankAwardData(CrossFightRankMod::ofGroup); }
};
}

// No type asks for group 3, type 7 for group 1 and type 8 for group 0. The answers give the ranks
// 4, 2 and 1 in turn, so the 2 in GroupRank comes from type 7 and the 1 in ReputationPersonRank
// from type 8.
TEST_F(CrossFightRankModTest, EachRankingHasItsGroup) {
    join();
    for (const auto& [type, groupId] : {std::pair{Value(), 3}, {7, 1}, {8, 0}}) {
        crossFightRankMod().getCrossFightRankListData({{"RankType", type}}, {});
        const Value sent = answer(20625, {{"Stat", 0}, {"RankList", Value::table()}, {"Rank", groupId + 1}});
        EXPECT_TRUE(sent["GroupId"] == groupId && sent["Start"] == 0 && sent["End"] == 9) << sent.json();
    }
    EXPECT_TRUE(own()["GroupRank"] == 2 && own()["ReputationPersonRank"] == 1);
}

// The last range ends at 100, so rank 101 gets nothing and rank 100 has an award due. This is
// checked in the award time of the first stage and in the final one.
TEST_F(CrossFightRankModTest, AClaimedAwardStaysClaimed) {
    for (const char* now : {"2026-05-02 23:00:00", "2026-05-09 00:00:00"}) {
        stand(now, 101);
        EXPECT_EQ(group()["AchieveStatus"], 0);
        own().set("GroupRank", 100);
        crossFightRankMod().getRankAwardRed();
        EXPECT_TRUE(group()["AchieveStatus"] == 1 && isRed("RANK_AWARD_RED"));
        crossFightRankMod().getCrossFightRankListAward({{"RankType", 1}}, {});
        agree(20626, R"({"AwardList": [[9055, 2, 4]]})");
        // Works the dot out again after the claim, which would light it once more if the claim
        // were not remembered.
        crossFightRankMod().getRankAwardRed();
        EXPECT_TRUE(group()["AchieveStatus"] == 2 && !isRed("RANK_AWARD_RED") && own()["SeniorCoin"] == 4) << now;
    }
}

TEST_F(CrossFightRankModTest, RangesThatPromoteShowTheirTicketOnce) {
    stand("2026-05-02 23:00:00", 10);
    // This first call is deliberate. If the tickets were written into the stored list, the second
    // call would show each of them twice.
    group();
    // Promotion covers ranks 1 to 10, so the ranges [1,1] and [2,10] get a ticket in front, even
    // where no other award is listed. The range [11,100] gets none.
    EXPECT_TRUE(same(group()["AwardList"],
        R"([[["cross_fight_promotion", 2, 1], [200, 0, 9]], [["cross_fight_promotion", 2, 1]], []])"));
    // Rank 10 is the last to be promoted. Rank 0 means unranked and must not pass as better than
    // 1.
    for (const auto& [rank, isPromoted] : {std::pair{10, true}, {11, false}, {0, false}}) {
        own().set("GroupRank", rank);
        EXPECT_EQ(crossFightRankMod().isShowPromotionBox(), isPromoted) << rank;
    }
    // In the last stage there is no further promotion, so no box appears, but the first range
    // still shows a ticket, now with id 4.
    stand("2026-05-07 13:00:00", 1);
    EXPECT_FALSE(crossFightRankMod().isShowPromotionBox());
    EXPECT_TRUE(same(group()["AwardList"], R"([[["cross_fight_promotion", 4, 1], [200, 0, 9]]])"));
}

// Rank 50 misses the promotion. The second request finds the box already recorded as shown, so
// nothing opens.
TEST_F(CrossFightRankModTest, AFailedPromotionIsToldOnce) {
    stand("2026-05-02 23:00:00", 50);
    for (const int boxes : {1, 0}) {
        showTournamentOutcome({.record = {}, .key = "cross_fight_rank", .subKind = 1});
        passTime(300);
        EXPECT_EQ(timesShown("Tournament"), boxes);
        stackPopup().closeTopPopup();
    }
}

// The list keeps opening until the player has done both: two cheers alone leave the flag on, and
// the worship turns it off.
TEST_F(CrossFightRankModTest, TheHourListOpensUntilThePlayerHasCheeredAndWorshipped) {
    CrossFightHourMod& hours = crossFightHourMod();
    join();
    hours.getCrossFightHoursListData([](const Value&) { FAIL(); });
    // Group 0 means there is no list. The callback must stay silent, the player gets a toast, and
    // the Vit in the same reply is not stored.
    agree(20635, R"({"HourRankInfo": {"HourGroupId": 0}, "Vit": 5})");
    EXPECT_TRUE(!own()["Vit"] && toasts().size() == 1);
    activity().merge(Value::parse(
        R"({"HourGroupId": 10000, "CrossFightHourRankTimeList": [1, 2, 3, 4], "LastFirstRankRole": ["A", 1, 1, 9]})"));
    hours.getCrossFightHoursListData({});
    agree(20635, R"({"HourRankInfo": {"HourGroupId": 4}, "FightRole": {"CheerStat": {}}})");
    for (int twice = 0; twice < 2; twice++) {
        hours.getCrossFightHoursListCheerData(9, 4, {});
        agree(20627, R"({"Reputation": 12})");
    }
    EXPECT_TRUE(hours.getCrossFightShowHoursListFlag());
    hours.getCrossFightHoursListWorshipData(9, 4, {});
    agree(20628);
    EXPECT_FALSE(hours.getCrossFightShowHoursListFlag());
    EXPECT_TRUE(same(activity()["HourListData"]["FightRole"], R"({"CheerStat": {"4": 2}, "WorshipStat": {"4": 1}})"));
    // The fourth value of the first-ranked role is its player id. When that is the player himself,
    // the list opens once more, and reading the flag uses it up, so the second read is false.
    activity()["LastFirstRankRole"].set(4, role);
    EXPECT_TRUE(hours.getCrossFightShowHoursListFlag() && !hours.getCrossFightShowHoursListFlag());
}

TEST_F(CrossFightRankModTest, VotesSpendTheRunsTicketsAndTheBoardListsTheWholeGroup) {
    join("2026-05-07 13:00:00");
    // Tickets are stored under run 60. The dot counts those of the current run, so saving them
    // without the run would not light it.
    itemMod().saveAwardList(Value::parse("[[37, 12, 2]]"), 60);
    EXPECT_TRUE(crossFight::getVoteRed() && isRed("VOTE_RED"));
    crossFightRankMod().useVoteItem({{"roleGuid", 9}, {"count", 2}}, {});
    // The answer gives what is left and not what was spent, so a Count of 0 removes both tickets
    // and the dot.
    agree(20629, R"({"LeftItemList": [{"ItemType": 37, "ItemId": 12, "Count": 0}]})");
    EXPECT_FALSE(isRed("VOTE_RED"));
    // The first list is the whole group, the second those with votes. Members are ordered by
    // votes, and those without any follow with 0 in their group order, giving d5, b3, a0, c0.
    const Value board =
        crossFightRankMod().getVoteRankData(Value::parse(R"([["a",9,0,1],["b",8,0,2],["c",7,0,3],["d",6,0,4]])"),
            Value::parse(R"([["b",3,0,2],["d",5,0,4]])"));
    std::string order;
    for (const Value& row : board.items()) order += row[1].text() + row[2].text();
    EXPECT_EQ(order, "d5b3a0c0");
    // The group list is kept with the role as well. Counting from 1, the second value of its first
    // row is player 9.
    EXPECT_EQ(own()["GroupRankList"][1][2], 9);
}
