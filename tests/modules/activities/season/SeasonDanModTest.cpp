/*
 * Covers the ladder of dans, the awards for climbing it, and the constant award that follows a
 * settled season. Each test joins with a ladder of six dans in three big dans, enters the season
 * with the record it needs, and compares what the two mods derive from both. The table turns a dan
 * into its big dan, and the clock decides when a settlement is due. Replies merge into the record,
 * so fields they do not carry keep their values.
 */
#include "modules/activities/season/SeasonDanMod.h"
#include "enum/HEAD_FRAME_TAG.h"
#include "modules/activities/season/SeasonConstantMod.h"
#include "modules/activities/season/SeasonTest.h"
#include "modules/player/role/HeadFrameMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
class SeasonDanModTest : public SeasonTest {
protected:
    // Dans 1 and 2 form big dan 1, dans 3 to 5 big dan 2, and dan 6 big dan 3. The groups differ
    // in size, so a big dan cannot be had by simple division.
    void joinWithDans(const char* block = running) {
        join(block);
        setTable("TcCrossSeasonDan", R"([{"DanId":1,"VastDan":1,"DanExp":0},{"DanId":2,"VastDan":1,"DanExp":10},
            {"DanId":3,"VastDan":2,"DanExp":20},{"DanId":4,"VastDan":2,"DanExp":30},
            {"DanId":5,"VastDan":2,"DanExp":40},{"DanId":6,"VastDan":3,"DanExp":50}])");
    }
    // Dan 4 lies in big dan 2, which is also the key in ConstantDanDict.
    static constexpr const char* settled = R"({"ConstantRole":{"SettleSeasonDan":4,"ConstantDanDict":{"2":1}}})";
    SeasonDanMod& dans = seasonDanMod();
    SeasonConstantMod& constant = seasonConstantMod();
};
}

TEST_F(SeasonDanModTest, TheLadderEndsWithItsLastRow) {
    joinWithDans();
    // These are the lowest dans of the three big dans: 1, 3 and 6.
    EXPECT_EQ(column(dans.getSeasonNeedShowAccountDanCfg(), "DanId"), "136");
    // The scores add up along the ladder: 0 + 10 + 20 = 30 for dan 3. An unknown dan runs through
    // every row and gets the full 150.
    EXPECT_EQ(dans.getTcCrossSeasonDanExpCfg(3), 30);
    EXPECT_EQ(dans.getTcCrossSeasonDanExpCfg(99), 150);
    EXPECT_EQ(dans.getSeasonNextDanScore(), 10);
    enterSeason(R"({"Dan":6,"DanExp":8})");
    // No row follows dan 6, so the last row's 50 stays the goal: 50 - 8 = 42.
    EXPECT_EQ(dans.getSeasonNextDanScore(), 42);
    const Value records = Value::parse(R"([{"SeasonId":1,"Dan":2},{"SeasonId":4,"Dan":99},{"SeasonId":2,"Dan":1}])");
    // Newest season first, and a record whose dan is not in the table is kept.
    EXPECT_EQ(column(dans.getOtherDanList(records), "SeasonId"), "421");
}

TEST_F(SeasonDanModTest, AwardsThatWaitComeFirstAndKeepTheServersNumbers) {
    joinWithDans();
    enterSeason(R"({"Dan":5,"UpgradeAwardStatus":[3,7]})");
    dans.getSeasonDanAwardCfg();
    agree(19706, R"({"DanAwardCfg":[{"DanId":3},{"DanId":7},{"DanId":6},{"DanId":4}]})");
    // Status 1 waits to be claimed, 2 is out of reach and 3 is claimed. At dan 5, dan 4 waits, 6
    // and 7 are too high, and 3 is claimed. Dan 7 gets 2 even though UpgradeAwardStatus lists it,
    // so reach is judged before the claim. Index keeps the place in the server's list, which is
    // why it reads 4321 after sorting.
    EXPECT_EQ(column(dans.getSortSeasonDanAwardTaskList(), "DanId"), "4673");
    EXPECT_EQ(column(dans.getSortSeasonDanAwardTaskList(), "AwardStatus"), "1223");
    EXPECT_EQ(column(dans.getSortSeasonDanAwardTaskList(), "Index"), "4321");
    dans.setSeasonDanUpgradeRed();
    EXPECT_EQ(seasonMod().getSeasonRedData("DanUpgradeRed"), true);

    // The second, empty reply must neither forget the claimed dans nor pay again, so the gold
    // stays at 9.
    for (const char* reply : {R"({"UpgradeAwardStatus":[3,4],"AwardList":[[203,0,9]]})", "{}"}) {
        dans.getSeasonDanUpgradeAward(4);
        EXPECT_TRUE(same(picked(agree(19704, reply), {"SeasonId", "DanId"}), R"({"SeasonId":3,"DanId":4})"));
        dans.setSeasonDanUpgradeRed();
        EXPECT_EQ(seasonMod().getSeasonRedData("DanUpgradeRed"), false);
    }
    EXPECT_EQ(roleMod().getResource("Golds"), 9);
}

TEST_F(SeasonDanModTest, NothingIsAskedOfAnEnteredSeasonThatIsOver) {
    joinWithDans();
    setNow("2026-05-12 00:00:01");
    // The season is over by one second, but it has not been entered yet, so this request still
    // goes out. After enterSeason() the next one ends in a toast and its callback is not called.
    dans.getSeasonDanAwardCfg();
    agree(19706);
    enterSeason();
    dans.getSeasonDanAccountAward([](const Value&) { ADD_FAILURE(); });
    EXPECT_EQ(toasts(), std::vector<std::string>{"The season is over."});
}

TEST_F(SeasonDanModTest, TheLastDanIsPaidSomeTimeAfterTheEnd) {
    struct Case {
        const char *mainData, *now;
        bool isDue;
    };
    // Without DanSettleTime the wait is 8900 seconds, that is 02:28:20, and the award is due only
    // once that moment has passed. A DanSettleTime of 60 makes it due at second 61. DanHasAward 1
    // means that nothing is due, however late it is.
    for (const auto& [mainData, now, isDue] :
        {Case{"{}", "2026-05-10 02:28:20", false}, {"{}", "2026-05-10 02:28:21", true},
            {R"({"DanSettleTime":60,"DanHasAward":0})", "2026-05-10 00:01:01", true},
            {R"({"DanHasAward":1})", "2026-05-11 00:00:00", false}}) {
        joinWithDans();
        setNow(now);
        // The clock alone is not enough: before the season is entered there is no record to
        // settle.
        EXPECT_FALSE(dans.getSeasonDanSettleAccountFlag());
        enterSeason(mainData);
        EXPECT_EQ(dans.getSeasonDanSettleAccountFlag(), isDue) << mainData << now;
    }
    // The last case left the clock at midnight of 2026-05-11, hence 30 seconds. Once the time has
    // passed there is no value, not a negative one.
    enterSeason(R"({"DanUpgradeSettleTime":"2026-05-11 00:00:30"})");
    EXPECT_EQ(dans.getDanUpgradeSettleTime(), 30);
    setNow("2026-05-11 00:00:31");
    EXPECT_FALSE(dans.getDanUpgradeSettleTime());
}

TEST_F(SeasonDanModTest, TheConstantAwardIsThatOfTheSettledBigDan) {
    struct Case {
        const char* mainData;
        int bigDan, page;
        bool canClaim;
    };
    // The settled dan picks the big dan: 4 gives 2 and 6 gives 3. No record at all counts as big
    // dan 1, while a settled dan of 0 gives big dan 0, and the page still does not fall below 1.
    for (const auto& [mainData, bigDan, page, canClaim] : {Case{settled, 2, 2, true}, {"{}", 1, 1, false},
             {R"({"ConstantRole":{"SettleSeasonDan":0,"ConstantDanDict":{"2":1}}})", 0, 1, false},
             {R"({"ConstantRole":{"SettleSeasonDan":6,"ConstantDanDict":{"3":1},"ConstantAwardStat":[1]}})", 3, 3,
                 false}}) {
        joinWithDans();
        enterSeason(mainData);
        EXPECT_EQ(constant.getConstantVastDanId(), bigDan) << mainData;
        EXPECT_EQ(constant.getUserConstntPage(), page) << mainData;
        EXPECT_EQ(constant.getConstantAwardStat(), canClaim) << mainData;
    }
}

TEST_F(SeasonDanModTest, EachSettlementHasAnAwardOfItsOwn) {
    joinWithDans();
    enterSeason(R"({"ConstantRole":{"ConstantDanDict":{"2":1},"ConstantAwardStat":{"2":1}}})");
    // The entries build on each other: SettleSeasonDan comes with the first standing only and
    // still holds for the other two. The recorded {"2":1} covers the settlement of season 2 but
    // not that of season 3, which is closed only when the record becomes {"2":2}.
    for (const auto& [standing, canClaim] : {std::pair(R"({"SettleSeasonId":2,"SettleSeasonDan":4})", false),
             {R"({"SettleSeasonId":3})", true}, {R"({"SettleSeasonId":3,"ConstantAwardStat":{"2":2}})", false}}) {
        enterSeason((std::string(R"({"ConstantRole":)") + standing + "}").c_str());
        EXPECT_EQ(constant.getConstantAwardStat(), canClaim) << standing;
    }
}

TEST_F(SeasonDanModTest, TheSettlementIsToldInTheNewSeasonOnly) {
    const char* two = R"({"CurSeason":4,"SeasonDataList":[{"SeasonId":3,"EndTime":"2026-05-10 00:00:00",
        "AwardEndTime":"2026-05-12 00:00:00"},{"SeasonId":4,"StartTime":"2026-05-10 00:00:00"}]})";
    struct Case {
        const char *block, *now;
        Value asked;
        bool isTold;
    };
    // With one season the settlement is told until its end, 2026-05-10 00:00:00 excluded. With
    // two, season 4 must have been asked for and the AwardEndTime of season 3 must have passed:
    // 05-13 is late enough, 05-11 is not.
    for (const auto& [block, now, asked, isTold] : {Case{running, "2026-05-09 00:00:00", {}, true},
             {running, "2026-05-10 00:00:00", {}, false}, {two, "2026-05-13 00:00:00", 4, true},
             {two, "2026-05-13 00:00:00", {}, false}, {two, "2026-05-11 00:00:00", 4, false}}) {
        joinWithDans(block);
        setNow(now);
        enterSeason(settled, asked);
        EXPECT_EQ(constant.getConstantSettlement(), isTold) << now;
    }
}

TEST_F(SeasonDanModTest, ConstantRepliesChangeWhatTheyCarryAndRefusalsAreSilent) {
    joinWithDans();
    enterSeason(settled);
    for (const char* reply : {R"({"ConstantAwardShowList":[[31,9]],"ConstantAwardCfgList":[{"VastDan":2},
            {"VastDan":1,"AwardList":[[1,1,1]]},{"VastDan":2,"AwardList":[[203,0,5]]}]})",
             "{}"}) {
        constant.getSeasonConstantData();
        EXPECT_FALSE(agree(19760, reply)["SeasonId"]);
        // Both rows of big dan 2 are returned in their order, and the one without an AwardList
        // becomes an empty list. The empty second reply changes nothing.
        EXPECT_TRUE(same(constant.getSeasonConstantDanAwardByServer(2), "[[],[[203,0,5]]]"));
        EXPECT_TRUE(same(constant.showSpineList(), "[[5,9,31]]"));
    }
    constant.getSeasonDanGearAward([](const Value&) { ADD_FAILURE(); });
    answer(19761, {{"Stat", 1}, {"Info", "No"}});
    EXPECT_TRUE(toasts().empty());

    // Listening starts after the refusal, so the single event counted below belongs to the claim
    // that succeeded.
    Heard heard{"update_season_constant_red"};
    constant.getSeasonDanGearAward();
    agree(19761, R"({"AwardList":[[203,0,5]],"ConstantRole":{"ConstantAwardStat":{"2":1}}})");
    EXPECT_EQ(roleMod().getResource("Golds"), 5);
    EXPECT_FALSE(constant.getConstantAwardStat());
    // The reply carries only ConstantAwardStat, so the count from ConstantDanDict has to survive
    // the merge.
    EXPECT_EQ(constant.getConstantDanTime(2), 1);
    EXPECT_EQ(heard.take().size(), 1);
}

TEST_F(SeasonDanModTest, TheBigDanOfTheLastSeasonGivesItsHeadFrame) {
    for (const auto& [block, earned] : {std::pair{"{}", 0}, {R"({"LastSeasonHistory":{"Dan":4}})", 2}}) {
        joinWithDans(block);
        for (int bigDan : {1, 2, 3}) {
            const Value frame{{"ConditionType", HEAD_FRAME_TAG::CROSS_SEASON_DAN}, {"ConditionParam", bigDan}};
            // Dan 4 earns the frame of big dan 2 alone; the lower big dan 1 is not granted along
            // with it.
            EXPECT_EQ(headFrameMod().checkSeasonHeadFrame(frame), bigDan == earned) << block;
        }
    }
}
