// Festival cards: one that is bought pays an award a day, from the day of its purchase. Each is a tab of the gift hub.
#pragma once
#include "modules/Module.h"

#include <vector>

class WeeklyCardMod : public Module {
public:
    static constexpr const char* productKind = "19";

    // The block: {ShowRed, ActivityList, ShowIcon}
    Value getActivityCfg();    // with `ShowIcon` worked out anew
    void updateActivityCfg(Key name, const Value& value) { login.block.set(name, value); }
    void updateActivityCfg(const Value& block);
    void updateSpecCfg(const Value& block);
    void updateRechargeCfg(const Value& purchase);
    Value getWeeklyCardInfo(const Value& activityId) const;

    // The cards that are on sale or still pay
    struct Tab {
        std::string tab, name;
        Value card;
    };
    std::vector<Tab> getActivityList();
    Tab getOffer();    // the first that the player can still buy; without a card: none
    static std::string tabKeyOf(const Value& card) { return "weekly_card_" + card["ActivityId"].text(); }

    struct Opening {
        bool isOpen;
        std::int64_t paysUntil;    // 0 unless it was bought and still pays
    };
    static Opening judgeActivityOpen(const Value& card);
    static bool isBought(const Value& card);
    static bool isClaimed(const Value& card, int day);
    static bool canClaim(const Value& card, int day);
    void getDayAward(const Value& card, int day, Reply done);    // saves the awards, but shows none

    // Red dots. A card that is not bought has one each day, until its tab was visited.
    static bool jugdeActivityRed(const Value& card);
    static bool jugdeDayLoginRed(const Value& card);
    static void setDayLoginRed(const Value& card);
    bool getAllDayLoginRed() const;
    struct RedTest {
        std::string key;    // of its tab in the gift hub
        std::function<bool()> fun;
    };
    std::vector<RedTest> getActivityRedList() const;
    bool getSummaryRed(bool fromServer = false);
    bool getWeeklyCardRed() const { return isRed; }    // as last worked out
    void setWeeklyCardRed(bool flag) { isRed = flag; }

    bool getPosterShowFlag() const;
    void setPosterShowFlag(bool mayShow) { login.mayShowPoster = mayShow; }
    static std::string getAssetsPath(const Value& card, const std::string& file = {});
    Value getActivityReplaceTxt(const std::string& tabKey) const;    // {name, time: its days}
    static Value getWeeklyCardRechargeInfo(const Value& amount);

private:
    struct Login {
        Value block = Value::table();
        bool mayShowPoster = true;
    };

    void init() override;
    Value cards() const { return login.block["ActivityList"]; }

    Login login;
    bool isRed = false;
};

inline WeeklyCardMod& weeklyCardMod() { return module<WeeklyCardMod>(); }
