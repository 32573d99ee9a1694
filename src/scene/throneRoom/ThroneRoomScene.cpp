/*
 * Shows the hall with a card for each of three levies and a row of buttons for what concerns them
 * all. The scene first asks the server for its data; the cards and buttons are made in the answer,
 * and a failure leads back to the scene before. From then on a timer and three events decide which
 * of the two buttons for all levies are gray. Levying and hastening check the same conditions
 * again at the tap.
 */
#include "engine/display/Image.h"
#include "modules/court/throneRoom/ThroneRoomMod.h"
#include "modules/court/throneRoom/ThroneRoomRequestMod.h"
#include "net/OneRequest.h"
#include "runtime/Switches.h"
#include "scene/Scene.h"
#include "scene/SceneManager.h"
#include "scene/SceneMusic.h"
#include "scene/page/boxes.h"
#include "scene/page/price.h"
#include "scene/placeMap/StatusBar.h"
#include "scene/throneRoom/LevyCard.h"
#include "scene/throneRoom/affairs.h"
#include "ui/widgets/UiCommon.h"

namespace {
// One levy below its maximum is enough. If there are no levies at all, the answer is false.
bool isRoundToCome() {
    for (const Value& counter : throneRoomMod().getTaxation().items())
        if (counter["Remaining"].integer() < counter["MaxRounds"].integer()) return true;
    return false;
}

// The hall in which the realm is levied. It is empty until the server has told the rounds.
class ThroneRoomScene : public Scene {
public:
    ThroneRoomScene() {
        group()->add<Image>("scene_court")->setXY(HALF_W, HALF_H);
        openView<StatusBar>(*group());
        addBackButton();
        // The order matters: showWhatCanBeDone writes to buttons that addAffairs makes, so the
        // timer and the events may call it only after that.
        const auto fill = [this](const Value&) {
            addLevies();
            addAffairs();
            // By then the cards have taken the rounds that are due.
            group()->performWithDelay(
                1000, [this] { showWhatCanBeDone(); }, 0);
            for (const char* event : {"role_update_res", "throneroom_udateRemainings", "throneroom_store_raised"})
                hear(event, [this](Value) { showWhatCanBeDone(); });
            showWhatCanBeDone();
        };
        // Both callbacks are wrapped in whileOpen, as the answer may come when the player has
        // already left the hall.
        throneRoomRequestMod().setThroneRoomData(
            whileOpen(fill), whileOpen([](const Value&) { sceneManager().back(); }));
    }

private:
    void addLevies() {
        constexpr float apart = 352, y = 466;
        // The cards stand at HALF_W - 352, HALF_W and HALF_W + 352, so the second is in the
        // middle.
        float x = HALF_W - apart;
        for (const TaxKind kind : {TaxKind::silvers, TaxKind::grains, TaxKind::soldiers}) {
            openView<LevyCard>(*group(), kind)->group()->setXY(x, y);
            x += apart;
        }
    }

    // The cards show what the levies bring, but not the training that may go with them.
    void levyAll() {
        if (!throneRoomMod().canCollectOnce()) return uiCommon().prompt(page::words("THRONE_ROOM", "NOTHING_TO_LEVY"));
        throneRoomRequestMod().newAllTimesCollect(
            {}, [](const Value& trained) { page::awardBox({.awards = trained["Award"]}); });
    }

    void hasten() {
        // Stops a second tap while the request is under way, before a question with a price is
        // shown again.
        if (hastening.isOpen()) return;
        if (!isRoundToCome()) return uiCommon().prompt(page::words("THRONE_ROOM", "ALL_READY"));
        // Nothing is sent at the tap itself: this runs only once the player has confirmed the
        // question, to which withPrice adds the cost.
        const auto all = [this] { throneRoomRequestMod().allSpeedUp(hastening.answer([](const Value&) {})); };
        const page::Question asked{.text = page::words("THRONE_ROOM", "HASTEN_QUESTION"), .confirm = whileOpen(all)};
        page::question(page::withPrice(asked, page::priceOf(ThroneRoomRequestMod::hastenAll)));
    }

    void addAffairs() {
        constexpr float apart = 112, y = 150;
        // Starts one step too far left, because `add` moves on before it places: -52 + 112 = 60
        // for the first button, then 172, 284, 396 and 508.
        float x = 60 - apart;
        const auto add = [&](const char* glyph, const char* label, Callback<> open) -> std::shared_ptr<Button> {
            const ButtonLook look{
                .label = {.text = page::words("THRONE_ROOM", label), .width = 102}, .glyph = glyph, .onRelease = open};
            const auto button = group()->add<Button>(look);
            button->setXY(x += apart, y);
            return button;
        };
        add("glyph_hammer", "STORES", throneRoom::openStores);
        add("glyph_seal", "MEMORIALS", throneRoom::openMemorials);
        add("glyph_helmet", "TRAINING", throneRoom::openTraining);
        levyButton = add("glyph_basket", "LEVY_ALL", [this] { levyAll(); });
        hastenButton = add("glyph_hourglass", "HASTEN", [this] { hasten(); });
    }

    // Uses the conditions that levyAll and hasten check, so a change to one of those belongs here,
    // too.
    void showWhatCanBeDone() {
        levyButton->setSlightGray(!throneRoomMod().canCollectOnce());
        hastenButton->setSlightGray(!isRoundToCome());
    }

    // Both are null until addAffairs has run.
    std::shared_ptr<Button> levyButton, hastenButton;
    OneRequest hastening;
};
// The music below is tied to the scene by the same text, so the two names have to change together.
const SceneName<ThroneRoomScene> name("scene.throneRoom.throneRoomScene");
const SceneMusic music("scene.throneRoom.throneRoomScene", 8);
}
