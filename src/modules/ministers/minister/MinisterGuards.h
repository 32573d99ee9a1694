// The guards of ministers, who are raised with guard items.
#pragma once
#include "value/value.h"

class MinisterGuards {
public:
    Value getTcMinisterGuard(const Value& level, const Value& guardId) const;
    Value getGuardCfgById(const Value& guardItemId) const;    // the item's row
    bool checkGuardCanSee(const Value& guardId) const;        // on this channel
    std::int64_t getMaxGuardStarShow(const Value& guardId) const;
    bool isSpecialGuard(const Value& guardId) const;
    std::int64_t getGuardAptitudeAdd(std::int64_t level, const Value& guardId) const;    // what this level adds
    Value getMinisterGuardRatio(int attributeType, const Value& level, const Value& guardId) const;

    Value getGuardLv(const Value& ministerId) const;    // of the guard shown with the minister
    Value getGuardLv(const Value& ministerId, const Value& guardId) const;
    std::int64_t getAllGuardLv(const Value& ministerId) const;    // the stars of all his guards
    std::int64_t getAllMinisterGuardMaxLv(const Value& guardId) const;
};
