/*
 * Drives the scene manager through three small scenes registered by name and compares the texts on
 * the stage after each change. One scene shows the name it is given and hands taps to its
 * listener, one throws halfway through its construction, and one sends a request whose answer runs
 * whatever the test has put into a static function. The tests go by the visible texts, the names
 * the manager tells and the collected reports.
 */
#include "scene/SceneManager.h"

#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "scene/Scene.h"
#include "ui/Finger.h"

#include <stdexcept>

namespace {
using SceneManagerTest = ClientTest;

// A tap on the group runs the listener passed to goTo, so a test can change the scene from inside
// the scene's own handler.
struct IslandScene : Scene {
    IslandScene(const Value& params, const Callback<>& listener) {
        group()->add<Text>(params["Name"].text());
        group()->onTap([listener](const TapEvent&) {
            listener();
            return true;
        });
    }
};
// The text is added before the throw, so a half-built scene that stayed on the stage would show up
// as "half" in shownTexts().
struct BrokenScene : Scene {
    BrokenScene() {
        group()->add<Text>("half");
        throw std::runtime_error("no island");
    }
};
struct AskingScene : Scene {
    AskingScene() {
        const auto ask = [](const TapEvent&) {
            netProtocol().action(20000, Value::table(), [](const Value&) { answered(); });
            return true;
        };
        group()->add<Text>("Ask")->onTap(ask);
    }
    // Static because the manager builds the scene by name and the test never holds the object. It
    // must be set before the answer to 20000 arrives, as calling an empty std::function throws.
    static inline std::function<void()> answered;
};
const SceneName<IslandScene> island("test.islandScene");
const SceneName<AskingScene> asking("test.askingScene");
const SceneName<BrokenScene> broken("test.brokenScene");
}

TEST_F(SceneManagerTest, AChangeOfSceneIsToldAndLeavesNothingOfTheLastOne) {
    std::vector<std::string> told;
    const Listener heard([&](const Value& change) { told.push_back(change["curScene"].text()); });
    eventManager().addEventListener("__scene", heard);
    sceneManager().goTo("test.islandScene", {{"Name", "Pearl"}}, [] { sceneManager().goTo("test.islandScene"); });
    EXPECT_EQ(shownTexts(), std::vector<std::string>{"Pearl"});
    // A weak pointer does not keep the scene alive, so expired() tells whether everyone else has
    // let go of it.
    const std::weak_ptr<Scene> first = sceneManager().find("test.islandScene");
    // The tap's handler belongs to the scene that goTo replaces, so that scene may only be
    // destroyed once the handler has returned. Hence the check waits for passTime.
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
    // The overlay is opened again so that goTo has both layers to clear: Jade must be left alone,
    // without Pearl or Coral.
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
        // goTo and showOverlay each report the failure, which makes two equal lines. The exchange
        // empties the list, so the next case counts from zero.
        EXPECT_EQ(std::exchange(reports, {}), std::vector<std::string>(2, told));
    }
}

TEST_F(SceneManagerTest, ALateAnswerTakesNothingAwayThatThePlayerHasOpenedMeanwhile) {
    using Texts = std::vector<std::string>;
    struct Case {
        std::function<void()> answered;
        Texts afterwards;
    };
    const auto named = [](const char* name) { return Value{{"Name", name}}; };
    // Each case pairs what the answer does with what is shown once the player has closed Coral.
    // With back(), for example, Coral goes by the player's hand and the asking scene by the
    // answer's, which leaves Pearl.
    const Case cases[] = {{[=] { sceneManager().goTo("test.islandScene", named("Jade")); }, {"Jade"}},
        {[=] { sceneManager().showOverlay("test.islandScene", named("Jade")); }, {"Ask", "Jade"}},
        {[] { sceneManager().hideOverlay(); }, {"Ask"}}, {[] { sceneManager().back(); }, {"Pearl"}}};
    login();
    for (const auto& [answered, afterwards] : cases) {
        sceneManager().goTo("test.islandScene", named("Pearl"));
        sceneManager().goTo("test.askingScene");
        AskingScene::answered = answered;
        tapText("Ask");
        // Coral is opened between the request and its answer. Until the player closes it, the
        // answer must neither remove it nor cover it.
        sceneManager().showOverlay("test.islandScene", named("Coral"));
        agree(20000);
        passTime(100);
        EXPECT_EQ(shownTexts(), (Texts{"Ask", "Coral"}));
        sceneManager().back();
        passTime(100);
        EXPECT_EQ(shownTexts(), afterwards);
    }
}
