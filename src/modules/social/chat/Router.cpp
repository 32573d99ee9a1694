/*
 * Takes one batch of chat records, files the new ones in the stores and tells the screens about
 * them. addMsg() builds a Router for the batch, passes the records through route() one by one and
 * closes with finish(). add() decides for a message which stores take it, whether it is announced
 * and whether it counts as unread; live messages then go on to actOn() for immediate effects. What
 * the batch gathers (announced messages, unread times, touched channels) lives in the Router until
 * finish() sorts, trims and dispatches it.
 */
#include "configs/CfgManager.h"
#include "enum/ANNALS_ASCEND_STAGE.h"
#include "enum/CHAT.h"
#include "modules/activities/season/SeasonCelebrationMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossChess/CrossChessMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/annals/AnnalsAscendMod.h"
#include "modules/rewards/annals/AnnalsBoxMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/chat/ChatBoxMod.h"
#include "modules/social/chat/ChatFriendMod.h"
#include "modules/social/chat/ChatMod.h"
#include "modules/social/chat/RedPacketMod.h"
#include "modules/social/chat/badges.h"
#include "modules/social/chat/placement.h"
#include "tools/firstOf.h"
#include "value/lists.h"

#include <set>

namespace {
constexpr int teamChanged = 2;               // a `MsgType`
constexpr std::int64_t keptOfBusy = 60;      // seconds
constexpr double whisperBadgeDelay = 300;    // ms

bool isOwn(const Value& message) { return roleMod().judgeIsSelf(message["RoleGuid"]); }

bool isOfKing(const Value& message) {
    return isSameId(message["RoleGuid"], seasonCelebrationMod().getSeasonCelebrateKingGuid());
}

// Either sign is enough: a `ClientMsgType`, or a red box whose id has an ascend welfare row.
bool isOfAscent(const Value& message) {
    const Value box = message["Ext"]["RedBoxCfgId"];
    return message["ClientMsgType"] || (box && AnnalsBoxMod::getAscendWelfareCfgByRedId(box));
}

bool isOfWatchedAscent(const Value& message) {
    const Value watched = annalsAscendMod().getCurAscendActivityId();
    return annalsAscendMod().getEnterAscendSceneStatus() &&
           (isSameId(message["Ext"]["ActivityId"], watched) || isSameId(message["MessageId"], watched));
}

// The saint's own words go to the dialog, but only in the award stage. Before that, or from
// another player, a message joins the pushed ones with `msyType` 1.
void queueForReign(const Value& message) {
    const Value ascendId = annalsAscendMod().getCurAscendActivityId();
    if (isSameId(message["RoleGuid"], annalsAscendMod().getCrossSaintAscendActivity(ascendId)["SaintRid"]) &&
        annalsAscendMod().getAscendCurStage(ascendId) == ANNALS_ASCEND_STAGE::STAGE_AWARD)
        return annalsAscendMod().saveSaintChatDialogData(message);
    message.set("msyType", 1);
    annalsAscendMod().saveSaintChatPushData(message);
}

void queueForCelebration(const Value& message) {
    if (isOfKing(message)) seasonCelebrationMod().saveSeasonCelebrateHolderChatPushData(message);
    else seasonCelebrationMod().saveSeasonCelebrateChatPushData(message);
}

void showSeasonBubble(const Value& message) {
    if (!message["RoleGuid"] || isOwn(message) || !message["SmallHeadId"]) return;
    const std::int64_t seconds = chat::secondsOf(message);
    message.set("TimeNum", seconds);
    // The stored bubble is replaced only by a strictly later message: with 100 stored, one at 100
    // is dropped and one at 101 is shown.
    if (seconds <= seasonMod().getSeasonLocalData("SeasonBubbleMsg")["TimeNum"].integer()) return;
    seasonMod().setSeasonLocalData("SeasonBubbleMsg", message);
    eventManager().dispatchEvent("cross_season_main_dialog_show_bubble");
}
}

// One batch of messages on its way into the stores and to the screens.
class ChatMod::Router {
public:
    // The arrival is held by reference, so it must outlive the router. Messages already served
    // count as news from the start, even if no record of the batch gets through.
    Router(ChatMod& of, const Arrival& how)
        : owner(of), store(of.currentStore()), arrival(how), announced(joined({how.served})), isNews(bool(how.served)) {
    }

    void route(const Value& record) {
        if (!record.isTable() || store.holds(record["Id"])) return;
        const Value message = chat::admitted(record, arrival.isLive);
        // An empty id after admission means that the record is dropped here.
        if (!message["Id"].text().empty()) add(message);
    }

    // Sorting comes before trim(), which takes the start of the batch from the first entry, and
    // before the listeners get the list.
    void finish() {
        tellUnread();
        chat::sortByTime(announced);
        trim();
        // An `afterTime` of 0 sends the event for earlier messages even when nothing was added;
        // otherwise the event for new ones needs isNews. The first entry alone decides whether the
        // batch is a whisper.
        const bool isEarlier = arrival.afterTime == 0, isWhisper = announced[1]["Channel"] == CHAT::WHISPER;
        if (isEarlier || isNews)
            eventManager().dispatchEvent(
                isEarlier ? "chat_get_earlierMsg" : "chat_get_newMsg", {{"MsgList", announced}});
        // The callback runs after this router is gone, so it must not capture anything of it.
        if (isWhisper)
            owner.performWithDelay(whisperBadgeDelay, [] {
                eventManager().dispatchEvent("update_red_dot", {{"key", "love"}});
            });
    }

private:
    void add(const Value& message) {
        const Value channel = message["Channel"];
        const bool isFestive = channel == CHAT::CELEBRATION_WHOLE_AREA || arrival.isCelebration;
        // What is said and given at a saint's ascent means something only while the player watches that very one.
        const bool isAscent = isOfAscent(message), isKept = !isAscent || isOfWatchedAscent(message);
        // The king's festive words are left out of the announced list but are still stored, and
        // live ones can reach the celebration's queue through actOn().
        const bool hasOwnPlace = !isAscent && isFestive && isOfKing(message);
        // Set for unannounced messages too, so the screens hear of the batch even if its list is
        // empty.
        isNews = true;
        if (isKept && !hasOwnPlace) announced.push(message);

        // Talks and separate conversations are kept apart by key. Just the remaining channels are
        // noted as touched, and trim() looks at no others.
        if (channel == CHAT::FRIENDLY_COUNTRY || channel == CHAT::WHISPER) addToTalk(message);
        else if (chat::Conversations* apart = owner.conversationsOf(channel)) apart->add(message["MessageId"], message);
        else touched.insert(channel.text());
        noteUnread(message);

        if (message["Ext"]["SiegelordChatType"] == chat::conquestBox)
            chat::placeConquestBox(message, chat::Memberships::now());
        if (isKept) store.add(message);
        if (arrival.isLive) actOn(message, channel, isFestive);
    }

    void addToTalk(const Value& message) {
        const Value channel = message["Channel"];
        // Both directions must land in one talk: what the player writes to role 7 is filed by
        // `to_role` 7, what 7 writes back by `RoleGuid` 7. A `friendRid` that is already there
        // wins.
        const Value friendRid = firstOf({message["friendRid"], message[isOwn(message) ? "to_role" : "RoleGuid"]});
        message.set("friendRid", friendRid);
        chat::Talks& talks = chatFriendMod().talksOf(channel);
        talks.add(friendRid, message);
        if (roleMod().judgeIsSelf(chat::senderOf(message)) || owner.getShieldList(channel)) return;
        // A message of the very second read up to counts as read: with a read time of 500, one at
        // 500 is skipped and one at 501 is unread.
        if (talks.readTime(friendRid) >= chat::secondsOf(message)) return;
        // Whispers don't raise this flag; their senders appear in the list alone. A friend is
        // pushed once per unread message, so the list can repeat him.
        if (channel == CHAT::FRIENDLY_COUNTRY) hasUnreadFriend = true;
        if (friendRid) unreadFriends.push(friendRid);
    }

    void noteUnread(const Value& message) {
        const std::string channel = message["Channel"].text();
        const std::int64_t seconds = chat::secondsOf(message);
        if (owner.getShieldList(channel) || seconds <= archiveMod().getLocalTouchTime(channel)) return;
        // A later message of the batch overwrites the time of an earlier one, so this is the time
        // of the last one routed.
        unreadTimes.set(channel, seconds);
        chat::raiseUnreadBadges(channel, isOwn(message));
    }

    // What only a message does that was written just now.
    void actOn(const Value& message, const Value& channel, bool isFestive) {
        const Value extras = message["Ext"];
        chatBoxMod().expectReceipts(extras);
        // Just the player's own message of this type resets the team; the same message from others
        // leaves it alone.
        if (extras["MsgType"] == teamChanged && isOwn(message))
            crossChessMod().resetTeam({{"TeamId", message["TeamId"]}});
        if (extras["RedGuid"]) redPacketMod().expectReceipts(extras["RedGuid"], channel);
        if (!isOwn(message)) chat::raiseLiveBadges(channel);

        // A cheer goes straight to the barrage as a copy, whatever the flags. Other words are
        // queued only if both the arrival and the login have a barrage.
        if (channel == CHAT::SAINT_REIGN) {
            if (extras["CheerCfgId"]) eventManager().dispatchEvent("show_a_special_barrage_Msg", message.copy());
            else if (arrival.isBarrage && owner.login.hasBarrage) queueForReign(message);
        }
        if (isFestive && owner.login.hasCelebration) queueForCelebration(message);
        if (channel == CHAT::WHOLE_AREA || channel == CHAT::SUB_AREA) showSeasonBubble(message);
    }

    // The summary goes out for every batch, even one without unread messages. A channel's flag is
    // then absent rather than false, so a listener can't take its absence as a sign that the
    // channel was read.
    void tellUnread() const {
        if (unreadTimes[CHAT::WHOLE_AREA] || unreadTimes[CHAT::SUB_AREA])
            eventManager().dispatchEvent("cross_season_main_dialog_mini_chat_red");
        const Value summary = {{"friendChatRed", hasUnreadFriend}, {"haveMsgFriendList", unreadFriends}};
        const auto tell = [&](const char* channel, const char* flag, const char* time) {
            if (const Value seconds = unreadTimes[channel]) summary.merge({{flag, true}, {time, seconds}});
        };
        tell(CHAT::ALLIANCE, "allianceChatRed", "allianceNewMsgTime");
        tell(CHAT::ALLIES, "alliesChatRed", "alliesNewMsgTime");
        tell(CHAT::WHOLE_AREA, "wholeRed", "wholeNewMsgTime");
        tell(CHAT::SUB_AREA, "subareaRed", "subNewMsgTime");
        eventManager().dispatchEvent("alliance_friend_chat_update_prompt", summary);
    }

    // A full channel keeps the last minute before the batch.
    void trim() const {
        const auto most = std::size_t(cfgManager()["envset"]["CHAT"]["MAXCOUNT"].integer());
        // Without an announced message the present time stands in for the start. A batch that
        // starts at 1000 removes what is older than 940, so a busy channel may stay above the
        // maximum.
        const std::int64_t start = announced[1] ? chat::secondsOf(announced[1]) : dataMod().getNowTime();
        for (const std::string& channel : touched)
            if (store.count(channel) > most) store.removeBefore(channel, start - keptOfBusy);
    }

    ChatMod& owner;
    chat::MessageStore& store;
    const Arrival& arrival;
    const Value announced;
    bool isNews;
    // A set, so a channel with many messages in the batch is trimmed once.
    std::set<std::string> touched;
    const Value unreadTimes = Value::table(), unreadFriends = Value::table();    // by channel; in their order
    bool hasUnreadFriend = false;
};

void ChatMod::addMsg(const Value& records, const Arrival& arrival) {
    Router router(*this, arrival);
    for (const Value& record : records.items()) router.route(record);
    router.finish();
}
