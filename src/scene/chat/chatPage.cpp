/*
 * Builds the chat page, with a tab for each entry of `channels` and further ones for friends,
 * whispers, packets, winners and shielded players, and answers what other screens ask about a
 * channel. Each opening has one Visit, shared by its tabs, which holds the Feed of the channel on
 * the screen. A tab's fetch turns the visit to its channel, or to none, and this is also what
 * marks the channel left behind as read. The read times saved then are what hasUnread() compares
 * new lines with.
 */
#include "enum/CHAT.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/annals/AnnalsAscendMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "modules/social/chat/ChatCrossMod.h"
#include "modules/social/chat/ChatFriendMod.h"
#include "modules/social/chat/ChatMod.h"
#include "modules/social/chat/ChatShieldMod.h"
#include "modules/social/chat/ChatWorshipMod.h"
#include "modules/social/chat/EmoticonMod.h"
#include "modules/social/chat/UnlimitedPacketMod.h"
#include "modules/social/chat/channels.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"
#include "modules/social/love/SecretFriendMod.h"
#include "scene/chat/ChatDialog.h"
#include "scene/chat/Feed.h"
#include "scene/chat/lines.h"
#include "scene/chat/packets.h"
#include "scene/chat/talks.h"
#include "scene/page/boxes.h"
#include "scene/page/news.h"
#include "scene/placeMap/Entrance.h"
#include "tools/displayNames.h"
#include "tools/firstOf.h"

using namespace page;

namespace chatDialog {
namespace {
// The tabs stand in this order, and each channel is also the name by which its tab is found.
constexpr const char* channels[] = {CHAT::WORLD, CHAT::ALLIANCE, CHAT::ALLIES, CHAT::CROSS_SERVER, CHAT::WHOLE_AREA,
    CHAT::SUB_AREA, CHAT::CELEBRATION_WHOLE_AREA, CHAT::TEAM, CHAT::TEMP_ALLIES, CHAT::WAR_FIELD, CHAT::LEAGUE,
    CHAT::MATCH, CHAT::PALACE, CHAT::SAINT_REIGN};
// The device knows of these when they were last read, of the others only the login does.
constexpr const char* remembered[] = {CHAT::ALLIANCE, CHAT::ALLIES, CHAT::WHOLE_AREA, CHAT::SUB_AREA};

bool isInSeason() { return seasonMod().getNowSeasonGoingId() && !seasonMod().checkSeasonStageIsEnd(); }

std::string readTimeOf(const Value& channel) { return "readTime_" + channel.text(); }

// A channel outside `remembered` gives no dot for its messages, even where hasUnread() would say
// yes.
bool hasNews(const Value& channel) { return std::ranges::count(remembered, channel.text()) > 0 && hasUnread(channel); }

// With its newest line, though this clock be a little behind the server's.
void markRead(const Value& channel) {
    const Value newest = chatMod().getNewestMsg(channel, 1, [](const Value&) { return true; })[1];
    // With the clock at 1000 and the newest line at 1003 the read time is 1003. At 1000 that line
    // would count as unread again.
    const std::int64_t readTime = std::max(dataMod().getNowTime(), chat::secondsOf(newest));
    archiveMod().saveLocalTouchTime(channel, readTime);
    // This is the copy of the read time that hasUnread() reads.
    chatMod().setLocalData(readTimeOf(channel), readTime);
    if (channel == CHAT::WHOLE_AREA || channel == CHAT::SUB_AREA) seasonMod().setSeasonRedData(channel, false);
}

// The channel that the player looks at. It counts as read up to the moment at which he leaves it, and up to its opening if
// the game ends before.
struct Visit {
    // The order matters: the old channel is marked while its feed still exists, and only during a
    // login. An empty channel, as given on closing and by tabs without a conversation, then just
    // drops the feed.
    void turnTo(const Value& channel) {
        if (feed && runtime().alreadyLogin) markRead(feed->source.channel);
        // Holds the season's id only while the player is at the sub-area's channel; a turn to
        // anything else empties it.
        seasonMod().setSeasonLocalData(
            "UseSubareaSeasonId", channel == CHAT::SUB_AREA ? seasonMod().getNowSeasonGoingId() : Value());
        feed = channel ? std::make_shared<Feed>(Feed::Source{channel}) : nullptr;
        if (!feed) return;
        markRead(channel);
        // Must come before listen(), which hands over the lines already held at once.
        feed->onMessages = askReceipts;
        feed->listen();
    }
    bool isAt(const Value& channel) const { return feed && feed->source.channel == channel; }

    std::shared_ptr<Feed> feed;
    bool isGroupOver = false;    // of the season, while he looked at its channel
};

Tab channelTab(const char* channel, const std::shared_ptr<Visit>& visit) {
    // Answers without waiting for the server, because the feed asks for itself and has the chat's
    // own lines to show meanwhile.
    const auto fetch = [=](Done done) {
        visit->turnTo(channel);
        done();
    };
    // The channel on the screen gets no dot for its messages, as its read time is written only on
    // arriving and leaving. WORLD is not among `remembered`, so its dot comes from the emoticons
    // alone.
    const auto hasDot = [=] {
        const bool hasEmoticons = Value(channel) == CHAT::WORLD && emoticonMod().getEmoticonsRed();
        return hasEmoticons || (!visit->isAt(channel) && hasNews(channel));
    };
    return {.label = channelName(channel),
        .show = [visit](Sheet& sheet) { showConversation(sheet, visit->feed); },
        .fetch = fetch,
        .hasDot = hasDot,
        .isShown = [=] { return isOpen(channel); }};
}

// The second value of `entry` is the activity type, by which the winner is found in `told`, the
// server's reply. Both values of `entry` go along with each request.
Row winnerRow(const Value& entry, const Value& told) {
    const auto worship = [entry](const Done& done) {
        chatWorshipMod().requestChatWorship(entry[1], entry[2], done.thenFetch().after([](const Value& reply) {
            if (reply["AwardList"].size() > 0) awardBox({.awards = reply["AwardList"]});
            else Module::toast(text("RESPECTS_PAID"));
        }));
    };
    const auto like = [entry](const Done& done) {
        chatWorshipMod().requestChatLike(
            entry[1], entry[2], done.thenFetch().after([] { Module::toast(text("RESPECTS_PAID")); }));
    };
    const std::string title = filled(textsOf("CHAT")["PAGE"]["WINNER_OF"][entry[2]]);
    const Value winner = findRecord(told["WorshipList"], {{"ActivityType", entry[2]}});
    // Without a winner the row has no buttons. It says that the award was not reached only if
    // there is a reply, since before that nothing is known.
    if (!winner)
        return {.icon = Icon::picture("glyph_crown"),
            .title = title,
            .detail = told ? words("ACTIVITY", "FINAL_AWARD_NOT_REACHED") : ""};
    const Value name = getServerName(winner["ServerId"], winner["NickName"].text(common("NAMELESS")));
    // An empty refusal leaves the button free to act; a text means that this was done already.
    const auto unless = [](const Value& isDone) { return isDone == 1 ? common("DONE_ALREADY") : ""; };
    return {.icon = Icon::player(winner),
        .title = title,
        .detail = text("RESPECTS",
            {{"{name}", name}, {"{worships}", amount(winner["WorshipNum"])}, {"{likes}", amount(winner["LikeNum"])}}),
        .actions = {{.label = words("BUTTON", "GOTO_WORSHIP"), .run = worship, .refusal = unless(winner["IsWorship"])},
            {.label = text("LIKE"), .run = like, .style = Action::plain, .refusal = unless(winner["IsLike"])}}};
}

void showWinners(Sheet& sheet) {
    // The rows come from the module's own list and the winners from the reply, so a row exists
    // even where the reply names nobody.
    sheet.rows(chatWorshipMod().getChatWorshipRequestData(),
        [told = sheet.fetched](const Value& entry) { return winnerRow(entry, told); });
}

Row noticesRow(const Value& channel) {
    // Muting also silences the marks elsewhere, because hasUnread() is false for a channel with
    // this setting.
    const bool isQuiet = bool(chatMod().getShieldList(channel));
    return {.title = channelName(channel),
        .actions = {
            {text(isQuiet ? "NOTIFY" : "MUTE"), [=] { chatMod().setShieldList(channel, !isQuiet); }, Action::plain}}};
}

void showShields(Sheet& sheet) {
    const auto rowOf = [](const std::string& name, Deed release) {
        return Row{
            .title = name.empty() ? common("NAMELESS") : name, .actions = {{text("RELEASE"), release, Action::plain}}};
    };
    // Appears only if both lists are empty, the player's own server's and the one across servers.
    if (chatShieldMod().getOwnShields().size() + chatShieldMod().getCrossShields().size() == 0)
        sheet.paragraph(text("NO_SHIELDS"));
    sheet.rows(chatShieldMod().getOwnShields(), [=](const Value& entry) {
        return rowOf(entry["NickName"].text(),
            [entry](Done done) { chatShieldMod().removeShieldList(Value::list({entry["RoleGuid"]}), done); });
    });
    sheet.rows(chatShieldMod().getCrossShields(), [=](const Value& entry) {
        // Takes the first of these that is set, so a player from another server whose names are
        // missing still gets a row that can be told apart from an empty one.
        const Value name = firstOf({entry["ShieldNickName"], entry["NickName"], text("FAR_PLAYER")});
        return rowOf(getServerName(entry["ShieldServerId"], name), [entry](Done done) {
            chatShieldMod().crossRemoveShieldList(Value::list({entry["ShieldRoleGuid"]}), done);
        });
    });
    // The heading needs at least one open channel, or it would stand above nothing.
    if (std::ranges::any_of(remembered, isOpen)) sheet.heading(text("UNREAD_MARKS"));
    for (const char* channel : remembered)
        if (isOpen(channel)) sheet.row(noticesRow(channel));
}

// With the names by which `showChat` knows them.
std::vector<std::pair<const char*, Tab>> tabsOf(const std::shared_ptr<Visit>& visit) {
    // Wraps the fetch of each tab that shows no channel. Without the turn to none, the channel
    // left behind would still pass for the one being looked at: it would get no dot and would not
    // be marked as read on leaving.
    const auto leaving = [visit](Deed fetch = [](Done done) { done(); }) {
        return [=](Done done) {
            visit->turnTo({});
            fetch(done);
        };
    };
    // Only sets the request off; the tab does not wait for the packets.
    const auto listPackets = [](Done done) {
        unlimitedPacketMod().getUnLimitRedPacketView();
        done();
    };
    std::vector<std::pair<const char*, Tab>> tabs;
    // The channels go in first, so the other tabs stand behind them whatever is open.
    for (const char* channel : channels) tabs.emplace_back(channel, channelTab(channel, visit));
    tabs.insert(tabs.end(),
        {{CHAT::FRIENDLY_COUNTRY,
             {.label = text("FRIENDS"),
                 .show = showFriends,
                 .fetch = leaving([](Done done) { chatFriendMod().getFriendInfo(done); }),
                 .hasDot = [] { return chatFriendMod().judgeFriendChatUnread(); },
                 .isShown = [] { return friendlyCountryMod().getFriendCountryData()["FriendIdList"].size() > 0; }}},
            {CHAT::WHISPER, {.label = text("WHISPERS"),
                                .show = showSecretFriends,
                                .fetch = leaving([](Done done) { secretFriendMod().secretFriendInfo(done); }),
                                .hasDot = [] { return chatFriendMod().judgeLoveFriendChatUnread(); },
                                .isShown = [] { return secretFriendMod().getSecretFriendCount() > 0; }}},
            {"packets", {.label = text("PACKETS"),
                            .show = showUnlimitedPackets,
                            .fetch = leaving(listPackets),
                            .hasDot = [] { return unlimitedPacketMod().getUnLimitRedPacketList()["EffectNum"] != 0; },
                            .isShown = isInSeason}},
            {winnersTab, {.label = text("WINNERS"),
                             .show = showWinners,
                             .fetch = leaving([](const Done& done) { chatWorshipMod().requestWorshipList(done); }),
                             .isShown = [] { return chatWorshipMod().getChatWorshipRequestData().size() > 0; }}},
            {"shields", {.label = text("SHIELDED"), .show = showShields, .fetch = leaving([](Done done) {
                             chatShieldMod().inquireShieldListMsg(done);
                         })}}});
    return tabs;
}

bool hasAnyNews() {
    // This visit is at no channel, so each dot answers as if the chat were closed. Building the
    // tabs only creates their callbacks; it fetches nothing and marks nothing as read.
    const auto tabs = tabsOf(std::make_shared<Visit>());
    return std::ranges::any_of(tabs, [](const auto& named) { return page::hasNews({named.second}); });
}

const EntranceOf entrance({.way = Entrance::bottom,
    .label = {"ENTRANCES", "CHAT"},
    .glyph = "glyph_chat",
    .order = 9,
    .open = [] { showChat(); },
    .hasRedDot = hasAnyNews,
    .events = {"alliance_friend_chat_update_prompt"}});
}

bool isOpen(const Value& channel) {
    if (channel == CHAT::WORLD) return true;
    if (channel == CHAT::ALLIANCE) return allianceMod().checkInAlliance();
    if (channel == CHAT::CROSS_SERVER) return chatCrossMod().judgeHaveCrossActivity();
    if (channel == CHAT::TEAM) return chatCrossMod().haveJoinTeam();
    if (channel == CHAT::WHOLE_AREA) return isInSeason();
    // What is said at an ascension is only kept for those who are there.
    if (channel == CHAT::SAINT_REIGN) return annalsAscendMod().getEnterAscendSceneStatus();
    // The channels not named above are open while the player's memberships give them a
    // conversation.
    return bool(chat::addressOf(channel, chat::Memberships::now()).conversation);
}

bool hasUnread(const Value& channel) {
    // The player's own lines are never new, nor is one from the moment of reading: with a read
    // time of 1000 a line at 1000 is old and one at 1001 is new.
    const auto isNew = [readTime = chatMod().getLocalData(readTimeOf(channel)).integer()](const Value& message) {
        return !roleMod().judgeIsSelf(message["RoleGuid"]) && chat::secondsOf(message) > readTime;
    };
    // Asking for one line is enough, since only its existence matters.
    return !chatMod().getShieldList(channel) && chatMod().judgeChannelChatUnread(channel) &&
           chatMod().getNewestMsg(channel, 1, isNew).size() > 0 && isOpen(channel);
}

std::string channelName(const Value& channel) {
    // These three bear the name of their feature's entrance; the others have a name in the chat's
    // own texts.
    static const std::map<std::string, const char*> features{
        {CHAT::ALLIANCE, "ALLIANCE"}, {CHAT::CROSS_SERVER, "CROSS_SET"}, {CHAT::WHOLE_AREA, "SEASON"}};
    const auto feature = features.find(channel.text());
    if (feature != features.end()) return words("ENTRANCES", feature->second);
    return filled(textsOf("CHAT")["PAGE"]["CHANNELS"][channel]);
}

void showChat(const Value& channel) {
    // The callbacks below and the tabs share this one visit, which lives as long as any of them
    // does.
    const auto visit = std::make_shared<Visit>();
    const auto opened = [] {
        // Asked for here and not only by the packets' own tab, because that tab's dot reads the
        // list before anyone visits it.
        if (isInSeason()) unlimitedPacketMod().getUnLimitRedPacketView();
    };
    // Whoever was with his group goes on with the whole season.
    const auto noteGroup = [visit](const Value&) { visit->isGroupOver = visit->isAt(CHAT::SUB_AREA); };
    // The event only sets the flag; isOver then ends the page, and goOn opens a new one when it
    // has closed. turnTo() leaves the flag as it is, so the clean-up does not lose it.
    const auto goOn = [visit] {
        if (visit->isGroupOver) showChat(CHAT::WHOLE_AREA);
    };
    Page page{.title = words("ENTRANCES", "CHAT"),
        .refreshOn = {std::begin(Feed::events), std::end(Feed::events)},
        .hears = {{"update_chat_tab_btn_and_content_show", noteGroup}},
        .isOver = [visit] { return visit->isGroupOver; },
        .opened = opened,
        .cleanUp = [visit] { visit->turnTo({}); },
        .closed = goOn};
    for (const auto& [name, tab] : tabsOf(visit)) {
        page.tabs.push_back(tab);
        // Tabs count from 1, so the size right after adding is this tab's place: ALLIANCE, the
        // second, gives 2. An empty or unknown channel matches no name and leaves firstTab as it
        // was.
        if (channel == name) page.firstTab = int(page.tabs.size());
    }
    open(std::move(page));
}
}
