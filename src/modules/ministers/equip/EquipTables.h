// What the tables say of equipment. A row that is not there is none, and its names are empty.
#pragma once
#include "value/RowIndex.h"

#include <array>
#include <map>
#include <string>

class EquipTables {
public:
    Value getTcEquipCfg(const Value& equipmentId) const { return row(kinds, "TcEquipment", equipmentId); }
    Value getTcEquipQualityCfg(const Value& qualityId) const { return row(qualities, "TcEquipmentQuality", qualityId); }
    Value getTcEquipStageCfg(const Value& stageId) const { return row(stages, "TcEquipmentStage", stageId); }
    // These give the whole table unless all is named.
    Value getTcEquiToQualityCfg(const Value& equipmentId = {}, const Value& qualityId = {}) const;
    Value getTcEquipSuitCfg(const Value& suitId = {}, const Value& suitLv = {}) const;
    Value getTcEquipLvCfg(const Value& named = {}) const;    // {EquipmentAdditionType, QualityId, StageId, EquipmentLv}

    Value getLevelRow(const Value& piece, int levelsAbove = 0) const;    // that of its kind, quality and stage

    std::string getEquipQualityName(const Value& qualityId) const;
    std::string getEquipTypeName(const Value& equipmentType) const;
    // Without a quality it is that of a new piece. With a level the name tells both.
    std::string getEquipName(const Value& equipmentId, const Value& qualityId = {}, const Value& level = {}) const;

private:
    static Value row(RowIndex& index, std::string_view table, const Value& id);

    mutable RowIndex kinds{"EquipmentId"}, qualities{"QualityId"}, stages{"StageId"};

    // The level table has thousands of rows, and each piece that is shown asks for one.
    struct LevelIndex {
        using Id = std::array<std::int64_t, 4>;
        Value table;
        int size = -1;
        std::map<Id, Value> rows;
    };
    mutable LevelIndex levels;
};
