/*
 * Builds the layers of a tutorial once and refills them for each step. The order in which the
 * constructor adds them is their drawing order, and show hands each field of a step to the part
 * that draws it. The blocker and the fade hang directly on the stage's root, so they are raised
 * and removed apart from the elements. The skip button goes by its own press, by the callbacks
 * given to the scenery and the dialogue, or by an event.
 */
#include "classes/guide/GuideLayers.h"

#include "adapter/AdapterGroup.h"
#include "classes/guide/Dialogue.h"
#include "classes/guide/Guide.h"
#include "classes/guide/GuideTips.h"
#include "classes/guide/HoleMask.h"
#include "classes/guide/Scenery.h"
#include "classes/guide/SlidingText.h"
#include "classes/guide/pointers.h"
#include "configs/CfgManager.h"
#include "engine/display/Stage.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/rewards/zvGame/ZvGameMod.h"
#include "modules/session/music/MusicMod.h"
#include "runtime/Switches.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"

namespace {
constexpr Point skipCorner{1110, 40};

GroupPtr newSkipButton() {
    constexpr Colour fill{255, 249, 237}, outline{9, 5, 1};
    auto button = std::make_shared<Group>();
    const auto text = button->add<Text>(cfgManager().contents("PLAYER_REGRESS")["SKIN_BTN"].text(),
        TextStyle{.size = 30, .colour = fill, .outline = outline});
    const Bounds box = text->localBounds();
    const auto mark = button->add<Image>("assets/unpack/guide/skin_btn.png");
    mark->setAnchor(0, 0.5f);
    mark->x = box.xMax;
    button->insert(uiCommon().strokeLine({box.xMin, box.yMax}, {box.xMax, box.yMax}, fill, outline));
    // The anchor counts for text, line and mark together, so the button's right edge stays at the
    // corner however long the translated text is.
    button->anchorChildren = true;
    button->setAnchor(1, 0.5f);
    button->setXY(skipCorner.x, skipCorner.y);
    return button;
}
}

GroupPtr GuideLayers::newRoot() {
    auto root = std::make_shared<Group>();
    stage().root()->insert(root, 0, RootGroup::Bars::unchanged);    // its steps ask for the bars themselves
    return root;
}

GuideLayers::GuideLayers(Guide& running) : guide(running), localGroup(running.group()) {
    mask = uiCommon().createMaskLayer({.parent = stage().root()});
    transitionMask = uiCommon().createMaskLayer({.parent = stage().root()});
    transitionMask->isVisible = false;
    toFront();

    scenery = std::make_unique<Scenery>(localGroup, [this] { removeSkipBtn(); });
    dialogue = localGroup->add<Dialogue>([this] { removeSkipBtn(); });
    hole = localGroup->add<HoleMask>(guide);
    fingerTipGroup = localGroup->add<Group>();
    tips = localGroup->add<GuideTips>();
    for (GroupPtr* layer : {&slidingTxtGroup, &multipleMasksGroup, &multipleFingerTips, &videoGroup, &skinGroup})
        *layer = localGroup->add<Group>();
    // Added after the other layers, so that it lies over them while the next step is awaited.
    delayMask = uiCommon().createMaskLayer({.parent = localGroup});
    coverMargins(true);
    eventManager().addEventListener("clean_guide_skinBtn", onCleanSkip);
}

GuideLayers::~GuideLayers() = default;

void GuideLayers::showDelayMask(bool isLongWait) {
    delayMask->isVisible = true;
    // A long wait also takes the elements of the step before out of sight; show sets the alpha
    // back to 1.
    if (isLongWait) localGroup->alpha = script::unseen;
}

void GuideLayers::show(const Value& step) {
    mask->isVisible = !script::isOff(step["maskStatus"]);
    coverMargins(!script::isOff(step["adapterMask"]));
    localGroup->alpha = 1;
    delayMask->isVisible = false;

    scenery->createBg(step["bg"]);
    scenery->createImg(step["img"], *fingerTipGroup);
    scenery->createSprite(step["sprite"]);
    scenery->createBigSprite(step["bigSprite"]);
    scenery->createSpine(step["spine"]);
    dialogue->createBtn(step["btn"]);
    createSkipBtn(step["skipBtn"]);
    dialogue->createDialog(step);
    hole->createMask(step["rect"]);
    createMask2(*localGroup, step["rect2"]);
    tips->createTips(step["tips"]);
    createFingerTips(*fingerTipGroup, step["fingerTip"]);
    createMultipleFingerTips(*multipleFingerTips, step["multipleFingerTip"]);
    createMultipleMasks(multipleMasksGroup, step["multipleMasks"]);
    if (const Value text = step["slidingTxt"]) openView<SlidingText>(*slidingTxtGroup, text);
    createTransitionMask(step["starTransitionMask"]);
    sounds.createAudio(step["audio"]);
    sounds.createChatSound(step["sound"]);
    // Comes after the pictures and spines, because the effects find their targets by the tags
    // noted when those were made.
    scenery->createTransitionEffect(step["effect"]);
    if (const Value video = step["video"]) createVideo(video, step["delay"].number(1));
}

// The engine plays no films: the screen is dark and silent for as long as the step was delayed.
void GuideLayers::createVideo(const Value& video, double delay) {
    const auto playing = videoGroup->add<Group>();
    // Set before the check below, so the step moves on also where nothing is darkened. A step
    // without a delay counts as 1 and waits 2.
    playing->performWithDelay(delay + 1, script::nextStep);
    if (zvGameMod().checkIsZVGame()) return;
    musicMod().pause();
    // Bound to the end of the group and not to the timer, so the music also comes back when
    // removeVideo clears the group early.
    playing->onFinalize([] { musicMod().resume(); });
    uiCommon().createMaskLayer({.alpha = 1, .parent = playing});
    if (!video["skinBtnFlag"]) return;
    const GroupPtr skip = newSkipButton();
    playing->insert(skip);
    btnClick(*skip, script::nextStep);
}

void GuideLayers::removeVideo() { videoGroup->clear(); }

void GuideLayers::createTransitionMask(const Value& fade) {
    // Without this an earlier fade could still be running, and its end would hide the mask in the
    // middle of the new one.
    transition().cancel(*transitionMask);
    transitionMask->isVisible = fade.size() > 0;
    if (!transitionMask->isVisible) return;
    transitionMask->alpha = script::number(fade["starAlpha"], script::unseen);
    Motion motion{.alpha = script::number(fade["endAlpha"], script::unseen),
        .time = fade["time"].number(),
        .delay = fade["delay"].number()};
    motion.onComplete = [faded = transitionMask.get()] { faded->isVisible = false; };
    transition().to(transitionMask, std::move(motion));
}

void GuideLayers::toFront() {
    localGroup->toFront();
    // Raised after the elements, or they would cover the fade.
    transitionMask->toFront();
}

void GuideLayers::clean() {
    // Takes away what the constructor has put on the stage's root; the group of the elements is
    // not removed here.
    mask->removeSelf();
    transitionMask->removeSelf();
    coverMargins(false);
}

void GuideLayers::createSkipBtn(const Value& skip) {
    // Goes out on every step, even one without a skip field, which then gives "show_button".
    eventManager().dispatchEvent(skip["isSkip"] ? "hide_button" : "show_button");
    // A step without the field keeps the button of an earlier step.
    if (!skip) return;
    removeSkipBtn();
    const GroupPtr button = newSkipButton();
    skinGroup->insert(button);
    btnClick(*button, [this, skip] { skipPressed(skip); });
}

void GuideLayers::skipPressed(const Value& skip) {
    if (guide.isSaving()) return;
    guide.stopWaiting();
    script::dispatchEvent(skip["event"]);
    if (skip["status"]) eventManager().dispatchEvent("clean_guide_scene");
    removeSkipBtn();
    dialogue->removePlayer();
    // With isSkip the tutorial jumps to the step at index. Without it the rest of the step is
    // taken down here piece by piece, before the configuration named by updateId is skipped.
    if (skip["isSkip"]) return guide.skipTo(int(skip["index"].integer()));
    dialogue->removeButton();
    scenery->createImg(0, *fingerTipGroup);
    hole->alpha = script::unseen;
    fingerTipGroup->clear();
    guide.skipConfiguration(skip["updateId"]);
    if (const Value id = skip["adExtBurien"])
        adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"]["PLAYER_REGRESS_SKIP"], {{"id", id}});
}

void GuideLayers::removeSkipBtn() { skinGroup->clear(); }

// Only a tall screen is played on beyond the content area; on every other the bars stand there all the time.
void GuideLayers::coverMargins(bool isCovered) {
    // The exchange stores the new state and gives back the old one, so the bars hear of changes
    // only: a second call with true does nothing. On other screens the test stops before the
    // exchange, and the flag stays false.
    if (switches().IS_IPHONEX && std::exchange(areMarginsCovered, isCovered) != isCovered)
        adapterGroup().setVisible(isCovered);
}
