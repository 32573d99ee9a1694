// The shop of the allied countries, whose goods go by the country's level.
#pragma once
#include "modules/social/allies/AlliesRequests.h"

class AlliesShopMod : public AlliesRequests {
public:
    // `done` gets the player's record in the country as the reply has it.
    void getAlliesShopData(Reply done);
    void alliesExchangeItemInShop(const Value& row, std::int64_t count, Reply done);

    Value getShopShowItemFirAlliesLv() const;    // at most one row for each of the goods; none without a list
    void clean() { rows = {}; }

private:
    void init() override { clean(); }

    Value rows;
};

inline AlliesShopMod& alliesShopMod() { return module<AlliesShopMod>(); }
