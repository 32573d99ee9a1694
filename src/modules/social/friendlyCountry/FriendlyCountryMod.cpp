/*
 * Keeps the login's friends in one store: a list of ids, and beside it tables of records and role
 * lists that are looked up by id. The login data fill it first, the reply to 15231 replaces it
 * whole, and pushes and the player's own actions then alter it. A change that such a reply could
 * wipe out goes through `changes`, which makes it again on what the reply brought. Questions read
 * the store afresh at every call, so they follow a replacement without being told.
 */
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"

#include "enum/CROSS_FRIENDLY.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/social/chat/ChatFriendMod.h"
#include "modules/social/friendlyCountry/FriendVisitMod.h"
#include "modules/social/friendlyCountry/roleInfo.h"
#include "tools/displayNames.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

#include <tuple>

using namespace friendlyCountry;

namespace {
std::int64_t ownServer() { return loginMod().getData("sid").integer(); }
}

// Starts from an empty record, so that nothing of an earlier login remains. Only push1206 is heard
// from here on; the others wait for addPushListener.
void FriendlyCountryMod::init() {
    login = {};
    listFriends(dataMod().getRoleData("LoginDataOfFriendSys")["FriendDict"]);
    hear("push1206", onSpecialGift);
}

// The ids are the keys of the records, taken as text: records under 7 and 9 give the list "7",
// "9". Both fields are set together, so that they agree, and the rest of the store is left alone.
void FriendlyCountryMod::listFriends(const Value& records) {
    const Value ids = Value::table();
    for (const auto& [id, record] : records.fields()) ids.push(id.text());
    login.store.merge({{"FriendDict", tableOr(records)}, {"FriendIdList", ids}});
}

void FriendlyCountryMod::enterFriendCountry(Reply done) {
    // `redo` is marked before the request leaves. A friend added or removed while it travels is
    // therefore not lost when the reply replaces the store.
    send(15231, {}, [this, done, redo = changes.fromNow()](const Value& reply) {
        login.store = picked(reply, {"HaveVisit", "ApplyRedDot", "FriendVisitList", "RoleInfoDict", "TarnelDict"});
        login.store.set("CoupleRid", reply["CoupleRid"].text());
        listFriends(reply["FriendDict"]);
        // This has to follow listFriends, which would overwrite the repeated changes. The unseen
        // list comes after both, since it is worked out from the final records.
        redo();
        ifHaveFriendNoSee();
        done(reply);
    });
}

Value FriendlyCountryMod::readRoleInfo(const Value& info) {
    using namespace roleInfo;
    // A list without a server at place 12 belongs to a role of the player's own server.
    return {{"RoleLv", info[level]}, {"Sex", info[sex]}, {"VipLv", info[vipLevel]}, {"Name", info[nickName]},
        {"HeadId", info[head]}, {"TitleId", info[title]}, {"OnlineTime", info[onlineTime]},
        {"SmallHeadId", info[smallHead]}, {"HeadFrameId", info[headFrame]}, {"LastSeasonDan", info[lastSeasonDan]},
        {"ServerId", info[server] ? info[server] : ownServer()}};
}

Value FriendlyCountryMod::getFriendInfo(const Value& roleId) const {
    const Value hall = login.store["TarnelDict"][roleId], info = login.store["RoleInfoDict"][roleId];
    const Value shown{{"RoleGuid", roleId}, {"tarnelGemLv", hall[1]}, {"isTarnelGemLv", hall[2]}};
    // Without a role list the caller gets just the id and the two hall fields, so the name, level
    // and the rest may be missing.
    if (!info) return shown;
    const Value record = getFriendRecord(roleId);
    shown.merge(readRoleInfo(info));
    shown.merge({{"FriendlyDegrees", record["IntimacyNum"]}, {"BuildTime", record["BuildTime"]},
        {"ClothesColor", record["ClothesColor"]}});
    return shown;
}

bool FriendlyCountryMod::judgeIsFriend(const Value& roleId) const {
    return containsId(login.store["FriendIdList"], roleId);
}

bool FriendlyCountryMod::judgeLoveRelation(const Value& roleId) const {
    return isSameId(roleId, login.store["CoupleRid"].text());
}

Value FriendlyCountryMod::getSortFriendList(int sortType) const {
    using namespace CROSS_FRIENDLY::SORT_TYPE;
    const auto isNear = [this](const Value& id) {
        return isSameId(login.store["RoleInfoDict"][id][roleInfo::server], ownServer());
    };
    // A friend is dropped only if the type asks for the other kind of server: OTHER_SERVER drops
    // the near ones, OWN_SERVER the far ones. Any other type keeps both.
    const Value ids = filter(login.store["FriendIdList"],
        [&](const Value& id) { return sortType != (isNear(id) ? OTHER_SERVER : OWN_SERVER); });
    if (sortType == NONE) return ids;

    // The groups are listed in this order, so moving a name here moves its friends on the screen.
    enum Group { spouse, favoured, near, far, visited };
    sortBy(ids, [&](const Value& id) {
        const Value record = getFriendRecord(id);
        const bool hasAttention = record["IsAttention"] == 1;
        // The first match decides. A friend with attention who also has a visit record goes to
        // `visited`, where the attention still puts him ahead of the others.
        const Group group = judgeLoveRelation(id)                  ? spouse
                            : friendVisitMod().getVisitsRecord(id) ? visited
                            : hasAttention                         ? favoured
                            : isNear(id)                           ? near
                                                                   : far;
        // Smaller comes first. Attention gives false, which precedes true; the minus sign puts an
        // intimacy of 500 (-500) before one of 20 (-20); equals go by BuildTime, compared as text.
        return std::tuple(group, !hasAttention, -record["IntimacyNum"].integer(), record["BuildTime"].text());
    });
    return ids;
}

// News of someone already listed leaves his place as it is but still replaces his record and role
// list.
void FriendlyCountryMod::addFriend(const Value& news, Place place) {
    const std::string id = news["AddFriendId"].text();
    if (id.empty()) return;
    // The change may run a second time after this call has ended, so it holds copies of its
    // arguments and looks the store up each time.
    changes.make([=, this] {
        const Value ids = login.store.make("FriendIdList");
        // Places count from 1: with three friends, `last` inserts at 4.
        if (!judgeIsFriend(id)) ids.insert(place == Place::first ? 1 : ids.length() + 1, id);
        if (const Value record = news["AddFriendDict"]; record.isTable())
            login.store.make("FriendDict").set(id, record);
        if (const Value info = news["AddRoleInfo"]) login.store.make("RoleInfoDict").set(id, info);
        ifHaveFriendNoSee();
    });
    // Kept outside the change, so that it is not repeated with it.
    chatFriendMod().deleteLoveChat(id);
}

void FriendlyCountryMod::removeFriend(const Value& roleId) {
    changes.make([=, this] {
        login.store.make("FriendIdList").removeIf([&](const Value& id) { return isSameId(id, roleId); });
    });
}

bool FriendlyCountryMod::setIntimacy(const Value& roleId, const Value& intimacy) {
    if (!intimacy || !getFriendRecord(roleId).isTable()) return false;
    changes.make([=, this] {
        // The record is looked up again here, because a repeated change meets another store, in
        // which it may be absent.
        if (const Value record = getFriendRecord(roleId); record.isTable()) record.set("IntimacyNum", intimacy);
    });
    return true;
}

// setIntimacy only stores the number, and telling is left to its caller. Call this afterwards, as
// the second event reads the number from the store.
void FriendlyCountryMod::tellIntimacy(const Value& roleId) const {
    eventManager().dispatchEvent("update_friendly_country_friendliness", roleId);
    eventManager().dispatchEvent("update_give_gift_friendly_intimacy_num",
        {{"rid", roleId}, {"intimacyNum", getFriendRecord(roleId)["IntimacyNum"]}});
}

void FriendlyCountryMod::cutOffFriendCountry(const Value& friendId, Callback<> done) {
    send(15235, {{"FriendId", friendId}}, [this, done](const Value& reply) {
        // Visits and list are both brought up to date before the events go out, so that listeners
        // who read them find the friend gone.
        friendVisitMod().removeVisitsOf(reply["RemoveFriendId"]);
        removeFriend(reply["RemoveFriendId"]);
        for (const char* event :
            {"update_friendly_country_list", "alliance_friend_chat_update_prompt", "updataTabeRedPoint"})
            eventManager().dispatchEvent(event);
        done();
    });
}

void FriendlyCountryMod::setFriendSpecialAttention(const Value& friendId, Reply done) {
    send(15249, {{"FriendId", friendId}}, [=, this](const Value& reply) {
        const Value record = getFriendRecord(friendId), attention = reply["IsAttention"];
        if (attention && record.isTable()) {
            // The place of the text for attention taken away. Attention given adds 1, which leads
            // to text 25.
            constexpr int removed = 24;
            record.set("IsAttention", attention);
            eventManager().dispatchEvent("update_friendly_country_list");
            toast(cfgManager().contents("FRIENDLY_COUNTRY")["GIFT_SHOP"][removed + attention.within(0, 1)].text());
        }
        done(reply);
    });
}

// A record without a ReadTimeStamp counts as unseen. Whatever changes the records has to call this
// again, since getFriendNoSeeList returns the last result.
Value FriendlyCountryMod::ifHaveFriendNoSee() {
    login.unseen = Value::table();
    for (const auto& [id, record] : login.store["FriendDict"].fields())
        if (!record["ReadTimeStamp"]) login.unseen.push(id.text());
    return login.unseen;
}

void FriendlyCountryMod::getBeFriendedNoSeeList(const Value& friendIds, Callback<> done) {
    const Value fields{{"ReadTimeStamp", ""}, {"FriendIdList", tableOr(friendIds).json()}};
    send(18022, fields, [this, done, redo = changes.fromNow()](const Value& reply) {
        login.unseen = tableOr(reply["IsViewRidList"]);
        // A repeated addFriend works the unseen list out from the records again, so a friend who
        // came in the meantime is considered too.
        redo();
        done();
    });
}

bool FriendlyCountryMod::getCrossFriendlyUnlockStatus() {
    return versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::FRIENDLY_COUNTRY::CROSS_FRIENDLY);
}

FriendlyCountryMod::Opening FriendlyCountryMod::checkCrossFriendlyIsOpen() {
    const std::int64_t days =
        dataMod().getEnvCfg("CrossFriendServerOpenDay").integer() + getPassDay(dataMod().getServerOpeningDate());
    return days > 0 ? Opening{false, days} : Opening{true, 0};
}

std::string FriendlyCountryMod::showFriendlyServerAndName(const Value& serverId, const Value& name) {
    return getCrossFriendlyUnlockStatus() ? getServerName(serverId, name.text()) : name.text();
}

int FriendlyCountryMod::getBgId() {
    const std::int64_t hour = dateRecord(dataMod().getNowTime())["hour"].integer();
    // Whole hours are compared, so 8:59 still gives 1; 9 to 16 give 2, and later hours 3.
    return hour <= 8 ? 1 : hour <= 16 ? 2 : 3;
}
