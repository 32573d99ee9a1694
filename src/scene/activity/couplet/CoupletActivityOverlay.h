// The entrance of the couplet quiz: the round's clock, the player's result, and who finishes.
#pragma once
#include "net/OneRequest.h"
#include "scene/activity/ActivityScreen.h"
#include "scene/activity/couplet/coupletPieces.h"

void enterCoupletActivity();    // fetches the round, and opens the entrance

class CoupletActivityOverlay : public ActivityScreen {
public:
    CoupletActivityOverlay();

private:
    void addRoundScroll();
    void showRound();
    void showResult();
    void showFirstFinisher();
    void createNotice();

    void tick();
    void askForNextRound();
    void enterRound();
    void makeWay();

    GroupPtr title, roundTitle, finisher;
    std::vector<GroupPtr> sideButtons;
    std::shared_ptr<couplet::HangingScroll> scroll;
    std::shared_ptr<Text> rank, usedTime, status, countdown;
    std::shared_ptr<Button> enter;

    enum class Round { coming, open, closed, noMore } round = Round::closed;
    bool isEntering = false;
    OneRequest ranking{*group()}, nextRound{*group()};
    std::int64_t nextQuestion = 0;    // the earliest time to ask for a next round again
};
