// Keys and typed text. They go to the text field that is being edited; a key that it does not need goes on to `pressed`.
#pragma once
#include "engine/Callback.h"
#include "engine/display/geometry.h"
#include "engine/registry.h"

#include <memory>
#include <string>

struct KeyPress {
    std::string name;    // in lower case: "x", "left", "return"; the device's back key and Escape are "back"
    bool isCtrlDown = false;
};

class Keyboard {
public:
    class Writer {
    public:
        virtual ~Writer() = default;
        virtual bool press(const KeyPress& key) = 0;    // true if it was for the text
        virtual void type(const std::string& text) = 0;
        virtual void compose(const std::string& text) = 0;    // letters of which the player has not decided yet
        virtual void end() = 0;
    };

    Callback<const KeyPress&> pressed;

    // On phones the keys appear on the screen, beside the box that is written in. Another writer before it ends.
    void open(const std::shared_ptr<Writer>& writer, const Bounds& content);
    void close();
    bool isFor(const Writer& writer) const { return current.lock().get() == &writer; }

    void press(const KeyPress& key);
    void type(const std::string& text);
    void compose(const std::string& text);

private:
    std::weak_ptr<Writer> current;
};

inline Keyboard& keyboard() { return process<Keyboard>(); }
