// The lights of the tree, which climb it as the bosses fall.
#pragma once
#include "engine/Callback.h"
#include "engine/display/MaskedGroup.h"

namespace reusable {
inline constexpr Point treePlace{559, 293};

class TreeLights : public Group {
public:
    TreeLights();

    void showLevel(std::int64_t level);
    // Every boss is beaten. A player who saw the last one fall gets a pause before the top lights up.
    void celebrate(std::int64_t litLevel, bool wasWatched);

private:
    void addBulbs();
    void shine(Callback<> ended);

    std::shared_ptr<MaskedGroup> lights;
    GroupPtr bulbs;    // where the lights have no art
    bool hasCelebrated = false;
};
}
