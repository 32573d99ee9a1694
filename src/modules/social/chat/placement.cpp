/*
 * Turns a server record into the message that the chat shows, or into nothing if this player is
 * not to see it. The work starts in admitted, which copies the record and sends season and
 * cross-server messages through their own placement. CrossPlacement reads the signs on a message
 * in a fixed order, changing its channel as it goes and remembering a refusal. Shielding and the
 * group check come afterwards, since they go by the channel finally chosen. placeConquestBox
 * stands apart and relies on the conversation that admitted has set.
 */
#include "modules/social/chat/placement.h"

#include "configs/CfgManager.h"
#include "enum/ALLIES_AUTHLV.h"
#include "enum/CHAT.h"
#include "modules/activities/season/SeasonBroadcastMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "modules/social/chat/ChatCrossMod.h"
#include "modules/social/chat/ChatMod.h"
#include "modules/social/chat/ChatShieldMod.h"
#include "modules/social/chat/RedPacketMod.h"
#include "modules/social/chat/UnlimitedPacketMod.h"
#include "modules/social/friendlyCountry/FriendGiftMod.h"
#include "modules/social/love/LoveFeastMod.h"
#include "tools/firstOf.h"
#include "tools/text.h"
#include "value/lists.h"

namespace chat {
namespace {
constexpr int seasonStageReport = 1, giftReport = 3;
constexpr int alliesBoxType = 18;

Value texts(const char* name) { return cfgManager().contents("CHAT")[name]; }

// Three ranks have entries 1 to 3 of their own; whatever else comes, a missing rank included, is
// worded as a citizen.
std::string rankName(const Value& auth) {
    constexpr int citizen = 21;
    const int entry = auth == ALLIES_AUTHLV::KING     ? 1
                      : auth == ALLIES_AUTHLV::S_KING ? 2
                      : auth == ALLIES_AUTHLV::ELITE  ? 3
                                                      : citizen;
    return cfgManager().contents("ALLIES")["ALLIES_MANAGER"][entry].text();
}

// Kinds 1 and 2 take texts 11 and 12 and hide the time, kinds 3 to 10 take the text of the same
// number. Outside that range the message keeps its text but still appears under the system's name.
void wordCountryNotice(const Value& message) {
    const Value extras = message["Ext"], words = texts("ALLIES_CHAT");
    message.merge({{"RoleGuid", "system"}, {"Name", words[1]}});
    const std::int64_t kind = extras["AlliesMsgType"].integer();
    if (kind == 1 || kind == 2) return message.merge({{"Text", words[kind + 10]}, {"NotShowTime", true}});
    if (kind < 3 || kind > 10) return;
    const auto value = [&](const char* name) { return extras[name].text(); };
    message.set("Text",
        extraStringGsub(words[kind], {{"{kingName}", value("KingName")}, {"{appointName}", value("AppointName")},
                                         {"{adminName}", value("AdminName")}, {"{auth}", rankName(extras["Auth"])},
                                         {"{nickName}", value("NickName")}, {"{kickOutName}", value("KickOutName")},
                                         {"{countryName}", value("CountryName")}, {"{Lv}", value("CountryLv")}}));
}

// The signs that a message bears are read one after another, and a later one overrules the channel of an earlier one.
class CrossPlacement {
public:
    CrossPlacement(const Value& placed, const Memberships& of) : message(placed), extras(placed["Ext"]), member(of) {}

    // Gives false if the message belongs to a conversation that the player has no part in. The
    // channel may have been changed even then, so a refused message is to be dropped. One without
    // a fitting sign stays on the cross-server channel and is accepted.
    bool place() {
        // The reign and the palaces are ruled out first, because what remains is split as a
        // country's key.
        const Value conversation = message["MessageId"];
        if (isSameId(conversation, member.ascendId)) moveTo(CHAT::SAINT_REIGN);
        else if (conversation.text().starts_with("place_"))
            moveTo(CHAT::PALACE, isSameId(conversation, member.palaceId));
        else byCountryKey(conversation);

        if (extras["RedBoxCfgId"] && chatMod().getRedBoxCfg(extras["RedBoxCfgId"])["RedBoxType"] == alliesBoxType)
            moveTo(CHAT::ALLIES, isOwnLeague());
        // Runs after the key has been read, since it compares with the two keys that byCountryKey
        // sets.
        if (extras["CountryId"] && extras["AlliesId"]) byNamedCountry();
        if (extras["RedId"] && RedPacketMod::channelOf(extras["RedId"]) == CHAT::ALLIES) moveTo(CHAT::ALLIES);
        // Returns at once, so an earlier refusal does not count for these boxes and the country
        // check below is skipped.
        if (extras["TowerRedBoxGuid"]) {
            moveTo(CHAT::CROSS_SERVER);
            return true;
        }
        // Belonging to the league is not enough here. For a player of country "40_2", a message of
        // "40_3" has been moved to the allies' channel for its league 40, and is refused now for
        // its country. Messages with CrossCeladonMsgType are exempt, as they address the whole
        // league.
        if (message["Channel"] == CHAT::ALLIES && !extras["CrossCeladonMsgType"]) {
            if (!isSameId(message["MessageId"], alliesKey)) return false;
            if (extras["AlliesId"] || extras["CountryId"]) wordCountryNotice(message);
        }
        return isAccepted;
    }

private:
    void moveTo(const char* channel, bool isOurs = true) {
        message.set("Channel", channel);
        // A refusal is final: a later sign may still change the channel, but cannot make the
        // message accepted again.
        isAccepted = isAccepted && isOurs;
    }

    bool isOwnLeague() const { return isSameId(extras["AlliesId"], member.allies.alliesId); }

    // A key is the ids of league and country, "40_2". Those of temporary leagues begin with "temp".
    void byCountryKey(const Value& conversation) {
        const std::vector<std::string> words = split(conversation.text(), "_");
        const Value parts = Value::table();
        if (conversation)
            for (const std::string& word : words) parts.push(word);
        // "temp_7_3" splits into "temp", "7" and "3", which gives the league "temp_7" and leaves 3
        // as the country. For "40_2" there is no temporary league.
        const Value temporary = parts[1] == "temp" ? Value("temp_" + parts[2].text()) : Value();

        if (crossPatrolMod().getCrossPatrolAddTempMessageFlag(words)) moveTo(CHAT::TEMP_ALLIES);
        else if (isSameId(parts[1], member.allies.alliesId)) moveTo(CHAT::ALLIES);
        else if (isSameId(temporary, member.siege.alliesId)) moveTo(CHAT::TEMP_ALLIES);
        // Not an else branch: the island is checked even after a match above. With the island's
        // league "temp_7" and country 4, a message of "temp_7_3" is refused.
        if (isSameId(temporary, member.island.alliesId))
            moveTo(CHAT::TEMP_ALLIES, isSameId(parts[3], member.island.countryId));

        // Both keys are needed by the steps of place() that follow, so they are set whichever
        // branch was taken above.
        alliesKey = member.allies.key();
        siegeKey = member.siege.key();
        if (extras["CrossCeladonMsgType"]) moveTo(CHAT::ALLIES, isOwnLeague());
    }

    // Goes by the ids in the extras instead of the conversation. The named country replaces the
    // MessageId, which lets a notice about the player's own country pass the later check in
    // place() even if it came under another conversation.
    void byNamedCountry() {
        if (isOwnLeague()) moveTo(CHAT::ALLIES);
        else if (isSameId(extras["AlliesId"], member.siege.alliesId)) moveTo(CHAT::TEMP_ALLIES);
        const Value named = Country{extras["AlliesId"], extras["CountryId"]}.key();
        if (isSameId(named, alliesKey) || isSameId(named, siegeKey)) message.set("MessageId", named);
        else isAccepted = false;
    }

    const Value message, extras;
    // Held by reference, so the memberships must outlive this object. placeCrossMessage keeps to
    // that by using the object within one expression.
    const Memberships& member;
    Value alliesKey, siegeKey;    // none for a message of the reign or a palace, which is no country's
    bool isAccepted = true;
};

void placeSeasonMessage(const Value& message, bool isLive) {
    const Value extras = message["Ext"], conversation = message["MessageId"];
    // A whole-area message from a conversation other than the player's own season belongs to the
    // celebration. This has to be settled before the channel is read below, as two of the cases
    // depend on it.
    if (message["Channel"] == CHAT::WHOLE_AREA && conversation &&
        !isSameId(conversation, seasonMod().getSeasonChatMessageId(CHAT::WHOLE_AREA)))
        message.set("Channel", CHAT::CELEBRATION_WHOLE_AREA);
    const Value channel = message["Channel"];
    const auto byHerald = [&](const std::string& text) {
        message.merge({{"Text", text}, {"Name", texts("SEASON_CHAT")[1]}});
    };

    // The first sign that fits decides. The last case changes no words but registers a packet, and
    // only for live messages of others, so reading history adds none.
    if (extras["CritTextId"])
        message.set("Text", UnlimitedPacketMod::showCritMsg(extras["CritTextId"], message["Text"].text()));
    else if (extras["ReportType"] == seasonStageReport) byHerald(seasonBroadcastMod().getSeasonSystemStageMsg(extras));
    else if (extras["ReportType"] == giftReport) message.set("Text", FriendGiftMod::getChatMsg(extras));
    else if (channel == CHAT::WHOLE_AREA && extras["FeastHeatValueInfo"])
        byHerald(LoveFeastMod::getFeastChatMsg(extras));
    else if (extras["UnLimitRedGuid"] && isLive && channel != CHAT::CELEBRATION_WHOLE_AREA &&
             !roleMod().judgeIsSelf(message["RoleGuid"]))
        unlimitedPacketMod().addUnLimitRedPacket(UnlimitedPacketMod::postedWith(message));
}

// A push goes to more players than it is meant for.
bool isForThisGroup(const Value& message) {
    // The channel is the one after placement: a cross-server message that was moved to the allies
    // is no longer measured by the server list.
    if (message["Channel"] == CHAT::SUB_AREA)
        return isSameId(message["MessageId"], seasonMod().getSeasonChatMessageId(CHAT::SUB_AREA));
    if (message["Channel"] != CHAT::CROSS_SERVER) return true;
    // Without a list of servers there is nothing to compare with, and the message passes.
    const Value servers = chatCrossMod().getCrossActivityTbData()["ServerIdList"];
    return !servers || containsId(servers, message["ServerId"]);
}
}

bool placeCrossMessage(const Value& message, const Memberships& member) {
    return CrossPlacement(message, member).place();
}

void placeConquestBox(const Value& message, const Memberships& member) {
    const Value extras = message["Ext"], box = extras["RedBoxCfgId"];
    message.set("Text",
        extraStringGsub(texts("SIEGE_LORD_CHAT")[2],
            {{"#{server}#", alliesMod().getServerName(extras["ServerId"])}, {"#{name}#", extras["NickName"].text()},
                {"#{bag}#", chatMod().getRedBoxCfg(box)["Desc"].text()}}));
    // A conversation other than the player's own country is taken for the temporary one, without a
    // check that he belongs to it.
    message.set("Channel", isSameId(message["MessageId"], member.allies.key()) ? CHAT::ALLIES : CHAT::TEMP_ALLIES);
}

// The variable channel keeps the name that the record came with, while the message's own field
// changes during placement. The test for "shield" below needs the original.
Value admitted(const Value& record, bool isLive) {
    const Value message = Value::table(), channel = record["Channel"], extras = tableOr(record["Ext"]);
    message.merge(record);
    // Placement reads the extras and the conversation, so both are filled in first. A record
    // without a MessageId takes its Team instead.
    message.merge(
        {{"oldChannel", channel}, {"Ext", extras}, {"MessageId", firstOf({record["MessageId"], record["Team"]})}});

    // The first two are how older messages name their channels.
    if (channel == "world") message.set("Channel", CHAT::WORLD);
    else if (channel == "2") message.set("Channel", CHAT::ALLIANCE);
    else if (channel == CHAT::WHOLE_AREA || channel == CHAT::SUB_AREA) placeSeasonMessage(message, isLive);
    else if (channel == CHAT::WORLD && extras["ReportType"] == giftReport)
        message.set("Text", FriendGiftMod::getChatMsg(extras));
    else if (channel == CHAT::CROSS_SERVER && !placeCrossMessage(message, Memberships::now())) return {};

    if (chatShieldMod().hides(message) || (isLive && !isForThisGroup(message))) return {};
    if (channel == "shield") {    // a player whom the server has silenced is not to notice it
        if (!roleMod().judgeIsSelf(message["RoleGuid"])) return {};
        message.set("Channel", CHAT::WORLD);
    }
    // Has to follow placement, which still reads the conversation that the record came with.
    if (extras["SiegelordChatType"] == conquestBox && message["Alliance"])
        message.set("MessageId", message["Alliance"]);
    return message;
}
}
