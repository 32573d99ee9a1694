// What an attack has won, shown above the screen. Of each kind one panel is open at a time.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "value/value.h"

struct Edition;

namespace reusable {
class AwardPanels {
public:
    explicit AwardPanels(const Edition& ofEdition) : edition(ofEdition) {}
    ~AwardPanels();    // the panel of ten stays until it is tapped

    // False, and `done` does not run, while a panel of that kind is open.
    bool showOnceAward(const Value& reply, Callback<> done);        // done when it goes, after a second at the latest
    bool showTenTimesAward(const Value& reply, Callback<> done);    // done at once; across servers at the tap

private:
    const Edition& edition;
    std::weak_ptr<Group> once, tenTimes;
};
}
