// Lets so many items cross the screen once, one after another and each at a height of its own, and then goes. A screen
// derives its own, which says how an item looks.
#pragma once
#include "engine/display/Group.h"
#include "value/value.h"

struct Bullets {
    int num = 0;
    double intervalTime = 200, passTime = 1000;    // ms between two, and for one to cross
    float y1 = 100, y2 = 500;
    Value data = {};    // for every item
};

class BulletScreen : public Group {
public:
    void create(const Bullets& bullets);
    void clean() { removeSelf(); }

protected:
    virtual DisplayPtr createSingleBullet(const Value& /*data*/) { return std::make_shared<Group>(); }

private:
    int launched = 0, crossed = 0;
};
