/*
 * Holds the state of the comeback event and answers how long it runs, which sign days are open and
 * whom the welcome should present. State comes in two parts: `login.event` from the role data and
 * the login award, and `login.store` from the replies to this event's requests. init() resets
 * both, then fills the first; enterPlayerRegress fills the second. Until that reply arrives, the
 * sign getters work on empty records.
 */
#include "modules/festivals/playerRegress/PlayerRegressMod.h"

#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/SceneManager.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
template <class KeyOf> Value firstBy(const Value& list, KeyOf keyOf) {
    // joined() makes a new list, so sorting doesn't reorder the one the other module owns. Lists
    // count from 1; an empty one gives an empty value, for which the callers fall back to id 1.
    const Value sorted = joined({list});
    sortBy(sorted, keyOf);
    return sorted[1];
}
}

void PlayerRegressMod::init() {
    // Replacing the whole struct also clears the choices, the shown box and the scene to return
    // to, so nothing passes from one login to the next.
    login = {};
    updateDataPlayerRegressData(dataMod().getRoleData("PlayerRegressData"));
}

// calDataSomeTime is negative for a time still ahead, so the sign is turned to give a positive
// rest.
std::int64_t PlayerRegressMod::secondsLeft() const { return -calDataSomeTime(getPlayerRegressEndTime()); }

std::int64_t PlayerRegressMod::getPlayerRegressTriggerStartTimePassDay() const {
    // The distance counts whatever its sign: 0 days apart is day 1, and 2 days apart is day 3.
    return std::abs(getPassDay(getPlayerRegressTriggerStartTime())) + 1;
}

void PlayerRegressMod::updateData(const Value& reply) {
    // This must come before the next merge: a reply may bring a whole RegressRoleRecord, and the
    // single fields below have to land in that new record, not in the one it replaces.
    login.store.merge(
        picked(reply, {"PlayerRegressCfg", "RegressRoleRecord", "RoleBehaviorStat", "CashGiftCfg", "RoleCashGift",
                          "RoleLimitGift", "LimitGiftCfg", "NewLimitGift", "NewLimitGiftCfg"}));
    getRoleRecord().merge(picked(reply, {"TaskAwardStatus", "WishFinishTime", "WishStatus", "SignAwardStatus",
                                            "GoldGiftStatus", "GoldGiftFinishTime"}));
    // The reply and the record use different names for this list, so it can't go through picked().
    if (const Value wished = reply["WishIndexList"]) getRoleRecord().set("WishAwardIndexList", wished);
}

bool PlayerRegressMod::checkShowPlayerRegressJoinBox() const {
    // An OpenStatus of 2 keeps the box away even on a fresh login while the event is running.
    return getPlayerRegressEndFlag() && !login.isBoxShown && getPlayerRegressOpenStatus() != 2;
}

Value PlayerRegressMod::getPlayerRegressIntroduceCfg() const {
    const Value pages = joined({dataMod().getTcData("TcShowNewSystem")});
    // Sorts a new list, which leaves the shared table in its own order. A page without Sort counts
    // as 1.
    sortBy(pages, [](const Value& page) { return page["Sort"].integer(1); });
    return pages;
}

Value PlayerRegressMod::getPlayerRegressGuideMinister() const {
    const Value ablest = firstBy(ministerMod().getMinisterList(), [](const Value& minister) {
        const Value id = minister["Id"], row = ministerCfgMod().getMinisterCfg(id);
        // Negated values put the highest first: totals of 500 and 300 become -500 and -300. Ties
        // go to the higher rarity, then the higher aptitude, and at last the lower OrderId.
        return std::tuple(-ministerAttributeMod().getMinisterAttributeTotalAdd(id), -row["Rarity"].integer(),
            -ministerAttributeMod().getMinisterAptitudeTotalAdd(id), row["OrderId"].integer());
    });
    return ablest["Id"].integer(1);
}

Value PlayerRegressMod::getPlayerRegressGuideConcubine() const {
    const Value closest = firstBy(haremMod().getConcubineList(), [](const Value& consort) {
        // Level counts before points, so level 3 with 10 points beats level 2 with 90; the lower
        // CfgId settles a tie.
        return std::tuple(-consort["IntimateLv"].integer(), -consort["Intimate"].integer(), consort["CfgId"].integer());
    });
    return closest["CfgId"].integer(1);
}

int PlayerRegressMod::getPlayerRegressGuideConcubineSex() const {
    return haremMod().getConcubineSex(getPlayerRegressGuideConcubine());
}

PlayerRegressMod::SignDay PlayerRegressMod::getPlayerRegressSignStatus(int day) const {
    // Claimed has to be tested first, as a claimed day also lies within SignDay. With SignDay 3
    // and days 1 and 2 claimed, day 2 is claimed, day 3 claimable and day 4 not open.
    if (containsId(getRoleRecord()["SignAwardStatus"], day)) return SignDay::claimed;
    return day <= getRoleRecord()["SignDay"].integer() ? SignDay::claimable : SignDay::notOpen;
}

bool PlayerRegressMod::getPlayerRegressSignRed() const {
    for (int day = 1; day <= getPlayerRegressSignCfg().size(); day++)
        if (getPlayerRegressSignStatus(day) == SignDay::claimable) return true;
    return false;
}

std::optional<int> PlayerRegressMod::getPlayerRegressCanclickSign() const {
    std::int64_t highest = 0;
    for (const Value& day : getRoleRecord()["SignAwardStatus"].items()) highest = std::max(highest, day.integer());
    // No day is offered after the seventh, or when the highest claimed day has caught up with
    // SignDay. With days 1 and 2 claimed and SignDay 4, the answer is 3.
    if (highest >= days || highest >= getRoleRecord()["SignDay"].integer()) return std::nullopt;
    return int(highest) + 1;
}

void PlayerRegressMod::enterPlayerRegress(Callback<> done) {
    send(18601, {}, [=, this](const Value& reply) {
        updateData(reply);
        // Entering again from one of the event's own scenes keeps the old value; otherwise the
        // exit would lead back into the event. It is read before `done`, which may change the
        // scene.
        if (!sceneManager().current().starts_with("scene.playerRegress.")) login.preScene = sceneManager().current();
        done();
    });
}

void PlayerRegressMod::exitPlayerRegressScene() { sceneManager().goTo(login.preScene); }

void PlayerRegressMod::getPlayerRegressLoginAward(Reply done) {
    send(18602, {}, [=, this](const Value& reply) {
        // InitAwardStatus belongs to the event part, where its getter looks; updateData would not
        // take it over.
        login.event.merge(picked(reply, {"InitAwardStatus"}));
        itemMod().saveAwardList(reply["AwardList"]);
        done(reply["AwardList"]);
    });
}

void PlayerRegressMod::getPlayerRegressSignAward(int day, Reply done) {
    send(18605, {{"Day", day}}, [=, this](const Value& reply) {
        // Brings in the new SignAwardStatus before the callback, so the caller can already redraw
        // the day as claimed.
        updateData(reply);
        itemMod().saveAwardList(reply["AwardList"]);
        done(reply["AwardList"]);
    });
}
