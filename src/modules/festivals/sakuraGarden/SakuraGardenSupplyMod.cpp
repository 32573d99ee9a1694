/*
 * Brings in garden items from daily tasks and the shop, and keeps the progress and purchases that
 * go with them. The state lies in the Supply of sakuraGardenMod(), so it goes when that module
 * resets its login. Replies to the entering requests fill it, and the queries read it through a
 * fresh Achievements object for one day. Awards from a task or a purchase go through stock, which
 * saves them, refreshes the item flag and shows them before the caller's callback runs.
 */
#include "modules/festivals/sakuraGarden/SakuraGardenSupplyMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/festivals/sakuraGarden/SakuraGardenCfgMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/lateReplies.h"
#include "ui/GameUi.h"
#include "value/lists.h"

namespace {
// The two ids are those of getDailyTaskAward and buyShopItem, whose replies carry their awards in
// AwardList.
const AwardFields ofSupplies{{{22208, 22210}, {"AwardList"}}};

SakuraGardenMod::Supply& supply() { return sakuraGardenMod().supply(); }

// Type and id must both match the item saved on the device, and only garden items count.
bool bringsRememberedItem(const Value& awards) {
    const Value item = sakuraGardenMod().getSaveUseItem();
    return item["itemType"] == ITEMTYPE::SAKURA_GARDEN_ITEM &&
           findRecord(
               ItemMod::changeItemNumToDic(awards), {{"ItemType", item["itemType"]}, {"ItemId", item["itemId"]}});
}
}

Achievements SakuraGardenSupplyMod::tasksOf(const Value& dayId) const {
    // Table rows and task entries are narrowed to the day, but the claimed steps are passed whole,
    // as they are kept by task type.
    return {sakuraGardenCfgMod().getDailyTaskAwardList(dayId), filtered(supply().tasks->list, {{"DayId", dayId}}),
        supply().tasks->claimedSteps};
}

std::int64_t SakuraGardenSupplyMod::getSubAchievementStatus(const Value& taskType) const {
    return supply().tasks->claimedSteps[taskType].integer();
}

std::int64_t SakuraGardenSupplyMod::getSubAchievementAchieveNum(const Value& taskType, const Value& dayId) const {
    return tasksOf(dayId).reachedOf(taskType);
}

StepState SakuraGardenSupplyMod::getSakuraGardenBtnStatus(const Value& row, const Value& dayId) const {
    return tasksOf(dayId).stateOf(row);
}

void SakuraGardenSupplyMod::setAchievementTaskRed(const Value& dayId) {
    // TaskRed is overwritten with the answer for this one day, so the day passed last decides the
    // flag.
    sakuraGardenMod().setRedData({{"TaskRed", tasksOf(dayId).canClaim()}});
}

Value SakuraGardenSupplyMod::getShopRoleRecord(const Value& productId) const {
    return findRecord(supply().purchases, {{"ProductId", productId}});
}

void SakuraGardenSupplyMod::setShopRoleRecord(const Value& purchase) {
    putRecord(supply().purchases, "ProductId", purchase);
}

// Garden items come without "item_save"; whatever else is among them is saved as everywhere.
void SakuraGardenSupplyMod::stock(const Value& awards) {
    const Value others = Value::table();
    for (const Value& award : awards.items()) {
        // Copied because an ActivityId may be added below, while the untouched awards are still
        // needed for the effect and the caller.
        const Value item = ItemMod::getItemInfoDict(award).copy();
        // An id sent by the server wins; otherwise the item is booked under the event's own, where
        // countOf looks for it.
        if (!item["ActivityId"]) item.set("ActivityId", itemsId());
        if (item["ItemType"] == ITEMTYPE::SAKURA_GARDEN_ITEM) itemMod().addCrossItemActivity(item);
        else others.push(item);
    }
    itemMod().saveAwardList(others);
    // Has to follow the saving, since it counts the items anew.
    sakuraGardenMod().getItemRed();
    // Shows garden items and others together, as sent. An empty list opens no effect.
    if (awards.size() > 0) gameUi().showNewGettAwardEffect({.itemList = awards});
}

void SakuraGardenSupplyMod::enterDailyTask(Reply done) {
    send(22207, {}, [=](const Value& reply) {
        // A field that the reply lacks leaves the kept value as it is.
        if (const Value claimed = reply["DailyAwardStatus"]) supply().tasks->claimedSteps = claimed;
        if (const Value tasks = reply["DailyTaskList"]) supply().tasks->list = tasks;
        done(reply);
    });
}

void SakuraGardenSupplyMod::getDailyTaskAward(const Value& taskType, int step, Reply done) {
    send(22208, {{"TaskType", taskType}, {"Index", step}}, [=, this](const Value& reply) {
        // The server's claimed steps replace the kept ones; the step asked for is not added here.
        if (const Value claimed = reply["DailyAwardStatus"]) supply().tasks->claimedSteps = claimed;
        stock(reply["AwardList"]);
        // Sent after stock, so that listeners find the item already counted.
        if (bringsRememberedItem(reply["AwardList"])) eventManager().dispatchEvent("create_btn_show", true);
        done(reply);
    });
}

void SakuraGardenSupplyMod::enterSakuraGardenShop(Reply done) {
    send(22209, {}, [=](const Value& reply) {
        // A reply without the list keeps the purchases known so far.
        if (const Value purchases = reply["ShopRoleRecordList"]) supply().purchases = tableOr(purchases);
        done(reply);
    });
}

void SakuraGardenSupplyMod::buyShopItem(const Value& productId, std::int64_t count, Reply done) {
    send(22210, {{"ProductId", productId}, {"Count", count}}, [=, this](const Value& reply) {
        stock(reply["AwardList"]);
        takeLeft(reply["RemainItemList"]);
        setShopRoleRecord(reply["RoleShopRecord"]);
        done(reply);
    });
}
