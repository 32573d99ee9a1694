#include "configs/CfgManager.h"
#include "enum/LEARDERBOARD_TYPE.h"
#include "scene/Scene.h"
#include "scene/leaderBoard/RankingPage.h"
#include "ui/widgets/FullScreen.h"
#include "ui/widgets/NewTabPanel.h"

namespace {
struct Board {
    Value kind;
    int action;
};
const Board boards[]{{LEARDERBOARD_TYPE::COMPREHENSIVE, 11601}, {LEARDERBOARD_TYPE::DUNGEON, 11310},
    {LEARDERBOARD_TYPE::DRILLGROUND, 11601}, {"Comprehensive", 11603}};

// The server's standing rankings and that of all servers, a tab for each.
class LeaderBoardScene : public Scene {
public:
    LeaderBoardScene();

private:
    void show(const Board& board);

    GroupPtr page;
};
const SceneName<LeaderBoardScene> name("scene.leaderBoard.leaderBoardScene");

LeaderBoardScene::LeaderBoardScene() {
    const Value texts = cfgManager().contents("LEADERBOARD");
    addPage(texts["TITLE"].text());
    page = group()->add<Group>();

    TabStrip strip{.tabCfg = {}, .startX = 136, .startY = 127};
    for (const Board& board : boards) strip.tabCfg.push_back({texts["BOARDS"][board.kind].text()});
    auto tabs = group()->add<TabPanel>(strip);
    tabs->onShown = [this](int number) { show(boards[number - 1]); };
    tabs->showTabContent(1);
}

// Made anew each time, so that a board that did not come is asked for again.
void LeaderBoardScene::show(const Board& board) {
    page->clear();
    openView<RankingPage>(*page, board.action, board.kind);
}
}
