// What the screens of the season and of its events share. An object's place is its middle.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/registry.h"
#include "value/value.h"

struct DanImage {
    Value danInd;
    float scaleNum = 1;      // of 56 points, which fit a rank row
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

    void createSeasonRedPopups(const SeasonRedPopup& popup);    // awards that are already saved

    // A round button with its red dot that leads to what the event pays into the season. It is unseen while the event
    // pays nothing.
    GroupPtr createSeasonActivityAwardBtn(const Value& activityId, const Value& activityType);
};

inline SeasonUi& seasonUi() { return module<SeasonUi>(); }
