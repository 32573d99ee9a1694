/*
 * Puts the alliance's tabs together into one page and registers it with its music and its
 * entrance. Members see the tabs of their alliance, while finding brings its own rule for being
 * shown. Page and entrance both listen for trainingEvent, so a change in the calls for help
 * reaches them.
 */
#include "classes/mainMap/BuildingTips.h"
#include "enum/CHAT.h"
#include "enum/SCENE.h"
#include "modules/social/alliance/AllianceMembershipMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "scene/SceneMusic.h"
#include "scene/alliance/allianceTabs.h"
#include "scene/placeMap/Entrance.h"

using namespace page;
using namespace allianceTabs;

namespace {
constexpr const char* allianceScene = "scene.alliance.allianceMapScene";

// Who decides on applications sees at once that some are waiting.
void fetchHall(const Done& done) {
    // The right is tested in the answer, once the alliance's data has come. The list of
    // applications is fetched with an empty callback, so the page doesn't wait for it.
    allianceMembershipMod().getAllianceInfo(done.after([] {
        if (allianceMod().hasRight("HandleJoinApply")) allianceMembershipMod().getApplyList({});
    }));
}

Page alliancePage() {
    std::vector<Tab> tabs{hall(), members(), applications(), building(), shop(), boss()};
    // The tab's own condition is copied into the new one before being replaced, and still applies
    // if there is one. finding is added after the loop because the test for membership would hide
    // it from the very players it is for.
    for (Tab& tab : tabs)
        tab.isShown = [isShown = tab.isShown] { return allianceMod().checkInAlliance() && (!isShown || isShown()); };
    tabs.push_back(finding());
    return {.title = words("ENTRANCES", "ALLIANCE"),
        .tabs = tabs,
        .fetch = fetchHall,
        .chat = CHAT::ALLIANCE,
        .refreshOn = {trainingEvent}};
}

const PageName name(allianceScene, alliancePage);
const SceneMusic music(allianceScene, 19);
const EntranceOf entrance({.way = Entrance::bottom,
    .label = {"ENTRANCES", "ALLIANCE"},
    .glyph = "glyph_alliance",
    .order = 3,
    .scene = allianceScene,
    .locked = [] { return sceneLock(SCENE::ALLIANCE); },
    .redDot = "alliance",
    .hasRedDot = [] { return BuildingTips::isOn(BuildingTips::alliance); },
    .events = {trainingEvent}});
}
