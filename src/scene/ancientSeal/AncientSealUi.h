// The boxes of the ruins of the player's server.
#pragma once
#include "engine/registry.h"
#include "net/OneRequest.h"
#include "scene/page/Page.h"

class AncientSealUi {
public:
    void exchangeInsidePointBox();
    void showRankList(int ranking);    // once it has come

private:
    page::Handle exchangeBox;
    OneRequest asking;
};

inline AncientSealUi& ancientSealUi() { return module<AncientSealUi>(); }
