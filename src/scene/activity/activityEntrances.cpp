/*
 * Asks the activity module for a fresh list and opens the matching dialog from the reply; if the
 * dialog does not open, a prompt says so. Both entrances use the same request, so while one waits
 * for its reply a call of the other returns at once.
 */
#include "scene/activity/activityEntrances.h"

#include "modules/activities/activity/ActivityMod.h"
#include "net/OneRequest.h"
#include "scene/activity/activityLook.h"
#include "scene/activity/list/ActivityListDialog.h"
#include "scene/activity/rank/RankPosterDialog.h"
#include "ui/widgets/UiCommon.h"

namespace {
struct EnteringActivities {
    OneRequest request;
};

void tellOfNone() { uiCommon().prompt(activityLook::texts()["NO_CONTENT_YET"].text()); }
}

void enterTimeLimitActivities() {
    OneRequest& request = module<EnteringActivities>().request;
    if (request.isOpen()) return;
    activityMod().askActivityData(request.answer([](const Value&) {
        if (!ActivityListDialog::open()) tellOfNone();
    }));
}

void enterRankActivities() {
    OneRequest& request = module<EnteringActivities>().request;
    if (request.isOpen()) return;
    activityMod().askEmperorListData(request.answer([](const Value&) {
        if (!RankPosterDialog::open()) tellOfNone();
    }));
}
