// What ministers add to the national power.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

#include <utility>

class MinisterAttributeMod : public Module {
public:
    // Works out the four attributes again; a change goes to the national power, shown if wanted.
    void updateMinisterAttribute(const Value& /*minister*/, const Value& /*attributes*/, bool /*show*/ = false) {
        unbuilt();
    }
    struct Changes {
        Value ministerList;
        bool bShow = false, showUpPower = false;
    };
    void updateMinisterListAttribute(const Changes& /*changes*/) { unbuilt(); }

    // Sums over the four attributes, also for a minister the player does not have.
    std::int64_t getMinisterAptitudeTotalAdd(const Value& /*ministerId*/) const { return unbuilt(); }
    std::int64_t getMinisterAttributeTotalAdd(const Value& /*ministerId*/) const { return unbuilt(); }
    Value getMinisterListSortByPoint() const { return unbuilt(); }    // the roster by aptitude, then by attributes

    // The shares of one attribute
    struct Share {
        Value ministerId, curAttribute;
        int attributeType = 1;
        double extraAddNum = 0, extraAddBuff = 0;
    };
    std::int64_t ministerHaloAdd(const Share& /*share*/) const { return unbuilt(); }
    std::int64_t ministerMansionAdd(const Share& /*share*/) const { return unbuilt(); }
    // The consorts' skills: the share, and its flat part
    std::pair<std::int64_t, std::int64_t> ministerHaremAdd(const Value& /*ministerId*/, int /*attributeType*/) const {
        return unbuilt();
    }
    std::int64_t ministerConcubineTitleAdd() const { return unbuilt(); }
    // A percentage for each attribute
    Value getMinisterMansionBuff(const Value& /*ministerId*/) const { return unbuilt(); }

    // The largest of {minister id: multiplier}, and whose it is
    std::pair<double, Value> getStarMinisterBuff(const Value& /*multipliers*/) const { return unbuilt(); }
};

inline MinisterAttributeMod& ministerAttributeMod() { return module<MinisterAttributeMod>(); }
