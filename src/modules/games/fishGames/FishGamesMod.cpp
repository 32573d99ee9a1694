/*
 * Keeps one record for the event with its map and one for the player, and feeds both from login
 * data and server replies. applyFishGamesReply routes a reply's fields to setRoleData and
 * setActivityData. The stage is not stored: it is worked out on each query from the times in the
 * activity record. Entering has a fixed order: server tables, then the main data of request 21301,
 * then the scene.
 */
#include "modules/games/fishGames/FishGamesMod.h"

#include "configs/CfgManager.h"
#include "enum/ACTIVITY_TYPE.h"
#include "enum/FISH_GAMES.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/games/fishGames/FishShopMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/timed/lateReplies.h"
#include "scene/SceneManager.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace FISH_GAMES::ACTIVITY_STAGE;

namespace {
const AwardFields ofLastTrip{{{21301}, {"ClearMapAwardList"}}};
}

void FishGamesMod::init() {
    login = {};
    syncFishGamesData(dataMod().getRoleData("CrossFishActivity"));
}

void FishGamesMod::syncFishGamesData(const Value& block) {
    // Runs before the new ActivityId is written, so eventId() still gives the old id when this
    // call starts.
    noteEvent(block["ActivityId"]);
    // An empty block leaves an empty activity table, and without opening hours
    // getCrossFishGamesStage answers END_ACTIVITY.
    setActivityData(block, block.size() == 0);
}

void FishGamesMod::setActivityData(const Value& fields, bool reset) {
    if (reset) login.activity = Value::table();
    for (const auto& [name, value] : fields.fields())
        if (name == "PersonRank" || name == "ActiveRank") login.role.set(name, value);
        else login.activity.set(name, value);
}

void FishGamesMod::setRoleData(const Value& fields, bool reset) {
    if (reset) login.role = Value::table();
    login.role.merge(tableOr(fields));
    // Comes after the merge, so the counts in VitData win over a plain Vit or MaxVit beside it.
    if (const Value counter = fields["VitData"]) setVitValue(counter);
    if (fields["SecondAwardStatus"] || fields["ActivePersonScore"])
        seasonMod().takeSecondStage(ACTIVITY_TYPE::CROSS_FISH_GAME, fields, "ActivePersonScore");
}

void FishGamesMod::setVitValue(const Value& counter) {
    if (const Value left = counter["Remaining"]) login.role.set("Vit", left);
    if (const Value most = counter["MaxRounds"]) login.role.set("MaxVit", most);
}

// The blocks first: a field that also stands by itself is the newer one.
void FishGamesMod::applyFishGamesReply(const Value& reply) {
    setRoleData(reply["FishRole"]);
    setActivityData(reply["FishMapRole"]);
    // This block is used twice: its fields are spread over the role record here, and the whole of
    // it is stored in the activity record below, where getFishGamesAlliesStatus tests its size.
    setRoleData(reply["AlliesPersonMaxInfo"]);
    setActivityData(reply["ActivityRecord"]);
    setRoleData(
        picked(reply, {"Vit", "MaxVit", "VitData", "CountryName", "NameChangeTimes", "VitBuyTimes", "PersonRank",
                          "PersonScore", "PersonRankList", "ActiveRank", "ActiveScore", "ActiveRankList",
                          "IsGetPersonAward", "IsGetTotalAward", "SecondAwardStatus", "FishRoleBuff", "MapTaskRole"}));
    setActivityData(picked(
        reply, {"StageId", "MapInfo", "Power", "CurHookElement", "StoryId", "OpenMapDict", "RoleMapIdList", "CurScore",
                   "MapId", "CarryAwardList", "AlliesPersonMaxInfo", "ShopBuyStat", "MapTaskData", "PassStatus",
                   "AlliesAssistRed", "DistancePreviousScore", "AlreadyReceiveAssistTimes", "ClearMapAwardList"}));
}

void FishGamesMod::takeAchieveLists(const Value& reply) {
    if (const Value own = reply["PersonalAchieveList"]) login.role.set("PersonAchieveList", own);
    login.role.merge(picked(reply, {"AlliesAchieveList"}));
}

Phase FishGamesMod::getCrossFishGamesStage() const {
    const Value activity = login.activity, hours = activity["OpenTime"];
    if (!hours[1] || !hours[2]) return {END_ACTIVITY};
    const std::int64_t open = getSecBetweenTimeRange(hours);
    // Hours from 10:00 to 16:00 give an OpenTimeNum of 21600 and a CloseTimeNum of 64800 seconds.
    // A query that gets this far writes both, although the method is const.
    activity.merge({{"OpenTimeNum", open}, {"CloseTimeNum", oneDay - open}});

    const auto phase = currentPhase(
        {{DAILY_OPEN, activity["StartTime"]}, {AWARD, activity["EndTime"]}, {END_ACTIVITY, activity["AwardEndTime"]}});
    if (!phase) return {END_ACTIVITY};
    // DAILY_OPEN at this point means only that the event is within its days; today's hours then
    // decide between open and closed.
    if (phase->stage != DAILY_OPEN) return *phase;
    const DailyPhase today = dailyPhase(hours, Edges::both);
    return {today.part == Daily::open ? DAILY_OPEN : DAILY_CLOSE, today.left};
}

bool FishGamesMod::checkActivityExist() const { return getCrossFishGamesStage().stage != END_ACTIVITY; }

bool FishGamesMod::getActivityFirstDay() const {
    const Value opening = login.activity["OpenTime"][1];
    return opening && isToday(login.activity["StartTime"]) && calDataSomeTime(opening) < 0;
}

bool FishGamesMod::fishGamesGameOver(Refused when) const {
    constexpr int notNow = 10;
    const int stage = getCrossFishGamesStage().stage;
    // whileClosed refuses in DAILY_CLOSE and AWARD but lets END_ACTIVITY pass; only unlessOpen
    // refuses in every stage except DAILY_OPEN.
    const bool isRefused = when == Refused::whileClosed ? stage == DAILY_CLOSE || stage == AWARD
                           : when == Refused::whenOver  ? stage == END_ACTIVITY
                                                        : stage != DAILY_OPEN;
    if (isRefused) toast(cfgManager().contents("FISH_GAMES")["TIPS_TXT"][notNow].text());
    return isRefused;
}

void FishGamesMod::enterCrossFishGamesScene(Callback<> entered) {
    // A second call during a pending entry is dropped, and its callback with it.
    if (entering.isOpen()) return;
    const Reply loaded = entering.answer([entered](const Value&) {
        if (sceneManager().current() != scene) sceneManager().goTo(scene);
        entered();
    });
    withServerTables(21318, {}, [this, loaded] { enterMainScene(loaded); });
}

void FishGamesMod::enterMainScene(Reply done, Callback<Value> failed) {
    const auto answered = [this, event = eventId(), done, failed](const Value& reply) {
        if (reply["Stat"] != 0) return tellWhy(reply, failed);
        takeMainData(reply);
        itemMod().saveAwardList(reply["ClearMapAwardList"], event);
        done(reply);
    };
    const auto lost = [failed] { failed({}); };
    // Losses are booked ahead of the event wrapper and of the Stat check in `answered`. An item
    // held 10 times with a Count of 2 loses 3, and its Count is then rewritten to the 7 left, so
    // the order of the two calls matters.
    const auto withTotals = [take = answersOfSameEvent(*this, answered, lost)](const Value& reply) {
        // Only this reply tells losses, and each item loses one more than its count.
        for (Value item : reply["RemainItemList"].items()) {
            itemMod().reuduceItemNum(item["ItemType"], item["ItemId"], item["Count"].integer() + 1);
            item.set("Count", itemMod().getItemNum(item["ItemType"], item["ItemId"]));
        }
        take(reply);
    };
    netProtocol().action(21301, {{"ActivityId", eventId()}, {"ServerId", loginMod().getData("sid")}},
        life.whileAlive(withTotals), life.whileAlive(lost));
}

void FishGamesMod::takeMainData(const Value& reply) {
    applyFishGamesReply(reply);
    takeAchieveLists(reply);
    fishShopMod().initFishImageAmount();
}

Value FishGamesMod::getClearMapAwardList() const { return tableOr(login.activity["ClearMapAwardList"]); }
