/*
 * Works out which merge and pass awards can be claimed, sends the claims and books what they
 * bring. Merge awards are judged by the counts in the local game record, which runs ahead of the
 * server; pass claims come from the role record, while the activity value is again the local one.
 * The reply to a claim first updates these records, then gives intimacy to the consort and items
 * to the item module, and reaches the caller last.
 */
#include "modules/games/queenJewelry/JewelleryAwards.h"

#include "modules/activities/common/CommonMod.h"
#include "modules/games/queenJewelry/intimacy.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/passCard.h"
#include "modules/timed/tableRows.h"

using namespace jewellery;

Value JewelleryAwards::mergeAwards() const { return configTable(event.edition.tables.mergeAwards); }

Value JewelleryAwards::getMergeRecordAwardStaus(int mergeId) const {
    // A prop's record is {highest, count}, and the highest is what Num is compared with. Merge ids
    // from topAwardProp - 1 upward share the top prop: with a highest of 3, a row that needs 3 can
    // be claimed, while an id of topAwardProp or more that needs 5 gives an empty table.
    const Value local = event.getLocalData(), counts = local["mergeRecord"][propOf(mergeId)];
    const bool isMet = counts && counts[1].integer() >= mergeAwards()[mergeId]["Num"].integer();
    if (isMet) return {{"unlock", true}, {"award", int(containsId(local["mergeAwardStat"], mergeId))}};
    return counts && mergeId < topAwardProp ? Value{{"unlock", true}} : Value::table();
}

bool JewelleryAwards::getIsRepeatMergeFlag(int mergeId) const { return mergeAwards()[mergeId]["Num"].integer() <= 1; }

bool JewelleryAwards::getMegerAwardRed() const {
    for (int id = 1; id <= mergeAwards().length(); id++)
        if (getMergeRecordAwardStaus(id)["award"] == 0) return true;
    return false;
}

void JewelleryAwards::getQueenJewelryUnlockData(int mergeId, Reply done) {
    event.request(event.edition.action(Action::mergeAward), {{"MergeId", mergeId}}, [=, this](const Value& reply) {
        const Value local = event.getLocalData();
        // Also into the role record, from which a reply that does not tell them refills the local one.
        takePresent(event.changeRoleRecord(), reply, {event.edition.mergeRecords, "MergeAwardStat"});
        // The former claims must be put aside before the new ones overwrite them, or the two could
        // no longer be compared.
        local.set("oldmergeAwardStat", local["mergeAwardStat"]);
        if (const Value records = reply[event.edition.mergeRecords]) local.set("mergeRecord", tableOr(records));
        if (const Value claimed = reply["MergeAwardStat"]) local.set("mergeAwardStat", claimed);

        const SplitAwards awards = splitAwards(reply["AwardList"], reply);
        reply.merge({{"propId", mergeId + 1}, {"Name", event.getQueenJewelryPropCfg(propOf(mergeId))["Name"]},
            {"ItemAwardList", awards.items}, {"tIntimate", awards.intimacy}});
        event.takeIntimacy(awards.intimacy);
        itemMod().saveAwardList(reply["AwardList"]);
        done(reply);
    });
}

Value JewelleryAwards::card() const {
    // The lock is filed under a field name that the edition supplies, so it is renamed here to the
    // one that getActiveRed reads.
    const Value role = event.getRoleRecord(), state = picked(role, {"ActiveFreeAwardStat", "ActiveSpecialAwardStat"});
    state.merge(
        {{"ActiveValue", event.getLocalData()["activeValue"]}, {"SpecialAwardLock", role[event.edition.specialLock]}});
    return passCard(event.getQueenJewelryActiveCfg(), state);
}

Value JewelleryAwards::getQueenJewelryActiveValueCfg(const Value& stageId) const {
    const Value stages = event.getQueenJewelryActiveCfg();
    return stageId ? findRecord(stages, {{"StageId", stageId}}) : stages;
}

std::int64_t JewelleryAwards::getQueenJewelryActiveValueLevel(const Value& activeValue) const {
    return passLevel(event.getQueenJewelryActiveCfg(), activeValue);
}

Value JewelleryAwards::getQueenJewelrySpecialAwardlist() const {
    return specialAwardsByPriority(event.getQueenJewelryActiveCfg(),
        {3010, 42, 44, 43, 32, 23, 65, 66, 67, 68, 529, 521, 522, 523, 524, 61, 62, 63, 64, 104, 103, 102});
}

bool JewelleryAwards::getActiveRed() const {
    const Value pass = card();
    // A track has something to claim while it has fewer claims than levels reached: 4 claims at
    // level 5 light the dot, 5 do not. The special track counts once its lock field is 1, which
    // means opened.
    const auto waits = [&](const char* claims) { return pass[claims].size() < pass["ActiveLevel"].integer(); };
    return waits("ActiveFreeAwardStat") || (pass["SpecialAwardLock"] == 1 && waits("ActiveSpecialAwardStat"));
}

void JewelleryAwards::getQueenActiveAwardStatus(const Value& stageId, Reply done) {
    event.request(event.edition.action(Action::stageAward), {{"StageId", stageId}}, [this, done](const Value& reply) {
        takePresent(event.changeRoleRecord(), reply, {"ActiveFreeAwardStat", "ActiveSpecialAwardStat"});
        for (const Value& award : reply["SpecialAwardList"].items()) takeStageIntimacy(award, reply);
        // The free award comes after the special ones, so where both bring intimacy, its tIntimate
        // is the one that stays in the reply.
        takeStageIntimacy(reply["FreeAwardList"][1], reply);
        for (const char* track : {"FreeAwardList", "SpecialAwardList"}) itemMod().saveAwardList(reply[track]);
        done(reply);
    });
}

void JewelleryAwards::takeStageIntimacy(const Value& award, const Value& reply) const {
    const Value intimacy = splitAwards(Value::list({award}), reply).intimacy;
    if (!applyIntimacy(intimacy, event.getConcubineId())) return;
    reply.set("tIntimate", intimacy);
    for (const char* suffix : {"intimate_View", "intimate_View2"}) event.tell(suffix, intimacy);
}

Value JewelleryAwards::getQueenRechargeInfo(const Value& amount) { return commonMod().getRechargeInfo("5", amount); }

void JewelleryAwards::setUnlockQJSpecialAward() {
    const Value role = event.getRoleRecord();
    // No record is created here: without one the unlock is not noted and no event goes out.
    if (!role) return;
    role.set(event.edition.specialLock, 1);
    event.tell("update_active_Btn_Img");
}
