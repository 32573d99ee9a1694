// A consort's assault on the buildings of the level that `haremBattleMod` has prepared, one after another. How far she has
// come is written into its record.
#pragma once
#include "modules/family/haremFight/Climb.h"
#include "value/value.h"

namespace haremFight {
class Assault {
public:
    Assault();    // with her full health, before the first building

    bool enterNextBuilding();                   // false if there is none left
    int building() const { return entered; }    // from 1
    int buildings() const { return buildingIds.size(); }
    bool isWon() const { return inside.isTaken() && entered == buildings(); }

    const Climb& climb() const { return inside; }
    Leap leapTo(double place);

    struct Storey {
        std::int64_t floor;
        std::vector<std::int64_t> people;    // their ids
    };
    std::vector<Storey> storeys() const;    // of this building, the lowest first

private:
    const Value buildingIds;
    int entered = 0;
    Climb inside;
};
}
