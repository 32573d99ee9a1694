// The second half of a double tap means what the first one meant, whatever lies there by now: a box that has opened, what
// lay beneath one that has closed, or a button that does something else.
#pragma once
#include "engine/display/DisplayObject.h"
#include "engine/registry.h"

#include <string>

class LastPress {
public:
    static constexpr double doubleTap = 300;    // ms within which the second half begins

    void begin(const DisplayObject& pressed);           // a finger comes down on it
    bool counts(const DisplayObject& pressed) const;    // whether this touch does anything there
    void note(const DisplayObject& pressed);            // it has, and now does what it is for

private:
    bool isSecondHalf(const DisplayObject& pressed) const;

    // By this a button is known again on a page that was written anew.
    struct Meaning {
        int screen = 0;
        std::string words, rowWords;

        static Meaning of(const DisplayObject& pressed);
        bool operator==(const Meaning&) const = default;
    };

    std::weak_ptr<const DisplayObject> last, ignored;
    Meaning meaning;
    Point place;
    double endedAt = -doubleTap;
};
inline LastPress& lastPress() { return process<LastPress>(); }

// For what reads its touches itself: the second half of a double tap does not reach it.
TouchListener meant(TouchListener listener);
// Nor a tap on it.
void onMeantTap(DisplayObject& target, std::function<void(const TapEvent&)> tapped);
