// The cross-server island: alliances search its grids, fight its bosses and each other. Its records and stages.
#pragma once
#include "modules/timed/EventModule.h"
#include "modules/timed/phases.h"
#include "value/unbuilt.h"

class IslandMod : public EventModule {
public:
    Value eventId() const override { return login.activity["ActivityId"]; }

    // Records. Setting merges field by field; who once is on the roster stays on it.
    Value getIslandActivityData() const { return login.activity; }
    Value getIslandRoleData() const { return login.role; }
    Value getIslandCfgData() const { return login.tables; }
    Value getIslandLocalData() const { return login.local; }
    void setIslandRoleData(const Value& changes) { login.role.merge(changes); }
    void setIslandRoleBloodData(const Value& hp, const Value& maxHp, const Value& lifeNum);
    void setIslandLocalData(const Value& changes) { login.local.merge(changes); }
    void setAutoPopupsFlag(Key name, Value flag) { login.local.make("AutoPopupsFlag").set(name, flag); }
    Value getAutoPopupsFlag(Key name) const { return login.local["AutoPopupsFlag"][name]; }
    bool checkAlliesIsTemp(
        const Value& alliesNo = {}) const;                     // made up for the event; without a number, the player's
    std::string getAlliesName(const Value& alliance) const;    // with `GetType` 1 only its zone stands in brackets
    void syncIslandData(const Value& block);
    void takeIslandReply(const Value& reply);

    void getIslandMainData(Callback<> /*done*/) { unbuilt(); }

    // What the screens remember on this device for the whole event.
    void setThisActivityData(Key mark, Value value) { marks("Island_Data").set(mark, value); }
    Value getThisActivityData(Key mark) const { return marks("Island_Data").get(mark); }

    // Stages. The special one marks stretches in which the screens ask the server for more.
    struct Stage : Phase {
        int special;
    };
    Stage getIslandStage() const;
    bool checkActivityExist() const;
    bool checkActivityInApply() const;
    bool checkActivityInProgress() const;
    bool checkActivityInAward() const;

    // The shop. Its tiers are kept from the first time that there are any.
    Value getSortIsLandShopCfg();
    static int getIslandShopNum(const Value& tiers);    // lines
    Value getIslandGemNum() const { return login.role["Gem"]; }
    Value getIslandShopItemLockStatus(const Value& shopId) const;    // its limit; none while it is locked
    std::int64_t getIslandShopItemBuyCount(const Value& shopId) const;
    Value getIslandShopItemTotalLimitCount(const Value& shopId) const { return shopRow(shopId)["BuyLimit"]; }
    std::int64_t getIslandShopItemLeftLimitCount(const Value& shopId) const;
    void getIsLandShopBuyItemData(const Value& shopId, const Value& itemList, Reply done);    // {type, id, count}

    enum class Ranking { personal = 1, alliance, boss, final };
    Value getRankAwardData(Ranking kind);

    // What the hub asks
    bool getRedPointStatus(Key /*key*/) const { return unbuilt(); }

    // Rankings and their awards
    void getIslandMainRankData(const Value& /*request*/, Reply done) { done(unbuilt()); }
    void getBossRankList(const Value& /*bossId*/, Reply done) { done(unbuilt()); }
    void getIslandMainRankAward(int /*ranking*/, Reply done) { done(unbuilt()); }

private:
    // What begins anew with every login and every event.
    struct Login {
        Value activity = Value::table(), role = Value::table(), tables = Value::table(), local = Value::table();
        Value shopTiers;
    };

    void init() override;
    void forgetEvent() override { login = {}; }
    void mergeIslandActivityData(const Value& changes);
    Value shopRow(const Value& shopId) const;

    Login login;
};

inline IslandMod& islandMod() { return module<IslandMod>(); }
