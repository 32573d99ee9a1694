/*
 * Shows the standing rankings in a full-screen scene, with one tab per board. Each RankingBoard
 * describes how a ranking is asked for, by an action number or an ask function, and where needed
 * how its leader is worshipped. The scene picks a description by tab number and opens a fresh
 * RankingPage from it, and a timer shows the current tab again when the day changes.
 */
#include "configs/CfgManager.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/player/leaderBoard/LeaderBoardMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "scene/Scene.h"
#include "scene/leaderBoard/RankingPage.h"
#include "scene/page/view/TabPictures.h"
#include "scene/page/words.h"
#include "tools/time.h"
#include "ui/widgets/FullScreen.h"
#include "ui/widgets/NewTabPanel.h"

#include <climits>

namespace {
constexpr int places = 100;    // that are asked for

// Whether worship is open is read from the module's red flag, not from the ranking data as on the
// other boards.
RankingBoard ofServer(LEARDERBOARD_TYPE::Type kind, int action, LeaderBoardMod::Worship worship) {
    const auto worshipFirst = [=](const Value&, const Reply& done) {
        leaderBoardMod().worshipaLeaderBoard(kind, 0, [=, day = dataMod().getNowTime()](const Value& reply) {
            // The day is noted when the request is sent. If the reply comes after midnight, the
            // flag already belongs to the new day and must stay, or that day's worship would be
            // lost.
            if (isToday(day)) leaderBoardMod().setLeaderRed(worship, 0);
            done(reply);
        });
    };
    return {.kind = kind,
        .action = action,
        .canWorship = [=](const Value&) { return leaderBoardMod().getLeaderRed(worship).integer() != 0; },
        .worship = worshipFirst};
}

// An empty ranking has nobody to worship. A reply without a Worshipable field counts as 1, so
// worship is open unless the server says 0.
bool isWorshipable(const Value& data) { return data["RankList"].size() > 0 && data["Worshipable"].integer(1) != 0; }

RankingBoard ofAllServers() {
    constexpr const char* kind = "Comprehensive";
    return {.kind = kind,
        .action = 11603,
        .canWorship = isWorshipable,
        .worship = [](const Value& data, const Reply& done) {
            leaderBoardMod().worshipaLeaderBoard(kind, 1, [=](const Value& reply) {
                data.set("Worshipable", 0);    // the board is shown from it again for a while
                done(reply);
            });
        }};
}

RankingBoard ofArtifacts() {
    const auto ask = [](const Reply& done) {
        leaderBoardMod().askArtifactLeaderData(loginMod().getData("sid"), 1, places, done);
    };
    const auto worship = [](const Value&, const Reply& done) { leaderBoardMod().worshipArtifactLeader(done); };
    return {.kind = "Artifacts", .ask = ask, .canWorship = isWorshipable, .worship = worship};
}

RankingBoard ofTrade() {
    // The score of this board is a stronghold number that is shown as its city info; 0 means none
    // and becomes a dash.
    const auto scoreText = [](const Value& stronghold) {
        return stronghold == 0 ? "–" : leaderBoardMod().getCityInfo(stronghold.within(1, INT_MAX));
    };
    return {.kind = "Trade",
        .ask =
            [](const Reply& done) { leaderBoardMod().askTradeLeaderData(loginMod().getData("sid"), 1, places, done); },
        .canWorship = isWorshipable,
        .worship = [](const Value&, const Reply& done) { leaderBoardMod().worshipTradeLeader(done); },
        .scoreText = scoreText};
}

// The ruler who leads it is worshipped on his own server.
RankingBoard ofSeason(const Value& season) {
    const auto worship = [season](const Value& data, const Reply& done) {
        // Lists count from 1, so this is the leader. canWorship requires a non-empty list, which
        // is why the entry can be read without a further check.
        leaderBoardMod().worshipSeasonLeaderBoard(season, data["RankList"][1]["ServerId"], done);
    };
    return {.kind = "Season",
        .ask = [season](const Reply& done) { leaderBoardMod().askSeasonLeaderData(season, done); },
        .canWorship = isWorshipable,
        .worship = worship};
}

// The order here is the order of the tabs. The drill ground board has no worship, and the season
// board is added last and only while a current season is known.
std::vector<RankingBoard> allBoards() {
    std::vector<RankingBoard> boards{ofServer(LEARDERBOARD_TYPE::COMPREHENSIVE, 11601, LeaderBoardMod::comprehensive),
        ofServer(LEARDERBOARD_TYPE::DUNGEON, 11310, LeaderBoardMod::dungeon),
        {.kind = LEARDERBOARD_TYPE::DRILLGROUND, .action = 11601}, ofAllServers(), ofArtifacts(), ofTrade()};
    if (const Value season = seasonMod().getLoginData()["CurSeason"]) boards.push_back(ofSeason(season));
    return boards;
}

// The server's standing rankings and those across servers, a tab for each.
class LeaderBoardScene : public Scene {
public:
    LeaderBoardScene();

private:
    void show(const RankingBoard& board);

    const std::vector<RankingBoard> boards = allBoards();
    GroupPtr page;
    std::int64_t shownAt = 0;
};
const SceneName<LeaderBoardScene> name("scene.leaderBoard.leaderBoardScene");

LeaderBoardScene::LeaderBoardScene() {
    const Value texts = cfgManager().contents("LEADERBOARD");
    addPage(texts["TITLE"].text());
    page = group()->add<Group>();

    TabStrip strip{.tabCfg = {}, .startX = 136, .startY = 116, .increaseY = 66};
    // Tabs are made in the order of boards, so tab 1 shows boards[0]. A board without a title of
    // its own takes the season's entrance text.
    for (const RankingBoard& board : boards)
        strip.tabCfg.push_back(
            {.decTxt = texts["BOARDS"][board.kind].text(page::words("ENTRANCES", "SEASON")), .height = 62});
    auto tabs = group()->add<TabPanel>(page::TabPictures::on(strip));
    // The handler must be set before the first tab is shown, or the scene would open with an empty
    // page.
    tabs->onShown = [this](int number) { show(boards.at(std::size_t(number - 1))); };
    tabs->showTabContent(1);

    // Whoever leads can be worshipped again with each day.
    const auto followDays = [this, tabs = tabs.get()] {
        if (!isToday(shownAt)) tabs->onShown(tabs->shownTab());
    };
    group()->performWithDelay(1000, followDays, 0);
}

// Made anew each time, so that a board that did not come is asked for again.
void LeaderBoardScene::show(const RankingBoard& board) {
    page->clear();
    // Stamped when the ranking is asked for, not when it arrives, so a load that runs past
    // midnight still counts as yesterday's and is repeated.
    shownAt = dataMod().getNowTime();
    openView<RankingPage>(*page, board);
}
}
