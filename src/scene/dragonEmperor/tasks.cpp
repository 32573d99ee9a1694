#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/ministers/dragonEmperor/DragonEmperorAchieveMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorLegendMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "scene/dragonEmperor/dragonTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"

using namespace page;
using dragonTabs::word;

namespace {
constexpr int personal = CLASS_TASK_TYPE_CFG::DRAGON_EMPEROR_PERSONAL_TASK_CLASSID;
constexpr int taken = 2;    // AwardStatus

Row goalRow(const Value& goal, const Value& reached, bool isClaimed, Deed claim) {
    const Progress progress{reached.integer(), goal["Condition"].integer()};
    const std::string title = goal["Desc"] ? filled(goal["Desc"], {{"{Condition}", progress.goal}}) : common("GOAL");
    return taskRow(
        title, progress, goal["AwardList"], claimState(isClaimed, progress.reached >= progress.goal), std::move(claim));
}

Done showingAwards(const Done& done, const Value& awards) {
    return done.after([awards] { awardBox({.awards = awards}); });
}

// `TaskStatus` is the step that was claimed last.
Row achievementRow(const Value& first) {
    const Value type = first["TaskType"], own = dragonEmperorAchieveMod().getDragonEmperorPersonAchieveData(type);
    Value step;
    const auto isClaimed = [&] { return step["TaskId"].integer() <= own["TaskStatus"].integer(); };
    for (const Value& row : dragonEmperorMod().getTcDragonEmperorPersonAchieve(type).items())
        if (!step || isClaimed()) step = row;
    return goalRow(step, own["AchieveData"], isClaimed(), [type, step](const Done& done) {
        dragonEmperorAchieveMod().getDragonEmperorTaskAward(
            {{}, personal, type, step["TaskId"], step["BadgeExp"]}, showingAwards(done, step["AwardList"]).thenFetch());
    });
}

Row legendRow(const Value& goal) {
    const DragonEmperorLegendMod::Task task{goal["MinisterId"], goal["SectionId"], goal["TaskType"], goal["TaskId"]};
    const Value own = dragonEmperorLegendMod().getLegendTaskAchieveData(task);
    return goalRow(goal, own["AchieveData"], own["AwardStatus"] == taken, [task, goal](const Done& done) {
        dragonEmperorLegendMod().getLegendTaskAward(task, showingAwards(done, goal["AwardList"]));
    });
}

void showLegend(Sheet& sheet, const Value& id) {
    const Value now = dragonEmperorLegendMod().getDragonEmperorRoleSectionData(id);
    const Value section = (now ? now : dragonEmperorMod().getTcDragonEmperorLegendSection(id)[1])["SectionId"];
    sheet.status(word("CHAPTER", {{"{num}", section}}));
    sheet.rows(dragonEmperorMod().getTcDragonEmperorLegendTask(id, section), legendRow);
    if (now["AwardStatus"] == taken) return;
    const bool isComplete = dragonEmperorLegendMod().getCurrentLegendTaskAwardIsTakeOver(id, section);
    sheet.button({.label = word("CHAPTER_AWARD"),
        .run = [=](const Done& done) { dragonEmperorLegendMod().getLegendSectionAward(id, section, done.thenFetch()); },
        .refusal = isComplete ? "" : word("CHAPTER_OPEN"),
        .hasDot = isComplete});
}
}

Tab dragonTabs::achievements() {
    return {.label = common("ACHIEVEMENTS"),
        .show = [](Sheet& sheet) { sheet.rows(dragonEmperorMod().getTcDragonEmperorPersonAchieve(), achievementRow); },
        .fetch = [](Done done) { dragonEmperorAchieveMod().enterDragonEmperorTaskDialog({}, personal, done); },
        .hasDot = [] { return bool(dragonEmperorMod().getDragonEmperorRedData("AchieveRed")); }};
}

void dragonTabs::openLegend(const Value& id) {
    openBox({.title = word("LEGEND_OF", {{"{name}", ministerName(id)}}),
        .tabs = {{.show = [id](Sheet& sheet) { showLegend(sheet, id); },
            .fetch = [id](Done done) { dragonEmperorLegendMod().enterLegendTaskBoxPort(id, done); }}}});
}
