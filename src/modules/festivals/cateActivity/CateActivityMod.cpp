/*
 * Runs the cooking event from the id that the login data named. Replies pass through initData,
 * which merges their blocks into `kept`, while gold and awards go on to the role and item modules.
 * The actions call `done` last, so the screens then read the new state. The current stage is not
 * stored but worked out from the kept times, CateTime and the clock.
 */
#include "modules/festivals/cateActivity/CateActivityMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/quietRequest.h"
#include "modules/session/data/DataMod.h"
#include "tools/time.h"

void CateActivityMod::init() {
    announced = dataMod().getRoleData("CrossCateActivity")["ActivityId"];
    noteEvent(announced);
}

void CateActivityMod::askNews() {
    // The end is read from the login data, because `kept` may not have been filled yet when the
    // main screen wants its mark.
    const std::int64_t end = dateToSec(dataMod().getRoleData("CrossCateActivity")["EndTime"]);
    if (announced && dataMod().getNowTime() < end)
        askQuietly(life, 16401, {{"ActivityId", announced}, {"notLoading", true}},
            [this](const Value& reply) { takeMainData(reply); });
}

// `announced` is held outside `kept` and survives this, so the event can still be asked for
// afterwards.
void CateActivityMod::forgetEvent() { kept = {}; }

void CateActivityMod::initData(const Value& reply) {
    noteEvent(reply["Activity"]["ActivityId"]);
    kept->activity.merge(reply["Activity"]);
    kept->role.merge(reply["CateRole"]);
    // Both events are raised only if the reply brought Vit, so other replies do not stir the
    // energy displays.
    if (reply["CateRole"]["Vit"]) {
        eventManager().dispatchEvent("update_cate_activity_vit");
        eventManager().dispatchEvent("cate_activity_show_vit_purchase");
    }
    if (const Value ranking = reply["RankData"]) {
        kept->ranking.merge(ranking);
        eventManager().dispatchEvent("cate_activity_update_ranklist_data");
    }
}

PlayTimes CateActivityMod::playTimes() const {
    const Value times = dataMod().getEnvCfg("CateTime");    // a day begins, its cooking, its picking up, its night
    // Entries 2 and 4 are the beginning of the cooking and of the night.
    return {kept->activity, Value::list({times[2], times[4]})};
}

std::optional<Phase> CateActivityMod::getCurrentActivityState() const {
    const std::int64_t now = dataMod().getNowTime();
    // The later limit is checked first, since EndTime has passed by then too. The event is raised
    // at each call after the end, not just once.
    if (dateToSec(kept->activity["AwardEndTime"]) <= now) {
        eventManager().dispatchEvent("cate_activity_end");
        return std::nullopt;
    }
    if (dateToSec(kept->activity["EndTime"]) <= now) return Phase{awardStage};
    const Value times = dataMod().getEnvCfg("CateTime");
    // The first boundary still ahead today decides the stage. If entries 1 to 4 were 5, 10, 18 and
    // 22 o'clock, then at 12 entry 2 has passed and entry 3 is 6 hours ahead, which gives stage 1
    // with 21600 seconds left.
    for (int stage = 0; stage < 3; stage++)
        if (const std::int64_t left = -calDataSomeTime(times[stage + 2]); left > 0) return Phase{stage, left};
    // The night runs on to the next beginning of a day, entry 1. With 5 o'clock there and 23 now,
    // 64800 seconds have passed since it, so 86400 - 64800 = 21600 are left.
    return Phase{3, oneDay - calDataSomeTime(times[1])};
}

Value CateActivityMod::getRankAwardData() const {
    const Value record = picked(kept->activity, {"StartTime", "EndTime", "AwardEndTime", "AwardList"});
    record.merge({{"Range", kept->activity["RangeList"]}, {"AchieveStatus", kept->role["AchieveStatus"].integer()},
        {"Rank", kept->ranking["Rank"].integer()}});
    return {{"activityCfg", Value::list({Value::list({record, "cate_activity", "dumpling"})})}};
}

void CateActivityMod::getMainActivityData(Callback<> done) {
    // Without an announced event nothing is sent and `done` is not called.
    if (!announced) return;
    send(16401, {{"ActivityId", announced}}, [=, this](const Value& reply) {
        takeMainData(reply);
        done();
    });
}

void CateActivityMod::takeMainData(const Value& reply) {
    initData(reply);
    // FreeBuy is taken only from the replies to 16401, which is why initData leaves it alone. A
    // reply without it keeps the known value.
    if (const Value isFree = reply["FreeBuy"]) kept->freeBuy = isFree;
}

void CateActivityMod::refresh(int action, const Callback<>& done) {
    send(action, {}, [=, this](const Value& reply) {
        initData(reply);
        done();
    });
}

void CateActivityMod::getRanklistData(Callback<> done) { refresh(16402, done); }

void CateActivityMod::replaceCate(Callback<> done) { refresh(16407, done); }

void CateActivityMod::makeCate(const Value& foodCfgId, const Value& materialId, Reply done) {
    send(16403, {{"FoodCfgId", foodCfgId}}, [=, this](const Value& reply) {
        initData(reply);
        itemMod().saveAwardList(reply["Award"]);
        // The reply gives the number left, not the number used, and the caller's materialId tells
        // which item it belongs to. That id is not sent along.
        if (const Value left = reply["LeftItem"])
            itemMod().updateItemNum(ITEMTYPE::CATE_MATERIAL_ITEM, materialId, left);
        done(reply);
    });
}

void CateActivityMod::buyMaterial(Reply done) {
    send(16404, {}, [=, this](const Value& reply) {
        // This reply's FreeBuy is not read, so the free purchase is marked as used here. Otherwise
        // the next one would still be shown as free.
        if (kept->freeBuy == 1) {
            kept->freeBuy = 0;
            eventManager().dispatchEvent("cate_activity_update_free_buy");
        }
        roleMod().updateResource("Golds", reply["GameGold"]);
        itemMod().saveAwardList(reply["Award"]);
        done(reply);
    });
}

void CateActivityMod::pillageCate(const Value& foodId, int place, Reply done) {
    send(16405, {{"FoodId", foodId}, {"Index", place}}, [=, this](const Value& reply) {
        initData(reply);
        itemMod().saveAwardList(reply["Award"]);
        done(reply);
    });
}

void CateActivityMod::purchaseVit(const Value& cfgId, Callback<> done) {
    send(16406, {{"CfgId", cfgId}}, [=, this](const Value& reply) {
        roleMod().updateResource("Golds", reply["GameGold"]);
        initData(reply);
        done();
    });
}

void CateActivityMod::getActivityAward(Callback<> done) {
    send(16408, {}, [=, this](const Value& reply) {
        initData(reply);
        itemMod().receive(reply["Award"]);
        done();
    });
}

void CateActivityMod::getPushNoticeData(Reply done) { send(16409, {}, done); }
