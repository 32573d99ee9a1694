/*
 * Decides which head frames are listed for the player and which he can wear, and asks the server
 * to put one on. The list goes by visibility and, for the lowest ids, by the role's level; for
 * wearing, a single reason out of level, condition, item, season or cross fight is enough.
 * Vouchers are led to their frame through the exchange table, and the frame then has to pass both
 * questions. Nothing is kept here: each call reads the other modules anew.
 */
#include "modules/player/role/HeadFrameMod.h"

#include "enum/HEAD_FRAME_TAG.h"
#include "enum/ITEMTYPE.h"
#include "enum/SHOW_CLASS_TYPE.h"
#include "modules/activities/season/SeasonDanMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/validity.h"
#include "modules/player/role/DecorationMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
// Frames up to this id belong to role levels, and of them only the present level's is listed.
constexpr int lastLevelFrame = 5;

// RankId is compared with the ItemId of frames, so the two must go on sharing their numbers.
Value frameOfLevel() { return roleMod().getRoleUpgrade(roleMod().getRoleInfo("RoleLv")).row["RankId"]; }

Value itemOf(const Value& frame) { return itemMod().getItemInfo(ITEMTYPE::HEAD_FRAME, frame["ItemId"]); }

bool isReached(const Value& frame) {
    enum { power = 2, loginDays = 3, consorts = 5 };
    const double needed = frame["ConditionParam"].number();
    switch (frame["ConditionType"].integer()) {
    case power: return roleMod().getIndicators()["Comprehensive"].number() >= needed;
    case loginDays: return roleMod().getRoleLoginDay().number() >= needed;
    case consorts: return haremMod().getConcubineList().size() >= needed;
    }
    // Other conditions are not judged here; `headFrameUse` goes on to the item and the season.
    return false;
}
}

Value HeadFrameMod::getAppHeadFrame() const {
    const Value seen = roleMod().getCanSeeByClassCfg(SHOW_CLASS_TYPE::HEAD_FRAME), visible = Value::table();
    for (Value id : seen["AllCanSee"].items()) visible.set(id, true);
    // These need the player's item, but its end is not looked at, so a frame that has run out
    // stays in its owner's list.
    for (Value id : seen["OnlyOwnerCanSee"].items())
        if (checkHeadFrame(id)) visible.set(id, true);
    const Value ofLevel = frameOfLevel(), frames = Value::table();
    for (Value row : dataMod().getTcData("TcItemHeadFrame").items()) {
        const Value id = row["ItemId"];
        // If the level's frame is 3, a visible frame 2 is left out, while 3 and 8 are listed when
        // visible.
        if (visible[id] && (id.integer() > lastLevelFrame || isSameId(id, ofLevel))) frames.push(row);
    }
    return frames;
}

Value HeadFrameMod::getHeadFrameCfg(const Value& frameId) const {
    return findRecord(dataMod().getTcData("TcItemHeadFrame"), {{"ItemId", frameId}});
}

bool HeadFrameMod::headFrameUse(const Value& row) const {
    // Only the present level counts, not those below it: at frame 3, frame 2 needs one of the
    // other reasons.
    return isSameId(row["ItemId"], frameOfLevel()) || isReached(row) || getMonthFrameList(row) ||
           checkSeasonHeadFrame(row) || checkCrossFightHeadFrame(row);
}

bool HeadFrameMod::getMonthFrameList(const Value& row) const {
    const Value item = itemOf(row);
    // With IsTimeLimit 0 the item is enough, whatever its end says.
    return item && (item["IsTimeLimit"].integer() == 0 || isAhead(item["ExpireTime"]));
}

bool HeadFrameMod::checkCrossFightHeadFrame(const Value& row) const { return isAhead(itemOf(row)["ExpireTime"]); }

bool HeadFrameMod::checkSeasonHeadFrame(const Value& row) const {
    const std::int64_t dan = seasonDanMod().getLastSeasonDan();
    if (dan == 0 || row["ConditionType"] != HEAD_FRAME_TAG::CROSS_SEASON_DAN) return false;
    // The match is exact, so a higher rank does not bring the lower frames: with VastDan 4, a
    // frame that asks for 3 fails.
    return row["ConditionParam"] == seasonDanMod().getTcCrossSeasonDanCfg(dan)["VastDan"].integer(1);
}

bool HeadFrameMod::checkHeadFrame(const Value& frameId) const {
    return bool(itemMod().getItemInfo(ITEMTYPE::HEAD_FRAME, frameId));
}

std::optional<std::int64_t> HeadFrameMod::getVoucherFrameList(const Value& row) const {
    const Value vouchers = filtered(dataMod().getTcData("TcItemExchange"),
        {{"ExchangeItemType", ITEMTYPE::HEAD_FRAME}, {"ExchangeItemId", row["ItemId"]}});
    // The first fitting voucher in the item list gives the count, and further kinds are not added:
    // 2 of one and 3 of another give 2 if the former comes first. Holding none gives no value at
    // all.
    for (Value item : itemMod().getItemListWithItemType(ITEMTYPE::VOUCHER_FRAME).items())
        if (findRecord(vouchers, {{"ItemId", item["ItemId"]}})) return item["Count"].integer();
    return std::nullopt;
}

Value HeadFrameMod::getExchangeItemId(const Value& itemId) const {
    return decorationMod().getExchangeOf(itemId)["ExchangeItemId"];
}

Value HeadFrameMod::getItemExchangeCfg(const Value& itemType, const Value& itemId) const {
    return itemMod().switchExchangeItem(itemType, itemId);
}

bool HeadFrameMod::getIfHaveExChangeFrame(const Value& itemId) const {
    // Searched among the listed frames, so a voucher for a frame that is not shown gives false
    // even if the frame could be worn.
    const Value frame = findRecord(getAppHeadFrame(), {{"ItemId", getExchangeItemId(itemId)}});
    return frame && headFrameUse(frame);
}

void HeadFrameMod::changeHeadFrame(const Value& frameId, Callback<> done) {
    send(10107, {{"ItemId", frameId}}, [=](const Value&) {
        roleMod().updateRoleInfo("HeadFrameId", frameId);
        // Sent after the role's data is changed, so whoever hears it reads the new frame.
        eventManager().dispatchEvent("role_change_head");
        toast("ROLE", "CHANGE_HEAD_FRAME_SUCCESS");
        done();
    });
}
