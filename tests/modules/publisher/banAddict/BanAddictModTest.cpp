/*
 * Tests the limits on play time for young players: who counts as adult, how long play may last,
 * when the session ends and who may chat. The adult flag comes from the publisher's check, the
 * account or the server's answer to action 101, depending on the app and the switches. Flag and
 * times live in banAddictMod() and feed the play limit, the chat permission, the boxes and the
 * text on the stage. The fixture stands in for the SDK, so a test sets its members first and then
 * runs check(), play() or login().
 */
#include "modules/publisher/banAddict/BanAddictMod.h"

#include "ClientTest.h"
#include "engine/DeviceClock.h"
#include "engine/display/Stage.h"
#include "modules/player/role/RoleMod.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"
#include "ui/BanAdditctUi.h"
#include "ui/PlayTimeText.h"

namespace {
constexpr int official = 1010, retail = 1011, other = 1001;

class BanAddictModTest : public ClientTest {
protected:
    BanAddictModTest() {
        SdkManager& sdk = sdkManager();
        // These functions read the fixture's members when they are called, so a test can change
        // app, scene or status after construction and the next check sees it.
        sdk.getCurrentRegionId = [this] { return Value(app); };
        sdk.getSceneSwitch = [this] { return Value(scene); };
        sdk.getAuthSwitch = [this] { return Value(realNames); };
        sdk.getRetailId = [this] { return Value(shop); };
        sdk.isClentAuthOpen = [this] { return Value(asksAccount); };
        sdk.authentication = [this](SdkManager::Answer answer) { answer(status); };
        process<DeviceClock>().seconds = [this] { return device; };
    }

    // None while there is no answer
    Value check(bool isBackground = false) {
        const auto told = std::make_shared<Value>();    // a late answer comes after this function
        // The flag is written through the shared pointer. If the module has to ask the server, the
        // callback has not run yet and the returned value is still empty.
        banAddictMod().getIsAdult([told](const Value& flag) { *told = flag; }, isBackground);
        return *told;
    }

    // What is left of the session after the service's answer: 0 or the box that tells why it ended.
    int play(const char* reply) {
        // Both counts are taken before the request, so the differences belong to this reply alone.
        // A box must go with exactly one step of loginCount, and a reply without a box must leave
        // the session running.
        const int session = runtime().loginCount;
        const std::size_t boxes = banAdditctUi().shownBans().size();
        banAddictMod().syncAntiAddictionServer({}, true);
        answer(101, Value::parse(reply));
        const std::size_t shown = banAdditctUi().shownBans().size() - boxes;
        EXPECT_EQ(runtime().loginCount - session, int(shown)) << reply;
        EXPECT_LE(shown, 1u) << reply;
        return shown ? banAdditctUi().shownBans().back() : 0;
    }

    int app = official, scene = 1, realNames = 1, shop = 2;
    bool asksAccount = true;
    Value status = {{"statusCode", 2}};
    std::int64_t device = 1000;
};
}

TEST_F(BanAddictModTest, ThePublishersCheckTellsWhoIsAdult) {
    asksAccount = false;
    struct Case {
        const char* status;
        int realNames;
        Value flag;
    };
    // Status 2 and 3 mean adult (1) and status 1 means young (0). Status 0 gives -1 with the name
    // check on and -2 with it off, and a missing status gives -2. With isError the callback gets
    // false, whatever the status says.
    for (const auto& [given, isOn, flag] : {Case{R"({"statusCode":2})", 0, 1}, Case{R"({"statusCode":3})", 1, 1},
             Case{R"({"statusCode":1})", 1, 0}, Case{R"({"statusCode":0})", 1, -1}, Case{R"({"statusCode":0})", 0, -2},
             Case{"{}", 1, -2}, Case{R"({"statusCode":2,"isError":true})", 1, false}}) {
        status = Value::parse(given);
        realNames = isOn;
        EXPECT_EQ(check(), flag) << given;
    }
    // The flag still has the -2 of the case before the error; the failed reply's status 2 did not
    // turn it into 1.
    EXPECT_EQ(banAddictMod().getAdultFlag(), -2) << "a failure changes nothing";
}

TEST_F(BanAddictModTest, TheAccountTellsWhereNoServiceDoes) {
    // With the scene switch off the flag is taken from the account: IsAdult 1 gives 1, 2 gives 0,
    // and 0 or no account gives -1. An unknown 9 yields an empty value.
    scene = 0;
    for (const auto& [account, flag] : std::vector<std::pair<const char*, Value>>{{R"({"IsAdult":0})", -1},
             {R"({"IsAdult":1})", 1}, {R"({"IsAdult":2})", 0}, {R"({"IsAdult":9})", {}}, {"null", -1}}) {
        sdkManager().getAuthAccountInfo = [given = Value::parse(account)] { return given; };
        EXPECT_EQ(check(), flag) << account;
    }
}

TEST_F(BanAddictModTest, TheServiceTellsWhoIsAdultAndHowLongToPlay) {
    struct Case {
        const char* reply;
        int box, flag;
        BanAddictMod::Seconds total, left;
    };
    // The total is online_time plus left_time, so 600 and 3000 make 3600. Identity types 1, 2 and
    // 3 become flags -1, 0 and 1; without a type the flag is -2. Codes 219, 202 and 500 set no
    // times and end nothing, even where can_still_play is false. Code 217 shows box 287 while time
    // is left and 288 at zero, and 232 shows its own number. Code 0 also ends play, with 288, if
    // no time is left or play is refused.
    for (const auto& [reply, box, flag, total, left] :
        {
            Case{R"({"code":219,"data":{"left_time":0}})", 0, -2, {}, {}},
            Case{R"({"code":202,"data":{"identity_type":2,"left_time":0,"can_still_play":false}})", 0, 0, {}, {}},
            Case{R"({"code":500})", 0, -2, {}, {}},
            Case{R"({"code":0,"data":{"identity_type":1,"online_time":600,"left_time":3000}})", 0, -1, 3600, 3000},
            Case{R"({"code":0,"data":{"identity_type":3,"online_time":1200,"left_time":0}})", 288, 1, 1200, 0},
            Case{R"({"code":217,"data":{"identity_type":1,"online_time":3000,"left_time":600,"can_still_play":false}})",
                287, -1, 3600, 600},
            Case{R"({"code":217,"data":{"left_time":0,"can_still_play":false}})", 288, -2, 0, 0},
            Case{R"({"code":232,"data":{"can_still_play":false}})", 232, -2, 0, 0},
            Case{R"({"code":0,"data":{"can_still_play":false}})", 288, -2, 0, 0},
        }) {
        EXPECT_EQ(play(reply), box) << reply;
        EXPECT_EQ(banAddictMod().getAdultFlag(), flag) << reply;
        EXPECT_EQ(banAddictMod().getTotalPlayTime(), total) << reply;
        EXPECT_EQ(banAddictMod().getLeftPlayTime(), left) << reply;
    }
}

TEST_F(BanAddictModTest, TheServiceIsAskedOnceAMinuteUnlessItSaidStop) {
    EXPECT_FALSE(check()) << "no answer yet";
    answer(101, Value::parse(R"({"code":0,"data":{"identity_type":3,"left_time":900}})"));
    // 59 seconds after the answer a background check is served from the stored flag. After the
    // next answer the clock moves by a full 60, which is enough to ask again.
    device += 59;
    EXPECT_EQ(check(true), 1) << "from memory";
    EXPECT_FALSE(check(false)) << "a login wants to know it now";
    answer(101, {{"code", 0}});
    device += 60;
    EXPECT_FALSE(check(true));
    answer(101, {{"code", 219}});
    device += 600;
    // Code 219 stops background requests, so even 600 seconds later the check answers at once with
    // the stored -2.
    EXPECT_EQ(check(true), -2);
    // A forced request still goes out after the stop, and its code 0 lifts the stop for the check
    // below.
    EXPECT_EQ(play(R"({"code":0})"), 0);
    device -= 5000;
    EXPECT_FALSE(check(true)) << "a clock that was set back delays nothing";
}

TEST_F(BanAddictModTest, ALoginGoesOnWhereNobodyCanTell) {
    app = other;
    EXPECT_EQ(check(), -2);
    EXPECT_TRUE(banAddictMod().getChatAuthFlag());
}

TEST_F(BanAddictModTest, ThePublishersCountMayAllowLess) {
    // The publisher counts in minutes: 50 are 3000 seconds, which leaves 600 of the 3600.
    sdkManager().getDuration = [](SdkManager::Answer answer) { answer({{"statusCode", 0}, {"duration", 50}}); };
    banAddictMod().setTotalPlayTime("3600");
    banAddictMod().updateSDKTime();
    // 900 is cut to those 600, 300 is less and stands, and a text that is no number leaves the
    // 300. The online time is then 3600 - 300 = 3300.
    for (const auto& [given, left] : {std::pair{"900", 600}, {"300", 300}, {"soon", 300}}) {
        banAddictMod().setLeftPlayTime(given);
        EXPECT_EQ(banAddictMod().getLeftPlayTime(), left) << given;
    }
    EXPECT_EQ(banAddictMod().getOnlineTime(), 3300);
    // Reaching zero shows the box and drops the publisher's count, so the 900 set next is taken
    // whole.
    banAddictMod().setLeftPlayTime("0");
    EXPECT_EQ(banAdditctUi().shownBans(), std::vector<int>{288});
    banAddictMod().setLeftPlayTime("900");
    EXPECT_EQ(banAddictMod().getLeftPlayTime(), 900) << "the next player has not played yet";
}

TEST_F(BanAddictModTest, ANoticeIsShownOnceForEachRule) {
    Value notice;
    sdkManager().limitNotify = [&](SdkManager::Answer answer) { answer(notice); };
    // The expected number is a running total. Nothing is shown without a rule family or with a
    // status other than 0, even when forced. The second "night" adds nothing, a forced one is
    // shown again, and "day" counts as a rule of its own.
    for (const auto& [given, isForced, shown] : {std::tuple{"null", false, 0}, {R"({"statusCode":0})", true, 0},
             {R"({"statusCode":1,"ruleFamily":"night"})", true, 0},
             {R"({"statusCode":0,"ruleFamily":"night"})", false, 1},
             {R"({"statusCode":0,"ruleFamily":"night"})", false, 1},
             {R"({"statusCode":0,"ruleFamily":"night"})", true, 2},
             {R"({"statusCode":0,"ruleFamily":"day"})", false, 3}}) {
        notice = Value::parse(given);
        banAddictMod().banAddictLimitNotify(isForced);
        EXPECT_EQ(banAdditctUi().shownNotices().size(), std::size_t(shown)) << given;
    }
}

TEST_F(BanAddictModTest, ChatIsForThoseWhoseNameIsKnown) {
    asksAccount = false;
    struct Case {
        int app, shop;
        bool isNewSdk;
        std::vector<int> mayChat;    // of the states -2 to 3
    };
    // App 1001 lets everyone chat, and so does shop 24 of app 1011. The two other apps depend on
    // the state, and app 1011 accepts different states with the newer SDK than without it.
    for (const auto& [ofApp, ofShop, isNew, allowed] : {Case{other, 2, false, {-2, -1, 0, 1, 2, 3}},
             Case{official, 2, false, {0, 1}}, Case{retail, 2, true, {-2, 0, 1}}, Case{retail, 2, false, {-1, 1, 2}},
             Case{retail, 24, false, {-2, -1, 0, 1, 2, 3}}}) {
        app = ofApp, shop = ofShop, switches().NEW_SDK = isNew;
        std::vector<int> seen;
        for (int code = -2; code <= 3; ++code) {
            status = {{"statusCode", code}};
            // The chat permission follows the stored result of the last check, so the new status
            // has to be fetched before the flag is read.
            check();
            if (banAddictMod().getChatAuthFlag()) seen.push_back(code);
        }
        EXPECT_EQ(seen, allowed) << ofApp << " " << ofShop << " " << isNew;
    }
}

TEST_F(BanAddictModTest, PlayEndsWithTheDayOrItsLimit) {
    asksAccount = false;
    login();
    struct Case {
        const char* now;
        int flag, played;
        std::optional<int> reason;
    };
    // Play is open from 08:00:00 to 22:00:00, both included; outside it the reason is 2, even for
    // an adult. Inside, flag 0 ends at 5400 seconds and flag -1 at 3600 with reason 1, so 5399
    // still passes. Flags 1 and -2 have no such limit here, as 99999 shows.
    for (const auto& [now, flag, played, reason] : {Case{"2026-05-01 07:59:59", 1, 0, 2},
             Case{"2026-05-01 08:00:00", 1, 99999, {}}, Case{"2026-05-01 22:00:00", -2, 99999, {}},
             Case{"2026-05-01 22:00:01", 0, 0, 2}, Case{"2026-05-01 12:00:00", 0, 5399, {}},
             Case{"2026-05-01 12:00:00", 0, 5400, 1}, Case{"2026-05-01 12:00:00", -1, 3600, 1}}) {
        setNow(now);
        banAddictMod().setAdultFlag(flag);
        roleMod().setOnlineTime(played);
        EXPECT_EQ(banAddictMod().getLoginOutType(), reason) << now << " " << flag << " " << played;
    }
}

TEST_F(BanAddictModTest, YoungPlayersSeeHowLongTheyHavePlayed) {
    app = retail;
    SdkManager::Answer tell;
    // Keeps the callback the module registers, so the test can send a play time event later.
    sdkManager().observeSdkEvent = [&](const std::string&, SdkManager::Answer told) { tell = told; };
    auto shown = [] {
        std::shared_ptr<PlayTimeText> found;
        // Returns the last such text on the stage, or null if login created none.
        for (const DisplayPtr& child : stage().root()->children())
            if (auto text = std::dynamic_pointer_cast<PlayTimeText>(child)) found = text;
        return found;
    };
    login();
    EXPECT_FALSE(shown()) << "an adult";
    status = {{"statusCode", 1}};
    login();
    // The time played is the total less what is left: 3600 - 600 = 3000 seconds, shown as
    // 00:50:00.
    banAddictMod().setTotalPlayTime(3600);
    banAddictMod().setLeftPlayTime(600);
    ASSERT_TRUE(shown() && shown()->isVisible);
    EXPECT_EQ(shown()->text(), "Played today: 00:50:00  Time left: 00:10:00");
    banAddictMod().setAdultFlag(1);
    // The event comes after the player has become an adult: the times are still taken over, but
    // the text must not come back.
    tell({{"online_time", 60}, {"left_time", 30}});
    EXPECT_FALSE(shown()->isVisible);
    EXPECT_EQ(banAddictMod().getAddictionTime()[1], 30);
}
