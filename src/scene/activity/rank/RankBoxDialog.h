// The awards of one ranking in a box, which leads back to the screen from which it was opened.
#pragma once
#include "scene/activity/ActivityScreen.h"

class RankBoxDialog : public ActivityScreen {
public:
    enum From { posters = 1, specificRanking = 2 };

    static void open(const Value& ranking, From from);    // nothing without a ranking

    RankBoxDialog(const Value& ranking, From from);
};
