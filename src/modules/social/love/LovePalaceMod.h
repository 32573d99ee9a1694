// The palace of a couple.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class LovePalaceMod : public Module {
public:
    Value getTbCrossCouplePalace() const { return unbuilt(); }
    Value getCurrentChatPalaceId() const { return unbuilt(); }
    bool isOwnPalaceNow() const { return unbuilt(); }
    bool isAwardsInCollection() const { return unbuilt(); }
    bool isWorshiped() const { return unbuilt(); }
    void saveFurnitre(const Value& /*award*/) { unbuilt(); }
    void setCoupleShopData(const Value& /*status*/) { unbuilt(); }
    void updateProsperity(const Value& /*prosperity*/) { unbuilt(); }
};

inline LovePalaceMod& lovePalaceMod() { return module<LovePalaceMod>(); }
