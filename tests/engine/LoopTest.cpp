/*
 * Puts events into SDL's own queue and lets the loop pass them on, as happens with a real window.
 * The windows are offscreen, and one has to be open before input can be placed or a picture drawn.
 * The later tests ask refresh(), which tells whether it drew, and hold up the side thread to play
 * a slow disk.
 */
#include "engine/Loop.h"
#include "ClientTest.h"
#include "engine/ApplicationEvents.h"
#include "engine/Frames.h"
#include "engine/Keyboard.h"
#include "engine/SideThread.h"
#include "engine/Timer.h"
#include "engine/Window.h"
#include "engine/display/Image.h"
#include "engine/display/Pictures.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/UiCommon.h"

#include <SDL.h>

namespace {
class LoopTest : public ClientTest {
protected:
    std::vector<std::string> heard;

    // SDL gives finger positions as shares of the window, from 0 to 1, not in pixels.
    void finger(Uint32 type, SDL_FingerID id, float x, float y) {
        SDL_Event event{};
        event.type = type;
        event.tfinger.fingerId = id;
        event.tfinger.x = x;
        event.tfinger.y = y;
        SDL_PushEvent(&event);
    }
};
}

TEST_F(LoopTest, TheFirstFingerTouchesTheContentAlsoBesideTheLetterbox) {
    // The content is 640 high, so (1280 - 640) / 2 = 320 remain on either side, and the screen
    // reaches from -320 to 960.
    window().open(Window::Kind::offscreen, 1136, 1280);    // 320 pixels above and below
    EXPECT_EQ(window().screen(), (Bounds{0, -320, 1136, 960}));
    // Large enough to lie under the margins too.
    auto group =
        stage().root()->add<TouchArea>(std::vector<Point>{{-2000, -2000}, {2000, -2000}, {2000, 2000}, {-2000, 2000}});
    group->onTouch([&](const TouchEvent& event) {
        heard.push_back(
            std::to_string(event.phase) + " " + std::to_string(int(event.x)) + " " + std::to_string(int(event.y)));
        return true;
    });
    finger(SDL_FINGERDOWN, 5, 0.5f, 0.25f);
    // Finger 6 comes down while 5 is still held, so nothing it does is heard.
    finger(SDL_FINGERDOWN, 6, 0.1f, 0.1f);
    finger(SDL_FINGERMOTION, 6, 0.2f, 0.1f);
    finger(SDL_FINGERMOTION, 5, 0.5f, 0.5f);
    finger(SDL_FINGERUP, 6, 0.2f, 0.1f);
    finger(SDL_FINGERUP, 5, 0, 0);
    loop().hear();
    // Phase, x and y. The first touch is at 0.5 * 1136 = 568 and 0.25 * 1280 - 320 = 0; the last
    // one, in the window's corner, is at 0 and -320.
    EXPECT_EQ(heard, (std::vector<std::string>{"0 568 0", "1 568 320", "2 0 -320"}));
}

TEST_F(LoopTest, TheGameHearsKeysAndWhatHappensToTheApplication) {
    window().open(Window::Kind::offscreen);
    keyboard().pressed = [&](const KeyPress& key) { heard.push_back((key.isCtrlDown ? "Ctrl " : "") + key.name); };
    applicationEvents().happened = [&](ApplicationEvent event) { heard.push_back(std::to_string(int(event))); };
    // The back key of a device and Escape both reach the game as "back".
    for (const auto& [key, held] :
        {std::pair{SDLK_x, KMOD_LCTRL}, {SDLK_AC_BACK, KMOD_NONE}, {SDLK_ESCAPE, KMOD_NONE}}) {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym.sym = key;
        event.key.keysym.mod = Uint16(held);
        SDL_PushEvent(&event);
    }
    for (const Uint32 type : {SDL_APP_WILLENTERBACKGROUND, SDL_APP_DIDENTERFOREGROUND, SDL_QUIT}) {
        SDL_Event event{};
        event.type = type;
        SDL_PushEvent(&event);
    }
    loop().hear();
    EXPECT_EQ(heard, (std::vector<std::string>{"Ctrl x", "back", "back", "0", "1", "2"}));
}

TEST_F(LoopTest, FramesFollowEachOtherUntilTheGameQuits) {
    window().open(Window::Kind::offscreen);
    int shown = 0;
    // The loop stops after the frame in which quit() is called, so there is no fourth.
    const FrameListener each = frames().each([&](double) {
        if (++shown == 3) loop().quit();
    });
    loop().run();
    EXPECT_EQ(shown, 3);
    // Three frames take more than 20 ms: the loop keeps a pace and does not run as fast as it can.
    EXPECT_GT(timer().uptime(), 20);
}

TEST_F(LoopTest, APictureIsDrawnOnlyWhenItIsNewAndCanBeSeen) {
    window().open(Window::Kind::offscreen);
    const auto draws = [] { return window().refresh(*stage().whole()); };
    const auto box = stage().root()->add<Rect>(100, 100);
    EXPECT_TRUE(draws());
    EXPECT_FALSE(draws());
    box->x++;
    EXPECT_TRUE(draws());
    // The stage is unchanged, but the window's picture may be lost once something has covered it,
    // so it is drawn again.
    SDL_Event uncovered{};
    uncovered.type = SDL_WINDOWEVENT;
    uncovered.window.event = SDL_WINDOWEVENT_EXPOSED;
    SDL_PushEvent(&uncovered);
    loop().hear();
    EXPECT_TRUE(draws());
    // In a hidden window even a changed stage is not drawn.
    SDL_HideWindow(SDL_GL_GetCurrentWindow());
    box->x++;
    EXPECT_FALSE(draws());
}

TEST_F(LoopTest, WhatOpensWaitsForItsLargePicturesButNotForLong) {
    window().open(Window::Kind::offscreen);
    const auto draws = [] { return window().refresh(*stage().whole()); };
    // The side thread does its jobs in order, so when this empty one is done, those before it are
    // done too.
    const auto reading = [] { sideThread().run([] {}).wait(); };
    EXPECT_TRUE(draws());
    std::promise<void> slowDisk;
    // Holds up the side thread, and with it the reading of the picture queued next. The job uses a
    // local promise, so it has to be finished before the test returns.
    sideThread().run([&] { slowDisk.get_future().wait(); });
    stage().root()->add<Image>("scene_night")->setXY(568, 320);
    EXPECT_FALSE(draws()) << "the last picture stays";
    slowDisk.set_value();
    reading();
    EXPECT_TRUE(draws());

    std::promise<void> slowerDisk;
    sideThread().run([&] { slowerDisk.get_future().wait(); });
    stage().root()->add<Image>("scene_court");
    stage().root()->add<Rect>(100, 100);
    // Counts the calls: nine are refused and the tenth draws, although the picture is still
    // missing.
    int frames = 1;
    while (frames < 100 && !draws()) frames++;
    EXPECT_EQ(frames, 10) << "in the end it is shown without them";
    slowerDisk.set_value();
    reading();
    // The picture that has arrived by now makes the stage new once more.
    EXPECT_TRUE(draws()) << "with them";
}

TEST_F(LoopTest, AFewSmallPicturesAreThereAtOnceAndManyAreWaitedFor) {
    window().open(Window::Kind::offscreen);
    const auto draws = [] { return window().refresh(*stage().whole()); };
    EXPECT_TRUE(draws());
    std::promise<void> slowDisk;
    sideThread().run([&] { slowDisk.get_future().wait(); });
    stage().root()->add<Image>("mark_chest")->setXY(568, 320);
    // It is drawn although the side thread is held up, so a single small picture does not wait for
    // that thread.
    EXPECT_TRUE(draws());
    // Adds up to 20 pictures. The name is tested first, so `left` goes down just for those that
    // match.
    for (int left = 20; const auto& [name, picture] : pictures().skin()["pictures"].fields())
        if (name.text().starts_with("mark_") && left-- > 0) stage().root()->add<Image>(name.text())->setXY(568, 320);
    EXPECT_FALSE(draws()) << "or this frame would take long";
    slowDisk.set_value();
    sideThread().run([] {}).wait();
    EXPECT_TRUE(draws());
}

TEST_F(LoopTest, TheWheelMovesTheListUnderThePointerUnlessABoxCoversIt) {
    window().open(Window::Kind::offscreen);
    const auto list = stage().root()->add<ScrollView>(ScrollArea{.left = 100, .top = 100});
    // Much taller than the list, so that there is room to scroll.
    list->content()->add<Rect>(400, 2000)->setAnchor(0, 0);
    const auto turn = [&](int x) {
        SDL_Event event{};
        event.wheel = {.type = SDL_MOUSEWHEEL,
            .timestamp = 0,
            .windowID = 0,
            .which = 0,
            .x = 0,
            .y = -1,
            .direction = 0,
            .preciseX = 0,
            .preciseY = -1,
            .mouseX = x,
            .mouseY = 200};
        SDL_PushEvent(&event);
        loop().hear();
        return list->contentY();
    };
    // One notch down moves the content by -60. The value is the place, not the step, so -60 again
    // means that nothing moved: first the pointer is beside the list, then a mask lies over it.
    EXPECT_EQ(turn(200), -60);
    EXPECT_EQ(turn(800), -60);
    uiCommon().createMaskLayer({.parent = stage().root()});
    EXPECT_EQ(turn(200), -60);
}
