// How the player stands towards the champion's award while the rank-award popup is open. It moves by claims alone.
#pragma once
#include "net/OneRequest.h"
#include "scene/activity/award/RankAwardDialog.h"

class FinalAward {
public:
    explicit FinalAward(FinalAwardCfg of);

    const FinalAwardCfg cfg;
    const Value condition;    // none: the event has no final award

    std::int64_t status() const { return condition["ExtraList"]["Status"].integer(); }    // a FINAL_AWARD_STATUS
    bool canClaim() const;    // the award, or after it the clothes
    Value clothes() const;    // their rows, a man's first

    void claim(Callback<> claimed);
    void setFinalClothHasAward(const Value& flag);

    Callback<> onChange = {};

private:
    OneRequest claiming;
};
