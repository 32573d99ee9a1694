// What the pieces of the inside screen share: its texts, its way of coming in, and pictures for absent art.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Image.h"
#include "value/value.h"

struct Edition;

namespace reusable {
Value texts();
Value metric(const char* name);

// Controls come a moment after the screen.
void popIn(const DisplayPtr& control, Callback<> arrived = {});
void slideIn(const DisplayPtr& control, float fromX);

// For what must be seen, and whose name alone would not tell the skin what to show.
PictureName artOr(const PictureName& name, const std::string& ofSkin);
PictureName itemPicture(const Edition& edition, std::int64_t itemId);

struct Award {
    Value type, id;
    std::int64_t count;
};
std::vector<Award> awardsOf(const Value& reply);
DisplayPtr awardIcon(const Award& award, float side);    // bare, and never none
}
