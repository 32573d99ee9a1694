// What other pieces, or an exchange of level and stage between two, would make of a minister.
#pragma once
#include "modules/Module.h"

#include <array>
#include <optional>
#include <utility>
#include <vector>

class EquipWearMod : public Module {
public:
    struct Wearing {
        Value ministerId, ministerInfo;
        Value beforeEquipInfo, afterEquipInfo;    // worn sets
    };
    Value getMinisterWearing(const Wearing& wearing) const;    // his new {Attribute, Aptitude, FightPower}
    struct Worth {
        std::int64_t Power = 0, FightPower = 0;
    };
    struct Preview {
        Worth Before, After;
    };
    // Before is what the server sent, after is worked out here: only their difference is of use.
    Preview getMinisterWearEquipPower(const Wearing& wearing) const;

    struct Shown {
        Value curAttribute;
        double equipBuff = 0, extraAddNum = 0;
    };
    double getMinisterShowEquipAddAttr(const Shown& shown) const;

    // Exchanges of level and stage
    void exchangeTwoEquipInfo(const Value& first, const Value& second) const;    // in the records themselves
    enum class Bar { alike = 1, levelTooHigh };
    std::optional<Bar> checkExchangeEquipInfo(const Value& first, const Value& second) const;
    using Pair = std::pair<Value, Value>;
    Pair getHaveMinisterEquip(const Pair& pieces) const;    // the worn one first; none if nobody wears either
    // Who would wear two pieces of one type; none if no minister would change pieces
    Value checkExchangeHaveSameEquipmenentType(const std::array<Pair, 3>& pairs) const;
    // What each of their wearers gains or loses. The better of the two goes to whoever wears the first worn one.
    struct Gain {
        Value ministerId;
        std::int64_t power = 0;
    };
    std::vector<Gain> gainsOfExchange(const Pair& pieces) const;
    // The gains of the wearer's power and of the slot's artifact score
    std::pair<std::int64_t, std::int64_t> checkMinisterInfoAfterExchange(const Value& piece, const Value& worn) const;

private:
    Pair bestFirst(const Pair& pieces) const;
    std::int64_t powerGain(const Value& ministerId, const Value& newSet) const;
};

inline EquipWearMod& equipWearMod() { return module<EquipWearMod>(); }
