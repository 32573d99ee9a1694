// The pond as the angler sees it: what swims and lies there, the rope with its hook, splashes and blasts. It only draws.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Image.h"
#include "engine/display/shapes.h"
#include "modules/games/fishGames/Angling.h"

#include <map>

namespace fishingPage {
std::string pictureOf(const Value& elementId);

class Pond : public Group {
public:
    explicit Pond(const GroupPtr& angler);    // who stands on the bridge

    void show(const fishGames::Angling& angling, double ms);
    void blowUp(Point middle);
    void land(const fishGames::Thing& caught, double delay = 0);    // it flies up to the angler
    void tellGain(const std::vector<std::string>& lines);           // the first is the largest

    void proclaim(const std::string& text);

private:
    // By uuid and element: the next board has the same uuids for other things.
    using Pictures = std::map<std::pair<std::string, std::int64_t>, std::shared_ptr<Image>>;
    void showThings(const fishGames::Angling& angling);
    void showRope(const fishGames::Angling& angling, double ms);
    void splash(float x);
    std::shared_ptr<Image> drawn(const fishGames::Thing& thing);

    GroupPtr water, effects;
    std::shared_ptr<Image> waves, reel, hook;
    std::shared_ptr<Rect> rope;
    Pictures things;
    double passed = 0, lastRope = 0, sinceBubble = 0;    // ms, points, ms
    bool wasInWater = false;
};
}
