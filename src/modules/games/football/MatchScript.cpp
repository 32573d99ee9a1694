/*
 * Writes a whole match in advance as two lists: `ways`, the path of the ball, and `tasks`, what
 * the players must do. The constructor plays one attack up to each chance it accepts: `restart`
 * brings the ball back into play, `buildUp` passes it forward through `touch` and `press`, and
 * `shoot` ends it. They share `now`, `ball` and `holder`, which `moveBall` carries forward, and
 * `latest`, which `assign` renews. So whatever needs the old spot or time must read it before the
 * ball is moved. `reachable` already looks into `ways` while they are being written.
 */
#include "modules/games/football/MatchScript.h"

#include "modules/games/football/stages.h"

#include <limits>

namespace football {
namespace {
constexpr double withBall = 9, sprint = 14;    // paces a second
constexpr double longAgo = -60;

constexpr int keeperOf(pitch::Side side) { return side == pitch::red ? 0 : playersOfSide; }
constexpr pitch::Side teamOfPlayer(int player) { return player < playersOfSide ? pitch::red : pitch::blue; }
Spot inside(Spot spot) { return {std::clamp(spot.x, 2., 98.), std::clamp(spot.y, 2.5, 57.5)}; }
// A way no longer than `paces` ends at `to` itself, which also keeps a length of zero from being a
// divisor.
Spot towards(Spot from, Spot to, double paces) {
    const double whole = distance(from, to);
    return whole <= paces ? to : between(from, to, paces / whole);
}
}

MatchScript::MatchScript(
    const std::vector<Chance>& chances, std::int64_t frames, const Formation& formation, std::uint32_t seed)
    : places(formation), ending(double(frames) / framesPerSecond) {
    random.seed = seed;
    // Their last duties ended a minute before the kick-off, so `reachable` finds them all back at
    // their places, and the empty `to` has no weight.
    latest.fill({.kind = Duty::run, .player = -1, .start = longAgo, .end = longAgo, .from = {}, .to = {}});
    for (const Chance& next : chances) {
        const double end = double(next.frame) / framesPerSecond;
        // An attack needs some time, so a chance at the frame of the one before is dropped. The
        // chances must come sorted, for one that lies before `now` is dropped too.
        if (end > now && end <= ending) play({next.side, end, next.isGoal});
    }
    // What remains after the last chance is an attack without a shot, by the side that did not
    // have that chance.
    if (ending > now) play({chances.empty() ? pitch::red : pitch::otherThan(chances.back().side), ending, {}});
    // This way has no end, so `ballAt` has an answer for times after the match as well.
    moveBall(BallWay::resting, std::numeric_limits<double>::max(), ball, holder);
}

// Each draw moves the generator on: a draw added, left out or put elsewhere changes those that
// follow.
double MatchScript::chance(double from, double to) {
    return from + (to - from) * (random.lcRandom() >> 8) / double(1 << 24);
}

// A way starts when and where the one before it ended. This keeps `ways` sorted by start, which
// the search in `wayAt` relies on, as long as `until` is not before `now`.
void MatchScript::moveBall(BallWay::Kind kind, double until, Spot to, int player, double lift) {
    ways.push_back({.kind = kind, .start = now, .end = until, .from = ball, .to = to, .player = player, .lift = lift});
    now = until;
    ball = to;
    holder = player;
}

// All go along with the ball, forwards further than defenders. A keeper only moves along the goal.
Spot MatchScript::placeOf(int player, Spot at) const {
    // With the ball 30 paces ahead of the middle, a red player placed at x = 20 goes 0.36 + 0.008
    // * 20 = 0.52 of that, 15.6 paces; one at x = 50 goes 0.76 of it, 22.8 paces.
    constexpr double ofKeeper = 0.22, aside = 0.3, ofAll = 0.36, ofEachPaceForward = 0.008;
    const Spot place = places[player], away = at - pitch::middle;
    const pitch::Side side = teamOfPlayer(player);
    if (player == keeperOf(side)) return {place.x, pitch::middle.y + away.y * ofKeeper};
    const double along = ofAll + ofEachPaceForward * std::abs(place.x - pitch::goalOf(side));
    return inside({place.x + away.x * along, place.y + away.y * aside});
}

// How near to a spot a player can be by then, who first ends what she does.
Spot MatchScript::reachable(int player, Spot spot, double when) const {
    constexpr double delay = 0.9;    // with which they all follow the ball
    const Duty& last = latest[player];
    // The time since her last duty is split: up to 2.4 seconds for the way to the spot, and what
    // comes before for going back to her place. Free since 10 and wanted at 15, she goes back for
    // 2.6 seconds, then has 2.4 for at most 33.6 paces. If she is still busy at `when`, both parts
    // come to nothing and she stays at `last.to`.
    const double time = std::clamp(when - last.end, 0., Duty::usualWay), back = when - time - last.end;
    // `ballAt` needs at least one way, and before the kick-off there is none.
    const Spot seen = ways.empty() ? ball : ballAt(std::max(0., when - time - delay));
    const Spot starts = between(last.to, placeOf(player, seen), eased(back / Duty::wayBack));
    return towards(starts, spot, time * sprint);
}

int MatchScript::nearest(pitch::Side side, Spot spot, double when, int except) const {
    constexpr double comesTooLate = 4;    // weighs more than a long way
    // One whose place is 10 paces off but who arrives in time counts 10; one only 4 off who ends 3
    // paces short counts 4 + 4 * 3 = 16 and loses.
    const auto misses = [&](int player) {
        return distance(placeOf(player, ball), spot) + comesTooLate * distance(reachable(player, spot, when), spot);
    };
    int best = -1;
    // The keeper is passed over, and of equals the lower number wins. An `except` of -1 excludes
    // nobody.
    for (int player = keeperOf(side) + 1; player < keeperOf(side) + playersOfSide; player++)
        if (player != except && (best < 0 || misses(player) < misses(best))) best = player;
    return best;
}

// She comes only when she has done with what she did before.
void MatchScript::assign(Duty duty) {
    constexpr double atLeast = 0.05;
    // Her way there may not begin before her last duty ends: done at 10 and due at 11.5, she gets
    // 1.5 seconds instead of the usual 2.4. Even where duties touch or overlap, a little time is
    // left.
    duty.before = std::max(atLeast, std::min(duty.before, duty.start - latest[duty.player].end));
    latest[duty.player] = duty;
    tasks.push_back(duty);
}

void MatchScript::play(const Attack& attack) {
    // Taken before `restart`, which moves `now`. `isGoal` is tested here for whether there is a
    // shot at all, not for whether it goes in. The flight is cut out of the attack's end, so the
    // shot still arrives at `attack.end`; an attack of 2 seconds leaves it 0.4.
    const double time = attack.end - now, flight = attack.isGoal ? std::min(0.5, time * 0.2) : 0;
    restart(time);
    buildUp(attack, attack.end - flight);
    if (attack.isGoal) shoot(attack);
}

// After a goal the ball goes back to the middle; a ball that was saved stays in the keeper's hands for a moment.
void MatchScript::restart(double time) {
    if (scorers) return celebrate(now + std::min(2.9, time * 0.4));
    if (ways.empty()) return;
    // Only a saved shot leads here, and `shoot` has left the keeper as `holder`. With 5 seconds to
    // the next chance he holds the ball for 0.7.
    const double held = now + std::min(0.9, time * 0.14);
    assign({.kind = Duty::hold, .player = holder, .start = now, .end = held, .from = ball, .to = ball, .before = 0.3});
    moveBall(BallWay::carried, held, ball, holder);
}

// The scorer runs towards a corner, and her friends to her. Meanwhile the keeper fetches the ball.
void MatchScript::celebrate(double until) {
    constexpr double rolls = 0.06, lies = 0.58, friendsCome = 0.7;    // parts of the time
    constexpr double fromLine = 9, fromSide = 5, nearEnough = 15, behindLine = 2.4;
    constexpr int mostFriends = 3;
    // `holder` is still the scorer and the last way still the shot, so all this must be read
    // before the ball is moved below.
    const double time = until - now, goalX = ball.x, forward = pitch::forward(*scorers);
    const pitch::Side side = *scorers;
    const int scorer = holder, keeper = keeperOf(pitch::otherThan(side));
    const Spot shotFrom = ways.back().from;
    const Spot flag{goalX - forward * fromLine, shotFrom.y < pitch::middle.y ? fromSide : pitch::width - fromSide};
    const Spot party = towards(shotFrom, flag, time * withBall);
    assign({.kind = Duty::cheer,
        .player = scorer,
        .start = now + 0.1,
        .end = until,
        .from = shotFrom,
        .to = party,
        .before = 0.5});
    const double arrives = now + time * friendsCome;
    int friends = 0;
    for (int player = keeperOf(side) + 1; player < keeperOf(side) + playersOfSide && friends < mostFriends; player++) {
        const Spot beside = party + Spot{2.6 * (friends - 1.2), friends == 1 ? -3.2 : 2.4},
                   comes = reachable(player, beside, arrives);
        // Whoever is too far away is left out without being counted, so the next player is tried
        // for the same spot.
        if (player == scorer || distance(comes, beside) > nearEnough) continue;
        assign({.kind = Duty::cheer,
            .player = player,
            .start = arrives,
            .end = until,
            .from = comes,
            .to = comes,
            .before = time});
        friends++;
    }
    // `now` moves with each call, so the second part counts from the end of the first: the ball
    // lies until 0.06 + 0.58 = 0.64 of the time, and the rest is for the keeper's long ball. The
    // two parts must stay below 1 together.
    moveBall(BallWay::resting, now + time * rolls, {goalX + forward * behindLine, ball.y}, -1);
    moveBall(BallWay::resting, now + time * lies, ball, -1);
    moveBall(BallWay::passed, until, pitch::middle, keeper, 5);
    // Nobody has the ball at the middle, which tells `buildUp` to choose who kicks off.
    holder = -1;
    // A save does not clear this, so without the reset the same goal would be celebrated again.
    scorers.reset();
}

// From player to player up the pitch. Now and then an opponent has the ball for a moment.
void MatchScript::buildUp(const Attack& attack, double until) {
    constexpr double secondsOfTouch = 1.25;
    const double forward = pitch::forward(attack.side), goal = pitch::goalOf(pitch::otherThan(attack.side));
    // Ten seconds make 8 touches of 1.25 seconds. Beyond 20 touches they become longer instead: 40
    // seconds make 20 of 2 seconds.
    const int touches = std::clamp(int(std::lround((until - now) / secondsOfTouch)), 1, 20);
    const double each = (until - now) / touches;
    // An attack with a shot ends 11 to 19 paces before the goal, one without it 45 paces away.
    const double shootFrom = goal - forward * (attack.isGoal ? chance(11, 19) : 45), start = ball.x;
    const int lostAt = touches >= 4 && chance(0, 1) < 0.45 ? touches / 2 : -1;
    if (holder < 0) holder = nearest(attack.side, ball, now, -1);    // she kicks off
    int player = holder;
    for (int number = 0; number < touches; number++) {
        const bool isLost = number == lostAt, isLast = number == touches - 1;
        // For the last touch the fraction is exactly 1, so it aims at `shootFrom`; the first of 8
        // covers about 0.12 of the way.
        const double part = std::pow((number + 0.7) / (touches - 0.3), 0.9), end = now + each;
        const Spot aim{start + (shootFrom - start) * part, isLast ? chance(17, 43) : chance(7, 53)};
        const pitch::Side side = isLost ? pitch::otherThan(attack.side) : attack.side;
        player = touch(side, player, isLost ? between(ball, aim, 0.5) : aim, now + each / 2, end);
    }
}

// A pass to a player who runs with the ball until she `leaves` it.
int MatchScript::touch(pitch::Side side, int before, Spot aim, double arrives, double leaves) {
    // Excluding `before` keeps a player from passing to herself.
    const int player = nearest(side, aim, arrives, before);
    const Spot place = placeOf(player, between(ball, aim, 0.5)),
               receives = inside(reachable(player, towards(aim, place, distance(aim, place) * 0.12), arrives));
    const double lift = distance(ball, receives) > 26 ? 4 : 0.4;
    // The kick belongs to the old holder at the old spot, so it is assigned before `moveBall`
    // changes `ball` and `now`.
    assign({.kind = Duty::kick, .player = holder, .start = now, .end = now + 0.25, .from = ball, .to = ball});
    moveBall(BallWay::passed, arrives, receives, holder, lift);
    const Spot goal{pitch::goalOf(pitch::otherThan(side)), pitch::middle.y};
    const Spot end = inside(towards(receives, {goal.x, between(receives, goal, 0.4).y}, (leaves - arrives) * withBall));
    assign({.kind = Duty::run, .player = player, .start = arrives, .end = leaves, .from = receives, .to = end});
    // Called while `ball` is still where the pass arrived, since `nearest` judges the places by
    // it.
    press(pitch::otherThan(side), receives, end, arrives, leaves);
    moveBall(BallWay::carried, leaves, end, player);
    return player;
}

// An opponent comes between the runner and the goal, and slides for the ball just when it is played.
void MatchScript::press(pitch::Side side, Spot from, Spot to, double start, double end) {
    // `back` points to the goal that the presser defends, so she stands between it and the runner.
    const double back = -pitch::forward(side), aside = 1.3 * eitherSide();
    const int player = nearest(side, to + Spot{back * 4, 0}, start, -1);
    const Spot near = inside(to + Spot{back * 2.2, aside}),
               comes = reachable(player, from + Spot{back * 7, aside * 2}, start);
    if (distance(comes, near) > (end - start) * withBall * 1.4) return;    // too far away
    assign({.kind = Duty::run, .player = player, .start = start, .end = end - 0.1, .from = inside(comes), .to = near});
    // The slide takes back the 2.2 paces and the sideways shift, and ends 0.3 paces past the spot
    // where the runner leaves the ball, unless the edge of the pitch stops it.
    if (chance(0, 1) < 0.5)
        assign({.kind = Duty::slide,
            .player = player,
            .start = end - 0.1,
            .end = end + 0.35,
            .from = near,
            .to = inside(near + Spot{-back * 2.5, -aside})});
}

void MatchScript::shoot(const Attack& attack) {
    const pitch::Side defender = pitch::otherThan(attack.side);
    const int shooter = holder, keeper = keeperOf(defender);
    const double goal = pitch::goalOf(defender), inFront = goal - pitch::forward(attack.side) * 1.2;
    // The ball goes 2 to 7.1 paces to either side of the middle, so it stays inside the post at
    // 8.5.
    const double corner = chance(2, pitch::post - 1.4) * eitherSide(), y = pitch::middle.y + corner;
    const Spot waits = placeOf(keeper, ball), target{*attack.isGoal ? goal : inFront, y};
    // At a goal the keeper covers only 0.35 of the way to the corner: for a ball 6 paces aside she
    // gets to 2.1. At a save she is where the ball arrives.
    const Spot dive = *attack.isGoal ? Spot{inFront, pitch::middle.y + corner * 0.35} : target;
    assign({.kind = Duty::kick, .player = shooter, .start = now, .end = now + 0.3, .from = ball, .to = ball});
    assign({.kind = Duty::dive,
        .player = keeper,
        .start = attack.end - 0.02,
        .end = attack.end + 0.25,
        .from = dive,
        .to = dive,
        .before = std::max(0.3, distance(waits, dive) / 14)});
    moveBall(BallWay::shot, attack.end, target, shooter, chance(0.5, 2.2));
    // After a goal `holder` remains the shooter, for `celebrate` to find; after a save `restart`
    // needs the keeper there.
    if (*attack.isGoal) scorers = attack.side;
    else holder = keeper;
}

// Gives the last way that has begun by then, or the first one for a time before it. There must be
// at least one.
const BallWay& MatchScript::wayAt(double time) const {
    const auto later = [](double moment, const BallWay& way) { return moment < way.start; };
    const auto next = std::upper_bound(ways.begin(), ways.end(), time, later);
    return next == ways.begin() ? ways.front() : *std::prev(next);
}

// A way without length counts as done, which avoids dividing by zero. Half the time of a pass
// covers 0.5 * 1.25 = 0.625 of its way; a shot or a run keeps an even speed.
Spot MatchScript::ballAt(double time) const {
    const BallWay& way = wayAt(time);
    const double part = way.end > way.start ? std::clamp((time - way.start) / (way.end - way.start), 0., 1.) : 1;
    // What is kicked starts fast and slows down.
    return between(way.from, way.to, way.kind == BallWay::passed ? part * (1.5 - 0.5 * part) : part);
}
}
