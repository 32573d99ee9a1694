// An enemy building: open rooms one above the other, with the people who hold them. Its place is on the street, in the
// middle of its foot.
#pragma once
#include "modules/family/haremFight/Assault.h"
#include "scene/haremFight/Combatant.h"

#include <map>
#include <optional>

namespace haremFight {
class Tower : public Group {
public:
    Tower(int style, const std::vector<Assault::Storey>& storeys);    // `style` chooses its pictures

    Point doorOf(std::int64_t floor) const;    // where a leap to this floor ends
    std::vector<CombatantPtr>& peopleOn(std::int64_t floor) { return rooms.at(floor).people; }

    void light(std::optional<std::int64_t> floor);    // to which a leap would lead now
    void showThreats(const Climb& climb);             // what each floor that she can reach would cost her
    void hideThreats() { threats->clear(); }
    void raiseFlag();    // and whoever is left in the rooms runs away

private:
    struct Room {
        int level;    // from 0
        DisplayPtr glow;
        std::vector<CombatantPtr> people;
    };
    void addRoom(int level, const Assault::Storey& storey, int style);
    void addThreat(const Room& room, Health threat, Health health);

    std::map<std::int64_t, Room> rooms;
    GroupPtr threats;
    std::shared_ptr<Image> flag;
};
}
