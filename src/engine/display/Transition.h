// Moves properties of objects to new values over time.
#pragma once
#include "engine/Callback.h"
#include "engine/display/DisplayObject.h"
#include "engine/registry.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

enum class Easing { linear, outQuad, inQuad, outCubic, outQuart, outBack, sine };

struct Motion {
    std::optional<float> x = {}, y = {}, xScale = {}, yScale = {}, rotation = {}, alpha = {}, width = {}, height = {};
    double time = 500, delay = 0;    // ms
    Easing easing = Easing::linear;
    std::string tag = {};
    Callback<> onComplete = {};    // not of one that is cancelled, or whose object is removed
};

class Transition {
public:
    struct Running;
    using Handle = std::weak_ptr<Running>;

    Handle to(const DisplayPtr& object, Motion motion);
    Handle wait(Motion motion);    // a tagged pause
    void cancel(const Handle& handle);
    void cancel(const DisplayObject& object);
    void cancel(const std::string& tag);
    void cancelAll();    // a logout

    void advance(double ms);    // the frame loop, or a test
    std::size_t count() const { return running.size(); }

private:
    void cancelWhere(const std::function<bool(const Running&)>& test);

    std::vector<std::shared_ptr<Running>> running;
};

inline Transition& transition() { return process<Transition>(); }
