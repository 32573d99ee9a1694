/*
 * Plays each row of the level and checkpoint tables, and the building of the beginners' guide,
 * from the first floor to the last building. Every one is played twice, by skipping as many floors
 * as possible and by skipping none; the first must win and the second must lose. The sources
 * differ only in the HaremBattleMod method that prepares the buildings.
 */
#include "modules/family/haremFight/Assault.h"

#include "PracticeTest.h"
#include "modules/family/haremFight/HaremBattleMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

using namespace haremFight;

namespace {
class AssaultTest : public PracticeTest {
protected:
    using Preparation = void (HaremBattleMod::*)();

    // A leap to 0 hits the lowest floor left, a leap to 1 the topmost. An empty bar means taken or
    // lost, so the loss is ruled out before the next building is entered.
    static bool isWon(const Value& level, Preparation prepare, bool meetsEverybody) {
        haremBattleMod().setActivityData(level, true);
        (haremBattleMod().*prepare)();
        Assault assault;
        do {
            while (!assault.climb().bar().empty()) assault.leapTo(meetsEverybody ? 0 : 1);
            if (assault.climb().isLost()) return false;
        } while (assault.enterNextBuilding());
        return true;
    }
    static void expectFair(const Value& level, Preparation prepare) {
        EXPECT_TRUE(isWon(level, prepare, false)) << level.json();
        EXPECT_FALSE(isWon(level, prepare, true)) << level.json();
    }
};
}

TEST_F(AssaultTest, EveryLevelCanBeWonAndCanBeLost) {
    enter();
    const Value levels = dataMod().getTcData("TcHaremFightLevel"),
                checkpoints = dataMod().getTcData("TcBranchDungeonNpc");
    EXPECT_GE(levels.size(), 9);
    for (const Value& row : levels.items())
        expectFair(
            {{"concubineId", row["ConcubineId"]}, {"levelId", row["LevelId"]}}, &HaremBattleMod::handleBuildData);
    for (const Value& row : checkpoints.items())
        expectFair({{"concubineId", row["Id"]}}, &HaremBattleMod::handleBuildCfgData);
    expectFair(Value::table(), &HaremBattleMod::initNewBieGuideBuildData);
}
