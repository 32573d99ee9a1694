/*
 * Keeps the lines of one conversation and decides which of them to show and which older pages to
 * ask for. The constructor fills `lines` from what the chat holds; listen() then follows the
 * events and asks the server. Arriving lines come in through take(), while notePage() reads a
 * server's page only to learn how far back the channels are known. From that follow `oldest`,
 * `complete` and `shownSince`, before which messages() hides everything.
 */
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
constexpr int mostLines = 300, pageLength = 11;

// Of the channels in which the player may have been in another conversation earlier in this login.
Value conversationOf(const Value& channel) {
    // For a channel not in this list the result is empty, and belongs() then accepts lines of any
    // conversation.
    for (const char* changing : {CHAT::ALLIES, CHAT::TEMP_ALLIES, CHAT::SUB_AREA, CHAT::PALACE, CHAT::SAINT_REIGN})
        if (channel == changing) return chat::addressOf(channel, chat::Memberships::now()).conversation;
    return {};
}
}

// `source` must stay declared ahead of `channels` and `conversation`: they are built from it, as
// `of` has been moved from by then.
Feed::Feed(Source of)
    : source(std::move(of)),
      channels(source.channel == CHAT::WORLD ? Value::list({CHAT::WORLD, CHAT::SYSTEM, CHAT::GLOBAL})
                                             : Value::list({source.channel})),
      conversation(conversationOf(source.channel)), onNew([this](const Value& news) {
          // Only news is followed by a trim. That drops the oldest lines, which after an earlier
          // page would be the very ones just fetched.
          take(news["MsgList"]);
          trim();
      }),
      onEarlier([this](const Value& news) { take(news["MsgList"]); }), onWithdrawn([this](const Value& withdrawal) {
          lines.remove(withdrawal["MsgId"]);
          for (const Value& id : withdrawal["msgIdList"].items()) lines.remove(id);
      }) {
    if (source.friendRid) {    // the talks forget those with a former secret friend
        for (const Value& message : chatFriendMod().talksOf(source.channel).of(source.friendRid).items())
            lines.add(message);
        // `shownSince` is still empty here, so at first no line of a talk is hidden for its age.
        return;
    }
    const auto isOwnLine = [this](const Value& message) { return belongs(message); };
    for (const Value& channel : channels.items())
        for (const Value& message : chatMod().getNewestMsg(channel, mostLines, isOwnLine).items()) lines.add(message);
    shownSince = commonStart();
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

void Feed::trim() {
    const Value all = lines.of(channels);
    // The limit counts the feed's channels together. With 305 lines positions 1 to 5 go, and with
    // 300 or fewer the loop does not run.
    for (int position = 1; position <= all.length() - mostLines; position++) {
        lines.remove(all[position]["Id"]);
        oldest.clear();    // what went can be asked for again
        complete.clear();
    }
}

// Set onMessages before calling this, since it is called at once with the lines already held.
void Feed::listen() {
    eventManager().addEventListener("chat_get_newMsg", onNew);
    eventManager().addEventListener("chat_get_earlierMsg", onEarlier);
    eventManager().addEventListener("hide_a_chat", onWithdrawn);
    onMessages(messages());
    // For the world this first request leaves out GLOBAL, which askEarlier() does include. A
    // failure sets `wasTold` to false, which differs from its empty state before any answer.
    ask(source.channel == CHAT::WORLD ? Value::list({CHAT::WORLD, CHAT::SYSTEM}) : channels, {},
        life.whileAlive([this] { wasTold = false; }));
}

Value Feed::messages() const {
    // Here and below times are compared as text, which matches their order only while their texts
    // have the same form and length.
    return filter(lines.of(channels), [since = shownSince.text()](const Value& message) {
        return !chatShieldMod().hides(message) && message["Time"].text() >= since;
    });
}

// Behind its first line there may have been some of a shielded player.
Value Feed::knownSince(const Value& channel) const {
    const Value first = lines.of(Value::list({channel}))[1]["Time"], read = oldest[channel.text()];
    // The earlier of the two wins: a first line at 500 and a mark at 300 give 300. If one is
    // missing, the other counts.
    return !first || (read && read.text() < first.text()) ? read : first;
}

// Where all channels are known from. What a quiet one said before that waits for the busy ones, so that no older line
// appears between those that are shown.
Value Feed::commonStart() const {
    if (complete.size() == std::size_t(channels.size())) return {};
    Value latest;
    for (const Value& channel : channels.items()) {
        // A channel counts as read once it has a mark or holds a full page of 11 lines. One with
        // fewer does not hold back the others.
        const bool isRead = oldest[channel.text()] || lines.count(channel) >= pageLength;
        if (complete.contains(channel.text()) || !isRead) continue;
        // The latest start wins: with the world known from 500 and the system from 300 the result
        // is 500, and the system's lines before 500 wait.
        if (const Value since = knownSince(channel); since.text() > latest.text()) latest = since;
    }
    return latest ? latest : lines.of(channels)[1]["Time"];
}

bool Feed::mayHaveEarlier() const {
    const bool hasBegun = oldest.size() > 0 || lines.of(channels).size() > 0;
    return hasBegun && complete.size() < std::size_t(channels.size());
}

// Each channel goes on from where it stands, unless it has older lines that wait.
void Feed::askEarlier(Callback<> failed) {
    // The requests share one callback. The first failure takes it out, so `failed` runs once even
    // if several requests fail.
    const auto once = std::make_shared<Callback<>>(std::move(failed));
    for (const Value& channel : channels.items()) {
        const Value since = knownSince(channel);
        // In the case of 500 and 300 only the world is asked, for the system's waiting lines come
        // into view first.
        if (complete.contains(channel.text()) || (since && since.text() < shownSince.text())) continue;
        ask(Value::list({channel}), since, [once] { std::exchange(*once, {})(); });
    }
}

void Feed::ask(const Value& of, const Value& before, Callback<> failed) {
    const auto note = life.whileAlive([=, this](const Value& page) { notePage(of, before, page); });
    chatMod().getNewMsg({.channeList = of,
        .timeNum = before,
        .friendRid = source.friendRid,
        .subareaId = conversation,
        .listener = note,
        .fetched = note,
        .failListener = std::move(failed)});
}

// Adds no lines; it only records how far back `of` has been read.
void Feed::notePage(const Value& of, const Value& before, const Value& page) {
    wasTold = true;
    Value earliest = before;
    for (const Value& message : page.items()) {
        const Value time = message["Time"];
        const bool isOwn = !source.friendRid || isSameId(message["friendRid"], source.friendRid);
        if (isOwn && time && (!earliest || time.text() < earliest.text())) earliest = time;
    }
    // Nothing earlier than `before` means that the beginning is reached. Asked before 500, a page
    // back to 420 moves the mark to 420, while an empty one leaves 500 and completes the channel.
    const bool isEnd = earliest.text() == before.text();
    for (const Value& channel : of.items()) {
        if (isEnd) complete.insert(channel.text());
        else if (of.size() == 1) oldest.set(channel.text(), earliest);
    }
    // While it is set, `shownSince` moves only back, so lines on the screen do not vanish. An
    // empty start sorts before any time and lets all lines show.
    if (const Value start = commonStart(); !shownSince || start.text() < shownSince.text()) shownSince = start;
}
}
