/*
 * Gives games their common tabs: a pass with rewards by stage, and rankings by best game and by
 * total score. The data, the claims and the fetching come from the caller as values and functions,
 * so nothing here is tied to one game. A ranking can stand as a tab or open in a box, and both
 * draw the reply in the same way.
 */
#include "scene/games/gameTabs.h"

#include "modules/games/common/GameEvent.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/page/boxes.h"
#include "scene/page/tabs.h"
#include "scene/store/passOffers.h"
#include "value/lists.h"

using namespace page;

namespace gameTabs {
namespace {
// These numbers are also positions counted from 1 in the award popup, so they must stay 1 and 2.
constexpr int bestGame = 1, total = 2;

std::string titleOf(int kind) { return common(kind == bestGame ? "BEST_GAME" : "TOTAL_SCORE"); }

void showReply(Sheet& sheet, const Value& reply) {
    showRanking(sheet, {reply["RankList"], reply["Rank"], reply["Score"]});
}

void showRankAwards(const Rankings& rankings, int kind) {
    const auto pageOf = [&](int which) {
        // The kinds start at 1 and the list at 0: bestGame takes entry 0, total entry 1.
        return RankAwardPage{rankings.awardOf(which), rankings.awardKey, rankings.subKinds[which - 1]};
    };
    // The pages stand in the order of their numbers, which lets `kind` select the one to open.
    showRankAwardDialog({.activityCfg = {pageOf(bestGame), pageOf(total)}, .selectedIndex = kind});
}
}

void showPass(Sheet& sheet, const Pass& pass) {
    // The flag passed with the row is not used: the stage id alone tells what to claim.
    const auto claim = [claim = pass.claim](const Value& row, bool, const Done& done) {
        claim(row["StageId"], done.after([](const Value& reply) {
            // One claim can bring free and special awards, which are joined into one box.
            awardBox({.awards = joined({reply["FreeAwardList"], reply["SpecialAwardList"]})});
        }));
    };
    // The card is read here for the present drawing, while the offers get the function itself and
    // can ask again later.
    page::Pass shown{pass.rows, pass.card(), singleUnlock, claim};
    // The offers last until the awards end, and the times are read anew at each check. What is
    // sold has the pass's own unlock id but opens the same rows as the single unlock.
    shown.offers = passOffers({.unlocks = singleUnlock,
        .card = pass.card,
        .rowCount = pass.rows.size(),
        .event = pass.event,
        .times = pass.times,
        .isOnOffer = [times = pass.times] { return !hasPassed(times().event["AwardEndTime"]); },
        .soldAs = PassUnlocks{pass.unlockId, singleUnlock.everyRow}});
    page::showPass(sheet, std::move(shown));
}

Tab rankingTab(const Rankings& rankings, int kind) {
    // The popup shows both rankings, and needs the player's rank in the other one, too.
    const auto showAwards = [rankings, kind](const Done& done) {
        // Only the other ranking is fetched, as the tab has already fetched its own. The popup
        // waits for that reply.
        rankings.fetch(kind == bestGame ? total : bestGame, done.after([=] { showRankAwards(rankings, kind); }));
    };
    const auto show = [=](Sheet& sheet) {
        // Holds what this tab's own fetch brought.
        showReply(sheet, sheet.fetched);
        sheet.button({.label = common("RANK_AWARDS"), .run = showAwards, .hasDot = rankings.hasDot(kind)});
    };
    return {titleOf(kind), show, [=](const Done& done) { rankings.fetch(kind, done); },
        [=] { return rankings.hasDot(kind); }};
}

// For a caller without a ranking at hand: the box fetches it when it opens.
void openRanking(const Rankings& rankings, int kind) {
    openBox({.title = titleOf(kind),
        .tabs = {{.show = [](Sheet& sheet) { showReply(sheet, sheet.fetched); },
            .fetch = [=](const Done& done) { rankings.fetch(kind, done); }}}});
}

// For a caller that already has the reply. It is copied into the function, so the box can be drawn
// again after the caller has returned.
void openRanking(int kind, const Value& reply) {
    openBox({.title = titleOf(kind), .tabs = {{.show = [reply](Sheet& sheet) { showReply(sheet, reply); }}}});
}
}
