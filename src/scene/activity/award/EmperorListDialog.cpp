/*
 * Holds the panel and checks it once a second against the later of the ranking's end and the
 * awards' end. When that has passed it ends the awards, shows the resulting status, and stops
 * clock and timer through `clean`.
 */
#include "scene/activity/award/EmperorListDialog.h"

#include "modules/session/data/DataMod.h"
#include "scene/activity/award/emperorList/EmperorListInfoDialog.h"
#include "tools/time.h"

EmperorListDialog::EmperorListDialog(const EmperorList& list) : panel(add<EmperorListInfoDialog>(list)) {
    panel->update(list.id);
    checks = performWithDelay(
        1000, [this] { checkEnd(); }, 0);
}

void EmperorListDialog::checkEnd() {
    const Value record = panel->source().record();
    if (dataMod().getNowTime() < std::max(dateToSec(record["EndTime"]), dateToSec(record["AwardEndTime"]))) return;
    panel->source().endAwards();
    panel->updateRankActivityAwardStatus();
    clean();
}

void EmperorListDialog::clean() {
    panel->clean();
    timer().cancel(checks);
    panel->source().closed();
}
