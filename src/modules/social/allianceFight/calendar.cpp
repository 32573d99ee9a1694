/*
 * Turns the days and times of the battle table into server seconds. `Calendar` first works back
 * from a known day to the midnight on which the cycle began, then counts forward to the moment
 * asked for.
 */
#include "modules/session/data/DataMod.h"
#include "modules/social/allianceFight/AllianceFightMod.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
constexpr int longestCycle = 1000;    // days
enum RowType { battle = 2, ranking = 3 };

class Calendar {
public:
    // `day` is that of the cycle at the time `toldAt`; 0 is its last one.
    Calendar(const Value& day, std::int64_t toldAt) {
        const Value number = day == 0 ? rows[rows.size()]["EndDay"] : day;
        // Day 3 told on the 10th puts the start at midnight of the 8th. Without a day, the present
        // time replaces `toldAt`.
        start = dateToSec(secToDate(day ? toldAt : dataMod().getNowTime(), "00:00:00")) - daysBefore(number);
    }

    // `name` begins the names of two columns, as in `MatchDay` and `MatchTime`.
    std::int64_t moment(RowType type, const std::string& name) const {
        // If several rows have the type, the last one decides.
        const Value ofType = filtered(rows, {{"ActivityType", type}}), row = ofType[ofType.size()];
        return dateToSec(secToDate(start + daysBefore(row[name + "Day"]), row[name + "Time"]));
    }

    std::int64_t start = 0;

private:
    static std::int64_t daysBefore(const Value& day) { return (day.within(1, longestCycle) - 1) * oneDay; }

    // Initialized before the constructor's body, which already needs the last row to resolve day
    // 0.
    const Value rows = dataMod().getTcData("TcAllianceBattleTime");
};
}

AllianceFightMod::Cycle AllianceFightMod::getActivityTime() const {
    const Calendar calendar(login.war["DayId"], login.enteredAt);
    return {calendar.start, calendar.moment(ranking, "Clearing"), calendar.moment(battle, "End")};
}

AllianceFightMod::Round AllianceFightMod::getSyncActivityTime() const {
    const Calendar calendar(dataMod().getRoleData("DayId"), login.syncedAt);
    return {calendar.moment(battle, "Start"), calendar.moment(battle, "Match"), calendar.moment(battle, "Clearing"),
        calendar.moment(battle, "End")};
}

void AllianceFightMod::setDayId(const Value& day) {
    dataMod().getTbData()["RoleData"].set("DayId", day);
    // Renewed together with the day, since the start of the cycle is counted back from this pair.
    login.syncedAt = dataMod().getNowTime();
}
