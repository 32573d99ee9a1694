/*
 * Fits the hunt's points into the common exchange shop. The constructor turns the hunt table into
 * rows in the shape the base class works with, and only then creates the box. Prices come from
 * huntMod, as they depend on how many pieces were exchanged before. A purchase checks the points,
 * sends the request, prices the row anew and then tells the listener.
 */
#include "scene/shop/HuntShop.h"

#include "configs/CfgManager.h"
#include "modules/court/hunt/HuntMod.h"
#include "modules/court/hunt/HuntRequestMod.h"
#include "modules/session/data/DataMod.h"
#include "ui/widgets/UiCommon.h"

namespace {
constexpr int byScore = 1, mostAtOnce = 99;
enum Words { title = 2, tooFewPoints = 3 };

std::string say(Words words) { return cfgManager().contents("HUNT")["EXCHANGE"][int(words)].text(); }

// CostNum holds for the next piece only, so it must be set again after each purchase.
void priceNextPiece(const Value& row) { row.set("CostNum", huntMod().getItemNeedScore(row["Id"])); }
}

HuntShop::HuntShop(Group& parent, Callback<> onClose) : ExchangeShop(parent.add<Group>()) {
    for (Value entry : dataMod().getTcData("TcHuntShop").items()) {
        // The row gets fields of its own below, so a copy is taken and the loaded table stays as
        // it was.
        const Value row = entry.copy();
        row.set("ShopId", row["Id"]);
        row.set("AwardList", Value::list({Value::list({row["ItemType"], row["ItemId"], 1})}));
        priceNextPiece(row);
        rows.push(row);
    }
    createBox({.title = say(title), .shopType = "hunt", .needArrow = true, .closeListener = std::move(onClose)});
}

DisplayPtr HuntShop::bottomTip() {
    constexpr Point belowButton{926, 592};
    const auto tip = std::make_shared<Text>(cfgManager().contents("HUNT")["PRICES_RISE"].text(),
        TextStyle{.size = 16, .colour = Colour::body, .width = 320});
    tip->setXY(belowButton.x, belowButton.y);
    return tip;
}

std::int64_t HuntShop::getRoleLeftGemNum() const { return huntMod().getRoleHuntInfo("CanUseScore").integer(); }

std::int64_t HuntShop::costOf(const Value& row, std::int64_t count) const {
    // The last piece wanted, counted from 0: after 4 exchanges, 3 more are pieces 4, 5 and 6, so 4
    // + 3 - 1 = 6 is passed.
    return huntMod().getItemNeedAllScore(row["Id"], huntMod().exchangeItemCount(row["Id"]) + count - 1);
}

std::int64_t HuntShop::affordableCount(const Value& row) const {
    return huntMod().getItemcanChangeCount(getRoleLeftGemNum(), row["Id"], mostAtOnce);
}

void HuntShop::getCallData(const BuyCall& call) {
    if (costOf(call.nExitemCfg, call.chooseItemNum) > call.nowGem) return uiCommon().prompt(say(tooFewPoints));
    huntRequestMod().exchangeItems(byScore, call.nExitemCfg, call.chooseItemNum, [call](Value) {
        // Must come before the listener, which would otherwise find the old price in the row.
        priceNextPiece(call.nExitemCfg);
        call.listener();
    });
}
