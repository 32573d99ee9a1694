// What the player can leave, as it lies one over another. An errand may open something when the player has opened another
// screen over its own meanwhile. That lies beneath what he is looking at, and he finds it on the way back.
#pragma once
#include "engine/display/Group.h"
#include "engine/registry.h"

#include <vector>

class Screens {
public:
    using Errands = std::vector<std::weak_ptr<const void>>;

    // `openers` are the errands that are at work, `beganOn` is their screen, and `newest` the last that was open then.
    void add(const GroupPtr& screen, Errands openers, int beganOn, int newest);
    void settle();    // at the end of a piece of work, when all of it stands on the stage

    // A screen is known by its number, 0 is none.
    bool has(int number) const;
    int around(const DisplayObject& object) const;
    int top() const;
    int newest() const { return last; }
    int after(int closed) const;    // what the player sees once this one is closed

    GroupPtr over(const Group& screen) const;     // the next one above it; null if nothing lies over it
    GroupPtr cover(const Group& screen) const;    // the same, if it was opened after the errand of the lower one began

private:
    struct Screen {
        int number;
        std::weak_ptr<Group> group;
        Errands openers;
        int newestBefore;
        bool hasSlid;    // beneath others, but not yet on the stage

        bool isGone() const { return group.expired() || group.lock()->isRemoved(); }
    };
    using Place = std::vector<Screen>::const_iterator;

    Place find(int number) const;
    Place find(const Group& screen) const;
    Place nextOver(const Group& screen) const;
    int highestBelow(Place end) const;

    std::vector<Screen> open;    // the topmost last
    int last = 0;
    bool isSettled = true;
};

inline Screens& screens() { return process<Screens>(); }
