// Tells those who listen that a frame has passed.
#pragma once
#include "engine/registry.h"

#include <functional>
#include <memory>
#include <vector>

// Whoever holds it hears every frame.
using FrameListener = std::shared_ptr<std::function<void(double ms)>>;

class Frames {
public:
    [[nodiscard]] FrameListener each(std::function<void(double ms)> run);
    void pass(double ms);    // the frame loop, or a test

private:
    std::vector<std::weak_ptr<std::function<void(double)>>> listeners;
};

inline Frames& frames() { return process<Frames>(); }
