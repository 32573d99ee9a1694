/*
 * Checks the lookups that combine the ministers' tables with the player's own ministers: rows,
 * kinds, recruiting items, costumes, specialities, unlocking and guards. Each test sets the tables
 * it needs and logs in only where possession matters. The module then answers from both, mostly
 * without changing either.
 */
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/ministers/minister/MinisterMod.h"

namespace {
using MinisterCfgModTest = ClientTest;
}

TEST_F(MinisterCfgModTest, AMinisterIsDescribedByACopyOfHisRow) {
    setTable("TcMinister", R"([{"Id":1,"Name":"Li"},{"Id":100,"Name":"Heir"},{"Id":160,"Name":"Wu"}])");
    setTable("TcDrillNPC", R"([{"Id":50,"Name":"Rebel"}])");
    const MinisterCfgMod& cfg = ministerCfgMod();
    const Value minister = cfg.getMinisterCfg({});
    EXPECT_TRUE(same(minister, R"({"Id":1,"Name":"Li"})")) << "no id is minister 1";
    minister.set("Name", "Wang");
    EXPECT_EQ(cfg.getMinisterCfg(1)["Name"], "Li");
    // An id may be text. Opponent 150 is row 50 of the other table, so 100 is taken off for the
    // search, yet the copy keeps the id that was asked for.
    const Value opponent = cfg.getMinisterCfg("150");
    EXPECT_EQ(opponent["Id"], 150);
    EXPECT_EQ(opponent["Name"], "Rebel");
    EXPECT_TRUE(same(opponent["Aptitude"], R"([{"Base":6},{"Base":2},{"Base":1},{"Base":1}])"));
    EXPECT_EQ(cfg.getMinisterCfg(160)["Name"], "Wu") << "there is no such opponent";
    EXPECT_EQ(cfg.getMinisterCfg(100, 7)["Name"], "Heir");
    EXPECT_FALSE(cfg.getMinisterCfg(2));
}

TEST_F(MinisterCfgModTest, KindsFollowIdsBeforeGroups) {
    setTable("TcMinisterGroup",
        R"([{"MinisterId":47,"GroupId":6},{"MinisterId":53,"GroupId":5},{"MinisterId":60,"GroupId":5},
            {"MinisterId":61,"GroupId":6},{"MinisterId":62,"GroupId":2}])");
    // Minister 47 is of group 6 and 53 of group 5, yet their ids decide and give 4 and 3. Only 60
    // and 61 take their kind from the group, and group 2 leaves 62 with the plain kind 1.
    for (auto [id, kind] : {std::pair{30, 2}, {34, 1}, {42, 3}, {46, 3}, {47, 4}, {53, 3}, {60, 5}, {61, 6}, {62, 1}})
        EXPECT_EQ(ministerCfgMod().getMinisterType(id), kind) << id;
}

TEST_F(MinisterCfgModTest, ItemsNameTheMinisterWhomTheyRecruit) {
    setTable("TcMinisterGroup", R"([{"MinisterId":30,"NeedItem":[3,70,10]},{"MinisterId":42,"NeedItem":[50,2,10]}])");
    setTable("TcItemDragonEmperor", R"([{"ItemId":2,"CfgId":44}])");
    const MinisterCfgMod& cfg = ministerCfgMod();
    // NeedItem starts with type and id, and both have to match.
    EXPECT_EQ(cfg.getMinisterIdWithRecruitItem(3, 70), 30);
    EXPECT_FALSE(cfg.getMinisterIdWithRecruitItem(3, 71));
    // Minister 42's group row also names item 2, but an item of this type is looked up in its own
    // table, which leads to 44.
    EXPECT_EQ(cfg.getMinisterIdWithRecruitItem(ITEMTYPE::DRAGON_EMPEROR, 2), 44) << "only the first row is looked at";
}

TEST_F(MinisterCfgModTest, TheCostumeIsKeyedByItsId) {
    struct Case {
        const char* worn;
        Value id, entry;
    };
    // The key is the id and comes back as a number. With the key -1 there is no costume, but its
    // entry is still returned.
    for (const auto& [worn, id, entry] : {Case{R"({"12":3})", 12, 3}, Case{R"({"-1":0})", {}, 0}, Case{"{}", {}, {}}}) {
        const Value minister = {{"CurrentCostume", Value::parse(worn)}};
        EXPECT_EQ(ministerCfgMod().getMinisterCurrentCostumeId(5, minister), std::pair(id, entry)) << worn;
    }
}

TEST_F(MinisterCfgModTest, SpecialitiesServeAttributesAndReadBooks) {
    setTable("TcMinister", R"([{"Id":9,"Special":7,"TreasureLevelRange":[1,3]},{"Id":2,"Special":9},
        {"Id":4,"Special":1,"TreasureLevelRange":[3,5]},{"Id":5,"Special":1}])");
    login(Value::parse(R"({"TbMinister":[{"Id":2},{"Id":4},{"Id":9}]})"));
    const auto ids = [](const Value& ministers) {
        std::string text;
        for (Value minister : ministers.items()) text += minister["Id"].text() + " ";
        return text;
    };
    // Speciality 7 serves attribute 1 as well, so minister 9 counts. The order is that of the
    // table and not of the login, and minister 5 is left out because the player does not have him.
    EXPECT_EQ(ids(ministerCfgMod().getMinisterBySpecial(1)), "9 4 ");
    // Attribute 0 stands for all, which brings in minister 2.
    EXPECT_EQ(ids(ministerCfgMod().getMinisterBySpecial(0)), "9 2 4 ");
    // The range includes both ends: level 3 is the last for minister 9 and the first for minister
    // 4.
    EXPECT_EQ(ids(ministerCfgMod().getMinisterByBook({{"AddType", 1}, {"ItemLv", 3}})), "9 4 ");
    EXPECT_EQ(ids(ministerCfgMod().getMinisterByBook({{"AddType", 1}, {"ItemLv", 4}})), "4 ");
}

TEST_F(MinisterCfgModTest, MinistersOfTheCampaignWaitForTheirScene) {
    setTable("TcMinister", R"([{"Id":3,"UnlockCond":{"DungeonProgress":230101}},{"Id":4,"UnlockCond":{}},{"Id":99}])");
    login(Value::parse(R"({"TbMinister":[{"Id":4}]})"));
    const MinisterCfgMod& cfg = ministerCfgMod();
    EXPECT_FALSE(cfg.ministerLockCondition(3));
    EXPECT_TRUE(cfg.ministerLockCondition(4));
    // The leading digits of 230101 are the scene, 23. Without a condition it is 0.
    EXPECT_EQ(cfg.turnMinisterLockConditionData(3).second, 23);
    EXPECT_EQ(cfg.turnMinisterLockConditionData(4).second, 0);
    // Minister 4 is already the player's and 99 has no condition, so only 3 is listed. With true
    // he drops out too, as his condition is not met.
    EXPECT_TRUE(same(cfg.getUnlockMinisterList(), R"([{"Id":3,"UnlockCond":{"DungeonProgress":230101}}])"));
    EXPECT_EQ(cfg.getUnlockMinisterList(true).size(), 0);
}

TEST_F(MinisterCfgModTest, AGuardServesAnAttributeFromSomeLevelOn) {
    setTable("TcMinisterGuard", R"([
        {"GuardId":7,"GuardLv":1,"GuardStarShow":1,"AddAptitude":5,"RatioList":[0.008,0,0,0]},
        {"GuardId":7,"GuardLv":2,"GuardStarShow":3,"AddAptitude":9,"RatioList":[0.016,0,0,0]},
        {"GuardId":7,"GuardLv":3,"GuardStarShow":4,"AddAptitude":15,"RatioList":[0.016,0.04,0,0]}])");
    setTable("TcMinister", R"([{"Id":4},{"Id":5}])");
    login(Value::parse(
        R"({"TbMinister":[{"Id":4,"GuardList":{"7":2,"8":1},"AdornGuardId":7},{"Id":5,"GuardList":{"7":3}}]})"));
    const MinisterCfgMod& cfg = ministerCfgMod();
    EXPECT_FALSE(cfg.getMinisterGuardRatio(2, 2, 7));
    // The arguments are attribute, level and guard. Attribute 2 has no ratio before level 3; its
    // 0.04 there reads as 5 and the 0.008 of attribute 1 as 1. A level without a row gives
    // nothing.
    EXPECT_EQ(cfg.getMinisterGuardRatio(2, 3, 7), 5);
    EXPECT_EQ(cfg.getMinisterGuardRatio(1, 1, 7), 1);
    EXPECT_FALSE(cfg.getMinisterGuardRatio(1, 4, 7));
    // AddAptitude is a running total, so a level adds the difference to the one before: 9 - 5 = 4
    // and 15 - 9 = 6.
    for (auto [level, added] : {std::pair{1, 5}, {2, 4}, {3, 6}, {4, 0}})
        EXPECT_EQ(cfg.getGuardAptitudeAdd(level, 7), added) << level;
    EXPECT_TRUE(cfg.isSpecialGuard(7));
    EXPECT_EQ(cfg.getMaxGuardStarShow(7), 4);
    // A guard without rows counts as one star.
    EXPECT_EQ(cfg.getMaxGuardStarShow(8), 1);
    EXPECT_EQ(cfg.getGuardLv(4), 2);
    EXPECT_FALSE(cfg.getGuardLv(5)) << "none is shown with him";
    // This adds up his guards, 2 + 1, while the next line takes the highest level of one guard
    // among the ministers.
    EXPECT_EQ(cfg.getAllGuardLv(4), 3);
    EXPECT_EQ(cfg.getAllMinisterGuardMaxLv(7), 3);
}
