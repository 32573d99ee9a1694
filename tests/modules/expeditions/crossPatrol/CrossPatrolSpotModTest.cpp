/*
 * Checks who holds a patrol spot, how long it is protected, how moves and awards change the
 * player's data, and how ministers are lined up. Tests put tables, role fields or spots in place,
 * set the clock, and then either ask a mod directly or answer the numbered request that its call
 * has sent. Steps within a test build on each other, because replies are merged into the role and
 * the spot list that later checks read. The spots' hours, the clock at 20:30:00 and the 100 gold
 * come from the login in the base class.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolSpotMod.h"
#include "PatrolTest.h"
#include "enum/CROSS_PATROL.h"
#include "modules/expeditions/crossPatrol/CrossPatrolLineUpMod.h"

namespace {
using Spots = CrossPatrolSpotMod;

class CrossPatrolSpotModTest : public PatrolTest {
protected:
    CrossPatrolSpotModTest() {
        // With protection off for 300 seconds at either end, the hour from 20:00 to 21:00 leaves a
        // protected period of 20:05 to 20:55.
        setTable(
            "ConfigEnvSet", R"({"CrossPatrolCommonProtectTimes":1800,"CrossPatrolCommonProtectDisabledTimes":300})");
        // Spot 3 earns by spans of 600 seconds and spot 4 has a span of zero. Spot 9, used further
        // down, has no row here and is counted with the 60 seconds of type 1.
        setTable("TcCrossPatrolSpot", R"([{"SpotId":3,"SpotType":2},{"SpotId":4,"SpotType":3}])");
        setTable("TcCrossPatrolSpotType", R"([{"SpotType":1,"OccupyTime":60},{"SpotType":2,"OccupyTime":600},
            {"SpotType":3,"OccupyTime":0}])");
    }

    // An entry that was emptied but not removed shows as a dash.
    static std::string listed() { return column(crossPatrolMod().getActivityData()["SpotDataList"], "OccupySpot"); }

    Spots& spots = crossPatrolSpotMod();
};
}

TEST_F(CrossPatrolSpotModTest, AnAllyIsOfTheSameAllianceAndCountry) {
    using enum Spots::Holder;
    // Neither side has an AlliesId yet, and two absent values must not pass as equal.
    EXPECT_EQ(spots.getCrossPatrolOccupyStatus({{"RoleGuid", 8}}), rival) << "having no alliance makes no allies";
    setOwn(R"({"AlliesId":12,"CountryId":3})");
    // RoleGuid comes as text here and must still be known as the player's own. The last two rows
    // differ just in the country, which is enough to make a rival of an ally.
    for (const auto& [spot, holder] : {std::pair{"null", nobody}, {"{}", nobody}, {R"({"RoleGuid":"7"})", player},
             {R"({"AlliesId":12,"CountryId":3})", ally}, {R"({"AlliesId":12,"CountryId":4})", rival}})
        EXPECT_EQ(spots.getCrossPatrolOccupyStatus(Value::parse(spot)), holder) << spot;
}

TEST_F(CrossPatrolSpotModTest, GuardItemsProtectFirstAndThenWhatIsLeftOfTheCommonProtection) {
    // The clock stands at 20:30:00. A spot taken at 20:05:01 is protected until 20:35:01, so 301
    // seconds are left, but a guard item until 20:30:10 goes first with its 10. A guard time equal
    // to now has run out. Taken one second earlier, at 20:05:00, the spot gets nothing although
    // its 1800 seconds are not over: the capture has to fall after that moment.
    const struct {
        const char *taken, *guardedUntil;
        int protection, left;
    } cases[] = {{"2026-05-02 20:05:01", "2026-05-02 20:30:10", Spots::byGuardItem, 10},
        {"2026-05-02 20:05:01", "2026-05-02 20:30:00", Spots::common, 301},
        {"2026-05-02 20:05:00", "", Spots::unprotected, 0}, {"2026-05-02 20:55:00", "", Spots::unprotected, 0},
        {"2026-05-01 20:29:00", "", Spots::unprotected, 0}};
    for (const auto& [taken, guardedUntil, protection, left] : cases) {
        spots.setCrossPatrolSpotData({{"OccupySpot", 3}, {"OccupyTime", taken}, {"ProtectTime", guardedUntil}});
        EXPECT_EQ(spots.getCrossPatrolMinisterProtectStatus(3).stage, protection) << taken;
        EXPECT_EQ(spots.getCrossPatrolMinisterProtectStatus(3).left, left) << taken;
    }
}

TEST_F(CrossPatrolSpotModTest, TheProtectionPeriodBeginsWhenItsCountdownEnds) {
    // A bound belongs to the period it opens: at 20:05:00 all 3000 seconds to 20:55:00 are left,
    // and at 20:55:00 none.
    for (const auto& [now, period, left] : {std::tuple{"2026-05-02 20:04:59", Spots::beforeIt, 1},
             {"2026-05-02 20:05:00", Spots::insideIt, 3000}, {"2026-05-02 20:55:00", Spots::afterIt, 0}}) {
        setNow(now);
        EXPECT_EQ(spots.getCrossPatrolProtectTimeStatus().stage, period) << now;
        EXPECT_EQ(spots.getCrossPatrolProtectTimeStatus().left, left) << now;
    }
}

TEST_F(CrossPatrolSpotModTest, WarnsOfGuardItemsThatWouldReachPastTheClose) {
    setPvp(R"({"OccupySpot":3})");
    // The seconds are added to the guard time already held, not to the clock: 20:50:00 plus 600 is
    // exactly 21:00:00, which still fits, and one second more does not.
    spots.setCrossPatrolSpotData({{"OccupySpot", 3}, {"ProtectTime", "2026-05-02 20:50:00"}});
    EXPECT_FALSE(spots.getCrossPatrolUseGuardItemTipFlag(600));
    EXPECT_TRUE(spots.getCrossPatrolUseGuardItemTipFlag(601));
}

TEST_F(CrossPatrolSpotModTest, GuardPeriodsEndWithTheHoursOfTheirDay) {
    // Without an award start there is nothing to count from.
    EXPECT_EQ(spots.getCrossPatrolHaveGuardAwardFlag(), 0);
    setPvp(R"({"AwardStartTime":"2026-05-02 20:05:00"})");
    // Full periods count from 20:05:00. At 20:14:59 just 599 of 600 seconds have gone; at 20:30:00
    // it is 1500 / 600, so 2. The count stops at 21:00:00 with 3300 / 600, so 5, and is the same
    // next morning. Spot 9 gives 1500 / 60 = 25. The zero span of spot 4 must not become a
    // divisor, and spot 0 stands for holding none.
    for (const auto& [spot, now, periods] : {std::tuple{3, "2026-05-02 20:14:59", 0}, {3, "2026-05-02 20:30:00", 2},
             {3, "2026-05-02 23:00:00", 5}, {3, "2026-05-03 09:00:00", 5}, {9, "2026-05-02 20:30:00", 25},
             {4, "2026-05-02 20:30:00", 0}, {0, "2026-05-02 20:30:00", 0}}) {
        setNow(now);
        // Just the spot is set here, so the loop relies on the setter merging and keeping
        // AwardStartTime.
        crossPatrolMod().setPvpRoleData({{"OccupySpot", spot}});
        EXPECT_EQ(spots.getCrossPatrolHaveGuardAwardFlag(), periods) << spot << " " << now;
    }
}

TEST_F(CrossPatrolSpotModTest, TheRestOfAMinisterIsToldBeforeTheClosedHours) {
    // At 21:00:01 the spots are closed and the minister still has one second to rest, so both
    // reasons apply and the rest is told. A second later the closing is what remains.
    setNow("2026-05-02 21:00:01");
    setPvp(R"({"NextFightTime":"2026-05-02 21:00:02"})");
    spots.getCrossPatrolPvpOccupyPointData(3, 0, {});
    setNow("2026-05-02 21:00:02");
    spots.getCrossPatrolPvpOccupyPointData(3, 0, {});
    EXPECT_EQ(
        toasts(), (Texts{"Your minister is still resting from the last fight", "The mountain spots are closed now"}));
    spots.getCrossPatrolPvpClearCountDown({});
    spots.getCrossPatrolPvpUseGuardItem(1, {});
    spots.getCrossPatrolGetSpotInfo(3, {});
    // After the close, neither the two attacks nor the three calls above may send a request.
    for (const int action : {22708, 22710, 22711, 22742}) EXPECT_FALSE(isAsked(action));
}

TEST_F(CrossPatrolSpotModTest, MovingFreesTheSpotBefore) {
    setPvp(R"({"OccupySpot":3})");
    setEvent(R"({"SpotDataList":[{"OccupySpot":3,"RoleGuid":7},{"OccupySpot":5,"RoleGuid":8}]})");
    // Collects these events as they fire. Taking them empties the list, so a check sees what
    // happened since the one before.
    Heard heard{"update_cross_patrol_mountain_status3", "update_cross_patrol_mountain_status5",
        "cross_patrol_close_mountain_info"};
    const auto attack = [&] { spots.getCrossPatrolPvpOccupyPointData(5, 8, {}); };
    attack();
    refuse(22708);
    attack();
    // The plain refusal before this fired nothing. A failed reply that also carries Refresh closes
    // the window.
    answer(22708, {{"Stat", 1}, {"Refresh", 1}});
    EXPECT_EQ(heard.take(), Texts{"cross_patrol_close_mountain_info"});

    attack();
    // The role still holds spot 3 in this reply, which is how a lost attack is told. Spot 5 is
    // redrawn but keeps its holder.
    agree(22708, R"({"PvpRole":{"OccupySpot":3,"RoleGuid":7}})");
    EXPECT_EQ(heard.take(), Texts{"update_cross_patrol_mountain_status5"}) << "a lost attack";
    EXPECT_EQ(spots.getCrossPatrolSpotData(5)["RoleGuid"], 8);

    attack();
    EXPECT_TRUE(asks(
        agree(22708, R"({"PvpRole":{"OccupySpot":5,"RoleGuid":7}})"), R"({"ActivityId":31,"SpotId":5,"OccupyRid":8})"));
    EXPECT_EQ(heard.take(), (Texts{"update_cross_patrol_mountain_status3", "update_cross_patrol_mountain_status5"}));
    // The entry of spot 3 is emptied in place rather than removed, hence the dash before the 5.
    EXPECT_EQ(listed(), "- 5");
    EXPECT_EQ(spots.getCrossPatrolSpotData(5)["RoleGuid"], 7);
}

TEST_F(CrossPatrolSpotModTest, ASpotReadAfreshMayTurnOutFree) {
    // The rows depend on their order: the first fills the list, the second shows that a reply
    // without SpotData leaves it alone, and the third that an empty SpotData frees the spot.
    for (const auto& [reply, list] :
        {std::pair{R"({"SpotData":{"OccupySpot":3}})", "3"}, {"{}", "3"}, {R"({"SpotData":{}})", "-"}}) {
        spots.getCrossPatrolGetSpotInfo(3, {});
        agree(22742, reply);
        EXPECT_EQ(listed(), list) << reply;
    }
}

TEST_F(CrossPatrolSpotModTest, TheCoinsOfAReplyAreCreditedOnce) {
    // The role starts with Coin 100 and PvpCoin 25, so a PvpCoin of 40 means a gain of 15 and
    // makes 115. If the reply also gives Coin, its 300 is already the final amount and the 15 must
    // not go on top. AddCoin states the gain itself.
    const struct {
        int action;
        const char* reply;
        int coins;
    } cases[] = {{22709, R"({"PvpRole":{"PvpCoin":40}})", 115}, {22708, R"({"PvpRole":{"PvpCoin":40}})", 115},
        {22709, R"({"PvpRole":{"PvpCoin":40},"Coin":300})", 300}, {22708, R"({"AddCoin":15})", 115}};
    for (const auto& [action, reply, coins] : cases) {
        setOwn(R"({"Coin":100})");
        setPvp(R"({"PvpCoin":25})");
        // Listing the awards of one reply twice must give the same entry and must not credit the
        // coins again.
        const auto showTwice = [&](const Value& given) {
            for (int times = 0; times < 2; times++)
                EXPECT_TRUE(same(spots.getCrossPatrolAwardList(given), "[[9311,15]]"));
        };
        if (action == 22709) spots.getCrossPatrolPvpGetOccupyPointAward(showTwice);
        else spots.getCrossPatrolPvpOccupyPointData(3, 0, showTwice);
        agree(action, reply);
        EXPECT_EQ(own()["Coin"], coins) << action << reply;
    }
}

TEST_F(CrossPatrolSpotModTest, AwardsShowTheEventsItemsFirstThenFeaturesThenTheBest) {
    setTable("TcItemType", R"([{"ItemType":5,"CfgTable":"TcThings","KeyName":"Id"}])");
    setTable("TcThings", R"([{"Id":1,"ItemLv":4},{"Id":2},{"Id":3}])");
    // The expected ids are those of OfflineAwardList alone; neither the 9 of AddCoin nor id 9 of
    // AwardList appears beside the empty CurrentAwardList. Event items 39 and 35 lead, higher id
    // first, then feature 7. Of the rest, 1 has an ItemLv of 4, and 3 precedes 2 by id.
    const Value reply = Value::parse(R"({"AddCoin":9,"CurrentAwardList":[],"AwardList":[[5,9,1]],
        "OfflineAwardList":[[5,2,1],[5,3,1],[5,1,1],[9058,7,1],[37,35,1],[37,39,1]]})");
    EXPECT_EQ(column(spots.getCrossPatrolAwardList(reply), 2), "39 35 7 1 3 2");
}

TEST_F(CrossPatrolSpotModTest, GuardItemsAndPaidRestsTakeTheirCostByType) {
    spots.getCrossPatrolPvpUseGuardItem(2, {});
    // RemainItemList says what is left, not what was spent: the 100 gold becomes 70.
    agree(22711, R"({"PvpRole":{"OccupySpot":3},"RemainItemList":[[203,0,70]]})");
    spots.getCrossPatrolPvpClearCountDown({});
    agree(22710, R"({"RemainItemList":[[37,38,4]]})");
    EXPECT_EQ(gold(), 70);
    EXPECT_EQ(held(eventItem, 38), 4);
    EXPECT_EQ(listed(), "3");
}

TEST_F(CrossPatrolSpotModTest, APageOfReportsThatFailedIsAskedAgain) {
    // A page of 0 asks for the one after the last that arrived. Page 3 is refused and so is asked
    // for again, and 4 follows once it has come.
    for (const auto& [given, asked, comes] : {std::tuple{2, 2, true}, {0, 3, false}, {0, 3, true}, {0, 4, true}}) {
        spots.getCrossPatrolPvpGetReportData(given, 1, {});
        EXPECT_EQ((comes ? agree(22712) : refuse(22712))["Page"], asked);
    }
    // Another HistoryType keeps its own count and starts at page 1.
    spots.getCrossPatrolPvpGetReportData(0, 3, {});
    EXPECT_TRUE(asks(agree(22712), R"({"ActivityId":31,"HistoryType":3,"Page":1})"));
}

TEST_F(CrossPatrolSpotModTest, AGroupListsItsFreeMinistersFirst) {
    using namespace CROSS_PATROL::PVP_SHOW_INDEX;
    CrossPatrolLineUpMod& lineUp = crossPatrolLineUpMod();
    loginToEvent(R"({"TbMinister":[{"Id":1},{"Id":2},{"Id":3},{"Id":4}]})");
    lineUp.getCrossPatrolPvpData({});
    agree(22705, R"({"GroupData":[[1,2,3,4,5],[3,4,5]],"PvpRole":{"DispatchedMinister":[3],"MinisterId":0},"GroupId":0,
        "MinisterList":[{"MinisterId":1},{"MinisterId":2},{"MinisterId":3},{"MinisterId":5}]})");
    // 2 and 1 are free, higher id first, and 3 is dispatched. 5 is just in the event's
    // MinisterList and 4 just in the player's TbMinister. Group 2 has none but the last three, so
    // it cannot be chosen.
    EXPECT_EQ(column(lineUp.getCrossPatrolSortGroupMinister(1), "ministerId"), "2 1 3 5 4");
    EXPECT_TRUE(lineUp.getCrossPatrolGroupChooseFlag(1));
    EXPECT_FALSE(lineUp.getCrossPatrolGroupChooseFlag(2));
    // The scene follows from what is still zero: first the GroupId, then the MinisterId, and with
    // both set the map is shown.
    EXPECT_EQ(lineUp.getCrossPatrolPvpMainShow(), SELECT_GROUP_SCENE);
    lineUp.getCrossPatrolPvpSelectGroupData(1, {});
    agree(22706, R"({"GroupId":1})");
    EXPECT_EQ(lineUp.getCrossPatrolPvpMainShow(), SELECT_MINISTER_SCENE);
    lineUp.getCrossPatrolPvpSelectMinisterData(2, {});
    agree(22707, R"({"PvpRole":{"MinisterId":2}})");
    EXPECT_EQ(lineUp.getCrossPatrolPvpMainShow(), MAP_SCENE);
}

TEST_F(CrossPatrolSpotModTest, MinistersAreListedByRarityThenStarsThenId) {
    setTable("TcMinister", R"([{"Id":1,"Rarity":4,"AptitudeStar":[2,2]},{"Id":2,"Rarity":4,"AptitudeStar":[3]},
        {"Id":3,"Rarity":4,"AptitudeStar":[1,2]},{"Id":4,"Rarity":5}])");
    // Stars are summed, so 1 has 2 + 2 = 4 and ranks above 3 and 2, which have 3 each and fall
    // back on the higher id.
    EXPECT_EQ(column(crossPatrolLineUpMod().getSortMinisterList(), "Id"), "4 1 3 2");
    setOwn(R"({"MinisterList":[{"MinisterId":2},{"MinisterId":1}]})");
    EXPECT_EQ(column(crossPatrolLineUpMod().getMyMinisterList(), "TotalStar"), "4 3");
    // TotalStar is worked out for the returned list and must not leak into the stored role data.
    EXPECT_EQ(column(own()["MinisterList"], "TotalStar"), "- -");
}
