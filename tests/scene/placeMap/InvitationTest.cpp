/*
 * Checks the invitations that open by themselves over the main screen. A test signs in with
 * enter(), makes invitations due or not with setShown, lets time pass and looks at which box has
 * come. An invitation that stops being due has been shown, and next() rests on that. Tests that
 * set hasSeenInvitations to true do so before enter() and make the invitations due themselves
 * afterwards.
 */
#include "scene/placeMap/Invitation.h"
#include "WalkTest.h"
#include "modules/store/topUp/TopUpMod.h"
#include "scene/SceneManager.h"
#include "tools/time.h"

#include <map>
#include <set>

namespace {
class InvitationTest : public WalkTest {
protected:
    InvitationTest() { hasSeenInvitations = false; }

    // The pointers lead to the entries of allInvitations() itself, so results of separate calls
    // can be compared by address.
    static std::vector<const Invitation*> due() {
        std::vector<const Invitation*> those;
        for (const Invitation& one : allInvitations())
            if (one.isDue()) those.push_back(&one);
        return those;
    }
    // The box that has opened by itself meanwhile; null: none has.
    static const Invitation* next(double wait) {
        // The due ones are noted before the wait, because opening a box ends its being due. If
        // several opened during one wait, only the first in list order would be returned.
        const auto before = due();
        passTime(wait);
        const auto shown = std::ranges::find_if(before, [](const Invitation* one) { return !one->isDue(); });
        return shown == before.end() ? nullptr : *shown;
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
    // Made due only now, while the player is deep in another page, so that a box opening too early
    // on the way back would be seen by its "Later".
    for (const Invitation& one : allInvitations()) one.setShown(false);
    back();    // the rules that greet a newcomer
    back();
    EXPECT_FALSE(sees("Later"));
    EXPECT_TRUE(sees("Cross-Server"));
}

TEST_F(InvitationTest, EachLeadsToItsFeature) {
    hasSeenInvitations = true;
    enter();
    for (const Invitation& one : allInvitations()) one.setShown(false);
    // The due ones are collected first and then all are marked as shown, so that no box opens by
    // itself over the page that accept() leads to.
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

TEST_F(InvitationTest, APosterShowsWhatCanBeHadAndLeadsToItUnlessItIsSilenced) {
    for (const auto& [name, title, prize, place] : {std::tuple("warOrder", "War Order", "Gold", "Level 1"),
             {"fund", "Heroines' Fund", "Hua Ying", "Fund points"}, {"topUp", "Top-Up", "Applause", "Top-Up"}}) {
        SCOPED_TRACE(name);
        court().block("ShowWelfare")[TopUpMod::tiers].set(1, Value::parse("[[9029, 102, 1]]"));
        hasSeenInvitations = true;
        enter();
        const auto one = std::ranges::find(allInvitations(), std::string(name), &Invitation::name);
        // Only this invitation is made due again, so the wait must bring this one and no other.
        one->setShown(false);
        EXPECT_EQ(next(11000), &*one);
        EXPECT_TRUE(sees(title) && sees(prize));
        look("main_poster_" + one->name);
        press("Go");
        EXPECT_TRUE(sees(place));
        backToPalace();

        // After "Go" the poster may come again once it is due. After "Not Today" the same
        // setShown(false) brings nothing, even in 20 seconds.
        one->setShown(false);
        EXPECT_TRUE(next(11000));
        press("Not Today");
        one->setShown(false);
        EXPECT_FALSE(next(20000));
        one->setShown(true);
    }
}

TEST_F(InvitationTest, WhatEndsSoonestIsSaidFirstAndTheRestAtTheNextLogin) {
    std::set<const Invitation*> all;
    for (int login = 0; login < 2; login++) {
        // Starts from zero at each login, since the order by end holds only among the boxes of one
        // login, while the set of all boxes spans both.
        std::int64_t lastEnd = 0;
        hasSeenInvitations = true;
        enter();
        for (const Invitation& one : allInvitations()) one.setShown(false);
        for (int box = 0; box < Invitations::mostInLogin; box++) {
            const Invitation* one = next(1000);
            ASSERT_TRUE(one);
            EXPECT_TRUE(all.insert(one).second) << one->name << " came twice";
            // exchange returns the end of the box before and stores this one's, so each end is
            // compared with its predecessor.
            EXPECT_LE(std::exchange(lastEnd, momentOf(one->until())), momentOf(one->until()));
            look("main_invitation_" + std::to_string(all.size()));
            if (sees("Later")) press("Later");
            else back();
        }
        // The number for one login is used up, so nothing more may come by itself although others
        // are still due.
        EXPECT_FALSE(next(20000));
        EXPECT_TRUE(sees("Coronation Gift")) << "which a sync has brought, and which is gone before the next login";
        press("Later");
        EXPECT_FALSE(next(20000));
    }
}

TEST_F(InvitationTest, TheEndOfAnEventIsNotThatOfItsDay) {
    enter();
    std::map<const Invitation*, Value> ends;
    for (const Invitation* one : due())
        if (one->name.starts_with("hub")) ends.emplace(one, one->until());
    EXPECT_GT(ends.size(), 3u);
    // On another day, an end that was reckoned from the day would have moved, while the event's
    // own end stays.
    setNow("2026-05-02 12:00:00");
    for (const auto& [one, end] : ends) EXPECT_EQ(one->until(), end) << one->title();
}

TEST_F(InvitationTest, NoneDisturbsAPlayerWhoHasBegunSomething) {
    hasSeenInvitations = true;
    enter();
    press("Bag");
    for (const Invitation& one : allInvitations()) one.setShown(false);
    EXPECT_FALSE(next(20000));
    back();
    // The time spent in the bag does not count as rest: after the return nothing comes for 5
    // seconds, and a box comes between 5 and 11. Closing that box starts the same wait again.
    EXPECT_FALSE(next(5000));
    EXPECT_TRUE(next(6000)) << "he has been resting";
    press("Don't show again today");
    back();
    EXPECT_FALSE(next(5000));
    EXPECT_TRUE(next(6000));
}
