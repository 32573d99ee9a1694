/*
 * Searches the kept list of recruiting events by group or by minister. Searches run in list order
 * and stop at the first match; a minister is found through the {id, need} pairs in an event's
 * ConfigData.
 */
#include "modules/ministers/minister/FamousMinisters.h"

namespace {
Value neededFor(const Value& ministerId, const Value& activity) {
    for (Value pair : activity["ConfigData"].items())
        if (isSameId(pair[1], ministerId)) return pair[2];
    return {};
}
}

Value FamousMinisters::getFamousMinisterActivityData(Key field, const Value& groupId) const {
    // An event of the group without this field is passed over, so the answer may come from a later
    // one.
    for (Value activity : activities->list.items())
        if (isSameId(activity["GroupId"], groupId) && activity[field]) return activity[field];
    return {};
}

Value FamousMinisters::famousMinisterNeedConfig(const Value& ministerId, const Value& groupId) const {
    // The group's first event with ConfigData decides: if he is not in it, the table is empty and
    // later events are not asked.
    for (Value activity : activities->list.items())
        if (isSameId(activity["GroupId"], groupId) && activity["ConfigData"])
            return tableOr(neededFor(ministerId, activity));
    return Value::table();
}

Value FamousMinisters::getFamousActivityIdWithMinisterId(const Value& ministerId) const {
    for (Value activity : activities->list.items())
        if (neededFor(ministerId, activity)) return activity["ActivityId"];
    return {};
}
