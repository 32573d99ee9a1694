// The lists of the clothes screen and of the dyeing screen.
#pragma once
#include "value/value.h"

namespace wardrobe {
struct Clothes {
    Value rows;                                   // copies, with `AlreadyGet` and `IsCanExchange`
    Value canExchange, alreadyGet, colorCloth;    // ids
};
Clothes getClothesViewDataList();
Value getClothesClassList();                                                  // {TypeId, TypeName}; 0 is all
Value getClothesListByFilter(const Value& filter, const Value& rows = {});    // {typeId, alreadyGet, isColor}

Value getClothesColorSuitListByClothId(const Value& outfitId);              // {TypeId, TypeName}; 0 is what is saved
Value getClothesSuitColorCfg(const Value& outfitId, const Value& suits);    // the colouring of each, by `TypeId`

// The colours of one outfit, place by place.
class ColorTool {
public:
    explicit ColorTool(const Value& outfitId);

    Value getCfg() const { return byPlace; }
    Value getItemPositionIdList() const { return places; }    // {ItemPositionId, ItemPositionName}
    Value getColorCfgByItemPositionId(const Value& place) const { return byPlace[place]; }
    Value getPlaceColorCfg(const Value& place, const Value& colourId) const;

private:
    const Value byPlace = Value::table(), places = Value::table();
};
inline ColorTool getChangeClothesColorTool(const Value& outfitId) { return ColorTool(outfitId); }
}
