// What the player asks for around the jewellery board: the event's data, a consort, a new game, vitality and cheats.
#pragma once
#include "modules/games/queenJewelry/JewelleryGrid.h"

class JewelleryRequests {
public:
    JewelleryRequests(JewelleryEvent& ofEvent, JewelleryGrid& ofGrid) : event(ofEvent), grid(ofGrid) {}
    void reset() { lastCheat = {}; }

    void getQueenJewelrySceneData(Reply done = {}, Callback<> failed = {});
    void getChooseConcubine(const Value& consortId, Reply done = {});
    void getQueenJewelryReplayData(Callback<> done = {}, Callback<> failed = {});

    void getBugVit(Reply done = {});    // buys vitality
    void setVit();                      // spends one

    // The reply of a cheat that reached a score stage gets `groupData`, as `breakScoreGroup` makes it.
    void getUseCheatData(const Value& itemId, const Value& coordinates, Reply done = {});
    static Value getCheatItem();                                 // the rows by item id
    Value getCheatItemRemainTimes(const Value& itemId) const;    // none for what is no cheat; across servers unlimited
    static Value getCheatItemUseAwardList(const Value& itemId);    // the vitality that it gives, if any
    bool cheatUpGridDataflag(const Value& propId) const;           // a cheat may raise a tile of this prop

    // What a cheat has brought about, until the screen has shown it and clears the flag.
    bool getBreakFlag() const { return lastCheat.hasUpgraded; }
    void setBreakFlag() { lastCheat.hasUpgraded = false; }
    bool getOverDataFlag() const { return lastCheat.hasEndedGame; }
    void setOverDataFlag() { lastCheat.hasEndedGame = false; }

private:
    struct LastCheat {
        bool hasUpgraded = false, hasEndedGame = false;
    };

    void takeCheatedBoard(const Value& reply, const Value& itemId);
    void takeCheatsOutcome(const Value& reply);

    JewelleryEvent& event;
    JewelleryGrid& grid;
    LastCheat lastCheat;
};
