#include "scene/SceneManager.h"

#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "scene/Scene.h"
#include "ui/Finger.h"

#include <stdexcept>

namespace {
using SceneManagerTest = ClientTest;

struct IslandScene : Scene {
    IslandScene(const Value& params, const Callback<>& listener) {
        group()->add<Text>(params["Name"].text());
        group()->onTap([listener](const TapEvent&) {
            listener();
            return true;
        });
    }
};
struct BrokenScene : Scene {
    BrokenScene() {
        group()->add<Text>("half");
        throw std::runtime_error("no island");
    }
};
const SceneName<IslandScene> island("test.islandScene");
const SceneName<BrokenScene> broken("test.brokenScene");
}

TEST_F(SceneManagerTest, AChangeOfSceneIsToldAndLeavesNothingOfTheLastOne) {
    std::vector<std::string> told;
    const Listener heard([&](const Value& change) { told.push_back(change["curScene"].text()); });
    eventManager().addEventListener("__scene", heard);
    sceneManager().goTo("test.islandScene", {{"Name", "Pearl"}}, [] { sceneManager().goTo("test.islandScene"); });
    EXPECT_EQ(shownTexts(), std::vector<std::string>{"Pearl"});
    const std::weak_ptr<Scene> first = sceneManager().find("test.islandScene");
    tapText("Pearl");    // the scene that is left is still running
    passTime(2);
    EXPECT_TRUE(first.expired());
    EXPECT_EQ(sceneManager().previous(), "test.islandScene");
    EXPECT_EQ(told, (std::vector<std::string>{"test.islandScene", "test.islandScene"}));
}

TEST_F(SceneManagerTest, AnOverlayHidesBeforeTheSceneItLiesOver) {
    sceneManager().goTo("test.islandScene", {{"Name", "Pearl"}});
    sceneManager().showOverlay("test.islandScene", {{"Name", "Coral"}});
    EXPECT_EQ(shownTexts(), (std::vector<std::string>{"Pearl", "Coral"}));
    sceneManager().back();
    EXPECT_EQ(shownTexts(), std::vector<std::string>{"Pearl"});
    sceneManager().showOverlay("test.islandScene", {{"Name", "Coral"}});
    sceneManager().goTo("test.islandScene", {{"Name", "Jade"}});
    EXPECT_EQ(shownTexts(), std::vector<std::string>{"Jade"});
}

TEST_F(SceneManagerTest, WhatHasNoScreenOrFailsIsReportedAndThePlayerStays) {
    const std::pair<const char*, const char*> cases[] = {
        {"scene.pearl.pearlMapScene", "no screen is named scene.pearl.pearlMapScene"},
        {"test.brokenScene", "test.brokenScene: no island"}};
    for (const auto& [name, told] : cases) {
        sceneManager().goTo("test.islandScene", {{"Name", "Pearl"}});
        sceneManager().goTo(name);
        sceneManager().showOverlay(name);
        EXPECT_EQ(shownTexts(), std::vector<std::string>{"Pearl"});
        EXPECT_EQ(sceneManager().current(), "test.islandScene");
        EXPECT_EQ(std::exchange(reports, {}), std::vector<std::string>(2, told));
    }
}
