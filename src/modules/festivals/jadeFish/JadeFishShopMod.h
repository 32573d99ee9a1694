// What the jade-fish promotion sells: goods for jadefish, on floors that unlock one after another, and gift packs.
#pragma once
#include "modules/festivals/jadeFish/JadeFishMod.h"
#include "modules/timed/EventSubject.h"

// Gives the shop and its gift packs one typed view of data that jadeFishMod holds: configuration
// through getTbCfgByKey, role values through getRoleDataByKey, record lists through the login
// data. Changes made by the update methods are therefore visible to the next getter call.
class JadeFishShopMod : public EventSubject<jadeFishMod> {
public:
    // Goods
    Value getShopCfg() const { return jadeFishMod().getTbCfgByKey("TbPromotionShopCfg"); }
    Value getShopCfgByfloor(std::int64_t floor) const { return filtered(getShopCfg(), {{"Floor", floor}}); }
    std::int64_t getShopfloor() const;    // the highest
    // Floor 1 counts as open while the role data has no ShopFloor.
    std::int64_t getUnlockShopFloor() const { return jadeFishMod().getRoleDataByKey("ShopFloor").integer(1); }
    std::int64_t getBuyTimes() const { return jadeFishMod().getRoleDataByKey("BuyTimes").integer(); }
    // make() supplies the list inside the login data, so putRecord can write to it even before the
    // shop was entered.
    Value getPurchaseRecordList() const { return jadeFishMod().getJadeFishLoginData().make("ShopRoleRecordList"); }
    void updateShopItemList(const Value& purchase);
    std::int64_t getRoleSubItemBuyNum(const Value& productId) const;
    bool updateShopRed() const;    // something can be bought

    // Gift packs
    Value getPromotionGiftCfg() const { return jadeFishMod().getTbCfgByKey("TbPromotionGiftCfg"); }
    Value getRoleGiftDataList() const { return jadeFishMod().getJadeFishLoginData().make("GiftDataList"); }
    Value getGiftDataByKey(const Value& giftId) const;
    void updateGiftDataList(const Value& gift);
    // Reorders the given list itself; each entry needs its `status` set beforehand.
    static Value sortGiftBag(const Value& entries);
    void updateGiftRed();

    void enterShopScene(Reply done);
    void jadeFishShopBuyItem(const Value& goods, Reply done);    // {ProductId, Count}
    void enterGiftShop(Reply done);
    void jadeFishBuyGiftpack(const Value& giftId, Reply done);
};

inline JadeFishShopMod& jadeFishShopMod() { return module<JadeFishShopMod>(); }
