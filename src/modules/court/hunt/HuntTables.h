// The hunting grounds' configuration: scenes, their monsters, what the grass hides, and the exchange shop.
#pragma once
#include "value/value.h"

class HuntTables {
public:
    Value getHuntSceneCfg(const Value& sceneId) const;
    Value getHuntEventCfg(const Value& eventId) const;
    Value getExchangeItemCfg(const Value& exchangeId) const;
    Value getHuntMonsterList(const Value& sceneId) const;
    Value getHuntMonsterCfg(const Value& sceneId, const Value& monsterId) const;
    int getMaxSceneMonsterNum() const;    // of any scene
};
