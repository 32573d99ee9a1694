/*
 * Keeps the fan group's progress in one table, `store`. Login fills in the red flag alone;
 * `getEnterFnGroupCmeData` brings the fan count, the reached stage and the claimed stages, and
 * `getFbGroupCmeAward` adds a claim to them. Both may change the flag through `setRed`, which also
 * tells the screens.
 */
#include "modules/rewards/achieve/FanGroupMod.h"

#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/rewards/task/claimed.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "runtime/Switches.h"
#include "value/lists.h"

void FanGroupMod::init() {
    store = Value::table();
    store.set("FbCmeGroupRed", dataMod().getRoleData("FansRedDot"));
}

bool FanGroupMod::checkFbGroupCmeGroupIsOpen() const {
    // Of the red flag the kind is tested and not the value: false still opens the entry, while a
    // missing flag keeps it closed.
    return versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::OTHER::CME_GROUP) &&
           switches().i18n["OPEN_FP_CME_GROUP"] && store["FbCmeGroupRed"].kind() == Value::Kind::truth;
}

bool FanGroupMod::checkIsAlreadyTake(const Value& index) const { return containsId(store["ReceiveIndexList"], index); }

Value FanGroupMod::getAlreadyTakeMaxRecord() const {
    Value highest;
    for (Value index : store["ReceiveIndexList"].items())
        if (!highest || index.integer() > highest.integer()) highest = index;
    return highest;
}

Value FanGroupMod::getStageDetails() const { return tableOr(dataMod().getTcData("TcGroupAchievement")); }

Value FanGroupMod::getStageDetails(const Value& index) const {
    return findRecord(getStageDetails(), {{"Index", index}});
}

Value FanGroupMod::getNextAimData() const { return tableOr(getStageDetails(store["Index"].integer(1) + 1)); }

void FanGroupMod::getEnterFnGroupCmeData(Reply done) {
    send(19601, {}, [=, this](const Value& reply) {
        store.merge(picked(reply, {"FansCount", "Index", "ReceiveIndexList"}));
        // Stage 0 has no award and is in no claimed list, so without this test it would light the
        // red dot.
        const bool hasReachedNone = store["Index"].integer() == 0;
        if (!hasReachedNone && !checkIsAlreadyTake(store["Index"])) setRed(true);
        done(reply);
    });
}

void FanGroupMod::getFbGroupCmeAward(const Value& index, Reply done, Point button, const Value& awards) {
    send(19602, {{"Index", index}}, [=, this](const Value& reply) {
        store.merge(picked(reply, {"FansCount", "Index"}));
        // Just `FansCount` and `Index` are taken from the reply, so the claim is noted here,
        // before the next line looks for it. Claiming stage 2 while stage 3 is reached and
        // unclaimed leaves the flag as it is.
        store.make("ReceiveIndexList").push(index);
        if (checkIsAlreadyTake(store["Index"])) setRed(false);
        receiveBeside(button, awards.copy());
        done(reply);
    });
}

void FanGroupMod::setRed(bool isRed) {
    // Stored before the events, so that a listener who asks gets the new value.
    store.set("FbCmeGroupRed", isRed);
    eventManager().dispatchEvent("update_fb_cem_group_red_visible", isRed);
    eventManager().dispatchEvent("task_update");
}
