// What may become of a request on its way to the server and back.
#pragma once
#include "engine/Timer.h"
#include "interceptRequests.h"

enum class Fault { none, refused, lost, answerLost, late };

// Until the end of the test each request has the fault that this tells. A late answer takes `delay` ms.
inline void disturbRequests(std::function<Fault(int action, const Value& fields)> faultOf, double delay = 0) {
    using enum Fault;
    interceptRequests([=](const auto& server, int action, const Value& fields, const Reply& answer) {
        const Fault fault = faultOf(action, fields);
        if (fault == refused) return answer({{"Stat", 1}, {"Info", "Not now."}});
        if (fault == lost) return answer({});
        server(action, fields, [=](const Value& reply) {
            if (fault == none) answer(reply);
            else if (fault == answerLost) answer({});
            else timer().performWithDelay(delay, [=] { answer(reply); });
        });
    });
}
