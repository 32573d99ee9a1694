#include "engine/Loop.h"
#include "ClientTest.h"
#include "engine/ApplicationEvents.h"
#include "engine/Frames.h"
#include "engine/Keyboard.h"
#include "engine/Timer.h"
#include "engine/Window.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"

#include <SDL.h>

namespace {
class LoopTest : public ClientTest {
protected:
    std::vector<std::string> heard;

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
    window().open(Window::Kind::offscreen, 1136, 1280);    // 320 pixels above and below
    EXPECT_EQ(window().screen(), (Bounds{0, -320, 1136, 960}));
    auto group =
        stage().root()->add<TouchArea>(std::vector<Point>{{-2000, -2000}, {2000, -2000}, {2000, 2000}, {-2000, 2000}});
    group->onTouch([&](const TouchEvent& event) {
        heard.push_back(
            std::to_string(event.phase) + " " + std::to_string(int(event.x)) + " " + std::to_string(int(event.y)));
        return true;
    });
    finger(SDL_FINGERDOWN, 5, 0.5f, 0.25f);
    finger(SDL_FINGERDOWN, 6, 0.1f, 0.1f);
    finger(SDL_FINGERMOTION, 6, 0.2f, 0.1f);
    finger(SDL_FINGERMOTION, 5, 0.5f, 0.5f);
    finger(SDL_FINGERUP, 6, 0.2f, 0.1f);
    finger(SDL_FINGERUP, 5, 0, 0);
    loop().hear();
    EXPECT_EQ(heard, (std::vector<std::string>{"0 568 0", "1 568 320", "2 0 -320"}));
}

TEST_F(LoopTest, TheGameHearsKeysAndWhatHappensToTheApplication) {
    window().open(Window::Kind::offscreen);
    keyboard().pressed = [&](const KeyPress& key) { heard.push_back((key.isCtrlDown ? "Ctrl " : "") + key.name); };
    applicationEvents().happened = [&](ApplicationEvent event) { heard.push_back(std::to_string(int(event))); };
    for (const auto& [key, held] : {std::pair{SDLK_x, KMOD_LCTRL}, {SDLK_AC_BACK, KMOD_NONE}}) {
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
    EXPECT_EQ(heard, (std::vector<std::string>{"Ctrl x", "back", "0", "1", "2"}));
}

TEST_F(LoopTest, FramesFollowEachOtherUntilTheGameQuits) {
    window().open(Window::Kind::offscreen);
    int shown = 0;
    const FrameListener each = frames().each([&](double) {
        if (++shown == 3) loop().quit();
    });
    loop().run();
    EXPECT_EQ(shown, 3);
    EXPECT_GT(timer().uptime(), 20);
}
