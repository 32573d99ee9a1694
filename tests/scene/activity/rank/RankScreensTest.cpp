/*
 * Checks the rules of the ranking posters, the award box and the screen of a single minister or
 * consort, with server replies written by the tests. They log in with enterWith, add a ranking to
 * the activity module with listed and then open a dialog directly, in this order. Taps lead to
 * requests: 11805 for the detail of a ranking, and 11006, 11008 or 13102 for the use of items. A
 * test answers these itself and reads from the returned fields what the dialog had asked for.
 */
#include "PracticeTest.h"
#include "configs/CfgManager.h"
#include "engine/display/Stage.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "scene/SceneManager.h"
#include "scene/activity/rank/RankBoxDialog.h"
#include "scene/activity/rank/RankPosterDialog.h"
#include "scene/activity/rank/RankSpecificDialog.h"
#include "scene/activity/rank/rankTouches.h"
#include "ui/widgets/StackPopup.h"

using namespace rankTouches;

namespace {
// Takes the first text that matches exactly. A missing text is recorded as a failure and gives
// empty bounds, since a function that returns a value cannot use a fatal assertion; the test goes
// on.
Bounds boundsOf(const std::string& text) {
    for (const auto& shown : textsIn(*stage().whole()))
        if (shown->text() == text) return shown->contentBounds();
    ADD_FAILURE() << "not shown: " << text;
    return {};
}

// With a server that the test speaks for. It is noon, and the player has minister 1.
class RankScreensTest : public ClientTest {
protected:
    void enterWith(const char* items = "[]") {
        login({{"TbRole", {{"NickName", "Ann"}}}, {"TbItem", Value::parse(items)},
            {"TbMinister", Value::parse(R"([{"Id":1,"Lv":1,"Rank":1,"Status":0}])")}});
    }
    static Value listed(const char* fields) {
        // The id follows from the length of the list, so the first ranking gets 1 and the next 2.
        // The given fields are merged over these defaults.
        const Value ranking{{"ActivityId", activityMod().getRankActivityList().size() + 1}, {"ActivityType", 1},
            {"StartTime", "2026-05-01 00:00:00"}, {"EndTime", "2026-05-01 13:00:00"},
            {"AwardEndTime", "2026-05-02 13:00:00"}, {"Rank", 5}, {"AchieveStatus", 0}};
        ranking.merge(Value::parse(fields));
        activityMod().getRankActivityList().push(ranking);
        // This is the record that the module holds, not a copy: a later change to it reaches the
        // dialogs. Tests that need an independent record call copy().
        return ranking;
    }
    void openMinister(const char* items) {
        enterWith(items);
        RankSpecificDialog::open(listed(R"({"ActivityType":100,"SpecificId":1})"));
    }
};
}

TEST_F(RankScreensTest, ALongWordForRankKeepsAwayFromTheNames) {
    constexpr float leastGap = 8;
    // Changed before the dialog opens, because the heading is laid out from this text.
    cfgManager().contents("ACTIVITY")["RANK_SPECIFIC_INFO"].set(1, "Posição");
    openMinister("[]");
    EXPECT_GT(boundsOf("Name").xMin, boundsOf("Posição").xMax + leastGap);
}

TEST_F(RankScreensTest, EntryAndPosterTellHowThePlayerStands) {
    enterWith();
    // With no ranking listed there is nothing to open, and the result is empty.
    EXPECT_FALSE(RankPosterDialog::open());
    struct Case {
        const char *ranking, *entry, *poster;
    };
    for (const auto& [ranking, entry, poster] :
        {Case{R"({"Rank":999})", "Rank 999", "999"}, {R"({"Rank":1000})", "Rank 999+", "999+"},
            {R"({"ActivityType":100,"SpecificId":2})", "Not owned", "You don't have this minister yet."},
            {R"({"ActivityType":19,"TheFirst":[{"NickName":"Lotus","LeaderName":"Bo"}]})", "Rank 5", "Bo"}}) {
        // Leaves each case with a single ranking, so that the texts counted below can come from no
        // other.
        activityMod().clean();
        listed(ranking);
        const auto posters = RankPosterDialog::open(7);
        // One text in the entry and one on the poster. 999 is still written in full, while 1000
        // becomes "999+". For type 19 the poster names the LeaderName, "Bo", and not the NickName.
        EXPECT_EQ(timesShown(entry) + timesShown(poster), 2) << ranking;
        posters->close();
    }
}

TEST_F(RankScreensTest, FromItsEndSecondOnARankingIsOverAndItsPrizeWaits) {
    enterWith();
    listed(R"({"EndTime":"2026-05-01 12:00:00"})");
    // A copy, so that the status set below reaches the dialog through the reply and not through
    // the listed record.
    const Value second = listed(R"({"ActivityType":2,"EndTime":"2026-05-01 12:00:02"})").copy();
    RankPosterDialog::open(1, 2);
    passTime(1050);
    EXPECT_EQ(timesShown("Event Over"), 1) << "the first entry";
    // It is 12:00:02 now, the end second of the second ranking, and it already counts as over. An
    // activity in the time-limited list still runs during that second.
    passTime(1000);
    EXPECT_EQ(timesShown("Event Over"), 3) << "both entries, and the poster";
    second.set("AchieveStatus", 1);
    answer(11805, {{"Stat", 0}, {"Data", second}});
    // The status 1 from the reply must turn one button into "Claim", with no "Go" left beside it.
    EXPECT_EQ(timesShown("Claim") - timesShown("Go"), 1);
    tapEntry(1);
    EXPECT_EQ(timesShown("Ends in: "), 0);
}

TEST_F(RankScreensTest, OnlyThePointAtWhichATouchEndsCounts) {
    enterWith();
    listed("{}");
    struct Case {
        Point end;
        bool staysOpen, fetches;
    };
    // All drags begin on the poster. The end points lie close to its edges: y = 111 and x = 1068
    // are outside and close the dialog, {1067, 112} is inside and opens the ranking. The point
    // {211, 50} does neither.
    for (const auto& [end, staysOpen, fetches] : {Case{{211, 50}, true, false}, {{500, 111}, false, false},
             {{1068, 300}, false, false}, {{1067, 112}, true, true}}) {
        const auto posters = RankPosterDialog::open();
        drag({300, 220}, end);
        EXPECT_EQ(posters->isOpen(), staysOpen) << end.x;
        EXPECT_EQ(isAsked(11805), fetches) << end.x;
        posters->close();
        passTime(300);    // the next touch is no second half
    }
}

TEST_F(RankScreensTest, TheWholePosterLeadsIntoItsRanking) {
    enterWith();
    listed("{}");
    RankPosterDialog::open();
    for (const Point at : {Point{720, 525}, {930, 485}, {930, 600}}) {
        tapAndWait(at.x, at.y);
        ASSERT_TRUE(isAsked(11805)) << at.x << ", " << at.y;
        // The answer ends the request, so the next point can be tapped on the same poster.
        answer(11805);
    }
}

TEST_F(RankScreensTest, AHeadStandsWhereItsRowOfTheTablePutsItElseAsAllOthers) {
    enterWith();
    // Gives head 7 a row of its own that moves it by 300 to the left; heads 1 and 2 are drawn
    // alike at the point that is compared.
    cfgManager()["rankPosterEnvset"]["ROLE_HEAD"].set(7, Value::parse(R"([{"x":-300,"y":0,"scale":1}])"));
    const Value ranking = listed(R"({"TheFirst":[{"NickName":"Bo","HeadId":1}]})");
    const auto shownWith = [&](int headId) {
        ranking["TheFirst"][1].set("HeadId", headId);
        const auto posters = RankPosterDialog::open();
        const auto pixel = picture().at(339, 226);
        posters->close();
        return pixel;
    };
    EXPECT_EQ(shownWith(1), shownWith(2));
    EXPECT_NE(shownWith(1), shownWith(7));
}

TEST_F(RankScreensTest, APosterAsksOnceAndALateReplyOpensNothing) {
    enterWith();
    const Value ranking = listed(R"({"ActivityType":100,"SpecificId":1})");
    RankPosterDialog::open();
    tapPoster();
    tapPoster();
    stackPopup().closeTopPopup();
    // One answer is enough to leave no request open, so the second tap sent none. The poster is
    // closed by now, and the reply must not bring up the ranking.
    answer(11805, {{"Stat", 0}, {"Data", ranking.copy()}});
    EXPECT_FALSE(isAsked(11805));
    EXPECT_EQ(shownTexts(), std::vector<std::string>());
}

TEST_F(RankScreensTest, WithoutTheConsortThePosterLeadsToTheAwards) {
    enterWith();
    const Value ranking = listed(R"({"ActivityType":101,"SpecificId":1})");
    RankPosterDialog::open();
    tapPoster();
    answer(11805, {{"Stat", 0}, {"Data", ranking.copy()}});
    EXPECT_EQ(toasts().back(), "You don't have this consort yet.");
    passTime(200);
    EXPECT_EQ(timesShown("Leaderboard"), 1);
    // Logging out has to remove the posters beneath the awards as well.
    logout();
    EXPECT_FALSE(showsPosters());
}

TEST_F(RankScreensTest, TheRankBoxIgnoresTheBackKeyAndLeadsToWhereItCameFrom) {
    enterWith();
    const Value ranking = listed(R"({"ActivityType":100,"SpecificId":1})");
    RankBoxDialog::open(ranking, RankBoxDialog::specificRanking);
    // Has no effect on the box: the ranking screen with "Get Items" appears only after the box is
    // closed by its own touch.
    stackPopup().closeTopPopup();
    passTime(200);
    EXPECT_EQ(timesShown("Get Items"), 0);
    closeAwardBox();
    EXPECT_EQ(timesShown("Get Items"), 1);
    stackPopup().closeTopPopup();
    passTime(10);
    // Going back from the ranking screen leads to the posters, although this test never opened
    // them.
    EXPECT_TRUE(showsPosters());
}

TEST_F(RankScreensTest, UsedUpItemsGiveWayToTheNextAndAtLastToTheWayToGetMore) {
    openMinister(R"([{"ItemType":3,"ItemId":33,"Count":10},{"ItemType":5,"ItemId":1,"Count":1}])");
    tapText("Use 10 at once");
    tapFigure();
    // The second tap falls into the wait for the first reply and must not send another use; the
    // isAsked check after the reply shows that.
    tapFigure();
    EXPECT_EQ(agree(11008, R"({"RemainCount":0})")["UseNum"], 10);
    EXPECT_FALSE(isAsked(11008));
    // With item 33 used up the book takes its place. There is just one of it, so neither the use
    // of ten nor a choice of number is offered.
    EXPECT_EQ(timesShown("Use 10 at once") + timesShown("Amount: "), 0);

    tapFigure();
    EXPECT_EQ(agree(11006, R"({"RemainItemCount":0})")["Num"], 1);
    EXPECT_EQ(timesShown("Get Items"), 1);
    // With no items left a tap on the figure sends nothing.
    tapFigure();
    EXPECT_FALSE(isAsked(11006));
}

TEST_F(RankScreensTest, TheConsortIsGivenTheItemsThatTheServerCallsGifts) {
    enterWith(R"([{"ItemType":2,"ItemId":4,"Count":3}])");
    RankSpecificDialog::open(listed(R"({"ActivityType":101,"SpecificId":1})"));
    tapFigure();
    ASSERT_TRUE(isAsked(13102));
    EXPECT_EQ(answer(13102)["ItemId"], 4);
}

TEST_F(RankScreensTest, TheChosenNumberOfBooksNeverExceedsWhatIsLeft) {
    openMinister(R"([{"ItemType":5,"ItemId":1,"Count":5}])");
    // This touch chooses four of the five books, as the request shows. After the reply one is
    // left, so the next use is cut from 4 to 1.
    tapAt(668, 588);
    tapFigure();
    EXPECT_EQ(agree(11006, R"({"RemainItemCount":1})")["Num"], 4);
    tapFigure();
    EXPECT_EQ(answer(11006)["Num"], 1);
}

TEST_F(RankScreensTest, HoweverAUseFailsTheFigureCanBeTappedAgain) {
    openMinister(R"([{"ItemType":3,"ItemId":33,"Count":9}])");
    // Nine items are one too few for the use of ten.
    EXPECT_EQ(timesShown("Use 10 at once"), 0);
    // Refused on the client: a minister with Status 1 gets a message, and no request is sent.
    ministerMod().getMinisterInfo(1).set("Status", 1);
    tapFigure();
    EXPECT_EQ(toasts().back(), "This minister is in a fight. Please wait until it is over.");
    EXPECT_FALSE(isAsked(11008));
    ministerMod().getMinisterInfo(1).set("Status", 0);

    // An empty reply and a refusal both have to release the figure, or the tap of the next round
    // would send nothing to answer.
    for (const Value& reply : {Value(), Value{{"Stat", 1}, {"Info", "Busy"}}}) {
        tapFigure();
        answer(11008, reply);
    }
    tapFigure();
    // This reply puts something on top of the screen, which is closed before the figure is tapped
    // again. The screen itself must survive and accept the tap.
    answer(11008, {{"Stat", 2}, {"Info", "Over"}, {"ActivityClass", 1}, {"ActivityType", 100}});
    stackPopup().closeTopPopup();
    passTime(10);
    tapFigure();
    EXPECT_TRUE(isAsked(11008));
}

TEST_F(RankScreensTest, TheEndOfTheRankingTakesThePlayerFromTheMinisterToTheAwards) {
    enterWith(R"([{"ItemType":3,"ItemId":33,"Count":9}])");
    const Value ranking = listed(R"({"ActivityType":100,"SpecificId":1,"EndTime":"2026-05-01 12:00:01"})");
    RankSpecificDialog::open(ranking);
    // The end comes while the screen is open, so it gives way to the awards by itself.
    passTime(1050);
    EXPECT_EQ(timesShown("Academy"), 0);
    EXPECT_EQ(timesShown("Leaderboard"), 1);
    stackPopup().closeTopPopup();

    // Opened after the end, the same ranking stays on its screen, says that it is over and takes
    // no items. Only an end that is reached while the screen is open leads to the awards.
    RankSpecificDialog::open(ranking);
    passTime(2000);
    tapFigure();
    EXPECT_EQ(timesShown("Event Over"), 1);
    EXPECT_FALSE(isAsked(11008));
    tapText("Academy");
    passTime(10);
    EXPECT_TRUE(sceneManager().find("scene.imperialAcademy.academyOverlay"));
    EXPECT_FALSE(showsPosters());
}

TEST_F(RankScreensTest, ALongNameLosesItsEndAndStaysReadable) {
    openMinister("[]");
    agree(11804, R"({"RankList":[{"NickName":"Keeper of the Western Gate","Score":9600}],"Rank":2,"Score":1})");
    const auto texts = textsIn(*stage().whole());
    const auto name = std::ranges::find_if(texts, [](const auto& text) { return text->text().starts_with("Keeper"); });
    ASSERT_NE(name, texts.end());
    // The name is cut and not shrunk: it ends in an ellipsis, keeps a height of at least 16 and
    // stops to the left of the score.
    EXPECT_TRUE((*name)->text().ends_with("…"));
    EXPECT_GE((*name)->contentBounds().height(), 16);
    EXPECT_LT((*name)->contentBounds().xMax, boundsOf("9600").xMin);
}

TEST_F(RankScreensTest, ManyRelatedMinistersScrollWithinTheCardAboveTheItem) {
    enterWith(R"([{"ItemType":2,"ItemId":4,"Count":3}])");
    // All fourteen share PowerClass 3 with the consort, which relates them to her and makes the
    // list too long for the card. The tables have to be set before the dialog opens.
    const Value ministers = Value::table();
    for (int id = 1; id <= 14; ++id)
        ministers.push({{"Id", id}, {"PowerClass", 3}, {"Name", "M" + std::to_string(id)}});
    setTable("TcMinister", ministers.json().c_str());
    setTable("TcConcubine", R"([{"Id":1,"CfgId":1,"PowerClass":3}])");
    RankSpecificDialog::open(listed(R"({"ActivityType":101,"SpecificId":1})"));
    for (int pull = 0; pull < 2; ++pull) drag({980, 420}, {980, 210});
    passTime(1500);
    // y grows downwards, so the last name has to end above 470 once the list has been scrolled and
    // has come to rest.
    EXPECT_LT(boundsOf("M14").yMax, 470);
}

TEST_F(RankScreensTest, ALanguageMovesTheLinesByItsOwnMetrics) {
    const auto indentOfScore = [this](const std::string& language) {
        // Set before the dialog is built, as the indents are applied during its layout. The score
        // of 777 serves as a mark that can be found in both languages: in Turkish it starts 30
        // further to the right than in English.
        setLanguage(language);
        openMinister("[]");
        agree(11804, R"({"RankList":[],"Rank":2,"Score":777})");
        return boundsOf("777").xMin;
    };
    const float usual = indentOfScore("en");
    EXPECT_FLOAT_EQ(indentOfScore("tr-tr"), usual + 30);
}
