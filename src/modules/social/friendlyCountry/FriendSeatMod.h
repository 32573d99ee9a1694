// How many friends the player may have: seats come with the VIP level and the role level, and some are bought.
#pragma once
#include "modules/Module.h"

class FriendSeatMod : public Module {
public:
    static std::int64_t getFriendMax(const Value& vipLevel = {}, const Value& roleLevel = {});    // or the player's own
    static std::int64_t getBoughtSeats();                                                         // are among them
    static std::int64_t getMostSeats();    // at the top levels, with one more for gold while any is on sale

    // The friends' ids in a CROSS_FRIENDLY::SORT_TYPE, an empty record for each free seat, then {goldLock} for a seat to
    // buy and {lock} for one to earn.
    static Value getFriendBoxList(int sortType);

    struct Terms {
        Value vipLevel, roleLevel;    // each none if it gives no further seat
    };
    static Terms getNextSeatUnlockTerm();

    static Value getTcFriendSeatExtension();    // a row for each seat that gold buys
    void unlockFriendSeatByGold(const Value& seatId, Reply done);
};

inline FriendSeatMod& friendSeatMod() { return module<FriendSeatMod>(); }
