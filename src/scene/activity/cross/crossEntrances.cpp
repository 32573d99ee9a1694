/*
 * Chooses the ranking that each of the two entrances stands for and leads the player to it.
 * Visibility, red dot and press all ask rankingOf afresh, so they follow the state of the moment.
 * A press first fetches the ranking's data and opens the view only from the answer, because the
 * views read what was fetched.
 */
#include "scene/activity/cross/crossEntrances.h"

#include "modules/activities/crossRank/CrossRankMod.h"
#include "net/OneRequest.h"
#include "scene/activity/cross/CrossActivityPosterDialog.h"
#include "scene/activity/cross/crossPieces.h"

namespace {
// Held as a module, so both entrances share one request: while one is waiting for its answer, a
// press on the other does nothing.
struct Entering {
    OneRequest request;
};

// One that has something waiting comes first, then one that is running.
Value rankingOf(CrossEntrance entrance) {
    const CrossRankMod& ranks = crossRankMod();
    Value chosen;
    // Starting below 0 lets a ranking of urgency 0 be chosen when nothing better exists.
    int highest = -1;
    for (const int type :
        {crossRankType::fruit, crossRankType::intimacy, crossRankType::wuxing, crossRankType::equipment}) {
        const bool isInSignUp = crossRank::hasSignUp(type) && ranks.checkCrossRankInApply(type);
        // A type with sign-up belongs to the signUp entrance only while it can be applied for;
        // after that the poster entrance takes it.
        if (!ranks.checkCrossRankExist(type) || isInSignUp != (entrance == CrossEntrance::signUp)) continue;
        const int urgency = ranks.checkCrossRankRedStatus(type) ? 2 : ranks.checkCrossRankInProgress(type) ? 1 : 0;
        // A tie keeps the earlier type in the list. With fruit running (1) and intimacy showing a
        // red dot (2), intimacy wins; with both merely running, fruit does.
        if (urgency <= highest) continue;
        highest = urgency;
        chosen = ranks.getSingleCrossRankData(type);
    }
    return chosen;
}
}

bool isShown(CrossEntrance entrance) { return bool(rankingOf(entrance)); }

bool hasRedDot(CrossEntrance entrance) {
    const Value ranking = rankingOf(entrance);
    return ranking && crossRankMod().checkCrossRankRedStatus(ranking["ActivityType"]);
}

void enter(CrossEntrance entrance) {
    OneRequest& request = module<Entering>().request;
    const Value id = rankingOf(entrance)["ActivityId"];
    // When there is no ranking to lead to, the id is empty and the press ends here.
    if (!id || request.isOpen()) return;
    const auto open = request.answer([entrance](const Value&) {
        eventManager().dispatchEvent("__main_dialog_hide_effect");
        if (entrance == CrossEntrance::signUp) createSignInfoGroup();
        else showCrossActivityPosterDialog();
    });
    if (entrance == CrossEntrance::signUp) crossRankMod().getCrossActivitySignInfoData(id, open);
    else crossRankMod().getCrossActivityData(id, open);
}
