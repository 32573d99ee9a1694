/*
 * Turns the server's pushes about friends into changes of the modules' data and then into events
 * for the screens. The data are changed first, because listeners may read them at once. The
 * listeners are built once with the module, but hear nothing until addPushListener is called.
 */
#include "modules/player/role/RoleMod.h"
#include "modules/social/friendlyCountry/FriendApplyMod.h"
#include "modules/social/friendlyCountry/FriendVisitMod.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"
#include "scene/friendlyCountry/FriendlyCountryUi.h"

namespace {
void tellNews() { eventManager().dispatchEvent("friendly_country_update", {{"flag", true}}); }

void takeApplication(const Value& news) {
    friendApplyMod().takePush(news);
    tellNews();
    eventManager().dispatchEvent("friendApply", {{"push", true}});
}

void takeVisit(const Value& byVisited) {
    // The push is keyed by the role visited. One without an entry for this player is ignored.
    const Value news = byVisited[roleMod().getRid()], visitor = news["VisitRecord"]["RoleGuid"];
    if (!news) return;
    friendVisitMod().addVisit(news["VisitRecord"]);
    eventManager().dispatchEvent("updataTabeRedPoint", true);
    tellNews();
    eventManager().dispatchEvent("update_friendly_country_list", {{"contentType", "visit"}, {"notJudge", true}});
    // The event goes out only if the visitor has a record to hold the number.
    if (friendlyCountryMod().setIntimacy(visitor, news["IntimacyNum"]))
        eventManager().dispatchEvent("update_friendly_country_friendliness", visitor);
}
}

// Runs while the module is still being constructed, so it may store `this` but must not use
// members declared after `pushes`.
FriendlyCountryMod::Pushes FriendlyCountryMod::pushListeners() {
    Pushes listeners;
    const auto on = [&](const char* event, auto take) {
        listeners.emplace_back(event, Listener([take](const Value& push) { take(push["data"]); }));
    };
    on("push1201", takeApplication);
    on("push1202", [this](const Value& news) {
        addFriend(news, Place::last);
        tellNews();
    });
    on("push1203", [this](const Value& news) {
        removeFriend(news["RemoveFriendId"]);
        eventManager().dispatchEvent("updataTabeRedPoint");
    });
    on("push1204", takeVisit);
    on("push1205", [](const Value&) { tellNews(); });
    return listeners;
}

void FriendlyCountryMod::addPushListener() {
    // The same listener objects are handed over at every call.
    for (const auto& [event, listener] : pushes) hear(event, listener);
}

void FriendlyCountryMod::showSpecialGift(const Value& push) {
    friendlyCountryUi::createCrossFriendlySpecialGiftDialog(push);
}
