/*
 * Puts a fighter's decisions on the screen: the state machine asks for sequences and places, and
 * the animation's events report back when a sequence has run out. Strikes go through the weapon if
 * there is one. Hits and deaths are only announced as events, and damage is counted by whoever
 * listens. Transitions change the same x, y and alpha as the code here, so they are cancelled
 * before a new life or a death begins.
 */
#include "classes/dungeon/soldier/Soldier.h"

#include "configs/CfgManager.h"
#include "engine/display/Transition.h"
#include "enum/STATE.h"
#include "event/EventManager.h"
#include "tools/random.h"

namespace {
constexpr float unseen = 0.01f;

const char* nameOf(Fighter::State sequence) {
    // The order must match `Fighter::State`, whose value is the index.
    static constexpr const char* names[]{"prepare", STATE::STAND, STATE::MOVE, STATE::ATTACK, STATE::DEAD};
    return names[int(sequence)];
}
}

Soldier::Soldier(const SoldierKind& kind, Dice drawn)
    : Fighter(drawn ? std::move(drawn) : Dice(randomNumber)), creation(kind) {
    // The sprite must exist before `init`, which sets its time scale.
    newSprite();
    init(kind);
}

void Soldier::newSprite() {
    const Value look = cfgManager()["envset"]["DUNGEON_SPRITE_ATT"][creation.spriteType];
    animation = sprite().create({.sprName = creation.spriteName, .autoRemove = false});
    animation->setScale(float(look[1].number(1)));
    animation->listener = whileAlive([this](const SpriteEvent&) {
        // Between `init` and the first `setSequence` there is no sequence, and events of the
        // animation are ignored.
        if (curSequnence) sequenceRanOut(*curSequnence);
    });
    insert(animation);
    anchorChildren = true;
    setAnchor(0.5f, float(look[2].number(1)));
}

void Soldier::init(const SoldierKind& kind) {
    const Value traits = cfgManager()["envset"]["DUNGEON_ROLE_ATT"][kind.roleType];
    endEffects();
    creation = kind;
    enlist({float(traits[1].number()), float(traits[2].number()), float(traits[3].number())});
    face(kind.campId);
    // Forgetting the sequence makes the next `setSequence` start it even if it is the one he last
    // had.
    curSequnence.reset();
    animation->timeScale = 1;
    if (equipment) equipment->init(*this);
}

void Soldier::endEffects() {
    transition().cancel(*this);
    if (equipment) equipment->endEffects();
}

void Soldier::action(double frameTime, float multiplier) {
    if (isDead()) return;
    animation->timeScale = multiplier;
    step(frameTime, multiplier);
    if (equipment) equipment->action();
}

void Soldier::setSequence(State sequence) {
    // The state machine asks for its sequence at every step; without this check the animation
    // would start over each frame and never run out.
    if (std::exchange(curSequnence, sequence) == sequence) return;
    animation->setSequence(nameOf(sequence));
    animation->play();
}

void Soldier::moveTo(std::optional<double> time, std::optional<Point> to) {
    if (isDead()) return;
    const Point end = to.value_or(formation);
    setSequence(State::move);
    // Without a time he is placed at once and stays in the move sequence, as only the glide ends
    // in standing.
    if (!time) return setPlace(end);
    transition().to(
        shared_from_this(), {.x = end.x, .y = end.y, .time = *time, .tag = dungeonFightEffect, .onComplete = [this] {
                                 setSequence(State::stand);
                             }});
}

void Soldier::strike() {
    // A weapon decides when the hit falls: an arrow deals it on landing, bare hands at once.
    if (equipment) equipment->attack();
    else hurt();
}

void Soldier::hurt() {
    if (const SoldierPtr enemy = foe()) enemy->injured(this);
}

void Soldier::injured(Soldier* attacker) {
    if (isDead()) return;
    eventManager().dispatchEvent("dungeon_fight_role",
        {{"phase", "injured"}, {"role", asRole()}, {"attacker", attacker ? attacker->asRole() : Value()}});
}

void Soldier::dead(bool isInstant) {
    constexpr float slide = 5;
    // The dead refuse the change, so a second call neither fades him again nor reports another
    // death.
    if (!changeState(State::dead)) return;
    // This must come before the fade below, which it would otherwise cancel.
    endEffects();
    if (isInstant) alpha = unseen;
    else {
        setSequence(State::dead);
        // He slides back from where he faces: looking right at x = 300, he ends at 295.
        transition().to(
            shared_from_this(), {.x = x - xScale * slide, .alpha = unseen, .time = 300, .tag = dungeonFightEffect});
    }
    eventManager().dispatchEvent("dungeon_fight_role", {{"phase", "dead"}, {"role", asRole()}});
}

void Soldier::clean() {
    // The weapon goes first, while its owner is still whole, and the member is empty by the time
    // it is cleaned.
    if (equipment) std::exchange(equipment, nullptr)->clean();
    // The state is set directly and not through `dead`, so no death is announced.
    changeState(State::dead);    // nobody aims at him any more
    setTargetArmys(nullptr);
    removeSelf();
}

Value Soldier::asRole() { return Value::handle(std::static_pointer_cast<Soldier>(shared_from_this())); }

SoldierPtr Soldier::of(const Value& role) {
    // The type must be exactly the one that `asRole` wraps; any other value gives null.
    const SoldierPtr* soldier = role.as<SoldierPtr>();
    return soldier ? *soldier : nullptr;
}
