/*
 * Holds the written text as UTF-8 with a caret counted in bytes, and changes both as the keyboard
 * calls type, compose, press and end. The line is brought up to date by show before a listener
 * hears of a change, so the listener finds the new state. Drawing is left to drawAbove, which the
 * stage calls after its groups.
 */
#include "engine/display/TextField.h"

#include "engine/display/Painter.h"
#include "engine/display/Stage.h"
#include "log/log.h"

#include <algorithm>

namespace {
// Steps back over the bytes that continue a letter, those of the form 10xxxxxx. After an "é" of
// two bytes at 1 and 2, it goes from 3 past 2 to 1. The caret must be above 0, or the unsigned
// position wraps around.
std::size_t letterBefore(const std::string& text, std::size_t at) {
    do at--;
    while (at > 0 && (text[at] & 0xc0) == 0x80);
    return at;
}

std::size_t letterAfter(const std::string& text, std::size_t at) {
    do at++;
    while (at < text.size() && (text[at] & 0xc0) == 0x80);
    return at;
}
}

TextField::TextField(float width, float height, TextFieldStyle style)
    : look(std::move(style)), box{width, height}, letters(line.add<Text>("")),
      mark(line.add<Rect>(2.f, look.size * 1.1f, look.colour)), raised(stage().raise(*this)) {
    letters->setAnchor(0, 0.5f);
    show();
    onTouch([](const TouchEvent&) { return true; });
    onTap([this](const TapEvent&) {
        edit();
        return true;
    });
}

void TextField::finalize() {
    // Takes the field from the stage, which from now on neither draws it nor offers it touches.
    raised.reset();
    DisplayObject::finalize();
    if (keyboard().isFor(*this)) keyboard().close();
}

void TextField::tell(Event event) {
    const auto listener = onInput;    // which may remove the field
    if (!isRemoved()) guarded("text field", [&] { listener(event); });
}

// Unlike change, this tells the listener nothing, so a listener may call it without being called
// again.
void TextField::setText(std::string text) {
    written = std::move(text);
    caret = written.size();
    show();
}

void TextField::edit() {
    // A second tap while the field is edited neither moves the caret nor tells of another
    // beginning.
    if (isRemoved() || keyboard().isFor(*this)) return;
    keyboard().open({shared_from_this(), this}, contentBounds());
    caret = written.size();
    show();
    tell(began);
}

void TextField::end() {
    composed.clear();
    show();
    tell(ended);
}

void TextField::change(std::string text, std::size_t caretAfter) {
    written = std::move(text);
    caret = caretAfter;
    show();
    tell(editing);
}

void TextField::type(const std::string& text) {
    std::string taken = text;
    // Only digits stay, so "1a-2" becomes "12". Text from setText does not pass through here.
    if (look.isNumber) std::erase_if(taken, [](char letter) { return letter < '0' || letter > '9'; });
    composed.clear();
    if (taken.empty()) return show();
    change(written.substr(0, caret) + taken + written.substr(caret), caret + taken.size());
}

void TextField::compose(const std::string& text) {
    composed = text;
    show();
}

// True means that the key is used up. Backspace, delete and the arrows count as used even where
// they can do nothing, as at either end of the text; an unknown name gives false.
bool TextField::press(const KeyPress& key) {
    if (!composed.empty()) return true;    // the keys are for choosing its letters
    if (key.name == "backspace" && caret > 0) {
        const std::size_t before = letterBefore(written, caret);
        change(written.substr(0, before) + written.substr(caret), before);
    } else if (key.name == "delete" && caret < written.size())
        change(written.substr(0, caret) + written.substr(letterAfter(written, caret)), caret);
    else if (key.name == "left" && caret > 0) caret = letterBefore(written, caret);
    else if (key.name == "right" && caret < written.size()) caret = letterAfter(written, caret);
    else if (key.name == "home") caret = 0;
    else if (key.name == "end") caret = written.size();
    else if (key.name == "return") {
        tell(submitted);
        if (keyboard().isFor(*this)) keyboard().close();
        return true;
    } else return key.name == "backspace" || key.name == "delete" || key.name == "left" || key.name == "right";
    show();
    return true;
}

void TextField::show() {
    const bool isEdited = keyboard().isFor(*this), isEmpty = written.empty() && composed.empty();
    const std::string before = written.substr(0, caret) + composed;
    letters->setText(isEmpty && !isEdited ? look.placeholder : before + written.substr(caret));
    letters->setStyle({.size = look.size, .colour = isEmpty ? Colour::faint : look.colour});
    mark->isVisible = isEdited;
    // The caret stands where the text before it ends, which a Text that is never drawn measures.
    // It takes the style of the letters, so that has to be set first.
    mark->x = Text(before, letters->style()).width();
    // Keeps the caret inside the box: with a box of 100, a caret at 130 and 2 wide moves the line
    // by -32, to end at the right edge. While it fits, the line stays at 0.
    line.x = std::min(0.f, box.width - mark->x - mark->width());
}

void TextField::drawAbove(Painter& painter, float shownAlpha) const {
    const Bounds bounds = localBounds();
    const Transform out = toContent();
    const Painter::Clip clip(painter, out, bounds);
    const Transform fromLeft{1, 0, 0, 1, bounds.xMin, bounds.middle().y};
    line.draw(painter, out * fromLeft * line.transform(), shownAlpha);
}
