#include "modules/activities/crossBanquet/BanquetInviteMod.h"

#include "modules/activities/crossBanquet/CrossBanquetMod.h"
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
    for (const Value& player : getFriendListInfo(kind).items())
        if (isSameId(player["RoleGuid"], roleGuid)) player.set("IsInvite", isInvite);
}

void BanquetInviteMod::getInviteBanquetList(Reply done, const Value& page, int pageSize) {
    const Value before = pageant()["capturePage"], asked = page ? page : Value(before.integer() + 1);
    pageant().set("capturePage", asked);
    const auto take = [done](const Value& reply) {
        pageant().set("LastTs", reply["InviteList"].size() == 0 ? Value("end") : Value(1));
        done(reply);
    };
    const auto stepBack = [before](const Value&) { pageant().set("capturePage", before); };
    send(19789, {{"Page", asked}, {"PageSize", pageSize}}, take, stepBack);
}

void BanquetInviteMod::refuseBanquetInvite(const Value& activityId, Reply done) {
    send(19788, {{"ActivityId", activityId}}, std::move(done));
}
