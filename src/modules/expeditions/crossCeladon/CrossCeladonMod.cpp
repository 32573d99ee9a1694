/*
 * Keeps the player's records of the event in step with what the server sends, and turns the
 * differences into popups, marks and red flags. A reply goes through updateCeladonPartialRoleDate,
 * where noteRises compares it with the old record before the new fields are merged and the screens
 * are told by events. Questions about the calendar are answered from the phase and the event's
 * times, while entering the scene is left to CeladonVisitMod.
 */
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"

#include "enum/ACTIVITY_TYPE.h"
#include "enum/CROSS_CELADON_ACTIVITY.h"
#include "modules/expeditions/crossCeladon/CeladonVisitMod.h"
#include "modules/expeditions/crossCeladon/tables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace CROSS_CELADON_ACTIVITY;

CrossCeladonMod::CrossCeladonMod() : DailyEvent(ACTIVITY_TYPE::CROSS_CELADON, WithoutHours::openAllDay) {}

void CrossCeladonMod::init() {
    forgetEvent();
    syncCrossCeladonData(dataMod().getRoleData("CrossCeladonActivity"));
    followPushGroup();
}

void CrossCeladonMod::syncCrossCeladonData(const Value& block) {
    // A block that is turned down ends here, so the red dot events go out just for data that has
    // been taken.
    if (!takeBlock(block)) return;
    for (const char* changed : {"update_cross_celadon_rank_redPoint", "update_cross_celadon_jiuzhou_redPoint",
             "update_cross_celadon_achieve_redPoint"})
        eventManager().dispatchEvent(changed);
}

void CrossCeladonMod::updateCeladonPartialRoleDate(const Value& reply) {
    // Has to come before the merge: afterwards the record would equal the reply, and no rise or
    // fall could be seen.
    noteRises(reply);
    // Fields outside this list, such as AddScore or TotalAwardList, tell of this one reply and
    // stay out of the record.
    role().merge(picked(reply,
        {"Vit", "Score", "Rank", "AffairDict", "VitBuyCountStat", "ItemUseCount", "BuffStat", "AlliesScore",
            "AlliesRank", "VitUseCount", "UnlockLv", "Lv", "Stage", "FightAssistVit", "DestroyLv", "UnlockElement"}));
    if (reply["Rank"] || reply["BuffStat"]) local().set("updateRankAndBuff", true);
    if (reply["AddScore"].number() > 0) local().set("addScore", true);
    if (reply["AddAlliesScore"].number() > 0) local().set("addAlliesScore", true);
    if (reply["UnlockLv"]) local().set("addLv", true);
    itemMod().saveAwardList(reply["TotalAwardList"], itemsId());
    reportVitalitySpent(reply);
    if (!reply["AffairDict"]) return;
    eventManager().dispatchEvent("update_celadon_event_btn_num");
    eventManager().dispatchEvent("update_celadon_pending_event");
    if (reply["Times"] != 1)
        eventManager().dispatchEvent("update_celadon_build_effect");    // a single spin has its own
}

// What is not known yet, as before the first entry, neither rises nor falls.
void CrossCeladonMod::noteRises(const Value& reply) {
    const Value own = role();
    const auto change = [&](const char* level) {
        return reply[level] && own[level] ? reply[level].integer() - own[level].integer() : 0;
    };
    // From Lv 4 to 6 the change is 2 and marks addLv; from 6 to 4 it is -2 and marks reduceLv.
    if (change("Lv") != 0) local().set(change("Lv") > 0 ? "addLv" : "reduceLv", true);
    // Without a rise of UnlockLv neither box is queued, not even for a new Stage.
    if (change("UnlockLv") <= 0) return;

    CeladonVisitMod& visit = celadonVisitMod();
    // Starts one above the old level, whose decorations are already there: a rise from 3 to 5
    // looks at levels 4 and 5.
    const auto decorations =
        crossCeladon::getNewDecorateAddAndDeleteDict(own["UnlockLv"].integer() + 1, reply["UnlockLv"].integer());
    // A box that still waits tells of this rise, too.
    if (decorations.added.size() > 0 && !visit.isWaiting(FORCE_POP_EVENT::LEVEL_UP)) {
        // The box is handed the reply, so the old levels are written into it; the caller
        // overwrites them in the record right after this method.
        reply.merge({{"OldLv", own["Lv"]}, {"OldUnlockLv", own["UnlockLv"]}});
        visit.initForcePopEventList(FORCE_POP_EVENT::LEVEL_UP, reply);
    }
    if (change("Stage") > 0) {
        reply.set("OldStage", own["Stage"]);
        visit.initForcePopEventList(FORCE_POP_EVENT::STAGE_UP, reply);
    }
}

bool CrossCeladonMod::checkIsSettlementing() const {
    constexpr int settling = 60;
    // With play ending at 22:00:00 this holds up to 22:00:59 and no longer at 22:01:00, provided
    // the awards phase has begun.
    return isIn(awards) && dataMod().getNowTime() < dateToSec(endOfPlay()) + settling;
}

bool CrossCeladonMod::checkIsUnlockPvpElement() const { return containsId(role()["UnlockElement"], BUILD_EVENT::PVP); }
bool CrossCeladonMod::getCeladonFirstDay() const { return isToday(activity()["StartTime"]); }
bool CrossCeladonMod::getCeladonLastDay() const { return isToday(activity()["EndTime"]); }

void CrossCeladonMod::enterCrossCeladonScene(Callback<> entered) { celadonVisitMod().enter(std::move(entered)); }

void CrossCeladonMod::closeSecondView(const Value& refusal) const {
    // Other refusals leave the views open. The second dialog is closed as well if the daily hours
    // are over.
    if (refusal["Exit"] != 1) return;
    eventManager().dispatchEvent("cross_celadon_close");
    if (isIn(afterHours)) eventManager().dispatchEvent("close_celadon_second_dialog");
}

// Reads the flags as they stand, so those for vitality and affairs have to be set before this is
// called.
void CrossCeladonMod::setCrossCeladonMainBtnRed() {
    const Value waiting = picked(reds(),
        {"Vit", "TreasureAwardRed", "BattleAwardRed", "AffairDictRed", "AssistAwardRed", "AssistRed", "VitReceiveRed"});
    // Flags that are present but false are dropped, so that the size counts just those that are
    // lit.
    waiting.removeIf([](const Value& flag) { return !flag; });
    reds().set("MainBtn", !isIn(beforeHours) && !isIn(afterHours) && waiting.size() > 0);
}

void CrossCeladonMod::initPartialRed(const Value& reply) {
    setCrossCeladonVitRed();
    setCrossCeladonAffairDictRed();
    setSeasonAwardRed(reply);
}
