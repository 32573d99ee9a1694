// Friend seats: the player's ministers study with friends, and friends' ministers on the player's own friend seat.
#pragma once
#include "engine/Callback.h"
#include "modules/Module.h"

class DragonEmperorFriendSeatMod : public Module {
public:
    // The friends' seats, by the type of their list, and `ApplyList`, who asked for the player's own
    Value getSeatsApplyDatas(Key key) const { return login.lists[key]; }

    // Requests. A refusal is a toast; if the list is out of date, `refresh` runs first.
    void getCanApplyFriendSeats(const Value& listType, Reply done = {});
    void toApplyFriendSeatApply(
        const Value& selectRid, const Value& ministerId, Reply done = {}, Callback<> refresh = {});
    void getFriendSeatApplyList(Reply done = {});
    void agreeFriendApplyRecord(const Value& recordId, Callback<> done = {}, Callback<> refresh = {});
    void getFriendSeatStudyAward(Callback<> done = {});

    // The server tells that the player's minister has begun to study with a friend.
    void updateTbMinisterStudyTimes(const Value& notice);

private:
    // What begins anew with every login.
    struct Login {
        Value lists = Value::table();
    };
    void init() override;
    void ask(int action, const Value& fields, Reply agreed, Callback<> refresh);

    Login login;
    Listener onStudyStart{[this](const Value& notice) { updateTbMinisterStudyTimes(notice); }};
};

inline DragonEmperorFriendSeatMod& dragonEmperorFriendSeatMod() { return module<DragonEmperorFriendSeatMod>(); }
