/*
 * Puts the rehearsal's page together from two climbing tabs, the pass and the rankings, and
 * registers it under its scene name. While the page is open, vitality is brought up to date each
 * second and news of the active value renews the pass flag. Closing it settles the red flags
 * before going back to the hub.
 */
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/expeditions/ministerRehearse/RehearseClimbMod.h"
#include "scene/ministerRehearse/rehearsalTabs.h"
#include "scene/season/seasonAwards.h"
#include "tools/time.h"

using namespace page;

namespace rehearsalPage {
namespace {
// `regained` gives nothing when there is no change to store. Otherwise the count and the time of
// the last gain are written together, as the next charge is reckoned from that time.
void refillVitality() {
    if (const auto now = RehearseClimbMod::regained(own()))
        RehearseClimbMod::setMinisterRehearseVit(now->remaining, secToDate(now->lastGain));
}

// The flags are set before the return, so that the hub finds them up to date.
void leave() {
    MinisterRehearseMod& rehearsal = ministerRehearseMod();
    rehearsal.setSeasonSecondRedStatus(hasSeasonAward(MinisterRehearseMod::activityType));
    if (own()["VitData"]["Remaining"] == 0) rehearsal.setMinisterRehearseRed({{"VitRed", false}});
    crossSetMod().returnToHub();
}

// Tabs count from 1, so a first tab of 4 is the ranking.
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
