/*
 * Takes the client from its first scene to the login and back there on a restart. A start settles
 * the language, shows the publisher's notice and initialises the publisher, whose login callback
 * goes on through the updater if resources are still missing; then the features load and the login
 * module takes over. A restart returns to the first scene and either opens the publisher again or
 * first unloads everything. The Features flag tells logout and restart whether there is anything
 * to shut down.
 */
#include "start/game.h"

#include "adapter/ScreenAdapter.h"
#include "debug/DebugManager.h"
#include "debug/startTools.h"
#include "engine/Timer.h"
#include "engine/device.h"
#include "engine/display/Stage.h"
#include "engine/display/Transition.h"
#include "event/EventManager.h"
#include "i18n/LanguageManager.h"
#include "log/ErrorManager.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/lazyLoad/LazyLoadMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/systemEvent/SystemEventMod.h"
#include "runtime/Switches.h"
#include "scene/SceneManager.h"
#include "sdkManager/SdkManager.h"
#include "ui/widgets/StackPopup.h"
#include "updater/PreArchiveMod.h"

#include <algorithm>

namespace {
// Whether the features run already; a restart that unloads them ends it.
struct Features {
    bool areLoaded = false;
};

// The first ones hear of each login before those that load when they are needed.
void loadFeatures() {
    // Set first, so a logout reported while the modules load already takes the full way.
    module<Features>().areLoaded = true;
    archiveMod();
    systemEventMod();
    guideMod();
    seasonMod();
    screenAdapter();
    languageManager().setEdition();
    debugManager().start();
}

void startGame(const Value& isUpdate) {
    // The features come first: the play time, the logout and the listeners below all work with
    // modules that should already be listening.
    loadFeatures();
    showStartTools();
    lazyLoadMod().init();
    archiveMod().savePlayTime(ArchiveMod::PlayTime::flush, true);
    loginMod().handleLogout({{"afterUpdateFlag", true}, {"params", {{"isUpdate", isUpdate}}}});
    sdkManager().observeSdkEvent("anti_addiction_confirm", [](const Value&) { loginMod().handleLogout(); });
    sdkManager().setAppKeyEvent([] { stackPopup().closeTopPopup(); });
}

void accountLoggedIn(const Value& login) {
    auto goOn = [isUpdate = login["isUpdate"]] { startGame(isUpdate); };
    // With the resources complete the game starts at once; otherwise the updater's scene gets the
    // start as its continuation.
    if (switches().UPDATER.RES_DOWNLOAD_COMPLETE) goOn();
    else sceneManager().goTo("updater.scene", {}, goOn);
}

void accountLoggedOut() {
    // Before the features are loaded there is no play time to save and no session to end, so only
    // the scene changes.
    if (!module<Features>().areLoaded) return sceneManager().goTo("scene.login.logoutScene");
    archiveMod().savePlayTime(ArchiveMod::PlayTime::flush, true);
    loginMod().handleLogout({{"sdkScene", true}});
}

// One character outside ASCII drops the whole trace, not just that character.
std::string plainTrace(const std::string& trace) {
    const bool isPlain = std::ranges::all_of(trace, [](unsigned char letter) { return letter <= 127; });
    return isPlain ? trace : "";
}

// The country does not count: a Mexican device gets "es-es", a Thai one "th-la".
std::optional<std::string> offeredFor(const std::string& preferred) {
    const auto tongue = [](const std::string& code) { return code.substr(0, code.find('-')); };
    std::optional<std::string> found;
    // An exact match always wins, while a match by language keeps the first one found. With
    // "pt-br" and "pt-pt" on offer, "pt-pt" first finds "pt-br" and then replaces it; "pt-ao"
    // stays with "pt-br".
    for (Value language : sdkManager().getSwitchLanguage().items())
        if (language == preferred || (!found && tongue(language.text()) == tongue(preferred))) found = language.text();
    return found;
}

// Somebody has written another language into the start's switches than stood there last time: it goes before the
// device's, and before what the publisher remembers.
void followChangedSwitch(const Value& saved) {
    const std::string& language = switches().LANGUAGE;
    // With nothing saved yet, the package's own language stands in, so a first start counts as a
    // change only if the switch differs from it.
    if (language == saved["setLanguageStatus"].text(switches().ASSEMBLE_PACKAGE)) return;
    sdkManager().setLanguage(language);
    saved.set("setLanguageStatus", language);
    preArchiveMod().save();
}

void chooseFirstLanguage(const Value& saved) {
    const bool isNewSdk = switches().NEW_SDK;
    // The choice is made once and then marked. The new SDK has a mark of its own, so a device
    // marked only under the old one comes through here again.
    if (saved["setLanguageStatus"] && (!isNewSdk || saved["newSdkSetLanguageStatus"])) return;
    const Value known = sdkManager().getLanguage();
    // A language the publisher already knows is kept. No mark is written, so the next start may
    // ask again.
    if (isNewSdk && known) return sdkManager().setLanguage(known.text());
    // The device's language if something on offer fits it, else the one in the switches.
    sdkManager().setLanguage(offeredFor(deviceLanguage()).value_or(switches().LANGUAGE));
    saved.set("setLanguageStatus", switches().LANGUAGE);
    if (isNewSdk) saved.set("newSdkSetLanguageStatus", switches().LANGUAGE);
    preArchiveMod().save();
}

// The code becomes part of paths.
void takeLanguage(const std::string& code) {
    const bool isCode =
        std::ranges::all_of(code, [](unsigned char letter) { return std::isalpha(letter) || letter == '-'; });
    // Anything but letters and hyphens leaves the former language in place: "es-es" passes, "../x"
    // does not. The empty code needs its own test, because all_of accepts it.
    if (isCode && !code.empty()) switches().LANGUAGE = code;
}

void openPublisher() {
    if (!switches().ASSEMBLE_PACKAGE.empty()) {
        // The choice comes before the reading, so that on a first start getLanguage already
        // returns what was just chosen.
        chooseFirstLanguage(preArchiveMod().getLocalData());
        takeLanguage(sdkManager().getLanguage().text());
    }
    sdkManager().showGameOutNotice([] {
        sdkManager().init({accountLoggedIn, accountLoggedOut, switches().VERSION, plainTrace});
    });
    if (switches().GM) showMaintenanceBanner();
}

void unload() {
    // Makes the next login pass through the updater again.
    switches().UPDATER.RES_DOWNLOAD_COMPLETE = false;
    sdkManager().clean();
    // Nothing may be left that points to a feature.
    timer().cancelSession();
    // Timers and transitions stop before the stage is cleared, so none of them can run on objects
    // that are gone.
    transition().cancelAll();
    stage().root()->clear();
    eventManager().clean(true);
    // The modules go only after the frame, since code further up the call may still be using them;
    // then the publisher opens as on a first start.
    registry::unloadAfterFrame(openPublisher);
}
}

void game::start() {
    if (switches().DEBUG_CFG.BUILD_DEBUG) errorManager();
    // Must come before the publisher opens: the new language is then already set and marked when
    // the first choice is considered.
    if (!switches().ASSEMBLE_PACKAGE.empty()) followChangedSwitch(preArchiveMod().getLocalData());
    sceneManager().goTo("scene.login.sdkScene", {}, openPublisher);
}

void game::reStart(bool isComplete) {
    // Asked only if the features run, because the call itself would otherwise create the module
    // just to clean it.
    if (module<Features>().areLoaded) lazyLoadMod().clean();
    // The scene changes first, and the unloading waits for it to be reached, so the old scene is
    // not torn down while it is still in use.
    sceneManager().goTo("scene.login.sdkScene", {}, [=] {
        if (isComplete || switches().UPDATER.HOT) unload();
        else openPublisher();
    });
}
