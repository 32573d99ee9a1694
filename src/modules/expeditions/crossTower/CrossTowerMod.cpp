/*
 * Keeps the player's state in the tower event in step with the server and derives floor and day
 * numbers from it. init clears the old event, takes the block from the login data and only then
 * follows the pushes. Replies to single actions go through updateTowerPartialRoleData, which
 * merges their fields into the role before it dispatches events, so listeners find the new values.
 * Visits and gifts are passed on to their own modules.
 */
#include "modules/expeditions/crossTower/CrossTowerMod.h"

#include "enum/ACTIVITY_TYPE.h"
#include "enum/CROSS_TOWER_ACTIVITY.h"
#include "modules/expeditions/crossTower/TowerGiftMod.h"
#include "modules/expeditions/crossTower/TowerVisitMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/time.h"
#include "value/lists.h"

#include <cmath>

CrossTowerMod::CrossTowerMod() : DailyEvent(ACTIVITY_TYPE::CROSS_TOWER, WithoutHours::closed) {}

void CrossTowerMod::init() {
    forgetEvent();
    syncCrossTowerData(dataMod().getRoleData("CrossTowerActivity"));
    followPushGroup();
}

void CrossTowerMod::forgetEvent() {
    DailyEvent::forgetEvent();
    // Set after the base class has forgotten the old event, so each new start begins with true.
    local().set("specialTaskShow", true);
}

void CrossTowerMod::syncCrossTowerData(const Value& block) {
    // A block that is not taken changes no red dots, so no events follow.
    if (!takeBlock(block)) return;
    eventManager().dispatchEvent("update_cross_tower_rank_redPoint");
    eventManager().dispatchEvent("update_cross_tower_achieve_redPoint");
}

void CrossTowerMod::updateTowerPartialRoleData(const Value& reply) {
    // Only the fields named here enter the role; LimitGift is not among them and goes to the gift
    // module below.
    role().merge(picked(
        reply, {"RegionId", "MapId", "Floor", "Column", "GridId", "CurAffairDict", "NextAffairDict", "Vit",
                   "TransientRoute", "VitUseCount", "FightAssistVit", "Rank", "VitBuyCountStat", "FinishAffairDict",
                   "AffairAutoSetting", "OperationAutoSetting", "AlliesScore", "BuffStat", "AlliesRank"}));
    reportVitalitySpent(reply);
    if (reply["AlliesScore"]) local().set("updateAlliesScore", true);
    const Value column = reply["Column"];
    if (column && column.integer() != 1) {    // on a new floor nobody walks to the first column
        towerVisitMod().initForcePopEventList(CROSS_TOWER_ACTIVITY::FORCE_POP_EVENT::MOVE, reply);
        local().set("updateColumn", true);
    }
    if (const Value gift = reply["LimitGift"]; gift.isTable()) {    // which the affair has put on offer
        towerGiftMod().addNewCrossTowerLimitGiftData(gift);
        towerVisitMod().initForcePopEventList(CROSS_TOWER_ACTIVITY::FORCE_POP_EVENT::CASH_GIFT);
    }

    EventManager& events = eventManager();
    if (reply["Vit"]) events.dispatchEvent("update_second_dialog_tower_vit");
    if (reply["FinishAffairDict"].size() > 0) {
        events.dispatchEvent("delete_tower_affair_icon");
        // Any column in the reply prevents this, including column 1 on a new floor, which the step
        // above passes over.
        if (!column) events.dispatchEvent("move_head_and_affair_pos");
    }
    // The argument true tells the current affairs from the next ones; one reply can cause both
    // events.
    if (reply["CurAffairDict"].size() > 0) events.dispatchEvent("update_tower_affair_data", true);
    if (reply["NextAffairDict"].size() > 0) events.dispatchEvent("update_tower_affair_data");
    if (reply["Rank"]) events.dispatchEvent("update_tower_rank_info");
}

Value CrossTowerMod::getCrossTowerFloorAndGrid(int form, const Value& floor, const Value& column) const {
    // Floor and column count only as a pair: if one is missing, the other is ignored too and the
    // player's own position is used.
    const bool isGiven = floor && column;
    const std::int64_t height = (isGiven ? floor : role()["Floor"]).integer(1),
                       step = (isGiven ? column : role()["Column"]).integer(1);
    // Floor 12, column 3 gives 1203, which sorts by floor first as long as columns stay below 100.
    if (form == asScore) return height * 100 + step;
    if (form != asText) return height;
    // The very start, 1-1, is given as the number 0 and not as a text; floor 12, column 3 gives
    // "12-3".
    return height <= 1 && step <= 1 ? Value(0) : Value(std::to_string(height) + "-" + std::to_string(step));
}

std::int64_t CrossTowerMod::getCrossTowerOpenDays(bool untilNow) const {
    const Value event = activity();
    // Without untilNow the count runs to the last second of the final day, which gives the length
    // of the whole event in days.
    return dayOf(
        event, untilNow ? dataMod().getNowTime() : dateToSec(secToDate(dateToSec(event["EndTime"]), "23:59:59")));
}

std::int64_t CrossTowerMod::dayOf(const Value& event, std::int64_t moment) {
    constexpr double day = oneDay;
    if (!event["StartTime"]) return 0;
    // Days are counted from midnight of the starting date, so an event that starts at 18:00 enters
    // its second day six hours later.
    const std::int64_t from = dateToSec(secToDate(dateToSec(event["StartTime"]), "00:00:00"));
    // Part of a day counts as a full one: 10:00 on the first day is 10/24 and gives 1, and from
    // the 1st to the 5th at 23:59:59 gives 5.
    return saturated(std::ceil(double(moment - from) / day));
}

bool CrossTowerMod::getTowerFirstDay() const { return isToday(activity()["StartTime"]); }
bool CrossTowerMod::getTowerLastDay() const { return isToday(activity()["EndTime"]); }

void CrossTowerMod::enterCrossTowerScene(Callback<> entered) { towerVisitMod().enter(std::move(entered)); }

void CrossTowerMod::closeSecondView(const Value& refusal) const {
    // Only a refusal with Exit 1 closes the view; after others it stays open.
    if (refusal["Exit"] == 1) eventManager().dispatchEvent("cross_tower_close");
}
