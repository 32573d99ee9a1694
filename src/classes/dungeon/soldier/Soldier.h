// A fighter on the screen, with his frame animation and his weapon. "dungeon_fight_role" tells of every hit he takes
// {phase "injured", role, attacker} and of his death {phase "dead", role}; whoever stages the battle says who falls.
#pragma once
#include "classes/dungeon/equipment/Equipment.h"
#include "classes/dungeon/soldier/Fighter.h"
#include "ui/widgets/Sprite.h"

inline constexpr const char* dungeonFightEffect = "dungeonFightEffect";    // the tag of the battle's transitions

struct SoldierKind {
    int roleType, spriteType;
    std::string spriteName;
    int campId;    // the side he faces at first: 1 right, -1 left
};

class Soldier final : public Group, public Fighter {
public:
    explicit Soldier(const SoldierKind& kind, Dice dice = {});    // none: chance
    void init(const SoldierKind& kind);                           // a new life with the same animation and weapon
    static std::shared_ptr<Soldier> of(const Value& role);        // as an event names him

    void action(double frameTime, float multiplier);    // once a frame
    void play() { animation->play(); }
    void pause() { animation->pause(); }
    void endEffects();    // his glide, his fade, his arrow's flight

    // To his place in the formation, unless another is given; without a time at once.
    void moveTo(std::optional<double> time = {}, std::optional<Point> to = {});
    void hurt();    // his target
    void injured(Soldier* attacker = nullptr);
    void dead(bool isInstant = false);
    void clean();

    const SoldierKind& kind() const { return creation; }
    Point place() const override { return {x, y}; }
    std::shared_ptr<Soldier> foe() const { return std::static_pointer_cast<Soldier>(livingTarget()); }

    std::shared_ptr<Equipment> equipment;    // none: bare hands
    Point formation;
    bool isUse = false;

private:
    void newSprite();
    void setPlace(Point to) override { setXY(to.x, to.y); }
    void face(int side) override { xScale = float(side); }
    void setSequence(State sequence) override;
    void strike() override;
    Value asRole();

    SoldierKind creation;
    SpritePtr animation;
    std::optional<State> curSequnence;
};
using SoldierPtr = std::shared_ptr<Soldier>;
