/*
 * Builds a minister's talent list from his group's table row and tells from the stored group which
 * talents are active.
 */
#include "modules/ministers/minister/MinisterTalentMod.h"

#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "value/lists.h"

namespace {
struct GroupTalent {
    int group, talentType;
};
// A minister of group 5, say, gets the entry -2 at level 0, which the sort puts ahead of talents
// with higher levels.
constexpr GroupTalent groupTalents[] = {{1, 0}, {2, -1}, {5, -2}, {6, -3}};
}

Value MinisterTalentMod::getMinisterTalentList(const Value& ministerId) const {
    const Value row = ministerCfgMod().getTcMinisterGroup(ministerId);
    if (!row["TalentUnlock"]) return {};
    Value talents = Value::table();
    for (const auto& [group, talentType] : groupTalents)
        if (row["GroupId"].integer() == group) talents.push({{"TalentType", talentType}, {"UnlockLv", 0}});
    // The field's name is the unlock level and its value the talent type.
    for (auto [level, talentType] : row["TalentUnlock"].fields())
        talents.push({{"TalentType", talentType}, {"UnlockLv", level.integer()}});
    sortBy(talents, [](const Value& talent) { return talent["UnlockLv"].integer(); });
    return talents;
}

bool MinisterTalentMod::checkMinisterTalentAlreadyActivated(const Value& ministerId, const Value& talentType) const {
    // Active talents are kept in the group under each minister's id as text, so the id is
    // converted before the lookup.
    return containsId(ministerMod().getGroupOf(ministerId)["Talent"][ministerId.text()], talentType);
}
