// Where the player stands in the tower, what lies before him, and the ways on that meet no affair.
#pragma once
#include "modules/timed/DailySubject.h"

class TowerMapMod : public DailySubject {
public:
    TowerMapMod();

    Value region() const;    // its row
    Value getTowerBuff(const Value& buffId) const { return role()["BuffStat"][buffId.text()]; }
    bool checkCrossTowerGoToNextFloor() const;
    bool checkCrossTowerGoToNextRegion() const { return bool(event.reds()["RegionRed"]); }
    void setGoToNextRegionRed();

    // The affairs of the player's grid and those he can go to, each with its `AffairId` written in.
    Value currentAffairs() const;
    Value nextAffairs() const;
    int checkForwardType(const Value& affair) const;
    Value checkFingerGuessIsDraw() const;     // the guess that was played and stays open, or none
    Value checkCrossTowerIsInTrap() const;    // the trap, or none
    Value getBuffCurAffairData() const;       // the affair whose buff has been drawn, or none
    static bool checkCrossTowerIsDoubleBuff(const Value& affair);

    static void enterCrossTowerAffair(const Value& affairClass, const Value& affair);    // opens its box
    // Asks before a fight or a guess is left behind. If it asked, `boxGone` follows whatever the answer was.
    void checkHasCurAffairDict(const Value& target, bool isLeaving, Callback<> goOn, Callback<> boxGone = {}) const;

    void gotoCrossTowerNextFloor(Reply done = {});
    void crossTowerAutoMove(Reply done = {});
    void setCrossTowerAutoSetting(const Value& forAffairs, const Value& forOperations, Reply done = {});
    void crossTowerBuyVit(const Value& vitId, std::int64_t vitalityEach, std::int64_t count = 1, Reply done = {});

private:
    Value currentAffairWith(int affairClass, const char* content) const;
};

inline TowerMapMod& towerMapMod() { return module<TowerMapMod>(); }
