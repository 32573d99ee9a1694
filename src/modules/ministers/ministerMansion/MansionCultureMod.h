// The ranks of houses: culture points raise them, and items of the peerage are worth such points. The items come in
// groups; each of a group is made of several of the group below.
#pragma once
#include "modules/Module.h"

#include <optional>
#include <utility>

class MansionCultureMod : public Module {
public:
    // How many of each group the player has. The items' rows take their `ItemType` and `Count`.
    Value getMinisteMansionPeerageGroup() const;
    Value itemsOf(int group) const;             // their rows: one of each is used at a time,
    std::int64_t unitValue(int group) const;    // for so many points

    // A house with the points that it gathered towards the next rank, and items of one group to use on it
    struct House {
        std::int64_t rank = 0, points = 0;
    };
    bool getMinisterMansionCultureUpgradeFlag(int group, House house, std::int64_t items) const;
    // Points beyond the last rank
    std::int64_t getMinisterMansionCultureItemFlag(int group, House house, std::int64_t items) const;
    std::int64_t getMinisterMansionCultureNeedItmeNum(int group, House house) const;
    bool canRaise(House house) const;    // with all items that the player has

    enum Status { complete = 1, guestIsTooLow = 2, canGrow = 3 };
    Status getMinisterMansionCultureStatus(std::int64_t houseRank, const Value& guestId) const;

    // Points that come back when this minister moves in for the guest
    std::optional<std::int64_t> getMinisterMansionChangeMinisterReturnFlag(
        const Value& house, const Value& minister) const;
    // The same for an NPC. In the first kind the minister's rank allows the house to keep its own.
    std::pair<int, std::int64_t> getNpcChangeMinisterReturnFlag(const Value& house, const Value& minister) const;
    // The same for whoever lives there, if anybody does
    std::int64_t pointsComingBack(const Value& house, const Value& newcomer) const;
};

inline MansionCultureMod& mansionCultureMod() { return module<MansionCultureMod>(); }
