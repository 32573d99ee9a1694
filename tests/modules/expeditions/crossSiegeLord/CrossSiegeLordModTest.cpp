/*
 * Checks the state that a conquest shares between its modules: the stage the clock gives, what a
 * login or logout keeps, the red dots, alliance names, marks on the device and the way into the
 * map. A test sets the clock or the event, feeds replies and reads the outcome back through the
 * modules. Here agree, answer and refuse end a request by its number, take hands over reply fields
 * without a request, and Heard collects the events it names in the order they come. Until setNow
 * moves it, the clock stands at 2026-05-02 21:30:00, within the battle hours of activity 31. Steps
 * build on each other, so their order inside a test matters.
 */
#include "ConquestTest.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolMod.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordCityMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordEntryMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMemoMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordShopMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTileMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/social/chat/ChatBoxMod.h"
#include "modules/social/chat/channels.h"
#include "scene/season/crossActivities.h"

using CrossSiegeLordModTest = ConquestTest;
using namespace SIEGE_LORD::SIEGE_LORD_STATUS;

// Each stage is probed at its first and last second, because an edge that slips by one second
// shows only there. The column left holds the seconds to the next change: from 00:00:00 to
// 19:30:00 on May 1 they are 19.5 hours, or 70200.
TEST_F(CrossSiegeLordModTest, TheClockPassesEveryStageWithBothOfItsEdgeSeconds) {
    constexpr int none = CrossSiegeLordMod::noStage, hour = 3600;
    const struct {
        const char* now;
        // A truce of 0 means that no reason is given and attacks may go out; other values are the
        // number of the tip.
        int stage, left, truce;
        const char* hub;    // exists, sign-up, progress, award
    } moments[] = {{"2026-04-28 23:59:59", none, 0, 0, "e"}, {"2026-04-29 00:00:00", APPLY, 48 * hour, 0, "es"},
        {"2026-04-30 23:59:59", APPLY, 1, 0, "es"}, {"2026-05-01 00:00:00", ACTIVITY_PREPARE, 70200, 0, "e"},
        {"2026-05-01 19:29:59", ACTIVITY_PREPARE, 1, 0, "e"}, {"2026-05-01 19:30:00", AFTER_LIST, 1800, 0, "e"},
        {"2026-05-01 19:59:59", AFTER_LIST, 1, 0, "e"}, {"2026-05-01 20:00:00", DAILY_BATTLE, 2 * hour, 0, "ep"},
        {"2026-05-01 22:00:00", DAILY_BATTLE, 0, 0, "ep"},
        {"2026-05-01 22:00:01", DAILY_CLOSE, 22 * hour - 1, 12, "ep"},
        {"2026-05-01 23:59:59", DAILY_CLOSE, 20 * hour + 1, 12, "ep"},
        {"2026-05-02 00:00:00", DAILY_CLOSE, 20 * hour, 11, "ep"}, {"2026-05-02 19:59:59", DAILY_CLOSE, 1, 11, "ep"},
        {"2026-05-04 20:59:59", DAILY_BATTLE, hour + 1, 0, "ep"}, {"2026-05-04 21:00:00", AWARD, 27 * hour, 12, "ea"},
        {"2026-05-05 23:59:59", AWARD, 1, 12, "ea"}, {"2026-05-06 00:00:00", AFTER_END, 0, 12, ""}};
    const CrossSiegeLordMod& conquest = crossSiegeLordMod();
    for (const auto& [now, stage, left, truce, hub] : moments) {
        SCOPED_TRACE(now);
        setNow(now);
        EXPECT_EQ(conquest.getCrossSiegeLordStage().stage, stage);
        EXPECT_EQ(conquest.getCrossSiegeLordStage().left, left);
        EXPECT_EQ(conquest.truceReason(), truce ? tip(truce) : "");
        // Asked for afterHours alone, the reason is tip 12 or nothing, so the morning truce with
        // tip 11 gives an empty text here.
        EXPECT_EQ(conquest.truceReason(CrossSiegeLordMod::Truce::afterHours), truce == 12 ? tip(12) : "");
        // Each flag becomes one letter or none, since a string built from a count of true or false
        // has length 1 or 0. One comparison thus covers four checks and shows which of them
        // differs.
        EXPECT_EQ(std::string(conquest.checkActivityExist(), 'e') + std::string(conquest.checkActivityInApply(), 's') +
                      std::string(conquest.checkActivityInProgress(), 'p') +
                      std::string(conquest.checkActivityInAward(), 'a'),
            hub);
        // The comparison relies on the numeric order of the stages: DAILY_BATTLE and those after
        // it, AFTER_END included, show the button.
        EXPECT_EQ(conquest.updateMainBtnShowHide("List"), stage >= DAILY_BATTLE);
    }
}

// Times that the server sends are kept, and the gaps are filled from StartTime and OpenTime.
TEST_F(CrossSiegeLordModTest, OnlyMissingTimesAreDerivedAndALateStartStaysInSignUp) {
    // The start at 21:40:00 lies after that day's opening hour of 20:00:00. At 21:30:00 the event
    // must still be in sign-up, although the daily hours alone would already say battle.
    setEvent(
        R"({"ActivityId":32,"StartTime":"2026-05-02 21:40:00","EndTime":"2026-05-05 00:00:00","OpenTime":["20:00:00","22:00:00"]})");
    EXPECT_TRUE(crossSiegeLordMod().checkActivityInApply());
    // FirstOpenTime is given and differs from the start day, so it must not be derived again. The
    // roster time comes from it: 20:00:00 less the delay of 60 seconds is 19:59:00.
    setEvent(R"({"ActivityId":33,"StartTime":"2026-05-02 00:00:00","FirstOpenTime":"2026-05-03 20:00:00",
        "OpenTime":["20:00:00","22:00:00"],"CrossSiegelordCreateRosterTimeDelay":60})");
    EXPECT_EQ(crossSiegeLordMod().getCrossSiegeLordStage().stage, ACTIVITY_PREPARE);
    EXPECT_EQ(event()["ActorTime"], "2026-05-03 19:59:00");
    // The closing hour is also kept as seconds of the day: 22 times 3600 is 79200.
    EXPECT_EQ(event()["CloseTimeNum"], 79200);
}

// News of an owner turns an unknown or vacant city into a held one. A city that is closed for its
// hour or for lack of prestige keeps that status, or an early owner would open it.
TEST_F(CrossSiegeLordModTest, WhoeverHoldsTheCityOpensItOnlyInItsTime) {
    using City = SiegeLordCityMod;
    for (const auto& [before, after] : {std::pair(City::unknown, City::held), {City::vacant, City::held},
             {City::lacksPrestige, City::lacksPrestige}, {City::notYetOpen, City::notYetOpen}}) {
        siegeLordCityMod().updateSiegeLordCityOpenStatus(before);
        siegeLordCityMod().updateSiegeLordCityOwner({{"CountryId", 3}});
        EXPECT_EQ(siegeLordCityMod().getSiegeLordCityOpenStatus(), after) << before;
    }
}

// Every store is filled first, then the event is taken away and another one arrives within the
// same login. Whatever survives would show the old conquest's data in the new one.
TEST_F(CrossSiegeLordModTest, TheNextEventOfALoginStartsEmpty) {
    take(R"({"Coin":5,"PointStat":[{"X":3,"Y":0,"Owner":1}],"AtkMinisters":{"1":[1]}})");
    crossSiegeLordMod().getRedBoxList(Value::parse(R"([["a"]])"));
    siegeLordShopMod().setSiegeShopCfg({{"ShopList", 1}});
    siegeLordMemoMod().setCrossSiegeLordMarqueeInfo("news");
    siegeLordEntryMod().setEntrySecond(true);
    EXPECT_TRUE(crossSiegeLordMod().checkActivityInProgress());

    // An empty table stands for no event. The city status is set up right after it, because that
    // step writes notes of the client, and these must not make the event seem to exist.
    crossSiegeLordMod().syncSiegeLordData(Value::table());
    siegeLordCityMod().initSiegeLordCityOpenStatus();
    EXPECT_FALSE(crossSiegeLordMod().checkActivityExist()) << "what the client notes is no event";
    // The clock lies between SignUpTime and StartTime, so the new event is in sign-up.
    // FirstOpenTime is missing and is made from the start day and the first opening hour.
    crossSiegeLordMod().syncSiegeLordData(Value::parse(R"({"ActivityId":32,"SignUpTime":"2026-05-02 00:00:00",
        "StartTime":"2026-05-03 00:00:00","EndTime":"2026-05-09 00:00:00","OpenTime":["20:00:00","22:00:00"]})"));
    EXPECT_TRUE(crossSiegeLordMod().checkActivityInApply());
    EXPECT_EQ(event()["FirstOpenTime"], "2026-05-03 20:00:00");
    // The stores are read through their getters, so a store that is merely replaced, not emptied
    // in place, passes as well.
    for (const Value& store : {own(), crossSiegeLordMod().getCfgData(), crossSiegeLordMod().getFightData(),
             crossSiegeLordMod().getRedBoxList(), siegeLordShopMod().getSiegeShopCfg(),
             siegeLordTileMod().getCrossSiegeLordPointData(road)})
        EXPECT_EQ(store.size(), 0) << store.json();
    EXPECT_FALSE(siegeLordMemoMod().getCrossSiegeLordMarqueeInfo());
    EXPECT_FALSE(siegeLordEntryMod().getEntrySecond());
}

// A box leaves the list once its claim is agreed, and what remains lasts through a logout if the
// same player comes back. A different role must start with an empty list, or it would see boxes
// that are not its own.
TEST_F(CrossSiegeLordModTest, RedBoxesOutliveOnlyALoginOfTheSamePlayer) {
    crossSetMod().openCrossSetDialog({}, true);
    agree(15306, R"({"CrossSiegelordActivity":{"ActivityId":31,"RedBoxList":[["a"],["b"]]}})");
    chatBoxMod().getSiegeLordShareBox("a", {});
    // The agreement to the claim takes box a off the list, so that only b is there to be kept.
    agree(20236);
    logout();
    loginToEvent();
    EXPECT_TRUE(same(crossSiegeLordMod().getRedBoxList(), R"([["b"]])"));
    logout();
    role = 8;
    loginToEvent();
    EXPECT_EQ(crossSiegeLordMod().getRedBoxList().size(), 0);
}

// Other modules read the conquest's event and not copies of their own: the hub its rank and dot,
// the season its progress, the chat its channel key.
TEST_F(CrossSiegeLordModTest, HubSeasonAndChatReadTheEvent) {
    loginToEvent(
        R"({"CrossSiegelordActivity":{"PersonRank":9,"FinalRank":4,"ShowRed":true,"AlliesId":5,"CountryId":3}})");
    // FinalRank 4 goes before PersonRank 9 when both are there.
    EXPECT_EQ(CrossSetMod::getFirstCrossRank(), 4);
    EXPECT_TRUE(CrossSetMod::checkCrossSetRedStatus());
    EXPECT_TRUE(hasSecondStageBegun(2022));
    // The channel key joins AlliesId and CountryId, 5 and 3, so a change of either leads to
    // another channel.
    EXPECT_EQ(chat::Memberships::now().siege.key(), "5_3");
    // An update of the event must also reach the player's own data and the role data, since
    // screens read the rank and the country from there.
    setEvent(R"({"PersonRank":7,"FinalRank":0,"CountryId":6})");
    EXPECT_EQ(own()["PersonRank"], 7);
    EXPECT_EQ(dataMod().getRoleData("CrossSiegelordActivity")["CountryId"], 6);

    take(R"({"SiegelordRole":{"TotalVit":30},"SecondAwardStatus":[1]})");
    // TotalVit is nested under SiegelordRole in the reply, yet it becomes the season's progress
    // value.
    EXPECT_EQ(seasonMod().getSecondStageStatus(2022, "nowProgressValue"), 30);
    EXPECT_TRUE(seasonMod().isSecondStageClaimed(2022, 1));
}

// PersonScore comes twice, as 10 inside RankInfo and as 12 at the top. The nested group is applied
// first and the top level after it, so 12 stays.
TEST_F(CrossSiegeLordModTest, ARepliesTopLevelValueWinsAndSomeFieldsTellTheScreens) {
    const char *red = "update_cross_siege_lord_btn_red_point", *top = "update_cross_siege_lord_top_num";
    Heard heard{red, top};
    take(R"({"RankInfo":{"PersonScore":10},"PersonScore":12,"ShowRedList":[1,7,8],"ActivityTbCfg":{"A":1}})");
    EXPECT_EQ(own()["PersonScore"], 12);
    // Events are not merged: one reply sends the red point event four times and the top number
    // event twice. Listeners must bear repeated calls.
    EXPECT_EQ(heard.take(), (Texts{red, top, red, top, red, red}));
    EXPECT_TRUE(isRed("LordRank"));
    EXPECT_EQ(crossSiegeLordMod().getCfgData()["A"], 1);

    take(R"({"Coin":50})");
    // With no threshold in the settings the dot stays dark, however many coins there are. A
    // missing value must not count as a threshold of 0.
    EXPECT_FALSE(crossSiegeLordMod().getPlentyCoinRed()) << "no threshold";
    setTable("ConfigEnvSet", R"({"CrossSiegelordRedDotCoinNum":50})");
    // The threshold itself is enough: 50 coins light the dot and 49 do not.
    for (const int coin : {50, 49}) {
        crossSiegeLordMod().setRoleData({{"Coin", coin}});
        EXPECT_EQ(crossSiegeLordMod().getPlentyCoinRed(), coin == 50);
    }
}

// The pending royal award shows before the event and in the evening truce, but neither in the
// morning truce nor after the end.
TEST_F(CrossSiegeLordModTest, TheRoyalDotFollowsTheHoursAndTheHubsDotTheOthers) {
    setOwn(R"({"HasRoyalAchieveAward":true})");
    for (const auto& [now, isLit] : {std::pair{"2026-04-28 00:00:00", true}, {"2026-05-02 10:00:00", false},
             {"2026-05-02 23:00:00", true}, {"2026-05-06 00:00:00", false}}) {
        setNow(now);
        EXPECT_EQ(isRed("LordRank"), isLit) << now;
    }
    // The clock is past the end here, so this getter tells of the award itself while isRed also
    // weighs the hours.
    EXPECT_TRUE(crossSiegeLordMod().getLordRankRed());
    // ShowRed and AlliesCoinStatus are not enough to light the hub's button; an unread report is.
    setEvent(R"({"ShowRed":true,"AlliesCoinStatus":true})");
    EXPECT_FALSE(crossSiegeLordMod().setCrossSiegeSetBtnRed());
    EXPECT_FALSE(isRed("Cross_set"));
    take(R"({"ReportStatus":true})");
    EXPECT_TRUE(crossSiegeLordMod().setCrossSiegeSetBtnRed());
    EXPECT_FALSE(crossSiegeLordMod().getCrossSiegeLordMainRed()) << "off the roster";
}

// Two entries share the tile 5, 1, and the later one names it. Its CountryId is the text "3" and
// still finds the table row with the number 3.
TEST_F(CrossSiegeLordModTest, AlliancesAreNamedByTheEventOrByTheirZone) {
    setTable("TcCrossSiegelordCountryName", R"([{"CountryId":3,"AllieName":"Ann","CountryName":"Bel"}])");
    setEvent(R"({"StrongholdsData":[{"X":5,"Y":1,"AlliesNo":4,"CountryId":3,"NameChangeTimes":1,"CountryName":"Qin"},
        {"X":5,"Y":1,"AlliesType":2,"CountryId":"3"}]})");
    EXPECT_EQ(crossSiegeLordMod().getBaseCampPointName(5, 1), "[Ann]Bel");
    // Coordinates are compared with their type, so the text "5" finds no camp, unlike the
    // CountryId above.
    EXPECT_FALSE(crossSiegeLordMod().getBaseCampPointName("5", 1));
    // Lists count from 1, so this is the first entry. It has been renamed once, so its own
    // CountryName is used with the zone number from AlliesNo.
    EXPECT_EQ(CrossSiegeLordMod::getAlliesName(event()["StrongholdsData"][1]), "[Zone 4]Qin");
    crossPatrolMod().takeReply({{"CountryId", 3}, {"PatrolRole", {{"IsTemp", 1}}}});
    EXPECT_EQ(crossPatrolMod().getCrossPatrolAlliesName(), "[Ann]Bel");
    // A country without a table row gives an empty name, not a half-filled pair of brackets.
    EXPECT_EQ(CrossSiegeLordMod::getAlliesName({{"AlliesType", 2}, {"CountryId", 4}}), "");
}

// Marks differ in how long they last: some to the end of the day, others as long as the
// battlefield stays the same. A getter answers true when no valid mark is there, so true means
// show it.
TEST_F(CrossSiegeLordModTest, MarksOnTheDeviceLastADayOrABattlefield) {
    SiegeLordMemoMod& memo = siegeLordMemoMod();
    memo.setLocalSiegeLordShowHideAllianceData("buildAtkTeams", false);
    memo.setLocalSiegeLordShowHideAllianceData("choose_arrow_index", false, road.pair());
    memo.setCrossSiegePopupLocalData("gift");
    siegeLordCityMod().initSiegeLordCityOpenStatus();
    EXPECT_TRUE(memo.showCrossSiegeLordCityOpenEffect(SiegeLordMemoMod::Opening::box));
    // The mark just set does not stop the effect that is asked for without an argument.
    memo.setCrossSiegeCityOpenPopupLocalData();
    EXPECT_TRUE(memo.showCrossSiegeLordCityOpenEffect());
    loginToEvent();
    EXPECT_EQ(memo.getLocalSiegeLordShowHideAllianceData("buildAtkTeams"), Value(false));
    // The hidden arrow is forgotten by a login, whereas the hidden teams above are still hidden.
    EXPECT_EQ(memo.getLocalSiegeLordShowHideAllianceData("choose_arrow_index"), Value(true));
    // At midnight the day marks run out, but the gift popup stays marked until FieldId changes.
    setNow("2026-05-03 00:00:00");
    EXPECT_TRUE(memo.getLocalSiegeLordShowHideAllianceData("buildAtkTeams"));
    EXPECT_TRUE(memo.getCrossSiegeCityOpenPopupLocalData());
    EXPECT_FALSE(memo.getCrossSiegePopupLocalData("gift"));
    setEvent(R"({"FieldId":9})");
    EXPECT_TRUE(memo.getCrossSiegePopupLocalData("gift"));
}

// A second call while an entry is running sends nothing, so one agreement leaves no 20258 waiting.
// The entry goes on with 20250, and a refusal there must free it again, or the player could not
// try once more.
TEST_F(CrossSiegeLordModTest, OneEntryRunsAtATimeAndNoneAfterTheEnd) {
    siegeLordEntryMod().enterCrossSiegeLordScene([this] { calls++; });
    siegeLordEntryMod().enterCrossSiegeLordScene();
    agree(20258);
    EXPECT_FALSE(isAsked(20258));
    EXPECT_TRUE(asks(refuse(20250), "{}"));
    siegeLordEntryMod().enterCrossSiegeLordScene();
    answer(20258);
    setNow("2026-05-06 00:00:00");
    siegeLordEntryMod().enterCrossSiegeLordScene();
    EXPECT_FALSE(isAsked(20258));
    EXPECT_EQ(lastToast(), "The event is over");
    // None of the entries got through, so the callback of the first must not have run.
    EXPECT_EQ(calls, 0);
}

// The order is the point here: the callback runs first, then the tags are told and the second
// entry is noted.
TEST_F(CrossSiegeLordModTest, TheMapNotesItsTablesAndCallsBackBeforeItsTags) {
    const char* tag = "update_cross_siege_lord_tag_8.5_1.5";
    Heard heard{tag};
    siegeLordEntryMod().getCrossSiegeLordMapTbData(
        [&] { calls += !siegeLordEntryMod().getEntrySecond() && heard.take().empty(); });
    // No tables are stored on the device yet, so the request carries an empty ActivityId.
    EXPECT_EQ(answer(20262, tablesReply("TbCrossSiegelordMap", "[]"))["ExtraDict"], R"({"ActivityId":""})");
    agree(20201, R"({"ShareVitList":[1]})");
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(heard.take(), (Texts{tag, tag}));
    EXPECT_TRUE(siegeLordEntryMod().getEntrySecond());
    EXPECT_EQ(siegeLordCityMod().getSiegeLordCityOpenStatus(), SiegeLordCityMod::vacant);

    setEvent(R"({"ActivityId":32})");
    siegeLordEntryMod().getCrossSiegeLordMapTbData();
    // The request names the activity whose tables are stored, 31, and not the running one, 32.
    // That lets the stored number tell which tables the device holds.
    EXPECT_EQ(agree(20262)["ExtraDict"], R"({"ActivityId":31})");
    // The number moves on only together with new tables. Noting 32 without them would pass old
    // tables off as current.
    EXPECT_EQ(archiveMod().getLocalData()["cross_siege_lord"], 31) << "no table came";
}
