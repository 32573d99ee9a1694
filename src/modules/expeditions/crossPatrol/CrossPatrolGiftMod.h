// Gifts that dispatches and tower fights bring up, each on sale for some minutes. A gift's own id is its `AffairId`,
// and its `GiftId` names its row.
#pragma once
#include "modules/expeditions/crossPatrol/Subject.h"
#include "modules/timed/purchases.h"

class CrossPatrolGiftMod : public crossPatrol::Subject {
public:
    Value getCrossPatrolLimitCashGiftCfg(const Value& giftId) const;
    Value getCrossPatrolSubGiftData(const Value& affairId) const { return all().get(affairId); }
    std::int64_t getCrossPatrolLimitCashListLeftCount(const Value& affairId) const;
    std::string getCrossPatrolLimitGiftOverdueFlag(const Value& affairId) const;    // its end, "" once it is over
    Value getCrossPatrolLimitCashList() const { return all().running(); }
    Value getCrossPatrolCashGiftBtnTime() const { return getCrossPatrolLimitCashList()[1]["time"]; }    // the next end

    void updateCrossPatrolSubGiftData(const Value& affairId, const Value& bought) { all().setBought(affairId, bought); }
    void updateCrossPatrolGiftData(const Value& added);
    // Stores the gifts that a reply has brought up. The function that comes back offers them, once, if the player is
    // still in the patrol.
    [[nodiscard]] Callback<> takeTriggered(const Value& reply);

    void getCrossPatrolUseGoldLimit(const Value& giftId, Reply done);    // buys one for gold

private:
    static LimitedGifts all();
};

inline CrossPatrolGiftMod& crossPatrolGiftMod() { return module<CrossPatrolGiftMod>(); }
