// The requests and red dots that both editions of the boss activity have.
#pragma once
#include "modules/activities/reusable/ReusableRecords.h"

class ReusableMod : public ReusableRecords {
public:
    enum class Ranking { personal = 1, alliance };

    // Requests. `done` runs only if the server agrees.
    virtual void enterReusableActivityOutside(Reply done) = 0;    // brings what the hub needs
    void enterReusableActivity(Reply done);
    void useReusableActivityItem(const Value& itemId, Reply done, Callback<> failed = {});
    void getBossAwardBox(int boxIndex, Reply done);    // the place among the killed bosses, from 1
    static constexpr int rollWithState = 1;
    void getReusableActivityBossHp(int rollType, Reply done = {});
    void buyReusableItem(const Value& itemId, std::int64_t count, Reply done);
    void itemsExchange(const Value& exchangeRow, std::int64_t count, Reply done);
    void getReusableRank(const Value& activityId, Reply done);
    void getReusableRankData(Ranking ranking, Reply done);
    void getReusableActivityAward(const Value& activityId, Ranking ranking, Reply done);

    virtual Value getReusableExchangeCfg() const = 0;
    virtual bool showsNotices() const = 0;    // whether the tickers ask for news

    // Red dots
    bool reusableActivityShowRedPoint() const;                // a box waits
    bool getReusableActivitySilverPoint() const;              // an item can be had for silver
    std::pair<bool, Value> getReusableRankRedPint() const;    // a rank award waits: any, and by `Ranking`
    void setSilverPoint(bool isAllowed) { kept->role.set("leftSliverPoint", isAllowed); }
    void setReusableActivitySilverPoint(bool isLit);    // makes the screens look at their dots again
    void setReusableRedPoint();                         // tells the main screen's entrance

protected:
    using ReusableRecords::ReusableRecords;

    enum Action { outside = 1, enter, use, box, bossState, buy, exchange, ownRanks, rankList, rankAward };
    int actionId(Action action) const { return names.actionBlock + action; }
    void takeRecords(const Value& reply);
    void takeOutside(const Value& reply);
    void setReusableRankData(const Value& reply);    // a rank that is absent is cleared

    // Where the editions speak differently with the server
    virtual void takeUsedItem(const Value& reply, const Value& sent) = 0;
    virtual void takeRanksOfBossState(const Value& reply) = 0;
    virtual void takeOwnRanks(const Value& reply) = 0;
    virtual Value productFields(const Value& exchangeRow) const = 0;
    virtual Value rankListFields() const { return Value::table(); }

private:
    void takeAttack(const Value& reply, const Value& sent);
};
