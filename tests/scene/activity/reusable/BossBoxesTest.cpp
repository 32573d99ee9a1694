/*
 * Claims the boxes that defeated enemies leave in the boss hub. Each test visits a theme, opens
 * the boxes and reads the outcome off the screen, the toasts and the gold of the role.
 */
#include "engine/display/Stage.h"
#include "modules/player/role/RoleMod.h"
#include "scene/activity/reusable/HubFixture.h"

namespace {
class BossBoxesTest : public HubFixture {
protected:
    static void openBoxes() {
        press("Enter");
        press("Rewards");
    }
    // Takes the first text that begins with the title; -1 means that none does.
    static float heightOf(const std::string& title) {
        for (const auto& text : textsIn(*stage().whole()))
            if (text->text().starts_with(title)) return text->localToContent({0, 0}).y;
        return -1;
    }
};
}

TEST_F(BossBoxesTest, AClaimPaysOnceAndMovesOnToTheNextBox) {
    for (const int theme : {1, cross}) {
        visit(theme);
        const std::int64_t gold = roleMod().getResource("Golds");
        openBoxes();
        const float top = heightOf("Defeat enemy 1");
        if (theme == cross) picture("boss_boxes");
        tapText("Claim");
        // A second tap on the same claim must not pay again: the gold rises by 20, not by 40.
        press("Claim");
        EXPECT_EQ(roleMod().getResource("Golds"), gold + 20);
        EXPECT_TRUE(count("Claim") == 0 && toasts().empty());
        EXPECT_EQ(heightOf("Defeat enemy 2"), top);
    }
}

TEST_F(BossBoxesTest, ARefusedClaimKeepsItsButton) {
    visit(1);
    openBoxes();
    // Set only when the boxes are open, so the screen still offers a claim that the court refuses.
    setup()["Normal"]["Role"]["HasBoxAwardList"].set(1, 1);
    press("Claim");
    EXPECT_EQ(toasts().back(), "There is no box to claim.");
    EXPECT_EQ(count("Claim"), 1);
}

TEST_F(BossBoxesTest, EachThemeTitlesItsBoxesInItsOwnWay) {
    for (const auto& [theme, title] : {std::pair{2, "Finish pot 2 to reach level 3"}, {3, "2. Defeat False Judge"},
             {5, "Set off round 2 of the fireworks"}}) {
        visit(theme);
        openBoxes();
        EXPECT_EQ(count(title), 1) << title;
    }
}
