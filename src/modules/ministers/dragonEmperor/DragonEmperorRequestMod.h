// What the player asks of the server for dragon emperors and their rankings. A refusal is a toast, after which nobody is
// called back.
#pragma once
#include "engine/Callback.h"
#include "modules/Module.h"

class DragonEmperorRequestMod : public Module {
public:
    void enterDragonEmperorMainScene(Callback<> done = {}, bool enterScene = false);

    // Rankings
    void worshipDragonEmperor(Reply done = {});
    void getDragonEmperorRankDataWithMinisterId(const Value& ministerId, const Value& rankType, Reply done);
    void updateMinisterHidenRankSettings(const Value& setting, Reply done = {});

    // Raising one. `isStrengthening` only words the question that the talent showdown may ask.
    void recruitOrStrengthenDragonEmperor(
        const Value& ministerId, bool isStrengthening, Reply done = {}, int paragonCheck = 1);
    void unlockOrUpgradeDragonEmperorSkill(const Value& ministerId, const Value& skillId, Reply done = {});
};

inline DragonEmperorRequestMod& dragonEmperorRequestMod() { return module<DragonEmperorRequestMod>(); }
