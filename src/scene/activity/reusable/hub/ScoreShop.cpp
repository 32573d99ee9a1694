#include "scene/activity/reusable/hub/ScoreShop.h"

#include "scene/activity/reusable/Counter.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/looks.h"
#include "ui/GameUi.h"
#include "ui/UiCommon.h"

namespace reusable {
// No record tells how often a product was exchanged, so its limit is left to the server.
ScoreShop::ScoreShop(const Edition& ofEdition) : edition(ofEdition), rows(edition.mod().getReusableExchangeCfg()) {
    for (const Value& row : rows.items()) {
        row.remove("LimitType");
        row.merge({{"ShopId", row["Id"]}, {"CostNum", row[edition.isCross ? "Price" : "price"]},
            {"AwardList", Value::list({Value::list({row["ItemType"], row["ItemId"], 1})})}});
    }
    stackPopup().takeBackKey(group(), [this] { close(); });
    createBox({.title = texts()["HUB"]["EXCHANGE"].text(), .shopType = "reusableActivity"});
}

ShopStyle ScoreShop::styleOf(const Value& shopType) const {
    ShopStyle look = ShopStyle::of(shopType);
    look.currency = scorePicture();
    return look;
}

std::int64_t ScoreShop::getRoleLeftGemNum() const {
    return edition.mod().getRoleReusableActivity()["ActivityScore"].integer();
}

void ScoreShop::getCallData(const BuyCall& call) {
    if (costOf(call.nExitemCfg, call.chooseItemNum) > call.nowGem)
        return uiCommon().prompt(texts()["NOT_SCORE"].text());
    edition.mod().itemsExchange(call.nExitemCfg, call.chooseItemNum, [listener = call.listener](const Value& reply) {
        gameUi().showNewGettAwardEffect({.itemList = reply["Award"]});
        listener();
    });
}
}
