#include "scene/activity/award/EmperorListDialog.h"

#include "value/unbuilt.h"

EmperorListDialog::EmperorListDialog(const EmperorList&) { unbuilt(); }

void EmperorListDialog::clean() { unbuilt(); }
