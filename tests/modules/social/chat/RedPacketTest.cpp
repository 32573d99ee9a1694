/*
 * Plays the server for red packets and treasure boxes: a test calls a module, checks the request
 * that `agree` or `answer` hands back, and then looks at bag, resources, receipts and events.
 * Receipts reach the modules by two ways, replies and pushes, and the tests hold both to one list
 * per guid without doubles. A push counts only after the chat line that introduced its packet or
 * box, so the order of pushes matters. The constructor's login supplies the 100 silver and 5 gold
 * from which later sums start.
 */
#include "ChatFixture.h"
#include "enum/ITEMTYPE.h"
#include "modules/activities/season/SeasonRedPacketMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/social/chat/ChatBoxMod.h"
#include "modules/social/chat/UnlimitedPacketMod.h"
#include "modules/social/chat/openedGifts.h"
#include "sdkManager/SdkManager.h"
#include "value/lists.h"

using testing::ElementsAre;

namespace {
class RedPacketTest : public ChatFixture {
protected:
    RedPacketTest() {
        // The two packets of type 9042 differ in channel through `TcItemRed`, so a count for one
        // channel must leave the other packet out.
        enter(R"({"TbResources":{"Silvers":100,"Golds":5},"TbItem":[{"ItemType":9042,"ItemId":1,"Count":3},
            {"ItemType":9042,"ItemId":4,"Count":1},{"ItemType":9043,"ItemId":1,"Count":1}]})");
        setTable("TcItemType", R"([{"ItemType":9042,"CfgTable":"TcItemRed","KeyName":"RedId"},
            {"ItemType":203,"TypeName":"Gold"}])");
        setTable("TcItemRed", R"([{"RedId":1,"RedChannel":1},{"RedId":4,"RedChannel":4}])");
        for (const char* event : {"update_red_packet_receive_txt", "update_break_through_box",
                 "update_cross_naadam_box", "update_cross_siege_box"})
            eventManager().addEventListener(event, onReceipts);
    }

    static std::string guids(const Value& packets) {
        std::string all;
        for (const Value& packet : packets.items()) all += packet["RedGuid"].text();
        return all;
    }

    // The copy matters because a `Value` shares its content: without it, receipts added later
    // would show up in entries recorded earlier.
    Value told = Value::table();    // `boxData` as it was with each event
    Listener onReceipts{[this](Value event) { told.push(event["boxData"].copy()); }};
    int ended = 0;
    Callback<> end = [this] { ended++; };
};
}

TEST_F(RedPacketTest, APostedPacketLeavesTheBagAndShowsInItsChannel) {
    // Packet 4 belongs to channel 4, so the world channel counts 3 and not 4.
    EXPECT_EQ(RedPacketMod::getTypeRedPacket(RedPacketMod::getChannelType(CHAT::WORLD)->redChannel).count, 3);
    // This content is refused with a toast in both channels.
    RedPacketMod::Post post{
        .content = "much too long", .redId = 1, .redType = ITEMTYPE::RED_PACKET_ITEM, .listener = end};
    redPacketMod().sendRedPacketMsg(post);
    post.channel = CHAT::ALLIES;
    redPacketMod().sendRedPacketMsg(post);
    EXPECT_EQ(toasts().size(), 2u);
    post.content = "luck";
    redPacketMod().sendRedPacketMsg(post);
    EXPECT_EQ(toasts().size(), 2u) << "a player without a country cannot post there";
    EXPECT_FALSE(isAsked(18010));
    post.channel = {};

    // With the channel unset the packet goes to the world channel. The semicolon is sent in its
    // full-width form.
    post.content = "luck;";
    redPacketMod().sendRedPacketMsg(post);
    EXPECT_EQ(agree(18010, R"({"Id":1,"LeftItem":2,"Ext":{"RedGuid":"g","RedId":1}})")["RedText"], "luck；");
    EXPECT_EQ(heldIn(CHAT::WORLD)[1]["Ext"]["RedGuid"], "g");
    EXPECT_FALSE(redPacketMod().receiptsOf(CHAT::WORLD).of("g")) << "they have to be asked for";
    // The second reply has no `LeftItem`, so the bag keeps the 2 of the first.
    redPacketMod().sendRedPacketMsg(post);
    agree(18010, R"({"Id":2})");
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::RED_PACKET_ITEM, 1), 2);
    // Five posts were tried and two were sent; the refused ones never run the listener.
    EXPECT_EQ(ended, 2);
}

TEST_F(RedPacketTest, AGrabIsShownWhenItGainsOrIsTheFirst) {
    // The callback writes to a local by reference, so the reply has to be given before the lambda
    // returns. A packet of the allies is asked for, and its receipts are kept, under the
    // cross-server channel.
    const auto grab = [this](const char* guid, const char* reply) {
        bool isFirst = false;
        redPacketMod().getRedPacket({{"RedGuid", guid}, {"RedId", 4}, {"channel", CHAT::ALLIES}},
            [&](const Value& result) { isFirst = bool(result["IsFirstGet"]); });
        EXPECT_EQ(agree(18012, reply)["Channel"], CHAT::CROSS_SERVER);
        return isFirst;
    };
    // `GoldNum` is the new total and not the gain: silver goes from 100 to 130, and the same reply
    // given twice leaves it there.
    const char* silver = R"({"RedItemType":200,"RedItemId":0,"GoldNum":130,
        "RedInfo":[{"RoleGuid":"9","RedItemNum":5},{"RoleGuid":"7","RedItemNum":30}]})";
    EXPECT_TRUE(grab("a", silver));
    EXPECT_FALSE(grab("a", silver));
    EXPECT_TRUE(grab("empty", R"({"RedItemType":200,"RedItemId":0})"));
    // The repeat is no longer the first although the archive status of "empty" stays 0, so that
    // status cannot be what tells a first grab from a later one.
    EXPECT_FALSE(grab("empty", R"({"RedItemType":200,"RedItemId":0})"));
    EXPECT_EQ(roleMod().getResource("Silvers"), 130);
    EXPECT_EQ(archiveMod().getRedPacketStatus("a"), 1);
    EXPECT_EQ(archiveMod().getRedPacketStatus("empty"), 0);
    // The player is role "7", whose entry is the second in `RedInfo`, with 30.
    const auto share = RedPacketMod::judgeGetRed(redPacketMod().receiptsOf(CHAT::CROSS_SERVER).of("a"));
    EXPECT_TRUE(share && share->position == 2 && share->amount == 30);
}

TEST_F(RedPacketTest, ReceiptsAreAskedForOnceAndGrowByPushes) {
    push(301, line(1, CHAT::WORLD, 0, R"({"Ext":{"RedGuid":"live"}})"));
    // The repeated push for "live" adds nothing, and "unmet" has no chat line to belong to.
    for (const char* guid : {"live", "live", "unmet"}) push(303, {{"RedGuid", guid}, {"NickName", "Bo"}});
    told.clear();
    const Value own = Value::list({"live", "old"}), cross = Value::list({"far"});
    redPacketMod().getRedPacketReceiveData(own, cross, end);
    // A failed request is quiet and stores nothing, so the next call asks again.
    answer(18015, {{"Stat", 1}, {"Info", "no"}});
    redPacketMod().getRedPacketReceiveData(own, cross, end);
    // "live" is left out of the request because its receipts have been gathered since its chat
    // line arrived. "old" is missing from the reply and gets an empty list, which marks it as
    // known: the third call has nothing left to ask. Own and cross-server packets are told in
    // separate events.
    EXPECT_EQ(agree(18015, R"({"GlobalReceiveInfoDict":{"far":[{"NickName":"Al"}]}})")["RedGuidList"], R"(["old"])");
    EXPECT_TRUE(same(told, R"([{"live":[{"RedGuid":"live","NickName":"Bo"}],"old":[]},{"far":[{"NickName":"Al"}]}])"));
    redPacketMod().getRedPacketReceiveData(own, cross, end);
    EXPECT_FALSE(isAsked(18015));
    EXPECT_EQ(ended, 3);
    EXPECT_TRUE(toasts().empty());
}

TEST_F(RedPacketTest, UnlimitedPacketsWaitInOrderUntilTheyExpire) {
    UnlimitedPacketMod& packets = unlimitedPacketMod();
    packets.getUnLimitRedPacketView(end);
    // While the first request is open, a second call sends no other.
    packets.getUnLimitRedPacketView(end);
    answer(18042);
    EXPECT_FALSE(isAsked(18042));
    packets.getUnLimitRedPacketView(end);
    // The bare 7 is no packet and is skipped. "b" and "a" end in the same second, in this order,
    // to show how ties are settled.
    agree(18042, R"({"RedList":[{"RedGuid":"o","IsReceive":1,"EndTime":"2026-05-01 13:00:00"},7,
        {"RedGuid":"b","IsReceive":0,"EndTime":"2026-05-01 12:01:00"},
        {"RedGuid":"a","IsReceive":0,"EndTime":"2026-05-01 12:01:00"}]})");
    push(301, line(1, CHAT::WHOLE_AREA, -10, R"({"Ext":{"UnLimitRedGuid":"p","UnLimitRedId":1}})"));
    packets.sendUnLimitRedPacketMsg({.content = "luck", .channel = CHAT::WHOLE_AREA, .redId = 1, .redType = 9043});
    EXPECT_EQ(agree(18040, R"({"Id":2,"Ext":{"UnLimitRedGuid":"m","UnLimitRedId":1}})")["MessageId"], "season_chat");
    packets.sendUnLimitRedPacketMsg({.content = "luck", .channel = CHAT::WHOLE_AREA, .redId = 1, .redType = 9043});
    // A reply without a guid adds no packet, so the list has five: three from the reply, one
    // pushed and one posted.
    agree(18040, R"({"Id":"a reply without a guid"})");
    EXPECT_EQ(packets.getUnLimitRedPacketList()["RedBoxData"].size(), 5);
    // Unopened packets come first, the latest end leading: "m" was just posted and "p" is ten
    // seconds older. "a" and "b" tie and go by guid. "o" ends last of these but is opened, so it
    // closes the list.
    EXPECT_EQ(guids(packets.getUnLimitRedPacketList()["RedBoxData"]), "mpabo");
    EXPECT_EQ(chatMod().getLocalData("NewestUnlimitRed")["RemainTime"], 300);

    Heard heard{"update_red_packet_status_txt"};
    // "a" and "b" end at this very second and no longer count, which leaves "m" and "p".
    setNow("2026-05-01 12:01:00");
    packets.getUnLimitRedPacketList();
    EXPECT_EQ(packets.getUnLimitRedPacketList()["EffectNum"], 2);
    EXPECT_EQ(heard.take().size(), 2u);

    Value result;
    packets.getUnlimitRedPacket({.RedGuid = "m", .listener = [&](Value reply) { result = reply; }});
    // The first award serves as the critical one, and an empty list of texts gives text 1.
    agree(18041, R"({"RedGuid":"m","IsFirstOpen":true,"IsCrit":1,"AwardList":[[203,0,588]],"CritTextIdList":[]})");
    EXPECT_TRUE(same(picked(result, {"CritAward", "ShowCritId", "IsNotLimit"}),
        R"({"CritAward":[203,0,588],"ShowCritId":1,"IsNotLimit":true})"));
    // Opening "m" again pays nothing more: 5 + 588 = 593.
    packets.getUnlimitRedPacket({.RedGuid = "m"});
    agree(18041, R"({"RedGuid":"m","AwardList":[[203,0,588]]})");
    EXPECT_EQ(roleMod().getResource("Golds"), 593);
    // "m" now stands among the opened ones, behind "o", which ends later.
    EXPECT_EQ(guids(packets.getUnLimitRedPacketList()["RedBoxData"]), "pom");

    packets.getUnLimitRedPacketReceiveData(Value::list({"m", "p"}), end);
    EXPECT_EQ(agree(18043, R"({"UnLimitReceiveInfoList":["p"]})")["UnlimitRedIdList"], R"(["m","p"])");
    packets.getUnLimitRedPacketReceiveData(Value::list({"m", "p"}), end);
    EXPECT_EQ(ended, 3);

    // With a `RedId` and a channel the request is 19744 and not the 18041 used above. A refusal
    // runs `failListener`.
    packets.getUnlimitRedPacket({.RedGuid = "c", .RedId = 2, .Channel = CHAT::WHOLE_AREA, .failListener = end});
    EXPECT_EQ(answer(19744, {{"Stat", 1}, {"Info", "over"}})["RedId"], 2);
    EXPECT_EQ(ended, 4);
}

TEST_F(RedPacketTest, ACriticalNoticeIsWordedOnlyIfItIsSound) {
    setTable("TcRedCritText", R"([{"Id":1,"Text":"{name} won {item}"}])");
    // The player's name is itself a placeholder, and it must come out unchanged while the text's
    // own `{item}` is filled in.
    const std::string notice = UnlimitedPacketMod::setCritMsg(Value::list({203, 0, 588}), 99, "{item}");
    EXPECT_EQ(UnlimitedPacketMod::showCritMsg(1, notice), "{item} won 【Gold】*588");
    const char* plain = "Fortune smiled on me in a red packet!";
    // Text 2 is not in the table, so the plain sentence stands in.
    EXPECT_EQ(UnlimitedPacketMod::showCritMsg(2, notice), plain);
    // The notice comes as text, so it may be anything: no JSON, a bare number, an empty award, an
    // amount or a name of the wrong type, or nesting deep enough to exhaust a recursive parser.
    // The plain sentence answers each of these.
    for (const std::string& bad : {std::string("hello"), std::string("5"), std::string(R"([[],4,"Al"])"),
             std::string(R"([[203,0,"lots"],4,"Al"])"), std::string(R"([[203,0,1],4,{}])"), std::string(100000, '[')})
        EXPECT_EQ(UnlimitedPacketMod::showCritMsg(1, bad), plain) << bad.substr(0, 30);
}

TEST_F(RedPacketTest, AnOpenedBoxPaysAndIsRemembered) {
    using Open = void (ChatBoxMod::*)(const Value&, Reply);
    Heard heard{"update_siege_lord_share_box_num"};
    // The action number doubles as the guid, which gives each of the three boxes its own. The call
    // with an empty guid comes first, yet the request that gets answered carries the second call's
    // guid.
    for (const auto& [open, action] : {std::pair<Open, int>{&ChatBoxMod::getBreakThroughBox, 18013},
             {&ChatBoxMod::getCrossNaadamBox, 18035}, {&ChatBoxMod::getSiegeLordShareBox, 20236}}) {
        (chatBoxMod().*open)({}, {});
        (chatBoxMod().*open)(action, {});
        EXPECT_EQ(
            agree(action, R"({"RedBoxItemList":[[203,0,10]],"RedBoxInfo":[{"Name":"Me"}]})")["RedBoxGuid"], action);
        // The reply says `Name`, but the receipt is kept under `NickName`. Lists count from 1.
        EXPECT_EQ(chatBoxMod().getBoxReceipts(action)[1]["NickName"], "Me");
        EXPECT_EQ(archiveMod().getRedPacketStatus(action), 1);
    }
    EXPECT_EQ(heard.take().size(), 1u);
    chatBoxMod().getCrossSiegeBox("war", "chest", {});
    EXPECT_EQ(agree(15738, R"({"ChestItem":[[203,0,1]],"ReceiveInfo":[{}]})")["ServerIdList"], "[]");
    EXPECT_EQ(chatBoxMod().getChestReceipts("chest").size(), 1);
    // The awards add up: 5 + 3 * 10 + 1 = 36.
    EXPECT_EQ(roleMod().getResource("Golds"), 36);
}

TEST_F(RedPacketTest, ABoxReceiptIsKeptOnce) {
    // The box has not been announced yet, so this receipt is dropped.
    push(301, {{"ReBoxGuid", "b"}, {"NickName", "Early"}});
    push(301, line("box", CHAT::WORLD, 0, R"({"Ext":{"RedBoxGuid":"b"}})"));
    push(301, line("naadam", CHAT::WORLD, 0, R"({"Ext":{"CrossRedBoxGuid":"n"}})"));
    for (int i = 0; i < 2; i++) {
        push(301, {{"ReBoxGuid", "b"}, {"NickName", "Bo"}});
        push(301, {{"CrossRedBoxGuid", "n"}, {"Name", "Al"}});
    }
    // One event for each box: neither the early receipt nor the repeats are told.
    EXPECT_EQ(told.size(), 2);
    EXPECT_EQ(chatBoxMod().getBoxReceipts("n")[1]["NickName"], "Al");

    push(1310, {{"ChestUuid", "c"}, {"NickName", "Early"}, {"ServerId", 1}});
    push(301, line(1, CHAT::WORLD, 0, R"({"Ext":{"ChestUuid":"c"}})"));
    // The same name on another server is another player, so servers 1 and 2 make two receipts and
    // the last push repeats the first.
    for (const int server : {1, 2, 1}) push(1310, {{"ChestUuid", "c"}, {"NickName", "Bo"}, {"ServerId", server}});
    EXPECT_EQ(chatBoxMod().getChestReceipts("c").size(), 2);

    told.clear();
    chatBoxMod().getBreakThroughBoxData(Value::list({"b", "x", "y"}), end);
    // "b" is known from its pushes and not asked for again, but the event still covers the three
    // boxes together, with an empty list for the unanswered "y".
    EXPECT_EQ(agree(18014, R"({"ReceiveInfoDict":{"x":[{"NickName":"Cy"}]}})")["RedBoxGuidList"], R"(["x","y"])");
    EXPECT_TRUE(same(told, R"([{"b":[{"ReBoxGuid":"b","NickName":"Bo"}],"x":[{"NickName":"Cy"}],"y":[]}])"));
    chatBoxMod().getCrossSiegeBoxData(Value::list({"z"}), end);
    answer(15739, {{"Stat", 1}, {"Info", "quiet"}});
    chatBoxMod().getCrossNaadamBoxData(Value::list({"z"}), end);
    answer(18036, {{"Stat", 1}, {"Info", "loud"}});
    // A failure of the siege request stays silent and one of the naadam request shows a toast;
    // both still run the callback.
    EXPECT_THAT(toasts(), ElementsAre("loud"));
    EXPECT_EQ(ended, 3);
}

TEST_F(RedPacketTest, AReceiptTellsWhetherThePlayerHasOpenedIt) {
    sdkManager().getServerId = [] { return 3; };
    // A role guid decides where there is one, so "Me" with guid 8 is someone else. Without it the
    // nickname decides, and a chest receipt must match the server too.
    for (const auto& [receipt, isOwn] : {std::pair{R"({"RoleGuid":"7","NickName":"Bo"})", true},
             {R"({"RoleGuid":"8","NickName":"Me"})", false}, {R"({"NickName":"Me"})", true}, {"{}", false},
             {R"({"ChestReceiveNickName":"Me","ChestReceiveServerId":3})", true},
             {R"({"ChestReceiveNickName":"Me","ChestReceiveServerId":4})", false}}) {
        // The cases share the guid "box", so a new login has to clear the receipts of the case
        // before.
        enter();
        chatBoxMod().getCrossNaadamBoxData(Value::list({"box"}), {});
        answer(18036, {{"Stat", 0}, {"ReceiveInfoDict", {{"box", Value::list({Value::parse(receipt)})}}}});
        EXPECT_EQ(chat::isOpened("box"), isOwn) << receipt;
    }
}

TEST_F(RedPacketTest, APacketOfTheCelebrationPaysInTheChatAndIsOpenedOnItsPageToo) {
    const auto isOpenedThere = [] {
        return seasonRedPacketMod().getSeasonRedAwardStatus("c", SeasonRedPacketMod::Kind::timed);
    };
    EXPECT_FALSE(isOpenedThere());
    // One opening has to mark the packet in both places, the season's list and the chat.
    unlimitedPacketMod().getUnlimitRedPacket(
        {.RedGuid = "c", .RedId = 1, .Channel = CHAT::CELEBRATION_WHOLE_AREA, .listener = {}});
    agree(19744, R"({"AwardList":[[203,0,40]]})");
    EXPECT_EQ(roleMod().getResource("Golds"), 45);
    EXPECT_TRUE(isOpenedThere() && chat::isOpened("c"));
    seasonRedPacketMod().setSeasonRedAwardStatus("d", SeasonRedPacketMod::Kind::timed);
    EXPECT_TRUE(chat::isOpened("d")) << "the list of the season tells it";
}

TEST_F(RedPacketTest, AReplyFromBeforeTheLastReceiptsForgetsNone) {
    push(301, line("box", CHAT::WORLD, 0, R"({"Ext":{"CrossRedBoxGuid":"b"}})"));
    push(301, {{"CrossRedBoxGuid", "b"}, {"Name", "Al"}});
    chatBoxMod().getCrossNaadamBox("b", {});
    // These arrive while the request is open, so the reply, which lists just "Al", is older than
    // they are. They name the box by another key than its chat line did, yet land in the same
    // list.
    for (const char* name : {"Bo", "Cy"}) push(301, {{"ReBoxGuid", "b"}, {"NickName", name}});
    const int held = chatBoxMod().getBoxReceipts("b").size();
    agree(18035, R"({"RedBoxInfo":[{"Name":"Al"}]})");
    // Makes sure the pushes were stored; otherwise the comparison after it would prove nothing.
    EXPECT_GT(held, 1);
    EXPECT_EQ(chatBoxMod().getBoxReceipts("b").size(), held);
}
