// The lottery of the nine towers: each draw costs tickets and moves the player on, and with him the price.
#pragma once
#include "modules/timed/DailySubject.h"

class TowerLotteryMod : public DailySubject {
public:
    TowerLotteryMod();

    Value place() const;    // its row; none if the table lacks it
    std::int64_t tickets() const;
    std::int64_t price() const { return place()["ConsumeTicket"][1][3].integer(); }
    bool canDraw() const { return place() && price() <= tickets(); }
    void setNineTowerRed() { event.reds().set("LotteryRed", canDraw()); }

    void enterNineTowerDialog(Reply done) { send(20836, {}, std::move(done)); }
    void nineTowerLotteryDraw(Reply done = {});
};

inline TowerLotteryMod& towerLotteryMod() { return module<TowerLotteryMod>(); }
