/*
 * Runs a soldier's decisions as a small state machine. Each step first takes up the state that was
 * noted as next, then acts on the current one; the end of an animation sequence notes the
 * following state and, after an attack, lands the blow. Enemies are held weakly and checked for
 * life at each use. `enlist` must come before `setTargetArmys`, since it forgets the enemies, and
 * the derived class supplies place, facing, animation and strike.
 */
#include "classes/dungeon/soldier/Fighter.h"

#include <cmath>

float calDistance(Point from, Point to) { return std::hypot(to.x - from.x, to.y - from.y); }

void Fighter::enlist(Traits ofRole) {
    // The draw of 5 to 15 makes a factor from 0.5 to 1.5, so a speed of 4 becomes 2 to 6. Comrades
    // thus do not march in lockstep.
    const auto varied = [this](float speed) { return speed * float(dice(5, 15)) / 10; };
    own = {varied(ofRole.vx), varied(ofRole.vy), ofRole.atkRange + float(dice(1, 10))};
    mul = 1;
    nowtime = 0;
    curState = State::stand;
    nextStateName = State::move;
    targetArmys.reset();
    target.reset();
    calPosT.reset();
}

void Fighter::step(double frameTime, float multiplier) {
    if (isDead()) return;
    mul = multiplier;
    nowtime = frameTime;
    if (nextStateName) changeState(*nextStateName);
    // `changeState` has acted already, so a step that changes state acts twice. On a fresh
    // fighter's first step the first act finds a target and the second can already walk towards
    // it.
    act();
}

bool Fighter::changeState(State state) {
    // Any state noted before is dropped, so that it cannot override the one set here.
    nextStateName.reset();
    if (isDead()) return false;
    curState = state;
    act();
    return true;
}

void Fighter::act() {
    switch (curState) {
    case State::prepare:
    case State::stand: return setSequence(curState);
    case State::move: return move();
    case State::attack: return attack();
    case State::dead: return;
    }
}

void Fighter::sequenceRanOut(State sequence) {
    if (isDead()) return;
    if (sequence == State::prepare) nextStateName = State::move;
    if (sequence == State::stand) lookAround();
    if (sequence == State::attack) {
        // The target may have died during the swing; the blow is then left out, but he still goes
        // back to standing.
        if (livingTarget()) strike();
        nextStateName = State::stand;
    }
}

void Fighter::lookAround() {
    if (!livingTarget()) findTarget();
    // With no enemy left nothing is noted, and he stands on and looks again when the sequence next
    // runs out.
    if (const auto enemy = livingTarget()) nextStateName = reaches(*enemy) ? State::attack : State::move;
}

void Fighter::move() {
    const auto enemy = livingTarget();
    if (!enemy) return findTarget();
    // Being in range is not enough: a fighter who is still outside the field walks on until he is
    // inside.
    if (reaches(*enemy) && fieldOfPlay.contains(place())) {
        nextStateName = State::attack;
        return;
    }
    setSequence(State::move);
    calTargetPos(*enemy);
    walk();
}

void Fighter::walk() {
    Point at = place();
    // Each axis moves only while more than one step is missing. With vx = 4, a dx of 10 moves him
    // 4, while a dx of 3 leaves x as it is.
    const float dx = approach.x - at.x, dy = approach.y - at.y, vx = own.vx * mul, vy = own.vy * mul;
    if (dx > vx) at.x = std::min(at.x + vx, fieldOfPlay.xMax);
    if (dx < -vx) at.x = std::max(at.x - vx, fieldOfPlay.xMin);
    if (dy > vy) at.y = std::min(at.y + vy, fieldOfPlay.yMax);
    if (dy < -vy) {
        at.y -= vy;
        // No two at the same depth, so that it is clear who stands in front.
        if (at.y < fieldOfPlay.yMin) at.y = fieldOfPlay.yMin + float(dice(1, 100)) / 1000;
    }
    setPlace(at);
    face(dx > 0 ? 1 : -1);
    // Once both axes are within a step he attacks, even if the target has meanwhile moved away
    // from the approach point.
    if (std::abs(dx) <= vx && std::abs(dy) <= vy) nextStateName = State::attack;
}

void Fighter::attack() {
    if (const auto enemy = target.lock(); enemy && enemy->isDead()) {
        nextStateName = State::stand;
        return;
    }
    judgeXScale();
    setSequence(State::attack);
}

void Fighter::judgeXScale() {
    if (const auto enemy = target.lock()) face(enemy->place().x > place().x ? 1 : -1);
}

// Only the depth counts: each goes for whoever is across from him.
void Fighter::findTarget() {
    if (!targetArmys) return;
    const Point at = place();
    std::shared_ptr<Fighter> nearest;
    float least = fieldOfPlay.xMax;
    for (const auto& enemy : livingEnemies())
        if (const float apart = std::abs(at.y - enemy->place().y); apart < least) {
            least = apart;
            nearest = enemy;
        }
    target = nearest;
    if (!nearest) return;
    // Taken as radians, which scatters his comrades all around the target.
    targetAngle = float(nearest->place().x < at.x ? dice(90, 270) : dice(270, 450));
    calTargetPos(*nearest);
}

void Fighter::calTargetPos(const Fighter& enemy) {
    constexpr double keptFor = 1000;
    // The approach point is kept for 1000 of frame time, so he does not follow every small move of
    // the target. `enlist` clears the time, which makes a new life work it out afresh.
    if (calPosT && nowtime - *calPosT <= keptFor) return;
    calPosT = nowtime;
    const Point middle = enemy.place();
    // The point lies on a circle around the target whose radius is his own range, so he stops
    // where he can just strike.
    approach = {middle.x + own.atkRange * std::cos(targetAngle), middle.y + own.atkRange * std::sin(targetAngle)};
}

bool Fighter::reaches(const Fighter& enemy) const {
    // Rounding down gives a little leeway: with a range of 50, a distance of 50.9 still counts as
    // reached.
    return std::floor(calDistance(place(), enemy.place())) <= own.atkRange;
}

std::shared_ptr<Fighter> Fighter::livingTarget() const {
    auto enemy = target.lock();
    return enemy && !enemy->isDead() ? enemy : nullptr;
}

std::vector<std::shared_ptr<Fighter>> Fighter::livingEnemies() const {
    std::vector<std::shared_ptr<Fighter>> living;
    if (!targetArmys) return living;
    for (const auto& known : *targetArmys)
        if (auto enemy = known.lock(); enemy && !enemy->isDead()) living.push_back(std::move(enemy));
    return living;
}
