/*
 * Watches a page while its clock runs, without any input. Texts are compared before and after time
 * has passed, both as objects and by their words, to tell a text that was updated from one that
 * was drawn anew.
 */
#include "scene/page/view/SheetView.h"

#include "WalkTest.h"
#include "engine/display/Stage.h"
#include "modules/session/data/DataMod.h"
#include "scene/page/Page.h"

using SheetViewTest = WalkTest;

TEST_F(SheetViewTest, ASecondThatPassesChangesTheClockAlone) {
    enter();
    page::open({"Test", {{.show = [](page::Sheet& sheet) {
                    sheet.status("Won", "3");
                    sheet.countdown("Ends in", "2026-05-03 12:00:00");
                    sheet.row({.title = "Row"});
                }}}});
    passTime(100);
    const auto read = [] {
        // Holding the objects keeps them alive, so a newly drawn text cannot take the address of
        // an old one and pass for it.
        std::vector<std::pair<std::shared_ptr<Text>, std::string>> texts;
        for (const auto& text : textsIn(*stage().root())) texts.emplace_back(text, text->text());
        return texts;
    };
    const auto before = read();
    passTime(1000);
    const auto after = read();
    ASSERT_EQ(before.size(), after.size());
    int changed = 0;
    for (std::size_t i = 0; i < before.size(); i++) {
        EXPECT_EQ(before[i].first, after[i].first) << "drawn anew: " << before[i].second;
        if (before[i].second != after[i].second) changed++;
    }
    EXPECT_EQ(changed, 1);
}

// What follows may only come with the next sync.
TEST_F(SheetViewTest, ACountdownGoesWhenItsMomentHasCome) {
    enter();
    // The end is fixed once, outside the writer. Worked out within it, it would move on with each
    // drawing and never come.
    const Value end = dataMod().getNowTime() + 3;
    page::open({"Test", {{.show = [end](page::Sheet& sheet) { sheet.countdown("Ends in", end); }}}});
    passTime(100);
    EXPECT_TRUE(sees("Ends in"));
    passTime(4000);
    EXPECT_FALSE(sees("Ends in") || sees("00:00:00"));
}
