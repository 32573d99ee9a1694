/*
 * Answers small questions of the login screens from the device clock, the session values and the
 * SDK, and holds two values that they pass between them. Nothing here waits except the delay
 * query, whose result goes out as an event and is dropped if this object is gone by then.
 */
#include "modules/session/login/LoginSceneMod.h"

#include "engine/DeviceClock.h"
#include "event/EventManager.h"
#include "modules/session/login/LoginMod.h"
#include "sdkManager/SdkManager.h"
#include "value/lists.h"

#include <ctime>
#include <random>

Value LoginSceneMod::getRandomNum(std::int64_t from, std::int64_t to, const Value& fixed) const {
    if (fixed) return fixed;
    // The digits that change fastest come first.
    std::string digits = std::to_string(deviceSeconds());
    // At 1700000123 the text reversed is 3210000071, so the seed is 3210000; a second later it is
    // 4210000. Seven digits always fit the 32-bit seed.
    std::ranges::reverse(digits);
    std::minstd_rand random(std::uint32_t(std::stoul(digits.substr(0, 7))));
    // The upper end is raised to `from` if it lies below, since the distribution needs an ordered
    // range: from 5 to 3 gives 5.
    return std::uniform_int_distribution(from, std::max(from, to))(random);
}

void LoginSceneMod::setNum(const Value& value) {
    if (value) number = value;
}

bool LoginSceneMod::dayOrNight() const {
    const std::time_t now = deviceSeconds();
    std::tm local{};
    localtime_r(&now, &local);
    const int second = (local.tm_hour * 60 + local.tm_min) * 60 + local.tm_sec;
    // Both ends count as night: 06:00:00 is still night, 06:00:01 is day, and 18:00:00 is night
    // again.
    return second > 6 * 3600 && second < 18 * 3600;
}

bool LoginSceneMod::isdeviceLogin() const {
    return isSameId(loginMod().getData("getAccountInfo")["Account"], loginMod().getData("deviceId"));
}

void LoginSceneMod::getAgentDelayTime() {
    sdkManager().getRouteDelayTime(life.whileAlive([](const Value& delays) {
        eventManager().dispatchEvent("get_agent_delay_time", {{"delayTimeList", delays}});
    }));
}
