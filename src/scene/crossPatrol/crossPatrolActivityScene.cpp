/*
 * Assembles the patrol's page from its six tabs and registers it under the scene's name. While the
 * page is open, keepUp refills vitality and refreshes the dots each second; on closing, the dots
 * are refreshed once more before the return to the hub. The helpers for texts, refusals and award
 * boxes are shared by the tabs.
 */
#include "enum/ACTIVITY_TYPE.h"
#include "enum/CHAT.h"
#include "enum/CROSS_PATROL.h"
#include "modules/expeditions/crossPatrol/CrossPatrolAwardMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolCultivateMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolEntryMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolQuestMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolSpotMod.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/timed/vitality.h"
#include "scene/crossPatrol/patrolTabs.h"
#include "scene/season/seasonAwards.h"

using namespace page;

namespace patrolPage {
std::string text(Key key, const Value& values) { return filled(textsOf("CROSS_PATROL")["PAGE"][key], values); }

std::string whyNotNow() { return crossPatrolMod().checkActivityInAward() ? words("DAILY_EVENT", "PLAY_OVER") : ""; }

// Takes the special awards, tested by award[1], out of the list and puts their amount into the
// box's text. An item and 30 coins give one award and a sentence about 30; an amount of 0 is not
// mentioned.
Box boxOf(const Value& awards) {
    Box box{.awards = Value::table()};
    for (const Value& award : awards.items())
        if (!CrossPatrolSpotMod::getCrossPatrolIsSpecial(award[1])) box.awards.push(award);
        else if (award[2].integer() > 0) box.text = text("COINS_WON", {{"{num}", amount(award[2])}});
    return box;
}

namespace {
void updateReds() {
    if (own()["Quests"]) crossPatrolQuestMod().setCrossPatrolQuestRed();    // else the sync knows better
    crossPatrolAwardMod().setCrossPatrolActiveRed();
    crossPatrolMod().setSeasonSecondRedStatus(hasSeasonAward(ACTIVITY_TYPE::CROSS_PATROL));
    crossPatrolMod().setCrossPatrolBtnRed();
}

// The rule text holds placeholders in braces, so each name is wrapped to match: a field called num
// replaces {num} with the first entry of its value.
void showRules() {
    const Value values = Value::table();
    for (const auto& [name, value] : crossPatrolSpotMod().getCrossPatrolPvpRuleReplaceTxt().fields())
        values.set("{" + name.text() + "}", value[1]);
    notice({.title = text("TITLE"), .text = text("RULES", values)});
}

void keepUp() {
    refillVitality(own()["Vit"], CrossPatrolQuestMod::vitalityType);
    updateReds();
}

Page wholePage() {
    const auto closed = [] {
        updateReds();
        crossSetMod().returnToHub();
    };
    return {.title = text("TITLE"),
        .tabs = {questsTab(), ministersTab(), towerTab(), spotsTab(), shopTab(), awardsTab()},
        .fetch = [](Done done) { crossPatrolCultivateMod().getCrossPatrolCultivateInfo(done); },
        .rules = showRules,
        .chat = crossPatrolMod().getCrossPatrolIsTemp() ? CHAT::TEMP_ALLIES : CHAT::ALLIES,
        .fetchOn = {"cross_patrol_close_mountain_info"},    // a spot has changed hands
        .isOver = [] { return !crossPatrolMod().checkActivityExist(); },
        .opened = keepUp,
        .eachSecond = keepUp,
        .closed = closed};
}

// The page is passed as a function, not as a finished object, so its texts and tabs are not built
// while this constant is initialised, and the chat channel is chosen when the function runs.
const PageName name(CrossPatrolEntryMod::scene, wholePage);
}
}
