/*
 * Tests how a player unlocks, conquers and builds trade cities, what the cities earn, and how
 * teams fight for strongholds. Actions are sent through the city and team mods, and their replies
 * update the role's totals, items and coins, which the tests read back. Some gains are worked out
 * locally from tables, such as minister rates and team buffs. An award that contains a minister
 * takes a longer path: it is held back behind a shared pointer and saved when that goes, or when
 * the next win comes.
 */
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeCityMod.h"
#include "TradeTest.h"
#include "enum/GIVING_GIFTS_TB_TASK_ID.h"
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeTeamMod.h"
#include "modules/expeditions/crossSeaTrade/rates.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"

using namespace crossSeaTrade;

namespace {
class CrossSeaTradeCityModTest : public TradeTest {
protected:
    CrossSeaTradeCityModTest() {
        // City 2 asks for three things, among them 6 stars and level 2 of the city before it. City
        // 3 has no conditions at all.
        setTable("TcTradeCity",
            R"([{"CityId":1,"StarTask":[3,6]},{"CityId":2,"UnlockIdDict":{"1":13,"2":6,"3":2}},{"CityId":3}])");
        setTable("TcTradeStronghold", R"([{"CityId":1,"StrongholdId":2},{"CityId":1,"StrongholdId":1}])");
    }

    // A win whose first-pass award holds a minister, trade coins and 5 gold.
    std::shared_ptr<HeldBack> winMinister() {
        std::shared_ptr<HeldBack> held;
        // The callback receives the held award. As long as the caller keeps the returned pointer,
        // the gold is not saved.
        teams.attackStrongHold(1, 1, Value::table(), [&](Value, std::shared_ptr<HeldBack> award) { held = award; });
        agree(21704, R"({"IsFinalWin":true,"FirstPassAward":[[401,1,1],[9054,1,10],[203,0,5]]})");
        return held;
    }

    CrossSeaTradeCityMod& cities = crossSeaTradeCityMod();
    CrossSeaTradeTeamMod& teams = crossSeaTradeTeamMod();
};
}

TEST_F(CrossSeaTradeCityModTest, ANewPlayersFirstCityIsKeptAndTheNextNeedsAllItsConditions) {
    // A city without conditions can be unlocked at once. City 4 has no row and cannot.
    EXPECT_TRUE(cities.judgeCityCanLock(1) && cities.judgeCityCanLock(3));
    EXPECT_FALSE(cities.judgeCityCanLock(4));
    cities.unlockTradeCity(1, {});
    agree(21705, R"({"CityData":{"CityId":1,"StrongholdStar":{"2":0}},"CitySpeed":{"CityId":1,"CitySpeedSum":0}})");
    EXPECT_FALSE(cities.judgeCityCanLock(1));
    EXPECT_EQ(cities.getCityProcess(), CrossSeaTradeCityMod::Pair(1, 2));
    // The first row just meets every condition of city 2, and each other row misses one of them.
    // Six stars is also the last star step of city 1, so the same number decides between perfected
    // and conquered.
    const struct {
        int conquered, stars, level;
        bool mayUnlock;
    } cases[] = {{1, 6, 2, true}, {0, 6, 2, false}, {1, 5, 2, false}, {1, 6, 1, false}};
    for (const auto& c : cases) {
        own().set("MaxCityId", c.conquered);
        cities.setSingleCityDetailInfo({{"CityId", 1}, {"CityStatus", 2}, {"AllStar", c.stars}, {"Lv", c.level}});
        EXPECT_EQ(cities.getCityStatus(2), c.mayUnlock ? cities.contested : cities.locked);
        EXPECT_EQ(cities.getCityStatus(1), c.stars == 6 ? cities.perfected : cities.conquered);
    }
}

TEST_F(CrossSeaTradeCityModTest, ALateVictoryConquersAndPaysButTellsTheNextSeaNothing) {
    teams.attackStrongHold(1, 1, Value::table(), {});
    // The sea changes while the attack is unanswered. The conquest and the gold belong to the
    // player and are kept, but GroupScore belongs to the old sea and must not enter the new one.
    crossSeaTradeMod().syncSeaTradeData(sea("t2"));
    agree(21704, R"({"IsFinalWin":true,"TradeRoleData":{"MaxCityId":2,"GroupScore":70},"StarAward":[[203,0,5]]})");
    EXPECT_EQ(own()["MaxCityId"], 2);
    EXPECT_FALSE(own()["GroupScore"]);
    EXPECT_EQ(roleMod().getResource("Golds"), 105);
}

TEST_F(CrossSeaTradeCityModTest, TheBaseRateIsAddedOnlyToATotalBelowIt) {
    // The city brings 300 and the total becomes 1300, so 1000 is added on top. The build below
    // must not add it again: 1300 - 300 + 500 = 1500.
    cities.setSingleCityDetailInfo({}, {{"CityId", 1}, {"CitySpeedSum", 300}});
    EXPECT_EQ(own()["SpeedSum"], 1300);
    own().set("MaxCityId", 2);
    Value built;
    cities.tradeCityBuild(1, 1, 1, [&](const Value& reply) { built = reply; });
    agree(21708,
        R"({"ItemLeft":[{"ItemType":200,"ItemId":0,"Count":40}],"OldCityData":{"Lv":1},"NewCityData":{"CityId":1,"Lv":2},
        "OldCitySpeed":{"CitySpeedSum":300},"NewCitySpeed":{"CityId":1,"CitySpeedSum":500}})");
    EXPECT_TRUE(same(built["ShowData"], R"({"CityId":1,"OldCityLv":1,"NewCityLv":2,"OldCityRate":300,"NewCityRate":500,
        "OldTotalRate":1300,"NewTotalRate":1500})"));
    // With MaxCityId at 2, city 3 is the next that can be unlocked.
    EXPECT_EQ(built["LockCityId"], 3);
    EXPECT_EQ(roleMod().getResource("Silvers"), 40);
}

TEST_F(CrossSeaTradeCityModTest, AnAppointmentListsEveryCityThatItChanges) {
    // City 1 gains 5 and city 2 loses 8, so 30 becomes 27. City 3 is not in the player's list, and
    // its 99 must not count. The appointed city is reported apart from the others that changed.
    hold(R"({"SpeedSum":30,"CitySpeedList":[{"CityId":1,"CitySpeedSum":10},{"CityId":2,"CitySpeedSum":20}]})");
    const Value rates = Value::parse(
        R"([{"CityId":1,"CitySpeedSum":15},{"CityId":2,"CitySpeedSum":12},{"CityId":3,"CitySpeedSum":99}])");
    EXPECT_TRUE(same(cities.setCityDetailInfo({}, rates, 1), R"({"Type":2,"OldTotalTate":30,"NewTotalTate":27,
        "ThisCityData":{"CityId":1,"OldCityTate":10,"NewCityTate":15},"ChangeCityList":[{"CityId":2,"OldCityTate":20,"NewCityTate":12}]})"));
    EXPECT_FALSE(cities.setCityDetailInfo({}, {}, 1));
}

TEST_F(CrossSeaTradeCityModTest, StarStepsCountFromZeroAndTheirCoinsGoIntoThePurse) {
    // Both star steps, 3 and 6, are reached and step 0 is taken, so step 1 is open and the red
    // point shows. Taking it returns 6, the stars of that step.
    hold(R"({"SpeedSum":5,"CityList":[{"CityId":1,"AllStar":6,"StarTaskStatus":[0]}]})");
    EXPECT_TRUE(crossSeaTradeMod().getRedPointStatus("Star_Reward"));
    Value stars;
    cities.getTradeCityStarReward(1, 1, [&](const Value& reply) { stars = reply["ReceiveStar"]; });
    agree(21711, R"({"CityData":{"CityId":1,"AllStar":6,"StarTaskStatus":[0,1]},"AwardList":[[9054,1,70],[3,9,2]]})");
    EXPECT_EQ(stars, 6);
    EXPECT_EQ(itemMod().getItemNum(3, 9), 2);
    EXPECT_TRUE(same(own(), R"({"SpeedSum":5,"TradeGold":70})"));
    EXPECT_FALSE(crossSeaTradeMod().getRedPointStatus("Star_Reward"));
}

TEST_F(CrossSeaTradeCityModTest, EachGainOfAMinisterIsRoundedUpByItself) {
    begin(
        R"([{"Id":1,"FightPower":1000},{"Id":2,"FightPower":5000},{"Id":3,"FightPower":6000},{"Id":4,"FightPower":5,"Rank":2}])");
    setTable("TcMinister", R"([{"Id":4,"Rarity":9}])");
    setTable("TcTradeCityLv", R"([{"Lv":1,"GameGold":100}])");
    // A power has to exceed Count: 1000 still gets the gain of 1, 5000 that of 2, and 6000 that of
    // 3. Minister 4 has a power of 5 and gains nothing by it, but two gains of 0.015. Each makes
    // 1.5 of 100 and is rounded up to 2, giving 104; rounding their sum would give 103.
    setTable("TcTradeGoldGainMinister", R"([{"TypeId":1,"Count":2,"Gain":0.015},{"TypeId":2,"Count":5,"Gain":0.015},
        {"TypeId":3,"Count":10,"Gain":1},{"TypeId":3,"Count":1000,"Gain":2},{"TypeId":3,"Count":5000,"Gain":3}])");
    for (const int id : {1, 2, 3}) EXPECT_EQ(calculateSingleMinister(GainType::power, id), id);
    EXPECT_EQ(calculateCityTotalRate(1, Value::list({4})), 104);
}

TEST_F(CrossSeaTradeCityModTest, TeamsAreFilledUpAndMayNotShrink) {
    hold(R"({"TeamList":[[1,2,3,4,5],[6]]})");
    // Puts minister 7 in place 3 of team 2. The result is padded with zeros to five teams of five,
    // and is a copy, so the stored TeamList stays short.
    const Value edited = teams.getEditTeamSquad({{2, {{3, 7}}}});
    EXPECT_EQ(edited.json(), "[[1,2,3,4,5],[6,0,7,0,0],[0,0,0,0,0],[0,0,0,0,0],[0,0,0,0,0]]");
    EXPECT_TRUE(same(own()["TeamList"], "[[1,2,3,4,5],[6]]"));
    EXPECT_EQ(teams.checkBattleMinisterIsComplete(edited, 1), 0);
    // Team 1 is full and gives 0 above. With 3 the answer is 2, and team 2 is the first with empty
    // places.
    EXPECT_EQ(teams.checkBattleMinisterIsComplete(edited, 3), 2);
    // Six ministers are in the stored teams. Six spread differently are accepted, and five are
    // not.
    EXPECT_TRUE(teams.checkMinisterIsComplete(Value::parse("[[1,2,3,0,0],[4,5,6]]")));
    EXPECT_FALSE(teams.checkMinisterIsComplete(Value::parse("[[1,2,3,0,0],[4,5,0]]")));
}

TEST_F(CrossSeaTradeCityModTest, GroupsAndRaritiesGiveBuffs) {
    setTable("TcMinister", R"([{"Id":1,"Rarity":5}])");
    const Value groups = dataMod().getTcData().make("TcMinisterGroup");
    for (int id = 1; id <= 9; id++) groups.push({{"MinisterId", id}, {"GroupId", id <= 5 ? 1 : 2}});
    // Group 1 needs all five of its ministers for buff 2, while group 2 is complete with four and
    // gives buff 1. Buff 6 comes with minister 1, who has a rarity of 5.
    for (const auto& [team, buffs] :
        {std::pair("[1,2,3,4,5]", "2 6"), {"[2,3,4,5,0]", ""}, {"[6,7,8,9,0]", "1"}, {"[6,7,8,0,0]", ""}})
        EXPECT_EQ(column(teams.getTeamActiveBuff(Value::parse(team)), "buffId"), buffs) << team;
    EXPECT_EQ(teams.getRarityBuffAdd(1), 5000);
}

TEST_F(CrossSeaTradeCityModTest, AnAwardWithAMinisterIsSavedOnceWhenItsScreenGoesOrTheNextWinComes) {
    const auto gold = [] { return roleMod().getResource("Golds"); };
    auto first = winMinister();
    EXPECT_EQ(gold(), 100);
    // Trade coins are credited at once; it is the gold that waits.
    EXPECT_EQ(crossSeaTradeMod().getTradeCoinCount(), 10);
    // The next win saves the first award, so letting go of the first pointer afterwards must not
    // pay it again.
    auto second = winMinister();
    first.reset();
    EXPECT_EQ(gold(), 105);
    second.reset();
    EXPECT_EQ(gold(), 110);
    EXPECT_FALSE(activity()["BattleReward"]);
    auto third = winMinister();
    begin();    // the login brings it
    // The new login already holds the true amounts, so a pointer left from before must add nothing
    // to them.
    third.reset();
    EXPECT_EQ(gold(), 100);
}

TEST_F(CrossSeaTradeCityModTest, WhoLosesAtStrongholdsIsOfferedAGift) {
    const Value gift{{"GiftId", 1}, {"GiftTriggerType", GIVING_GIFTS_TB_TASK_ID::SEA_TRADE_STRONGHOLD_BATTLE_FAIL},
        {"TriggerValueList", Value::list({2})}};
    givingGiftsMod().updateFullTbGiftsData(
        {{"PushGiftCfgList", Value::list({gift})}, {"PushRoleList", Value::table()}});
    winMinister();
    // The gift is triggered at a count of 2. The win before the loop does not count as a loss, so
    // the first loss asks for nothing and the second asks for the gift.
    for (const bool isSecond : {false, true}) {
        teams.attackStrongHold(1, 1, Value::table(), {});
        agree(21704);
        EXPECT_EQ(isAsked(17712), isSecond);
    }
}
