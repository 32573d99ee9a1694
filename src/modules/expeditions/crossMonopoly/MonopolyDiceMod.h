// Going round the board: the dice, the vitality that they take, and the cells that ask nothing of the alliance.
#pragma once
#include "modules/expeditions/crossMonopoly/MonopolySubject.h"

class MonopolyDiceMod : public MonopolySubject {
public:
    // The move and the cell are queued, and the cell's awards saved at once.
    void throwingDice(int rollType, std::int64_t diceNum, Reply done = {}, Reply failed = {});

    void monopolyBuyVit(const Value& vitId, std::int64_t gain, Reply done = {}, std::int64_t times = 1);
    void getReceiveVitPort(const Value& recordId, Reply done = {});    // that an ally's gift has brought

    void selectMinimumReward(const Value& lapAwardType, Reply done = {});
    void chooseStartingGridAward(int investType, Reply done = {});
    void updateInvestData(const Value& reply);    // also of one that was paid for; the token may go on from there
    void chooseBuffCard(Reply done = {});
    void getPlotAward(Reply done = {});

private:
    void takeAffair(const Value& reply) const;
};

inline MonopolyDiceMod& monopolyDiceMod() { return module<MonopolyDiceMod>(); }
