/*
 * Takes the player out of a login and on to the next screen or a restart. `handleLogout` clears
 * the screens, tells the features through "__logout", empties the shared services and then lets
 * `leave` choose the way out. The steps that run foreign code are guarded one by one, so that the
 * new runtime is reached in any case.
 */
#include "adapter/AdapterGroup.h"
#include "engine/Timer.h"
#include "engine/display/Errand.h"
#include "engine/display/Stage.h"
#include "engine/display/Transition.h"
#include "event/EventManager.h"
#include "log/log.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/music/MusicMod.h"
#include "net/PushMod.h"
#include "runtime/Runtime.h"
#include "scene/SceneManager.h"
#include "sdkManager/SdkManager.h"
#include "start/game.h"
#include "ui/widgets/StackPopup.h"

namespace {
// The two counters outlive the session: the raised `loginCount` marks late replies as stale, and
// `reloadCount` limits how often an update may restart the game.
void endSession() {
    const Runtime old = runtime();
    runtime() = {};
    runtime().loginCount = old.loginCount + 1;
    runtime().reloadCount = old.reloadCount;
}

// The first matching option wins. A complete restart falls back to `game::reStart` where the SDK
// offers no relaunch. `shown` is called on the way to the SDK's scene only.
void leave(const Value& options, const Callback<>& shown) {
    if (options["sdkScene"]) {
        sceneManager().goTo("scene.login.logoutScene");
        shown();
    } else if (options["completeReStart"] && sdkManager().relaunchApplication) sdkManager().relaunchApplication();
    else if (options["reStart"] || options["completeReStart"] || options["getNewUpdate"])
        game::reStart(bool(options["completeReStart"]));
    else sceneManager().goTo("scene.login.loginScene", options);
}
}

void LoginMod::handleLogout(Value options, Callback<> shown) {
    if (!options) options = {{"params", Value::table()}};
    // The old `Login` goes with its life, so replies still under way for it no longer run.
    login = std::make_unique<Login>();
    timer().cancelSession();
    musicMod().allMusicRemove();
    if (!options["afterUpdateFlag"]) transition().cancelAll();
    // Whatever fails in a feature or a screen, the session ends.
    guarded("logout", [] { stackPopup().cleanStack(); });
    // Must come before the event manager is cleaned, or no listener would hear it.
    guarded("logout", [&] { eventManager().dispatchEvent("__logout", options); });
    guarded("logout", [] { stage().root()->clear(); });
    eventManager().clean();
    guarded("logout", [] { pushMod().clean(); });
    guarded("logout", [] { sdkManager().cleanNetData(); });
    // Reads `alreadyLogin` from the runtime, so it has to stand before both places that end the
    // session.
    guarded("logout", [&] {
        if (runtime().alreadyLogin) sdkManager().sendEvent("roleLogout", roleEvent());
    });
    // For a new update the runtime is reset before the restart is set going; on the other ways
    // `leave` is handed over first.
    if (options["getNewUpdate"]) endSession();
    adapterGroup().resetVidible();    // before the next screen, which may ask for the bars
    guarded("logout", [&] { Errand().goOn([&] { leave(options, shown); }); });
    if (!options["getNewUpdate"]) endSession();
}
