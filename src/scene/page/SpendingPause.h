// After a quick answer the second half of a double tap would pay once more.
#pragma once
#include "engine/Timer.h"
#include "ui/widgets/LastPress.h"

namespace page {
class SpendingPause {
public:
    bool holdsBack() {    // a tap that comes now; any other is the next to begin a pause
        const double now = timer().uptime();
        if (now < lastPaid + LastPress::doubleTap) return true;
        lastPaid = now;
        return false;
    }

private:
    double lastPaid = -1e9;    // ms
};
}
