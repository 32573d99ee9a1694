// The costume shop: ordinary goods, which change from time to time, and privileges, which are offered for a while. What
// the shop showed is kept until the player leaves it.
#pragma once
#include "modules/Module.h"
#include "net/PushMod.h"

class CostumeShopMod : public Module {
public:
    enum Kind { ministers = 1, consorts = 2 };

    // `done` gets the server's record with `costumeListData`, the goods in their order. The ordinary ones are those that
    // the server lists, or, in the second form, those of the channel's pool.
    void getCostumeShopData(int shopKind, Reply done = {}) { open(shopKind, false, done); }
    void getCostumeShopData2(int shopKind, Reply done = {}) { open(shopKind, true, done); }
    void setCostumeShopData(int shopKind, const Value& shop) const { login.shops.set(shopKind, shop); }
    void leaveShop();                // which forgets the ranks, too
    int countDueRenewals() const;    // of the shops whose goods have changed since they were fetched

    Value getCostumeShopCfg(int shopKind) const;       // the pool: lists of item type, item id, limit and count bought
    Value getCostumeShopIdList(int shopKind) const;    // "type_id" of each
    static int getGoodsIndex(const Value& goodsList, const Value& goods);    // 1 if they are not there

    // Whether one more of it could still unlock or raise its costume. Goods that belong to none always are.
    static bool isOfUse(const Value& itemType, const Value& itemId);
    void getCostumeUnlockedItem(
        int costumeType, const Value& itemType, const Value& itemId, const Value& isPrivilege, Reply done = {});

private:
    // What begins anew with every login, and when the shop is left.
    struct Login {
        Value shops = Value::table(), renewals = Value::table();    // by kind; when they next change
        PushLabel news;
    };

    void init() override { login = {}; }
    void open(int shopKind, bool fromPool, const Reply& done);

    Login login;
};

inline CostumeShopMod& costumeShopMod() { return module<CostumeShopMod>(); }
