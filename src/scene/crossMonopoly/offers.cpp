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
    const auto left = [id = pack["CashGiftId"], limit = pack["LimitTimes"]]() -> std::optional<std::int64_t> {
        if (!limit) return std::nullopt;
        return limit.integer() -
               findById(own()["ActivityCashGiftRecords"], "CashGiftId", id)["DailyPurchaseTimes"].integer();
    };
    const Product product{
        cashGift, pack["Amount"], {crossMonopolyMod().eventId(), pack["CashGiftId"]}, text("STAMINA_PACK")};
    return {.icon = Icon::picture("mark_potion"),
        .title = product.name,
        .detail = store::leftText(left()),
        .awards = pack["AwardList"],
        .actions = {store::buyButton({product, isRunning, left})}};
}

// It pays once, and takes no prizes afterwards.
Row poolRow(const Value& sold) {
    const Value held = own()["PoolAwardList"];
    const Product product{awardPool, sold["Amount"], {crossMonopolyMod().eventId()}, text("POOL")};
    return {.icon = Icon::picture("mark_chest"),
        .title = product.name,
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
    const Value sold = findRecord(dataMod().getTcData("TcRecharge"), {{"ProductId", std::to_string(awardPool)}});
    if (sold && own()["PoolAwardList"].size() > 0) sheet.row(poolRow(sold));
}
}
