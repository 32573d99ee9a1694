/*
 * Shows the kinds of equipment with the best quality reached and the awards for it, and below them
 * the achievements. The tab's fetch enters the handbook on the server first; the rows then read
 * their state from the module, and a claim goes back through it with the sheet's `done`.
 */
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "enum/ITEMTYPE.h"
#include "modules/ministers/equip/EquipHandbookMod.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "value/lists.h"

#include <utility>

using namespace page;
using academy::equipText;

namespace {
using Award = EquipHandbookMod::QualityAward;

// Each quality that the player has reached with a kind has its award; the lowest is claimed first.
Row kindRow(const Value& kind) {
    const Value id = kind["EquipmentId"], owned = equipHandbookMod().equipOwn(id);
    // A kind never owned is named by its starting quality, and the loop below then looks at that
    // one alone.
    const Value best = owned ? owned["MaxQualityId"] : kind["StartQuality"];
    Row row{.icon = Icon::item(ITEMTYPE::EQUIP, id),
        .title = equipMod().getEquipName(id, best),
        .detail = owned ? equipText("QUALITY", {{"{name}", equipMod().getEquipQualityName(best)}})
                        : equipText("NEVER_OWNED")};
    // Going down, each claimable quality overwrites the one above it, so the lowest remains. With
    // a start of 1, a best of 4 and awards waiting at 2 and 3, the button claims 2. `within`
    // bounds the number of rounds.
    for (std::int64_t quality = best.within(0, 99); quality >= kind["StartQuality"].integer(1); --quality)
        if (equipHandbookMod().equipQualityReward(id, quality) == Award::claimable) {
            row.awards = equipMod().getTcEquiToQualityCfg(id, quality)["AwardList"];
            row.actions = {
                claimButton([=](const Done& done) { equipHandbookMod().getQualityAward(id, quality, done); })};
        }
    return row;
}

Row achievementRow(const Value& task) {
    const Value kind = task["AchieveType"], type = task["TaskType"], steps = task["CountData"];
    // The lists count from 1, so step `next` has its goal and award at `next + 1`: a status of 1
    // makes `next` 2, which is the third entry. After the last step the goal stays at the last
    // entry.
    const std::int64_t next = equipHandbookMod().getSubAchievementStatus(type, kind) + 1;    // steps count from 0
    const std::int64_t goal = steps[std::min<std::int64_t>(next + 1, steps.size())].integer();
    const auto state = equipHandbookMod().getAchievementState(type, kind);
    return taskRow(taskName(equipHandbookMod().getAchievementTaskTypeCfg(type, kind), goal),
        {equipHandbookMod().getSubAchievementAchieveNum(type, kind), goal}, task["AwardList"][next + 1],
        claimState(state == EquipHandbookMod::completed, state == EquipHandbookMod::claimable),
        [=](const Done& done) { equipHandbookMod().getAchieveAward(kind, type, next, done); });
}

void showHandbook(Sheet& sheet) {
    const Value kinds = joined({dataMod().getTcData("TcEquipment")});
    // Kinds with an award to claim come first, then those owned, then those never owned.
    sortBy(kinds, [](const Value& kind) {
        const Value id = kind["EquipmentId"];
        return equipHandbookMod().equipQualityRed(id) ? 0 : equipHandbookMod().equipOwn(id) ? 1 : 2;
    });
    sheet.rows(kinds, kindRow);
    bool isHeaded = false;
    for (const int kind : {CLASS_TASK_TYPE_CFG::EQUIP_SUIT, CLASS_TASK_TYPE_CFG::EQUIP_COMMON}) {
        const Value tasks = equipHandbookMod().equipAchievementTaskCfg(kind);
        // `exchange` runs only if there are tasks, so the heading appears once, above the first
        // kind that has any, and not at all if neither has.
        if (tasks.size() > 0 && !std::exchange(isHeaded, true)) sheet.heading(common("ACHIEVEMENTS"));
        sheet.rows(tasks, achievementRow);
    }
}
}

Tab academy::handbook() {
    // The tab depends on the same check as that of the spare equipment, so both appear together.
    return {.label = equipText("HANDBOOK"),
        .show = showHandbook,
        .fetch = [](const Done& done) { equipHandbookMod().enterEquipHandBook(done); },
        .hasDot = [] { return equipHandbookMod().equipQualityRed() || equipHandbookMod().achivementBtnRed(); },
        .isShown = [] { return equipMod().checkEquipSystemWork(); }};
}
