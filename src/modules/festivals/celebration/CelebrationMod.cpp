/*
 * Keeps the anniversary in `login` and derives its stage, coin counts and red marks from there.
 * The sync block brings the times and the theme, the reply to 18501 the lists, tasks and role
 * data. Until these are filled, exchanges and tasks have nothing to mark red. Each claim or
 * exchange takes its awards, merges the returned role fields, raises the coin event and calls
 * `done` last.
 */
#include "modules/festivals/celebration/CelebrationMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/phases.h"
#include "tools/time.h"

using namespace CELEBRATION_ACTIVITY::CELEBRATION_ACTIVITY_STAGE;

namespace {
// Called once awards and role data are taken in, so that listeners who count the coins read the
// new number.
void tellCoins() { eventManager().dispatchEvent("update_celebration_coin_num"); }
}

void CelebrationMod::init() {
    // Blocks are merged, which leaves fields they lack untouched, so the data of a former login
    // has to go first.
    login = {};
    updateCelebrationActivityCfg(dataMod().getRoleData("Anniversary"));
}

void CelebrationMod::updateCelebrationActivityCfg(const Value& block) {
    noteEvent(block["ActivityData"]["ActivityId"]);
    login.activity.merge(block["ActivityData"]);
}

Value CelebrationMod::getDetailTaskData(const Value& taskType, const Value& taskId) const {
    return findRecord(login.tasks[taskType], {{"TaskId", taskId}});
}

Value CelebrationMod::getDetailTaskDesc(const Value& taskType) const {
    constexpr int ofAnniversary = 2;
    return findRecord(dataMod().getTcData("TcTaskType"), {{"ClassId", ofAnniversary}, {"TaskType", taskType}});
}

CelebrationMod::Coins CelebrationMod::getCelebrationItem() const {
    const Value theme = findRecord(dataMod().getTcData("TcAnniversaryTheme"), {{"ThemeId", getThemeId()}});
    return {theme["CommonItemId"], theme["AdvancedItemId"]};
}

std::int64_t CelebrationMod::getItemActivityCount(const Value& itemId) const {
    return itemMod().getItemNum(ITEMTYPE::ITEM_ACTIVITY, itemId, itemsId());
}

std::int64_t CelebrationMod::getRemainExchangeNum(const Value& product) const {
    // ProductRecord holds what is left, not what was bought. With a PurchaseLimit of 5, a product
    // without a record gives 5, and one with a record of 2 gives 2.
    return login.role["ProductRecord"][product["ProductId"]].integer(product["PurchaseLimit"].integer());
}

Value CelebrationMod::getTcActivityTab() const { return dataMod().getTcData("TcActivityTab"); }

Value CelebrationMod::getCelebrationRechargeInfo(const Value& amount) const {
    return commonMod().getRechargeInfo("15", amount);
}

std::optional<int> CelebrationMod::getCelebrationActivityStage() const {
    const Value& times = login.activity;
    // The end is set one second after AwardEndTime, so that second still belongs to the award
    // stage: with an AwardEndTime of 1000, ACTIVITY_END starts at 1001.
    const auto phase = currentPhase({{ACTIVITY_PLAY, times["StartTime"]}, {ACTIVITY_AWARD, times["EndTime"]},
        {ACTIVITY_END, dateToSec(times["AwardEndTime"]) + 1}});
    return phase ? std::optional(phase->stage) : std::nullopt;
}

bool CelebrationMod::checkCelebrationActivityExist() const {
    // Before the start there is no stage, and that is treated like the end: the event does not
    // exist yet.
    return getCelebrationActivityStage().value_or(ACTIVITY_END) != ACTIVITY_END;
}

bool CelebrationMod::checkCelebrationInAward() const { return getCelebrationActivityStage() == ACTIVITY_AWARD; }

bool CelebrationMod::checkCelebrationPosterFlag() const {
    return getCelebrationActivityStage() == ACTIVITY_PLAY && !login.isPosterShown;
}

std::array<bool, 5> CelebrationMod::getRedList() const {
    return {getLuxuryExchangeRed(), getSuperValueExchangeRed(), getActiveTaskRed(), getActivityGiftRed(),
        getDailyGiftRed()};
}

bool CelebrationMod::getLuxuryExchangeRed() const {
    return getExchangeRed(login.lists["LuxuryList"], getCelebrationItem().advanced, luxury);
}

bool CelebrationMod::getSuperValueExchangeRed() const {
    return getExchangeRed(login.lists["SuperValueList"], getCelebrationItem().common, superValue);
}

bool CelebrationMod::getExchangeRed(const Value& products, const Value& coin, Exchange exchange) const {
    // Exchange counts from 1 and the array from 0, so luxury has slot 0 and superValue slot 1.
    // Once the mark is switched off, neither coins nor prices matter.
    if (!login.mayBeRed[exchange - 1]) return false;
    const std::int64_t coins = getItemActivityCount(coin);
    // One affordable product is enough: with 30 coins and prices of 50 and 20, the second one
    // makes the mark red.
    for (const Value& product : products.items())
        if (product["Price"].integer() <= coins) return true;
    return false;
}

// The tasks of a type have the ids 1, 2, 3 and so on, and are claimed in that order.
bool CelebrationMod::getActiveTaskRed() const {
    for (const auto& [type, tasks] : login.tasks.fields()) {
        // As claims go in order, only the first unclaimed task has to be checked. With two claimed
        // it is task 3, which is red at a progress of 8 if its ProgressValue is 8. Once the last
        // one is claimed no further id is found, and the type gives no mark.
        const Value next = getDetailTaskData(type, login.role["TaskAwardStat"][type].size() + 1);
        if (next && login.role["TaskProgressRecord"][type].integer() >= next["ProgressValue"].integer()) return true;
    }
    return false;
}

void CelebrationMod::takeLists(const Value& reply) {
    // Each list is replaced, and one that the reply lacks becomes an empty table, so no products
    // or gifts of an earlier reply stay behind here.
    for (const char* list : {"ActiveTaskList", "GiftList", "ProductList", "ItemData"})
        login.lists.set(list, tableOr(reply[list]));
    const Value gifts = reply["GiftList"], products = reply["ProductList"];
    login.lists.merge(
        {{"DailyGift", filtered(gifts, {{"GiftType", 1}})}, {"ActivityGift", filtered(gifts, {{"GiftType", 2}})},
            {"SuperValueList", filtered(products, {{"ProductType", 1}})},
            {"LuxuryList", filtered(products, {{"ProductType", 2}})}});
    // The tasks are grouped only once, until the event is forgotten. On a second visit to the
    // screen, push would append each task again to the list of its type.
    if (login.tasks.size() > 0) return;
    // Tasks of types 1, 1 and 2 become two lists, one with two tasks and one with a single task.
    // Those without a type are left out.
    for (const Value& task : reply["ActiveTaskList"].items())
        if (task["TaskType"]) login.tasks.make(task["TaskType"]).push(task);
}

void CelebrationMod::enterCelebrationDialog(Reply done) {
    send(18501, {}, [=, this](const Value& reply) {
        takeLists(reply);
        updateRoleData(reply["RoleData"]);
        done(reply);
    });
}

void CelebrationMod::getLimitGiftAward(const Value& giftId, Reply done) {
    send(18502, {{"GiftId", giftId}}, [=, this](const Value& reply) {
        itemMod().saveAwardList(reply["AwardList"], itemsId());
        updateRoleData(picked(reply, {"PayRecord", "DailyAwardTime", "LoginAwardTime"}));
        tellCoins();
        done(reply);
    });
}

void CelebrationMod::getActiveTaskAward(const Value& taskType, const Value& taskId, Reply done) {
    send(18503, {{"TaskType", taskType}, {"TaskId", taskId}}, [=, this](const Value& reply) {
        receive(reply["AwardList"]);
        updateRoleData(picked(reply, {"TaskProgressRecord", "TaskAwardStat"}));
        tellCoins();
        done(reply);
    });
}

void CelebrationMod::celebrationExchangeAward(const Value& productId, std::int64_t count, Reply done) {
    send(18504, {{"ProductId", productId}, {"Count", count}}, [=, this](const Value& reply) {
        // AwardList is itself the award here, not a list of awards, so it is wrapped before it is
        // handed on. An empty one is skipped.
        if (const Value award = reply["AwardList"]; award.size() > 0) receive(Value::list({award}));    // a single one
        takeLeft(reply["RemainNum"]);
        // getRemainExchangeNum reads this record, so it is merged before `done` lets the screen
        // show the number left.
        updateRoleData(picked(reply, {"ProductRecord"}));
        tellCoins();
        done(reply);
    });
}
