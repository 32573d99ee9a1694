/*
 * Builds the main page of the cross siege, ties it to its scene name, adds the hub's invitation to
 * it, and supplies text, city names and period countdowns to the sibling tabs. The page keeps no
 * copy of the siege's state: tabs and refusals are worked out from the modules on each call. New
 * scene data is requested when the period-change event is heard, or when the known end time has
 * passed. On closing, the entry module is cleaned and the player goes back to the hub.
 */
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeBuildMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeDeployMod.h"
#include "modules/expeditions/crossSiege/CrossSiegeEntryMod.h"
#include "modules/player/item/ItemMod.h"
#include "scene/crossSiege/siegeTabs.h"
#include "scene/mainUi/CrossSetDialog.h"
#include "scene/page/boxes.h"
#include "scene/season/seasonAwards.h"
#include "tools/displayNames.h"

using namespace page;

namespace siegePage {
std::string text(Key key, const Value& values) { return filled(textsOf("CROSS_SIEGE")["PAGE"][key], values); }

std::string cityName(const Value& serverId) {
    const std::string known = getServerName(serverId);
    return known.empty() ? text("SERVER", {{"{num}", serverId}}) : known;
}

void showPeriod(Sheet& sheet) {
    const crossSiege::Period& period = crossSiege::periodOf(crossSiegeMod().getCrossSiegeStatus());
    // The label list is read one place past the kind: kind 0 takes entry 1, kind 2 takes entry 3.
    // A new kind needs its label at the matching place.
    const Value label = textsOf("CROSS_SIEGE")["PAGE"]["PERIODS"][period.kind + 1];
    sheet.countdown(filled(label, {{"{num}", period.stage}}), crossSiegeMod().getCurStatusEndTime());
}

// Only the server knows what comes next, and its next sync may be more than a minute away.
Callback<> followPeriods() {
    // The last end time asked about lives behind a shared pointer, so copies of this callback
    // share it and do not repeat each other's request.
    return [asked = std::make_shared<Value>()] {
        const Value end = crossSiegeMod().getCurStatusEndTime();
        // One request per end time: with an end of 1000, the first tick after it stores 1000 and
        // asks, and later ticks find 1000 already stored. A new end from the server arms it again.
        // The exchange comes second so that an end still ahead is not marked as asked.
        if (hasPassed(end) && std::exchange(*asked, end) != end) crossSiegeEntryMod().getCrossSiegeSceneData({});
    };
}

namespace {
void build(const Value& row, const Done& done) {
    crossSiegeBuildMod().buildCrossSiegeCity(row["Id"], [row, done](const Value& reply) {
        if (!reply["BuildData"]) crossSiegeBuildMod().updateLimitNum(row["Id"]);
        withAwardBox(done, "Award")(reply);
    });
}

Row buildRow(const Value& row) {
    // There may be no phase for the current status; that counts as closed, so test the pointer
    // before reading it.
    const auto phase = crossSiegeBuildMod().getBuildCityStatusEndTime(crossSiegeMod().getCrossSiegeStatus());
    const Value cost = row["CostItem"][1];
    const std::int64_t left = std::max<std::int64_t>(crossSiegeBuildMod().buildsLeft(row), 0);
    const bool canPay = itemMod().holds(cost, crossSiegeMod().itemsId());
    // The first reason that applies wins: with 0 builds left and too few items, the player reads
    // that no builds are left, not that items are lacking.
    const std::string refusal = !phase || phase->isClosed ? text("BUILDING_CLOSED")
                                : left == 0               ? text("NO_BUILDS")
                                : !canPay                 ? common("LACK", {{"{name}", itemName(cost)}})
                                                          : "";
    return {.icon = Icon::item(cost[1], cost[2]),
        .title = text("BUILD_WITH", {{"{name}", itemName(cost)}}),
        .detail = common("LEFT", {{"{num}", amount(left)}}),
        .actions = {
            {.label = text("BUILD"), .run = [row](Done done) { build(row, done); }, .refusal = refusal, .cost = cost}}};
}

void showCity(Sheet& sheet) {
    const Value city = crossSiegeBuildMod().getCrossSiegeCityInfo();
    showPeriod(sheet);
    sheet.status(common("LEVEL", {{"{num}", amount(city["CityLv"])}}));
    sheet.status(text("EXPERIENCE"), amount(city["Exp"]));
    sheet.status(text("GUARDS"), amount(city["GuardNum"]));
    sheet.paragraph(text("BUILD_HINT"));
    sheet.rows(crossSiegeBuildMod().getCrossSiegeBuild(), buildRow);
}

void showRules() {
    const Value rules = crossSiegeEntryMod().getNewOrOldRulerForCrossSiege(), values = Value::table();
    // Turns each field name into a placeholder, so a field `day` whose value starts with 3
    // replaces `{day}` by 3 in the rules.
    for (const auto& [name, value] : crossSiegeEntryMod().getCrossSiegeActivityTimeData()["replaceTxt"].fields())
        values.set("{" + name.text() + "}", value[1]);
    const auto show = [rules, values](Sheet& sheet) {
        for (const Value& section : rules["RULE_INTRODUCE"].items()) {
            sheet.heading(section["TITLE"].text());
            for (const Value& rule : section["RULES"].items()) sheet.paragraph(filled(rule, values));
        }
    };
    openBox({.title = rules["RULE_INTRODUCE_TITLE"].text(), .tabs = {{.show = show}}});
}

void offerRules() {
    if (!crossSiegeEntryMod().getShowRuleFlag()) return;
    crossSiegeEntryMod().saveShowRuleFlag();
    showRules();
}

Page wholePage() {
    const auto closed = [] {
        crossSiegeMod().setSeasonSecondRedStatus(hasSeasonAward(crossSiege::activityType));
        crossSiegeEntryMod().clean();
        crossSetMod().returnToHub();
    };
    return {.title = text("TITLE"),
        .tabs = {squadsTab(), cityTab(), rankingTab()},
        .rules = showRules,
        .hears = {{"cross_siege_period_change", [](const Value&) { crossSiegeEntryMod().getCrossSiegeSceneData({}); }}},
        .isOver = [] { return !crossSiegeMod().checkActivityOpen(); },
        .dependsOn = [] { return crossSiegeMod().getCrossSiegeStatus(); },
        .opened = offerRules,
        .eachSecond = followPeriods(),
        .closed = closed};
}

// Nothing refers to these two constants; their constructors do the work. The page is passed as a
// function, so its texts and modules are first touched when it is opened, not during static
// initialisation.
const PageName name(CrossSiegeEntryMod::mainScene, wholePage);
const InvitationOf invitation(hubInvitation(
    CROSS_ACTIVITY_BTN::CROSS_SIEGE, [] { return crossSiegeDeployMod().checkShowCrossSiegeJoinBox(); },
    [](bool wasShown) { crossSiegeDeployMod().setJointTipsBoxFlag(wasShown); },
    [] { return crossSiegeMod().getCurStatusEndTime(); }));
}

Tab cityTab() {
    return {text("CITY"), showCity, [](Done done) { crossSiegeBuildMod().getCrossSiegeCityDateInfo(done); },
        [] { return crossSiegeMod().checkActivityInProgress() && crossSiegeBuildMod().judgeIfBuildRoseUp(); }};
}
}
