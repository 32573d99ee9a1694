// What the player has chosen or been shown in the gift hub, until the next login.
#pragma once
#include "value/value.h"

// Stores each choice under a string key in one shared table, so replacing that table forgets them
// all at once. Getters that return bool turn a choice never made into false, while those that
// return Value pass on what is stored.
class GiftHubChoices {
public:
    // The key differs from the method's name: goldBuyFlag belongs to setGoldBuyStatus below, so
    // the two must not be merged or swapped.
    void setgoldBuyFlag(bool flag) { choices.set("selectFlag", flag); }
    bool getgoldBuyFlag() const { return bool(choices["selectFlag"]); }
    void setGoldBuyStatus(const Value& flag) { choices.set("goldBuyFlag", flag); }
    Value getGoldBuyStatus() const { return choices["goldBuyFlag"]; }

    void setLotteryAutoBoxFlag(bool flag) { choices.set("lotteryAutoBoxFlag", flag); }
    bool getLotteryAutoBoxFlag() const { return bool(choices["lotteryAutoBoxFlag"]); }
    void setLotterySkipBoxFlag(bool flag) { choices.set("lotterySkipBoxFlag", flag); }
    bool getLotterySkipBoxFlag() const { return bool(choices["lotterySkipBoxFlag"]); }
    void setLotteryClickStatus(const Value& flag) { choices.set("lotteryComfirm", flag); }
    Value getLotteryClickStatus() const { return choices["lotteryComfirm"]; }
    void setLotteryStatus(const Value& flag) { choices.set("lotteryFlag", flag); }
    Value getLotteryStatus() const { return choices["lotteryFlag"]; }
    void setConfirmLeaveDragonStatus(const Value& flag) { choices.set("confirmLeaveDragonFlag", flag); }
    Value getConfirmLeaveDragonStatus() const { return choices["confirmLeaveDragonFlag"]; }
    void setConfirmLeaveDragonStatus2(const Value& flag) { choices.set("confirmLeaveDragonFlag2", flag); }
    Value getConfirmLeaveDragonStatus2() const { return choices["confirmLeaveDragonFlag2"]; }

    // The boxes that invite to the group purchase and to the lottery have been shown.
    void setGroupPopupShowBoxFlag(bool isShown) { choices.set("show", isShown); }
    // Neither box flag has a getter here; GroupShopPackMod reads both straight from the table,
    // under these same keys.
    void setShowBoxFlag(bool isShown) { choices.set("showDragon", isShown); }

protected:
    // GroupShopPackMod puts a new table here in its init, which is what ends the life of the
    // choices.
    Value choices = Value::table();
};
