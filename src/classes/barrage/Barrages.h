// Chat messages that fly across the screen from right to left, in rows and all at one speed. The overlay hears
// "show_a_barrage_Msg" while it is switched on, and always "show_a_special_barrage_Msg", whose cheers fly above the
// others. A message that finds no free row waits for one.
#pragma once
#include "engine/display/Colour.h"
#include "engine/display/Group.h"
#include "event/EventManager.h"

#include <deque>

struct BarrageLook {
    float velocity = 0.21f, velocity2 = 0.2f;    // points a millisecond, of messages and of cheers
    float y1 = 50, y2 = 590;                     // the band of rows; cheers keep to its upper half
    float msgHeight = 40, specialMsgHeight = 50;
    float contentSpace = 70;                                // between two in one row
    std::vector<Colour> txtColors = {Colour::onPicture};    // one of them by chance
    std::map<std::string, Colour> specialRidColors = {};    // by role id
    float txtSize = 20;
    bool switchStatus = true;
};

class Barrages : public Group {
public:
    explicit Barrages(BarrageLook look = {});

    void setSwitch(bool isOn);    // a change drops the messages that fly or wait

protected:
    // Their origin is the middle of their left edge.
    virtual DisplayPtr createSingleBarrage(const Value& message);
    virtual DisplayPtr createSpecialBarrages(const Value& message);
    void finalize() override;

private:
    struct Rows {
        Rows(GroupPtr in, float band, float rowHeight, float speed);
        void clear();

        GroupPtr layer;
        float height, velocity;
        std::vector<bool> isBusy;    // an item still enters there
        std::deque<Value> waiting;
    };

    void show(Rows& rows, const Value& message);
    void enter(Rows& rows, std::size_t row, const Value& message);

    const BarrageLook look;
    const GroupPtr sky;
    Rows ordinary, special;
    bool isSwitchedOn = false;
    Listener onMessage{[this](Value message) { show(ordinary, message); }};
    Listener onCheer{[this](Value message) { show(special, message); }};
};
