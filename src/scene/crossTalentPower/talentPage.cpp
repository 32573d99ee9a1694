/*
 * Builds the page on which one minister is put forward as the talent of a timed event and earns
 * points through tasks, beside a ranking of rivals. The row builders read the event, the talent
 * and the times from the modules while they draw, so no state is kept here between two draws.
 * `whyNoPart` is the common gate: it refuses the choice of a minister, silences the dot of the tab
 * and hides the items that could be used. Deeds that change the score end in `thenFetch`, so that
 * the tab shows what the server has counted. Both entry points open the same page, and `outSide`
 * decides whether closing it leads back to the hub.
 */
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/activities/crossTalentPower/CrossTalentPowerMod.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "scene/activity/cross/crossPieces.h"
#include "scene/crossTalentPower/CrossTalentPowerMainDialog.h"
#include "scene/crossTalentPower/CrossTalentPowerSecondDialog.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/page/boxButton.h"
#include "scene/page/boxes.h"
#include "scene/page/fromNextDay.h"
#include "scene/page/pickers.h"
#include "scene/page/tabs.h"
#include "scene/season/seasonAwards.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "ui/ItemUi.h"
#include "value/lists.h"

using namespace page;

namespace {
constexpr int talentTasks = 20;    // AchieveType
// These are compared with `TaskType` of the task table, so the numbers must stay as they are
// there. The gap at 3 is kept on purpose by the explicit 4; a type without a name here counts for
// all ministers in `groupOf`.
enum TaskType { fruits = 1, books, heroineSouls = 4, emperorSouls, superheroineSouls, starDeities };

Value texts() { return textsOf("CROSS_TALENT_POWER"); }
std::string text(const char* key) { return words("CROSS_TALENT_POWER", key); }
Value event() { return crossRankMod().getTbCrossActivity(); }

// As the last sync has it, since it may end sooner than was told when the page was opened.
Value timeOf(Key moment) {
    // The synced list is searched for the same event, and each moment falls back on the event's
    // own record by itself, so a sync that lacks one of the times still leaves a usable one.
    const Value synced = findById(crossRankMod().getCrossRankActivity(), "ActivityId", event()["ActivityId"]);
    return firstOf({synced[moment], event()[moment]});
}

// As the server has just told. What the module knows is forgotten whenever another feature is asked back.
Value talent() { return ministerMod().getMinisterInfo(event()["CfgId"])["Id"]; }

// An empty text means that the player can take part; callers test for just that. The end is
// checked before the start and the confirmation, so once the event is over its closing text wins
// over the other two.
std::string whyNoPart() {
    if (hasPassed(timeOf("EndTime"))) return texts()["POSTER_TIP"][3].text();
    if (!hasPassed(timeOf("StartTime"))) return text("NOT_BEGUN");
    return crossTalentPowerMod().getConfirmResult(talent()).isCompeting ? "" : text("NO_JOIN_TIP");
}

// Some quests ask for one of these.
std::string kindOf(const Value& ministerId) {
    // A minister whose group has no text of its own is described by level instead, so the note in
    // the picker isn't left blank.
    const Value kind = texts()["GROUPS"][ministerCfgMod().getTcMinisterGroup(ministerId)["GroupId"]];
    return kind.text(common("LEVEL", {{"{num}", ministerMod().getMinisterInfo(ministerId)["Lv"]}}));
}

// The dot is a call to act, so it stays off while the choice would be refused anyway.
bool lacksTalent() { return !talent() && whyNoPart().empty(); }

Row talentRow() {
    const Value id = talent();
    // The picker hands over the chosen minister, and the request goes out from there. `thenFetch`
    // is needed because the tasks and usable items below depend on who was sent.
    const auto designate = [](const Done& done) {
        pickMinister({.noteOf = kindOf}, [done](const Value& chosen) {
            crossTalentPowerMod().requestSendMinister(event()["ActivityId"], chosen, done.thenFetch());
        });
    };
    return {.icon = id ? Icon::minister(id) : Icon::picture("glyph_minister"),
        .title = id ? filled(texts()["KOKUSHI_TXT"], {{"{ministerName}", ministerName(id)}}) : text("NO_TALENT"),
        .actions = {{.label = text(id ? "CHANGE_MINISTER" : "GO_CHOOSE"),
            .run = designate,
            .style = id ? Action::plain : Action::main,
            .refusal = whyNoPart(),
            .hasDot = lacksTalent()}},
        .isMarked = bool(id)};
}

// The group of ministers that earn points in a task; 0 if all do.
int groupOf(const Value& taskType) {
    // Fruits and books land in the default and so suit any talent. The four kinds of souls and
    // deities have a group each, and no two share one, which `showTalent` relies on to offer
    // strength rows for the talent's own group alone.
    switch (taskType.integer()) {
    case heroineSouls: return 2;
    case emperorSouls: return 1;
    case superheroineSouls: return 5;
    case starDeities: return 6;
    default: return 0;
    }
}

// Compares with the group of the present talent, so for a type with a group the answer means
// something only once a talent is chosen; `questRow` and `showTalent` check that first.
bool isFit(const Value& taskType) {
    const int group = groupOf(taskType);
    return group == 0 || ministerCfgMod().getTcMinisterGroup(talent())["GroupId"] == group;
}

void showCountingItems(Sheet& sheet, const Value& items) {
    const Value known = Value::table();
    // Fields 1 and 2 together identify an item, and the rest is ignored: {1, 7, 10} and {1, 7, 50}
    // give one row, that of the first. The row then shows how many the player owns, not the amount
    // in the list.
    for (const Value& item : items.items())
        if (!positionOf(known, {{1, item[1]}, {2, item[2]}})) known.push(item);
    sheet.rows(known, [](const Value& item) {
        return Row{.icon = Icon::item(item[1], item[2]),
            .title = itemName(item),
            .detail = ItemUi::source(item[1], item[2]),
            .note = amount(itemMod().getItemNum(item[1], item[2]))};
    });
}

Row questRow(const Value& first) {
    const Value type = first["TaskType"], steps = crossTalentPowerMod().getTaskSomeContentCfg(type);
    // The steps are numbered from 1 and `passed` counts those behind the player, so the next one
    // is `passed + 1`. With 5 steps and 2 passed, step 3 is shown; with all 5 passed, `min(6, 5)`
    // keeps the row on step 5 instead of running past the end, and `isDone` is set.
    const int passed = crossTalentPowerMod().getSubAchievementStatus(type);
    const Value step = steps[std::min(passed + 1, steps.size())];
    Row row{.title = filled(texts()["AWARD_TXT"][4], {{"{num}", amount(step["Score"])}}),
        .progress = {crossTalentPowerMod().getSubAchievementAchieveNum(type), step["CountData"].integer()},
        .detail = filled(
            texts()["AWARD_TXT"][3][type], {{"{num}", amount(step["CountData"])}, {"{score}", amount(step["Score"])}}),
        .isDone = passed >= steps.size()};
    // A finished quest needs neither the hint about the wrong talent nor the list of items.
    if (row.isDone) return row;
    // Entry 1 of `TASK_DETAIL_TXT` is the label of the button below, not a hint. It can't turn up
    // here by mistake, since type 1 has no group and always fits.
    if (talent() && !isFit(type)) row.detail += "\n" + texts()["TASK_DETAIL_TXT"][type].text();
    if (const Value items = crossTalentPowerMod().getTaskItemList(int(type.integer())); items.size() > 0)
        row.actions = {boxButton(texts()["TASK_DETAIL_TXT"][1].text(),
            {.show = [items](Sheet& sheet) { showCountingItems(sheet, items); }})};
    return row;
}

// The server counts what is used, so the tab is fetched again after it.
void showItems(Sheet& sheet, std::vector<Row> rows) {
    for (Row& row : rows) {
        // The capture copies the old deed before the assignment replaces it, so the new one wraps
        // the original and doesn't call itself. The rows come in by value, which is why they can
        // be changed and moved from.
        for (Action& action : row.actions) action.run = [use = action.run](const Done& done) { use(done.thenFetch()); };
        sheet.row(std::move(row));
    }
}

void showCountdown(Sheet& sheet) {
    // The times are checked in the order in which they come, so whatever is left for the last
    // branch lies after the end, when awards are still handed out.
    if (!hasPassed(timeOf("StartTime"))) sheet.countdown(common("OPENS_IN"), timeOf("StartTime"));
    else if (!hasPassed(timeOf("EndTime"))) sheet.countdown(common("ENDS_IN"), timeOf("EndTime"));
    else sheet.countdown(common("AWARDS_END_IN"), timeOf("AwardEndTime"));
}

void showTalent(Sheet& sheet) {
    sheet.status(texts()["AWARD_TXT"][5].text(), amount(event()["BriefLeaderboardData"]["Score"]));
    showCountdown(sheet);
    sheet.row(talentRow());
    const Value id = talent();
    // Both conditions are needed: the rows below ask for a minister's id, and outside the event,
    // or before the talent is confirmed, using items for the showdown isn't offered.
    const bool canUse = id && whyNoPart().empty();
    for (const Value& first : crossTalentPowerMod().getTaskCfg(talentTasks).items()) {
        sheet.row(questRow(first));
        if (canUse && first["TaskType"] == fruits) showItems(sheet, academy::fruitRows(id, academy::Place::showdown));
        if (canUse && first["TaskType"] == books) showItems(sheet, academy::bookRows(id, academy::Place::showdown));
        if (canUse && groupOf(first["TaskType"]) != 0 && isFit(first["TaskType"]))
            showItems(sheet, academy::strengthRows(id, academy::Place::showdown));
    }
}

Row rivalRow(const Value& rival) {
    // A rival is a plain list: name, head, server and score, in fields 1 to 4.
    return {.icon = Icon::player({{"SmallHeadId", rival[2]}}),
        .title = rival[1].text(),
        .detail = crossRank::serverName(rival[3]),
        .note = amount(rival[4]),
        .isMarked = crossRank::isOwnName(rival[1])};
}

void showRivals(Sheet& sheet) {
    const Value board = event()["BriefLeaderboardData"];
    showRanking(sheet, {.rows = board["Top"], .myRank = board["Rank"], .myScore = board["Score"], .rowOf = rivalRow});
    sheet.button({.label = common("RANK_AWARDS"),
        .run = [] { crossRank::showRankAwards(1); },
        .hasDot = crossRankMod().hasAwardToClaim()});
    offerSeasonAwards(sheet, event()["ActivityId"], crossRankType::talentPower);
}

Page talentPage() {
    const auto fetchBoard = [](Done done) { crossRankMod().getCrossActivityBriefLeaderboardData(done); };
    // The event's own record has the place for which it pays, and what can be claimed.
    const auto fetchEvent = [](Reply done) {
        crossRankMod().getCrossActivityData(event()["ActivityId"], std::move(done));
    };
    // The board is asked for inside the reply to the event, so `done` runs after both have
    // answered and the ranking isn't drawn with one of them still stale. The talent tab needs just
    // the score and so fetches the board alone.
    const auto fetchAll = [=](const Done& done) { fetchEvent([=](const Value&) { fetchBoard(done); }); };
    return {.title = texts()["POSTER_TIP"][4].text(),
        .tabs = {{.label = text("TALENT"), .show = showTalent, .fetch = fetchBoard, .hasDot = lacksTalent},
            {.label = common("RANKING"),
                .show = showRivals,
                .fetch = fetchAll,
                .hasDot =
                    [] { return crossRankMod().hasAwardToClaim() || hasSeasonAward(crossRankType::talentPower); }}},
        .fetch = fromNextDay([=](Done done) { fetchEvent(done); }),
        .rules = [] { notice({.title = texts()["POSTER_TIP"][4].text(), .text = text("RULES")}); },
        .dependsOn = [] { return hasPassed(timeOf("EndTime")); }};
}
}

// Empty params hold no `outSide`, so closing the page from here returns to the hub.
void showCrossTalentPowerMainDialog() { showCrossTalentPowerSecondDialog({}); }

void showCrossTalentPowerSecondDialog(const Value& params) {
    Page shown = talentPage();
    // Has to be set before `open`, which takes the page over by move.
    if (!params["outSide"]) shown.closed = [] { crossSetMod().returnToHub(); };
    open(std::move(shown));
}
