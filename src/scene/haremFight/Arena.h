// The street with the enemy's buildings, and all that happens on it. Whatever is under way ends when it goes.
#pragma once
#include "engine/Callback.h"
#include "scene/haremFight/Tower.h"

namespace haremFight {
class Arena : public Group {
public:
    explicit Arena(const std::string& heroineFigure);

    // She leaves what lies behind her, and stops before this building.
    void enter(std::shared_ptr<Tower> next, int storeys, Callback<> arrived);
    Tower& tower() const { return *building; }

    struct Fight {
        Leap leap;
        std::string line;           // what somebody there says first, if anything
        Callback<Health> harmed;    // at each blow
        Callback<> over;
    };
    void play(Fight fight);

private:
    void look(Point at, Point onScreen, float scale, double time);
    void lookClosely(std::int64_t floor);
    Point placeOn(std::int64_t floor) const;
    void land(const Fight& fight);
    void meet(const Fight& fight, std::size_t next);
    void clash(const Fight& fight, std::size_t number, const CombatantPtr& enemy);
    void flashAt(Point place);
    void flyNumber(Point from, Health harm, Colour colour);
    void leapTo(Point to, double time, Callback<> landed);
    void shake();

    const GroupPtr world;
    CombatantPtr heroine;
    std::shared_ptr<Tower> building;
    int entered = 0;
    float wholeView = 1;    // the scale at which the building fits onto the screen
};
}
