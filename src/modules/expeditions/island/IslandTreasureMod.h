// Treasures that are found on the island. The finder buys one or leaves it to his allies, and is paid when they buy.
#pragma once
#include "modules/expeditions/island/Subject.h"

class IslandTreasureMod : public island::Subject {
public:
    // The list is gathered page by page until `cleanAssistData`. Without a page it is the next, if there is one.
    void getIslandEventStoreAwardList(const Value& page, Callback<> done);
    enum class Whose { all = 1, others, own };
    static Value getEventAwardData(Whose whose);
    static void cleanAssistData();

    static std::int64_t getIslandTreasureRemainNum() { return activity()["TreasureRemainNum"].integer(); }

    enum class Share { buyer = 1, finder };
    static Value getTreasureItemAward(Share share);    // {type, id, count, chance in percent as a text}
    struct Award {
        Value gains;
        Share share;
    };
    static Award getTreasureAward(const Value& entry);

    // Where there will be no sale the cell is finished, and `noSale` runs in place of `failed`.
    enum class NoSale { limitReached = 1, alreadyBought };
    void getIslandEventStoreAward(
        const Value& affairId, int buyType, Reply done, Callback<NoSale> noSale = {}, Callback<> failed = {});
    void getShelveIslandEventStoreAward(const Value& affairId, int cell, Reply done, Callback<> limitReached = {});
    void getIslandEventStoreFindAward(const Value& affairId, Reply done);    // `done` gets the affair's record

private:
    void takeAwards(const Value& reply) const;
};

inline IslandTreasureMod& islandTreasureMod() { return module<IslandTreasureMod>(); }
