/*
 * Sorts out which ministers can move into a mansion's houses and derives the red marks from that.
 * A free guest is a minister other than the prince who lives in no house, is of lower rarity than
 * the owner and has at least the guest rank. getMinisterMansionMinisterList labels candidates with
 * the reason that rules them out, while hasFreeGuest just answers whether one exists. The mark of
 * a mansion joins awaitsName and awaitsGuest; that of a house joins the three parts of newsOf.
 */
#include "modules/ministers/ministerMansion/MansionGuestMod.h"

#include "enum/SPEC_MINISTER_ID.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/ministerMansion/MansionCultureMod.h"
#include "modules/ministers/ministerMansion/MinisterMansionMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "tools/time.h"

#include <algorithm>

namespace {
constexpr int nameRank = 8;       // of an owner whose mansion can bear a name
constexpr int recruitRank = 5;    // that all ministers need before strangers are recruited

std::int64_t rarityOf(const Value& ministerId) {
    return ministerCfgMod().getTcMinister(ministerId)["Rarity"].integer();
}

std::int64_t guestRank() { return dataMod().getEnvCfg("MinisterGuestRank").integer(); }

// {minister id: true}
Value guestsOf(const Value& houses) {
    // Houses without a guest have the id 0 and are left out. The ids are keys, so looking up one
    // minister needs no search through the houses.
    Value guests = Value::table();
    for (Value house : houses.items())
        if (const Value guest = house["MinisterCfgId"]; guest.integer() != 0) guests.set(guest, true);
    return guests;
}

template <class Test> bool anyMinister(Test passes) {
    for (Value minister : ministerMod().getRoster().items())
        if (passes(minister)) return true;
    return false;
}

// The first rule that applies wins, so the order matters: a candidate of the owner's rarity is
// reported as such even if the rank is too low as well. A rank equal to the current guest's is
// still suitable.
MansionGuestMod::HouseStatus statusOf(
    const Value& candidate, std::int64_t rarity, std::int64_t ownersRarity, const Value& currentGuest) {
    const std::int64_t rank = candidate["Rank"].integer();
    if (candidate["Id"] == SPEC_MINISTER_ID::PRINCE) return MansionGuestMod::isPrince;
    if (rarity == ownersRarity) return MansionGuestMod::ownersRarity;
    if (rarity > ownersRarity) return MansionGuestMod::higherRarity;
    if (rank < guestRank()) return MansionGuestMod::rankTooLow;
    return currentGuest["Rank"].integer() > rank ? MansionGuestMod::belowCurrentGuest : MansionGuestMod::suitable;
}
}

std::pair<Value, std::int64_t> MansionGuestMod::getMinisterMansionMinisterList(
    const Value& ownerId, const Value& currentGuestId) const {
    const std::int64_t rarity = rarityOf(ownerId);
    const Value guests = guestsOf(ministerMansionMod().getAllHouses());
    const Value currentGuest = currentGuestId.integer() ? ministerMod().getMinisterInfo(currentGuestId) : Value();
    Value candidates = Value::table();
    for (Value minister : ministerMod().getMinisterList().items()) {
        const Value id = minister["Id"];
        // The owner and the guest now in the house are no candidates and don't appear in the list.
        if (isSameId(id, ownerId) || isSameId(id, currentGuestId)) continue;
        // The marks are merged after the push, so this relies on the list holding the same record
        // and not a copy.
        candidates.push(minister);
        const Value row = ministerCfgMod().getTcMinister(id);
        if (!row && !guests[id]) continue;
        HouseStatus status = row ? statusOf(minister, row["Rarity"].integer(), rarity, currentGuest) : isGuest;
        // Living in a house outweighs the other reasons, except the owner's rarity: a guest whose
        // rank is too low is shown as isGuest, one of the owner's rarity keeps ownersRarity.
        if (guests[id] && status != ownersRarity) status = isGuest;
        minister.merge({{"houseStatus", status}, {"sort", status == suitable ? 1 : 2}});
    }
    return {candidates, rarity};
}

bool MansionGuestMod::isCanRecruitNpc(const Value& orderId) const {
    if (!versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::MINISTER_MANSION::NPC_RECRUIT)) return false;
    if (ministerMod().getRoster().size() < dataMod().getEnvCfg("HouseNpcMinisterNumLimit").integer()) return false;
    const std::int64_t rarity = rarityOf(ministerMansionMod().ownerOf(orderId));
    const Value guests = guestsOf(ministerMansionMod().getAllHouses());
    // One minister is enough to forbid recruiting: anyone below rank 5, housed or not, or anyone
    // without a house whose rarity is below the owner's. For an owner of rarity 3, a free minister
    // of rarity 2 has to move in first. The prince is passed over, as he can't be a guest.
    return !anyMinister([&](const Value& minister) {
        const Value id = minister["Id"];
        if (id == SPEC_MINISTER_ID::PRINCE) return false;
        return minister["Rank"].integer() < recruitRank || (!guests[id] && rarityOf(id) < rarity);
    });
}

std::int64_t MansionGuestMod::getMinisterMansionLastChangeTime() const {
    const std::int64_t passed = dataMod().getNowTime() - dateToSec(ministerMansionMod().getLastChangeTime());
    // Never negative: with a wait of 3600 seconds, 1000 passed leave 2600, and 5000 passed leave
    // 0.
    return std::max<std::int64_t>(dataMod().getEnvCfg("MinisterHouseChangeGuestCD").integer() - passed, 0);
}

bool MansionGuestMod::hasFreeGuest(const Value& mansion) const {
    const std::int64_t rarity = rarityOf(mansion["MinisterCfgId"]);
    const Value guests = guestsOf(ministerMansionMod().getAllHouses());
    // The current guest's rank plays no part here, so a minister can count as free although the
    // list would show belowCurrentGuest. Ministers without a configuration row don't count.
    return anyMinister([&](const Value& minister) {
        const Value id = minister["Id"], row = ministerCfgMod().getTcMinister(id);
        return id != SPEC_MINISTER_ID::PRINCE && !guests[id] && row && row["Rarity"].integer() < rarity &&
               minister["Rank"].integer() >= guestRank();
    });
}

bool MansionGuestMod::awaitsName(const Value& orderId) const {
    const Value mansion = ministerMansionMod().getMansionBuildInfo(orderId);
    const Value owner = ministerMod().getMinisterInfo(mansion["MinisterCfgId"]);
    // A BestowingWordId of 0 means that no name has been given.
    return mansion["BestowingWordId"].integer() == 0 && owner["Rank"].integer() >= nameRank;
}

bool MansionGuestMod::awaitsGuest(const Value& orderId) const {
    const Value mansion = ministerMansionMod().getMansionBuildInfo(orderId);
    const bool canChange = getMinisterMansionLastChangeTime() == 0;
    // An empty house can be filled at once, while replacing an NPC has to wait for the time to run
    // out; a house with an ordinary guest never counts. The first match settles the answer,
    // because hasFreeGuest depends on the mansion and not on the house.
    for (Value house : mansion["HouseList"].items())
        if (!MinisterMansionMod::isOccupied(house) || (house["IsNpc"] == 1 && canChange)) return hasFreeGuest(mansion);
    return false;
}

bool MansionGuestMod::getMinisterMansionMainSceneRed(const Value& orderId) const {
    // Mansions without build info get no mark, and the two other checks are then skipped.
    return ministerMansionMod().getMansionBuildInfo(orderId).size() > 0 &&
           (awaitsName(orderId) || awaitsGuest(orderId));
}

MansionGuestMod::HouseNews MansionGuestMod::newsOf(const Value& orderId, const Value& houseId) const {
    const Value house = ministerMansionMod().getMinisterMansionHouseInfo(orderId, houseId);
    if (!house || !MinisterMansionMod::isOccupied(house)) return {};
    // The values follow the order of the fields in HouseNews, which must be kept when either
    // changes. The last one uses the same wait as awaitsGuest, but for this house alone.
    return {ministerMansionMod().getMinisterMansionBuildFlag(houseId, house["Lv"].integer()),
        mansionCultureMod().canRaise({house["HouseRank"].integer(), house["HouseRankExp"].integer()}),
        house["IsNpc"] == 1 && getMinisterMansionLastChangeTime() == 0 &&
            hasFreeGuest(ministerMansionMod().getMansionBuildInfo(orderId))};
}

Value MansionGuestMod::getMinisterMansionSecondSceneRed(const Value& orderId, const Value& houseId) const {
    const Value house = ministerMansionMod().getMinisterMansionHouseInfo(orderId, houseId), marks = Value::table();
    // A missing or empty house gives an empty table, while an occupied one without news gives its
    // id with false.
    if (!house || !MinisterMansionMod::isOccupied(house)) return marks;
    const HouseNews news = newsOf(orderId, houseId);
    marks.set(houseId, news.canExpand || news.canRise || news.canChangeStranger);
    return marks;
}
