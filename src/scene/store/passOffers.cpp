#include "scene/store/passOffers.h"

#include "enum/PRODUCTID_CFG.h"
#include "modules/store/recharge/CashMod.h"
#include "modules/store/recharge/RechargeMod.h"
#include "scene/page/words.h"

std::vector<page::Action> passOffers(PassUnlocks unlocks, const Value& bought) {
    std::vector<page::Action> offers;
    for (const int unlock : {unlocks.upToLevel, unlocks.everyRow}) {
        const std::string price = cashMod().getPassCardRechargeNum(unlock);
        if (price.empty() || bought == unlock || bought == unlocks.everyRow) continue;
        const std::string name = page::common(unlock == unlocks.upToLevel ? "SPECIAL_PASS" : "FULL_PASS");
        const Product product{
            PRODUCTID_CFG::PASS_CHASH, cashMod().getUnlockRechargeCfg(unlock)["Amount"], {unlock}, name};
        offers.push_back({name + " " + price, [product] { rechargeMod().buy(product); }, page::Action::plain});
    }
    return offers;
}
