/*
 * Shows the point the campaign has come to as a field with two armies, and lets the player attack,
 * sweep or leave the fighting to the automatic mode. showPoint reads the campaign anew and redraws
 * everything; showWhatCanBeDone adjusts buttons and texts alone and is also called by a timer.
 * attack and sweep only send requests. Single fights are drawn from the event dungeon_fight: begin
 * counts one more on show, end counts one less, and once the banner is gone and none is left, the
 * next point appears.
 */
#include "configs/CfgManager.h"
#include "modules/court/dungeon/CampaignNewsMod.h"
#include "modules/court/dungeon/DungeonFightMod.h"
#include "modules/court/dungeon/DungeonMod.h"
#include "modules/court/dungeon/EmperorRoadMod.h"
#include "modules/court/dungeon/PointId.h"
#include "modules/player/role/RoleMod.h"
#include "net/OneRequest.h"
#include "runtime/Switches.h"
#include "scene/Scene.h"
#include "scene/SceneManager.h"
#include "scene/SceneMusic.h"
#include "scene/dungeon/SoldierBattle.h"
#include "scene/dungeon/campaignPages.h"
#include "scene/page/boxes.h"
#include "tools/text.h"
#include "ui/Figure.h"
#include "ui/GameUi.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/fontUtils.h"
#include "ui/widgets/playground.h"
#include "value/lists.h"

#include <algorithm>

namespace {
Value texts() { return cfgManager().contents("DUNGEON"); }

// Who leads an army, and how many follow him.
struct ArmyPlate : Group {
    // The side is 1 for the own army and -1 for the enemy, and mirrors the plate. With a width of
    // 250 and a head of 84, side 1 puts the face at x = -125 and the texts at 21; side -1 puts
    // them at 125 and -21 and flips the portrait.
    ArmyPlate(const Face& leader, int side, Colour colour) : nameStyle{.size = 18, .colour = colour} {
        add<Panel>("panel_tip", width, 70.f);
        const GroupPtr face = portrait(leader, head);
        insert(face);
        face->x = -float(side) * width / 2;
        face->xScale = float(side);
        nameText = add<Text>("");
        countText = add<Text>("");
        nameText->setXY(float(side) * head / 4, -14);
        countText->setXY(nameText->x, 13);
    }
    void show(const Value& name, std::int64_t soldiers) {
        // 250 - 42 - 24 leaves 184 for the name and the number.
        constexpr float room = width - head / 2 - 24;
        rewrite(*nameText, name.text(), nameStyle, {room, 26});
        // The count is stored in passing, because countDownTo starts from it. show must therefore
        // have run before a fight counts down.
        writeNumber(*countText, count = soldiers, {.size = 22, .colour = Colour::soldiers, .isBold = true}, room);
    }
    void countDownTo(std::int64_t left, double time) { transitionNumEffect(countText, count, left, time); }

    static constexpr float width = 250, head = 84;
    const TextStyle nameStyle;
    std::shared_ptr<Text> nameText, countText;
    std::int64_t count = 0;
};

// A level may have several battlefields, each of which rests after a fight, so the next can begin while one is fought.
struct Battlefields {
    explicit Battlefields(const Value& level) : count(level["AreaNum"].within(1, most)) {
        // Counting down leaves the lowest ready field in first. With three fields of which the
        // first still rests, field 3 is noted, then field 2 replaces it, and ready ends at 2.
        for (int field = count; field > 0; --field)
            if (dungeonMod().getFightRest(field) <= 0) first = field, ++ready;
    }

    static constexpr int most = 99;
    int count, ready = 0, first = 0;    // the first that is ready; 0: none
};

// Whether soldiers stand at the next point, and no warlord. It is reached while the fight before it is still on show.
bool isArmyAhead() {
    const auto [pointId, isOver] = dungeonMod().getCurDungeonPointId();
    const PointId point = PointId::of(pointId);
    // The end of the campaign is tested first, so no level is looked up once it is over.
    return !isOver && !dungeonMod().getIsBossLevel(dungeonMod().getLevelCfg(point.scene, point.level));
}

// The point to which the campaign has come.
class DungeonScene : public Scene {
public:
    DungeonScene();

private:
    void addRoundButtons();
    void addAutoButtons();
    void showPoint();
    // Asks the campaign itself and not hasArmy, which belongs to the point last drawn and lags
    // behind while a fight is on show.
    bool canGoOn() const { return !isAuto && isArmyAhead(); }
    void showWhatCanBeDone();
    void showLosses();
    void showNextMinister();
    void showRoadDot() { roadButton->setBadge(emperorRoadMod().canGetEmperorRoadAwardsNum() > 0 ? -1 : 0); }
    void showSideDot() { sideButton->setBadge(dungeon::hasNewsOfCheckpoints() ? -1 : 0); }
    void attack();
    void sweep();
    void begin(const Value& fight);
    void end(const Value& fight);
    // The automatic mode lives in dungeonFightMod and not in this screen, so it is told to stop
    // when the screen closes.
    void closed() override {
        if (isAuto) dungeonFightMod().stopAutoFight();
    }

    std::shared_ptr<SoldierBattle> battle;
    std::shared_ptr<ArmyPlate> ownPlate, enemyPlate;
    std::shared_ptr<Text> sceneText, pointText, ministerText, fieldsText, lossText;
    std::shared_ptr<Button> attackButton, bossButton, sweepButton, roadButton, sideButton, autoButton, stopButton,
        levyButton;
    // Shared by attack and sweep: while either waits for its answer, both return without doing
    // anything.
    OneRequest attacking{*group()};
    // The configuration of the point last drawn. showPoint sets it, and the buttons, the losses
    // and the automatic mode read it.
    Value level;
    int fights = 0;    // on show; the last one to begin is seen
    // hasArmy belongs to the point last drawn. areArmiesFresh tells that the armies have been
    // mustered and no fight has used them since. isAuto follows the event dungeon_auto_fight and
    // not the press of a button.
    bool hasArmy = false, areArmiesFresh = false, isAuto = false;
};
const SceneName<DungeonScene> name("scene.dungeon.dungeonScene");
const SceneMusic music("scene.dungeon.dungeonScene", 7);

DungeonScene::DungeonScene() {
    constexpr float platesY = 584, platesFromMiddle = 376;
    Group& scene = *group();
    scene.add<Image>("scene_field")->setXY(HALF_W, HALF_H);
    battle = openView<SoldierBattle>(*addContentWindow(scene));
    scene.add<Panel>("panel_tip", 420.f, 84.f)->setXY(HALF_W, 62);
    sceneText = addText(scene, {HALF_W, 47}, "", {.size = 24, .colour = Colour::heading, .face = TextStyle::title});
    pointText = addText(scene, {HALF_W, 79}, "", {.size = 18});
    ministerText = addText(scene, {HALF_W, 120}, "",
        {.size = 16, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
    ownPlate = scene.add<ArmyPlate>(faceOfRuler(), 1, Colour::friendly);
    ownPlate->setXY(HALF_W - platesFromMiddle, platesY);
    enemyPlate = scene.add<ArmyPlate>(faceOfSoldier(), -1, Colour::foe);
    enemyPlate->setXY(HALF_W + platesFromMiddle, platesY);
    attackButton = scene.add<Button>(ButtonLook{
        .normalType = ButtonLook::red, .label = {texts()["ATTACK"].text()}, .onRelease = [this] { attack(); }});
    attackButton->setXY(HALF_W, platesY);
    // It lies on the same spot as the attack button. showPoint shows the one before an army and
    // the other before a warlord, so they are never visible together.
    bossButton = scene.add<Button>(ButtonLook{.normalType = ButtonLook::red,
        .label = {texts()["CHALLENGE"].text()},
        .onRelease = [this] { dungeon::openWarlord(whileOpen([this] { showPoint(); })); }});
    bossButton->setXY(HALF_W, platesY);
    lossText = addText(scene, {HALF_W, platesY - 44}, "",
        {.size = 18, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
    fieldsText = addText(scene, {HALF_W, platesY - 70}, "",
        {.size = 18, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
    levyButton = scene.add<Button>(ButtonLook{.normalType = ButtonLook::plain,
        .label = {.text = page::words("ENTRANCES", "THRONE_ROOM"), .size = 18, .width = 180, .height = 44},
        .onRelease = [] { sceneManager().goTo("scene.throneRoom.throneRoomScene"); }});
    levyButton->setXY(ownPlate->x, platesY - 64);
    addRoundButtons();
    addAutoButtons();
    addBackButton();
    hear("side_entrance_btn_red", [this](const Value&) { showSideDot(); });
    hear("minister_after_get_new", [this](const Value&) { showNextMinister(); });
    // Any phase other than "began" counts as the end of a fight.
    hear("dungeon_fight", [this](const Value& fight) { fight["phase"] == "began" ? begin(fight) : end(fight); });
    hear("dungeon_auto_fight", [this](const Value& cycle) {
        isAuto = cycle["phase"] == "began";
        showWhatCanBeDone();
    });
    scene.performWithDelay(
        500,
        [this] {
            // No event heard here tells that a battlefield has recovered, so the state is looked
            // up again by the timer.
            showWhatCanBeDone();
            // News waits until no fight has used up the armies on show, the automatic mode is off
            // and nothing lies above this screen, so that it interrupts none of them.
            if (areArmiesFresh && !isAuto && stackPopup().isOnTop(*group())) dungeon::tellNews();
        },
        0);
    campaignNewsMod();    // from now on it notes what is new
    // This must stay behind the making of the buttons, texts and plates, since it writes to them
    // through their pointers.
    showPoint();
}

void DungeonScene::addRoundButtons() {
    constexpr float apart = 104, y = 52;
    // One step to the left of the first place, because add moves on before it sets: the buttons
    // land at 60, 164 and 268. The fourth is then moved to the other end.
    float x = 60 - apart;
    const auto add = [&](const char* glyph, const std::string& label, Callback<> released) {
        auto button = group()->add<Button>(
            ButtonLook{.label = {.text = label, .width = 100}, .glyph = glyph, .onRelease = released});
        button->setXY(x += apart, y);
        return button;
    };
    roadButton = add("glyph_chest", page::words("UI_BOXES", "REWARDS"),
        [this] { dungeon::openEmperorRoad(whileOpen([this] { showRoadDot(); })); });
    add("glyph_medal", texts()["MEDALS"].text(), dungeon::openMedals);
    sweepButton = add("glyph_bolt", texts()["SWEEP"].text(), [this] { sweep(); });
    sideButton = add("glyph_wall", texts()["SIDE_ROADS"].text(), dungeon::openCheckpoints);
    sideButton->x = SCREEN_W - 60 - apart;    // beside the way back
}

void DungeonScene::addAutoButtons() {
    // SCREEN_W - 268 is one step of 104 to the left of the side roads at SCREEN_W - 164. Both
    // buttons take this place, and showWhatCanBeDone shows at most one of them.
    constexpr float x = SCREEN_W - 268, y = 52;
    const auto add = [&](const char* glyph, const char* label, Callback<> released) {
        auto button = group()->add<Button>(
            ButtonLook{.label = {page::words("REUSABLE_ACTIVITY", label)}, .glyph = glyph, .onRelease = released});
        button->setXY(x, y);
        return button;
    };
    // The level is read through this at the press, so it is the one on show then.
    autoButton = add("glyph_wheel", "AUTO_USE", [this] { dungeonFightMod().autoFight(level); });
    stopButton = add("glyph_hourglass", "AUTO_USE_STOP", [] { dungeonFightMod().stopAutoFight(); });
}

// level and hasArmy are set first, since showWhatCanBeDone reads both. It also musters the armies
// anew, so it is called when no fight is on show, or by begin when the next one needs a new field.
void DungeonScene::showPoint() {
    const DungeonMod& campaign = dungeonMod();
    const auto [pointId, isOver] = campaign.getCurDungeonPointId();
    const PointId point = PointId::of(pointId);
    level = campaign.getLevelCfg(point.scene, point.level);
    hasArmy = isArmyAhead();
    // Before a warlord or after the end no army stands there, so the number is 0 and no enemies
    // are mustered.
    const std::int64_t enemies = hasArmy ? campaign.getArmyNum() : 0;
    sceneText->setText(campaign.getSceneNameAndLevelId(pointId).scene);
    // Without an army the end of the campaign decides between the two other texts.
    pointText->setText(extraStringGsub(texts()[hasArmy  ? "POINT"
                                               : isOver ? "CAMPAIGN_WON"
                                                        : "BOSS_LEVEL"],
        {{"{level}", point.level}, {"{num}", point.point}, {"{max}", level["PointNum"]}}));
    ownPlate->show(roleMod().getNickName(), roleMod().getResource("Soldiers"));
    enemyPlate->show(texts()["ENEMY"], enemies);
    enemyPlate->isVisible = attackButton->isVisible = sweepButton->isVisible = hasArmy;
    bossButton->isVisible = !hasArmy && !isOver;
    showWhatCanBeDone();
    showNextMinister();
    showRoadDot();
    showSideDot();
    battle->muster(campaign.calSelfSoliderNum(), DungeonMod::figuresOf(enemies));
    areArmiesFresh = true;
}

void DungeonScene::showWhatCanBeDone() {
    const Battlefields fields(level);
    attackButton->setSlightGray(!canGoOn() || (fields.ready == 0 && fights > 0));
    sweepButton->setSlightGray(!canGoOn() || fights > 0);
    // The number of ready fields is worth telling only where there are several; a level with one
    // shows nothing.
    fieldsText->isVisible = hasArmy && fields.count > 1;
    fieldsText->setText(extraStringGsub(texts()["FIELDS_READY"], {{"{num}", fields.ready}, {"{max}", fields.count}}));
    showLosses();
    stopButton->isVisible = isAuto;
    autoButton->isVisible = !isAuto && hasArmy && dungeonFightMod().autoOpenStatus();
}

// It is called from showPoint and again when a minister has joined, because the next one to be
// unlocked may then be another.
void DungeonScene::showNextMinister() {
    const auto next = dungeonMod().getNextUnlockMinisterInfo();
    // With nobody left to unlock, an empty value goes in and the point is not used, as the text is
    // then empty.
    const PointId point = PointId::of(next ? next->row["UnlockCond"]["DungeonProgress"] : Value());
    ministerText->setText(next
                              ? page::words("DUNGEON", "BRINGS",
                                    {{"{scene}", point.scene}, {"{level}", point.level}, {"{name}", next->row["Name"]}})
                              : "");
}

// Whoever has too few soldiers is shown where they are levied.
void DungeonScene::showLosses() {
    const std::int64_t loss = dungeonFightMod().getFightSoliders(level);
    // The loss must stay below what the player has: 499 of 500 soldiers is enough, 500 of 500
    // counts as too few.
    const bool isEnough = loss < roleMod().getResource("Soldiers");
    lossText->isVisible = hasArmy && fights == 0;
    // Reads the visibility set one line above, so the order matters. The way to the throne room
    // shows only together with the warning.
    levyButton->isVisible = lossText->isVisible && !isEnough;
    lossText->setText(isEnough ? page::words("DUNGEON", "EXPECTED",
                                     {{"{losses}", dungeonFightMod().calFightDamageLevel(level).label},
                                         {"{num}", page::amount(loss)}})
                               : page::words("DUNGEON", "TOO_FEW"));
}

void DungeonScene::attack() {
    if (attacking.isOpen()) return;
    // The lowest field that is ready, or 0 if all are resting.
    const int field = Battlefields(level).first;
    if (!canGoOn() || field == 0) return uiCommon().prompt(texts()["RESTING"].text());
    // The answer has nothing to do, as the fight is drawn from the event dungeon_fight. It is
    // passed so that attacking knows when the request is over.
    dungeonFightMod().fight(dungeonMod().getCurDungeonLevelId(), field, {}, attacking.answer([] {}));
}

void DungeonScene::sweep() {
    if (attacking.isOpen()) return;
    const Battlefields fields(level);
    // A sweep needs more than an attack: no fight on show and every field rested. With 2 of 3
    // ready it is refused, while an attack could go ahead.
    if (!canGoOn() || fights > 0 || fields.ready < fields.count) return uiCommon().prompt(texts()["RESTING"].text());
    dungeonFightMod().oneKeyPassDungeonScene(dungeon::Sweep::askCost, attacking.answer([this](const Value& reply) {
        // The new point is drawn first, so it already stands behind the box with the result.
        showPoint();
        // A lost sweep with awards won something before it failed, and only that case gets a text
        // of its own. Lost without awards, the box shows the bare defeat.
        const bool isWon = reply["is_win"] == 1, isLastLost = !isWon && reply["Awards"].size() > 0;
        page::fightBox(isWon, {.text = isLastLost ? page::words("DUNGEON", "SWEEP_LOST") : "",
                                  .awards = reply["Awards"],
                                  .closed = dungeon::newcomersOf(reply)});
    }));
}

void DungeonScene::begin(const Value& fight) {
    const double time = fight["fightCd"].number();
    // The armies on show were used by the earlier fight, so new ones are mustered. showPoint sets
    // areArmiesFresh to true, which is why it is cleared only afterwards.
    if (!areArmiesFresh) showPoint();    // another fight is still on show
    areArmiesFresh = false;
    // Counted before the next call, which greys the sweep and hides the expected losses while the
    // number is above 0.
    ++fights;
    showWhatCanBeDone();
    battle->fight(bool(fight["isWin"]), time);
    // What is left of the armies is stored right after this event.
    group()->performWithDelay(1, [=, this, isWon = bool(fight["isWin"])] {
        ownPlate->countDownTo(roleMod().getResource("Soldiers"), time);
        // After a win the campaign may already stand at the next point, whose army getArmyNum
        // would tell; the beaten one simply goes down to 0.
        enemyPlate->countDownTo(isWon ? 0 : dungeonMod().getArmyNum(), time);
        // A second look, since the one above ran before the outcome was stored.
        showWhatCanBeDone();
    });
}

void DungeonScene::end(const Value& fight) {
    constexpr double shownFor = 1800;
    // The end of a level is tested first, since it is a victory too and would otherwise be
    // announced as a plain one.
    const char* outcome = fight["nextLevelData"] ? "LEVEL_WON" : fight["isWin"] ? "VICTORY" : "DEFEAT";
    const GroupPtr banner = addRibbon(*group(), {HALF_W, 170}, texts()[outcome].text());
    popUpEffect(banner);

    // The awards of the fight, of the finished level and of each unlocked buff are gathered in one
    // list, so that they appear in a single effect.
    Value awards = joined({fight["awards"], fight["nextLevelData"]["Awards"]});
    for (const Value& buff : fight["unlockBuffData"].items()) awards = joined({awards, buff["Data"]});
    if (awards.size() > 0) gameUi().showNewGettAwardEffect({.itemList = awards});

    fights = std::max(0, fights - 1);    // one that began before the screen was opened is not among them
    group()->performWithDelay(shownFor, [this, banner] {
        banner->removeSelf();
        // Asked when the banner goes and not when the fight ends: if another has begun meanwhile,
        // its armies stay, and the last fight to end brings up the next point.
        if (fights == 0) showPoint();
    });
}
}
