/*
 * Checks attacks from the request to the report: when one may go out, how a garrison is fought
 * team by team, how a refusal is handled and how awards, losses and reports are worked out.
 * Opening a tile's defenders stores them in the event, and a fight then takes its opponent from
 * there. Each fight's reply changes that state and sends one of the events watched here, so later
 * requests depend on earlier replies. The fixture gives the player a team in the fortress before
 * each test, because without a team no attack could start.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordFightMod.h"

#include "ConquestTest.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordCityMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTileMod.h"

namespace {
class SiegeLordFightModTest : public ConquestTest {
protected:
    // Tests that need another place or other ministers set the team again, which replaces this
    // one.
    SiegeLordFightModTest() { setAttackTeam(team(1, fortress)); }
    static constexpr const char* closed = "close_cross_siege_lord_call_fight_interface";
    static constexpr const char* defenders = "update_cross_siege_lord_fight_defend_list";
    SiegeLordFightMod& fights = siegeLordFightMod();
};
}

// Three obstacles are tried in turn: a team too weak, a truce and the closed city. Each has its
// own tip.
TEST_F(SiegeLordFightModTest, NoAttackGoesOutInATruceWithAWeakTeamOrOnTheClosedCity) {
    // This adds up what the four calls return, not how many requests went out: 4 and 0 both come
    // with nothing sent, so the requests are checked apart.
    const auto refusals = [this] {
        return fights.getSiegeLordAtcPvpData(city, 9) + fights.getEnterSiegeLordSeniorData(city) +
               fights.getSiegeLordCallFightData(city) + fights.getSiegeLordFightAreData(city);
    };
    // Two ministers are too few for an attack, while the three used further down are enough.
    setAttackTeam(team(1, road, {1, 1, 0, 0, 0}));
    EXPECT_EQ(refusals(), 4);
    EXPECT_EQ(lastToast(), tip(9));
    setNow("2026-05-02 19:00:00");
    EXPECT_EQ(refusals(), 0);
    EXPECT_EQ(lastToast(), tip(11));
    EXPECT_FALSE(isAsked(20210) || isAsked(20211) || isAsked(20212));

    // At 20:30:00 the battle is on, but the city does not open before 21:00:00. The status has to
    // be set up again after the clock moves, as it is stored and not read from the time.
    setNow("2026-05-02 20:30:00");
    setAttackTeam(team(1, road, {1, 1, 1, 0, 0}));
    siegeLordCityMod().initSiegeLordCityOpenStatus();
    EXPECT_EQ(refusals(), 1);
    EXPECT_EQ(lastToast(), tip(6));
    EXPECT_FALSE(isAsked(20213));
    // An attack on a single team still goes out at the closed city; the fight for the tile itself
    // is what the tip holds back.
    EXPECT_TRUE(asks(answer(20210), R"({"TeamId":1,"DefTeamId":9,"Point":"[8,1]"})"));
}

// The request names the first team of the garrison. That stays 8 until a reply brings a new list,
// so the opponent changes from 8 to 9 only on the third fight.
TEST_F(SiegeLordFightModTest, AGarrisonIsFoughtTeamByTeamUntilTheFortressIsTaken) {
    const char* hurt = "update_cross_siege_lord_fight_main_minister_func21";
    Heard heard{closed, defenders, hurt};
    Value anchor;
    // Tile 6, 1 belongs to the fortress. The callback gets the anchor 4, 0 as minPosT and can draw
    // the whole terrain from it.
    fights.getEnterSiegeLordSeniorData({6, 1}, [&](const Value& reply) { anchor = reply["minPosT"]; });
    agree(20211, R"({"PointInfo":{"X":4,"Y":0,"Owner":2},"DefTeamInfo":{"DefTeam":[{"TeamId":8}]},"DefTeamCount":2})");
    EXPECT_TRUE(same(anchor, "[4,0]"));

    const auto fight = [&](const char* reply) {
        fights.getSiegeLordFightAreData({6, 1}, counted, true);
        return agree(20213, reply)["DefTeamId"];
    };
    setOwn(R"({"SelectBuff":[3]})");
    // The team holds out, so only the minister at place 21 is told of. The chosen buffs are used
    // up by the fight, whatever its outcome.
    EXPECT_EQ(fight(R"({"DefTeam":{"TeamStatus":0},"DefMinistersResult":{"21":[21]}})"), 8);
    EXPECT_EQ(own()["SelectBuff"].size(), 0);
    // A beaten team is not yet a taken fortress: the next list arrives and the screen of defenders
    // is refreshed.
    EXPECT_EQ(fight(R"({"DefTeam":{"TeamStatus":1},"DefTeamInfo":{"DefTeam":[{"TeamId":9}]}})"), 8);
    EXPECT_FALSE(own()["occupy"]);
    // The new owner and the player's own number in LastOccupyRoleInfo mark the tile as taken. The
    // garrison is forgotten and the attack screen closes.
    EXPECT_EQ(
        fight(R"({"PointInfo":{"X":4,"Y":0,"Owner":1,"LastOccupyRoleInfo":{"RoleGuid":7}},"AwardList":[[9053,1,2]]})"),
        9);
    EXPECT_EQ(heard.take(), (Texts{hurt, defenders, closed}));
    EXPECT_TRUE(own()["occupy"] && !event()["DefTeamInfo"] && crossSiegeLordMod().getCfgData()["myOwnerT"]["4_0"]);
    EXPECT_EQ(held(1), 2);
    EXPECT_EQ(calls, 3);
}

// Stat 0 counts as agreement, yet SiegelordErrorCode says that the attack failed. The text is
// shown, but the rest of the reply must not be stored.
TEST_F(SiegeLordFightModTest, ARefusalInsideAnAgreementStoresNothing) {
    const struct {
        int action, code, calls;
        // What follows depends on action and code: the callback runs for 20210, while the others
        // close the screen or, for 20213 with code 5, refresh the defenders.
        Texts events;
    } cases[] = {{20210, 1, 1, {}}, {20212, 3, 0, {closed}}, {20212, 4, 0, {closed}}, {20213, 3, 0, {closed}},
        {20213, 5, 0, {defenders}}};
    Heard heard{closed, defenders};
    for (const auto& one : cases) {
        calls = 0;
        if (one.action == 20210) fights.getSiegeLordAtcPvpData(road, 9, counted);
        if (one.action == 20212) fights.getSiegeLordCallFightData(road, counted);
        if (one.action == 20213) fights.getSiegeLordFightAreData(road, counted);
        answer(
            one.action, {{"Stat", 0}, {"SiegelordErrorCode", one.code}, {"Info", "Gone"}, {"AtkTeam", team(5, road)}});
        EXPECT_EQ(calls, one.calls);
        EXPECT_EQ(heard.take(), one.events);
        EXPECT_EQ(lastToast(), "Gone");
        // The reply carried team 5. Storing it would have replaced the team the player really has.
        EXPECT_EQ(own()["AtkTeams"][1]["TeamId"], 1);
    }
}

// Items come first, then the season score, then AddedScore and AddedCoin. The empty entry is
// dropped, and a factor is shown only where the reply has one for that kind.
TEST_F(SiegeLordFightModTest, AwardsAreListedItemsFirstAndLeaveTheReplyAlone) {
    const Value reply = Value::parse(
        R"({"AddedAwardList":[[0,0,5],[],[7,101,2]],"NextMultiItem":2,"AddedCoin":3,"AddedScore":4,"NextMultiScore":6})");
    // A constant Value can still be written through, so the type does not protect the reply. That
    // is why the text from before is compared at the end.
    reply["AddedAwardList"][1].set(1, ITEMTYPE::SEASON_SCORE);
    const std::string before = reply.json();
    const Value shown = SiegeLordFightMod::getCrossSiegeLordFightAward(reply);
    EXPECT_EQ(column(shown, "Count"), "2 5 4 3");
    EXPECT_EQ(column(shown, "NextMulti"), "2 - 6 -");
    EXPECT_EQ(reply.json(), before);
}

// Both states of a minister are kept, before and after the fight, and the losses are read from
// their difference.
TEST_F(SiegeLordFightModTest, TheLastFightTellsInjuriesAndSpentItems) {
    setTable("TcCrossSiegelordMinister", R"([{"Rank":2,"InjuryRatio":0.25}])");
    setTable("TcCrossSiegelordNpc", R"([{"NpcId":1,"InjuryRatio":2}])");
    take(
        R"({"DefTeam":{"NpcTeamId":0},"DefMinisters":{"1":[1,2,101,400,400,[9053,7,2]]},"DefMinistersResult":{"1":[1,2,101,400,100,[9053,7,1]]},
        "AtkMinisters":{"1":[1,1,5,9,9,[9053,8,1]]},"AtkMinistersResult":{"1":[1,1,5,9,9,[9053,8,1]]}})");
    // Health fell from 400 to 100, which leaves a share of 0.25.
    EXPECT_EQ(fights.getSiegeLordActData(false, true, 1).healthShare, 0.25);
    // The ratio for rank 2 is 0.25: 101 times that is 25.25, rounded up to 26.
    EXPECT_EQ(fights.getSiegeLordActData(false, true, 1, true).injury, 26);
    // Only the defending team changes and the ministers stay as they were. With an NPC team the
    // ratio comes from the other table, so 101 times 2 gives 202.
    take(R"({"DefTeam":{"NpcTeamId":4}})");
    EXPECT_EQ(fights.getSiegeLordActData(true, false, 1, true).injury, 202);
    // Item 7 fell from 2 to 1 and was used. The attacker's item 8 stayed at 1 and is not listed.
    EXPECT_TRUE(same(fights.getSiegeLordActBuff(1), R"([{"showType":2,"itemId":7}])"));
}

// The page number moves on only when a page has come. After page 1 a bare answer brings nothing,
// so the next request asks for page 2 again and skips none.
TEST_F(SiegeLordFightModTest, ReportsTurnOnlyPagesThatCameAndKeepTheTeam) {
    take(R"({"ReportStatus":true})");
    fights.getSiegeLordRecordData({.page = 1}, counted);
    EXPECT_FALSE(agree(20222, R"({"BattleRecord":[{}],"ReportContent":{"A":1}})")["FieldId"]);
    EXPECT_EQ(own()["AtkTeams"].size(), 1);
    EXPECT_FALSE(isRed("ReportInfo"));
    fights.getSiegeLordRecordData({}, counted);
    answer(20222);
    fights.getSiegeLordRecordData({}, counted);
    // The filter changes while page 2 is still on its way. The older request is answered first,
    // and its page would mix reports of two filters if it were passed on.
    fights.getSiegeLordRecordData({.terrainId = 2, .page = 1}, counted);
    EXPECT_EQ(agree(20222, R"({"BattleRecord":[{}]})")["Page"], 2);
    agree(20222);
    // A reply without records marks the end of the list, so that scrolling has a place to stop.
    EXPECT_EQ(own()["LastTs"], "end");
    EXPECT_EQ(calls, 2) << "the page of the former filter is not handed on";
}
