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
    struct Entry {
        std::shared_ptr<ActivityTab> tab;
        GroupPtr status;
    };

    void addEntry(Group& column, int index);
    void refresh(int index);    // its entry, and its poster if that is shown
    void show(int index);
    void takeClaim(const Value& activityId);
    void takeEnd(int index);
    bool touch(const TouchEvent& event);
    void enter();
    void showPrizes();
    void dismiss();

    const Value rankings;
    int shown = 0;
    std::vector<Entry> entries;
    GroupPtr rope, poster;
    OneRequest entering{*group()};
};
