#pragma once
#include "engine/display/Text.h"
#include "scene/page/view/Contents.h"

namespace page {
// The statuses and the countdown of a sheet on a picture, from the upper left corner of its group.
struct Banner {
    float height = 0;
    std::shared_ptr<Text> clock = {};    // if there is a countdown
};
Banner drawBanner(Group& parent, float width, const std::string& title, const Contents& contents);
void setClock(Text& clock, const Value& end);    // to what is left now
}
