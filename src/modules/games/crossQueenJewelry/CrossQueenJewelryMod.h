// The jewellery game across servers.
#pragma once
#include "modules/Module.h"
#include "modules/timed/phases.h"
#include "value/unbuilt.h"

class CrossQueenJewelryMod : public Module {
public:
    void getQueenJewelrySceneData(Callback<> /*done*/) { unbuilt(); }
    void syncQueenData(const Value& /*block*/) { unbuilt(); }

    // What the hub asks
    bool checkActivityExist() const { return unbuilt(); }
    Phase getCrossQueenJewlryBtnStage() const { return unbuilt(); }
    bool getCrossSetRedStatus() const { return unbuilt(); }
    Value getAllRank() const { return unbuilt(); }

    // Rankings and their awards
    std::string getThemeId() const { return unbuilt(); }    // "_" and the id; empty without a theme
    Value getAllScore() const { return unbuilt(); }
    void getQueenJewelryActivityRank(int /*ranking*/, Reply done) { done(unbuilt()); }
    void getQueenJewelryActivityAward(int /*ranking*/, Reply done) { done(unbuilt()); }
};

inline CrossQueenJewelryMod& crossQueenJewelryMod() { return module<CrossQueenJewelryMod>(); }
