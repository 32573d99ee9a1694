/*
 * Works out the attributes and the artifact score that equipment gives, without storing anything.
 * For one piece, rowsOf collects its configuration rows, and getEquipAddProperty multiplies the
 * kind's multiples by the amounts of the level. For a worn set, getEquipListAddAttribute adds up
 * the pieces and the row found by checkSuitByEquipList. All sums start from zeroProperty, whose
 * positions 1 to 4 stand for the attributes.
 */
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/equip/propertyRecords.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "tools/numbers.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <vector>

namespace {
// checkSuitByEquipList wants exactly this many pieces, and getEquipSuitCfgList lists at most this
// many kinds.
constexpr int suitPieces = 3;

EquipProperties::Rows rowsOf(const Value& piece) {
    const EquipMod& equip = equipMod();
    EquipProperties::Rows rows{equip.getTcEquipCfg(piece["EquipmentId"]),
        equip.getTcEquipQualityCfg(piece["QualityId"]), equip.getTcEquipStageCfg(piece["StageId"]),
        equip.getLevelRow(piece)};
    rows.IsLegal = rows.EquipmentCfg && rows.QualityCfg && rows.StageCfg && rows.EquipmentLvCfg;
    return rows;
}

// Turns uids into stored pieces and leaves out entries without a kind, so empty places neither add
// anything nor break a suit.
std::vector<Value> piecesOf(const Value& wornSet) {
    std::vector<Value> pieces;
    for (Value piece : wornSet.items()) {
        if (!piece.isTable()) piece = equipMod().getRoleEquipInfoWithUid(piece);
        if (piece["EquipmentId"]) pieces.push_back(piece);
    }
    return pieces;
}

// Changes sum in place, which must have the full shape of zeroProperty. Parts missing from
// property count as 0, so a set without a suit adds nothing for it.
void addTo(const Value& sum, const Value& property) {
    for (int type = 1; type <= 4; ++type) {
        for (const char* part : {"Attribute", "Aptitude", "AptitudeRatio"})
            sum[part].add(type, property[part][type].number());
        for (int number : {1, 2}) sum["Buff"][type].add(number, property["Buff"][type][number].number());
    }
}
}

Value zeroProperty() {
    const Value buffs = Value::table();
    // Each attribute gets a pair of its own. One pair pushed four times would be shared, and
    // setting one attribute's buff would change all of them.
    for (int type = 1; type <= 4; ++type) buffs.push(Value::list({0, 0}));
    return {{"Attribute", Value::list({0, 0, 0, 0})}, {"Aptitude", Value::list({0, 0, 0, 0})},
        {"AptitudeRatio", Value::list({0, 0, 0, 0})}, {"Buff", buffs}};
}

// Gives a suit row the part names of a property record, so that addTo can treat it like a piece.
Value suitProperty(const Value& suitRow) {
    return {{"Attribute", suitRow["CumulativeAttribute"]}, {"Aptitude", suitRow["CumulativeAptitude"]},
        {"AptitudeRatio", suitRow["RatioList"]}, {"Buff", suitRow["CumulativeBuffList"]}};
}

// Compares entry by entry and counts a loss as 0: from 100 to 130 gives 30, from 120 to 100 gives
// 0.
Value propertyGain(const Value& before, const Value& after) {
    const Value gain = zeroProperty();
    const auto more = [](const Value& less, const Value& number) {
        return std::max(0.0, number.number() - less.number());
    };
    for (int type = 1; type <= 4; ++type) {
        for (const char* part : {"Attribute", "Aptitude", "AptitudeRatio"})
            gain[part].set(type, more(before[part][type], after[part][type]));
        for (int number : {1, 2})
            gain["Buff"][type].set(number, more(before["Buff"][type][number], after["Buff"][type][number]));
    }
    return gain;
}

std::pair<Value, EquipProperties::Rows> EquipProperties::getEquipAddProperty(const Value& piece) const {
    const Rows rows = rowsOf(piece);
    const Value property = zeroProperty(), kind = rows.EquipmentCfg, level = rows.EquipmentLvCfg;
    // An incomplete piece is worth zeros, and the rows still go back so that the caller can see
    // which one is absent.
    if (!rows.IsLegal) return {property, rows};
    // Amounts are rounded up for each piece, before any adding; only the ratio keeps decimals. A
    // multiple of 1.2 and an amount of 101 make 121.2, so 122, and two such pieces add up to 244,
    // not 243.
    for (int type = 1; type <= 4; ++type) {
        const auto times = [&](const char* multiple, const Value& amount) {
            return kind[multiple][type].number() * amount.number();
        };
        const Value buff = level["CumulativeBuffList"][type];
        property["Attribute"].set(type, std::ceil(times("AttributeMultiple", level["CumulativeAttribute"][type])));
        property["Aptitude"].set(type, std::ceil(times("AptitudeMultiple", level["CumulativeAptitude"][type])));
        property["AptitudeRatio"].set(type, getNumFormPrecision(times("RatioMultiple", level["RatioList"][type]), 3));
        for (int number : {1, 2}) property["Buff"][type].set(number, std::ceil(times("BuffMultiple", buff[number])));
    }
    return {property, rows};
}

Value EquipProperties::getEquipListAddAttribute(const Value& pieces) const {
    const Value sum = zeroProperty();
    addTo(sum, suitProperty(checkSuitByEquipList(pieces)));
    for (const Value& piece : piecesOf(pieces)) addTo(sum, getEquipAddProperty(piece).first);
    return sum;
}

Value EquipProperties::checkSuitByEquipList(const Value& pieces) const {
    Value suit;
    int count = 0;
    // Both start at the largest number, so the first piece always lowers them. The weakest piece
    // decides: stages 2, 3 and 5 count as stage 2.
    auto stage = std::numeric_limits<std::int64_t>::max(), quality = stage;
    for (const Value& piece : piecesOf(pieces)) {
        const Value own = equipMod().getTcEquipCfg(piece["EquipmentId"])["SuitId"];
        // In a set of three, a piece with no suit or another suit ends the count below three, and
        // no suit is found.
        if (own.integer() == 0 || (suit && own != suit)) break;
        suit = own;
        ++count;
        stage = std::min(stage, piece["StageId"].integer());
        quality = std::min(quality, piece["QualityId"].integer());
    }
    if (count != suitPieces) return {};
    // The stage must lie within the row's range, both ends included, while quality only has a
    // lower bound. Several rows can therefore fit, and the first in the table is taken.
    for (Value row : equipMod().getTcEquipSuitCfg().items())
        if (row["SuitId"] == suit && row["MinStage"].integer() <= stage && stage <= row["MaxStage"].integer() &&
            row["MinQuality"].integer() <= quality)
            return row;
    return {};
}

Value EquipProperties::getEquipSuitCfgList(const Value& equipmentId) const {
    const Value own = equipMod().getTcEquipCfg(equipmentId), suit = own["SuitId"];
    // The kind itself goes in first and is skipped in the loop, so it appears once.
    if (suit.integer() <= 0) return {};
    const Value kinds = Value::list({own});
    for (Value row : dataMod().getTcData("TcEquipment").items())
        if (kinds.size() < suitPieces && row["SuitId"] == suit && row["EquipmentId"] != own["EquipmentId"])
            kinds.push(row);
    return kinds;
}

std::int64_t EquipProperties::getEquipArtifactScore(const Value& piece) const {
    const Rows rows = rowsOf(piece);
    // Only the kind and the level are required here, unlike IsLegal, which asks for all four rows.
    if (!rows.EquipmentCfg || !rows.EquipmentLvCfg) return 0;
    const bool byQuality =
        versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::EQUIP_ROOM::ARTIFACT_SCORE);
    // Once the feature is unlocked, the quality's own base score replaces the kind's, if the
    // quality has one. A base of 25 and a level factor of 1.5 give 37.5, rounded up to 38.
    const Value ofQuality = byQuality ? rows.QualityCfg["ArtifactScore"] : Value();
    const Value base = ofQuality ? ofQuality : rows.EquipmentCfg["ArtifactScore"];
    return saturated(std::ceil(base.number() * rows.EquipmentLvCfg["ArtifactScore"].number()));
}

std::pair<std::int64_t, std::int64_t> EquipProperties::getEquipArtifactScoreDiff(
    const Value& first, const Value& second) const {
    // Returns the two totals, not their difference. Entries go straight to getEquipArtifactScore
    // without the uid lookup of piecesOf, so these sets must hold the pieces themselves.
    const auto total = [this](const Value& pieces) {
        std::int64_t sum = 0;
        for (Value piece : pieces.items()) sum += getEquipArtifactScore(piece);
        return sum;
    };
    return {total(first), total(second)};
}
