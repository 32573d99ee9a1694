/*
 * Passes input to at most one writer, held weakly, so a destroyed one just stops receiving. `open`
 * ends the writer before it.
 */
#include "engine/Keyboard.h"

#include "engine/Window.h"
#include "log/log.h"

void Keyboard::open(const std::shared_ptr<Writer>& writer, const Bounds& content) {
    if (current.lock() == writer) return;
    close();
    current = writer;
    if (window().isOpen()) window().beginTyping(content);
}

void Keyboard::close() {
    const auto writer = current.lock();
    if (!writer) return;
    // Forgotten before `end` runs, so that a `close` called from there finds no writer and
    // returns.
    current.reset();
    if (window().isOpen()) window().endTyping();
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
