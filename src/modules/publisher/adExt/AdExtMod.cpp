/*
 * Packs events and error reports for the SDK's extension monitor. The three senders all go through
 * monitor, which adds region, server, role and time; sendAdExt alone can be held back, by isDue.
 */
#include "modules/publisher/adExt/AdExtMod.h"

#include "engine/DeviceClock.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "sdkManager/SdkManager.h"

namespace {
constexpr const char* networkErrors = "network_error_log";

// `data` itself is extended by the merge, so callers pass a table built for this call.
void monitor(const char* tag, const Value& track, bool isRepeat, const Value& data) {
    const Value role = roleMod().getRid();
    data.merge({{"logical_region_id", loginMod().getData("appid")}, {"server_id", loginMod().getData("sid")},
        {"role_id", role}, {"client_time", dataMod().getNowTime()}});
    sdkManager().doExtensionMonitor({{"trackId", track}, {"isRepeat", isRepeat}, {"roleId", role},
        {"extData", {{"msg_tag", tag}, {"data", data}}}});
}
}

void AdExtMod::sendAdExt(const Value& key, const Value& data, std::optional<int> onceIn) {
    // An incomplete key is dropped before isDue can note a time for it.
    if (!key[1] || !key[2] || !key[3] || (onceIn && !isDue(key, *onceIn))) return;
    monitor("kvo_client_activity_v2", key[3], true,
        {{"system_id", key[1]}, {"subsystem_id", key[2]}, {"event_id", key[3]},
            {"event_data", data.isTable() ? data.json() : data}});
}

bool AdExtMod::isDue(const Value& key, int interval) {
    const std::int64_t now = deviceSeconds();
    // Leaves an existing time untouched and stores `now` for a new key.
    const auto [last, isFirst] = lastSent.try_emplace(key.json(), now);
    const std::int64_t passed = now - last->second;
    const bool isClockSetBack = passed < 0;
    // With an interval of 60, a key sent at 100 is refused at 160 and passes at 161. A refusal
    // does not move the stored time. A clock set back counts as due, or the key would stay silent
    // until the clock caught up.
    if (!isFirst && passed <= interval && !isClockSetBack) return false;
    last->second = now;
    return true;
}

void AdExtMod::sendNetworkErrorLog(const Value& errors) {
    monitor("kvo_client_new_network_error_v2", networkErrors, true, {{"network_error_data", errors}});
}

void AdExtMod::sendCostumeLog(const Value& differences) {
    monitor("kvo_client_network_error_v2", networkErrors, false, {{"costume_log", differences}});
}
