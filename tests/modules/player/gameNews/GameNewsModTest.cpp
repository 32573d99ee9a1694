/*
 * Plays the server to the gazette module and feeds replies straight to newsStory(). A test logs
 * in, calls the module, answers the request that went out, then compares stored pages, events and
 * toasts. answer() hands back the request it replied to, so a single line can supply a reply and
 * check what was asked. Message 17802 fetches a page, 17801 asks about the entrance and 17804
 * sends a choice. Requests are answered oldest first, so one left unanswered would take the reply
 * meant for the next.
 */
#include "modules/player/gameNews/GameNewsMod.h"
#include "ClientTest.h"
#include "modules/player/gameNews/newsStory.h"
#include "modules/player/item/ItemMod.h"

namespace {
class GameNewsModTest : public ClientTest {
protected:
    using Texts = std::vector<std::string>;

    // Three pages, of which the first is loaded.
    void openGazette() {
        login();
        gameNewsMod().openNewsDialog();
        // The news arrives with OrderNum 2 ahead of OrderNum 1, so a test can tell that the module
        // sorts it. The request must also carry the current game time.
        EXPECT_TRUE(same(answer(17802, Value::parse(R"({"Stat":0,"ServerStatus":1,"Count":3,
            "OfficialGazetteDict":{"OfficialGazetteId":5,"OnTime":1},"HeadlineNewsDict":{"NewsId":1},
            "OtherNewSList":[{"NewsId":3,"OrderNum":2},{"NewsId":2,"OrderNum":1}]})"))["CurTime"],
            R"("2026-05-01 12:00:00")"));
    }
};
}

TEST_F(GameNewsModTest, ItOpensWithARoleLevel) {
    setTable("ConfigEnvSet", R"({"OfficialGazetteLvLimit":2})");
    setTable("TcRoleUpgrade", R"([{"Name":"Page"},{"Name":"Squire"}])");
    login({{"TbRole", {{"RoleLv", 1}}}});
    // At level 1 the limit of 2 is not met, and the toast takes its name from the second row of
    // TcRoleUpgrade, since tables count from 1.
    gameNewsMod().openNewsDialog();
    EXPECT_EQ(toasts(), Texts{"The Gazette opens at Squire."});
    login({{"TbRole", {{"RoleLv", 2}}}});
    gameNewsMod().openNewsDialog();
    // This reply needs a pending 17802, which shows that level 2, exactly the limit, is enough.
    answer(17802, {{"Stat", 0}, {"ServerStatus", 1}, {"Count", 1}});
}

TEST_F(GameNewsModTest, PagesAreTurnedWithinTheIssuesThatExist) {
    openGazette();
    // Index 1 is the first entry: NewsId 2 has OrderNum 1 and so moves ahead of NewsId 3, which
    // came first in the reply.
    EXPECT_EQ(gameNewsMod().getSinglePageData(0)["OtherNewSList"][1]["NewsId"], 2);
    EXPECT_TRUE(gameNewsMod().checkPageContentUnexpired(0));
    Heard heard{"game_news_turning_page"};
    // turnPage() takes a step, not a page number. From page 0 these would lead to -1 and 3,
    // outside 0 to 2, so neither sends a request; otherwise the first answer in the loop would not
    // show Page 1.
    gameNewsMod().turnPage(-1);
    gameNewsMod().turnPage(3);
    EXPECT_TRUE(heard.take().empty());
    for (int page : {1, 2}) {
        gameNewsMod().turnPage(1);
        EXPECT_EQ(answer(17802, {{"Stat", 0}, {"ServerStatus", 1}, {"Count", 3}})["Page"], page);
    }
    EXPECT_EQ(heard.take().size(), 2u);
    const auto position = gameNewsMod().getScenePage();
    EXPECT_EQ(position.curPage, 2);
    EXPECT_EQ(position.lastPage, 1);
    EXPECT_EQ(position.secondLastPage, 0);
}

TEST_F(GameNewsModTest, AClosedGazetteSaysSoOnce) {
    openGazette();
    Heard heard{"game_news_all_close", "game_news_turning_page"};
    // ServerStatus 0 closes the gazette whether Stat reports success or failure. The closing toast
    // takes the place of Info, so "Refused" is not shown in either round.
    for (int stat : {0, 1}) {
        gameNewsMod().turnPage(1);
        answer(17802, {{"Stat", stat}, {"ServerStatus", 0}, {"Info", "Refused"}});
    }
    EXPECT_EQ(heard.take(), (Texts{"game_news_all_close", "game_news_turning_page", "game_news_all_close"}));
    EXPECT_EQ(toasts(), (Texts{"The Gazette is closed for now.", "The Gazette is closed for now."}));
}

TEST_F(GameNewsModTest, TheEntranceIsAskedForQuietly) {
    login();
    Heard heard{"game_news_entrance_show", "game_news_entrance_hide", "game_news_entrance_red_show",
        "game_news_entrance_red_false"};
    int failed = 0;
    for (const char* reply : {R"({"Stat":0,"ServerStatus":1,"IsShowRedDot":1})", R"({"Stat":3,"ServerStatus":0})"}) {
        // The success callback may be empty. The failure callback runs for Stat 3 alone, which
        // also hides the entrance without a toast.
        gameNewsMod().checkGameNewsEntrance({}, [&] { failed++; });
        answer(17801, Value::parse(reply));
    }
    EXPECT_EQ(
        heard.take(), (Texts{"game_news_entrance_show", "game_news_entrance_red_show", "game_news_entrance_hide"}));
    EXPECT_EQ(failed, 1);
    EXPECT_TRUE(toasts().empty());
}

TEST_F(GameNewsModTest, AChoicePaysAndMarksTheNewsRead) {
    openGazette();
    Value told;
    const auto choose = [&](int newsId, const char* reply) {
        // Cleared before each choice, so that an answer kept from the previous one cannot pass for
        // a new callback.
        told = {};
        gameNewsMod().selectNewsPoltBranch(5, newsId, 2, [&](Value answered) { told = answered; });
        EXPECT_EQ(answer(17804, Value::parse(reply))["Choose"], 2);
        EXPECT_TRUE(told);
    };
    choose(2, R"({"Stat":0,"IsNeedMark":0,"AwardList":[[3,1,5]]})");
    EXPECT_EQ(itemMod().getItemNum(3, 1), 5);
    EXPECT_FALSE(gameNewsMod().checkNewsContentRead(5, 2));
    // A refusal still reaches the callback and still marks the news when IsNeedMark is 1, but its
    // AwardList is not paid: the count stays at 5 instead of rising to 10.
    choose(2, R"({"Stat":1,"IsNeedMark":1,"Info":"Too late","AwardList":[[3,1,5]]})");
    EXPECT_EQ(itemMod().getItemNum(3, 1), 5);
    EXPECT_TRUE(gameNewsMod().checkNewsContentRead(5, 2));
    // The read mark belongs to the pair of gazette and news, so news 2 of gazette 6 stays unread.
    EXPECT_FALSE(gameNewsMod().checkNewsContentRead(6, 2));
    EXPECT_EQ(toasts(), Texts{"Too late"});
}

TEST_F(GameNewsModTest, AStoryMayEndWithAChoice) {
    login();
    setTable("TcCrossOfficialGazettePhoto", R"([{"Id":8,"Path":"hall.jpg"}])");
    const Value reply = Value::parse(R"({"ButtonOne":"Go","ButtonTwo":"Stay",
        "MainStoryList":[{"RoleType":2,"CfgId":4,"NickName":"Lan","Text":"a","BackgroundId":7},{"Text":"b","BackgroundId":7}],
        "SideStoryOneList":[{"RoleType":3,"Text":"c","BackgroundId":8},{"Text":"d","BackgroundId":8}],
        "SideStoryTwoList":[{"Text":"e"}]})");
    // Two main pages are followed by as many pages as the longer branch has: 2 + max(2, 1) = 4.
    // The first page of the branches, page 3, also holds the choice.
    const Value story = newsStory(reply, false);
    EXPECT_TRUE(same(story[1], R"({"role":[{"id":4,"type":"concubine","sex":1,"nameStr":"Lan","direction":1}],
        "content":{"strs":["a"],"colors":[12]}})"));
    EXPECT_TRUE(same(story[2]["role"], "[]"));
    EXPECT_EQ(story[3]["bg"], "hall.jpg");
    // Page 4 names background 8 again, as page 3 did, and gets no bg of its own. Background 7 has
    // no row in the photo table, so page 1 has none either.
    EXPECT_FALSE(story[4]["bg"]);
    EXPECT_EQ(story.size(), 4);

    for (bool isSwapped : {false, true}) {
        const Value choice = newsStory(reply, isSwapped)[3], ending = newsStory(reply, isSwapped)[4]["content"];
        // Swapping changes the place of an option, not its meaning: "Go" moves from place 1 to 2
        // but keeps netActionId 1 and its own text "c".
        const int one = isSwapped ? 2 : 1, two = isSwapped ? 1 : 2;
        EXPECT_EQ(choice["selection"][one]["netActionId"], 1);
        EXPECT_EQ(choice["selection"][one]["text"], "Go");
        EXPECT_EQ(choice["content"][one]["strs"][1], "c");
        EXPECT_EQ(choice["selection"][two]["netActionId"], 2);
        EXPECT_EQ(choice["content"][two]["strs"][1], "e");
        EXPECT_EQ(ending[two]["strs"][1], "") << "the other branch is shorter";
    }
    // Value shares its contents, so a const one can still be changed here. With one branch empty
    // there is no choice, and the two main pages are left.
    reply.set("SideStoryOneList", Value::table());
    EXPECT_EQ(newsStory(reply, false).size(), 2);
}

TEST_F(GameNewsModTest, APageThatComesAfterTheVisitDoesNotTurnThatOfTheNext) {
    openGazette();
    Heard heard{"game_news_turning_page"};
    gameNewsMod().turnPage(1);
    gameNewsMod().clean();
    gameNewsMod().openNewsDialog();
    // The oldest request is the one for page 1 from before clean(), so this answer belongs to the
    // visit that has ended and must not be stored.
    EXPECT_EQ(answer(17802, {{"Stat", 0}, {"ServerStatus", 1}, {"Count", 3}})["Page"], 1);
    EXPECT_FALSE(gameNewsMod().getSinglePageData(1));
    // This one answers the new visit's request. Count 2 makes 1 the last page, as pages count from
    // 0.
    answer(17802, {{"Stat", 0}, {"ServerStatus", 1}, {"Count", 2}});
    EXPECT_EQ(gameNewsMod().getCurPage(), 0);
    EXPECT_EQ(gameNewsMod().getMaxPage(), 1);
    EXPECT_TRUE(heard.take().empty());
}
