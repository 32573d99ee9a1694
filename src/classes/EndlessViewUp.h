// An endless list that grows upwards: items with higher numbers stand higher, and a pull beyond the top asks for more.
#pragma once
#include "classes/EndlessView.h"

class EndlessViewUp : public EndlessView {
protected:
    void reachedTop() override { askForMore(); }
    void reachedBottom() override {}
    void reachedLimit(float dy) override;
    void fitLimits(const Bounds& row) override;
    float growth() const override { return 100; }
};
