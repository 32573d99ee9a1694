// The minister between two platforms, with his ladder. It only draws.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "modules/expeditions/ministerRehearse/Gap.h"

namespace rehearsalPage {
using ministerRehearse::Gap;

class Platforms : public Group {
public:
    explicit Platforms(const Value& ministerId);

    void stand(const Gap& before);    // he stands still
    void raise(int rungs);            // the ladder is so long
    void lay(Callback<> laid);
    void cross(Callback<> arrived);    // to the next platform
    void fall(Callback<> gone);        // off the ladder's end

private:
    void addPlatform(float left, float width);
    float standingPlace(float right, float width) const;
    void walk(float to, Callback<> arrived);

    Gap gap;
    float rung = 1, ownWidth = 220;
    int length = 0;
    GroupPtr world, stage, ladder, minister;
};
}
