// How connections fare, for the publisher's statistics.
#pragma once
#include "sdkManager/SdkManager.h"

namespace sdkStatistics {
// SdkManager's constructor leaves sendEvent empty, so these three calls do nothing until a
// publisher's build or a test supplies it.
inline void startStatLog() { sdkManager().sendEvent("connection_statistics", {}); }
inline void addStatLog(const Value& request) { sdkManager().sendEvent("request_statistics", request); }
inline void sendPushLog(const Value& connection) { sdkManager().sendEvent("push_statistics", connection); }
}
