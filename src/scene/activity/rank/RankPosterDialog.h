// The rankings of the player's server, running or ended: an entry for each, and the poster of the chosen one. A touch
// on the poster leads into its ranking, one above it or to its right closes them.
#pragma once
#include "net/OneRequest.h"
#include "scene/activity/ActivityScreen.h"

class ActivityTab;

class RankPosterDialog : public ActivityScreen {
public:
    // At the first ranking of that type, or else at that place of the list. Null when there is no ranking.
    static std::shared_ptr<RankPosterDialog> open(int index = 1, const Value& activityType = {});
    static void openAt(const Value& ranking);

    explicit RankPosterDialog(int index);

private:
    void addEntry(Group& column, int index);
    void show(int index);
    void takeClaim(const Value& activityId);
    bool touch(const TouchEvent& event);
    void enter();
    void showPrizes();
    void dismiss();

    const Value rankings;
    int shown = 0;
    std::vector<std::shared_ptr<ActivityTab>> entries;
    GroupPtr rope, poster;
    OneRequest entering{*group()};
};
