/*
 * Holds the event's block and what the entry told, and answers from them what time of the event it
 * is, what its tables say and how many scrolls are left. Most answers start from
 * getActivityTimeCfg(), so they follow updateActivityCfg() at once. Scrolls, days and the board
 * live in kept->entrance, which the entry fills and later changes adjust.
 */
#include "modules/games/blissActivity/BlissActivityMod.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/session/serverTbData/ServerTbDataMod.h"
#include "modules/store/cashGiftShop/skinPreview.h"
#include "modules/timed/StageWindow.h"
#include "modules/timed/tableRows.h"
#include "tools/lists.h"
#include "tools/time.h"

namespace {
// Runs the action before returning, so callers may capture their locals by reference.
void runIf(bool isTime, const Callback<>& action) {
    if (isTime) action();
    else Module::toast("BLISSACTIVITY", "BLISS_TXT_ACTIVITY_IS_OVER");
}
}

void BlissActivityMod::init() {
    login = {};
    // Emptied first because updateActivityCfg() leaves the rules alone when the block is empty;
    // the former ones would stay otherwise.
    ofRules = Value::table();
    updateActivityCfg(dataMod().getRoleData("Bliss"));
}

void BlissActivityMod::forgetEvent() {
    login = {};
    kept.clear();
}

void BlissActivityMod::updateActivityCfg(const Value& block) {
    noteEvent(block["ActivityData"]["ActivityId"]);
    current = tableOr(block);
    if (current.size() > 0) ofRules = current;
}

void BlissActivityMod::updateActivityCfg(Key key, const Value& value) {
    current.set(key, value);
    if (value.size() > 0) ofRules.set(key, value);
    noteEvent(eventId());
}

Value BlissActivityMod::getBlissActivityDataKey(Key key) const {
    const Value field = getActivityTimeCfg()[key];
    return field ? field : "";
}

// A theme without a picture of its own gets the one at 0.
std::string BlissActivityMod::getBlissThemeId() const {
    const Value pictures = cfgManager()["blissActivityEnvset"]["BLISS_IMG_PATH"];
    return pictures[getActivityTimeCfg()["ThemeId"].integer()].text(pictures[0].text());
}

std::string BlissActivityMod::getBlissActivityTimeStr() const {
    const Value times = getActivityTimeCfg();
    const auto day = [&](const char* edge) { return dateToString2(times[edge], DateForm::dayAndMonth); };
    return times.size() == 0 ? "" : day("StartTime") + "-" + day("EndTime");
}

Value BlissActivityMod::getBlissActivityItem(int itemType) const {
    // A block without a status counts as status 2, so it shows no skins either.
    if (getBlissActivityStatus() != 1 || !getIsBlissActivityTime()) return Value::table();
    return skinPreview::skinsIn(flattened(current["BestAwardCfgDict"]), itemType, "ItemId");
}

// With a start at 100, an end at 200 and awards until 300, the time 99 gives none, 200 playing,
// 250 awarding and 301 over.
std::optional<BlissActivityMod::TimeState> BlissActivityMod::getBlissActivityTimeState() const {
    const Value times = getActivityTimeCfg();
    if (times.size() == 0) return noEvent;
    // Asked before the awards because the end belongs to both spans; at that very second the draw
    // still counts as playing.
    if (getIsBlissActivityTime()) return playing;
    if (isNowBetween(times["EndTime"], times["AwardEndTime"])) return awarding;
    if (dataMod().getNowTime() > dateToSec(times["AwardEndTime"])) return over;
    return {};
}

bool BlissActivityMod::getIsBlissActivityTime() const {
    return isNowBetween(getActivityTimeCfg()["StartTime"], getActivityTimeCfg()["EndTime"]);
}

bool BlissActivityMod::getIsBlissAwardActivityTime() const {
    return isNowBetween(getActivityTimeCfg()["StartTime"], getActivityTimeCfg()["AwardEndTime"]);
}

void BlissActivityMod::getReqAvtivityEnd(const Callback<>& action) const { runIf(getIsBlissActivityTime(), action); }

void BlissActivityMod::getReqAvtivityAwardEnd(const Callback<>& action) const {
    runIf(getIsBlissAwardActivityTime(), action);
}

Value BlissActivityMod::getFragmentLordTbData(const char* name) {
    return tableOr(serverTbDataMod().getServerTbDataWithTbName(name));
}

Value BlissActivityMod::getTcBlissBuff() { return configTable("TcBlissBuff"); }
Value BlissActivityMod::getTcBlissAwardLv() { return configTable("TcBlissAwardLv"); }

Value BlissActivityMod::getCurrentBuffId(const Value& buffId) {
    return tableOr(findRecord(getTcBlissBuff(), {{"BuffId", buffId}}));
}

// Buffs 2 and 3 have pictures of their own, so 3 gives bliss_butt3.png; any other, such as 5,
// gives bliss_butt1.png.
std::string BlissActivityMod::getBuffIdUrl(const Value& buffId) {
    return "assets/unpack/bliss/bliss_butt" + (buffId == 2 || buffId == 3 ? buffId.text() : "1") + ".png";
}

std::int64_t BlissActivityMod::getBlissGoldBuySecretScroll() {
    return dataMod().getEnvCfg("BlissGoldBuySecretScroll").integer(100);
}

std::int64_t BlissActivityMod::getBlissMaxBout() { return dataMod().getEnvCfg("BlissMaxBout").integer(20); }
Value BlissActivityMod::getActivityUseProp() { return Value::list({ITEMTYPE::ITEM_ACTIVITY, scrollId, 0}); }

void BlissActivityMod::setActivityEntranceData(const Value& whole) {
    kept->entrance = tableOr(whole);
    // A held standing belongs to the board that has just been replaced. Left due, it would be
    // written over the new one by setAddDebrisTaskCount().
    login.isStandingDue = false;
}

// Clears the held standing too, so a caller that wants one due must mark it after this call.
void BlissActivityMod::setBoard(const Value& roleData) {
    setActivityEntranceData("BlissRoleData", roleData);
    login.isStandingDue = false;
}

void BlissActivityMod::updateBlissResource(const Value& change) {
    // The change is a difference. Before the entry there is no amount to add it to, and the sum
    // would pass for the full number.
    if (kept->entrance.size() > 0) setActivityEntranceData("SecretScrollNum", getSecretScrollNum() + change.integer());
}

// Adds the daily share to what is left instead of starting over: with the fallback of 5, 2 left
// become 7, and day 3 becomes day 4. Outside the playing time nothing moves.
void BlissActivityMod::resetLeftGoldBuyTimes() {
    if (!getIsBlissActivityTime()) return;
    const std::int64_t daily = dataMod().getEnvCfg("BlissAddSecretDebrisEveryDay").integer(5);
    kept->entrance.merge({{"LeftGoldBuyTimes", getLeftGoldBuyTimes() + daily}, {"CurDay", getCurDay() + 1}});
}

void BlissActivityMod::setRed(Key name, bool isRed) {
    // Without a RedData table in the block the new state is dropped.
    if (current["RedData"].isTable()) current["RedData"].set(name, isRed);
}
