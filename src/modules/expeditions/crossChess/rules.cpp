/*
 * Works out what follows from the records, the clock and the configuration: the stage, the
 * entrance dot, the regained power and the way to the next floor. The stage is computed anew at
 * each call and decides which reasons light the dot. Power and kills are written back into the
 * role as they are worked out.
 */
#include "enum/ACTIVITY_TYPE.h"
#include "modules/expeditions/crossChess/CrossChessMod.h"
#include "modules/expeditions/crossChess/tables.h"
#include "modules/timed/joinLimit.h"
#include "modules/timed/regeneration.h"
#include "tools/displayNames.h"
#include "tools/time.h"

using namespace crossChess;

CrossChessMod::Stage CrossChessMod::getActivityStage() const {
    const std::int64_t now = dataMod().getNowTime();
    // The later limit is tested first, since a time past AwardEndTime is normally past EndTime
    // too.
    if (dateToSec(login.sync["AwardEndTime"]) <= now) return over;
    if (dateToSec(login.sync["EndTime"]) <= now) return awards;
    const std::string date = secToDate(now), time = date.substr(date.find(' ') + 1);
    const Value hours = dailyHours();
    // Times are compared as text, so the hours must be zero-padded like the clock's. With hours
    // 10:00:00 and 22:00:00, 21:30:00 is open and 22:00:00 exactly is afterHours.
    return hours[2].text() <= time ? afterHours : hours[1].text() <= time ? open : beforeHours;
}

PlayTimes CrossChessMod::playTimes() const { return {login.sync, dailyHours()}; }

bool CrossChessMod::getCrossChessLimit() const {
    return isMet({.level = joinLimit(ACTIVITY_TYPE::CROSS_CHESS, {15, 0}).level,
        .ministers = dataMod().getEnvCfg("CrossChessLeastMinisterNum").integer()});
}

bool CrossChessMod::getEntranceRedStatus() const {
    const Value sync = login.sync;
    const Stage stage = getActivityStage();
    // Applications matter only while a seat is free: 2 members and 1 application light the dot, 3
    // members do not.
    const bool needsMates = sync["TeamId"] == "" || (getMemberNum() < teamSize && sync["ApplyCount"].integer() > 0);
    const bool canFight = sync["IsBattle"] == 1 || sync["Power"].integer() > 0;
    return (stage < awards && needsMates) || (stage == open && canFight) || (stage == awards && sync["ShowRed"] == 1) ||
           sync["SeasonSecondRed"];
}

std::int64_t CrossChessMod::getChessSearchPower() {
    const Regeneration rule{getChessSearchPowerNumLimit(), getChessRecoveryPowerCD(), getChessRecoveryPowerNum(), true};
    const std::int64_t power = login.visit.role["Power"].integer(rule.full);
    const std::int64_t last = dateToSec(login.visit.role["LastRefreshPowerTime"]);
    // Without a last refresh time nothing is credited, and unknown power reads as full.
    const std::int64_t gains = last == 0 ? 0 : gainsDue(power, last + rule.period, rule);
    if (gains == 0) return power;
    const std::int64_t regained = std::min(rule.full, power + gains * rule.gain);
    // The time moves by whole periods, not to now, so waiting already done still counts. With a
    // limit of 30 and gains of 5, two gains lift 12 to 22, and 28 to 30.
    updateChessRoleInfo({{"LastRefreshPowerTime", secToDate(last + gains * rule.period)}, {"Power", regained}});
    return regained;
}

// The kills that a floor demands stand in the row of the one above.
Value CrossChessMod::nextFloor() const {
    return login.visit.role ? getFloorCfgWithFloor(login.visit.role["ChessFloor"].integer() + 1) : Value();
}

Value CrossChessMod::getUpstairFloorData() const {
    const Value next = nextFloor();
    if (!next) return {};
    return {
        {"killNum", login.visit.role["KillNpcData"][next["NpcType"].text()].integer()}, {"needNum", next["NpcNum"]}};
}

void CrossChessMod::addKillNpcData(const Value& npcType, const Value& reply) {
    const Value next = nextFloor();
    // Kills of another type than the next floor demands are not counted.
    if (!isSameId(next["NpcType"], npcType)) return;
    const Value kills = tableOr(login.visit.role["KillNpcData"]);
    const std::int64_t count = kills[npcType.text()].integer() + 1;
    kills.set(npcType.text(), count);
    login.visit.role.set("KillNpcData", kills);
    // Equality raises the flag once: with 5 needed, the fifth kill sets it and the sixth does not.
    if (reply && count == next["NpcNum"].integer()) reply.set("UpstairFlag", true);
}

std::string CrossChessMod::getStrPlayerName(const Value& name, const Value& serverId, const Value& wrap) {
    return wrap[1].text("[") + getZoneLabel(serverId) + wrap[2].text("]") + name.text();
}
