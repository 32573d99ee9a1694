// One look of the palace map. A theme draws the map and names its buildings; their entrance and the tips are common.
#pragma once
#include "classes/mainMap/MapTips.h"

class BuildingButton : public Group {
public:
    virtual void showBlur() = 0;
    virtual void cancelBlur() = 0;

    float initY = 0;    // where it rests
};

class Theme {
public:
    static constexpr const char* mapEffectTag = "placeMapEffect";

    virtual ~Theme() = default;

    static GroupPtr createSceneEffect(Group& parent);    // a layer below everything in it
    virtual void createMap(Group& /*map*/) {}

    void hideBoardBtns(bool state);
    void showBoardBtns();
    void showMapBoardEffect();    // they appear one after another, and shine for a moment
    void endMapBoardEffect();     // at once

    // The places of the bubble, in the order of the buildings' tips.
    static std::shared_ptr<MapTips> createMapTips(std::vector<Point> positions, const std::string& tag);

    bool hideState = false;

protected:
    std::vector<std::shared_ptr<BuildingButton>> btns;
};
