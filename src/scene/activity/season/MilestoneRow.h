// One milestone of an event: what it takes, what it pays, and its button. Its place is its upper left corner.
#pragma once
#include "classes/EndlessView.h"
#include "classes/KindPool.h"
#include "scene/activity/season/SeasonCrossAwardDialog.h"
#include "ui/ItemUi.h"
#include "ui/widgets/FilledText.h"

// What the rows of one list share.
struct Milestones {
    SeasonCrossAward event;
    double progress;
    KindPool<ItemIconGroup> icons;
    Callback<int> claim = {};
};

class MilestoneRow : public EndlessRow {
public:
    static constexpr float height = 140, apart = 148;

    MilestoneRow(std::shared_ptr<Milestones> list, int position);

    void update(int position) override;
    void showState();

private:
    void addGround(bool isSpecial);
    void addIcons(const Value& awards, bool isSpecial);
    void addHeading(bool isReached);

    const std::shared_ptr<Milestones> shared;
    Value milestone;
    GroupPtr ground, iconRow, state;
    std::vector<std::shared_ptr<ItemIconGroup>> icons;
};
