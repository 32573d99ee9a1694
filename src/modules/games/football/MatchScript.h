// Who has the ball when, from the kick-off to the end of a match. It leads from chance to chance, and each of them reaches
// the goal at its very frame. The same match always gives the same script. Times are seconds since the kick-off.
#pragma once
#include "classes/RandomNum.h"
#include "modules/games/football/chances.h"

#include <array>
#include <optional>

namespace football {
// Red players come first, and each side's first is its keeper.
inline constexpr int playersOfSide = 8, playersOnPitch = 2 * playersOfSide;
using Formation = std::array<Spot, playersOnPitch>;    // where they stand while the ball is in the middle

// One stretch of the ball's way.
struct BallWay {
    enum Kind { carried, passed, shot, resting } kind;
    double start, end;
    Spot from, to;
    int player;         // who has it or has kicked it; -1: nobody
    double lift = 0;    // how high it flies
};

// What a player has to do somewhere. She is on her way there before, and goes back to her place afterwards.
struct Duty {
    enum Kind { run, kick, slide, dive, hold, cheer } kind;
    int player;
    double start, end;
    Spot from, to;
    static constexpr double usualWay = 2.4, wayBack = 4.5;    // seconds
    double before = usualWay;
};

class MatchScript {
public:
    MatchScript(
        const std::vector<Chance>& chances, std::int64_t frames, const Formation& formation, std::uint32_t seed);

    const BallWay& wayAt(double time) const;
    Spot ballAt(double time) const;
    const std::vector<Duty>& duties() const { return tasks; }
    double length() const { return ending; }
    // Where a player stands whom the ball does not need.
    Spot placeOf(int player, Spot ball) const;

private:
    struct Attack {
        pitch::Side side;
        double end;
        std::optional<bool> isGoal;    // none: the match ends before a shot
    };
    void play(const Attack& attack);
    void restart(double time);
    void celebrate(double until);
    void buildUp(const Attack& attack, double until);
    int touch(pitch::Side side, int before, Spot aim, double arrives, double leaves);
    void press(pitch::Side side, Spot from, Spot to, double start, double end);
    void shoot(const Attack& attack);
    void moveBall(BallWay::Kind kind, double until, Spot to, int player, double lift = 0);
    int nearest(pitch::Side side, Spot spot, double when, int except) const;
    Spot reachable(int player, Spot spot, double when) const;
    void assign(Duty duty);
    double chance(double from, double to);
    int eitherSide() { return chance(0, 1) < 0.5 ? -1 : 1; }

    Formation places;
    RandomNum random;
    std::vector<BallWay> ways;
    std::vector<Duty> tasks;
    double ending;

    // While it is written
    Spot ball = pitch::middle;
    double now = 0;
    int holder = -1;
    std::array<Duty, playersOnPitch> latest{};    // of each player
    std::optional<pitch::Side> scorers;           // of the last chance, if it was a goal
};
}
