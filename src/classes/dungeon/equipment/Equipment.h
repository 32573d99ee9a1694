// A soldier's weapon. The plain one hits his target directly.
#pragma once
#include "engine/display/Group.h"

class Soldier;

class Equipment : public Group {
public:
    virtual void init(Soldier& owner) { master = &owner; }    // again with each of his lives
    virtual void attack();                                    // at the end of his strike
    virtual void action() {}                                  // at each of his steps
    virtual void endEffects() {}
    void clean();

protected:
    Soldier* master = nullptr;
};
