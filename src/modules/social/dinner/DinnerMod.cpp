/*
 * Keeps what the server last told of banquets in `kept`: the player's own banquet, the counters
 * and the room on show. getDinnerMainMenu replaces all three at once, while
 * updateCurrentDinnerRoomInfo merges the room's blocks one reply at a time. Guests, seats, score
 * and end time are not stored but worked out from these tables at each call, so they are as fresh
 * as the last reply.
 */
#include "modules/social/dinner/DinnerMod.h"

#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/displayNames.h"
#include "tools/lists.h"
#include "tools/time.h"

#include <algorithm>

void DinnerMod::getDinnerMainMenu(Reply done) {
    send(15100, {}, [this, done](const Value& reply) {
        *kept = {.own = tableOr(reply["DinnerMyself"]), .counters = tableOr(reply["DinnerRoleInfo"])};
        done(reply);
    });
}

Value DinnerMod::getMyDinnerEndTime() const {
    const Value type = kept->own["DinnerType"];
    if (type.integer() <= 0) return {};
    // `DinnerTime` is in hours: 1.5 gives 5400 seconds after the start.
    const std::int64_t length = saturated(getTcDinner(type)["DinnerTime"].number() * 3600);
    return secToDate(dateToSec(kept->own["DinnerStartTime"]) + length);
}

void DinnerMod::updateCurrentDinnerRoomInfo(const Value& reply) {
    const Value shown = kept->room["DinnerInfo"]["DinnerId"], next = reply["DinnerInfo"]["DinnerId"];
    // Both ids must be known and differ before the room is emptied. A reply without an id is taken
    // to be about the room on show and is merged into it.
    if (shown && next && !isSameId(shown, next)) kept->room.clear();    // guests and visits are of the last banquet
    kept->room.merge(picked(reply,
        {"DinnerInfo", "HavingDinnerInfo", "VisitInfoList", "VisitAddScore", "VisitRoleInfo", "MyVisitInfoList"}));
}

void DinnerMod::updateDinnerRoom(const Value& dinnerId, const Value& news) {
    const Value shown = kept->room["DinnerInfo"]["DinnerId"];
    // With no room on show yet, the news itself becomes the room.
    if (!shown || !dinnerId || isSameId(shown, dinnerId)) updateCurrentDinnerRoomInfo(news);
}

Value DinnerMod::getCurrentDinnerRoleInfo() const {
    Value before;
    // std::exchange hands back the previous guest while storing this one, so only neighbours are
    // compared: seats A, A, B, A give A, B, A. A guest who sat down twice with others between is
    // therefore listed, and counted, twice.
    return filter(kept->room["HavingDinnerInfo"],
        [&](const Value& seat) { return !isSameId(seat["RoleGuid"], std::exchange(before, seat["RoleGuid"])); });
}

int DinnerMod::getSeatCount(const Value& roleId) const {
    return filter(kept->room["HavingDinnerInfo"], [&](const Value& seat) {
        return isSameId(seat["RoleGuid"], roleId);
    }).size();
}

bool DinnerMod::canAttendDinner() const {
    const Value& player = roleMod().getRid();
    return !isSameId(kept->room["DinnerInfo"]["RoleGuid"], player) && getSeatCount(player) == 0;
}

std::int64_t DinnerMod::getCurrentDinnerRoomScore() const {
    double score = 0;    // a guest who makes trouble takes away only what there is
    // The floor applies at every seat, so the order matters: 10, -30 and 5 run through 10 and 0 to
    // 5, where a plain sum would be -15. The visits' score is added after that and is not floored.
    for (const Value& seat : kept->room["HavingDinnerInfo"].items())
        score = std::max(score + seat["DinnerScore"].number(), 0.0);
    return saturated(score + kept->room["VisitAddScore"].number());
}

Value DinnerMod::getTcDinner(const Value& dinnerType) {
    return findRecord(dataMod().getTcData("TcDinner"), {{"DinnerType", dinnerType}});
}

Value DinnerMod::getTcDinnerAttend(const Value& way, const Value& dinnerType) {
    return findRecord(dataMod().getTcData("TcDinnerAttend"), {{"HavingDinnerType", way}, {"DinnerType", dinnerType}});
}

bool DinnerMod::getHasCrossDinner() { return bool(dataMod().getTbData()["HasCrossDinner"]); }

bool DinnerMod::havingWarZone() {
    const Value allies = dataMod().getRoleData("CrossAlliesData"), start = allies["CampaignStartTime"];
    return allies["AlliesId"] && start && dataMod().getNowTime() > dateToSec(start);
}

std::string DinnerMod::getWarZoneName(const Value& serverId) { return "[" + getZoneLabel(serverId) + "]"; }
std::string DinnerMod::getServerName(const Value& serverId) { return "【" + getZoneLabel(serverId) + "】"; }
