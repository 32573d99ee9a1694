/*
 * Finds the red packet or event box that a message brings, and lets the player open it, see who
 * had a share, or post a packet himself. Gift::of turns a message into a Gift, the one form that
 * offer, openGift and showReceipts work from. openGift sends each kind to its module and shows
 * what the reply awards. askReceipts requests receipts that Gift::receipts does not find yet.
 * Posting runs from addPacketButton, through the choice of an item and a wish, to postPacket.
 */
#include "scene/chat/packets.h"

#include "configs/CfgManager.h"
#include "enum/CHAT.h"
#include "modules/expeditions/crossFight/CrossFightMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/social/chat/ChatBoxMod.h"
#include "modules/social/chat/ChatCrossMod.h"
#include "modules/social/chat/ChatMod.h"
#include "modules/social/chat/UnlimitedPacketMod.h"
#include "modules/social/chat/openedGifts.h"
#include "scene/chat/lines.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "tools/displayNames.h"
#include "tools/firstOf.h"

using namespace page;

namespace chatDialog {
namespace {
// The values also serve as keys of the table of guids in askReceipts.
enum Kind { packet = 1, unlimited, breakThrough, naadam, chest, share };
// The order decides when a message fills several fields, since Gift::of stops at the first one
// with a guid: a record with both RedGuid and ChestUuid is a packet. Two of the fields lead to the
// same kind.
constexpr std::pair<const char*, Kind> guidFields[] = {{"RedGuid", packet}, {"UnLimitRedGuid", unlimited},
    {"RedBoxGuid", breakThrough}, {"CrossRedBoxGuid", naadam}, {"ChestUuid", chest}, {"SiegelordRedBoxGuid", share},
    {"SiegelordRoyalRedGuid", share}};

struct Gift {
    Kind kind;
    // extras is the whole Ext of the message, from which openGift takes further ids. It is empty
    // for a packet that comes from the list of unlimited ones.
    Value guid, extras, channel;
    Value end = {};    // of an unlimited packet; the others stay until they are empty

    static std::optional<Gift> of(const Value& message) {
        for (const auto& [field, kind] : guidFields)
            if (const Value guid = message["Ext"][field])
                return Gift{.kind = kind,
                    .guid = guid,
                    .extras = message["Ext"],
                    .channel = message["Channel"],
                    .end = kind == unlimited ? endOf(message) : Value()};
        return std::nullopt;
    }

    // An EndTime in the message wins. Without one, the end is worked out from the posted packet,
    // except in the celebration channel, where the empty value is returned and isOver then stays
    // false.
    static Value endOf(const Value& message) {
        const Value told = message["Ext"]["EndTime"];
        return told || message["Channel"] == CHAT::CELEBRATION_WHOLE_AREA
                   ? told
                   : UnlimitedPacketMod::getEndTime(UnlimitedPacketMod::postedWith(message));
    }

    // Ordinary packets are filed by channel, but unlimited ones under WHOLE_AREA wherever the
    // message stood. Chests have a store of their own, and the three remaining kinds share the one
    // for boxes.
    Value receipts() const {
        if (kind == packet) return redPacketMod().receiptsOf(channel).of(guid);
        if (kind == unlimited) return redPacketMod().receiptsOf(CHAT::WHOLE_AREA).of(guid);
        return kind == chest ? chatBoxMod().getChestReceipts(guid) : chatBoxMod().getBoxReceipts(guid);
    }

    // A gift without an end is never over.
    bool isOver() const { return end && hasPassed(end); }
};

Row receiptRow(const Value& receipt) {
    // Receipts of chests and of packets name the receiver in different fields, so both are tried
    // before the word for a nameless player.
    const Value name = firstOf({receipt["NickName"], receipt["ChestReceiveNickName"], common("NAMELESS")});
    return {.title = ChatMod::excerpt(name, longestName),
        .note = receipt["RedItemNum"] ? amount(receipt["RedItemNum"]) : "",
        .isMarked = chat::isOwnReceipt(receipt)};
}

void showReceipts(const Gift& gift) {
    // The receipts are looked up when the sheet is drawn, not when the box is opened, so a later
    // drawing can include newly arrived ones.
    const auto show = [gift](Sheet& sheet) {
        sheet.whenEmpty(text("NO_RECEIPTS"));
        sheet.rows(gift.receipts(), receiptRow);
    };
    openBox({.title = text("RECEIPTS"), .tabs = {{.show = show}}});
}

// There are three outcomes. Without a share of his own the player is told that the packet is empty
// and sees the receipts; with a share he had before, he sees just the receipts; with a first
// share, he sees the award.
void showShare(const Gift& gift, const Value& reply) {
    const auto own = RedPacketMod::judgeGetRed(reply["RedInfo"]);
    if (!own) Module::toast(text("EMPTY_PACKET"));
    if (!own || !reply["IsFirstGet"]) return showReceipts(gift);
    // The outer list holds the awards, the inner one a single award as type, id and amount.
    awardBox({.awards = Value::list({Value::list({reply["RedItemType"], reply["RedItemId"], own->amount})})});
}

// The winner of a critical hit tells the whole area.
void openUnlimited(const Gift& gift, Done done) {
    const bool isFestive = gift.channel == CHAT::CELEBRATION_WHOLE_AREA;
    const auto opened = [channel = gift.channel, done](const Value& reply) {
        // The player's own result is dealt with first, and whether or not there was a critical
        // hit. The notice below is an addition to it.
        done.after([](const Value& result) {
            if (result["IsFirstOpen"]) awardBox({.awards = result["AwardList"]});
            else Module::toast(text("OPENED_BEFORE"));
        })(reply);
        if (!reply["CritAward"]) return;
        const std::string notice =
            UnlimitedPacketMod::setCritMsg(reply["CritAward"], loginMod().getData("sid"), roleMod().getNickName());
        // The limit is set to the notice's own length, so that a long name or award does not make
        // it too long to send.
        chatMod().sendMsg(
            {.content = notice, .channel = channel, .msgLenLimit = notice.size(), .critId = reply["ShowCritId"]});
    };
    unlimitedPacketMod().getUnlimitRedPacket({.RedGuid = gift.guid,
        .RedId = gift.extras["UnLimitRedId"],
        .Channel = isFestive ? gift.channel : Value(),
        .listener = opened});
}

void openGift(const Gift& gift, Done done) {
    // Shared by the four kinds of box, whose awards come under one of two names. Packets are
    // answered in another form and have handlers of their own.
    const Done shown = done.after([](const Value& reply) {
        const Value awards = firstOf({reply["RedBoxItemList"], reply["ChestItem"]});
        if (awards.size() == 0) Module::toast(text("EMPTY_BOX"));
        awardBox({.awards = awards});
    });
    // There is no default: a new Kind needs a case here, or its button would do nothing and done
    // would never be called.
    switch (gift.kind) {
    case packet:
        return redPacketMod().getRedPacket(
            {{"RedGuid", gift.guid}, {"RedId", gift.extras["RedId"]}, {"channel", gift.channel}},
            done.after([gift](const Value& reply) { showShare(gift, reply); }));
    case unlimited: return openUnlimited(gift, done);
    case breakThrough: return chatBoxMod().getBreakThroughBox(gift.guid, shown);
    case naadam: return chatBoxMod().getCrossNaadamBox(gift.guid, shown);
    case share: return chatBoxMod().getSiegeLordShareBox(gift.guid, shown);
    case chest:
        // The activity named in the message comes first; the current one is used only when the
        // message names none.
        return chatBoxMod().getCrossSiegeBox(
            firstOf({gift.extras["ActivityId"], chatCrossMod().getCrossActivityTbData()["ActivityId"]}), gift.guid,
            shown);
    }
}

void offer(Row& row, const Gift& gift) {
    row.icon = Icon::picture(gift.kind == packet || gift.kind == unlimited ? "glyph_envelope" : "mark_chest");
    // An opened packet or box offers its receipts, but an opened unlimited packet is only marked
    // as done. One that is unopened and over gets the icon and no button.
    const bool isOpened = chat::isOpened(gift.guid);
    if (isOpened && gift.kind == unlimited) row.isDone = true;
    else if (isOpened) row.actions = {{text("RECEIPTS"), [gift] { showReceipts(gift); }, Action::plain}};
    else if (!gift.isOver()) row.actions = {{text("OPEN"), [gift](Done done) { openGift(gift, done); }}};
}

void postPacket(const Value& channel, const Value& item, Done done) {
    const auto send = [=](const std::string& wish) {
        const RedPacketMod::Post post{.content = wish,
            .channel = channel,
            .redId = item["ItemId"],
            .redType = item["ItemType"],
            .listener = done};
        // The channel alone decides which module posts: WHOLE_AREA means an unlimited packet, any
        // other channel an ordinary one.
        if (channel == CHAT::WHOLE_AREA) unlimitedPacketMod().sendUnLimitRedPacketMsg(post);
        else redPacketMod().sendRedPacketMsg(post);
    };
    pickText({.title = itemName(item),
                 .text = text("WISH_HINT"),
                 .typed = text("WISH"),
                 .mostLetters = cfgManager()["envset"]["CHAT"]["RED_PACKET_TXT_LIMIT"].within(1, 100)},
        send);
}

Row unlimitedRow(const Value& listed) {
    Row row{.title = ChatMod::excerpt(listed["SendNickName"], longestName),
        .detail = ChatMod::excerpt(listed["RedText"], longestName),
        .note = timeLeft(listed["EndTime"])};
    offer(row, {unlimited, listed["RedGuid"], {}, CHAT::WHOLE_AREA});
    return row;
}
}

void addGift(Row& row, const Value& message) {
    if (const std::optional<Gift> gift = Gift::of(message)) offer(row, *gift);
}

void askReceipts(const Value& messages) {
    const Value guids = Value::table(), crossPackets = Value::table();    // the first by kind
    for (const Value& message : messages.items()) {
        const std::optional<Gift> gift = Gift::of(message);
        // Gifts whose receipts are already here are passed over, so calling this again with the
        // same messages asks only for what is lacking.
        if (!gift || gift->receipts()) continue;
        // Only ordinary packets are split by channel. One from WORLD goes into the list for its
        // kind, one from WHOLE_AREA into crossPackets, while an unlimited packet stays with its
        // kind in either.
        const bool isCross = gift->kind == packet && gift->channel != CHAT::WORLD && gift->channel != CHAT::ALLIANCE;
        (isCross ? crossPackets : guids.make(gift->kind)).push(gift->guid);
    }
    redPacketMod().getRedPacketReceiveData(guids[packet], crossPackets, {});
    unlimitedPacketMod().getUnLimitRedPacketReceiveData(guids[unlimited], {});
    chatBoxMod().getBreakThroughBoxData(guids[breakThrough], {});
    chatBoxMod().getCrossNaadamBoxData(guids[naadam], {});
    chatBoxMod().getCrossSiegeBoxData(guids[chest], {});
}

void addPacketButton(Sheet& sheet, const Value& channel) {
    const auto kind = RedPacketMod::getChannelType(channel);
    // A channel without a kind of packet gets no button. One that has a kind but no items to send
    // gets a button that is refused with a reason.
    if (!kind) return;
    const Value items = RedPacketMod::getTypeRedPacket(kind->redChannel, kind->itemType).items;
    const auto choose = [channel, items](Done done) {
        const auto cellOf = [](const Value& item) { return Cell{.icon = Icon::item(item), .label = itemName(item)}; };
        // Lists count from 1, so this is the sole item. With nothing to choose from, the picker is
        // skipped and the wish is asked for directly.
        if (items.size() == 1) return postPacket(channel, items[1], done);
        pickOne({.title = text("PACKETS"), .among = items}, cellOf,
            [=](const Value& item) { postPacket(channel, item, done); });
    };
    sheet.button({.label = text("PACKET"),
        .run = choose,
        .style = Action::danger,
        .refusal = items.size() > 0 ? "" : text("NO_PACKET")});
}

void addBanner(Sheet& sheet) {
    const Value packet = chatMod().getLocalData("NewestUnlimitRed");
    const Value leader = crossFightMod().getCrossFightTopRoleData()["LastFirstRankRole"];
    // A packet that has ended or was opened gives way to the leader. If there is no leader either,
    // no line is added.
    if (packet && !hasPassed(packet["EndTime"]) && !chat::isOpened(packet["RedGuid"])) {
        Row row = unlimitedRow(packet);
        // The row comes with the sender's name as its title, which is now worked into a sentence.
        row.title = text("PACKET_FOR_ALL", {{"{name}", row.title}});
        sheet.row(row);
    } else if (leader.size() > 0) {
        sheet.row({.icon = Icon::picture("glyph_crown"),
            .title = getServerName(leader[3], leader[1]),
            .detail = text("HOUR_LEADER")});
    }
}

void showUnlimitedPackets(Sheet& sheet) {
    sheet.whenEmpty(text("NO_PACKETS"));
    sheet.rows(unlimitedPacketMod().getUnLimitRedPacketList()["RedBoxData"], unlimitedRow);
    addPacketButton(sheet, CHAT::WHOLE_AREA);
}
}
