// The shop of gifts for friends, and giving them.
#pragma once
#include "modules/Module.h"
#include "modules/NewerChanges.h"

class FriendGiftMod : public Module {
public:
    // What was bought is known from entering the shop until the friends are entered again.
    void enterFriendlyGiftShop(Reply done);
    void buyFriendlyGift(const Value& productId, std::int64_t count, const Value& section, Reply done);
    void giveFriendlyGift(const Value& giftId, std::int64_t count, const Value& friendId, Reply done);

    // Rows {ShopType: the section, ShopId, SortId, LimitType, LimitNum}, in the shop's order. Those of the limited
    // section are copies with their `buyStatus`.
    static constexpr int limitedSection = 2;
    Value getTcFriendGiftShop(const Value& section = {}) const;
    Value getTcFriendGiftShop(const Value& section, const Value& shopId) const;
    Value getGiftBuyStat(const Value& row) const;    // as `buyState` of modules/timed/purchases.h
    static constexpr const char* cashProduct = "32";
    static Value getCashRechargeInfo(const Value& amount = {});    // the offer of that amount; else the list of all

    void setProductRecord(const Value& record);    // {ProductId, BuyNum}
    std::int64_t getProductRecord(const Value& productId) const;

    static std::string getChatMsg(const Value& extension);    // how the chat tells of a gift to another server

    // What the screens note
    void setGiftEffect(bool isOn) { login.giftEffect = isOn; }
    bool getGiftEffect() const { return login.giftEffect; }
    void setCrossFriendlyGiftGuideStatus(const Value& status);
    Value getCrossFriendlyGiftGuideStatus() const;

private:
    struct Login {
        bool giftEffect = false;
    } login;
    NewerChanges purchases;    // one for cash may be verified while the shop is being entered

    void init() override { login = {}; }
};

inline FriendGiftMod& friendGiftMod() { return module<FriendGiftMod>(); }
