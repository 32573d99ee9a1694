// Food as one of its sides looks: it browns, darkens and turns to coal. What it was spiced with lies on it.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Image.h"
#include "modules/social/barbecue/Dish.h"

namespace barbecue {
class FoodPicture : public Group {
public:
    explicit FoodPicture(int food, Ms onFire = 0);

    void show(Ms onFire);
    void sprinkle(const std::vector<int>& spices);

private:
    const std::shared_ptr<Image> raw, cooked;
    const GroupPtr sprinkled;
    std::vector<int> shownSpices;
};
}
