// The festival shop of several servers: products by type, some from a shared stock that is refilled at fixed times of
// the day, and tasks for those who buy.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/timed/Achievements.h"
#include "modules/timed/EventModule.h"
#include "value/lists.h"

class ShopActivityMod : public EventModule {
public:
    Value eventId() const override { return login.activity["ActivityId"]; }
    void setCrossFestivalShopActivity(const Value& block);
    Value getActivityData() const { return login.activity; }
    Value getEndTime() const { return login.activity["EndTime"]; }
    bool ifActivityEnd() const;    // also while there is none
    bool getIfLastDay() const;

    // With `noRequest` it answers at once, with none.
    void enterShopActivity(const Value& productType, Reply done, bool noRequest = false);
    Value getProductData() const { return kept->lists["ProductData"]; }
    Value getProductData(const Value& productId) const;
    Value getRoleBuyData() const { return kept->lists["RoleBuyData"]; }
    Value getRoleBuyData(const Value& productId) const;    // an empty record if none was bought
    void sortItemGroup(const Value& wrapped) const;        // {itemData: a product with its `BuyTimes`} each
    static bool tellIfHas(const Value& itemType, const Value& itemId);    // another one would be of no use

    // `refreshed` runs when the purchase failed because the stock was not as it was shown.
    struct Purchase {
        Value productId, buyTimes, count, productType;
    };
    void buyItem(const Purchase& purchase, Reply done, Callback<> refreshed = {});
    Value getHistoryData() const { return kept->lists["HistoryData"]; }    // who bought what
    void getNoticeData(Reply done);

    // The shared stock
    std::int64_t getSnapUpProductRemaining(const Value& productType, const Value& productId) const;
    void setSnapUpProductRemaining(const Value& productType, const Value& productId, const Value& count);
    Value getNextRefreshTime(const Value& refreshTimes) const;    // a date-time text; none if no refill is to come
    bool ifShowUpdateNotice(const Value& products) const;         // a refill is about to come

    // Tasks
    Value getTaskCfg() const { return kept->lists["TaskCfg"]; }
    Value getTaskData() const { return kept->lists["TaskData"]; }
    Value sortTaskCfgByTaskType() const;
    Value getSortTask() const;                         // those in progress, the claimable ones, the claimed ones
    StepState classifyTask(const Value& row) const;    // and writes it into the row as `status`
    std::int64_t getSelfProgressValue(const Value& taskType) const;
    static Value getTcCrossFestivalShopTask(const Value& taskType, const Value& taskId);
    void getActiveAward(const Value& taskId, const Value& taskType, Reply done);
    void clean() { kept->lists.set("TaskCfg", {}); }

    bool ifHasCanGet() const;
    bool ifShowRedPoint() const { return ifHasCanGet() || login.isAwardRed; }
    void updateAwardRed(bool isRed) { login.isAwardRed = isRed; }

    // What the screens remember until the next login
    void setClickStatus(bool flag) { login.isClicked = flag; }
    bool getClickStatus() const { return login.isClicked; }
    void setShowBoxFlag(bool wasShown) { login.hasInvited = wasShown; }
    bool checkShowJoinBox() const { return !ifActivityEnd() && !login.hasInvited; }

private:
    struct Login {
        Value activity, activityId;
        bool isAwardRed = false, isClicked = false, hasInvited = false;
    };
    struct Kept {
        Value lists = Value::table(), stock = Value::table();    // by their names in replies; by product type
    };

    void init() override;
    void forgetEvent() override { kept.clear(); }
    void takePurchase(const Value& productType, const Value& reply);

    Login login;
    KeptForRole<Kept> kept;
};

inline ShopActivityMod& shopActivityMod() { return module<ShopActivityMod>(); }
