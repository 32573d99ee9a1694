/*
 * Answers for the player's dan: its rows in the season's table, the awards for reaching each dan,
 * the award after the season's end, and the popups that go with a change. The list of awards is
 * fetched into activity() and the claimed ids into role(); the sorted list and the red dot are
 * worked out from these two records together with the player's own dan.
 */
#include "modules/activities/season/SeasonDanMod.h"

#include "modules/activities/season/SeasonMod.h"
#include "modules/activities/season/seasonTables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/StageWindow.h"
#include "tools/lists.h"

namespace {
Value danRows() { return getCrossTcSeasonCfg("TcCrossSeasonDan"); }
}

Value SeasonDanMod::getTcCrossSeasonDanCfg(const Value& dan) const {
    return getCrossTcSeasonCfg("TcCrossSeasonDan", dan.integer(1));
}

std::int64_t SeasonDanMod::getTcCrossSeasonDanExpCfg(int dan) const {
    const Value rows = danRows();
    std::int64_t sum = 0;
    // Each row holds the points for one step, so the sum covers the whole way: with 100, 200 and
    // 300, dan 2 gives 300. A dan past the table gives the total, 600.
    for (int at = 1; at <= std::min(dan, rows.size()); at++) sum += rows[at]["DanExp"].integer();
    return sum;
}

std::int64_t SeasonDanMod::getSeasonNextDanScore() const {
    return getTcCrossSeasonDanCfg(ownDan() + 1)["DanExp"].integer() - role()["DanExp"].integer();
}

Value SeasonDanMod::getSeasonNeedShowAccountDanCfg() const {
    Value firstRows = Value::table();
    // The first row met stands for its whole big dan, so the result has one row for each VastDan,
    // in table order.
    for (const Value& row : danRows().items())
        if (!findRecord(firstRows, {{"VastDan", row["VastDan"]}})) firstRows.push(row);
    return firstRows;
}

Value SeasonDanMod::getOtherDanList(const Value& records) const {
    const Value known = filter(records, [this](const Value& record) { return getTcCrossSeasonDanCfg(record["Dan"]); });
    sortBy(known, [](const Value& record) { return -record["SeasonId"].integer(); });
    return known;
}

Value SeasonDanMod::getLastSeasonHistory() const { return tableOr(seasonMod().getLoginData()["LastSeasonHistory"]); }

Value SeasonDanMod::getSeasonFrameSwitch() const { return dataMod().getRoleData("SendLastSeasonDanOfNameplate"); }

void SeasonDanMod::getSeasonDanAwardCfg(Reply done) {
    sendUnlessOver(19706, {}, [done](const Value& reply) {
        int index = 0;
        // Numbered before the merge, so the kept rows carry their place in the server's order even
        // after they are sorted.
        for (const Value& row : reply["DanAwardCfg"].items()) row.set("Index", ++index);
        activity().merge(picked(reply, {"DanAwardCfg"}));
        done(reply);
    });
}

void SeasonDanMod::getSeasonDanUpgradeAward(const Value& dan, Reply done) {
    sendUnlessOver(19704, {{"DanId", dan}}, [done](const Value& reply) {
        role().merge(picked(reply, {"UpgradeAwardStatus"}));
        itemMod().receive(reply["AwardList"]);
        done(reply);
    });
}

StepState SeasonDanMod::getSeasonDanAwardStatus(const Value& dan) const {
    // With an own dan of 5 and 3 among the claimed ids, 3 is done, 4 and 5 are claimable and 6 is
    // ahead.
    if (ownDan() < dan.integer()) return StepState::ahead;
    return containsId(role()["UpgradeAwardStatus"], dan) ? StepState::done : StepState::claimable;
}

Value SeasonDanMod::getSortSeasonDanAwardTaskList() const {
    const Value rows = tableOr(activity()["DanAwardCfg"]);
    for (const Value& row : rows.items()) row.set("AwardStatus", getSeasonDanAwardStatus(row["DanId"]));
    // Sorting reads the status just written into each row; equal statuses go by dan, lowest first.
    sortBy(rows, [](const Value& row) { return std::pair(row["AwardStatus"].integer(), row["DanId"].integer()); });
    return rows;
}

Value SeasonDanMod::getSeasonNextDanAwardCfg(const Value& dan) const {
    return tableOr(findRecord(activity()["DanAwardCfg"], {{"DanId", dan}}));
}

void SeasonDanMod::setSeasonDanUpgradeRed() const {
    const Value claimable = filter(activity()["DanAwardCfg"],
        [this](const Value& row) { return getSeasonDanAwardStatus(row["DanId"]) == StepState::claimable; });
    seasonMod().setSeasonRedData("DanUpgradeRed", claimable.size() > 0);
}

bool SeasonDanMod::getSeasonRankPromotionPopupsFlag() const {
    return ownDan() > role()["LastEnter"]["LastDan"].integer(1);
}

Value SeasonDanMod::getSeasonRankResetPopupsFlag() const {
    return seasonMod().getNowSeasonGoingId() == 1 ? Value(1) : role()["LastEnter"]["FirstEnter"];
}

bool SeasonDanMod::getSeasonDanSettleAccountFlag() const {
    constexpr std::int64_t usualDelay = 8900;
    const std::int64_t end = seasonMod().getEnteredSeasonEnd();
    // With the season's end at 1000 and the usual delay, the settlement is due from 9901 on. An
    // end of 0 means there is none to settle.
    return end != 0 && end + activity()["DanSettleTime"].integer(usualDelay) < dataMod().getNowTime() &&
           role()["DanHasAward"].integer() == 0;
}

std::optional<std::int64_t> SeasonDanMod::getDanUpgradeSettleTime() const {
    return secondsUntil(activity()["DanUpgradeSettleTime"]);
}

void SeasonDanMod::getSeasonDanAccountAward(Reply done) {
    sendUnlessOver(19705, {{"DanId", role()["Dan"]}}, [done](const Value& reply) {
        itemMod().receive(reply["AwardList"]);
        done(reply);
    });
}
