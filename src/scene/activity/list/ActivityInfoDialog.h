// The panel that shows one time-limited activity: its banner, its countdown and its steps.
#pragma once
#include "net/OneRequest.h"
#include "scene/activity/list/StepList.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/View.h"

class ActivityInfoDialog : public View {
public:
    explicit ActivityInfoDialog(GroupPtr place);    // its upper left corner

    void update(const Value& activityId);

private:
    void addBanner(const Value& activity);
    void addClaimAll(Group& banner, Point place, Size size);
    void showClaimAll();
    void claim(int row);
    void claimAll();
    void takeClaim(const Value& activityId, int step);
    void refetch();

    Value shownId;
    AwardIconPool iconPool{awardIcons()};
    GroupPtr page;
    std::shared_ptr<StepList> steps;
    std::shared_ptr<Button> claimAllButton;    // seen while several steps wait
    OneRequest claiming{*group()};
};
