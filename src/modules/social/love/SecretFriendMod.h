// Secret friends: players met through a dating demand, with whom one whispers. Their entries are a `love::person`.
#pragma once
#include "modules/Module.h"
#include "modules/NewerChanges.h"
#include "value/lists.h"

class SecretFriendMod : public Module {
public:
    bool judgeIsLoveFriend(const Value& roleId) const { return containsId(login.ids, roleId); }
    bool getIsMyFriend(const Value& roleId) const { return judgeIsLoveFriend(roleId); }
    int getSecretFriendCount() const { return login.ids.size(); }
    Value getSecretFriendIds() const { return login.ids; }
    void setSecretFriendIds(const Value& ids) { login.ids = joined({ids}); }
    NewerChanges& changes() { return login.changes; }
    // {PrivateId, FriendSrvId, ReadTimeStamp} by role id. A friend who was removed stays in it.
    Value getFriendChatData() const;

    void secretFriendInfo(Reply done);
    Value getSecretFriendList() const { return login.entries; }
    void setSecretFriendInfo(const Value& entries);    // adds them; unread talks come first, then the latest
    void setOneSecretFriendInfo(const Value& entry);

    void addSecretFriend(const Value& roleId, Reply done);    // and greets him a second later
    void addSecretFriendData(const Value& reply);
    void deleteSecretFriend(const Value& privateId, Callback<> done = {});
    void deleteSecretFriendPush(const Value& roleIds);

    // Whether others may make the player their secret friend
    void setSecretStatus(const Value& status, Reply done);
    Value getSecretSettingStatus() const;
    void setSecretSettingStatus(const Value& status) { login.setting = status; }

private:
    struct Login {
        Value ids = Value::table(), entries = Value::table(), setting;
        NewerChanges changes;
    };

    void init() override;

    Login login;
};

inline SecretFriendMod& secretFriendMod() { return module<SecretFriendMod>(); }
