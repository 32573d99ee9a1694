/*
 * Builds the page of the cross-server ruins and answers the calls that other code makes through
 * CrossAncientSealUi. crossRuinsPage picks the sign-up page or the page for play by the phase the
 * activity is in. The tabs for map, square, goals and reports come from ruinsPage and reach this
 * activity through the table cross, which hands them its module and requests.
 */
#include "scene/crossAncientSeal/CrossAncientSealUi.h"

#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossAncientSeal/CrossAncientSealMod.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/SceneManager.h"
#include "scene/ancientSeal/ruinsTabs.h"
#include "scene/mainUi/CrossSetDialog.h"
#include "scene/page/boxes.h"
#include "tools/firstOf.h"

using namespace page;
using namespace ruinsPage;

namespace {
CrossAncientSealMod& ruins() { return crossAncientSealMod(); }

// Both kinds of report are asked for with the same limit, and done receives the bare list taken
// out of the reply.
CrossAncientSealMod::ReportQuery latestReports(const Done& done) {
    constexpr int listLength = 100;
    return {.limit = listLength, .listener = [done](const Value& reply) { done(reply["RuinsHistory"]); }};
}

// What was listed the last time has been read.
void fetchReports(Done done) {
    ruins().setLastReadAllTime();
    ruins().getAllReport(latestReports(done));
}

void fetchAttacks(Done done) {
    // Attacks have a mark of their own, so reading them does not make the other reports count as
    // read.
    ruins().setLastreadGuardTime();
    ruins().getGuardReport(latestReports(done));
}

// What the shared tabs need to know of this activity. The lambdas capture nothing, which lets the
// table be constexpr and ready before the static objects below are built from it.
constexpr Look cross{.ruins = []() -> RuinsPlay& { return ruins(); },
    .scene = "scene.crossAncientSeal.crossAncientSealScene",
    .rankAwardKey = "cross_ancient_seal",
    .fight = [](Done done) { ruins().fight(ruins().getAffairInfo()["AffairContent"]["LastBattleRoleGuid"], done); },
    .drinkPotion = [](Done done) { ruins().recoverPower(done, 1); },
    .fetchReports = fetchReports,
    .paidChest = nullptr,
    .fetchAttacks = fetchAttacks,
    .newReports =
        [](const Value& reports, bool areAttacks) {
            // Without a count of new reports the answer is 0.
            return ruins().judgeIfNewInfo(reports, true, areAttacks).newCount.value_or(0);
        }};

Ranking ofPlayers() {
    const auto [rank, score] = ruins().getPersonRankAndScore();
    return {ruins().getPersonRankList(), rank, score};
}

void showSignUp(Sheet& sheet) {
    const std::int64_t registered = ruins().getCrossRuinsData()["SignScore"].integer();
    // Signing up again makes sense only when the player has become stronger. Registered with 5000,
    // he is refused at 5000 and may sign again at 5200; a score of 0 means that he has not signed
    // up yet.
    const bool hasGrown = registered == 0 || registered < roleMod().getIndicators("Comprehensive");
    Ranking ranking = ofPlayers();
    ranking.scoreLabel = text("REGISTERED");
    showRanking(sheet, ranking);
    sheet.countdown(text("SIGN_UP_ENDS"), ruins().getRuinsActivityData()["StartTime"]);
    sheet.button({.label = text(registered == 0 ? "SIGN_UP" : "SIGN_UP_AGAIN"),
        .run = [](const Done& done) { ruins().crossAncientSealSign(done.thenFetch()); },
        .refusal = hasGrown ? "" : textsOf("CROSS_ANCIENT_SEAL")["TIPS"][1].text(),
        .hasDot = hasGrown});
}

void showStanding(Sheet& sheet) {
    const auto openAwards = [](const Done& done) {
        // The award table is fetched first, and the box opens only once it has come.
        ruins().getRuinRewardCfg(true, done.after([] { showRankAwards(cross); }));
    };
    showRanking(sheet, ofPlayers());
    sheet.button({.label = common("RANK_AWARDS"), .run = openAwards, .hasDot = ruins().getRankRed()});
}

// When the sign-up ends, the player is back at the hub, which then leads to the map.
Page signUpPage() {
    // The sign-up list is fetched for this tab, and the page is over as soon as the sign-up phase
    // is.
    return {.tabs = {{.show = showSignUp, .fetch = [](Done done) { ruins().getCrossAncientSealSignRank(done); }}},
        .isOver = [] { return !ruins().checkActivityInApply(); }};
}

Page playPage() {
    Page played{.tabs = {{common("RANKING"), showStanding, [](Done done) { ruins().crossAncientSealRank(done); },
                    [] { return ruins().getRankRed(); }}},
        .isOver = [] { return !ruins().checkActivityOpen(); },
        .dependsOn =
            [] {
                return Value::list({ruins().checkActivityInAward(), ruins().getRuinsActivityData()["EndTime"]});
            }};
    // An onlooker keeps the ranking as his only tab. Returning here also leaves out the data
    // request and the push handler, which serve those who take part.
    if (ruins().getCrossRuinsData()["IsActor"] == 0) {    // he only looks on
        played.opened = [] { ruins().clearTbRed(); };
        return played;
    }
    // Inserted at the front, so the map is the first tab and the ranking the last.
    played.tabs.insert(
        played.tabs.begin(), {mapTab(cross), squareTab(cross), goalsTab(cross, [] { return ruins().getStageRed(); }),
                                 reportsTab(cross, [] { return ruins().getBattleRecordRed(); })});
    played.fetch = [](Done done) { ruins().askAncientSealData(done); };
    played.hears = {{"push16011", [](const Value& push) { ruins().takePush(push["data"]); }}};
    return played;
}

Page crossRuinsPage() {
    // The phase is read once, when the page is built. What follows is common to both pages, so
    // leaving either of them leads back to the hub.
    Page whole = ruins().checkActivityInApply() ? signUpPage() : playPage();
    whole.title = text("CROSS_TITLE");
    whole.rules = showRules;
    whole.closeOn = {"cross_ancient_seal_activity_end"};
    whole.closed = [] { crossSetMod().returnToHub(); };
    return whole;
}

const PageName name(cross.scene, crossRuinsPage);
// The time given is that of the next change: the start of play while sign-up is open, and the end
// of the activity after that.
const InvitationOf invitation(hubInvitation(
    CROSS_ACTIVITY_BTN::CROSS_ANCIENT, [] { return ruins().showApplyBox(); },
    [](bool wasShown) { ruins().setApplyBoxFlag(wasShown); },
    [] { return ruins().getRuinsActivityData()[ruins().checkActivityInApply() ? "StartTime" : "EndTime"]; }));
}

void CrossAncientSealUi::enterCrossRuins(Callback<> entered) {
    // entered is called right after the change of scene is asked for, without waiting for any
    // reply.
    sceneManager().goTo(cross.scene);
    entered();
}

void CrossAncientSealUi::exchangeInsidePointBox() { offerExchange(cross, exchangeBox); }

void CrossAncientSealUi::successSignBox() {
    // If the player has left the scene before the answer arrives, he is told nothing.
    if (sceneManager().find(cross.scene)) notice({.text = text("SIGNED_UP")});
}

void CrossAncientSealUi::createCrossDetailRank(int ranking, const Value& reply) {
    // Any ranking other than the personal one is treated as that of the alliance, both for the
    // player's own place and for the list.
    const auto [rank, score] =
        ranking == RuinsPlay::personal ? ruins().getPersonRankAndScore() : ruins().getAllianceRankAndScore();
    const Value rows = reply[ranking == RuinsPlay::personal ? "PersonalRankList" : "AllianceRankList"];
    // The list may come under the name of its kind or simply as RankList; the specific name is
    // tried first.
    rankingBox({}, {firstOf({rows, reply["RankList"]}), rank, score});
}
