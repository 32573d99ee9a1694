/*
 * Stores the palace that was last shown and answers questions about it. `applyPalaceReply` spreads
 * a reply over the stores, and the methods below read or adjust them; whether the player has a
 * palace at all is asked of the login block in `loveMod` instead. Visitors who come and go are
 * entered through `login.changes`, so that a reply requested earlier can be applied and those
 * changes made again on top of it. The push labels of the palace and its chat belong to the login
 * and go with it.
 */
#include "modules/social/love/LovePalaceMod.h"

#include "enum/loveCfg.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/love/LoveFurnitureMod.h"
#include "modules/social/love/LoveMod.h"
#include "modules/social/love/LoveTables.h"
#include "modules/social/love/entries.h"
#include "tools/lists.h"

// A block that the reply lacks leaves its store untouched. The record has to be stored before the
// prosperity is taken, because `takeOwnProsperity` looks up the owners in it and merges the figure
// into it.
void LovePalaceMod::applyPalaceReply(const Value& reply) {
    if (const Value role = reply["CoupleRole"]) kept->role = tableOr(role);
    if (const Value record = reply["PalaceRecord"]) kept->record = tableOr(record);
    if (const Value layout = reply["PalaceMap"]) {
        kept->layout = joined({layout});
        getLayout().seatHousekeepers(true);
    }
    loveFurnitureMod().takeLists(reply);
    if (const Value roles = reply["ClientShowRoleDict"]) kept->roles = tableOr(roles);
    const Value sport = reply["SportAwardDict"];
    if (sport["AwardList"]) {
        kept->sportAward = sport;
        itemMod().saveAwardList(sport["AwardList"]);
    }
    // Outside the condition above, since prosperity may come without any awards.
    takeOwnProsperity(sport["Prosperity"]);
    // An empty list does not wipe awards that still wait to be shown.
    if (reply["RankAwardList"].size() > 0) kept->rankAwards = reply["RankAwardList"];
}

bool LovePalaceMod::isOwnPalaceNow() const { return !loveMod().getCoupleData("PalaceId").text().empty(); }

bool LovePalaceMod::isOwnPalace(const Value& palaceId) const {
    return isSameId(loveMod().getCoupleData("PalaceId"), palaceId);
}

bool LovePalaceMod::isBuiltPalaceBefore() const { return !loveMod().getCoupleData("SinglePalaceId").text().empty(); }

// Changes the login block alone, which `isOwnPalaceNow` and `isOwnPalace` read; the record of the
// shown palace stays as it is.
void LovePalaceMod::setNewPalaceId(const Value& palaceId) { loveMod().setCoupleData("PalaceId", palaceId); }

// Merges, so a reply that brings one counter, such as `UnlockMusicList`, keeps the others.
void LovePalaceMod::changeCoupleRole(const Value& fields) {
    if (fields.size() > 0) mergeInto(kept->role, fields);
}

// Before the first palace there is no record and the fields are dropped; otherwise a lone
// `MusicId` or `Prosperity` would pass for a palace.
void LovePalaceMod::changePalace(const Value& fields) {
    if (kept->record) kept->record.merge(fields);
}

bool LovePalaceMod::isPalaceOwner() const { return bool(kept->record["PalaceOwnerDict"][roleMod().getRid()]); }

bool LovePalaceMod::isPalaceCouple() const { return kept->record["PalaceType"] == loveCfg::PALACE_TYPE::DOUBLE; }

// The role ids are the keys of the owner dictionary; they are gathered into a list from which
// `partnerAmong` picks.
Value LovePalaceMod::getPalaceCoupleRid() const {
    const Value owners = Value::table();
    for (const auto& [roleId, isOwner] : kept->record["PalaceOwnerDict"].fields()) owners.push(roleId.text());
    return love::partnerAmong(owners);
}

void LovePalaceMod::takeOwnProsperity(const Value& prosperity) {
    if (!prosperity || !isPalaceOwner()) return;
    // Stored before the event goes out, so that listeners read the new figure.
    updateProsperity(prosperity);
    eventManager().dispatchEvent("update_palace_construction_value");
}

// The level is worked out from the prosperity at each call, so there is no stored level to keep in
// step.
Value LovePalaceMod::getCurPalaceCfgByProsperity() const { return LoveTables::levelOf(kept->record["Prosperity"]); }

Value LovePalaceMod::getNextPalaceCfgByProsperity() const { return LoveTables::levelAfter(kept->record["Prosperity"]); }

// A player without an entry counts as having seen level 1. At level 1 that gives 1 < 1, nothing to
// show; at level 3 it gives 1 < 3, until the entry becomes 3.
bool LovePalaceMod::isShowUpgrade() const {
    return kept->record["UpgradeShow"][roleMod().getRid()].integer(1) <
           getCurPalaceCfgByProsperity()["PalaceLv"].integer();
}

// Splits the roles by the owner dictionary, so each of them is either an owner or a visitor. A
// role that the dictionary lacks is a visitor.
Value LovePalaceMod::shownRoles(bool areOwners) const {
    const Value roles = Value::record({});
    for (const auto& [roleId, role] : kept->roles.fields())
        if (bool(kept->record["PalaceOwnerDict"][roleId]) == areOwners) roles.set(roleId, role);
    return roles;
}

Value LovePalaceMod::getOwnCharacterId() const { return kept->roles[roleMod().getRid()]["CharacterId"]; }

Value LovePalaceMod::getVisitorElementId(const Value& roleId) const {
    return findById(kept->layout, "VisitRoleGuid", roleId)["ElementId"];
}

Value LovePalaceMod::getVisitorRid(const Value& elementId) const {
    return findById(kept->layout, "ElementId", elementId)["VisitRoleGuid"];
}

void LovePalaceMod::deleteVisitorData(const Value& elementId) {
    // The element is looked up inside the change, because the change may be made again on a layout
    // that a reply has replaced meanwhile. If that layout no longer has it, nothing happens.
    login.changes.make([=, this] {
        const Value element = findById(kept->layout, "ElementId", elementId);
        if (!element) return;
        kept->layout.removeIf([&](const Value& other) { return other == element; });
        if (const Value roleId = element["VisitRoleGuid"]) kept->roles.set(roleId, {});
    });
}

bool LovePalaceMod::insertVisitorData(const Value& element, const Value& roles) {
    // Worked out before the change, after which the visitor would be found in any case.
    const bool isNew = element.isTable() && !findById(kept->layout, "VisitRoleGuid", element["VisitRoleGuid"]);
    login.changes.make([=, this] {
        // Tested again here: when the change is repeated, the new layout may already hold this
        // visitor, who must not stand there twice.
        if (element.isTable() && !findById(kept->layout, "VisitRoleGuid", element["VisitRoleGuid"]))
            kept->layout.push(element);
        // Roles that are already known keep their data.
        for (const auto& [roleId, role] : roles.fields())
            if (!kept->roles[roleId]) kept->roles.set(roleId, role);
    });
    return isNew;
}

// Leaves the pushes only if the label is for this palace. The answer tells `leaveShownPalace`
// whether there is anything to join again.
bool LovePalaceMod::removePalacePushLabel(const Value& palaceId) {
    const bool isJoined = login.palaceLabel && isSameId(*login.palaceLabel, palaceId);
    if (isJoined) login.palaceLabel.reset();
    return isJoined;
}

void LovePalaceMod::setCurrentChatPalaceId(const Value& palaceId) {
    if (!palaceId) {
        // Takes out the id and erases its label in one step, so no label stays under an id that is
        // forgotten.
        login.chatLabels.erase(std::exchange(login.chatId, {}).text());
        return;
    }
    // Palace 12 has the chat "place_12". Labels are held by chat id, so joining a second chat
    // leaves the first one joined; to switch, call this with no id first.
    login.chatId = "place_" + palaceId.text();
    login.chatLabels[login.chatId.text()] = pushMod().addPushLabel(login.chatId);
}
