// The medals of the campaign: each level that has one earns it, and its buffs make the ministers stronger.
#pragma once
#include "engine/registry.h"
#include "value/value.h"

#include <array>
#include <utility>
#include <vector>

class MedalMod {
public:
    // What the screens note of a medal. It stays on this device, for everyone who plays here.
    void saveMedalStatus(const Value& medal, const Value& status);
    void initMedalStatus(const Value& medal);    // off, and not written yet
    Value getMedalStatus(const Value& medal) const;

    Value getMedalCfg(const Value& medalId = {}) const;    // the whole table if no row has this id
    // Without a scene, of the one where the player fights
    Value getCurSceneMedalCfg(const Value& scene = {}) const;
    std::vector<std::int64_t> getLevelCountBySceneId(const Value& scene = {}) const;    // from medal to medal

    std::array<Value, 3> countMedalNum() const;    // earned ones: types 1, 2 and all others
    // What these add to the four attributes, flat and in percent: {BuffType, AddValue} and {BuffType, AddPercent}
    std::pair<Value, Value> getMulMedalAdd() const;
    // The medal of the level that was fought last. A level has earned it when "dungeon_level_complete" comes.
    Value curFightUnlockMedal() const;
};

inline MedalMod& medalMod() { return module<MedalMod>(); }
