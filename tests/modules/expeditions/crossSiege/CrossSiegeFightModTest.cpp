/*
 * Plays out the fights of a cross siege: attacks on cities and on brigands, hired mercenaries, and
 * the vitality that ministers spend and regain. The fixture starts every test in the first battle
 * with a loaded map. From there a test typically makes a module send a request, answers it by its
 * action number and reads what the modules then hold. The call has to come before its answer,
 * because the answer goes to the request that is waiting. One reply can change several modules, so
 * ranks, resources, brigands and the red dot are read back as well.
 */
#include "modules/expeditions/crossSiege/CrossSiegeFightMod.h"
#include "SiegeTest.h"
#include "modules/expeditions/crossSiege/CrossSiegeBrigandMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeRankMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeVitMod.h"
#include "modules/player/role/RoleMod.h"
#include "tools/time.h"

using testing::ElementsAre;

namespace {
class CrossSiegeFightModTest : public SiegeTest {
protected:
    CrossSiegeFightModTest() {
        // The login comes first, since the map is requested and answered within the event that it
        // starts.
        begin(CROSS_SIEGE_STATUS::FIRST_BATTLE);
        loadMap();
    }

    // City 2 is the one under attack, with 50 life, and its battle offers mercenary 4. A test can
    // call this again to put the lives back.
    void loadMap(bool withBrigands = false) {
        const Value map = Value::parse(R"({"Stat":0,"Citys":[{"ServerId":1,"HP":90},{"ServerId":2,"HP":50}],
            "CrossSiegeBattleStat":{"DefServerId":2,"DefRoleGuid":5,"DefMinisterId":6,"MercenaryEvent":[4]}})");
        // The brigands are added to the same reply, so both kinds of battle are present at once.
        // merge changes the content even though map is const.
        if (withBrigands)
            map.merge(Value::parse(R"({"BrigandCityInfo":{"CreateTime":"2026-05-01 12:00:00","HP":30,"MaxHP":30},
                "CrossSiegeBrigandBattleStat":{"BrigandId":8,"MercenaryEvent":[7]}})"));
        fights.getCrossSiegeFightData({});
        answer(15730, map);
    }

    Value lifeOf(int server) const { return fights.getSeigeCityInfoWithServerId(server)["HP"]; }

    // Bound before the constructor's body runs, so loadMap can already use fights there.
    CrossSiegeFightMod& fights = crossSiegeFightMod();
    CrossSiegeVitMod& vitality = crossSiegeVitMod();
};
}

// The clock stands at noon on 1 May. The rows fit one point for each full hour since VitBaseTime;
// the stored Vit counts only if that time is not yet past, so 2 points with a base one second ago
// give 0. The next point is due at the base plus one hour more than the points held, but at most
// three hours: 09:00:01 gives 2 points and 12:00:01, and 5 points at 12:00:00 give 15:00:00.
TEST_F(CrossSiegeFightModTest, VitalityComesBackOnePointAnHour) {
    const struct {
        int stored;
        const char* base;
        int now;
        const char* next;
    } cases[] = {{2, "2026-05-01 11:59:59", 0, "2026-05-01 12:59:59"},
        {0, "2026-05-01 11:00:00", 1, "2026-05-01 13:00:00"}, {0, "2026-05-01 09:00:01", 2, "2026-05-01 12:00:01"},
        {0, "2026-05-01 09:00:00", 3, "2026-05-01 12:00:00"}, {5, "2026-05-01 12:00:00", 5, "2026-05-01 15:00:00"},
        {0, "2026-05-02 12:00:00", 0, "2026-05-02 13:00:00"}};
    for (const auto& c : cases) {
        const Value entry{{"Vit", c.stored}, {"VitBaseTime", c.base}};
        EXPECT_EQ(vitality.getSiegeMinisterPowerNum(entry), c.now) << c.base;
        EXPECT_EQ(secToDate(vitality.getSiegeMinisterNextVitSec(entry)), c.next);
    }
    // A minister id without an entry has no points.
    EXPECT_EQ(vitality.getSiegeMinisterPowerNum(99), 0);
}

// The attack's AtkMinister takes minister 1 from 3 points to 0. The purchase brings the count read
// by getSiegeMinisterPowerNum back to 3, yet the red dot stays out, so the two must not be taken
// for the same source.
TEST_F(CrossSiegeFightModTest, BoughtVitalityIsPaidButDoesNotReachTodaysList) {
    vitality.updateTodayVitList(Value::parse(R"([{"MinisterId":1,"Vit":3}])"));
    fights.crossSiegeAtk(2, 1, {});
    agree(15733, R"({"AtkMinister":{"MinisterId":1,"Vit":0,"VitBaseTime":"2026-05-01 12:00:00"}})");
    EXPECT_FALSE(crossSiegeMod().checkShowActivityRedDot());
    // The first reply sets the gold to 60 by RemainCount. The second has no such field, and the
    // gold must stay at 60.
    for (const char* reply :
        {R"({"RemainCount":60,"CrossSiegeBuyRecord":{"MinisterId":1,"ItemId":4,"BuyNum":1}})",
            R"({"CrossSiegeBuyRecord":{"MinisterId":1,"ItemId":4,"BuyNum":2},"AtkMinister":{"MinisterId":1,"Vit":3}})"}) {
        vitality.buyMinisterVit(1, 4, Value::list({203, 0}), {});
        agree(15736, reply);
        EXPECT_EQ(roleMod().getResource("Golds"), 60);
    }
    EXPECT_EQ(vitality.getCrossSiegeMinisterVitBuyNum(1, 4), 2);
    EXPECT_EQ(vitality.getSiegeMinisterPowerNum(1), 3);
    EXPECT_FALSE(crossSiegeMod().checkShowActivityRedDot());
}

// An attack reply without battle data leaves the battle standing, whereas a map reply without it
// removes the battle.
TEST_F(CrossSiegeFightModTest, AnAttackKeepsTheFightThatAMapWithoutOneClears) {
    fights.crossSiegeAtk(2, 1, {});
    // DefCity names no server, so its 40 life goes to city 2, the target of the request. The award
    // entry adds 5 to the 100 silver from begin.
    EXPECT_TRUE(
        same(agree(15733, R"({"DefCity":{"HP":40},"KillAwardList":[[200,0,5]],"RoleRank":1,"RoleScore":10,"Rank":1})"),
            R"({"ActionId":15733,"ActivityId":"s1","DefServerId":2,"MinisterId":1})"));
    EXPECT_EQ(lifeOf(2), 40);
    EXPECT_EQ(roleMod().getResource("Silvers"), 105);
    EXPECT_EQ(crossSiegeRankMod().getSelfDamageScore(), 10);
    EXPECT_EQ(crossSiegeRankMod().getSelfServerRank(), 2);    // a rank without its score is not taken
    EXPECT_TRUE(fights.getCrossSiegeBattleStat());
    // With keepDamageScore the rank of 3 is taken but the score of 99 is not, so the 10 from the
    // attack remains. The empty city list ends in a toast, and the callback must not run.
    fights.getCrossSiegeFightData([](Value) { FAIL(); }, {.keepDamageScore = true});
    agree(15730, R"({"Citys":[],"RoleRank":3,"RoleScore":99})");
    EXPECT_FALSE(fights.getCrossSiegeBattleStat());
    EXPECT_EQ(crossSiegeMod().getSelfDamageRank(), 3);
    EXPECT_EQ(crossSiegeRankMod().getSelfDamageScore(), 10);
    EXPECT_EQ(toasts().back(), "There are no cities on the battlefield yet.");
}

// Against a city, Stat 12 brings the new life and Stat 15 sets it to 0, each told by an event
// without a toast. Against brigands Stat 12 is just a toast, and the life event comes from Refresh
// 12 beside another Stat. Even a null reply has to free the flag.
TEST_F(CrossSiegeFightModTest, EveryEndOfAnAttackIsToldInItsWayAndFreesTheFlag) {
    constexpr const char *fell = "cross_siege_update_minister_life", *broke = "cross_siege_target_city_break",
                         *closes = "ui_cross_siege_close_fight_dialog";
    const struct {
        bool againstBrigands;
        const char *reply, *event;
        int life;
        std::string toast;
    } cases[] = {{false, R"({"Stat":12,"Info":"a","DefCityHP":44})", fell, 44, ""},
        {false, R"({"Stat":15})", broke, 0, ""}, {false, R"({"Stat":3,"Info":"b"})", "", 50, "b"},
        {false, "null", "", 50, ""},
        {false, R"({"Stat":11})", closes, 50, "Your own city has fallen: you cannot attack any more today."},
        {true, R"({"Stat":12,"Info":"c"})", "", 30, "c"},
        {true, R"({"Stat":3,"Info":"d","Refresh":12})", fell, 30, "d"}, {true, R"({"Stat":15})", broke, 0, ""}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.reply);
        // Rows with Stat 15 leave a life of 0 behind, so each row needs a new map. It is loaded
        // before Heard exists, which keeps its events out of the result.
        loadMap(c.againstBrigands);
        Heard heard{fell, broke, closes};
        // The whole list is kept, so a toast with the same text as an earlier one still counts as
        // new.
        const auto before = toasts();
        if (c.againstBrigands) fights.crossSiegeAtkBrigand(1, 8, [](Value) { FAIL(); });
        else fights.crossSiegeAtk(2, 1, [](Value) { FAIL(); });
        EXPECT_TRUE(fights.getCrossSiegeAtkRequsetFlag());
        refuse(c.againstBrigands ? 15743 : 15733, c.reply);
        EXPECT_FALSE(fights.getCrossSiegeAtkRequsetFlag());
        const auto events = heard.take();
        EXPECT_EQ(events.empty() ? "" : events.front(), c.event);
        EXPECT_EQ(c.againstBrigands ? crossSiegeBrigandMod().city()["HP"] : lifeOf(2), c.life);
        EXPECT_EQ(toasts() == before ? "" : toasts().back(), c.toast);
    }
}

// Damages holds one amount per city, and the callback gets the sum, 30 + 12 = 42. City 9 is not on
// the map and comes without HP, which must not disturb city 2. The request names mercenary 4 from
// the battle and minister 2, who has FightSeat 1 in round 1, not the defender 6.
TEST_F(CrossSiegeFightModTest, MercenariesStrikeSeveralCitiesButNotForAFallenOne) {
    Value total;
    fights.employMercenaryAtk([&](const Value& reply) { total = reply["TotalDamage"]; });
    EXPECT_TRUE(same(agree(15737, R"({"GameGold":1,"DefCitys":[{"ServerId":2,"HP":20,"Score":3},{"ServerId":9}],
        "Damages":{"2":30,"9":12},"CumulativeData":{"CrossSiegeAOECount":2}})"),
        R"({"ActionId":15737,"ActivityId":"s1","MinisterId":2,"MercenaryId":4})"));
    EXPECT_EQ(total, 42);
    EXPECT_EQ(lifeOf(2), 20);
    EXPECT_EQ(fights.getCrossSiegeAOECount(), 2);
    EXPECT_EQ(roleMod().getResource("Golds"), 1);
    // Server 1 is the player's own. Once its city has no life, hiring ends in an event and no
    // request goes out.
    fights.setCityLifeToZero(1);
    Heard heard{"cross_siege_employ_mercenary_failed"};
    fights.employMercenaryAtk({});
    EXPECT_FALSE(isAsked(15737));
    EXPECT_EQ(heard.take().size(), 1u);
}

// The brigands' battle hides the city battle as long as it exists. The mercenary sent is 3, from
// the reply to callBrigand, no longer 7 from the map. Damages is a single number here, and a life
// of 0 removes the battle.
TEST_F(CrossSiegeFightModTest, WhileThereAreBrigandsTheFightAndTheMercenariesAreTheirs) {
    loadMap(true);
    EXPECT_EQ(fights.getCrossSiegeBattleStat()["BrigandId"], 8);
    fights.callBrigand({});
    agree(15742, R"({"CrossSiegeBrigandBattleStat":{"BrigandId":9,"MercenaryEvent":[3]},"LifeHP":5})");
    Value told;
    fights.employMercenaryAtkBrigand([&](const Value& reply) { told = picked(reply, {"TotalDamage", "isBrigand"}); });
    EXPECT_EQ(agree(15744, R"({"Damages":30,"BrigandCityInfo":{"HP":0}})")["MercenaryId"], 3);
    EXPECT_TRUE(same(told, R"({"TotalDamage":30,"isBrigand":true})"));
    EXPECT_FALSE(fights.getCrossSiegeBattleStat());
    loadMap();
    EXPECT_EQ(fights.getCrossSiegeBattleStat()["DefServerId"], 2);
}

// The march is even: x goes from 1250 after 5 seconds to 1600 after 10, which is 70 a second.
TEST_F(CrossSiegeFightModTest, BrigandsMarchInAStraightLineAndTheirLastWaveLightsItsAward) {
    loadMap(true);
    CrossSiegeBrigandMod& brigands = crossSiegeBrigandMod();
    const std::int64_t start = dateToSec("2026-05-01 12:00:00");
    const auto [x, y, ahead] = brigands.getBrigandCurrentPos(start + 5);
    EXPECT_THAT(std::vector({x, y, ahead}), ElementsAre(1250, 290, 5));
    EXPECT_EQ(brigands.getBrigandCurrentPos(start + 10).x, 1600);

    setTable("TcCrossSiegeBrigandStageAward", R"([{"ProgressValue":1,"StageId":11},{"ProgressValue":2,"StageId":12}])");
    brigands.getBreakBrigandAwardRequest(11, {});
    agree(15745, R"({"BrigandStageAwardStatus":[11]})");
    // A stage is reached when the wave number is above its ProgressValue. Wave 2 reaches stage 11
    // alone, which has been taken; wave 3, one past the last stage, opens stage 12. The number may
    // also come as text.
    brigands.checkCurrentBrigandAwardIsCanTaked(2);
    EXPECT_FALSE(crossSiegeMod().checkShowActivityRedDot());
    brigands.checkCurrentBrigandAwardIsCanTaked("3");
    EXPECT_TRUE(crossSiegeMod().checkShowActivityRedDot());
}
