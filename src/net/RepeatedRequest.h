// News that a screen asks for again and again: at the start, and some time after each answer. The first refusal ends it,
// and so does the end of its screen.
#pragma once
#include "engine/Life.h"
#include "engine/Timer.h"
#include "value/value.h"

class RepeatedRequest {
public:
    using Ask = std::function<void(Callback<Value> answered)>;    // a refusal drops `answered` without a call
    RepeatedRequest(Ask asks, Callback<Value> takes) : ask(std::move(asks)), take(std::move(takes)) {}
    ~RepeatedRequest() { timer().cancel(next); }
    RepeatedRequest(const RepeatedRequest&) = delete;
    RepeatedRequest& operator=(const RepeatedRequest&) = delete;

    void start() {
        constexpr double pause = 30000;
        ask(life.whileAlive([this](const Value& reply) {
            take(reply);
            next = timer().performWithDelay(pause, [this] { start(); });
        }));
    }

private:
    Ask ask;
    Callback<Value> take;
    Timer::Handle next;
    Life life;
};
