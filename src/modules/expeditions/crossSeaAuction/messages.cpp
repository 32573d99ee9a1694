/*
 * Turns raw auction data into lines for the house's message list and into texts for the chat. A
 * house message starts from defaults common to the types, and its type then overrides what
 * differs. The chat text is chosen by the kind of news and stays empty if the kind is unknown or
 * its lot cannot be found.
 */
#include "modules/expeditions/crossSeaAuction/messages.h"

#include "configs/CfgManager.h"
#include "engine/display/Colour.h"
#include "modules/expeditions/crossSeaAuction/Subject.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/tableRows.h"
#include "tools/displayNames.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/text.h"

namespace crossSeaAuction {
namespace {
constexpr int spoken = 1, announced = 2, withItem = 3;    // a `TextType`

Value texts(const char* list) { return cfgManager().contents("CROSS_SEA_TRADE")[list]; }

// A text that came with the message goes before its `MsgId`. An id that is not in the table falls
// back to the first phrase.
std::string phraseOf(const Value& data) {
    const Value phrases = configTable("TcCrossTradeAuctionChat"), id = data["MsgId"];
    if (data["Msg"] || !id) return data["Msg"].text();
    return firstOf({findById(phrases, "Id", id), phrases[1]})["Msg"].text();
}

// Writes into the table it is given. A count of 3 reads "x3", a missing one "x1".
void addItem(const Value& replacements, const Value& entry) {
    const Value award = ItemMod::getItemInfoDict(entry);
    replacements.merge({{"item", picked(award, {"ItemType", "ItemId"})},
        {"num", Value::list({"x" + award["Count"].text("1"), Colour::own})}});
}

std::string announcement(const Value& about) {
    constexpr int orderOpens = 1, orderEnds = 2, stockRunsLow = 4, lotSold = 5;
    constexpr int hasOpened = 2, hasEnded = 3, fewAreLeft = 4;
    // Both placeholders are offered for each text, so one helper serves the texts with a number
    // and those without.
    const auto told = [](int text, const std::string& name) {
        return extraStringGsub(texts("CHAT_MSG_TEXT")[text],
            {{"#{name}#", name}, {"#{num}#", crossSeaAuctionMod().getConstantValue("LAST_CHAT_PUSH")}});
    };
    const Value kind = about["ChatType"], type = about["AuctionType"], lotId = about["LotId"];
    if (kind == orderOpens) return told(hasOpened, getAuctionTypeName(type));
    // The end of a descending order is not announced: that type falls through to the empty text.
    if (kind == orderEnds && (type == AUCTION_TYPE::NORMAL || type == AUCTION_TYPE::UNKNOWN))
        return told(hasEnded, getAuctionTypeName(type));
    if (const Value entry = lotAward(AUCTION_TYPE::DEPRECIATE, lotId); kind == stockRunsLow && entry) {
        const Value award = ItemMod::getItemInfoDict(entry);
        return told(fewAreLeft, itemMod().getItemName(award["ItemType"], award["ItemId"]));
    }
    // A sold lot uses the same text as an ended order, with the item and its number as the name.
    // Lot 0 stands for no lot here.
    if (const Value award = lotAward(AUCTION_TYPE::NORMAL, lotId); kind == lotSold && lotId != 0 && award)
        return told(hasEnded, itemMod().getItemNumDescStr(award, "*"));
    return "";
}
}

Value dealDataToMsgData(const Value& data, MsgType type) {
    constexpr int hasBought = 20, hasArrived = 29, hasBid = 30, hasTakenSeat = 35;
    // A role id in the data decides whether the message is the player's own; the `IsSelf` flag
    // counts just when there is no id. `IsVip` gives way to the experience in the same manner.
    const bool isSelf = data["RoleGuid"] ? isSameId(data["RoleGuid"], roleMod().getRid()) : bool(data["IsSelf"]);
    const bool isVip =
        data["PrivilegeExp"] ? crossSeaAuctionMod().isHasVipPrivilege(data["PrivilegeExp"]) : bool(data["IsVip"]);
    // The name needs both server and nickname; with one missing it stays empty.
    const std::string name =
        data["ServerId"] && data["NickName"] ? getServerName(data["ServerId"], data["NickName"]) : "";
    const Colour::Use colour = isSelf ? Colour::own : Colour::onPicture;
    const Value lines = texts("AUCTION");
    const Value message{{"MsgType", type}, {"IsVip", isVip}, {"IsSelf", isSelf},
        {"SmallHeadId", firstOf({data["SmallHeadId"], 1})}, {"ServerNickName", name}, {"Msg", ""},
        {"TextType", announced}, {"ReplaceTxtCfg", {{"replace", Value::list({name, colour})}}},
        {"AllFontColor", Colour::onPicture}};
    switch (type) {
    case MsgType::chat: message.merge({{"TextType", spoken}, {"Msg", phraseOf(data)}, {"AllFontColor", colour}}); break;
    case MsgType::arrival: message.set("Msg", lines[hasArrived].text()); break;
    case MsgType::seat: message.set("Msg", lines[hasTakenSeat].text()); break;
    case MsgType::bid:
        // The bidder comes as a list read by position, and a picture found there replaces the
        // default set above.
        if (const Value head = data["FirstRoleInfo"][bidder::smallHead]) message.set("SmallHeadId", head);
        message.set("Msg", lines[hasBid][data["BidType"].integer()].text());
        break;
    case MsgType::item:
        message.merge({{"TextType", withItem}, {"Msg", lines[hasBought].text()}});
        // The replacements are extended in place, so `item` and `num` stand beside the name.
        // Without an award the line keeps its text but gets neither.
        if (const Value award = data["AwardList"][1]) addItem(message["ReplaceTxtCfg"], award);
    }
    return message;
}

Value dealSystemChatPushMsg(const Value& message) {
    return {{"Name", cfgManager().contents("CHAT")["ALLIANCE_CHAT"][1]}, {"Text", announcement(message["Ext"])}};
}
}
