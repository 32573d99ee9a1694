// Playing the affairs that the spins have left waiting. The server decides every outcome; `done` gets its reply when that
// has been taken, with the score in front of the list of awards that is to be shown.
#pragma once
#include "modules/timed/DailySubject.h"

class CeladonAffairMod : public DailySubject {
public:
    CeladonAffairMod();

    // Fights against NPCs, the player's own and those that others have marked: `AwardList`
    void attackPveNpc(const Value& affairId, const Value& fightType, Reply done = {}, Reply failed = {});
    void markPveNpc(const Value& affairId, Reply done = {});
    void getPveAward(const Value& affairId, Reply done = {});

    // Raids: `AwardList`
    void selectPvpPlayer(const Value& affairId, const Value& enemyIndex, Reply done, Reply failed = {});
    void attackPvpPlayer(const Value& affairId, Reply done = {}, Reply failed = {});
    void refreshPvpPlayer(const Value& affairId, Reply done = {});

    void miningTreasureMap(const Value& affairId, const Value& spot, Reply done = {});    // `DigAwardList`
    void openCeladonUnlockChest(const Value& affairId, Reply done = {});                  // `ChestAwardList`

    // Chests that the alliance helps to open: `AwardList`. `refresh` gets the chest if it has changed meanwhile.
    void markCrossCeladonAssistChest(const Value& affairId, Reply done = {});
    void assistCrossCeladonAssistChest(const Value& affairId, Reply done = {}, Reply refresh = {});
    void openCrossCeladonAssistChest(const Value& affairId, const Value& awardType, Reply done = {});

    static constexpr int giftProductKind = 22;    // of gifts that are sold for money
    void buyCrossCeladonAlliesGiftForGold(
        const Value& affairId, const Value& giftId, Reply done = {});            // `AwardList`
    void getTreasureGiftReceiveAward(const Value& affairId, Reply done = {});    // shows its awards itself

private:
    // `prepare` sees the reply before it is taken.
    Agreed taking(Reply prepare, Reply done);
    Agreed claiming(Reply prepare, Reply done);
    // What waits may still be collected in the award stage, and a refusal then leaves the view open.
    void collect(int action, Value fields, Agreed agreed);
};

inline CeladonAffairMod& celadonAffairMod() { return module<CeladonAffairMod>(); }
