/*
 * Serves the map of regions and the challenges that belong to it. Requests about regions go
 * through `sendForRegions`, which puts in the map's own id. Challenge data is kept per task type:
 * opening the dialog fills it, and claiming an award updates just its status.
 */
#include "modules/expeditions/crossCeladon/CeladonRegionMod.h"

#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "value/lists.h"

CeladonRegionMod::CeladonRegionMod() : DailySubject(crossCeladonMod()) {}

void CeladonRegionMod::sendForRegions(int action, const Value& fields, Agreed agreed, Reply failed) {
    // `set` writes into the caller's table; the callers here pass temporaries, so nobody sees the
    // change.
    fields.set("ActivityId", event.activity()["ActivityIdRegionId"]);
    sendWithoutId(action, fields, std::move(agreed), std::move(failed));
}

void CeladonRegionMod::changeJiuZhouTuZhiNamePort(
    const Value& regionId, const std::string& name, Reply done, Callback<> refresh) {
    sendForRegions(
        20560, {{"RegionId", regionId}, {"RegionName", name}}, std::move(done), [refresh](const Value& refusal) {
            if (refusal["Refresh"] == 1) refresh();
        });
}

void CeladonRegionMod::getHistoryJiuZhouTuZhiPort(const Value& regionId, Reply done) {
    sendForRegions(20561, {{"RegionId", regionId}}, std::move(done));
}

// Sends the task type without any activity id. Both fields of that type are replaced, while
// `OpenTimes` is stored beside the task types, since it holds for all of them.
void CeladonRegionMod::enterChanllengeDialogPort(const Value& taskType, Reply done) {
    sendWithoutId(20558, {{"TaskType", taskType}}, [this, taskType, done](const Value& reply) {
        const Value challenge = kept->challenges.make(taskType.text());
        for (const char* field : {"AwardStatus", "ChallengeTaskList"}) challenge.set(field, reply[field]);
        kept->challenges.merge(picked(reply, {"OpenTimes"}));
        done(reply);
    });
}

void CeladonRegionMod::getChanllengeAwardPort(const Value& taskType, const Value& challengeId, Reply done) {
    sendForRegions(
        20559, {{"TaskType", taskType}, {"ChallengeId", challengeId}}, [this, taskType, done](const Value& reply) {
            // The awards are received and the stored status is updated before `done` runs. The
            // task list of that type stays as it was fetched. The red mark is one of those that
            // `CeladonVisitMod::badge` looks at.
            receive(reply["AwardList"]);
            kept->challenges.make(taskType.text()).merge(picked(reply, {"AwardStatus"}));
            event.reds().set("ChallengeAwardRed", reply["ChallengeAwardRed"]);
            done(reply);
        });
}
