/*
 * Puts the palace scene together and starts what belongs to it. The map comes first, then the
 * status bar and the entrance buttons over it; requests to the modules wait until the frame is
 * over, and the invitations begin to look for their moment last. The tips on the map come and go
 * with two events, and go when the scene closes.
 */
#include "modules/session/login/unsyncedMarks.h"
#include "modules/store/timeLimitCashAward/TimeLimitCashAwardMod.h"
#include "scene/Scene.h"
#include "scene/SceneMusic.h"
#include "scene/chat/ChatDialog.h"
#include "scene/gameNews/GazetteSign.h"
#include "scene/login/notices.h"
#include "scene/placeMap/EntranceButtons.h"
#include "scene/placeMap/EventEntrances.h"
#include "scene/placeMap/Invitation.h"
#include "scene/placeMap/PalaceTheme.h"
#include "scene/placeMap/StatusBar.h"

namespace {
// The palace, from which every other scene is reached.
class PlaceMapScene : public Scene {
public:
    PlaceMapScene();

private:
    void startTips();
    void stopTips();
    void closed() override { stopTips(); }

    PalaceTheme theme;
    // Made before the constructor's body runs, so it lies beneath the views opened there.
    const GroupPtr map = group()->add<Group>();
    std::shared_ptr<MapTips> tips;
};
const SceneName<PlaceMapScene> name("scene.placeMap.placeMapScene");
const SceneMusic music("scene.placeMap.placeMapScene", 2);

PlaceMapScene::PlaceMapScene() {
    eventEntrances();    // hears the events before the buttons do
    theme.createMap(*map);
    openView<StatusBar>(*group());
    openView<EntranceButtons>(*group(), allEntrances());
    theme.showMapBoardEffect();
    startTips();
    hear("http", [this](const Value&) { theme.showLook(); });    // a choice may be answered only now
    hear("__main_dialog_hide_effect", [this](Value) {
        stopTips();
        theme.endMapBoardEffect();
    });
    hear("__main_dialog_show_effect", [this](Value) { startTips(); });
    constexpr double afterThisFrame = 20;    // ms
    group()->performWithDelay(afterThisFrame, [] {
        askForUnsyncedMarks();
        chatDialog::startChat();
        timeLimitCashAwardMod().askForData();
        gazetteSign().ask();
        askForNotices();
    });
    invitations().greetAt(*group());
}

void PlaceMapScene::startTips() {
    // The constructor and the event may both ask for tips; a second set would lie over the first.
    if (tips) return;
    tips = Theme::createMapTips(PalaceTheme::tipPositions(), "placeMapTips");
    map->insert(tips);
}

void PlaceMapScene::stopTips() {
    // Hiding and closing may follow each other, and then the second finds nothing to do.
    if (!tips) return;
    tips->clean();
    // The member is emptied as well, or startTips() would take the removed tips for present ones
    // and make no more.
    std::exchange(tips, {})->removeSelf();
}
}
