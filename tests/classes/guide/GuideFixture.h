// A screen with one button, over which a test runs its own script.
#pragma once
#include "ClientTest.h"
#include "classes/guide/Guide.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "modules/player/guide/GuideMod.h"
#include "ui/Finger.h"
#include "ui/shown.h"
#include "ui/widgets/Button.h"

class GuideFixture : public ClientTest {
protected:
    static constexpr Point button{200, 200};

    GuideFixture() {
        login({{"TbRole", {{"NickName", "Ann"}}}});
        stage().scenes()->add<Image>("scene_palace")->setXY(568, 320);
        auto made = stage().scenes()->add<Button>(ButtonLook{.glyph = "glyph_bag", .onRelease = [this] { presses++; }});
        made->setXY(button.x, button.y);
        guideMod().addGuideObj(made, {.count = 9, .isAlways = true});
    }

    // Its progress is that of a scene.
    static Tutorial tutorial(const Value& script) {
        // Progress is read and saved under "lesson". A step with an updateId therefore sends a
        // real request, and the test decides by its answer whether saved or refused is called.
        return {script, [] { return guideMod().getSceneGuideId("lesson"); },
            [](const Value& id, Callback<> saved, Callback<> refused) {
                guideMod().updateSceneGuide(id, "lesson", saved, refused);
            }};
    }
    void run(const Value& script) {
        Guide::start(tutorial(script), [this] { ends++; });
        // The first step needs a moment to appear before a test can touch it.
        passTime(2);
    }
    void run(const char* script) { run(Value::parse(script)); }
    // These steps, and after them one that says "Next".
    void runList(const Value& steps) {
        // The closing step is pushed into the caller's own list, so a list should be run once.
        steps.push({{"tips", {{"text", "Next"}}}});
        run(Value::list({{{"step", steps}}}));
    }
    void runSteps(const std::string& steps) { runList(Value::parse("[" + steps + "]")); }

    // Tells whether the closing step of runList is up. It lets 3 ms pass, which tests with tight
    // times must count in.
    static bool hasGoneOn() {
        passTime(3);
        return isShown("Next");
    }
    static void raise(const char* event) {
        eventManager().dispatchEvent(event);
        passTime(2);
    }
    // This is a real tap, so besides asking it may also end the current step.
    bool reachesButton() {
        const int before = presses;
        tapAt(button.x, button.y);
        return presses > before;
    }

    int presses = 0, ends = 0;
};
