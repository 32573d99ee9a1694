// The costume pavilion: which costumes the player has, and which there are for whom.
#pragma once
#include "modules/Module.h"
#include "modules/family/lingSmokePavilion/CostumeTables.h"

class LingSmokePavilionMod : public Module, public CostumeTables {
public:
    // The player's costumes, {CostumeId, CostumeType, CostumeLv, SortId}, by `SortId`: the list of the login data record.
    Value getRoleCostumeData() const { return owned; }
    Value getRoleCostumeData(int costumeType) const;
    Value getRoleCostumeData(int costumeType, const Value& costumeId) const;    // none if the player does not have it
    void sortTbRoleCostume() const;
    // A costume has reached this level: in the list, and on its character if worn.
    void updateCostumeInfo(
        const Value& characterId, int costumeType, const Value& costumeId, const Value& costumeLv) const;

    // The rows of `TcCostume` that this channel shows. Those of the dragon emperors are never among them.
    Value getCanShowTcCostume() const { return shown().costumes; }
    Value getCanShowCostumeIdList() const;
    Value getCostumeList(int costumeType, const Value& characterId) const;    // the ids, lowest first
    Value getDragonEmperorCostumeList(const Value& characterId) const { return shown().ofEmperors[characterId]; }

    // Whether the items for the next level are there: of this costume, of any that the character has
    bool getCostumeUpgradeStatus(const Value& costumeId) const;
    bool getCostumeRedStatus(int costumeType, const Value& characterId) const;

    // The badge of the building: the shop has new goods, or a privilege is on sale. The first function takes what the
    // login and each sync tell of it.
    void getSetLingSmokePavilionMapRed(const Value& record);
    bool getSetLingSmokePavilionMapRed() const { return badge.hasNewGoods || badge.hasPrivilege; }
    void noteShopOpened() { badge = {.shopOpened = true}; }

private:
    // What begins anew with every login.
    struct Shown {
        Value costumes, ofEmperors = Value::table();
    };

    struct Badge {
        bool hasNewGoods = false, hasPrivilege = false;
        bool shopOpened = false;    // since the login: then privileges are no news
    };

    void init() override;
    const Shown& shown() const;

    Value owned;
    Badge badge;
    mutable Shown login;    // read from the tables when first asked for
};

inline LingSmokePavilionMod& lingSmokePavilionMod() { return module<LingSmokePavilionMod>(); }
