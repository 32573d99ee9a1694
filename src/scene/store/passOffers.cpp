#include "scene/store/passOffers.h"

#include "enum/PRODUCTID_CFG.h"
#include "modules/store/recharge/CashMod.h"
#include "scene/page/words.h"
#include "scene/store/buyButton.h"

namespace {
Product productOf(int unlock, const std::string& name = {}) {
    return {PRODUCTID_CFG::PASS_CHASH, cashMod().getUnlockRechargeCfg(unlock)["Amount"], {unlock}, name};
}
}

std::vector<page::Action> passOffers(PassUnlocks unlocks, const Value& bought) {
    const Value includesBoth = Value::list({productOf(unlocks.everyRow).id()});
    std::vector<page::Action> offers;
    for (const int unlock : {unlocks.upToLevel, unlocks.everyRow}) {
        if (cashMod().getPassCardRechargeNum(unlock).empty() || bought == unlock || bought == unlocks.everyRow)
            continue;
        const std::string name = page::common(unlock == unlocks.upToLevel ? "SPECIAL_PASS" : "FULL_PASS");
        offers.push_back(store::buyButton({.product = productOf(unlock, name), .label = name, .rivals = includesBoth}));
    }
    return offers;
}
