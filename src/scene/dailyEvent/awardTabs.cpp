/*
 * Makes the achievements, pass and ranking tabs that the daily events share, and the box for a
 * rank list. What differs between events comes in with the Look, which the callbacks capture by
 * value because they run after the tab function has returned. A tab joins a title, a function that
 * fills the sheet, a request where one is needed and a test for the red dot. Rankings are drawn
 * from records already at hand, so a list has to be fetched before it is shown.
 */
#include "scene/dailyEvent/awardTabs.h"

#include "modules/expeditions/crossCeladon/alliances.h"
#include "modules/timed/EventAchievements.h"
#include "modules/timed/EventPass.h"
#include "modules/timed/EventRanks.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/dailyEvent/boxes.h"
#include "scene/page/personRankRow.h"
#include "scene/page/tabs.h"
#include "scene/season/seasonAwards.h"
#include "scene/store/passOffers.h"
#include "tools/firstOf.h"

using namespace page;

namespace dailyEvent {
namespace {
// rankingOf() treats every type other than the personal one as the alliances', so a third kind of
// ranking would need a case of its own there.
constexpr int ofAlliances = 2;

// The sync's flag holds until the progress has been fetched.
Done notingReds(EventAchievements& achievements, const Done& done) {
    return done.after([&achievements] {
        // Both flags are set after any of these requests, because a single claim can also use up
        // what claiming all at once would have taken.
        achievements.setAchievementTaskRed();
        achievements.setOneKeyAchievementTaskRed();
    });
}

void showOwnAndAllied(Sheet& sheet, EventAchievements& achievements) {
    // The type is captured by value in both claims, as the loop variable is gone by the time a
    // button is pressed.
    for (const auto type : {EventAchievements::personal, EventAchievements::alliance}) {
        const int taskClass = achievements.classOf(type);
        const auto claim = [&achievements, type](const Value& row, std::int64_t step, Done done) {
            achievements.takeAchieveAward(type, row["TaskType"], step, notingReds(achievements, done));
        };
        const auto claimAll = [&achievements, type](Done done) {
            achievements.getOneKeyAchieveRewared(type, notingReds(achievements, done));
        };
        showAchievements(sheet, {.achievements = achievements.ofClass(taskClass),
                                    .classId = taskClass,
                                    .claim = claim,
                                    .claimAll = claimAll,
                                    .heading = shared(type == EventAchievements::personal ? "OWN" : "ALLIED")});
    }
}

Row allianceRow(const Value& row) {
    // The name lookup wants GetType on the record. It is set on a copy, so that the fetched
    // ranking stays as it came, and only where the row is a table that can take a key.
    const Value named = row.copy();
    if (named.isTable()) named.set("GetType", 1);
    // Rows come in two shapes: records with AlliesNo and Score, or plain lists with the name at 1
    // and the score at 2. A row of {"Oak", 70} shows Oak and 70.
    return {.icon = Icon::picture("glyph_alliance"),
        .title = row["AlliesNo"] ? crossCeladon::getAlliesName(named) : row[1].text(common("NAMELESS")),
        .note = amount(firstOf({row["Score"], row[2]}))};
}

Ranking rankingOf(const Look& look, int rankType) {
    // The personal ranking comes out of the player's role record, list and own rank alike, while
    // the alliances' comes from look.ranks.
    const Value own = look.event().role();
    if (rankType != EventRanks::personal)
        return {.rows = look.ranks.allianceRows(), .myRank = look.ranks.allianceRank(), .rowOf = allianceRow};
    const auto playerRow = [scoreText = look.scoreText](const Value& row) {
        Row shown = personRankRow(row);
        // Replaces the note of the common row, since each event words its score in its own way.
        // The tower, for one, turns 1234 into floor 12 and grid 34.
        shown.note = scoreText(row[2]);
        return shown;
    };
    return {.rows = personRankRows(own["PersonRankList"]), .myRank = own["Rank"], .rowOf = playerRow};
}

void showRankAwards(const Look& look) {
    // The details hold the personal page at 1, the alliances' page at 2 and the final award at 3.
    const Value pages = look.ranks.getRankBoardDetails();
    const auto claimFinal = [look](Callback<Value> agreed) { look.ranks.getFinalAward(std::move(agreed)); };
    showRankAwardDialog(
        {.activityCfg = {{pages[1], look.rankKey, EventRanks::personal}, {pages[2], look.rankKey, ofAlliances}},
            .finalAwardCfg = championAward(pages[3], claimFinal)});
}
}

Tab achievementsTab(const Look& look) {
    return {common("ACHIEVEMENTS"), [look](Sheet& sheet) { showOwnAndAllied(sheet, look.achievements); },
        [look](Done done) { look.achievements.enterAchieveDialogPort(notingReds(look.achievements, done)); },
        [look] { return bool(look.event().reds()["TaskRed"]); }};
}

std::vector<Action> passOffers(const Look& look) {
    // The leading :: is needed: without it the name would find this very function, not the
    // store's. Unlocks and row count are read now, while card, times and the offer's end are asked
    // again through callbacks, as they can change while the offers are open.
    return ::passOffers({.unlocks = look.pass.unlocks(),
        .card = [look] { return look.pass.card(); },
        .rowCount = look.pass.rows().size(),
        .event = look.event(),
        .times = [look] { return look.event().playTimes(); },
        .isOnOffer = [look] { return !look.event().isIn(DailyEvent::over); }});
}

Tab passTab(const Look& look) {
    const auto show = [look](Sheet& sheet) {
        showPass(sheet, {.rows = look.pass.rows(),
                            .card = look.pass.card(),
                            .unlocks = look.pass.unlocks(),
                            .claim = [look](const Value& row, bool,
                                         Done done) { look.pass.claim(row["StageId"], showing(look, done)); },
                            .claimAll = [look](Done done) { look.pass.claimAll(showing(look, done)); },
                            .offers = passOffers(look)});
    };
    // This tab makes no request on its own and shows the pass records as they stand.
    return {common("PASS"), show, {}, [look] { return bool(look.event().reds()["ActiveRed"]); }};
}

Tab rankingTab(const Look& look) {
    const auto hasDot = [look] { return bool(look.ranks.getRankBtnRed()); };
    const auto showAlliances = [look](Done done) {
        // The box is opened from after(), because showRankList() reads what this request brings.
        // Opened earlier it would show the old list or none.
        look.ranks.getRankList(ofAlliances, done.after([look] { showRankList(look, ofAlliances); }));
    };
    const auto show = [=](Sheet& sheet) {
        showRanking(sheet, rankingOf(look, EventRanks::personal));
        sheet.button({shared("ALLIANCES"), showAlliances, Action::plain});
        // The button's dot is worked out once, while the sheet is filled; the tab's own dot below
        // is a function that can be asked again.
        sheet.button({.label = common("RANK_AWARDS"), .run = [look] { showRankAwards(look); }, .hasDot = hasDot()});
        offerSeasonAwards(sheet, look.event().eventId(), look.event().activityType);
    };
    // The season's awards are offered on this sheet too, so a waiting one lights the tab even when
    // the ranking itself has none.
    return {common("RANKING"), show, [look](Done done) { look.ranks.getRankList(EventRanks::personal, done); },
        [=] { return hasDot() || hasSeasonAward(look.event().activityType); }};
}

// Shows what is there and asks the server for nothing; the caller has to have fetched the list of
// that type.
void showRankList(const Look& look, int rankType) {
    rankingBox(rankType == EventRanks::personal ? "" : shared("ALLIANCES"), rankingOf(look, rankType));
}
}
