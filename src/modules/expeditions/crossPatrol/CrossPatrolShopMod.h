// The patrol's two shops: goods that the server puts on offer and renews, and gifts that may also cost money.
#pragma once
#include "modules/expeditions/crossPatrol/Subject.h"

class CrossPatrolShopMod : public crossPatrol::Subject {
public:
    enum Request { renewGoods = 22725 };
    enum Shop { goods = 1, gifts };

    Value getShopRoleData() const;    // the rows on offer in three lists, by `CostType`; no lists without an offer
    static Value getTbCrossPatrolShopCfg();
    Value getGiftShopData() const;    // copies of those rows with their `buyStatus`, the sold-out ones last
    Value getCrossPatrolShopData(Shop shop) const;    // how many were bought, by id
    Value getCrossPatrolShopBuyStat(Shop shop, const Value& row) const;
    static Value getCashRechargeInfo(const Value& amount = {});

    void enterShopDialog(Reply done);
    void refreshShopDialog(int refreshType, Reply done);
    void buyShopItem(const Value& productId, std::int64_t count, Shop shop, Reply done);
};

inline CrossPatrolShopMod& crossPatrolShopMod() { return module<CrossPatrolShopMod>(); }
