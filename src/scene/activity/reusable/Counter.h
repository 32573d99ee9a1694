// A number on a small plate, with the picture of what it counts.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Image.h"
#include "engine/display/Text.h"

namespace reusable {
class Counter : public Group {
public:
    Counter(const PictureName& picture, std::int64_t count, bool isShort = false);    // short: "250K"

    void show(std::int64_t count);

private:
    const float room;
    std::shared_ptr<Text> number;
};

PictureName scorePicture();
}
