/*
 * Handles visits in both directions: those the player pays, noted by friend in `HaveVisit`, and
 * those received, kept in `FriendVisitList` until their gifts are collected and after. Both lists
 * lie in the store of the friends, so what is altered here goes through the `changes` of that
 * module and outlasts a fetch under way. Screens read the received visits through
 * `getFriendVisitList`, which filters and sorts them at each call. A friend's history is put
 * together separately, from the reply to the request for details.
 */
#include "modules/social/friendlyCountry/FriendVisitMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"
#include "modules/social/friendlyCountry/roleInfo.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

#include <tuple>

namespace {
constexpr int holiday = 4;

using friendlyCountry::store;
bool isToCollect(const Value& visit) { return visit["Status"] == 0; }

// The lists are fetched along with the friends, so their record of changes is used and not one of
// this module.
void change(const NewerChanges::Change& change) { friendlyCountryMod().changes.make(change); }

void noteVisited(const Value& roleId) {
    if (!roleId) return;
    change([=] {
        // Checked inside the change, so an id is not pushed twice when the change is made again.
        if (!friendVisitMod().getVisitsRecord(roleId)) store().make("HaveVisit").push(roleId.text());
    });
}

bool isOf(FriendVisitMod::Which which, const Value& visit) {
    using Which = FriendVisitMod::Which;
    switch (which) {
    // A visit that still waits counts as recent however old it is.
    case Which::recent: return isToCollect(visit) || !checkTimeYesterday(visit["VisitTime"]);
    case Which::waiting: return isToCollect(visit);
    // Kinds 1 to 3 are ordinary and 4 is the holiday one. A kind above 4 would show under
    // `waiting`, but in neither of the two groups.
    case Which::waitingOrdinary: return isToCollect(visit) && visit["CfgId"].integer() < holiday;
    case Which::waitingHoliday: return isToCollect(visit) && visit["CfgId"] == holiday;
    default: return true;
    }
}

bool hasVisitedToday(const Value& visits) {
    // Records with `IsFriendGift` 1 do not count as the visit of the day.
    for (const Value& visit : visits.items())
        if (isToday(visit["VisitTime"]) && visit["IsFriendGift"] != 1) return true;
    return false;
}
}

void FriendVisitMod::visitFrient(const Visit& visit, Callback<Value> done) {
    const Value fields{{"FriendId", visit.friendId}, {"VisitText", visit.visitText},
        {"ItemType", ITEMTYPE::FRIENDLY_COUNTRY_ITEM}, {"ItemId", visit.itemId}};
    // `done` gets the id as the caller gave it, while the bookkeeping uses the one in the reply.
    send(15237, fields, [done, id = visit.friendId](const Value& reply) {
        friendlyCountryMod().setIntimacy(reply["FriendId"], reply["IntimacyNum"]);
        noteVisited(reply["FriendId"]);
        // Lists count from 1, so this is the first entry: a single visit uses up one kind of item.
        itemMod().updateGoldAndItem(reply["ItemLeft"][1]);
        done(id);
    });
}

void FriendVisitMod::onekeyVisit(const Value& kind, const Value& text, Reply done) {
    send(15245, {{"CfgId", kind}, {"VisitText", text}}, [done](const Value& reply) {
        itemMod().takeLeft(reply["ItemLeft"]);
        for (const auto& [key, news] : reply["FriendIntimacyDict"].fields()) {
            // The keys of the dictionary are the friends' ids, turned into text as `HaveVisit`
            // holds them.
            const Value id = key.text();
            if (friendlyCountryMod().setIntimacy(id, news["IntimacyNum"])) friendlyCountryMod().tellIntimacy(id);
            // Noted even if the intimacy did not change, since the visit took place all the same.
            noteVisited(id);
        }
        // Sent once after the loop, so the list is redrawn with all the new values together.
        eventManager().dispatchEvent("update_friendly_country_list");
        done(reply);
    });
}

bool FriendVisitMod::getVisitsRecord(const Value& roleId) const { return containsId(store()["HaveVisit"], roleId); }

Value FriendVisitMod::getFriendItemInfo(const Value& itemId) {
    const Value rows = dataMod().getTcData("TcItemVisit");
    return itemId ? findRecord(rows, {{"ItemId", itemId}}) : rows;
}

Value FriendVisitMod::getFriendVisitList(Which which) const {
    const Value visits = filter(store()["FriendVisitList"], [which](const Value& visit) {
        // Visits from players who are no longer friends are left out, whatever kind is asked for.
        return friendlyCountryMod().judgeIsFriend(visit["RoleGuid"]) && isOf(which, visit);
    });
    sortBy(visits, [](const Value& visit) {
        const bool isCollected = !isToCollect(visit);
        const Value intimacy = friendlyCountryMod().getFriendRecord(visit["RoleGuid"])["IntimacyNum"];
        // Waiting visits come first and have 0 for both middle keys, so only the time orders them,
        // the latest first. Collected ones go by kind from the highest, then by intimacy, then by
        // time: kind 4 gives -4 and stands before kind 1 with -1.
        return std::tuple(isCollected, isCollected ? -visit["CfgId"].integer() : 0,
            isCollected ? -intimacy.integer() : 0, -dateToSec(visit["VisitTime"]));
    });
    return visits;
}

Value FriendVisitMod::getFriendRecord2(const Value& visitId) const {
    for (const Value& visit : store()["FriendVisitList"].items())
        if (isSameId(visit["VisitId"], visitId)) return visit;
    return {};
}

FriendVisitMod::OfFriend FriendVisitMod::getAppointFriendVisitList(const Value& roleId) const {
    // Starts from the recent visits, so older ones that were collected are missing. `lastOfToday`
    // stays none if the friend has not come today.
    OfFriend found{
        filter(getFriendVisitList(), [&](const Value& visit) { return isSameId(visit["RoleGuid"], roleId); }), {}};
    for (const Value& visit : found.visits.items())
        if (isToday(visit["VisitTime"])) found.lastOfToday = visit;
    return found;
}

Value FriendVisitMod::todayVisitFriend(const Value& visits) {
    Value dates = Value::table();
    for (const Value& visit : visits.items())
        if (isToday(visit["VisitTime"])) dates.push(dateRecord(visit["VisitTime"]));
    return dates;
}

bool FriendVisitMod::judgeIfHaveNoGetFriendVisitList() const {
    // Once the list is there it decides, even when it is empty; until then the hint from the login
    // has to do.
    if (store()["FriendVisitList"]) return getFriendVisitList(Which::waiting).size() != 0;
    return bool(dataMod().getRoleData("LoginDataOfFriendSys")["VisitRedDot"]);
}

void FriendVisitMod::addVisit(const Value& visit) {
    if (!visit.isTable()) return;
    change([=, this] {
        // A fetched list may contain the pushed visit already, so the id is looked up each time
        // the change is made.
        if (!getFriendRecord2(visit["VisitId"])) store().make("FriendVisitList").push(visit);
    });
}

void FriendVisitMod::setHolidayVisitlist(const Value& visitId) {
    change([=, this] {
        // An id that is not in the list is passed over.
        if (const Value visit = getFriendRecord2(visitId)) visit.set("Status", 1);
    });
}

void FriendVisitMod::removeVisitsOf(const Value& roleId) {
    change([=] {
        // The list may not be there yet, and then there is nothing to remove.
        if (const Value visits = store()["FriendVisitList"]; visits.isTable())
            visits.removeIf([&](const Value& visit) { return isSameId(visit["RoleGuid"], roleId); });
    });
}

void FriendVisitMod::receiveVisitRecord(const Value& visitId, bool isOneKey, Callback<Value> done) {
    // Without an id 0 is sent, and `IsOneKey` has a value only when all are collected.
    const Value fields{{"VisitId", visitId ? visitId : 0}, {"IsOneKey", isOneKey ? 1 : Value()}};
    send(15208, fields, [=, this](const Value& reply) {
        itemMod().saveAwardList(reply["Award"]);
        // Marked before `done`, so a screen that reads the list there no longer finds the visit
        // waiting.
        if (!isOneKey) setHolidayVisitlist(visitId);
        done(reply["Award"]);
    });
}

void FriendVisitMod::getVisitRecordInfo(const Value& visitId, Callback<Value> done) {
    send(15241, {{"VisitId", visitId}}, [this, done](const Value& reply) {
        const Value letter = reply["VisitRecordOfText"];
        // A letter without awards has nothing to collect, so reading it is enough to mark it. One
        // with awards waits for `receiveVisitRecord`.
        if (letter["AwardList"].size() == 0) setHolidayVisitlist(letter["VisitId"]);
        done(letter);
    });
}

void FriendVisitMod::getFriendInfoData(const Value& friendId, Callback<Value> done) {
    send(15240, {{"FriendId", friendId}}, [=](const Value& reply) {
        const Value began = friendlyCountryMod().getFriendRecord(friendId)["BuildTime"], online = reply["OnlineTime"];
        // Stands in when the reply has no online time.
        const Value knownOnline = store()["RoleInfoDict"][friendId][friendlyCountry::roleInfo::onlineTime];
        const Value details = picked(reply, {"AllianceName", "Comprehensive", "Rank"});
        // Without a date on which the friendship began, the days count as 0.
        details.merge({{"buildTime", dateToSec(began)}, {"alreadyBuildTime", began ? getPassDayIndex(began) : 0},
            {"OnlineTime", online.text().empty() ? knownOnline : online},
            {"eachVisitsRecord", getEachVisitsRecord(reply, friendId)}});
        done(details);
    });
}

Value FriendVisitMod::getEachVisitsRecord(const Value& reply, const Value& friendId) {
    const Value began = friendlyCountryMod().getFriendRecord(friendId)["BuildTime"];
    // Midnight of the day on which the friendship began. If that was at 15:30, a visit at 09:00 of
    // the same day counts, and one at 23:00 of the day before does not.
    const std::int64_t firstDay = dateToSec(secToDate(dateToSec(began), "00:00:00"));
    const auto counts = [firstDay](const Value& visit) { return dateToSec(visit["VisitTime"]) > firstDay; };
    const Value theirs = filter(reply["FriendVisitList"], counts), own = filter(reply["VisitFriendList"], counts);
    const Value history = joined({theirs, own}), now = secToDate(dataMod().getNowTime());
    sortBy(history, [](const Value& visit) { return -dateToSec(visit["VisitTime"]); });
    // Who has not visited today gets an entry with the present time. Both are inserted after the
    // sorting, at position 1, so they stay on top; the player's own goes in last and thus stands
    // first if both are owed.
    if (!hasVisitedToday(theirs)) history.insert(1, {{"RoleGuid", friendId}, {"VisitTime", now}});
    if (!hasVisitedToday(own)) history.insert(1, {{"RoleGuid", roleMod().getRid().text()}, {"VisitTime", now}});
    return history;
}
