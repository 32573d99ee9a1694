/*
 * Puts an anniversary event into the login data, first to walk the clock over its edges, then to
 * follow coins from a task reply into an exchange. The five red flags are compared as a whole
 * after the steps that change them, so a flag lit by mistake fails too. The dialog must be entered
 * first, because tasks and products arrive in its reply.
 */
#include "modules/festivals/celebration/CelebrationMod.h"

#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"

using CelebrationModTest = ClientTest;

namespace {
using Reds = std::array<bool, 5>;

Value withAnniversary() {
    return Value::parse(R"({"Anniversary": {"ActivityData": {"ActivityId": 4, "ThemeId": 1,
        "StartTime": "2026-05-01 00:00:00", "EndTime": "2026-05-03 00:00:00", "AwardEndTime": "2026-05-04 00:00:00"}}})");
}
}

TEST_F(CelebrationModTest, TheAwardsIncludeBothTheirEdges) {
    using namespace CELEBRATION_ACTIVITY::CELEBRATION_ACTIVITY_STAGE;
    login(withAnniversary());
    // Before the start there is no stage at all, which differs from ACTIVITY_END. EndTime itself
    // already belongs to the awards, and AwardEndTime still does; one second later the event is
    // over.
    const std::pair<const char*, std::optional<int>> cases[] = {{"2026-04-30 23:59:59", {}},
        {"2026-05-01 00:00:00", ACTIVITY_PLAY}, {"2026-05-03 00:00:00", ACTIVITY_AWARD},
        {"2026-05-04 00:00:00", ACTIVITY_AWARD}, {"2026-05-04 00:00:01", ACTIVITY_END}};
    for (const auto& [now, stage] : cases) {
        setNow(now);
        EXPECT_EQ(celebrationMod().getCelebrationActivityStage(), stage) << now;
    }
}

TEST_F(CelebrationModTest, TasksPayCoinsWhichTheExchangesTakeAndTheTabsFollow) {
    login(withAnniversary());
    setTable("TcAnniversaryTheme", R"([{"ThemeId": 1, "CommonItemId": 11, "AdvancedItemId": 12}])");
    CelebrationMod& party = celebrationMod();
    party.enterCelebrationDialog({});
    agree(18501, R"({"RoleData": {"DailyAwardTime": true, "TaskProgressRecord": {"7": 9}},
        "ActiveTaskList": [{"TaskType": 7, "TaskId": 1, "ProgressValue": 5}, {"TaskType": 8, "TaskId": 1, "ProgressValue": 1}],
        "ProductList": [{"ProductType": 1, "ProductId": 3, "Price": 10, "PurchaseLimit": 2},
            {"ProductType": 2, "ProductId": 4, "Price": 10}]})");
    // Progress 9 covers the 5 that task type 7 needs, and the daily gift is open, which gives the
    // two lights. Task type 8 has no progress, and without coins no product can be had.
    EXPECT_EQ(party.getRedList(), (Reds{false, false, true, false, true}));

    party.getActiveTaskAward(7, 1, {});
    agree(18503, R"({"AwardList": [[37, 11, 25]], "TaskAwardStat": {"7": [1]}})");
    party.getLimitGiftAward(1, {});
    agree(18502, R"({"DailyAwardTime": false})");
    // Both claims are done, so their lights are out. The 25 coins now cover the price of 10, which
    // lights the super value tab.
    EXPECT_EQ(party.getRedList(), (Reds{false, true, false, false, false}));

    const Value product = party.getActivityData()["SuperValueList"][1];
    EXPECT_EQ(party.getRemainExchangeNum(product), 2);
    party.celebrationExchangeAward(3, 1, {});
    // RemainNum holds the new total, 25 - 10 = 15, and is not a further gain. One recorded
    // purchase against a limit of 2 leaves 1. AwardList is a single object here, not a list of
    // triples as in the task reply.
    agree(18504,
        R"({"AwardList": {"ItemType": 3, "ItemId": 8, "Count": 1}, "RemainNum": [37, 11, 15], "ProductRecord": {"3": 1}})");
    EXPECT_EQ(party.getRemainExchangeNum(product), 1);
    EXPECT_EQ(party.getItemActivityCount(11), 15);
    EXPECT_EQ(itemMod().getItemNum(3, 8), 1);
    // Another exchange is still affordable, 15 coins against 10, yet switching the mark off is
    // enough to darken the tab.
    party.setLoginRedStatus(CelebrationMod::superValue, false);
    EXPECT_EQ(party.getRedList(), Reds{});
}
