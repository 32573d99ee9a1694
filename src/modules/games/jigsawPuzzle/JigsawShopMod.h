// Spare pieces of the jigsaw are recycled for points, and points buy goods.
#pragma once
#include "modules/games/jigsawPuzzle/JigsawPuzzleMod.h"
#include "modules/timed/EventSubject.h"
#include "modules/timed/KeptForEvent.h"

class JigsawShopMod : public EventSubject<jigsawPuzzleMod> {
public:
    // {puzzle id, fragment id, kind, held, points each} of the pieces whose cell is filled. It puts the pictures in the
    // order of their ids.
    Value getShopRecycleData();
    Value getRecycleData() const { return login->spare; }
    static std::int64_t getPrimaryExchangeScore();
    static std::int64_t getAdvanceExchangeScore();
    void reqRecycleFragment(const Value& puzzleId, const Value& fragmentId, std::int64_t count, Callback<> done = {});

    static std::pair<Value, Value> getChangeConfig();    // the titles, and the other goods
    Value getEntranceExchangeDate() const { return login->shop; }
    void updateEntranceExchangeDateOne(const Value& purchase);
    std::int64_t getShopBuyNum(const Value& productId) const;
    std::int64_t getProductLimitTimes(const Value& productId) const;    // how many are left
    Value getProductIdBuyNum(const Value& productId) const;             // the id if it was bought, else 0
    void reqEntranceShopping(Callback<> done = {});
    void reqBuyShopMerchandise(const Value& productId, std::int64_t count, Callback<> done = {});

private:
    void init() override { login.clear(); }

    struct Login {
        Value spare = Value::table(), shop = Value::table();
    };
    KeptForEvent<Login> login{*this};
};

inline JigsawShopMod& jigsawShopMod() { return module<JigsawShopMod>(); }
