/*
 * Plays the friends pages: applications, visits, gifts, seats and the end of a friendship. The
 * tests prepare the court's lists before the page is opened, press their way through it and check
 * the request sent, the text shown or the goods owned. Others change the court's side while a page
 * is open, by a push or by moving the clock, and expect the game to follow without a new login.
 */
#include "WalkTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/social/friendlyCountry/FriendApplyMod.h"
#include "modules/social/friendlyCountry/FriendVisitMod.h"
#include "moveDeviceClock.h"
#include "tools/time.h"

using FriendsPageTest = WalkTest;

TEST_F(FriendsPageTest, ApplicationsAreReadPageByPage) {
    // This shares the court's own list, so pushing to it changes what the server will send. The
    // copy() below is needed for the same reason: each new application gets its own ApplyId
    // without changing the entry it was made from.
    const Value waiting = court().state("Friends")["ApplyList"];
    while (waiting.length() < 20) {
        const Value application = waiting[1].copy();
        application.set("ApplyId", waiting.length());
        waiting.push(application);
    }
    // The 21st application does not fit on a first page of twenty, so it comes only with page 2;
    // after that nothing earlier is left and the button must go.
    waiting.push({{"ApplyId", "last"}, {"RoleGuid", "2006"}, {"ApplyTime", "2026-04-01 12:00:00"}});
    visit("Friends");
    press("Applications");
    press("Earlier applications", "View");
    EXPECT_EQ(sent(15233)["Page"], 2);
    EXPECT_EQ(friendApplyMod().applyList().applications.size(), 21);
    EXPECT_FALSE(sees("Earlier applications"));
}

TEST_F(FriendsPageTest, FriendsAreMadeVisitedAndGivenGifts) {
    // Takes one Plum Wine, item 2 in the request below, so that after the visit to Regent Mio too
    // little is left for Visit All.
    court().take(ITEMTYPE::FRIENDLY_COUNTRY_ITEM, 2, 1);
    visit("Friends");
    look("friends");
    press("Regent Mio", "Visit");
    press("Plum Wine");
    look("friends_words");
    press("OK");
    EXPECT_TRUE(same(sent(15237),
        R"({"FriendId":"2003","VisitText":"May our realms prosper together.","ItemType":9045,"ItemId":2})"));
    EXPECT_TRUE(sees("intimacy 135"));
    press("Visit All");
    press("Plum Wine");
    EXPECT_EQ(lastToast(), "You don't have enough Plum Wine. From: Market");
    press("Spring Tea");
    press("OK");
    EXPECT_TRUE(same(sent(15245), R"({"CfgId":1,"VisitText":"May our realms prosper together."})"));
    EXPECT_TRUE(sees("intimacy 45"));
    press("Visit All");
    EXPECT_EQ(lastToast(), "You have visited all your friends today.");
    EXPECT_TRUE(sees("Comes with VIP 3"));
    press("Own Server");
    EXPECT_FALSE(sees("King Arran"));
    press("Other Servers");
    EXPECT_TRUE(sees("King Arran"));
    press("All Servers");
    press("Room for another friend", "Buy");
    EXPECT_TRUE(sees("Seats taken 2/5"));

    press("Visits");
    look("friends_visits");
    press("Regent Mio", "Receive");
    look("friends_letter");
    EXPECT_TRUE(sees("The plums are in bloom."));
    press("OK");
    press("Claim All");
    press("OK");
    EXPECT_FALSE(sees("Receive"));

    press("Applications");
    look("friends_applications");
    press("Lord Tenzin", "Accept");
    type("Queen Sora");
    press("Search");
    EXPECT_TRUE(same(sent(15206), R"({"RoleId":"Queen Sora","IdType":2,"IsCross":1})"));
    look("friends_found");
    press("Queen Sora", "Apply");
    EXPECT_EQ(sent(15232)["FriendId"], "2006");
    type("Quen Sora");
    press("Search");
    EXPECT_EQ(lastToast(), "No ruler has this name or ID.");
    EXPECT_TRUE(sees("Quen Sora")) << "it can be corrected";
    // The button changes its meaning with the setting, so the second press must send 1 again.
    press("Take No Applications");
    press("Take Applications");
    EXPECT_EQ(sent(15209)["IsAcceptApply"], 1);

    press("Gift Shop");
    look("friends_shop");
    press("Jade Sceptre", "Buy");
    press("OK");
    press("OK");
    press("Basket of Peonies", "US$4.99");
    press("Pay Nothing");
    passTime(3600);
    press("OK");
    EXPECT_TRUE(sees("Jade Sceptre 2 left") && sees("Basket of Peonies 1 left"));
    press("Friends");
    EXPECT_TRUE(sees("Queen Sora")) << "who has agreed meanwhile";
    press("Lord Tenzin", "Give");
    press("Jade Sceptre");
    press("OK");
    EXPECT_TRUE(sees("intimacy 100"));
    press("Lord Tenzin (S1 Practice)");
    look("friends_gift_told");
    EXPECT_TRUE(sees("You sent a gift"));
    passTime(4000);
    EXPECT_TRUE(sees("Lord Tenzin has sent you 1 × Peony."));
    press("OK");
    back();

    press("King Arran (S2 Jade Terrace)");
    look("friends_details");
    EXPECT_TRUE(sees("King Arran (S2 Jade Terrace) has not visited today"));
    press("End Friendship");
    press("OK");
    EXPECT_FALSE(sees("King Arran"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Friends");
    visit("Mail");
    press("A Gift from a Friend", "Claim");
    expectOwnsWhatTheServerSays();
}

TEST_F(FriendsPageTest, AnApplicantWhoIsAskedHimselfWaitsForNoAnswer) {
    visit("Friends");
    press("Applications");
    type("Lord Tenzin");
    press("Search");
    press("Apply");
    passTime(3000);
    // Applying to someone whose own application is waiting makes the two friends at once, so no
    // red dot is due any more. The page's list is older than that, and accepting him from it must
    // simply remove the row.
    EXPECT_EQ(court().block("LoginDataOfFriendSys")["ApplyRedDot"], false) << "which the next login tells";
    press("Lord Tenzin", "Accept");    // the open list still has him
    EXPECT_FALSE(sees("Lord Tenzin"));
    press("Friends");
    EXPECT_TRUE(sees("Lord Tenzin"));
}

TEST_F(FriendsPageTest, ANewFriendNeedsASeat) {
    // VIP level 0 leaves two seats, both taken. The refused application stays in the list, so once
    // a third seat is bought the same applicant can be accepted.
    court().block("TbRole").set("VipLv", 0);
    visit("Friends");
    EXPECT_TRUE(sees("Seats taken 2/2"));
    press("Applications");
    press("Lord Tenzin", "Accept");
    EXPECT_EQ(lastToast(), "All your seats for friends are taken.");
    press("Friends");
    press("Room for another friend", "Buy");
    press("Applications");
    press("Lord Tenzin", "Accept");
    press("Friends");
    EXPECT_TRUE(sees("Seats taken 3/3"));
}

TEST_F(FriendsPageTest, EachDayBringsVisitsAnew) {
    for (int visits = 1; visits <= 2; visits++) {
        enter();
        visit("Friends");
        press("Visit All");
        press("Spring Tea");
        press("OK");
        // The count runs on through enter(), so the second day must bring it to 2; a visit still
        // blocked from the day before would leave it at 1.
        EXPECT_EQ(timesSent(15245), visits);
        press("Visits");
        press("Claim All");
        press("OK");
        EXPECT_FALSE(sees("Receive"));
        moveDeviceClock(oneDay);
    }
}

TEST_F(FriendsPageTest, VisitsOfTheNextDayAreMarkedAtOnceAndSundayBringsOneForAHoliday) {
    visit("Friends");
    press("Visits");
    press("Claim All");
    press("OK");
    backToPalace();
    EXPECT_FALSE(friendVisitMod().judgeIfHaveNoGetFriendVisitList());
    moveDeviceClock(2 * oneDay);
    // The friends page is closed, so the mark must come from what the game does by itself in these
    // eleven minutes, not from a visit.
    passTime(11 * 60'000);
    EXPECT_TRUE(friendVisitMod().judgeIfHaveNoGetFriendVisitList());
    visit("Friends");
    press("Visits");
    press("Claim All");
    press("OK");
    // Claim All leaves the holiday visit out; it is received by itself.
    EXPECT_TRUE(sees("Holiday Visit"));
    press("Receive");
    press("OK");
    EXPECT_FALSE(sees("Receive"));
    expectOwnsWhatTheServerSays();
}

TEST_F(FriendsPageTest, WhatOthersDoIsSeenAtOnce) {
    visit("Friends");
    // Pushes come without a request: 1202 adds a friend, 1203 removes one and 1201, further down,
    // adds an application. The open page must show each within 300 ms.
    court().push(1202, Value::parse(R"({"AddFriendId":"2006","AddFriendDict":{},"AddRoleInfo":[9,0,1,"Queen Sora"]})"));
    court().push(1203, {{"RemoveFriendId", "2002"}});
    passTime(300);
    EXPECT_TRUE(sees("Queen Sora"));
    EXPECT_FALSE(sees("King Arran"));

    press("Applications");
    court().push(1201, Value::parse(R"({"ApplyRecord":{"ApplyId":"a2","RoleGuid":"2007","ApplyResult":0},
        "RoleInfoDict":{"2007":[9,0,1,"Duke Oren"]}})"));
    passTime(300);
    EXPECT_TRUE(sees("Duke Oren"));
}

TEST_F(FriendsPageTest, ASpecialGiftIsToldOnAnyScreenAndAHolidayVisitAfterCollectingAll) {
    visit("Mail");
    court().push(1206, {{"NickName", "Regent Mio"}, {"CfgId", 2}, {"Count", 3}});
    passTime(300);
    EXPECT_TRUE(sees("Regent Mio has sent you 3 × Jade Sceptre."));

    // CfgId 4 turns this visit into the one shown as Holiday Visit; it is set before the page is
    // opened.
    court().state("Friends")["FriendVisitList"][2].set("CfgId", 4);
    visit("Friends");
    press("Visits");
    press("Claim All");
    EXPECT_FALSE(sees("Holiday Visit")) << "first what the others have brought";
    press("OK");
    EXPECT_TRUE(sees("Holiday Visit"));
    press("King Arran", "Receive");
    press("OK");
    EXPECT_FALSE(sees("Receive"));
    expectOwnsWhatTheServerSays();
}
