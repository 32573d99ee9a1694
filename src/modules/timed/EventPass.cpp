/*
 * Derives the pass card and its red flag from the role record, and claims awards by stage or all
 * at once. Both claims go through `sendClaim`, which takes over the claimed state of the tracks
 * before it saves the awards and runs `done`, so that a card built in `done` is up to date.
 */
#include "modules/timed/EventPass.h"

Value EventPass::card() const {
    const Value own = role();
    return passCard(rows(), {{"ActiveValue", own[setup.value]}, {"ActiveFreeAwardStat", own["ActiveFreeAwardStatus"]},
                                {"ActiveSpecialAwardStat", own["ActiveSpecialAwardStatus"]},
                                {"SpecialAwardLock", own["RechargeUnlockType"].integer()}});
}

Value EventPass::specialAwardList() const { return mostValuableFirst(specialAwards(event.templateRows(setup.table))); }

void EventPass::updateRed() {
    // Without `JoinStatus` the flag goes out, and the card is not even built.
    event.reds().set("ActiveRed", role()["JoinStatus"] && hasPassAward(card(), rows().size(), setup.unlocks));
}

void EventPass::claim(const Value& stageId, Reply done) {
    sendClaim(setup.claimAction, {{"StageId", stageId}}, std::move(done));
}

void EventPass::claimAll(Reply done) { sendClaim(setup.claimAllAction, {}, std::move(done)); }

void EventPass::sendClaim(int action, Value fields, Reply done) {
    send(action, std::move(fields), [this, done](const Value& reply) {
        takeClaims(reply);
        saveAwards(reply);
        done(reply);
    });
}

void EventPass::takeClaims(const Value& reply) {
    for (const char* track : {"ActiveFreeAwardStatus", "ActiveSpecialAwardStatus"}) role().set(track, reply[track]);
}
