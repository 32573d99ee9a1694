// A rider's horse, which shoves the enemies in its way. It is part of his animation and has no picture of its own.
#pragma once
#include "classes/dungeon/equipment/Equipment.h"

class Horse final : public Equipment {
public:
    void init(Soldier& rider) override;
    void action() override;

private:
    void dash();

    float dashX = 0;    // where it dashed last
};
