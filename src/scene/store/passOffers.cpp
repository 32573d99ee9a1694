/*
 * Builds the buttons that sell a pass's special track, at most two: a cheaper unlock and one for
 * every row. The card's lock decides at the call which buttons exist. Product, rule and limit go
 * into each button as functions, so they read the state anew whenever they are asked.
 */
#include "scene/store/passOffers.h"

#include "enum/PRODUCTID_CFG.h"
#include "modules/store/recharge/CashMod.h"
#include "scene/page/words.h"

namespace {
Product productOf(const PassSale& sale, int number, const std::string& name = {}) {
    return {.kind = PRODUCTID_CFG::PASS_CHASH,
        .amount = cashMod().getUnlockRechargeCfg(number)["Amount"],
        .details = {number},
        .name = name,
        .event = sale.event.eventId()};
}

std::int64_t levelOf(const PassSale& sale) { return sale.card()["ActiveLevel"].integer(); }
}

std::vector<page::Action> passOffers(const PassSale& sale) {
    // The card's lock is compared with `locks`, while products are made from `numbers`; the two
    // differ only when soldAs is set.
    const PassUnlocks locks = sale.unlocks, numbers = sale.soldAs.value_or(locks);
    const auto lock = [card = sale.card] { return card()["SpecialAwardLock"]; };
    std::vector<page::Action> offers;
    const auto offer = [&](const char* label, int number, const auto& isBought, const auto& paysNow) {
        if (cashMod().getPassCardRechargeNum(number).empty() || isBought()) return;
        const std::string name = page::common(label);
        offers.push_back(store::buyButton({.product = [=] { return productOf(sale, number, name); },
            .isOnOffer = [=] { return sale.isOnOffer() && paysNow(); },
            .left = store::onceUnless(isBought),
            .label = name,
            .rivals = Value::list({productOf(sale, numbers.everyRow).id()})}));
    };
    const auto hasAll = [=] { return lock() == locks.everyRow; };
    const auto hasAny = [=] { return lock() == locks.upToLevel || hasAll(); };
    // At level 0 this one is on offer only until the times are over; from level 1 on they no
    // longer matter.
    offer("SPECIAL_PASS", numbers.upToLevel, hasAny, [sale] { return levelOf(sale) > 0 || !sale.times().areOver(); });
    // At the last level the cheaper one opens every row, too.
    const bool hasCheaperOne = !offers.empty() || hasAny();
    // With 30 rows and level 30 the full unlock is left out, unless the cheaper one is neither
    // sold nor bought.
    if (!hasCheaperOne || levelOf(sale) < sale.rowCount) offer("FULL_PASS", numbers.everyRow, hasAll, store::always);
    return offers;
}
