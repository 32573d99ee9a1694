// The colours that an outfit can take. One is named either by its colour item or by a condition {outfit, place, colour},
// where colour 0 is undyed. A colouring has one condition for each place, in the order of the places.
#pragma once
#include "value/value.h"

class ClothesColours {
public:
    Value getTcClothesColorByCondition(const Value& condition) const;
    Value getTcClothesColorByColorItemId(const Value& colourItemId) const;
    Value convertConditionToColorItemId(const Value& condition) const;
    Value convertColorItemIdToCondition(const Value& colourItemId) const;
    // What the table does not know is left out.
    Value convertColorItemIdListToConditionList(const Value& colourItemIds) const;
    Value convertConditionListToColorItemIdList(const Value& conditions) const;

    static bool isCanChangeColor(const Value& flag) { return flag == 1; }
    bool isChangeColorClothes(const Value& outfitId) const;
    Value getTcClothesDefaultColor(const Value& outfitId, const Value& suitId) const;    // else its first suit
    Value getClothColorDefaultCfg(const Value& outfitId) const;

    Value getClotheItemPositionIdList(const Value& outfitId) const;    // each place in its lowest colour
    Value getClotheBaseCondition(const Value& outfitId) const;
    Value getClotheConditionWithExtraList(const Value& outfitId, const Value& changes) const;    // named either way

    static bool compareTwoColorConditionList(const Value& all, const Value& some);    // it has each of the second
    bool compareTwoColorList(const Value& first, const Value& second) const;
    bool isUnlockColorByCondition(const Value& condition) const;

    // Costs are lists of {type, id, count}, with an entry for each dye.
    Value getColorCostItemList() const;
    Value getPlaceColorCostItemByCondition(const Value& condition) const;
    struct Bill {
        bool isEnough = true;
        std::string costs, shortages;    // the costs up to the first shortage
    };
    Bill getColorCostEnoughResult(const Value& costs) const;
};
