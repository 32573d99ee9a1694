// Leads from the rank-award popup to the champion's award.
#pragma once
#include "scene/activity/award/final/FinalAwardDialog.h"

class FinalAwardButton : public Group {
public:
    FinalAwardButton(FinalAwardCfg cfg, std::weak_ptr<Group> popup);    // its own popup opens inside that one

private:
    void showStatus();

    const std::shared_ptr<FinalAward> award;
    std::shared_ptr<Button> button;
    std::weak_ptr<FinalAwardDialog> dialog;
};
