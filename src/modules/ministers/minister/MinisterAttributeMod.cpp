/*
 * Adds up ministers' attributes and aptitudes, and carries changes of the attributes on to the
 * national power. A new list takes the place of the old one in the minister's record, and the
 * differences of the four sums go to the role's indicators. A list can also wait until a show has
 * ended; it is dropped as soon as another is stored for the same minister. replaceQuietly stores
 * its list without reporting it.
 */
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/namedParts.h"
#include "modules/player/role/RoleMod.h"
#include "value/lists.h"

namespace {
// How the national power learns why it changed.
enum Reason { severalMinisters = 130, oneMinister = 140 };

// For a minister the player does not have, the configured aptitude serves, which makes previews
// possible.
Value aptitudeOf(const Value& ministerId) {
    const Value minister = ministerMod().getMinisterInfo(ministerId);
    return (minister ? minister : ministerCfgMod().getMinisterCfg(ministerId))["Aptitude"];
}

// Compares the sums, not the single parts: Base 100 and Buff 20 against a new Base 110 and Buff 40
// gives 30.
Value differences(const Value& newList, const Value& oldList) {
    Value changes = Value::table();
    for (int type = 1; type <= 4; ++type) changes.push(sumOfParts(newList[type]) - sumOfParts(oldList[type]));
    return changes;
}

bool hasChange(const Value& changes) {
    for (Value change : changes.items())
        if (change != 0) return true;
    return false;
}
}

std::int64_t MinisterAttributeMod::getMinisterAttributeWithType(const Value& ministerId, int attributeType) const {
    // PrinceAttribute lies outside the Attribute record and is added here. The differences, which
    // compare Attribute lists alone, do not contain it.
    if (const Value minister = ministerMod().getMinisterInfo(ministerId))
        return saturated(
            sumOfParts(minister["Attribute"][attributeType]) + minister["PrinceAttribute"][attributeType].number());
    // Preview: a base aptitude of 5 gives 5 * 12 + 10 = 70, to which the medal and harem shares
    // are added.
    return saturated(aptitudeOf(ministerId)[attributeType]["Base"].number() * 12 + 10 +
                     ministerMedalAdd(ministerId, attributeType) + ministerHaremAdd(ministerId, attributeType).first);
}

std::int64_t MinisterAttributeMod::getMinisterAttributeTotalAdd(const Value& ministerId) const {
    std::int64_t total = 0;
    for (int type = 1; type <= 4; ++type) total += getMinisterAttributeWithType(ministerId, type);
    return total;
}

std::int64_t MinisterAttributeMod::getMinisterAptitudeWithType(const Value& ministerId, int attributeType) const {
    return saturated(sumOfParts(aptitudeOf(ministerId)[attributeType]));
}

std::int64_t MinisterAttributeMod::getMinisterAptitudeTotalAdd(const Value& ministerId) const {
    return saturated(totalOfParts(aptitudeOf(ministerId)));
}

std::int64_t MinisterAttributeMod::getMinisterBooksTotalAdd(const Value& ministerId) const {
    std::int64_t total = 0;
    for (Value parts : ministerMod().getMinisterInfo(ministerId)["Attribute"].items())
        total += parts["Treasure"].integer();
    return total;
}

Value MinisterAttributeMod::getAllMinisterBaseAttribute() const {
    Value sums = Value::list({0, 0, 0, 0});
    for (Value minister : ministerMod().getRoster().items())
        for (int type = 1; type <= 4; ++type) sums.add(type, minister["Attribute"][type]["Base"].number());
    return sums;
}

Value MinisterAttributeMod::getMinisterListSortByAtt() const {
    const Value roster = ministerMod().getRoster();
    // The total is negated to put the highest first.
    sortBy(roster, [this](const Value& minister) { return -getMinisterAttributeTotalAdd(minister["Id"]); });
    return roster;
}

Value MinisterAttributeMod::getMinisterListSortByPoint() const {
    const Value roster = ministerMod().getRoster();
    // The second number only decides between equal aptitudes: of 300 with 50 and 300 with 80, the
    // latter comes first.
    sortBy(roster, [this](const Value& minister) {
        return std::pair(-getMinisterAptitudeTotalAdd(minister["Id"]), -getMinisterAttributeTotalAdd(minister["Id"]));
    });
    return roster;
}

Value MinisterAttributeMod::replace(const Value& minister, const Value& attributes) {
    const Value old = minister["Attribute"];
    // Whatever is stored now is newer than a list still waiting, so that one must not be applied
    // later.
    login.waiting.erase(minister["Id"].integer());
    minister.set("Attribute", attributes);
    return differences(attributes, old);
}

Value MinisterAttributeMod::compareBaseAttribute(const Comparison& change) const {
    // Without a new list the old one is compared with itself, which gives no change.
    const Value changes =
        differences(change.newAttribute ? change.newAttribute : change.oldAttribute, change.oldAttribute);
    // Only a real difference is passed on. The caller gets the differences in any case, also with
    // notCompare.
    if (hasChange(changes) && !change.notCompare)
        roleMod().addIndicators(changes, {.show = change.bShow, .reason = oneMinister, .rise = change.upPower});
    return changes;
}

void MinisterAttributeMod::updateMinisterAttribute(
    const Value& minister, const Value& attributes, bool show, bool rise) {
    const Value id = minister["Id"], old = minister["Attribute"];
    if (!attributes || !id) return;    // nothing new, or nobody of the player's
    // Must be read before replace, since the total comes from the minister's record. With 1000
    // before and 1250 after, the reported rise is 250.
    const std::int64_t before = rise ? getMinisterAttributeTotalAdd(id) : 0;
    replace(minister, attributes);
    compareBaseAttribute({.oldAttribute = old,
        .newAttribute = attributes,
        .bShow = show,
        .upPower = rise ? Value(getMinisterAttributeTotalAdd(id) - before) : Value()});
}

HeldBack MinisterAttributeMod::holdMinisterAttribute(const Value& minister, const Value& attributes) {
    if (!attributes) return {};
    Waiting& waiting = login.waiting[minister["Id"].integer()];
    // A copy, so that later changes to the caller's list do not reach the waiting one.
    waiting.attributes = attributes.copy();
    // Ends the life that an earlier callback for this minister depends on. It has to come before
    // whileAlive, which ties the new callback to the new life.
    waiting.life.renew();
    return HeldBack(waiting.life.whileAlive([=, this] { updateMinisterAttribute(minister, waitingFor(minister)); }));
}

// Returns by value because replace erases the entry before it stores the list taken from it.
Value MinisterAttributeMod::waitingFor(const Value& minister) const {
    const auto found = login.waiting.find(minister["Id"].integer());
    return found == login.waiting.end() ? Value() : found->second.attributes;
}

void MinisterAttributeMod::replaceQuietly(const Value& minister, const Value& attributes) {
    // A waiting list is applied first, and its gain reported, as replace would drop it and the
    // power would miss that gain. If none waits, this does nothing.
    updateMinisterAttribute(minister, waitingFor(minister));
    replace(minister, attributes);
}

// Sums up the gains of all listed ministers and reports them once: +10 for one and +5 for another
// arrive as 15.
void MinisterAttributeMod::updateMinisterListAttribute(const Changes& changes) {
    const Value gains = Value::list({0, 0, 0, 0});
    bool isChanged = false;
    for (auto [id, change] : changes.ministerList.fields()) {
        const Value minister = ministerMod().getMinisterInfo(id);
        if (!minister) continue;
        // Attribute is left out of this merge, because replace still needs the old list to work
        // out the difference.
        minister.merge(picked(change, {"Aptitude", "EquipmentDict", "FightPower"}));
        if (!change["Attribute"]) continue;
        isChanged = true;
        const Value gained = replace(minister, change["Attribute"]);
        for (int type = 1; type <= 4; ++type) gains.add(type, gained[type]);
    }
    // If only aptitude, equipment or fight power came, the national power is not told.
    if (isChanged)
        roleMod().addIndicators(
            gains, {.show = changes.bShow, .reason = severalMinisters, .rise = changes.showUpPower});
}
