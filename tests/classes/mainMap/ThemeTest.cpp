/*
 * Checks how a theme brings its buildings onto the map: hidden at first, then shown one after
 * another with a passing shine. Three simple halls record whether they shine, and looks() turns
 * their state into one letter each, so a moment of the effect is a short string such as "ssh".
 */
#include "classes/mainMap/Theme.h"

#include "ClientTest.h"
#include "ui/Finger.h"

namespace {
struct Hall : BuildingButton {
    bool shines = false;
    void showBlur() override { shines = true; }
    void cancelBlur() override { shines = false; }
};

struct ThreeHalls : Theme {
    void createMap(Group& map) override {
        for (int i = 0; i < 3; i++) btns.push_back(map.add<Hall>());
    }
    // A letter each: hidden, shining, plain
    std::string looks() const {
        std::string letters;
        // Hidden goes before shining. The cast holds because createMap() adds nothing but Halls.
        for (const auto& hall : btns) letters += !hall->isVisible ? 'h' : static_cast<Hall&>(*hall).shines ? 's' : 'p';
        return letters;
    }
};
using ThemeTest = ClientTest;
}

TEST_F(ThemeTest, BuildingsAppearOneByOneAndShineForAMoment) {
    const auto map = std::make_shared<Group>();
    ThreeHalls theme;
    theme.createMap(*map);
    theme.showMapBoardEffect();
    passTime(50);
    theme.showMapBoardEffect();    // begins anew
    // The waits add up to 50, 100, 580, 630 and 780 ms after the second start. The first hall
    // still shines at 580 and is plain at 630, while the others follow later.
    for (const auto& [ms, looks] : {std::pair{50, "shh"}, {50, "ssh"}, {480, "sss"}, {50, "pss"}, {150, "ppp"}}) {
        passTime(ms);
        EXPECT_EQ(theme.looks(), looks);
    }

    theme.showMapBoardEffect();
    passTime(50);
    theme.endMapBoardEffect();
    // Only a part of the halls was out when the effect ended. All must be plain, and no leftover
    // step may hide or light one during this wait.
    passTime(200);
    EXPECT_EQ(theme.looks(), "ppp");
}

TEST_F(ThemeTest, HiddenBuildingsComeBack) {
    const auto map = std::make_shared<Group>();
    ThreeHalls theme;
    theme.createMap(*map);
    theme.hideBoardBtns(true);
    EXPECT_EQ(theme.looks(), "hhh");
    theme.showBoardBtns();
    EXPECT_EQ(theme.looks(), "ppp");
}
