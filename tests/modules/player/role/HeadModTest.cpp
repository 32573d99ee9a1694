/*
 * Checks which heads a player can use and see, and how head, clothes and sex change after a server
 * reply. Usability comes from held items, unlock conditions and time limits, and some rules depend
 * on feature switches in the configuration. The exchange tests log in with a small set of items,
 * feed in a reply and compare what is left, since the reply and not the request decides the
 * result.
 */
#include "modules/player/role/HeadMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
using namespace VERSION_UNLOCK_FREATURE;

class HeadTest : public ClientTest {
protected:
    static void setOpen(int feature, bool isOpen) {
        cfgManager()["versionUnlock"].set(std::to_string(feature), isOpen);
    }
    // Fills both tables with just these ids, for Sex 0 and visible to all, so whatever is missing
    // from the result was dropped by the module's own rules. The tables are replaced at each call
    // while the login stays.
    std::string shown(std::initializer_list<int> ids) {
        Value rows = Value::table(), seen = Value::table();
        for (int id : ids) {
            rows.push({{"ItemId", id}, {"Sex", 0}});
            seen.push({{"ItemId", id}, {"AllCanSee", Value::list({"*default"})}});
        }
        setTable("TcItemHead", rows.json().c_str());
        setTable("TcShowHead", seen.json().c_str());
        std::string listed;
        for (Value row : headMod().getCanShowList().items()) listed += row["ItemId"].text() + " ";
        return listed;
    }
};
}

TEST_F(HeadTest, CanBeUsedForWhatThePlayerHas) {
    // Clothes 6 have run out by the clock set below. Consort 5 differs from consort 4 by
    // FirstReborn.
    login(Value::parse(R"({"TbItem":[{"ItemType":22,"ItemId":1,"Count":1},{"ItemType":11,"ItemId":5,"Count":1},
                                {"ItemType":11,"ItemId":6,"Count":1,"IsTimeLimit":1,"ExpireTime":"2026-05-01 12:00:01"}],
        "TbMinister":[{"Id":3}], "TbConcubine":[{"CfgId":4,"Sex":0},{"CfgId":5,"Sex":0,"FirstReborn":1}]})"));
    setNow("2026-05-01 12:00:02");
    struct Case {
        const char* row;
        bool canUse, before;    // before men could be consorts
    };
    // In a condition, 401 asks for a minister, 11 for clothes and 400 for a consort. Having
    // minister 3 does not make up for the missing minister 4. With the feature on, the Sex of the
    // head has to fit consort 4, so Sex 1 fails; with it off, the consort alone is enough. Consort
    // 5, who has FirstReborn 1, opens a head of Sex 1 as well.
    for (const auto& [row, canUse, before] : {Case{R"({"ItemId":1})", true, true},
             Case{R"({"ItemId":2})", false, false}, Case{R"({"ItemId":2,"IsFree":1})", true, true},
             Case{R"({"ItemId":2,"UnlockCondition":[[401,3]]})", true, true},
             Case{R"({"ItemId":2,"UnlockCondition":[[401,4],[401,3]]})", false, false},
             Case{R"({"ItemId":2,"UnlockCondition":[[11,5]]})", true, true},
             Case{R"({"ItemId":2,"UnlockCondition":[[11,6]]})", false, false},
             Case{R"({"ItemId":2,"UnlockCondition":[[400,4]],"Sex":0})", true, true},
             Case{R"({"ItemId":2,"UnlockCondition":[[400,4]],"Sex":1})", false, true},
             Case{R"({"ItemId":2,"UnlockCondition":[[400,5]],"Sex":1})", true, true},
             Case{R"({"ItemId":2,"UnlockCondition":[[400,6]],"Sex":0})", false, false}}) {
        // The switch is set on both sides of each row, so no case depends on what the one before
        // it left behind.
        setOpen(HEAD::MALE_CONCUBINE_HEAD, true);
        EXPECT_EQ(headMod().headCanUse(Value::parse(row)), canUse) << row;
        setOpen(HEAD::MALE_CONCUBINE_HEAD, false);
        EXPECT_EQ(headMod().headCanUse(Value::parse(row)), before) << row;
    }
}

TEST_F(HeadTest, HeldForATimeStaysAfterEnoughUnlocks) {
    const Value row = Value::parse(R"({"ItemId":1,"ForeverUnlockTimes":3,"DurationTime":7})");
    struct Case {
        int isLimited;
        const char* expires;
        int unlocked;
        bool canUse;
    };
    // The clock is left as the fixture has it, and an expiry at 12:00:00 is already over. Two
    // unlocks are then too few for ForeverUnlockTimes 3, while three keep the head. The last case
    // has no limit, so its old date means nothing.
    for (const auto& [isLimited, expires, unlocked, canUse] :
        {Case{1, "2026-05-02 00:00:00", 0, true}, Case{1, "2026-05-01 12:00:00", 2, false},
            Case{1, "2026-05-01 12:00:00", 3, true}, Case{0, "2010-01-01 00:00:00", 0, true}}) {
        login({{"TbItem", Value::list({{{"ItemType", 22}, {"ItemId", 1}, {"Count", 1}, {"IsTimeLimit", isLimited},
                              {"ExpireTime", expires}}})},
            {"TbItemUnlockTimes", Value::list({{{"ItemType", 22}, {"ItemId", 1}, {"UnlockTimes", unlocked}}})}});
        EXPECT_EQ(headMod().headCanUse(row), canUse) << expires << " " << unlocked;
    }
    // A new login without items or unlock counts takes away what the last case had.
    login();
    EXPECT_FALSE(headMod().judgeMatchThreeHead(row));
}

TEST_F(HeadTest, ListsWhatFitsTheRole) {
    login(Value::parse(R"({"TbRole":{"Sex":1},"TbItem":[{"ItemType":11,"ItemId":1008,"Count":1}]})"));
    // Head 1008 is listed because clothes with the same id are held; 1007 has no such clothes and
    // is left out.
    EXPECT_EQ(shown({4, 7, 11, 12, 13, 20, 1007, 1008}), "7 12 20 1008 ")
        << "4 and 11 are heads of women, 12 to 20 of saints";

    EXPECT_EQ(shown({105, 217, 260}), "105 217 260 ");
    // Closing this feature hides head 105 alone.
    setOpen(LING_SMOKE_PAVILLION::LING_SMOKE_PAVILLION_SYSTEM, false);
    EXPECT_EQ(shown({105, 217, 260}), "217 260 ");
    // Now 260 goes, but 105 comes back although the feature that hid it is still closed. Changing
    // the order of the rules would change this result.
    setOpen(HEAD::MALE_CONCUBINE_HEAD, false);
    EXPECT_EQ(shown({105, 217, 260}), "105 217 ") << "only the last rule counts";
}

TEST_F(HeadTest, AFigureBringsWhatTheServerMadeOfIt) {
    login({{"TbRole", {{"HeadId", 1}}}, {"TbResources", {{"Golds", 50}}}});
    headMod().updateHead(9);
    // GameGold is the new total, so 50 becomes 40. GoldSilk arrives as special item 16. The reply
    // names head 8 although 9 was asked for, and 8 is the one put on.
    EXPECT_TRUE(same(answer(10102, Value::parse(R"({"Stat":0,"GameGold":40,"GoldSilk":3,"HeadId":8,
                             "Award":{"ItemType":11,"ItemId":9,"Count":1}})")),
        R"({"ActionId":10102,"ItemId":9})"));
    EXPECT_EQ(roleMod().getResource("Golds"), 40);
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, 16), 3);
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::CLOTHES, 9), 1);
    EXPECT_EQ(roleMod().getHeadId(), 8);
}

TEST_F(HeadTest, TheClothesOfTheStartAreExchanged) {
    login(Value::parse(R"({"TbItem":[{"ItemType":11,"ItemId":1,"Count":1},{"ItemType":11,"ItemId":2,"Count":1},
        {"ItemType":3,"ItemId":97,"Count":2}]})"));
    headMod().changeRoleInitCloth(5);
    // OldClothe is removed and NewClothe added, while RemainItem is the count left of item 97.
    // Clothes 2 are not named and stay.
    answer(10117, {{"Stat", 0}, {"RemainItem", 1}, {"OldClothe", 1}, {"NewClothe", 5}});
    EXPECT_EQ(roleMod().getSmallHeadId(), 5);
    EXPECT_EQ(itemMod().getItemNum(3, 97), 1);
    for (auto [id, count] : {std::pair{1, 0}, {2, 1}, {5, 1}}) EXPECT_EQ(itemMod().getItemNum(11, id), count) << id;
    headMod().changeRoleInitCloth(6);
    answer(10117, {{"Stat", 0}, {"RemainItem", 0}});
    EXPECT_EQ(itemMod().getItemNum(11, 2), 1) << "clothes that the server does not name stay";
}

TEST_F(HeadTest, ANewSexBringsAWardrobeOfItsOwn) {
    login(Value::parse(R"({"TbRole":{"Sex":1},"TbItem":[{"ItemType":11,"ItemId":1,"Count":1},
        {"ItemType":22,"ItemId":1,"Count":1},{"ItemType":3,"ItemId":109,"Count":1}]})"));
    Heard heard{"role_change_head", "item_use", "ui_dress_update_img", "ui_update_vip_btn_change_sex"};
    headMod().changeRoleSexCloth(3, 0);
    // Clothes 1 give way to the new list, whose rows receive ItemType 11. Item 109 has nothing
    // left, so its row disappears instead of staying with a count of 0.
    answer(10122, Value::parse(R"({"Stat":0,"Sex":0,"RemainItem":0,"HeadList":[],
        "ClotheList":[{"ItemId":3,"Count":1,"ExpireTime":"2026-06-01 00:00:00","IsTimeLimit":1}]})"));
    EXPECT_EQ(roleMod().getSex(), 0);
    EXPECT_TRUE(same(itemMod().getTbItemData(), R"([{"ItemType":22,"ItemId":1,"Count":1},
        {"ItemType":11,"ItemId":3,"Count":1,"ExpireTime":"2026-06-01 00:00:00","IsTimeLimit":1}])"))
        << "an empty list replaces nothing";
    // The order counts as well as the names, because the whole sequence is compared.
    EXPECT_EQ(heard.take(), (std::vector<std::string>{"role_change_head", "item_use", "ui_dress_update_img",
                                "ui_update_vip_btn_change_sex"}));
}
