/*
 * Builds a tower from its storeys, bottom up, and keeps for each floor's number the room with its
 * glow and people. The floor's number is the key, while the level, counted from 0, decides the
 * height. Children are added from back to front, so the order in the constructor is also the order
 * of drawing. Lighting a floor and showing threats change only glows and plates; raising the flag
 * ends the tower's part in the fight.
 */
#include "scene/haremFight/Tower.h"

#include "engine/display/Text.h"
#include "engine/display/Transition.h"
#include "engine/display/shapes.h"
#include "scene/haremFight/threat.h"
#include "scene/page/words.h"

#include <algorithm>

namespace haremFight {
namespace {
constexpr float storeyHeight = 100, firstFloor = -30;    // where the feet are on the lowest one
constexpr int looks = 4;                                 // of the people

// Higher floors have smaller y: levels 0, 1 and 2 stand at -30, -130 and -230.
float floorOf(int level) { return firstFloor - storeyHeight * float(level); }

std::string numbered(const char* picture, std::int64_t number) { return picture + std::to_string(number); }
}

Tower::Tower(int style, const std::vector<Assault::Storey>& storeys) {
    add<Image>("tower_base")->y = -12;
    // The count of rooms made so far serves as the level of the next one, so each storey needs a
    // floor number of its own.
    for (const Assault::Storey& storey : storeys) addRoom(int(rooms.size()), storey, style);
    const float top = floorOf(int(storeys.size()) - 1);
    flag = add<Image>("flag_enemy");
    flag->setXY(22, top - 172);
    // Added after the flag, so the roof covers the pole when `raiseFlag` lowers it.
    add<Image>(numbered("tower_roof_", style))->y = top - 111;
    threats = add<Group>();
}

void Tower::addRoom(int level, const Assault::Storey& storey, int style) {
    constexpr float room = 352, height = 76, widestStep = 56, depth = 122, firstStands = 34;
    const float floor = floorOf(level);
    add<Image>(numbered("tower_storey_", style))->y = floor - 48;
    Room& made = rooms[storey.floor];
    made = {level, add<Rect>(room, height, Colour{255, 236, 150}), {}};
    made.glow->y = floor - height / 2;
    made.glow->alpha = 0;
    // People stand 56 apart until that would need more than the depth of 122: three keep 56, five
    // get 122 / 4 = 30.5. The lower limit of 1 avoids dividing by zero for a single person.
    const float step = std::min(widestStep, depth / float(std::max<std::size_t>(1, storey.people.size() - 1)));
    for (const std::int64_t person : storey.people) {
        // Ids go round the four pictures, starting at 1: id 4 takes the fourth, id 5 the first
        // again.
        made.people.push_back(add<Combatant>(numbered("foe_", (person + looks - 1) % looks + 1), -1));
        made.people.back()->setXY(firstStands + step * float(made.people.size() - 1), floor);
    }
}

Point Tower::doorOf(std::int64_t floor) const { return {-128, floorOf(rooms.at(floor).level)}; }

void Tower::light(std::optional<std::int64_t> floor) {
    constexpr float strength = 0.5f;
    // An empty `floor` equals no number, so `light({})` darkens all rooms.
    for (const auto& [number, room] : rooms) room.glow->alpha = number == floor ? strength : 0;
}

void Tower::showThreats(const Climb& climb) {
    threats->clear();
    // A floor without a sector on the bar cannot be reached by this leap and gets no plate.
    for (const auto& [floor, room] : rooms)
        if (std::ranges::count(climb.bar(), floor, &Sector::floor) > 0)
            addThreat(room, climb.threatOf(floor), climb.health());
}

void Tower::addThreat(const Room& room, Health threat, Health health) {
    constexpr float x = 258, width = 96, height = 36;
    const GroupPtr plate = threats->add<Group>();
    plate->setXY(x, floorOf(room.level) - 40);
    plate->add<Panel>("panel_tip", width, height);
    plate->add<Image>("glyph_heart", 22.f, 22.f)->x = -width / 2 + 20;
    plate
        ->add<Text>(page::amount(threat), TextStyle{.size = 18, .colour = textColourOf(threat, health), .isBold = true})
        ->x = 12;
}

void Tower::raiseFlag() {
    for (const auto& [floor, room] : rooms)
        for (const CombatantPtr& person : room.people) person->flee();
    constexpr float pole = 52;
    // Kept before the flag moves, so that it returns to exactly this height. Down and up take 680
    // ms together, less than the scene's celebration of 900.
    const float top = flag->y;
    Motion down{.y = top + pole, .time = 260, .easing = Easing::inQuad};
    down.onComplete = [this, top] {
        flag->setPicture({"flag_own"});
        transition().to(flag, {.y = top, .time = 420, .easing = Easing::outBack});
    };
    transition().to(flag, std::move(down));
}
}
