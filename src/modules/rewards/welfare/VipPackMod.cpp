/*
 * Keeps the pack data and the player's pack record for the login, and derives from them the packs
 * left and the tab to open. The requests for the free pack and the daily award replace that record
 * from their answers before they show the goods and call back.
 */
#include "modules/rewards/welfare/VipPackMod.h"

#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/welfare/WelfareMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/firstOf.h"
#include "ui/GameUi.h"
#include "value/lists.h"

void VipPackMod::init() {
    login = {};
    // Must follow the reset above, which would clear the badge again.
    setLimitPurchseRed(dataMod().getRoleData("VipLimitGiftRed"));
}

void VipPackMod::getVipLimitGiftData(Reply done) {
    send(13300, {}, [=, this](const Value& reply) {
        takeGiftData(reply["VipLimitGiftData"]);
        welfareMod().receiveFrames(reply);    // the server gives them once, to whoever asks first
        done(reply);
    });
}

void VipPackMod::takeGiftData(const Value& giftData) {
    // An answer without gift data keeps what is there, and the role record below is then left
    // alone as well.
    if (giftData) login.giftData = giftData;
    setRoleRecord(giftData["RoleRecord"]);
}

void VipPackMod::setRoleRecord(const Value& record) {
    // An answer without a record must not wipe the counts of bought packs.
    if (record.isTable()) login.roleRecord = record;
}

Value VipPackMod::getTcVipLimitGiftCfg() const { return tableOr(dataMod().getTcData("TcVipLimitGiftCfg")); }

Value VipPackMod::getVipLimitGiftCfgByLv(const Value& vipLv) const {
    return tableOr(findRecord(getTcVipLimitGiftCfg(), {{"VipLv", vipLv}}));
}

std::int64_t VipPackMod::getVipLimitNum(const Value& vipLv) const {
    // A limit of 5 with 2 bought leaves 3. A level without a row has a limit of 0, and one never
    // bought from counts as 0 bought.
    return getVipLimitGiftCfgByLv(vipLv)["LimitBuyCount"].integer() - login.roleRecord["BuyVipDict"][vipLv].integer();
}

std::int64_t VipPackMod::getVipPackTab() const {
    const std::int64_t level = roleMod().getVipLv();
    const bool isLast = level >= getTcVipLimitGiftCfg().size() - 1;
    // Tabs run one ahead of levels. Level 3 opens tab 4 while packs are left and tab 5 once they
    // are sold out; the last level has no further tab and keeps its own.
    return level + (isLast || getVipLimitNum(level) > 0 ? 1 : 2);
}

// Falls back to 1 when the record says nothing.
Value VipPackMod::getFreeVipState() const { return firstOf({login.roleRecord["IsGetWelfare"], 1}); }

void VipPackMod::getFreeVipPack(const Value& vipLv, Reply done) {
    send(21003, {{"VipLv", vipLv}}, [=, this](const Value& reply) {
        setRoleRecord(reply["RoleRecord"]);
        itemMod().saveAwardList(reply["Goods"]);
        gameUi().awardPopupBox2(reply["Goods"], cfgManager().contents("VIP")["FREE_PACK"].text());
        done(reply);
    });
}

void VipPackMod::getDailyAward(Point button, Reply done) {
    send(21001, {}, [=, this](const Value& reply) {
        setRoleRecord(reply["RoleRecord"]);
        itemMod().saveAwardList(reply["Goods"]);
        gameUi().showNewGettAwardEffect({.itemList = reply["Goods"], .setX = button.x, .setY = button.y + 5});
        done(reply);
    });
}
