// What the tables say of the emperor's travels. A row that is not there is none.
#pragma once
#include "value/value.h"

class TravelTables {
public:
    Value getTravelMapCfgList() const;
    Value getTravelMapCfg(const Value& id) const;    // with the `Points` that follow it at the player's level
    Value getTravelPointCfg(const Value& pointId) const;
    Value getBgPictureId(const Value& pointId) const { return getTravelPointCfg(pointId)["PictureId"]; }

    Value getTravelEventCfg(const Value& eventType, const Value& id) const;
    Value getTravelEventAllCfg(const Value& eventType, const Value& eventId) const;
    Value getTravelNpcCfg(const Value& npcId) const;
    Value getNpcPictureId(const Value& npcId) const { return getTravelNpcCfg(npcId)["PictureId"]; }
    static int getBeautyFavorabilityTag(std::int64_t favourability) { return favourability > 0 ? 2 : 1; }
    std::string getBeautyFavorabilityName(std::int64_t favourability) const;

    Value getTravelProgressAwardList() const;    // by progress
    Value getTravelProgressCfg(const Value& id) const;

    Value getUnlockQuickTravelList() const;    // {LimitLv, LimitVip}: either will do
    bool getUseQuickTravelCardStatus() const;
};
