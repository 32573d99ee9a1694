// The maids that vassals send.
#pragma once
#include "engine/registry.h"
#include "ui/Figure.h"
#include "value/value.h"

class ForeignAffairsUi {
public:
    FigurePtr createVassalMaid(const Value& maid);
};
inline ForeignAffairsUi& foreignAffairsUi() { return module<ForeignAffairsUi>(); }
