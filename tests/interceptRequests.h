// A test that stands between the client and its server.
#pragma once
#include "sdkManager/SdkManager.h"

// Until the end of the test `take(server, action, fields, answer)` gets each request, and hands on to the server what it
// leaves alone.
template <class Take> void interceptRequests(Take take) {
    const auto server = sdkManager().distributeToGameServer;
    sdkManager().distributeToGameServer = [=](int action, const Value& fields, const Reply& answer) {
        take(server, action, fields, answer);
    };
}
