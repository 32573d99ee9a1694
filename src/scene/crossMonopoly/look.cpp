/*
 * Gives the event's boxes their common manner, so that the shared dailyEvent code can serve this
 * board. look() names the modules, texts and events to use; openCellBox frames a cell, and
 * showGains, tellGains and showFight turn replies into awards and words. Replies differ in where
 * they keep items, score and coupons, and awardsAndGains brings them into one list before anything
 * is shown.
 */
#include "scene/crossMonopoly/look.h"

#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyDiceMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyVisitMod.h"
#include "modules/expeditions/crossMonopoly/awards.h"
#include "modules/expeditions/crossMonopoly/gains.h"
#include "scene/dailyEvent/boxes.h"
#include "scene/page/gains.h"
#include "tools/firstOf.h"
#include "value/lists.h"

using namespace page;

namespace crossMonopoly {
namespace {
constexpr int vitType = 11;

void buyVitality(const Value& vitId, std::int64_t gain, Reply done) {
    monopolyDiceMod().monopolyBuyVit(vitId, gain, done);
}

// Takes AwardList, else ItemAwardList, else an empty table. Lists count from 1, so with 3 items
// the third is looked at: a SpecType there means that score and coupons are already in the list,
// and adding them again would show them twice.
Value awardsAndGains(const Value& record) {
    const Value items = tableOr(firstOf({record["AwardList"], record["ItemAwardList"]}));
    const bool hasGains = bool(items[items.length()]["SpecType"]);    // some replies have them behind their awards
    return hasGains ? items : getExtraAwardList(items, record["AddScore"], record["AddCoin"]);
}

// The value of `double` picks the text, so 2 takes entry 2 of DOUBLED. Without it the result is
// empty, which tellGains tests before it adds a full stop.
std::string doublingIn(const Value& record) {
    const Value doubled = record["double"];
    return doubled ? filled(textsOf("CROSS_MONOPOLY")["DOUBLED"][doubled]) : "";
}

void updateReds() {
    crossMonopolyMod().setCrossMonopolyVitRed();
    crossMonopolyMod().setCrossMonopolyMainBtnRed();
}
}

// Built anew at each call. The boxes take their closing event from here, so one dispatch of it
// shuts them all when the event ends.
dailyEvent::Look look() {
    return {.visit = monopolyVisitMod(),
        .achievements = monopolyAchievementMod(),
        .pass = monopolyPassMod(),
        .ranks = monopolyRankMod(),
        .texts = "CROSS_MONOPOLY",
        .rankKey = "cross_monopoly",
        .closeEvent = "cross_monopoly_close",
        .vitType = vitType,
        .buyVitality = buyVitality,
        .scoreText = amount,
        .updateReds = updateReds};
}

// Entry 1 of a cell's texts is its name and entry 2 its description; the cell type is the index,
// so the texts must keep the order of the enum.
std::string cellName(int cellType) { return textsOf("CROSS_MONOPOLY")["CELLS"][cellType][1].text(); }
std::string cellText(int cellType) { return textsOf("CROSS_MONOPOLY")["CELLS"][cellType][2].text(); }

// Overwrites any awards the caller has put into the box, but keeps its text and adds the line
// about doubling to it.
void showGains(const Value& record, Box box) {
    box.awards = awardsAndGains(record);
    addLine(box.text, doublingIn(record));
    dailyEvent::showAwards(look(), std::move(box));
}

// Says nothing when there are no gains, even if the record tells of doubling.
void tellGains(const Value& record, const std::string& title) {
    const std::string gains = dailyEvent::gainsAmong(look(), awardsAndGains(record)), doubled = doublingIn(record);
    if (!gains.empty()) Module::toast(title + ": " + gains + (doubled.empty() ? "" : ". " + doubled));
}

// The usual end of a cell: close its box, then show the reply. The order keeps the gains from
// lying over a box that is already played.
Done ending(const Done& done, int cellType) {
    return done.thenClose().after([cellType](const Value& reply) { showGains(reply, {.title = cellName(cellType)}); });
}

// Puts the cell's text above whatever `show` adds, and holds the visit's popups back while the box
// is open. A null `closeOn` leaves the common closing event as the only one.
void openCellBox(int cellType, std::function<void(Sheet&)> show, Deed fetch, const char* closeOn) {
    const auto whole = [cellType, show = std::move(show)](Sheet& sheet) {
        sheet.paragraph(cellText(cellType));
        show(sheet);
    };
    Page box{.title = cellName(cellType),
        .tabs = {{.show = whole, .fetch = std::move(fetch)}},
        .closeOn = {look().closeEvent},
        .holds = monopolyVisitMod().holdPopups()};
    if (closeOn) box.closeOn.push_back(closeOn);
    openBox(std::move(box));
}

// The awards for the kill and for the assist have keys that awardsAndGains does not read, so they
// are joined under AwardList first. Only score and coupons are picked besides, so no doubling is
// told. An HP of 250 gives the foe's health, 0 the victory.
void showFight(const Value& reply) {
    const Value health = reply["AffairContent"]["HP"];
    const bool lives = health.number() > 0;
    const Value won = picked(reply, {"AddScore", "AddCoin"});
    won.set("AwardList", joined({reply["KillAwardList"], reply["AssistAwardList"]}));
    showGains(won, {.title = lives ? text("FOE_STANDS") : common("VICTORY"),
                       .text = lives ? text("HEALTH", {{"{num}", amount(health)}}) : common("FIGHT_WON")});
}
}
