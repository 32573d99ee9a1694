/*
 * Lays out a whole duel at construction: charges with pauses between them, and for each the
 * opening in which the ring lies on the gold band. Nothing changes after that, so the queries
 * merely look a time in seconds up in the two lists. The drawn ring comes from `ringOf` and the
 * openings from its inverse `partWith`, so a change to one curve has to be made in both.
 */
#include "modules/games/football/Duel.h"

#include "classes/RandomNum.h"

#include <algorithm>
#include <cmath>

namespace football {
namespace {
// A feint looks like a charge, stops short of the band, and becomes one after all.
constexpr double feintUntil = 0.4, feintTo = 0.52, drawnBackUntil = 0.62, drawnBackTo = 0.75;

constexpr double pause = 0.55;    // between two charges

constexpr double between(double from, double to, double part) { return from + (to - from) * part; }
}

Duel::Duel(int node, int nodes, std::uint32_t seed) {
    constexpr double firstCharge = 0.5, shortest = 1.2, faster = 0.87, feintIsLonger = 1.6;
    constexpr int surgingFrom = 3, feigningFrom = 5;
    // The first node of several gives 0, thus width 0.23 and length 2.2; the last gives 1, thus
    // 0.12 and 1.4. A single node would divide by zero and counts as 0.
    const double hardness = nodes > 1 ? std::clamp(double(node - 1) / (nodes - 1), 0., 1.) : 0;
    RandomNum random;
    random.seed = seed;
    for (int warmUp = 0; warmUp < 4 + node; warmUp++) random.lcRandom();    // neighbouring seeds begin alike
    width = between(0.23, 0.12, hardness);
    double length = between(2.2, 1.4, hardness);
    // Only the break ends this loop. Lengths shrink, as in 2.2, 1.914, 1.665, down to 1.2 at the
    // least.
    for (double start = firstCharge;; length = std::max(shortest, length * faster)) {
        const auto draw = random.lcRandom() >> 16;
        const Manner manner = node >= feigningFrom && draw % 3 == 0  ? Manner::feigning
                              : node >= surgingFrom && draw % 3 == 1 ? Manner::surging
                                                                     : Manner::steady;
        const Charge charge{manner, start, manner == Manner::feigning ? length * feintIsLonger : length};
        if (start + charge.length > seconds) break;
        charges.push_back(charge);
        const auto moment = [&](double ring) { return start + charge.length * partWith(manner, ring); };
        // The ring shrinks, so the band's outer edge comes first. At the first node a steady
        // charge from 0.5 is open from 0.5 + 2.2 * 0.585 = 1.787 to 2.293.
        open.push_back({moment(band + width / 2), moment(band - width / 2)});
        start += charge.length + pause;
    }
}

double Duel::ringOf(Manner manner, double part) {
    switch (manner) {
    case Manner::steady: return 1 - part;
    case Manner::surging: return 1 - part * part;
    case Manner::feigning: break;
    }
    if (part < feintUntil) return between(1, feintTo, part / feintUntil);
    if (part < drawnBackUntil)
        return between(feintTo, drawnBackTo, (part - feintUntil) / (drawnBackUntil - feintUntil));
    return between(drawnBackTo, 0, (part - drawnBackUntil) / (1 - drawnBackUntil));
}

double Duel::partWith(Manner manner, double ring) {
    switch (manner) {
    case Manner::steady: return 1 - ring;
    case Manner::surging: return std::sqrt(1 - ring);
    case Manner::feigning: break;
    }
    // A feint passes the sizes from 0.52 to 0.75 more than once, so only its last stretch is
    // inverted. The band's edge, at most 0.415, lies below that.
    return between(1, drawnBackUntil, ring / drawnBackTo);
}

double Duel::ringAt(double time) const {
    for (const Charge& charge : charges)
        if (time >= charge.start && time <= charge.start + charge.length)
            return ringOf(charge.manner, (time - charge.start) / charge.length);
    return 1;
}

std::optional<double> Duel::breakAt(double time) const {
    for (const Charge& charge : charges) {
        const double since = time - charge.start - charge.length;
        if (since > 0 && since < pause) return since / pause;
    }
    return {};
}

bool Duel::isOpenAt(double time) const {
    return std::ranges::any_of(open, [time](Opening at) { return time >= at.from && time <= at.to; });
}

int Duel::timeLeftAt(double time) { return std::clamp(int(std::floor(seconds - time)), 0, seconds); }

bool Duel::canPassWith(int timeLeft) const {
    // Time left falls as time passes, so `from` gives the upper limit: 1.787 to 2.293 admits 8 and
    // 7.
    return std::ranges::any_of(
        open, [timeLeft](Opening at) { return timeLeftAt(at.from) >= timeLeft && timeLeftAt(at.to) <= timeLeft; });
}
}
