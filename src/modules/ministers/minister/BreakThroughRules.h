// Break-throughs: the levels of grouped ministers beyond their strengthening.
#pragma once
#include "value/value.h"

#include <string>

class BreakThroughRules {
public:
    static constexpr int superheroines = 5;    // a group of ministers

    Value getTcMinisterBreakThrough(const Value& ministerId, std::int64_t level) const;
    std::int64_t getMinisterBreakThrough(const Value& ministerId) const;    // the level now
    std::int64_t getMinisterBreakThroughLimit(const Value& ministerId) const;

    struct Unlock {
        bool isOpen = true;
        std::int64_t needStrengthenLv = 0;    // what opens it
    };
    Unlock getUnlockBreakThroughBtn(const Value& ministerId) const;

    struct Answer {
        bool isReady = false;
        std::string reason = {};    // why not; none at the last level
    };
    Answer checkBreakThroughStatus(const Value& ministerId) const;

    // What may be paid in the place of the item that strengthens a minister, or a consort, bound to each other. None
    // for all others.
    enum class Bound { minister = 1, consort };
    Value checkOwlHasControlHalo(const Value& id, Bound kind = Bound::minister) const;

    // The items {type, id} that can be paid with in place of the one that the next step of strength costs, as far as there
    // are enough of them. What can be converted into them counts, too.
    Value replacementsAtHand(const Value& id, Bound kind = Bound::minister) const;
};
