/*
 * Puts the whole client on the practice server: the constructor sends its requests there and ties
 * the device clock to the timer, and `enter` logs in through the real start screen. What a test
 * changes in the court must come before `enter`.
 */
#include "PracticeTest.h"

#include "configs/CfgManager.h"
#include "engine/DeviceClock.h"
#include "engine/Timer.h"
#include "event/EventManager.h"
#include "practice/PracticeServer.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "scene/SceneManager.h"
#include "scene/placeMap/Invitation.h"
#include "sdkManager/SdkManager.h"
#include "start/game.h"
#include "tools/time.h"

PracticeTest::PracticeTest() {
    // The start is worked out once, when the lambda is made; after 2500 ms of uptime the clock
    // says start + 2.
    process<DeviceClock>().seconds = [start = dateToSec("2026-05-01 12:00:00")] {
        return start + std::int64_t(timer().uptime() / 1000);
    };
    sdkManager().distributeToGameServer = [](int action, Value fields, Reply answer) {
        practiceServer().request(action, fields, answer);
    };
    sdkManager().offerGameHall();
    sdkManager().offerHouseAds();
    switches().ASSEMBLE_PACKAGE = "";    // the test chooses the language, not the device
}

Court& PracticeTest::court() { return practiceServer().court; }

void PracticeTest::enter(const std::string& language) {
    if (runtime().alreadyLogin) logout();
    setLanguage(language);
    // The poster of this ranking greets on the drill ground.
    if (hasSeenInvitations) court().block("DrillRankActivity").removeIf([](const Value&) { return true; });
    game::start();
    passTime(2000);
    const Listener markSeen([this](const Value&) {
        if (hasSeenInvitations)
            for (const Invitation& invitation : allInvitations()) invitation.setShown(true);
    });
    // Has to listen before the tap on the next line, since that tap starts the login.
    eventManager().addEventListener("__login", markSeen);
    tapText(cfgManager().contents("LOGIN")["ENTER"].text());
    passTime(500);
    EXPECT_EQ(sceneManager().current(), "scene.placeMap.placeMapScene");
}
