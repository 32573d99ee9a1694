// Tells the publisher's statistics how long requests take and how the push channel fares.
#pragma once
#include "engine/registry.h"
#include "value/value.h"

#include <cstdint>
#include <optional>

class NetStatusLogMod {
public:
    void load();

    void sendHttpStatusLog(bool isSucccess, double consumeTime);    // ms
    void sendPushStartLog();
    void sendPushConnectedLog();
    void sendPushDisconnecedLog(bool madeByClient = false);

private:
    void sendPushStatusLog(const char* connectionStatus, const Value& connectionDuration = {});

    std::int64_t session = 0;    // device seconds at which it began
    int connectedTotal = 0, disconnectedTotal = 0, initiativeDisconnectTotal = 0;
    std::optional<double> connectedSince;    // uptime
};

inline NetStatusLogMod& netStatusLogMod() { return module<NetStatusLogMod>(); }
