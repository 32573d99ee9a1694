/*
 * Keeps the achievement steps of a timed event: looks up their tasks, fetches progress and claims
 * rewards. A `Class` ties a task class to two fields of the role record and to the names a reply
 * uses for them, so one path serves player and alliance. Replies are written into the role record
 * through `store`; `ofClass` joins that record with the task rows, and both red marks are worked
 * out from the result.
 */
#include "modules/timed/EventAchievements.h"

#include "modules/session/data/DataMod.h"
#include "ui/GameUi.h"
#include "value/lists.h"

EventAchievements::Class EventAchievements::personalClass(int taskClass) {
    // The record says `Person...` where the reply says `Personal...`, so the two pairs of names
    // must not be merged.
    return {.taskClass = taskClass,
        .progress = "PersonAchieveList",
        .claimed = "PersonAchieveStatus",
        .progressInReply = "PersonalAchieveList",
        .claimedInReply = "PersonalAchieveStatus"};
}

EventAchievements::Class EventAchievements::alliesClass(int taskClass) {
    return {.taskClass = taskClass,
        .progress = "AlliesAchieveList",
        .claimed = "AlliesAchieveStatus",
        .progressInReply = "AlliesAchieveList",
        .claimedInReply = "AlliesAchieveStatus"};
}

Value EventAchievements::getAchievementTaskCfg(int taskClass) const {
    return filtered(event.templateRows(setup.table), {{"TaskClass", taskClass}});
}

Value EventAchievements::getAchievementTaskTypeCfg(const Value& taskType, const Value& classId) {
    return findRecord(dataMod().getTcData("TcTaskType"), {{"ClassId", classId}, {"TaskType", taskType}});
}

Achievements EventAchievements::ofClass(int taskClass) const {
    for (const Class& known : {setup.own, setup.allied, setup.further})
        if (known.taskClass == taskClass)
            return {getAchievementTaskCfg(taskClass), role()[known.progress], role()[known.claimed]};
    // A class that the setup does not name has no achievements.
    return {};
}

void EventAchievements::setAchievementTaskRed() {
    event.reds().set("TaskRed", ofClass(classOf(personal)).canClaim() || ofClass(classOf(alliance)).canClaim());
}

void EventAchievements::setOneKeyAchievementTaskRed() {
    *reds = {.own = ofClass(classOf(personal)).canClaim(), .allied = ofClass(classOf(alliance)).canClaim()};
}

void EventAchievements::store(const char* field, const Value& sent) const {
    // Normally a field that the reply lacks leaves the stored one alone; with
    // `forgetsWhatIsNotSent` the empty value overwrites it.
    if (sent || setup.forgetsWhatIsNotSent) role().set(field, sent);
}

void EventAchievements::takeClaims(const Value& reply) const {
    for (const Class& known : {setup.own, setup.allied}) store(known.claimed, reply[known.claimedInReply]);
}

void EventAchievements::enterAchieveDialogPort(Reply done) {
    send(setup.progressAction, {}, [this, done](const Value& reply) {
        for (const Class& known : {setup.own, setup.allied}) store(known.progress, reply[known.progressInReply]);
        done(reply);
    });
}

Value EventAchievements::claimOf(int achieveType) const {
    // Any type but `personal` counts as the alliance: with an allied class of 7, type 2 is sent as
    // `TaskClass` 7 here, and as `AchieveType` 2 below.
    if (setup.asksByClass) return {{"TaskClass", classOf(achieveType == personal ? personal : alliance)}};
    return {{"AchieveType", achieveType}};
}

void EventAchievements::takeAchieveAward(int achieveType, const Value& taskType, const Value& index, Reply done) {
    const Value fields = claimOf(achieveType);
    fields.merge({{"TaskType", taskType}, {"Index", index}});
    send(setup.claimAction, fields, [this, done](const Value& reply) {
        // Claims are stored before `done` runs, so a caller that asks `ofClass` there sees the
        // step as the server now has it.
        takeClaims(reply);
        receive(reply["AwardList"]);
        done(reply);
    });
}

void EventAchievements::getOneKeyAchieveRewared(int achieveType, Reply done) {
    send(setup.claimAllAction, claimOf(achieveType), [this, done](const Value& reply) {
        takeClaims(reply);
        saveAwards(reply);
        if (reply["AwardList"].size() > 0) gameUi().getOneKeyGetAchievementAward(reply["AwardList"]);
        done(reply);
    });
}
