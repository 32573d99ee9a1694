// The time-limited activities that are running: a tab for each, and the chosen one beside them.
#pragma once
#include "net/OneRequest.h"
#include "scene/activity/ActivityScreen.h"
#include "scene/page/view/TabPictures.h"

#include <list>

class ActivityInfoDialog;
class ActivityTab;
class ScrollView;

class ActivityListDialog : public ActivityScreen {
public:
    // At an activity of that type, if there is one. `inOverlay`: the caller's overlay is hidden when the list closes.
    // Null when there is no activity.
    static std::shared_ptr<ActivityListDialog> open(const Value& aType = {}, bool inOverlay = false);

    explicit ActivityListDialog(bool inOverlay);

private:
    struct Entry {
        Value activityId, activityType;
        std::int64_t end = 0;    // its last second in the list
        std::shared_ptr<ActivityTab> tab;
        OneRequest fetching;
    };

    void addTab(const Value& activity);
    void stackTabs();
    Entry& firstToShow(const Value& aType);
    void choose(Entry& entry);
    void select(const Entry& entry);
    void showRedDots();
    void removeEnded();
    void closeList();

    std::list<Entry> entries;
    const Entry *selected = nullptr, *wanted = nullptr;    // they differ while the wanted one's detail is on its way
    GroupPtr screen;
    std::shared_ptr<ScrollView> column;
    page::TabPictures pictures;
    std::shared_ptr<ActivityInfoDialog> panel;
};
