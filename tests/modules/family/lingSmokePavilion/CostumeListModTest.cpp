/*
 * Checks how the costume lists are built from the configuration tables, the costumes the player
 * owns and the notes kept on the device. The constructor fills the tables before it logs in, with
 * SortId, id and character order deliberately at odds, so an expected list shows which key was
 * used. Some lists depend on an earlier call: the filtered ones draw on what getTypeCostumeCfg2
 * has stored for that kind.
 */
#include "modules/family/lingSmokePavilion/CostumeListMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"

namespace {
class CostumeListModTest : public ClientTest {
protected:
    CostumeListModTest() {
        // Costumes 2 and 4 share character 7, and 5 and 6 share character 8 with different types,
        // so grouping by character and ordering by type give different results.
        setTable("TcCostume", R"([{"CostumeId":1,"CfgId":3,"CostumeType":1,"SortId":2},
            {"CostumeId":2,"CfgId":7,"CostumeType":1,"SortId":9},{"CostumeId":3,"CfgId":5,"CostumeType":1,"SortId":1},
            {"CostumeId":4,"CfgId":7,"CostumeType":1,"SortId":4},
            {"CostumeId":5,"CfgId":8,"CostumeType":3,"SortId":5},{"CostumeId":6,"CfgId":8,"CostumeType":2,"SortId":6}])");
        const Value seen = Value::table();
        for (int id = 1; id <= 6; ++id)
            seen.push(
                {{"ItemId", id}, {"AllCanSee", Value::list({cfgManager()["enum"]["DEFAULT_SHOW_CLASS_CHANNEL"]})}});
        dataMod().getTcData().set("TcShowCostume", seen);
        setTable("TcMinister", R"([{"Id":3,"MinisterType":1},{"Id":5,"MinisterType":2},{"Id":7,"MinisterType":2}])");
        setTable("TcConcubine", R"([{"Id":8,"ConcubineType":4}])");
        login({{"TbRoleCostume", Value::parse(R"([{"CostumeId":1,"CostumeType":1,"CostumeLv":1},
            {"CostumeId":5,"CostumeType":3,"CostumeLv":1},{"CostumeId":4,"CostumeType":1,"CostumeLv":1}])")}});
    }
    static std::vector<std::int64_t> ids(const Value& costumes) {
        std::vector<std::int64_t> found;
        for (Value costume : costumes.items()) found.push_back(costume["CostumeId"].integer());
        return found;
    }
    using Ids = std::vector<std::int64_t>;
    CostumeListMod& lists = costumeListMod();
};
}

TEST_F(CostumeListModTest, CharactersWithNewOffersComeFirst) {
    const Value all = lists.getTypeCostumeCfg(1).rows;
    const auto order = [&](const char* offered) {
        Ids characters;
        for (const CostumeGroup& group : groupedByCharacter(all, Value::parse(offered)))
            characters.push_back(group.characterId.integer());
        return characters;
    };
    // Without offers the characters run from the highest id down. An offer lifts its whole
    // character: costume 3 belongs to character 5, which then passes 7. Among the lifted ones the
    // same falling order holds, so offers 1 and 3 give 5, 3, then 7.
    EXPECT_EQ(order("[]"), (Ids{7, 5, 3}));
    EXPECT_EQ(order("[3]"), (Ids{5, 7, 3}));
    EXPECT_EQ(order("[1,3]"), (Ids{5, 3, 7}));
}

TEST_F(CostumeListModTest, CostumesAreListedByTypeAndByTheTabOfTheirCharacter) {
    // Type counts before SortId: costume 6 (type 2, SortId 6) precedes costume 5 (type 3, SortId
    // 5).
    EXPECT_TRUE(same(lists.getTypeCostumeCfg().ids, "[3,1,4,2,6,5]"));
    EXPECT_TRUE(same(lists.getTypeCostumeCfg(3).ids, "[5]"));
    EXPECT_TRUE(same(lists.getTypeCostumeCfg(Value::list({1, 2})).ids, "[3,1,4,2,6]"));

    // Nothing is listed yet because getTypeCostumeCfg2 has not run for this kind. The two calls
    // below must stay ahead of the case table.
    EXPECT_EQ(lists.getMinisterTypeCostumeCfg({}, 1).costumes.size(), 0);
    EXPECT_TRUE(same(lists.getTypeCostumeCfg2(1).ids, "[3,1,4,2]"));
    EXPECT_TRUE(same(lists.getTypeCostumeCfg2(2).ids, "[6,5]"));
    struct Case {
        Value characterType;
        int kind;
        Ids costumes;
    };
    // A null character type means no filter. Kind 2 covers costume types 2 and 3; there 4 matches
    // the ConcubineType and yields costume 6, while 8 picks out the type 3 costume 5.
    const Case cases[] = {{{}, 1, {4, 2, 3, 1}}, {2, 1, {4, 2, 3}}, {{}, 2, {5, 6}}, {4, 2, {6}}, {8, 2, {5}}};
    for (const Case& test : cases)
        EXPECT_EQ(ids(lists.getMinisterTypeCostumeCfg(test.characterType, test.kind).costumes), test.costumes);
    // The ids follow SortId (1, 4, 9), whereas the costumes of the same result are grouped by
    // character as 4, 2, 3.
    EXPECT_TRUE(same(lists.getMinisterTypeCostumeCfg(2, 1).ids, "[3,4,2]"));
}

TEST_F(CostumeListModTest, TheOwnCostumesAreListedByKind) {
    // The login order was 1, 5, 4, so the lists are sorted anew. Costume 5 has type 3 but is found
    // under kind 2, and kind 3 is empty.
    const std::pair<Value, Ids> cases[] = {{{}, {5, 4, 1}}, {1, {4, 1}}, {2, {5}}, {3, {}}};
    for (const auto& [kind, costumes] : cases) EXPECT_EQ(ids(lists.getRoleCostumeTypeData(kind).costumes), costumes);
}

TEST_F(CostumeListModTest, ACostumeIsNewUntilThisPlayerHasSeenIt) {
    EXPECT_TRUE(lists.getNewCostumeCheckLocalData(1));
    lists.setNewCostumeCheckLocalData(1);
    EXPECT_FALSE(lists.getNewCostumeCheckLocalData(1));
    EXPECT_TRUE(lists.getNewCostumeCheckLocalData(2));
    // The note is filed under the player's id and then the costume's, both as text keys. That is
    // why player 8 below still finds costume 1 new on the same device.
    EXPECT_EQ(archiveMod().getLocalData()["lingSmokePavilionNewCostume"]["7"]["1"], true);
    logout();
    role = 8;
    login();
    EXPECT_TRUE(lists.getNewCostumeCheckLocalData(1));
}
