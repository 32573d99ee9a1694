// How long the player may go on, by the server's play-time service and by the publisher's count.
#include "engine/DeviceClock.h"
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/banAddict/BanAddictMod.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Runtime.h"
#include "sdkManager/SdkManager.h"
#include "value/isOneOf.h"

#include <algorithm>

namespace {
constexpr int askPlayTime = 101, timeIsUp = 288;

// Types 0 to 4 are looked up in the table, so 1 gives -1 and both 3 and 4 give 1. A type outside
// it, such as 5 or -1, gives -2, the same as type 0.
Value flagOfIdentity(const Value& identity) {
    static constexpr int flags[] = {-2, -1, 0, 1, 1};
    const std::int64_t type = identity.integer();
    return type >= 0 && type < std::ssize(flags) ? flags[type] : -2;
}

// Only 217 is translated, to 287. 232 keeps its number, and other codes end in the box for time
// that is up.
int boxOf(const Value& code) { return code == 217 ? 287 : code == 232 ? 232 : timeIsUp; }

// Headers bring numbers as texts.
BanAddictMod::Seconds secondsOf(const Value& value) {
    // The two calls differ only in their fallback. A text such as "90" gives 90 twice, while a
    // value without a number gives 0 and then 1, and so counts as none.
    const bool isNumber = value.number(0) == value.number(1);
    return isNumber ? BanAddictMod::Seconds(value.integer()) : std::nullopt;
}
}

void BanAddictMod::syncAntiAddictionServer(Callback<> done, bool isForced) {
    constexpr int spacing = 60;    // seconds
    // A forced call lifts the stop that an earlier answer left. The test of the switch comes after
    // it, because that one has to hold even for a forced call.
    if (isForced) login.isStopped = false;
    if (getBanAntiSceneSwitch() == 0 || !checkCNOfficial()) login.isStopped = true;
    // Before the first query `passed` comes out as exactly 60, so that query is not held back.
    const std::int64_t now = deviceSeconds(), passed = now - login.lastQuery.value_or(now - spacing);
    // With the last query at 1000 and the clock now at 400, `passed` is -600. Without this
    // exception nothing would be asked until the clock had caught up.
    const bool isClockSetBack = passed < 0;
    if (login.isStopped || (!isForced && passed < spacing && !isClockSetBack)) return done();
    login.lastQuery = now;
    sdkManager().distributeToAntiAddiction(
        {{"actionId", askPlayTime}}, [done](Value) { done(); }, life.whileAlive([=, this] { askService(done); }));
}

void BanAddictMod::askService(Callback<> done) {
    const Value fields = {
        {"uid", loginMod().getData("uid").text()}, {"appId", loginMod().getData("appid").text()}, {"notLoading", true}};
    netProtocol().action(
        askPlayTime, fields, life.whileAlive([=, this](const Value& reply) { takeAnswer(reply, done); }));
}

// `done` runs only if the player may go on. Where the answer ends the session, the logout takes
// its place.
void BanAddictMod::takeAnswer(const Value& reply, const Callback<>& done) {
    const Value code = reply["code"], data = reply["data"];
    takeIdentity(flagOfIdentity(data["identity_type"]));
    // These codes also end the later queries, until a forced call. The codes in the second list
    // end only this one.
    const bool isLast = isOneOf(code, {219, 221, 225, 226, 227});
    if (isLast) login.isStopped = true;
    if (isLast || isOneOf(code, {202, 203, 204, 212, 222, 224, 230})) return done();
    const Value remaining = data["left_time"];    // a failure of the service brings none
    // The total has to be the sum, since getOnlineTime takes the rest off again: 3000 played and
    // 600 left give 3600, and 3600 - 600 gives 3000.
    if (remaining) setTotalPlayTime(data["online_time"].integer() + remaining.integer());
    // setLeftPlayTime may log the player out. The count from before it shows whether this session
    // still stands, so that neither a second logout nor `done` follows.
    const int session = runtime().loginCount;
    setLeftPlayTime(remaining);
    if (session != runtime().loginCount) return;    // nothing was left
    if (data["can_still_play"] == Value(false)) return netProtocol().banAdditctLogout(boxOf(code));
    done();
}

void BanAddictMod::updateSDKTime() {
    sdkManager().getDuration(life.whileAlive([this](const Value& count) {
        // The old limit goes first, so a failed count leaves none. Otherwise the minutes are
        // turned into seconds: a total of 5400 and a duration of 30 leave 5400 - 1800 = 3600. It
        // takes effect at the next setLeftPlayTime.
        leftForPublisher.reset();
        if (count["statusCode"] == 0 && total) leftForPublisher = *total - count["duration"].integer() * 60;
    }));
}

void BanAddictMod::setTotalPlayTime(const Value& seconds) {
    if (const Seconds given = secondsOf(seconds)) total = given;
}

void BanAddictMod::setLeftPlayTime(const Value& seconds) {
    const Seconds given = secondsOf(seconds);
    if (!given) return;
    // The stricter count wins: 900 from the server and 600 for the publisher leave 600. Without a
    // publisher's count the given one stands.
    left = std::min(*given, leftForPublisher.value_or(*given));
    if (*left <= 0) netProtocol().banAdditctLogout(timeIsUp);
    eventManager().dispatchEvent("update_ban_satus");
}

BanAddictMod::Seconds BanAddictMod::getOnlineTime() const {
    if (getBanAntiSceneSwitch() != 1) return roleMod().getOnlineTime();
    // Needs both numbers, and gives none until an answer has brought them.
    return total && left ? Seconds(*total - *left) : std::nullopt;
}
