/*
 * Runs the sign-up, the phases and the red dots of the ruins across servers. The role's record
 * names the event and its times, and the phase checks compare the current time with them at each
 * call. takeRecord() is the one place that swaps the record; both setters go through it and then
 * tell the screens. Replies are split up by init2(), whose scores and flags crossAncientSealSign()
 * and getEntranceRedStatus() read afterwards.
 */
#include "modules/expeditions/crossAncientSeal/CrossAncientSealMod.h"

#include "modules/player/guide/GuideMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/StageWindow.h"
#include "scene/crossAncientSeal/CrossAncientSealUi.h"
#include "tools/time.h"

namespace {
// RuinsState keeps only a reference to this, so it has to live as long as the module; a temporary
// would not do.
constexpr RuinsEdition cross{.actions = {.roleInfo = 16011,
                                 .dispatch = 16012,
                                 .square = 16013,
                                 .search = 16014,
                                 .chest = 16015,
                                 .robotFight = 16018,
                                 .move = 16019,
                                 .exchange = 16026,
                                 .battles = 16034,
                                 .goals = 16052,
                                 .claimStep = 16053},
    .mapTable = "TcCrossRuinsMap",
    .scopeTimes = "CrossRuinsTime",
    .allianceSquares = "AllianceInfo",
    .ministerField = "MinisterId",
    .goalField = "LimitType",
    .roleInfoEvent = "update_cross_ancient_seal_role_info",
    .namesTargets = false,
    .asksQuietly = false,
    .chestKey = 34,
    .offerExchange = [] { crossAncientSealUi().exchangeInsidePointBox(); }};
}

CrossAncientSealMod::CrossAncientSealMod() : RuinsPlay(cross) {}

void CrossAncientSealMod::init() {
    takeRecord(dataMod().getRoleData("CrossRuinsData"));    // none once the event is over
    hasShownApplyBox = false;
}

void CrossAncientSealMod::takeRecord(const Value& record) {
    // Comes before the swap: eventId() reads the record, so it still gives the old id here while
    // noteEvent() gets the new one.
    noteEvent(record["Activity"]["RuinsId"]);
    block->record = tableOr(record);
}

void CrossAncientSealMod::setCrossRuinsData(const Value& record) {
    takeRecord(record);
    eventManager().dispatchEvent("cross_ancient_seal_ruins_data_update");
}

void CrossAncientSealMod::setCrossRuinsData(const Value& value, Key key) {
    block->record.set(key, value);
    // Takes the same record again, so that a new `Activity` also reaches noteEvent() and the
    // update event goes out.
    setCrossRuinsData(getCrossRuinsData());
}

Value CrossAncientSealMod::getRuinsId() const {
    if (const Value id = eventId()) return id;
    eventManager().dispatchEvent("cross_ancient_seal_activity_end");
    return "";
}

void CrossAncientSealMod::init2(const Value& reply) {
    takeRoleInfo(reply);
    if (const Value red = reply["StageRed"]) setStageRed(red == 1);
    if (const Value red = reply["BattleRecordRed"]) setBattleRecordRed(red == 1);
    if (const Value red = reply["RankRed"]) setRankRed(red == 1);
    takeMap(reply);
    takeRankings(reply);
    takeAwards(reply);
}

bool CrossAncientSealMod::checkActivityOpen() const {
    return isNowBetween(getRuinsActivityData()["PrepareStartTime"], getRuinsActivityData()["AwardEndTime"]);
}

bool CrossAncientSealMod::checkActivityInApply() const {
    return checkActivityOpen() && dataMod().getNowTime() < dateToSec(getRuinsActivityData()["StartTime"]);
}

bool CrossAncientSealMod::checkActivityInProgress() const {
    return checkActivityOpen() && isNowBetween(getRuinsActivityData()["StartTime"], getRuinsActivityData()["EndTime"]);
}

bool CrossAncientSealMod::checkActivityInAward() const {
    return checkActivityOpen() &&
           isNowBetween(getRuinsActivityData()["EndTime"], getRuinsActivityData()["AwardEndTime"]);
}

bool CrossAncientSealMod::checkSign() const {
    return isNowBetween(getRuinsActivityData()["PrepareStartTime"], getRuinsActivityData()["StartTime"]);
}

// Rules out only the sign-up phase and so can hold after play has ended, which is why
// showApplyBox() tests the end itself.
bool CrossAncientSealMod::canInBattle() const { return !checkSign() && block->record["IsActor"] != 0; }

bool CrossAncientSealMod::showApplyBox() const {
    const Value activity = getRuinsActivityData(), times = dataMod().getEnvCfg(edition.scopeTimes);
    if (guideMod().isRunning() || hasShownApplyBox || activity.size() == 0) return false;
    if (!canInBattle()) return checkActivityInApply() && block->record["SignScore"].integer() == 0;
    const int lastScope = times.size() - 1;
    // With times 10:00, 14:00 and 18:00 the last scope is 2, so a fighter gets the box after 10:00
    // and before 14:00. Once the day's times are over there is no scope, and the default refuses.
    return getCurrentSquareScope().value_or(lastScope) < lastScope && calDataSomeTime(times[1]) > 0 &&
           dataMod().getNowTime() < dateToSec(activity["EndTime"]);
}

bool CrossAncientSealMod::getEntranceRedStatus() const {
    if (getRuinsActivityData().size() == 0) return false;
    if (!checkActivityInApply())
        return block->record["ShowRed"] == 1 || getBattleRecordRed() || getStageRed() || getRankRed();
    const std::int64_t registered = block->record["SignScore"].integer();
    // Red as well for a player whose power has grown since sign-up, such as 5000 registered
    // against 5200 now.
    return registered == 0 || registered < roleMod().getIndicators("Comprehensive");
}

void CrossAncientSealMod::crossAncientSealSign(Reply done) {
    askAndApply(16002, {}, [this, done](const Value& reply) {
        // Must be tested before the next line stores the new score, or a first sign-up would look
        // like a repeat.
        if (block->record["SignScore"].integer() == 0) crossAncientSealUi().successSignBox();
        if (const Value registered = own->person.score) setCrossRuinsData(registered, "SignScore");
        eventManager().dispatchEvent("updateCrossEnterGroupRedPoint");
        done(reply);
    });
}

void CrossAncientSealMod::askAncientSealData(Reply done) {
    // `fromNow()` runs as the request is made, so `redo` can put back changes pushed while the
    // reply was on its way, which may be older than they are.
    askAndApply(16010, {}, [this, done, redo = pushed.fromNow()](const Value& reply) {
        redo();
        clearTbRed();
        joinPushGroup();
        done(reply);
    });
}

void CrossAncientSealMod::noteScore(std::int64_t inside, std::int64_t outside) {
    stores->lastAction.merge({{"InSidePoint", inside}, {"OutSidePoint", outside}});
}

void CrossAncientSealMod::tellGoalRed(bool canClaim) {
    eventManager().dispatchEvent("updateCrossAwardRedPoint", canClaim);
    // getEntranceRedStatus() reads this flag, so it is set before the event for the entrance goes
    // out.
    setStageRed(canClaim);
    eventManager().dispatchEvent("updateCrossEnterGroupRedPoint");
}
