/*
 * Checks that costume rankings are kept after they arrive and that a request covers just what is
 * still unknown. The first test goes through the per-level ranking (17206), the second through the
 * ranking by holders (17205), which serves when the newer pavilion is switched off. Replies are
 * fed in by hand, so a call that gives its result without an answer must have used the stored
 * data.
 */
#include "modules/family/lingSmokePavilion/CostumeRankMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"

namespace {
class CostumeRankModTest : public ClientTest {
protected:
    CostumeRankModTest() {
        login({{"TbRoleCostume", Value::parse(R"([{"CostumeId":11,"CostumeLv":1},{"CostumeId":12,"CostumeLv":1}])")}});
    }
    CostumeRankMod& ranks = costumeRankMod();
    Value page;
    const Reply show = [this](const Value& got) { page = got; };
};
}

TEST_F(CostumeRankModTest, OnlyCostumesWithoutAKnownFirstPlayerAreAsked) {
    ranks.getCostumeRankListData(Value::list({11}), 1, 10);
    answer(17206, Value::parse(R"({"Stat":0,"CostumeLvRank":{"11":{"RankList":[{"Rid":1},{"Rid":2}]}}})"));
    ranks.getOneCostumeRankData(CostumeRankMod::owned, show);
    // Costume 11 is already known from the list fetched above, so 12 alone is asked for. The page
    // gives 11 with just its first player, though two were received, and 12 as the reply had it.
    const Value sent =
        answer(17206, Value::parse(R"({"Stat":0,"CostumeLvRank":{"12":{"RankList":[{"Rid":3},{"Rid":4}]}}})"));
    EXPECT_EQ(sent["CostumeIdList"], "[12]");
    EXPECT_EQ(page["11"]["RankList"].size(), 1);
    EXPECT_EQ(page["12"]["RankList"].size(), 2);

    const Value first = std::exchange(page, {});
    // No answer follows, so the page has to come from memory.
    ranks.getOneCostumeRankData(CostumeRankMod::owned, show);
    EXPECT_EQ(page, first);
}

TEST_F(CostumeRankModTest, TheOlderPavilionRanksByHolders) {
    const int newer = VERSION_UNLOCK_FREATURE::LING_SMOKE_PAVILLION::LING_SMOKE_PAVILLION_SYSTEM_NEW;
    // The switch must be off before the calls below, as it decides which ranking is used.
    cfgManager()["versionUnlock"].set(std::to_string(newer), false);
    int calls = 0;
    ranks.getCostumeIdsRankDatas(Value::table(), [&] { ++calls; });
    ranks.getCostumeIdsRankDatas(Value::list({11}), [&] { ++calls; });
    answer(17205, Value::parse(R"({"Stat":0,"CostumeRank":{"11":{"RankList":[{"Rid":1}]}}})"));
    // The empty list and the list with costume 11 lead to one callback between them, after a
    // single reply.
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(ranks.getCostumeIdRankDatas(11)["RankList"][1]["Rid"], 1);
    ranks.refreshcotumeRankDatas();
    EXPECT_FALSE(ranks.getCostumeIdRankDatas(11));
}
