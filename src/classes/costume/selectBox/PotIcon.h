// A pot in the picker, shown by the costume that it holds.
#pragma once
#include "engine/display/Group.h"
#include "value/value.h"

// The `CostumeType` of a costume {CostumeId, CostumeType, CfgId, Name}.
enum CostumeWearer { ministerCostume = 1, womanCostume, manCostume };

class PotIcon : public Group {
public:
    PotIcon(const Value& costumeInfo, const Value& potId);

    void selectSelf() const;    // raises "ui_costume_box_select"

    const Value id;

private:
    const Value costume;
};
