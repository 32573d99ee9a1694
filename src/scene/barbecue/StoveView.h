// A stove with its fire, and the food on it. Two gauges tell how far each side is: the upper side above, and below it
// the one on the fire.
#pragma once
#include "scene/barbecue/FoodPicture.h"
#include "scene/barbecue/Rising.h"

#include <optional>

namespace barbecue {
class StoveView : public Group {
public:
    StoveView();

    void show(const std::optional<Dish>& dish, Ms now);
    struct Hint {
        std::string plate = {};    // a picture; none: there is no hint
        std::string words = {};
        bool operator==(const Hint&) const = default;
    };
    void setHint(const Hint& hint);
    void setLifted(bool isLifted);    // the food is in the player's hand
    void pass(double ms);
    const DisplayPtr& touchable() const { return area; }

private:
    struct Gauge {
        GroupPtr group;
        std::shared_ptr<Image> pointer;
    };
    Gauge addGauge(float y, bool isOnFire);
    static void point(const Gauge& gauge, Ms onFire);
    void showFood(const Dish& dish, Ms now);
    void flicker(double ms);

    GroupPtr flames, place;
    std::shared_ptr<Image> glow;
    std::shared_ptr<Rising> smoke, sparks;
    std::shared_ptr<FoodPicture> dishPicture;
    Gauge upper, lower;
    GroupPtr sign;
    Hint hinted;
    DisplayPtr area;

    std::optional<Dish> shown;
    double burning = 0, turning = 0, landing = 0;    // ms; the last two count down
    float density = 0;
    Colour smokeTint{255, 255, 255};
};
}
