/*
 * Checks the core of the festival: its calendar, the player's vitality and how he buys it, the
 * spreading of reply blocks and the lookup of table rows. Stages are worked out from the event
 * record of the login and the current time, which setNow moves. updateNaadamData hands the blocks
 * of a reply to separate records with different lifetimes: a login clears the role record, but
 * ranks stay until the next festival.
 */
#include "modules/expeditions/naadam/NaadamMod.h"
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "enum/NAADAM_ACTIVITY.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "ui/GameUi.h"

using namespace NAADAM_ACTIVITY;
using Texts = std::vector<std::string>;
constexpr std::nullopt_t none = std::nullopt;

namespace {
class NaadamTest : public ClientTest {
protected:
    NaadamTest() {
        // Row 1 governs recovery: up to 5, one point every 1800 seconds. Rows 2 and 3 are
        // purchases worth 4 and 2.
        setTable("TcCommonVitCfg", R"([{"VitType":1,"VitId":1,"InitVit":5,"VitCd":1800,"VitAdd":1},
                                       {"VitType":1,"VitId":2,"VitAdd":4}, {"VitType":1,"VitId":3,"VitAdd":2}])");
        setTable("ConfigEnvSet", R"({"CrossNaadamActivityEndTimeDelay":600,"CrossNaadamActivityAwardTimeDelay":300})");
    }

    void loginToFestival() {
        login({{"CrossNaadamActivity", Value::parse(R"({"ActivityId":31, "StartTime":"2026-05-01 05:00:00",
            "EndTime":"2026-05-08 22:00:00", "AwardEndTime":"2026-05-10 00:00:00",
            "OpenTime":["10:00:00","22:00:00"], "RefreshTimePerDay":["05:00:00"]})")}});
    }
};
}

TEST_F(NaadamTest, PhasesFollowTheCalendar) {
    using Activity = NAADAM_ACTIVITY_STAGE::Type;
    using Daily = NAADAM_DAILY_STAGE::Type;
    using Entrance = NAADAM_ENTRANCE_STAGE::Type;
    loginToFestival();
    struct Case {
        const char* now;
        std::optional<Activity> activity;
        std::optional<Daily> daily;
        std::optional<Entrance> entrance;
    };
    // A boundary second belongs to the stage it opens: 05:00:00 is already play and 22:00:00
    // already closed. At 00:30, before the 05:00 refresh, there is no daily stage. While awards
    // are given out the days still open and close, but the entrance stays at its end.
    for (auto [now, activity, daily, entrance] : {Case{"2026-05-01 04:59:59", none, none, none},
             Case{"2026-05-01 05:00:00", Activity::ACTIVITY_PLAY, Daily::ACTIVITY_PREPARTION,
                 Entrance::ACTIVITY_PREPARTION},
             Case{"2026-05-02 00:30:00", Activity::ACTIVITY_PLAY, none, none},
             Case{"2026-05-02 10:00:00", Activity::ACTIVITY_PLAY, Daily::ACTIVITY_OPEN, Entrance::ACTIVITY_OPEN},
             Case{"2026-05-02 22:00:00", Activity::ACTIVITY_PLAY, Daily::ACTIVITY_CLOSE, Entrance::ACTIVITY_CLOSE},
             Case{"2026-05-08 22:00:00", Activity::ACTIVITY_AWARD, Daily::ACTIVITY_CLOSE, Entrance::ACTIVITY_END},
             Case{"2026-05-09 12:00:00", Activity::ACTIVITY_AWARD, Daily::ACTIVITY_OPEN, Entrance::ACTIVITY_END},
             Case{"2026-05-10 00:00:01", none, none, none}}) {
        setNow(now);
        EXPECT_EQ(naadamMod().getActivityCurrentStage(), activity) << now;
        EXPECT_EQ(naadamMod().getDailyCurrentStage(), daily) << now;
        EXPECT_EQ(naadamMod().getMainEntranceCurrentStage(), entrance) << now;
        // Outside the festival the answer is empty, which is not the same as the false given
        // during play.
        EXPECT_EQ(
            naadamMod().checkActivityInAward(), activity ? std::optional(activity == Activity::ACTIVITY_AWARD) : none)
            << now;
    }
}

TEST_F(NaadamTest, TheEndOfPlayHasItsOwnStretches) {
    loginToFestival();
    struct Case {
        const char* now;
        bool early, counting, over;
    };
    // The early stretch opens 600 seconds before the 22:00 end, at 21:50:00. Both it and the
    // counting stretch are over once 300 seconds have passed after the end, so at 22:05:01 only
    // the last check holds.
    for (auto [now, early, counting, over] :
        {Case{"2026-05-08 21:49:59", false, false, false}, Case{"2026-05-08 21:50:00", true, false, false},
            Case{"2026-05-08 22:00:00", true, true, true}, Case{"2026-05-08 22:05:01", false, false, true}}) {
        setNow(now);
        EXPECT_EQ(naadamMod().checkSpecialEarlyTime(), early) << now;
        EXPECT_EQ(naadamMod().checkSpecialCalTime(), counting) << now;
        EXPECT_EQ(naadamMod().checkActivityOrDailyEndStage(), over) << now;
    }
}

TEST_F(NaadamTest, VitalityComesBackOverTimeUpToTheFullValue) {
    loginToFestival();
    Heard heard{"naadam_update_role_vit"};
    struct Case {
        int before;
        const char* now;
        int vitality;
        const char* nextGain;
    };
    // With 3 left, 12:00:00 adds one point and the next is due at 12:30:00. By 13:00:01 two points
    // have filled it to 5, and ChargeAt stops at 13:00:00 without a third gain. 9 is above full
    // and is neither raised nor cut.
    for (auto [before, now, vitality, nextGain] : {Case{3, "2026-05-01 11:59:59", 3, "2026-05-01 12:00:00"},
             Case{3, "2026-05-01 12:00:00", 4, "2026-05-01 12:30:00"},
             Case{3, "2026-05-01 13:00:01", 5, "2026-05-01 13:00:00"},
             Case{9, "2026-05-01 13:00:01", 9, "2026-05-01 12:00:00"}}) {
        naadamMod().updateRoleRecord({{"VitData", {{"Remaining", before}, {"ChargeAt", "2026-05-01 12:00:00"}}}});
        setNow(now);
        // Drops the events of updateRoleRecord, so the check below hears only the recovery, which
        // is told once even when it adds two points.
        heard.take();
        EXPECT_EQ(naadamMod().getVit(), vitality) << now;
        EXPECT_EQ(naadamMod().getRoleRecord()["VitData"]["ChargeAt"], nextGain) << now;
        EXPECT_EQ(heard.take().size(), vitality == before ? 0u : 1u) << now;
    }
}

TEST_F(NaadamTest, BuyingVitalityPaysAndTellsEveryone) {
    struct Case {
        int vitId;
        int gold, items, gained;
    };
    // Purchase 2 is paid in gold, which becomes the reply's 80. Purchase 3 uses up one item 75
    // instead, and the GameGold in the same reply is then not applied, so gold stays at 100.
    for (auto [vitId, gold, items, gained] : {Case{2, 80, 3, 4}, Case{3, 100, 2, 2}}) {
        login({{"CrossNaadamActivity", {{"ActivityId", 31}}}, {"TbResources", {{"Golds", 100}}},
            {"TbItem", Value::parse(R"([{"ItemType":3,"ItemId":75,"Count":3}])")}});
        Heard heard{"cross_naadam_vit_value", "cross_naadam_add_power", "naadam_update_role_vit"};
        Value seen;
        naadamMod().crossNaadamBuyPower(vitId, [&](Value reply) { seen = reply; });
        Value request = answer(17309, {{"Stat", 0}, {"VitData", {{"Remaining", 9}}}, {"VitBuyStat", 2},
                                          {"RemainItemList", Value::list({{{"GameGold", 80}}})}});
        EXPECT_TRUE(request["ActivityId"] == 31 && request["VitId"] == vitId);
        EXPECT_TRUE(seen);
        EXPECT_EQ(heard.take(), (Texts{"naadam_update_role_vit", "cross_naadam_vit_value", "cross_naadam_add_power"}));
        EXPECT_TRUE(same(naadamMod().getRoleRecord(), R"({"VitData":{"Remaining":9},"VitBuyCountStat":2})"));
        EXPECT_EQ(roleMod().getResource("Golds"), gold);
        EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, 75), items);
        EXPECT_EQ(gameUi().shownAwardEffects().back().itemList[1]["Count"], gained);
    }
}

TEST_F(NaadamTest, ARefusedPurchaseOnlyShowsItsReason) {
    loginToFestival();
    bool done = false;
    naadamMod().crossNaadamBuyPower(2, [&](Value) { done = true; });
    // The reply carries VitData despite its Stat of 5, so a refusal must be turned away before any
    // block is stored.
    answer(17309, {{"Stat", 5}, {"Info", "Too late"}, {"VitData", {{"Remaining", 9}}}});
    EXPECT_FALSE(done);
    EXPECT_EQ(toasts(), Texts{"Too late"});
    EXPECT_FALSE(naadamMod().getRoleRecord());
}

TEST_F(NaadamTest, BlocksOfAReplyReachTheirRecords) {
    loginToFestival();
    Heard heard{"naadam_dispatch_new_minister", "naadam_search_pool_update", "naadam_update_role_info",
        "naadam_update_single_ranklist", "naadam_update_alliance_ranklist"};
    naadamMod().updateNaadamData(
        Value::parse(R"({"PersonRankData":{"PersonalRank":4}, "AllianceRankData":{"AllianceRank":2},
        "ActivityCfg":{"ExtraScoreList":[5],"OpenTime":["08:00:00","09:00:00"]},
        "RoleRecord":{"SearchPoolId":2,"MinisterCfgId":8}, "CrossNaadamActivity":{"PersonRank":4}, "Other":1})"));
    // RoleRecord stands after the ranks in the reply, yet its events are told first: the order
    // does not follow the reply.
    EXPECT_EQ(
        heard.take(), (Texts{"naadam_dispatch_new_minister", "naadam_search_pool_update", "naadam_update_role_info",
                          "naadam_update_alliance_ranklist", "naadam_update_single_ranklist"}));
    EXPECT_EQ(naadamMod().getCrossNaadamActivity()["PersonRank"], 4);
    // ActivityCfg is divided: OpenTime goes into the event record and the rest becomes the rank
    // awards.
    EXPECT_EQ(naadamMod().getCrossNaadamActivity()["OpenTime"][1], "08:00:00");
    EXPECT_TRUE(same(naadamMod().getMainRankAward(), R"({"ExtraScoreList":[5]})"));

    naadamMod().syncCrossNaadamData(Value::table());
    EXPECT_FALSE(naadamMod().checkActivityExist()) << "a record without the event ends it at once";

    login();
    EXPECT_FALSE(naadamMod().getRoleRecord());
    EXPECT_EQ(naadamMod().getPersonRankData()["PersonalRank"], 4) << "ranks stay until a reply replaces them";
    naadamMod().syncCrossNaadamData({{"ActivityId", 32}});
    EXPECT_FALSE(naadamMod().getPersonRankData()) << "but not in the next festival";
}

TEST_F(NaadamTest, FindsConfigurationRows) {
    setTable("TcCrossNaadamWarriorNpc", R"([{"NpcId":3},{"NpcId":21}])");
    setTable("TcCrossNaadamBoss", R"([{"BossId":1},{"BossId":2}])");
    setTable("TcCrossNaadamSearchPool", R"([{"PoolId":2,"UnlockPrestige":5},{"PoolId":1}])");
    using Npc = NaadamMod::NpcKind;
    EXPECT_TRUE(naadamMod().getNpcCfg(3));
    // Npc 21 has a row but is not returned unless the third argument is true.
    EXPECT_FALSE(naadamMod().getNpcCfg(21));
    EXPECT_EQ(naadamMod().getNpcCfg(21, Npc::warrior, true)["NpcId"], 21);
    EXPECT_EQ(naadamMod().getNpcCfg(2, Npc::boss)["BossId"], 2);
    EXPECT_EQ(naadamMod().getSearchPoolInfo(2)["UnlockPrestige"], 5);
    // No row has PoolId 4, yet asking for it gives a value of size 2, while 5 gives nothing.
    EXPECT_EQ(naadamMod().getSearchPoolInfo(4).size(), 2);
    EXPECT_FALSE(naadamMod().getSearchPoolInfo(5));
    naadamMod().updateRoleRecord({{"SearchPoolId", 2}});
    // getSearchPool goes by position, getSearchPoolInfo by PoolId. The rows are out of id order,
    // so the stored SearchPoolId of 2 picks the second row, whose PoolId is 1.
    EXPECT_EQ(naadamMod().getSearchPool()["PoolId"], 1);
    EXPECT_EQ(naadamMod().getSearchPool(1)["PoolId"], 2);
}

TEST(NaadamAwards, MergeDropsWhatTheFirstListHas) {
    // Type and id decide, not the amount: [200,0,5] goes because the first list has that item, and
    // [3,75,2] because [3,75,1] was taken before it. Amounts are not added up.
    EXPECT_TRUE(same(mergeTwoList(Value::parse("[[200,0,10]]"), Value::parse("[[200,0,5],[3,75,1],[3,75,2]]")),
        "[[200,0,10],[3,75,1]]"));
    // Flattening removes one level and keeps repeated awards.
    EXPECT_TRUE(same(formatAwardList(Value::parse("[[[1,1,1]],[[1,1,1],[2,2,2]]]")), "[[1,1,1],[1,1,1],[2,2,2]]"));
}
