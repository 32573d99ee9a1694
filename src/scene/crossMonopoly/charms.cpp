/*
 * Lists the player's own charms and those of the alliance in one box. Both are read from own() and
 * joined with their table records for name and description. Opening the box asks for the
 * alliance's progress anew, whereas hasCharms judges by what is already held and sends nothing.
 */
#include "scene/crossMonopoly/charms.h"

#include "enum/CROSS_MONOPOLY_ACTIVITY.h"
#include "modules/expeditions/crossMonopoly/MonopolyAllianceMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyVisitMod.h"
#include "modules/expeditions/crossMonopoly/tables.h"
#include "scene/crossMonopoly/look.h"
#include "tools/lists.h"

using namespace page;

namespace crossMonopoly {
namespace {
// By slot; one that was used up leaves an empty record.
Value ownCharms() {
    // The empty records must go before anything is counted, or a used-up slot would bring a
    // heading and a blank row, and hasCharms would say yes for nothing.
    return filter(own()["BuffStat"], [](const Value& charm) { return bool(charm["BuffId"]); });
}

Row charmRow(const Value& charm) {
    const Value cfg = getTcCrossMonopolyPersonalBuff(charm["BuffId"]);
    return {.icon = Icon::picture("mark_charm"),
        .title = cfg["Name"].text(cellName(CROSS_MONOPOLY_ACTIVITY::GRID_TYPE::BUFF)),
        .detail = cfg["Desc"].text()};
}

Row sharedRow(const Value& buff) {
    const Value cfg = getTcCrossMonopolyAllianceBuff(buff["BuffId"]);
    // The note appears as soon as the goal is reached: 5 of 5 has it, 4 of 5 does not.
    const std::int64_t reached = buff["Progress"].integer(), goal = cfg["NeedNum"].integer();
    return {.icon = Icon::picture("mark_scroll"),
        .title = cfg["Name"].text(text("ALLIANCE_CHARM")),
        .progress = {reached, goal},
        .detail = cfg["Desc"].text(),
        .note = reached >= goal ? text("HELPS_NOW") : ""};
}

// Each heading depends on its own list, so a player with one sort of charm does not see an empty
// section.
void showCharms(Sheet& sheet) {
    const Value charms = ownCharms(), shared = own()["AllianceBuff"];
    if (charms.size() > 0) sheet.heading(text("OWN_CHARMS"));
    sheet.rows(charms, charmRow);
    if (shared.size() > 0) sheet.heading(text("ALLIANCE_CHARMS"));
    sheet.rows(shared, sharedRow);
}
}

bool hasCharms() { return ownCharms().size() > 0 || own()["AllianceBuff"].size() > 0; }

// The box closes together with the event's others and holds back the visit's popups while it is
// open.
void openCharms() {
    openBox({.title = text("CHARMS"),
        .tabs = {{.show = showCharms, .fetch = [](Done done) { monopolyAllianceMod().updateAlllianceBuff(done); }}},
        .closeOn = {look().closeEvent},
        .holds = monopolyVisitMod().holdPopups()});
}
}
