// A building of the player's alliance beside its cell, with its level.
#pragma once
#include "classes/grid/Cell.h"
#include "net/OneRequest.h"

namespace grid {
struct BuildingState {
    std::int64_t level;    // 1 while the alliance has not built it
    Value row;             // of that level
};
BuildingState stateOfBuilding(const Value& buildingId);

class Building : public Group {
public:
    explicit Building(const Cell& ofCell);

private:
    void redraw();
    void addLevel(std::int64_t level);
    void openView(const Value& extraParams);

    const Cell cell;
    OneRequest asking{*this};
};
}
