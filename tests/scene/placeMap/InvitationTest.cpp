#include "scene/placeMap/Invitation.h"
#include "WalkTest.h"
#include "scene/SceneManager.h"

namespace {
class InvitationTest : public WalkTest {
protected:
    InvitationTest() { hasSeenInvitations = false; }

    static std::vector<const Invitation*> due() {
        std::vector<const Invitation*> those;
        for (const Invitation& one : allInvitations())
            if (one.isDue()) those.push_back(&one);
        return those;
    }
};
}

TEST_F(InvitationTest, EachComesOnceALogin) {
    enter();
    const auto those = due();
    EXPECT_GT(those.size(), 10u);
    for (const Invitation* one : those) {
        one->setShown(true);
        EXPECT_FALSE(one->isDue()) << one->name;
        one->setShown(false);
        EXPECT_TRUE(one->isDue()) << one->name;
    }
}

TEST_F(InvitationTest, NoneOpensOverThePageToWhichThePlayerReturns) {
    hasSeenInvitations = true;
    enter();
    visit("Cross-Server");
    press("City Siege");
    for (const Invitation& one : allInvitations()) one.setShown(false);
    back();    // the rules that greet a newcomer
    back();
    EXPECT_FALSE(sees("Later"));
    EXPECT_TRUE(sees("Cross-Server Events"));
}

TEST_F(InvitationTest, EachLeadsToItsFeature) {
    hasSeenInvitations = true;
    enter();
    for (const Invitation& one : allInvitations()) one.setShown(false);
    const auto those = due();
    for (const Invitation& one : allInvitations()) one.setShown(true);
    for (const Invitation* one : those) {
        if (!one->accept) continue;    // it has a box of its own
        const std::string title = one->title();
        one->accept();
        passTime(500);
        if (title == "City Siege") back();    // its rules greet a newcomer
        EXPECT_TRUE(sees(title)) << one->name;
        backToPalace();
    }
}

TEST_F(InvitationTest, ThreeComeInTheHubsOrderAndNoneThatWasTickedToday) {
    enter();
    EXPECT_TRUE(sees("Naadam"));
    look("main_invitation");
    press("Later");
    EXPECT_TRUE(sees("Team Climb"));
    press("Don't show again today");
    back();
    EXPECT_TRUE(sees("City Siege"));    // whose tick is offered set from now on
    press("Go");
    EXPECT_EQ(sceneManager().current(), "scene.crossSiege.crossSiegeScene");
    backToPalace();
    EXPECT_FALSE(sees("Later"));

    enter();
    press("Later");
    EXPECT_TRUE(sees("Battle of Treasures"));
}
