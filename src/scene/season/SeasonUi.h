// What the screens of the season and of its events share. An object's place is its middle.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/registry.h"
#include "value/value.h"

struct DanImage {
    Value danInd;
    float scaleNum = 1;      // of 60 points, which fit a rank row
    bool danType = false;    // with its grade within the big dan
};

struct SeasonRedPopup {
    std::string key;    // "cross_activity_award", "get_constant_award"
    Value extra;        // {awardList, strs: the words above it}
    Callback<> closeListener = {};
};

class SeasonUi {
public:
    GroupPtr createSeasonCommonDanImg(const DanImage& image);
    // The edge of a card, with the emblem of the dan astride its top; without one for dan 0.
    GroupPtr createSeasonConstantFrameImg(const Value& danId, Size card = {180, 220});
    GroupPtr createSeasonCommonBigDanImg(const Value& danId, float scale);    // of 220 points

    // For a column of 224 points
    GroupPtr createSeasonNumImg(const Value& seasonId);
    GroupPtr showSeasonStageCountdown(const Value& stageId, const Value& end);
    GroupPtr createSeasonStageAnimation(const Value& figures);    // of `showSpineList`

    // What a range of ranks earns, and by how many dans it rises. Its place is its upper left corner.
    GroupPtr createSingleAwardGroup(const Value& rankRange, const Value& awardList, const Value& upgradeNum);
    void createSeasonLeaderBoard(const Value& data, const std::string& titleText);    // {RankList}

    void createSeasonRedPopups(const SeasonRedPopup& popup);    // awards that are already saved

    // A round button with its red dot that leads to what the event pays into the season. It is unseen while the event
    // pays nothing.
    GroupPtr createSeasonActivityAwardBtn(const Value& activityId, const Value& activityType);
};

inline SeasonUi& seasonUi() { return module<SeasonUi>(); }
