/*
 * Counts the seconds played on each account and server. In an entry "over" is the server time
 * counted last and "play" the sum so far: a login sets both anew, a sync adds the span since
 * "over", and a flush lifts "play" to the program's uptime.
 */
#include "engine/Timer.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Runtime.h"

void ArchiveMod::savePlayTime(PlayTime kind, bool keepIds, std::int64_t seconds) {
    if (!keepIds) played = {loginMod().getData("uid"), loginMod().getData("sid")};
    if (!played.account || !played.server) return;
    const Value entry = data.make("playTime").make(played.account.text()).make(played.server.text());
    if (entry["over"].isNone()) entry.merge({{"over", 0}, {"play", 0}});
    if (kind == PlayTime::login) entry.merge({{"over", seconds}, {"play", 0}});
    if (kind == PlayTime::flush) flushPlayTime(entry);
    if (kind == PlayTime::sync) {
        // The time spent away is not play.
        if (std::exchange(runtime().recountPlayTime, false)) entry.set("over", seconds);
        // "over" may move only after the span is added. With over 1000 and play 60, a sync at 1030
        // gives play 90 and over 1030.
        entry.add("play", seconds - entry["over"].integer());
        entry.set("over", seconds);
    }
    save();
}

void ArchiveMod::flushPlayTime(const Value& entry) {
    constexpr double longestGap = 90;
    const double uptime = timer().uptime() / 1000, play = entry["play"].number();
    // With play 100 an uptime of 150 is taken over. At 190 the gap is no longer below 90, and play
    // stays 100.
    if (play >= 0 && uptime > play && uptime - play < longestGap) entry.set("play", uptime);
}

double ArchiveMod::getPlayTime() const {
    constexpr double longest = 20000;
    const Value account = loginMod().getData("uid"), server = loginMod().getData("sid");
    const double play = data["playTime"][account.text()][server.text()]["play"].number();
    return play < 0 || play > longest ? 0 : play;
}
