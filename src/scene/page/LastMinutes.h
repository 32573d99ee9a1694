// How long an event can still be played, on a view in which that is done: it shows in the last ten minutes.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/display/Text.h"
#include "modules/timed/phases.h"

#include <functional>

namespace page {
class LastMinutes : public Group {
public:
    // Where nothing is left to be done once the event has ended, the view goes by `whenOver` after a word to the player. A
    // box that lies over it may be read first.
    explicit LastMinutes(std::function<PlayTimes()> timesOfPlay, Callback<> whenOver = {});

private:
    void tick();
    void show();

    const std::function<PlayTimes()> times;    // they may change
    Callback<> over;
    std::shared_ptr<Text> text;
};
}
