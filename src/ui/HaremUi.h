// Consorts as the player sees them.
#pragma once
#include "engine/registry.h"
#include "ui/Figure.h"

class HaremUi {
public:
    // `sex`: 0 the man's form, 1 the woman's. None: the one that this player sees.
    FigurePtr createConcubineImg(const Value& id, const Value& sex = {}, const Value& costumeId = {});
    GroupPtr createConcubineRectIcon(const Value& concubine);    // a card with her name and title
    GroupPtr createConcubineIcon(const Value& id);
    void showAddInfoBox(const Value& concubine);
    GroupPtr createConcubineAddNumEffect(std::int64_t gain);    // a number that rises and goes
    void showFavroAllResult(const Value& reply);
};
inline HaremUi& haremUi() { return module<HaremUi>(); }

class HaremMapUi {
public:
    Value getPalaceBgWithPalaceId(const Value& palaceId) const { return palaceId; }    // the number of its background
};
inline HaremMapUi& haremMapUi() { return module<HaremMapUi>(); }
