// The role's portrait and its figure: which heads there are for this player, and how he changes them, his clothes and
// his sex. Rows are those of TcItemHead.
#pragma once
#include "modules/Module.h"

class HeadMod : public Module {
public:
    Value getCanShowList() const;    // the rows to list
    bool headCanUse(const Value& row) const;

    // Heads held for a time, which stay after enough unlocks
    Value getNeedExchangeHeadList() const;
    bool judgeMatchThreeHead(const Value& row) const;

    // Whether the player has any of these pairs of type and id
    bool getRoleHaveClothesFlag(const Value& items) const;

    void changeHead(const Value& itemId, Callback<> done = {});        // the portrait
    void updateHead(const Value& itemId, Callback<> done = {});        // the figure
    void changeRoleInitCloth(const Value& itemId, Reply done = {});    // the clothes of the start
    void changeRoleSexCloth(const Value& itemId, const Value& sex, Reply done = {});

private:
    void wear(const Value& clothesId);
};

inline HeadMod& headMod() { return module<HeadMod>(); }
