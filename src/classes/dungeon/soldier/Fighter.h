// What a soldier of a staged battle decides: whom he goes for, where he walks, when he strikes. He knows nothing of the
// screen, and neither deals damage nor dies of himself.
#pragma once
#include "engine/display/geometry.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

inline constexpr Bounds fieldOfPlay{100, 307, contentWidth - 100, 533};

float calDistance(Point from, Point to);

class Fighter {
public:
    enum class State { prepare, stand, move, attack, dead };    // each has a sequence of its own
    using Army = std::vector<std::weak_ptr<Fighter>>;
    using Dice = std::function<std::int64_t(int low, int high)>;    // both ends included

    explicit Fighter(Dice drawn) : dice(std::move(drawn)) {}
    virtual ~Fighter() = default;

    // Begins a new life, in which his own speeds and range lie around these.
    struct Traits {
        float vx, vy, atkRange;    // points a step, and points
    };
    void enlist(Traits ofRole);
    void setTargetArmys(std::shared_ptr<const Army> enemies) { targetArmys = std::move(enemies); }

    void step(double frameTime, float multiplier);
    void sequenceRanOut(State sequence);    // or ran through once, if it has no end
    bool changeState(State state);          // the dead refuse

    State getCurState() const { return curState; }
    bool isDead() const { return curState == State::dead; }
    const Traits& traits() const { return own; }
    std::shared_ptr<Fighter> livingTarget() const;
    std::vector<std::shared_ptr<Fighter>> livingEnemies() const;

    virtual Point place() const = 0;

protected:
    virtual void setPlace(Point to) = 0;
    virtual void face(int side) = 0;    // 1: right, -1: left
    virtual void setSequence(State sequence) = 0;
    virtual void strike() = 0;

private:
    void act();
    void lookAround();
    void move();
    void walk();
    void attack();
    void findTarget();
    void calTargetPos(const Fighter& enemy);
    bool reaches(const Fighter& enemy) const;
    void judgeXScale();

    const Dice dice;
    Traits own{};
    float mul = 1;    // of the speeds
    State curState = State::stand;
    std::optional<State> nextStateName;
    double nowtime = 0;

    std::shared_ptr<const Army> targetArmys;
    std::weak_ptr<Fighter> target;
    float targetAngle = 0;
    Point approach;                   // beside the target
    std::optional<double> calPosT;    // when that was worked out
};
