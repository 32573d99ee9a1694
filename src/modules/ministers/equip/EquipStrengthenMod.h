// How a piece of equipment grows: by levels, stages and qualities. The server takes the steps; here the player learns
// what the next one costs, and what bars it.
#pragma once
#include "modules/Module.h"

#include <array>
#include <optional>
#include <utility>

enum class STRENGTH_TYPE { EquipmentLv = 1, StageId, QualityId };

class EquipStrengthenMod : public Module {
public:
    // Pieces to be sacrificed
    struct PieceCost {
        Value Have = Value::table();    // those that may be
        std::int64_t Need = 0;
        int FliterType = int(STRENGTH_TYPE::QualityId);    // 1 same quality, 2 and same suit, 3 and same kind
    };
    struct Strengthening {
        bool HaveNextLv = false, CanUp = false;
        Value ItemCost = Value::table();    // lists of an item's type, its id, the need, and what is there
        std::optional<PieceCost> EquipCost;
        std::string CantUpStr;    // the cap that bars the step
    };
    Value getNextStrengthenCfg(const Value& piece, STRENGTH_TYPE type, int steps = 1) const;
    Strengthening getStrengthenCfgByType(const Value& piece, STRENGTH_TYPE type) const;
    // What the piece then adds more, as a property record
    Value gainOf(const Value& piece, STRENGTH_TYPE type, std::int64_t steps = 1) const;

    // Whether stage or quality can rise, and each for itself: level, stage, quality. Levels give no mark.
    std::pair<bool, std::array<bool, 3>> checkMinisterEquipUp(const Value& piece) const;
    // The same of a minister's three slots, and whether there is any
    std::pair<std::array<bool, 3>, bool> checkEquipListUpStatus(const Value& slots) const;

    // Ten levels at once, or as many as the piece's quality and stage still have; none if the tables do not know it
    std::optional<std::int64_t> getTenTimesStrengthenLv(const Value& piece) const;
    // What so many levels cost of either material
    std::optional<std::pair<std::int64_t, std::int64_t>> getTenTimesStrengthenConsume(
        const Value& piece, std::int64_t levels) const;
};

inline EquipStrengthenMod& equipStrengthenMod() { return module<EquipStrengthenMod>(); }
