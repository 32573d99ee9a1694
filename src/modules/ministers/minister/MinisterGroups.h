// Some ministers form a group, in which they are strengthened. The group's records are keyed by the ministers' ids.
#pragma once
#include "value/value.h"

class MinisterGroups {
public:
    Value getMinisterGroupInfo(const Value& groupId) const;
    Value getGroupOf(const Value& ministerId) const;    // the record of the minister's own group
    void setMiniserGroup(const Value& group) const;
    bool judgeIfHaveMinister(const Value& ministerId, const Value& groupId) const;

    // A minister without a group has level 0.
    std::int64_t getStrengthen(const Value& ministerId, const Value& groupId) const;
    Value getStrengthenWithMinisterId(const Value& ministerId) const;
    void nStrengthenMinister(const Value& ministerId, const Value& groupId, const Value& level) const;
    void nAddStrengthenMinister(const Value& ministerId, const Value& groupId, const Value& amount) const;

    // The record of the minister's own group, to be written into: made if there is none yet
    Value makeGroupOf(const Value& ministerId) const;

private:
    static Value makeGroup(const Value& groupId);
};
