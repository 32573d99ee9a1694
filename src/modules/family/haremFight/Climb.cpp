/*
 * Plays out the fight for one building on plain numbers. A leap picks the sector under the
 * pointer, sets her against that floor's crew, then drops the floors she has passed and spreads
 * the rest over the whole bar, so a place is only meaningful for the bar as it stood before the
 * leap.
 */
#include "modules/family/haremFight/Climb.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace haremFight {
double pointerAt(double time, double sweep) {
    const double sweeps = std::fmod(time / sweep, 2);
    return sweeps < 1 ? sweeps : 2 - sweeps;
}

Climb::Climb(std::vector<FloorRow> building, Crews people, Health health)
    : rows(std::move(building)), crews(std::move(people)), ownHealth(health) {
    for (FloorRow& row : rows) row.weight = std::max(0., row.weight);
    if (std::ranges::all_of(rows, [](const FloorRow& row) { return row.weight == 0; }))
        for (FloorRow& row : rows) row.weight = 1;
    // Numbered before the sort, so that row still finds its weight in rows afterwards.
    for (const FloorRow& row : rows) sectors.push_back({int(sectors.size()) + 1, row.floor, 0, 0});
    std::ranges::stable_sort(sectors, {}, &Sector::floor);
    divideBar();
}

// Even a floor of little weight is wide enough to be hit.
void Climb::divideBar() {
    const auto count = double(sectors.size());
    // From 34 sectors on, 1 / count is the smaller and all get equal widths. Two sectors of
    // weights 1 and 3 share the remaining 0.94 and become 0.265 and 0.735 wide.
    const double least = std::min(0.03, 1 / count);
    double sum = 0, end = 0;
    for (const Sector& sector : sectors) sum += rows[sector.row - 1].weight;
    for (Sector& sector : sectors) {
        const double share = sum > 0 ? rows[sector.row - 1].weight / sum : 1 / count;
        sector.from = end;
        end += least + share * (1 - least * count);
        sector.to = end;
    }
}

const Sector& Climb::sectorAt(double place) const {
    const auto isBelow = [=](const Sector& sector) { return sector.to <= place; };
    // The bar must not be empty. Its very end, where no sector matches, counts as the last one.
    return *std::min(std::ranges::find_if_not(sectors, isBelow), sectors.end() - 1);
}

Leap Climb::leapTo(double place) {
    // A copy, since the sector itself is erased below.
    const Sector hit = sectorAt(place);
    Leap leap{hit, weightUpTo(hit, (place - hit.from) / (hit.to - hit.from)), {}};
    const auto crew = crews.find(hit.floor);
    for (const Health enemy : crew == crews.end() ? std::vector<Health>() : crew->second) {
        // A tie fells her: with 10 against 4 and 6 she wins the first bout, then loses her last 6
        // in the second.
        const bool isWon = enemy < ownHealth;
        leap.bouts.push_back({std::min(enemy, ownHealth), isWon});
        ownHealth -= leap.bouts.back().harm;
        if (!isWon) break;
    }
    std::erase_if(sectors, [&](const Sector& sector) { return isLost() || sector.floor <= hit.floor; });
    divideBar();
    return leap;
}

Health Climb::threatOf(std::int64_t floor) const {
    const auto crew = crews.find(floor);
    return crew == crews.end() ? 0 : std::accumulate(crew->second.begin(), crew->second.end(), Health());
}

std::int64_t Climb::weightUpTo(const Sector& sector, double part) const {
    double before = 0, all = 0;
    for (std::size_t row = 0; row < rows.size(); row++) {
        if (int(row) + 1 < sector.row) before += rows[row].weight;
        all += rows[row].weight;
    }
    const double hit = before + std::clamp(part, 0., 1.) * rows[sector.row - 1].weight;
    // Weights 20, 30 and 50, hit in the middle of row 2, give 20 + 15 + 1 = 36; the end of row 3
    // stays at 100.
    return std::clamp<std::int64_t>(std::int64_t(hit) + 1, 1, std::max<std::int64_t>(1, std::llround(all)));
}
}
