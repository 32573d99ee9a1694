/*
 * Leads the player through his stay: main data at the door, second data on a floor, then the
 * popups that open by themselves. Replies and pushed news are written to the role record, activity
 * and red dots that the tower's modules share through `event`, and the popups are queued from
 * there. takeSecondData() has to run before queueSecondPopups(), which asks the honour and team
 * modules about what was just stored.
 */
#include "modules/expeditions/crossTower/TowerVisitMod.h"

#include "enum/CROSS_TOWER_ACTIVITY.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/TowerGiftMod.h"
#include "modules/expeditions/crossTower/TowerHelpMod.h"
#include "modules/expeditions/crossTower/TowerHonourMod.h"
#include "modules/expeditions/crossTower/TowerTeamMod.h"
#include "modules/expeditions/crossTower/awards.h"
#include "scene/crossTower/CrossTowerSecondDialog.h"
#include "scene/crossTower/CrossTowerUi.h"
#include "tools/firstOf.h"
#include "value/lists.h"

using namespace CROSS_TOWER_ACTIVITY::FORCE_POP_EVENT;

TowerVisitMod::TowerVisitMod()
    : EventVisit(crossTowerMod(), {.bundle = 20800,
                                      .scene = "scene.crossTower.crossTowerScene",
                                      .limit = {.level = 15, .ministers = 5},
                                      .allianceGroups = {"CROSS_TOWER_ASSIST_RED_"},
                                      .tracking = "CROSS_TOWER_ENTER",
                                      .guideMark = "TowerPpt"}) {}

void TowerVisitMod::getCrossTowerMainData(Reply done) {
    send(20801, {}, [this, done](const Value& reply) {
        // Comes first because the lottery and guess data below are written into the role it takes
        // over; in the other order they could be overwritten.
        takeMainData(reply, reply["TowerRole"]);
        event.activity().merge(picked(reply, {"FloorCount"}));
        // The reply keeps the lottery in a record of its own, but TowerLotteryMod reads round and
        // floor from the role. Whichever of them is missing starts at 1.
        if (const Value lottery = reply["LotteryRole"])
            for (const char* place : {"LotteryFloor", "LotteryRound"}) role().set(place, firstOf({lottery[place], 1}));
        if (reply["GuessRole"].size() > 0) role().set("GuessRole", reply["GuessRole"]);
        initCrossTowerRed(reply);
        openView();
        clearForcePopEventList();
        done(reply);
    });
}

void TowerVisitMod::initCrossTowerRed(const Value& reply) {
    event.reds().set("ShowRed", reply["ShowRed"]);
    event.reds().merge(reply["RedDict"]);
    event.setSeasonAwardRed(reply);
}

void TowerVisitMod::enterCrossTowerSecondDialog(Callback<> entered) {
    // Runs either right after loading or as the answer to renewRecord(). Both come after a wait in
    // which the player may have left, hence the question whether he is still visiting.
    const auto show = [this, entered](const Value&) {
        if (!isVisiting()) return;
        crossTower::openSecondDialog();
        entered();
    };
    getCrossTowerSecondData([show](const Value& reply) {
        TowerTeamMod& teams = towerTeamMod();
        const TopChange change = teams.compareWithRecord();
        // New power has the record renewed in any case, a drop only if wasChecked() holds. With no
        // new power, two dropped and no check, the view opens at once on the old record.
        if (change.hasNewPower || (teams.wasChecked() && change.dropped > 0)) teams.renewRecord(show);
        else show(reply);
    });
}

void TowerVisitMod::getCrossTowerSecondData(Reply done) {
    send(20802, {}, [this, done](const Value& reply) {
        takeSecondData(reply);
        queueSecondPopups(reply);
        done(reply);
    });
}

void TowerVisitMod::takeSecondData(const Value& reply) {
    event.activity().merge(picked(reply, {"FloorCount"}));
    role().merge(reply["TowerRole"]);
    // Emptied after TowerRole is merged, so finished affairs from earlier floors do not stay in
    // the role.
    role().set("FinishAffairDict", Value::table());
    // These fields lie beside TowerRole in the reply, not in it, and need a merge of their own.
    role().merge(picked(reply, {"TrapMark", "DailyAchieve", "DailyAchieveStatus", "MinisterData"}));
    // Only a flag that is set gets copied; otherwise the dot keeps its present state.
    for (const char* red : {"AssistRed", "AssistAwardRed"})
        if (reply[red]) event.reds().set(red, reply[red]);
    // A reply without gifts or honours leaves the lists of those modules as they are.
    if (const Value gifts = reply["LimitGiftList"]) towerGiftMod().replaceGifts(gifts);
    if (const Value honours = reply["HonorAchieve"]) towerHonourMod().replaceHonours(honours);
}

void TowerVisitMod::queueSecondPopups(const Value& reply) {
    if (reply["MinisterData"] && towerTeamMod().isWorthATip()) queueAnew(FIGHT_CHANGE_TIPS, reply);
    if (towerHonourMod().checkSelfHonorWorShipStatus())
        queueAnew(WORSHIP, towerHonourMod().getNotCompleteHonorAchieve());
    // A mark with another status stays in the role but announces nothing.
    if (const Value trap = reply["TrapMark"]; trap["AffairStatus"] == 1) queueAnew(GET_HELP, trap);
    if (isGuideDue()) queueAnew(GUIDE);
}

void TowerVisitMod::takeNews(const Value& news) {
    // The lists are out of date: the server's flags hold until the next ones.
    towerHelpMod().cleanCrossTowerMarkData();
    event.reds().merge(picked(news, {"AssistRed", "AssistAwardRed"}));
    const Value mark = news["MarkData"], id = mark["AffairId"];
    // If the affair lies ahead of the player, the mark is merged into its record, so the other
    // fields stay.
    if (const Value affair = role()["NextAffairDict"][id]; affair.isTable()) affair.merge(mark);
    // News without an id, or about an affair other than the player's own trap, ends here; the dots
    // above have been updated by then.
    if (!id || !isSameId(id, role()["TrapMark"]["AffairId"])) return;
    role().set("TrapMark", mark);
    queueAnew(GET_HELP, mark);
    // queueSecondPopups() only fills the queue, whereas news starts it at once.
    startForcePopEvent();
}

// Withdraws the queued call for help.
void TowerVisitMod::noteFreed() { popups().drop(GET_HELP); }

void TowerVisitMod::showPopup(int kind, const Value& data) {
    CrossTowerUi& boxes = crossTowerUi();
    switch (kind) {
    case GUIDE: return boxes.createTowerGuidePpt();
    case FIGHT_CHANGE_TIPS: return boxes.syncMinisterFightPowerPoups();
    case MOVE: return eventManager().dispatchEvent("update_second_dialog_tower_head_move", {{"eventData", data}});
    case WORSHIP: return boxes.worShipView(data);
    case CASH_GIFT:
        // Asked when the popup's turn comes, not when it was queued; with no gift left, nothing
        // opens.
        if (towerGiftMod().checkCrossTowerLimitGiftData())
            boxes.createLimitCashGiftPopup(towerGiftMod().getCrossTowerLimitGift().size());
        return;
    case BOSS_PREVIEW: return eventManager().dispatchEvent("move_map_preview_boss");
    case GET_HELP: {
        // The box gets the affair's content with the id written into it, since the id lies one
        // level higher in the mark.
        const Value trap = tableOr(data["AffairContent"]);
        trap.set("AffairId", data["AffairId"]);
        return boxes.getPlayerAssistToTrap(trap);
    }
    }
}

void TowerVisitMod::updateViewData() {
    EventManager& events = eventManager();
    // Sent at each call, while the events below depend on a flag raised since, such as
    // updateGoldenEffect from crossTowerAutoMove().
    events.dispatchEvent("update_portal_show_status");
    if (takeFlag("updateAlliesScore")) events.dispatchEvent("update_tower_alliesScore_info");
    if (takeFlag("updateColumn")) events.dispatchEvent("update_tower_progress_info", true);
    if (takeFlag("updateGoldenEffect")) events.dispatchEvent("update_golden_table_status");
    if (takeFlag("isTrap")) events.dispatchEvent("show_trap_light_effect");
    if (takeFlag("updateNewBuff")) events.dispatchEvent("update_tower_buff_info", true);
}

// The first dot that holds decides. ShowRed, LotteryRed and AssistRed have no part in it, and the
// rank's dot comes from its own module instead of the shared ones.
Value TowerVisitMod::badge() const {
    const Value reds = event.reds();
    return firstOf({reds["TaskRed"], reds["SeasonRed"], reds["ActiveRed"], reds["VitRed"], reds["AssistAwardRed"],
        towerRankMod().getRankBtnRed(), reds["GuessRed"], reds["RegionRed"]});
}
