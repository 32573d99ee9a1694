/*
 * Builds the tappable head for the award that headOfRanking() picks from the two sets; the group
 * is also empty when roleUi() gives no picture, so the result is never null.
 */
#include "scene/activity/rank/starHead.h"

#include "modules/activities/activity/awardHeads.h"
#include "ui/RoleUi.h"

GroupPtr showStarMinister(const Value& personal, const Value& alliance, Callback<int, bool> tapped) {
    auto group = std::make_shared<Group>();
    const auto found = headOfRanking(personal, alliance);
    if (!found) return group;
    // Takes copies, as `found` is gone by the time of a tap.
    const auto tell = [tapped, tier = found->tier, isOfAlliance = found->isOfAlliance] { tapped(tier, isOfAlliance); };
    const AwardHead& head = found->head;
    if (const GroupPtr picture = roleUi().starMinisterHead(head.isMinister, head.isDragon, head.id, tell))
        group->insert(picture);
    return group;
}
