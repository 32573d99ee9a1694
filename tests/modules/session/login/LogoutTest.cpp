/*
 * Logs out under different conditions and compares what is gone with what has to survive.
 * handleLogout() is called directly where its options matter, logout() elsewhere. The tests look
 * at the scene reached, the session fields and counters of the runtime, the timers and transitions
 * cut off, and what the publisher hears. One of them makes several parts throw at once, as a
 * logout has to reach its end all the same.
 */
#include "ClientTest.h"
#include "engine/Timer.h"
#include "engine/display/Stage.h"
#include "engine/display/Transition.h"
#include "engine/display/shapes.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Runtime.h"
#include "scene/SceneManager.h"
#include "sdkManager/SdkManager.h"

#include <stdexcept>

namespace {
using LogoutTest = ClientTest;
}

TEST_F(LogoutTest, EndsWhereItsOptionsSay) {
    struct Case {
        Value options;
        const char* scene;
    };
    for (const auto& [options, scene] : {Case{{}, "scene.login.loginScene"},
             Case{{{"reStart", true}}, "scene.login.sdkScene"}, Case{{{"getNewUpdate", true}}, "scene.login.sdkScene"},
             Case{{{"sdkScene", true}}, "scene.login.logoutScene"},
             Case{{{"completeReStart", true}}, "scene.login.sdkScene"}}) {
        login();
        // The count is set to a value other than 0, so that a logout which clears it would show up
        // as well as one which raises it. loginCount, in contrast, goes up by one each time.
        runtime().reloadCount = 2;
        const int logins = runtime().loginCount;
        loginMod().handleLogout(options);
        EXPECT_EQ(sceneManager().current(), scene) << options.json();
        EXPECT_EQ(runtime().loginCount, logins + 1);
        EXPECT_EQ(runtime().reloadCount, 2);
        EXPECT_FALSE(runtime().rid || runtime().alreadyLogin || !runtime().jwt.empty());
    }
    loginMod().handleLogout({{"params", {{"isUpdate", true}}}});
    // The options are handed on whole to the next scene, which is why params is found inside its
    // params.
    EXPECT_EQ(sceneManager().currentParams()["params"]["isUpdate"], true);
}

TEST_F(LogoutTest, AFailingFeatureDoesNotKeepTheSessionOpen) {
    login();
    Listener failing([](Value) { throw std::runtime_error("broken"); });
    eventManager().addEventListener("__logout", failing);
    auto screen = stage().root()->add<Rect>(10.f, 10.f);
    screen->onFinalize([] { throw std::runtime_error("broken, too"); });
    sdkManager().sendEvent = [](const std::string&, const Value&) { throw std::runtime_error("broken as well"); };
    logout();
    EXPECT_FALSE(runtime().alreadyLogin);
    EXPECT_TRUE(stage().root()->children().empty());
    EXPECT_EQ(sceneManager().current(), "scene.login.loginScene");
    // The listener and the finalizer throw once each and the publisher twice: 1 + 1 + 2 = 4. Each
    // failure is caught on its own, so the steps after it still run.
    EXPECT_EQ(reports.size(), 4u) << "the publisher is told of the push channel and of the role";
    reports.clear();
}

TEST_F(LogoutTest, EndsWhatBelongsToTheSessionOnly) {
    login();
    std::string ran;
    timer().performWithDelay(5, [&] { ran += "session "; });
    timer().performWithDelay(
        5, [&] { ran += "framework "; }, 1, Timer::Owner::framework);
    transition().wait({.time = 5, .onComplete = [&] { ran += "transition "; }});
    // With this flag transitions live through the logout, while the timer of the session is
    // dropped all the same. The logout further down comes without the flag, so the transition that
    // would add "late" never completes.
    loginMod().handleLogout({{"afterUpdateFlag", true}});
    timer().advance(10);
    transition().advance(10);
    EXPECT_EQ(ran, "framework transition ");
    transition().wait({.time = 5, .onComplete = [&] { ran += "late"; }});
    logout();
    transition().advance(10);
    EXPECT_EQ(ran, "framework transition ");
}

TEST_F(LogoutTest, ThePublisherHearsOfPlayersOnly) {
    int told = 0;
    sdkManager().sendEvent = [&](const std::string& event, const Value& about) {
        // Counts only a roleLogout that still names role 7, so the id has to be passed on before
        // the logout clears it.
        told += event == "roleLogout" && about["oldParam"]["roleId"] == 7;
    };
    logout();
    EXPECT_EQ(told, 0);
    login();
    logout();
    EXPECT_EQ(told, 1);
}
