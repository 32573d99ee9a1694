#pragma once
// The best servers and players of the current cross-server ranking, as its brief leaderboard held them at the opening.
#include "modules/activities/crossRank/CrossRankMod.h"
#include "scene/activity/cross/CrossRankScreen.h"

class CrossActivityMainDialog : public CrossRankScreen {
public:
    CrossActivityMainDialog();

private:
    void addBoard();
    GroupPtr addPage(Group& board, CrossRankMod::Ranking ranking);
    void addFirstPlace(const Value& first);
    void addButtons();
    void showFullList(CrossRankMod::Ranking ranking);
    void closed() override;

    const Value brief;
    OneRequest listing{*group()};
};
