/*
 * Builds the household page from three tabs: the consorts together with the candidates for
 * recruiting, the goals that bring more consorts, and the battles, which come from haremFight. The
 * rows are built from the mods' data when a tab's show runs, and their buttons send requests
 * through mods or open a consort's page. The dot tests of the tabs are also what
 * hasNewsOfHousehold asks, so a dot outside the page agrees with those within.
 */
#include "enum/SCENE.h"
#include "modules/family/harem/ConcubineActivityMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/harem/HaremTargetMod.h"
#include "modules/family/haremFight/HaremFightMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "scene/harem/haremPages.h"
#include "scene/haremFight/haremFight.h"
#include "scene/page/claimState.h"
#include "scene/page/news.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "tools/lists.h"

using namespace page;
using haremPages::text;

namespace {
// An empty lock text means that the scene is open. While it is locked, a possible rise gives no
// dot.
bool canRise(const Value& id) { return sceneLock(SCENE::CONCUBINE_TITLE).empty() && haremMod().canRise(id); }

bool hasNewsOf(const Value& id) { return haremMod().canGrow(id) || canRise(id) || haremMod().getRedStatus(id); }

Row consortRow(const Value& concubine) {
    const Value id = concubine["CfgId"];
    return {.icon = Icon::consort(id),
        .title = consortName(id),
        .detail =
            text("STANDING", {{"{intimacy}", amount(concubine["IntimateLv"])}, {"{num}", amount(concubine["Force"])}}),
        .note = haremPages::titleOf(concubine),
        .actions = {
            {.label = text("ATTEND"), .run = [id] { open(haremPages::consort(id)); }, .hasDot = hasNewsOf(id)}}};
}

Value recruitItemOf(const Value& id) { return haremMod().getTcConcubineActivity(id)["NeedItem"]; }

Row candidateRow(const Value& candidate) {
    const Value id = candidate["Id"];
    return {.icon = Icon::consort(id),
        .title = consortName(id),
        .detail = haremMod().getConcubineExplain(id),
        .actions = {priced(
            {.label = text("RECRUIT"), .run = [id](Done done) { concubineActivityMod().getNewConcubine(id, done); }},
            Value::list({recruitItemOf(id)}))}};
}

void showConsorts(Sheet& sheet) {
    sheet.status(text("TOTAL_INTIMACY"), amount(haremMod().getTotalIntimate()));
    sheet.rows(joined({haremMod().getConcubineList()}), consortRow);    // the picker puts the roster in its own order
    // Candidates without a NeedItem are left out, since their recruit button would have no price
    // to show.
    const Value candidates = filter(haremMod().getNotMarryConcubineList(),
        [](const Value& candidate) { return bool(recruitItemOf(candidate["Id"])); });
    if (candidates.size() > 0) sheet.heading(text("CANDIDATES"));
    sheet.rows(candidates, candidateRow);
}

Tab consorts() {
    const auto hasNews = [] {
        for (const Value& concubine : haremMod().getConcubineList().items())
            if (hasNewsOf(concubine["CfgId"])) return true;
        return false;
    };
    return {.label = text("CONSORTS"), .show = showConsorts, .hasDot = hasNews};
}

bool isReached(const Value& id) { return haremTargetMod().getHaremTargetHaremState(id) == HaremTargetMod::reached; }

Row targetRow(const Value& id) {
    const HaremTargetMod::Goal goal = haremTargetMod().getConcubineIdInfo(id);
    const bool isClaimed = haremTargetMod().getHaremTargetHaremState(id) == HaremTargetMod::claimed;
    // Claimed and reached are two values of the same state, so at most one of the flags is true,
    // and both are false while the goal is still being worked on.
    Row row = taskRow(consortName(id), {goal.progress, goal.needed}, haremMod().getConcubineCfg(id)["TargetAwards"],
        claimState(isClaimed, isReached(id)), [id](Done done) { haremTargetMod().reqHaremTargetGetAward(id, done); });
    row.icon = Icon::consort(id);
    row.detail = goal.text;
    return row;
}

// Until the favours are fetched, only the server knows of the consorts who are met on travels.
bool hasTargetAward() {
    // An empty list counts as not fetched yet. Once it has entries the server's flag is ignored
    // and just the reached goals count, so a claimed one gives no dot.
    const bool isKnown = haremTargetMod().getHaremTargetFavor().size() > 0;
    return filter(haremTargetMod().getHaremTargetConfigData().ids, isReached).size() > 0 ||
           (!isKnown && haremMod().getHaremTargetRed());
}

// Runs when the page opens, so seeing the household counts as having seen the new consorts.
// Without a new mark it returns early and spares the request for the dot.
void clearNewMarks() {
    constexpr int battleFought = 21801;    // after whose reply the building's dot is asked anew
    if (!haremFightMod().getAllConcubineRedStatus()) return;
    haremFightMod().clearNewConsortMarks();
    redDotMod().updateRedDotWithActionId({{"ActionId", battleFought}, {"Stat", 0}});
}

Tab targets() {
    return {.label = text("TARGETS"),
        .show = [](Sheet& sheet) { sheet.rows(haremTargetMod().getHaremTargetConfigData().ids, targetRow); },
        .fetch = [](Done done) { haremTargetMod().reqHaremTargetEntrance(done); },
        .hasDot = hasTargetAward,
        .isShown = [] { return haremTargetMod().getHaremTargetIsOpen(); }};
}
}

Page haremPages::household() {
    return {
        .title = text("HOUSEHOLD"), .tabs = {consorts(), targets(), haremFight::battlesTab()}, .opened = clearNewMarks};
}

bool haremPages::hasNewsOfHousehold() {
    // Builds the page just to ask its tabs. The opened callback is not run by this, so asking for
    // news clears no marks.
    return haremFightMod().getAllConcubineRedStatus() || page::hasNews(household().tabs);
}
