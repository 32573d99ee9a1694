/*
 * Checks the siege lord modules by playing the server: a test lays down event data, calls a
 * module, then answers the numbered request that the call left open. The record behind own() is
 * the shared state, which the test fills and the team, minister, item and buff modules read and
 * change, so the order of steps within a test matters. A request stays open until answer, agree or
 * refuse settles it, which lets a test look at the state both before and after the reply. The
 * checks cover what was sent, what the record holds afterwards and which screen events were told.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordTeamMod.h"

#include "ConquestTest.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordBuffMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordItemMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMinisterMod.h"

namespace {
class SiegeLordTeamModTest : public ConquestTest {
protected:
    // Team 1 stands on the road with ministers 1 to 5 at the given HP out of 1000, and team 2
    // waits in the camp with minister 11. Items 4 and 5 have no amount because they act by their
    // AddType; item 6 heals by type but has no AddValue, to test an item worth nothing.
    SiegeLordTeamModTest() {
        setAttackTeam(team(1, road, {500, 0, 1000, 1000, 700}));
        own().set("DefTeams", Value::list({team(2, camp, {1000}, 11)}));
        setTable("TcCrossSiegelordItem", R"([{"ItemId":1,"AddType":1,"AddValue":150,"DisplayType":1},
            {"ItemId":2,"AddType":2,"AddPercent":0.1,"DisplayType":1},{"ItemId":3,"AddType":3,"AddValue":3600,"DisplayType":2},
            {"ItemId":4,"AddType":9002},{"ItemId":5,"AddType":9004},{"ItemId":6,"AddType":1}])");
    }
    // Lists count from one, so [1] is the first garrison. The place is read afresh on every call
    // because dispatches and replies move the team.
    static MapPoint garrison() { return MapPoint::of(own()["DefTeams"][1]); }
    // Without a page the module works out the next one itself; an explicit 1 begins a list.
    void listEnemies(MapPoint at, std::optional<int> page = {}) {
        siegeLordTeamMod().getSiegeLordEnemyList(at, page, 1);
    }
};
using Offered = SiegeLordMinisterMod::Offered;
}

TEST_F(SiegeLordTeamModTest, HealthCountsBuffsAndTalentsAndNoErrorOfAFraction) {
    using Health = SiegeLordMinisterMod::Health;
    setTable("TcCrossSiegelordBuff",
        R"([{"BuffId":1,"BuffType":9001,"AddPercent":0.1},{"BuffId":2,"BuffType":9003,"AddPercent":0.1}])");
    // The third field is how often the buff counts: 3 times 0.1 gives 30 percent, so 1000 becomes
    // 1300 and 500 becomes 650, with 300 of the maximum added by buffs. In binary 0.1 * 3 is
    // slightly more than 0.3, so rounding up without care would give one point too many.
    setOwn(R"({"SiegelordRoleBuff":[[1,0,3]]})");
    EXPECT_EQ(siegeLordMinisterMod().getSiegeLordRealHp(1), (Health{1300, 650, 300}));
    // The role buff from before still counts, so 0.3 and twice 0.1 from the country make 0.5. The
    // expected 3000 fits talents that add up, 1000 * (1 + 0.5 + 0.5) = 2000, followed by the
    // buffs, 2000 * 1.5; the buffs' share is then 1000.
    setOwn(R"({"SiegelordCountryBuff":[[2,9999999999,1],[2,5,1],[2,9999999998,0]]})");
    own()["AtkTeams"][1].merge(Value::parse(R"({"SelfTalentBuff":{"1":1.5},"TeamTalentBuff":{"3":1.25,"4":1.5}})"));
    EXPECT_EQ(siegeLordMinisterMod().getSiegeLordRealHp(1), (Health{3000, 1500, 1000}));

    EXPECT_TRUE(same(siegeLordBuffMod().getSiegeLordLimitAllianceBuff(SiegeLordBuffMod::Listed::timed), "[[9003,2]]"));
    const Value detail = siegeLordBuffMod().getSiegeLordSomeBuff("HP");
    EXPECT_DOUBLE_EQ(detail["addNum"].number(), 50);
    // The detail list keeps all three country entries in the order of their second field, although
    // buff type 9003 is counted only twice above.
    EXPECT_EQ(column(detail["areaSortLimitBuffT"], 2), "5 9999999998 9999999999");
}

TEST_F(SiegeLordTeamModTest, AMinisterWhoIsRecordedTwiceCountsOnceWithHisLastRecord) {
    SiegeLordMinisterMod& ministers = siegeLordMinisterMod();
    ministers.initCrossSiegeLordMinisterData();
    // The second call appends five more records instead of replacing the first five, so every
    // minister of team 1 now has two. Minister 1 went from 500 to 0 and minister 2 from 0 to 900,
    // which makes a stale record show up in either direction.
    setAttackTeam(team(1, road, {0, 900, 1000, 1000, 1000}));
    ministers.initCrossSiegeLordMinisterData();
    EXPECT_EQ(own()["MinisterData"].size(), 10);
    EXPECT_EQ(column(ministers.getSiegeLordMinisters(), "HP"), "0 900 1000 1000 1000");
    // Minister 2 must be absent: his first record says 0 HP, but his last says 900.
    EXPECT_TRUE(same(ministers.downInEvent(), R"({"1":[6,0]})"));

    // The id arrives as text here and is read back as a number below; both must find the same
    // minister.
    ministers.updateMinisterStatus("1");
    EXPECT_EQ(ministers.getCrossSiegeLordMinisterData(1)["MinisterStatus"], siegeLord::inTeam);
    EXPECT_FALSE(siegeLordTeamMod().getSiegeLordShowAtkLessPopupFlag());
}

TEST_F(SiegeLordTeamModTest, TheEditorListsMembersFirstAndTheFallenUnderEveryFilter) {
    // Minister 2 belongs to team 1 and has status 2, so he appears among the idle as well as the
    // members, yet just once when both are asked for. Minister 11 has status 1 but is not in team
    // 1, so no filter lists him.
    setOwn(
        R"({"MinisterData":[{"MinisterId":7,"MinisterStatus":0,"MaxHP":5},{"MinisterId":1,"MinisterStatus":1,"MaxHP":2},
        {"MinisterId":2,"MinisterStatus":2,"MaxHP":1},{"MinisterId":9,"MinisterStatus":3,"MaxHP":5},{"MinisterId":11,"MinisterStatus":1}]})");
    for (const auto& [offered, ids] :
        {std::pair{Offered::idle, "2 9 7"}, {Offered::members, "1 2"}, {Offered::both, "1 2 9 7"}})
        EXPECT_EQ(column(siegeLordMinisterMod().getSiegeLordSortMinisterList(offered, 1), "MinisterId"), ids);
}

TEST_F(SiegeLordTeamModTest, TheRosterIsComparedWithTheEventsRecords) {
    using Ailing = SiegeLordMinisterMod::Ailing;
    loginToEvent(
        R"({"TbMinister":[{"Id":1,"FightPower":9},{"Id":2,"FightPower":8},{"Id":3,"FightPower":7},{"Id":4}]})");
    // Minister 2 differs in power, 8 in the roster against 5 in the event, and is reported.
    // Minister 4 has no event record to compare and is left out. Minister 1 has 1 of 4 HP, hence
    // 0.25, while minister 3 is at full health and so not wounded.
    setOwn(R"({"MinisterData":[{"MinisterId":1,"FightPower":9,"MinisterStatus":1,"HP":1,"MaxHP":4},
        {"MinisterId":2,"FightPower":5,"MinisterStatus":3,"RefreshTime":1,"RefreshTimeStr":"2026-05-02 21:31:00"},
        {"MinisterId":3,"FightPower":7,"MinisterStatus":0,"HP":4,"MaxHP":4}]})");
    EXPECT_TRUE(same(siegeLordMinisterMod().geSiegeLordSyncMinisterFightChangeFlag(), "[2]"));
    EXPECT_EQ(column(siegeLordMinisterMod().getSpecialMinisterList(Ailing::wounded), "perHp"), "0.25");
    EXPECT_EQ(column(siegeLordMinisterMod().getSpecialMinisterList(Ailing::recovering), "Id"), "2");
}

TEST_F(SiegeLordTeamModTest, ItemsAreWorthUsingAsFarAsTheyHelp) {
    setOwn(R"({"MinisterData":[{"MinisterId":1,"MaxHP":1000,"HP":400,"RefreshTimeStr":"2026-05-02 22:53:20"},
        {"MinisterId":5,"MaxHP":1000,"HP":700},{"MinisterId":6,"MaxHP":0,"HP":0}]})");
    // Useful is the need divided by the effect, rounded up and capped by the stock: 600 HP at 150
    // each is 4, or 3 if only 3 are held. Restored is a percentage of MaxHP that stops at full
    // health, so five items give 60 and not 75. For item 3 it is the seconds still to wait: 5000 -
    // 3600 = 1400, and never below 0. A MaxHP of 0 gives 0 instead of a division by zero, and an
    // unknown minister gives no value.
    const struct {
        int minister, item, stock, useful, count;
        std::optional<double> restored;
    } cases[] = {{1, 1, 10, 4, 2, 30}, {1, 1, 3, 3, 5, 60}, {5, 2, 10, 3, 2, 20}, {1, 3, 10, 2, 1, 1400},
        {1, 3, 10, 2, 2, 0}, {1, 6, 10, 0, 1, 0}, {6, 1, 10, 0, 1, 0}, {99, 3, 10, 0, 1, std::nullopt}};
    for (const auto& [minister, item, stock, useful, count, restored] : cases) {
        give(item, stock);
        EXPECT_EQ(siegeLordItemMod().getMinisterUseMax(minister, eventItem, item), useful) << minister << " " << item;
        EXPECT_EQ(siegeLordItemMod().getRecoverMinisterHp(minister, {{"ItemId", item}}, count), restored);
    }
    // Minister 11 is in the garrison, where an item of type 9004 is refused while a healing item
    // is accepted.
    EXPECT_FALSE(siegeLordItemMod().getSpecialItemAttckMinister(11, {{"ItemId", 5}}));
    EXPECT_TRUE(siegeLordItemMod().getSpecialItemAttckMinister(11, {{"ItemId", 1}}));
}

TEST_F(SiegeLordTeamModTest, AWarehouseTabThatWasEmptiedStaysRed) {
    SiegeLordItemMod& items = siegeLordItemMod();
    give(2, 1);
    give(3, 1);
    EXPECT_EQ(column(items.getItemTypeTbList(1), "ItemId"), "2 1");
    // Both calls must run while the items are in stock, since the second tab's mark is set here
    // and is what survives the emptying below.
    EXPECT_TRUE(items.setWareHouseTabRed(1) && items.setWareHouseTabRed(2));
    give(2, 0);
    give(3, 0);
    EXPECT_FALSE(items.setWareHouseTabRed(1));
    EXPECT_TRUE(items.setWareHouseTabRed(2));
    // The mark on tab 2 goes out only when it is cleared explicitly, and the parent dot goes out
    // with it.
    items.setWareHouseTabRed(2, false);
    EXPECT_FALSE(isRed("WareHouse"));

    setOwn(R"({"Coin":5})");
    EXPECT_FALSE(items.getCrossSiegeLordShowLimitTimeItemFlag());
    // Nothing but the clock changes between the two checks, so the flag depends on the time and
    // not on the stock.
    setNow("2026-05-04 20:30:00");
    EXPECT_TRUE(items.getCrossSiegeLordShowLimitTimeItemFlag());
}

TEST_F(SiegeLordTeamModTest, ANewTeamCallsBackBeforeItsAwardAndNeedsTheCitysProtection) {
    siegeLordTeamMod().getSiegeLordBuildTeamData(2, Value::list({6}), city);
    EXPECT_EQ(lastToast(), tip(20));
    // The callback counts only if gold is still 100 when it runs, which proves that it comes
    // before the award of 5 is added. Without a point the request carries the text "null", and the
    // team travels as JSON text.
    siegeLordTeamMod().getSiegeLordBuildTeamData(2, Value::list({6}), {}, [this](Value) { calls += gold() == 100; });
    EXPECT_TRUE(asks(agree(20204, R"({"Team":{"TeamId":3},"AwardList":[[203,0,5]],"Coin":9})"),
        R"({"TeamType":2,"Point":"null","TeamData":"[6]"})"));
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(gold(), 105);
    EXPECT_EQ(column(siegeLordTeamMod().allTeams(), "TeamId"), "1 2 3");
    // The reply's Coin must not leak into the event record; only the team and the award are taken
    // over.
    EXPECT_FALSE(own()["Coin"]);
}

TEST_F(SiegeLordTeamModTest, WhoeverLeavesATeamGoesBackToTheCamp) {
    const Value lineUp = Value::parse("[[1],[2],[3],[4],[6]]"), selection = Value::parse(R"({"5":1,"6":1})");
    EXPECT_TRUE(siegeLordTeamMod().getSiegeLordTeamChangeFlag(1, lineUp));
    // The text "2" equals the number 2, so a line-up that differs merely in type is no change.
    EXPECT_FALSE(siegeLordTeamMod().getSiegeLordTeamChangeFlag(1, Value::parse(R"([[1],["2"],[3],[4],[5]])")));
    // Positions must exist before the update, which then moves just the ministers who were
    // swapped: 5 to the camp and 6 to the road.
    siegeLordMinisterMod().initSiegeLordMinisterXY();
    siegeLordTeamMod().getSiegeLordUpdateTeamData(1, lineUp, 1, selection);
    const Value sent = agree(20205,
        R"({"Team":{"TeamId":1,"X":3,"Y":0,"Ministers":{"5":[6]}},"MinisterData":[{"MinisterId":5,"MinisterStatus":0}],
        "RemainItems":[{"ActivityId":31,"ItemType":9053,"ItemId":1,"Count":4},{"ItemType":203,"ItemId":0,"Count":60}]})");
    EXPECT_TRUE(asks(sent, R"({"TeamId":1,"NewMinisterIds":"[1,2,3,4,6]","UpdateType":1})"));
    // The freed minister 5 is struck from the caller's own selection. A Value shares its data, so
    // the change is visible here even through a const one.
    EXPECT_TRUE(same(selection, R"({"6":1})"));
    EXPECT_EQ(siegeLordMinisterMod().getSiegeLordMinisterXY(5), camp);
    EXPECT_EQ(siegeLordMinisterMod().getSiegeLordMinisterXY(6), road);
    // Amounts in this reply are new totals, so gold becomes 60 and not 160. Item 1 is booked
    // without its ActivityId, unlike item 3 in the reply to 20241 further down.
    EXPECT_EQ((std::array{held(1), held(1, 31), gold()}), (std::array<std::int64_t, 3>{4, 0, 60}));
}

TEST_F(SiegeLordTeamModTest, ARefusedGarrisonGoesBackUnlessANewerReplyHasMovedIt) {
    const struct {
        const char* reply;
        MapPoint ends;
        int calls;
    } cases[] = {{R"({"Stat":1})", camp, 0}, {"null", camp, 0}, {R"({"Stat":0,"SiegelordErrorCode":4})", camp, 0},
        {R"({"Stat":0,"SiegelordErrorCode":5})", camp, 1}, {R"({"Stat":0})", fortress, 2}};
    for (const auto& one : cases) {
        // The point {6, 1} is drawn to the fortress, and the garrison moves there before any
        // reply. A refusal takes it back to the camp, so each row starts from the same place; the
        // accepted row has to be last because it leaves the team in the fortress. The calls add up
        // over the rows, and error 5 runs the callback although the move is undone.
        siegeLordTeamMod().getSiegeLordDispatchGarrison(2, {6, 1}, counted);
        EXPECT_EQ(garrison(), fortress);
        EXPECT_TRUE(asks(answer(20208, Value::parse(one.reply)), R"({"TeamId":2,"Point":"[4,0]"})"));
        EXPECT_EQ(garrison(), one.ends) << one.reply;
        EXPECT_EQ(calls, one.calls);
    }
    siegeLordTeamMod().getSiegeLordDispatchGarrison(2, camp);
    // This newer place arrives while the dispatch is still open. Undoing the dispatch after that
    // would wrongly put the team back in the fortress.
    take(R"({"DefTeams":[{"TeamId":2,"X":2,"Y":0}]})");
    refuse(20208);
    EXPECT_EQ(garrison(), camp);
}

TEST_F(SiegeLordTeamModTest, TheCityTakesAGarrisonFromAnywhereButOnlyWithVitalityAndProtection) {
    own().set("DefTeams", Value::list({team(2, city), team(3, fortress), team(4, camp)}));
    // A garrison in the city is not offered to the fortress, while the city is offered all three;
    // those in the camp come first.
    EXPECT_EQ(column(siegeLordTeamMod().getDealSiegeLordDefTeamsData(fortress), "TeamId"), "4 3");
    EXPECT_EQ(column(siegeLordTeamMod().getDealSiegeLordDefTeamsData(city), "TeamId"), "4 3 2");
    siegeLordTeamMod().getSiegeLordDispatchGarrison(3, city);
    EXPECT_EQ(lastToast(), tip(20));
    // The city was taken a minute before the fixture's time of 21:30, so it is protected now and
    // lack of vitality is the one obstacle left. The later point {9, 2} is sent as [8,1], the
    // place by which the city is known.
    take(
        R"({"VitData":{"Remaining":0},"PointStat":[{"X":8,"Y":1,"LastOccupyTime":1,"LastOccupyTimeStr":"2026-05-02 21:29:00"}]})");
    siegeLordTeamMod().getSiegeLordDispatchGarrison(3, city);
    EXPECT_FALSE(isAsked(20208));
    take(R"({"VitData":{"Remaining":1}})");
    siegeLordTeamMod().getSiegeLordDispatchGarrison(3, {9, 2});
    EXPECT_EQ(agree(20208)["Point"], "[8,1]");
}

TEST_F(SiegeLordTeamModTest, AFailedPageIsAskedAgainAndALateOneStaysOutOfTheNextList) {
    listEnemies(road, 1);
    agree(20209, R"({"TeamsInfo":[{"TeamId":7}]})");
    listEnemies(road);
    refuse(20209);
    // After the refusal page 2 is asked again and not page 3, otherwise ten teams would be
    // skipped.
    listEnemies(road);
    EXPECT_TRUE(asks(
        agree(20209, R"({"TeamsInfo":[{"TeamId":8}]})"), R"({"Point":"[3,0]","TeamType":1,"PageSize":10,"Page":2})"));
    EXPECT_EQ(column(event()["AtkTeamsInfo"], "TeamId"), "7 8");

    // Replies settle the oldest request first, so team 9 answers the road's page that was still
    // open when the list was cleaned. It must be dropped, and team 20 alone fills the fortress's
    // list.
    listEnemies(road);
    siegeLordTeamMod().cleanSiegeLordList();
    listEnemies(fortress, 1);
    agree(20209, R"({"TeamsInfo":[{"TeamId":9}]})");
    agree(20209, R"({"TeamsInfo":[{"TeamId":20}]})");
    EXPECT_EQ(column(event()["AtkTeamsInfo"], "TeamId"), "20");
}

TEST_F(SiegeLordTeamModTest, ARevivalIsToldEvenIfTheReplyBringsAllTeamsAnew) {
    const char *icon = "cross_siege_lord_recover_team_list_lock_icon2",
               *blood = "update_cross_siege_lord_main_ui_minister_blood";
    // The third event is listened for just to prove that it stays silent. Two revived ministers
    // give two blood events, after the single icon event.
    Heard heard{icon, blood, "cross_siege_lord_recover_team_list_lock_icon1"};
    siegeLordItemMod().getCrossSiegeLordRecoverMinisters(1);
    answer(20241, {{"Stat", 0}, {"AtkTeams", Value::list({team(1, road)})}, {"Teams", Value::list({team(1, road)})},
                      {"MinisterData",
                          Value::parse(R"([{"MinisterId":1,"MinisterStatus":1},{"MinisterId":2,"MinisterStatus":1}])")},
                      {"RemainItems", Value::parse(R"([{"ActivityId":31,"ItemType":9053,"ItemId":3,"Count":2}])")}});
    EXPECT_EQ(heard.take(), (Texts{icon, blood, blood}));
    EXPECT_EQ(held(3, 31), 2);
    siegeLordItemMod().getCrossSiegeLordRecoverItem(1, counted);
    EXPECT_EQ(lastToast(), tip(22));
}

TEST_F(SiegeLordTeamModTest, AnItemActsByItsKind) {
    const char *blood = "update_cross_siege_lord_main_ui_minister_blood",
               *view = "update_cross_siege_lord_atcTeam_view";
    // Item 4 comes last because using it takes the attack team away, and the earlier rows need
    // that team. Healing minister 11 tells nothing, since he is not in the attack team.
    const struct {
        int item, minister;
        Texts events;
    } cases[] = {{1, 1, {blood}}, {1, 11, {}}, {4, 1, {view}}};
    Heard heard{blood, view};
    for (const auto& [item, minister, events] : cases) {
        siegeLordItemMod().useWarehouseItem({eventItem, item, 1, 1, minister});
        agree(20223);
        EXPECT_EQ(heard.take(), events);
        EXPECT_EQ(bool(siegeLordTeamMod().getSiegeLordAtkTeamsData()), item != 4);
    }
}
