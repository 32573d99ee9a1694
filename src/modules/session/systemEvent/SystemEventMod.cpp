/*
 * Passes suspend and exit on as events, fits the screen after a resize, and on resume acts by the
 * time spent away. A long absence logs the player out; a shorter one is caught up with by moving
 * the game's clock on and, a second later, syncing the game's data. `suspendTime` links these
 * steps: suspend sets it, and both resume and the delayed callback read it.
 */
#include "modules/session/systemEvent/SystemEventMod.h"

#include "adapter/AdapterGroup.h"
#include "engine/DeviceClock.h"
#include "engine/Timer.h"
#include "event/EventManager.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/social/chat/ChatMod.h"
#include "net/PushMod.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"

#include <algorithm>

namespace {
constexpr int logoutAfter = 300, newChatAfter = 10;    // seconds away
constexpr int syncClock = 10052;
}

void SystemEventMod::load() {
    applicationEvents().happened = life.whileAlive([this](ApplicationEvent event) { hear(event); });
}

void SystemEventMod::hear(ApplicationEvent event) {
    switch (event) {
    case ApplicationEvent::suspend:
        eventManager().dispatchEvent("__applicationSuspend");
        suspendTime = deviceSeconds();
        break;
    case ApplicationEvent::resume: resume(); break;
    case ApplicationEvent::exit: eventManager().dispatchEvent("__applicationExit"); break;
    case ApplicationEvent::resize:
        adapterGroup().fit();
        sdkManager().hideAndroidSystemBar();    // it comes back with each
        break;
    }
}

void SystemEventMod::resume() {
    // A waiting new version goes before all else, however short the absence was.
    if (switches().UPDATER.NEWVERSION) return loginMod().handleLogout({{"getNewUpdate", true}});
    // The device's clock may have been set back meanwhile.
    const std::int64_t away = suspendTime ? std::max<std::int64_t>(deviceSeconds() - suspendTime, 0) : 0;
    if (away >= logoutAfter) {
        // Cleared, so that a resume without a new suspend counts as no time away.
        suspendTime = 0;
        if (runtime().alreadyLogin) loginMod().handleLogout();
    } else if (runtime().alreadyLogin) {
        // `suspendTime` stays set on this path, because the delayed callback still measures from
        // it.
        catchUp(away);
    }
}

void SystemEventMod::catchUp(std::int64_t away) {
    // Suspended at 1000 and resumed at 1045, the client was away for 45 seconds: SysTime moves on
    // by 45, and new chat messages are fetched, as 45 is at least 10. A SysTime of 0 is left
    // alone.
    if (runtime().SysTime != 0) runtime().SysTime += double(away);
    if (away >= newChatAfter) chatMod().getAllNewMsg({}, true);
    auto whenConnected = [this] {
        runtime().recountPlayTime = true;
        // This asks again for as long as the replies are outdated.
        updateTaskMod().compulsorySyncGameData(syncClock);
        pushMod().init();
        // Measured anew, so the second of delay counts too: 9 seconds away have become about 10.
        // If the client was suspended again meanwhile, the count starts from that later moment.
        if (suspendTime && deviceSeconds() - suspendTime >= newChatAfter)
            chatMod().setMsgGetNewList({{"common_system", true}, {"alliance", true}, {"private", true},
                {"allies", true}, {"gField", true}, {"temp_allies", true}, {"gMatch", true}});
    };
    timer().performWithDelay(1000, life.whileAlive(whenConnected));
}
