/*
 * Turns the milestone rows that a subclass supplies through milestones() into what the screens
 * show: a status per row, the row to open first, progress to the next target and the award lists.
 * getTotalAwardStatus() is the base that the popup index, the progress and the red dot build on.
 * Nothing is stored here, so results follow the player's record and the tables at the time of the
 * call. Claiming writes the reply's claimed keys back into that record, which changes the statuses
 * on the next call.
 */
#include "modules/expeditions/naadam/NaadamDraw.h"

#include "modules/player/item/ItemMod.h"
#include "tools/lists.h"

#include <algorithm>

namespace {
Value specialFirst(const Value& row) {
    const Value flags = row["AwardSpecialShowList"];
    // The flags match the awards by position, so a list of another length can't be applied and the
    // awards keep their given order.
    if (flags.size() == 0 || flags.size() != row["AwardList"].size()) return tableOr(row["AwardList"]);
    const Value awards = tableOr(row["AwardList"].copy());
    for (const auto& [position, award] : awards.fields())
        if (award.isTable()) award.set(4, flags[position]);
    // The key is false for a special award and false sorts before true, which brings those with a
    // fourth element of 1 to the front.
    sortBy(awards, [](const Value& award) { return award[4] != 1; });
    return awards;
}
}

std::vector<NaadamDraw::Status> NaadamDraw::getTotalAwardStatus() const {
    if (!role()) return {};
    const auto [rows, count, claimedKeys, key] = milestones();
    std::vector<Status> statuses;
    // The count is tested before the claimed keys, so a row whose target is not reached is ahead
    // even if its key is listed as claimed.
    for (const Value& row : rows.items())
        statuses.push_back(count.number() < row["Achieve"].number() ? ahead
                           : containsId(claimedKeys, row[key])      ? claimed
                                                                    : claimable);
    return statuses;
}

// Positions start at 1. The first claimable row wins; otherwise it is the last claimed one, so
// claimed, claimed, ahead gives 2. Without rows or claims the result is 1.
int NaadamDraw::getAwardPopupsIndex() const {
    int position = 0, lastClaimed = 1;
    for (const Status status : getTotalAwardStatus()) {
        position++;
        if (status == claimable) return position;
        if (status == claimed) lastClaimed = position;
    }
    return lastClaimed;
}

// Finds the first target above the count. With targets 10, 20 and 50 and a count of 30, nextTarget
// is 50 and proScale 0.6. The flag is claimable if a row passed on the way is not claimed yet. A
// given count moves only the progress, since the statuses still come from the player's own count.
NaadamDraw::Process NaadamDraw::getTotalProcess(const Value& count) const {
    const Milestones own = milestones();
    const std::vector<Status> statuses = getTotalAwardStatus();
    const double reached = (count ? count : own.count).number();
    Process process{1, ahead, -1};
    std::size_t at = 0;
    for (const Value& row : own.rows.items()) {
        const bool isOpen = at < statuses.size() && statuses[at] != claimed;
        // Advanced before the row can be skipped, so that statuses and rows stay in step.
        at++;
        if (!row["Achieve"]) continue;
        process.nextTarget = row["Achieve"].integer();
        if (reached < double(process.nextTarget)) {
            process.proScale = process.nextTarget > 0 ? reached / double(process.nextTarget) : 0;
            return process;
        }
        if (isOpen) process.getFlag = claimable;
    }
    if (process.getFlag != claimable) process.getFlag = claimed;
    return process;
}

Value NaadamDraw::getAllAwardNum() const {
    const Value rows = joined({menu()});
    sortBy(rows, [](const Value& row) { return row["Id"].integer(); });
    return rows;
}

Value NaadamDraw::getAllAwardAwardList() const {
    const Milestones own = milestones();
    const Value lists = Value::table();
    for (const Value& row : own.rows.items())
        for (const Value& other : own.rows.items())
            if (other == row || isSameId(other[own.key], row[own.key])) lists.push(specialFirst(other));
    return lists;
}

Value NaadamDraw::getEffectTurnAward(std::optional<int> limit) const {
    const Value lists = getAllAwardAwardList(), shown = Value::table(), targets = Value::table();
    // The limit counts lists before the empty ones are dropped: with a limit of 2 and an empty
    // first list, one is shown. The targets below are not limited.
    for (int at = 1; at <= std::min(lists.size(), limit.value_or(lists.size())); at++)
        if (lists[at].size() > 0) shown.push(lists[at]);
    for (const Value& row : milestones().rows.items()) targets.push(row["Achieve"]);
    return {{"EffAwardList", shown}, {"EffIndexList", targets}};
}

void NaadamDraw::claim(int action, const Value& index, const char* claimedField, Reply done) {
    send(action, {{"AwardIndex", index}}, [claimedField, done](const Value& reply) {
        // The claimed keys are stored before `done` runs, so a screen redrawn there already sees
        // the milestone as claimed.
        naadamMod().takeRoleField(claimedField, reply[claimedField]);
        itemMod().receive(reply["AwardList"]);
        done(reply);
    });
}

bool NaadamDraw::hasAward(bool knowsTables, int serverFlag) const {
    if (!knowsTables) return bool(activity()["DrawRedInfo"][serverFlag]);
    return std::ranges::count(getTotalAwardStatus(), claimable) > 0;
}
