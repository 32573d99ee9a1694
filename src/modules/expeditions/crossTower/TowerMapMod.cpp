/*
 * Answers questions about the player's place in the tower from the role record, read anew at each
 * call, and sends the requests that change it. Each reply goes through event.takePartial() before
 * the caller's `done` runs, so `done` can rely on what was taken over. The red dot for the next
 * region is the exception to reading anew: it is worked out in setGoToNextRegionRed() and stored.
 */
#include "modules/expeditions/crossTower/TowerMapMod.h"

#include "engine/display/Errand.h"
#include "enum/CROSS_TOWER_ACTIVITY.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/tables.h"
#include "modules/timed/affairs.h"
#include "modules/timed/shownAwards.h"
#include "scene/crossTower/CrossTowerAffairUi.h"
#include "scene/crossTower/CrossTowerUi.h"
#include "value/lists.h"

using namespace CROSS_TOWER_ACTIVITY;
using namespace AFFAIR;

TowerMapMod::TowerMapMod() : DailySubject(crossTowerMod()) {}

Value TowerMapMod::region() const { return crossTower::getTcCrossTowerRegion(role()["RegionId"].integer(1)); }

// A floor is finished when no affair is open, none lies ahead and the player's column equals the
// region's ColumnCount.
bool TowerMapMod::checkCrossTowerGoToNextFloor() const {
    return role()["CurAffairDict"].size() == 0 && role()["NextAffairDict"].size() == 0 &&
           isSameId(role()["Column"], region()["ColumnCount"]);
}

void TowerMapMod::setGoToNextRegionRed() {
    // The dot needs an open event, the region's EndFloor and that floor finished.
    // checkCrossTowerGoToNextRegion() reads the stored dot only, so this has to run after the
    // player's place has changed.
    event.reds().set("RegionRed", event.isIn(DailyEvent::open) && isSameId(role()["Floor"], region()["EndFloor"]) &&
                                      checkCrossTowerGoToNextFloor());
}

Value TowerMapMod::currentAffairs() const { return affairsOf(role()["CurAffairDict"]); }
Value TowerMapMod::nextAffairs() const { return affairsOf(role()["NextAffairDict"]); }

int TowerMapMod::checkForwardType(const Value& affair) const {
    // For a player in column 3, an affair in column 4 is NEXT, while one in column 3 or lower is
    // NOW.
    return affair["Column"].integer() > role()["Column"].integer() ? FORWARD_TYPE::NEXT : FORWARD_TYPE::NOW;
}

// The content key tells apart affairs of the same class: a BUFF with TrapTime is a trap, one with
// BuffId a drawn buff. The first match wins.
Value TowerMapMod::currentAffairWith(int affairClass, const char* content) const {
    for (const Value& affair : currentAffairs().items())
        if (affair["AffairClass"] == affairClass && affair["AffairContent"][content]) return affair;
    return {};
}

Value TowerMapMod::checkFingerGuessIsDraw() const { return currentAffairWith(FINGER_GUESS, "AffairResult"); }
Value TowerMapMod::checkCrossTowerIsInTrap() const { return currentAffairWith(BUFF, "TrapTime"); }
Value TowerMapMod::getBuffCurAffairData() const { return currentAffairWith(BUFF, "BuffId"); }

bool TowerMapMod::checkCrossTowerIsDoubleBuff(const Value& affair) {
    constexpr int doubling = 2;
    return !affair["AffairContent"]["AffairBuffStat"][doubling].isNone();
}

void TowerMapMod::enterCrossTowerAffair(const Value& affairClass, const Value& affair) {
    CrossTowerAffairUi& boxes = crossTowerAffairUi();
    // A class without a case here opens no box.
    switch (affairClass.integer()) {
    case PVE: return boxes.createTowerPvePreviewPop(affair);
    case PVP: return boxes.createPvpDialog(affair);
    case CHEST: return boxes.createTowerChestPop(affair);
    case FINGER_GUESS: return boxes.createFingerGuessPop(affair);
    case GAMBLE_STONE: return boxes.createTowerGamblingStonePop(affair);
    case BUFF:
        return affair["AffairContent"]["BuffId"] ? boxes.createTowerSelectBuffPop(affair)
                                                 : boxes.createTowerBuffPreviewPop(affair);
    }
}

void TowerMapMod::checkHasCurAffairDict(
    const Value& target, bool isLeaving, Callback<> goOn, Callback<> boxGone) const {
    const auto holds = [this](int affairClass) {
        return bool(findRecord(role()["CurAffairDict"], {{"AffairClass", affairClass}}));
    };
    // Chests, stones and buffs are left behind without a question.
    const bool isUnfinished = holds(FINGER_GUESS) || holds(PVP) || holds(PVE);
    // Going to an affair of the same column asks nothing unless the player is leaving. Where
    // nothing is asked, `goOn` runs at once and `boxGone` is not called.
    if (isUnfinished && (isLeaving || checkForwardType(target) == FORWARD_TYPE::NEXT))
        crossTowerUi().createTowerBoxPopups("give_up_cur_affair_dict", std::move(goOn), std::move(boxGone));
    else goOn();
}

void TowerMapMod::gotoCrossTowerNextFloor(Reply done) {
    send(20806, {}, [this, done](const Value& reply) {
        event.activity().merge(picked(reply, {"FloorCount"}));
        // Emptied before takePartial(), so that nothing the reply writes into the role is wiped
        // afterwards.
        role().set("TrapMark", Value::table());
        event.takePartial(reply);
        done(reply);
    });
}

void TowerMapMod::crossTowerAutoMove(Reply done) {
    send(20823, {}, [this, done](const Value& reply) {
        saveAwards(reply);
        // Written into the reply itself, so both takePartial() and `done` receive the mark.
        reply.set("isAutoMove", true);
        event.local().set("updateGoldenEffect", true);
        event.takePartial(reply);
        done(reply);
    });
}

void TowerMapMod::setCrossTowerAutoSetting(const Value& forAffairs, const Value& forOperations, Reply done) {
    send(20822, {{"OperationAutoSetting", forOperations}, {"AffairAutoSetting", forAffairs}},
        [this, done](const Value& reply) {
            event.takePartial(reply);
            done(reply);
        });
}

void TowerMapMod::crossTowerBuyVit(const Value& vitId, std::int64_t vitalityEach, std::int64_t count, Reply done) {
    // The amounts are captured by copy because the reply arrives after this call has returned.
    send(20807, {{"VitId", vitId}, {"Count", count}}, [=, this](const Value& reply) {
        // Only the display depends on isLate(); the remaining items and the new state are taken in
        // either case. Buying 3 at 20 each shows 60.
        if (!Errand::isLate()) showVitalityGain(double(vitalityEach) * double(count));
        takeLeft(reply["RemainItemList"]);
        event.takePartial(reply);
        done(reply);
    });
}
