/*
 * Joins the bubble table with the player's items and unlock counts into one state per bubble, from
 * which the list, the expiry check and the mark for new bubbles are drawn. The default bubble's
 * row is made up here and handed in beside the table's. The visible rows are kept from the first
 * call until `init` clears them, while the states are worked out afresh each time. For the mark,
 * `setHaveData` stores the ids held and `getBubbleRedStatus` compares the present ones with them.
 */
#include "modules/player/role/BubbleMod.h"

#include "configs/CfgManager.h"
#include "enum/BUBBLE_TYPE.h"
#include "enum/ITEMTYPE.h"
#include "enum/SHOW_CLASS_TYPE.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/validity.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/time.h"
#include "value/lists.h"

#include <tuple>

namespace {
constexpr const char* seenBubbles = "BubbleList";

Value defaultId() { return cfgManager()["enum"]["DEFAULT_BUBBLE_ID"]; }

// Everybody has it, and no table.
Value defaultRow() {
    const Value texts = cfgManager().contents("CHAT")["DEFAULT_BUBBLE_CFG"];
    return {{"BubbleId", defaultId()}, {"Name", texts[1]}, {"FromDesc", texts[2]}, {"EffectDesc", ""},
        {"DurationTime", 0}, {"ItemLv", 1}, {"TimeDesc", ""}, {"IsFree", 1}, {"GetRank", Value::table()},
        {"GiveDurationTime", 0}};
}

// The order decides: a season row counts as SEASON even with ForeverUnlockTimes, and a free row
// with ForeverUnlockTimes 3 is LIMIT, not FREE.
int typeOf(const Value& row) {
    if (row["ActivityType"] && row["GetRank"].size() > 0) return BUBBLE_TYPE::SEASON;
    if (row["ForeverUnlockTimes"].integer() > 0) return BUBBLE_TYPE::LIMIT;
    return row["IsFree"] == 1 ? BUBBLE_TYPE::FREE : BUBBLE_TYPE::PAY;
}

// With ForeverUnlockTimes 3, a LIMIT bubble unlocked twice is owned for good only if its item is;
// the third unlock settles it without the item.
bool isOwnedForGood(int type, const Value& row, const Value& item, std::int64_t unlocked) {
    switch (type) {
    case BUBBLE_TYPE::LIMIT: return unlocked >= row["ForeverUnlockTimes"].integer() || (item && isForGood(item));
    case BUBBLE_TYPE::FREE: return true;
    case BUBBLE_TYPE::PAY: return item["Count"].integer() > 0;
    }
    // SEASON ends here, so such a bubble is had only as long as its item is there.
    return false;
}
}

Value BubbleMod::getCanSeeBubbleCfg() const {
    if (visible) return visible;
    visible = Value::table();
    const Value seen = roleMod().getCanSeeByClassCfg(SHOW_CLASS_TYPE::BUBBLE);
    const Value ids = joined({seen["AllCanSee"], seen["OnlyOwnerCanSee"]});
    for (Value row : dataMod().getTcData("TcItemBubble").items())
        if (containsId(ids, row["BubbleId"])) visible.push(row);
    return visible;
}

Value BubbleMod::getBubbleDataByBubbleId(const Value& bubbleId, const Value& given) const {
    // A given row is taken as it is, without asking whether it is shown; that is how the default
    // bubble gets a state.
    const Value row = given ? given : findRecord(getCanSeeBubbleCfg(), {{"BubbleId", bubbleId}});
    if (!row) return {};
    const Value item = itemMod().getItemInfo(ITEMTYPE::BUBBLE_ITEM, bubbleId);
    const std::int64_t unlocked = itemMod().getItemUnlockTime(ITEMTYPE::BUBBLE_ITEM, bubbleId);
    const bool isLimited = row["DurationTime"].integer() > 0;
    // An end is told only if the row has a duration and the item an end that still matters;
    // otherwise ExpiredTime becomes -1.
    const bool expires = isLimited && item["ExpireTime"] && !isForGood(item);
    const int type = typeOf(row);
    const bool isForever = isOwnedForGood(type, row, item, unlocked);
    return {{"BubbleId", bubbleId}, {"IsHave", isForever || item}, {"IsGet", isForever}, {"IsLimitTime", isLimited},
        {"IsNeedUnlock", row["ForeverUnlockTimes"].integer() > 0},
        {"ExpiredTime", expires ? dateToSec(item["ExpireTime"]) : -1}, {"SelfUnlockTime", unlocked}, {"Type", type},
        {"TcCfg", row}};
}

Value BubbleMod::getAllBubbleData() const {
    const Value first = getBubbleDataByBubbleId(defaultId(), defaultRow());
    first.set("IsDefault", true);
    const Value all = Value::list({first});
    for (Value row : getCanSeeBubbleCfg().items()) all.push(getBubbleDataByBubbleId(row["BubbleId"], row));
    // False sorts before true, hence the negations: default, free, held, then what is not for good
    // before what is, then by id. Of two held bubbles that are not free, 9 for a time comes before
    // 7 for good.
    sortBy(all, [](const Value& bubble) {
        return std::tuple(!bubble["IsDefault"], bubble["TcCfg"]["IsFree"] != 1, !bubble["IsHave"],
            bool(bubble["IsGet"]), bubble["BubbleId"].integer());
    });
    return all;
}

// Only LIMIT bubbles run out. One without an item has ExpiredTime -1, which any present time has
// passed, so it counts as run out, too.
bool BubbleMod::checkBubbleIsExpired(const Value& bubbleId, const Value& given) const {
    const Value state = given ? given : getBubbleDataByBubbleId(bubbleId);
    return state["Type"] == BUBBLE_TYPE::LIMIT && !state["IsGet"] &&
           dataMod().getNowTime() >= state["ExpiredTime"].integer();
}

Value BubbleMod::getCurrentShowBubbleId() {
    const Value worn = roleMod().getRoleInfo("BubbleId");
    if (!worn) return defaultId();
    if (!checkBubbleIsExpired(worn)) return worn;
    // Written straight into the role's data, not through `updateRoleInfo`, so asking for the
    // bubble sends no "role_update_info".
    roleMod().getRoleInfo().set("BubbleId", defaultId());
    return defaultId();
}

void BubbleMod::requestExchangeBubble(const Value& bubbleId, Reply listener) {
    // The listener hears of success alone, after the role's data has changed. A refusal ends in a
    // toast.
    netProtocol().action(10134, {{"BubbleId", bubbleId}}, life.whileAlive([=](const Value& reply) {
        if (reply["Stat"] == 0) {
            roleMod().getRoleInfo().set("BubbleId", bubbleId);
            return listener(reply);
        }
        // Told as the push would have told it
        const Value item = {{"ItemType", ITEMTYPE::BUBBLE_ITEM}, {"ItemId", bubbleId}, {"Count", 1}};
        if (reply["Expire"] == 1)
            eventManager().dispatchEvent("push2601", {{"data", {{"GetFlag", 0}, {"ItemList", Value::list({item})}}}});
        toast(reply["Info"].text());
    }));
}

Value BubbleMod::held(const Value& states) const {
    const Value ids = Value::table(), bubbles = states ? states : getAllBubbleData();
    for (Value bubble : bubbles.items())
        if (bubble["IsHave"]) ids.push(bubble["BubbleId"]);
    return ids;
}

// Replaces the stored list. A bubble that was gone when this ran is therefore new again when it
// comes back.
void BubbleMod::setHaveData(const Value& states) { commonMod().setNativeData(seenBubbles, held(states).json()); }

// Before the first `setHaveData` nothing is stored and nothing is marked. After that only
// additions count: with 1 and 2 stored, holding 1, 2 and 5 sets the mark, holding 1 alone does
// not.
bool BubbleMod::getBubbleRedStatus(const Value& states) const {
    const Value stored = commonMod().getNativeData(seenBubbles);
    if (!stored) return false;
    const Value seen = Value::parse(stored.text());
    for (Value id : held(states).items())
        if (!containsId(seen, id)) return true;
    return false;
}
