#include "scene/calendarActivity/CalendarActivityDialog.h"

#include "ui/GameUi.h"
#include "value/lists.h"

void calendarActivityDialog::createReissueAwardDialog(const Value& paid) {
    const Value awards = joined({paid["GeneralAwardList"], paid["AdvancedAwardList"], paid["lockList"]});
    if (awards.size() > 0) gameUi().getAwardBox(awards);
}
