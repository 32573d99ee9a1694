/*
 * Keeps the event side of the cross-server jewellery game: its dates, its theme and its red dots.
 * Login and sync blocks pass through syncQueenData, which merges them into the activity and then
 * derives the times and the themed props from it. Replies go through takeRecords and leave those
 * derived values alone. The button stage is worked out from the stored times, and most red dots
 * depend on it.
 */
#include "modules/games/crossQueenJewelry/CrossQueenJewelryMod.h"

#include "configs/CfgManager.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/tableRows.h"

#include <algorithm>

CrossQueenJewelryMod::CrossQueenJewelryMod() : Jewellery(jewellery::acrossServers) {}

void CrossQueenJewelryMod::init() {
    // Reset before initData, because the props built there depend on the theme.
    theme = 0;
    initData();
    syncQueenData(dataMod().getRoleData("CrossQueenActivity"));
}

void CrossQueenJewelryMod::initData() {
    resetGame();
    ranks.setOneScoreRankAwardRedRot(false);
    ranks.setALLScoreRankAwardRedRot(false);
    kept->activity = Value::table();
    times = {};
    setQueenJewelryPropcfg();
}

void CrossQueenJewelryMod::forgetEvent() {
    kept.clear();
    hub.clear();
    ranks.forget();
    initData();
}

// The order matters: the times are picked from the activity that updateActiveCfg has just merged,
// and the props are built last because they need the new theme.
void CrossQueenJewelryMod::syncQueenData(const Value& block) {
    if (block.size() == 0) return initData();
    updateActiveCfg(block);
    // A block without ShowRed leaves the stored dot as it was; a plain truth test would turn a
    // missing value into false.
    if (const Value isRed = block["ShowRed"]; !isRed.isNone()) hub->isRed = bool(isRed);
    ranks.setAllRank(block["FinalRank"]);
    theme = block["ThemeId"].integer();
    times = picked(getActivityCfg(), {"StartTime", "EndTime", "AwardEndTime"});
    setQueenJewelryPropcfg();
}

void CrossQueenJewelryMod::updateActiveCfg(const Value& changes) {
    noteEvent(changes["ActivityId"]);
    const Value activity = getActivityCfg();
    activity.merge(changes);
    // ActivityTime is taken out and split: its first value becomes StartTime, its second
    // AwardEndTime. EndTime is not touched by this.
    if (const Value span = activity.remove("ActivityTime"))
        activity.merge({{"StartTime", span[1]}, {"AwardEndTime", span[2]}});
}

// Either part may be missing from a reply, and then its record stays as it is.
void CrossQueenJewelryMod::takeRecords(const Value& reply) {
    if (const Value activity = reply["ActivityCfg"]; activity.isTable()) updateActiveCfg(activity);
    if (const Value role = reply["RoleRecord"]; role.isTable()) updateRoleRecord(role);
}

// Works on a copy, since the theme's texts are merged into the rows. Starting from the plain table
// each time keeps the texts of an earlier theme from lingering.
void CrossQueenJewelryMod::setQueenJewelryPropcfg() {
    themedProps = configTable(edition.tables.props).copy();
    if (theme == 0) return;
    const Value texts = cfgManager().contents("QUEENJEWLRY")["TC_CROSS_QUEEN_PROP"][theme];
    for (const Value& prop : themedProps.items())
        if (prop["PropId"]) prop.merge(texts[prop["PropId"]]);
}

std::string CrossQueenJewelryMod::getThemeId() const { return theme == 0 ? "" : "_" + std::to_string(theme); }

// The second field of the top prop's merge record holds the count.
std::int64_t CrossQueenJewelryMod::getLeagueNum() const {
    return getLocalData()["mergeRecord"][jewellery::topAwardProp][2].integer();
}

void CrossQueenJewelryMod::onSceneData(const Value& reply) {
    seasonMod().takeSecondStage(activityType,
        {{"SecondAwardStatus", reply["SecondAwardStatus"]}, {"ActiveValue", getRoleRecord()["ActiveValue"]}},
        "ActiveValue");
}

// A best-score ranking does not move the season's second stage; other kinds pass on the total
// score and announce it. The award dot is updated in both cases.
void CrossQueenJewelryMod::onRanking(int kind) {
    if (kind != jewellery::bestScore) {
        seasonMod().setSecondStageStatus(activityType, "nowProgressValue", ranks.getAllScore());
        eventManager().dispatchEvent("update_second_stage_red");
    }
    ranks.updateAwardRed(kind);
}

void CrossQueenJewelryMod::onTopPropCount(const Value& count) const {
    eventManager().dispatchEvent("league_update_num", count);
}

// Shown while the event is open, to players of the required level, until the flag is set.
bool CrossQueenJewelryMod::getShowMainScenePopups() const {
    return !getLocalChooseFlag("cross_queen_enter_popups") && isIn(buttonStage::open) &&
           roleMod().getRoleInfo("RoleLv").integer() >= dataMod().getEnvCfg("CrossQueenLvLimit").integer(15);
}

// Red dots

bool CrossQueenJewelryMod::getEnterCenterRed() const {
    constexpr int advertised = 2;
    return isIn(buttonStage::open) && !getLocalChooseFlag("show_exchange_item_flag") &&
           PillExchange::canPay(advertised);
}

bool CrossQueenJewelryMod::getVitRed() const {
    const Value vitality = getRoleRecord()["VitData"];
    // The player's own MaxRounds goes first, then the configured start value, then 200. Vitality
    // above the maximum counts as full too.
    const std::int64_t full = vitality["MaxRounds"].integer(dataMod().getEnvCfg("CrossQueenInitVit").integer(200));
    return vitality["Remaining"].integer() >= full;
}

bool CrossQueenJewelryMod::getCrossQueenRedStatus(std::string_view kind) const {
    // Asked before the stage, so this dot can stay lit after the event is over; the kinds below
    // cannot.
    if (kind == "secondSeason") return bool(getLocalChooseFlag("_secondSeasonRed"));
    if (isIn(buttonStage::over)) return false;
    if (kind == "gem") return getEnterCenterRed();
    if (kind == "enter")
        return (isIn(buttonStage::open) && getVitRed()) || awards.getActiveRed() || awards.getMegerAwardRed();
    if (kind == "rank") return isIn(buttonStage::awards) && ranks.getEntranceRedStatus();
    if (kind == "active") return awards.getActiveRed();
    return kind == "crossSet" && getCrossSetRedStatus();
}

void CrossQueenJewelryMod::localUpdateCrossSetRed() {
    // "crossSet" is left out because it reads hub->isRed, the value being set here: a lit dot
    // would never go out.
    hub->isRed = std::ranges::any_of(std::array{"gem", "enter", "rank", "active", "secondSeason"},
        [this](const char* kind) { return getCrossQueenRedStatus(kind); });
}
