// Shows beside a building how far its material has come. Finished products wait in a bubble, which never leaves the
// screen. Progress and pictures go by the material, claims by the building.
#pragma once
#include "classes/grid/Cell.h"
#include "net/OneRequest.h"

class Text;

namespace grid {
class Stove : public Group {
public:
    explicit Stove(const Cell& cell);

private:
    void addProgress(float mirroring, const Value& materialType);
    void addBubble(Group& viewGroup, const Value& materialType);
    void refresh();
    void showProgress(std::int64_t progress, std::int64_t need);
    void showWaiting(std::int64_t count);
    void follow();
    void openProduction();
    void claim();

    const Value buildingId;
    const std::string refreshEvent;
    Value levelRow;
    bool hasShownProgress = false;
    std::int64_t waiting = 0;

    GroupPtr progressGroup, claimAnchor, bubble;
    DisplayPtr fill;
    std::shared_ptr<Text> progressText, countText;
    OneRequest asking{*this}, claiming{*this};
};
}
