/*
 * Keeps the record of the current event and the battle as replies have told it. The record comes
 * from the role data at the start and is replaced by every sync; its three end times decide the
 * phase. Replies are merged into the battle by `initData`, and `clean` drops them, also when the
 * event is forgotten.
 */
#include "modules/court/navalBattle/NavalBattleMod.h"

#include "enum/NAVAL_BATTLE_STATUS.h"
#include "modules/session/data/DataMod.h"
#include "tools/random.h"
#include "tools/time.h"

void NavalBattleMod::init() {
    activity = tableOr(dataMod().getRoleData("BattleshipActivity"));
    noteEvent(eventId());
    hear("sync_server_data_timelimit", onActivity);
}

void NavalBattleMod::updateActivity(const Value& record) {
    const Value old = getNavalActivityId();
    activity = tableOr(record["BattleshipActivity"]);
    noteEvent(eventId());
    // Compared by id, so a sync that only moves a date or a badge does not raise the event.
    if (old.text() != getNavalActivityId().text()) eventManager().dispatchEvent("naval_activity_status_change");
}

NavalBattleMod::Status NavalBattleMod::getNavalBattleStatus() const {
    using namespace NAVAL_BATTLE_STATUS;
    if (!getNavalActivityId()) return {NO_ACTIVITY, {}};
    const std::int64_t now = dataMod().getNowTime();
    // The first end still ahead names the phase. With ends at 100, 200 and 300, a time of 200 is
    // already GET_AWARD, as a phase no longer holds in its last second.
    for (const Status& status : {Status{WAITING, getActivityStartTime()}, Status{FIGHTING, getActivityEndTime()},
             Status{GET_AWARD, getAwardEndTime()}})
        if (now < dateToSec(status.end)) return status;
    return {NO_ACTIVITY, {}};
}

void NavalBattleMod::changeServerAwardFlag(const Value& activityId) {
    // A claim for an earlier event must not clear the badge of the present one.
    if (!isSameId(activityId, getNavalActivityId())) return;
    if (const Value dot = activity["RankRedDot"]) dot.set(badge, false);
    eventManager().dispatchEvent("naval_award_change");
}

void NavalBattleMod::initData(const Value& reply) {
    mergeInto(kept->battle, picked(reply, {"MyScore", "TopNickName", "BattleshipData", "BattleshipActivityData",
                                              "BattleshipHistory", "BattleshipActivityNum"}));
    // Kept under another name than in the reply, the one that `getEnemyShipCfg` reads.
    kept->battle.set("BattleshipLevelCfg", reply["BattleshipNextLevelCfg"]);
    kept->battle.set("BattleshipNextLevelNickName", reply["BattleshipNextLevelNickName"]);
}

void NavalBattleMod::clean() {
    kept->battle = Value();
    visit.renew();
}

std::string NavalBattleMod::getLostPlayerName() const {
    const Value names = kept->battle["BattleshipNextLevelNickName"];
    // Lists count from 1, and so does the draw; an empty list gives an empty name.
    return names.size() ? names[randomNumber(1, names.size())].text() : "";
}
