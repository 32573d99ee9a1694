/*
 * Sends a line of chat and puts the player's own copy of it on show once the server has answered.
 * sendMsg first lets maySend judge the player and the text, then isOpen the channel; a failed
 * check ends the call before anything is sent. The request is then put together from the channel's
 * address, the fields that this channel alone needs, and the extras for places and emoticons. When
 * the reply comes, echoOf builds the message from the reply, the sent fields and the player's own
 * data, and addMsg receives it. login.lastSendTime carries over from one call to the next and
 * spaces the messages out.
 */
#include "configs/CfgManager.h"
#include "enum/CHAT.h"
#include "modules/activities/season/SeasonDanMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMapMod.h"
#include "modules/player/role/BubbleMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/publisher/banAddict/BanAddictMod.h"
#include "modules/rewards/annals/AnnalsHonorMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/social/chat/ChatCrossMod.h"
#include "modules/social/chat/ChatFriendMod.h"
#include "modules/social/chat/ChatMod.h"
#include "modules/social/chat/echo.h"
#include "modules/social/chat/placement.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"
#include "tools/firstOf.h"
#include "tools/text.h"

namespace {
constexpr int withEmoticon = 18005;

// The constant false lets a check show its reason and fail in one expression, as in `return isFine
// || refuse(...)`.
bool refuse(const char* table, const char* text) {
    Module::toast(table, text);
    return false;
}

// A missing palace fails without a tip, while a missing team or an ended activity tells the player
// why.
bool isOpen(const Value& channel, const chat::Memberships& member) {
    if (channel == CHAT::PALACE) return bool(member.palaceId);
    if (channel == CHAT::TEAM && !member.teamId) return refuse("CHAT", "NOT_TEAM");
    // The conditional binds more loosely than the comparisons and the `&&`: the cross-server
    // channel has ended when no cross activity runs, the match channel when there is no trade id,
    // and other channels get false here and so count as open.
    const bool hasEnded = channel == CHAT::CROSS_SERVER ? !chatCrossMod().judgeHaveCrossActivity()
                                                        : channel == CHAT::MATCH && !member.tradeId;
    return !hasEnded || refuse("CHAT", "CROSS_ACTIVITY_END");
}

// What the request of one channel alone carries.
Value ownFields(const Value& channel, const ChatMod::Message& message, const chat::Memberships& member) {
    // Here the private id is looked up by the addressee, whereas a whisper brings its own in the
    // message.
    if (channel == CHAT::FRIENDLY_COUNTRY)
        return {{"PrivateId", friendlyCountryMod().getFriendRecord(message.toRole)["InfoId"]}};
    if (channel == CHAT::WHISPER) return {{"PrivateId", message.privateId}};
    if (channel == CHAT::TEAM)
        return {{"TeamId", member.teamId}, {"ActivityId", chatCrossMod().getCrossChessActivityId()}};
    if (channel == CHAT::SAINT_REIGN) return {{"ClientMsgType", 1}};
    if (channel == CHAT::CELEBRATION_WHOLE_AREA) return {{"SeasonId", seasonMod().getNowSeasonGoingId()}};
    return Value::table();
}

// Whether the text names places on the conquest's map. The publisher is told of them.
bool sharePlaces(const std::string& text) {
    // `const` does not freeze the table: push and merge work on a const Value, and the functions
    // below rely on that too.
    const Value places = Value::table();
    for (const auto& [x, y] : findStringCoordinates(text))
        places.push({{"Point", Value::list({x, y})},
            {"TerrainId", siegeLordMapMod().getCrossSiegeLordAraMapCfg({x, y})["TerrainId"]}});
    if (places.size() > 0) adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"]["SHARE_POINT_XY"], places);
    return places.size() > 0;
}
}

Value chat::echoOf(const Value& reply, const Value& sent, const char* clubLevel, const char* clubYear) {
    const RoleMod& role = roleMod();
    const Value club = loginMod().getData("getThirdUserInfo");
    // The reply's content comes before what was sent, so the echo shows the text as the server
    // gave it back; `RedText` is the last resort. The time likewise falls back to the system time
    // when the reply has none for this channel. The two club keys are named by the caller.
    return {{"Id", reply["Id"]}, {"Text", firstOf({reply["Content"], sent["Content"], sent["RedText"]})},
        {"Self", true}, {"Time", firstOf({reply["ChatTime"][sent["Channel"]], dataMod().getSysTime()})},
        {"Channel", sent["Channel"]}, {"MessageId", sent["MessageId"]}, {"SendNickName", reply["SendNickName"]},
        {"SendRid", reply["SendRid"]}, {"RoleGuid", role.getRid()}, {"Name", role.getNickName()},
        {"UserId", loginMod().getData("uid")}, {"ServerId", loginMod().getData("sid")}, {"HeadId", role.getHeadId()},
        {"SmallHeadId", role.getSmallHeadId()}, {"BubbleId", bubbleMod().getCurrentShowBubbleId()},
        {"VipLv", role.getVipLv()}, {"RoleLv", role.getRoleInfo("RoleLv")},
        {"LastSeasonDan", seasonDanMod().getLastSeasonDan()}, {"CoupleIntimacyNum", role.getCoupleIntimacyNum()},
        {"IsAdornSaintMedal", annalsHonorMod().getIsAdornSaintMedal()},
        {"SaintMedalLv", annalsHonorMod().getSaintMedalLv()}, {clubLevel, firstOf({club["yVipLevel"], 0})},
        {clubYear, firstOf({club["yYearVip"], 0})}};
}

bool ChatMod::chatRealNameJudge() const {
    constexpr int youngMinor = -1;
    const std::int64_t app = loginMod().getData("appid").integer();
    // All three conditions must hold together. With app 1010, the status set and the adult flag at
    // -1, the player is refused even if the chat flag is on; with another app id the chat flag
    // alone decides.
    const bool isTooYoung = dataMod().getRoleData("RealNameAuthenticationStatus") && (app == 1010 || app == 1018) &&
                            banAddictMod().getAdultFlag() == youngMinor;
    return (!isTooYoung && banAddictMod().getChatAuthFlag()) || refuse("CHAT", "CHAT_REAL_NAME_TIP");
}

// The checks run from the player to the text, and the first that fails shows its tip and stops the
// rest. Call this once for each message, since passing the interval check also starts the next
// wait.
bool ChatMod::maySend(const Message& message) {
    if (!chatRealNameJudge()) return false;
    const Value level = dataMod().getEnvCfg("MsgSendLimitRoleLv");
    // A message that brings its own length limit is spared the role level check.
    if (!message.msgLenLimit && roleMod().getRoleInfo("RoleLv").integer() < level.integer()) {
        toast(roleMod().getRoleUpgrade(level).row["Name"].text() + cfgManager().contents("CHAT")["SPEECHES"].text());
        return false;
    }
    if (roleMod().getBanChatFlag()) return refuse("CHAT", "FIVE_SECOND_BAN");
    // An emoticon waits 1 and other messages wait `MsgInterval`. The comparison is strict: with an
    // interval of 5 and a last message at 100, 104 is refused and 105 goes through.
    const double interval = message.emoticonsId ? 1 : dataMod().getEnvCfg("MsgInterval").number();
    if (double(dataMod().getNowTime() - login.lastSendTime) < interval) return refuse("TIPS", "MSG_SENDCD");
    // Noted before the text is judged, so a text that checkMsgValidity rejects starts the wait as
    // well.
    login.lastSendTime = dataMod().getNowTime();
    return checkMsgValidity(message.content.text(), message.msgLenLimit);
}

void ChatMod::sendMsg(const Message& message, Callback<> listener) {
    const Value channel = firstOf({message.channel, CHAT::WORLD});
    const chat::Memberships member = chat::Memberships::now();
    // The order counts: maySend notes the time, so a message that isOpen then turns down has used
    // up its interval too.
    if (!maySend(message) || !isOpen(channel, member)) return;

    const chat::Address address = chat::addressOf(channel, member);
    const std::string text = replaceCharFunc(message.content.text());
    const Value fields = ownFields(channel, message, member), extras = Value::table();
    fields.merge({{"Content", text}, {"Channel", address.channel}, {"MessageId", address.conversation},
        {"ServerIdList", address.servers.json()}, {"DeviceId", loginMod().getData("deviceId")},
        {"EmoticonsId", message.emoticonsId}, {"CritTextId", message.critId}});
    if (address.isLabelPush) fields.set("IsLabelPush", 1);
    // The address is asked first, so the publisher hears of places only from channels that share
    // them.
    if (address.sharesPlaces && sharePlaces(text)) {
        extras.set("SiegelordChatType", chat::sharedPlaces);
        // `Ext` becomes text at this point. What is set on extras further down therefore reaches
        // only the echo; the server gets the emoticon and the crit text through their own fields.
        fields.set("Ext", extras.json());
    }
    if (message.emoticonsId) extras.set("PayEmoticons", true);
    extras.set("CritTextId", message.critId);
    // Settled before sending, so that the echo names the friend who was meant when the message
    // went out, whatever the player opens meanwhile.
    const Value friendRid = firstOf({message.toRole, chatFriendMod().getLoveFriendRid(message.privateId)});

    send(message.emoticonsId ? withEmoticon : address.sendAction, fields,
        [=, this](const Value& reply, const Value& sent) {
            // The listener runs before addMsg, so it cannot count on the new line being in the
            // list yet.
            listener();
            const Value echo = chat::echoOf(reply, sent, "TarnelLv", "IsTarnelYear");
            echo.merge({{"Ext", extras}, {"ClientMsgType", sent["ClientMsgType"]}, {"friendRid", friendRid},
                {"headFrameId", roleMod().getHeadFrameId()}, {"KelvoLv", roleMod().getNickKelvoLv()}});
            // The celebration is judged by the channel that was asked for, not by the one in the
            // address.
            addMsg(Value::list({echo}),
                {.isLive = true, .isBarrage = true, .isCelebration = channel == CHAT::CELEBRATION_WHOLE_AREA});
        });
}
