#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/expeditions/ministerRehearse/RehearseClimbMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/regeneration.h"
#include "scene/ministerRehearse/rehearsalTabs.h"
#include "scene/season/seasonAwards.h"
#include "tools/time.h"

using namespace page;

namespace rehearsalPage {
namespace {
void refillVitality() {
    constexpr std::int64_t usualPeriod = 1800, longestPeriod = 86400;
    const std::int64_t period =
        std::clamp<std::int64_t>(dataMod().getEnvCfg("CrossRehearseVitCd").integer(usualPeriod), 1, longestPeriod);
    const std::int64_t left = own()["VitData"]["Remaining"].integer(), lastGain = momentOf(own()["LastRecoverVitTime"]);
    if (lastGain == 0) return;
    const std::int64_t gains =
        gainsDue(left, lastGain + period, {RehearseClimbMod::getMinisterRehearsePowerMax(), period, 1});
    if (gains > 0) RehearseClimbMod::setMinisterRehearseVit(left + gains, secToDate(lastGain + gains * period));
}

void leave() {
    MinisterRehearseMod& rehearsal = ministerRehearseMod();
    rehearsal.setSeasonSecondRedStatus(hasSeasonAward(MinisterRehearseMod::activityType));
    if (own()["VitData"]["Remaining"] == 0) rehearsal.setMinisterRehearseRed({{"VitRed", false}});
    crossSetMod().returnToHub();
}

Page scenePage() {
    return {.title = text("TITLE"),
        .tabs = {climbTab(MinisterRehearseMod::normal), climbTab(MinisterRehearseMod::advanced), passTab(),
            rankingTab()},
        // After the last day there is no run to ask for.
        .firstTab = ministerRehearseMod().checkMinisterRehearseInAward() ? 4 : 1,
        .rules = [] { notice({.title = text("TITLE"), .text = text("RULES")}); },
        .refreshOn = {"update_minister_rehearse_init_plat_func", "update_minister_rehearse_rank_redPoint"},
        .fetchOn = {"update_minister_rehearse_init_call_fail"},
        .hears = {{"update_minister_ActiveValue_red", [](const Value&) { updateActiveRed(); }}},
        .isOver = [] { return !ministerRehearseMod().checkMinisterRehearseExist(); },
        .eachSecond = refillVitality,
        .closed = leave};
}

const PageName name("scene.ministerRehearse.ministerRehearseMainScene", scenePage);
}
}
