/*
 * Keeps the list of unlimited red packets, opens them through the server and turns critical hits
 * into message text and back. The list is filled by getUnLimitRedPacketView() and grows when the
 * player posts a packet; reading it drops what has expired. An opening passes through
 * markOpened(), which brings the receipt lists, the archive, the chat's newest packet and the list
 * into line before the awards are taken and the listener is called. After a change of the list's
 * order or content the screens are told by events.
 */
#include "modules/social/chat/UnlimitedPacketMod.h"

#include "configs/CfgManager.h"
#include "enum/CHAT.h"
#include "enum/ITEMTYPE.h"
#include "modules/activities/season/SeasonCelebrationMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/quietRequest.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/chat/ChatMod.h"
#include "tools/displayNames.h"
#include "tools/firstOf.h"
#include "tools/random.h"
#include "tools/text.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
enum Status { opened = 1, expired = 2 };

void tellStatus(const Value& guid, Status status) {
    eventManager().dispatchEvent("update_red_packet_status_txt", {{"RedGuid", guid}, {"Status", status}});
}

// Here only one thing counts: a packet that has a list is one that the player has opened.
chat::ReceiptLists& openedPackets() { return redPacketMod().receiptsOf(CHAT::WHOLE_AREA); }

// A repeated opening ends at the first check, so its awards are not saved a second time.
void takeAwards(const Value& reply) {
    const Value awards = reply["AwardList"], textIds = reply["CritTextIdList"];
    if (!reply["IsFirstOpen"] || !awards) return;
    // The hit is shown with the first award. Its text is drawn from positions 1 to the length of
    // the list, or is 1 when the list is empty.
    if (reply["IsCrit"] == 1)
        reply.merge({{"CritAward", ItemMod::getItemInfoList(awards[1]).copy()},
            {"ShowCritId", textIds.length() > 0 ? textIds[randomNumber(1, textIds.length())] : Value(1)}});
    itemMod().saveAwardList(awards);
}
}

Value UnlimitedPacketMod::getUnLimitRedPacketCfg(const Value& redId) {
    return findRecord(dataMod().getTcData("TcItemRedUnLimit"), {{"RedId", redId}});
}

// The result has no `EndTime`; addUnLimitRedPacket() works it out from `RedId` and `SendTime`.
Value UnlimitedPacketMod::postedWith(const Value& message) {
    return {{"RedGuid", message["Ext"]["UnLimitRedGuid"]}, {"RedId", message["Ext"]["UnLimitRedId"]},
        {"SendServerId", message["ServerId"]}, {"SendId", message["RoleGuid"]}, {"SendNickName", message["Name"]},
        {"SendTime", message["Time"]}, {"RedText", message["Text"]}, {"IsReceive", 0}};
}

Value UnlimitedPacketMod::getEndTime(const Value& packet) {
    // An end that the packet brings along wins over the configured one. Otherwise a packet sent at
    // 12:00:00 with a `LimitTime` of 3600 ends at 13:00:00.
    if (const Value told = packet["EndTime"]) return told;
    const Value lifetime = getUnLimitRedPacketCfg(packet["RedId"])["LimitTime"];
    return lifetime ? Value(secToDate(dateToSec(packet["SendTime"]) + lifetime.integer())) : Value();
}

// Two sources are asked because a packet may be known as opened without being in the list, as
// after getUnLimitRedPacketReceiveData().
bool UnlimitedPacketMod::isOpened(const Value& guid) const {
    for (const Value& packet : packets.items())
        if (packet["IsReceive"] == 1 && isSameId(packet["RedGuid"], guid)) return true;
    return bool(openedPackets().of(guid));
}

void UnlimitedPacketMod::sortUnlimitRedBoxData(const Value& list) {
    sortBy(list, [](const Value& packet) {
        const Value guid = packet["RedGuid"];
        const bool isText = guid.kind() == Value::Kind::text;
        // The end is negated to put the latest first: waiting packets that end at 200 and 300 and
        // an opened one that ends at 900 come out as 300, 200, 900. Equal ends are settled by
        // guid, numbers by value, so that 9 stands before 10.
        return std::tuple(
            packet["IsReceive"].integer(), -dateToSec(packet["EndTime"]), isText ? 0 : guid.integer(), guid.text());
    });
}

void UnlimitedPacketMod::addUnLimitRedPacket(const Value& packet) {
    // The end must be set before sorting, which reads it, and the head is stored before the events
    // so that their listeners find the new one.
    packet.set("EndTime", getEndTime(packet));
    packets.push(packet);
    sortUnlimitRedBoxData(packets);
    chatMod().setLocalData("NewestUnlimitRed", packets[1]);
    for (const char* event : {"main_chat_inputGroup_create_rank_banner", "update_whole_area_unlimit_red_banner",
             "chat_unlimit_red_box_btn_flash_num"})
        eventManager().dispatchEvent(event);
}

Value UnlimitedPacketMod::getUnLimitRedPacketList() {
    const Value gone = Value::table();
    int waiting = 0;
    // Walking from the back keeps the positions still to be visited valid when a packet is
    // removed.
    for (int position = packets.length(); position >= 1; position--) {
        const Value packet = packets[position];
        const std::int64_t left = dateToSec(packet["EndTime"]) - dataMod().getNowTime();
        packet.set("RemainTime", left);
        // A packet with exactly 0 seconds left is already gone.
        if (left <= 0) gone.push(packets.remove(position));
        else if (packet["IsReceive"] == 0) waiting++;
    }
    // Only now, as whoever hears it may read the list again.
    for (const Value& packet : gone.items()) tellStatus(packet["RedGuid"], expired);
    return {{"RedBoxData", packets}, {"EffectNum", waiting}};
}

void UnlimitedPacketMod::getUnLimitRedPacketView(Callback<> done) {
    if (chatMod().getLocalData("AskUnlimitRedPackFlag")) return;
    // Set before the request, so that a second call meanwhile sends nothing; that call's callback
    // is not run either. A failed reply clears the flag and allows another try.
    chatMod().setLocalData("AskUnlimitRedPackFlag", true);
    askQuietly(life, 18042, Value::table(), [=, this](const Value& reply) {
        if (!reply) return chatMod().setLocalData("AskUnlimitRedPackFlag", {});
        packets = joined({reply["RedList"]});
        // Entries that aren't tables have to go before the sorting reads their fields.
        packets.removeIf([](const Value& packet) { return !packet.isTable(); });
        sortUnlimitRedBoxData(packets);
        chatMod().setLocalData("NewestUnlimitRed", packets[1]);
        eventManager().dispatchEvent("main_chat_inputGroup_create_rank_banner");
        done();
    });
}

void UnlimitedPacketMod::sendUnLimitRedPacketMsg(const RedPacketMod::Post& post) {
    // The whole area's conversation is used unless the post names its own.
    const Value conversation = firstOf({post.MessageId, seasonMod().getSeasonChatMessageId(CHAT::WHOLE_AREA)});
    redPacketMod().post(18040, post, {{"MessageId", conversation}}, life.whileAlive([this](const Value& message) {
        if (message["Ext"]["UnLimitRedGuid"]) addUnLimitRedPacket(postedWith(message));
    }));
}

// `Channel` picks the request: with it, action 19744 and the season's fields; without it, 18041
// and the guid alone.
void UnlimitedPacketMod::getUnlimitRedPacket(const Opening& opening) {
    const Value fields = {{"RedGuid", opening.RedGuid}};
    if (opening.Channel)
        fields.merge({{"SeasonId", seasonMod().getNowSeasonGoingId()}, {"RedId", opening.RedId},
            {"CelebrateId", seasonCelebrationMod().getSeasonCelebrateId()}});
    const auto agreed = [=, this](const Value& reply) {
        markOpened(firstOf({reply["RedGuid"], opening.RedGuid}));
        if (!opening.Channel) reply.merge({{"redType", ITEMTYPE::UNLIMIT_RED_PACKET_ITEM}, {"IsNotLimit", true}});
        else if (reply["IsFirstOpen"].isNone()) reply.set("IsFirstOpen", true);    // the season leaves it out
        takeAwards(reply);
        opening.listener(reply);
    };
    send(opening.Channel ? 19744 : 18041, fields, agreed, [failed = opening.failListener](Value) { failed(); });
}

// The receipt list is opened before the event goes out, so a listener that asks isOpened() already
// gets true.
void UnlimitedPacketMod::markOpened(const Value& guid) {
    openedPackets().open(guid);
    if (!archiveMod().getRedPacketStatus(guid)) archiveMod().saveRedPacketRecord(guid, 0);
    tellStatus(guid, opened);
    // The newest packet is marked on its own, as the chat's local data may hold it when the list
    // doesn't.
    if (const Value newest = chatMod().getLocalData("NewestUnlimitRed"); isSameId(newest["RedGuid"], guid)) {
        newest.set("IsReceive", 1);
        eventManager().dispatchEvent("update_whole_area_unlimit_red_banner");
    }
    bool isListed = false;
    for (const Value& packet : packets.items()) {
        if (!isSameId(packet["RedGuid"], guid)) continue;
        packet.set("IsReceive", 1);
        isListed = true;
    }
    // The order depends on `IsReceive`, so it changes only if a listed packet was marked.
    if (!isListed) return;
    sortUnlimitRedBoxData(packets);
    eventManager().dispatchEvent("chat_unlimit_red_box_btn_flash_num");
}

void UnlimitedPacketMod::getUnLimitRedPacketReceiveData(const Value& guids, Callback<> done) {
    if (guids.size() == 0) return done();
    // When no guid lacks a list, no request is sent and the texts are refreshed from what is
    // known. If even one is missing, the server is asked about all of them.
    if (openedPackets().missing(guids).size() == 0) {
        openedPackets().announce("update_red_packet_receive_txt");
        return done();
    }
    askQuietly(life, 18043, {{"UnlimitRedIdList", guids.json()}, {"notLoading", true}}, [done](const Value& reply) {
        for (const Value& guid : reply["UnLimitReceiveInfoList"].items()) {
            openedPackets().open(guid);
            tellStatus(guid, opened);
        }
        done();
    });
}

std::string UnlimitedPacketMod::setCritMsg(const Value& award, const Value& serverId, const Value& name) {
    // The order is a contract with showCritMsg(), which reads award, server and name from
    // positions 1, 2 and 3.
    return Value::list({tableOr(award), serverId, name}).json();
}

std::string UnlimitedPacketMod::showCritMsg(const Value& critTextId, const std::string& text) {
    const Value row = findRecord(dataMod().getTcData("TcRedCritText"), {{"Id", critTextId}});
    const Value notice = Value::parse(text), award = notice[1], name = notice[3];
    const auto isWhole = [&](int place) { return award[place].kind() == Value::Kind::integer; };
    // The award needs three whole numbers, the first two to find the item and the third as its
    // amount, and the name must be text. Anything else falls back to the default text, as does an
    // item without a name. For an item called Gem and an amount of 3, `{item}` becomes 【Gem】*3.
    const bool isSound = row && isWhole(1) && isWhole(2) && isWhole(3) && name.kind() == Value::Kind::text;
    const std::string item = isSound ? itemMod().getItemName(award[1], award[2]) : "";
    if (item.empty()) return cfgManager().contents("CHAT")["DEFAULT_CRIT_TXT"].text();
    return extraStringGsub(
        row["Text"], {{"{item}", "【" + item + "】*" + award[3].text()}, {"{name}", getServerName(notice[2], name)}});
}
