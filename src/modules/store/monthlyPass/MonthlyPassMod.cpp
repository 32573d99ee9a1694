/*
 * Adds to the weekly task pass what the monthly one has of its own: repeat purchases with their
 * awards, its level award rows, and a privilege for owners of the highest level. The base class
 * handles the common requests and records and reaches this one through overrides; `takeOwnBlocks`
 * picks the extra blocks out of each whole record. Purchases are looked up by the current cycle.
 * The red dot is computed by kind and then stored in the activity.
 */
#include "modules/store/monthlyPass/MonthlyPassMod.h"

#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "enum/envset.h"
#include "modules/activities/activity/ActivityMod.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "tools/time.h"

namespace {
namespace buyLevel = envset::MONTHLY_PASS_BUY_LV_CFG;

std::int64_t secondsLeft(const Value& activity) { return dateToSec(activity["EndTime"]) - dataMod().getNowTime(); }

// Exactly 3600 seconds before the end counts as the last hour; the end itself, with 0 left, does
// not.
bool isInLastHour(const Value& activity) { return secondsLeft(activity) > 0 && secondsLeft(activity) <= 3600; }
}

// The base class adds its action numbers to 20900, giving 20901 to 20906; 20907 below is this
// pass's own. The unlock state is read once, at construction, so a later change of it does not
// reach this object.
MonthlyPassMod::MonthlyPassMod()
    : WeeklyTaskPass({.loginBlock = "MonthlyActivityData",
          .activityBlock = "MonthlyActivity",
          .id = "ActivityNo",
          .roleBlock = "MonthlyRole",
          .experienceEvent = "update_monthly_experience",
          .tabEvent = "update_mongthly_pass_tab_red",
          .actions = 20900,
          .taskClass = 29,
          .freeBuyLv = buyLevel::FREE,
          .highestBuyLv = buyLevel::HIGH}),
      dropsTasksAtTop(versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::WELFARE::MONTHLY_PASS)) {}

void MonthlyPassMod::init() {
    // This must come before the base `init`, which loads the login record and through
    // `takeOwnBlocks` fills `own` again.
    own = {};
    WeeklyTaskPass::init();
}

// What was bought is kept by cycle.
void MonthlyPassMod::forgetEvent() {
    // Award rows are found by level and buy level alone, so rows of the previous event would mix
    // with the new ones.
    own.awards = Value::table();
    WeeklyTaskPass::forgetEvent();
}

void MonthlyPassMod::takeOwnBlocks(const Value& record) {
    updateRepeatRoleData(record);
    updateLvAwardData(record);
}

void MonthlyPassMod::updateRepeatRoleData(const Value& record, bool reset) {
    take(own.purchases, record["MonthlyRepeatRole"], reset);
}

void MonthlyPassMod::updateLvAwardData(const Value& record, bool reset) {
    take(own.awards, record["MonthlyLvAwardCfg"], reset);
}

Value MonthlyPassMod::getLevelRows() const { return dataMod().getTcData("TcMonthlyLvCfg"); }

Value MonthlyPassMod::taskRows() const { return dataMod().getTcData("TcMonthlyTaskCfg"); }

// Repeat purchases in this cycle are compared with the awards already claimed for them: with 3
// repeats and 2 claims one is claimable, with 3 claims they are claimed. Without a repeat, for the
// free level, or for a level that is not owned there is nothing to judge.
MonthlyPassMod::RepeatAward MonthlyPassMod::judgeRepeatAward(int buyLv) const {
    const std::int64_t repeats = own.purchases["RepeatData"][cycle()][buyLv].integer();
    if (repeats <= 0 || buyLv == buyLevel::FREE || !owns(buyLv)) return RepeatAward::none;
    return getRoleData()["RepeatAwardStat"][buyLv].integer() < repeats ? RepeatAward::claimable : RepeatAward::claimed;
}

void MonthlyPassMod::getRepeatBuyAward(int buyLv, std::int64_t repeatLv, Reply done) {
    sendWithoutId(20907, {{"BuyLv", buyLv}, {"RepeatLv", repeatLv}}, [=, this](const Value& reply) {
        itemMod().saveAwardList(reply["AwardList"]);
        roleMod().updateResource("Golds", reply["GameGold"]);    // the total, with any gold among the awards
        // The record is stored before the tab is told, so that `judgeRepeatAward` answers from the
        // new claims.
        updateRoleData(reply);
        tellTab(repeatTab);
        done(reply);
    });
}

bool MonthlyPassMod::getLockPrivilege() const { return owns(buyLevel::HIGH); }

MonthlyPassMod::Privilege MonthlyPassMod::getPrivilegeExpired(Contest contest) const {
    // Resting is tested first, so in that last hour the answer is the same for players without the
    // privilege. Either the activity's own ranking or the single cross-server one is enough.
    if (contest != Contest::none) {
        const int type = contest == Contest::ofMinisters ? 1 : 12;
        if (isInLastHour(activityMod().getRankData(type)) || isInLastHour(crossRankMod().getSingleCrossRankData(type)))
            return Privilege::resting;
    }
    return secondsLeft(getActivityData()) > 0 && getLockPrivilege() ? Privilege::usable : Privilege::expired;
}

// "Cross_set" returns the dot as last stored, while the other kinds are worked out from the
// current data. A kind not named here gives false.
bool MonthlyPassMod::getRedPointStatus(std::string_view kind) const {
    if (kind == "Cross_set") return bool(getActivityData()["RedDot"]);
    if (kind == "LV_REWARD") return hasLevelAward();
    if (kind == "TASK") return !(dropsTasksAtTop && getPassCurLv().isTop) && getTaskBtnStatus();
    return kind == "REPURCHASE" && (judgeRepeatAward(buyLevel::NORMAL) == RepeatAward::claimable ||
                                       judgeRepeatAward(buyLevel::HIGH) == RepeatAward::claimable);
}

// The dot does not follow later changes by itself: it stays until this is called again or an
// update brings another `RedDot`.
void MonthlyPassMod::setMainViewBtnRed() {
    getActivityData().set(
        "RedDot", getRedPointStatus("LV_REWARD") || getRedPointStatus("TASK") || getRedPointStatus("REPURCHASE"));
}
