// The two monthly passes. Their tasks are counted and claimed anew each week.
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "practice/Till.h"
#include "practice/day.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
constexpr int everybody = 1, cycle = 1;

// A pass bundles the records and tables that one request needs. It keeps no progress of its own:
// what is claimed is written into the tables under role(), so a pass can be built anew for each
// call.
struct PracticePass {
    Value block;
    const char* roleName;
    Value activity, bought, levels, awards, tasks;

    Value role() const { return block.make(roleName); }

    // TimeRange lists the bounds of the weeks, and the number rises with each later bound that has
    // passed. With five bounds the answer runs from 1 to 4. The first and the last are not
    // compared, so before the start it is 1 and after the end it stays at 4.
    int week() const {
        const Value bounds = activity["TimeRange"];
        int number = 1;
        while (number + 1 < bounds.length() && dateToSec(bounds[number + 1]) <= Court::now()) number++;
        return number;
    }

    // The first task is to log in, and by then the player has done so.
    void beginWeekIfDue() const {
        if (!activity) return;
        const Value counts = role().make("TaskData");
        // The login count doubles as the mark that this week has begun, so further calls change
        // nothing. Older weeks are dropped with the clear() below.
        if (counts[week()]["1"]) return;
        counts.clear();
        counts.set(week(), {{"1", 1}, {"2", 0}});
    }

    Value answer(const Value& given) const {
        if (given.size() == 0) return Court::refusal("There is nothing to claim.");
        return {{"AwardList", given}, {roleName, role()}};
    }

    Value reachLevel(const Court& court, const Value& level) const {
        const Value row = findRecord(levels, {{"Lv", level}});
        const auto gold = court.take(ITEMTYPE::GAME_GOLD, 0, row["GoldCost"].integer());
        if (!gold) return Court::refusal("You don't have enough Gold.");
        // No level is stored. With the score set to the row's NeedScore, claimLevels finds the
        // level reached.
        role().set("TotalScore", row["NeedScore"]);
        return {{"GameGold", *gold}, {roleName, role()}};
    }

    // Without a level all that can be claimed.
    Value claimLevels(const Court& court, const Value& fields) const {
        const int reached = lastReached(levels, "NeedScore", role()["TotalScore"]);
        const Value given = Value::table(), asked = Value::parse(fields["BuyLvList"].text("[]"));
        for (const Value& row : awards.items()) {
            // Claims are kept by BuyLv, so a level with one row for BuyLv 1 and another for 2 can
            // be claimed once in each.
            const Value level = row["Lv"], buyLv = row["BuyLv"], claimed = role().make("BuyLvAwardStat").make(buyLv);
            const bool isAsked = !fields["Lv"] || (fields["Lv"] == level && containsId(asked, buyLv));
            // Rows with BuyLv 1 need no purchase; the others need theirs among those bought.
            const bool isOpen = level.integer() <= reached && (buyLv == everybody || containsId(bought, buyLv));
            if (!isAsked || !isOpen || containsId(claimed, level)) continue;
            claimed.push(level);
            given.push(court.give(row["AwardList"]));
        }
        return answer(flattened(given));
    }

    // Without a task all that can be claimed. What they give is experience, and no item.
    Value claimTasks(const Value& fields) const {
        const Value given = Value::table();
        for (const Value& row : tasks.items()) {
            // The week is part of the key, so a new week opens the tasks again without anything
            // being cleared.
            const Value type = row["TaskType"], id = row["TaskId"],
                        claimed = role().make("TaskAwardStat").make(week()).make(type);
            const bool isReached = role()["TaskData"][week()][type].integer() >= row["ProgressValue"].integer();
            if ((fields["TaskId"] && fields["TaskId"] != id) || !isReached || containsId(claimed, id)) continue;
            claimed.push(id);
            // The third entry of the first award is its amount. A task that gives 50 raises the
            // score by 50, and claimLevels reckons with it.
            role().add("TotalScore", row["AwardList"][1][3]);
            given.push(row["AwardList"]);
        }
        return answer(flattened(given));
    }
};

PracticePass monthly(const Court& court) {
    const Value block = court.block("MonthlyActivityData");
    return {.block = block,
        .roleName = "MonthlyRole",
        .activity = block["MonthlyActivity"],
        .bought = block["MonthlyRepeatRole"]["BuyData"][cycle],
        .levels = court.tables()["TcMonthlyLvCfg"],
        .awards = block["MonthlyLvAwardCfg"],
        .tasks = court.tables()["TcMonthlyTaskCfg"]};
}

// Here the levels, awards and tasks all come from the server's tables, and BuyData has no cycle
// below it.
PracticePass second(const Court& court) {
    const Value block = court.block("NewMonthlyActivityData"), tables = court.serverTables();
    return {.block = block,
        .roleName = "NewMonthlyRole",
        .activity = block["NewMonthlyActivity"],
        .bought = block["NewMonthlyRole"]["BuyData"],
        .levels = tables["TbNewMonthlyLvCfg"],
        .awards = tables["TbNewMonthlyLvAwardCfg"],
        .tasks = tables["TbNewMonthlyTaskCfg"]};
}

const PracticeHourglass weeks([](const Court& court) {
    for (const PracticePass& pass : {monthly(court), second(court)}) pass.beginWeekIfDue();
});

template <auto pass> Value claimLevels(Court& court, const Value& fields) {
    return pass(court).claimLevels(court, fields);
}
template <auto pass> Value claimTasks(Court& court, const Value& fields) { return pass(court).claimTasks(fields); }

template <auto pass> Value reachLevel(Court& court, const Value& fields) {
    return pass(court).reachLevel(court, fields["DestLv"]);
}

const PracticeRule levelsForGold[] = {{20902, reachLevel<monthly>}, {22102, reachLevel<second>}};

// Two numbers share a handler, as the fields decide whether one award or all are claimed.
const PracticeRule claims[] = {{20903, claimLevels<monthly>}, {20904, claimLevels<monthly>},
    {20905, claimTasks<monthly>}, {20906, claimTasks<monthly>}, {22103, claimLevels<second>},
    {22104, claimLevels<second>}, {22105, claimTasks<second>}, {22106, claimTasks<second>}};

const PracticeSale unlock("5", [](Court& court, const std::vector<Value>&, const Value& reply) {
    // Unlock 22 opens BuyLv 2 and 23 opens 3. With another the reply stays as it is.
    const Value buyLv = Value{{22, 2}, {23, 3}}[reply["RechargeUnlock"]["UnlockId"].integer()];
    if (!buyLv) return;
    const Value record = court.block("MonthlyActivityData").make("MonthlyRepeatRole"),
                bought = record.make("BuyData").make(cycle);
    // BuyLv stands in the list once. The second purchase of 2 adds 1 to its RepeatData instead.
    if (containsId(bought, buyLv)) record.make("RepeatData").make(cycle).add(buyLv, 1);
    else bought.push(buyLv);
    reply.set("MonthlyRepeatRole", record);
});
}
