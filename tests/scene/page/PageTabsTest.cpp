/*
 * Opens ready-made tabs such as achievements, a pass, a shop and a ranking on a bare page and
 * compares the texts and buttons with hand-made data. The callbacks for claiming and buying only
 * note what they were given, so no server answer is involved. Several tests run a table of cases
 * and close the page after each, because the next case brings its own data and its own variables
 * for the callbacks to write to.
 */
#include "WalkTest.h"
#include "scene/page/tabs.h"
#include "scene/page/vitality.h"
#include "tools/time.h"

using namespace page;

namespace {
class PageTabsTest : public WalkTest {
protected:
    // Entering here means that a test body starts with the game already open, and can open its
    // page at once.
    PageTabsTest() { enter(); }

    static Handle show(std::function<void(Sheet&)> write) { return open({"Test", {{.show = std::move(write)}}}); }
};
}

TEST_F(PageTabsTest, AchievementsStandAtTheirNextStepTheClaimableOnesFirst) {
    // The arguments are the tasks with their steps, the counts reached and the steps already
    // claimed. Task 4 has claimed step 1, so it stands at step 2 with 9/8 and award 22, ready to
    // claim. Task 3 stands at 9/50, short of its goal. Task 1 has no step left and keeps its last
    // one, 9/5, without a button. Task 2 has no steps at all.
    const Achievements achievements{Value::parse(R"([{"TaskType": 1, "CountData": [5]}, {"TaskType": 2},
            {"TaskType": 3, "CountData": [5, 50]}, {"TaskType": 4, "CountData": [5, 8], "AwardList": [[[200, 0, 11]], [[200, 0, 22]]]}])"),
        Value::parse(R"([{"TaskType": 1, "Count": 9}, {"TaskType": 3, "Count": 9}, {"TaskType": 4, "Count": 9}])"),
        Value::parse(R"({"1": 1, "3": 1, "4": 1})")};
    std::string claimed;
    show([&](Sheet& sheet) {
        showAchievements(
            sheet, {.achievements = achievements,
                       .claim = [&](const Value& row, std::int64_t step,
                                    Done) { claimed += row["TaskType"].text() + "." + amount(step); },
                       .nameOf = [](const Value& row, std::int64_t) { return "Task " + row["TaskType"].text(); }});
    });
    EXPECT_TRUE(sees("Task 4 (9/8) 22 Claim Task 3 (9/50) Claim Task 1 (9/5) Task 2"));
    // Both buttons are shown, but the one of task 3 must not reach the callback, as 9 is less than
    // 50.
    for (const char* task : {"Task 3", "Task 4"}) press(task, "Claim");
    EXPECT_EQ(claimed, "4.2");
}

TEST_F(PageTabsTest, APassOffersWhatItsLevelAndItsPurchaseOpen) {
    const Value rows = Value::parse(R"([
        {"StageId": 1, "UnlockScore": 10, "FreeAwardList": [[200, 0, 1]], "SpecialAwardList": [[203, 0, 1]]},
        {"StageId": 2, "UnlockScore": 20, "FreeAwardList": [[200, 0, 2]], "SpecialAwardList": [[203, 0, 2]]},
        {"StageId": 3, "UnlockScore": 30}])");
    // With 25 points levels 1 and 2 are reached, and the free award of level 1 is already taken.
    // Lock 0 therefore leaves only the free award of level 2, lock 4 adds the special ones of both
    // levels, and lock 5 opens level 3 as well, although that needs 30 points.
    for (const auto& [lock, expected] : {std::pair{0, "2 "}, {4, "1s 2 2s "}, {5, "1s 2 2s 3 3s "}}) {
        const Value card = passCard(
            rows, {{"ActiveValue", 25}, {"ActiveFreeAwardStat", Value::list({1})}, {"SpecialAwardLock", lock}});
        std::string claimed;
        const auto claim = [&](const Value& row, bool isSpecial, Done) {
            claimed += row["StageId"].text() + (isSpecial ? "s " : " ");
        };
        const Handle page = show([&](Sheet& sheet) {
            showPass(sheet, {rows, card, {4, 5}, claim, [] {}, {{"Upgrade"}}});
        });
        if (lock == 0) look("tab_pass");
        EXPECT_EQ(bool(sees("Upgrade")), lock != 5);
        // The open bracket keeps "Level 2 (" from also matching "Level 2, special".
        for (const char* row : {"Level 1, special", "Level 2 (", "Level 2, special", "Level 3 (", "Level 3, special"})
            press(row, "Claim");
        EXPECT_EQ(claimed, expected);
        page.close();
    }
}

TEST_F(PageTabsTest, StaminaTellsWhenTimeBringsMore) {
    const std::int64_t next = momentOf("2026-05-01 12:10:00");
    // The first text stops within the clock, so the exact second does not matter. A full counter
    // shows no clock, nor does a moment that passed an hour ago: "Hint" then follows the numbers
    // directly.
    for (const auto& [held, full, chargeAt, told] : {std::tuple(3, 5, next, "Stamina 3/5 Next in 00:0"),
             {5, 5, next, "Stamina 5/5 Hint"}, {3, 5, next - 3600, "Stamina 3/5 Hint"}}) {
        const Value counter{{"Remaining", held}, {"MaxRounds", full}, {"ChargeAt", chargeAt}};
        const Handle page = show([counter](Sheet& sheet) {
            showVitality(sheet, {.counter = counter});
            sheet.paragraph("Hint");
        });
        EXPECT_TRUE(sees(told));
        page.close();
    }
}

TEST_F(PageTabsTest, AShopSellsNoMoreThanIsLeftOrCanBePaid) {
    const Value silver = Value::list({200, 0, 1});
    const struct {
        Goods goods;
        int bought;
        // With 100 to spend, a price of 30 allows three, and a stock of 2 lowers that to two. A
        // price of 101 cannot be paid once, and a reason for being locked is told although both
        // money and stock would do.
        const char* told;
    } cases[] = {{{silver, "Tea", 30}, 3, ""}, {{silver, "Tea", 30, 2}, 2, ""},
        {{silver, "Tea", Value::list({203, 0, 1400})}, 2, ""},
        {{silver, "Tea", 101}, 0, "You don't have enough Merit."},
        {{silver, "Tea", 30, 2, "From level 9."}, 0, "From level 9."}};
    for (const auto& one : cases) {
        std::int64_t bought = 0;
        const Shop shop{Value::list({1}), [&](const Value&) { return one.goods; },
            [&](const Value&, std::int64_t count, Done) { bought = count; }, {}, "Merit", 100};
        const Handle page = show([&](Sheet& sheet) { showShop(sheet, shop); });
        press("Buy");
        if (one.bought == 0) EXPECT_EQ(lastToast(), one.told);
        else
            for (const char* button : {"+", "+", "+", "+", "OK"}) press(button);
        EXPECT_EQ(bought, one.bought);
        page.close();
    }
}

TEST_F(PageTabsTest, ARankingShowsWhoeverIsOnItAndTheOwnStanding) {
    // Places come from the position in the list. A score may be text, and the 7, which is no
    // record, still takes place 3 as "Unknown" with score 0.
    rankingBox({}, {Value::parse(R"([{"NickName": "Ann", "Score": 9842110, "SmallHeadId": 1, "ServerId": 1},
        {"AllianceName": "Cloud Gate", "Score": "8120"}, 7, {"NickName": "Practice", "Score": 5, "SmallHeadId": 1}])"),
                       4, 5});
    look("box_ranking");
    for (const char* text : {"My rank 4 Score 5", "9,842,110", "Cloud Gate 2 8,120", "Unknown 3 0"})
        EXPECT_TRUE(sees(text));
    rankingBox({}, {});
    for (const char* text : {"Not ranked", "Nobody is ranked yet."}) EXPECT_TRUE(sees(text));
}
