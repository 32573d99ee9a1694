/*
 * Derives the earned medals and the buffs they add up to from campaign progress and the medal
 * table, and checks the viewed marks, which are kept per device rather than per player.
 */
#include "modules/court/medal/MedalMod.h"
#include "ClientTest.h"

namespace {
class MedalModTest : public ClientTest {
protected:
    MedalModTest() {
        setTable("TcMedalList", R"([
            {"Id":1,"SceneId":9,"LevelId":2,"MedalType":1,"RoleBuff":[{"BuffType":8,"AddValue":100},{"BuffType":3,"AddValue":9}]},
            {"Id":2,"SceneId":9,"LevelId":5,"MedalType":3},{"Id":3,"SceneId":9,"LevelId":6,"MedalType":2},
            {"Id":4,"SceneId":105,"LevelId":3,"MedalType":1,"RoleBuff":[{"BuffType":8,"AddValue":5,"AddPercent":2}]},
            {"Id":5,"SceneId":105,"LevelId":4,"MedalType":1,"RoleBuff":[{"BuffType":8,"AddValue":1}]}])");
    }
    void stand(int progress) { login({{"TbRoleDungeon", {{"Progress", progress}}}}); }
    // Writes the medal ids type by type with a space after each type, so "14 3 2 " means medals 1
    // and 4 of type 1, 3 of type 2 and 2 of type 3.
    std::string earned() const {
        std::string all;
        for (const Value& ofType : medals.countMedalNum()) {
            for (const Value& medal : ofType.items()) all += medal["Id"].text();
            all += ' ';
        }
        return all;
    }
    MedalMod& medals = medalMod();
};
}

TEST_F(MedalModTest, LevelsEarnMedalsAndTheirBuffs) {
    stand(0);
    EXPECT_EQ(earned(), "   ");
    EXPECT_FALSE(medals.curFightUnlockMedal());
    EXPECT_EQ(medals.getMulMedalAdd().first[2]["AddValue"], 0);
    stand(1050302);
    EXPECT_EQ(earned(), "14 3 2 ");
    EXPECT_EQ(medals.curFightUnlockMedal()["Id"], 4);
    // Buff 8 sums medals 1 and 4: 100 + 5 = 105. Buff 3 is dropped, while types 7 to 10 are listed
    // even at 0. A Value list counts from 1, so [2] is buff 8.
    const auto [flat, percent] = medals.getMulMedalAdd();
    EXPECT_TRUE(same(flat, R"([{"BuffType":7,"AddValue":0},{"BuffType":8,"AddValue":105},
        {"BuffType":9,"AddValue":0},{"BuffType":10,"AddValue":0}])"));
    EXPECT_EQ(percent[2]["AddPercent"], 2);
}

TEST_F(MedalModTest, AScenesMedalsLieLevelsApart) {
    stand(1050302);
    // Medals at levels 2, 5 and 6 lie 2, 3 and 1 apart, the first counted from 0. Without an
    // argument the current scene, 105, is taken.
    EXPECT_EQ(medals.getLevelCountBySceneId(9), (std::vector<std::int64_t>{2, 3, 1}));
    EXPECT_EQ(medals.getLevelCountBySceneId(), (std::vector<std::int64_t>{3, 1}));
    EXPECT_EQ(medals.getMedalCfg(4)["SceneId"], 105);
    EXPECT_EQ(medals.getMedalCfg(99).size(), 5);
}

TEST_F(MedalModTest, NotesStayOnTheDeviceForEveryPlayer) {
    login();
    medals.initMedalStatus(3);
    EXPECT_EQ(medals.getMedalStatus(3), false);
    medals.saveMedalStatus(3, true);
    role = 8;
    login();
    EXPECT_EQ(medals.getMedalStatus("3"), true);
    EXPECT_FALSE(medals.getMedalStatus(4));
}
