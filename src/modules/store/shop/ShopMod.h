// The item shop.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class ShopMod : public Module {
public:
    void enterShop(Callback<> done) {
        done();
        unbuilt();
    }
    void getGiftData(Reply done, Callback<> /*over*/ = {}) { done(unbuilt()); }
    bool isHaveGift(const Value& /*gifts*/ = {}) const { return unbuilt(); }
};

inline ShopMod& shopMod() { return module<ShopMod>(); }
