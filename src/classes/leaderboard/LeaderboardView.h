// The base of the leaderboards: fetches the board, or takes the one that came less than a minute ago.
#pragma once
#include "net/OneRequest.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/View.h"

class LeaderboardView : public View {
protected:
    using View::View;

    // `requests` names the board as its `Type`, `port` is the action that brings it.
    void init(int port, const Value& requests);
    virtual void createContents(const Value& data) = 0;
    OneRequest asking{*group()};    // for the board

    std::shared_ptr<ScrollView> createScrollView() const { return std::make_shared<ScrollView>(frame); }
    ScrollArea frame{.left = 500, .top = 100, .width = 300, .height = 400};
};
