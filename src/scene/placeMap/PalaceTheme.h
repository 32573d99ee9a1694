// The palace in its everyday look: halls along one axis, each with its name on a sign.
#pragma once
#include "classes/mainMap/Theme.h"
#include "engine/display/Image.h"

class PalaceTheme : public Theme {
public:
    static constexpr std::size_t siteCount = 8;    // the entrances that are buildings take them in their order

    void createMap(Group& map) override;
    void showLook();    // which the player has chosen

    static std::vector<Point> tipPositions();

private:
    std::shared_ptr<Image> palace;
};
