/*
 * Lists the backgrounds before which a minister can be shown, marks the chosen one and refuses
 * those still locked. The tab's fetch puts out the red dots of these backgrounds, works out the
 * academy's dot anew and goes on without waiting for a reply.
 */
#include "classes/minister/ministerGround.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/ministers/minister/MinisterMarksMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "scene/imperialAcademy/academy.h"
#include "value/lists.h"

using namespace page;
using academy::text;

namespace {
Value idsFor(const Value& ministerId) { return ministerCfgMod().getMinisterBgList(ministerId).first; }

Row backgroundRow(const Value& ministerId, const Value& id) {
    const Value row = ministerCfgMod().getMinisterBackgroundCfg("ItemId", id);
    // Being chosen is asked before the lock, so the background in use always reads as chosen.
    const bool isChosen = isSameId(ministerCfgMod().getMinisterBgId(ministerId), id);
    return {.icon = Icon::picture(backgroundPicture(id)),
        .title = row["Name"].text(text("BACKGROUND", {{"{num}", id}})),
        .actions = {{.label = common(isChosen ? "CHOSEN" : "CHOOSE"),
            .run = [=](Done done) { ministerGrowthMod().requestChangeMinisterBackground(id, ministerId, done); },
            .refusal = isChosen                                                 ? common("IS_CHOSEN")
                       : ministerCfgMod().getMinisterBackgroundUnlockStatus(id) ? ""
                                                                                : common("LOCKED")}},
        .isMarked = isChosen};
}

void showBackgrounds(Sheet& sheet, const Value& ministerId) {
    const Value ids = idsFor(ministerId);
    // Entries count from 1, so `size()` is the last: 4 ids give 3 rows. The list is changed in
    // place, so `idsFor` has to yield a fresh one each time, or every showing would cut off one
    // more.
    ids.remove(ids.size());    // which is none of the table
    sheet.rows(ids, [ministerId](const Value& id) { return backgroundRow(ministerId, id); });
}

void markSeen(const Value& ids) {
    // Only those whose dot is lit are marked, so opening the tab again does not mark them twice.
    for (const Value& id : ids.items())
        if (ministerMarksMod().getBackgroundRedStatusById(id)) ministerMarksMod().setBackgroundRedStatusByBgId(id);
    // The reply to that has no red dot asked again.
    redDotMod().setDotFlag("minister", ministerMarksMod().getAcademyBuildRedStatus());
}
}

Tab academy::backgrounds(const Value& ministerId) {
    const auto fetch = [ministerId](const Done& done) {
        markSeen(idsFor(ministerId));
        done();
    };
    // The last id gets no row, so a minister with a single one would have an empty tab; hence more
    // than one is needed.
    return {.label = text("BACKGROUNDS"),
        .show = [ministerId](Sheet& sheet) { showBackgrounds(sheet, ministerId); },
        .fetch = fetch,
        .hasDot = [ministerId] { return ministerMarksMod().getBackgroundRedStatusByIdList(idsFor(ministerId)); },
        .isShown = [ministerId] { return idsFor(ministerId).size() > 1; }};
}
