// A duel of the training game. An opponent charges at the runner, and a ring closes in on her meanwhile. Who taps while it
// lies on the gold band gets past. If nobody taps, the next one comes, and faster.
#pragma once
#include <cstdint>
#include <optional>
#include <vector>

namespace football {
class Duel {
public:
    static constexpr int seconds = 10;
    static constexpr double band = 0.3;    // where the gold band lies, as a size of the ring

    // Of the nodes of a run the later ones are harder. The same seed gives the same opponent.
    Duel(int node, int nodes, std::uint32_t seed);

    double ringAt(double time) const;    // 1 while the opponent is far away, 0 when she has come
    // How much of the break between two charges is over, from 0 to 1; none during a charge and before the first.
    std::optional<double> breakAt(double time) const;
    double halfBand() const { return width / 2; }
    bool isOpenAt(double time) const;

    struct Opening {
        double from, to;
    };
    const std::vector<Opening>& openings() const { return open; }
    // The server is told only the whole seconds that were left.
    static int timeLeftAt(double time);
    bool canPassWith(int timeLeft) const;

private:
    enum class Manner { steady, surging, feigning };
    struct Charge {
        Manner manner;
        double start, length;
    };
    static double ringOf(Manner manner, double part);
    static double partWith(Manner manner, double ring);    // when it is that small for good

    double width;
    std::vector<Charge> charges;
    std::vector<Opening> open;
};
}
