/*
 * Leads the player into an event, shows its queued popups and brings the player out again. `enter`
 * loads the server tables, then the main data; `takeMainData` stores a reply and begins the visit,
 * and `arrive` opens the scene. From `openView` on, each time the boxes have gone the views are
 * refreshed and the next popup is taken. `end` stops the visit and closes the queue, and what
 * belongs to the stay lives in `stay`.
 */
#include "modules/timed/EventVisit.h"

#include "configs/CfgManager.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/timed/EventRanks.h"
#include "scene/SceneManager.h"
#include "tools/text.h"
#include "value/lists.h"

void EventVisit::enter(Callback<> entered) {
    if (!admits()) return tellLimit();
    // A second call during an entry is dropped, along with its `entered`.
    if (entering.isOpen()) return;
    const Reply loaded = entering.answer([this, entered](const Value&) {
        arrive();
        entered();
    });
    withServerTables(setup.bundle, event.templateId(), [this, loaded] { loadMainData(loaded); });
}

void EventVisit::tellLimit() const {
    const JoinLimit limit = joinLimit(event.activityType, setup.limit);
    toast(extraStringGsub(cfgManager().contents("CROSS_CELADON")["MAIN_SCENE_TIPS_TXT"][1],
        {{"{lv}", dataMod().getTcData("TcRoleUpgrade")[limit.level]["Name"].text()}, {"{num}", limit.ministers}}));
}

void EventVisit::takeMainData(const Value& reply, const Value& ownRecord) {
    event.updateActivity(reply["ActivityData"]);
    role().merge(ownRecord);
    // Merged after `ownRecord`, so the `JoinStatus` of the reply itself wins.
    role().merge(picked(reply, {"JoinStatus"}));
    event.local().merge(picked(reply, {"CountryId", "CountryName", "NameChangeTimes", "AlliesId"}));
    if (const Value rows = reply["PersonRankList"]) role().set("PersonRankList", personRankRows(rows));
    beginVisit();
}

void EventVisit::arrive() {
    const Value alliance = role()["AlliesId"], country = role()["CountryId"], local = event.local();
    // Groups and tracking need both an alliance and a country; the scene opens without them too.
    if (!alliance.text().empty() && country) {
        event.joinAllianceGroups(setup.allianceGroups);
        if (!local["enterType"]) local.set("enterType", 0);
        adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"][setup.tracking],
            Value::list({local["enterType"], country, alliance}));
    }
    // Opened over itself, the scene would end the visit that has just begun.
    if (!sceneManager().find(setup.scene)) sceneManager().goTo(setup.scene);
}

void EventVisit::leave(Callback<> left) {
    end();
    constexpr const char* mainMap = "scene.placeMap.placeMapScene";
    if (sceneManager().current() != mainMap) sceneManager().goTo(mainMap);
    left();
}

// May run twice, from `leave` and again from the scene's `ending()`. The second time
// `isVisiting()` is false, so the badge is not set again; it must therefore be asked before `isOn`
// is cleared.
void EventVisit::end() {
    event.leaveAllianceGroups();
    if (isVisiting()) event.reds().set("ShowRed", badge());    // else the next event has begun, with a badge of its own
    stay->isOn = false;
    stay->popups.closeView();
}

void EventVisit::openView() {
    if (!isVisiting()) return;
    stay->popups.openView([this] {
        if (loginMod().getLoginFlag())
            refreshForcePopEvent();    // a logout closes the boxes before anybody hears of it
    });
}

void EventVisit::initForcePopEventList(int kind, Value data) {
    if (!event.isIn(DailyEvent::awards)) stay->popups.add(kind, std::move(data));
}

void EventVisit::queueAnew(int kind, Value data) {
    // Dropping first keeps one popup of the kind, with the new data. In the award stage the old
    // one goes and none takes its place.
    stay->popups.drop(kind);
    initForcePopEventList(kind, std::move(data));
}

bool EventVisit::mustWait() const { return guideMod().isRunning(); }

void EventVisit::startForcePopEvent() {
    // Both conditions are checked before each popup, because showing one can start a tutorial and
    // the stage can change meanwhile.
    while (!mustWait() && !event.isIn(DailyEvent::awards)) {
        const auto popup = stay->popups.takeNext();
        if (!popup) return;
        showPopup(popup->kind, popup->data);
        if (stay->popups.isEmpty() && stay->popups.isFree()) updateViewData();    // it opened no box that would tell
    }
}

void EventVisit::refreshForcePopEvent() {
    // With `viewsWaitForQueue` the views are left alone while popups still wait. With two queued,
    // the first closing shows the second, and only its closing updates the views.
    if (!setup.viewsWaitForQueue || stay->popups.isEmpty()) updateViewData();
    startForcePopEvent();
}

bool EventVisit::isGuideDue() const {
    // The mark is looked up under the current `rid`, so one left by another player on this device
    // does not count.
    return event.isIn(DailyEvent::open) && !archiveMod().getLocalData()[setup.guideMark][runtime().rid.text()];
}

bool EventVisit::takeFlag(const char* name) const {
    const bool wasSet = bool(event.local()[name]);
    // Reading uses the flag up: a second call returns false until it is set again.
    event.local().set(name, {});
    return wasSet;
}
