/*
 * Registers askNews, which fetches the event's state for its mark.
 */
#include "modules/festivals/cateActivity/CateActivityMod.h"
#include "modules/session/login/unsyncedMarks.h"

namespace {
const UnsyncedMark dishes([] { cateActivityMod().askNews(); });
}
