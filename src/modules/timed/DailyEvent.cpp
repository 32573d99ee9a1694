/*
 * Keeps the records of a daily event and derives its phase from them. Logins and syncs come in
 * through `takeActivity`, which alone sets the stage times; `updateActivity` otherwise changes
 * just the record. Spent vitality and claimed second awards are passed on to the season.
 */
#include "modules/timed/DailyEvent.h"

#include "modules/activities/season/SeasonMod.h"
#include "modules/session/serverTbData/ServerTbDataMod.h"
#include "value/lists.h"

bool DailyEvent::takeActivity(const Value& record) {
    // Cleared before the test, so a record without an id ends the event while its other data stays
    // readable.
    login.times = {};
    if (!record["ActivityId"]) return false;
    // Has to precede the merge: `forgetEvent` clears the whole login and would take the new record
    // with it.
    noteEvent(record["ActivityId"]);
    login.activity.merge(record);
    login.times = picked(login.activity, {"StartTime", "EndTime", "AwardEndTime"});
    return true;
}

void DailyEvent::updateActivity(const Value& record) {
    const Value id = record["ActivityId"];
    // A record without an id is taken to concern the present event and is merged.
    if (id && !isSameId(id, eventId())) takeActivity(record);
    else login.activity.merge(record);
}

bool DailyEvent::takeBlock(const Value& block) {
    if (!takeActivity(block)) return false;
    login.reds.merge(block["RedDict"]);
    // Set even if the block lacks it, so an old flag cannot linger; the ranks below change only
    // when they are told.
    login.reds.set("ShowRed", block["ShowRed"]);
    if (const Value rank = block["PersonRank"]) login.role.set("Rank", rank);
    if (const Value rank = block["AlliesRank"]) login.role.set("AlliesRank", rank);
    return true;
}

PlayTimes DailyEvent::playTimes() const {
    if (const Value hours = login.activity["OpenTime"]; hours.size() > 0) return {login.times, hours};
    // Without hours of its own the event gets either the whole day or a window from midnight to
    // the same midnight, which has no length.
    const char* closing = withoutHours == WithoutHours::openAllDay ? "24:00:00" : "00:00:00";
    return {login.times, Value::list({"00:00:00", closing})};
}

Phase DailyEvent::phase() const {
    const PlayTimes times = playTimes();
    return buttonPhase(times.event, times.hours);
}

Value DailyEvent::serverTable(const char* name) { return tableOr(serverTbDataMod().getServerTbDataWithTbName(name)); }

Value DailyEvent::templateRows(const char* name) const {
    return filtered(serverTable(name), {{"TemplateId", templateId()}});
}

bool DailyEvent::hasVitalityToSpend() const {
    const Value vitality = login.role["Vit"];
    // With 10 as the maximum, 5 remaining are enough and 4 are not.
    return isIn(open) && vitality.size() > 0 && vitality["MaxRounds"].number() / 2 <= vitality["Remaining"].number();
}

void DailyEvent::setSeasonAwardRed(const Value& reply) const {
    if (const Value claimed = reply["SecondAwardStatus"])
        seasonMod().setSecondStageStatus(activityType, "secondAwardStatus", claimed);
    // Reads the stored role, not the reply, so a new count has to be in the role before this is
    // called.
    reportVitalitySpent(login.role);
}

void DailyEvent::reportVitalitySpent(const Value& record) const {
    if (const Value spent = record["VitUseCount"])
        seasonMod().setSecondStageStatus(activityType, "nowProgressValue", spent);
}

void DailyEvent::joinAllianceGroups(const std::vector<const char*>& prefixes) {
    // Event 12, alliance 34 and country 5 give "12_34_5", which follows each prefix.
    const std::string whose =
        eventId().text() + "_" + login.role["AlliesId"].text() + "_" + login.role["CountryId"].text();
    std::vector<PushLabel> groups;    // those that are joined already are not left in between
    for (const char* prefix : prefixes) groups.push_back(pushMod().addPushLabel(prefix + whose));
    login.allianceGroups = std::move(groups);
}
