/*
 * Ties a subject's requests to the season records that `seasonMod` holds. A request gets the
 * running season's id unless its fields bring one, then goes on to `sendWithoutId`;
 * `sendUnlessOver` checks the season's stage before that.
 */
#include "modules/activities/season/SeasonSubject.h"

#include "configs/CfgManager.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/activities/season/seasonTables.h"
#include "modules/publisher/adExt/AdExtMod.h"

Value SeasonSubject::eventId() const { return seasonMod().getNowSeasonGoingId(); }

Value SeasonSubject::activity() { return seasonMod().getSeasonActivityData(); }

Value SeasonSubject::role() { return seasonMod().getSeasonRoleData(); }

void SeasonSubject::send(int action, Value fields, Agreed agreed) {
    fields = tableOr(fields);
    if (!fields["SeasonId"]) fields.set("SeasonId", eventId());
    sendWithoutId(action, fields, std::move(agreed));
}

// After the end `agreed` is dropped uncalled, so a caller must not wait for it.
void SeasonSubject::sendUnlessOver(int action, Value fields, Agreed agreed) {
    if (seasonMod().checkSeasonStageIsEnd(activity())) Module::toast(seasonText("SEASON_END").text());
    else send(action, std::move(fields), std::move(agreed));
}

void SeasonSubject::track(const char* step) { adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"][step]); }
