/*
 * Receives what the server pushes to the chat and passes it to where it belongs. takePush looks
 * for signs on the record and its extras: receipts go to the box module, while messages go to
 * addMsg one at a time, marked as live, some with a changed conversation or an event for a red
 * dot. Changes are made on copies, because a push has other listeners. withdraw goes the other way
 * and takes messages out of the stores before the screen is told.
 */
#include "enum/CHAT.h"
#include "enum/NOTICE_RED_BOX_ID_CFG.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/naadam/NaadamBossMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/chat/ChatBoxMod.h"
#include "modules/social/chat/ChatMod.h"
#include "modules/social/chat/RedPacketMod.h"
#include "modules/social/chat/badges.h"
#include "modules/social/chat/placement.h"
#include "value/lists.h"

namespace {
void route(const Value& record, bool isBarrage = false) {
    chatMod().addMsg(Value::list({record}), {.isLive = true, .isBarrage = isBarrage});
}

// Others hear the same push, and are to find it as it came.
Value changed(const Value& record, std::initializer_list<Value::FieldInit> changes) {
    const Value copy = record.copy();
    for (const auto& [key, value] : changes) copy.set(key, value);
    return copy;
}

// The given conversation replaces a MessageId that the push may carry, since the later placement
// goes by that field.
void routeIn(const Value& conversation, const Value& record) { route(changed(record, {{"MessageId", conversation}})); }

// A message to several friends has an id for each. A receiver takes his own, and the sender all.
void routeToFriends(const Value& record) {
    // A record with a single receiver goes on as it is. The loop below then has work only if there
    // is a list of receivers as well.
    if (record["to_role"]) route(record);
    const Value receivers = record["to_roles"], common = changed(record, {{"to_roles", {}}, {"Id", {}}});
    const bool isReceiver = containsId(receivers, roleMod().getRid());
    // Receivers and ids match by position. With receivers 5 and 8 and ids 101 and 102, role 8 gets
    // one message with id 102, while a sender outside the list gets two, 101 for 5 and 102 for 8.
    // A receiver without an id is skipped.
    for (const auto& [position, receiver] : receivers.fields()) {
        const Value id = record["Id"][position];
        if (!id || (isReceiver && !roleMod().judgeIsSelf(receiver))) continue;
        route(changed(common, {{"friendRid", {}}, {"to_role", receiver}, {"to_roles", receivers}, {"Id", id}}));
    }
}

void routeNaadamBox(const Value& record) {
    route(record);
    // A gold map is announced twice to the event's listeners, though its message is routed once.
    const int times = record["Ext"]["RedBoxCfgId"] == NOTICE_RED_BOX_ID_CFG::NAADAM_GOLD_MAP ? 2 : 1;
    for (int i = 0; i < times; i++)
        eventManager().dispatchEvent(
            "update_cross_naadam_box_new", {{"boxData", record}, {"chestUuid", record["CrossRedBoxGuid"]}});
}

void takeNaadamBoss(const Value& extras) {
    const Value festival = naadamMod().getCrossNaadamActivity();
    if (festival.size() == 0) return;    // none is known
    const Value boss = festival.make("BossInfo");
    if (!extras["BossGuid"]) return;
    // Three fields are taken over, and whatever else is known of the boss stays as it was.
    boss.merge(picked(extras, {"BossGuid", "BossEndTime", "SecretEndTime"}));
    naadamMod().updateCrossNaadamActivity({{"BossInfo", boss}});
}

// Ignores the player's own calls and those heard outside a monopoly alliance. The others light the
// chat's dot, and kinds 2 and 3 the assist dot as well.
void takeMonopolyCall(const Value& record) {
    const Value kind = record["Ext"]["CrossMonopolyMsgType"];
    if (!kind || roleMod().judgeIsSelf(record["RoleGuid"]) || !chat::isInMonopolyAlliance()) return;
    eventManager().dispatchEvent("cross_monopoly_main_dialog_mini_chat_red", true);
    const bool asksForHelp = kind == 2 || kind == 3;
    if (!asksForHelp) return;
    // The state is set before the event, so that a listener reading it finds the new value.
    crossMonopolyMod().updateRedDotData("AssistRed", true);
    eventManager().dispatchEvent("update_assist_help_btn_red_point");
}

// The only route that marks a message as a barrage. The message goes first, and the boss and
// monopoly modules then take what concerns them from the same extras.
void routeOrdinary(const Value& record) {
    const Value extras = record["Ext"];
    route(record, true);
    takeNaadamBoss(extras);
    takeMonopolyCall(record);
    naadamBossMod().updateBigBossInfo(
        picked(extras, {"BossGuid", "BossCreateTime", "BossEndTime", "SecretCreateTime", "SecretEndTime"}));
}
}

void ChatMod::startPolling() {
    hear("push301", onMessage);
    hear("push302", onWithdrawal);
    redPacketMod().hearReceipts();
    chatBoxMod().hearReceipts();
}

// The first sign that fits decides.
void ChatMod::takePush(const Value& record) {
    if (!record.isTable()) return;
    const Value extras = record["Ext"];
    // A box's id on the record itself means a receipt, which never becomes a message here. The
    // same CrossRedBoxGuid inside the extras means a box on offer, which does.
    if (record["ReBoxGuid"]) {
        chatBoxMod().takeBreakThroughReceipt(record);
    } else if (record["CrossRedBoxGuid"]) {
        chatBoxMod().takeNaadamReceipt(record);
    } else if (record["Channel"] == CHAT::FRIENDLY_COUNTRY) {
        routeToFriends(record);
    } else if (extras["WHISPER"]) {
        // A whisper without a receiver ends here and is not tried against the later signs.
        if (record["to_role"]) route(record);
    } else if (extras["CrossRedBoxGuid"]) {
        routeNaadamBox(record);
    } else if (extras["SiegelordRedBoxGuid"] || extras["SiegelordRoyalRedGuid"]) {
        routeIn(record["Alliance"], record);
    } else if (extras["SiegelordChatType"] && extras["SiegelordChatType"] != chat::sharedPlaces) {
        // A temporary siege country comes before the player's own. Messages of type sharedPlaces
        // do not enter this branch and are tried against the signs below.
        const chat::Memberships member = chat::Memberships::now();
        routeIn((member.hasTemporarySiege() ? member.siege : member.allies).key(), record);
    } else if (extras["PageantActivityId"]) {
        routeIn(chat::Memberships::now().allies.key(), record);
    } else if (extras["CrossFightChatType"]) {
        routeIn(chat::Memberships::now().tournamentId, record);
        // The player's own message is shown but lights no dot.
        if (!roleMod().judgeIsSelf(record["RoleGuid"])) eventManager().dispatchEvent("cross_fight_mini_chat_red", true);
    } else if (extras["TowerRedBoxGuid"]) {
        eventManager().dispatchEvent("cross_tower_main_dialog_mini_chat_red", true);
        route(record);
    } else {
        routeOrdinary(record);
    }
}

// Without a role one message is withdrawn by its id. With a role the matching messages of that
// role go, and their ids take the place of the single one.
void ChatMod::withdraw(const Value& withdrawal) {
    if (!withdrawal.isTable()) return;
    Value ids = Value::list({withdrawal["MsgId"]});
    if (const Value role = withdrawal["RoleGuid"]) {
        const Value channel = withdrawal["Channel"], conversation = withdrawal["MessageId"];
        // Placement moves cross-server messages to other channels, so the stored channel would no
        // longer match and the conversation is compared instead.
        const bool isByConversation = channel == CHAT::CROSS_SERVER && conversation;    // which may be in any of ours
        ids = login.store.removeIf([&](const Value& message) {
            return isSameId(message["RoleGuid"], role) &&
                   (isByConversation ? isSameId(message["MessageId"], conversation)
                                     : isSameId(message["Channel"], channel));
        });
        // Listeners of the event get the ids that were found through this field.
        withdrawal.set("msgIdList", ids);
    }
    for (const Value& id : ids.items()) {
        login.store.remove(id);
        // These channels keep their messages apart from the store. The pointer is used unchecked,
        // so a channel added here must be one that conversationsOf knows.
        for (const char* channel : {CHAT::FRIENDLY_COUNTRY, CHAT::WHISPER, CHAT::SUB_AREA, CHAT::PALACE})
            conversationsOf(channel)->remove(id);
    }
    eventManager().dispatchEvent("hide_a_chat", withdrawal);
}
