/*
 * Posts red packets, grabs shares of them and keeps the receipts that show who got what. Posting
 * goes through post(), which checks the text, sends, and files the echoed message in the chat;
 * grabbing settles the channel, then stores receipts and item totals before the caller hears of
 * it. Receipts lie in three lists for the login, chosen by channel, and one event announces those
 * that a query or a push brings.
 */
#include "modules/social/chat/RedPacketMod.h"

#include "enum/CHAT.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/quietRequest.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/social/chat/ChatMod.h"
#include "modules/social/chat/channels.h"
#include "modules/social/chat/echo.h"
#include "modules/social/chat/openedGifts.h"
#include "tools/firstOf.h"
#include "value/lists.h"

namespace {
constexpr const char* receiptsEvent = "update_red_packet_receive_txt";

constexpr std::pair<const char*, RedPacketMod::Kind> kinds[] = {
    {CHAT::WORLD, {1, ITEMTYPE::RED_PACKET_ITEM}},
    {CHAT::ALLIANCE, {2, ITEMTYPE::RED_PACKET_ITEM}},
    {CHAT::CROSS_SERVER, {3, ITEMTYPE::RED_PACKET_ITEM}},
    {CHAT::ALLIES, {4, ITEMTYPE::RED_PACKET_ITEM}},
    {CHAT::WHOLE_AREA, {5, ITEMTYPE::UNLIMIT_RED_PACKET_ITEM}},
};

// The reply tells the new total, also of a packet that was grabbed before or is empty.
void takeGrab(const Value& reply, const Value& guid) {
    const Value type = reply["RedItemType"], id = reply["RedItemId"], total = reply["GoldNum"];
    // Has to be worked out before updateItemNum overwrites the held count: with 100 held, a total
    // of 130 is a gain, and a total of 100 is not.
    const bool hasGained = type && total && total.integer() > itemMod().getItemNum(type, id);
    if (type) itemMod().updateItemNum(type, id, total);
    // A packet without gain is still marked as a first get if the archive has no status for it,
    // and is then recorded with 0.
    if (!hasGained && archiveMod().getRedPacketStatus(guid)) return;
    reply.set("IsFirstGet", true);
    archiveMod().saveRedPacketRecord(guid, hasGained ? 1 : 0);
}

// None for a player without a country.
Value countryFields() {
    const chat::Memberships member = chat::Memberships::now();
    if (!member.allies.countryId) return {};
    const chat::Address address = chat::addressOf(CHAT::ALLIES, member);
    return {{"Channel", address.channel}, {"MessageId", address.conversation}, {"ServerIdList", address.servers.json()},
        {"IsLabelPush", 1}};
}
}

std::optional<RedPacketMod::Kind> RedPacketMod::getChannelType(const Value& channel) {
    for (const auto& [name, kind] : kinds)
        if (channel == name) return kind;
    return std::nullopt;
}

Value RedPacketMod::channelOf(const Value& redId) {
    const Value redChannel = redId ? itemMod().getItemCfg(ITEMTYPE::RED_PACKET_ITEM, redId)["RedChannel"] : Value();
    for (const auto& [name, kind] : kinds)
        if (redChannel == kind.redChannel) return name;
    return {};
}

RedPacketMod::Owned RedPacketMod::getTypeRedPacket(const Value& redChannel, const Value& itemType) {
    const Value type = firstOf({itemType, ITEMTYPE::RED_PACKET_ITEM});
    Owned owned{Value::table(), 0};
    for (const Value& item : itemMod().getItemListWithItemType(type).items()) {
        if (!isSameId(itemMod().getItemCfg(type, item["ItemId"])["RedChannel"], redChannel)) continue;
        owned.items.push(item);
        // Added up as a double, so that huge counts cannot overflow the integer before saturated()
        // brings the sum back.
        owned.count = saturated(double(owned.count) + item["Count"].number());
    }
    return owned;
}

void RedPacketMod::sendRedPacketMsg(const Post& packet) {
    // For a player without a country the allies' fields are none, and post() stops there.
    post(18010, packet, packet.channel == CHAT::ALLIES ? countryFields() : Value{{"ServerIdList", Value().json()}});
}

void RedPacketMod::post(int action, const Post& packet, const Value& fields, Reply posted) {
    if (!ChatMod::checkMsgValidity(packet.content, cfgManager()["envset"]["CHAT"]["RED_PACKET_TXT_LIMIT"])) return;
    if (!fields) return;
    // The channel from the address, if there is one, goes before the packet's own, and the world
    // channel is the last resort.
    fields.merge({{"RedText", ChatMod::replaceCharFunc(packet.content)}, {"RedId", packet.redId},
        {"Channel", firstOf({fields["Channel"], packet.channel, CHAT::WORLD})},
        {"DeviceId", loginMod().getData("deviceId")}});
    // The packet is captured by value, as the caller's object may be gone when the reply arrives.
    // The item count is updated before the listener runs, and the message is filed before `posted`
    // gets it.
    send(action, fields, [packet, posted](const Value& reply, const Value& sent) {
        itemMod().updateItemNum(packet.redType, packet.redId, reply["LeftItem"]);
        packet.listener();
        const Value echo = chat::echoOf(reply, sent, "tarnelGemLv", "isTarnelGemLv");
        echo.set("Ext", reply["Ext"]);
        chatMod().addMsg(Value::list({echo}));
        posted(echo);
    });
}

bool RedPacketMod::judgeRedPacketVersion() { return versionUnlockMod().getVersionUnlockState(24001); }

void RedPacketMod::getRedPacket(const Value& packet, Reply done) {
    const Value own = channelOf(packet["RedId"]);
    // The packet's item decides here, whatever channel was given: one for the allies is grabbed as
    // cross-server, which also files its receipts there. For other packets the given channel
    // stands.
    if (own == CHAT::WORLD || own == CHAT::ALLIANCE) packet.set("channel", own);
    if (own == CHAT::ALLIES) packet.set("channel", CHAT::CROSS_SERVER);
    const Value fields = {
        {"RedGuid", packet["RedGuid"]}, {"Channel", packet["channel"]}, {"DeviceId", loginMod().getData("deviceId")}};
    send(judgeRedPacketVersion() ? 18012 : 18011, fields, [=, this](const Value& reply, const Value& sent) {
        const Value guid = firstOf({reply["RedGuid"], sent["RedGuid"]});
        (sent["Channel"] == CHAT::CROSS_SERVER ? login.cross : login.ownServer).set(guid, reply["RedInfo"]);
        // Runs before `done`, which can then read `IsFirstGet` from the same reply.
        takeGrab(reply, guid);
        done(reply);
    });
}

std::optional<RedPacketMod::Share> RedPacketMod::judgeGetRed(const Value& receipts) {
    for (int position = 1; position <= receipts.length(); position++)
        if (chat::isOwnReceipt(receipts[position])) return Share{position, receipts[position]["RedItemNum"]};
    return std::nullopt;
}

chat::ReceiptLists& RedPacketMod::receiptsOf(const Value& channel) {
    if (channel == CHAT::CROSS_SERVER || channel == CHAT::ALLIES || channel == CHAT::TEMP_ALLIES) return login.cross;
    return channel == CHAT::WHOLE_AREA || channel == CHAT::SUB_AREA ? login.wholeArea : login.ownServer;
}

void RedPacketMod::getRedPacketReceiveData(const Value& ownGuids, const Value& crossGuids, Callback<> done) {
    if (ownGuids.size() + crossGuids.size() == 0) return done();
    const Value own = login.ownServer.missing(ownGuids), cross = login.cross.missing(crossGuids);
    // With nothing to fetch on this side, its held lists are announced at once, without waiting
    // for the other side's query.
    if (own.size() == 0) login.ownServer.announce(receiptsEvent);
    if (cross.size() == 0) login.cross.announce(receiptsEvent);
    if (own.size() + cross.size() == 0) return done();
    const Value fields = {{"RedGuidList", own.json()}, {"GlobalRedGuidList", cross.json()}, {"notLoading", true}};
    askQuietly(life, 18015, fields, [=, this](const Value& reply) {
        const auto tell = [](const Value& lists) { eventManager().dispatchEvent(receiptsEvent, {{"boxData", lists}}); };
        if (reply) {
            // All requested guids are passed, not just the missing ones: those already known were
            // not asked about and simply yield the list they hold.
            tell(login.ownServer.take(ownGuids, reply["ReceiveInfoDict"]));
            tell(login.cross.take(crossGuids, reply["GlobalReceiveInfoDict"]));
        }
        done();
    });
}

void RedPacketMod::expectReceipts(const Value& guid, const Value& channel) {
    // An empty list makes the guid known; without it, takeReceipt() would drop the receipts pushed
    // for this packet.
    receiptsOf(channel).set(guid, Value::table());
}

void RedPacketMod::takeReceipt(const Value& receipt) {
    chat::ReceiptLists& lists = receiptsOf(receipt["Channel"]);
    lists.add(receipt["RedGuid"], receipt);
    // Sent even if add() turned the receipt down as a repeat or for an unknown packet.
    lists.announce(receiptsEvent, receipt["RedGuid"]);
}
