/*
 * Runs one fight from the first aim to the verdict. Each building goes round a loop: the arena
 * enters, `aim` starts the pointer, `pass` moves it on each frame, a touch calls `leap`, and
 * `endLeap` chooses between defeat, another aim and the celebration of a taken building. The
 * assault holds the state of the fight, while arena and hud only show it. After the last building
 * the victory is reported while the celebration still runs, and the verdict waits until both are
 * over. A new try goes through `begin`, which builds assault, arena and hud afresh.
 */
#include "engine/Loop.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/haremFight/HaremBattleMod.h"
#include "net/OneRequest.h"
#include "runtime/Switches.h"
#include "scene/Scene.h"
#include "scene/SceneManager.h"
#include "scene/haremFight/Arena.h"
#include "scene/haremFight/Battle.h"
#include "scene/haremFight/Hud.h"
#include "scene/haremFight/Verdict.h"
#include "scene/haremFight/haremFight.h"
#include "scene/haremFight/sounds.h"
#include "scene/page/words.h"
#include "ui/widgets/LastPress.h"
#include "ui/widgets/StackPopup.h"

#include <cmath>

namespace haremFight {
namespace {
// A consort fights her way up the enemy's buildings. A touch stops the pointer, and she leaps to that floor.
class HaremFightScene : public Scene {
public:
    explicit HaremFightScene(const Value& params);

private:
    void begin();
    void enterBuilding();
    void aim();
    void pass(double ms);
    void leap();
    void endLeap();
    void report();
    void showVictory();
    void showUnrecorded();
    void showDefeat();
    void judge(Verdict verdict);
    void conclude(void (HaremFightScene::*show)());
    void goBack() override;
    std::string fighterName() const;
    void hideWhatLiesBelow();
    void closed() override;

    // Must stay declared before `isMan`, whose initialiser asks it for the fighter.
    const std::shared_ptr<Battle> battle;
    const bool isMan;
    std::optional<Assault> assault;
    GroupPtr field;    // all that begins anew with each try
    std::shared_ptr<Arena> arena;
    std::shared_ptr<Hud> hud;
    GroupPtr verdict;
    OneRequest asking{*group()};
    // `aimedFor` counts only the time spent aiming at the present choice; `pointer` is the place
    // derived from it, from 0 to 1, and is what a leap uses.
    double aimedFor = 0, pointer = 0;    // ms; on the bar
    bool isAiming = false, isCelebrating = false;
    bool isWon = false;                              // unless the server could not be told
    // Set only when the server's answer comes during the celebration; taken out again when it is
    // run.
    void (HaremFightScene::*outcome)() = nullptr;    // waits for the end of the celebration
    int leaps = 0;                                   // in this building
    std::vector<DisplayPtr> hidden;
};
const SceneName<HaremFightScene> name("scene.haremFight.haremFightScene");

HaremFightScene::HaremFightScene(const Value& params)
    : battle(battleOf(params)), isMan(haremMod().getConcubineSex(battle->fighter()) == HaremMod::man) {
    Group& screen = *group();
    screen.add<Image>("scene_street")->setXY(HALF_W, HALF_H);
    field = screen.add<Group>();
    const auto touched = screen.add<TouchArea>(SCREEN_W, SCREEN_H);
    touched->setXY(HALF_W, HALF_H);
    touched->onTouch(meant([this](const TouchEvent& event) {
        // The leap starts when the finger goes down, not when it is lifted, as timing is the whole
        // game. Touches outside of aiming are swallowed.
        if (event.phase == TouchEvent::began && isAiming) leap();
        return true;
    }));
    touched->onTap([](const TapEvent&) { return true; });
    if (battle->canBeLeft()) addBackButton();
    else stackPopup().takeBackKey(group());
    screen.onFrame([this](double ms) { pass(ms); });
    screen.performWithDelay(1, [this] { hideWhatLiesBelow(); });    // once it has its place above pages
    begin();
}

// Nobody sees it, and to draw it as well would cost the battle its smoothness.
void HaremFightScene::hideWhatLiesBelow() {
    const Group& layer = *group()->parent();
    const std::vector<DisplayPtr>& all = layer.children();
    hidden.assign(all.begin(), all.begin() + layer.indexOf(*group()) - 1);
    if (&layer != stage().scenes().get()) hidden.push_back(stage().scenes());
    // What was invisible before is left out, or `closed` would make it appear.
    std::erase_if(hidden, [](const DisplayPtr& below) { return !below->isVisible; });
    for (const DisplayPtr& below : hidden) below->isVisible = false;
}

void HaremFightScene::closed() {
    for (const DisplayPtr& below : hidden) below->isVisible = true;
}

std::string HaremFightScene::fighterName() const {
    return battle->fighter() ? page::consortName(battle->fighter()) : text("LADY");
}

void HaremFightScene::begin() {
    // The member is emptied before the old verdict goes, so nothing later removes it twice. On the
    // first run there is none.
    if (verdict) std::exchange(verdict, {})->removeSelf();
    battle->prepare();
    assault.emplace();
    // Takes the arena and hud of the last try off the screen. The street, the touch area and the
    // back button lie outside the field and stay.
    field->clear();
    arena = field->add<Arena>(isMan ? "fighter_lord" : "fighter_lady");
    Face face = faceOfConsort(battle->fighter());
    face.isWoman = !isMan;
    hud = field->add<Hud>(face, fighterName(), battle->title(), assault->climb().health());
    play(Sound::drums);
    enterBuilding();
}

void HaremFightScene::enterBuilding() {
    leaps = 0;
    hud->enter(assault->building(), assault->buildings());
    const auto storeys = assault->storeys();
    // Aiming starts only once the arena calls back, so touches during the entrance do nothing.
    arena->enter(std::make_shared<Tower>(battle->towerStyle(), storeys), int(storeys.size()), [this] { aim(); });
}

void HaremFightScene::aim() {
    // With one sector each place on the bar leads to the same floor, so the old value of `pointer`
    // does no harm.
    if (assault->climb().bar().size() == 1) return leap();    // there is nothing to choose
    aimedFor = 0;
    isAiming = true;
    hud->aim(assault->climb());
    arena->tower().showThreats(assault->climb());
}

void HaremFightScene::pass(double ms) {
    loop().keepPace();
    if (battle->isCalledOff()) return sceneManager().back();
    // While something else is on top, `aimedFor` stands still as well, so the pointer goes on from
    // where it stopped instead of jumping.
    if (!isAiming || !stackPopup().isOnTop(*group())) return;
    constexpr double fasterEachTime = 0.92;
    aimedFor += ms;
    // Each building shortens the sweep by 8 per cent: with 1000 ms in the first, the third has
    // 1000 * 0.92 * 0.92, about 846 ms.
    pointer = pointerAt(aimedFor, battle->sweep() * std::pow(fasterEachTime, assault->building() - 1));
    hud->point(pointer);
    arena->tower().light(assault->climb().sectorAt(pointer).floor);
}

void HaremFightScene::leap() {
    // Comes first, so that a second touch cannot start another leap and no later frame moves the
    // pointer under this one.
    isAiming = false;
    hud->endAim();
    leaps++;
    // The assault settles the result here, before anything is played. The arena then only shows
    // it, and `harmed` takes the losses off the plate as they happen on screen.
    const Leap leap = assault->leapTo(pointer);
    Tower& tower = arena->tower();
    tower.hideThreats();
    tower.light({});
    const Value building = haremBattleMod().chosen("buildingId");
    const Value speaker = battle->speakerOn(building, leap.sector.floor);
    arena->play({.leap = leap,
        .line = page::textsOf("HAREM_FIGHT")["LINES"][speaker].text(),
        .harmed = [this](Health harm) { hud->lose(harm); },
        .over = [this] { endLeap(); }});
}

void HaremFightScene::endLeap() {
    constexpr double celebration = 900;
    // The order matters: defeat ends the try, a building not yet taken leads back to aiming, and
    // only a taken one goes on to the flag.
    if (assault->climb().isLost()) return showDefeat();
    if (!assault->climb().isTaken()) return aim();
    arena->tower().raiseFlag();
    hud->cheer(text(leaps == 1 ? "STRAIGHT_UP" : "TAKEN"));
    // Must be set before `report` below, so that an answer that comes quickly is kept in `outcome`
    // and does not cover the celebration.
    isCelebrating = true;
    arena->performWithDelay(celebration, [this] {
        isCelebrating = false;
        // After the last building there is nothing to enter. If the answer is already here, its
        // verdict is shown now; if not, `conclude` shows it directly when it comes.
        if (assault->enterNextBuilding()) enterBuilding();
        else if (outcome) (this->*std::exchange(outcome, nullptr))();
    });
    if (assault->isWon()) report();    // at once, as the player may leave before the flag is up
}

// The server has not heard of the victory before it says so; a lost connection costs nothing but another try.
void HaremFightScene::report() {
    if (verdict) std::exchange(verdict, {})->removeSelf();
    // Set before the answer, so that a player who leaves meanwhile still gets what follows a
    // victory. A failure takes it back.
    isWon = true;
    const auto failed = [this] {
        isWon = false;
        conclude(&HaremFightScene::showUnrecorded);
    };
    battle->report(asking.answer([this] { conclude(&HaremFightScene::showVictory); }), whileOpen(failed));
}

void HaremFightScene::conclude(void (HaremFightScene::*show)()) {
    if (isCelebrating) outcome = show;
    else (this->*show)();
}

void HaremFightScene::showUnrecorded() {
    judge({.title = text("VICTORY"),
        .text = text("NOT_RECORDED"),
        .choices = {{text("LEAVE"), ButtonLook::plain, [this] { goBack(); }},
            {text("REPORT_AGAIN"), ButtonLook::gold, [this] { report(); }}}});
}

void HaremFightScene::showVictory() {
    play(Sound::laughter);
    std::vector<Verdict::Choice> choices{{text("GO_ON"), ButtonLook::plain, [this] { goBack(); }}};
    // An unclaimed award takes precedence over the next battle. Once the claim is answered, this
    // method runs again and builds the choices anew from what the battle then says.
    if (!battle->isClaimed())
        choices.push_back({text("CLAIM"), ButtonLook::gold, [this] {
                               // A second press while an answer is awaited sends nothing.
                               if (!asking.isOpen()) battle->claim(asking.answer([this] { showVictory(); }));
                           }});
    else if (const Value next = battle->next())
        choices.push_back({text("NEXT"), ButtonLook::gold, [next] { open(next); }});
    else choices.front().style = ButtonLook::gold;
    judge({.title = text("VICTORY"),
        .text = text("WON", {{"{name}", fighterName()}, {"{num}", page::amount(assault->climb().health())}}),
        .awards = battle->awards(),
        .choices = std::move(choices)});
}

void HaremFightScene::showDefeat() {
    play(Sound::tears);
    std::vector<Verdict::Choice> choices;
    // A battle that cannot be left offers only another try.
    if (battle->canBeLeft()) choices.push_back({text("LEAVE"), ButtonLook::plain, [this] { goBack(); }});
    choices.push_back({text("TRY_AGAIN"), ButtonLook::gold, [this] { begin(); }});
    judge({.title = text("DEFEAT"), .text = text("LOST", {{"{name}", fighterName()}}), .choices = std::move(choices)});
}

void HaremFightScene::judge(Verdict shown) {
    // A verdict can follow directly on another, as after a claim, and two must not lie on top of
    // each other.
    if (verdict) verdict->removeSelf();
    verdict = addVerdict(*group(), shown);
}

void HaremFightScene::goBack() {
    // Copied to a local before the screen closes, because afterwards no member may be touched.
    // Without a victory it stays null and nothing follows.
    const std::shared_ptr<Battle> won = isWon ? battle : nullptr;    // it outlives the screen
    Scene::goBack();
    if (won) won->follow();
}
}
}
