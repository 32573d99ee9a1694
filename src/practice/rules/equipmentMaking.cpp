// Pieces of equipment are made, and the handbook notes what the player has owned.
#include "enum/ITEMTYPE.h"
#include "modules/ministers/equip/EquipMod.h"
#include "practice/PracticeRule.h"
#include "practice/ministers.h"
#include "value/lists.h"

namespace {
constexpr const char* ownedPieces = "1";    // the task that counts them

Value equipment(const Court& court) { return court.block("Equipment"); }

Value noteOwned(const Court& court) {
    const Value achievement = equipment(court)["AchievementList"][1], counts = achievement.make("TaskData");
    const int owned = equipment(court)["RoleEquipmentList"].size();
    // The count only rises, so pieces that are used up later take nothing back: with 12 noted and
    // 9 left, it stays 12.
    if (owned > counts[ownedPieces].integer()) counts.set(ownedPieces, owned);
    return achievement;
}

const PracticeRule handbook(20406, [](Court& court, const Value&) -> Value {
    // Noted first, so that the list picked below has the new count.
    noteOwned(court);
    return picked(equipment(court), {"EquipmentHistoryList", "AchievementList"});
});

const PracticeRule qualityAward(20407, [](Court& court, const Value& fields) -> Value {
    const Value entry = findRecord(equipment(court)["EquipmentHistoryList"], {{"EquipmentId", fields["EquipmentId"]}});
    const std::string quality = fields["QualityId"].text();
    if (!entry || entry["HasAward"][quality].integer() == 1) return Court::refusal("There is nothing to claim.");
    // The mark is kept by quality, so the award for another quality of the same equipment can
    // still be claimed.
    entry.make("HasAward").set(quality, 1);
    return {{"AwardList",
        court.give(equipMod().getTcEquiToQualityCfg(entry["EquipmentId"], fields["QualityId"])["AwardList"])}};
});

const PracticeRule achievementAward(20408, [](Court& court, const Value& fields) -> Value {
    const Value achievement = noteOwned(court), type = fields["TaskType"].text(), index = fields["Index"];
    const Value row = findRecord(court.tables()["TcEquipmentAchieve"], {{"TaskType", fields["TaskType"]}});
    const Value goal = row["CountData"][index.within(0, 99) + 1];
    // Awards are claimed in order. TaskStatus holds the last index claimed and counts as -1 before
    // the first, so index 0 has to come first, and after 1 only 2 is accepted. The index counts
    // from 0 but the lists from 1, hence the + 1 for goal and award.
    if (!goal || achievement["TaskStatus"][type].integer(-1) + 1 != index.integer() ||
        achievement["TaskData"][type].integer() < goal.integer())
        return Court::refusal("There is nothing to claim.");
    achievement.make("TaskStatus").set(type, index);
    return {{"AchieveData", achievement}, {"AwardList", court.give(row["AwardList"][index.integer() + 1])}};
});
}

Value practiceMinisters::makePieces(const Court& court, const Value& equipmentId, int count) {
    const Value kind = equipMod().getTcEquipCfg(equipmentId), uids = Value::table();
    const Value made = {{"EquipmentId", equipmentId}, {"MinisterId", 0}, {"QualityId", kind["StartQuality"]},
        {"StageId", kind["StartStage"]}, {"EquipmentLv", kind["StartLv"]}};
    for (int piece = 0; piece < count; ++piece) {
        // The counter lives in the court's state, so later calls go on from it: two pieces and
        // then one more become made1, made2 and made3.
        const std::string uid = "made" + court.state("MadeEquipment").add("Count", 1).text();
        uids.push(uid);
        // A copy for each piece, or they would share one record and with it the last uid.
        const Value record = made.copy();
        record.set("EquipmentUid", uid);
        equipment(court).make("RoleEquipmentList").push(record);
    }
    // Equipment that the handbook knows keeps its entry, and with it the quality reached and the
    // awards claimed.
    if (const Value history = equipment(court).make("EquipmentHistoryList");
        !findRecord(history, {{"EquipmentId", equipmentId}}))
        history.push(
            {{"EquipmentId", equipmentId}, {"MaxQualityId", kind["StartQuality"]}, {"HasAward", Value::table()}});
    return {{"ItemType", ITEMTYPE::EQUIP}, {"ItemId", equipmentId}, {"Count", count},
        {"Extra", {{"EquipmentId", equipmentId}, {"EquipmentUidList", uids}}}};
}
