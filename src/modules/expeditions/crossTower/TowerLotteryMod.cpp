/*
 * Finds the player's lottery row by the round and floor in his role record and counts the tickets
 * he holds for this event. A draw's reply moves round and floor on, so place(), and the price read
 * from it, follow without further work.
 */
#include "modules/expeditions/crossTower/TowerLotteryMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/tables.h"
#include "modules/player/item/ItemMod.h"
#include "value/lists.h"

TowerLotteryMod::TowerLotteryMod() : DailySubject(crossTowerMod()) {}

Value TowerLotteryMod::place() const {
    return crossTower::getTbCrossTowerLotteryShopCfg(role()["LotteryRound"], role()["LotteryFloor"]);
}

std::int64_t TowerLotteryMod::tickets() const {
    return itemMod().getItemNum(ITEMTYPE::ITEM_ACTIVITY, crossTower::lotteryTickets, eventId());
}

void TowerLotteryMod::nineTowerLotteryDraw(Reply done) {
    send(20837, {}, [this, done](const Value& reply) {
        saveAwards(reply);
        role().merge(picked(reply, {"LotteryRound", "LotteryFloor"}));
        takeLeft(reply["RemainItemList"]);
        done(reply);
    });
}
