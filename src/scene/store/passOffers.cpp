#include "scene/store/passOffers.h"

#include "enum/PRODUCTID_CFG.h"
#include "modules/store/recharge/CashMod.h"
#include "scene/page/words.h"

std::vector<page::Action> passOffers(const PassSale& sale) {
    const auto [upToLevel, everyRow] = sale.unlocks;
    const auto productOf = [&event = sale.event](int unlock, const std::string& name) {
        return Product{.kind = PRODUCTID_CFG::PASS_CHASH,
            .amount = cashMod().getUnlockRechargeCfg(unlock)["Amount"],
            .details = {unlock},
            .name = name,
            .event = event.eventId()};
    };
    const Value includesBoth = Value::list({productOf(everyRow, {}).id()});
    std::vector<page::Action> offers;
    for (const int unlock : {upToLevel, everyRow}) {
        const auto isBought = [bought = sale.bought, unlock, all = everyRow] {
            return bought() == unlock || bought() == all;
        };
        if (cashMod().getPassCardRechargeNum(unlock).empty() || isBought()) continue;
        const std::string name = page::common(unlock == upToLevel ? "SPECIAL_PASS" : "FULL_PASS");
        offers.push_back(store::buyButton({.product = [=] { return productOf(unlock, name); },
            .isOnOffer = sale.isOnOffer,
            .left = store::onceUnless(isBought),
            .label = name,
            .rivals = includesBoth}));
    }
    return offers;
}
