// Consorts as the player sees them.
#pragma once
#include "engine/registry.h"
#include "ui/Figure.h"
#include "value/value.h"

class HaremUi {
public:
    FigurePtr createConcubineImg(const Value& id, const Value& sex = {}, const Value& costumeId = {});
    GroupPtr createConcubineRectIcon(const Value& concubine, int kind = 3);
    GroupPtr createConcubineIcon(const Value& id, int kind = 0);
    void showAddInfoBox(const Value& concubine);
    void createConcubineAddNumEffect(int kind, std::int64_t gain, const Value& id = {});
    void showFavroAllResult(const Value& reply);
};
inline HaremUi& haremUi() { return module<HaremUi>(); }

class HaremMapUi {
public:
    int getPalaceBgWithPalaceId(const Value& palaceId) const;    // the number of its background
};
inline HaremMapUi& haremMapUi() { return module<HaremMapUi>(); }
