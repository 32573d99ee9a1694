/*
 * Lists what the two shops sell, judges what can be bought and with which coins, sends purchases,
 * and keeps the packs and choice of figures. Shop rows come from the server's table through one
 * filter by shop type, while the bought counts come from the activity record. The coin check and
 * the senior list combine the two sources or the item counts on each call, so they follow the
 * records. The packs of the figures must be collected once before one can be looked up.
 */
#include "modules/games/fishGames/FishShopMod.h"

#include "enum/ACTIVITY_TYPE.h"
#include "enum/FISH_GAMES.h"
#include "enum/ITEMTYPE.h"
#include "modules/games/fishGames/tables.h"
#include "modules/player/imageGuide/ImageGuideMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/headUnlocks.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/purchases.h"
#include "modules/timed/tableRows.h"
#include "tools/firstOf.h"
#include "tools/lists.h"

#include <tuple>

using namespace fishGames;
using namespace FISH_GAMES;

namespace {
// The same two fields are taken in by hand in fishGamesShopBuyItem, so a change of action or field
// name concerns both places.
const AwardFields ofFishShop{{{21329}, {"AwardList", "ItemAward"}}};

Value rowsOf(FishShopMod::ShopType shop) {
    return filtered(getCrossFishGamesTbData("TbCrossFishShopCfg"), {{"ShopType", shop}});
}
}

// Gold and cash give an empty value, which getIsEnoughCoin uses to pass over their rows.
Value FishShopMod::coinOf(const Value& buyType) {
    if (buyType == ordinaryCoins) return ORDINARY_COIN;
    if (buyType == seniorCoins) return SENIOR_COIN;
    return buyType == superCoins ? Value(SUPER_COIN) : Value();
}

Value FishShopMod::getCoinName() {
    const auto nameOf = [](int coin) { return getFishGamesCfg("TcItemActivity", coin)["Name"].text(); };
    return Value::list({nameOf(ORDINARY_COIN), nameOf(SENIOR_COIN), nameOf(SUPER_COIN)});
}

Value FishShopMod::getFishGamesShopCfg() {
    const Value rows = rowsOf(normal), shelves = Value::list({Value::table(), Value::table(), Value::table()});
    // The negated LimitType puts higher limit types first; within one type the lower ShopId leads.
    sortBy(rows, [](const Value& row) { return std::pair(-row["LimitType"].integer(), row["ShopId"].integer()); });
    // Shelves count from 1. Gold (3), cash (4) and super coins (5) all land on the third.
    for (const Value& row : rows.items())
        shelves[row["BuyType"] == ordinaryCoins ? 1 : row["BuyType"] == seniorCoins ? 2 : 3].push(row);
    return shelves;
}

Value FishShopMod::getFishGamesSeniorShopCfg() const {
    // The status is written into the rows, so this works on a copy and leaves the table as the
    // server gave it.
    const Value rows = rowsOf(senior).copy();
    for (const Value& row : rows.items()) row.set("buyStatus", getFishGamesShopBuyStat(senior, row));
    sortBy(rows, [](const Value& row) {
        return std::tuple(row["buyStatus"]["statusId"].integer(), row["BuyType"].integer(), row["ShopId"].integer());
    });
    return rows;
}

Value FishShopMod::getFishGamesShopData(ShopType shop) const { return tableOr(activity()["ShopBuyStat"][shop]); }

Value FishShopMod::getFishGamesShopBuyStat(ShopType shop, const Value& row) const {
    // A row without a ShopId has no purchases to look up, so it gets a status of zeros with its
    // own limit type.
    if (!row["ShopId"])
        return {{"limitType", row["LimitType"].integer()}, {"remainNum", 0}, {"buyNum", 0}, {"statusId", 0}};
    return buyState(row["LimitType"].integer(), row["LimitTimes"].integer(),
        getFishGamesShopData(shop)[row["ShopId"].integer()].integer());
}

// One affordable row is enough, and each price is held against its own coin. With 50 ordinary
// coins and a row at 10 of them the answer is true, but not if withOrdinary is false and no other
// row can be paid.
bool FishShopMod::getIsEnoughCoin(bool withOrdinary) const {
    for (const Value& row : rowsOf(normal).items()) {
        const Value coin = coinOf(row["BuyType"]);
        if (coin && (withOrdinary || coin != ORDINARY_COIN) &&
            row["CostNum"].integer() <= getFishGamesItemActivityCount(coin))
            return true;
    }
    return false;
}

// A matching amount gives a single row, otherwise the result is the whole filtered list, so a
// caller must know which of the two it asked for.
Value FishShopMod::getCashRechargeInfo(const Value& amount) {
    const Value products =
        filter(configTable("TcRecharge"), [](const Value& row) { return isSameId(row["ProductId"], 28); });
    return firstOf({findRecord(products, {{"Amount", amount}}), products});
}

// The head must be held now and also have been unlocked often enough. With ForeverUnlockTimes 3,
// two unlocks are too few and the third makes it permanent.
bool FishShopMod::getHeadIsPermanent(const Value& row) {
    return itemMod().getItemNum(ITEMTYPE::HEAD_ITEM, row["ItemId"]) > 0 &&
           row["ForeverUnlockTimes"].integer() <= unlocksOfHead(row["ItemId"])["UnlockTimes"].integer();
}

void FishShopMod::fishGamesShopBuyItem(const Value& purchase, Reply done) {
    // The records are already updated when this runs, and `done` comes last so that it finds the
    // awards taken in as well.
    sendAndApply(21329, picked(purchase, {"ShopType", "ShopId", "Count"}), [this, done](const Value& reply) {
        receive(reply["AwardList"]);
        takeLeft(reply["RemainItemList"]);
        takeHead(reply["ItemAward"]);
        done(reply);
    });
}

// Run this before getFishImageAmount. Packs are keyed by the figure's id as text, as the lookup
// does it, and of two packs for one figure the later in the table stays.
void FishShopMod::initFishImageAmount() {
    constexpr int ofFigures = 2;
    const Value byFigure = activity().make("imageGuideAmountInfo");
    for (const Value& pack : configTable("TcActivityCashGift").items())
        if (pack["ActivityType"] == ACTIVITY_TYPE::CROSS_FISH_GAME && pack["SceneId"] == ofFigures &&
            pack["Tag"]["FigureId"])
            byFigure.set(pack["Tag"]["FigureId"].text(), pack);
}

Value FishShopMod::getFishImageAmount(const Value& figureId) const {
    return activity()["imageGuideAmountInfo"][figureId.text()];
}

bool FishShopMod::getFishImageUnlocked(const Value& figureId) const {
    return bool(imageGuideMod().getImageGuideUnlockList(eventId())[figureId.text()]);
}

void FishShopMod::selectFishGamesCharacter(const Value& characterId, Reply done) {
    send(21327, {{"CharacterId", characterId}}, [characterId, done](const Value& reply) {
        // This request goes through plain `send`, so the choice is written here from the request,
        // before `done` can read it back.
        role().set("CharacterId", characterId);
        done(reply);
    });
}
