/*
 * Checks the store of mansions that the other mansion modules build on: who may own one, what its
 * houses bring, and how replies and logins change it. Static tables come from the fixture and its
 * helpers, the player's records from login, and the mansion list from takeMansions. The tests pay
 * attention to lifetime: which data is shared with the login record, what a new login resets, and
 * what is kept for the same player. Feature switches are set before a login, because a login
 * starts from the full tables again.
 */
#include "modules/ministers/ministerMansion/MinisterMansionMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/ministers/ministerMansion/MansionPlacesMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/unlock/UnlockMod.h"
#include "modules/session/data/DataMod.h"

#include <set>

namespace {
class MinisterMansionModTest : public ClientTest {
protected:
    MinisterMansionModTest() {
        setTable("ConfigEnvSet", R"({"MinisterHouseRank":6})");
        setTable("TcMinister", R"([{"Id":9,"Rarity":5,"UnlockHouse":[2,1]},{"Id":100,"Rarity":6},{"Id":5,"Rarity":5},
            {"Id":6,"Rarity":4},{"Id":7,"Rarity":5}])");
        setTable("TcMinisterHouse", R"([{"HouseId":1},{"HouseId":2}])");
    }
    static void turnOff(int feature) { cfgManager()["versionUnlock"].set(std::to_string(feature), false); }
    static void turnOn(int feature) { cfgManager()["versionUnlock"].set(std::to_string(feature), true); }
    // House 1 up to a level, each of which adds as many percent to the first attribute, and the same of house 2
    void setLevels(int highest) {
        // The rows replace the whole table, house 1 first and house 2 after it. Level n costs n
        // tokens, which makes the borders in the tests easy to see.
        Value rows = Value::table();
        for (int house : {1, 2})
            for (int level = 1; level <= highest; ++level)
                rows.push({{"HouseId", house}, {"Lv", level}, {"NeedTokenNum", level},
                    {"BuffList", Value::parse("[[1," + std::to_string(level) + "],[1,0],[1,0],[1,0]]")}});
        dataMod().getTcData().set("TcMinisterHouseLv", rows);
    }
    void setRanks(int count) {
        Value rows = Value::table();
        // Rank is an integer division, so house rank 54 asks for rank 10. Rank 0 has ratio 1 and
        // every other 1.5.
        for (int rank = 0; rank < count; ++rank)
            rows.push({{"HouseRank", rank}, {"Rank", rank / 5}, {"Ratio", rank == 0 ? 1 : 1.5}, {"NeedItemNum", 10}});
        dataMod().getTcData().set("TcMinisterHouseRank", rows);
    }
    void takeMansions(const char* list) {
        mansions.updateData({{"BuildingList", Value::parse(list)}});
        // Storing the reply is not enough: this second step turns it into the list that is
        // searched.
        mansions.setBuildingListInfo();
    }
    static std::string idsOf(const Value& list) {
        std::string ids;
        for (Value one : list.items()) ids += one["Id"].text() + " ";
        return ids;
    }
    MinisterMansionMod& mansions = ministerMansionMod();
};
constexpr int upgrade = VERSION_UNLOCK_FREATURE::MINISTER_MANSION::MANSION_UPGRADE;
constexpr int ministerLimit = VERSION_UNLOCK_FREATURE::ACADEMY::MINISTER_LIMIT;
}

TEST_F(MinisterMansionModTest, TheListsAreThoseOfTheLogin) {
    login();
    const Value houses = mansions.getMinisterMansionHouseBuilding().first;
    EXPECT_TRUE(same(houses, "[]"));
    // The list is the login's own record even when the login brought none, so a row pushed here
    // reaches every reader of TbMinisterHouse.
    houses.push({{"HouseId", 1}});
    EXPECT_EQ(dataMod().getRoleData("TbMinisterHouse").size(), 1) << "whoever reads the login record sees it";
    login();
    EXPECT_EQ(mansions.getMinisterMansionHouseBuilding().first.size(), 0);
}

TEST_F(MinisterMansionModTest, WithoutTheUpgradeHousesEndAtLevel20) {
    setLevels(25);
    turnOff(upgrade);
    login();
    itemMod().addItemNum(ITEMTYPE::SPECIAL_ITEM, MansionTables::mansionToken, 20);
    EXPECT_EQ(mansions.getMinisterMansionHouseLvCfg(2).size(), 20);
    // The rows above level 20 are taken out of the shared table itself: 20 are left for each of
    // two houses.
    EXPECT_EQ(dataMod().getTcData("TcMinisterHouseLv").size(), 40) << "for every reader";
    // The step to level 20 costs exactly the 20 tokens held; after it there is no row to rise to.
    EXPECT_TRUE(mansions.getMinisterMansionBuildFlag(1, 19));
    EXPECT_FALSE(mansions.getMinisterMansionBuildFlag(1, 20));
    // The handle keeps the old table, cut to 40 rows at this point, reachable after a new one
    // takes its place.
    const Value replaced = dataMod().getTcData("TcMinisterHouseLv");
    setLevels(25);
    EXPECT_EQ(mansions.getMinisterMansionHouseLvCfg(2).size(), 20) << "of a newer table, too";
    // When the cut moves on to the newer table, the older one gets its rows back.
    EXPECT_EQ(replaced.size(), 50);
    turnOn(upgrade);
    login();
    EXPECT_EQ(mansions.getMinisterMansionHouseLvCfg(2).size(), 25) << "a login begins with the whole table";
    // The rows of a house are looked up by level, counted from 1.
    EXPECT_EQ(mansions.getMinisterMansionHouseLvCfg(2)[25]["Lv"], 25);
    EXPECT_FALSE(mansions.getMinisterMansionBuildFlag(1, 20)) << "21 tokens are needed";
}

TEST_F(MinisterMansionModTest, MinistersOfHighRankAndRarityMayOwnOne) {
    // Owning takes rank 6 and rarity 5. Minister 6 fails by rarity and 7 by rank; 100 is left out
    // although both of his values are high enough.
    login(Value::parse(R"({"TbMinister":[{"Id":5,"Rank":6},{"Id":6,"Rank":9},{"Id":7,"Rank":5},{"Id":9,"Rank":7},
        {"Id":100,"Rank":9}],"TbMinisterBuilding":[{"BuildingId":70,"MinisterCfgId":9}]})"));
    cfgManager()["envset"].set("SCENE_UNLOCK_CONDITION", Value::parse(R"({"9":[8]})"));
    // The map mark depends on this scene being open, so the condition is checked before the mark
    // is.
    EXPECT_TRUE(unlockMod().getSceneUnlockState("9").first);
    // The order is by falling rank: 9 has rank 7 and 5 has rank 6.
    EXPECT_EQ(idsOf(mansions.buildingMinsterList()), "9 5 ");
    EXPECT_EQ(idsOf(mansions.getCanBuildMinisterList()), "9 5 ") << "no reply has told of mansions yet";
    EXPECT_TRUE(mansions.getMinisterMansionMapRed());
    takeMansions(R"([{"OrderId":3,"MinisterCfgId":5}])");
    // After a list has arrived, 5 drops out as the owner named in it and 9 as the one in the
    // login's building rows.
    EXPECT_EQ(idsOf(mansions.getCanBuildMinisterList()), "");
    EXPECT_FALSE(mansions.getMinisterMansionMapRed());
    login(Value::parse(R"({"TbMinister":[{"Id":7,"Rank":5}]})"));
    EXPECT_FALSE(mansions.ministerMansionLockFlag());
}

TEST_F(MinisterMansionModTest, OccupiedHousesAddTheirLevelTimesTheirRank) {
    setLevels(5);
    setRanks(60);
    struct Case {
        const char* house;
        double percent;
    };
    for (const bool isLimited : {true, false}) {
        (isLimited ? turnOff : turnOn)(ministerLimit);
        // The login has to follow the switch, so that the rank table is taken anew in either mode.
        login();
        // The percent is the level's value times the rank's ratio: 3 * 1 and 4 * 1.5. A stranger
        // counts as an occupant, an empty house gives 0. Under the limit rank 54 has no effect,
        // and without it the ratio of 1.5 applies again.
        for (const auto& [house, percent] : {Case{R"({"Lv":3,"HouseRank":0,"MinisterCfgId":6,"IsNpc":0})", 3},
                 Case{R"({"Lv":4,"HouseRank":2,"MinisterCfgId":0,"IsNpc":1})", 6},
                 Case{R"({"Lv":4,"HouseRank":2,"MinisterCfgId":0,"IsNpc":0})", 0},
                 Case{R"({"Lv":4,"HouseRank":54,"MinisterCfgId":6,"IsNpc":0})", isLimited ? 0.0 : 6.0}}) {
            const Value record = Value::parse(house);
            record.set("HouseId", 1);
            mansions.updateData({{"Building", {{"HouseList", Value::list({record})}}}}, 3);
            EXPECT_EQ(mansions.getMinisterMansionBuildBuff(3)[1], percent) << house;
        }
    }
}

TEST_F(MinisterMansionModTest, AHouseTellsWhatItsNextStepsBring) {
    setLevels(5);
    setRanks(3);
    login();
    // The arguments are level 4, rank 1 and house 2. The base of 4 grows to 6 by the ratio of 1.5,
    // and buffs of 0 are left out. The price is that of level 5.
    const auto info = mansions.getMinisterMansionMinisterHouseBuffInfo(4, 1, 2);
    EXPECT_TRUE(same(info.buffs, "[[6,1]]"));
    EXPECT_TRUE(same(info.baseBuffs, "[[4,1]]"));
    EXPECT_EQ(info.needTokenNum, 5);
    EXPECT_EQ(info.ranks["nextRank"]["HouseRank"], 2);
    // At the top there is no further row, so the last level's own price and the last rank are
    // given again.
    const auto last = mansions.getMinisterMansionMinisterHouseBuffInfo(5, 2, 2);
    EXPECT_EQ(last.needTokenNum, 5);
    EXPECT_EQ(last.ranks["nextRank"]["HouseRank"], 2);
    const auto unknown = mansions.getMinisterMansionMinisterHouseBuffInfo(6, 9, 2);
    EXPECT_FALSE(unknown.needTokenNum);
    EXPECT_EQ(unknown.buffs.size() + unknown.ranks.size(), 0);
    EXPECT_TRUE(same(mansions.getMinisterMansionHouseImg(2), "[1]"));
    // The houses follow the minister's UnlockHouse, not the order of the table.
    EXPECT_TRUE(same(mansions.getMinisterMansionHouse(9).first, R"([{"HouseId":2},{"HouseId":1}])"));
}

TEST_F(MinisterMansionModTest, RepliesChangeWhatTheyName) {
    login();
    EXPECT_TRUE(same(mansions.getMansionBuildInfo(3), "[]"));
    EXPECT_EQ(mansions.getHouseLv(1), 0);
    // Both mansions have a house 1, so the lookup by house and the one by mansion have to be told
    // apart.
    takeMansions(R"([{"OrderId":3,"HouseList":[{"HouseId":1,"Lv":4,"HouseRankExp":7}]},
        {"OrderId":8,"HouseList":[{"HouseId":1,"Lv":2}]}])");
    // The reply's HouseLv is stored as Lv. Fields that it does not name, such as HouseRankExp,
    // stay as they were.
    mansions.updateDataHouseData({{"HouseLv", 5}, {"IsNpc", 0}}, 3, 1);
    EXPECT_TRUE(same(mansions.getMinisterMansionHouseInfo(3, 1), R"({"HouseId":1,"Lv":5,"HouseRankExp":7,"IsNpc":0})"));
    EXPECT_EQ(mansions.getHouseLv(1), 5);

    mansions.updateData({{"ItemReturnNum", 0}});
    login();
    // A login empties the visible list but keeps the number of items to return, and the last
    // stored reply can be made the list again as long as the player is the same.
    EXPECT_EQ(mansions.getMinisterMansionBuildingList().size(), 0);
    EXPECT_EQ(mansions.getMinisterMansionItemReturnNum(), 0);
    mansions.setBuildingListInfo();
    EXPECT_EQ(mansions.getMinisterMansionBuildingList().size(), 2) << "the last list of this player";
    role = 8;
    login();
    mansions.setBuildingListInfo();
    EXPECT_EQ(mansions.getMinisterMansionBuildingList().size(), 0) << "another player's";
    EXPECT_FALSE(mansions.getMinisterMansionItemReturnNum());
}

TEST_F(MinisterMansionModTest, NamesAreDrawnFromThoseThatNoMansionBears) {
    setTable("TcMinisterHouseBestowingWord", R"([{"Id":1,"Word":"Pine"},{"Id":2,"Word":["Lake","East"]},{"Id":3},
        {"Id":4},{"Id":5},{"Id":6},{"Id":7},{"Id":8},{"Id":9},{"Id":10}])");
    login();
    // Ten words are free, but one draw offers no more than eight.
    EXPECT_EQ(mansions.ministerMansionRandomHouseName().size(), 8);
    // Three names are taken, and 0 means that a mansion has none. Seven are left, fewer than a
    // full draw, so all of them must come and chance has no say in the result.
    takeMansions(R"([{"OrderId":3,"BestowingWordId":2},{"OrderId":4,"BestowingWordId":5},
        {"OrderId":5,"BestowingWordId":9},{"OrderId":6,"BestowingWordId":0}])");
    std::set<std::int64_t> drawn;
    for (Value word : mansions.ministerMansionRandomHouseName().items()) drawn.insert(word["Id"].integer());
    EXPECT_EQ(drawn, (std::set<std::int64_t>{1, 3, 4, 6, 7, 8, 10}));
    EXPECT_EQ(mansions.getMinisterMansionBuildName(1), "Pine");
    // A word may be a list, whose second part is put in brackets after the first.
    EXPECT_EQ(mansions.getMinisterMansionBuildName(2), "Lake(East)");
    EXPECT_FALSE(mansions.getMinisterMansionBuildName(11));
}

TEST_F(MinisterMansionModTest, TheTutorialPointsToTheNewestMansion) {
    cfgManager()["ministerMansionEnvset"].set("MANSION_MAP_BUILDING_CFG", Value::parse(R"({"3":[100,200]})"));
    login(Value::parse(R"({"TbMinister":[{"Id":5,"Rank":6}]})"));
    EXPECT_FALSE(mansionPlacesMod().getMinisterId1());
    takeMansions(R"([{"OrderId":3,"MinisterCfgId":5}])");
    // The owner is looked up through the current mansion, so it has to be set after the list is
    // there.
    mansions.setMansionId(3);
    EXPECT_EQ(mansionPlacesMod().getMinisterId1(), 5);
    // The table's 100 and 200 come out as 55 and 110, both scaled by 0.55; the comparison allows
    // for rounding.
    EXPECT_DOUBLE_EQ(mansionPlacesMod().getMapBuildingX(), 55);
    EXPECT_DOUBLE_EQ(mansionPlacesMod().getMapBuildingY(), 110);
}
