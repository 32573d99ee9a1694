/*
 * Draws the tasks of the dragon emperors: the player's own achievements, the recruiting goals of
 * the region and the legend of each emperor. All of them become rows through `goalRow`, but each
 * kind records its claims differently: by the last step claimed, by a list of claimed ids, or by a
 * status for each goal. Goals and awards come from the tables, progress from the modules that the
 * requests fill, so a tab must be fetched before its numbers mean anything. When a legend is
 * closed, its red mark is worked out afresh.
 */
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/ministers/dragonEmperor/DragonEmperorAchieveMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorLegendMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/dragonEmperor/dragonTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/experience.h"
#include "scene/page/tabs.h"
#include "value/lists.h"

using namespace page;
using dragonTabs::text;

namespace {
constexpr int personal = CLASS_TASK_TYPE_CFG::DRAGON_EMPEROR_PERSONAL_TASK_CLASSID;
// What all players of the region have recruited together: of every dragon emperor, and of one
constexpr int ofRegion = CLASS_TASK_TYPE_CFG::DRAGON_EMPEROR_TOTAL_TASK_CLASSID;
constexpr int ofEmperor = CLASS_TASK_TYPE_CFG::DRAGON_EMPEROR_SPECIAL_TASK_CLASSID;
constexpr int taken = 2;    // AwardStatus

// Turns a goal and what was reached into a row; the caller decides what counts as claimed.
// Reaching the condition exactly is enough, so 10 of 10 can be claimed. The same number is filled
// into the description at {Condition}.
Row goalRow(const Value& goal, const Value& reached, bool isClaimed, Deed claim) {
    const Progress progress{reached.integer(), goal["Condition"].integer()};
    const std::string title = goal["Desc"] ? filled(goal["Desc"], {{"{Condition}", progress.goal}}) : common("GOAL");
    return taskRow(
        title, progress, goal["AwardList"], claimState(isClaimed, progress.reached >= progress.goal), std::move(claim));
}

// The awards shown are those of the table's row, not of the reply. They are captured by value, as
// the row that offered them may be gone when the reply comes.
Done showingAwards(const Done& done, const Value& awards) {
    return done.after([awards] { awardBox({.awards = awards}); });
}

// `TaskStatus` is the step that was claimed last.
Row achievementRow(const Value& first) {
    const Value type = first["TaskType"], own = dragonEmperorAchieveMod().getDragonEmperorPersonAchieveData(type);
    Value step;
    // Reads `step` by reference, so it judges whichever step the loop below holds at that moment.
    // It must not be kept beyond this function; the claim below takes its own copy of `step`
    // instead.
    const auto isClaimed = [&] { return step["TaskId"].integer() <= own["TaskStatus"].integer(); };
    // Moves on as long as the step held is claimed, and so stops at the first unclaimed one. With
    // steps 1, 2, 3 and a status of 2 it ends at 3; with a status of 3 it also ends at 3, now
    // shown as claimed. The rows must come in rising order of `TaskId`.
    for (const Value& row : dragonEmperorMod().getTcDragonEmperorPersonAchieve(type).items())
        if (!step || isClaimed()) step = row;
    Row row = goalRow(step, own["AchieveData"], isClaimed(), [type, step](const Done& done) {
        dragonEmperorAchieveMod().getDragonEmperorTaskAward({.ministerId = {},
                                                                .taskClass = personal,
                                                                .taskType = type,
                                                                .taskId = step["TaskId"],
                                                                .badgeExp = step["BadgeExp"]},
            showingAwards(done, step["AwardList"]).thenFetch());
    });
    // Replaces the detail only for steps that give badge experience.
    if (const Value experience = step["BadgeExp"]) row.detail = text("BADGE_GAIN", {{"{num}", amount(experience)}});
    return row;
}

// Serves the goals of the whole region and those of one emperor, which differ only in the class
// and in the state passed in. Claims are looked up by id here, so goals may be claimed in any
// order.
Row recruitRow(const Value& goal, int taskClass, const Value& state) {
    const Value type = goal["TaskType"], id = goal["TaskId"], minister = goal["MinisterId"];
    return goalRow(goal, state["TotalRecruit"], containsId(state["AwardTask"], id), [=](const Done& done) {
        dragonEmperorAchieveMod().getDragonEmperorTaskAward(
            {minister, taskClass, type, id}, showingAwards(done, goal["AwardList"]).thenFetch());
    });
}

// What was not asked for yet may be what the server tells of.
bool mayHaveRecruitAward(const Value& ministerId) {
    const Value state = dragonEmperorMod().getDragonEmperorRoleData()["RegionSpecialTask"][ministerId];
    if (!state) return bool(dragonEmperorMod().getDragonEmperorRedData("AchieveRed"));
    // One goal that is reached and not yet claimed is enough. With 100 recruited and conditions of
    // 50 and 100, of which only the first was claimed, the second gives the answer.
    for (const Value& goal : dragonEmperorMod().getTcDragonEmperorSpecialRecruitAchieve(ministerId).items())
        if (state["TotalRecruit"].integer() >= goal["Condition"].integer() &&
            !containsId(state["AwardTask"], goal["TaskId"]))
            return true;
    return false;
}

void openRecruits(const Value& ministerId) {
    const auto show = [ministerId](Sheet& sheet) {
        sheet.rows(dragonEmperorMod().getTcDragonEmperorSpecialRecruitAchieve(ministerId), [](const Value& goal) {
            // The states are read while the rows are drawn, not when the box is opened, because
            // the box's own request may only then bring them.
            const Value states = dragonEmperorMod().getDragonEmperorRoleData()["RegionSpecialTask"];
            return recruitRow(goal, ofEmperor, states[goal["MinisterId"]]);
        });
    };
    const auto fetch = [ministerId](const Done& done) {
        dragonEmperorAchieveMod().enterDragonEmperorTaskDialog(ministerId, ofEmperor, done);
    };
    openBox({.title = ministerName(ministerId), .tabs = {{.show = show, .fetch = fetch}}});
}

// The server tells the level only with an award; until then it follows from the experience.
void showBadgeLevel(Sheet& sheet) {
    const std::int64_t experience = roleMod().getBadgeAchieveExp();
    const Value told = dragonEmperorMod().getDragonEmperorRoleData()["BadgeAchieveLv"];
    std::int64_t level = told.integer();
    // Keeps the highest level whose need is met: if levels 1, 2, 3 need 100, 300 and 600, an
    // experience of 350 gives level 2. A level told by the server is left untouched by the loop.
    for (const Value& row : dragonEmperorMod().getTcDragonEmperorBadgeAchieveLv().items())
        if (!told && row["NeedExp"] && row["NeedExp"].integer() <= experience)
            level = std::max(level, row["Lv"].integer());
    // The need of the level after this one, 600 in that example. Past the last level there is no
    // such row, and so no need to show.
    const Value need = dragonEmperorMod().getTcDragonEmperorBadgeAchieveLv(level + 1)["NeedExp"];
    if (level > 0) sheet.status(text("BADGE_LEVEL"), amount(level));
    sheet.status(text("BADGE_EXPERIENCE"), experienceText(experience, need));
}

void showGoals(Sheet& sheet) {
    showBadgeLevel(sheet);
    sheet.rows(dragonEmperorMod().getTcDragonEmperorPersonAchieve(), achievementRow);
    const Value goals = dragonEmperorMod().getTcDragonEmperorTotalRecruitAchieve();
    const Value emperors = dragonEmperorMod().getSpecialRecruitMinisters();
    // One heading stands over both lists, and is left out if neither has an entry.
    if (goals.size() + emperors.size() > 0) sheet.heading(text("RECRUITS"));
    sheet.rows(goals, [](const Value& goal) {
        return recruitRow(goal, ofRegion, dragonEmperorMod().getDragonEmperorRoleData()["RegionTotalTask"]);
    });
    sheet.rows(emperors, [](const Value& id) -> Row {
        return {.icon = Icon::minister(id),
            .title = ministerName(id),
            .actions = {{.label = common("VIEW"),
                .run = [id] { openRecruits(id); },
                .style = Action::plain,
                .hasDot = mayHaveRecruitAward(id)}}};
    });
}

// The region's goals are asked for only after the reply about the player's own, and only if the
// table has such goals. Either way just one reply is passed on to `done`, so the tab is not drawn
// with half of its data.
void fetchGoals(const Done& done) {
    dragonEmperorAchieveMod().enterDragonEmperorTaskDialog({}, personal, [done](const Value& reply) {
        if (dragonEmperorMod().getTcDragonEmperorTotalRecruitAchieve().size() == 0) return done(reply);
        dragonEmperorAchieveMod().enterDragonEmperorTaskDialog({}, ofRegion, done);
    });
}

// A legend without data of its own yet starts at the first chapter of the table.
Value sectionOf(const Value& id) {
    const Value now = dragonEmperorLegendMod().getDragonEmperorRoleSectionData(id);
    return (now ? now : dragonEmperorMod().getTcDragonEmperorLegendSection(id)[1])["SectionId"];
}

// Looks at the goals of the present chapter first, then at the chapter's own award. A missing
// status differs from `taken`, so what the server has not mentioned counts as unclaimed.
bool hasLegendAward(const Value& id) {
    const Value section = sectionOf(id);
    for (const Value& goal : dragonEmperorMod().getTcDragonEmperorLegendTask(id, section).items()) {
        const Value own =
            dragonEmperorLegendMod().getLegendTaskAchieveData({id, section, goal["TaskType"], goal["TaskId"]});
        if (own["AwardStatus"] != taken && own["AchieveData"].integer() >= goal["Condition"].integer()) return true;
    }
    return dragonEmperorLegendMod().getDragonEmperorRoleSectionData(id)["AwardStatus"] != taken &&
           dragonEmperorLegendMod().getCurrentLegendTaskAwardIsTakeOver(id, section);
}

// The server tells of it only when the player comes back.
void renewLegendMark(const Value& id) {
    if (!dragonEmperorLegendMod().getLegendTaskDatas(id)) return;    // it was closed before the reply
    // The marks of all ministers lie in one table. It is taken as it stands and only this
    // minister's entry is changed, so the others keep theirs.
    const Value marks = tableOr(dragonEmperorMod().getDragonEmperorRedData("LegendTaskRed"));
    marks.set(id, hasLegendAward(id));
    dragonEmperorMod().updateDragonEmperorRedData(marks, "LegendTaskRed");
}

// The four ids from the table's row name the task, both for finding the progress and for claiming
// the award.
Row legendRow(const Value& goal) {
    const DragonEmperorLegendMod::Task task{goal["MinisterId"], goal["SectionId"], goal["TaskType"], goal["TaskId"]};
    const Value own = dragonEmperorLegendMod().getLegendTaskAchieveData(task);
    return goalRow(goal, own["AchieveData"], own["AwardStatus"] == taken, [task, goal](const Done& done) {
        dragonEmperorLegendMod().getLegendTaskAward(task, showingAwards(done, goal["AwardList"]));
    });
}

void showLegend(Sheet& sheet, const Value& id) {
    const Value now = dragonEmperorLegendMod().getDragonEmperorRoleSectionData(id), section = sectionOf(id);
    sheet.status(text("CHAPTER", {{"{num}", section}}));
    sheet.rows(dragonEmperorMod().getTcDragonEmperorLegendTask(id, section), legendRow);
    // Once the chapter's award is taken there is nothing left to offer below the goals.
    if (now["AwardStatus"] == taken) return;
    const bool isComplete = dragonEmperorLegendMod().getCurrentLegendTaskAwardIsTakeOver(id, section);
    // Fetching again after the claim lets `sectionOf` find the chapter that then applies.
    const auto claim = [id, section](const Done& done) {
        dragonEmperorLegendMod().getLegendSectionAward(id, section, done.thenFetch());
    };
    // The award is shown before the chapter is complete, so that the player knows what he works
    // for; until then the button refuses and has no dot.
    sheet.row({.icon = Icon::picture("mark_chest"),
        .title = text("CHAPTER_AWARD"),
        .awards = dragonEmperorMod().getTcDragonEmperorLegendSection(id, section)["AwardList"],
        .actions = {{.label = common("CLAIM"),
            .run = claim,
            .refusal = isComplete ? "" : text("CHAPTER_OPEN"),
            .hasDot = isComplete}}});
}
}

Tab dragonTabs::achievements() {
    const auto hasDot = [] { return bool(dragonEmperorMod().getDragonEmperorRedData("AchieveRed")); };
    return {.label = common("ACHIEVEMENTS"), .show = showGoals, .fetch = fetchGoals, .hasDot = hasDot};
}

// On closing, the mark is written under the same key that the emperor's row on the main page reads
// for its legend button.
void dragonTabs::openLegend(const Value& id) {
    openBox({.title = text("LEGEND_OF", {{"{name}", ministerName(id)}}),
        .tabs = {{.show = [id](Sheet& sheet) { showLegend(sheet, id); },
            .fetch = [id](Done done) { dragonEmperorLegendMod().enterLegendTaskBoxPort(id, done); }}},
        .closed = [id] { renewLegendMark(id); }});
}
