/*
 * Finds rows in the equipment tables of `dataMod` and makes the names shown for them. Rows with a
 * single id go through a `RowIndex`, those with two ids are searched for in the table, and level
 * rows have a map of their own with four numbers as key.
 */
#include "modules/ministers/equip/EquipTables.h"

#include "configs/CfgManager.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

Value EquipTables::row(RowIndex& index, std::string_view table, const Value& id) {
    return index(dataMod().getTcData(table), id);
}

Value EquipTables::getTcEquiToQualityCfg(const Value& equipmentId, const Value& qualityId) const {
    const Value table = dataMod().getTcData("TcEquipmentToQuality");
    if (!equipmentId || !qualityId) return table;
    return findRecord(table, {{"EquipmentId", equipmentId}, {"QualityId", qualityId}});
}

Value EquipTables::getTcEquipSuitCfg(const Value& suitId, const Value& suitLv) const {
    const Value table = dataMod().getTcData("TcEquipmentSuit");
    if (!suitId || !suitLv) return table;
    return findRecord(table, {{"SuitId", suitId}, {"SuitLv", suitLv}});
}

Value EquipTables::getTcEquipLvCfg(const Value& named) const {
    const Value table = dataMod().getTcData("TcEquipmentLv");
    if (!named) return table;
    const auto idOf = [](const Value& record, const char* level) {
        // A field that is missing becomes -1, so it cannot be mistaken for a real 0.
        const auto number = [&](const char* field) { return record[field].integer(-1); };
        return LevelIndex::Id{number("EquipmentAdditionType"), number("QualityId"), number("StageId"), number(level)};
    };
    // The index is made anew when the table is another one or its number of rows has changed. Of
    // rows with the same key the first is kept.
    if (levels.table != table || levels.size != table.size()) {
        levels = {table, table.size(), {}};
        for (Value row : table.items()) levels.rows.try_emplace(idOf(row, "Lv"), row);
    }
    const auto found = levels.rows.find(idOf(named, "EquipmentLv"));
    return found == levels.rows.end() ? Value() : found->second;
}

Value EquipTables::getLevelRow(const Value& piece, int levelsAbove) const {
    const Value kind = getTcEquipCfg(piece["EquipmentId"]);
    // Without this check a piece that has no level would be looked up as level 0.
    if (!kind || !piece["EquipmentLv"]) return {};
    return getTcEquipLvCfg({{"EquipmentAdditionType", kind["EquipmentAdditionType"]}, {"QualityId", piece["QualityId"]},
        {"StageId", piece["StageId"]}, {"EquipmentLv", piece["EquipmentLv"].integer() + levelsAbove}});
}

std::string EquipTables::getEquipQualityName(const Value& qualityId) const {
    return getTcEquipQualityCfg(qualityId)["Name"].text();
}

std::string EquipTables::getEquipTypeName(const Value& equipmentType) const {
    return cfgManager().contents("EQUIP_ROOM")["EQUIP_TYPE_NAME"][equipmentType].text();
}

std::string EquipTables::getEquipName(const Value& equipmentId, const Value& qualityId, const Value& level) const {
    const Value quality = qualityId ? qualityId : getTcEquipCfg(equipmentId)["StartQuality"];
    const std::string name = getTcEquiToQualityCfg(equipmentId, quality)["EquipmentName"].text();
    if (!level) return name;
    // Level 5 gives the quality in brackets, the name and "+5"; a level that is not above 0 keeps
    // the brackets but gets no plus.
    return "【" + getEquipQualityName(quality) + "】" + name + (level.integer() > 0 ? "+" + level.text() : "");
}
