// The popup on which every ranked feature shows what each rank earns, and on which the player claims it.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "value/value.h"

#include <optional>
#include <string>

// One ranking.
struct RankAwardPage {
    Value record;          // {Range, AwardList, Rank, AchieveStatus, EndTime, ...}; it is only read
    std::string key;       // names the feature that is asked for leaderboard and claim: "rank_activity"
    Value subKind = {};    // which of the feature's rankings: 1, 2, "role", "server" ...
    std::optional<std::string> lockedToast = {};    // of the second page: shown instead of changing the page
    std::string str1 = {};                          // the tournament's text before the dates
    int pageId = 2;                                 // the page of the tournament's leaderboard
};

// The award of an event's champion.
struct FinalAwardCfg {
    Value data;                               // as `finalAward` makes it
    Callback<Callback<>> getAwardFun = {};    // claims it, and calls back if the server agrees
    Callback<> close = {};                    // before the player leaves for the champion
};
// None if the event crowns no champion. `claim` passes the reply on once the server agrees.
std::optional<FinalAwardCfg> championAward(const Value& data, Callback<Callback<Value>> claim);

struct RankAwards {
    std::vector<RankAwardPage> activityCfg;    // one or two
    int selectedIndex = 1;
    GroupPtr parent = {};                                  // else it stands above the screen
    Callback<> finishListener = {}, closeListener = {};    // in this order when it closes, but not at a logout
    int awardIndex = 0;                                    // the range that is brought into view
    std::optional<FinalAwardCfg> finalAwardCfg = {};
};

void showRankAwardDialog(RankAwards awards);
