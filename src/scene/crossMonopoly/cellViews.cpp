// What a tap on a cell tells about it. Nothing is played here, so these open at any hour.
#include "enum/CROSS_MONOPOLY_ACTIVITY.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyAllianceMod.h"
#include "modules/expeditions/crossMonopoly/tables.h"
#include "scene/crossMonopoly/CrossMonopolyUi.h"
#include "scene/crossMonopoly/look.h"
#include "scene/dailyEvent/boxes.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace CROSS_MONOPOLY_ACTIVITY::GRID_TYPE;
using namespace crossMonopoly;
using namespace page;

namespace {
using dailyEvent::showPrizes;

// Shows the prizes of the lap still to be finished: with 4 laps done, those of lap 5. showStart
// uses the count as it is, since the token has reached the gate by then. The button to choose a
// reward appears only while LapAwardType is 0.
void describeStart(Sheet& sheet, const Value&) {
    showPrizes(sheet, getStartGridAwardCfgData(own()["LapAwardType"], own()["Laps"].integer() + 1));
    if (own()["LapAwardType"] == 0)
        sheet.button({text("LAP_REWARD"), [] { crossMonopolyUi().selectMinimumRewardPopups(); }});
}

// The lookup gives two lists, what opening brings and the pool. The heading belongs to the second
// and is left out when that is empty.
void describeChest(Sheet& sheet, const Value& params) {
    const auto [opened, pool] = getChestOpenAwardAndPoolAward(params["chestId"]);
    showPrizes(sheet, opened);
    if (pool.size() > 0) sheet.heading(text("POOL"));
    showPrizes(sheet, pool);
}

// A trap without a positive TrapCD gets no line about how long it holds.
void describeTrap(Sheet& sheet, const Value& params) {
    const std::int64_t seconds = getTrapDataForTarpId(params["trapId"])["TrapCD"].integer();
    if (seconds > 0) sheet.status(text("HOLDS_FOR"), formatTime(seconds));
}

// The prizes are those of the stage after the last recorded one, so a record of 2 shows stage 3.
// plotPlacePopups falls back on the same sum, which keeps the preview and the box of play in step.
void describeStory(Sheet& sheet, const Value& params) {
    showPrizes(sheet, getStoryAwardForStage(params["plotId"], getRoleStoryStage(params["plotId"]).integer() + 1));
}

// Lists the rare stages of the path alone, one row for each, so the ordinary ones are not
// mentioned.
void describeEntrance(Sheet& sheet, const Value& params) {
    const Value path = params["mapCfgData"]["AffairType"];
    sheet.rows(getSecretAwardCfgByStageType(path, rareStage),
        [](const Value& stage) { return Row{.title = text("RARE_FIND"), .awards = stage["AwardList"]}; });
}

// Gives a row for each level of the building, with the awards for stopping there at that level.
// The row equal to `buildCfg` is marked, which lets the player find it among the others.
void describeBuilding(Sheet& sheet, const Value& params) {
    sheet.rows(getBuildForBuildingId(params["buildId"]), [params](const Value& row) {
        const std::int64_t level = row["BuildingLv"].integer();
        return Row{.icon = Icon::picture("glyph_house"),
            .title = row["BuildingName"].text(),
            .note = text("LEVEL", {{"{num}", level}}),
            .awards = getBuildStopAward(params["buildId"], level),
            .isMarked = row == params["buildCfg"]};
    });
}

// Ties a key to its cell type and to the function that fills the sheet. A plain function pointer
// is enough, as none of them captures anything, and it lets the table be constexpr.
struct CellView {
    std::string_view key;
    int cellType;
    void (*show)(Sheet&, const Value& params);
};

// A new kind of cell needs its row here. The score cell adds nothing, because openCellBox writes
// the cell's own text before it calls `show`. Battles and buffs have their own methods below.
constexpr CellView views[] = {{"starting_grid", STARTING, describeStart},
    {"score_grid", SCORE, [](Sheet&, const Value&) {}}, {"chest_grid", CHEST, describeChest},
    {"trap_grid", TRAP, describeTrap}, {"plot_grid", PLOT, describeStory},
    {"secret_enter_grid", SECRET_ENTRANCE, describeEntrance}, {"build_grid", BULID, describeBuilding}};
}

// A key that is not in the table opens nothing. The parameters and the function are captured
// because the box may fill its sheet after this call has returned.
void CrossMonopolyUi::createMonopolyGridView(const std::string& key, const Value& extraParams) {
    for (const CellView& view : views)
        if (view.key == key)
            openCellBox(view.cellType, [extraParams, show = view.show](Sheet& sheet) { show(sheet, extraParams); });
}

// The row of showFoe without health or buttons: there is no fight yet whose HP could be read.
void CrossMonopolyUi::createBattleGridView(const Value& npcId) {
    openCellBox(BATTLE, [npcId](Sheet& sheet) {
        sheet.row({.icon = Icon::foe(getTcCrossMonopolyNpcForId(npcId)["Name"]),
            .title = getTcCrossMonopolyNpcForId(npcId)["Name"].text(cellName(BATTLE)),
            .awards = getKillNpcAward(npcId)["AwardList"]});
    });
}

// Called without an id, the lookup gives the whole table, so this lists what may be drawn and not
// what the player holds.
void CrossMonopolyUi::createBuffGridView() {
    openCellBox(BUFF, [](Sheet& sheet) {
        sheet.rows(getTcCrossMonopolyPersonalBuff(), [](const Value& buff) {
            return Row{
                .icon = Icon::picture("mark_scroll"), .title = buff["Name"].text(), .detail = buff["Desc"].text()};
        });
    });
}

// A building without a MaterialType gets the general text only. Otherwise the bar sets the
// progress against NeedNum: 30 with a need of 100 shows 30 of 100.
void CrossMonopolyUi::createFlowerArtPopupDialog(const Value& buildCfg) {
    dailyEvent::openAffairBox(look(), text("WORKSHOP"), [type = buildCfg["MaterialType"]](Sheet& sheet) {
        sheet.paragraph(text("WORKSHOP_TEXT"));
        if (!type) return;
        const Value material = getMaterialLocalCfg(type);
        sheet.row({.title = material["Name"].text(text("WORKSHOP")),
            .progress = {monopolyAllianceMod().getCurrentMaterialTypeProgress(type)["Progress"].integer(),
                material["NeedNum"].integer()},
            .awards = getMaterialTbAwardCfg(type)["AwardList"]});
    });
}
