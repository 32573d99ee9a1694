/*
 * Converts peerage items into culture points, tells how far they raise a house, and works out the
 * points returned when its resident changes. A house counts its points from its current rank, so
 * the need is the next rank's NeedItemNum less those points. What a group of items brings is its
 * unitValue times the number of full sets held. For a change of resident, pointsComingBack picks
 * the calculation for an NPC or for a minister. Nothing is stored here: each call reads the tables
 * and the stock again.
 */
#include "modules/ministers/ministerMansion/MansionCultureMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/ministerMansion/MinisterMansionMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"

#include <algorithm>

namespace {
constexpr int highestRank = 8;    // of ministers, without their higher ranks

int groupCount() { return ministerMansionMod().hasMinisterLimit() ? 8 : 7; }

std::int64_t topRank() {
    const Value ranks = ministerMansionMod().getTcMinisterHouseRank();
    return ministerMansionMod().hasMinisterLimit() ? ranks[ranks.size()]["Rank"].integer() : highestRank;
}

// Both ends are included and positions past the table are cut off. If last is below first, the sum
// is 0.
std::int64_t pointsBetween(const Value& ranks, std::int64_t first, std::int64_t last) {
    std::int64_t points = 0;
    for (std::int64_t position = first; position <= std::min<std::int64_t>(last, ranks.size()); ++position)
        points += ranks[position]["NeedItemNum"].integer();
    return points;
}

std::int64_t pointsToNextRank(MansionCultureMod::House house) {
    const Value ranks = ministerMansionMod().getReachableRanks();
    // At the last rank there is no next row, so the last row itself is used again. Callers that
    // must tell this case apart have to test for it, as canRaise does.
    const int next = std::min(positionOf(ranks, {{"HouseRank", house.rank}}) + 1, ranks.size());
    return ranks[next]["NeedItemNum"].integer() - house.points;
}
}

Value MansionCultureMod::getMinisteMansionPeerageGroup() const {
    Value held = Value::table();
    for (Value row : itemMod().getPeerageCfg().items()) {
        const std::int64_t count = itemMod().getItemNum(ITEMTYPE::PEERAGE_ITEM, row["ItemId"]);
        row.merge({{"ItemType", ITEMTYPE::PEERAGE_ITEM}, {"Count", count}});
        const std::int64_t group = row["GroupId"].integer();
        // A group counts as often as its scarcest item, because one of each is used together:
        // counts of 5, 3 and 7 make 3. The first item of a group is compared with itself.
        if (group >= 1 && group <= groupCount()) held.set(group, std::min(count, held[group].integer(count)));
    }
    return held;
}

Value MansionCultureMod::itemsOf(int group) const { return filtered(itemMod().getPeerageCfg(), {{"GroupId", group}}); }

// Multiplies the ComposeNeedNum of the first item in each group up to this one. If group 2 needs 3
// and group 3 needs 4, one set of group 3 is worth 12 points.
std::int64_t MansionCultureMod::unitValue(int group) const {
    const Value rows = dataMod().getTcData("TcItemPeerage");
    std::int64_t value = 1;
    for (int below = 1; below <= group; ++below)
        // The very first item is made of nothing.
        if (const int first = positionOf(rows, {{"GroupId", below}}); first > 1)
            value *= rows[first]["ComposeNeedNum"].integer();
    return value;
}

bool MansionCultureMod::getMinisterMansionCultureUpgradeFlag(int group, House house, std::int64_t items) const {
    return pointsToNextRank(house) <= unitValue(group) * items;
}

std::int64_t MansionCultureMod::getMinisterMansionCultureItemFlag(int group, House house, std::int64_t items) const {
    std::int64_t room = pointsToNextRank(house);
    // The next rank is already in room, so the sum starts one above it. With 60 points missing to
    // the next rank and 200 needed for the one after, room is 260, and items worth 300 leave 40
    // over.
    for (Value row : ministerMansionMod().getReachableRanks().items())
        if (row["HouseRank"].integer() > house.rank + 1) room += row["NeedItemNum"].integer();
    return std::max<std::int64_t>(unitValue(group) * items - room, 0);
}

std::int64_t MansionCultureMod::getMinisterMansionCultureNeedItmeNum(int group, House house) const {
    const std::int64_t need = pointsToNextRank(house), value = unitValue(group);
    // One is enough here, and the answer is 1 even if none is held. The test also keeps a value of
    // 0 out of the division below.
    if (value <= 0 || value >= need) return 1;
    // Rounded up, then limited to what is held: a need of 70 with sets worth 20 takes 4, or 3 if
    // there are just 3.
    return std::min((need + value - 1) / value, getMinisteMansionPeerageGroup()[group].integer());
}

bool MansionCultureMod::canRaise(House house) const {
    const Value ranks = ministerMansionMod().getReachableRanks();
    // Needed because pointsToNextRank would measure a house at the last rank against that same
    // rank again.
    if (ranks[ranks.size()]["HouseRank"].integer() == house.rank) return false;
    std::int64_t points = 0;
    for (auto [group, count] : getMinisteMansionPeerageGroup().fields())
        points += unitValue(int(group.integer())) * count.integer();
    return pointsToNextRank(house) <= points;
}

MansionCultureMod::Status MansionCultureMod::getMinisterMansionCultureStatus(
    std::int64_t houseRank, const Value& guestId) const {
    const std::int64_t needed = ministerMansionMod().getMinisterMansionHouseRankCfg(houseRank)["Rank"].integer();
    // Without a guest the house's own rank decides alone.
    if (guestId.integer() == 0) return needed == highestRank ? complete : canGrow;
    const std::int64_t rank = ministerMod().getMinisterInfo(guestId)["Rank"].integer();
    // Tested before completeness, so a guest below the house's rank is reported as too low first.
    if (rank < needed) return guestIsTooLow;
    return rank == (ministerMansionMod().hasMinisterLimit() ? 9 : highestRank) ? complete : canGrow;
}

std::optional<std::int64_t> MansionCultureMod::getMinisterMansionChangeMinisterReturnFlag(
    const Value& house, const Value& minister) const {
    const Value ranks = ministerMansionMod().getReachableRanks();
    const Value guest = ministerMod().getMinisterInfo(house["MinisterCfgId"]);
    const int base = positionOf(ranks, {{"Rank", guest["Rank"]}});
    const std::int64_t above = house["HouseRank"].integer() - ranks[base]["HouseRank"].integer();
    const std::int64_t points = house["HouseRankExp"].integer();
    // Points come back only for a newcomer of the top rank, and only if the house has risen above
    // the guest's own row or has points gathered.
    if (base == 0 || (above <= 0 && points <= 0) || minister["Rank"].integer() != topRank()) return {};
    // If the guest's row has HouseRank 4 and the house stands at 6 with 30 points, the needs of
    // the two rows after the guest's are added to the 30.
    return pointsBetween(ranks, base + 1, base + above) + points;
}

std::pair<int, std::int64_t> MansionCultureMod::getNpcChangeMinisterReturnFlag(
    const Value& house, const Value& minister) const {
    const Value all = ministerMansionMod().getTcMinisterHouseRank();
    const std::int64_t rank = house["HouseRank"].integer();
    const std::int64_t base =
        ministerMansionMod().getMinisterMansionHouseRankCfg(minister["Rank"], true)["HouseRank"].integer();
    // Positions run one ahead of HouseRank, which fits a table starting at HouseRank 0. A house at
    // 2 with a base of 4 gives rows 1 to 3 and its gathered points; a house at 6 gives rows 1 to 5
    // without them.
    if (rank <= base) return {1, pointsBetween(all, 1, rank + 1) + house["HouseRankExp"].integer()};
    return {2, pointsBetween(all, 1, base + 1)};
}

std::int64_t MansionCultureMod::pointsComingBack(const Value& house, const Value& newcomer) const {
    if (house["IsNpc"] == 1) return getNpcChangeMinisterReturnFlag(house, newcomer).second;
    if (!MinisterMansionMod::isOccupied(house)) return 0;
    return getMinisterMansionChangeMinisterReturnFlag(house, newcomer).value_or(0);
}
