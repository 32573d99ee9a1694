// Gift packs for money: ordinary ones under the bookmarks of the gift hub, discounted ones and exclusive ones.
#pragma once
#include "modules/Module.h"

#include <optional>
#include <set>

class CashGiftShopMod : public Module {
public:
    static constexpr const char* productKind = "4";
    enum ActivityType { ordinary = 1, discount, exclusive };

    void setCashGiftData(const Value& block);
    void setCashGiftRoleData(const Value& purchase);    // one more of {ActivityId, CashGiftId}

    // The block with the lists "CashGiftData", "DiscountsGiftDataList" (by bookmark) and "ExclusiveGiftDataList". Every
    // read puts the first and the last in order: what is sold out behind the rest, the cheapest in front.
    Value getCashGiftData() const;
    Value getCashGiftData(Key name) const;                                     // an empty list for what it lacks
    void getSortingCashGiftDataList() const { sortGifts(ordinaryGifts()); }    // sorts the list itself
    void sortExclusiveGiftDataList() const { sortGifts(exclusiveGifts()); }
    Value getCashGiftCfg() const { return login.block["CashGiftActivityData"]; }
    Value getCashGiftNameList() const { return login.names; }
    Value getCashGiftType(const Value& bookmarkId) const;
    Value getThemeId() const;                                         // false without one
    std::pair<Value, Value> getActivityDailyTime() const;             // start and end
    Value getCashGiftRechargeInfo(const Value& amount = {}) const;    // the row, or else all rows of cash gifts

    // One gift
    Value getGift(const Value& ids) const;    // {ActivityId, CashGiftId}
    std::string getName(const Value& gift) const;
    std::optional<std::int64_t> getLeft(const Value& gift) const;    // none: it has no limit
    static bool isRunning(const Value& gift);

    // Ordinary gifts. The first two are false while the hub's tabs for them are switched off.
    bool getCashGiftShopData() const;    // one runs now
    bool getCashGiftShopIsExist(const Value& bookmarkId) const;
    bool getCashGiftTabShopData(const Value& bookmarkId) const;    // one of that tab runs now
    bool awardHasShopActivityIcon() const;
    bool getCashGiftShopIsEnd(const Value& cashGiftId) const;
    std::set<std::int64_t> getCashGiftTabTable() const;    // all bookmarks, whether their gifts run or not
    Value getCashGiftDefaultTab() const;
    Value getCashGiftTabData(const Value& bookmarkId) const;

    // Exclusive gifts. Each is new on this device until the player has seen it.
    bool getExclusiveGiftData() const;                           // one runs now
    std::pair<Value, Value> getExclusiveActivityTime() const;    // from the first start to the last end
    bool getIconRedStatus() const;
    bool getIconRedStatus(const Value& activityId, const Value& nameId) const;
    void noteSeen(const Value& gift) const;

    // The skins that can be had. Of the ordinary gifts only those count that run exactly as long as the one that began
    // first, and that the player can still buy.
    struct Window {
        std::int64_t start, end;
        std::string text;
    };
    Window getCashPurchasedMinTime() const;
    bool checkCashPurchased(const Value& gift, int itemType) const;
    std::pair<Value, std::string> getCashSkinData(int itemType) const;    // with the window's text
    Value getExclusiveSkinData() const;

private:
    void init() override;
    Value ordinaryGifts() const { return login.block["CashGiftData"]; }
    Value exclusiveGifts() const { return login.block["ExclusiveGiftDataList"]; }
    Value recordOf(const Value& gift) const;
    std::int64_t boughtOf(const Value& gift) const;    // as its limit counts
    void sortGifts(const Value& gifts) const;

    struct Login {
        Value block = Value::table(), names = Value::table();
    };
    Login login;
};

inline CashGiftShopMod& cashGiftShopMod() { return module<CashGiftShopMod>(); }
