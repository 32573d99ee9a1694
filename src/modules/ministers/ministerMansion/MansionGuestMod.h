// Who may live in the houses of a mansion, and which mansions and houses have a red mark.
#pragma once
#include "modules/Module.h"

#include <utility>

class MansionGuestMod : public Module {
public:
    enum HouseStatus {
        ownersRarity = 1,
        higherRarity,
        rankTooLow,
        isGuest,    // of any house
        belowCurrentGuest,
        suitable,
        isPrince
    };
    // Records of the roster, each with its `houseStatus` and, to put the suitable ones first, `sort`; and the owner's
    // rarity
    std::pair<Value, std::int64_t> getMinisterMansionMinisterList(
        const Value& ownerId, const Value& currentGuestId) const;
    bool isCanRecruitNpc(const Value& orderId) const;
    std::int64_t getMinisterMansionLastChangeTime() const;    // seconds until a guest can be changed again

    bool awaitsName(const Value& orderId) const;     // it has none, and its owner's rank allows one
    bool awaitsGuest(const Value& orderId) const;    // a minister is free for one of its houses
    bool getMinisterMansionMainSceneRed(const Value& orderId) const;
    struct HouseNews {
        bool canExpand = false, canRise = false, canChangeStranger = false;
    };
    HouseNews newsOf(const Value& orderId, const Value& houseId) const;    // of an empty house none
    Value getMinisterMansionSecondSceneRed(const Value& orderId, const Value& houseId) const;    // {HouseId: marked}

private:
    bool hasFreeGuest(const Value& mansion) const;
};

inline MansionGuestMod& mansionGuestMod() { return module<MansionGuestMod>(); }
