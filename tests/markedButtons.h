// The labels of the buttons in sight that have a red dot, one after another: "Teach Claim ".
#pragma once
#include "topLayer.h"
#include "ui/widgets/Button.h"

inline std::string markedButtons() {
    std::string labels;
    for (const auto& mark : onTop<Image>())
        if (const auto* button = around<Button>(*mark); button && mark->picture().file == "red_dot")
            labels += reading(textsIn(*button));
    return labels;
}
