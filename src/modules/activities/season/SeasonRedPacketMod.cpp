/*
 * Sends and opens the red packets of the season's celebration and keeps the list of them. The
 * server's lists lie under "RedList" in `activity()`. A packet that the player sends, or that a
 * push brings, goes through `add`, which stores a current list of its own and tells the screens by
 * an event. Whether a packet was opened is read from the lists of received ones, to which an
 * opened box is added here, and from the chat's archive.
 */
#include "modules/activities/season/SeasonRedPacketMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/activities/season/SeasonCelebrationMod.h"
#include "modules/activities/season/seasonTables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/chat/ChatMod.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
using Kind = SeasonRedPacketMod::Kind;
constexpr int timedRedId = 1, packetItemId = 1;

const char* openedOf(Kind kind) { return kind == Kind::timed ? "ReceivedRedList" : "ReceivedBoxRedList"; }

// The lowest number is listed first. Being spent outweighs being opened: a packet that is both
// gets 0.
int placeOf(bool isSpent, bool isOpened) { return isSpent ? 0 : isOpened ? 1 : 2; }

Value celebrateId() { return seasonCelebrationMod().getSeasonCelebrateId(); }
}

void SeasonRedPacketMod::sendSeasonSendFireworksCelebra(const Value& redId, Reply done) {
    sendUnlessOver(19743, {{"CelebrateId", celebrateId()}, {"RedId", redId}}, [this, redId, done](const Value& reply) {
        // The reply names the new packet's guid by its kind, so the field is chosen by the id that
        // was sent.
        add(redId, reply[redId == timedRedId ? "UnLimitRedGuid" : "BoxGuid"], reply["EndTime"]);
        itemMod().updateItemNum(ITEMTYPE::UNLIMIT_RED_PACKET_ITEM, packetItemId, reply["LeftItem"]);
        roleMod().updateResource("Golds", reply["RemainItemList"][1]["GameGold"]);
        // `getSeasonCelebrationSendRedLeftNum` takes this count off the limit.
        activity().make("CelebrationRedCount").add(redId.text(), 1);
        done(reply);
    });
}

void SeasonRedPacketMod::getSeasonSendFireworksCelebra(const Value& guid, const Value& redId, Reply done) {
    const Value fields{{"CelebrateId", celebrateId()}, {"RedGuid", guid}, {"RedId", redId}};
    sendUnlessOver(19744, fields, [this, guid, done](const Value& reply) {
        itemMod().saveAwardList(reply["AwardList"]);
        // Recorded once something was paid, so that `getSeasonRedAwardStatus` finds the packet
        // opened from now on.
        if (reply["AwardList"].size() > 0) archiveMod().saveRedPacketRecord(guid, 1);
        // Box items mark the packet as an opened box. The openers that come along renew the count
        // from which its remaining shares are worked out.
        if (reply["RedBoxItemList"].size() > 0) {
            setSeasonRedAwardStatus(guid, Kind::box);
            if (const Value openers = reply["RedBoxInfo"]) updateSeasonLimitNumRedReceivedRedBoxDict(openers, guid);
        }
        done(reply);
    });
}

Value SeasonRedPacketMod::getSeasonCelebrationRedCfg() const {
    return getCrossTcSeasonCfg("TcCrossSeasonCelebrationRed");
}

Value SeasonRedPacketMod::getSeasonCelebrationSubRedCfg(const Value& redId) const {
    return getCrossTcSeasonCfg("TcCrossSeasonCelebrationRed", redId);
}

bool SeasonRedPacketMod::getSeasonLimitTimeRedFlag(const Value& redId) const {
    return getSeasonCelebrationSubRedCfg(redId)["LimitCount"] == 0;
}

// With a limit of 3 and two sent, 1 is left; an id that was not sent yet counts as 0. For a row
// with a `LimitCount` of 0 the result says nothing, as two sent would give -2.
// `getSeasonLimitTimeRedFlag` tells such rows apart.
std::int64_t SeasonRedPacketMod::getSeasonCelebrationSendRedLeftNum(const Value& row) const {
    return row["LimitCount"].integer() - activity()["CelebrationRedCount"][row["RedId"]].integer();
}

// The sort fields are written into the packets themselves and worked out anew at every call,
// because time runs out and shares are taken in between.
Value SeasonRedPacketMod::getSeasonRedList() const {
    const Value timed = activity()["RedList"]["CelebrateRedList"], boxes = activity()["RedList"]["CelebrateRedBoxList"];
    for (const Value& red : timed.items())
        red.set("sortId",
            placeOf(getSeasonRedTimeOutStatus(red["EndTime"]), getSeasonRedAwardStatus(red["RedGuid"], Kind::timed)));
    for (const Value& box : boxes.items()) {
        // A packet without shares gives none here, and is then not taken for spent.
        const auto shares = getSeasonRedLimitNumRedLeftNum(box);
        box.set("sortId", placeOf(shares && *shares <= 0, getSeasonRedAwardStatus(box["BoxGuid"], Kind::box)));
        // Boxes carry their time as `CreateAt`. It is copied so that both kinds can be sorted by
        // one field.
        box.set("SendTime", box["CreateAt"]);
    }
    const Value all = joined({timed, boxes});
    // The time is negated to put the newest first within a group. An opened packet of time 100 and
    // waiting ones of 50 and 80 give (1, -100), (2, -80), (2, -50).
    sortBy(all, [](const Value& red) { return std::pair(red["sortId"].integer(), -momentOf(red["SendTime"])); });
    return all;
}

Value SeasonRedPacketMod::getSeasonNewCelebrateRedList() const {
    // Mind the first letter: `celebrateRedList` is what `add` stores, while `CelebrateRedList`
    // within "RedList" is the server's.
    const Value current = activity()["celebrateRedList"];
    return current ? current : getSeasonRedList();
}

bool SeasonRedPacketMod::getSeasonCelebrateLimitNumRedFlag(const Value& boxGuid) const {
    return bool(findRecord(getSeasonNewCelebrateRedList(), {{"BoxGuid", boxGuid}}));
}

bool SeasonRedPacketMod::getSeasonRedAwardStatus(const Value& guid, Kind kind) const {
    return containsId(activity()["RedList"][openedOf(kind)], guid) || archiveMod().getRedPacketStatus(guid);
}

// The archive is left out here, so a packet that is recorded only there does not count as opened.
bool SeasonRedPacketMod::isOpened(const Value& guid) const {
    const Value lists = activity()["RedList"];
    return containsId(lists[openedOf(Kind::timed)], guid) || containsId(lists[openedOf(Kind::box)], guid);
}

void SeasonRedPacketMod::setSeasonRedAwardStatus(const Value& guid, Kind kind) const {
    activity().make("RedList").make(openedOf(kind)).push(guid);
}

bool SeasonRedPacketMod::getSeasonRedTimeOutStatus(const Value& endTime) const {
    // At the very second of its end a packet is still open.
    return momentOf(endTime) < dataMod().getNowTime();
}

std::optional<std::int64_t> SeasonRedPacketMod::getSeasonRedLimitNumRedLeftNum(const Value& box) const {
    const Value row = getSeasonCelebrationSubRedCfg(box["RedId"]);
    if (row["RedTable"] != "TcRedBoxCfg") return std::nullopt;
    // A box of 10 shares with 4 openers has 6 left. If no openers were stored for it, all 10 are.
    return chatMod().getRedBoxCfg(row["RedCfgId"])["RedBoxNum"].integer() -
           activity()["RedList"]["ReceivedRedBoxDict"][box["BoxGuid"]].integer();
}

void SeasonRedPacketMod::updateSeasonLimitNumRedReceivedRedBoxDict(const Value& openers, const Value& boxGuid) const {
    // The number of openers is kept, not their list, and it replaces the earlier number.
    activity().make("RedList").make("ReceivedRedBoxDict").set(boxGuid.text(), openers.size());
}

Value SeasonRedPacketMod::getSeasonCelebrationRedData(const Value& openers) const {
    const Value rows = Value::table(), king = activity()["NationKingData"];
    for (const Value& opener : openers.items())
        rows.push({{"ChestReceiveHeadId", opener["HeadId"]}, {"ChestReceiveSmallHeadId", opener["SmallHeadId"]},
            {"ChestReceiveRoleLv", opener["RoleLv"]}, {"ChestReceiveHeadFrameId", opener["HeadFrameId"]},
            {"ChestReceiveServerId", opener["SrvId"]}, {"ChestReceiveNickName", opener["NickName"]},
            {"ChestItem", opener["RedBoxItemList"]}});
    // The sender is the same for the whole packet and is put into the first row alone. Without
    // openers there is no such row, and the list stays empty.
    if (const Value first = rows[1])
        first.merge({{"ChestSenderNickName", king["NickName"]}, {"ChestSenderServerId", king["SrvId"]}});
    return rows;
}

void SeasonRedPacketMod::handleSeasonRedPushData(const Value& push) const {
    const Value message = push["data"], red = message["Ext"];
    // The player's own packet is passed over, because `sendSeasonSendFireworksCelebra` has added
    // it already. A message of another celebration is passed over too.
    if (red["UnLimitRedGuid"] && !isSameId(message["RoleGuid"], roleMod().getRid()) &&
        isSameId(message["MessageId"], celebrateId()))
        add(red["UnLimitRedId"], red["UnLimitRedGuid"], red["EndTime"]);
}

void SeasonRedPacketMod::handleSeasonRedPush2801Data(const Value& push) const {
    const Value box = push["data"]["Ext"];
    // This push is told apart by who holds the celebration, not by a sender's guid. Its packet is
    // added without an end time.
    if ((box["RedId"] || box["BoxGuid"]) && !seasonCelebrationMod().getSeasonCelebrateHolerIsSelf())
        add(box["RedId"], box["BoxGuid"], {});
}

void SeasonRedPacketMod::add(const Value& redId, const Value& guid, const Value& endTime) const {
    // Id and guid are each stored under two names, so that code for timed packets and code for
    // boxes both find them.
    const Value red{{"BoxCfgId", redId}, {"RedId", redId}, {"RedGuid", guid}, {"BoxGuid", guid}, {"EndTime", endTime}};
    // This starts from the server's list again, so a packet added by an earlier call is not
    // carried over. The new one goes to the end, unsorted.
    activity().set("celebrateRedList", joined({getSeasonRedList(), Value::list({red})}));
    // Listeners get a copy, so what they change in it does not reach the stored list.
    eventManager().dispatchEvent("common_fireWorksGroup_red_insert", red.copy());
}
