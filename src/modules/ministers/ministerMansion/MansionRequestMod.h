// What the player does with mansions. The server decides; its reply changes the mansions, the houses and the ministers.
// A mansion is named by its place on the map, and without a mansion there nothing is sent.
#pragma once
#include "modules/Module.h"

class MansionRequestMod : public Module {
public:
    void getMansionMainData(Reply done = {});
    void ministerMansionBuildBuilding(const Value& ownerId, const Value& orderId, Reply done = {});
    void ministerMansionBestowingWord(const Value& orderId, const Value& wordId, Reply done = {});
    void ministerMansionItemReturn(Reply done = {});    // claims what waits

    struct House {
        Value orderId, houseId;
    };
    void ministerMansionUpdataBuilding(
        const House& house, const Value& ownerId, Reply done = {}, int scene = 0, int paragonCheck = 1);
    struct Guest {
        Value ministerId, ownerId;
    };
    void ministerMansionDispatchMinister(const House& house, const Guest& guest, Reply done = {}, int isNpc = 0);
    // In mode 0 the house's new rank counts for the owner at once.
    void ministerMansionChangeMinister(const House& house, const Guest& guest, int mode, Reply done = {});
    struct Items {
        Value groupId;
        std::int64_t count = 1;
    };
    void ministerMansionCultureMinister(
        const House& house, const Value& ministerId, const Items& items, Reply done = {});
    // The reply's `attributeUpdateFunc` is a `HeldBack` with the new attributes, for the screen that shows the new rank.
    void ministerMansionMankMinisterRank(const House& house, const Value& ministerId, Reply done = {});

private:
    void sendFor(const House& house, int action, const Value& fields, Reply agreed);
    void raiseHouse(const House& house, const Value& buildingId, const Value& ownerId, const Value& reply);
};

inline MansionRequestMod& mansionRequestMod() { return module<MansionRequestMod>(); }
