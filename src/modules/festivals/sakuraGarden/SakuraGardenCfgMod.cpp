/*
 * Answers questions about the sakura garden's tables by filtering them with the ids of the running
 * event. Theme, template and stage set come from the activity and garden data of
 * sakuraGardenMod(), so the answers change with that state and nothing is cached here. The Tc
 * tables are read through dataMod() and the Tb tables through serverTbDataMod(); award lookups on
 * the latter go through rowsOfTemplate first and then narrow the rows by day, stage or piece.
 */
#include "modules/festivals/sakuraGarden/SakuraGardenCfgMod.h"

#include "configs/CfgManager.h"
#include "modules/festivals/sakuraGarden/SakuraGardenMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/serverTbData/ServerTbDataMod.h"
#include "value/lists.h"

namespace {
Value activity() { return sakuraGardenMod().getActivityData(); }
Value garden() { return sakuraGardenMod().getSakuraGardenData(); }

// Rows with an empty AwardList are passed over, and an empty Value comes back if no row has
// awards.
Value firstAwardsOf(const Value& rows) {
    for (const Value& row : rows.items())
        if (row["AwardList"].size() > 0) return row["AwardList"];
    return {};
}
}

Value SakuraGardenCfgMod::getSakuraGardenThemeId() const {
    // No activity gives an empty Value, while an activity without a ThemeId counts as theme 1.
    return activity() ? Value(activity()["ThemeId"].integer(1)) : Value();
}

Value SakuraGardenCfgMod::getSakuraGardenTemplateId() const { return activity()["TemplateId"]; }

Value SakuraGardenCfgMod::getTcGardenSeed(const Value& themeId) const {
    return filtered(dataMod().getTcData("TcGardenSeed"), {{"ThemeId", themeId}});
}

Value SakuraGardenCfgMod::getGardenSeedCfg(const Value& seedId, const Value& themeId) const {
    // An omitted theme means the present one, so a seed of another theme is found only if that
    // theme is passed.
    const Value seeds = getTcGardenSeed(themeId ? themeId : getSakuraGardenThemeId());
    return seedId ? tableOr(findRecord(seeds, {{"SeedId", seedId}})) : seeds;
}

Value SakuraGardenCfgMod::getGardenLandCfg(const Value& landId) const {
    const Value lands = dataMod().getTcData("TcGardenLand"), land = findRecord(lands, {{"LandId", landId}});
    // An unknown id gives the whole table instead of one row, so a caller must know which of the
    // two it holds.
    return land ? land : lands;
}

Value SakuraGardenCfgMod::getGardenGrowStageCfg() const {
    const Value times = Value::table(), stages = dataMod().getTcData("TcGardenGrowStage");
    for (const Value& stage : filtered(stages, {{"StageCfgId", activity()["StageCfgId"]}}).items())
        times.push(stage["TotalTime"]);
    // The times keep the order of the table's rows; StageId is not looked at.
    return times;
}

Value SakuraGardenCfgMod::getTcGardenGrowStage() const {
    const Value grouped = Value::table();
    // A row with StageCfgId 2 and StageId 3 ends up at grouped[2][3]. Two rows with the same pair
    // would leave only the later one.
    for (const Value& stage : dataMod().getTcData("TcGardenGrowStage").items())
        grouped.make(stage["StageCfgId"].integer()).set(stage["StageId"].integer(), stage);
    return grouped;
}

Value SakuraGardenCfgMod::getGardenCfg(const Value& itemId) const {
    return findRecord(dataMod().getTcData("TcItemGarden"), {{"ItemId", itemId}});
}

Value SakuraGardenCfgMod::getSakuraGardenTaskTypeCfg(const Value& taskType, const Value& classId) const {
    return findRecord(dataMod().getTcData("TcTaskType"), {{"ClassId", classId}, {"TaskType", taskType}});
}

std::pair<Value, Value> SakuraGardenCfgMod::getItemGardenCfg() const {
    // The goods are copied because the merge below writes item fields into their rows, which must
    // not end up in the shared table.
    const Value goods = tableOr(dataMod().getTcData("TcGardenShop").copy()), owned = Value::table();
    // Only the first award of a shop row decides which garden item's fields it gets.
    for (const Value& row : goods.items())
        row.merge(getGardenCfg(ItemMod::getItemInfoDict(row["AwardList"][1])["ItemId"]));
    for (const Value& item : dataMod().getTcData("TcItemGarden").items())
        if (sakuraGardenMod().countOf(item["ItemId"]) != 0) owned.push(item);
    return {goods, owned};
}

Value SakuraGardenCfgMod::getGardenPieceCfg() const {
    return filtered(dataMod().getTcData("TcGardenPiece"), {{"ThemeId", getSakuraGardenThemeId()}});
}

Value SakuraGardenCfgMod::getPuzzleTheme() const {
    const Value prize = ItemMod::getItemInfoDict(garden()["TargetAwardList"][1]);
    // The key joins both ids with an underscore: ItemType 7 and ItemId 3 look up "7_3".
    return cfgManager()["sakuraEnvset"]["SAKURA_ITEM_THEME_CFG"]
                       [prize["ItemType"].text() + "_" + prize["ItemId"].text()];
}

double SakuraGardenCfgMod::getGardenProgress() const {
    const int seeds = getGardenSeedCfg().size();
    // Unlocked pieces are measured against the number of seeds in the present theme: 3 pieces with
    // 12 seeds give 0.25. The cast keeps the division from rounding down to 0, and a theme without
    // seeds gives 0 instead of dividing by it.
    return seeds > 0 ? double(garden()["UnlockPiece"].size()) / seeds : 0;
}

Value SakuraGardenCfgMod::getSakuraTbData(std::string_view table) const {
    return serverTbDataMod().getServerTbDataWithTbName(table);
}

Value SakuraGardenCfgMod::rowsOfTemplate(std::string_view table) const {
    return filtered(getSakuraTbData(table), {{"TemplateId", getSakuraGardenTemplateId()}});
}

Value SakuraGardenCfgMod::getDailyTaskAwardList(const Value& dayId) const {
    return filtered(rowsOfTemplate("TbGardenDailyTaskCfg"), {{"DayId", dayId}});
}

Value SakuraGardenCfgMod::getSatgeAwardList(const Value& stageId) const {
    // StageCfgId is taken from the garden data here, not from the activity as in
    // getGardenGrowStageCfg. enterSakuraGarden merges the activity's fields into the garden, so it
    // can be missing before that.
    return firstAwardsOf(filtered(
        rowsOfTemplate("TbGardenStageAwardCfg"), {{"StageId", stageId}, {"StageCfgId", garden()["StageCfgId"]}}));
}

Value SakuraGardenCfgMod::getPieceAwardList(const Value& pieceId) const {
    return firstAwardsOf(filtered(rowsOfTemplate("TbGardenPieceAwardCfg"), {{"PieceId", pieceId}}));
}
