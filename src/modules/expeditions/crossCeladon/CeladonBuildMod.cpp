/*
 * Carries out spins, vitality purchases and repairs, and opens the box that suits each affair. A
 * reply is always taken into the event, but boxes and effects appear only while the player is
 * visiting. A single spin goes by way of the screen: `showSpins` raises an event with a callback,
 * the screen plays its effect and calls back, and `openSpun` then chooses the box. Where a spin
 * also brings rewards, their box comes first and leads on to `openWaiting`, which also serves
 * affairs opened later from the waiting ones.
 */
#include "modules/expeditions/crossCeladon/CeladonBuildMod.h"

#include "enum/CROSS_CELADON_ACTIVITY.h"
#include "modules/expeditions/crossCeladon/CeladonVisitMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossCeladon/gains.h"
#include "modules/timed/shownAwards.h"
#include "scene/crossCeladon/CrossCeladonEventUi.h"
#include "scene/crossCeladon/CrossCeladonUi.h"
#include "ui/GameUi.h"

using namespace CROSS_CELADON_ACTIVITY::BUILD_EVENT;

namespace {
// Only classes that the player still has to act on have a box here. For any other class nothing
// opens.
void openWaiting(const Value& affair) {
    CrossCeladonEventUi& boxes = crossCeladonEventUi();
    switch (affair["AffairClass"].integer()) {
    case LOCKED_CHEST: return boxes.createUnlockChestDialog(affair);
    case ASSIST_CHEST: return boxes.createSocialContactChestDialog(affair);
    case PVP: return boxes.createPvpDialog(affair);
    case TREASURE_MAP: return boxes.createCeladonTreasureDialog(affair);
    case ALLIES_GIFT: return boxes.createCeladonGiftDialog(affair);
    case PVE: return boxes.createPveDialog(affair);
    }
}

// Whether the spin showed the affair's own sign alone. The others are changed into awards.
bool checkElementNum(const Value& affair) {
    // Three signs of the affair's own class give true, two of them and a foreign one give false.
    // An empty list counts as true.
    for (const Value& element : affair["ElementList"].items())
        if (element != affair["AffairClass"]) return false;
    return true;
}

void openSpun(const Value& affair) {
    CrossCeladonEventUi& boxes = crossCeladonEventUi();
    // Holds the affair by value, since a reward box may run it long after this function has
    // returned.
    const auto open = [affair] { openWaiting(affair); };
    switch (affair["AffairClass"].integer()) {
    case SCORE:
    case ADVANCED_SCORE: return boxes.createCeladonHammerDialog(affair);
    case VIT:
        eventManager().dispatchEvent("create_vit_effect", affair["AffairContent"]["AddVit"]);
        return boxes.createCeladonVitDialog(affair);
    case PVE:
    // Foreign signs have been changed into awards, so these are shown first and the fight or map
    // opens afterwards. With none there is nothing to show, and it opens at once.
    case TREASURE_MAP: return checkElementNum(affair) ? open() : boxes.createCeladonConversionAwardBox(affair, open);
    case LOCKED_CHEST:
    case ALLIES_GIFT:
        return boxes.createCeladonMinimumRewardBox(
            crossCeladon::getCeladonExtraAwardList(affair["ItemAwardList"], affair["AddScore"]), open);
    default: return open();
    }
}
}

CeladonBuildMod::CeladonBuildMod() : DailySubject(crossCeladonMod()) {}

void CeladonBuildMod::buildCeladon(int spins, Reply done) {
    send(20505, {{"Num", spins}}, [this, spins, done](const Value& reply) {
        // The spins are shown before the reply is taken, so the event still holds its earlier
        // state while the boxes or the effect are being set up.
        if (celadonVisitMod().isVisiting()) showSpins(spins, reply);
        reply.set("Times", spins);
        event.takePartial(reply);
        eventManager().dispatchEvent("update_celadon_vit");
        done(reply);
    });
}

void CeladonBuildMod::showSpins(int spins, const Value& reply) {
    eventManager().dispatchEvent("update_celadon_map_view", 200);
    if (spins != 1) return crossCeladonUi().createCeladonTenTimesBuildDialog(reply);
    // Lists count from 1, so this is the one affair of a single spin. Without it no effect is
    // started.
    const Value affair = reply["AffairList"][1];
    if (!affair) return;
    // `whileAlive` ties the callback to this module's life, as the screen may call it much later.
    // By then the player may have left, hence the second check of the visit. `then` runs in either
    // case, so that the screen can go on.
    const AfterEffect afterEffect = life.whileAlive([affair](const Callback<>& then) {
        if (celadonVisitMod().isVisiting()) openSpun(affair);
        then();
    });
    // The callback travels inside a `Value` as an opaque handle. The receiver has to take it out
    // as exactly `AfterEffect`, so a change of that type must be made on both sides.
    eventManager().dispatchEvent(
        "update_celadon_build_effect", {{"affairId", affair["AffairId"]}, {"data", affair},
                                           {"handleEventListener", Value::handle(afterEffect)}, {"showEffect", true}});
}

// The boxes get nothing but the affair, so the id under which it is listed is written into it
// first. Anything that is not a table, such as an affair already gone, is ignored.
void CeladonBuildMod::handlePendingEvent(const Value& affairId, const Value& affair) {
    if (!affair.isTable()) return;
    affair.set("AffairId", affairId);
    openWaiting(affair);
}

void CeladonBuildMod::celadonBuyVit(const Value& vitId, std::int64_t vitalityEach, std::int64_t count, Reply done) {
    send(20506, {{"VitId", vitId}, {"Count", count}}, [=, this](const Value& reply) {
        // `vitalityEach` serves the display alone and is not sent. At 20 each, 5 pieces show a
        // gain of 100; multiplying as doubles keeps large numbers from overflowing an integer.
        if (celadonVisitMod().isVisiting()) showVitalityGain(double(vitalityEach) * double(count));
        takeLeft(reply["RemainItemList"]);
        event.takePartial(reply);
        eventManager().dispatchEvent("update_celadon_vit");
        done(reply);
    });
}

void CeladonBuildMod::getAlliesGiftAwardVitPort(const Value& recordId, Reply done) {
    play(20523, {{"RecordId", recordId}}, [this, done](const Value& reply) {
        event.takePartial(reply);
        if (celadonVisitMod().isVisiting()) showVitalityGain(reply["AwardVit"].number());
        eventManager().dispatchEvent("update_celadon_vit");
        done(reply);
    });
}

void CeladonBuildMod::fixDamagedCeladon(std::int64_t times, Reply done) {
    const auto fixed = [this, done](const Value& reply) {
        event.takePartial(reply);
        // A repair that brings score shows it at once and has the view redraw what has changed.
        // This comes after `takePartial`, so the view is drawn from the new data.
        if (reply["AddScore"].number() > 0 && celadonVisitMod().isVisiting()) {
            gameUi().showNewGettAwardEffect({.itemList = Value::list({crossCeladon::scoreEffect(reply["AddScore"])})});
            celadonVisitMod().updateViewData();
        }
        done(reply);
    };
    // A refusal that brings a `DestroyLv` means that the damage shown may be out of date, so the
    // screen is told to update it.
    sendAndHeed(20533, {{"FixTimes", times}}, fixed, [](const Value& refusal) {
        if (refusal["DestroyLv"]) eventManager().dispatchEvent("update_celadon_fix");
    });
}
