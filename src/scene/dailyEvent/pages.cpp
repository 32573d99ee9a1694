/*
 * Puts together the scene and the view of an event from its Look, and decides when play is
 * allowed. The scene calls keepUp as it opens, on http news and once a second, which keeps stamina
 * and red dots current. The gate tab, the stamina and the buttons of other boxes all take their
 * refusal from whyNotNow, so the phase of the event is judged in one place.
 */
#include "scene/dailyEvent/pages.h"

#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/timed/EventPass.h"
#include "modules/timed/vitality.h"
#include "scene/dailyEvent/awardTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/hours.h"
#include "scene/season/seasonAwards.h"

using namespace page;

namespace dailyEvent {
namespace {
// Stamina and the dots of season and pass are renewed first, so that updateReds runs when they are
// up to date.
void keepUp(const Look& look) {
    refillVitality(look.event().role()["Vit"], look.vitType);
    look.event().setSeasonSecondRedStatus(hasSeasonAward(look.event().activityType));
    look.pass.updateRed();
    look.updateReds();
}
}

Tab gateTab(const Look& look, void (*showStanding)(Sheet&), Deed enter, bool (*hasDot)()) {
    const auto show = [=](Sheet& sheet) {
        showHours(sheet, look.event().playTimes());
        showStanding(sheet);
        sheet.paragraph(look.text("ABOUT"));
        sheet.paragraph(look.text("GUIDE"));
        // While awards are given whyNotNow would answer PLAY_OVER, yet the player must still get
        // in to collect. That phase therefore lifts the refusal.
        const bool canCollect = look.event().isIn(DailyEvent::awards);
        sheet.button({.label = look.text("ENTER"),
            .run = enter,
            .refusal = canCollect ? "" : whyNotNow(look),
            .hasDot = hasDot()});
    };
    return {shared("OVERVIEW"), show, {}, hasDot};
}

void showOwnRank(Sheet& sheet, const Look& look) {
    const Value rank = look.event().role()["Rank"];
    // A rank of 0 or below means that the player has no place yet.
    sheet.status(common("MY_RANK"), rank.integer() > 0 ? amount(rank) : common("UNRANKED"));
}

Page scenePage(const Look& look, std::vector<Tab> ownTabs) {
    for (const Tab& tab : {achievementsTab(look), passTab(look), rankingTab(look)}) ownTabs.push_back(tab);
    const auto opened = [look] {
        keepUp(look);
        look.visit.startForcePopEvent();
    };
    // The page ends with the event or with the visit, whichever comes first. Leaving the visit
    // then returns the player to the hub.
    return {.title = look.text("TITLE"),
        .tabs = std::move(ownTabs),
        .hears = {{"http", [look](const Value&) { keepUp(look); }}},
        .isOver = [look] { return look.event().isIn(DailyEvent::over) || !look.visit.isVisiting(); },
        .opened = opened,
        .eachSecond = [look] { keepUp(look); },
        .cleanUp = look.visit.ending(),
        .closed = [look] { look.visit.leave([] { crossSetMod().returnToHub(); }); }};
}

Page viewPage(const Look& look, std::vector<Tab> tabs) {
    const auto rules = [look] {
        notice({.title = look.text("TITLE"), .text = look.text("GUIDE"), .holds = look.visit.holdPopups()});
    };
    // The scene starts the forced popups; this page, opened above it, only refreshes them.
    return {.title = look.text("TITLE"),
        .tabs = std::move(tabs),
        .rules = rules,
        .closeOn = {look.closeEvent},
        .opened = [look] { look.visit.refreshForcePopEvent(); }};
}

// A snapshot of the moment. showPlay therefore hands its button a function that calls this again,
// not the result it has just drawn.
Vitality staminaOf(const Look& look) {
    const Value own = look.event().role();
    return {.counter = own["Vit"],
        .isOfUse = !look.event().playTimes().areOver(),
        .type = look.vitType,
        .bought = own["VitBuyCountStat"],
        .activityId = look.event().itemsId(),
        .refusal = whyNotNow(look),
        .buy = look.buyVitality};
}

void showPlay(Sheet& sheet, const Look& look) {
    showHours(sheet, look.event().playTimes());
    page::showVitality(sheet, staminaOf(look));
    sheet.button(vitalityButton([look] { return staminaOf(look); }));
}

std::string whyNotNow(const Look& look) {
    if (look.event().isIn(DailyEvent::open)) return {};
    // Relies on the order of the stages: those before `awards` are still to be opened, `awards`
    // and later ones come after play.
    return shared(look.event().phase().stage < DailyEvent::awards ? "CLOSED" : "PLAY_OVER");
}
}
