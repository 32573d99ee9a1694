/*
 * Lays the whole text out first, then empties its lines and fills them letter by letter, so the
 * line breaks and the size are final from the start. playText() starts a timer that asks write()
 * for one letter more each time. Once the last line is full, write() cancels that timer and tells
 * the listener.
 */
#include "ui/widgets/PlayText.h"

#include "engine/display/Image.h"
#include "ui/widgets/textFlow.h"

namespace {
// In UTF-8 a byte of the form 10xxxxxx continues a letter, so a letter of two bytes counts once.
std::size_t letterCount(const std::string& text) {
    return std::size_t(std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; }));
}

// Stops before the first byte of the next letter, so none is cut in half.
std::string firstLetters(const std::string& text, std::size_t count) {
    std::size_t end = 0;
    for (; end < text.size(); end++)
        if ((text[end] & 0xC0) != 0x80 && count-- == 0) break;
    return text.substr(0, end);
}
}

PlayText::PlayText(const WrittenText& of) : wordTime(of.wordTime), finishListener(of.finishListener) {
    constexpr float edgeX = 16, edgeY = 12;
    const auto& label = of.text;
    auto text = std::make_shared<Group>();
    const Size size = layOut(*text, {{label.label, label.color}},
        {.style = {.size = label.size, .width = label.width}, .anchorX = 0, .anchorY = 0});
    txtWidth = size.width;
    txtHeight = size.height;
    if (!of.notBg)
        add<Panel>("panel_tip", txtWidth + 2 * edgeX, txtHeight + 2 * edgeY)
            ->setXY(txtWidth / 2, txtHeight / 2 + label.yOffset);
    insert(text);
    text->y = label.yOffset;
    for (const DisplayPtr& child : text->children()) {
        auto line = std::static_pointer_cast<Text>(child);
        lines.push_back({line, line->text()});
        line->setText("");
    }
}

void PlayText::playText() {
    endText();
    writing = performWithDelay(
        wordTime, [this] { write(written + 1); }, 0);
}

void PlayText::write(std::size_t letters) {
    written = letters;
    for (const Line& line : lines) {
        const std::size_t length = letterCount(line.whole);
        line.text->setText(firstLetters(line.whole, std::min(letters, length)));
        // With lines of 5 and 4 letters, write(7) fills the first, shows 2 of the second and
        // returns here.
        if (letters < length) return;
        letters -= length;
    }
    endText();
    finish = true;
    std::exchange(finishListener, {})();
}

void PlayText::showText() {
    if (!finish) write(std::string::npos);
}

void PlayText::endText() { timer().cancel(writing); }
