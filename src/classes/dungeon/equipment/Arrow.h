// An archer's one arrow. It belongs into the group in which he stands, and is seen only while it flies.
#pragma once
#include "classes/dungeon/equipment/Equipment.h"

class Arrow final : public Equipment {
public:
    Arrow();

    void attack() override;
    void endEffects() override;

private:
    void tiltAlongArc(double time);
    void hit();
};
