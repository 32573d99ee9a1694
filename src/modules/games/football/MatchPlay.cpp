/*
 * Computes where players and ball are at any frame of a match, from the script's ball ways and
 * duties. Each answer depends on the time alone and nothing is remembered between calls, so frames
 * can be asked for in any order. Places are built in layers: a formation that follows the ball, a
 * light sway, the duties blended over it, and last a push that keeps players apart.
 */
#include "modules/games/football/MatchPlay.h"

#include "modules/games/football/stages.h"

namespace football {
namespace {
// How much a duty counts at this moment: fully while it lasts, and less and less around it.
double weightOf(const Duty& duty, double time) {
    // With a `before` of 2 s, one second ahead of the start gives `eased(0.5)`.
    if (time < duty.start) return eased(1 - (duty.start - time) / duty.before);
    return time <= duty.end ? 1 : eased(1 - (time - duty.end) / Duty::wayBack);
}

Spot spotOf(const Duty& duty, double time) {
    const double length = duty.end - duty.start;
    // Before its start a duty waits at `from`, after its end at `to`; one without length is at
    // `to` throughout.
    return between(duty.from, duty.to, length > 0 ? std::clamp((time - duty.start) / length, 0., 1.) : 1);
}

// Two who meet give way a little, and smoothly even if one runs right through the other's place.
void keepApart(std::array<Spot, playersOnPitch>& spots) {
    constexpr double room = 4;
    for (int one = 0; one < playersOnPitch; one++)
        for (int other = one + 1; other < playersOnPitch; other++) {
            const Spot apart = spots[one] - spots[other];
            const double paces = distance(spots[one], spots[other]);
            if (paces >= room) continue;
            // The push fades to nothing both at full distance and at the same place, so there is
            // no jump and no division by zero. Two who are 2 apart each move 0.25, which leaves
            // 2.5 between them.
            const Spot push = apart * (0.25 * (1 - paces / room));
            spots[one] = spots[one] + push;
            spots[other] = spots[other] - push;
        }
}

// The ball runs a little ahead of who has it, and is touched again and again.
Spot dribble(const BallWay& way, double part) {
    constexpr double ahead = 1.5, touches = 0.8, soon = 0.2;
    const double paces = distance(way.from, way.to);
    // A ball that stays in place has no direction to run ahead in, and `paces` divides below.
    if (paces == 0) return {};
    // The sine's absolute value repeats three times a second, one touch each time.
    const double rolls = std::abs(std::sin(part * (way.end - way.start) * M_PI * 3)) * touches;
    // The lead grows over the first fifth of the way and shrinks over the last, so the ball starts
    // and ends exactly on the scripted path.
    return (way.to - way.from) * ((ahead + rolls) / paces * std::min({1., part / soon, (1 - part) / soon}));
}

// The whole side is glad of a goal.
void joinIn(std::array<PlayerNow, playersOnPitch>& players, int scorer) {
    // Players are numbered side by side: with 11 on each, scorer 14 gives 11, and players 11 to 21
    // cheer. Those busy with another duty keep it.
    const int first = scorer - scorer % playersOfSide;
    for (int player = first; player < first + playersOfSide; player++)
        if (players[player].does == Duty::run) players[player].does = Duty::cheer;
}
}

MatchPlay::Spots MatchPlay::spotsAt(double time) const {
    // The players follow the ball with some delay.
    constexpr int looks = 7;
    constexpr double lookEvery = 0.3, sways = 1.1, keeperSways = 0.3;
    Spot ball;
    // The mean of the ball's places from now back to 1.8 s ago, so on average the players trail it
    // by 0.9 s.
    for (int look = 0; look < looks; look++)
        ball = ball + script.ballAt(std::max(0., time - look * lookEvery)) * (1. / looks);

    Spots spots;
    for (int player = 0; player < playersOnPitch; player++) {
        const Spot sway{std::sin(time * 0.8 + player * 1.7), std::cos(time * 0.6 + player * 2.3)};
        // The first number of each side is the keeper, who sways less.
        spots[player] = script.placeOf(player, ball) + sway * (player % playersOfSide == 0 ? keeperSways : sways);
    }
    // Where duties of one player overlap, the later in the list is blended over the earlier.
    for (const Duty& duty : script.duties())
        if (const double weight = weightOf(duty, time); weight > 0)
            spots[duty.player] = between(spots[duty.player], spotOf(duty, time), weight);
    // Must come last, since duties can also lead two players to the same spot.
    keepApart(spots);
    return spots;
}

std::array<PlayerNow, playersOnPitch> MatchPlay::players(double frame) const {
    constexpr double step = 0.05;
    const double time = frame / framesPerSecond;
    const Spots now = spotsAt(time), before = spotsAt(time - step);
    std::array<PlayerNow, playersOnPitch> players;
    // The velocity is the difference over the last 0.05 s, scaled to a second.
    for (int player = 0; player < playersOnPitch; player++)
        players[player] = {now[player], (now[player] - before[player]) * (1 / step)};
    for (const Duty& duty : script.duties())
        if (duty.kind != Duty::run && time >= duty.start && time <= duty.end) {
            players[duty.player].does = duty.kind;
            players[duty.player].part = (time - duty.start) / (duty.end - duty.start);
            if (duty.kind == Duty::cheer) joinIn(players, duty.player);
        }
    return players;
}

BallNow MatchPlay::ball(double frame) const {
    const double time = frame / framesPerSecond;
    const BallWay& way = script.wayAt(time);
    const double part = std::clamp((time - way.start) / (way.end - way.start), 0., 1.);
    // The height is a parabola that touches the ground at both ends and peaks at `lift` halfway: a
    // lift of 3 gives 2.25 at a quarter of the way.
    BallNow ball{script.ballAt(time), way.lift * 4 * part * (1 - part)};
    ball.isHeld = way.kind == BallWay::carried && way.player % playersOfSide == 0;
    // A keeper holds the ball in his hands, so the dribble is for the others.
    if (way.kind == BallWay::carried && !ball.isHeld) ball.at = ball.at + dribble(way, part);
    return ball;
}

int MatchPlay::holderAt(double frame) const {
    const BallWay& way = script.wayAt(frame / framesPerSecond);
    return way.kind == BallWay::carried ? way.player : -1;
}

int MatchPlay::shooterAt(std::int64_t goalFrame) const {
    // Looks half a frame before the goal, when the ball is still on its way in; at the goal's own
    // frame the next way may already have begun.
    const BallWay& way = script.wayAt((double(goalFrame) - 0.5) / framesPerSecond);
    return way.kind == BallWay::shot ? way.player : -1;
}
}
