/*
 * Checks who may live in the houses of a mansion and when the player is pointed to them. Each test
 * logs in with a set of ministers and one mansion at place 3, owned by minister 1, and then
 * changes single fields to see a status or a mark turn over. The marks draw on the same facts as
 * the candidate list: the ranks of the ministers, who already lives somewhere, and the waiting
 * time after a change of guest. Later steps of a test build on the state that earlier ones left.
 */
#include "modules/ministers/ministerMansion/MansionGuestMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/ministerMansion/MinisterMansionMod.h"
#include "modules/player/item/ItemMod.h"

namespace {
class MansionGuestModTest : public ClientTest {
protected:
    MansionGuestModTest() {
        // A guest needs rank 3, a change of guest blocks the next one for 60 seconds, and
        // strangers need a following of four ministers.
        setTable(
            "ConfigEnvSet", R"({"MinisterGuestRank":3,"MinisterHouseChangeGuestCD":60,"HouseNpcMinisterNumLimit":4})");
        setTable("TcMinister", R"([{"Id":1,"Rarity":5},{"Id":2,"Rarity":5},{"Id":3,"Rarity":6},{"Id":4,"Rarity":4},
            {"Id":5,"Rarity":4},{"Id":6,"Rarity":3},{"Id":100,"Rarity":4}])");
        setTable("TcMinisterHouseLv", R"([{"HouseId":1,"Lv":1},{"HouseId":1,"Lv":2,"NeedTokenNum":5}])");
        setTable("TcMinisterHouseRank", R"([{"HouseRank":0,"Rank":1},{"HouseRank":1,"Rank":2,"NeedItemNum":9}])");
    }
    // The login must come first, as the mansion is then laid over the fresh state. ownersWord is
    // the id of the mansion's name, with 0 for none.
    void loginWith(const char* ministers, const char* houses, int ownersWord = 1) {
        login({{"TbMinister", Value::parse(ministers)}});
        mansions.updateData({{"Building", {{"OrderId", 3}, {"MinisterCfgId", 1}, {"BestowingWordId", ownersWord},
                                              {"HouseList", Value::parse(houses)}}}},
            3);
    }
    // Lists are counted from 1, so this is the entry of the first house. If the list is empty, the
    // lookup yields false.
    bool isMarked() { return bool(guests.getMinisterMansionSecondSceneRed(3, 1)[1]); }
    MinisterMansionMod& mansions = ministerMansionMod();
    const MansionGuestMod& guests = mansionGuestMod();
};
}

TEST_F(MansionGuestModTest, EachCandidateTellsWhetherHeMayMoveIn) {
    loginWith(R"([{"Id":1,"Rank":9},{"Id":2,"Rank":9},{"Id":3,"Rank":9},{"Id":4,"Rank":2},{"Id":5,"Rank":5},
        {"Id":6,"Rank":4},{"Id":100,"Rank":9}])",
        R"([{"HouseId":1,"MinisterCfgId":0,"IsNpc":0}])");
    const auto statuses = [this](int currentGuest) {
        std::string all;
        // The owner, minister 1, is not listed, and neither is the present guest of the house.
        for (Value minister : guests.getMinisterMansionMinisterList(1, currentGuest).first.items())
            all += minister["Id"].text() + ":" + minister["houseStatus"].text() + " ";
        return all;
    };
    // Ministers 5 and 6 get 6: their rarity is below the owner's and their rank is at least 3.
    // Minister 4 has rank 2 and gets 3, minister 2 has the owner's rarity, 3 a higher one, and 100
    // has a status of his own.
    EXPECT_EQ(statuses(0), "2:1 3:2 4:3 5:6 6:6 100:7 ");
    // Building the list writes into the shared minister records, so the sort key can be read from
    // there afterwards.
    EXPECT_EQ(ministerMod().getMinisterInfo(5)["sort"], 1);
    EXPECT_EQ(statuses(5), "2:1 3:2 4:3 6:5 100:7 ") << "6 ranks below the guest";
    for (const int guest : {2, 3, 6, 100}) {
        mansions.updateDataHouseData({{"MinisterCfgId", guest}}, 3, 1);
        // Living in a house outweighs the statuses 2, 6 and 7 and turns them into 4, but minister
        // 2 keeps his 1.
        EXPECT_NE(statuses(0).find(std::to_string(guest) + (guest == 2 ? ":1 " : ":4 ")), std::string::npos) << guest;
    }
}

TEST_F(MansionGuestModTest, StrangersAreRecruitedWhenNoMinisterIsLeft) {
    const char* houses = R"([{"HouseId":1,"MinisterCfgId":4}])";
    struct Case {
        const char* ministers;
        bool canRecruit;
    };
    // The first case meets every condition: four ministers, 100 among them, a guest of rank 5, and
    // nobody who could still move in. Each further case breaks one of these.
    for (const auto& [ministers, canRecruit] :
        {Case{R"([{"Id":1,"Rank":5},{"Id":2,"Rank":5},{"Id":4,"Rank":5},{"Id":100,"Rank":1}])", true},
            Case{R"([{"Id":1,"Rank":5},{"Id":4,"Rank":5},{"Id":100,"Rank":1}])", false},                // too few
            Case{R"([{"Id":1,"Rank":5},{"Id":2,"Rank":5},{"Id":4,"Rank":4},{"Id":100}])", false},       // a low guest
            Case{R"([{"Id":1,"Rank":5},{"Id":5,"Rank":5},{"Id":4,"Rank":5},{"Id":100}])", false}}) {    // 5 is free
        loginWith(ministers, houses);
        EXPECT_EQ(guests.isCanRecruitNpc(3), canRecruit) << ministers;
    }
    cfgManager()["versionUnlock"].set(std::to_string(VERSION_UNLOCK_FREATURE::MINISTER_MANSION::NPC_RECRUIT), false);
    // The same data as in the first case, so only the switched-off feature can make the
    // difference.
    loginWith(R"([{"Id":1,"Rank":5},{"Id":2,"Rank":5},{"Id":4,"Rank":5},{"Id":100,"Rank":1}])", houses);
    EXPECT_FALSE(guests.isCanRecruitNpc(3));
}

TEST_F(MansionGuestModTest, AfterAChangeTheNextOneWaits) {
    login();
    EXPECT_EQ(guests.getMinisterMansionLastChangeTime(), 0);
    // Ten seconds after a change 50 of the 60 are left. After seventy the result stays at 0
    // instead of going negative.
    for (const auto& [changed, left] : {std::pair{"2026-05-01 11:59:50", 50}, {"2026-05-01 11:58:50", 0}}) {
        mansions.updateData({{"LastChangeTime", changed}});
        EXPECT_EQ(guests.getMinisterMansionLastChangeTime(), left);
    }
}

TEST_F(MansionGuestModTest, MansionsThatWaitForANameOrAGuestAreMarked) {
    struct Case {
        int ownersRank, word;
        const char *house, *changed;
        bool isMarked;
    };
    const char *full = R"({"MinisterCfgId":6,"IsNpc":0})", *empty = R"({"MinisterCfgId":0,"IsNpc":0})",
               *npc = R"({"MinisterCfgId":0,"IsNpc":1})", *last = R"({"MinisterCfgId":5,"IsNpc":0})";
    const char *now = "2026-05-01 12:00:00", *longAgo = "2026-04-01 12:00:00";
    // A mansion without a name is marked once its owner has rank 8. An empty house is marked even
    // right after a change, while a stranger can be replaced only when the waiting time is over.
    for (const auto& [ownersRank, word, house, changed, isMarked] :
        {Case{8, 0, full, now, true}, Case{7, 0, full, now, false}, Case{8, 1, full, now, false},
            Case{8, 1, empty, now, true}, Case{8, 1, npc, now, false}, Case{8, 1, npc, longAgo, true}}) {
        // The second house is full in each case, so the mark depends on the first. Minister 5 is
        // the one who could move in, as 4 has rank 2. The joined string lives until the call
        // returns.
        loginWith(R"([{"Id":1},{"Id":5,"Rank":3},{"Id":4,"Rank":2}])",
            (std::string("[") + house + "," + full + "]").c_str(), word);
        // The record is shared, so setting the rank here changes what the module reads.
        ministerMod().getMinisterInfo(1).set("Rank", ownersRank);
        mansions.updateData({{"LastChangeTime", changed}});
        EXPECT_EQ(guests.getMinisterMansionMainSceneRed(3), isMarked) << ownersRank << word << house << changed;
    }
    loginWith(R"([{"Id":1},{"Id":5,"Rank":3}])", (std::string("[") + empty + "," + last + "]").c_str());
    EXPECT_FALSE(guests.getMinisterMansionMainSceneRed(3)) << "the only one who could move in is a guest";
    EXPECT_FALSE(guests.getMinisterMansionMainSceneRed(4));
}

TEST_F(MansionGuestModTest, HousesThatCanRiseOrChangeTheirGuestAreMarked) {
    setTable("TcItemPeerage", R"([{"ItemId":1,"GroupId":1,"Type":1}])");
    const char* guest = R"([{"Id":1},{"Id":5,"Rank":3}])";
    loginWith(guest, R"([{"HouseId":1,"MinisterCfgId":0,"IsNpc":0,"Lv":1}])");
    EXPECT_EQ(guests.getMinisterMansionSecondSceneRed(3, 1).size(), 0) << "empty";
    loginWith(guest, R"([{"HouseId":1,"MinisterCfgId":6,"IsNpc":0,"Lv":1}])");
    EXPECT_FALSE(isMarked());
    EXPECT_EQ(guests.getMinisterMansionSecondSceneRed(3, 1).size(), 1);
    // Five tokens are exactly the price of level 2.
    itemMod().addItemNum(ITEMTYPE::SPECIAL_ITEM, MansionTables::mansionToken, 5);
    EXPECT_TRUE(isMarked());
    mansions.updateDataHouseData({{"HouseLv", 2}}, 3, 1);
    EXPECT_FALSE(isMarked()) << "the last level";
    // The house record has no rank or points yet, and both count as 0: 8 items of 1 point miss the
    // 9 of rank 1.
    itemMod().addItemNum(ITEMTYPE::PEERAGE_ITEM, 1, 8);
    EXPECT_FALSE(isMarked());
    mansions.updateDataHouseData({{"HouseRankExp", 1}}, 3, 1);
    EXPECT_TRUE(isMarked()) << "8 points of 9, and the one that it has";
    mansions.updateDataHouseData({{"HouseRank", 1}}, 3, 1);
    EXPECT_FALSE(isMarked()) << "the last rank";
    // With level and rank at their ends, only a change of guest can raise the mark: minister 5
    // could take the stranger's house.
    mansions.updateDataHouseData({{"MinisterCfgId", 0}, {"IsNpc", 1}}, 3, 1);
    EXPECT_TRUE(isMarked());
    mansions.updateData({{"LastChangeTime", "2026-05-01 12:00:00"}});
    EXPECT_FALSE(isMarked());
}
