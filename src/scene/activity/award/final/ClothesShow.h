// A window in which the player appears in each of an event's clothes in turn. Its place is its middle.
#pragma once
#include "engine/display/Group.h"
#include "value/value.h"

class ClothesShow : public Container {
public:
    ClothesShow(Size window, const Value& clothes, const Value& activityType);

private:
    void appear(std::size_t number, double ms);

    std::vector<GroupPtr> figures;
};
