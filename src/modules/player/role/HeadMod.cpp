/*
 * Decides which heads are listed for the player and which he can use. `getCanShowList` sifts the
 * table by id ranges, visibility, switched-off features and sex; `headCanUse` judges one row by
 * what the player has: an item, a minister, clothes or a consort. The two do not ask each other,
 * so a listed head need not be usable. Nothing is kept between calls, and the answers follow the
 * other modules' data.
 */
#include "modules/player/role/HeadMod.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/SHOW_CLASS_TYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/saintClothes.h"
#include "modules/player/item/validity.h"
#include "modules/player/role/RoleMod.h"
#include "modules/player/role/headUnlocks.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "runtime/Switches.h"
#include "value/lists.h"

#include <algorithm>
#include <vector>

namespace {
// Both ends belong to the range, so {112, 112} is a single id.
struct Ids {
    int first, last;
    bool has(std::int64_t id) const { return id >= first && id <= last; }
};
using IdSet = std::vector<Ids>;

bool has(const IdSet& ids, std::int64_t id) {
    return std::ranges::any_of(ids, [&](const Ids& range) { return range.has(id); });
}

constexpr Ids specialHeads{1007, 1022};
bool isBoundToSex(std::int64_t id) { return has({{4, 6}, {9, 11}}, id); }

bool isOpen(int feature) { return versionUnlockMod().getVersionUnlockState(feature); }

// Heads of features that are switched off. Only the last rule that applies counts.
IdSet hiddenHeads() {
    using namespace VERSION_UNLOCK_FREATURE;
    constexpr int russianHeads = 100001;
    IdSet hidden;
    if (!isOpen(LING_SMOKE_PAVILLION::LING_SMOKE_PAVILLION_SYSTEM))
        hidden = {{105, 109}, {112, 112}, {302, 309}, {1005, 1006}};
    // Each rule replaces the set before it: if this feature and the one above are both off, 215 to
    // 218 and 53 are hidden, and 105 is not.
    if (!isOpen(HEAD::FOOTBALL_CONCUBINE_HEAD)) hidden = {{215, 218}, {53, 53}};
    if (!isOpen(HEAD::MALE_CONCUBINE_HEAD)) hidden = {{251, 272}};
    if (switches().LANGUAGE == "ru-ru" && !isOpen(russianHeads)) hidden = {{1003, 1004}};
    return hidden;
}

// If several are owned, the last in the item list counts. Without one the answer is 0, which lies
// outside the special range and so matches no head.
std::int64_t ownedSpecialHead() {
    std::int64_t owned = 0;
    for (Value item : itemMod().getItemListWithItemType(ITEMTYPE::CLOTHES).items())
        if (specialHeads.has(item["ItemId"].integer())) owned = item["ItemId"].integer();
    return owned;
}

// The person or the clothes that the head shows, as {kind, id}
Value shownBy(const Value& row) { return row["UnlockCondition"][1]; }

// Gives nothing when the head shows something other than a consort.
Value consortOf(const Value& row) {
    const Value condition = shownBy(row);
    return condition[1] == ITEMTYPE::CONCUBINE ? haremMod().getConcubineInfo(condition[2]) : Value();
}

bool hasMinisterOrClothesOf(const Value& row) {
    const Value condition = shownBy(row);
    if (condition[1] == ITEMTYPE::MINISTER) return bool(ministerMod().getMinisterInfo(condition[2]));
    return condition[1] == ITEMTYPE::CLOTHES && itemMod().checkHasClothes(condition[2]);
}

// Both numbers are needed: the head is held for a time, and enough unlocks make it stay.
bool isExchanged(const Value& row) {
    return row["ForeverUnlockTimes"].integer() > 0 && row["DurationTime"].integer() > 0;
}
}

bool HeadMod::headCanUse(const Value& row) const {
    const bool canUse = row["IsFree"] == 1 || itemMod().getItemNum(ITEMTYPE::HEAD_ITEM, row["ItemId"]) > 0 ||
                        hasMinisterOrClothesOf(row);
    const Value consort = consortOf(row);
    // While this feature is off, any one reason is enough, and neither the time nor the consort's
    // sex is asked.
    if (!isOpen(VERSION_UNLOCK_FREATURE::HEAD::MALE_CONCUBINE_HEAD)) return canUse || consort;
    // This settles it before the consort is looked at: an exchanged head that is refused here
    // stays refused even if its consort is there.
    if (canUse) return !isExchanged(row) || judgeMatchThreeHead(row);
    // With the consort as the only reason, she or he must have FirstReborn 1 or the sex of the
    // row.
    return consort && (consort["FirstReborn"] == 1 || consort["Sex"] == row["Sex"]);
}

Value HeadMod::getNeedExchangeHeadList() const {
    const Value rows = Value::table();
    for (Value row : dataMod().getTcData("TcItemHead").items())
        if (isExchanged(row)) rows.push(row);
    return rows;
}

bool HeadMod::judgeMatchThreeHead(const Value& row) const {
    const Value id = row["ItemId"], item = itemMod().getItemInfo(ITEMTYPE::HEAD_ITEM, id);
    // The item is needed in each case; the number of unlocks does not replace it.
    if (!item) return false;
    // With ForeverUnlockTimes 3, a head whose time is over passes after the third unlock, but not
    // after the second.
    return isForGood(item) || isAhead(item["ExpireTime"]) ||
           unlocksOfHead(id)["UnlockTimes"].integer() >= row["ForeverUnlockTimes"].integer();
}

Value HeadMod::getCanShowList() const {
    const Value visible = Value::table();
    for (Value id : roleMod().getCanSeeByClassCfg(SHOW_CLASS_TYPE::HEAD)["AllCanSee"].items()) visible.set(id, true);
    const IdSet hidden = hiddenHeads();
    // Sex is reckoned as 0 or 1, and the other one is the distance to 1: 0 gives 1, and 1 gives 0.
    const std::int64_t otherSex = std::abs(roleMod().getSex().integer() - 1), ownedSpecial = ownedSpecialHead();

    const auto isShown = [&](const Value& row) {
        const std::int64_t id = row["ItemId"].integer();
        // Saint clothes and special heads are settled first, so neither visibility nor the hidden
        // ranges touch them.
        if (isSaintCloth(id)) return isSaintClothShown(id);
        if (specialHeads.has(id)) return id == ownedSpecial;
        if (!visible[id] || has(hidden, id)) return false;
        // Only a head that is bound, not free and of the other sex drops out. For a player of sex
        // 0, head 5 with Sex 1 is left out unless it is free, while head 7 with Sex 1 stays.
        return row["IsFree"] == 1 || row["Sex"] != otherSex || !isBoundToSex(id);
    };
    const Value shown = Value::table();
    for (Value row : dataMod().getTcData("TcItemHead").items())
        if (isShown(row)) shown.push(row);
    return shown;
}

// Each entry is a pair, type at 1 and id at 2. An empty list gives false.
bool HeadMod::getRoleHaveClothesFlag(const Value& items) const {
    for (Value item : items.items())
        if (itemMod().getItemNum(item[1], item[2]) > 0) return true;
    return false;
}
