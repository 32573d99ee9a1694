#include "configs/CfgManager.h"
#include "modules/court/dungeon/DungeonFightMod.h"
#include "modules/court/dungeon/DungeonMod.h"
#include "modules/court/dungeon/EmperorRoadMod.h"
#include "modules/court/dungeon/PointId.h"
#include "modules/player/role/RoleMod.h"
#include "net/OneRequest.h"
#include "runtime/Switches.h"
#include "scene/Scene.h"
#include "scene/SceneMusic.h"
#include "scene/dungeon/SoldierBattle.h"
#include "scene/dungeon/campaignPages.h"
#include "scene/page/boxes.h"
#include "tools/lists.h"
#include "tools/text.h"
#include "ui/Figure.h"
#include "ui/GameUi.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/myWidget.h"

namespace {
constexpr int area = 1;    // of the level: one battlefield shows one

Value texts() { return cfgManager().contents("DUNGEON"); }

// Who leads an army, and how many follow him.
struct ArmyPlate : Group {
    ArmyPlate(const Face& leader, int side, Colour colour) {
        constexpr float width = 250, head = 84;
        add<Panel>("panel_tip", width, 70.f);
        const GroupPtr face = portrait(leader, head);
        insert(face);
        face->x = -float(side) * width / 2;
        face->xScale = float(side);
        nameText = add<Text>("", TextStyle{.size = 18, .colour = colour});
        countText = add<Text>("", TextStyle{.size = 22, .colour = 29, .isBold = true});
        nameText->setXY(float(side) * head / 4, -14);
        countText->setXY(nameText->x, 13);
    }
    void show(const Value& name, std::int64_t soldiers) {
        nameText->setText(name.text());
        countText->setText(uiCommon().numberWithSeparator(count = soldiers));
    }
    void countDownTo(std::int64_t left, double time) { transitionNumEffect(countText, count, left, time); }

    std::shared_ptr<Text> nameText, countText;
    std::int64_t count = 0;
};

// The battlefield of the point to which the campaign has come.
class DungeonScene : public Scene {
public:
    DungeonScene();

private:
    void addRoundButtons();
    void showPoint();
    void showRoadDot() { roadButton->setBadge(emperorRoadMod().canGetEmperorRoadAwardsNum() > 0 ? -1 : 0); }
    void showSideDot() { sideButton->setBadge(dungeon::hasNewsOfCheckpoints() ? -1 : 0); }
    void attack();
    void sweep();
    void setFighting(bool isFighting) {
        for (const auto& button : {attackButton, sweepButton}) button->setEnabled(!isFighting);
    }
    void begin(const Value& fight);
    void end(const Value& fight);

    std::shared_ptr<SoldierBattle> battle;
    std::shared_ptr<ArmyPlate> ownPlate, enemyPlate;
    std::shared_ptr<Text> sceneText, pointText;
    std::shared_ptr<Button> attackButton, bossButton, sweepButton, roadButton, sideButton;
    OneRequest attacking{*group()};
};
const SceneName<DungeonScene> name("scene.dungeon.dungeonScene");
const SceneMusic music("scene.dungeon.dungeonScene", 7);

DungeonScene::DungeonScene() {
    constexpr float platesY = 584, platesFromMiddle = 376;
    constexpr int friendly = 37, hostile = 36;
    Group& scene = *group();
    scene.add<Image>("scene_field")->setXY(HALF_W, HALF_H);
    battle = openView<SoldierBattle>(scene);
    scene.add<Panel>("panel_tip", 420.f, 84.f)->setXY(HALF_W, 62);
    sceneText = addText(scene, {HALF_W, 47}, "", {.size = 24, .colour = 3, .face = TextStyle::title});
    pointText = addText(scene, {HALF_W, 79}, "", {.size = 18});
    ownPlate = scene.add<ArmyPlate>(faceOfRuler(), 1, friendly);
    ownPlate->setXY(HALF_W - platesFromMiddle, platesY);
    enemyPlate = scene.add<ArmyPlate>(faceOfSoldier(), -1, hostile);
    enemyPlate->setXY(HALF_W + platesFromMiddle, platesY);
    attackButton = scene.add<Button>(ButtonLook{
        .normalType = ButtonLook::red, .label = {texts()["ATTACK"].text()}, .onRelease = [this] { attack(); }});
    attackButton->setXY(HALF_W, platesY);
    bossButton = scene.add<Button>(ButtonLook{.normalType = ButtonLook::red,
        .label = {texts()["CHALLENGE"].text()},
        .onRelease = [this] { dungeon::openWarlord(whileOpen([this] { showPoint(); })); }});
    bossButton->setXY(HALF_W, platesY);
    addRoundButtons();
    addBackButton();
    hear("side_entrance_btn_red", [this](const Value&) { showSideDot(); });
    hear("dungeon_fight", [this](const Value& fight) { fight["phase"] == "began" ? begin(fight) : end(fight); });
    showPoint();
}

void DungeonScene::addRoundButtons() {
    constexpr float apart = 104, y = 52;
    float x = 60 - apart;
    const auto add = [&](const char* glyph, const char* label, Callback<> released) {
        auto button = group()->add<Button>(
            ButtonLook{.label = {.text = texts()[label].text(), .width = 100}, .glyph = glyph, .onRelease = released});
        button->setXY(x += apart, y);
        return button;
    };
    roadButton = add("glyph_chest", "ROAD", [this] { dungeon::openEmperorRoad(whileOpen([this] { showRoadDot(); })); });
    add("glyph_medal", "MEDALS", dungeon::openMedals);
    sweepButton = add("glyph_bolt", "SWEEP", [this] { sweep(); });
    sideButton = add("glyph_wall", "SIDE_ROADS", dungeon::openCheckpoints);
    sideButton->x = SCREEN_W - 60 - apart;    // beside the way back
}

void DungeonScene::showPoint() {
    const DungeonMod& campaign = dungeonMod();
    const auto [pointId, isOver] = campaign.getCurDungeonPointId();
    const PointId point = PointId::of(pointId);
    const Value level = campaign.getLevelCfg(point.scene, point.level);
    const bool hasArmy = !isOver && !campaign.getIsBossLevel(level);
    const std::int64_t enemies = hasArmy ? campaign.getArmyNum() : 0;
    sceneText->setText(campaign.getSceneNameAndLevelId(pointId).scene);
    pointText->setText(extraStringGsub(texts()[hasArmy  ? "POINT"
                                               : isOver ? "CAMPAIGN_WON"
                                                        : "BOSS_LEVEL"],
        {{"{level}", point.level}, {"{num}", point.point}, {"{max}", level["PointNum"]}}));
    ownPlate->show(roleMod().getNickName(), roleMod().getResource("Soldiers"));
    enemyPlate->show(texts()["ENEMY"], enemies);
    enemyPlate->isVisible = attackButton->isVisible = sweepButton->isVisible = hasArmy;
    bossButton->isVisible = !hasArmy && !isOver;
    setFighting(false);
    showRoadDot();
    showSideDot();
    battle->muster(campaign.calSelfSoliderNum(), DungeonMod::figuresOf(enemies));
}

void DungeonScene::attack() {
    if (attacking.isOpen()) return;
    if (dungeonMod().getFightRest(area) > 0) return uiCommon().prompt(texts()["RESTING"].text());
    dungeonFightMod().fight(dungeonMod().getCurDungeonLevelId(), area, {}, attacking.answer([] {}));
}

void DungeonScene::sweep() {
    if (attacking.isOpen()) return;
    if (dungeonMod().getFightRest(area) > 0) return uiCommon().prompt(texts()["RESTING"].text());
    dungeonFightMod().oneKeyPassDungeonScene(dungeon::Sweep::askCost, attacking.answer([this](const Value& reply) {
        showPoint();
        page::fightBox(reply["is_win"] == 1, {.awards = reply["Awards"]});
    }));
}

void DungeonScene::begin(const Value& fight) {
    const double time = fight["fightCd"].number();
    setFighting(true);
    battle->fight(bool(fight["isWin"]), time);
    // What is left of the armies is stored right after this event.
    group()->performWithDelay(1, [=, this, isWon = bool(fight["isWin"])] {
        ownPlate->countDownTo(roleMod().getResource("Soldiers"), time);
        enemyPlate->countDownTo(isWon ? 0 : dungeonMod().getArmyNum(), time);
    });
}

void DungeonScene::end(const Value& fight) {
    constexpr double shownFor = 1800;
    const char* outcome = fight["nextLevelData"] ? "LEVEL_WON" : fight["isWin"] ? "VICTORY" : "DEFEAT";
    const GroupPtr banner = addRibbon(*group(), {HALF_W, 170}, texts()[outcome].text());
    popUpEffect(banner);

    const Value awards = flattened({{"point", fight["awards"]}, {"level", fight["nextLevelData"]["Awards"]}});
    if (awards.size() > 0) gameUi().showNewGettAwardEffect({.itemList = awards});

    setFighting(true);    // also if the fight began before the screen was opened
    group()->performWithDelay(shownFor, [this, banner] {
        banner->removeSelf();
        showPoint();
    });
}
}
