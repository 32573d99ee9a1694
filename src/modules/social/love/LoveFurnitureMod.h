// The furniture that a palace's owners have, as records {RoleGuid, FurnitureId, Count}, and the awards for collecting it.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"
#include "modules/social/love/PalaceLayout.h"
#include "value/RowIndex.h"

class LoveFurnitureMod : public Module {
public:
    // The catalogue
    Value getFurnitureTable() const;
    Value getFurnitureCfg(const Value& furnitureId) const { return rowOf(getFurnitureTable(), furnitureId); }
    Value typeOf(const Value& furnitureId) const { return getFurnitureCfg(furnitureId)["FurnitureType"]; }
    love::RoomSize getFurnitureSizeUnit(const Value& id) const { return love::sizeOf(getFurnitureCfg(id)); }
    bool isFloorFurnitureTypeById(const Value& id) const { return love::isFloorFurnitureType(typeOf(id)); }
    bool isWallFurnitureTypeById(const Value& id) const { return love::isWallFurnitureType(typeOf(id)); }
    Value getTcCrossCoupleFurnitureType() const;
    Value byType(const Value& records) const;    // lists of those that name a known piece
    Value getClassFurnitureCfg() const { return byType(getFurnitureTable()); }
    bool isSystemFurniture(const Value& furnitureId) const;    // every palace has it
    Value getClassFurnitureWithNoSystem(const Value& type) const;

    void takeLists(const Value& reply);
    void saveFurnitre(const Value& award);    // nothing before the server has sent the player's list

    // The player's own
    Value getOwnClassFurniture() const { return byType(kept->owned); }
    int getOwnClassFurnitureIdCount(const Value& type) const { return ownedWith("FurnitureType", type).size(); }
    std::int64_t getOwnClassFurnitureCount(const Value& type) const;
    std::int64_t getOwnSomeFurnitureCount(const Value& furnitureId) const;
    int getOwnThemeFurnitureCount(const Value& themeId) const { return ownedWith("ThemeId", themeId).size(); }

    // The player's, the partner's and the system's
    Value ofPalace() const;
    Value getClassPalaceFurniture() const { return byType(ofPalace()); }
    Value getFurniturePalaceData(const Value& furnitureId) const;
    std::int64_t getFurniturePalaceCount(const Value& furnitureId) const;

    // The collection has a chain of tasks for each type of furniture: its `MapId`.
    Value getFurnitureCollectionTask(const Value& mapId) const;    // the last one stays once all are claimed
    Value getNextCollectionTask(const Value& mapId, const Value& taskId) const;
    bool isFurnitureCollectionTaskAwardsReceived(const Value& mapId, const Value& taskId) const;
    bool isTypeAwardsInCollection(const Value& type) const;
    bool isAwardsInCollection() const;
    void requestGetFurnitureCollectionAwards(const Value& mapId, const Value& taskId, Reply done = {});

private:
    struct Kept {
        Value owned, ofPartner;
    };

    Value ownedWith(Key field, const Value& value) const;    // in its row of the catalogue

    KeptForRole<Kept> kept;
    mutable RowIndex rowOf{"FurnitureId"};
};

inline LoveFurnitureMod& loveFurnitureMod() { return module<LoveFurnitureMod>(); }
