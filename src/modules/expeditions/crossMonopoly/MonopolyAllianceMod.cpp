/*
 * Sends the alliance's requests on the board and keeps building levels and material counts in the
 * event's activity record, where the getters read them back. Entries found there are shared with
 * the record, so the update methods change them in place and add one only where none is known.
 * Calls for help are not kept: the reply becomes one list of like entries, which
 * `getBattleAndTrapReport` can then filter and sort.
 */
#include "modules/expeditions/crossMonopoly/MonopolyAllianceMod.h"

#include "configs/CfgManager.h"
#include "modules/expeditions/crossMonopoly/tables.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/lateReplies.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"

// The board asks for it again and again, so a refusal ends that without a word.
void MonopolyAllianceMod::getMemberPosCfgList(Reply done) {
    // `done` runs for `Stat` 0 alone; of the other replies, just those with `Exit` 1 dispatch the
    // event.
    const auto answered = [done](const Value& reply) {
        if (reply["Stat"] == 0) done(reply);
        else if (reply["Exit"] == 1) eventManager().dispatchEvent("cancel_update_monopoly_time");
    };
    netProtocol().action(20039, {{"notLoading", true}, {"ActivityId", eventId()}},
        life.whileAlive(answersOfSameEvent(*this, answered, {})));
}

void MonopolyAllianceMod::getAllianceHelpPort(Reply done) {
    send(20024, {}, [this, done](const Value& reply) { done(callsIn(reply)); });
}

// The entry's own fields are merged last, so an ally's `HeadId` and `NickName` replace the common
// 1 and `ALLY`.
Value MonopolyAllianceMod::callsIn(const Value& reply) const {
    const Value calls = Value::table();
    const auto add = [&](const char* list, const Value& common, const auto& fields) {
        for (const Value& entry : reply[list].items()) {
            if (!isSameId(entry["ActivityId"], eventId())) continue;
            // Each call starts from a copy, since merging into `common` itself would make all
            // calls of a list the same table.
            const Value call = common.copy();
            call.merge(picked(entry, {"MarkTime", "AffairContent", "AffairId"}));
            call.merge(picked(entry, fields));
            calls.push(call);
        }
    };
    static constexpr const char* ofOwnMark[] = {"AssistInfo", "RoleGuid"};
    static constexpr const char* ofMark[] = {"HeadId", "ClothesColor", "NickName", "AssistInfo", "RoleGuid"};
    static constexpr const char* ofTrap[] = {"HeadId", "ClothesColor", "NickName", "AppealTime"};
    const Value ally = cfgManager().contents("CROSS_MONOPOLY")["ALLY"];
    add("MyMarkList", {{"Type", foe}, {"HeadId", roleMod().getHeadId()}, {"NickName", roleMod().getNickName()}},
        ofOwnMark);
    add("AllianceMarkList", {{"Type", foe}, {"HeadId", 1}, {"NickName", ally}}, ofMark);
    add("AllianceTrapList", {{"Type", trap}, {"HeadId", 1}, {"NickName", ally}}, ofTrap);
    return calls;
}

Value MonopolyAllianceMod::getBattleAndTrapReport(int report, const Value& calls) {
    if (report < allCalls || report > trapsOnly) return {};
    const Value chosen =
        report == allCalls ? joined({calls}) : filtered(calls, {{"Type", report == foesOnly ? foe : trap}});
    // The negated moment puts the newest first: moments 100 and 250 sort as -100 and -250, so 250
    // leads. `TrapTime` goes before `MarkTime`, except in the report of foes, which skips it.
    sortBy(chosen, [report](const Value& call) {
        const Value trapped = report == foesOnly ? Value() : call["AffairContent"]["TrapTime"];
        return -momentOf(firstOf({trapped, call["MarkTime"]}));
    });
    return chosen;
}

Value MonopolyAllianceMod::getAllianceBuildLvData(const Value& buildingId) const {
    const Value buildings = event.activity()["AllianceBuildings"];
    return buildingId ? findById(buildings, "BuildingId", buildingId) : tableOr(buildings);
}

void MonopolyAllianceMod::updateAllianceBuildLvData(const Value& buildingId, const Value& level) {
    // The list is made in the record if it is missing, so that the entry pushed below is kept
    // there.
    const Value buildings = event.activity().make("AllianceBuildings");
    if (const Value known = findById(buildings, "BuildingId", buildingId)) known.set("BuildingLv", level);
    else buildings.push({{"ActivityId", eventId()}, {"BuildingId", buildingId}, {"BuildingLv", level}});
}

void MonopolyAllianceMod::getBuildDetails(const Value& buildingId, Reply done) {
    send(20028, {{"BuildingId", buildingId}}, [this, done](const Value& reply) {
        saveAwards(reply);
        done(reply);
    });
}

Value MonopolyAllianceMod::getCurrentMaterialTypeProgress(const Value& materialType) const {
    return findById(event.activity()["MaterialProduct"], "MaterialType", materialType);
}

// From a `Progress` of 30 and a `TotalCount` of 130, an amount of 20 leads to 50 and 150, while 0
// sets `Progress` to 0 and leaves the 130. A material not yet known starts with the amount in
// both.
void MonopolyAllianceMod::updateMaterialTypeProgress(const Value& materialType, const Value& amount) {
    // This catches a missing amount only; a 0 counts as given and goes on to the reset.
    if (!amount) return;
    const Value known = getCurrentMaterialTypeProgress(materialType);
    if (!known) return updateMaterialTypeData(materialType, amount, amount, 0);
    if (amount.number() == 0) return known.set("Progress", 0);
    for (const char* counter : {"Progress", "TotalCount"})
        known.set(counter, known[counter].integer() + amount.integer());
}

// A missing value leaves its field as it was, while a 0 is written.
void MonopolyAllianceMod::updateMaterialTypeData(
    const Value& materialType, const Value& progress, const Value& total, const Value& finishTimes) {
    Value entry = getCurrentMaterialTypeProgress(materialType);
    if (!entry) {
        entry = {{"MaterialType", materialType}};
        event.activity().make("MaterialProduct").push(entry);
    }
    if (progress) entry.set("Progress", progress);
    if (total) entry.set("TotalCount", total);
    if (finishTimes) entry.set("FinishTimes", finishTimes);
}

void MonopolyAllianceMod::getProgressForMaterialProduct(Reply done) {
    send(20040, {}, [this, done](const Value& reply) {
        event.activity().merge(picked(reply, {"MaterialProduct"}));
        done(reply);
    });
}

void MonopolyAllianceMod::getMaterialProductAward(const Value& materialType, Reply done) {
    send(20029, {{"MaterialType", materialType}}, savingAwards(done));
}
