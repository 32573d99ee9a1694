// A figure that moves by its skeleton. Its animations take their time and tell when they have run through, but it is not
// posed: a figure of the skin stands still in its place.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "value/value.h"

#include <map>
#include <string>

class Skeleton : public Group {
public:
    Skeleton() = default;    // one whose files are missing: it shows nothing, and each of its animations takes a second
    Skeleton(const std::string& name, const Value& description);

    // On its track, in place of the one before; at once if the skeleton plays.
    void setAnimation(int track, const std::string& name, bool isLoop);
    // It hears the end of each run, on each track.
    void addOnCompleteListener(Callback<> listener) { listeners.push_back(std::move(listener)); }
    void play();
    void removeAnimation() { removeSelf(); }

private:
    struct Track {
        std::string animation;
        bool isLoop;
        Timer::Handle end;
    };
    void begin(Track& track);

    Value animations;
    std::map<int, Track> tracks;
    std::vector<Callback<>> listeners;
    bool isPlaying = false;
};
