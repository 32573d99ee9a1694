// What the jewellery game gives for merging each prop, and along the stages of its pass.
#pragma once
#include "modules/games/queenJewelry/JewelleryEvent.h"

class JewelleryAwards {
public:
    explicit JewelleryAwards(JewelleryEvent& ofEvent) : event(ofEvent) {}

    // {unlock: the prop was made, award: 0 to be claimed, 1 claimed, none while it was made too seldom}
    Value getMergeRecordAwardStaus(int mergeId) const;
    bool getIsRepeatMergeFlag(int mergeId) const;    // one merge is enough
    static int propOf(int mergeId) { return std::min(mergeId + 1, jewellery::topAwardProp); }
    bool getMegerAwardRed() const;
    void getQueenJewelryUnlockData(int mergeId, Reply done = {});

    Value card() const;    // as `passCard` makes it
    Value getQueenJewelryActiveValueCfg(const Value& stageId) const;
    std::int64_t getQueenJewelryActiveValueLevel(const Value& activeValue) const;
    Value getQueenJewelrySpecialAwardlist() const;
    bool getActiveRed() const;
    void getQueenActiveAwardStatus(const Value& stageId, Reply done = {});    // claims the stage on both tracks

    static Value getQueenRechargeInfo(const Value& amount);
    void setUnlockQJSpecialAward();

private:
    Value mergeAwards() const;
    void takeStageIntimacy(const Value& award, const Value& reply) const;

    JewelleryEvent& event;
};
