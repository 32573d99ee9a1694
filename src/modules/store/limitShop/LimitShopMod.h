// The shop's limited gifts, for gold or for money. They stand in classes by the period in which their limit counts.
#pragma once
#include "modules/Module.h"

#include <optional>

namespace limitShop {
enum GIFT_TYPE { GOLD = 1, MONEY };
enum LIMIT_TYPE { DAY = 1, WEEK, MONTH };    // `BoundType`
enum BUY_LIMIT { LIMIT = 1, UN_LIMIT };
enum SellAllFlag { onSale = 1, soldOut };
inline constexpr const char* PRODUCT_ID = "36";
}

class LimitShopMod : public Module {
public:
    void updateResponseData(const Value& record);    // takes its `BoundGiftRole` and `BoundGiftCfgList`
    void updateBoundGiftRole(const Value& counts);

    // Copies of the classes that have something to show, {BoundType, StartSec, BoundGiftList}, and of those gifts, with
    // {LocalName, StartSec, BuyLimitType, SellAllFlag, IsFreeGoldGift}; all in the shop's order.
    Value getFormatClassGiftData() const;
    bool isHaveLimitShop() const { return getFormatClassGiftData().size() > 0; }

    static Value getPrimaryKeyByBoundType(const Value& boundType);    // "DAY", "WEEK", "MONTH"
    // Seconds from now, or from that moment, until the gift's period ends
    static std::int64_t getGiftExpiredRemainTime(const Value& gift, std::optional<std::int64_t> moment = {});
    std::int64_t getGiftByStatus(const Value& boundType, const Value& giftId) const;    // bought in this period
    std::int64_t getGiftRemainTime(const Value& gift) const;    // purchases left, if it has a limit
    static bool isFreeLimitGoldGift(const Value& gift);

    // True under each period whose class has changed since the player's last visit, or has a free gift.
    Value getBoundTapRed() const;
    void setLastEnterBoundTime(const Value& boundType, std::int64_t seconds) const;

    void requestBuyGoldLimitGift(const Value& gift, Reply done);

private:
    void init() override;
    void format(const Value& gift, const Value& startSec) const;

    struct Login {
        Value counts, classes;
    };
    Login login;
};

inline LimitShopMod& limitShopMod() { return module<LimitShopMod>(); }
