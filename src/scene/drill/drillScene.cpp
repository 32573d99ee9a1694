/*
 * Puts the page of the drill ground together from five tabs and ties it to its name, its music and
 * its building on the map. The lists of defences, enemies and grades are drawn here; the arena and
 * the seclusion are taken ready-made from their own functions. One Life, held by the page, bounds
 * the answers that may still arrive after it is closed. Every second a watcher compares the red
 * dot with its last state and sends drill_minister_ready, the event on which the page fetches
 * again.
 */
#include "enum/ITEMTYPE.h"
#include "enum/SCENE.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/court/drill/DrillMod.h"
#include "modules/court/drill/DrillRequestMod.h"
#include "modules/court/drill/replies.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "scene/SceneMusic.h"
#include "scene/activity/rank/RankPosterDialog.h"
#include "scene/drill/drillTabs.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/page/price.h"
#include "scene/placeMap/Entrance.h"
#include "tools/lists.h"
#include "tools/time.h"

#include <utility>

using namespace page;
using drill::text;

namespace {
constexpr const char* drillScene = "scene.drill.drillScene";

Row defenceRow(const Value& defence) {
    return {.icon = Icon::player(defence),
        .title = text("ATTACKED_BY", {{"{name}", defence["NickName"].text(common("NAMELESS"))}}),
        .note = dateToString2(defence["BattleTime"], DateForm::dateAndTime)};
}

void showDefences(Sheet& sheet) {
    sheet.whenEmpty(text("NO_DEFENCES"));
    sheet.rows(drillMod().getDefences(), defenceRow);
}

Row foeRow(const Value& foe) {
    // The id is copied into the function, which runs only when the button is pressed, when the foe
    // referred to here may be gone.
    const auto announce = [id = foe["Rid"]](const Done& done) {
        drillRequestMod().orderArrestPlayer(id, done.after([] { Module::toast(text("ANNOUNCED")); }));
    };
    return {.icon = Icon::player(foe),
        .title = foe["NickName"].text(common("NAMELESS")),
        .detail = words("UI_BOXES", "POWER") + " " + amount(foe["Comprehensive"]),
        .actions = {priced({.label = text("ANNOUNCE"), .run = announce}, ITEMTYPE::SPECIAL_ITEM, drill::warrant, 1),
            drill::huntButton(foe, drill::Hunt::revenge)}};
}

void showFoes(Sheet& sheet) {
    sheet.whenEmpty(text("NO_ENEMIES"));
    sheet.rows(drillMod().getEnemyList(), foeRow);
}

bool hasEarnedGrade(const Value& id) { return ministerGrowthMod().ministerCanConfer(id); }

// The grade's own title moves down to the note and the minister's name takes its place:
// std::exchange stores the name and returns the old title in one step.
Row promotionRow(const Value& id) {
    Row row = academy::gradeRow(id);
    row.icon = Icon::minister(id);
    row.note = std::exchange(row.title, ministerName(id));
    return row;
}

// Grades take merit that is won here, so whoever has enough of it lights the drill ground.
void showPromotions(Sheet& sheet) {
    sheet.whenEmpty(text("NO_GRADES"));
    sheet.rows(filter(ministerMod().getAllMinistersId(), hasEarnedGrade), promotionRow);
}

// The ranking of the drill ground greets whoever comes for the first time while it runs.
void greet(const std::shared_ptr<Life>& visit) {
    // The visit is held weakly, because this function may wait for an answer for a long time and
    // must not itself keep alive the Life that is meant to end with the page.
    const auto show = [visit = std::weak_ptr(visit)](const Value& ranking, const Value&) {
        const auto open = [ranking](const Value&) { RankPosterDialog::openAt(ranking); };
        // There are two waits, and the page may close during either. If it closed during the
        // first, the lock fails and the list is not asked for; whileAlive covers the second.
        if (const auto stays = visit.lock()) activityMod().askEmperorListData(stays->whileAlive(open));
    };
    drillMod().showDrillRankActivity(visit->whileAlive(show));
}

// After a fight the player waits for the next minister, of whom a sync tells by the mark.
Callback<> watchingForMinister() {
    // It begins as true, so a mark that is already lit when the page opens is no news. The flag
    // sits behind a shared pointer since the function itself is const, and its copies then
    // remember the same state.
    return [wasMarked = std::make_shared<bool>(true)] {
        // The old state must be read before the next line overwrites it. The marks true, false,
        // true give news on the third second only.
        const bool isMarked = redDotMod().getDotFlag("drill_can_atk"), isNews = isMarked && !*wasMarked;
        *wasMarked = isMarked;
        // The mark has been stored by now even if the fight state is not 0. One that lights up
        // meanwhile is not reported later, unless it goes out and comes on again.
        if (isNews && drillMod().getDrillFightStat().integer() == 0)
            eventManager().dispatchEvent("drill_minister_ready");
    };
}

Page drillPage() {
    // Held by the page and by its opening function alike, so greet finds it alive.
    const auto visit = std::make_shared<Life>();
    return {.title = words("ENTRANCES", "DRILL_GROUND"),
        .tabs = {drill::arenaTab(),
            {text("DEFENCES"), showDefences, [](const Done& done) { drillRequestMod().getDefencesNews(done); },
                [] { return drillMod().getBattleHistoryNum() > 0; }},
            {text("ENEMIES"), showFoes, [](const Done& done) { drillRequestMod().getArrestList(done); }},
            drill::seclusionTab(),
            {text("GRADES"), showPromotions, {}, [] { return ministerGrowthMod().adjustAllMinistersConfer(); }}},
        .fetchOn = {"drill_minister_ready"},
        .opened = [visit] { greet(visit); },
        .eachSecond = watchingForMinister(),
        .holds = visit};
}

// An empty text means open. The lock of the scene goes first; only when that is empty can the
// missing ministers be the reason.
std::string lock() {
    const std::string ofScene = sceneLock(SCENE::DRILLGROUND);
    return !ofScene.empty() || drillMod().checkDrillUnlock() ? ofScene : text("NEEDS_MINISTERS");
}

// These objects are built when the program starts; all three must use the same scene string to
// belong together.
const PageName name(drillScene, drillPage);
const SceneMusic music(drillScene, 4);
const EntranceOf entrance({.way = Entrance::building,
    .label = {"ENTRANCES", "DRILL_GROUND"},
    .order = 7,
    .scene = drillScene,
    .locked = lock,
    .redDot = "drill"});
}
