/*
 * Sends requests about items used on other players and gifts to and from them, and books the
 * replies. The bag changes when the reply arrives and not when the request leaves, and the
 * caller's callback runs last, so it finds the counts up to date. Arguments are captured by value,
 * because a callback may outlive the call that made it.
 */
#include "enum/ITEMTYPE.h"
#include "modules/games/crossManHanFeast/CrossManHanFeastMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/ItemUseMod.h"
#include "modules/player/role/RoleMod.h"
#include "value/lists.h"

namespace {
constexpr int blessing = 1;     // an ITEM_INTERACTION
constexpr int unblessed = 0;    // the status of a player
}

void ItemUseMod::interactionItemTargetList(const Value& asked, Reply done) {
    const Value fields = picked(asked, {"ItemId", "ActivityType", "ActivityId", "ListType"});
    send(11107, fields, [=](const Value& reply) {
        crossManHanFeastMod().setManhanInteractionItem(reply["InteractionItem"]);
        done(reply);
    });
}

// The bag is read before the request, which goes out even with no blessing in it. The answer is
// true if there was at least one blessing and either list in the reply has an unblessed player.
void ItemUseMod::getBlessBtnRed(const Value& asked, Callback<bool> answer) {
    const bool hasBlessing = itemMod().getItemNum(ITEMTYPE::ITEM_INTERACTION, blessing) >= 1;
    interactionItemTargetList(asked, [=](const Value& reply) {
        answer(hasBlessing && (findRecord(reply["FriendList"], {{"friend_status", unblessed}}) ||
                                  findRecord(reply["AllianceMemberList"], {{"member_status", unblessed}})));
    });
}

void ItemUseMod::useinteractionItem(const Value& given, Reply done) {
    const Value fields = picked(given, {"ReceiveRid", "ItemId", "ActivityType", "ActivityId", "ChooseId", "UseType"});
    send(11108, fields, [=](const Value& reply) {
        // One item leaves the bag on Status 0, but done runs for other statuses as well, so the
        // caller has to look at Status.
        if (reply["Status"] == 0) itemMod().reuduceItemNum(ITEMTYPE::ITEM_INTERACTION, blessing, 1);
        done(reply);
    });
}

void ItemUseMod::reductionItem(const Value& headId, Reply done) {
    send(11109, {}, [=](const Value& reply) {
        // Count and head are stored before the two events, so that their listeners find the new
        // values.
        itemMod().updateItemNum(ITEMTYPE::HEAD_ITEM, headId, 0);
        roleMod().updateRoleInfo("SmallHeadId", reply["SmallHeadId"]);
        for (const char* event : {"role_change_head", "update_interaction_item_blessing"})
            eventManager().dispatchEvent(event);
        done(reply);
    });
}

void ItemUseMod::sendGiftToRole(const Gift& gift, Callback<> sent, Reply failed) {
    const Value fields = {{"ItemType", gift.itemType}, {"ItemId", gift.itemId}, {"ItemNum", gift.count},
        {"ReceiverSrvId", gift.serverId}, {"ReceiverRid", gift.rid}};
    const auto agreed = [=](const Value& reply) {
        // A count in the reply is what is left and replaces the number: with 10 owned and 3 sent,
        // a count of 7 sets 7. Without it the 3 are subtracted.
        if (const Value left = reply["count"]) itemMod().updateItemNum(gift.itemType, gift.itemId, left);
        else itemMod().reuduceItemNum(gift.itemType, gift.itemId, gift.count);
        eventManager().dispatchEvent("use_single", {{"ItemType", gift.itemType}, {"ItemId", gift.itemId}});
        sent();
    };
    send(11115, fields, agreed, failed);
}

void ItemUseMod::getGiftFromRole(const Value& giftId, Reply received, Reply failed) {
    const auto agreed = [=](const Value& reply) {
        itemMod().saveAwardList(reply["AwardList"]);
        received(reply);
    };
    send(11116, {{"GiftId", giftId}}, agreed, failed);
}
