/*
 * Works out the next step of a piece: the table row it leads to, what it costs against what the
 * player owns, and the cap that bars it. `getStrengthenCfgByType` joins these: the row is found,
 * the cost function of the type may lower `CanUp`, and the text from `limitOf` has the last word.
 * The marks for a piece and for a worn set are drawn from that result. The two functions for ten
 * levels read the level table directly and lean on the order of its rows. No piece is changed
 * here.
 */
#include "modules/ministers/equip/EquipStrengthenMod.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/equip/propertyRecords.h"
#include "modules/player/item/ItemMod.h"
#include "tools/lists.h"
#include "tools/text.h"
#include "value/lists.h"

#include <algorithm>

namespace {
using PieceCost = EquipStrengthenMod::PieceCost;
using Strengthening = EquipStrengthenMod::Strengthening;

std::string limit(int entry, const Value& values = Value::table()) {
    return extraStringGsub(cfgManager().contents("EQUIP_ROOM")["MAX_LV_TEXT"][entry], values);
}

// Gives text only when the level stands exactly at the lower of the two caps. The final cap is
// asked first, as it would otherwise pass for one that can still be raised. At level 20 with a
// quality cap of 40, a stage cap of 20 and a final cap of 60, the stage holds the piece back and
// entry 3 is taken.
std::string levelLimit(std::int64_t level, std::int64_t finalCap, std::int64_t qualityCap, std::int64_t stageCap) {
    if (level != std::min(qualityCap, stageCap)) return {};
    if (level == finalCap) return limit(1);
    if (qualityCap == stageCap) return limit(2);
    return limit(qualityCap > stageCap ? 3 : 4);
}

std::string limitOf(const Value& piece, STRENGTH_TYPE type) {
    const EquipMod& equip = equipMod();
    const Value kind = equip.getTcEquipCfg(piece["EquipmentId"]);
    if (!kind) return {};
    // The row of the best quality this kind can reach, which tells the highest level and stage
    // there are for it.
    const Value last = equip.getTcEquipQualityCfg(kind["FinalQuality"]);
    const std::int64_t level = piece["EquipmentLv"].integer(), quality = piece["QualityId"].integer();
    const std::int64_t stageCap = equip.getTcEquipStageCfg(piece["StageId"])["MaxLv"].integer();
    const bool isFinal = quality >= kind["FinalQuality"].integer();
    if (type == STRENGTH_TYPE::EquipmentLv)
        return levelLimit(
            level, last["MaxLv"].integer(), equip.getTcEquipQualityCfg(quality)["MaxLv"].integer(), stageCap);
    if (type == STRENGTH_TYPE::QualityId) return isFinal ? limit(8) : "";

    // The order decides which text is shown: first the very end of the stages, then a quality too
    // low for its level, and last a level that has not reached the cap.
    if (isFinal && piece["StageId"].integer() >= last["MaxStage"].integer()) return limit(5);
    const Value low = cfgManager()["equipCfg"]["STRENGTH_STAGE_LIMIT"];
    if (quality < low[2].integer() && level <= low[1].integer())
        return limit(6, {{"{name}", equip.getEquipQualityName(low[2])}});
    // A stage can rise only once the level fills the present one: with a cap of 20, level 15 is
    // told to reach 20, and level 20 is let through. That is the level at which the stage cap bars
    // further levels.
    return level < stageCap ? limit(7, {{"{num}", stageCap}}) : "";
}

// Records from the server may name their suit; those that the client made do not.
Value suitOf(const Value& piece) {
    const Value own = piece["SuitId"];
    return own ? own : equipMod().getTcEquipCfg(piece["EquipmentId"])["SuitId"];
}

// The first of the three needs above 0 decides the filter, and later ones are not read. With
// `SameQualityNum` 0 and `SameQualitySuitIdNum` 2 the filter is 2 and two pieces are needed. If
// none is above 0 the row asks for no pieces.
std::optional<PieceCost> piecesFor(const Value& piece, const Value& nextRow) {
    constexpr const char* needs[] = {"SameQualityNum", "SameQualitySuitIdNum", "SameQualityNameNum"};
    const auto need = std::ranges::find_if(needs, [&](const char* name) { return nextRow[name].integer() > 0; });
    if (need == std::end(needs)) return {};
    const int filterType = int(need - needs) + 1;
    const Value suit = equipMod().getTcEquipCfg(piece["EquipmentId"])["SuitId"];
    // Worn pieces and the piece itself cannot be given up, and the quality must match under each
    // filter. Filter 1 asks no more than that.
    const Value have = filter(equipMod().getUnwornPieces(), [&](const Value& other) {
        if (other["EquipmentUid"] == piece["EquipmentUid"] || other["QualityId"] != piece["QualityId"]) return false;
        if (filterType == 2) return suitOf(other) == suit;
        return filterType == 1 || other["EquipmentId"] == piece["EquipmentId"];
    });
    return PieceCost{have, nextRow[*need].integer(), filterType};
}

// `CanUp` is only ever lowered here, so one item that falls short bars the step however many
// others suffice.
void addItem(Strengthening& step, const Value& type, const Value& id, const Value& need) {
    const std::int64_t owned = itemMod().getItemNum(type, id);
    step.ItemCost.push(Value::list({type, id, need, owned}));
    if (need.integer() > owned) step.CanUp = false;
}

// `field` counts from 1 in the cost lists: 1 is the item's type, 2 its id.
void sortCosts(const Strengthening& step, int field) {
    sortBy(step.ItemCost, [&](const Value& cost) { return cost[field].integer(); });
}

bool isThere(const PieceCost& cost) { return cost.Have.size() >= cost.Need; }

void addLevelCost(Strengthening& step, const Value& next) {
    // `NeedStuff` maps an item type to the amount needed; the item id is 1 for all of them.
    for (auto [material, need] : next["NeedStuff"].fields()) addItem(step, material.integer(), 1, need);
    sortCosts(step, 1);
}

void addStageCost(Strengthening& step, const Value& piece, const Value& next) {
    step.EquipCost = piecesFor(piece, next);
    // This has to come before the items are added. Set afterwards, it would overwrite a shortage
    // that `addItem` had found.
    if (step.EquipCost) step.CanUp = isThere(*step.EquipCost);
    for (Value item : next["StageUpItem"].items()) addItem(step, item[1], item[2], item[3]);
    sortCosts(step, 2);
}

// A quality that asks for no pieces is out of reach.
void addQualityCost(Strengthening& step, const Value& piece, const Value& next) {
    const std::optional<PieceCost> cost = piecesFor(piece, next);
    // The cost itself is tested too, because an empty one would pass `isThere` with 0 pieces
    // against a need of 0.
    step.CanUp = cost && isThere(*cost);
    step.EquipCost = cost ? *cost : PieceCost{};
}
}

// A level is looked up among the rows of the piece's present stage and quality, while stages and
// qualities simply count on from the present id. Past the last row the result is none.
Value EquipStrengthenMod::getNextStrengthenCfg(const Value& piece, STRENGTH_TYPE type, int steps) const {
    const EquipMod& equip = equipMod();
    switch (type) {
    case STRENGTH_TYPE::EquipmentLv: return equip.getLevelRow(piece, steps);
    case STRENGTH_TYPE::StageId: return equip.getTcEquipStageCfg(piece["StageId"].integer() + steps);
    case STRENGTH_TYPE::QualityId: return equip.getTcEquipQualityCfg(piece["QualityId"].integer() + steps);
    }
    return {};
}

Strengthening EquipStrengthenMod::getStrengthenCfgByType(const Value& piece, STRENGTH_TYPE type) const {
    Strengthening step;
    if (const Value next = getNextStrengthenCfg(piece, type)) {
        step.HaveNextLv = step.CanUp = true;
        switch (type) {
        case STRENGTH_TYPE::EquipmentLv: addLevelCost(step, next); break;
        case STRENGTH_TYPE::StageId: addStageCost(step, piece, next); break;
        case STRENGTH_TYPE::QualityId: addQualityCost(step, piece, next); break;
        }
    }
    // Asked even when there is no next row, so that a piece at its end still gets the text that
    // says why.
    step.CantUpStr = limitOf(piece, type);
    if (!step.CantUpStr.empty()) step.CanUp = false;
    return step;
}

Value EquipStrengthenMod::gainOf(const Value& piece, STRENGTH_TYPE type, std::int64_t steps) const {
    constexpr const char* fields[] = {"EquipmentLv", "StageId", "QualityId"};
    const Value risen = piece.copy();
    // The names in `fields` stand in the order of `STRENGTH_TYPE`, which counts from 1. The copy
    // is raised in place of the piece, and the gain is the difference between the two property
    // records.
    risen.add(fields[int(type) - 1], steps);
    return propertyGain(equipMod().getEquipAddProperty(piece).first, equipMod().getEquipAddProperty(risen).first);
}

std::pair<bool, std::array<bool, 3>> EquipStrengthenMod::checkMinisterEquipUp(const Value& piece) const {
    const bool stage = getStrengthenCfgByType(piece, STRENGTH_TYPE::StageId).CanUp;
    const bool quality = getStrengthenCfgByType(piece, STRENGTH_TYPE::QualityId).CanUp;
    return {stage || quality, {false, stage, quality}};
}

std::pair<std::array<bool, 3>, bool> EquipStrengthenMod::checkEquipListUpStatus(const Value& slots) const {
    std::array<bool, 3> marks{};
    // Slots count from 1 and marks from 0. An empty slot is false without being looked into.
    for (int slot = 1; slot <= 3; ++slot) marks[slot - 1] = slots[slot] && checkMinisterEquipUp(slots[slot]).first;
    return {marks, std::ranges::count(marks, true) > 0};
}

std::optional<std::int64_t> EquipStrengthenMod::getTenTimesStrengthenLv(const Value& piece) const {
    Value last;    // of the first rows in a row that have the piece's stage and quality
    for (Value row : equipMod().getTcEquipLvCfg().items())
        if (row["StageId"] == piece["StageId"] && row["QualityId"] == piece["QualityId"]) last = row;
        else if (last) break;
    if (!last) return {};
    // With a last level of 40, a piece at 33 gets 7 and one at 12 gets 10. The result is at least
    // 1, even for a piece already at 40. The rows of one stage and quality must stand together
    // with their levels rising.
    return std::clamp<std::int64_t>(last["Lv"].integer() - piece["EquipmentLv"].integer(), 1, 10);
}

std::optional<std::pair<std::int64_t, std::int64_t>> EquipStrengthenMod::getTenTimesStrengthenConsume(
    const Value& piece, std::int64_t levels) const {
    const Value rows = equipMod().getTcEquipLvCfg();
    const int at = positionOf(
        rows, {{"StageId", piece["StageId"]}, {"Lv", piece["EquipmentLv"]}, {"QualityId", piece["QualityId"]}});
    if (!at) return {};
    std::pair<std::int64_t, std::int64_t> total;
    // The price of reaching a level stands on that level's row, so the sum starts after the
    // present one: three levels from 5 add the rows of 6, 7 and 8. Rows are taken in table order
    // without a look at stage or quality, so `levels` should not lead beyond those of the piece.
    // The end of the table stops the sum.
    for (std::int64_t next = at + 1; next <= std::min<std::int64_t>(at + levels, rows.size()); ++next) {
        const Value need = rows[next]["NeedStuff"];
        total.first += need[ITEMTYPE::ADD_EQUIP_LV_1].integer();
        total.second += need[ITEMTYPE::ADD_EQUIP_LV_2].integer();
    }
    return total;
}
