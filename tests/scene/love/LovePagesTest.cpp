/*
 * Plays the Romance pages against a simulated court: notices, secret friends, marriage and feasts,
 * and the palace with its furnishing, rankings and visits. The tests press labels and read the
 * screen, and compare the requests sent with the state held by the client's modules and by the
 * court. Much of the course depends on time, since partners and guests act while passTime runs, so
 * the waits belong to the scenario. The court's blocks and tables are changed before the step that
 * reads them. Some tests close with a check that the client owns what the server says.
 */
#include "Fault.h"
#include "enum/CHAT.h"
#include "enum/loveCfg.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/social/chat/ChatMod.h"
#include "modules/social/love/LoveDemandMod.h"
#include "modules/social/love/LoveMod.h"
#include "modules/social/love/LovePalaceRequestMod.h"
#include "modules/social/love/LoveRankMod.h"
#include "modules/social/love/LoveRedDotMod.h"
#include "net/PushMod.h"
#include "scene/love/RomanceWalk.h"
#include "scene/placeMap/Entrance.h"
#include "tools/time.h"
#include "topLayer.h"
#include "ui/shown.h"
#include "value/lists.h"

namespace {
// Adds the wedding that several tests start from, and ways to read the entrance's mark, the
// court's weekday and the push groups joined.
class LovePagesTest : public RomanceWalk {
protected:
    // Needs a waiting proposal from King Arran and opens Romance itself. It leaves the page open
    // after the ceremony, and the callers go on from there.
    void marry() {
        visit("Romance");
        press("Proposals");
        press("King Arran", "Accept");
        passTime(1100);
        look("love_accepted");
        EXPECT_TRUE(sees("Marry by 02/05/2026"));
        // The mark has to be lit between acceptance and wedding, while the ceremony is still to be
        // held.
        EXPECT_TRUE(loveRedDotMod().getCanApplyRedDot());
        press("Candidates");
        press("King Arran", "Wedding");
        look("love_ceremony");
        press("I Do");
        passTime(1100);
        press("OK");
    }

    static bool isRed() {    // the way in
        // Asks the entrance itself for its news, so this works while another page covers it.
        return std::ranges::any_of(
            allEntrances(), [](const Entrance& one) { return one.name() == "Romance" && one.hasNews(); });
    }

    static int weekDay() {
        constexpr int thursday = 4;    // the first day of all
        // Counts Monday as 1 and Sunday as 7. Day 0 gives (0 + 3) % 7 + 1 = 4, a Thursday; day 3
        // gives 7 and day 4 starts again at 1.
        return int((Court::now() / oneDay + thursday - 1) % 7 + 1);
    }

    // The labels are names of push groups, such as p1001 for a palace and place_p1001 for its
    // place.
    static bool hasJoined(const char* label) { return pushMod().joined().contains(label); }
};
}

TEST_F(LovePagesTest, ANoticeIsFilledInPublishedAndChanged) {
    visit("Romance");
    press("My Notice");
    press("Publish");
    // An empty notice must be held back by the client, without a request.
    EXPECT_FALSE(sent(22002));
    for (const auto& [question, choice] : {std::pair("I am", "A lord"), {"I am online", "By day"},
             {"I am looking for", "Anybody"}, {"Who is online", "At any time"}}) {
        press(question, "Fill In");
        press(choice);
    }
    // 30 February does not exist, so the first birthday must not be taken: the question still
    // offers Fill In for the second try.
    for (const auto& [question, typed] :
        {std::pair("My birthday", "1990-2-30"), {"My birthday", "1990-3-21"}, {"My motto", "Well met"}}) {
        press(question, "Fill In");
        type(typed);
        press("OK");
    }
    look("love_notice");
    press("Publish");
    // No step fills in Zodiac or Horoscope, yet both are expected beside the birthday, which is
    // sent with a time of midnight added.
    EXPECT_TRUE(same(
        sent(22002), R"({"Sex": 1, "Birthday": "1990-3-21 00:00:00", "Zodiac": 7, "Horoscope": 1, "OnlineFrequency": 1,
        "PersonalLabelIdList": "[]", "PurPoseSex": 2, "PurPoseOnlineFrequency": 0, "Title": "Well met"})"));
    press("I am looking for", "Change");
    press("A lady");
    press("Save");
    // The key is spelled PurposeSex in this request but PurPoseSex in 22002.
    EXPECT_EQ(sent(22004)["PurposeSex"], 0);

    loveDemandMod().deleteAllLoveLocalData();    // as on another device
    // Leaving the tab and returning builds the notice anew without the local copy, so the answers
    // below have to come from the server.
    press("Meet");
    press("My Notice");
    look("love_notice_elsewhere");
    for (const char* answer : {"I am Change A lord", "I am online Change By day", "I am looking for Change A lady",
             "My motto Change Well met"})
        EXPECT_TRUE(sees(answer)) << answer;
    press("I am looking for", "Change");
    press("Anybody");
    press("Withdraw");
    EXPECT_TRUE(sees("I am looking for Fill In")) << "what was not saved went with it";
    expectCleanVisits("Romance", {"My Notice"});
}

TEST_F(LovePagesTest, ANoticeThatCouldNotBeReadAgainKeepsItsLabels) {
    visit("Romance");
    press("My Notice");
    for (const auto& [question, choice] : {std::pair("I am", "A lord"), {"I am online", "By day"},
             {"I am looking for", "Anybody"}, {"Who is online", "At any time"}}) {
        press(question, "Fill In");
        press(choice);
    }
    press("My motto", "Fill In");
    type("Well met");
    press("OK");
    // The label is put straight into the local data, so the client holds [2] before the notice is
    // published.
    loveDemandMod().setLoveLocalData(Value::list({2}), LoveDemandMod::labels);
    // Request 22005 is refused from here on, so saving has to send the labels the client still
    // holds; an empty list would wipe them.
    disturbRequests([](int action, const Value&) { return action == 22005 ? Fault::refused : Fault::none; }, 0);
    press("Publish");
    press("I am looking for", "Change");
    press("A lady");
    press("Save");
    EXPECT_EQ(sent(22004)["PersonalLabelIdList"], "[2]");
}

TEST_F(LovePagesTest, ASecretFriendIsGreetedAnswersAndAcceptsAProposal) {
    visit("Romance");
    press("Show Only");
    press("A lady");
    press("By day");
    // The two choices are sent as limits: a lady as LimitSex 0, by day as LimitOnlineFrequency 1.
    EXPECT_TRUE(same(sent(22001), R"({"page": 1, "LimitSex": 0, "LimitOnlineFrequency": 1})"));
    EXPECT_FALSE(sees("King Arran"));
    // A search by number goes past the filter: King Arran is found although only ladies were asked
    // for, and Empress Liang disappears.
    type("2002");
    press("Find");
    EXPECT_TRUE(sees("King Arran"));
    EXPECT_FALSE(sees("Empress Liang"));
    press("Show Only");
    press("A lady");
    // She is online by day, so the evening filter must hide her and the next one must bring her
    // back.
    press("In the evening");
    EXPECT_FALSE(sees("Empress Liang"));
    press("Show Only");
    press("A lady");
    press("By day");
    look("love_meet");
    press("Empress Liang", "View");
    look("love_notice_of_another");
    EXPECT_TRUE(sees("Who is online At any time"));
    back();
    press("Empress Liang", "Befriend");
    // Long enough for her to take up the friendship and send an answer.
    passTime(4000);
    press("Secret Friends");
    look("love_friends");
    EXPECT_TRUE(sees("Refuse New Friends"));
    press("Empress Liang", "Whisper");
    EXPECT_TRUE(sees("Greetings! I am Practice"));
    EXPECT_EQ(timesSent(22029), 1) << "her answer was read";
    // After a new login the tab must stay unmarked, since her answer was read before.
    enter();
    visit("Romance");
    EXPECT_FALSE(isTabMarked("Secret Friends"));
    press("Candidates");
    press("Empress Liang", "Propose");
    EXPECT_TRUE(sees("Unanswered"));
    passTime(2600);
    EXPECT_TRUE(sees("Accepted"));

    backToPalace();
    visit("Chat");
    press("Whispers");
    EXPECT_TRUE(sees("Empress Liang"));
    backToPalace();
    visit("Romance");
    // Removing the friend must take her whispers along; as she was the only one, the whole tab is
    // gone from the chat.
    press("Secret Friends");
    press("Empress Liang", "Remove");
    press("OK");
    backToPalace();
    visit("Chat");
    EXPECT_FALSE(sees("Whispers"));
}

TEST_F(LovePagesTest, ACoupleWedsFeastsAndParts) {
    marry();
    press("Couple");
    look("love_couple");
    EXPECT_TRUE(sees("Intimacy 120/300 Medal Twin Swallows"));
    press("Feasts");
    // Taken before the first feast, because a feast called off has to give back its full price
    // both times.
    const Value gold = roleMod().getResource("Golds");
    // Two feasts called off are also what makes the partner ask for a divorce below.
    for (int feast = 1; feast <= 2; feast++) {
        press("Hold");
        press("Withdraw");
        EXPECT_EQ(roleMod().getResource("Golds"), gold);
    }
    passTime(2500);
    press("Couple");
    look("love_divorce_asked");
    EXPECT_TRUE(sees("If you do not answer, your marriage ends."));
    press("Refuse");
    EXPECT_EQ(court().block("CrossCouple")["CoupleRecord"]["CoupleStatus"], loveCfg::COUPLE_STATUS::NORMAL);
    // Asks for the game data again, gives the answer time to arrive and returns the task mark. It
    // is lit before the claim and out after it.
    const auto hearOfTasks = [] {
        updateTaskMod().compulsorySyncGameData(10053);
        passTime(300);
        return redDotMod().getDotFlag("love_task");
    };
    EXPECT_TRUE(hearOfTasks());
    press("Tasks");
    press("Claim");
    EXPECT_TRUE(same(sent(22031), R"({"Index": 1})"));
    EXPECT_FALSE(hearOfTasks());
    press("Feasts");
    press("Friends' Feasts");
    // The three lists use one request. Friends' Feasts adds IsAssociated, a search adds
    // OnlyServiceId, and All Feasts must send the page alone, without leftovers of either.
    EXPECT_EQ(sent(22022)["IsAssociated"], 1);
    type("2002");
    press("Find");
    EXPECT_TRUE(same(sent(22022), R"({"page": 1, "OnlyServiceId": 2002})"));
    EXPECT_FALSE(sees("Regent Mio"));
    type("2003");
    press("Find");
    EXPECT_TRUE(sees("Regent Mio"));
    press("All Feasts");
    EXPECT_TRUE(same(sent(22022), R"({"page": 1})"));
    look("love_feasts");
    press("Hold");
    passTime(4500);
    press("Garden Feast", "Enter");
    press("Invite Guests");
    press("World");
    // Gives the first invitation time to be accepted; the second press on World must then end in a
    // toast and leave the count of 22021 at 1.
    passTime(300);
    press("Invite Guests");
    look("love_invite");
    press("World");
    EXPECT_EQ(lastToast(), "Your invitation stands in this chat.");
    EXPECT_EQ(timesSent(22021), 1) << "each channel is invited once";
    // Finds his own message among those of the world channel by his role id.
    const Value invitation =
        findRecord(chatMod().getChannelMsg(Value::list({CHAT::WORLD})), {{"RoleGuid", roleMod().getRid().text()}});
    EXPECT_EQ(invitation["VipLv"], roleMod().getVipLv()) << "it looks like whatever else he says";
    back();
    press("Peonies", "Give");
    passTime(1100);
    look("love_feast_room");
    // Leaving and entering again reads the room afresh, so the gift and its heat must have been
    // kept by the court.
    back();
    press("Garden Feast", "Enter");
    EXPECT_TRUE(sees("Heat 10") && sees("You gave 1, all guests 1."));
    press("Congratulate");
    press("OK");
    // In this minute the guests add 3 gifts to his 1, which makes 4, and the feast ends.
    passTime(61000);
    look("love_feast_guests");
    EXPECT_TRUE(sees("Lady Sumi") && sees("You gave 1, all guests 4."));
    press("Congratulate");
    EXPECT_EQ(lastToast(), "This feast is over.");
    back();
    press("Collect Gifts");
    press("OK");
    EXPECT_FALSE(sees("Our Feast"));

    press("Couple");
    press("Divorce");
    press("OK");
    passTime(2600);
    EXPECT_TRUE(sees("You have parted by common consent."));
    press("OK");
    EXPECT_TRUE(sees("Meet"));
    expectCleanVisits("Romance", {"Feasts", "Proposals"});

    backToPalace();
    visit("Bag");
    press("Peonies", "Use");
    // The number starts at 1, so three presses make 4. That uses up the peonies, as the bag shows
    // none afterwards.
    for (int more = 1; more <= 3; more++) press("+");
    press("OK");
    EXPECT_TRUE(same(sent(22027), R"({"ItemType": 9047, "ItemId": 1, "ItemNum": 4})")) << "the guests' presents";
    EXPECT_TRUE(sees("20,000"));
    EXPECT_FALSE(sees("Peonies"));
    expectOwnsWhatTheServerSays();
}

TEST_F(LovePagesTest, WhatWaitsForACoupleIsMarkedAtTheNextLogin) {
    // Logs in anew and reads the mark before any Romance page is opened, since opening one could
    // change it. It then leaves the Feasts tab open, and callers press Hold or Collect Gifts right
    // away.
    const auto isMarked = [this](const char* dot) {
        backToPalace();
        enter();
        const bool isLit = redDotMod().getDotFlag(dot);
        visit("Romance");
        press("Feasts");
        return isLit;
    };
    marry();
    EXPECT_TRUE(isMarked("love_feast")) << "they can hold a feast";
    for (int feast = 1; feast <= 2; feast++) {
        press("Hold");
        press("Withdraw");
    }
    passTime(2500);
    EXPECT_TRUE(isMarked("love_info")) << "the partner asks for a divorce";
    press("Couple");
    press("Refuse");
    press("Feasts");
    press("Hold");
    passTime(65000);
    EXPECT_TRUE(isMarked("love_feast")) << "the guests have left gifts";
    press("Collect Gifts");
    press("OK");
    EXPECT_FALSE(isMarked("love_feast"));
}

TEST_F(LovePagesTest, ASecondMarriageHasAFeastOfItsOwnAndIsNotStrainedByTheFirst) {
    // Expects the Wedding button on the page, weds, calls off one feast and sees a second through
    // to its gifts. It ends on the Couple tab, where the first caller goes on to the divorce.
    const auto wed = [this] {
        press("Wedding");
        press("I Do");
        passTime(1100);
        press("OK");
        press("Feasts");
        press("Hold");
        press("Withdraw");
        press("Hold");
        passTime(65000);
        press("Collect Gifts");
        press("OK");
        EXPECT_FALSE(sees("Our Feast"));
        // Two feasts called off would bring the partner's own demand. The first marriage had one
        // and this has one, so the counts must not be added up.
        press("Couple");
        EXPECT_TRUE(sees("Divorce")) << "one feast was called off";
    };
    court().give(Value::parse("[[3, 9001, 1]]"));
    visit("Romance");
    press("Proposals");
    press("King Arran", "Accept");
    wed();
    press("Divorce");
    press("OK");
    passTime(2600);
    press("OK");
    press("Empress Liang", "Befriend");
    press("Candidates");
    press("Empress Liang", "Propose");
    // Her acceptance comes within this wait, and wed() needs it for its first press.
    passTime(2600);
    wed();
    expectOwnsWhatTheServerSays();
}

TEST_F(LovePagesTest, WhoMarriesLivesInThePalaceAndIsRankedWithThePlayer) {
    // Has to stand in the table before the pages are opened. The weekday is the one on the court's
    // clock, so the award is due whatever day the test runs.
    court().tables()["ConfigEnvSet"].push({{"Id", 22090}, {"OnlyServer", 0}, {"EnvKey", "CoupleIntimacyRankTime"},
        {"EnvValue", {{"WeekDay", weekDay()}, {"EndTime", "06:00:00"}}}});
    marry();
    press("Palace");
    press("Enter");
    press("Household");
    look("love_palace_married");
    EXPECT_EQ(timesShown("Owner"), 2);
    EXPECT_FALSE(sees("Send Away"));
    updateTaskMod().compulsorySyncGameData(10053);
    passTime(300);
    EXPECT_TRUE(loveRankMod().getLovePalaceRedPointStatus("Rank_Award")) << "before the ranking was asked for";
    press("Top Couples");
    look("love_couples_ranked");
    EXPECT_TRUE(sees("Practice & King Arran 2 120"));
    press("Claim");
    EXPECT_TRUE(same(sent(22081), R"({"RankType": 1})"));
    press("OK");
    EXPECT_FALSE(sees("Claim"));
    expectOwnsWhatTheServerSays();
}

TEST_F(LovePagesTest, ThePalaceIsBuiltFurnishedAndLeftForAVisit) {
    // This line and the next clear other reasons for a mark, so that isRed() further down depends
    // on the collection alone.
    court().block("CrossCouple").make("RedDotData").set("HasNoHandleApplyRed", false);    // else a proposal waits, too
    court().block("Love")["PalaceRole"].set("SportCountStat", {{"1", 3}});    // no barbecue is left to call him
    goHome();
    press("Household");
    look("love_palace");
    EXPECT_TRUE(hasJoined("p1001") && hasJoined("place_p1001"));
    press("Chat");
    type("Welcome");
    press("Send");
    EXPECT_TRUE(sees("Welcome"));
    back();
    press("Shop");
    look("love_palace_shop");
    EXPECT_TRUE(sees("Tables and Chairs") && sees("Wall Hangings"));
    press("Lacquer Desk", "Buy");
    press("OK");    // how many
    press("OK");
    EXPECT_TRUE(sees("Lacquer Desk (you have 1)"));
    press("Hall");
    press("The Room");
    press("Furnish");
    press("Lacquer Desk");
    press("Save");
    press("Household");
    EXPECT_TRUE(sees("Lacquer Desk"));
    press("Collection");
    EXPECT_TRUE(isRed());
    press("Claim");
    EXPECT_FALSE(isRed());
    press("Music");
    press("Far Horizons", "Listen");
    EXPECT_TRUE(sees("Stop"));
    look("love_music");
    // Listening is a trial that ends within 31 seconds, after which the button offers Listen
    // again.
    passTime(31000);
    EXPECT_TRUE(sees("Listen")) << "the palace's own music is back";
    press("Far Horizons", "Unlock");
    press("Far Horizons", "Play");
    EXPECT_TRUE(same(sent(22093), R"({"MusicId": 2})"));
    press("Top Palaces");
    look("love_palace_ranks");
    press("Pay Respects");
    press("OK");
    press("Pay Respects");
    EXPECT_EQ(lastToast(), "You have paid your respects today.");
    press("Hall of Cranes", "Visit");
    press("Household");
    press("Hall");
    EXPECT_TRUE(sees("Regent Mio"));
    EXPECT_FALSE(sees("Collection"));
    // A visit must change both groups at once, joining the host's and leaving his own, or he would
    // go on hearing his empty palace.
    EXPECT_TRUE(hasJoined("p2003") && hasJoined("place_p2003"));
    EXPECT_FALSE(hasJoined("p1001") || hasJoined("place_p1001"));
    press("Go Home");
    EXPECT_TRUE(sees("Your palace has risen to level 2."));
    press("OK");
    press("Household");
    EXPECT_TRUE(sees("Lacquer Desk"));
    back();
    // Leaving the palace has to give up the groups of his own palace and of the one visited.
    for (const char* label : {"p1001", "place_p1001", "p2003", "place_p2003"}) EXPECT_FALSE(hasJoined(label)) << label;
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Romance", {"Palace", "Enter", "Household", "Top Couples"});
}

TEST_F(LovePagesTest, ThePalaceIsNamedOpenedToGuestsAndLeftForThatOfAFriend) {
    goHome();
    press("Household");
    press("Rename");
    type("Maple Court");
    press("OK");
    press("Practice", "Change Figure");
    look("love_figures");
    press("Pilgrim");
    press("OK");
    back();
    look("love_palace_home");
    EXPECT_TRUE(sees("Maple Court"));
    EXPECT_TRUE(sees("Appears as the Pilgrim"));
    press("Collection");
    look("love_collection");
    press("Moonlit Study", "View");
    look("love_theme");
    EXPECT_TRUE(sees("Found elsewhere 1 Tea Table"));
    back();
    press("Top Couples");
    press("Rank Rewards");
    look("love_rank_awards");
    EXPECT_TRUE(sees("Ranks 2 to 10"));
    back();

    press("Visitors");
    // An empty VisitTime asks for the first page, which is limited to 20 visitors.
    EXPECT_TRUE(same(sent(22054), R"({"VisitTime": "", "PageSize": 20})"));
    press("Who may visit", "Change");
    press("Nobody");
    EXPECT_EQ(sent(22051)["VisitType"], 3);
    look("love_visitors");
    EXPECT_TRUE(sees("Who may visit Nobody"));
    EXPECT_TRUE(sees("King Arran"));
    press("Hall");
    press("Visit Others");
    press("Alliance");
    type("2005");
    press("Find");
    EXPECT_TRUE(sees("Lord Tenzin"));
    press("Friends");
    look("love_hosts");
    press("Regent Mio", "Visit");
    press("Household");
    EXPECT_TRUE(sees("Hall of Cranes") && sees("Regent Mio Owner"));
    // Half a minute as a guest must send at least one sign of presence, 22049, which names the
    // place he holds in the room.
    passTime(31000);
    EXPECT_EQ(sent(22049)["ElementId"], "e1") << "or the host's palace forgets him";
    press("The Room");
    // The award is laid down before the visit is ended, so that the return home finds it and shows
    // it.
    court().block("Love").set("RankAwards", Value::parse("[[203, 0, 50]]"));
    // Names the same place e1 that his sign of presence carried, which is how the client knows
    // that its own visit is over.
    court().push(2209, {{"ElementId", "e1"}});
    passTime(1500);
    EXPECT_EQ(lastToast(), "Your visit has ended. You are back home.");
    look("love_rank_gift");
    press("OK");    // what the palace's rank has brought
    EXPECT_TRUE(sees("Maple Court"));
    press("Household");
    EXPECT_TRUE(sees("Appears as the Pilgrim"));
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Romance", {"Palace", "Enter", "Household", "Visitors"});
}

TEST_F(LovePagesTest, AFigureForThePalaceIsBoughtAndWorn) {
    goHome();
    press("Household");
    press("Practice", "Change Figure");
    press("Court Poet");
    press("US$4.99");
    press("Pay Nothing");
    passTime(4000);
    back();
    press("OK");
    EXPECT_EQ(sent(22052)["CharacterId"], 5);
    back();
    EXPECT_TRUE(sees("Appears as the Court Poet"));
    // The purchase must leave no record in this other block.
    EXPECT_FALSE(court().block("CrossMonopolyRole")["ActivityCashGiftRecords"]);
    expectOwnsWhatTheServerSays();
}

TEST_F(LovePagesTest, OfTwoPalacesUnderWayOnlyTheLastIsJoined) {
    enter();
    // Both requests go out without any time between them, so the first palace's answer comes when
    // he has already asked for another and must not be joined.
    lovePalaceRequestMod().requestEnterOwnPalace();
    lovePalaceRequestMod().requestVisitPalace("p2003");
    passTime(1000);
    EXPECT_TRUE(hasJoined("p2003"));
    EXPECT_FALSE(hasJoined("p1001"));
}
