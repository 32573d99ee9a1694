// What the tables say of ministers, the player's or not.
#pragma once
#include "modules/Module.h"
#include "modules/ministers/minister/MinisterBackgrounds.h"
#include "modules/ministers/minister/MinisterGuards.h"
#include "modules/ministers/minister/MinisterTables.h"
#include "value/RowIndex.h"

#include <utility>

class MinisterCfgMod : public Module, public MinisterTables, public MinisterGuards, public MinisterBackgrounds {
public:
    // A copy of the row. No id is minister 1, and 101 to 199 are the opponents of the drill ground.
    Value getMinisterCfg(const Value& ministerId, const Value& costumeId = {}) const;
    Value getTcMinister(const Value& ministerId) const;    // the row itself
    Value getMinisterCfgListWithPowerClass(const Value& powerClass) const;
    Value getSomeGroupIdMinisterList(const Value& groupId) const;    // rows of TcMinister
    Value getTcMinisterGroup(const Value& ministerId) const;
    Value getTcMinisterGroupLevel(const Value& groupId, const Value& auraLv) const;

    // The kind: 3 dragon emperors, 5 and 6 the members of these groups, 2 and 4 a few single ones, 1 all others
    int getMinisterType(const Value& ministerId) const;
    Value getMinisterIdWithRecruitItem(const Value& itemType, const Value& itemId) const;
    Value getEmperorMinisterIdWithRecruitItem(const Value& itemId) const;
    Value getMinisterShowStarCfg(const Value& ministerId) const;    // a count for each attribute
    // Records of the player's ministers whose speciality serves an attribute, and of those among them who read a book
    Value getMinisterBySpecial(const Value& attributeType) const;
    Value getMinisterByBook(const Value& book) const;

    // Ministers the player may still get
    bool getShowSpecialMinister(const Value& ministerId) const;
    bool checkMinisterCanUnlock(const Value& /*ministerId*/) const { return false; }    // none comes by himself
    Value getUnlockMinisterList(bool onlyReady = false) const;                          // rows of TcMinister
    bool ministerLockCondition(const Value& ministerId) const;                          // the campaign is far enough
    // The campaign scene now, and the one that unlocks the minister
    std::pair<int, int> turnMinisterLockConditionData(const Value& ministerId) const;

    // What the minister wears: the costume's id, none for the plain clothes, and its entry
    std::pair<Value, Value> getMinisterCurrentCostumeId(const Value& ministerId, const Value& minister = {}) const;
    int getMinisterCostumeTotalNums(const Value& ministerId) const;    // how many the player has for him

private:
    mutable RowIndex ministers{"Id"}, groups{"MinisterId"};
};

inline MinisterCfgMod& ministerCfgMod() { return module<MinisterCfgMod>(); }
