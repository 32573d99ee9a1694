/*
 * Picks the tutorial that may begin on the main screen. Helpers join a script, its texts already
 * filled in, to functions that read the player's step id and save a new one, and the result goes
 * to Guide::start. The calls stand in a fixed order, the beginners' tutorial first, and some of
 * them have conditions of their own. The guide module keeps the progress, either through a pair of
 * methods for one tutorial or under the script's name.
 */
#include "classes/guide/mapTutorials.h"

#include "classes/guide/Guide.h"
#include "classes/guide/scriptTexts.h"
#include "configs/CfgManager.h"
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeMod.h"
#include "modules/family/clothes/ClothesMod.h"
#include "modules/family/haremFight/HaremFightMod.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/rewards/annals/AnnalsAscendMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/love/LoveMod.h"
#include "scene/celebration/CelebrationUi.h"
#include "ui/GameUi.h"
#include "ui/widgets/Button.h"

namespace {
Value scriptOf(const char* name) { return withTexts(cfgManager()["guideCfgs"][name]); }

void addSkipBtn(Guide& guide) {
    constexpr Point place{1038, 44};
    constexpr Size size{140, 48};
    const auto leave = [&guide] {
        guide.stopWaiting();    // a step that ended now would save an earlier id over the last one
        // Saving the final id comes first and the cleaning waits for its callback. The callback
        // holds `guide` by reference, so it is tied to the life of the guide's group.
        guideMod().updateNewbieGuide(
            GuideMod::getNormalIdMax().finalId, guide.group()->whileAlive([&guide] { guide.clean(); }));
    };
    const std::string text = cfgManager().contents("GUIDE")["SKIP"].text();
    const ButtonLook look{.normalType = ButtonLook::plain,
        .label = {.text = text, .width = size.width, .height = size.height},
        .onRelease = leave};
    guide.group()->add<Button>(look)->setXY(place.x, place.y);
}

// It ends when the player collects his first taxes. A consort has to fight for them, unless battles are switched off for
// the role.
Value mainScript() {
    // This is already a copy, so the removal and the pushes below leave the configuration table as
    // it was.
    const Value script = scriptOf("newBieGuideDialog");
    // Without battles the last configuration goes, and the tax steps join the one before it. Of 5
    // configurations, 5 is removed and the steps are added to 4; with battles on they are added to
    // 5.
    if (!haremFightMod().getHaremFightControl()) script.remove(script.size());
    for (const Value& step : scriptOf("firstTaxes").items()) script[script.size()]["step"].push(step);
    return script;
}

Tutorial mainTutorial() {
    // Both forms of tutorialOf leave addSkipBtn unset, so this is the one tutorial here with a
    // skip button.
    return {.guideCfgs = mainScript(),
        .getCurGuideId = [] { return guideMod().getCurNormalGuideId(); },
        .updateNewbieGuide = [](const Value& id, const Callback<>& done,
                                 const Callback<>&) { guideMod().updateNewbieGuide(id, done); },
        .addSkipBtn = addSkipBtn};
}

// One with a section of its own in the progress.
Tutorial tutorialOf(const char* name, Value (GuideProgress::*current)() const,
    void (GuideMod::*update)(const Value&, Callback<>, Callback<>)) {
    return {scriptOf(name), [=] { return (guideMod().*current)(); },
        [=](const Value& id, const Callback<>& saved, const Callback<>& refused) {
            (guideMod().*update)(id, saved, refused);
        }};
}

// One that is kept among the scenes, under its name.
Tutorial tutorialOf(const char* name) {
    // The lambdas keep the pointer and not the characters, so `name` must outlive the tutorial.
    // The callers pass literals.
    return {scriptOf(name), [=] { return guideMod().getSceneGuideId(name); },
        [=](const Value& id, const Callback<>& saved, const Callback<>& refused) {
            guideMod().updateSceneGuide(id, name, saved, refused);
        }};
}

// Ids 0 and 1 count as untouched. From 2 on, a tutorial that is started on this condition is no
// longer offered here.
bool isUntouched(const char* name) { return guideMod().getSceneGuideId(name).integer() <= 1; }
}

// The order of the calls is the order of precedence: a tutorial placed earlier goes before the
// later ones that also have steps left.
void startMapTutorials(bool asksForReview) {
    Guide::start(mainTutorial());
    Guide::start(tutorialOf("dungeonGuideDialog", &GuideMod::getCurDungeonGuideId, &GuideMod::uodateDungeonGuide));
    if (loveMod().getLoveIsLock().first && isUntouched("loveGuideDialog")) {
        Guide::start(tutorialOf("loveGuideDialog"));
        // The event is raised from a timer, so its listeners run after this function has returned
        // and not in the middle of it.
        timer().performWithDelay(1, [] { eventManager().dispatchEvent("bottom_btn_add_guide", {{"label", "love"}}); });
    }
    // The stage is set ahead of the start, and on each call, whatever the progress of the
    // tutorial.
    crossSeaTradeMod().setLocalData("guide_stage", 1);
    Guide::start(tutorialOf("seaTradeGuideDialog"));
    equipMod().setLocalData("guide_stage", 1);
    Guide::start(tutorialOf("equipRoomGuideDialog"));
    Guide::start(
        tutorialOf("ministerMansionGuideDialog", &GuideMod::getCurMansionGuideId, &GuideMod::updateMansionGuide));
    // The flag is captured by value, because the callback can run after this call has returned.
    Guide::start(tutorialOf("lingSmokePavilionGuideDialog", &GuideMod::getCurLingSmokePavilionGuideId,
                     &GuideMod::updateLingSmokePavilionGuide),
        [asksForReview] {
            if (asksForReview) gameUi().createCommentBox();
        });
    annalsAscendMod().triggerAnnalsGuide();
    if (dataMod().getCtrlCfgValue("POST_CONTROL").integer() == 1)
        Guide::start(tutorialOf("anniversaryDialog", &GuideMod::getAnniversaryCelebrationId,
                         &GuideMod::updateAnniversaryCelebrationGuide),
            createCelebrationCardPoster);
    if (clothesMod().isUnlockNewClothesScene() && clothesMod().isShowNewViewGuide() && isUntouched("newClothViewGuide"))
        Guide::start(tutorialOf("newClothViewGuide"));
}
