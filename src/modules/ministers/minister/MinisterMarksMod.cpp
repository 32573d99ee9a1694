/*
 * Decides where the academy shows red marks. Marks for costumes are asked of the pavilion once for
 * each minister and then remembered, so whoever changes a costume has to call updateRedStatus.
 * Marks for backgrounds are worked out anew each time from the table, from what is unlocked and
 * from the list of those already seen. That list is stored as text among the guide data.
 */
#include "modules/ministers/minister/MinisterMarksMod.h"

#include "configs/CfgManager.h"
#include "enum/MINISTER_BG_TYPE.h"
#include "enum/MINISTER_STATUS.h"
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/family/lingSmokePavilion/costumes.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/newGuide/NewGuideMod.h"
#include "value/lists.h"

namespace {
Value seenLabel() { return cfgManager()["enum"]["GUIDE_LABEL"][5]; }

// The text is parsed at each call, so the result is a fresh list: pushing into it changes nothing
// until it is handed back to the guide.
Value seenBackgrounds() { return tableOr(Value::parse(newGuideMod().getNewbieGuide(seenLabel()).text())); }

bool canDevelop(const Value& minister) {
    return minister["Status"] != MINISTER_STATUS::FIGHT && ministerGrowthMod().canGrowOrLearn(minister);
}
}

bool MinisterMarksMod::getAcademyBuildRedStatus() const {
    // The first reason found is enough. Backgrounds are examined last, when no minister gives one.
    for (Value minister : ministerMod().getRoster().items())
        if (canDevelop(minister) || getRedStatus(minister["Id"])) return true;
    return getBackgroundRedStatusByIdList();
}

bool MinisterMarksMod::getRedStatus(const Value& ministerId) const {
    if (!ministerId) return false;
    // One lookup both finds the remembered answer and makes room for a new one. The pavilion is
    // asked only if the entry was just made; until it answers, the entry reads false.
    const auto [mark, isNew] = ofCostumes.try_emplace(ministerId.integer());
    if (isNew) mark->second = lingSmokePavilionMod().getCostumeRedStatus(ofMinister, ministerId);
    return mark->second;
}

void MinisterMarksMod::setRedStatus(const Value& ministerId, bool flag) {
    if (ministerId) ofCostumes[ministerId.integer()] = flag;
}

void MinisterMarksMod::updateRedStatus(const Value& ministerId) {
    // Asks the pavilion again, past the remembered answer, which would otherwise stay until the
    // next init.
    setRedStatus(ministerId, lingSmokePavilionMod().getCostumeRedStatus(ofMinister, ministerId));
}

bool MinisterMarksMod::getBackgroundRedStatusByBgId(const Value& backgroundId) const {
    return containsId(seenBackgrounds(), backgroundId);
}

void MinisterMarksMod::setBackgroundRedStatusByBgId(const Value& backgroundId) {
    const Value seen = seenBackgrounds();
    // A background already in the list ends here, so it is neither stored twice nor sent again.
    if (!backgroundId || containsId(seen, backgroundId)) return;
    seen.push(backgroundId);
    // The list goes to the guide data first and is then submitted; both steps need the complete
    // list, not just the new id.
    newGuideMod().updateGuideData(seenLabel(), seen);
    newGuideMod().submitGuideData(seenLabel(), seen);
}

bool MinisterMarksMod::getBackgroundRedStatusById(const Value& backgroundId) const {
    const Value row = ministerCfgMod().getMinisterBackgroundCfg("ItemId", backgroundId);
    // Three things are needed: the background is of the paid type, it is unlocked, and it is not
    // yet among those seen. Free ones and those of the emperors therefore never carry a mark.
    return row["BackgroundType"] == int(MINISTER_BG_TYPE::PAY) &&
           ministerCfgMod().getMinisterBackgroundUnlockStatus(backgroundId) &&
           !getBackgroundRedStatusByBgId(backgroundId);
}

bool MinisterMarksMod::getBackgroundRedStatusByIdList(const Value& backgroundIds) const {
    const Value ids = backgroundIds ? backgroundIds : ministerCfgMod().getCommonMinisterBackgroundList();
    for (Value id : ids.items())
        if (getBackgroundRedStatusById(id)) return true;
    return false;
}
