// The boxes in which a cell is played once the token has stopped on it. Each is given the affair.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/value.h"

class MonopolyGridUi {
public:
    // What has been given already
    void scoreGridPopups(const Value& affair);
    void chestPlacePopups(const Value& affair);
    void createRareAwardEffect(const Value& affair);
    void buildPlaceLevelUpPopups(const Value& affair);

    // What waits until it is played
    void startingGridPopups(const Value& affair);
    void buffGridPopups();
    void enterGiftPlacePopups(const Value& affair) { getGiftPlacePopups(affair); }
    void getGiftPlacePopups(const Value& affair);    // with `isCheck` the gifts are only shown
    void enterTrapPlacePopups(const Value& affair);
    void plotPlacePopups(const Value& affair);
    void enterSecretPlace(const Value& affair);
    void battlePlacePopups(const Value& affair);

    // What follows. `shown` is {strs: the text, discount, num: the lap}.
    void startingGridRedPopups(const Value& reply, const Value& shown, Callback<> closed);
    void turnsUpgradeDialog();    // tells of the lap that begins
    void giftGridRedPopups(const Value& reply, Callback<> closed);
    void getPlayerAssistToTrap(const Value& helper);    // {headId, nickName, clothesColor}
};

inline MonopolyGridUi& monopolyGridUi() { return module<MonopolyGridUi>(); }
