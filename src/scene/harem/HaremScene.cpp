/*
 * Runs the harem's main scene: buttons to the household, the palaces and the garden, and, unless
 * favour is locked, buttons to favour a chosen consort for gold or to draw one or all of them for
 * energy. The constructor lays this out and asks the modules for data, but doesn't wait for the
 * replies; timers redraw the dots and the energy line, so new data shows within about a second.
 * Choosing goes through VisitBox and drawing through favour(), each with its own OneRequest
 * against a second tap, and showFavour tells the result for a single consort.
 */
#include "classes/concubine/selectBox/ConcubineSelectBox.h"
#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "enum/ITEMTYPE.h"
#include "enum/SCENE.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/family/harem/HaremActionMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/haremMapCache/HaremMapActionMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "runtime/Switches.h"
#include "scene/Scene.h"
#include "scene/SceneManager.h"
#include "scene/SceneMusic.h"
#include "scene/harem/haremPages.h"
#include "scene/page/boxes.h"
#include "scene/placeMap/StatusBar.h"
#include "tools/text.h"
#include "tools/time.h"
#include "ui/HaremUi.h"
#include "ui/presentation.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/fontUtils.h"

namespace {
Value texts() { return cfgManager().contents("HAREM"); }

// Serves both the chosen visit and the draw of one. If the reply holds a Prince, the news of an
// heir takes the place of the consort's name; the influence gained is told either way.
void showFavour(const Value& concubineId, const Value& reply) {
    const std::string name = haremMod().getConcubineName(concubineId);
    present(extraStringGsub(texts()["FAVORED"], {{"{name}", name}, {"{num}", page::amount(reply["AddForce"])}}),
        reply["Prince"] ? texts()["HEIR_BORN"].text() : name, haremUi().createConcubineImg(concubineId),
        [] { eventManager().dispatchEvent("concubine_move_out_over"); });
}

// Else the player is told.
bool hasConsorts() {
    const bool isAny = haremMod().getConcubineList().size() > 0;
    if (!isAny) uiCommon().prompt(texts()["NO_CONSORTS"].text());
    return isAny;
}

void enterGarden() {
    // sceneLock answers with the reason why a scene is closed, and with nothing when it is open,
    // so the same text decides the way and is shown to the player.
    const std::string lock = page::sceneLock(SCENE::GARDEN);
    if (lock.empty()) sceneManager().goTo("scene.garden.gardenScene");
    else uiCommon().prompt(lock);
}

// A consort of the player's choice is visited for gold.
class VisitBox : public ConcubineSelectBox {
public:
    // createBox is called here because virtual calls made in the base's constructor wouldn't reach
    // this class's createInfoGroup yet.
    VisitBox() : ConcubineSelectBox({.useStackPopup = true}) { createBox({}); }

private:
    // It keeps a reference to the box that made it, since the button's listener has to call
    // visit() there. It must not outlive that box.
    struct Offer : InfoGroup {
        explicit Offer(VisitBox& owner) : box(owner) {}
        void update(const Value& concubineId) override;
        VisitBox& box;
    };
    std::shared_ptr<InfoGroup> createInfoGroup() override { return std::make_shared<Offer>(*this); }
    void visit(const Value& concubineId);

    OneRequest visiting{*group()};
};

void VisitBox::Offer::update(const Value& concubineId) {
    const std::int64_t price = HaremActionMod::getGoldNumCherishedConcubine(concubineId),
                       influence = HaremActionMod::getPowerNumCherishedConcubine(concubineId);
    // An update can come again for another consort or after a visit, so the old button and lines
    // are taken out first, or they would pile up.
    clear();
    constexpr float toSide = 110;
    const auto button = box.createBoxBtn({.label = extraStringGsub(texts()["FAVOR"], {{"{num}", page::amount(price)}}),
        .listener = [this](const Value& chosen) { box.visit(chosen); }});
    button->x = -toSide;
    insert(button);
    constexpr float line = 13, room = 210;
    shorten(*addText(*this, {toSide, -line},
                extraStringGsub(texts()["INFLUENCE_GAIN"], {{"{num}", page::amount(influence)}}),
                {.colour = Colour::onPicture}),
        room);
    shorten(
        *addText(*this, {toSide, line}, texts()["HEIR_GAIN"].text(), {.size = 16, .colour = Colour::onPicture}), room);
}

// The price is asked for again at the tap, so the check goes by the present price and not by the
// one on the label. An open request is tested first, which keeps a second tap from reaching the
// gold check at all.
void VisitBox::visit(const Value& concubineId) {
    if (visiting.isOpen() || !commonMod().checkGoldEnough(HaremActionMod::getGoldNumCherishedConcubine(concubineId)))
        return;
    haremActionMod().bestowFavorOnConcubine(concubineId, 1, visiting.answer([=, this](const Value& reply) {
        // A visit can change what the next one costs and brings, so the offer is drawn anew.
        updateBox();
        showFavour(concubineId, reply);
    }));
}

// The inner palace, where the emperor's favour goes to a consort drawn by lot, or to a chosen one.
class HaremScene : public Scene {
public:
    HaremScene();

private:
    // Its dot goes by `hasNews`.
    void addButton(const std::string& label, float steps, int style, Callback<> onRelease, bool (*hasNews)() = nullptr);
    void showDots();
    void showEnergy();
    void favour(HaremActionMod::RandomType whom);
    void offerPill();

    // The tests are plain function pointers, so a lambda given to addButton for its dot can't
    // capture anything. Buttons without a test aren't entered here.
    std::vector<std::pair<std::shared_ptr<Button>, bool (*)()>> marked;
    // Stays null while favour is locked, as the constructor returns before making it. showEnergy()
    // may therefore be called only from what is set up after that return.
    std::shared_ptr<Text> energyText;
    OneRequest drawing{*group()};
};
const SceneName<HaremScene> name("scene.harem.haremScene");
const SceneMusic music("scene.harem.haremScene", 12);

constexpr float buttonsY = 572;

HaremScene::HaremScene() {
    Group& scene = *group();
    scene.add<Image>("scene_garden")->setXY(HALF_W, HALF_H);
    openView<StatusBar>(scene);
    addBackButton();
    addButton(
        texts()["HOUSEHOLD"].text(), -5, ButtonLook::plain, [] { page::open(haremPages::household()); },
        haremPages::hasNewsOfHousehold);
    addButton(
        texts()["PALACES"].text(), 3, ButtonLook::plain, [] { page::open(haremPages::palaces()); },
        haremPages::hasNewsOfPalaces);
    addButton(page::words("GARDEN", "TITLE"), 5, ButtonLook::plain, enterGarden,
        [] { return redDotMod().getDotFlag("harem_garden_fight"); });
    haremActionMod().askHaremData();
    haremMapActionMod().getMyHaremData({});    // or nothing would tell that a palace is finished or empty
    // Set up before the lock is looked at, so the dots are kept up to date in both cases.
    scene.performWithDelay(
        1000, [this] { showDots(); }, 0);
    // The lock is read once. If it is lifted while the scene is open, the favour buttons appear
    // only when the scene is built again.
    if (haremMod().getLockFavorStatus()) return;

    addButton(texts()["CONSORTS"].text(), -3, ButtonLook::plain, [] {
        if (hasConsorts()) openView<VisitBox>();
    });
    addButton(
        texts()["RANDOM_FAVOR"].text(), -1, ButtonLook::gold, [this] { favour(HaremActionMod::one); },
        [] { return haremMod().checkCanRandomFavor(); });
    addButton(texts()["FAVOR_ALL"].text(), 1, ButtonLook::gold, [this] { favour(HaremActionMod::all); });
    scene.add<Panel>("panel_tip", 300.f, 44.f)->setXY(HALF_W, buttonsY - 64);
    energyText = scene.add<Text>("");
    energyText->setXY(HALF_W, buttonsY - 64);
    showEnergy();
    // The line can hold a countdown, so it has to be rewritten even when no request is made.
    scene.performWithDelay(
        1000, [this] { showEnergy(); }, 0);
}

void HaremScene::addButton(const std::string& label, float steps, int style, Callback<> onRelease, bool (*hasNews)()) {
    // Steps count from the middle of the screen, 92 apart. The six buttons use the odd steps from
    // -5 to 5, so neighbours are 184 apart, and with a width of 178 a gap of 6 is left. An even
    // step would overlap its neighbours.
    constexpr float width = 178, apart = 92;
    const ButtonLook::Label text{.text = label, .size = 20, .width = width};
    const auto button =
        group()->add<Button>(ButtonLook{.normalType = style, .label = text, .onRelease = std::move(onRelease)});
    button->setXY(HALF_W + steps * apart, buttonsY);
    if (hasNews) marked.emplace_back(button, hasNews);
    // Without this a new button would have no dot until the timer first runs.
    showDots();
}

void HaremScene::showDots() {
    for (const auto& [button, hasNews] : marked) button->setBadge(hasNews() ? -1 : 0);
}

void HaremScene::showEnergy() {
    const Value energy = haremMod().getInitVigorData();
    std::string text = extraStringGsub(
        texts()["ENERGY"], {{"{num}", energy["Remaining"].integer()}, {"{max}", energy["MaxRounds"].integer()}});
    // ChargeAt is there only at times; without it the line ends after the two numbers.
    if (const Value next = energy["ChargeAt"]) text += "   " + getRemainTimeInFormat(next).text;
    energyText->setText(text);
}

// The open request is tested before hasConsorts(), which may prompt, so repeated taps stay silent.
// Lack of energy isn't an error here but leads to the offer of a pill.
void HaremScene::favour(HaremActionMod::RandomType whom) {
    if (drawing.isOpen() || !hasConsorts()) return;
    if (!haremMod().checkCanRandomFavor()) return offerPill();
    const auto favoured = [this](const Value& reply) {
        showEnergy();
        if (reply["CfgId"]) showFavour(reply["CfgId"], reply);    // of all of them the module tells by itself
    };
    haremActionMod().randomBestowFavorOnConcubine(drawing.answer(favoured), whom);
}

void HaremScene::offerPill() {
    constexpr int energyPill = 7;
    if (itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, energyPill) == 0)
        return uiCommon().prompt(texts()["NO_ENERGY"].text());
    // The pill shares its OneRequest with the draw, so favour() does nothing until the pill's
    // answer has come. No draw follows by itself: the player has to tap again.
    const auto take = [this] {
        haremActionMod().useVigorMercury(drawing.answer([this](const Value&) { showEnergy(); }), 1);
    };
    const Value pill = Value::list({ITEMTYPE::SPECIAL_ITEM, energyPill, 1});
    // `take` uses the scene through `this`, and the answer to the question can come later, so it
    // is wrapped in whileOpen.
    page::question({.text = extraStringGsub(texts()["TAKE_PILL"], {{"{name}", page::itemName(pill)}}),
        .confirm = whileOpen(take),
        .silencedAs = "energyPill",
        .cost = pill});
}
}
