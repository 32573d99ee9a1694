// To which alliances the player has belonged, and in which post.
#include "practice/alliance.h"
#include "practice/day.h"
#include "tools/lists.h"
#include "tools/time.h"

namespace {
Value presentMembership(const Court& court) {
    const Value own = picked(court.account()["TbAlliance"], {"Id", "Name"});
    own.merge(picked(court.account()["TbAllianceMember"], {"AuthLv"}));
    return own;
}

// Each has lasted until the last request that found it so.
const PracticeHourglass rememberMembership([](const Court& court) {
    const Value all = court.state("Memberships"), now = presentMembership(court), last = all[all.length()];
    const bool isSame = last && last["Id"] == now["Id"] && last["AuthLv"] == now["AuthLv"];
    if (isSame) last.merge(now);    // the alliance may have a new name
    else all.push(now);
    all[all.length()].set("Until", Court::now());
});
}

Value practiceAlliance::membership(const Court& court, const Value& end) {
    if (end)
        for (const Value& one : court.state("Memberships").items())
            if (one["Until"].integer() >= dateToSec(end)) return one;
    return presentMembership(court);
}
