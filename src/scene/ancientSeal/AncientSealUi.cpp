/*
 * Sets up the ruins page of the player's own server and its entrance. The tabs are shared code
 * that works on a Look, a table of functions and keys, and the one built here ties them to this
 * server's module. The red flags of that module feed the dots on the tabs and on the entrance
 * alike. The two public methods open boxes from outside the page, and each keeps a member that
 * stops a second box or request while the first is open.
 */
#include "scene/ancientSeal/AncientSealUi.h"

#include "enum/ITEMTYPE.h"
#include "modules/expeditions/ancientSeal/AncientSealMod.h"
#include "scene/SceneManager.h"
#include "scene/ancientSeal/ruinsTabs.h"
#include "scene/page/boxes.h"
#include "scene/placeMap/Entrance.h"
#include "tools/firstOf.h"

using namespace page;
using namespace ruinsPage;

namespace {
// The two flags index the same red table as the ranking constants of RuinsPlay, so they must not
// collide with those.
constexpr int goalFlag = 3, reportFlag = 4, listLength = 100;

bool isRed(int flag) { return bool(ancientSealMod().getRuinsRed()[flag]); }
bool hasRankAward() { return isRed(RuinsPlay::personal) || isRed(RuinsPlay::alliance); }

// Measured against the end of the awards, not of the play, so the page outlasts the fighting and
// awards can still be claimed. An activity without a known end counts as running.
bool exists() {
    const Value activity = ancientSealMod().getSetRuinsActivityData();
    const Value end =
        firstOf({ancientSealMod().getActivityDateInfo("RuinsDate")["RuinsDateAwardEnd"], activity["AwardEndTime"]});
    return activity["ActivityId"] && !(end && hasPassed(end));
}

void fetchReports(Done done) {
    const auto came = [done](const Value& reply) {
        // The dot goes out when the reports arrive. Only the list inside the reply is passed on,
        // because the reports tab treats what it fetched as that list.
        ancientSealMod().getRuinsRed().set(reportFlag, false);
        done(reply["RuinsHistoryInfo"]);
    };
    ancientSealMod().getNoticeRecord(
        {.affairTypeList = Value::table(), .historyType = 1, .limit = listLength, .listener = came});
}

// Costs one key. No refusal is set here; the tab that shows the chest adds it.
Action paidChest() {
    return {.label = text("UNLOCK"),
        .run = [](Done done) { ancientSealMod().openPayBox(withAwardBox(done)); },
        .style = Action::danger,
        .cost = Value::list({ITEMTYPE::SPECIAL_ITEM, AncientSealMod::paidChestKey, 1})};
}

// The lambdas capture nothing, so they fit a constant, and the module is looked up on each call.
// Without fetchAttacks the reports tab has no button for attacks, and newReports can ignore its
// second argument. A missing count means that no report is new.
constexpr Look local{.ruins = []() -> RuinsPlay& { return ancientSealMod(); },
    .scene = "scene.ancientSeal.ancientSealScene",
    .rankAwardKey = "ancient_seal",
    .fight = [](Done done) { ancientSealMod().fight(done); },
    .drinkPotion = [](Done done) { ancientSealMod().recoverPower(done, 1, ITEMTYPE::SPECIAL_ITEM, RuinsPlay::potion); },
    .fetchReports = fetchReports,
    .paidChest = paidChest,
    .fetchAttacks = nullptr,
    .newReports = [](const Value& reports,
                      bool) { return AncientSealMod::judgeIfNewInfo(reports, true).newCount.value_or(0); }};

Ranking rankingOf(const Value& entry) { return {entry["RankList"], entry["Rank"], entry["Score"]}; }

void showStanding(Sheet& sheet) {
    const auto openAwards = [](const Done& done) {
        // The award config has to be there before the dialog, which reads it for both rankings.
        ancientSealMod().getRuinRewardCfg(true, done.after([] { showRankAwards(local); }));
    };
    showRanking(sheet, rankingOf(sheet.fetched));
    sheet.button({.label = common("RANK_AWARDS"), .run = openAwards, .hasDot = hasRankAward()});
}

Page ruinsOfServer() {
    const auto fetchRanking = [](Done done) {
        ancientSealMod().getTheListOfSiteIndiana(RuinsPlay::personal, done, listLength);
    };
    return {.title = text("TITLE"),
        .tabs = {mapTab(local), squareTab(local), goalsTab(local, [] { return isRed(goalFlag); }),
            reportsTab(local, [] { return isRed(reportFlag); }),
            {common("RANKING"), showStanding, fetchRanking, hasRankAward}},
        .fetch = [](Done done) { ancientSealMod().askAncientSealData(done); },
        .rules = showRules,
        .isOver = [] { return !exists(); },
        .dependsOn =
            [] {
                const Value end = ancientSealMod().getSetRuinsActivityData()["EndTime"];
                // Holds both the end and whether it has passed, so the value changes when the
                // moment comes and also when the end is moved: {false, 1000} turns into {true,
                // 1000}.
                return Value::list({hasPassed(end), end});
            }};
}

const PageName name(local.scene, ruinsOfServer);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"ANCIENT_SEAL", "ENTRANCE"},
    .glyph = "glyph_seal",
    .scene = local.scene,
    .isShown = exists,
    .hasRedDot = [] { return hasRankAward() || isRed(goalFlag) || isRed(reportFlag); },
    .events = {"ui_update_ancient_seal_btn_visible", "ui_update_ancient_seal_btn_point", "updateEnterGroupRedPoint",
        "updateRankRedPoint"}});
}

void AncientSealUi::exchangeInsidePointBox() { offerExchange(local, exchangeBox); }

void AncientSealUi::showRankList(int ranking) {
    // A call during an open request is dropped, so quick taps give one box.
    if (asking.isOpen()) return;
    // Remembers the scene at the time of asking. If the player has gone elsewhere before the
    // reply, the box is left out.
    const auto show = [over = sceneManager().current()](const Value& entry) {
        if (sceneManager().current() == over) rankingBox({}, rankingOf(entry));
    };
    ancientSealMod().getTheListOfSiteIndiana(ranking, asking.answer(show), listLength);
}
