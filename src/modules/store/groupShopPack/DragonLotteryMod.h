// The dragon-boat lottery: the player chooses a rare award to aim at, draws with tickets that cost gold, and spends the
// tokens of the draws in the lucky shop.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/timed/EventModule.h"

#include <vector>

class DragonLotteryMod : public EventModule {
public:
    static constexpr int ticketId = 8;    // an item of the event, as the tokens are
    Value eventId() const override { return times()["ActivityId"]; }

    // What the login told
    Value getDragonBoatLotteryActivity() const { return login.block.size() > 0 ? login.block : Value(); }
    std::pair<Value, Value> getDragonDailyTime() const { return {times()["StartTime"], getDragonEndTime()}; }
    Value getDragonEndTime() const { return times()["EndTime"]; }
    bool ifActivityEnd() const;
    std::string getGroupShopActivityTimeStr() const;
    Value getGroupShopProCfg() const;                      // all that can be won or exchanged
    Value getGroupShopActivityItem(int itemType) const;    // the skins among it

    // What the hub's entry told
    void takeEntry(const Value& data);
    Value getDragonBoatLotteryData() const { return kept->data; }
    Value getDragonRoleRecord() const;
    bool isOnlyJewellery() const;    // a single rare award, which is hereby chosen
    Value getDragonShopRecord() const { return kept->data["ShopRecord"]; }
    bool getCurrentIDLight(const Value& id) const { return containsId(login.lit, id); }

    std::int64_t getItemActivityCount() const { return countOf(ticketId); }
    std::int64_t getItemSparActivityCount(int level) const;    // tokens of level 1 to 3
    std::int64_t countOf(const Value& itemId) const;

    // The lucky shop: rows {ShopId, TokenType, CostNum, Limit, AwardList}
    Value getEntranceShopCfgDate() const { return login.shop; }
    void updateEntranceShopCfgDate(const Value& fields) { login.shop.merge(tableOr(fields)); }
    bool isExistShopCFG() const { return login.shop["ShopCfg"].size() > 0; }
    struct Shelf {
        std::string title;
        Value rows;
    };
    std::vector<Shelf> groupShopPropClassify() const;    // by token, the highest first
    static Value goodsOf(const Value& row);              // a list of awards, also of a single one
    std::int64_t getExchangeBuyNum(const Value& shopId) const;
    void updateExchangeBuyNum(const Value& shopId, const Value& count);
    bool isMeetExchange(const Value& row, std::int64_t count) const;    // false after telling why not
    bool getExistValidToken() const;                                    // something can be exchanged

    void setDragonRed(bool flag) { login.isFlaggedRed = flag; }
    bool isFlaggedRed() const { return login.isFlaggedRed; }
    bool getDragonRed() const;
    // On the last day: tickets are left; tokens are
    bool showConfirmLeaveBoxOrNot() const { return isLastDay() && getItemActivityCount() > 0; }
    bool activityFinishExitHint() const { return isLastDay() && getExistValidToken(); }

    // The first four are sent only once the hub has been entered.
    void choosePool(const Value& awardId, Reply done = {});
    void buyTicket(std::int64_t count, Reply done = {});
    void lottery(std::int64_t draws, Reply done = {});
    void getTaskActiveAward(const Value& stage, Reply done = {});
    void getLuckyShopChangeAward(const Value& shopId, std::int64_t count, Reply done = {});

private:
    void init() override;
    void forgetEvent() override { kept.clear(); }
    Value times() const { return login.block["ActivityData"]; }
    bool isLastDay() const;
    std::int64_t exchangesLeft(const Value& row) const;
    void play(int action, const Value& fields, Reply agreed);
    void takeRecord(const Value& reply, const char* name);
    void setCount(const Value& itemType, const Value& itemId, const Value& count) const;

    struct Login {
        Value block, shop = Value::table(), lit = {};
        bool isFlaggedRed = false;
    };
    struct Kept {
        Value data;
    };
    Login login;
    KeptForRole<Kept> kept;
};

inline DragonLotteryMod& dragonLotteryMod() { return module<DragonLotteryMod>(); }
