/*
 * Sends the invitation requests and keeps the lists of people to invite by kind. Searching and
 * inviting use the id of the pageant current at the time of the call, while asking for targets and
 * refusing take an id from the caller.
 */
#include "modules/activities/crossBanquet/BanquetInviteMod.h"

#include "modules/activities/crossBanquet/CrossBanquetMod.h"
#include "modules/timed/turnPage.h"
#include "value/lists.h"

namespace {
Value pageant() { return crossBanquetMod().getBanquetActivity(); }
}

void BanquetInviteMod::invitTargetList(const Value& activityId, const Value& targetType, Reply done) {
    send(19786, {{"ActivityId", activityId}, {"TargetType", targetType}}, std::move(done));
}

void BanquetInviteMod::searchOtherRoleInfo(const Value& serviceId, Reply done) {
    send(19790, {{"ActivityId", pageant()["ActivityId"]}, {"ServiceId", serviceId}}, std::move(done));
}

void BanquetInviteMod::inviteFriendJoin(const Value& roleGuid, const Value& serverId, Reply done) {
    send(19787, {{"ActivityId", pageant()["ActivityId"]}, {"InviteRoleGuid", roleGuid}, {"InviteServerId", serverId}},
        std::move(done));
}

void BanquetInviteMod::updataFriendListInfo(int kind, const Value& roleGuid, const Value& isInvite) const {
    // The entries are changed in place within the stored list, so nothing has to be set again
    // afterwards.
    for (const Value& player : getFriendListInfo(kind).items())
        if (isSameId(player["RoleGuid"], roleGuid)) player.set("IsInvite", isInvite);
}

void BanquetInviteMod::getInviteBanquetList(Reply done, const Value& page, int pageSize) {
    const TurnedPage turned = turnPage(pageant, "capturePage", page);
    const auto take = [turned, done](const Value& reply) {
        // A page with invitations sets LastTs back to 1, which clears an earlier "end". It is
        // written before done runs, so the caller can already read it there.
        if (turned.isLast()) pageant().set("LastTs", reply["InviteList"].size() == 0 ? Value("end") : Value(1));
        done(reply);
    };
    // A failed request takes its turn back, so the page it asked for isn't skipped next time.
    send(19789, {{"Page", turned.page}, {"PageSize", pageSize}}, take, [turned](const Value&) { turned.takeBack(); });
}

void BanquetInviteMod::refuseBanquetInvite(const Value& activityId, Reply done) {
    send(19788, {{"ActivityId", activityId}}, std::move(done));
}
