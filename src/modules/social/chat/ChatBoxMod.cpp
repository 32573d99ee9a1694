/*
 * Opens chat boxes and keeps the lists of who has opened them, chests apart from the other boxes.
 * Opening stores the awards and replaces the receipts of that box. A query asks the server only
 * for lists that are not known yet and then tells the screen by an event. Pushed receipts are
 * added to the same lists, which init() empties.
 */
#include "modules/social/chat/ChatBoxMod.h"

#include "modules/expeditions/crossSiegeLord/CrossSiegeLordMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/quietRequest.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/social/chat/ChatCrossMod.h"
#include "value/lists.h"

namespace {
constexpr const char *chestEvent = "update_cross_siege_box", *breakThroughEvent = "update_break_through_box",
                     *naadamEvent = "update_cross_naadam_box";

void takeOpened(chat::ReceiptLists& lists, const Value& guid, const Value& awards, const Value& receipts) {
    itemMod().saveAwardList(awards);
    archiveMod().saveRedPacketRecord(guid, 1);
    lists.set(guid, receipts);
}
}

// What tells one kind of box from another in ask(): the action, the field that carries the ids,
// the field of the reply that holds the receipts, and the event to send.
struct ChatBoxMod::Query {
    int action;
    const char *asked, *answered, *event;
    bool tellsRefusal = false;
};

void ChatBoxMod::getCrossSiegeBox(const Value& activityId, const Value& chestId, Reply done) {
    // The servers come from the current cross-server event, not from the chest, and travel as JSON
    // text within the request.
    const Value servers = tableOr(chatCrossMod().getCrossActivityTbData()["ServerIdList"]);
    send(15738, {{"ActivityId", activityId}, {"MercenaryUuid", chestId}, {"ServerIdList", servers.json()}},
        [=, this](const Value& reply) {
            takeOpened(login.chests, chestId, reply["ChestItem"], reply["ReceiveInfo"]);
            done(reply);
        });
}

void ChatBoxMod::openBox(int action, const Value& guid, Reply done) {
    // Without an id nothing is sent, and `done` is not called either.
    if (!guid) return;
    send(action, {{"RedBoxGuid", guid}}, [=, this](const Value& reply) {
        takeOpened(login.boxes, guid, reply["RedBoxItemList"], reply["RedBoxInfo"]);
        done(reply);
    });
}

void ChatBoxMod::getSiegeLordShareBox(const Value& guid, Reply done) {
    openBox(20236, guid, [=](const Value& reply) {
        const Value waiting = tableOr(crossSiegeLordMod().getRedBoxList());
        // The opened box is taken off the waiting list, where the id is the second part of an
        // entry counted from 1 as the first, and the list is handed back before the event goes
        // out.
        waiting.removeIf([&](const Value& entry) { return isSameId(entry[1], guid); });
        crossSiegeLordMod().getRedBoxList(waiting);
        eventManager().dispatchEvent("update_siege_lord_share_box_num");
        done(reply);
    });
}

void ChatBoxMod::getCrossSiegeBoxData(const Value& chestIds, Callback<> done) {
    ask({15739, "MercenaryUuidList", "ReceiveInfo", chestEvent}, login.chests, chestIds, std::move(done));
}

void ChatBoxMod::getBreakThroughBoxData(const Value& guids, Callback<> done) {
    ask({18014, "RedBoxGuidList", "ReceiveInfoDict", breakThroughEvent}, login.boxes, guids, std::move(done));
}

void ChatBoxMod::getCrossNaadamBoxData(const Value& guids, Callback<> done) {
    // Unlike the two queries above, this one goes through the plain send(), with a handler of its
    // own for a refusal.
    ask({.action = 18036,
            .asked = "RedBoxGuidList",
            .answered = "ReceiveInfoDict",
            .event = naadamEvent,
            .tellsRefusal = true},
        login.boxes, guids, std::move(done));
}

void ChatBoxMod::ask(const Query& query, chat::ReceiptLists& lists, const Value& guids, Callback<> done) {
    // No ids means no event at all, only `done`. If all lists are known, the event goes out at
    // once without a request; with two of three known, only the third is asked for.
    if (guids.size() == 0) return done();
    const Value missing = lists.missing(guids);
    if (missing.size() == 0) {
        lists.announce(query.event);
        return done();
    }
    const Value fields = {{query.asked, missing.json()}, {"notLoading", true}};
    // The query is captured by value because callers pass a temporary, while the lists are members
    // of the module and must be changed in place. An empty reply skips the event, yet `done` still
    // runs.
    const auto ended = [=, &lists](const Value& reply) {
        if (reply) eventManager().dispatchEvent(query.event, {{"boxData", lists.take(guids, reply[query.answered])}});
        done();
    };
    if (query.tellsRefusal) send(query.action, fields, ended, [done](Value) { done(); });
    else askQuietly(life, query.action, fields, ended);
}

void ChatBoxMod::expectReceipts(const Value& extras) {
    // A message may name its box in one of these fields, depending on the event. They all share
    // one set of lists; only chests have their own.
    for (const char* name :
        {"RedBoxGuid", "CrossRedBoxGuid", "SiegelordRedBoxGuid", "SiegelordRoyalRedGuid", "TowerRedBoxGuid"})
        login.boxes.open(extras[name]);
    login.chests.open(extras["ChestUuid"]);
}

void ChatBoxMod::takeBreakThroughReceipt(const Value& receipt) {
    takeBoxReceipt(breakThroughEvent, receipt["ReBoxGuid"], receipt);
}

void ChatBoxMod::takeNaadamReceipt(const Value& receipt) {
    takeBoxReceipt(naadamEvent, receipt["CrossRedBoxGuid"], receipt);
}

// One for a box that nobody has asked about would pass for all of them: a query will bring it with the others.
void ChatBoxMod::takeBoxReceipt(const char* event, const Value& guid, const Value& receipt) {
    // The event is sent only if the list took the receipt.
    if (login.boxes.add(guid, receipt)) login.boxes.announce(event, guid);
}

void ChatBoxMod::takeChestReceipt(const Value& receipt) {
    if (!receipt.isTable()) return;
    // The server and the name are repeated under the names that the lists are given for chests in
    // the next call. The push itself is changed by this.
    receipt.merge({{"ChestReceiveServerId", receipt["ServerId"]}, {"ChestReceiveNickName", receipt["NickName"]}});
    login.chests.add(receipt["ChestUuid"], receipt, {"ChestReceiveNickName", "ChestReceiveServerId"});
    // Unlike takeBoxReceipt(), this announces the chest whatever add() returned.
    login.chests.announce(chestEvent, receipt["ChestUuid"]);
}
