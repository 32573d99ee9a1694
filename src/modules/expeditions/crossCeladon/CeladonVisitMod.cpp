/*
 * Runs the visit to the event: loading its data, opening the view, taking news from the server and
 * showing pop-ups. `getCeladonMainData` fills the role and the red marks, while
 * `enterCeladonSecondDialog` opens the view and queues what the player should see on entering.
 * Queued entries come back through `showPopup`, which picks the box by kind; a level-up queues a
 * further entry for the new decorations. `updateViewData` turns flags into events, so that the
 * screen redraws only the parts that have changed.
 */
#include "modules/expeditions/crossCeladon/CeladonVisitMod.h"

#include "enum/CROSS_CELADON_ACTIVITY.h"
#include "modules/expeditions/crossCeladon/CeladonTeamMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossCeladon/awards.h"
#include "modules/expeditions/crossCeladon/tables.h"
#include "scene/crossCeladon/CrossCeladonUi.h"
#include "tools/firstOf.h"
#include "value/lists.h"

using namespace CROSS_CELADON_ACTIVITY::FORCE_POP_EVENT;
using namespace crossCeladon;

namespace {
// What the stage newly offers is found in two steps: the stage names an `UnlockLv`, and the
// building level of that number lists the elements.
void showStageUp(const Value& rise) {
    const Value stage = getTcCrossCeladonStage(rise["Stage"]);
    crossCeladonUi().createCeladonRedPopups(
        "stage_upgrade", {{"oldStageCfg", getTcCrossCeladonStage(rise["OldStage"])}, {"nowStageCfg", stage},
                             {"awardList", rise["StageAwardList"]}, {"buffDic", rise["StageBuff"]},
                             {"newFinds", getTcCrossCeladonBuildingLv(stage["UnlockLv"])["UnlockElement"]}});
}

void showDecorations(const Value& rise) {
    // The old level has been shown already, so a rise from 3 to 5 asks for the changes of levels 4
    // and 5.
    const auto [added, removed] =
        getNewDecorateAddAndDeleteDict(rise["OldUnlockLv"].integer() + 1, rise["UnlockLv"].integer());
    eventManager().dispatchEvent(
        "update_celadon_decorate", {{"unlockNewDecorate", true}, {"addDict", added}, {"deleteDict", removed}});
}
}

CeladonVisitMod::CeladonVisitMod()
    : EventVisit(crossCeladonMod(), {.bundle = 20500,
                                        .scene = "scene.crossCeladon.crossCeladonScene",
                                        .limit = {.level = 15, .ministers = 10},
                                        .allianceGroups = {"CROSS_CELADON_VIT_AWARD_", "CROSS_CELADON_ASSIST_RED_",
                                            "CROSS_CELADON_BATTLE_RED_", "CROSS_CELADON_DECLARE_"},
                                        .tracking = "CROSS_CELADON_ENTER",
                                        .guideMark = "CeladonPpt",
                                        .viewsWaitForQueue = true}) {}

void CeladonVisitMod::init() {
    EventVisit::init();
    battles.clear();
}

void CeladonVisitMod::getCeladonMainData(Reply done) {
    send(20501, {}, [this, done](const Value& reply) {
        // The role is taken first, because the rank stands outside `CeladonRole` and is merged
        // into it afterwards.
        takeMainData(reply, reply["CeladonRole"]);
        crossCeladonMod().initPartialRed(reply);
        role().merge(picked(reply, {"Rank"}));
        done(reply);
    });
}

void CeladonVisitMod::enterCeladonSecondDialog(Callback<> loaded) {
    send(20502, {}, [this, loaded](const Value& reply) {
        openView();
        role().merge(reply["CeladonRole"]);
        role().merge(picked(reply, {"TreasureReceive", "UnlockLv", "BattleAwardCount"}));
        // `MinisterData` goes into the activity, where the team module keeps its records, before
        // that module is asked whether a tip is worthwhile.
        event.activity().merge(picked(reply, {"BattleCount", "MinisterData"}));
        if (reply["MinisterData"] && celadonTeamMod().isWorthATip()) queueAnew(FIGHT_CHANGE_TIPS, reply);
        if (reply["VitReceive"].size() > 0) queueAnew(VIT_IS_GIVEN, reply);
        if (isGuideDue()) queueAnew(GUIDE);
        // An empty list leaves the battles known so far in place.
        if (reply["BattleGoingList"].size() > 0) battles->going = reply["BattleGoingList"];
        // Runs last, when the view is open and the queue is filled.
        loaded();
    });
}

void CeladonVisitMod::takeNews(const Value& news) {
    if (const Value going = news["BattleGoingList"]) battles->going = going;
    crossCeladonMod().updateCeladonRedDotData(
        picked(news, {"VitReceiveRed", "AssistRed", "AssistAwardRed", "BattleAwardRed"}));
    // The change is merged into an affair the player already has. News of one that is not in his
    // list is dropped, so no half-filled entry arises.
    if (const Value mark = news["MarkData"], affair = role()["AffairDict"][mark["AffairId"]]; affair.isTable())
        affair.merge(mark);
    if (news["VitReceive"].size() == 0) return;
    // News may come at any moment of the visit, so the queue is also started here, whereas
    // entering the view only fills it.
    initForcePopEventList(VIT_IS_GIVEN, news);
    startForcePopEvent();
}

void CeladonVisitMod::showPopup(int kind, const Value& data) {
    switch (kind) {
    case GUIDE: return crossCeladonUi().createCeladonGuidePpt();
    case FIGHT_CHANGE_TIPS: return crossCeladonUi().syncMinisterFightPowerPoups();
    case VIT_IS_GIVEN: return crossCeladonUi().vitReceiveView(data["VitReceive"]);
    case LEVEL_UP: return showLevelUp(data);
    case STAGE_UP: return showStageUp(data);
    case UNLOCK_BUILD: return showDecorations(data);
    }
}

void CeladonVisitMod::showLevelUp(const Value& rise) {
    const Value reached = role()["UnlockLv"];    // by now, which may be more than that reply brought
    // The old level comes from the reply and the new one from the role. If that reply brought 3 to
    // 4 and another has since brought 5, the decorations of 4 and 5 are shown together.
    initForcePopEventList(UNLOCK_BUILD, {{"OldUnlockLv", rise["OldUnlockLv"]}, {"UnlockLv", reached}});
    crossCeladonUi().createCeladonLevelUpgradeDialog(rise["OldLv"], reached);
}

void CeladonVisitMod::updateViewData() {
    EventManager& events = eventManager();
    if (takeFlag("updateRankAndBuff")) events.dispatchEvent("update_celadon_info");
    // Both events have the same name; the extra `true` tells the screen that the level has risen.
    if (takeFlag("addLv")) events.dispatchEvent("update_celadon_lv_info", true);
    if (takeFlag("reduceLv")) events.dispatchEvent("update_celadon_lv_info");
    if (takeFlag("addScore")) {
        events.dispatchEvent("update_celadon_score_info");
        events.dispatchEvent("update_wufu_unlock_progress");
    }
    if (takeFlag("addAlliesScore")) events.dispatchEvent("update_celadon_alliesScore_info");
}

Value CeladonVisitMod::badge() const {
    const Value reds = event.reds();
    // Yields the first mark that is set. The rank button's mark is worked out in any case, since
    // the whole list is built before `firstOf` looks at it.
    return firstOf({reds["TaskRed"], reds["ChallengeAwardRed"], reds["SeasonRed"], reds["ActiveRed"],
        reds["VitReceiveRed"], reds["AssistAwardRed"], celadonRankMod().getRankBtnRed()});
}
