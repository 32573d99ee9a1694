// The pool in which the player keeps prizes that he has chosen along the way. Places count from 1.
#pragma once
#include "modules/expeditions/crossMonopoly/MonopolySubject.h"

class MonopolyPoolMod : public MonopolySubject {
public:
    void selectPoolAwardPort(int place, Reply done = {}, Reply failed = {});     // among those on offer
    void discardPoolAwardPort(int place, Reply done = {}, Reply failed = {});    // among those in the pool
    void forgiveSelectAwardPool(Reply done = {}, Reply failed = {});             // takes none
    void autoGetPoolAwards(const Value& isAuto, Callback<> done = {});
};

inline MonopolyPoolMod& monopolyPoolMod() { return module<MonopolyPoolMod>(); }
