/*
 * Keeps the minister whom the player designates, and stores on the device the book name and the
 * item choice for each player. The designation lives in the local values and in the event's
 * record, and `designate` writes both so that they agree. What goes into the archive is changed in
 * place and then saved.
 */
#include "modules/activities/crossTalentPower/CrossTalentPowerMod.h"

#include "configs/CfgManager.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/timed/StageWindow.h"
#include "tools/random.h"
#include "tools/todayTick.h"
#include "value/lists.h"

namespace {
TodayTick tickOf(const Value& boxKind, bool isSelected = false) {
    return {"crossTalentPower", "confirmPopups", boxKind, isSelected};
}

Value drawBook(const Value& names, const Value& givenOut) {
    // A copy, because the removal below would otherwise shorten the configured list itself.
    Value left = names.copy();
    left.removeIf([&](const Value& name) { return containsId(givenOut, name); });
    // Once every name is given out, the round starts anew. With A, B and C, of which A and C are
    // out, B is drawn; the next call finds none left, clears the list and draws from all three.
    if (left.size() == 0) {
        givenOut.clear();
        left = names;
    }
    const Value drawn = left[randomNumber(1, left.size())];
    givenOut.push(drawn);
    return drawn;
}
}

void CrossTalentPowerMod::init() {
    local.clear();
    hear("__login", onLogin);
}

Value CrossTalentPowerMod::getLocalData() const {
    const Value values = local->values;
    // The first read takes the minister from the event's record, or 0 without one. After that the
    // local value is used, even if the record changes.
    if (!values["ministerId"]) values.set("ministerId", event()["CfgId"].integer());
    return values;
}

void CrossTalentPowerMod::designate(const Value& ministerId) {
    setLocalData("ministerId", ministerId);
    // Without an event this writes to a temporary table and has no lasting effect.
    tableOr(event()).set("CfgId", ministerId);
}

void CrossTalentPowerMod::requestSendMinister(const Value& activityId, const Value& ministerId, Callback<> done) {
    send(15307, {{"ActivityId", activityId}, {"CfgId", ministerId}}, [this, ministerId, done](const Value&) {
        // The opened ranking holds a `CfgId` of its own, so it is updated as well before `done`
        // runs.
        crossRankMod().updateTbCrossActivity("CfgId", ministerId);
        designate(ministerId);
        done();
    });
}

CrossTalentPowerMod::ConfirmResult CrossTalentPowerMod::getConfirmResult(const Value& ministerId) const {
    const Value activity = event(), designated = getLocalData("ministerId");
    // Asked before the designation: without a rank, or outside the running phase, the answer is
    // notInProgress whoever is designated.
    if (activity["ActorRank"].integer() <= 0 || !isNowBetween(activity["StartTime"], activity["EndTime"], Edges::none))
        return {false, Designation::notInProgress};
    if (designated == 0) return {true, Designation::nobody};
    return {true, isSameId(designated, ministerId) ? Designation::thisOne : Designation::another};
}

std::string CrossTalentPowerMod::viewRandomBook() {
    const Value names = cfgManager().contents("CROSS_TALENT_POWER")["BOOK_NAME"], id = getTalentPowerActivityId();
    // Without an event the first name serves, and nothing is drawn or saved.
    if (!id) return names[1].text();
    const Value books = archiveMod().getLocalData().make("TalentRandomBook"), own = books.make(runtime().rid.text());
    if (!own[id]) {
        // `randomList` lies beside the players' own tables, so the players on this device share
        // one round of names. The draw is saved at once, and later calls for the same event return
        // the same name.
        own.set(id.text(), drawBook(names, books.make("randomList")));
        archiveMod().save();
    }
    return own[id].text();
}

Value CrossTalentPowerMod::getSaveUseItem() const {
    return archiveMod().getLocalData().make("TalentSaveItem").make(runtime().rid.text());
}

void CrossTalentPowerMod::setSaveUseItem(const Value& itemType, const Value& itemId) {
    getSaveUseItem().merge({{"itemType", itemType}, {"itemId", itemId}});
    archiveMod().save();
}

void CrossTalentPowerMod::setAutoPopupBoxFlag(const Value& boxKind, bool isSelected) {
    setLocalCfgData(tickOf(boxKind, isSelected));
}

bool CrossTalentPowerMod::getAutoPopupBoxFlag(const Value& boxKind) const {
    // The check fails once the box has been ticked today, so its opposite is the flag.
    return !checkLocalCfgData(tickOf(boxKind));
}
