// The battle map: its cities, the day's chests and the awards against the brigands.
#include "modules/expeditions/crossSiege/CrossSiegeBrigandMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeBuildMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeDeployMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeEntryMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeFightMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeRankMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/crossSiege/siegeTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "tools/lists.h"

using namespace page;

namespace siegePage {
namespace {
// Fetches the battle data again with notLoading set. It serves both as the callback given to
// openFight() and as the answer to a change of period.
void reloadMap() { crossSiegeFightMod().getCrossSiegeFightData({}, {.notLoading = true}); }

// The reasons run from the general to the particular: the phase of the siege, then the player's
// right to fight, then the city's walls. Only the first that applies is shown, and an empty string
// allows the attack.
std::string whyNotAttack(const Value& city) {
    if (crossSiegeDeployMod().getMainSceneStatus() != CROSS_SIEGE_MAIN_SCENE_STATUS::FIGHTING) return text("NO_BATTLE");
    if (!crossSiegeDeployMod().checkPlayerInFinalist()) return text("ONLY_FINALISTS");
    return city["HP"].number() > 0 ? "" : text("BROKEN");
}

Row targetRow(const Value& serverId, const std::string& name, const Value& city) {
    const CrossSiegeFightMod& fights = crossSiegeFightMod();
    const Value toResume = fights.getCrossSiegeBattleStat();
    // An unfinished battle is matched to its city by comparison. The check that there is one comes
    // first, so that an empty state is not taken for a match.
    const bool goesOn = toResume && toResume == fights.battleAt(serverId);
    const std::string walls = text("WALLS", {{"{num}", amount(city["HP"])}, {"{most}", amount(city["MaxHP"])}});
    return {.icon = Icon::picture("glyph_wall"),
        .title = name,
        .detail = goesOn ? walls + "\n" + text("FIGHT_GOES_ON") : walls,
        .actions = {{.label = text("BESIEGE"),
            .run = [serverId] { openFight(serverId, reloadMap); },
            .style = Action::danger,
            .refusal = whyNotAttack(city),
            .hasDot = goesOn}}};
}

Row cityRow(const Value& city) {
    Row row = targetRow(city["ServerId"], cityName(city["ServerId"]), city);
    row.note = common("SCORE") + " " + amount(city["Score"]);
    row.isMarked = city == crossSiegeFightMod().getSelfServerCityInfo();
    // The player's own city stays in the list, marked, but loses its button so that it cannot be
    // besieged.
    if (row.isMarked) row.actions.clear();
    return row;
}

void showCities(Sheet& sheet) {
    showPeriod(sheet);
    sheet.status(text("DAMAGE"), amount(crossSiegeRankMod().getSelfDamageScore()));
    if (const CrossSiegeBrigandMod& brigands = crossSiegeBrigandMod(); brigands.checkAoeAtkIsBrigandOrPlayer()) {
        // The brigands are shown as one more target, with a fixed id in place of a server's. Until
        // they arrive, the same text is both the note and the refusal, replacing the one from
        // whyNotAttack(). This relies on targetRow() giving the row exactly one action, at place
        // 0.
        Row row = targetRow(CrossSiegeFightMod::brigands, text("BRIGANDS"), brigands.city());
        if (const std::int64_t arrival = *brigands.getBrigandCdTime(); arrival > dataMod().getNowTime())
            row.note = row.actions[0].refusal = text("ARRIVE_IN", {{"{time}", timeLeft(arrival)}});
        sheet.row(row);
    }
    sheet.rows(crossSiegeFightMod().getSiegeCityList(), cityRow);
}

// The chest's id is also the number it needs: chest 3 can be claimed from a count of 3 on, unless
// its id is among those already taken. A missing id counts as 1.
StepState chestState(const Value& row) {
    const CrossSiegeBuildMod& chests = crossSiegeBuildMod();
    return claimState(containsId(chests.getCurrentDayChestStatus(), row["ChestId"]),
        chests.getBreakChestData(true).integer() >= row["ChestId"].integer(1));
}

// Unlike the chests, the stage must lie above the row's value: an award for 3 opens when the
// server's stage is 4, not while it is still 3.
StepState stageState(const Value& row) {
    const CrossSiegeBrigandMod& brigands = crossSiegeBrigandMod();
    return claimState(containsId(brigands.getBreakBrigandAwardStatus(), row["StageId"]),
        brigands.getBrigandDataInfo()["BrigandServerStage"].integer() > row["ProgressValue"].integer());
}

// Works for chests and stages alike by taking the function that judges a row. An empty table gives
// false.
bool hasClaimable(const Value& rows, StepState (*stateOf)(const Value&)) {
    return filter(rows, [stateOf](const Value& row) { return stateOf(row) == StepState::claimable; }).size() > 0;
}

bool chestWaits() { return hasClaimable(crossSiegeBuildMod().getBreakChestCfg(), chestState); }
bool stageAwardWaits() { return hasClaimable(crossSiegeBrigandMod().getBreakBrigandAward(), stageState); }

Row chestRow(const Value& row) {
    const auto claim = [id = row["ChestId"]](const Done& done) {
        // Runs after the claim, so the chests are judged anew and the red dot stays only if
        // another one is waiting. Judged before the reply, the chest being claimed would still
        // count.
        const auto noteRed = [] { crossSiegeBuildMod().updateRedDotData("ChestRed", chestWaits()); };
        crossSiegeBuildMod().getBreakChestAward(id, withAwardBox(done).after(noteRed));
    };
    const Value values{{"{num}", row["ChestId"]}};
    Row chest = taskRow(text("CHEST", values), {}, row["AwardList"], chestState(row), claim);
    // The condition is told only while the chest is still out of reach.
    if (chestState(row) == StepState::ahead) chest.detail = text("CHEST_NEEDS", values);
    return chest;
}

Row stageRow(const Value& row) {
    const auto claim = [id = row["StageId"]](const Done& done) {
        // The same step as for chests, but over the stage awards and with a flag of its own, so
        // the two dots do not overwrite each other.
        const auto noteRed = [] { crossSiegeBuildMod().updateRedDotData("StageAwardRed", stageAwardWaits()); };
        crossSiegeBrigandMod().getBreakBrigandAwardRequest(id, withAwardBox(done).after(noteRed));
    };
    return taskRow(
        text("BRIGAND_WAVE", {{"{num}", row["ProgressValue"]}}), {}, row["AwardList"], stageState(row), claim);
}

void showAwards(Sheet& sheet) {
    showPeriod(sheet);
    sheet.rows(crossSiegeBuildMod().getBreakChestCfg(), chestRow);
    if (crossSiegeEntryMod().checkMainKeyIsExit()) sheet.rows(crossSiegeBrigandMod().getBreakBrigandAward(), stageRow);
}

// Has the present stage checked for an award to take. It runs when the map opens and again at each
// update_brigand_btn_visible, since the stage may have moved on by then.
void noteStageAward() {
    const CrossSiegeBrigandMod& brigands = crossSiegeBrigandMod();
    brigands.checkCurrentBrigandAwardIsCanTaked(brigands.getBrigandDataInfo()["BrigandServerStage"]);
}

// InMap is set here and emptied in the page's cleanUp; the two belong together, or the mark would
// outlast the page.
void enterMap() {
    crossSiegeBrigandMod().updateBrigandDataInfo("InMap", true);
    noteStageAward();
}

// A change of period does more than refresh the page: its handler requests the battle data again.
// followPeriods() is called while the page is being built, and what it returns runs each second.
// Leaving the map is reported in `closed`, apart from the clearing of InMap.
Page battlePage() {
    return {.title = text("BATTLEFIELD"),
        .tabs = {{.label = text("CITIES"), .show = showCities, .hasDot = canFight},
            {.label = words("UI_BOXES", "REWARDS"),
                .show = showAwards,
                .hasDot = [] { return chestWaits() || stageAwardWaits(); }}},
        .refreshOn = {"cross_siege_update_data"},
        .hears = {{"cross_siege_period_change", [](const Value&) { reloadMap(); }},
            {"update_brigand_btn_visible", [](const Value&) { noteStageAward(); }}},
        .isOver = [] { return !crossSiegeMod().checkActivityOpen(); },
        .opened = enterMap,
        .eachSecond = followPeriods(),
        .cleanUp = [] { crossSiegeBrigandMod().updateBrigandDataInfo("InMap", {}); },
        .closed = [] { crossSiegeEntryMod().leaveBattleMap(); }};
}

const PageName battleName(CrossSiegeEntryMod::fightScene, battlePage);
}
}
