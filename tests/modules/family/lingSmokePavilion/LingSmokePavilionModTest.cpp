/*
 * Checks the rules for owning, levelling and wearing costumes, and the red marks that follow from
 * them. loginWith sets the owned costumes and whether dragon emperors are open, while the tables
 * stay the same throughout. Minister and consort share the id 4, so a result is right just when
 * the costume type, and not the id alone, picks the character. Changes made through the pavilion
 * are then read back through the minister, harem and session modules, which have to agree with it.
 */
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/family/harem/ConcubineActivityMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/ministers/minister/MinisterMarksMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"

namespace {
class LingSmokePavilionModTest : public ClientTest {
protected:
    // Minister 4 has the costumes 11 and 12, and 13 as a dragon emperor; consort 4 has 21 as a woman and 31 as a man.
    LingSmokePavilionModTest() {
        // Rows 12 and 11 are out of id order, 14 is shown but has no unlocking item, and 15 has an
        // item but is not shown. Each of them separates two rules that would otherwise give the
        // same result.
        setTable("TcCostume", R"([{"CostumeId":12,"CfgId":4,"CostumeType":1,"SortId":1},
            {"CostumeId":11,"CfgId":4,"CostumeType":1,"SortId":3},
            {"CostumeId":13,"CfgId":4,"CostumeType":1,"UnlockType":2,"SortId":4},
            {"CostumeId":14,"CfgId":4,"CostumeType":1,"UnlockType":2,"SortId":5},
            {"CostumeId":15,"CfgId":4,"CostumeType":1,"SortId":6},
            {"CostumeId":21,"CfgId":4,"CostumeType":2,"SortId":2},{"CostumeId":31,"CfgId":4,"CostumeType":3}])");
        const Value seen = Value::table();
        for (int id : {11, 12, 13, 14, 21, 31})
            seen.push(
                {{"ItemId", id}, {"AllCanSee", Value::list({cfgManager()["enum"]["DEFAULT_SHOW_CLASS_CHANNEL"]})}});
        dataMod().getTcData().set("TcShowCostume", seen);
        setTable("TcItemUnlockCostume", R"([{"CostumeId":11,"ItemId":111},{"CostumeId":13,"ItemId":113},
            {"CostumeId":15,"ItemId":115},{"CostumeId":21,"ItemId":121},{"CostumeId":31,"ItemId":131}])");
        // Costume 11 has different strengthening values per level (1, 2, 4), so a sum cannot be
        // mistaken for the value of a single level.
        setTable("TcCostumeLv", R"([
            {"CostumeId":11,"CostumeLv":1,"CostumeLvLimit":3,"AddStrengthenLv":1,"AwardsList":[[3,1,10]],"Consume":[1,1,1]},
            {"CostumeId":11,"CostumeLv":2,"AddStrengthenLv":2,"AwardsList":[[3,1,5],[3,2,1]],"Consume":[1,1,2]},
            {"CostumeId":11,"CostumeLv":3,"AddStrengthenLv":4,"AwardsList":[[3,2,2]],"Consume":[1,1,3]},
            {"CostumeId":21,"CostumeLv":1,"AddStrengthenLv":10},{"CostumeId":31,"CostumeLv":1,"AddStrengthenLv":20}])");
    }
    void loginWith(const char* owned, int emperorsOpen = 0) {
        login({{"TbRoleCostume", Value::parse(owned)}, {"DragonEmperorData", {{"OpenStatus", emperorsOpen}}},
            {"TbMinister", Value::parse(R"([{"Id":4}])")}, {"TbConcubine", Value::parse(R"([{"CfgId":4,"Sex":0}])")}});
    }
    LingSmokePavilionMod& costumes = lingSmokePavilionMod();
};
}

TEST_F(LingSmokePavilionModTest, ACharacterIsRedWhileTheNextLevelOfACostumeCanBePaid) {
    struct Case {
        const char* owned;
        int item, held;
        bool isRed;
    };
    // The price is the count in the next level's Consume, paid in the costume's unlocking item: at
    // level 2 the next costs 3, so 2 held are too few. At level 3 there is no next level, and 99
    // items change nothing. Emperors are open in these cases, so item 113 is refused for its kind
    // and not because they are closed.
    const Case cases[] = {{"[]", 111, 0, false}, {"[]", 111, 1, true},
        {R"([{"CostumeId":11,"CostumeType":1,"CostumeLv":2}])", 111, 2, false},
        {R"([{"CostumeId":11,"CostumeType":1,"CostumeLv":2}])", 111, 3, true},
        {R"([{"CostumeId":11,"CostumeType":1,"CostumeLv":3}])", 111, 99, false},
        {"[]", 113, 9, false},     // a dragon emperor's
        {"[]", 115, 9, false}};    // not shown in this channel
    for (const Case& test : cases) {
        SCOPED_TRACE(
            std::string(test.owned) + " with " + std::to_string(test.held) + " of " + std::to_string(test.item));
        loginWith(test.owned, 1);
        itemMod().addItemNum(ITEMTYPE::COSTUME_ITEM, test.item, test.held);
        EXPECT_EQ(costumes.getCostumeRedStatus(1, 4), test.isRed);
        // The minister's mark is stored, so it has to be updated after the items change. The
        // consort with the same id must stay unmarked.
        ministerMarksMod().updateRedStatus(4);
        EXPECT_EQ(ministerMarksMod().getRedStatus(4), test.isRed);
        EXPECT_FALSE(haremMod().getRedStatus(4));
        logout();
    }
    loginWith("[]");
    itemMod().addItemNum(ITEMTYPE::COSTUME_ITEM, 111, 1);
    // The item is still held and would give a mark, so the switch alone turns it off.
    cfgManager()["versionUnlock"].set("18001", false);
    EXPECT_FALSE(costumes.getCostumeRedStatus(1, 4));
}

TEST_F(LingSmokePavilionModTest, DragonEmperorsHaveTheirCostumesApart) {
    loginWith("[]", 1);
    // Costumes 13 and 14 have UnlockType 2 and are missing here whether emperors are open or
    // closed; 15 is missing because it is not shown.
    EXPECT_TRUE(same(costumes.getCostumeList(1, 4), "[11,12]"));
    // One row comes back and not a list: of 13 and 14 it is 13, which has the lower SortId.
    EXPECT_EQ(costumes.getDragonEmperorCostumeList(4)["CostumeId"], 13);
    EXPECT_TRUE(costumes.checkIsDragonEmperorCostume(13));
    EXPECT_FALSE(costumes.checkIsDragonEmperorCostume(11));
    logout();
    loginWith("[]", 0);
    EXPECT_FALSE(costumes.getDragonEmperorCostumeList(4));
    EXPECT_TRUE(same(costumes.getCostumeList(1, 4), "[11,12]"));
}

TEST_F(LingSmokePavilionModTest, TheOwnedCostumesAreThoseOfTheLoginInTheirOrder) {
    loginWith(R"([{"CostumeId":11,"CostumeType":1,"CostumeLv":1},{"CostumeId":21,"CostumeType":2,"CostumeLv":0},
        {"CostumeId":12,"CostumeType":1,"CostumeLv":5}])");
    // Level 0 counts as not owned, so 21 is gone. The others are ordered by SortId, which is
    // copied into each row from the configuration.
    EXPECT_TRUE(same(dataMod().getRoleData("TbRoleCostume"),
        R"([{"CostumeId":12,"CostumeType":1,"CostumeLv":5,"SortId":1},
            {"CostumeId":11,"CostumeType":1,"CostumeLv":1,"SortId":3}])"));
    EXPECT_EQ(costumes.getRoleCostumeData(1, 12)["CostumeLv"], 5);
    // Costume 12 is owned, but as type 1; the type has to match as well.
    EXPECT_FALSE(costumes.getRoleCostumeData(2, 12));
    EXPECT_EQ(costumes.getRoleCostumeData(2).size(), 0);
    EXPECT_EQ(ministerCfgMod().getMinisterCostumeTotalNums(4), 2);
}

TEST_F(LingSmokePavilionModTest, LevelsAddUpAndRaiseTheStrengtheningLimits) {
    // The copy is taken before the sums are made, so that adding up awards inside the
    // configuration rows would be noticed.
    const Value table = dataMod().getTcData("TcCostumeLv"), before = table.copy();
    const auto all = costumes.getCostumeUpgradeCfg(11, 3), none = costumes.getCostumeUpgradeCfg(11, 0);
    // Equal items are merged over the levels: 10 + 5 of item 1 and 1 + 2 of item 2. Strengthening
    // adds up to 1 + 2 + 4 = 7, but the price is that of level 3 alone.
    EXPECT_TRUE(same(all.awards, "[[3,1,15],[3,2,3]]"));
    EXPECT_EQ(all.strengthenLv, 7);
    EXPECT_TRUE(same(all.consume, "[1,1,3]"));
    EXPECT_FALSE(none.awards || none.consume);
    EXPECT_EQ(none.strengthenLv, 0);
    EXPECT_TRUE(table.sameContent(before));

    loginWith(R"([{"CostumeId":11,"CostumeType":1,"CostumeLv":2},{"CostumeId":21,"CostumeType":2,"CostumeLv":1},
        {"CostumeId":31,"CostumeType":3,"CostumeLv":1}])");
    // The minister gets levels 1 and 2 of costume 11, 1 + 2. The consort gets 10 + 20, as her
    // costumes of both types count together.
    EXPECT_EQ(ministerGrowthMod().getMinisterStrenthenLimit(4), 3);
    EXPECT_EQ(concubineActivityMod().geConcubineStrenthenLimit(4), 30);
}

TEST_F(LingSmokePavilionModTest, ANewLevelIsWornAtOnce) {
    loginWith("[]");
    const Value minister = ministerMod().getMinisterInfo(4), consort = haremMod().getConcubineInfo(4);
    minister.set("CurrentCostume", {{"11", 1}});
    consort.set("CurrentCostume", {{"31", 1}});
    // The level of a costume being worn is raised in place. Costume 12 is new and not worn, so it
    // is recorded without being put on, and a null level leaves costume 11 at 3. Updating 11 twice
    // must not list it twice.
    costumes.updateCostumeInfo(4, 1, 11, 2);
    costumes.updateCostumeInfo(4, 1, 12, 1);
    costumes.updateCostumeInfo(4, 3, 31, 4);
    costumes.updateCostumeInfo(4, 1, 11, 3);
    costumes.updateCostumeInfo(4, 1, 11, {});
    EXPECT_EQ(minister["CurrentCostume"].size(), 1);
    EXPECT_EQ(minister["CurrentCostume"]["11"], 3);
    EXPECT_EQ(consort["CurrentCostume"]["31"], 4);
    EXPECT_TRUE(same(costumes.getRoleCostumeData(1), R"([{"CostumeId":12,"CostumeType":1,"CostumeLv":1,"SortId":1},
        {"CostumeId":11,"CostumeType":1,"CostumeLv":3,"SortId":3}])"));
}

TEST_F(LingSmokePavilionModTest, ThePavilionHasABadgeForNewGoodsAndPrivileges) {
    loginWith("[]");
    // Hands in a sync and then reads the badge through the overload without arguments. A sync
    // replaces the one before: the bought-out offer below gives no badge although new goods were
    // reported earlier.
    const auto hasBadge = [&](const char* sync) {
        costumes.getSetLingSmokePavilionMapRed(Value::parse(sync));
        return costumes.getSetLingSmokePavilionMapRed();
    };
    // The third value of the BuyCount entry is the number bought. One of two leaves the offer
    // open, two of two close it.
    const char *newGoods = R"({"CostumeShopRefreshRed":true})",
               *offer = R"({"CostumeShopPrivilege":{"PrivilegeList":[{"PrivilegeId":5,"InSale":1,"BuyCountLimit":2,
                   "StartTime":"2026-05-01 12:00:00","EndTime":"2026-05-01 13:00:00"}],"BuyCount":{"5":[9025,1,1]}}})";
    EXPECT_FALSE(hasBadge("{}"));
    EXPECT_TRUE(hasBadge(newGoods));
    EXPECT_TRUE(hasBadge(offer));
    EXPECT_FALSE(hasBadge(R"({"CostumeShopPrivilege":{"PrivilegeList":[{"PrivilegeId":5,"InSale":1,"BuyCountLimit":2,
        "StartTime":"2026-05-01 12:00:00","EndTime":"2026-05-01 13:00:00"}],"BuyCount":{"5":[9025,1,2]}}})"));
    // The end is exclusive: at 13:00:00 the offer is over. The clock then goes back to show that
    // the same offer would count again.
    setNow("2026-05-01 13:00:00");
    EXPECT_FALSE(hasBadge(offer));
    setNow("2026-05-01 12:30:00");
    EXPECT_TRUE(hasBadge(offer));
    costumes.noteShopOpened();
    EXPECT_FALSE(costumes.getSetLingSmokePavilionMapRed());
    // Opening the shop marks this offer as seen, so sending it again brings no badge, while new
    // goods still do.
    EXPECT_FALSE(hasBadge(offer));
    EXPECT_TRUE(hasBadge(newGoods));
}
