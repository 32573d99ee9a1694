/*
 * Takes a newly won minister or consort into the game and opens a screen for the newcomer. Both
 * ways hand the record in `Extra` to its module first, then note the arrival in the newcomer
 * queue, then open their screen. A minister goes straight to the unlock screen. A consort first
 * has a story told, whose listener opens the unlock screen, and that screen's own listener may ask
 * for a review.
 */
#include "configs/CfgManager.h"
#include "enum/SPEC_MINISTER_ID.h"
#include "event/EventManager.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/princeMansion/PrinceMansionMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/NewcomerQueue.h"
#include "modules/player/item/awards.h"
#include "modules/rewards/welfare/AccountAwardMod.h"
#include "tools/random.h"
#include "ui/GameUi.h"
#include "ui/PoltUi.h"
#include "ui/UnlockUi.h"

#include <algorithm>

namespace {
constexpr int withoutReview[] = {1, 99};    // consorts
constexpr int commonStory = 5;              // for consorts without one of their own
constexpr int inSmallLetters = 30;          // a consort's story
constexpr int askedOfTen = 4;               // how often a review is asked for

// One story serves several consorts, so it doesn't say who speaks.
Value spokenBy(const Value& concubineId, const Value& lines) {
    const Value role{{"kind", "consort"}, {"id", concubineId}, {"name", haremMod().getConcubineName(concubineId)}};
    // The roles are written into a copy because the configured story is used again for other
    // consorts. A line that names a role keeps it.
    const Value spoken = lines.copy();
    for (const Value& line : spoken.items())
        if (!line["role"]) line.set("role", role);
    return spoken;
}

Story meetingOf(const Value& concubineId) {
    const bool isMan = haremMod().getBoyConcubine(concubineId);
    const Value stories = cfgManager()[isMan ? "boyToyPolts" : "concubinePolts"], own = stories[concubineId];
    const Value pictures = cfgManager()["concubineEnvset"]["CONCUBINE_UNLOCK_BG"][isMan ? "boyToy" : "concubine"];
    // A consort without a story of their own gets number 5 from the same table, so both tables
    // need that entry.
    Story story = {.plotCfg = spokenBy(concubineId, own ? own : stories[commonStory])};
    story.haveBg = pictures[concubineId].text("bg/concubine_power_bg.jpg");
    if (concubineId == inSmallLetters) story.fontSize = 20;
    return story;
}

void askForReview(const Value& concubineId) {
    if (std::ranges::count(withoutReview, concubineId.integer())) return;
    // Nothing is asked once the evaluation award differs from 0 or while the game's own condition
    // for the box fails.
    if (accountAwardMod().getEvaluationAward() != 0 || !gameUi().createCommentCondition()) return;
    // A draw of 1 to 4 opens the box, a draw of 5 to 10 doesn't.
    if (randomNumber(1, 10) <= askedOfTen) gameUi().createCommentBox();
}
}

void saveMinister(const Value& award) {
    const Value id = award["ItemId"];
    if (const Value minister = award["Extra"]) ministerMod().addNewMinister(minister);
    Unlocked screen = {.id = id};
    // The listener is taken over only if the award carries a callback of just this type; otherwise
    // the screen keeps its default.
    if (const auto* closed = award["listener"].as<Callback<>>()) screen.listener = *closed;
    // Only a prince, and only while female princes are open, gets this field. An award that
    // doesn't say counts as 1.
    if (id == SPEC_MINISTER_ID::PRINCE && princeMansionMod().checkIsOpenFemalePrince())
        screen.crownPrinceSexual = award["CrownPrinceSexual"] ? award["CrownPrinceSexual"] : 1;
    screen.fundType = award["FundType"];
    newcomerQueue().noteArrival();
    unlockUi().show(screen);
    eventManager().dispatchEvent("minister_after_get_new", Value::table());
}

void saveConcubine(const Value& award) {
    const Value id = award["ItemId"];
    if (const Value concubine = award["Extra"]) haremMod().addNewConcubine(concubine);
    Story story = meetingOf(id);
    // The listener runs after `award` may be gone, so it holds the id by value. The event waits
    // for the story, but not for the unlock screen to be closed.
    story.listener = [id] {
        unlockUi().showConcubine({.id = id, .listener = [id] { askForReview(id); }});
        eventManager().dispatchEvent("concubine_after_get_new", Value::table());
    };
    newcomerQueue().noteArrival();
    poltUi().tell(std::move(story));
}
