/*
 * Asks about palaces and visits them during a banquet, and tells how each palace stands. Nothing
 * is stored here: intoRoom passes the replies to dinnerMod, and the queries read them back through
 * room(), so they speak of the room on show.
 */
#include "modules/social/dinner/DinnerVisitMod.h"

#include "modules/family/haremMapCache/HaremMapCacheMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/dinner/DinnerMod.h"

namespace {
Value room() { return dinnerMod().getCurrentDinnerRoomInfo(); }

auto intoRoom(const Value& dinnerId, Reply done) {
    return [=](const Value& reply) {
        dinnerMod().updateDinnerRoom(dinnerId, reply);
        done(reply);
    };
}
}

void DinnerVisitMod::getDinnerHaremInfo(const Value& dinnerId, Reply done, Callback<> failed) {
    send(15141, {{"DinnerId", dinnerId}}, intoRoom(dinnerId, done), [failed](const Value&) { failed(); });
}

void DinnerVisitMod::visitDinnerHarem(const Value& dinnerId, const Value& palaceId, Reply done) {
    send(15140, {{"DinnerId", dinnerId}, {"VisitWay", 1}, {"PalaceId", palaceId}}, intoRoom(dinnerId, done));
}

// The order of the tests decides: a palace without a consort is empty before anything else, and
// one already visited stays visited even when no visits are left.
DinnerVisitMod::State DinnerVisitMod::getVisitPalaceState(const Value& palaceId) {
    const HaremMapCacheMod& map = haremMapCacheMod();
    if (!map.getHaremBuildingInfo(palaceId) || map.getPalaceConcubineId(palaceId)["ConcubineId"].integer() <= 0)
        return State::empty;
    if (findRecord(room()["MyVisitInfoList"], {{"PalaceId", palaceId}})) return State::visited;
    const Value counters = room()["VisitRoleInfo"], most = getMaxVisitNum();
    // `FreeNum` counts up: with a limit of 3, 2 is still open and 3 is over the limit. While the
    // counters or the limit are unknown, the palace counts as open.
    return counters && most && counters["FreeNum"].integer() >= most.integer() ? State::overLimit : State::open;
}

Value DinnerVisitMod::getMaxVisitNum() {
    return findRecord(dataMod().getTcData("TcDinnerVisitVipNum"), {{"VipLv", roleMod().getVipLv()}})["Num"];
}

std::int64_t DinnerVisitMod::getVisitPoint() {
    double points = 0;
    for (const Value& visit : room()["MyVisitInfoList"].items()) points += visit["VisitAddPoint"].number();
    return saturated(points);
}
