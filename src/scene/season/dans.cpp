/*
 * Names seasons and dans, and tells the player once of a new season or a higher dan. What was told
 * is kept on the device as a pair of season and dan, and the next call compares the server's flags
 * with it.
 */
#include "modules/activities/season/SeasonDanMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/session/archive/LocalMarks.h"
#include "scene/page/boxes.h"
#include "scene/season/seasonTabs.h"
#include "value/lists.h"

using namespace page;

std::string seasonTabs::seasonName(const Value& id) { return words("SEASON", "SEASON_NUMBER", {{"{num}", id}}); }

// The number counts from the record found for the same VastDan: if that has DanId 5, dan 7 is
// number 3. An unknown dan gives an empty name.
std::string seasonTabs::danName(const Value& danId) {
    const Value dan = seasonDanMod().getTcCrossSeasonDanCfg(danId);
    if (!dan["VastDanName"]) return {};
    const Value lowest = findRecord(seasonDanMod().getSeasonNeedShowAccountDanCfg(), {{"VastDan", dan["VastDan"]}});
    return text("DAN_NAME",
        {{"{name}", dan["VastDanName"].text()}, {"{num}", dan["DanId"].integer() - lowest["DanId"].integer() + 1}});
}

// The server says the same each time it is asked, so the device remembers what was told.
void seasonTabs::tellOfDan() {
    const LocalMarks marks("season");
    const Value id = seasonMod().getNowSeasonGoingId(), told = marks.get("dan");
    const std::int64_t dan = seasonMod().getSeasonRoleData()["Dan"].integer(1);
    const bool wasEntered = isSameId(told["SeasonId"], id);
    const bool isNew = !wasEntered && seasonDanMod().getSeasonRankResetPopupsFlag() == 1;
    // Within one season a rise is told only above the dan last told; in another season the old
    // mark does not count.
    const bool hasRisen =
        seasonDanMod().getSeasonRankPromotionPopupsFlag() && !(wasEntered && dan <= told["Dan"].integer());
    // A dan without a name leaves no mark, so it can still be told later.
    if ((!isNew && !hasRisen) || danName(dan).empty()) return;
    marks.set("dan", {{"SeasonId", id}, {"Dan", dan}});
    notice({.title = seasonName(id), .text = text(isNew ? "SEASON_BEGINS" : "DAN_RISEN", {{"{name}", danName(dan)}})});
}
