/*
 * Checks where a chat line ends up, whichever way it comes in: by push, as the answer to a
 * request, or through addMsg. A line is first given its channel, or dropped if it belongs to a
 * conversation the player is not in, then checked against the shield lists and stored by time
 * without duplicates. Only after that do announcements, unread counts and badges follow from it.
 * The cases share the modules' state, so they enter the game anew or clean a channel where they
 * need a fresh start.
 */
#include "ChatFixture.h"
#include "engine/Timer.h"
#include "modules/activities/season/SeasonCelebrationMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/social/chat/ChatFriendMod.h"
#include "modules/social/chat/ChatShieldMod.h"
#include "modules/social/chat/placement.h"
#include "value/lists.h"

#include <random>

using ChatRoutingTest = ChatFixture;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {
// A conversation is named by country id and number joined with an underscore, so this player
// belongs to 40_2, temp_5_3 and temp_6_4, besides reign and place_1. The tables below are built
// around these names.
chat::Memberships citizen() {
    return {
        .allies = {40, 2}, .siege = {"temp_5", 3}, .island = {"temp_6", 4}, .ascendId = "reign", .palaceId = "place_1"};
}
}

TEST_F(ChatRoutingTest, AMessageReachesItsChannelOnceInWhateverOrderItIsBrought) {
    // The seed is fixed so that a failing order comes up again on the next run.
    std::mt19937 chance(7);
    for (int round = 0; round < 40; round++) {
        enter(inSeason);
        const Value crit = line("crit", CHAT::WHOLE_AREA, -4, R"({"Ext":{"CritTextId":1}})");
        const Value foreign = line("foreign", CHAT::CROSS_SERVER, -3, R"({"MessageId":"place_8"})");
        const Value mine = line("mine", CHAT::WORLD, -2, R"({"RoleGuid":"7"})"), old = line("old", "world", -9);
        const Value whisper = line("whisper", CHAT::WHISPER, -5, R"({"to_role":"7","Ext":{"WHISPER":1}})");
        // The copy is taken before anything is delivered, because a Value shares its content: if
        // filing a line changed it in place, all would change too, and the last check would see
        // it.
        const Value all = Value::list({crit, foreign, mine, old, whisper}), asSent = all.copy();
        // Both requests go out before the shuffle, since their answers are among the ways being
        // shuffled and need a request to answer.
        chatMod().sendMsg({.content = "hello"});
        chatMod().getNewMsg({.channeList = Value::list({CHAT::WORLD})});
        // Nine deliveries in all: two answers, two identical batches and five single pushes. The
        // line called mine comes five times, and old even twice within one answer.
        std::vector<std::function<void()>> ways = {[&] { agree(18001, R"({"Id":"mine"})"); },
            [&] {
                answer(18003, {{"Stat", 0}, {"MsgList", Value::list({mine, old, old})}});
            },
            [&] { chatMod().addMsg(all); }, [&] { chatMod().addMsg(all); }};
        for (const Value& message : all.items()) ways.emplace_back([message] { push(301, message); });
        std::ranges::shuffle(ways, chance);
        for (const auto& bring : ways) bring();

        const std::string heard = announced();
        // The foreign line is left out of this list because place_8 is not a palace of this
        // player; the empty third part of the check on the stores says the same.
        for (const char* id : {"crit", "mine", "old", "whisper"}) {
            EXPECT_NE(heard.find(id), heard.npos) << id;
            // The first and the last place of the id are the same only if it was announced exactly
            // once.
            EXPECT_EQ(heard.find(id), heard.rfind(id)) << heard;
        }
        EXPECT_EQ(held(CHAT::WORLD) + "," + held(CHAT::WHOLE_AREA) + "," + held(CHAT::PALACE), "old mine,crit,");
        // The line old was sent with the channel spelled "world". It is stored under CHAT::WORLD,
        // and the spelling it came with is kept in oldChannel.
        EXPECT_EQ(heldIn(CHAT::WORLD)[1]["oldChannel"], "world");
        EXPECT_EQ(chatFriendMod().getLoveFriendChatUnreadNum("9"), 1);
        EXPECT_TRUE(all.sameContent(asSent)) << "others read the same push";
    }
}

TEST_F(ChatRoutingTest, TheCrossServerChannelIsToldApartByConversationsAndExtras) {
    // A red packet is tied to a channel by these tables: box 1 and RedId 3 may show in the
    // cross-server channel, while RedId 4 belongs to the allies and is dropped when its
    // conversation is cup.
    setTable("TcRedBoxCfg", R"([{"RedBoxId":1,"RedBoxType":2},{"RedBoxId":8,"RedBoxType":18}])");
    setTable("TcItemType", R"([{"ItemType":9042,"CfgTable":"TcItemRed","KeyName":"RedId"}])");
    setTable("TcItemRed", R"([{"RedId":3,"RedChannel":3},{"RedId":4,"RedChannel":4}])");
    const char* dropped = "dropped";
    // Extras must agree with the conversation, not replace it: 40_2 with CountryId 1 is dropped,
    // and so is reign with the player's own country. Without a MessageId the extras decide alone.
    // Ids match as text or number, so AlliesId "40" equals 40. A tower box stays cross-server
    // whatever country it names.
    for (const auto& [json, channel] : std::initializer_list<std::pair<const char*, const char*>>{
             {R"({"MessageId":"cup"})", CHAT::CROSS_SERVER},
             {R"({"MessageId":"reign"})", CHAT::SAINT_REIGN},
             {R"({"MessageId":"place_1"})", CHAT::PALACE},
             {R"({"MessageId":"place_2"})", dropped},
             {R"({"MessageId":"40_2"})", CHAT::ALLIES},
             {R"({"MessageId":"40_3"})", dropped},
             {R"({"MessageId":"temp_5_3"})", CHAT::TEMP_ALLIES},
             {R"({"MessageId":"temp_6_4"})", CHAT::TEMP_ALLIES},
             {R"({"MessageId":"temp_6_1"})", dropped},
             {R"({"Ext":{"CrossCeladonMsgType":1,"AlliesId":"40"}})", CHAT::ALLIES},
             {R"({"Ext":{"CrossCeladonMsgType":1,"AlliesId":41}})", dropped},
             {R"({"MessageId":"cup","Ext":{"RedBoxCfgId":1}})", CHAT::CROSS_SERVER},
             {R"({"MessageId":"40_2","Ext":{"RedBoxCfgId":8,"AlliesId":41}})", dropped},
             {R"({"Ext":{"AlliesId":40,"CountryId":2}})", CHAT::ALLIES},
             {R"({"Ext":{"AlliesId":"temp_5","CountryId":3}})", CHAT::TEMP_ALLIES},
             {R"({"MessageId":"40_2","Ext":{"AlliesId":40,"CountryId":1}})", dropped},
             {R"({"MessageId":"reign","Ext":{"AlliesId":40,"CountryId":2}})", dropped},
             {R"({"MessageId":"cup","Ext":{"RedId":3}})", CHAT::CROSS_SERVER},
             {R"({"MessageId":"cup","Ext":{"RedId":4}})", dropped},
             {R"({"MessageId":"40_2","Ext":{"RedId":4}})", CHAT::ALLIES},
             {R"({"Ext":{"TowerRedBoxGuid":"t","AlliesId":40,"CountryId":1}})", CHAT::CROSS_SERVER},
         }) {
        const Value message = line(1, CHAT::CROSS_SERVER, 0, json);
        // placeCrossMessage answers whether the line is for this player and writes the channel it
        // found into the line itself, so Channel means something only after a true result.
        EXPECT_EQ(chat::placeCrossMessage(message, citizen()) ? message["Channel"].text() : dropped, channel) << json;
    }
    const Value nameless = line(1, CHAT::CROSS_SERVER);
    // With empty memberships, an absent conversation must not be taken for a match with the
    // country or palace the player lacks.
    EXPECT_TRUE(chat::placeCrossMessage(nameless, {}));
    EXPECT_EQ(nameless["Channel"], CHAT::CROSS_SERVER) << "no conversation is not that of a player without a country";
}

TEST_F(ChatRoutingTest, NoticesGetTheirWordsAndNamesAreNoPlaceholders) {
    // The first row puts a placeholder into a name: it has to come out literally, so filled-in
    // values must not be searched for placeholders again. Type 11 has no wording of its own and
    // keeps the text it was sent with. The first row spells out std::pair because the type of the
    // list is deduced.
    for (const auto& [json, text] : {
             std::pair{R"({"AlliesMsgType":"7","KickOutName":"{adminName}","AdminName":"Bo"})",
                 "{adminName} was banished by Bo."},
             {R"({"AlliesMsgType":9,"CountryName":"Tang"})", " has renamed the country Tang."},
             {R"({"AlliesMsgType":1})", "The campaign is over, and the country is founded."},
             {R"({"AlliesMsgType":11})", "hello"},
         }) {
        // The Value is const, but its content can still be set; placeCrossMessage relies on this
        // too when it fills in the text and the sender.
        const Value message = line(1, CHAT::CROSS_SERVER, 0, R"({"MessageId":"40_2"})");
        message.set("Ext", Value::parse(json));
        message["Ext"].set("AlliesId", 40);
        EXPECT_TRUE(chat::placeCrossMessage(message, citizen()));
        EXPECT_EQ(message["Text"], text);
        EXPECT_EQ(message["RoleGuid"], "system");
        EXPECT_EQ(bool(message["NotShowTime"]), message["Ext"]["AlliesMsgType"] == 1);
    }

    setTable("TcRedBoxCfg", R"([{"RedBoxId":2,"Desc":"war chest"}])");
    // The conversation comes from Alliance here, as the line has no MessageId. Markers in the
    // nickname survive untouched, and the double space in the expected text is where a missing
    // value was filled in as nothing.
    file(line("box", CHAT::CROSS_SERVER, 0,
        R"({"Alliance":"temp_5_3","Ext":{"SiegelordChatType":2,"NickName":"#{bag}#","RedBoxCfgId":2}})"));
    const Value box = heldIn(CHAT::TEMP_ALLIES)[1];
    EXPECT_EQ(box["Text"], "#{bag}# of  shares a war chest.");
    EXPECT_EQ(box["MessageId"], "temp_5_3");

    // CurRing equals TotalRings, 4 of 4, which selects the wording for the last round.
    file(line("ring", CHAT::WHOLE_AREA, 0, R"({"Ext":{"ReportType":1,"SeasonId":3,"TotalRings":4,"CurRing":4}})"));
    EXPECT_EQ(heldIn(CHAT::WHOLE_AREA)[1]["Name"], "Season Herald");
    EXPECT_EQ(heldIn(CHAT::WHOLE_AREA)[1]["Text"], "The last round of season 3 has begun. Now or never!");
}

TEST_F(ChatRoutingTest, ShieldedAndSilencedSendersAreNotSeen) {
    chatShieldMod().inquireShieldListMsg({});
    agree(14003, R"({"RoleShieldList":[{"RoleGuid":"a","ServiceId":11},{"RoleGuid":"b"}],
        "CrossRoleShieldList":[{"ShieldRoleGuid":"c","ShieldServiceId":"12"}]})");
    // None of the next senders is a, b or c. The first is hidden because its ServiceId "11" equals
    // the 11 listed beside a, the second by the 12 listed beside c, and the third because c is
    // named as RedSender. Text and number compare equal.
    file(line("own", CHAT::WORLD, 0, R"({"ServiceId":"11"})"));
    file(line("cross", CHAT::WORLD, 0, R"({"ServiceId":12})"));
    file(line("packet", CHAT::WORLD, 0, R"({"ServiceId":1,"Ext":{"RedSender":"c"}})"));
    // A line in the channel "shield" is hidden from others, but its own writer, 7, still sees it
    // among the world's lines.
    file(line("silenced", "shield"));
    file(line("plain", CHAT::WORLD, 1));
    file(line("me", "shield", 2, R"({"RoleGuid":7})"));
    EXPECT_EQ(held(CHAT::WORLD), "plain me");

    file(line("heard", CHAT::ALLIANCE, 5, R"({"RoleGuid":"d"})"));
    archiveMod().saveLocalTouchTime(CHAT::ALLIANCE, 1);
    EXPECT_TRUE(chatMod().judgeAllianceChatUnread());
    // The line from d is already stored when d is shielded, so unread lines have to be judged
    // against the shield list at the time of asking.
    chatShieldMod().shieldOneMsg({{"RoleGuid", "d"}}, {});
    agree(14002, "{}");
    EXPECT_FALSE(chatMod().judgeAllianceChatUnread()) << "what he is not shown is not unread";
}

TEST_F(ChatRoutingTest, PushesOfOtherServersAndGroupsAreDroppedButTheirHistoryIsHeld) {
    enter(inCrossEvent);
    // Only pushes are sorted by server: "near" names the player's own as text and is kept, "far"
    // is dropped, while "pulled" has the same foreign server but comes as history and stays.
    push(301, line("near", CHAT::CROSS_SERVER, 0, R"({"ServerId":"2"})"));
    push(301, line("far", CHAT::CROSS_SERVER, 1, R"({"ServerId":3})"));
    file(line("pulled", CHAT::CROSS_SERVER, 2, R"({"ServerId":3})"));
    EXPECT_EQ(held(CHAT::CROSS_SERVER), "near pulled");

    enter(inSeason);
    // The group can stand in Team or in MessageId; 3_2_5 is the player's own and 3_2_6 is not.
    push(301, line("ours", CHAT::SUB_AREA, 0, R"({"Team":"3_2_5"})"));
    push(301, line("theirs", CHAT::SUB_AREA, 0, R"({"MessageId":"3_2_6"})"));
    EXPECT_EQ(held(CHAT::SUB_AREA), "ours");
}

TEST_F(ChatRoutingTest, TheCelebratedKingIsHeldButFliesApart) {
    enter(inSeason);
    seasonMod().getSeasonActivityData().merge({{"NationKingData", {{"KingGuid", "king"}}}});
    // The MessageId "feast" sends a whole-area line to the celebration channel, where all three
    // lines below are held.
    push(301, line("guest", CHAT::WHOLE_AREA, -2, R"({"MessageId":"feast"})"));
    push(301, line("royal", CHAT::WHOLE_AREA, -1, R"({"MessageId":"feast","RoleGuid":"king"})"));
    // With the switch off a line is still stored and announced, but no longer queued to fly across
    // the screen, which is why the queue is empty after guest.
    chatMod().setGetCelebrationSwitchStatus(false);
    push(301, line("unseen", CHAT::WHOLE_AREA, -1, R"({"MessageId":"feast"})"));
    chatMod().getNewMsg({.channeList = Value::list({CHAT::CELEBRATION_WHOLE_AREA})});
    EXPECT_EQ(announced(), "new(guest)new()new(unseen)earlier(guest unseen)");
    EXPECT_EQ(held(CHAT::CELEBRATION_WHOLE_AREA), "guest royal unseen");
    // The king's lines wait in a queue of their own and are announced as an empty list. Each call
    // takes one entry out, so the order of these checks matters.
    EXPECT_EQ(seasonCelebrationMod().getNextSeasonCelebrateHolderChatData()["Id"], "royal");
    EXPECT_EQ(seasonCelebrationMod().getNextSeasonCelebrateChatData()["Id"], "guest");
    EXPECT_FALSE(seasonCelebrationMod().getNextSeasonCelebrateChatData());
}

TEST_F(ChatRoutingTest, AFullChannelKeepsTheLastMinuteAndCountsWhatItHolds) {
    for (int i = 1; i <= 100; i++) file(line(i, CHAT::WORLD, i * 10));
    push(302, {{"MsgId", 50}, {"Channel", CHAT::WORLD}});
    file(line(101, CHAT::WORLD, 1010));
    EXPECT_EQ(heldIn(CHAT::WORLD).size(), 100) << "the withdrawn one does not count";
    file(line("other", CHAT::ALLIANCE, 0));
    chatMod().addMsg(Value::list({line(103, CHAT::WORLD, 5000), line(102, CHAT::WORLD, 1020)}));
    EXPECT_EQ(held(CHAT::WORLD), "96 97 98 99 100 101 102 103");
    EXPECT_EQ(held(CHAT::ALLIANCE), "other");

    // Dividing by 5 puts the 150 lines on seconds 0 to 29, so the one-minute rule keeps them all
    // although they exceed 100.
    for (int i = 0; i < 150; i++) file(line(1000 + i, CHAT::TEAM, i / 5));
    EXPECT_EQ(heldIn(CHAT::TEAM).size(), 150) << "all within a minute";
    int second = 6000;
    expectNothingLeft(
        [&] {
            chatMod().cleanChannelMsg(Value::list({CHAT::WORLD}));
            for (int i = 0; i < 101; i++, second += 100) push(301, line(second, CHAT::WORLD, second));
        },
        5);
}

TEST_F(ChatRoutingTest, AnAllysCallFromTheBoardLightsItsHelpButton) {
    enter(R"({"TbRole":{"AllianceId":5},"TbAlliance":{"Id":5}})");
    crossMonopolyMod().updateCrossMonopolyRoleDate({{"AllianceId", 5}});
    // Type 1 on the same channel leaves the button dark; only type 2 lights it.
    push(301, line(1, CHAT::ALLIANCE, 0, R"({"Ext":{"CrossMonopolyMsgType":1}})"));
    EXPECT_FALSE(crossMonopolyMod().getRedDotData()["AssistRed"]);
    push(301, line(2, CHAT::ALLIANCE, 0, R"({"Ext":{"CrossMonopolyMsgType":2}})"));
    EXPECT_TRUE(crossMonopolyMod().getRedDotData()["AssistRed"]);
}

TEST_F(ChatRoutingTest, BadgesLightForWhatOthersWroteSinceTheLastVisit) {
    Heard heard{"cross_fight_mini_chat_red", "cross_chess_show_chat_red", "cross_season_main_dialog_mini_chat_red",
        "cross_season_main_dialog_show_bubble", "cross_monopoly_main_dialog_mini_chat_red", "update_red_dot"};
    Value summary;
    const Listener onSummary([&](Value event) { summary = event; });
    eventManager().addEventListener("alliance_friend_chat_update_prompt", onSummary);

    // Three lines that must not light a badge: one by the player, one filed without a push, and
    // one in a channel whose notices are switched off.
    push(301, line(1, CHAT::LEAGUE, 0, R"({"RoleGuid":7})"));
    file(line(2, CHAT::TEAM));
    chatMod().setShieldList(CHAT::LEAGUE, true);
    push(301, line(3, CHAT::LEAGUE));
    EXPECT_THAT(heard.take(), IsEmpty());
    chatMod().setShieldList(CHAT::LEAGUE, false);
    push(301, line(4, CHAT::LEAGUE));
    push(301, line(5, CHAT::TEAM));
    EXPECT_THAT(heard.take(), ElementsAre("cross_fight_mini_chat_red", "cross_chess_show_chat_red"));

    archiveMod().saveLocalTouchTime(CHAT::ALLIANCE);
    file(line(6, "2", 0));
    EXPECT_FALSE(summary["allianceChatRed"]);
    EXPECT_FALSE(chatMod().judgeAllianceChatUnread());
    chatMod().addMsg(
        Value::list({line(7, "2", 9), line(8, "2", 5, R"({"RoleGuid":7})"), line(9, CHAT::FRIENDLY_COUNTRY)}));
    EXPECT_EQ(summary["allianceNewMsgTime"], dateToSec("2026-05-01 12:00:05"));
    EXPECT_TRUE(summary["allianceChatRed"] && summary["friendChatRed"]);
    EXPECT_TRUE(same(summary["haveMsgFriendList"], R"(["9"])"));
    EXPECT_TRUE(chatMod().judgeAllianceChatUnread());
    EXPECT_THAT(heard.take(), IsEmpty()) << "the player has no alliance in the monopoly";

    push(301, line(10, CHAT::WHOLE_AREA, 5, R"({"SmallHeadId":1})"));
    EXPECT_THAT(heard.take(), ElementsAre("cross_season_main_dialog_mini_chat_red",
                                  "cross_season_main_dialog_show_bubble", "cross_season_main_dialog_mini_chat_red"));
    push(301, line(11, CHAT::WHOLE_AREA, 4, R"({"SmallHeadId":1})"));
    EXPECT_EQ(seasonMod().getSeasonLocalData("SeasonBubbleMsg")["Id"], 10);
    EXPECT_TRUE(seasonMod().getSeasonMiniChatRed());

    heard.take();
    file(line(12, CHAT::WHISPER));
    // A whisper lights its red dot only when the timer has advanced by 300: nothing at 299, the
    // event at the next step.
    timer().advance(299);
    EXPECT_THAT(heard.take(), IsEmpty());
    timer().advance(1);
    EXPECT_THAT(heard.take(), ElementsAre("update_red_dot"));
}

TEST_F(ChatRoutingTest, NoRecordOfAStrangerCostsAnotherMessage) {
    // Values a field may hold against expectation: wrong types, a nested null, a byte that is not
    // valid UTF-8 beside a marker, and 1e300, which fits no integer type and must not be converted
    // to one unchecked.
    const Value odd[] = {Value::table(), Value::parse(R"([[1],{"a":null}])"), "\xA9#{x}#", 1e300, -1, true, false};
    int id = 0;
    for (const char* channel :
        {CHAT::WORLD, CHAT::CROSS_SERVER, CHAT::WHOLE_AREA, CHAT::WHISPER, CHAT::FRIENDLY_COUNTRY})
        for (const Value& value : odd) {
            for (const char* field : {"Id", "Time", "Ext", "Text", "RoleGuid", "MessageId", "Channel", "to_roles",
                     "friendRid", "ReBoxGuid", "ClientMsgType"}) {
                // One field at a time is spoiled and the rest stays sound, so that handling gets
                // as far as the spoiled field instead of stopping at an earlier one.
                const Value message = line(++id, channel);
                message.set(field, value);
                push(301, message);
            }
            for (const char* extra : {"CritTextId", "ReportType", "RedId", "RedBoxCfgId", "RedGuid", "ChestUuid",
                     "UnLimitRedGuid", "AlliesId", "SiegelordChatType", "BossGuid"}) {
                const Value message = line(++id, channel);
                message.make("Ext").set(extra, value);
                push(301, message);
            }
            // Here the whole body of the push is the odd value, not a record with one odd field.
            for (const int number : {301, 302, 303, 1310}) push(number, value);
        }
    // The first two entries are no records at all; they are skipped, and the sound line after them
    // is still stored.
    chatMod().addMsg(Value::list({5, "text", line("sound", CHAT::GLOBAL)}));
    EXPECT_EQ(held(CHAT::GLOBAL), "sound");
}
