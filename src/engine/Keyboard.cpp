#include "engine/Keyboard.h"

#include "engine/Window.h"
#include "log/log.h"

#include <SDL.h>

void Keyboard::open(const std::shared_ptr<Writer>& writer, const Bounds& content) {
    if (current.lock() == writer) return;
    close();
    current = writer;
    if (!window().isOpen()) return;
    const Bounds box = boundsThrough(window().contentToPixels(), content);
    const SDL_Rect place{int(box.xMin), int(box.yMin), int(box.width()), int(box.height())};
    SDL_SetTextInputRect(&place);
    SDL_StartTextInput();
}

void Keyboard::close() {
    const auto writer = current.lock();
    if (!writer) return;
    current.reset();
    if (window().isOpen()) SDL_StopTextInput();
    writer->end();
}

void Keyboard::press(const KeyPress& key) {
    guarded("key", [&] {
        const auto writer = current.lock();
        if (!writer || !writer->press(key)) pressed(key);
    });
}

void Keyboard::type(const std::string& text) {
    guarded("typed text", [&] {
        if (const auto writer = current.lock()) writer->type(text);
    });
}

void Keyboard::compose(const std::string& text) {
    if (const auto writer = current.lock()) writer->compose(text);
}
