/*
 * Holds the one constant record for each edition, from which the shared screens take all that
 * differs. Callers may keep the references, since both records are static. The module is stored as
 * a function, so it is looked up at each use and the record itself can be constexpr.
 */
#include "scene/activity/reusable/Edition.h"

#include "modules/activities/reusable/CrossReusableMod.h"
#include "modules/activities/reusable/ReusableActivityMod.h"

const Edition& normalEdition() {
    static constexpr Edition edition{.isCross = false,
        .mod = []() -> ReusableMod& { return reusableActivityMod(); },
        .trackingNumber = 1,
        .shopEntry = 9,
        .artFolder = "assets/unpack/reusable_activity/",
        .hubBackEvent = "removeResuableOverlay"};
    return edition;
}

const Edition& crossEdition() {
    static constexpr Edition edition{.isCross = true,
        .mod = []() -> ReusableMod& { return crossReusableMod(); },
        .trackingNumber = 2,
        .shopEntry = 10,
        .artFolder = "assets/unpack/cross_reusable_activity/",
        .hubBackEvent = "crossremoveResuableOverlay"};
    return edition;
}
