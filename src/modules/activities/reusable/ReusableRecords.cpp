/*
 * Holds the state of one edition of the boss activity and derives from it what the screens show.
 * Replies are merged in through setReusableActivity and setRoleReusableActivity, and most of the
 * other methods combine the result with the edition's tables, found through `names`. Lists count
 * from 1, so a place of 0 can stand for "not there".
 */
#include "modules/activities/reusable/ReusableRecords.h"

#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/chosenItem.h"
#include "tools/time.h"

namespace {
// Takes the start of the first range and the end of the last: {1, 3}, {4, 10}, {11, 50} give {1,
// 50}. The ranges have to be in ascending order for this.
Value spanOf(const Value& ranges) { return Value::list({ranges[1][1].integer(), ranges[ranges.size()][2].integer()}); }

int placeIn(const Value& ids, const Value& id) {
    for (int place = 1; place <= ids.size(); ++place)
        if (isSameId(ids[place], id)) return place;
    return 0;
}
}

void ReusableRecords::setReusableActivity(const Value& changes) {
    noteEvent(changes["ActivityId"]);
    // The old list has to be read before the merge puts the new one in its place.
    const Value killedBefore = kept->activity["KilledBossList"], killed = changes["KilledBossList"];
    kept->activity.merge(changes);
    // Without an earlier list there is nothing to compare, so the first data announces no kill. If
    // the list grows from 2 to 4, one event goes out, for the last boss only.
    if (killedBefore && killed.size() > killedBefore.size()) tell("reusable_kill_boss", lastKill());
}

Value ReusableRecords::lastKill() const {
    const Value killed = kept->activity["KilledBossList"];
    return killed.size() > 0 ? Value{{"BossId", killed[killed.size()]}, {"noticeType", 1}} : Value();
}

void ReusableRecords::tell(const char* event, Value payload) const {
    eventManager().dispatchEvent(eventName(event), std::move(payload));
}

// Bosses and opening hours are left as they are.
void ReusableRecords::forgetEvent() {
    kept->activity = Value::table();
    kept->role = Value::table();
}

// An unknown theme gives an empty table, so callers can read fields without a check.
Value ReusableRecords::getReusableActivityType(const Value& theme) const {
    return tableOr(findRecord(dataMod().getTcData(names.themeTable), {{"Type", theme}}));
}

std::pair<Value, Value> ReusableRecords::getReusableAwardRange() const {
    return {spanOf(kept->activity["PersonalRangeList"]), spanOf(kept->activity["AllianceRangeList"])};
}

ReusableSchedule ReusableRecords::schedule() const {
    return {.start = dateToSec(kept->activity["StartTime"]),
        .end = dateToSec(kept->activity["EndTime"]),
        .opening = dateToSec(kept->hours.first),
        .closing = dateToSec(kept->hours.second)};
}

// With `BossId` 0 no row matches, so the last boss of the list is returned.
Value ReusableRecords::getReusableActivityBoss(const Value& bossId) const {
    const Value boss = findRecord(kept->bosses, {{"BossId", bossId}});
    return boss ? boss : kept->bosses[kept->bosses.size()];
}

// A `BossId` of 0 alone does not prove that the last boss has fallen, so the kills are counted
// too.
bool ReusableRecords::ifBossLevelIsMax() const {
    return kept->activity["BossId"] == 0 && kept->activity["KilledBossList"].size() == kept->bosses.size();
}

Value ReusableRecords::getChangedReusableActivityBoss(const Value& theme) const {
    // Copied because `status` and `boxIndex` are written into the rows, which would otherwise
    // change the kept bosses.
    const Value ladder = filtered(kept->bosses, {{"ActivityType", theme}}).copy();
    for (const Value& boss : ladder.items()) {
        // The box goes by the order of the kills, not by the place on the ladder: with the kills
        // {12, 11}, boss 11 has box 2.
        const int boxIndex = placeIn(kept->activity["KilledBossList"], boss["BossId"]);
        if (boxIndex == 0) boss.set("status", locked);
        else boss.merge({{"status", isBoxClaimed(boxIndex) ? claimed : claimable}, {"boxIndex", boxIndex}});
    }
    return ladder;
}

Value ReusableRecords::itemsOf(const Value& theme) const {
    return filtered(dataMod().getTcData(names.itemTable), {{"ActivityType", theme}});
}

// The second list holds the same rows as the first, not copies, so a change to one shows in both.
std::pair<Value, Value> ReusableRecords::getStoreHouseData(const Value& theme) const {
    const Value all = itemsOf(theme), owned = Value::table();
    for (const Value& row : all.items())
        if (getItemNum(row["ItemId"]) > 0) owned.push(row);
    return {all, owned};
}

std::int64_t ReusableRecords::getItemNum(const Value& itemId) const {
    return itemMod().getItemNum(names.itemType, itemId, itemsId());
}

// `BuyNumList` is keyed by item id. A maximum of 5 with 3 bought leaves 2; with 7 bought it is 0,
// not -2.
std::int64_t ReusableRecords::purchasesLeft(const Value& itemRow) const {
    const std::int64_t bought = kept->role["BuyNumList"][itemRow["ItemId"]].integer();
    return std::max<std::int64_t>(0, itemRow["MaxNum"].integer() - bought);
}

// Passes an empty choice, so what the player picked for attacks has no influence here, unlike in
// getChooseItem.
Value ReusableRecords::getReusableActivityUseItem() const {
    return chosenItem({}, itemsOf(theme()), names.itemType, itemsId());
}

Value ReusableRecords::getChooseItem() const { return chosenItem(chosen, itemsOf(theme()), names.itemType, itemsId()); }
