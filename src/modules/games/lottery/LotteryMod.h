// The lottery of several servers. In its daily hours tickets draw from the pool that the player has chosen.
#pragma once
#include "enum/LOTTERY_ACTIVITY.h"
#include "modules/timed/EventModule.h"
#include "modules/timed/phases.h"
#include "value/lists.h"

#include <optional>

class LotteryMod : public EventModule {
public:
    enum Request { buyTicket = 18812, changePool = 18813 };
    static constexpr int ticketId = 1, coinId = 96;    // an item of the event, and a special one
    static constexpr int sharing = 5;                  // the `TaskType` of sharing a result
    Value eventId() const override { return activityId; }

    // The event
    Value getActivityData() const { return login.activity; }
    void updateActivityData(const Value& changes);
    Value getEndTime() const { return login.activity["EndTime"]; }
    Value getOpenTime() const { return login.activity["OpenTime"]; }
    PlayTimes playTimes() const { return {login.activity, hours()}; }
    void setCrossLotteryCoreAward(const Value& award) { coreAward = award; }
    Value getCrossLotteryCoreAward() const { return coreAward; }

    std::optional<int> getLotteryActivityStage() const;             // none before the start
    std::optional<int> getLotteryDailySatge() const;                // none outside the days of play
    std::pair<std::string, std::string> getActivityTime() const;    // today's opening and closing
    bool checkLotteryActivityExist() const;
    bool checkLotteryActivityInProgress() const;
    bool checkLotteryActivityInAward() const;
    bool isOpenNow() const { return getLotteryDailySatge() == LOTTERY_ACTIVITY::LOTTERY_DAILY_STAGE::DAY_OPEN; }
    bool ifActivityEnd() const;
    bool checkShowJoinBox() const { return getEndTime() && isOpenNow() && !login.hasShownJoinBox; }
    bool showConfirmLeaveBoxOrNot() const;    // tickets are left in the last hours
    bool showShareAwardBoxOrNot() const { return login.shareTask["ProgressValue"].number() < 1; }

    // The player
    Value getRoleData() const { return login.role; }
    Value getRoleData(Key key) const { return login.role[key]; }
    std::int64_t getItemActivityCount() const;    // of tickets
    static Value getCrossLotteryTicketConsume();
    void enterLottery(Reply done = {});
    void enterLotterySecond(Reply done = {});
    void drawLottery(int count, Reply done = {});
    void goldBuyIcon(Reply done = {});
    void shareResult(Reply done = {});

    // Pools. Their entries are {type, id, count, weight}; core awards and mini awards both begin with the first.
    Value getPoolCfg() const { return login.pool.size() > 0 ? login.pool : Value(); }
    Value getPoolCfg(Key key) const { return login.pool[key] ? login.pool[key] : getPoolCfg(); }
    Value getPoolCfgList() const { return login.pools; }
    static Value getOnePoolCoreAward(const Value& pool);
    static Value getOnePoolMiniAward(const Value& pool);
    static Value getOnePoolMinisterAwardList(const Value& pool);    // {isMinister, id, itemId}: whom the latter recruit
    Value getCoreAward() const { return getOnePoolCoreAward(login.pool); }
    Value getMiniAward() const { return getOnePoolMiniAward(login.pool); }
    Value getMinisterAwardList() const { return getOnePoolMinisterAwardList(login.pool); }
    static double calAwardWeight(const Value& pool, int position);    // its chance, rounded up to four places
    void getPoolCfgFunc(Reply done = {});
    void choosePool(const Value& pool, Reply done = {});

    // Awards for the number of draws. Their `status` is 1 claimable, 2 claimed, 3 not reached.
    Value getAchievementCfg() const { return login.countAwards; }
    Value getSortAchievementCfg() const;
    void getLotteryProcessWard(const Value& stageId, Reply done = {});
    bool getAchievementRed() const { return login.isAchievementRed; }
    void setAchievementRed(bool isRed) { login.isAchievementRed = isRed; }

    // Tasks. Their `status` is a `StepState`.
    void classifyTask(const Value& row) const;
    Value sortTaskCfgByTaskType() const;
    std::int64_t getSelfProgressValue(const Value& taskType) const;
    static Value getTcCrossLotteryTask(const Value& taskType, const Value& taskId);
    void enterActivityTask(Reply done = {});
    void getActiveAward(const Value& taskId, const Value& taskType, Reply done = {});    // a refusal calls back, too
    bool getTaskRed() const { return login.isTaskRed; }
    void setTaskRed(bool isRed) { login.isTaskRed = isRed; }

    // The shop
    Value getShopCfgData() const { return login.goods; }
    std::int64_t exchangeItemCount(const Value& productId) const;
    void setRoleShopData(const Value& record) { putRecord(login.purchases, "ProductId", record); }
    void enterShop(Reply done = {});
    void buyItem(const Value& productId, std::int64_t count, Reply done = {});

    // The ranking
    Value getRank() const { return login.ranking["Rank"]; }
    Value getRankList() const { return login.ranking["RankList"]; }
    Value getScore() const { return login.ranking["Score"] ? login.ranking["Score"] : login.role["Score"]; }
    Value lotteryRankActivityDate() const;    // for the rank-award popup
    void getRankInfo(Reply done = {}) { getRankInfo({}, {}, done); }
    void getRankInfo(const Value& start, const Value& end, Reply done);
    void getLotteryRankAward(Reply done = {});

    // What screens keep here
    void setClickStatus(Key key, const Value& value) { login.clicks.set(key, value); }
    Value getClickStatus(Key key) const { return login.clicks[key]; }
    void setGoldBuyStatus(bool flag) { login.buysUnasked = flag; }
    bool getGoldBuyStatus() const { return login.buysUnasked; }    // true: without asking
    void setConfirmLeaveStatus(bool flag) { login.leavesUnasked = flag; }
    bool getConfirmLeaveStatus() const { return login.leavesUnasked; }    // true: without asking
    void setShowBoxFlag(bool flag) { login.hasShownJoinBox = flag; }
    void setEnterType(const Value& type) { login.enterType = type; }
    Value getEnterType() const { return login.enterType; }

private:
    void init() override;
    void forgetEvent() override { login = {}; }
    Value hours() const;

    struct Login {
        Value activity = Value::table(), role, ranking, pool, pools, tasks, taskRows, goods, enterType;
        Value countAwards = Value::table(), purchases = Value::table(), shareTask = Value::table();
        Value clicks = Value::table();
        bool isAchievementRed = false, isTaskRed = false;
        bool buysUnasked = false, leavesUnasked = false, hasShownJoinBox = false;
    };
    Login login;
    Value activityId, coreAward;    // the id is that of the login or the last sync, whatever the entry tells
    PushLabel shares;
};

inline LotteryMod& lotteryMod() { return module<LotteryMod>(); }
