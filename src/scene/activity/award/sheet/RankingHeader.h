// What stands above the awards of a ranking: its banner and days, its clock, the player's rank, and the buttons for
// leaderboard and claim. Its place is its upper left corner.
#pragma once
#include "scene/activity/award/sheet/RankingClock.h"
#include "scene/activity/award/sheet/period.h"

#include "engine/display/PictureName.h"

// The values of a record's `AchieveStatus`.
enum class AwardStatus { none = 0, claimable = 1, claimed = 2 };
AwardStatus awardStatusOf(const Value& achieveStatus);

struct Banner {
    std::vector<PictureName> choices;    // the first that is installed is shown
    GroupPtr figure = {};                // of the minister or consort whom the ranking is about
    std::string name = {};
};

class RankingHeader : public Group {
public:
    // Without its function a button is left out.
    RankingHeader(Callback<> openLeaderboard, Callback<> claim);

    void showBanner(const Banner& banner);
    void showPeriod(const Period& period);
    void showOwnRank(const Value& rank);    // none: nothing
    void showInPlaceOfRank(const std::string& words);
    // A claimable award takes the leaderboard's place. Until it `isDue` neither chest nor stamp shows.
    void showStatus(AwardStatus status, bool isDue = true);

    RankingClock& clock() const { return *countDown; }
    float depth() const;

private:
    GroupPtr picture, line, days, ownRank, leaderboard, claimArea;
    DisplayPtr stamp;
    std::shared_ptr<RankingClock> countDown;
};
