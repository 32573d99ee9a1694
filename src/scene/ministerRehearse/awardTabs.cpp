/*
 * Builds the pass tab and the ranking tab of the rehearsal page, and shows what a claim or a climb
 * has won. The tabs draw from what the module holds, so a ranking has to be fetched before it is
 * drawn. A claim on the pass goes to the module, and its reply first fills the award box and then
 * renews the red flag, which is worked out from the same card as the dot of the tab. Awards for a
 * new best score take another way: while the minister is on the ladder they are held back, and the
 * end of the step shows them.
 */
#include "modules/expeditions/ministerRehearse/RehearsePassMod.h"
#include "modules/expeditions/ministerRehearse/quality.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/ministerRehearse/MinisterRehearseUi.h"
#include "scene/ministerRehearse/rehearsalTabs.h"
#include "scene/page/gains.h"
#include "scene/page/tabs.h"
#include "scene/season/seasonAwards.h"
#include "scene/store/passOffers.h"
#include "tools/firstOf.h"
#include "value/lists.h"

using namespace page;

namespace rehearsalPage {
namespace {
// There is only one purchase, and it opens the special awards as far as the level goes.
constexpr int notSold = -1;
constexpr PassUnlocks locks{1, notSold}, purchases{RehearsePassMod::unlockId, notSold};

// The level is worked out from `ActiveValue` at each call. The offers are handed this function and
// not its result, so that they can read the card again after a claim or a purchase.
Value passCardNow() {
    const Value card =
        picked(own(), {"ActiveValue", "ActiveFreeAwardStat", "ActiveSpecialAwardStat", "SpecialAwardLock"});
    card.set("ActiveLevel", RehearsePassMod::getMinisterRehearseActiveValueLevel(card["ActiveValue"]));
    return card;
}

bool hasPassDot() { return hasPassAward(passCardNow(), RehearsePassMod::rows().size(), locks); }

// The rows are copied under the names `FreeAwardList` and `SpecialAwardList`, while the module's
// own rows call them `FreeAward` and `SpecialAward`.
void showPassCard(Sheet& sheet) {
    const Value rows = Value::table(), card = passCardNow();
    for (const Value& row : RehearsePassMod::rows().items())
        rows.push({{"StageId", row["StageId"]}, {"ActivityScore", row["ActivityScore"]},
            {"FreeAwardList", row["FreeAward"]}, {"SpecialAwardList", row["SpecialAward"]}});
    // The second argument goes unused, because the request names the stage and not which of its
    // two lists is wanted.
    const auto claim = [](const Value& row, bool, Done done) {
        rehearsePassMod().getMinisterRehearseActiveAward(row["StageId"], done.after([](const Value& reply) {
            showAwards(reply);
            updateActiveRed();
        }));
    };
    Pass pass{.rows = rows, .card = card, .unlocks = locks, .claim = claim};
    pass.offers = passOffers({.unlocks = locks,
        .card = passCardNow,
        .rowCount = rows.size(),
        .event = ministerRehearseMod(),
        .times = [] { return ministerRehearseMod().playTimes(); },
        .isOnOffer = [] { return ministerRehearseMod().checkMinisterRehearseExist(); },
        .soldAs = purchases});
    showPass(sheet, std::move(pass));
}

void fetchTop(int ranking, Reply done) {
    constexpr int lastIndex = 99;
    ministerRehearseMod().getMinisterRehearseRank(ranking, lastIndex, std::move(done));
}

// Reads what the last fetch of this ranking left in the module and asks for nothing itself, so
// `fetchTop` for the same ranking has to be answered first.
Ranking rankingOf(int ranking) {
    const bool isHighest = ranking == Rehearsal::highestScore;
    const Value data = isHighest ? ministerRehearseMod().getMinisterRehearseHistoryMaxRank()
                                 : ministerRehearseMod().getMinisterRehearseActiveRank();
    // A row may carry its name and score under keys or at the places 1 and 2. One with "Ann" at 1
    // and 300 at 2 is shown like one with `NickName` and `Score`.
    const auto rowOf = [](const Value& row) {
        return Row{.title = firstOf({row["NickName"], row[1]}).text(common("NAMELESS")),
            .note = amount(firstOf({row["Score"], row[2]}))};
    };
    return {.rows = data["RankList"],
        .myRank = data["Rank"],
        .myScore = data["Score"],
        .scoreLabel = text(isHighest ? "BEST_SCORE" : "ACTIVITY"),
        .rowOf = rowOf};
}

void showRankAwards() {
    const auto pageOf = [](Rehearsal::Ranking ranking, const char* subKind) {
        return RankAwardPage{
            ministerRehearseMod().ministerRehearseRankActivityDate(ranking), "minister_rehearse", subKind};
    };
    showRankAwardDialog(
        {.activityCfg = {pageOf(Rehearsal::highestScore, "oneScore"), pageOf(Rehearsal::totalActive, "allScore")}});
}

bool hasRankDot() { return isRed("HistoryRankRed") || isRed("ActiveRankRed"); }

// The tab's own fetch covers the totals, so both buttons that need the best scores fetch those
// first and open their box in the reply. The dot on the awards button is a value taken while the
// sheet is built, unlike the tab's dot, which is a function.
void showTotals(Sheet& sheet) {
    showRanking(sheet, rankingOf(Rehearsal::totalActive));
    const auto showBest = [](Done done) {
        fetchTop(Rehearsal::highestScore,
            done.after([] { rankingBox(text("BEST_SCORE"), rankingOf(Rehearsal::highestScore)); }));
    };
    sheet.button({text("BEST_SCORE"), showBest, Action::plain});
    // The tab has fetched only the ranking of the totals.
    const auto showPrizes = [](Done done) { fetchTop(Rehearsal::highestScore, done.after(showRankAwards)); };
    sheet.button({.label = common("RANK_AWARDS"), .run = showPrizes, .hasDot = hasRankDot()});
    offerSeasonAwards(sheet, ministerRehearseMod().eventId(), Rehearsal::activityType);
}
}

void updateActiveRed() { ministerRehearseMod().setMinisterRehearseRed({{"ActiveRed", hasPassDot()}}); }

// Quality awards are taken out of the box and added up into one line of text. With two of them
// worth 5 and 3 and one item, the box lists the item and the line tells of 8.
void showAwards(const Value& reply, const std::string& caption) {
    Box box{.text = caption, .awards = Value::table()};
    double aptitude = 0;
    for (const Value& award : joined({reply["FreeAwardList"], reply["attributeT"], reply["itemWardT"]}).items())
        if (!ministerRehearse::isQualityAward(award)) box.awards.push(award);
        else aptitude += firstOf({award["Extra"]["AddAptitude"], award["AddAptitude"], award["Count"]}).number();
    if (aptitude > 0)
        addLine(box.text,
            text("APTITUDE_WON", {{"{name}", ministerName(own()["MinisterCfgId"])}, {"{num}", amount(aptitude)}}));
    awardBox(std::move(box));
}

Tab passTab() { return {common("PASS"), showPassCard, {}, hasPassDot}; }

Tab rankingTab() {
    return {common("RANKING"), showTotals, [](Done done) { fetchTop(Rehearsal::totalActive, done); },
        [] { return hasRankDot() || hasSeasonAward(Rehearsal::activityType); }};
}
}

using namespace rehearsalPage;

// The list has its own fetch, so this box does not depend on the ranking tab having been opened.
void MinisterRehearseUi::createMinisterRehearseActivityContent(int ranking) {
    const Tab list{.show = [ranking](Sheet& sheet) { showRanking(sheet, rankingOf(ranking)); },
        .fetch = [ranking](Done done) { fetchTop(ranking, done); }};
    openBox({.title = common("RANKING"), .tabs = {list}});
}

// On the ladder the reply is kept for `endStep`. A second one that comes before the step ends
// takes the place of the first.
void MinisterRehearseUi::createRehearseBreakScoreGroup(const Value& reply) {
    if (isOnLadder) earned = reply;
    else showAwards(reply, text("NEW_BEST"));
}

// The flag has to fall before the kept reply is passed on, or the reply would be stored again
// instead of shown. The exchange empties `earned`, so one reply is shown once.
void MinisterRehearseUi::endStep() {
    isOnLadder = false;
    if (const Value reply = std::exchange(earned, {})) createRehearseBreakScoreGroup(reply);
}
