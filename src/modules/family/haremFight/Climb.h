// A consort's climb through one enemy building. The pointer sweeps a bar with a sector for every floor above her; where
// it is stopped, there she leaps, past all floors below. Everybody on that floor fights her, and takes as much of her
// health as he has himself. Who wins the top floor has the building. It knows no screen and no request.
#pragma once
#include <cstdint>
#include <map>
#include <vector>

namespace haremFight {
using Health = std::int64_t;

// Where the pointer is on the bar, from 0 to 1, after so many ms. One sweep leads from end to end.
double pointerAt(double time, double sweep);

struct FloorRow {
    std::int64_t floor;
    double weight;    // how wide its sector is, compared with the others
};

struct Sector {
    int row;    // of the building, from 1
    std::int64_t floor;
    double from, to;    // on the bar
};

struct Bout {
    Health harm;    // to both sides
    bool isWon;
};

struct Leap {
    Sector sector;
    std::int64_t hit;           // where the pointer stood in the sum of all weights, from 1
    std::vector<Bout> bouts;    // with one after another; if she falls, that one is the last
};

class Climb {
public:
    using Crews = std::map<std::int64_t, std::vector<Health>>;    // the health of the people there, by floor
    Climb(std::vector<FloorRow> rows, Crews crews, Health health);

    const std::vector<Sector>& bar() const { return sectors; }    // the lowest floor first; empty at the end
    const Sector& sectorAt(double place) const;
    Leap leapTo(double place);

    Health health() const { return ownHealth; }
    Health threatOf(std::int64_t floor) const;    // what its people take of her health
    bool isTaken() const { return sectors.empty() && !isLost(); }
    bool isLost() const { return ownHealth <= 0; }

private:
    void divideBar();
    std::int64_t weightUpTo(const Sector& sector, double part) const;

    std::vector<FloorRow> rows;    // in the table's order
    Crews crews;
    Health ownHealth;
    std::vector<Sector> sectors;
};

// With which she enters a level: enough for every top floor and half of all others.
constexpr Health healthFor(Health topFloors, Health everybody) { return topFloors + (everybody - topFloors) / 2 + 1; }
}
