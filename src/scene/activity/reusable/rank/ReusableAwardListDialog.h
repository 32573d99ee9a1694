// The awards of the boss activity's two rankings. One sheet serves both, and is filled anew for the chosen tab.
#pragma once
#include "net/OneRequest.h"
#include "scene/activity/award/sheet/AwardSheet.h"
#include "scene/activity/reusable/Edition.h"

class TabPanel;

class ReusableAwardListDialog : public Group {
public:
    explicit ReusableAwardListDialog(const Edition& of);

private:
    ReusableMod::Ranking tab() const;
    bool isPersonal() const { return tab() == ReusableMod::Ranking::personal; }
    Value ownRank() const;
    void update();
    void updateRankActivityAwardStatus();
    void openRankList();
    void claim();

    const Edition& edition;
    std::shared_ptr<TabPanel> tabs;
    std::shared_ptr<AwardSheet> sheet;
    OneRequest asking{*this}, claiming{*this};
};
