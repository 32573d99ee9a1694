// The player's stay in the celadon event: what is loaded at its door and at the building, and what then opens by itself.
#pragma once
#include "modules/timed/EventVisit.h"

class CeladonVisitMod : public EventVisit {
public:
    CeladonVisitMod();

    void getCeladonMainData(Reply done = {});
    void enterCeladonSecondDialog(Callback<> loaded = {});    // of the building; popups may show from then on
    void updateViewData() override;

    // What allies have done meanwhile: {VitReceive, BattleGoingList, MarkData of an affair in which they have helped, and
    // red dots by their names}, whichever there is
    void takeNews(const Value& news);

    // The alliance battles under way, in the shape of the push that tells of them.
    Value getBattleGoingState() const { return {{"data", {{"BattleGoingList", battles->going}}}}; }

private:
    struct Battles {
        Value going = Value::table();
    };
    void init() override;
    void loadMainData(Reply done) override { getCeladonMainData(std::move(done)); }
    void showPopup(int kind, const Value& data) override;
    Value badge() const override;
    void showLevelUp(const Value& rise);

    KeptForEvent<Battles> battles{*this};
};

inline CeladonVisitMod& celadonVisitMod() { return module<CeladonVisitMod>(); }
