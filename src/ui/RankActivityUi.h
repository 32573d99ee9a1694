// Items that raise ministers and consorts during a ranking.
#pragma once
#include "engine/registry.h"
#include "ui/boxes.h"

class RankActivityUi {
public:
    enum Whose { minister = 1, consort = 2 };
    std::shared_ptr<PopupBox> itemPathBox(Whose whose);    // where to get them
    // A choice raises "update_use_item" with the item's record.
    std::shared_ptr<PopupBox> ministerItemsBox();
    std::shared_ptr<PopupBox> concubineItemsBox();
};
inline RankActivityUi& rankActivityUi() { return module<RankActivityUi>(); }
