// The player's stay in the tower: what is loaded at its door and on its floors, and what then opens by itself.
#pragma once
#include "modules/timed/EventVisit.h"

class TowerVisitMod : public EventVisit {
public:
    TowerVisitMod();

    // Loads the floor, has the server renew its record of the strongest ministers if need be, and opens the view.
    void enterCrossTowerSecondDialog(Callback<> entered = {});

    void getCrossTowerMainData(Reply done = {});
    void getCrossTowerSecondData(Reply done = {});
    void updateViewData() override;

    // Of the alliance's calls for help: red dots by their names, and MarkData of the player's own that was answered.
    void takeNews(const Value& news);
    void noteFreed();    // from a trap, so nobody need come any more

private:
    void loadMainData(Reply done) override { getCrossTowerMainData(std::move(done)); }
    void showPopup(int kind, const Value& data) override;
    Value badge() const override;
    void initCrossTowerRed(const Value& reply);
    void takeSecondData(const Value& reply);
    void queueSecondPopups(const Value& reply);
};

inline TowerVisitMod& towerVisitMod() { return module<TowerVisitMod>(); }
