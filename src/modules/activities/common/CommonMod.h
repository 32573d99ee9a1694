// What many features ask: whether the player may and can pay, what was noted for the player, and the ways to the shop
// and to players of other servers.
#pragma once
#include "modules/Module.h"
#include "modules/session/data/DataMod.h"
#include "net/OneRequest.h"
#include "value/lists.h"

#include <optional>

class CommonMod : public Module {
public:
    // Kept until the next login
    void setLocalData(Key name, Value value) { login.local.set(name, std::move(value)); }
    Value getLocalData(Key name) const { return login.local[name]; }
    void setAutoPopupBoxFlag(Key name, Value flag) { login.autoPopups.set(name, std::move(flag)); }
    Value getAutoPopupBoxFlag(Key name) const { return login.autoPopups[name]; }
    void updateLiveOrAnnountcementSpecialIndex(bool flag) { login.liveOrAnnouncement = flag; }
    int getLiveOrAnnountcementSpecialIndex() const { return login.liveOrAnnouncement; }
    // Kept on this device, for this player
    void setNativeData(Key name, const Value& value);
    Value getNativeData(Key name) const;

    // The name of the role level that the player still has to reach, if any. A toast tells it: `text` with "{roleLv}".
    std::optional<std::string> checkRoleLv(int level = 15, bool silent = false, const Value& text = {}) const;
    bool checkRoleLvWithActivityType(const Value& activityType, bool silent = false) const;    // true: too low

    // Paying. Without an amount held it is the player's gold.
    bool checkGoldEnough(std::int64_t cost, std::optional<std::int64_t> held = {}, bool silent = false) const;
    bool isEnoughGold(std::int64_t cost, bool showToast = false, const Value& text = {}) const;
    enum class VitBuy { possible, full, limitReached, goldShort, noItem };
    enum class VitFor { gold = 1, item };
    // An event's own items are counted under its id. Without a known cap it is never full.
    VitBuy checkVitBuy(
        const Value& activityRole, const Value& vitType, VitFor payment, const Value& activityId = {}) const;

    // Tables and texts
    Value getTcCfgByCondition(const std::string& table, Key field, const Value& value) const {
        return findRecord(dataMod().getTcData(table), {{field, value}});
    }
    Value getRechargeInfo(const Value& productId, const Value& amount) const;
    std::string getShowRechargeText(const Value& productId, const Value& amount) const;    // in the edition's currency
    Value useProgramWord() const;
    bool checkIsOversea() const;
    std::string getCommonRandomAwardListStr(const Value& awards) const;    // {type, id, count, probability}
    // A new list, in which equal awards are one. Both may hold keyed awards and lists of type, id and count.
    Value mergeAwardList(const Value& awards, const Value& added) const;

    bool isNewSever(const Value& moment = {}) const;    // the server is still new then, or now
    bool getLastTapCheck(std::int64_t seconds = 1);     // the last accepted tap is that long ago

    struct ShopView {
        Value selectedIndex, otherParams;    // a SHOP_TYPE, else the tab last opened; what else the shop is given
        Reply listener;                      // it is open
        Callback<> endListener;    // runs in place of the shop once the gifts are over; without it the goods open
    };
    void gotoToShopView(const ShopView& view = {});
    void lookRoleDetailsBox(const Value& rankRow);    // {RoleGuid, ServerId, BoxType}

private:
    struct Login {
        Value local = Value::table(), autoPopups = Value::table();
        int liveOrAnnouncement = 0;
        std::optional<std::int64_t> lastTap;
    };
    void init() override { login = {}; }
    void openShop(const ShopView& view, const Value& reply);

    Login login;
    OneRequest looking;
};

inline CommonMod& commonMod() { return module<CommonMod>(); }
