/*
 * Lists the kinds of challenge of the celadon event and opens a box for one of them. Kinds and
 * goals come from config tables, while progress and award status are read from the region module's
 * data under the kind's TaskType. The list can be drawn before that data is there; opening a kind
 * fetches it, and the box's rows are then built from both sources.
 */
#include "scene/crossCeladon/challengesTab.h"

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/expeditions/crossCeladon/CeladonRegionMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossCeladon/tables.h"
#include "modules/timed/tableRows.h"
#include "scene/crossCeladon/look.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "tools/lists.h"

using namespace page;

namespace crossCeladon {
namespace {
Value kinds() {
    return filtered(configTable("TcTaskType"), {{"ClassId", CLASS_TASK_TYPE_CFG::CROSS_CELADON_CHANLLENGE_CALSSID}});
}

Row challengeRow(const Value& kind, const Value& challenge) {
    const Value type = kind["TaskType"], id = challenge["ChallengeId"],
                own = celadonRegionMod().getChanllengeData()[type], status = own["AwardStatus"][id];
    // Progress is found by ChallengeId and not by position, so the player's list need not follow
    // the order of the config table.
    const std::int64_t goal = challenge["Count"].integer(),
                       reached = findRecord(own["ChallengeTaskList"], {{"ChallengeId", id}})["Progress"].integer();
    return taskRow(taskName(kind, goal), {reached, goal}, challenge["AwardList"], claimState(status),
        [type, id](Done done) { celadonRegionMod().getChanllengeAwardPort(type, id, done); });
}

void openKind(const Value& kind) {
    const Value type = kind["TaskType"];
    const auto show = [kind, type](Sheet& sheet) {
        sheet.rows(
            getChanllengeTaskAwardCfg(type), [kind](const Value& challenge) { return challengeRow(kind, challenge); });
    };
    const auto fetch = [type](Done done) { celadonRegionMod().enterChanllengeDialogPort(type, done); };
    openBox({.title = text("CHALLENGES"), .tabs = {{.show = show, .fetch = fetch}}});
}

// Which kind an award waits in is known once its challenges have been fetched.
bool mayHaveAward(const Value& type) {
    // Without states yet, the shared red flag decides alone, so several kinds may carry a dot.
    // Once they are there, a kind needs a state equal to 1: {2, 1} keeps the dot while the flag is
    // set, {2, 2} drops it.
    const Value states = celadonRegionMod().getChanllengeData()[type]["AwardStatus"];
    const bool isClaimable = !states || filter(states, [](const Value& state) { return state == 1; }).size() > 0;
    return isClaimable && crossCeladonMod().reds()["ChallengeAwardRed"];
}

void showKinds(Sheet& sheet) {
    sheet.rows(kinds(), [](const Value& kind) {
        // The title borrows the Count of row 1; inside the box each challenge puts in its own.
        const std::int64_t firstGoal = getChanllengeTaskAwardCfg(kind["TaskType"])[1]["Count"].integer();
        const auto view = [kind] { openKind(kind); };
        return Row{.title = taskName(kind, firstGoal),
            .actions = {{.label = common("VIEW"), .run = view, .hasDot = mayHaveAward(kind["TaskType"])}}};
    });
}
}

Tab challengesTab() {
    return {.label = text("CHALLENGES"),
        .show = showKinds,
        .hasDot = [] { return bool(crossCeladonMod().reds()["ChallengeAwardRed"]); },
        .isShown = [] { return kinds().size() > 0; }};
}
}
