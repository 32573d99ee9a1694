// A box in which the player writes. It stands above all other objects, whatever group holds it, so it has to be hidden
// by hand while something covers its place.
#pragma once
#include "engine/Callback.h"
#include "engine/Keyboard.h"
#include "engine/display/Group.h"
#include "engine/display/Text.h"
#include "engine/display/shapes.h"

struct TextFieldStyle {
    float size = 20;
    Colour colour = Colour::input;
    std::string placeholder = {};    // shown while the field is empty
    bool isNumber = false;           // takes nothing else
};

class TextField : public DisplayObject, private Keyboard::Writer {
public:
    enum Event { began, editing, ended, submitted };

    TextField(float width, float height, TextFieldStyle style = {});

    const std::string& text() const { return written; }
    void setText(std::string text);
    Callback<Event> onInput;

    void edit();    // as if it was touched

    Size size() const override { return box; }
    void setSize(Size size) override { box = size; }
    void draw(Painter&, const Transform&, float) const override {}
    bool touchAt(Point, const Offer&, bool&) override { return false; }
    void drawAbove(Painter& painter, float shownAlpha) const;    // the stage does, and offers it touches first

protected:
    void finalize() override;

private:
    bool press(const KeyPress& key) override;
    void type(const std::string& text) override;
    void compose(const std::string& text) override;
    void end() override;

    void tell(Event event);
    void change(std::string text, std::size_t caretAfter);
    void show();

    const TextFieldStyle look;
    Size box;
    std::string written, composed;
    std::size_t caret = 0;    // bytes before it
    // What is drawn, moved to the left where the text is longer than the box.
    Group line;
    std::shared_ptr<Text> letters;
    std::shared_ptr<Rect> mark;
    std::shared_ptr<void> raised;
};
