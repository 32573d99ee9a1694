// The costumes as the pavilion lists them, and which of them the player has seen.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"
#include "modules/family/lingSmokePavilion/CostumeGroups.h"

class CostumeListMod : public Module {
public:
    enum Kind { ministers = 1, consorts = 2 };    // consorts' costumes are of two types

    // All that there are
    struct Costumes {
        Value rows = Value::table(), ids = Value::table();
    };
    Costumes getTypeCostumeCfg(const Value& types = {}) const;    // of one type or a list of them; none: all
    Costumes getTypeCostumeCfg2(const Value& kind = {});          // which the next function chooses from
    struct Grouped {
        Value costumes = Value::table(), ids = Value::table();    // the ids in the order of the list before
        std::vector<CostumeGroup> groups = {};
    };
    Grouped getMinisterTypeCostumeCfg(const Value& characterType, int kind) const;

    // Those of the player, who may have none of a kind
    Grouped getRoleCostumeTypeData(const Value& kind = {}) const;

    // New ones are marked until the player has seen them on this device.
    bool getNewCostumeCheckLocalData(const Value& costumeId) const;
    void setNewCostumeCheckLocalData(const Value& costumeId) const;    // seen

    bool getNewSceneVersionUnlockState() const;    // the pavilion in its newer form

private:
    struct Kept {
        Value ofMinisters, ofConsorts;
    };
    KeptForRole<Kept> kept;
};

inline CostumeListMod& costumeListMod() { return module<CostumeListMod>(); }
