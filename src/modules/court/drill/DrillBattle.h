// The battle in the drill ground: one minister of the player against a line of others. The fighters come as lists; only
// this class knows their positions, and what the signs of their ids mean.
#pragma once
#include "modules/KeptForRole.h"

#include <string_view>

class DrillBattle {
public:
    void updateBattleRecord(const Value& record) { battle->record = record; }
    void setBattleRecordValue(Key field, const Value& value);
    Value getBattleRecordInfo() const { return battle->record; }
    Value getBattleRecordInfo(std::string_view field) const;

    Value getAttackerId() const;    // of the minister himself, also when his avatar fights
    std::string getAttackerName() const;
    bool checkDrillMinisterAvatar() const;
    int getAutoSelectIndex() const;    // the weakest enemy's position

    // Buffs on offer. The position of the first that was bought is 0 if none was.
    int checkBuyFightBuff() const;
    Value markBuffBought(const Value& position);    // gives its type

private:
    struct Battle {
        Value record;
    };
    KeptForRole<Battle> battle;
};
