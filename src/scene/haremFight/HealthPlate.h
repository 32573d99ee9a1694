// Who fights, and how much of her health is left.
#pragma once
#include "engine/display/Text.h"
#include "modules/family/haremFight/Climb.h"
#include "ui/Figure.h"
#include "ui/widgets/ProgressBar.h"

namespace haremFight {
class HealthPlate : public Group {
public:
    HealthPlate(const Face& face, const std::string& name, Health full);

    void lose(Health harm);

private:
    void show(double time);

    std::shared_ptr<ProgressBar> bar;
    std::shared_ptr<Text> number;
    const Health full;
    Health left;
};
}
