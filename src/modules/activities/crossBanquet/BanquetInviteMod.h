// Invitations to pageants: those that the player gives to the current one, and those that he gets.
#pragma once
#include "modules/Module.h"

class BanquetInviteMod : public Module {
public:
    void invitTargetList(const Value& activityId, const Value& targetType, Reply done);
    void searchOtherRoleInfo(const Value& serviceId, Reply done);
    void inviteFriendJoin(const Value& roleGuid, const Value& serverId, Reply done = {});

    // Whom he may invite, of kind 1 or 2: {RoleGuid, IsInvite}
    Value getFriendListInfo(int kind) const { return login.friends.make(kind); }
    void updataFriendListInfo(int kind, const Value& friends) { login.friends.set(kind, friends); }
    void updataFriendListInfo(int kind, const Value& roleGuid, const Value& isInvite) const;

    // Without a page the next. The pageant's `LastTs` is "end" after an empty one.
    void getInviteBanquetList(Reply done, const Value& page = {}, int pageSize = 20);
    void refuseBanquetInvite(const Value& activityId, Reply done = {});

private:
    struct Login {
        Value friends = Value::table();    // by kind
    };

    void init() override { login = {}; }

    Login login;
};

inline BanquetInviteMod& banquetInviteMod() { return module<BanquetInviteMod>(); }
