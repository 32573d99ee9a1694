/*
 * Sends a request for divorce or the answer to one, and works out from the couple record which tip
 * to show. The record itself is kept by `loveMod`, and replies enter it through its change log so
 * that an older reply does not undo newer news. The same record reads differently for the two
 * partners, depending on who asked.
 */
#include "modules/social/love/LoveDivorceMod.h"

#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/LocalMarks.h"
#include "modules/social/love/LoveMod.h"
#include "modules/social/love/prompt.h"
#include "tools/time.h"

using namespace loveCfg::COUPLE_STATUS;
using namespace loveCfg::FEAST_LIFT_TIPS_TYPE;

namespace {
using Kind = loveCfg::FEAST_LIFT_TIPS_TYPE::Type;

constexpr int askedText = 10, refusedText = 13;
constexpr int daysOfAbsence = 30;

bool hasAsked(const Value& couple) { return isSameId(couple["ApplyDivorceRid"], roleMod().getRid()); }

// What has happened since the player last looked. A divorce is AGREE_DIVORCE for the one who
// asked, and for the other if he accepted; otherwise he learns that it came about by the
// condition.
Kind newsOf(const Value& couple) {
    const Value status = couple["CoupleStatus"], answer = couple["ReceiveDivorceRoleIsAccept"];
    if (status == DIVORCING) return hasAsked(couple) ? NONE : HAVE_RECEIVE_LIFT;
    if (status == DIVORCED) return hasAsked(couple) || answer.integer() > 0 ? AGREE_DIVORCE : APPLY_LIFT_MEET_CONDITION;
    if (status == TIME_OUT_DIVORCED) return hasAsked(couple) ? OTHER_TIME_OUT : MINE_TIME_OUT;
    return hasAsked(couple) && answer == LoveDivorceMod::refuse ? REFUSE_DIVORCE : NONE;
}

// What the player can do now. A divorce under way comes before absence: a partner away for 30 days
// gives CAN_APPLY_LIFT_TIME_OUT, one away for 29 gives NORMAL_CAN_APPLY.
Kind stateOf(const Value& couple) {
    if (couple["CoupleStatus"] == DIVORCING) return hasAsked(couple) ? HAVE_APPLY_LIFT : HAVE_RECEIVE_LIFT;
    return loveMod().getOtherOnLineTime() >= daysOfAbsence ? CAN_APPLY_LIFT_TIME_OUT : NORMAL_CAN_APPLY;
}

void replaceCouple(const Value& record) {
    loveMod().setCoupleRecord(tableOr(record));
    loveMod().takeDetails(record);
}

using love::tell;
}

void LoveDivorceMod::askRequestDivorce(const Value& useItem, Reply done) {
    const auto take = [=, redo = loveMod().changes().fromNow()](const Value& reply) {
        itemMod().takeLeft(reply["RemainItemList"]);
        redo.after([=] { replaceCouple(reply["CoupleRecord"]); });    // the partner may have answered already
        if (reply["CoupleRecord"]["CoupleStatus"] == DIVORCING) tell(askedText);
        done(reply);
    };
    send(22017, {{"UseItem", useItem.json()}}, take);
}

void LoveDivorceMod::askResponseDivorce(Answer result, Reply done) {
    send(22018, {{"Result", result}}, [=](const Value& reply) {
        // Recorded as a change, so that a couple record requested earlier but arriving later does
        // not bring back the open request.
        loveMod().changes().make([=] { replaceCouple(reply["CoupleRecord"]); });
        if (reply["CoupleRecord"]["ReceiveDivorceRoleIsAccept"] == refuse) tell(refusedText);
        done(reply);
    });
}

Value LoveDivorceMod::getDivorceItem() { return cfgManager()["loveCfg"]["FEAST_LIFT_ITEM"]; }

bool LoveDivorceMod::getIsEnoughItem() const { return itemMod().holds(getDivorceItem()); }

std::optional<LoveDivorceMod::Tip> LoveDivorceMod::canCoupleTips(bool recordMode, bool markShown) const {
    const Value couple = loveMod().getKnownCouple();
    const Tip tip{recordMode ? newsOf(couple) : stateOf(couple), couple["DivorceItemCount"]};
    // A request that waits for an answer is not marked as shown, so it is reported again until the
    // status changes.
    if (!recordMode || tip.kind == NONE || tip.kind == HAVE_RECEIVE_LIFT) return tip;

    const LocalMarks marks("myLoveCoupleRecord", couple["CoupleId"].text());
    // News is marked by couple, kind and time of the request. A refusal already shown stays quiet,
    // but a refusal of a later request has another time and is shown. No value means already
    // shown, unlike a tip of kind NONE.
    const std::string kind = Value(tip.kind).text(), asked = std::to_string(dateToSec(couple["ApplyDivorceTime"]));
    const Value shown = marks.get(kind).isTable() ? marks.get(kind) : Value::record({});
    if (shown[asked]) return std::nullopt;
    if (markShown) {
        shown.set(asked, true);
        marks.set(kind, shown);
    }
    return tip;
}
