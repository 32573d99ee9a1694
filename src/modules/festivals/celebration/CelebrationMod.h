// The anniversary: tasks and gifts pay two kinds of coins, which two exchanges take.
#pragma once
#include "enum/CELEBRATION_ACTIVITY.h"
#include "modules/timed/EventModule.h"

#include <array>
#include <optional>

class CelebrationMod : public EventModule {
public:
    Value eventId() const override { return login.activity["ActivityId"]; }

    void updateCelebrationActivityCfg(const Value& block);
    Value getActivityCfg() const { return login.activity; }
    Value getThemeId() const { return login.activity["ThemeId"]; }
    Value getActivityData() const { return login.lists; }    // of tasks, gifts and products
    void updateActivityData(const Value& changes) { login.lists.merge(changes); }
    Value getRoleData() const { return login.role; }
    void updateRoleData(const Value& changes) { login.role.merge(changes); }

    Value getActiveTaskList() const { return login.tasks; }    // by task type
    Value getDetailTaskData(const Value& taskType, const Value& taskId) const;
    Value getDetailTaskDesc(const Value& taskType) const;
    struct Coins {
        Value common, advanced;    // item ids; none without a theme
    };
    Coins getCelebrationItem() const;
    std::int64_t getItemActivityCount(const Value& itemId) const;
    std::int64_t getRemainExchangeNum(const Value& product) const;
    Value getTcActivityTab() const;
    Value getCelebrationRechargeInfo(const Value& amount) const;

    std::optional<int> getCelebrationActivityStage() const;    // a CELEBRATION_ACTIVITY_STAGE; none before the start
    bool checkCelebrationActivityExist() const;
    bool checkCelebrationInAward() const;

    // Poster and popup come once a login.
    bool checkCelebrationPosterFlag() const;
    void setCelebrationPosterFlag(bool isShown) { login.isPosterShown = isShown; }
    bool getCelebrationPopups() const { return !login.isPopupShown; }    // true until they are shown
    void setCelebrationPopups(bool isShown) { login.isPopupShown = isShown; }

    // Red marks. An exchange has one only until the player has looked at it.
    enum Exchange { luxury = 1, superValue };
    void setLoginRedStatus(Exchange exchange, bool mayBeRed) { login.mayBeRed[exchange - 1] = mayBeRed; }
    std::array<bool, 2> getLoginRedStatus() const { return login.mayBeRed; }
    std::array<bool, 5> getRedList() const;    // of the tabs, in the order of the next five
    bool getLuxuryExchangeRed() const;
    bool getSuperValueExchangeRed() const;
    bool getActiveTaskRed() const;
    bool getActivityGiftRed() const { return bool(login.role["LoginAwardTime"]); }
    bool getDailyGiftRed() const { return bool(login.role["DailyAwardTime"]); }

    void enterCelebrationDialog(Reply done);
    void getLimitGiftAward(const Value& giftId, Reply done);
    void getActiveTaskAward(const Value& taskType, const Value& taskId, Reply done);
    void celebrationExchangeAward(const Value& productId, std::int64_t count, Reply done);

private:
    void init() override;
    void forgetEvent() override { login = {}; }
    void takeLists(const Value& reply);
    bool getExchangeRed(const Value& products, const Value& coin, Exchange exchange) const;

    struct Login {
        Value activity = Value::table(), lists = Value::table(), tasks = Value::table(), role = Value::table();
        std::array<bool, 2> mayBeRed{true, true};
        bool isPosterShown = false, isPopupShown = false;
    };
    Login login;
};

inline CelebrationMod& celebrationMod() { return module<CelebrationMod>(); }
