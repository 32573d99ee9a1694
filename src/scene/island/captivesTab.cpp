/*
 * Builds the tab on which the player ransoms his own captured ministers and pleads for those of
 * his allies, with two boxes behind it for the defence log and for the ministers he holds himself.
 * The allied entries live in one list that all callbacks of the tab share: a fetch replaces it
 * with the first page, and MORE appends to it. The player's own captives and the paging marks are
 * read from his record instead. A fetch therefore loads the own captives first and the allied list
 * after them.
 */
#include "modules/expeditions/island/IslandCaptiveMod.h"
#include "modules/expeditions/island/assistEntries.h"
#include "modules/expeditions/island/tables.h"
#include "scene/island/islandTabs.h"
#include "scene/page/boxButton.h"
#include "scene/page/hours.h"
#include "tools/lists.h"

using namespace page;

namespace islandPage {
namespace {
using Ransom = IslandCaptiveMod::Ransom;

// Once enough allies have pleaded for him, silver does what otherwise takes gold.
Action redeemButton(const Value& captive) {
    constexpr int silver = 200, gold = 203;
    // The status alone picks the currency. A redeemable captive with "NeedSilverNum" 5000 gives
    // the cost {200, 0, 5000}; any other status takes "NeedGoldNum" and 203.
    const bool isPleaded = captive["CaptureStatus"] == island::redeemable;
    const Value price = island::getIsLandRedempCfg(captive["FightPower"])[isPleaded ? "NeedSilverNum" : "NeedGoldNum"];
    const Value cost = Value::list({isPleaded ? silver : gold, 0, price});
    const auto redeem = [captive, isPleaded](Done done) {
        // Both listeners fetch again, so the list is renewed whichever of them is called.
        islandCaptiveMod().getIslandRedemptionWelcomeBack({captive["CaptureGuid"], captive["MinisterId"]},
            isPleaded ? Ransom::silver : Ransom::gold, done.thenFetch(), done.thenFetch());
    };
    // The question names the item from cost, which is built even when there is no price; only the
    // shown cost and the name for silencing depend on the price.
    return {.label = text("REDEEM"),
        .run = redeem,
        .refusal = whyTooLate(islandMod().playTimes()),
        .question = text("REDEEM_WITH", {{"{name}", itemName(cost)}}),
        .silencedAs = price ? "ransom" : "",
        .cost = price ? cost : Value()};
}

// The redeem button is put on the row whatever the status; for a redeemed captive isDone is what
// sets the row apart.
Row ownRow(const Value& captive) {
    const Value status = captive["CaptureStatus"];
    Row row{.icon = Icon::minister(captive["MinisterId"]),
        .title = ministerName(captive["MinisterId"]),
        .detail = text("POWER_OF", {{"{num}", amount(captive["FightPower"])}}),
        .note = status == island::helpAsked ? text("WAITING") : "",
        .actions = {redeemButton(captive)},
        .isDone = status == island::redeemed};
    // Only a captive in the captured state can still be pleaded for. Once help was asked, the row
    // keeps the redeem button alone.
    if (status != island::captured) return row;
    // With a limit of 3, the third plea is still allowed at a count of 2, and a count of 3 refuses
    // the button.
    const bool mayAsk = own()["askHelpNum"].integer() < island::getIslandRedemptionHelpNum();
    const Value id = captive["CaptureGuid"];
    const Action askHelp{.label = text("ASK_HELP"),
        .run = [id](Done done) { islandCaptiveMod().getIslandAskHelp(id, done.thenFetch()); },
        .style = Action::plain,
        .refusal = mayAsk ? whyTooLate(islandMod().playTimes()) : text("TOO_MANY_PLEAS")};
    // Put in front, so that asking for help stands before paying.
    row.actions.insert(row.actions.begin(), askHelp);
    return row;
}

Row pleaRow(const Value& entry) {
    // The second listener adds the NO_NEED toast to the fetch, with the same words that refuse the
    // button when the entry is no longer open.
    const auto plead = [id = entry["CaptureGuid"]](Done done) {
        islandCaptiveMod().getIslandHelpAssit(
            id, done.thenFetch(), done.thenFetch().after([] { Module::toast(text("NO_NEED")); }));
    };
    const island::RedemptionStatus status = island::judgeRedempAssistStatus(entry);
    return {.icon = Icon::minister(entry["MinisterId"]),
        .title = ministerName(entry["MinisterId"]),
        .progress = {entry["AssistInfoList"].size(), island::getIslandAssistRedemptionCount()},
        .detail = entry["NickName"].text(),
        .actions = {{.label = text("PLEAD"),
            .run = plead,
            .refusal =
                status == island::RedemptionStatus::open ? whyTooLate(islandMod().playTimes()) : text("NO_NEED")}},
        .isDone = status == island::RedemptionStatus::helped};
}

Row defenceRow(const Value& line) {
    return {
        .title = filled(textsOf("ISLAND")["DEFENCE_LOG"][IslandCaptiveMod::getIslandDefenRoleData(line)],
            {{"{name}", line["NickName"].text(common("NAMELESS"))}, {"{minister}", ministerName(line["MinisterId"])}})};
}

// The newest attacks first; each page begins behind the last line of the one before.
Tab defenceBox() {
    // Shared, because show, fetch and turnPage each hold a copy of the pointer and must see the
    // same lines. It starts as a table, so it can be indexed before the first answer.
    const auto lines = std::make_shared<Value>(Value::table());
    const auto turnPage = [lines](const Done& done) {
        // Lists count from 1: the last of 20 lines is at 20. An empty list looks at 0, finds no
        // line and leaves last empty, which also turns the final argument of the request true.
        const Value last = (*lines)[lines->length()]["LogId"];
        islandCaptiveMod().getIsLandDefensiveData(last, done.after([lines](const Value& page) {
            *lines = joined({*lines, page});
        }),
            !last);
    };
    const auto show = [=](Sheet& sheet) {
        sheet.rows(*lines, defenceRow);
        // Without a last "LogId" there is no place to go on from, so the button is left out then
        // as well as at the end.
        if (own()["defensive"] != "end" && (*lines)[lines->length()]["LogId"])
            sheet.button({text("MORE"), turnPage, Action::plain});
    };
    // The list must be emptied before turnPage, which would otherwise go on behind the old last
    // line and append to it. The defeat flag is cleared only when the answer is in.
    const auto fetch = [=](const Done& done) {
        *lines = Value::table();
        turnPage(done.after([] { own().set("HasRedDefeat", 0); }));
    };
    return {.show = show, .fetch = fetch, .hasDot = [] { return own()["HasRedDefeat"] == 1; }};
}

Row prisonerRow(const Value& prisoner) {
    return {.icon = Icon::minister(prisoner["MinisterId"]),
        .title = ministerName(prisoner["MinisterId"]),
        .detail = text("TAKEN_FROM", {{"{name}", prisoner["NickName"].text(common("NAMELESS"))}}),
        .note = text("POWER_OF", {{"{num}", amount(prisoner["FightPower"])}})};
}

// The ministers of others whom the player has captured.
Tab prisonersBox() {
    const auto show = [](Sheet& sheet) {
        sheet.rows(own()["captureList"], prisonerRow);
        sheet.whenEmpty(text("NO_PRISONERS"));
        if (own()["capturePage"] != "end")
            sheet.button({text("MORE"), [](const Done& done) { islandCaptiveMod().getIsLanCaptiveData({}, done); },
                Action::plain});
    };
    // Opening asks for page 1 by number, while MORE passes an empty value and leaves the choice of
    // page to the module.
    return {.show = show, .fetch = [](const Done& done) { islandCaptiveMod().getIsLanCaptiveData(1, done); }};
}

// Those of the allies, as far as the pages of their list were turned.
using Pleas = std::shared_ptr<Value>;

// The player's own captives are already drawn from "RedeemList" and would otherwise stand on the
// tab twice.
Value ofAllies(const Value& page) {
    return filter(page, [](const Value& entry) { return !entry["isSelf"]; });
}

void showCaptives(Sheet& sheet, const Pleas& pleas) {
    // The mark for the next page is read at drawing and copied into the button, so the sheet has
    // to be drawn again before MORE can reach the page after that.
    const Value captives = own()["RedeemList"], next = own()["LastTs"];
    sheet.whenEmpty(text("NO_CAPTIVES"));
    if (captives.size() > 0) sheet.heading(text("OWN"));
    sheet.rows(captives, ownRow);
    if (pleas->size() > 0) sheet.heading(text("ALLIED"));
    sheet.rows(*pleas, pleaRow);
    sheet.button(boxButton(text("DEFENCE"), defenceBox()));
    sheet.button(boxButton(text("PRISONERS"), prisonersBox()));
    const auto turnPage = [=](Done done) {
        islandCaptiveMod().getIsLandRedempListData(next, done.after([pleas](const Value& page) {
            *pleas = joined({*pleas, ofAllies(page)});
        }));
    };
    if (next && next != "end") sheet.button({text("MORE"), turnPage, Action::plain});
}

void fetchCaptives(const Pleas& pleas, const Done& done) {
    // The second request starts only in the answer to the first, and done goes to the second
    // alone, so the fetch ends with both lists loaded. The red flags go out in between, once the
    // own captives have come.
    islandCaptiveMod().getIsLanRedemData([=](const Value&) {
        IslandCaptiveMod::setIslandReportRedemptionRed();
        islandMod().setIslandRed("RedeemRed", false);
        islandCaptiveMod().getIsLandRedempListData(
            {}, done.after([pleas](const Value& page) { *pleas = ofAllies(page); }));
    });
}
}

Tab captivesTab() {
    const auto pleas = std::make_shared<Value>();
    return {text("CAPTIVES"), [pleas](Sheet& sheet) { showCaptives(sheet, pleas); },
        [pleas](Done done) { fetchCaptives(pleas, done); },
        [] { return isRed("report_btn_red") || own()["RedDict"]["RedeemRed"]; }};
}
}
