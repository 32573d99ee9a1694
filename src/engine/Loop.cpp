#include "engine/Loop.h"

#include "engine/ApplicationEvents.h"
#include "engine/DeviceClock.h"
#include "engine/Frames.h"
#include "engine/Keyboard.h"
#include "engine/Timer.h"
#include "engine/Window.h"
#include "engine/display/Stage.h"
#include "engine/display/Transition.h"
#include "engine/display/wheel.h"
#include "log/log.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <ctime>
#include <thread>

namespace {
constexpr std::chrono::duration<double, std::milli> frameTime{1000. / 60};

void tell(ApplicationEvent event) {
    guarded("application event", [=] { applicationEvents().happened(event); });
}

std::string nameOf(SDL_Keycode key) {
    if (key == SDLK_AC_BACK || key == SDLK_ESCAPE) return "back";
    std::string name = SDL_GetKeyName(key);
    std::ranges::transform(name, name.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
    return name;
}
}

void Loop::run() {
    // A phone stops the program as soon as it was told, so this cannot wait for the next frame.
    SDL_SetEventFilter(
        [](void* self, SDL_Event* event) {
            if (event->type != SDL_APP_WILLENTERBACKGROUND) return 1;
            static_cast<Loop*>(self)->hear(*event);
            return 0;
        },
        this);
    frameBegan = process<DeviceClock>().steady();
    for (isOver = false; !isOver;) {
        const auto now = std::chrono::steady_clock::now();
        hear();
        passTime();
        const bool hasDrawn = !isSuspended && draw();
        // The screen may wait for its next picture by itself, but not every one shows 60 of them a second.
        std::this_thread::sleep_until(now + frameTime * (hasDrawn ? 0.9 : 1));
    }
}

// While the program is suspended, its time stands still, and the return counts the time away. A program that was stopped
// without a word returns, too: else what happens every second would happen hundreds of times in one frame.
void Loop::passTime() {
    constexpr double longestFrame = 10000;
    const double now = process<DeviceClock>().steady(), ms = now - std::exchange(frameBegan, now);
    if (isSuspended) return;
    if (ms <= longestFrame) return advance(ms);
    for (const auto event : {ApplicationEvent::suspend, ApplicationEvent::resume}) tell(event);
}

bool Loop::draw() {
    if (!pace.isDue(timer().uptime())) return false;
    const std::clock_t before = std::clock();
    const bool hasDrawn = window().refresh(*stage().whole());
    pace.drew(timer().uptime(), double(std::clock() - before) * 1000 / CLOCKS_PER_SEC);
    return hasDrawn;
}

void Loop::advance(double ms) {
    timer().advance(ms);
    transition().advance(ms);
    frames().pass(ms);
    registry::endFrame();
}

void Loop::keepPace() { pace.playerActed(timer().uptime()); }

void Loop::hear() {
    for (SDL_Event event; !isOver && SDL_PollEvent(&event);) hear(event);
}

void Loop::hear(const SDL_Event& event) {
    pace.playerActed(timer().uptime());
    switch (event.type) {
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: return hearFinger(event);
    case SDL_KEYDOWN: return keyboard().press({nameOf(event.key.keysym.sym), (event.key.keysym.mod & KMOD_CTRL) != 0});
    case SDL_TEXTINPUT: return keyboard().type(event.text.text);
    case SDL_TEXTEDITING: return keyboard().compose(event.edit.text);
    case SDL_MOUSEWHEEL: return hearWheel(event);
    case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_EXPOSED || event.window.event == SDL_WINDOWEVENT_RESTORED)
            window().exposed();
        if (event.window.event != SDL_WINDOWEVENT_SIZE_CHANGED) return;
        window().resized();
        return tell(ApplicationEvent::resize);
    case SDL_RENDER_TARGETS_RESET:
    case SDL_RENDER_DEVICE_RESET: return window().lost();
    case SDL_APP_WILLENTERBACKGROUND: isSuspended = true; return tell(ApplicationEvent::suspend);
    case SDL_APP_DIDENTERFOREGROUND:
        isSuspended = false;
        frameBegan = process<DeviceClock>().steady();
        return tell(ApplicationEvent::resume);
    case SDL_QUIT:
    case SDL_APP_TERMINATING: isOver = true; return tell(ApplicationEvent::exit);
    default: return;
    }
}

void Loop::hearWheel(const SDL_Event& event) {
    constexpr float notch = 60;    // points
    const SDL_MouseWheelEvent& wheel = event.wheel;
    int width = window().pixelWidth();    // in the window's own units, of which a dense screen has several pixels each
    if (SDL_Window* under = SDL_GetWindowFromID(wheel.windowID)) SDL_GetWindowSize(under, &width, nullptr);
    const float unit = float(window().pixelWidth()) / float(width);
    const Point at =
        window().contentToPixels().inverse() * Point{float(wheel.mouseX) * unit, float(wheel.mouseY) * unit};
    guarded("wheel", [&] { turnWheel(at, (wheel.preciseY - wheel.preciseX) * notch); });
}

// Only the first finger counts until it is lifted.
void Loop::hearFinger(const SDL_Event& event) {
    const SDL_TouchFingerEvent& touch = event.tfinger;
    if (event.type == SDL_FINGERDOWN && !isTouched) {
        isTouched = true;
        finger = touch.fingerId;
    } else if (!isTouched || touch.fingerId != finger || event.type == SDL_FINGERDOWN) return;
    const Point at = window().contentToPixels().inverse() *
                     Point{touch.x * float(window().pixelWidth()), touch.y * float(window().pixelHeight())};
    isTouched = event.type != SDL_FINGERUP;
    stage().touch(event.type == SDL_FINGERDOWN ? TouchEvent::began
                  : isTouched                  ? TouchEvent::moved
                                               : TouchEvent::ended,
        at.x, at.y);
}
