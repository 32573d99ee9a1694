/*
 * Listeners are held weakly: dropping the handle ends the calls.
 */
#include "engine/Frames.h"

#include "log/log.h"

FrameListener Frames::each(std::function<void(double)> run) {
    auto listener = std::make_shared<std::function<void(double)>>(std::move(run));
    listeners.push_back(listener);
    return listener;
}

void Frames::pass(double ms) {
    std::erase_if(listeners, [](const auto& listener) { return listener.expired(); });
    // A copy, because a listener may add others, which are first called in the next pass.
    for (const auto& known : std::vector(listeners))
        if (auto listener = known.lock()) guarded("frame", [&] { (*listener)(ms); });
}
