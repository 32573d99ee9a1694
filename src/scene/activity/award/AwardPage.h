// One page of the rank-award popup. It keeps its own status, and asks the feature of its key for all else.
#pragma once
#include "net/OneRequest.h"
#include "scene/activity/award/keys/RankAwardKey.h"
#include "scene/activity/award/sheet/AwardSheet.h"

class AwardPage : public Group {
public:
    explicit AwardPage(RankAwardPage shown);

    void scrollToRange(int number) { sheet->scrollToBlock(number); }
    const RankAwardPage& shown() const { return page; }
    bool canClaim() const { return status == AwardStatus::claimable; }
    Callback<> onStanding = {};    // whenever that may have changed

private:
    void openLeaderboard();
    void claim();
    void endRanking();
    void showStanding();

    const RankAwardPage page;
    const RankAwardKey& key;
    AwardStatus status;
    std::shared_ptr<AwardSheet> sheet;
    OneRequest asking{*this}, claiming{*this};
};
