/*
 * Sends the activity requests and writes their replies into the kept lists before or after the
 * caller's callback runs. Lists and details replace records, while claims change a status and hand
 * the awards to the item and role modules. Mostly the state is stored first, so that the callback
 * already reads the new one; claiming all steps at once does it the other way round. The handlers
 * look records up again by id when the reply arrives, because the lists may have been replaced
 * while it was on its way.
 */
#include "enum/ACTIVITY_CLASS.h"
#include "enum/ITEMTYPE.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/court/navalBattle/NavalBattleMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/quietRequest.h"
#include "ui/GameUi.h"

namespace {
constexpr int battleship = 16;       // ActivityType
constexpr int activityIsOver = 2;    // Stat

// The reply names such an extra only when there is one, so a missing id adds nothing.
void saveOne(int itemType, const Value& itemId) {
    if (itemId) itemMod().saveAward({{"ItemType", itemType}, {"ItemId", itemId}, {"Count", 1}});
}
}

void ActivityMod::askActivityData(Reply done) { askList(ACTIVITY_CLASS::TIME_LIMIT, std::move(done)); }

void ActivityMod::askEmperorListData(Reply done) { askList(ACTIVITY_CLASS::RANK, std::move(done)); }

void ActivityMod::askList(int activityClass, Reply done) {
    send(11801, {{"ActivityClass", activityClass}}, [=, this](const Value& reply) {
        takeList(reply);
        done(reply);
    });
}

// Ties the request to this module's life, and takes the list without any callback.
void ActivityMod::renewRankList() {
    askQuietly(life, 11801, {{"ActivityClass", ACTIVITY_CLASS::RANK}}, [this](const Value& reply) { takeList(reply); });
}

void ActivityMod::getActivityDetail(const Value& activityId, int activityClass, Reply done, Reply failed) {
    const auto take = [=, this](const Value& reply) {
        const Value activity = reply["Data"];
        // A reply without a record counts as a failure and leaves the list alone.
        if (!activity.isTable()) return failed(reply);
        const Value list = activityClass == ACTIVITY_CLASS::RANK ? kept->ranked : kept->timeLimited;
        // Positions count from 1, so 0 means that the activity is not listed yet and is added at
        // the end. A known one keeps its place.
        if (const int place = positionOf(list, {{"ActivityId", activityId}})) list.set(place, activity);
        else list.push(activity);
        done(activity);
    };
    send(11805, {{"ActivityId", activityId}, {"ActivityClass", activityClass}}, take, failed);
}

void ActivityMod::getActivityRank(const Value& activityId, Reply done, bool keepRank) {
    send(11804, {{"ActivityId", activityId}}, [=, this](const Value& reply) {
        // With keepRank the caller sees the fresh rank in the reply while the record stays as it
        // was.
        if (!keepRank) updateActivityRank(activityId, reply["Rank"]);
        done(reply);
    });
}

void ActivityMod::getRankActivityAward(const Value& activityId, Reply done) {
    send(11802, {{"ActivityId", activityId}}, [=, this](const Value& reply) {
        // The claimed ranking is marked before the statuses of the others are taken, and both
        // before the event, so that its listeners find the lists up to date.
        setActivityAchieveStatus(activityId, achieveStatus::claimed);
        itemMod().receive(reply["Award"]);
        updateActivityAchieveStatus(reply["OtherActivity"]);
        if (const Value title = reply["NewTitleId"]) roleMod().addTitle(title);
        saveOne(ITEMTYPE::HEAD_ITEM, reply["NewSmallHeadId"]);
        saveOne(ITEMTYPE::CLOTHES, reply["NewClothesId"]);
        eventManager().dispatchEvent("rank_award_claimed", {{"ActivityId", activityId}});
        done(reply);
        // The battleship's ranking need not be listed here.
        const Value activity = getActivityInfo(activityId).first;
        // Looked up only after the callback. An unlisted id is treated as the battleship's, since
        // its ranking may be missing from the list.
        if (!activity || activity["ActivityType"] == battleship) navalBattleMod().changeServerAwardFlag(activityId);
    });
}

void ActivityMod::getTimeLimitActivityAward(const Value& activityId, int step, Reply done) {
    send(11803, {{"ActivityId", activityId}, {"Index", step}}, [=, this](const Value& reply) {
        itemMod().receive(reply["Award"]);
        updateTimeLimitData(activityId, "AchieveStatus", reply["AchieveStatus"]);
        done(reply);
    });
}

void ActivityMod::getAllTimeLimitAward(const Value& activityId, Reply done) {
    send(11813, {{"ActivityId", activityId}}, [=, this](const Value& reply) {
        // The callback runs before the statuses are written, so it still reads the old ones from
        // the record.
        done(reply);
        if (const Value status = reply["AchieveStatus"]) {
            updateTimeLimitData(activityId, "AchieveStatus", status);
            eventManager().dispatchEvent("activity_get_all_time_limit_award", reply);
        }
        if (const Value awards = reply["Award"]) {
            itemMod().saveAwardList(awards);
            gameUi().getAwardBox(awards);
        }
    });
}

void ActivityMod::activityEndUseItemBox(const Value& reply) {
    constexpr int orderCheck = 90102;    // whose `Stat` is a kind of product
    // Without this, an order check whose Stat happens to be 2 could open the box for an ended
    // activity.
    if (reply["ActionId"] == orderCheck) return;
    if (reply["Stat"] == activityIsOver && reply["ActivityClass"] && reply["ActivityType"])
        gameUi().createActivityEndBox(reply);
}
