// What the client works out of the board and the tables: rounds, prices and debris.
#include "modules/games/blissActivity/BlissActivityMod.h"
#include "modules/player/item/ItemMod.h"
#include "tools/lists.h"

#include <algorithm>

std::string BlissActivityMod::getCurrentAwardName() const {
    return itemMod().getItemName(getCurrentJewellery()[1].integer(1), getCurrentJewellery()[2].integer(1));
}

// Each award in the pool carries its level as its fourth entry. The pair has the level 2 awards
// first and the level 1 awards second, so whoever unpacks it must keep that order.
std::pair<Value, Value> BlissActivityMod::getCurrentRoundAwardNum() const {
    constexpr int level = 4;
    const Value pool = board()["NotBestAwardPool"];
    return {filtered(pool, {{level, 2}}), filtered(pool, {{level, 1}})};
}

bool BlissActivityMod::getIsShowBuffAward() const {
    return filter(board()["NotUseBuff"], [](const Value& waiting) { return waiting.number() > 0; }).size() > 0;
}

// Rounds go on after the table ends: from there the rows between the restart row and the last one
// repeat. With 10 rows and a restart at 6, round 11 gives row 6, round 15 gives row 10 and round
// 16 gives row 6 again.
Value BlissActivityMod::rowAt(std::int64_t round) const {
    const Value rows = getTbBlissRoundCfg();
    const int last = rows.length();
    // An empty table has to leave here, since the clamp below needs an upper bound of at least 1.
    if (round <= last || last == 0) return rows[round];
    // Keeping the restart between 1 and the last row keeps the divisor below at 1 or more.
    const std::int64_t restart = std::clamp<std::int64_t>(getActivityTimeCfg()["RoundRestartId"].integer(1), 1, last);
    return rows[restart + (round - last - 1) % (last - restart + 1)];
}

// Looks the row up by its RoundId and not by its position; no round given means the current one.
Value BlissActivityMod::rowOf(Round round) const {
    return findRecord(getTbBlissRoundCfg(), {{"RoundId", getCurrentProcessedRoundID(round)}});
}

// Turns a running round number into the RoundId of the row that serves it. Without such a row the
// number itself comes back.
std::int64_t BlissActivityMod::getCurrentProcessedRoundID(Round round) const {
    const std::int64_t number = round.value_or(getCurrentRound());
    const Value row = rowAt(number);
    return row ? row["RoundId"].integer(1) : number;
}

Value BlissActivityMod::getCurrentRoundAward(std::int64_t round) const {
    return tableOr(rowAt(round)["BestAwardList"]);
}

BlissActivityMod::RoundState BlissActivityMod::getRoundState(std::int64_t round) const {
    return round < getCurrentRound() ? past : round == getCurrentRound() ? present : toCome;
}

// A window of seven rounds around the current one. The middle is at least 4, so that the window
// does not begin before round 1: round 2 gives 1 to 7, round 9 gives 6 to 12.
std::pair<std::int64_t, std::int64_t> BlissActivityMod::getPlayEffectRoundId() const {
    const std::int64_t middle = std::max<std::int64_t>(getCurrentRound(), 4);
    return {middle - 3, middle + 3};
}

// The turn to pay for is one more than the number of chart cells that hold a table. The second
// number tells how many turns keep this price: with prices 10, 10, 20 and no such cell yet, the
// result is 10 and 2.
BlissActivityMod::Price BlissActivityMod::getCurrentRoundNextConsumption() const {
    const Value prices = getRoundCostSecretScroll();
    const int turn = 1 + filter(board()["Chart"], [](const Value& cell) { return cell.isTable(); }).size();
    const std::int64_t price = prices[turn].integer();
    int change = turn;
    while (change < prices.length() && prices[change].integer() == price) ++change;
    return {price, change - turn};
}

// True once a price differs from the first one that is not zero: 5, 5, 8 gives true, while 0, 5, 5
// and an empty list give false.
bool BlissActivityMod::getConfigNumIsAlick() const {
    std::int64_t first = 0;
    for (const Value& price : getRoundCostSecretScroll().items())
        if (first == 0) first = price.integer();
        else if (price.integer() != first) return true;
    return false;
}

// Ids past the end count as the last task: with 5 tasks, id 8 reads the CountData of TaskId 5.
// This relies on the ids running from 1 without gaps.
std::int64_t BlissActivityMod::getSomeOrOtherFragmentAmount(std::int64_t taskId) {
    const Value tasks = getTbBlissDebrisTaskCfg();
    return findRecord(tasks, {{"TaskId", std::min<std::int64_t>(taskId, tasks.size())}})["CountData"].integer();
}

// The task after the finished ones, and the last row once all are done. Of 5 tasks, 2 finished
// give TaskId 3.
Value BlissActivityMod::getCurrentProgressAward() const {
    const Value tasks = getTbBlissDebrisTaskCfg();
    const Value rows = finishedTasks() < tasks.size() ? filtered(tasks, {{"TaskId", finishedTasks() + 1}}) : tasks;
    return tableOr(rows[rows.length()]);
}

std::int64_t BlissActivityMod::getAwardLvAddTaskCount(const Value& awardLevel) const {
    if (awardLevel != 1 && awardLevel != 2) return 0;
    return rowOf({})[awardLevel == 1 ? "NormalReturnDebris" : "AdvanceReturnDebris"].integer();
}

// The keys count from 0 and set the place on the grid: index 0 lies at 475, 180, and index
// `columns` starts the next line at 475, 290. The number put into the entry counts from 1.
Value BlissActivityMod::getCurrentBuffIDOneTable() const {
    const Value cells = Value::table();
    for (const auto& [key, cell] : login.turn["BuffExtra"].fields()) {
        const std::int64_t index = key.integer();
        cells.push(Value::list({475 + 120 * (index % columns), 180 + 110 * (index / columns), index + 1,
            tableOr(cell["AwardList"]), cell["AwardLv"].integer(1)}));
    }
    return cells;
}
