/*
 * Looks up rows of the hunt's configuration. Scenes, events and shop rows are searched by `Id`,
 * but monsters are grouped by scene, so a `MonsterId` means something only together with its
 * scene.
 */
#include "modules/court/hunt/HuntTables.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

#include <algorithm>

Value HuntTables::getHuntSceneCfg(const Value& sceneId) const {
    return findRecord(dataMod().getTcData("TcHuntSceneInfo"), {{"Id", sceneId}});
}

Value HuntTables::getHuntEventCfg(const Value& eventId) const {
    return findRecord(dataMod().getTcData("TcHuntAccident"), {{"Id", eventId}});
}

Value HuntTables::getExchangeItemCfg(const Value& exchangeId) const {
    return findRecord(dataMod().getTcData("TcHuntShop"), {{"Id", exchangeId}});
}

Value HuntTables::getHuntMonsterList(const Value& sceneId) const {
    // An unknown scene gives an empty list, so searching or counting its monsters needs no check.
    return tableOr(dataMod().getTcData("TcHuntMonsterInfo")[sceneId]);
}

Value HuntTables::getHuntMonsterCfg(const Value& sceneId, const Value& monsterId) const {
    return findRecord(getHuntMonsterList(sceneId), {{"MonsterId", monsterId}});
}

// Scenes with 5, 8 and 6 monsters give 8, and no scenes give 0.
int HuntTables::getMaxSceneMonsterNum() const {
    int most = 0;
    for (Value scene : dataMod().getTcData("TcHuntSceneInfo").items())
        most = std::max(most, getHuntMonsterList(scene["Id"]).size());
    return most;
}
