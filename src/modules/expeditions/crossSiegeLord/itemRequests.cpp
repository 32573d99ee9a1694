/*
 * Sends the requests that spend items of the conquest or restore its ministers, and carries the
 * replies into teams, ministers, terrain and stock. Where ministers may recover, the old teams are
 * copied out of the records first, then the reply is taken, and `oldAtkTeams` is set for
 * updateCrossSiegeLordUpdateTeamMinisterCd(), which finds in it who was down. The other requests
 * need no such comparison and leave the taking to sendAndTake(). The screens are told by events
 * after the records have changed.
 */
#include "enum/SIEGE_LORD.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordFightMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordItemMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMinisterMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTeamMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTileMod.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "value/lists.h"

using namespace siegeLord;
using namespace SIEGE_LORD::SIEGE_LORD_ITEM;

namespace {
const char* const healthChanged = "update_cross_siege_lord_main_ui_minister_blood";

// To be asked before the reply is taken, which may bring all teams anew.
Value teamsBefore(const Value& newer) {
    // Teams that the player does not hold yet have no earlier state and are left out, so the
    // result can be shorter than `newer`.
    const Value teams = Value::table();
    for (const Value& team : newer.items())
        if (const Value old = siegeLordTeamMod().getSiegeLordTeamInfo(team["TeamId"])) teams.push(old);
    return teams;
}
}

void SiegeLordItemMod::useWarehouseItem(const Use& use, Reply done) {
    if (isTruce()) return;
    const Value fields = {{"ItemType", use.itemType}, {"ItemId", use.itemId}, {"ItemNum", use.itemNum},
        {"TeamId", use.teamId}, {"MinisterId", use.ministerId}, {"DefRid", use.defRid}};
    // Uses send() and not sendAndTake(), which would store the reply before the old teams could be
    // read.
    send(20223, fields, [this, use, done](const Value& reply) {
        const Value before = teamsBefore(Value::list({reply["Team"]}));
        crossSiegeLordMod().takeReply(reply);
        // Point info means that the item also changed the terrain, so its defenders, its state and
        // the marker of the attack team are brought up to date together.
        if (reply["PointInfo"]) {
            SiegeLordFightMod::takeDefenders(reply);
            siegeLordTileMod().takePointInfo(reply["PointInfo"]);
            siegeLordTeamMod().updateCrossSiegeLordAtkHead();
        }
        takeLeftOfField(reply["RemainItems"]);
        // Has to be set before takeUse(), which may compare the ministers with these teams.
        role().set("oldAtkTeams", before);
        siegeLordTeamMod().updateSiegeLordTeamInfo(use.teamId, reply["Team"]);
        // Comes after the update of the team: an item that dissolves the team empties `AtkTeams`,
        // and that must be the last word.
        takeUse(use, reply);
        done(reply);
    });
}

void SiegeLordItemMod::takeUse(const Use& use, const Value& reply) {
    const Value kind = itemRow(use.itemId)["AddType"];
    siegeLordMinisterMod().updateMinisterData(reply);
    if (kind == REFRESH_TIME) updateCrossSiegeLordUpdateTeamMinisterCd(reply["MinisterData"]);
    if (kind == DISSOLVE_ITEM) {
        role().set("AtkTeams", Value::table());
        tell("update_cross_siege_lord_main_ui_team_scene");
        tell("update_cross_siege_lord_atcTeam_view");
    }
    role().merge(picked(reply, {"AddedBuff"}));
    tell("update_warehouse_item_info");
    // After an attack item, a reply without `SelectBuff` leaves nothing to choose from, so an
    // earlier choice is emptied.
    if (kind == ATTACK_ITEM && !reply["SelectBuff"]) role().set("SelectBuff", Value::table());
    const bool heals = kind == HP || kind == PERCENT_HP || kind == REFRESH_TIME;
    // The main screen shows the health of the attack team, so healing a minister outside it sends
    // no such event.
    if (heals && siegeLordMinisterMod().getSiegeLordMinisterIsAtcFlag(use.ministerId)) tell(healthChanged);
}

// Tells the screens about ministers who were down in the old teams and are now back in a team.
// Example: if 7 was down and 8 was standing, and both have records, 7 gets its two events and 8
// gets none.
void SiegeLordItemMod::updateCrossSiegeLordUpdateTeamMinisterCd(const Value& records) const {
    bool hasToldOfHealth = false;
    for (const Value& team : role()["oldAtkTeams"].items())
        for (const Value& record : filtered(records, {{"MinisterStatus", inTeam}}).items()) {
            const Value id = record["MinisterId"], before = memberOf(team, id);
            if (!before || !isDown(before)) continue;
            tell("cross_siege_lord_recover_team_list_lock_icon" + id.text());
            tell("recover_cross_siege_lord_lock_half_minister" + id.text());
            // The exchange is reached only for a minister of the attack team, so the first of them
            // sets the mark and sends the event. However many recover, health is told once in this
            // call.
            if (siegeLordMinisterMod().getSiegeLordMinisterIsAtcFlag(id) && !std::exchange(hasToldOfHealth, true))
                tell(healthChanged);
        }
}

void SiegeLordItemMod::getCrossSiegeLordRecoverItem(int checkType, Reply done) {
    constexpr int allStand = 22;
    // With the whole team standing there is nothing to recover, so a tip takes the place of the
    // request and `done` is not called.
    if (checkType == ofAttackTeam && siegeLordTeamMod().getSiegeLordAtkTeamsHaveHpNum() == teamSize)
        return tip(allStand);
    send(20240, {{"CheckType", checkType}}, [done](const Value& reply) { done(reply["NeedItem"]); });
}

void SiegeLordItemMod::getCrossSiegeLordRecoverMinisters(int checkType, Reply done) {
    send(20241, {{"CheckType", checkType}}, [this, done](const Value& reply) {
        // Both are read before takeReply(), as the new teams would otherwise hide who was down.
        const Value before = teamsBefore(reply["Teams"]), records = reply["MinisterData"];
        crossSiegeLordMod().takeReply(reply);
        role().set("oldAtkTeams", before);
        for (const Value& team : reply["Teams"].items())
            siegeLordTeamMod().updateSiegeLordTeamInfo(team["TeamId"], team);
        siegeLordMinisterMod().updateMinisterData(reply);
        updateCrossSiegeLordUpdateTeamMinisterCd(records);
        // Goes through all the records, whatever the minister's status, unlike the comparison
        // above, which looks at those in a team.
        for (const Value& record : records.items())
            tell("recover_cross_siege_lord_defend_icon_minister" + record["MinisterId"].text());
        tell(healthChanged);
        takeLeft(reply["RemainItems"]);
        tell("show_hide_one_key_recover_btn_cross_siege_lord_defend_icon_minister");
        done(reply);
    });
}

void SiegeLordItemMod::useSpecialItemAward(const Value& items, Reply done) {
    if (isTruce()) return;
    // The list of items travels as JSON text in a single field.
    sendAndTake(20261, {{"ItemList", tableOr(items).json()}}, [this, done](const Value& reply) {
        takeLeftOfField(reply["RemainItemList"]);
        tell("update_cross_siege_lord_role_data");
        tell("update_cross_siege_lord_prestige");
        done(reply);
    });
}

void SiegeLordItemMod::getUseItemRecoverVit(std::int64_t count, Reply done) {
    if (isTruce()) return;
    sendAndTake(20260, {{"Count", count}}, [this, done](const Value& reply) {
        takeLeftOfField(reply["RemainItemList"]);
        // The reply's `TotalVitBag` is merged into the player's record before `done`, so the
        // caller can read the new total there.
        role().merge(picked(reply, {"TotalVitBag"}));
        done(reply);
    });
}

void SiegeLordItemMod::getSiegeLordVit(const Value& hopeVit, const Value& affairId, Reply done) {
    // In a truce the request is dropped and `done` stays uncalled. Otherwise `done` gets the reply
    // after the records have taken it.
    if (!isTruce()) sendAndTake(20237, {{"HopeVit", hopeVit}, {"AffairId", affairId}}, done);
}
