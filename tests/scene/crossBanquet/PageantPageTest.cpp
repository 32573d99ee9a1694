/*
 * Sends a player through the pageants as guest and as host: taking a seat, claiming rewards,
 * inviting, declining and holding one of his own. Pageants are not known at login, so the fixture
 * lets the sync run before a test begins. Besides the page, the tests ask the module for its red
 * mark and its count of invitations, which must go out once nothing is left to do.
 */
#include "WalkTest.h"
#include "engine/Loop.h"
#include "interceptRequests.h"
#include "modules/activities/crossBanquet/CrossBanquetMod.h"
#include "moveDeviceClock.h"

namespace {
class PageantPageTest : public WalkTest {
protected:
    // Only the third part of the sync tells of pageants.
    void SetUp() override {
        // The state is changed before enter(), so that the login already brings it.
        court().state("Season")["ConstantRole"].set("ConstantAwardStat", {{"4", 2}});    // else the season offers it
        enter();
        // The 70 seconds go by in steps of one, so timers get their turn along the way and not in
        // a single leap.
        for (int second = 0; second < 70; second++) loop().advance(1000);
    }
};
}

TEST_F(PageantPageTest, AGuestTakesOneSeatClaimsItsStageAndInvites) {
    visit("Pageants");
    look("pageants");
    press("Invitations");
    press("Empress Liang", "Enter");
    look("pageant_seats");
    // Friends can be invited once the player has a seat: the button is missing here and is pressed
    // further down.
    EXPECT_FALSE(sees("Friends"));
    press("Seat 2");
    EXPECT_TRUE(same(sent(19784), R"({"ActivityId": "pageant1", "SeatNum": 2})"));
    press("OK");
    EXPECT_TRUE(sees("Practice Seat 2"));
    press("Seat 4");
    EXPECT_EQ(lastToast(), "You have a seat already.");
    press("Rewards");
    press("3/3", "Claim");
    EXPECT_TRUE(same(sent(19785), R"({"ActivityId": "pageant1", "StageId": 2})"));
    press("Friends");
    press("Lady Oren", "Invite");
    EXPECT_TRUE(sees("Invited"));
    type("2134");
    press("Find");
    look("pageant_found");
    press("Lord Tavi", "Invite");
    EXPECT_TRUE(same(sent(19787), R"({"ActivityId": "pageant1", "InviteRoleGuid": 2134, "InviteServerId": 1})"));
    EXPECT_TRUE(sees("Lord Tavi Invited"));
    back();
    // The search is made anew, so the mark on the found player has to outlast the closed result.
    type("2134");
    press("Find");
    EXPECT_TRUE(sees("Lord Tavi Invited"));
    back();
    back();
    EXPECT_TRUE(sees("Nobody has invited you."));
    EXPECT_FALSE(crossBanquetMod().getRedStatus()) << "no stage is left to claim";
    press("My Pageants");
    EXPECT_TRUE(sees("Golden Banquet, guests: 3"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Pageants", {"Enter"});
}

TEST_F(PageantPageTest, AHostHoldsAsManyAsHisDanAllows) {
    visit("Pageants");
    press("Hold a Pageant");
    press("OK");
    EXPECT_TRUE(sees("Host Practice Guests 0"));
    press("Seat 1");
    EXPECT_EQ(lastToast(), "The seats are for your guests.");
    // Within these 95 seconds a guest sits down at the player's table and another ruler's
    // invitation stands ready for the end of the test.
    passTime(95000);
    EXPECT_EQ(lastToast(), "Regent Mio has taken a seat.");
    look("pageant_held");
    press("Rewards");
    press("3/3", "Claim");
    back();
    press("Hold a Pageant");
    EXPECT_EQ(lastToast(), "You have held all your pageants of this season.");
    // The second press was turned down without a request.
    EXPECT_EQ(timesSent(19783), 1);
    press("Invitations");
    EXPECT_EQ(crossBanquetMod().getBanquetInviteCount(), 1);
    press("Decline");
    EXPECT_TRUE(sees("Nobody has invited you."));
    EXPECT_EQ(crossBanquetMod().getBanquetInviteCount(), 0) << "the mark has gone";
}

TEST_F(PageantPageTest, AHostComesToHisGuestsThoughTheSeasonIsNotTold) {
    visit("Pageants");
    // The failure begins after the visit, so the page has loaded as usual. Holding must then
    // succeed, and the limit must still be known, without a fresh word on the season.
    interceptRequests([](const auto& server, int action, const Value& fields, const Reply& answer) {
        action == 19701 ? answer({{"Stat", 1}, {"Info", "Busy"}}) : server(action, fields, answer);
    });
    press("Hold a Pageant");
    press("OK");
    EXPECT_TRUE(sees("Host Practice Guests 0"));
    back();
    press("Hold a Pageant");
    EXPECT_EQ(lastToast(), "You have held all your pageants of this season.");
}

TEST_F(PageantPageTest, TheLastRewardOfAnEndedPageantTakesItsMarkWithIt) {
    visit("Pageants");
    press("Empress Liang", "Enter");
    press("Seat 2");
    press("OK");
    back();
    // The end is moved while the player has his seat and an unclaimed reward. He comes back
    // through his own pageants, and the last claim must put out the mark.
    court().block("Pageants")["Others"][1].set("EndTime", "2026-05-01 12:00:00");
    press("My Pageants");
    press("Empress Liang", "Enter");
    press("Rewards");
    press("3/3", "Claim");
    back();
    EXPECT_FALSE(crossBanquetMod().getRedStatus());
}

TEST_F(PageantPageTest, AnotherRulerInvitesOnceAnInvitationIsAnswered) {
    visit("Pageants");
    press("Invitations");
    press("Decline");
    backToPalace();
    moveDeviceClock(3000);
    // The first invitation was declined, so the one counted below is new. It comes without any
    // press by the player.
    passTime(95'000);
    EXPECT_EQ(crossBanquetMod().getBanquetInviteCount(), 1);
    visit("Pageants");
    press("Invitations");
    press("King Arran", "Enter");
    press("Seat 1");
    press("OK");
    press("Rewards");
    press("3/3", "Claim");
    expectOwnsWhatTheServerSays();
}

TEST_F(PageantPageTest, WhoHoldsTheFirstFindsTheWayBackToIt) {
    // Despite its name this takes a value. It comes before the first visit, and the pageants are
    // then reached by way of the season.
    crossBanquetMod().getIsBanquetEnter(false);
    visit("Season");
    press("Pageants");
    press("Hold a Pageant");
    press("OK");
    backToPalace();
    // After holding one the player gets there straight from the palace.
    visit("Pageants");
    EXPECT_TRUE(sees("Hold a Pageant"));
}

TEST_F(PageantPageTest, TheSeasonWhoseIconIsLitForThemLeadsThere) {
    // The mark is set in the season's block, not in that of the pageants.
    court().block("SeasonRole").set("PageantRed", true);
    visit("Season");
    look("season_to_pageants");
    press("Pageants");
    EXPECT_TRUE(sees("Hold a Pageant"));
    back();
    EXPECT_TRUE(sees("Dan Rewards"));
}
