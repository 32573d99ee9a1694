/*
 * Checks the arithmetic of raising a house's rank with peerage items. Items are turned into points
 * by their group, the points are set against the prices in TcMinisterHouseRank, and what is left
 * over or handed back is computed from the same rows. The fixture gives the player a fixed stock
 * worth exactly 33 points, so the tests can sit right on the borders. The rank and points of a
 * house are passed in by each test, not read from a login record.
 */
#include "modules/ministers/ministerMansion/MansionCultureMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/item/ItemMod.h"

namespace {
class MansionCultureModTest : public ClientTest {
protected:
    MansionCultureModTest() {
        // One item of group 2 is made of 5, one of group 3 of 4 of those.
        setTable("TcItemPeerage", R"([{"ItemId":1,"GroupId":1,"Type":1,"ComposeNeedNum":3},
            {"ItemId":2,"GroupId":2,"Type":2,"ComposeNeedNum":5},{"ItemId":3,"GroupId":2,"Type":1,"ComposeNeedNum":8},
            {"ItemId":4,"GroupId":2,"Type":1},{"ItemId":5,"GroupId":3,"Type":1,"ComposeNeedNum":4},
            {"ItemId":6,"GroupId":8,"Type":1}])");
        // NeedItemNum is the price of reaching the row's own rank: going from house rank 0 to 1
        // costs 33, not 1.
        setTable("TcMinisterHouseRank", R"([{"HouseRank":0,"Rank":6,"NeedItemNum":1},
            {"HouseRank":1,"Rank":7,"NeedItemNum":33},{"HouseRank":2,"Rank":7,"NeedItemNum":40},
            {"HouseRank":3,"Rank":8,"NeedItemNum":50}])");
        cfgManager()["versionUnlock"].set(std::to_string(VERSION_UNLOCK_FREATURE::ACADEMY::MINISTER_LIMIT), false);
        login(Value::parse(R"({"TbMinister":[{"Id":5,"Rank":6},{"Id":6,"Rank":7},{"Id":7,"Rank":8}]})"));
        for (const auto& [item, count] : {std::pair{1, 3}, {3, 2}, {4, 6}, {5, 1}, {6, 9}})
            itemMod().addItemNum(ITEMTYPE::PEERAGE_ITEM, item, count);
    }
    const MansionCultureMod& culture = mansionCultureMod();
};
}

TEST_F(MansionCultureModTest, PeerageItemsAreWorthWhatTheyAreMadeOf) {
    EXPECT_TRUE(same(culture.getMinisteMansionPeerageGroup(), "[3,2,1]"));
    EXPECT_TRUE(culture.canRaise({0, 0})) << "3 + 2 * 5 + 20 points of 33";
    // The step to rank 2 costs 40, of which 6 are paid, and the stock holds only 33.
    EXPECT_FALSE(culture.canRaise({1, 6})) << "of 34";
    EXPECT_FALSE(culture.canRaise({3, 50})) << "the last rank";

    // Two items of group 2 bring 10 points, so 30 reaches the 40 of rank 2 and 29 stops one short.
    EXPECT_TRUE(culture.getMinisterMansionCultureUpgradeFlag(2, {1, 30}, 2));
    EXPECT_FALSE(culture.getMinisterMansionCultureUpgradeFlag(2, {1, 29}, 2));
    // The result is the surplus past the last rank. From rank 1 with 10 points, 30 + 50 are
    // missing; four items of group 3 bring 80 and five bring 100.
    EXPECT_EQ(culture.getMinisterMansionCultureItemFlag(3, {1, 10}, 4), 0) << "exactly the 80 up to the last rank";
    EXPECT_EQ(culture.getMinisterMansionCultureItemFlag(3, {1, 10}, 5), 20);
    EXPECT_EQ(culture.getMinisterMansionCultureItemFlag(3, {3, 0}, 3), 10) << "the last rank takes its points again";

    struct Case {
        int group, points;
        std::int64_t items;
    };
    // The missing points are divided by the item's worth, rounded up and capped at the stock. With
    // 27 of 33 paid, 6 points take two items of 5; with none paid, group 2 would need seven but
    // only two are there.
    for (const auto& [group, points, items] :
        {Case{1, 32, 1}, Case{1, 31, 2}, Case{1, 0, 3}, Case{2, 27, 2}, Case{2, 0, 2}, Case{3, 14, 1}, Case{3, 0, 1}})
        EXPECT_EQ(culture.getMinisterMansionCultureNeedItmeNum(group, {0, points}), items) << group << " " << points;
}

TEST_F(MansionCultureModTest, TheGuestsRankLimitsTheHouse) {
    struct Case {
        int houseRank, guest, status;
    };
    // Row 2 asks for a guest of rank 7 and row 3 for rank 8. Guest 5 has 6 and misses both, guest
    // 6 has 7 and misses the next, guest 7 has 8.
    for (const auto& [houseRank, guest, status] :
        {Case{3, 0, 1}, Case{2, 0, 3}, Case{2, 5, 2}, Case{2, 6, 3}, Case{2, 7, 1}})
        EXPECT_EQ(culture.getMinisterMansionCultureStatus(houseRank, guest), status) << houseRank << " " << guest;
}

TEST_F(MansionCultureModTest, PointsComeBackWhenTheGuestChanges) {
    const auto house = [](int rank, int points) {
        return Value{{"MinisterCfgId", 5}, {"HouseRank", rank}, {"HouseRankExp", points}};
    };
    const Value top = {{"Rank", 8}}, lower = {{"Rank", 7}};
    // The prices of ranks 1 and 2 come back with the loose points; the 1 of row 0 is left out. No
    // refund is told by nullopt, not by 0.
    EXPECT_EQ(culture.getMinisterMansionChangeMinisterReturnFlag(house(2, 4), top), 33 + 40 + 4);
    EXPECT_EQ(culture.getMinisterMansionChangeMinisterReturnFlag(house(0, 4), top), 4);
    EXPECT_EQ(culture.getMinisterMansionChangeMinisterReturnFlag(house(0, 0), top), std::nullopt);
    EXPECT_EQ(culture.getMinisterMansionChangeMinisterReturnFlag(house(2, 4), lower), std::nullopt);

    // Here row 0 counts too. At rank 1 the sum is 38 with the loose points; at rank 2 it stops
    // after row 1, without the 40 and the 4.
    EXPECT_EQ(culture.getNpcChangeMinisterReturnFlag(house(1, 4), lower), std::pair(1, std::int64_t(1 + 33 + 4)));
    EXPECT_EQ(culture.getNpcChangeMinisterReturnFlag(house(2, 4), lower), std::pair(2, std::int64_t(1 + 33)));
}
