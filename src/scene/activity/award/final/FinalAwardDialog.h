// The champion's award: the clothes, the conditions, what else comes with it, and what the player can do about it.
#pragma once
#include "scene/activity/ActivityScreen.h"
#include "scene/activity/award/final/FinalAward.h"

class FinalAwardDialog : public ActivityScreen {
public:
    FinalAwardDialog(std::shared_ptr<FinalAward> shown, GroupPtr parent);

    void showStatus();

private:
    void claim();
    void pickClothes();
    void visitChampion();

    const std::shared_ptr<FinalAward> award;
    GroupPtr controls;
    std::weak_ptr<View> picking;
};
