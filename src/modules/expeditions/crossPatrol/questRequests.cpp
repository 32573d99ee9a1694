/*
 * Sends the quest requests and spreads each reply over the modules it concerns: quests, ministers,
 * tasks, gifts and items. Collecting one quest or all of them ends in `takeCollected`, so both
 * leave the same state. Where a screen shows a change, the earlier records are kept on the role
 * before the reply is taken.
 */
#include "engine/HeldBack.h"
#include "enum/ACTIVITY_TYPE.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolAwardMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolCultivateMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolGiftMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolQuestMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolTaskMod.h"
#include "value/lists.h"

void CrossPatrolQuestMod::getCrossPatrolDispatchInfo(std::int64_t count, Reply done) {
    const Value fields = {{"Num", count}};
    // The field is left out altogether when the privilege was not bought.
    if (crossPatrolAwardMod().getCrossPatrolRechargeUnlockType()) fields.set("UsePrivilege", true);
    sendAndTake(22761, fields, [this, done](const Value& reply) {
        const Value used = picked(reply, {"VitUseCount"});
        seasonMod().takeSecondStage(ACTIVITY_TYPE::CROSS_PATROL, used, "VitUseCount");
        // The reply was already taken as a whole; this writes the count again after the season
        // module was handed it.
        role().merge(used);
        role().set("AddQuests", reply["AddQuests"]);
        crossPatrolUpdateQuestData(reply["AddQuests"]);
        tell("update_cross_patrol_affairs_info");
        const Callback<> offerGifts = crossPatrolGiftMod().takeTriggered(reply);
        offerGifts();
        done(reply);
    });
}

void CrossPatrolQuestMod::takeCollected(int action, const Value& reply) {
    // Must come before the reply's ministers are taken, or the old and new records would be the
    // same.
    role().set("oldCrossPatrolMinisters", role()["CrossPatrolMinisters"]);
    crossPatrolCultivateMod().takeWithMinisters(reply);
    crossPatrolRemoveQuestData(reply["RemoveQuests"]);
    // Runs after the ministers and the quests are updated, since counting reads the role's
    // records.
    crossPatrolTaskMod().updateCrossPatrolUpdateTask(action, reply);
    tell("update_cross_patrol_one_key_get_award_btn_show");
    save(reply["AwardList"]);
    tell("update_cross_patrol_cultivate_role_info", true);
}

void CrossPatrolQuestMod::getCrossPatrolSubQuestAward(const Value& questId, Reply done) {
    send(22762, {{"QuestId", questId}}, [this, done](const Value& reply) {
        const Value collected = reply["RemoveQuest"];
        // Brings the single quest into the form that collecting all has. A reply without a quest
        // gives an empty list, which counts as 0 collected.
        reply.set("RemoveQuests", collected[id] ? Value::list({collected}) : Value::table());
        takeCollected(22762, reply);
        done(reply);
    });
}

void CrossPatrolQuestMod::getCrossPatrolAllQuestAward(Reply done) {
    send(22763, {}, [this, done](const Value& reply) {
        // A copy, since the quests are changed one by one afterwards and the old state would
        // change with them.
        role().set("oldQuests", role()["Quests"].copy());
        takeCollected(22763, reply);
        done(reply);
    });
}

void CrossPatrolQuestMod::getCrossPatrolGoldByVit(int vitId, std::int64_t count, Reply done) {
    sendAndTake(22766, {{"Count", count}, {"VitId", vitId}}, [this, done](const Value& reply) {
        takeLeft(reply["RemainItemList"]);
        done(reply);
    });
}

void CrossPatrolQuestMod::getCrossPatrolUseSpeedUpItem(Callback<Value, Value, HeldBack> done) {
    // Sent without `sendAndTake`, because the old quests must be copied before the reply is taken.
    send(22765, {{"Num", role()["useSpeedNum"]}}, [this, done](const Value& reply, const Value& sent) {
        constexpr int shownChanging = 5;
        role().set("oldQuests", role()["Quests"].copy());
        crossPatrolMod().takeReply(reply);
        for (const Value& quest : reply["ChangeQuests"].items()) setCrossPatrolQuestData(quest);
        takeLeft(reply["RemainItemList"]);
        // The number comes from the request as it was sent, as `useSpeedNum` on the role may have
        // changed while waiting.
        crossPatrolTaskMod().updateCrossPatrolUpdateTask(22765, reply, sent["Num"].integer());
        role().set("useSpeedNum", {});
        // Comes after the changed quests are stored and before `newTimesOf`, which notes the
        // records that stand at that moment.
        const Value shown = getCrossPatrolSpeedUpQuestList(shownChanging, reply["ChangeQuests"]);
        done(reply, shown, newTimesOf(shown));
    });
}

// Only a record that is still the one put there for the show is replaced: any other is newer.
HeldBack CrossPatrolQuestMod::newTimesOf(const Value& quests) {
    std::vector<std::pair<Value, Value>> changes;
    // Pairs the record standing now with the changed one that is to replace it.
    for (const Value& quest : quests.items()) changes.emplace_back(getCrossPatrolSubQuestData(quest[id]), quest);
    return HeldBack(life.whileAlive([this, changes] {
        // If a later reply has put another record in place before the show ends, the comparison
        // fails and that quest is left alone, while the others still get their new times.
        for (const auto& [waiting, changed] : changes)
            if (getCrossPatrolSubQuestData(changed[id]) == waiting) setCrossPatrolQuestData(changed);
    }));
}
