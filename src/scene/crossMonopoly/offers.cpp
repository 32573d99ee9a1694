/*
 * Adds up to two rows to a sheet, one for a stamina pack and one for paying out the collected
 * prize pool, each with a buy button. What a row displays is read once, while it is built. The
 * conditions of its button are passed as lambdas instead, so they look at the role's data at the
 * time they are called.
 */
#include "scene/crossMonopoly/offers.h"

#include "modules/expeditions/crossMonopoly/tables.h"
#include "modules/session/data/DataMod.h"
#include "scene/crossMonopoly/look.h"
#include "scene/store/buyButton.h"
#include "tools/lists.h"

using namespace page;

namespace crossMonopoly {
namespace {
Row packRow(const Value& pack) {
    // An empty result stands for a pack without a limit. Otherwise today's purchases are taken
    // off: a limit of 3 with 1 bought leaves 2.
    const auto left = [id = pack["CashGiftId"], limit = pack["LimitTimes"]]() -> std::optional<std::int64_t> {
        if (!limit) return std::nullopt;
        return limit.integer() -
               findById(own()["ActivityCashGiftRecords"], "CashGiftId", id)["DailyPurchaseTimes"].integer();
    };
    const std::string name = text("STAMINA_PACK");
    const auto product = [pack, name] {
        return Product{cashGift, pack["Amount"], {crossMonopolyMod().eventId(), pack["CashGiftId"]}, name};
    };
    return {.icon = Icon::picture("mark_potion"),
        .title = name,
        .detail = store::leftText(left()),
        .awards = pack["AwardList"],
        .actions = {store::buyButton({product, [] { return !crossMonopolyMod().playTimes().areOver(); }, left})}};
}

// It pays once, and takes no prizes afterwards.
Row poolRow(const Value& sold) {
    // Progress, awards and the question share this one reading, while the button's own checks read
    // the list again.
    const Value held = own()["PoolAwardList"];
    const std::string name = text("POOL");
    const auto product = [price = sold["Amount"], name] {
        return Product{awardPool, price, {crossMonopolyMod().eventId()}, name};
    };
    return {.icon = Icon::picture("mark_chest"),
        .title = name,
        .progress = {held.size(), getMonopolyOptionalAwardPool()["AwardLimit"].integer()},
        .awards = held,
        .actions = {store::buyButton({.product = product,
            .isOnOffer = [] { return isRunning() && own()["PoolAwardList"].size() > 0; },
            .left = store::onceUnless([] { return own()["IsUnlockAwardPool"] == 1; }),
            .question = text("POOL_ASK", {{"{num}", held.size()}})})}};
}
}

void showOffers(Sheet& sheet) {
    constexpr int gateScene = 1;
    if (const Value pack = getVitGiftCfg(gateScene)) sheet.row(packRow(pack));
    // The product's number is turned into text for the search by ProductId.
    const Value sold = findRecord(dataMod().getTcData("TcRecharge"), {{"ProductId", std::to_string(awardPool)}});
    if (sold && own()["PoolAwardList"].size() > 0) sheet.row(poolRow(sold));
}
}
