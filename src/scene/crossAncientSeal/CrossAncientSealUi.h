// The way into the ruins across servers, and their boxes.
#pragma once
#include "engine/registry.h"
#include "scene/page/Page.h"

class CrossAncientSealUi {
public:
    void enterCrossRuins(Callback<> entered);    // from the hub
    void exchangeInsidePointBox();
    void successSignBox();
    void createCrossDetailRank(int ranking, const Value& reply);

private:
    page::Handle exchangeBox;
};

inline CrossAncientSealUi& crossAncientSealUi() { return module<CrossAncientSealUi>(); }
