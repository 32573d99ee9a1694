// Cash gifts that are offered to the player's country for some minutes.
#pragma once
#include "modules/expeditions/crossSiegeLord/Subject.h"
#include "modules/timed/purchases.h"

class SiegeLordGiftMod : public siegeLord::Subject {
public:
    // Offers {AffairId, GiftId, BuyCount, CreateTime}. One that comes before the list was loaded is not kept.
    void setCrossSiegeLordLimitGiftData(const Value& offer);
    Value getCrossSiegeLordLimitGiftData(const Value& affairId) const { return gifts().get(affairId); }
    void updateCrossSiegeLordLimitCashListBuyCount(const Value& affairId, const Value& count) {
        gifts().setBought(affairId, count);
    }
    Value getTbCrossSiegeLordLimitCashGift(const Value& giftId) const;
    std::int64_t getCrossSiegeLordLimitCashListLeftCount(const Value& affairId) const;

    // Ends are date-time texts, and none once they have come.
    static Value getCrossSiegeLordLimitGiftEndTime(const Value& created, const Value& minutes);
    Value getCrossSiegeLordLimitGiftOverdueFlag(const Value& affairId) const;
    Value getCrossSiegeLordLimitCashList() const { return gifts().running(); }
    Value getCrossSiegeLordCashGiftBtnTime() const { return gifts().running()[1]["time"]; }

    // The position of the last running gift that was not announced yet, and the mark that tells that one was.
    std::optional<int> getCrossSiegeLordShowCashPopup() const;
    static std::string popupKeyOf(const Value& runningGift);
    Value getCrossSiegeLordLimitCashPushTag() const;    // none without both ids

private:
    static LimitedGifts gifts();
};

inline SiegeLordGiftMod& siegeLordGiftMod() { return module<SiegeLordGiftMod>(); }
