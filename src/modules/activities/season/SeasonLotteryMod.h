// The season's own lottery. The server draws.
#pragma once
#include "modules/activities/season/SeasonSubject.h"

class SeasonLotteryMod : public SeasonSubject {
public:
    void enterLottery(Reply done = {});
    void lottery(std::int64_t costOfOne, Reply done = {});    // draws as often as is chosen

    Value getLotteryData() const { return activity()["LotteryData"]; }
    // The chance of a row of a pool, whose fifth value is its weight: from 0 to 1, rounded up at the fifth decimal.
    static double calAwardWeight(const Value& pool, int position);

    void setLotteryChooseTimes(int count) { login.lotteryChooseTimes = count; }
    int getLotteryChooseTimes() const { return login.lotteryChooseTimes; }
    // Whether the player is asked before an item is used
    void setShowLotteryUseItemBox(bool isAsked, Key box) { login.showLotteryUseItemBox.set(box, isAsked); }
    Value getShowLotteryUseItemBox(Key box) const { return login.showLotteryUseItemBox[box]; }

private:
    struct Login {
        int lotteryChooseTimes = 1;
        Value showLotteryUseItemBox = Value::table();
    };

    void init() override { login = {}; }

    Login login;
};

inline SeasonLotteryMod& seasonLotteryMod() { return module<SeasonLotteryMod>(); }
