#include "scene/chat/Feed.h"

#include "enum/CHAT.h"
#include "modules/social/chat/ChatFriendMod.h"
#include "modules/social/chat/ChatMod.h"
#include "modules/social/chat/ChatShieldMod.h"
#include "modules/social/chat/placement.h"
#include "tools/lists.h"
#include "value/lists.h"

namespace chatDialog {
namespace {
constexpr int mostLines = 300;

// Of the channels in which the player may have been in another conversation earlier in this login.
Value conversationOf(const Value& channel) {
    for (const char* changing : {CHAT::ALLIES, CHAT::TEMP_ALLIES, CHAT::SUB_AREA, CHAT::PALACE, CHAT::SAINT_REIGN})
        if (channel == changing) return chat::addressOf(channel, chat::Memberships::now()).conversation;
    return {};
}
}

Feed::Feed(Source of)
    : source(std::move(of)),
      channels(source.channel == CHAT::WORLD ? Value::list({CHAT::WORLD, CHAT::SYSTEM, CHAT::GLOBAL})
                                             : Value::list({source.channel})),
      conversation(conversationOf(source.channel)), onNew([this](const Value& news) {
          take(news["MsgList"]);
          const Value all = lines.of(channels);
          for (int position = 1; position <= all.length() - mostLines; position++) lines.remove(all[position]["Id"]);
      }),
      onEarlier([this](const Value& news) {
          take(news["MsgList"]);
          if (!asking.expired() && news["MsgList"].size() == 0) isComplete = true;
      }),
      onWithdrawn([this](const Value& withdrawal) {
          lines.remove(withdrawal["MsgId"]);
          for (const Value& id : withdrawal["msgIdList"].items()) lines.remove(id);
      }) {
    if (source.friendRid) {    // the talks forget those with a former secret friend
        for (const Value& message : chatFriendMod().talksOf(source.channel).of(source.friendRid).items())
            lines.add(message);
        return;
    }
    const auto isOwnLine = [this](const Value& message) { return belongs(message); };
    for (const Value& channel : channels.items())
        for (const Value& message : chatMod().getNewestMsg(channel, mostLines, isOwnLine).items()) lines.add(message);
}

bool Feed::belongs(const Value& message) const {
    if (!containsId(channels, message["Channel"])) return false;
    if (source.friendRid) return isSameId(message["friendRid"], source.friendRid);
    // The celadon's messages name no conversation, and a conquest's boxes the league alone.
    return !conversation || message["Ext"]["CrossCeladonMsgType"] ||
           message["Ext"]["SiegelordChatType"] == chat::conquestBox || isSameId(message["MessageId"], conversation);
}

void Feed::take(const Value& messages) {
    conversation = conversationOf(source.channel);    // an open tab goes on with the season's next group
    const Value own = filter(messages, [this](const Value& message) { return belongs(message); });
    for (const Value& message : own.items()) lines.add(message);
    if (own.size() > 0) onMessages(own);
}

void Feed::listen() {
    eventManager().addEventListener("chat_get_newMsg", onNew);
    eventManager().addEventListener("chat_get_earlierMsg", onEarlier);
    eventManager().addEventListener("hide_a_chat", onWithdrawn);
    onMessages(messages());
    ask({}, {});
}

Value Feed::messages() const {
    return filter(lines.of(channels), [](const Value& message) { return !chatShieldMod().hides(message); });
}

void Feed::askEarlier(Callback<> failed) { ask(lines.of(channels)[1]["Time"], std::move(failed)); }

void Feed::ask(const Value& before, Callback<> failed) {
    const auto request = std::make_shared<char>();
    asking = request;
    chatMod().getNewMsg(
        {.channeList = source.channel == CHAT::WORLD ? Value::list({CHAT::WORLD, CHAT::SYSTEM}) : channels,
            .timeNum = before,
            .friendRid = source.friendRid,
            .subareaId = conversation,
            .failListener = [request, failed] { failed(); }});
}
}
