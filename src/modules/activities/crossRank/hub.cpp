/*
 * Describes a cross-server ranking to the hub as a set of callbacks bound to one type. The
 * callbacks ask the module whenever they are called and so follow the latest sync, while glyph and
 * way in are fixed when the description is built. Going in fetches the ranking first and opens the
 * dialog from the reply.
 */
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/activities/crossRank/crossRankTypes.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/expeditions/crossSet/waysIn.h"
#include "modules/session/data/DataMod.h"
#include "scene/activity/cross/CrossActivityPosterDialog.h"
#include "scene/crossTalentPower/CrossTalentPowerMainDialog.h"
#include "tools/time.h"

namespace {
const char* glyphOf(std::int64_t type) {
    switch (type) {
    case crossRankType::intimacy: return "glyph_heart";
    case crossRankType::wuxing: return "glyph_flame";
    case crossRankType::equipment: return "glyph_gem";
    case crossRankType::talentPower: return "glyph_star";
    default: return "glyph_cup";
    }
}

void toPoster(Callback<> entered, const Value& activityId) {
    crossRankMod().getCrossActivityData(activityId, [entered](const Value&) {
        // Opened only here, when the module already holds the fetched ranking.
        showCrossActivityPosterDialog();
        entered();
    });
}

void toTalentShowdown(Callback<> entered, const Value& activityId) {
    crossRankMod().getCrossActivityData(activityId, [entered](const Value&) {
        crossSet::track("TALENT_POWER_ENTER", 3);
        showCrossTalentPowerMainDialog();
        entered();
    });
}

bool hasSecondStage(const Value& type) {
    // Fruit and intimacy have their second stage only from their start on; for other types the
    // answer is yes at once.
    if (type != crossRankType::fruit && type != crossRankType::intimacy) return true;
    const std::int64_t start = dateToSec(crossRankMod().getSingleCrossRankData(type)["StartTime"]);
    // A missing start counts as 0 and would pass the comparison with the current time, hence the
    // first test. With a start at 100 the answer is no at 99 and yes at 100.
    return start != 0 && start <= dataMod().getNowTime();
}

// Built during static initialisation, so crossRanking must not call the module outside its
// callbacks. Without a type, the phase checks ask about any ranking.
const crossSet::HubEventOf inHub(crossSet::crossRanking({}));
}

crossSet::HubEvent crossSet::crossRanking(const Value& type) {
    return {.member = CROSS_ACTIVITY_BTN::CROSS_RANK,
        .activityType = type.integer(),
        .glyph = glyphOf(type.integer()),
        .id = [type] { return crossRankMod().getSingleCrossRankData(type)["ActivityId"]; },
        .exists = [type] { return crossRankMod().checkCrossRankExist(type); },
        .inProgress = [type] { return crossRankMod().checkCrossRankInProgress(type); },
        .inSignUp = [type] { return crossRankMod().checkCrossRankInApply(type); },
        .inAward = [type] { return crossRankMod().checkCrossRankInAward(type); },
        .isRed = [type] { return crossRankMod().checkCrossRankRedStatus(type); },
        .ownRank = [type] { return crossRankMod().getCrossActivityOwnRank(type); },
        .way = {.go = type == crossRankType::talentPower ? toTalentShowdown : toPoster},
        .secondStage = [type] { return hasSecondStage(type); }};
}
