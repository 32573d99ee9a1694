// Ten searches at once, whose affairs the server settles by three choices that the player sent before.
#pragma once
#include "modules/expeditions/crossChess/Subject.h"
#include "modules/timed/KeptForEvent.h"

class ChessTenSearchMod : public crossChess::Subject {
public:
    static constexpr const char* slots[] = {"one", "two", "three"};

    void crossChessTenSearch(Reply done);

    // The options {isOpenTen, one, two, three}. A choice of 0 is none.
    Value options() const { return state->options; }
    Value resetTenOperation();    // to those that this device keeps
    void setTenSelect(int slot, const Value& choice);
    bool openTenBtnEstimate() const;    // whether all three are chosen
    std::string transitionData() const;
    void reqGetTheAutomaticOption(Reply done);
    void saveTenOpenAndClose(bool isOpen);

    // Whether a choice was made since they were last kept
    bool getVariationState() const { return state->isChanged; }
    void setVariationState(bool isChanged) { state->isChanged = isChanged; }

    // What this device keeps for the player and the event. What is off is kept as true.
    void setActivityChessLocalData(const Value& value, Key key = "TenDialog");
    Value getActivityChessLocalData(Key key = "TenDialog") const;

private:
    struct State {
        Value options = Value::table();
        bool isChanged = false;
    };
    KeptForEvent<State> state{*this};
};

inline ChessTenSearchMod& chessTenSearchMod() { return module<ChessTenSearchMod>(); }
