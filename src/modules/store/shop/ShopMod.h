// The item shop: goods and gift packs for gold.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"

class ShopMod : public Module {
public:
    // The rows of TcShop, less those whose goods belong to a feature that is off
    Value getTcShopCfg() const;
    Value getSingleShopCfg(const Value& id) const;
    bool isInShop(const Value& itemType, const Value& itemId) const;
    Value getShopItemMaxNum(const Value& id) const { return getSingleShopCfg(id)["MaxNum"]; }
    std::int64_t getShopItemVipLimitNum(const Value& id, const Value& vipLv = {}) const;    // none: the player's level
    static bool getChangeSexNewFlag();

    void enterShop(Callback<> done);
    void buyItem(const Value& request, Reply done);    // {ShopId, ItemCfgId} and whatever else is to be sent
    std::int64_t getBuyNum(const Value& shopId) const;
    void setBuyNum(const Value& shopId, const Value& count);

    void getGiftData(Reply done, Callback<> over = {});    // `over`: there are no gifts any more
    void buyGift(const Value& indexId, std::int64_t count, Callback<> done);
    Value getLocalGiftData() const { return kept->gifts.size() > 0 ? kept->gifts : Value(); }
    void setLocalGiftData(Key field, const Value& value);    // only one that the gift data has
    bool isHaveGift(const Value& gifts = {}) const { return (gifts ? gifts : kept->gifts).size() > 0; }

    static bool getBoundPageRed();
    static bool getShopIconRedStatus() { return getBoundPageRed(); }

    // Taps that the screens remember until the next login
    void setClickStatus(bool flag, bool second = false) { login.clicks[second] = flag; }
    bool getClickStatus(bool second = false) const { return login.clicks[second]; }

private:
    struct Kept {
        Value buyList = Value::table(), gifts;
    };
    struct Login {
        bool clicks[2] = {};
    };

    void init() override { login = {}; }

    KeptForRole<Kept> kept;
    Login login;
};

inline ShopMod& shopMod() { return module<ShopMod>(); }
