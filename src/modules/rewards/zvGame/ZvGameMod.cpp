/*
 * Works out which gifts of the game hall and of its membership the player can claim, and claims
 * them. The sdk tells whether the client runs in the hall and what membership it has; the server's
 * record tells what was claimed. Both meet in the status methods, on which the badges are built.
 * The record enters through updateZvGiftRoleData, at init and after each claim, and the membership
 * is sent to the server at login.
 */
#include "modules/rewards/zvGame/ZvGameMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "sdkManager/SdkManager.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>
#include <array>

namespace {
// What they add to the code of a membership, and the first id of their gifts.
constexpr int ofMember = 1, ofSuper = 100, ofAnnual = 1000;
constexpr int firstGiftLevel = 2;

// The sdk may leave a query unset; calling it then would fail, so the answer is none.
Value asked(const SdkManager::Query<>& query) { return query ? query() : Value(); }

// Packs the membership into one number: level 5, annual and super gives 5 + 1000 + 100 = 1105, and
// no membership gives 0. getZvLevel takes it apart again.
std::int64_t codeOf(const Value& attach) {
    const auto has = [&](const char* flag) { return attach[flag].integer() != 0; };
    if (!has("is_kelvo_vip")) return 0;
    return attach["kelvo_vip_level"].integer() + (has("is_kelvo_year_vip") ? ofAnnual : 0) +
           (has("is_super_kelvo_vip") ? ofSuper : 0);
}

std::int64_t roleLevel() { return roleMod().getRoleInfo("RoleLv").integer(); }
}

ZvGameMod::ZvGameMod() { eventManager().addEventListener("__login", onLogin); }

void ZvGameMod::init() {
    // Must come before the record is read, or gifts claimed by the role of the last login would
    // still count as claimed.
    login = {};
    updateZvGiftRoleData(dataMod().getRoleData("ZvGiftRole"));
}

bool ZvGameMod::checkIsZVGame() const { return bool(asked(sdkManager().isZVGame)); }
Value ZvGameMod::getGameAppArgs() const { return tableOr(asked(sdkManager().getZVGameAppArgs)); }
Value ZvGameMod::getGameAttach() const { return tableOr(asked(sdkManager().getZVGameAttach)); }

Value ZvGameMod::buyGameVip(const Value& argument) const {
    return sdkManager().buyZVGameVip ? sdkManager().buyZVGameVip(argument) : Value();
}

ZvGameMod::Membership ZvGameMod::getZvLevel(const Value& code) const {
    if (!checkIsZVGame()) return {};
    const std::int64_t number = code.integer();
    // Only the annual part is split off: 1105 becomes level 105 and annual, and the 100 left in
    // the level marks the super member.
    return number > ofAnnual ? Membership{number % ofAnnual, true} : Membership{number, false};
}

ZvGameMod::Membership ZvGameMod::getMyZvLevel() const { return getZvLevel(codeOf(getGameAttach())); }

void ZvGameMod::updateKelvoTierLv() const {
    // Inside the hall a player without membership is reported too, with 0.
    if (checkIsZVGame()) netProtocol().action(10133, {{"KelvoLv", codeOf(getGameAttach())}}, {});
}

Value ZvGameMod::getZvAwardByLevel(GiftType type) const {
    return filtered(dataMod().getTcData("TcZvGift"), {{"GiftType", type}});
}

Value ZvGameMod::getZvAwardByType(GiftType type) const { return tableOr(getZvAwardByLevel(type)[1]); }

Value ZvGameMod::getZvAwardByTypeAndId(GiftType type, const Value& giftId) const {
    return tableOr(findRecord(getZvAwardByLevel(type), {{"GiftId", giftId}}));
}

void ZvGameMod::updateZvGiftRoleData(const Value& record) {
    if (!record) return;
    // The counts are built anew from the record. Without this, a second record with the same three
    // ids would make six of them. The flags in claimedGifts can simply be set again.
    login.claimedCounts = Value::table();
    for (auto [type, ids] : record["GiftAwardStat"].fields())
        for (Value id : ids.items()) {
            login.claimedGifts.make(type).set(id.text(), true);
            login.claimedCounts.add(type, 1);
        }
    login.lastClaims.merge(picked(record, {"LastDailyGiftAwardTime", "LastKelvoDailyGiftAwardTime",
                                              "LastSuperKelvoDailyGiftAwardTime", "LastYearKelvoDailyGiftAwardTime"}));
    eventManager().dispatchEvent("update_zv_game_red");
}

ZvGameMod::Status ZvGameMod::dailyStatus(bool isOpen, Key lastClaim) const {
    if (!isOpen) return closed;
    // Compared at every call, so a daily gift opens again on the next day without a new record.
    return isToday(login.lastClaims[lastClaim]) ? claimed : claimable;
}

ZvGameMod::Status ZvGameMod::memberDailyStatus(std::int64_t giftId) const {
    const auto [level, isAnnual] = getMyZvLevel();
    if (level <= 0) return closed;
    // Three daily gifts with a claim time each: ids 1 to 99 are for every member, 100 to 999 for
    // super members, and 1000 and up for annual ones. An id below 1 is treated as annual.
    if (giftId < ofMember || giftId >= ofAnnual) return dailyStatus(isAnnual, "LastYearKelvoDailyGiftAwardTime");
    if (giftId >= ofSuper) return dailyStatus(level > ofSuper, "LastSuperKelvoDailyGiftAwardTime");
    return dailyStatus(true, "LastKelvoDailyGiftAwardTime");
}

ZvGameMod::Status ZvGameMod::getQaAwardStatus(GiftType type, const Value& giftId) const {
    const auto [level, isAnnual] = getMyZvLevel();
    const Status once = login.claimedGifts[type][giftId] ? claimed : claimable;
    const bool isReached = giftId.integer() <= roleLevel();
    switch (type) {
    case hallNovice: return checkIsZVGame() ? once : closed;
    case hallDaily: return dailyStatus(checkIsZVGame(), "LastDailyGiftAwardTime");
    // A claimed level gift stays claimed whatever the role level is now; the same holds for
    // memberLevel when the membership has ended.
    case hallLevel: return once == claimed || isReached ? once : closed;
    case memberNovice: return (giftId == ofAnnual ? isAnnual : level > 0) ? once : closed;
    case memberDaily: return memberDailyStatus(giftId.integer());
    case memberLevel: return once == claimed || (isReached && level > 0) ? once : closed;
    }
    return closed;
}

// With so many claims a kind that is claimed once is done. For a member's novice gifts any claim will do.
int ZvGameMod::availableCount(GiftType type) const {
    // With 0 as the target, the first counted claim already satisfies the comparison in
    // getAllReceiveStatus.
    if (type == memberNovice) return 0;
    int count = 0;
    // At role level 30, level gifts with the ids 10, 20, 30 and 40 count as three. Novice gifts of
    // the hall count whatever their id.
    for (Value row : getZvAwardByLevel(type).items())
        if (type == hallNovice || row["GiftId"].integer() <= roleLevel()) ++count;
    return count;
}

ZvGameMod::Status ZvGameMod::getAllReceiveStatus(GiftType type) const {
    // The member types come last in the enum. Their test covers the hall as well, since outside it
    // getZvLevel gives level 0.
    if (type >= memberNovice ? getMyZvLevel().level <= 0 : !checkIsZVGame()) return closed;
    if (type == hallDaily) return getQaAwardStatus(type, {});
    if (type == memberDaily) {
        const auto waits = [this](int giftId) { return memberDailyStatus(giftId) == claimable; };
        // A gift that is closed to this member does not wait. An ordinary member who has claimed
        // today gets claimed, closed and closed, and so claimed as a whole.
        return waits(ofMember) || waits(ofSuper) || waits(ofAnnual) ? claimable : claimed;
    }
    // Without this a role at level 1 that has claimed nothing would reach the last line and be
    // shown a gift to claim.
    if ((type == hallLevel || type == memberLevel) && roleLevel() < firstGiftLevel) return closed;
    const Value count = login.claimedCounts[type];
    return count && count.integer() >= availableCount(type) ? claimed : claimable;
}

void ZvGameMod::receiveAward(GiftType type, const Value& giftId, Reply done) {
    claim(13324, {{"GiftType", type}, {"GiftId", giftId}}, done);
}

void ZvGameMod::allReceiveAward(GiftType type, Reply done) { claim(13325, {{"GiftType", type}}, done); }

void ZvGameMod::claim(int action, const Value& fields, Reply done) {
    fields.set("Pf", getGameAppArgs()["pf"]);
    send(action, fields, [=, this](const Value& reply) {
        // The awards and the new record are taken in before the caller is told, so that done
        // already sees the new statuses.
        itemMod().receive(reply["AwardList"]);
        updateZvGiftRoleData(reply["ZvGiftRole"]);
        done(reply);
    });
}

bool ZvGameMod::getHallDiamondIconStatus() const {
    return std::ranges::any_of(std::array{hallNovice, hallDaily, hallLevel},
        [this](GiftType type) { return getAllReceiveStatus(type) == claimable; });
}

bool ZvGameMod::getKelvoGemIconStatus() const {
    return std::ranges::any_of(std::array{memberNovice, memberDaily, memberLevel},
        [this](GiftType type) { return getAllReceiveStatus(type) == claimable; });
}

// Asks for both novice gifts by id. getAllReceiveStatus would not do, as it counts the type as
// done after one claim, even if the annual gift still waits.
bool ZvGameMod::updateKelvoTierDaileRed() const {
    return getQaAwardStatus(memberNovice, ofMember) == claimable ||
           getQaAwardStatus(memberNovice, ofAnnual) == claimable;
}

bool ZvGameMod::getkelvoGemRedPointStatus(std::string_view badge) const {
    if (badge == "novicePack") return updateKelvoTierDaileRed();
    static constexpr std::pair<std::string_view, GiftType> kinds[] = {{"hallNovicePack", hallNovice},
        {"hallDailyPack", hallDaily}, {"upGradePack", hallLevel}, {"dailyPack", memberDaily},
        {"ugrowingUpPack", memberLevel}};
    for (const auto& [name, type] : kinds)
        if (badge == name) return getAllReceiveStatus(type) == claimable;
    // An unknown badge name shows no red point.
    return false;
}
