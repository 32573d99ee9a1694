/*
 * Stands in for an animated figure with a still image and keeps its timing, so that listeners
 * still hear when an animation ends. Tracks may be set before play(), which starts them all; later
 * ones start at once.
 */
#include "engine/display/Skeleton.h"

#include "engine/display/Image.h"
#include "engine/display/standIns.h"

#include <algorithm>

namespace {
// An animation ends with the last change of any of its bones.
double lastTime(const Value& animation) {
    double last = animation["time"].number();
    // Searches tables at any depth and takes the largest time.
    for (const Value part : animation.items())
        if (part.isTable()) last = std::max(last, lastTime(part));
    return last;
}
}

Skeleton::Skeleton(const std::string& name, const Value& description) : animations(description["animations"]) {
    const std::string figure = standInFor("spine " + name)["picture"].text();
    if (figure.starts_with("figure")) add<Image>(figure);
}

void Skeleton::setAnimation(int track, const std::string& name, bool isLoop) {
    Track& changed = tracks[track];
    // The handle of the old timer is lost with the next line, so it is cancelled first.
    timer().cancel(changed.end);
    changed = {name, isLoop, {}};
    if (isPlaying) begin(changed);
}

void Skeleton::play() {
    isPlaying = true;
    for (auto& [number, track] : tracks) begin(track);
}

void Skeleton::begin(Track& track) {
    const double seconds = lastTime(animations[track.animation]);
    timer().cancel(track.end);
    // An animation of 1.5 seconds ends after 1500 milliseconds, one without any time after 1000.
    track.end = performWithDelay(
        seconds > 0 ? seconds * 1000 : 1000,
        [this] {
            const DisplayPtr self = shared_from_this();    // a listener may remove it
            // Runs over a copy, as a listener may change the list.
            for (const auto& listener : std::vector(listeners)) listener();
        },
        track.isLoop ? 0 : 1);
}
