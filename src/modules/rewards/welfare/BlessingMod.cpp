/*
 * Shows a blessing that comes with a reply and records its kind as seen. godShow turns the action
 * into a kind, then shows it at once or counts it until the matching animation reports its end
 * through an event. The kinds seen are kept in the welfare data, even while a show is still
 * waiting.
 */
#include "modules/rewards/welfare/BlessingMod.h"

#include "modules/rewards/welfare/WelfareMod.h"
#include "modules/session/data/DataMod.h"
#include "ui/GameUi.h"
#include "value/lists.h"

namespace {
enum Blessing { none, taxes, teaching, ministerLevel, visit, worship, fight, council, crownPrince };
constexpr double showTime = 200, visitShowTime = 100;

Blessing blessingOf(const Value& action) {
    switch (action.integer()) {
    case 11202: return taxes;
    case 13205: return teaching;
    case 11003: return ministerLevel;
    case 13107: return visit;
    case 11602:
    case 11605:
    case 11607: return worship;
    case 11302: return fight;
    case 14704: return council;
    case 15606: return crownPrince;
    }
    return none;
}
}

void BlessingMod::init() {
    // Shows still waiting from an earlier login are dropped.
    login = {};
    hear("concubine_move_out_over", onVisitOver);
    hear("dungeon_fight_effect_over", onFightOver);
}

void BlessingMod::godShow(const Value& reply, const Value& action) {
    const Blessing blessing = blessingOf(action);
    if (!reply["IsGodShow"] || blessing == none) return;
    // Worship is only recorded here, without a show. Two visits before the event bring the count
    // to 2, and showAfterVisit then plays two.
    if (blessing == visit) ++login.afterVisit;
    else if (blessing == fight) ++login.afterFight;
    else if (blessing != worship) gameUi().createGodShowUI(blessing, showTime);
    addGodShowToList(blessing);
}

void BlessingMod::showAfterVisit() {
    // The count is cleared before the first show, so blessings counted from then on wait for the
    // next event.
    for (int left = std::exchange(login.afterVisit, 0); left > 0; --left)
        gameUi().createGodShowUI(visit, visitShowTime, [] { eventManager().dispatchEvent("cherished_effect_after1"); });
}

void BlessingMod::showAfterFight() {
    for (int left = std::exchange(login.afterFight, 0); left > 0; --left) gameUi().createGodShowUI(fight, showTime);
}

void BlessingMod::addGodShowToList(const Value& buffType) {
    // This is the list held in the welfare data itself, so the push below needs no storing
    // afterwards.
    const Value seen = welfareMod().getWelfareData().make("GodShow");
    if (buffType && !containsId(seen, buffType)) seen.push(buffType);
}

Value BlessingMod::getGodShowData() const {
    return {{"TcGod", tableOr(dataMod().getTcData("TcGod"))},
        {"triggerTable", tableOr(welfareMod().getWelfareData("GodShow"))}};
}

Value BlessingMod::getGodCfgWithBuffType(const Value& limitBuffType) const {
    return findRecord(dataMod().getTcData("TcGod"), {{"LimitBuffType", limitBuffType}});
}
