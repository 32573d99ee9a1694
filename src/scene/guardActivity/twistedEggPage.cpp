/*
 * Shows the page of the bead event, with one tab where beads are spent on draws and one where
 * stage awards are claimed, and registers its scene, entrance and invitation. The event has two
 * phases: while isDrawing() holds, beads can be used, and afterwards the page stays open for
 * claims until EndTime. The page calls enterActivity to fetch its data, and on leaving it sends
 * out the red state, which the entrance reads back from the last event told.
 */
#include "event/EventManager.h"
#include "modules/festivals/guardActivity/GuardActivityMod.h"
#include "modules/festivals/springFestivalActivityPoster/SpringFestivalActivityPosterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/SceneManager.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/Invitation.h"
#include "tools/numbers.h"

using namespace page;

namespace {
constexpr const char *eggScene = "scene.guardActivity.twistedEggScene", *redEvent = "ui_update_twisted_egg_btn_point";
constexpr int beadType = 23;

std::string text(Key key, const Value& values = {}) { return words("TWISTED_EGG", key, values); }
Value block() { return guardActivityMod().getTwistedEggActivity(); }
Value beads() { return dataMod().getTcData("TcItemTwistedEgg"); }
bool isDrawing() { return springFestivalActivityPosterMod().ifActivityOpen("twistedEggActivity", true); }
// The second half covers the time after the drawing. If drawing ends on day 5 and EndTime is day
// 7, then on day 6 isDrawing() is false and this is still true. The test of ActivityTime[1] keeps
// the page away before the start, when isDrawing() is false as well.
bool isThere() { return isDrawing() || (hasPassed(block()["ActivityTime"][1]) && !hasPassed(block()["EndTime"])); }

void showBanner(Sheet& sheet) {
    if (isDrawing()) sheet.countdown(common("ENDS_IN"), block()["ActivityTime"][2]);
    else sheet.countdown(common("AWARDS_END_IN"), block()["EndTime"]);
}

// The phase is tested before the beads, so after the drawing has ended the player reads that and
// not that beads are lacking. Ten summons with nine beads are refused. In TIPS, the second text is
// the label for more than one summon and the third is the refusal.
Action summonButton(const Value& bead, int count) {
    const auto summon = [bead, count](const Done& done) {
        guardActivityMod().setChooseItem(bead);
        guardActivityMod().twistedEgg(bead, count, withAwardBox(done));
    };
    const Value tips = textsOf("TWISTED_EGG")["TIPS"];
    return {.label = count == 1 ? text("SUMMON") : filled(tips[2]),
        .run = summon,
        .refusal = !isDrawing()                                    ? filled(textsOf("TWISTED_EGG")["COUNTDOWN"][4])
                   : itemMod().getItemNum(beadType, bead) >= count ? ""
                                                                   : filled(tips[3])};
}

// The outputs carry weights, not percentages, so the chance of one is its share of the sum:
// weights of 1, 3 and 4 add up to 8 and give 12.5, 37.5 and 50. If the sum is 0, the chance is
// shown as 0 instead of dividing by it.
void showOutputs(Sheet& sheet, const Value& outputs) {
    constexpr int weight = 4;
    double all = 0;
    for (const Value& output : outputs.items()) all += output[weight].number();
    sheet.cells(outputs, [all](const Value& output) {
        const Value award = Value::list({output[1], output[2], output[3]});
        const double odds = all > 0 ? getNumFormPrecision(100 * output[weight].number() / all, 2) : 0;
        return Cell{Icon::item(award), itemName(award), percentConversion(odds)};
    });
}

void showBeads(Sheet& sheet) {
    showBanner(sheet);
    for (const Value& bead : beads().items()) {
        const Value id = bead["ItemId"];
        const Icon icon = Icon::item(beadType, id);
        sheet.row({.icon = icon,
            .title = itemName(icon.what),
            .detail = text("HELD", {{"{num}", amount(itemMod().getItemNum(beadType, id))}}),
            .actions = {summonButton(id, 1), summonButton(id, 10)}});
        // The cells follow right after the bead's own row, so that the chances stand under the
        // bead they belong to.
        showOutputs(sheet, guardActivityMod().getTcItemTwistedOutPutCfg(bead["OutPutId"])["RandomAwardList"]);
    }
}

void showStages(Sheet& sheet) {
    const GuardActivityMod& egg = guardActivityMod();
    showBanner(sheet);
    for (const int kind : {1, 2}) {
        // The kind chooses the counter and the texts, while the stage chooses the award and its
        // status. A stage of 0 means that this kind has nothing to show, so it is left out before
        // it is used as an index.
        const int stage = egg.getAwardIndex(kind);
        if (stage == 0) continue;
        const Progress uses{egg.getuseTime(kind), egg.getMax(kind)};
        // A status of 2 or more counts as claimed. Whether the award can be claimed is worked out
        // from the uses instead, so 10 uses with a goal of 10 are enough.
        const bool isClaimed = egg.getRoleRecord()["AwardStatus"][stage].integer() >= 2;
        sheet.row(taskRow(filled(textsOf("TWISTED_EGG")["STAGE_AWARD"][kind]), uses,
            egg.getActivityCfg()["AwardList"][stage], claimState(isClaimed, uses.reached >= uses.goal),
            [kind](const Done& done) { guardActivityMod().getAward(kind, done); }));
    }
    sheet.paragraph(text("GET_AWARD_TIPS"));
}

void tellStory() { notice({.title = text("ENTRANCE"), .text = filled(textsOf("TWISTED_EGG")["RULE_TXT"][1])}); }

Page eggPage() {
    const auto cleanUp = [] {
        const bool isRed = guardActivityMod().showRed();
        eventManager().dispatchEvent(redEvent, {{"TwistedEggActivity", {{"ShowRed", isRed}}}});
    };
    // The page is over by isThere(), not by isDrawing(), or it would close before the last awards
    // could be claimed.
    return {.title = text("ENTRANCE"),
        .tabs = {{text("BEADS"), showBeads},
            {text("STAGES"), showStages, {}, [] { return guardActivityMod().showRed(); }}},
        .fetch = [](const Done& done) { guardActivityMod().enterActivity(done); },
        .rules = tellStory,
        .isOver = [] { return !isThere(); },
        // The last sync doesn't know what was claimed since.
        .cleanUp = cleanUp};
}

// These constants are built at static initialisation, before there is game data. What depends on
// the data is therefore given as functions to call later, and the entrance's label as keys instead
// of finished text.
const PageName name(eggScene, eggPage);
// Either source alone keeps the dot: the module's showRed() or the value last told in redEvent.
// Once true was told, a later event has to say false before the dot can go, and the page's cleanUp
// sends one with the current state.
const EntranceOf entrance({.way = Entrance::event,
    .label = {"TWISTED_EGG", "ENTRANCE"},
    .glyph = "glyph_egg",
    .order = 304,
    .scene = eggScene,
    .isShown = isThere,
    .hasRedDot = [] { return guardActivityMod().showRed() || lastTold(redEvent)["TwistedEggActivity"]["ShowRed"]; },
    .events = {"ui_update_twisted_egg_btn_visible", redEvent, "twisted_egg_update_red_point"}});

// `text` shows the same rule text as the page's tellStory, so a change to that entry changes both.
const InvitationOf invitation({.name = "dragonBeads",
    .title = [] { return text("ENTRANCE"); },
    .text = [] { return filled(textsOf("TWISTED_EGG")["RULE_TXT"][1]); },
    .until = [] { return block()["ActivityTime"][2]; },
    .isDue = [] { return guardActivityMod().showAdvertiseBox() && isThere(); },
    .setShown = [](bool wasShown) { guardActivityMod().setAdvertiseFlag(wasShown); },
    .accept = [] { sceneManager().goTo(eggScene); }});
}
