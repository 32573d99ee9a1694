/*
 * Plays the login as a conversation with a scripted server: the requests 9999, 10002, 10001 and
 * 10004 are answered in this order, and a test refuses, loses or varies one of the replies.
 * loginUpTo() stops at the action under test, while login() goes the whole way. The outcome is
 * read from the shared runtime state, the events heard, the toasts and the current scene, all of
 * which outlive a single attempt, so loops log out between their cases.
 */
#include "modules/session/login/LoginMod.h"
#include "ClientTest.h"
#include "engine/Timer.h"
#include "engine/crypto/keyExchange.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "scene/SceneManager.h"
#include "sdkManager/SdkManager.h"
#include "ui/BanAdditctUi.h"
#include "ui/Finger.h"

namespace {
class LoginModTest : public ClientTest {
protected:
    // Goes the road into the game as far as this action, which gets the reply.
    void loginUpTo(int last, const Value& reply) {
        // The steps look at different status fields, so this reply agrees under both names and can
        // serve any of them. The public key is a real one because a release build works out a
        // session key from it.
        const Value agreed{{"Stat", 0}, {"code", 0}, {"info", KeyExchange().publicKey()}, {"Rid", role}};
        loginMod().handleLogin();
        for (int action : {9999, 10002, 10001, 10004}) {
            // handleLogin() leads through the first two requests. The other two have to be asked
            // for here, or there would be nothing to answer.
            if (action == 10001) loginMod().loginRole();
            if (action == 10004) loginMod().getExtraLoginRoleData();
            answer(action, action == last ? reply : agreed.copy());
            if (action == last) return;
        }
    }
    static std::string nameOf(const Value& reply) { return reply ? reply.json() : "lost"; }
};

// Status and text are given under both of their names, so that the same value refuses at each of
// the four steps.
Value refused(int status) { return {{"Stat", status}, {"code", status}, {"Info", "No"}, {"info", "No"}}; }
}

// Crosses two kinds of build, four steps and twelve replies, from a lost one to a zero status with
// fields of the wrong type. How the step fails does not matter here; the full login after it does,
// and it would not get through if the broken attempt still counted as running.
TEST_F(LoginModTest, HoweverAStepFailsThePlayerCanLogInAgain) {
    for (bool isRelease : {false, true})
        for (int step : {9999, 10002, 10001, 10004})
            for (const Value& reply :
                {Value(), refused(5), refused(-1), refused(-4), refused(100), refused(304), Value(7), Value::list({1}),
                    Value{{"Stat", "0"}, {"code", "0"}}, Value{{"Stat", 0}, {"Info", "Wait"}},
                    Value{{"Stat", 0}, {"code", 0}, {"info", "no key"}, {"Captcha", 1}},
                    Value{{"Stat", 0}, {"Rid", Value::table()}, {"SysTime", 5}, {"RoleData", "none"}}}) {
                // This leaves out one reply at four steps, so 92 of the 96 combinations are
                // played.
                if (!isRelease && reply["info"] == "no key") continue;    // none is needed there
                switches().BUILDVER = isRelease;
                SCOPED_TRACE(std::to_string(step) + " " + nameOf(reply));
                loginUpTo(step, reply.copy());
                login({{"TbRole", {{"NickName", "Ann"}}}});
                EXPECT_TRUE(loginMod().getLoginFlag()) << step << " " << nameOf(reply);
                EXPECT_EQ(roleMod().getNickName(), "Ann") << step << " " << nameOf(reply);
                logout();
                reports.clear();
            }
}

TEST_F(LoginModTest, AFeatureThatFailsSendsThePlayerBackToTheLogin) {
    Listener failing([](Value) { throw std::runtime_error("broken"); });
    // The exception strikes while the login is telling the features about itself. The client must
    // not stay half logged in: it returns to the login scene and reports the failure once. With
    // the listener removed, the same login has to succeed, which shows that nothing of the failed
    // one is left.
    eventManager().addEventListener("__login", failing);
    login();
    EXPECT_FALSE(runtime().alreadyLogin);
    EXPECT_EQ(sceneManager().current(), "scene.login.loginScene");
    EXPECT_EQ(std::exchange(reports, {}), std::vector<std::string>{"login: broken"});
    eventManager().removeEventListener("__login", failing);
    login();
    EXPECT_TRUE(runtime().alreadyLogin);
}

TEST_F(LoginModTest, OneLoginRunsAtATime) {
    // A true result means that the call was turned down. The first call starts the login, the
    // second finds it running, and the reply to 9999 does not free it yet, because 10002 is still
    // open.
    EXPECT_FALSE(loginMod().handleLogin());
    EXPECT_TRUE(loginMod().handleLogin());
    answer(9999, {{"code", 0}});
    EXPECT_TRUE(loginMod().handleLogin());
    logout();
    Heard heard{"login_sceneChange"};
    // This reply belongs to the attempt that the logout ended. It must raise no event, and the
    // next login may start.
    answer(10002, {{"Stat", 0}, {"Rid", 7}});
    EXPECT_TRUE(heard.take().empty()) << "nobody waits for it any more";
    EXPECT_FALSE(loginMod().handleLogin());
}

TEST_F(LoginModTest, APublisherThatGivesNoSessionHoldsNobodyUp) {
    // Without createSession the attempt leads nowhere, yet it must not count as running, or the
    // login() below would be turned down.
    const auto create = std::exchange(sdkManager().createSession, {});
    EXPECT_FALSE(loginMod().handleLogin());
    sdkManager().createSession = create;
    login();
    EXPECT_TRUE(loginMod().getLoginFlag());
}

TEST_F(LoginModTest, AClosedServerLetsOnlyItsKeepersIn) {
    // State 0 is the closed server: the call is turned down with one toast. The GM switch lets the
    // same call through, although the state has not changed.
    sdkManager().getServerState = [] { return 0; };
    EXPECT_TRUE(loginMod().handleLogin());
    EXPECT_EQ(toasts().size(), 1u);
    switches().GM = true;
    EXPECT_FALSE(loginMod().handleLogin());
}

TEST_F(LoginModTest, TheRoleCheckTellsTheScreensHowToGoOn) {
    struct Case {
        Value reply;
        std::vector<std::string> events, toasts;
    };
    // A Rid leads on to the scene change and status -1 to the making of a role. A text is shown as
    // a toast even when the status is 0, and a captcha block causes neither event nor toast.
    for (const auto& [reply, events, expected] :
        {Case{{{"Stat", 0}, {"Rid", 7}}, {"login_sceneChange"}, {}}, Case{{{"Stat", -1}}, {"login_initRole"}, {}},
            Case{{{"Stat", 100}, {"Info", "Full"}}, {}, {"Full"}}, Case{{{"Stat", 0}, {"Info", "Wait"}}, {}, {"Wait"}},
            Case{{{"Stat", 0}, {"Captcha", {{"captcha_id", 1}}}}, {}, {}}}) {
        Heard heard{"login_sceneChange", "login_initRole"};
        // Toasts pile up over the cases, so only those beyond the old count belong to this one.
        const std::size_t before = toasts().size();
        loginUpTo(10002, reply);
        EXPECT_EQ(heard.take(), events) << reply.json();
        const auto all = toasts();
        EXPECT_EQ(std::vector(all.begin() + long(before), all.end()), expected) << reply.json();
        logout();
    }
    Value asked;
    sdkManager().startCaptcha = [&](const Value& captcha) { asked = captcha; };
    // Status -4 calls for a captcha. The publisher's function gets the two captcha fields without
    // the status.
    loginUpTo(10002, {{"Stat", -4}, {"captchaId", 5}, {"captchaHost", "host"}});
    EXPECT_TRUE(same(asked, R"({"captchaId": 5, "captchaHost": "host"})"));
}

TEST_F(LoginModTest, ALoginEndsInTheGame) {
    std::vector<std::string> told;
    sdkManager().sendEvent = [&](const std::string& event, const Value&) { told.push_back(event); };
    Heard heard{"role_login_success", "__login_reset", "__login", "__login_update_cfg_sex",
        "__login_update_newbie_guide_cfg", "get_extra_roledata_success"};
    login({{"TbRole", {{"Sex", 0}}}});
    // Whole lists are compared, so the order counts too: the reset has to come before "__login",
    // and the extra role data ends the row.
    EXPECT_EQ(
        heard.take(), (std::vector<std::string>{"role_login_success", "__login_reset", "__login",
                          "__login_update_cfg_sex", "__login_update_newbie_guide_cfg", "get_extra_roledata_success"}));
    EXPECT_EQ(told.front(), "roleLogin");
    login({{"TbRole", {{"Sex", 0}}}});
    EXPECT_EQ(std::ranges::count(heard.take(), "__login_update_cfg_sex"), 0) << "the tables already fit";
}

// Blocks are replaced whole and not merged. The empty TbItem of the second reply leaves size 0
// instead of the one item from before, while TbRole, which that reply does not mention, keeps its
// Sex of 1.
TEST_F(LoginModTest, LaterBlocksOfTheRoleReplaceEarlierOnes) {
    loginUpTo(10001, {{"Stat", 0}, {"Rid", 7}, {"RoleData", {{"TbRole", {{"Sex", 1}}}, {"TbItem", Value::list({1})}}}});
    loginMod().getExtraLoginRoleData();
    answer(10004, {{"Stat", 0}, {"RoleData", {{"TbItem", Value::table()}, {"Emperor", {{"Hp", 5}}}}}});
    EXPECT_EQ(dataMod().getRoleData("TbRole")["Sex"], 1);
    EXPECT_EQ(dataMod().getRoleData("TbItem").size(), 0);
    EXPECT_EQ(dataMod().getRoleData("Emperor")["Hp"], 5);
}

TEST_F(LoginModTest, ANewRoleGoesStraightIntoTheGame) {
    std::vector<std::string> told;
    sdkManager().sendEvent = [&](const std::string& event, const Value&) { told.push_back(event); };
    // Status -1 says that there is no role yet. From here createRole() takes the place of
    // loginRole(): its good reply already carries the Rid, and 10004 follows without any 10001.
    loginUpTo(10002, {{"Stat", -1}});
    int created = 0;
    auto create = [&](const Value& reply) {
        loginMod().createRole({{"nickName", "Ann"}, {"headId", 3}, {"sex", 0}}, [&] { created++; });
        return answer(10000, reply);
    };
    // The first refusal is shown in its own words. The second brings none, so the general sentence
    // stands in, and neither of them runs the callback.
    create({{"Stat", 3}, {"Info", "Taken"}});
    create({{"Stat", 3}});
    EXPECT_EQ(toasts(), (std::vector<std::string>{"Taken", "The server did not let you in. Please try again."}));
    EXPECT_EQ(created, 0);
    const Value sent = create({{"Stat", 0}, {"Rid", 8}, {"SysTime", "2026-05-01 12:00:00"}});
    EXPECT_EQ(sent["NickName"], "Ann");
    EXPECT_EQ(created, 1);
    loginMod().getExtraLoginRoleData();
    answer(10004, {{"Stat", 0}});
    EXPECT_EQ(roleMod().getRid(), 8);
    // The publisher has to hear of the new role before it hears of its login, so the first two
    // events are compared in order.
    EXPECT_EQ(std::vector(told.begin(), told.begin() + 2), (std::vector<std::string>{"roleCreate", "roleLogin"}));
}

TEST_F(LoginModTest, ARoleThatIsNoLongerTheChosenOneIsNotLoggedIn) {
    loginUpTo(10002, {{"Stat", 0}, {"Rid", 7}});
    loginMod().loginRole();
    // The chosen role changes from 7 to 8 between the request and its reply. The reply still
    // speaks of 7 and must not log anybody in.
    dataMod().initRid(8);
    answer(10001, {{"Stat", 0}, {"Rid", 7}});
    EXPECT_FALSE(loginMod().getLoginFlag());
}

TEST_F(LoginModTest, OldResourcesAreRenewedBeforeTheGame) {
    struct Case {
        const char *client, *installed, *wanted;
        int restarts;
        bool isLetIn;
    };
    // With 3.8.4 installed and 3.8.5 wanted the player is held back, also by a client called
    // 3.8-test and after 3 restarts. After 4 he is let in with what he has, so an update that does
    // not take cannot keep him out for ever. Client 3.9 is let in as well, since 3.8.5 is not
    // meant for it.
    for (const auto& [client, installed, wanted, restarts, isLetIn] :
        {Case{"3.8", "3.8.4", "3.8.5", 0, false}, Case{"3.8-test", "3.8.4", "3.8.5", 3, false},
            Case{"3.8", "3.8.4", "3.8.5", 4, true}, Case{"3.8", "3.8.5", "3.8.5", 0, true},
            Case{"3.8", "", "3.8.5", 0, true}, Case{"3.9", "3.9.1", "3.8.5", 0, true}}) {
        switches().UPDATER = {};
        switches().UPDATER.VERSION = client;
        switches().UPDATER.RES_VERSION = installed;
        runtime().reloadCount = restarts;
        // The list also holds 2.0, so the client has to pick the version that fits its own.
        loginUpTo(10001, {{"Stat", 0}, {"Rid", 7},
                             {"CtrlCfg", {{"CLIENT_HOTFIX_VERSION", {{"en", Value::list({"2.0", wanted})}}}}}});
        EXPECT_EQ(loginMod().getLoginFlag(), isLetIn) << client << " " << installed;
        EXPECT_EQ(switches().UPDATER.SERVER_HOT_VER, isLetIn ? "" : wanted);
        if (!isLetIn) {
            passTime(300);
            tapText("OK");
            EXPECT_EQ(sceneManager().current(), "scene.login.sdkScene");
            // Each confirmed renewal counts as a restart. The case that begins with 3 ends with 4,
            // the count at which the case after it is let in.
            EXPECT_EQ(runtime().reloadCount, restarts + 1);
        }
        logout();
    }
}

TEST_F(LoginModTest, BothSidesKnowTheKeyOfTheSession) {
    switches().BUILDVER = true;
    // This exchange plays the server. Each side joins its own secret part with the public key of
    // the other, so equal results show that the client sent the right CPub and used the right
    // info, though the key itself is in neither message.
    const KeyExchange theirs;
    loginMod().handleLogin();
    const Value sent = answer(9999, {{"code", 0}, {"jwt", "token"}, {"info", theirs.publicKey()}});
    EXPECT_EQ(runtime().SK, theirs.sharedKey(sent["CPub"].text()));
    EXPECT_EQ(runtime().jwt, "token");
}

TEST_F(LoginModTest, ASessionThatFailsWithoutAReasonIsToldAndCanBeTriedAgain) {
    switches().BUILDVER = true;
    for (const Value& reply : {Value{{"code", 0}, {"jwt", "token"}, {"info", "no key"}}, Value{{"code", 500}}}) {
        // In the second round this also shows that the unusable key of the first did not leave a
        // login running.
        EXPECT_FALSE(loginMod().handleLogin());
        answer(9999, reply);
        EXPECT_EQ(toasts().back(), "The server did not let you in. Please try again.");
    }
    EXPECT_EQ(toasts().size(), 2u);
    EXPECT_EQ(std::exchange(reports, {}).size(), 1u);
    loginMod().createRole({{"nickName", "Ann"}}, {});
    answer(10000, {{"Stat", 1}});
    loginMod().getExtraLoginRoleData();
    answer(10004, {{"Stat", 1}});
    // Two toasts came from the sessions, and the refused role and the refused extra data add one
    // each, which makes four.
    EXPECT_EQ(toasts(), std::vector<std::string>(4, "The server did not let you in. Please try again."));
}

TEST_F(LoginModTest, AnExpiredTokenIsRenewed) {
    login();
    std::string ends;
    for (const Value& reply : {Value(), Value{{"code", 0}}, Value{{"code", 0}, {"jwt", "new"}}}) {
        // Each request must end in just one of the two callbacks. A lost reply fails, and so does
        // an agreeing one without a token.
        loginMod().getNewJwt([&] { ends += "renewed "; }, [&] { ends += "failed "; });
        answer(9998, reply);
    }
    EXPECT_EQ(ends, "failed failed renewed ");
    EXPECT_EQ(runtime().jwt, "new");
}

TEST_F(LoginModTest, PlayTimeThatIsUsedUpIsToldByItsBox) {
    sdkManager().getCurrentRegionId = [] { return 1011; };
    loginUpTo(9999, {{"code", 304}});
    EXPECT_EQ(banAdditctUi().shownBans(), std::vector<int>{304});
}

TEST_F(LoginModTest, AThousandLoginsLeaveNothingBehind) {
    auto play = [this] {
        login(Value::parse(
            R"({"TbRole": {"Sex": 1, "RoleLv": 5}, "TbItem": [{"ItemType": 3, "ItemId": 1, "Count": 5}]})"));
        // This request is still open at the logout, and its answer comes only afterwards. Such a
        // late reply must neither fail nor keep anything of the old session alive.
        netProtocol().action(10052, Value::table(), {});
        timer().advance(100);
        logout();
        for (const int late : {10052, 90103}) agree(late);
        timer().advance(100);
    };
    expectNothingLeft(play, 1000);
}
