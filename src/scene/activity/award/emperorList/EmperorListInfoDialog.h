// The panel of an emperor list. It reads its source anew with every update.
#pragma once
#include "net/OneRequest.h"
#include "scene/activity/award/emperorList/EmperorListSource.h"
#include "scene/activity/award/sheet/AwardSheet.h"

class EmperorListInfoDialog : public Group {
public:
    explicit EmperorListInfoDialog(const EmperorList& list);

    void update(const Value& id);    // of the activity; for the alliance fight the name of one of its rankings
    void updateRankActivityAwardStatus();
    void clean();    // its clock stands still, and no reply rebuilds it

    const EmperorListSource& source() const { return *feature; }

private:
    void openLeaderboard();
    void claim();
    void endRanking();

    const std::unique_ptr<EmperorListSource> feature;
    std::shared_ptr<AwardSheet> sheet;
    OneRequest asking{*this}, claiming{*this};
    Life running;
};
