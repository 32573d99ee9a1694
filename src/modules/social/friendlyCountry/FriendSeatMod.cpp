/*
 * Counts the seats for friends as the sum of three parts: those bought, those of the VIP level and
 * those of the role level. The last two are read from the `AddFriendNum` of one configuration row
 * each, so that field is a total for the level, not a gain over the one before. From these sums it
 * builds the boxes of the friends' list and finds the levels that bring another seat. Buying one
 * updates the stored count, from which the rest is worked out afresh at each call.
 */
#include "modules/social/friendlyCountry/FriendSeatMod.h"

#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"
#include "value/lists.h"

#include <algorithm>

namespace {
// Without the later levels
constexpr int earlyTopLevel = 25, earlyTopSeats = 12;

Value vipRows() { return dataMod().getTcData("TcVip"); }
Value levelRows() { return dataMod().getTcData("TcRoleUpgrade"); }

bool hasLaterLevels() {
    return versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::ROLE_INFO::ROLE_UPGRADE);
}
// The number of rows serves as the top level and also as an index, so the rows must run from level
// 1 upwards without gaps.
std::int64_t topLevel() { return hasLaterLevels() ? levelRows().size() : earlyTopLevel; }

std::int64_t seatsOf(const Value& row) { return row["AddFriendNum"].integer(); }
std::int64_t seatsOfVip(std::int64_t level) { return seatsOf(findRecord(vipRows(), {{"VipLv", level}})); }
std::int64_t seatsOfLevel(std::int64_t level) { return seatsOf(findRecord(levelRows(), {{"Lv", level}})); }
std::int64_t ownLevel() { return roleMod().getRoleInfo("RoleLv").integer(); }

// With three rows in the extension table, a seat is on sale while two are bought and no longer at
// three.
bool isSeatOnSale() {
    return FriendlyCountryMod::getCrossFriendlyUnlockStatus() &&
           FriendSeatMod::getBoughtSeats() < FriendSeatMod::getTcFriendSeatExtension().size();
}
}

std::int64_t FriendSeatMod::getBoughtSeats() {
    return dataMod().getRoleData("TbPalaceLimit")["FriendSeatNum"].integer();
}

std::int64_t FriendSeatMod::getFriendMax(const Value& vipLevel, const Value& roleLevel) {
    // The last row's `VipLv` is read, because a row's position need not equal its VIP level.
    const std::int64_t topVip = vipRows()[vipRows().size()]["VipLv"].integer();
    const std::int64_t vip = vipLevel ? std::min(vipLevel.integer(), topVip) : roleMod().getVipLv();
    // A level that is passed in is held to the top one: without the later levels, 30 counts as 25.
    const std::int64_t level = roleLevel ? std::min(roleLevel.integer(), topLevel()) : ownLevel();
    return getBoughtSeats() + seatsOfVip(vip) + (hasLaterLevels() || level <= earlyTopLevel ? seatsOfLevel(level) : 0);
}

std::int64_t FriendSeatMod::getMostSeats() {
    // `isSeatOnSale` adds 1 or 0.
    return seatsOf(levelRows()[topLevel()]) + seatsOf(vipRows()[vipRows().size()]) + getBoughtSeats() + isSeatOnSale();
}

Value FriendSeatMod::getFriendBoxList(int sortType) {
    constexpr std::int64_t mostShown = 1000;
    const Value boxes = friendlyCountryMod().getSortFriendList(sortType);
    const std::int64_t seats = getFriendMax();
    // Ten friends with fifteen seats get five empty records. The cap limits these only; friends
    // beyond it keep their boxes.
    for (int shown = boxes.size(); shown < std::min(seats, mostShown); shown++) boxes.push(Value::table());
    if (isSeatOnSale()) boxes.push({{"goldLock", true}});
    const int forGold = FriendlyCountryMod::getCrossFriendlyUnlockStatus() ? getTcFriendSeatExtension().size() : 0;
    if (seats < getMostSeats() - forGold) boxes.push({{"lock", true}});
    return boxes;
}

FriendSeatMod::Terms FriendSeatMod::getNextSeatUnlockTerm() {
    // Looks for exactly one seat more than now: a VIP level with 3 seats leads to the row with 4.
    // The rows must therefore rise by single seats, or the term stays none.
    Terms terms{findRecord(vipRows(), {{"AddFriendNum", seatsOfVip(roleMod().getVipLv()) + 1}})["VipLv"], {}};
    const std::int64_t earned = seatsOfLevel(ownLevel());
    // The early levels give no more than this, so no role level is named.
    if (!hasLaterLevels() && earned == earlyTopSeats) return terms;
    // The first row with more seats wins, which is the lowest such level as long as the rows are
    // in order.
    for (const Value& row : levelRows().items())
        if (seatsOf(row) > earned) return {terms.vipLevel, row["Lv"]};
    return terms;
}

Value FriendSeatMod::getTcFriendSeatExtension() { return dataMod().getTcData("TcFriendSeatExtension"); }

void FriendSeatMod::unlockFriendSeatByGold(const Value& seatId, Reply done) {
    send(15244, {{"SeatId", seatId}}, [done](const Value& reply) {
        // The new count is stored before the event, so that listeners who count the seats include
        // it.
        dataMod().getTbData()["RoleData"].make("TbPalaceLimit").merge(picked(reply, {"FriendSeatNum"}));
        roleMod().updateResource("Golds", reply["GameGold"]);
        eventManager().dispatchEvent("update_friendly_country_list");
        done(reply);
    });
}
