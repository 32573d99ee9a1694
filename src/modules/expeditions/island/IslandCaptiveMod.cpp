/*
 * Keeps account of captured ministers, from capture through a call for help to ransom.
 * `CaptureList` on the role says which ministers are away, `RedeemList` holds the captives to be
 * bought back, and `selfRedempAssistList` those among the calls for help that are the player's
 * own. A ransom has to bring all three into line. The paged lists mark their end with the text
 * "end" in place of a cursor.
 */
#include "modules/expeditions/island/IslandCaptiveMod.h"

#include "modules/expeditions/island/assistEntries.h"
#include "modules/player/role/RoleMod.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"

#include <tuple>

using namespace island;

Value IslandCaptiveMod::getFreeMinisterList() {
    // `MinisterList` holds bare ids and `CaptureList` whole records, so each id is looked up among
    // the records; the ones not found there are free.
    return filter(
        role()["MinisterList"], [](const Value& id) { return !findById(role()["CaptureList"], "MinisterId", id); });
}

void IslandCaptiveMod::addRoleCaptureMinister(const Value& ministerId, const Value& captureGuid) {
    // A second report of the same minister adds no second entry, but the red mark is raised and
    // announced all the same.
    if (!findById(role()["CaptureList"], "MinisterId", ministerId))
        role()
            .make("CaptureList")
            .push({{"MinisterId", ministerId}, {"CaptureStatus", captured}, {"CaptureGuid", captureGuid}});
    role().set("HasRedReport", 1);
    tell("update_island_second_red_point", Value::list({1}));
}

void IslandCaptiveMod::deleteRoleCaptureMinister(const Value& ministerId) {
    role().make("CaptureList").removeIf([&](const Value& entry) { return isSameId(entry["MinisterId"], ministerId); });
}

void IslandCaptiveMod::setRoleDataRedeemListCaptureStatus(const Value& ministerId) {
    // The entry stays in its list with a new status, so that an open screen can show it as
    // redeemed. A list without this minister is passed over.
    for (const char* list : {"RedeemList", "selfRedempAssistList"})
        if (const Value entry = findById(role()[list], "MinisterId", ministerId)) entry.set("CaptureStatus", redeemed);
}

void IslandCaptiveMod::getIsLanRedemData(Reply done) {
    send(19340, {}, [done](const Value& reply) {
        // Without a listener the reply is dropped whole, so the report also keeps its red mark.
        if (!done) return;
        const Value captives = joined({reply["RedeemList"]});
        // Redeemable captives come first, then the stronger, then those taken earlier. The power
        // is negated to turn the order: 900 becomes -900 and sorts before -500.
        sortBy(captives, [](const Value& entry) {
            return std::tuple(
                entry["CaptureStatus"] != redeemable, -entry["FightPower"].integer(), dateToSec(entry["CaptureTime"]));
        });
        // Loading the list counts as having seen the report. `askHelpNum` is counted anew here,
        // which corrects the steps by one that asking for help and ransoming make in between.
        role().merge({{"HasRedReport", 0}, {"RedeemList", captives},
            {"askHelpNum", filtered(captives, {{"CaptureStatus", helpAsked}}).size()}});
        done(captives);
        tell("btn_tap_red_event");
    });
}

void IslandCaptiveMod::getIslandRedemptionWelcomeBack(
    const Captive& captive, Ransom ransom, Callback<> done, Callback<> declined) {
    send(19316, {{"CaptureGuid", captive.captureGuid}, {"RedemptionType", ransom}}, [=](const Value& reply) {
        // A refusal leaves the lists and resources unchanged.
        if (reply["RedemptionResStatus"] != 0) {
            constexpr int declinedTip = 16;
            declined();
            return toastTip(declinedTip);
        }
        islandMod().takeIslandReply(reply);    // with the gold that is left
        if (const Value left = reply["RemainItemList"]) {
            if (const Value asked = role()["askHelpNum"]) role().set("askHelpNum", asked.integer() - 1);
            // The first remaining item carries the new total of silver, not the amount spent.
            if (ransom == Ransom::silver && left[1]["Count"]) roleMod().updateResource("Silvers", left[1]["Count"]);
        }
        // `done` runs while the minister is still in `CaptureList`. The notices wait until he is
        // out of it, so that listeners reckon with him as free.
        done();
        deleteRoleCaptureMinister(captive.ministerId);
        tell("island_second_dialog_update_role_buff");
        tell("island_second_flash_fight_power");
        setRoleDataRedeemListCaptureStatus(captive.ministerId);
    });
}

void IslandCaptiveMod::getIslandAskHelp(const Value& captureGuid, Reply done) {
    ask(19317, {{"CaptureGuid", captureGuid}}, [done](const Value& reply) {
        // Only the count changes here; the new status is handed to `done`, and the entry in the
        // list keeps its old one.
        role().set("askHelpNum", role()["askHelpNum"].integer() + 1);
        done(reply["CaptureStatus"]);
    });
}

void IslandCaptiveMod::getIsLandRedempListData(const Value& cursor, Reply done) {
    // The end mark that an earlier reply left in `LastTs` comes back as the cursor and stops
    // further requests. An absent cursor begins at 0.
    if (cursor == "end") return;
    ask(19319, {{"PageSize", 15}, {"LastTs", firstOf({cursor, 0})}}, [done](const Value& reply) {
        const Value own = markedOwn(reply["SelfAssistList"]), others = reply["OtherAssistList"];
        sortBy(own, [](const Value& entry) {
            const bool isReady =
                entry["CaptureStatus"] == redeemable && judgeRedempAssistStatus(entry) == RedemptionStatus::own;
            // The entries that can be redeemed now come first, and in both groups the earliest
            // call leads.
            return std::pair(!isReady, dateToSec(entry["MarkSeekTime"]));
        });
        // The end is judged by the entries of others alone: a page with only the player's own
        // closes the list.
        role().merge({{"selfRedempAssistList", own}, {"LastTs", others.size() > 0 ? reply["LastTs"] : Value("end")}});
        done(joined({own, others}));
    });
}

void IslandCaptiveMod::setIslandRedempAssistList(int index, int captureStatus) {
    // The player's own entries lead the joined list, so a position in that page fits here too. One
    // beyond them finds no entry and changes nothing.
    if (const Value entry = role()["selfRedempAssistList"][index]) entry.set("CaptureStatus", captureStatus);
}

void IslandCaptiveMod::getIslandHelpAssit(const Value& captureGuid, Reply done, Callback<TooLate> tooLate) {
    ask(19318, {{"CaptureGuid", captureGuid}}, [done, tooLate](const Value& reply) {
        const Value status = reply["CaptureStatus"];
        // An `AssistStatus` of 1 means that the help was not taken. The captive's status tells
        // why: redeemable or redeemed, he needs no more help; otherwise the places were filled.
        if (reply["AssistStatus"] == 1)
            return tooLate(status == redeemable || status == redeemed ? TooLate::alreadyFree : TooLate::enoughHelpers);
        done(reply["CaptureRecord"]);
        // Taken over after `done`, which therefore still sees the old `RedemptionVitData`.
        role().merge(picked(reply, {"RedemptionVitData"}));
    });
}

void IslandCaptiveMod::getIsLanCaptiveData(const Value& page, Reply done) {
    // No page to ask for means that the list is at its end, and `done` does not run.
    const Value asked = nextPage(page, role()["capturePage"]);
    if (!asked) return;
    send(19342, {{"Size", 10}, {"Page", asked}}, [asked, done](const Value& reply) {
        const Value entries = tableOr(reply["CaptureList"]);
        // `captureList` with a small letter is this paged list, not the `CaptureList` of ministers
        // who are away. Page 1 replaces it and later pages are appended. If page 3 comes back
        // empty, the list stays and `capturePage` becomes "end".
        role().merge({{"captureList", joined({asked == 1 ? Value() : role()["captureList"], entries})},
            {"capturePage", entries.size() > 0 ? asked : Value("end")}});
        done(entries);
    });
}

void IslandCaptiveMod::getIsLandDefensiveData(const Value& fromLogId, Reply done, bool reset) {
    // Lifts the end mark that an empty page leaves below. The request is sent whether or not the
    // mark is set.
    if (reset) role().set("defensive", {});
    send(19341, {{"Limit", 10}, {"LogId", firstOf({fromLogId, ""})}}, [done](const Value& reply) {
        if (reply["DefendList"].size() == 0) role().set("defensive", "end");
        done(reply["DefendList"]);
    });
}

int IslandCaptiveMod::getIslandDefenRoleData(const Value& line) {
    // Gives 1 for a defeat with a minister lost, 2 for one without and 3 for an attack held off;
    // attack types other than 1 add 3. A line with `AtkType` 2, `IsKill` 1 and no minister gives 2
    // + 3 = 5.
    const int outcome = line["IsKill"] != 1 ? 3 : line["MinisterId"].integer() != 0 ? 1 : 2;
    return line["AtkType"] == 1 ? outcome : outcome + 3;
}

void IslandCaptiveMod::setIslandReportRedemptionRed() {
    // Unlike `setIslandAssistRed`, this also puts the mark out when the list is empty.
    islandMod().setIslandRed("RedemptionRed", bool(findRecord(role()["RedeemList"], {{"CaptureStatus", redeemable}})));
}

bool IslandCaptiveMod::getIslandReportRedemptionRedPint() {
    return role()["HasRedReport"] == 1 || role()["RedDict"]["RedemptionRed"];
}

void IslandCaptiveMod::cleanDataWhenCloseDialog() {
    // `CaptureList` and `askHelpNum` are not touched, as they are needed beyond the dialog.
    role().merge({{"RedeemList", Value::table()}, {"selfRedempAssistList", Value::table()}});
}
