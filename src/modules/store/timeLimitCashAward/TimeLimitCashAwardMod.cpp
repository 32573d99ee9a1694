/*
 * Follows paid gifts from locked to ended. Rows describe the gifts, and progress checked against
 * them makes one gift pending; `unlockAward` then turns it into a record with an end time.
 * `getRoleRecordList` joins records with their rows and drops those that are over, noting their
 * IDs so that progress does not offer them again. Replies and syncs replace the rows and records,
 * which belong to the role, while the flag for the first request belongs to the login.
 */
#include "modules/store/timeLimitCashAward/TimeLimitCashAwardMod.h"

#include "modules/activities/common/CommonMod.h"
#include "modules/quietRequest.h"
#include "modules/rewards/achieve/AchieveMod.h"
#include "modules/timed/tableRows.h"
#include "tools/lists.h"
#include "tools/time.h"

#include <algorithm>

namespace {
enum Condition { byStoryTask = 1, byLevel, byPower, byIntimacy, byCampaign, byAchievement };

constexpr const char* idField = "CashTimeLimitId";
constexpr const char* buttonChanged = "ui_update_limit_cash_aWard_btn_visible";

auto shownOrder(const Value& record) {
    // `find` gives a pointer into this array, so conditions sort by their place in it, and an
    // unlisted one comes last. The array must be static: pointers from separate calls are compared
    // with each other.
    static constexpr Condition order[] = {byAchievement, byLevel, byPower, byIntimacy, byCampaign, byStoryTask};
    const Value row = record["cashTimeLimitCfgList"];
    // Negated, so that larger amounts come first, and then larger parameters.
    return std::tuple(std::ranges::find(order, row["ConditionId"].integer()), -row["Amount"].number(),
        -row["ConditionParam"].number());
}

bool isRunning(const Value& record) { return dateToSec(record["EndTime"]) > dataMod().getNowTime(); }
}

void TimeLimitCashAwardMod::takeLists(const Value& from) {
    if (const Value rows = from["CashTimeLimitCfgList"]) setCashTimeLimitCfgList(rows);
    if (const Value records = from["RoleRecordList"]) setRoleRecordList(records);
}

void TimeLimitCashAwardMod::askForData(Callback<> done) {
    constexpr int watchedAchievement = 135;
    if (login.hasAsked) return done();
    askQuietly(life, 10060, {{"IsLoginFirstRequest", 1}}, [=, this](const Value& reply) {
        if (!reply) return;
        // Set only once a reply has come, so after a failure the next call asks again. `done` does
        // not run in that case.
        login.hasAsked = true;
        if (const Value gifts = reply["CashTimeLimitGift"]; gifts.size() > 0) {
            takeLists(gifts);
            // Must be in place before `tellIfCanUnlock` below, which reads it along with the rows
            // and records.
            kept->canUnlock = joined({gifts["CanUnlockList"]});
            eventManager().dispatchEvent(buttonChanged);
            tellIfCanUnlock(byAchievement, achieveMod().getTaskProgressNum(watchedAchievement));
        }
        done();
    });
}

void TimeLimitCashAwardMod::enterMainView(Reply done) {
    send(17701, {}, [=, this](const Value& reply) {
        takeLists(reply);
        done(reply);
    });
}

// Also empties the records and the remembered IDs through their defaults, but keeps the sort flag.
// With `login` reset, the next `askForData` goes to the server again.
void TimeLimitCashAwardMod::clean() {
    *kept = {.rows = {}, .pendingId = {}, .isSorted = kept->isSorted};
    login = {};
}

Value TimeLimitCashAwardMod::getCashTimeLimitCfgList(const Value& giftId) const {
    return findById(kept->rows, idField, giftId);
}

Value TimeLimitCashAwardMod::getCashTimeLimitGiftCondition(const Value& conditionId) {
    return configRow("TcCashTimeLimitGiftCondition", {{"ConditionId", conditionId}});
}

Value TimeLimitCashAwardMod::getCashTimeLimitRechargeInfo(const Value& amount) {
    return commonMod().getRechargeInfo(productKind, amount);
}

void TimeLimitCashAwardMod::tellIfCanUnlock(int condition, const Value& progress) {
    // There is one pending place, so the last match wins: with rows for 10, 20 and 30 in this
    // order, progress 25 leaves the gift for 20 pending.
    for (const Value& row : filtered(kept->rows, {{"ConditionId", condition}}).items()) {
        const Value id = row[idField];
        // A gift that the server lists as unlockable needs no progress check. Others must be
        // neither unlocked nor ended.
        if (containsId(kept->canUnlock, id) || (!tellIfHasUnlock(id) && !containsId(kept->endedIds, id) &&
                                                   progress.number() >= row["ConditionParam"].number()))
            kept->pendingId = id;
    }
}

void TimeLimitCashAwardMod::unlockAward(const Value& giftId, Reply done, Reply failed) {
    const auto agreed = [=, this](const Value& reply) {
        setRoleRecordList(reply["CashTimeLimitRoleRecord"], giftId);
        // Otherwise `tellIfCanUnlock` would make the gift pending again. `pendingId` itself is not
        // touched here.
        kept->canUnlock.removeIf([&](const Value& id) { return isSameId(id, giftId); });
        done(reply);
        eventManager().dispatchEvent(buttonChanged);
        eventManager().dispatchEvent("time_limit_cash_unlock_update");
    };
    send(17702, {{idField, giftId}}, agreed, std::move(failed));
}

void TimeLimitCashAwardMod::setRoleRecordList(const Value& records) {
    // Entries that are not tables are left out, as later code sets fields in the records.
    kept->records = filter(records, [](const Value& record) { return record.isTable(); });
}

// Replaces the gift's record in its place, so the order holds, or appends it if there is none.
void TimeLimitCashAwardMod::setRoleRecordList(const Value& record, const Value& giftId) {
    if (!record.isTable()) return;
    for (const auto& [at, held] : kept->records.fields())
        if (isSameId(held[idField], giftId)) return kept->records.set(at, record);
    kept->records.push(record);
}

void TimeLimitCashAwardMod::setRoleRecordList(const Value& value, const Value& giftId, Key field) {
    if (const Value record = getRoleRecordByCashTimeLimitId(giftId)) record.set(field, value);
}

Value TimeLimitCashAwardMod::getRoleRecordByCashTimeLimitId(const Value& giftId) const {
    return findById(kept->records, idField, giftId);
}

Value TimeLimitCashAwardMod::getRoleRecordList() {
    constexpr int closed = 2;
    const Value records = kept->records;
    if (records.size() == 0) return {};
    // Sorting and dropping both read the attached row, so this comes first.
    for (const Value& record : records.items())
        record.set("cashTimeLimitCfgList", getCashTimeLimitCfgList(record[idField]));
    // An empty list has returned above, so it does not use up the one sort.
    if (!std::exchange(kept->isSorted, true)) sortBy(records, shownOrder);
    records.removeIf([this](const Value& record) {
        if (record["cashTimeLimitCfgList"]["OpenStatus"] != closed && isRunning(record)) return false;
        // Once the record is gone, `tellIfHasUnlock` no longer knows the gift; this list keeps it
        // from becoming pending again.
        if (!containsId(kept->endedIds, record[idField])) kept->endedIds.push(record[idField]);
        return true;
    });
    return records;
}

Value TimeLimitCashAwardMod::getActivityOrder(const Value& giftId) {
    // Reading the list may drop ended records, so a position holds only until the next drop.
    for (const auto& [at, record] : getRoleRecordList().fields())
        if (isSameId(record[idField], giftId)) return at;
    return {};
}

// Reads the records directly, so nothing is sorted or dropped in the kept list. If no gift is
// running, the result is none.
Value TimeLimitCashAwardMod::getEndTime() const {
    const Value running = filter(kept->records, isRunning);
    sortBy(running, [](const Value& record) { return dateToSec(record["EndTime"]); });
    return running[1]["EndTime"];
}
