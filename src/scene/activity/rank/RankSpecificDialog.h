// A ranking about one minister or consort, whom the player raises here with his items.
#pragma once
#include "scene/activity/ActivityScreen.h"

class RankSpecificDialog : public ActivityScreen {
public:
    static void open(const Value& ranking) { openView<RankSpecificDialog>(ranking); }

    explicit RankSpecificDialog(Value ranking);

private:
    void addButtons();
    void fetchRanking();
    void closeFor(Callback<> next);
    void goBack();

    const Value record;
};
