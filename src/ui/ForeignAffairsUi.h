// The maids that vassals send.
#pragma once
#include "engine/registry.h"
#include "ui/Figure.h"

// Gives a vassal's maid the looks of a female consort with the same number, in everyday clothes; a
// missing number counts as 1.
class ForeignAffairsUi {
public:
    FigurePtr createVassalMaid(const Value& maid) {
        return std::make_shared<Figure>(Face{Face::consort, maid.integer(1), true});
    }
};
inline ForeignAffairsUi& foreignAffairsUi() { return module<ForeignAffairsUi>(); }
