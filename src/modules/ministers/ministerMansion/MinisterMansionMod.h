// The mansions of the ministers. A mansion belongs to a minister of high rank. Its houses hold guests, other ministers
// or strangers, who raise the owner's attributes.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"
#include "modules/ministers/ministerMansion/MansionTables.h"

class MinisterMansionMod : public Module, public MansionTables {
public:
    // The houses and the mansions as the login record lists them; replies change them in place.
    std::pair<Value, Value> getMinisterMansionHouseBuilding() const { return {login.houses, login.buildings}; }
    // A guest lives there, or an NPC. A house that was just given to a guest has no `MinisterCfgId` yet.
    static bool isOccupied(const Value& house) { return house["MinisterCfgId"] != 0 || house["IsNpc"] == 1; }

    // The mansions in full, by their place on the map. There are none before the first reply that brings them.
    Value getMinisterMansionBuildingList() const { return login.mansions; }
    Value getMansionBuildInfo(const Value& orderId) const;
    Value ownerOf(const Value& orderId) const { return getMansionBuildInfo(orderId)["MinisterCfgId"]; }
    Value getMinisterMansionHouseInfo(const Value& orderId, const Value& houseId) const;
    Value getAllHouses() const;
    std::int64_t getHouseLv(const Value& houseId) const;        // the highest in any mansion
    Value getMinisterMansionBuildBuff(const Value& orderId);    // a percentage for each attribute

    // What replies bring
    void updateData(const Value& reply, const Value& orderId = {});
    void updateDataHouseData(const Value& reply, const Value& orderId, const Value& houseId);
    void setBuildingListInfo();    // the mansions are those of the last list
    void setOldRank(const Value& rank) { login.oldRank = rank; }
    void setDispatchMinisterId(const Value& ministerId) { kept->dispatched = ministerId; }
    void setMansionId(const Value& orderId) { kept->buildSlot = orderId; }

    Value getMinisterMansionItemReturnNum() const { return kept->itemReturnNum; }    // items that wait to be claimed
    Value getLastChangeTime() const { return login.lastChangeTime; }                 // of a guest
    Value getMinisterMansionOldRank() const { return login.oldRank; }                // before the last promotion
    Value getDispatchMinisterId() const { return kept->dispatched; }                 // the last guest
    Value getmansionId() const { return kept->buildSlot; }                           // where the last one was built

    // Ministers who may own a mansion: records of the roster. Those who do are marked with `haveBuilding`.
    Value buildingMinsterList() const;
    bool ministerMansionLockFlag() const { return buildingMinsterList().size() > 0; }    // true: unlocked
    bool getMinisterMansionMapRed() const;                                               // one of them has none yet
    Value getCanBuildMinisterList() const;

    // Names that can be bestowed on a mansion
    Value ministerMansionRandomHouseName() const;    // rows of up to 8 that none bears
    Value getMinisterMansionBuildName(const Value& wordId) const;

private:
    struct Login {
        Value houses = Value::table(), buildings = Value::table(), mansions = Value::table();
        Value lastChangeTime, oldRank;
    };
    struct Kept {
        Value buildingList = Value::table(), itemReturnNum, dispatched, buildSlot;
    };
    void init() override;

    Login login;
    KeptForRole<Kept> kept;
};

inline MinisterMansionMod& ministerMansionMod() { return module<MinisterMansionMod>(); }
