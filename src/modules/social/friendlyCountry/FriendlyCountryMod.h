// The player's friends, of this server or of others. Applications, visits, seats and gifts have modules of their own,
// which keep their lists in the store of this one.
#pragma once
#include "modules/Module.h"
#include "modules/NewerChanges.h"

class FriendlyCountryMod : public Module {
public:
    // {FriendIdList, FriendDict, RoleInfoDict, ...}: it begins with the login's friends, and entering replaces it whole.
    // Only `FriendIdList` tells who is a friend; the record of a former one stays.
    Value getFriendCountryData() const { return login.store; }
    void setFriendCountryData(Key name, const Value& value) { login.store.set(name, value); }
    void enterFriendCountry(Reply done);
    NewerChanges changes;    // to what a reply may replace

    Value getFriendRecord(const Value& roleId) const { return login.store["FriendDict"][roleId]; }
    Value getFriendInfo(const Value& roleId) const;    // all that a screen shows of a role, by name
    static Value readRoleInfo(const Value& info);      // of a stranger, from his list as any reply has it
    bool judgeIsFriend(const Value& roleId) const;
    bool checkGotFriend() const { return login.store["FriendIdList"].size() != 0; }
    bool judgeLoveRelation(const Value& roleId) const;
    Value getSortFriendList(int sortType) const;    // their ids, by a CROSS_FRIENDLY::SORT_TYPE

    // Changes. An id stands in the list once, and keeps its place.
    enum class Place { first, last };
    void addFriend(const Value& news, Place place);                  // {AddFriendId, AddFriendDict, AddRoleInfo}
    bool setIntimacy(const Value& roleId, const Value& intimacy);    // false without a number or a record to hold it
    void tellIntimacy(const Value& roleId) const;
    void cutOffFriendCountry(const Value& friendId, Callback<> done);
    void setFriendSpecialAttention(const Value& friendId, Reply done);    // gives it, or takes it away

    // The friends whose chat the player has never looked at
    Value getFriendNoSeeList() const { return login.unseen; }
    Value ifHaveFriendNoSee();    // works the list out anew
    void getBeFriendedNoSeeList(const Value& friendIds, Callback<> done);

    // Friends on other servers
    static bool getCrossFriendlyUnlockStatus();
    struct Opening {
        bool isOpen;
        std::int64_t daysLeft;
    };
    static Opening checkCrossFriendlyIsOpen();
    static std::string showFriendlyServerAndName(const Value& serverId, const Value& name);

    static int getBgId();      // 1 to 3, by the hour
    void addPushListener();    // until the logout; a second call adds nothing

private:
    struct Login {
        Value store = Value::table(), unseen = Value::table();
    };

    using Pushes = std::vector<std::pair<std::string, Listener>>;

    void init() override;
    void listFriends(const Value& records);
    void removeFriend(const Value& roleId);
    Pushes pushListeners();
    static void showSpecialGift(const Value& push);

    Login login;
    const Pushes pushes = pushListeners();
    Listener onSpecialGift{&FriendlyCountryMod::showSpecialGift};
};

inline FriendlyCountryMod& friendlyCountryMod() { return module<FriendlyCountryMod>(); }

namespace friendlyCountry {
inline Value store() { return friendlyCountryMod().getFriendCountryData(); }
}
