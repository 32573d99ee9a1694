/*
 * Turns chat records into rows of a page and wires up what the player can do with them.
 * showConversation lays out one feed: a row about earlier lines, the messages through messageRow,
 * the line to type in and the buttons. messageRow takes its title and words from senderName and
 * wordsOf, which lean on worded for the phrasing of notices. A tap on another player's line leads
 * to showMessageBox, and from there to translation, shielding or a report. Typed words and chosen
 * emoticons both leave as a message that addressed has built.
 */
#include "scene/chat/lines.h"

#include "enum/CHAT.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossSeaAuction/messages.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/social/chat/ChatMod.h"
#include "modules/social/chat/ChatShieldMod.h"
#include "modules/social/chat/ChatTranslationMod.h"
#include "modules/social/chat/EmoticonMod.h"
#include "modules/social/love/SecretFriendMod.h"
#include "scene/chat/Feed.h"
#include "scene/chat/packets.h"
#include "scene/page/boxes.h"
#include "scene/season/seasonTabs.h"
#include "scene/set/playerProfile.h"
#include "tools/clockTime.h"
#include "tools/firstOf.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace page;

namespace chatDialog {
namespace {
constexpr std::size_t longestText = 200;

// A record without a ServerId counts as one of the player's own server: its sender gets no zone
// tag, and shielding takes the ordinary route.
bool isOfOtherServer(const Value& message) {
    return message["ServerId"] && !isSameId(message["ServerId"], loginMod().getData("sid"));
}

// The type alone is not enough. With a role id other than "system" in RoleGuid the record stays a
// player's line, whatever its Ext says.
bool isOfAuction(const Value& message) {
    return message["Ext"]["AuctionType"] && (!message["RoleGuid"] || message["RoleGuid"] == "system");
}

// Only the alliance's own channel has these. Elsewhere such a record is a line that somebody made by hand.
bool isOfAlliance(const Value& message) {
    return message["Ext"]["OperationType"] && message["Channel"] == CHAT::ALLIANCE;
}

// An alliance notice is left out even when it carries a role id, so it gets the bell for an icon
// and no box on a tap.
bool isOfPlayer(const Value& message) {
    return message["RoleGuid"] && message["RoleGuid"] != "system" && !isOfAlliance(message);
}

// A notice has its words in a record of its own: a report is to name what the server sent.
Value worded(const Value& message) {
    if (isOfAuction(message)) return crossSeaAuction::dealSystemChatPushMsg(message);
    const Value own = picked(message, {"Text", "Name", "Ext"});
    return isOfAlliance(message) ? ChatMod::gsubText(own) : own;
}

// Empty when the record asks for no time or when its time does not convert to more than zero
// seconds. Otherwise it is the clock for today and the day and month for older lines.
std::string timeOf(const Value& message) {
    const Value time = message["Time"];
    if (message["NotShowTime"] || dateToSec(time) <= 0) return "";
    return isToday(time) ? clockTime(time) : dateToString2(time, DateForm::dayAndMonth);
}

// What a player is, beside his name.
std::string honoursOf(const Value& message) {
    // Each honour brings its own separator in front, so the result can be appended to a name as it
    // is, and a player without honours adds nothing.
    std::string honours;
    const auto add = [&](const std::string& honour) {
        if (!honour.empty()) honours += " · " + honour;
    };
    // The medal counts only while it is worn: a SaintMedalLv of 5 with IsAdornSaintMedal at 0
    // gives 0 here, and no medal is named.
    const std::int64_t medal = message["IsAdornSaintMedal"].integer() == 1 ? message["SaintMedalLv"].integer() : 0;
    const std::int64_t dan = message["LastSeasonDan"].integer(), vip = message["VipLv"].integer(),
                       level = message["RoleLv"].integer();
    if (medal > 0) add(text("SAINT_MEDAL", {{"{num}", medal}}));
    if (dan > 0) add(seasonTabs::danName(dan));
    if (vip > 0) add(text("VIP", {{"{num}", vip}}));
    if (level > 0) add(common("LEVEL", {{"{num}", level}}));
    return honours;
}

void showReportBox(const Value& message) {
    Choice choice{.title = text("REPORT"), .text = wordsOf(message)};
    // The key of each entry goes to the server side as the type, its value is both the row's title
    // and the reason. All are captured by value, since the button runs after this function has
    // returned.
    for (const auto& [type, reason] : textsOf("CHAT")["PAGE"]["REASONS"].fields()) {
        const auto report = [message, type = type, reason = reason](const Done& done) {
            chatShieldMod().informOneMsg(message, reason, type, done.thenClose());
        };
        choice.rows.push_back({.title = reason.text(), .actions = {{text("REPORT"), report, Action::danger}}});
    }
    choiceBox(choice);
}

// Nothing is drawn here. The translation is saved under the message's Id, and messageRow looks it
// up by the same Id and puts it below the original words.
void translate(const Value& message, Done done) {
    chatTranslationMod().chatTranslation(message["Text"], [id = message["Id"], done](const Value& reply) {
        if (reply)
            chatTranslationMod().getSaveChatTranslation(id, ChatMod::excerpt(reply["TranslateText"], longestText));
        // Outside the condition, so an empty reply closes the box as well and merely saves
        // nothing.
        done.thenClose()();
    });
}

void showMessageBox(const Value& message) {
    const auto shield = [message](Done done) {
        if (isOfOtherServer(message)) chatShieldMod().crossShieldOneMsg(message, done.thenClose());
        else chatShieldMod().shieldOneMsg(message, done.thenClose());
    };
    // No report is sent yet: done is called at once, to close this box and bring up the one with
    // the reasons, which does the sending.
    const auto report = [message](Done done) { done.thenClose().after([message] { showReportBox(message); })(); };
    const auto profile = [message] {
        showPlayerProfile({{"Rid", message["RoleGuid"]}, {"ServerId", message["ServerId"]},
            {"NickName", senderName(message)}, {"SmallHeadId", message["SmallHeadId"]}});
    };
    choiceBox({.title = senderName(message),
        .text = wordsOf(message),
        .rows = {
            {.title = text("TRANSLATE_HINT"),
                .actions = {{text("TRANSLATE"), [message](Done done) { translate(message, done); }, Action::plain}}},
            {.title = text("PROFILE_HINT"), .actions = {{common("VIEW"), profile, Action::plain}}},
            {.title = text("SHIELD_HINT"), .actions = {{text("SHIELD"), shield, Action::danger}}},
            {.title = text("REPORT_HINT"), .actions = {{text("REPORT"), report, Action::danger}}}}});
}

Row messageRow(const Value& message) {
    Row row{.icon = isOfPlayer(message)
                        ? Icon::player({{"SmallHeadId", message["SmallHeadId"]},
                              {"HeadFrameId", firstOf({message["headFrameId"], message["HeadFrameId"]})},
                              {"SpeaksIn", message["BubbleId"]}})
                        : Icon::picture("glyph_bell"),
        .title = senderName(message),
        .detail = wordsOf(message),
        .note = timeOf(message),
        .isMarked = roleMod().judgeIsSelf(message["RoleGuid"])};
    if (const Value translation = chatTranslationMod().getSaveChatTranslation(message["Id"]))
        row.detail += "\n" + text("TRANSLATED", {{"{text}", translation}});
    if (isOfPlayer(message) && !message["friendRid"]) row.title += honoursOf(message);    // friends know each other
    // Neither a notice nor the player's own line opens the box, as there is nobody to shield or
    // report.
    if (isOfPlayer(message) && !row.isMarked) row.tap = [message] { showMessageBox(message); };
    // For a message with a gift this replaces the icon chosen above with an envelope or a chest.
    addGift(row, message);
    return row;
}

// Only a whisper needs a PrivateId, found in the friends' chat data by the friend's role id. In
// other channels it stays an empty Value.
ChatMod::Message addressed(const Feed::Source& to, const std::string& content) {
    const bool isWhisper = to.channel == CHAT::WHISPER;
    return {.content = content,
        .channel = to.channel,
        .privateId = isWhisper ? secretFriendMod().getFriendChatData()[to.friendRid]["PrivateId"] : Value(),
        .toRole = to.friendRid};
}

std::string emoticonName(const Value& itemId) {
    return ChatMod::getEmoticonsCfg(itemId)["Name"].text(text("EMOTICON"));
}

Row emoticonRow(const Feed::Source& to, const Value& row) {
    const Value id = row["ItemId"], voucher = emoticonMod().getHeldVoucher(id);
    const auto send = [to, id](Done done) {
        // The content names the emoticon by number, and wordsOf reads it back: item 12 is sent as
        // "#12", and the part after the sign becomes 12 again.
        ChatMod::Message message = addressed(to, "#" + id.text());
        message.emoticonsId = id;
        chatMod().sendMsg(message, done.thenClose());
    };
    const auto redeem = [id, voucher](Done done) { emoticonMod().useRedeemVoucher(voucher, id, done); };
    Action action{common("SEND"), send};
    // An emoticon that is not available yet swaps SEND for REDEEM. With a voucher at hand the
    // button shows a dot and the cost of one voucher; without one it is refused with a reason.
    if (!emoticonMod().getEmoticonsStatus(id)) {
        action = {.label = text("REDEEM"), .run = redeem, .style = Action::danger, .hasDot = bool(voucher)};
        if (voucher) action.cost = Value::list({ITEMTYPE::VOUCHER_FRAME, voucher, 1});
        else action.refusal = text("NO_VOUCHER");
    }
    return {.icon = Icon::item(ITEMTYPE::ITEM_EMOTICONS, id),
        .title = row["Name"].text(text("EMOTICON")),
        .actions = {action}};
}

void showEmoticons(const Feed::Source& to) {
    const auto show = [to](Sheet& sheet) {
        sheet.rows(ChatMod::getCanSeeEmoticonsCfg(), [to](const Value& row) { return emoticonRow(to, row); });
    };
    openBox({.title = text("EMOTICONS"), .tabs = {{.show = show}}});
}
}

std::string text(Key key, const Value& values) { return filled(textsOf("CHAT")["PAGE"][key], values); }

std::string senderName(const Value& message) {
    const Value name = worded(message)["Name"];
    if (!name) return isOfPlayer(message) ? common("NAMELESS") : text("SYSTEM");
    // Only the name is cut to longestName. The zone tag is put in front afterwards, so it does not
    // use up any of the 24.
    const Value zone = isOfOtherServer(message) ? ChatMod::getZoneNameTable(message["ServerId"])[1] : Value();
    return (zone ? "[" + zone.text() + "] " : "") + ChatMod::excerpt(name, longestName);
}

std::string wordsOf(const Value& message) {
    const std::string written = message["Text"].text();
    // The sign alone does not make an emoticon: without PayEmoticons in Ext, a typed "#12" is
    // shown as plain words.
    if (message["Ext"]["PayEmoticons"] && written.starts_with('#'))
        return "(" + emoticonName(Value(written.substr(1)).integer()) + ")";
    // The words of a share are drawn by chance, and are not to change with every look.
    if (!message["shownText"] || !message["Ext"]["msg_type"])
        message.set("shownText", ChatMod::parsingMsgText(worded(message)).text);
    return ChatMod::excerpt(message["shownText"], longestText);
}

void showConversation(Sheet& sheet, const std::shared_ptr<Feed>& feed) {
    const Value messages = feed->messages();
    const Feed::Source source = feed->source;
    // There are three states: known and silent, known not to have loaded, and not yet known, which
    // shows no words at all.
    if (const auto isKnown = feed->isKnown()) sheet.whenEmpty(*isKnown ? text("SILENCE") : common("NOT_LOADED"));
    else sheet.whenEmpty("");
    sheet.followEnd();
    if (feed->mayHaveEarlier()) {
        const auto tellFailure = [] { Module::toast(common("NOT_LOADED")); };
        // The lambda holds its own share of the feed, so the feed lives as long as the button can
        // be pressed.
        const auto ask = [=](const Done& done) { feed->askEarlier(done.after(tellFailure)); };
        sheet.row({.title = text("EARLIER"), .actions = {{common("VIEW"), ask, Action::plain}}});
    } else if (messages.size() > 0) {
        // Told only when there are messages, so that it does not stand over an empty conversation.
        sheet.row({.title = text("NO_EARLIER")});
    }
    sheet.rows(messages, messageRow);
    if (source.channel == CHAT::WORLD || source.channel == CHAT::WHOLE_AREA) addBanner(sheet);

    Input input{.placeholder = text("PLACEHOLDER"),
        .send = [source](const std::string& typed, Done done) { chatMod().sendMsg(addressed(source, typed), done); }};
    // Without a configured length the input keeps its plain placeholder and sets no limit of its
    // own.
    if (const Value most = ChatMod::longestMessage()) {
        input.placeholder = text("PLACEHOLDER_UP_TO", {{"{num}", most}});
        input.mostLetters = most.within(1, 1000);
    }
    sheet.input(std::move(input));
    if (ChatMod::getCanSeeEmoticonsCfg().size() > 0)
        sheet.button({.label = text("EMOTICONS"),
            .run = [source] { showEmoticons(source); },
            .style = Action::plain,
            .hasDot = source.channel == CHAT::WORLD && emoticonMod().getEmoticonsRed()});    // they are told of once
    addPacketButton(sheet, source.channel);
}
}
