// Somebody in a battle. The place of one is where the feet stand.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Image.h"

#include <string>

namespace haremFight {
class Combatant : public Group {
public:
    enum class Pose { stand, strike, leap, down };    // an enemy has only the first two

    // `figure` is how the names of the pictures begin; `facing` is 1 to the right, -1 to the left.
    Combatant(std::string figure, int facing);

    void show(Pose pose);
    void strike();           // lunges, and steps back
    void fallBackwards();    // and is gone after a moment
    void flee();             // out of the back door
    void sink();             // to the knees, and stays there

private:
    const std::string figure;
    const float forwards;
    const std::shared_ptr<Image> image;
    double breath = 0;    // ms
};
using CombatantPtr = std::shared_ptr<Combatant>;
}
