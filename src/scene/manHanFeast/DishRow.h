// The dishes on the brook. Each drifts to the place that it has in the line; those that are taken away go up in steam.
#pragma once
#include "engine/display/Group.h"
#include "modules/games/manHanFeast/DishLine.h"
#include "scene/manHanFeast/Brook.h"

GroupPtr dishPicture(int dish);    // a ball value; a delicacy has a crown

class DishRow : public Group {
public:
    DishRow();

    void show(const feast::Dishes& line);    // each at its place at once
    void insert(int place, int dish, Point from);
    Point takeAway(feast::Run run);    // where their middle was
    void moveBack(int count);
    void letIn(const feast::Dishes& newest);

    int length() const { return int(dishes.size()); }
    std::vector<Point> places() const;    // where they come to rest

private:
    using Group::insert;
    struct Drifting {
        GroupPtr picture;
        double way;          // along the brook
        Point aside = {};    // of a dish that is still on its way into the line
    };
    Drifting made(int dish, double way);
    void drift(double ms);

    std::vector<Drifting> dishes, leaving;
};
