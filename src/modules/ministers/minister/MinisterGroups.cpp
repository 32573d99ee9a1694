/*
 * Keeps the player's records of minister groups, stored under the group's id as text. Readers go
 * through a plain lookup and create nothing, so an unknown group simply yields none or 0. Writers
 * go through makeGroup, which creates the record on first use. Methods that get only a minister
 * find his group in the configuration table first.
 */
#include "modules/ministers/minister/MinisterGroups.h"

#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
Value groupIdOf(const Value& ministerId) { return ministerCfgMod().getTcMinisterGroup(ministerId)["GroupId"]; }
}

Value MinisterGroups::getMinisterGroupInfo(const Value& groupId) const {
    return dataMod().getRoleData("TbMinisterGroupData")[groupId.text()];
}

Value MinisterGroups::getGroupOf(const Value& ministerId) const { return getMinisterGroupInfo(groupIdOf(ministerId)); }

// Replaces the whole record of the group, so the new one must be complete. A record without a
// GroupId has no key to be stored under and is ignored.
void MinisterGroups::setMiniserGroup(const Value& group) const {
    if (const Value id = group["GroupId"]) dataMod().getRoleData("TbMinisterGroupData").set(id.text(), group);
}

Value MinisterGroups::makeGroup(const Value& groupId) {
    const Value group = dataMod().getRoleData("TbMinisterGroupData").make(groupId.text());
    // A new record gets its id at once, because setMiniserGroup refuses a record without one.
    if (!group["GroupId"]) group.set("GroupId", groupId);
    return group;
}

Value MinisterGroups::makeGroupOf(const Value& ministerId) const {
    const Value groupId = groupIdOf(ministerId);
    // For a minister without a group the caller gets a loose table. It can be written into without
    // a check, but nothing of it is kept.
    return groupId ? makeGroup(groupId) : Value::table();
}

bool MinisterGroups::judgeIfHaveMinister(const Value& ministerId, const Value& groupId) const {
    return containsId(getMinisterGroupInfo(groupId)["HasMinisters"], ministerId);
}

std::int64_t MinisterGroups::getStrengthen(const Value& ministerId, const Value& groupId) const {
    return getMinisterGroupInfo(groupId)["StrengthenLv"][ministerId.text()].integer();
}

Value MinisterGroups::getStrengthenWithMinisterId(const Value& ministerId) const {
    return getStrengthen(ministerId, groupIdOf(ministerId));
}

// Sets the level outright, whereas nAddStrengthenMinister adds to it: from level 3, a value of 2
// gives 2 here and 5 there.
void MinisterGroups::nStrengthenMinister(const Value& ministerId, const Value& groupId, const Value& level) const {
    makeGroup(groupId).make("StrengthenLv").set(ministerId.text(), level);
}

void MinisterGroups::nAddStrengthenMinister(const Value& ministerId, const Value& groupId, const Value& amount) const {
    makeGroup(groupId).make("StrengthenLv").add(ministerId.text(), amount);
}
