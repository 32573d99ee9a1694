/*
 * Manages the places that take a minister out of the drill: loading them, buying one, putting a
 * minister in and calling him back. A reply changes the stored place and the minister's status
 * together before the caller hears of it. Both moves can change the drill status too, and putting
 * someone in can also change the battle.
 */
#include "modules/court/drill/DrillMod.h"
#include "modules/court/drill/DrillRequestMod.h"
#include "modules/court/drill/replies.h"
#include "modules/ministers/minister/MinisterMod.h"

namespace {
// Writes into the minister's own record. An unknown minister or a reply without a status changes
// nothing.
void takeStatus(const Value& ministerId, const Value& reply) {
    const Value minister = ministerMod().getMinisterInfo(ministerId), status = reply["MinisterStatus"];
    if (minister && status) minister.set("Status", status);
}
}

void DrillRequestMod::getSaveMinsiterData(Reply done) {
    send(11720, {}, [=](const Value& reply) {
        if (const Value records = reply["SeclusionRecords"]) drillMod().setSeclusions(records);
        done(reply);
    });
}

void DrillRequestMod::buyDrillSeclusion(const Value& seclusionId, Reply done) {
    send(11721, {{"SeclusionId", seclusionId}}, [=](const Value& reply) {
        if (const Value bought = reply["SeclusionRecord"]) drillMod().addNewSeclusion(bought);
        drill::takeGold(reply);
        done(reply);
        eventManager().dispatchEvent("drill_unlock_seclusion", reply);
    });
}

void DrillRequestMod::setMinisterInSeclusion(const Value& seclusionId, const Value& ministerId, Reply done) {
    send(11722, {{"SeclusionId", seclusionId}, {"MinisterId", ministerId}}, [=](const Value& reply) {
        // Only who is there and since when is taken over; the other fields of the stored place
        // stay.
        if (const Value place = drillMod().getDrillSeclusionInfo(seclusionId))
            place.merge(picked(reply["SeclusionRecord"], {"MinisterId", "CreatedAt"}));
        takeStatus(ministerId, reply);
        // The battle is touched only if status and record come together, so that one is not
        // renewed without the other. The enemy is brought up to date before the event makes
        // listeners read him.
        if (reply["DrillStatus"] && reply["DrillBattleRecord"]) {
            drill::takeBattle(reply);
            drillMod().updateEnemyInfo(reply);
            eventManager().dispatchEvent("drill_info_update");
        }
        done(reply);
    });
}

void DrillRequestMod::callSafeMinisterBack(const Value& seclusionId, Reply done) {
    send(11723, {{"SeclusionId", seclusionId}}, [=](const Value& reply) {
        if (const Value place = drillMod().getDrillSeclusionInfo(seclusionId)) {
            // Has to come before the loop, which overwrites `MinisterId`: after it the place no
            // longer tells who is coming back.
            takeStatus(place["MinisterId"], reply);
            // Each field is set even if the reply has no value for it, which is how the place
            // becomes empty.
            for (const char* field : {"MinisterId", "CreatedAt"}) place.set(field, reply["SeclusionRecord"][field]);
        }
        drill::takeGold(reply);
        drillMod().updateDrillStatus(reply["DrillStatus"]);
        done(reply);
    });
}
