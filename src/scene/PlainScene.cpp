/*
 * Builds a page from nothing but a scene's name and its parameters. The name becomes the title,
 * and each parameter becomes a line of text in a list that scrolls.
 */
#include "scene/PlainScene.h"

#include "engine/display/Text.h"
#include "ui/widgets/FullScreen.h"
#include "ui/widgets/ScrollView.h"

#include <cctype>

namespace {
// "scene.crossTower.crossTowerScene" is "Cross Tower".
std::string titleOf(const std::string& name) {
    std::string words;
    // Without a dot, rfind() gives npos, and npos + 1 is 0, so the whole name is used.
    for (const char letter : name.substr(name.rfind('.') + 1)) {
        if (std::isupper(static_cast<unsigned char>(letter))) words += ' ';
        words += words.empty() ? char(std::toupper(static_cast<unsigned char>(letter))) : letter;
    }
    if (words.ends_with(" Scene")) words.resize(words.size() - 6);
    return words;
}
}

PlainScene::PlainScene(const std::string& name, const Value& params) {
    constexpr Bounds room = FullScreen::room;
    constexpr float lineHeight = 32;
    auto page = addPage(titleOf(name));
    auto list = page->add<ScrollView>(
        ScrollArea{.left = room.xMin, .top = room.yMin, .width = room.width(), .height = room.height()});
    float y = 0;
    for (auto [key, value] : params.fields()) {
        // A nested table is shown as JSON.
        const std::string shown = value.isTable() ? value.json() : value.text();
        auto line = list->content()->add<Text>(
            key.text() + ": " + shown, TextStyle{.width = room.width(), .align = TextStyle::left});
        line->setAnchor(0, 0);
        line->y = y;
        // A long value may take more than one row: a text 80 high moves the next line down by 80,
        // a short one by 32.
        y += std::max(lineHeight, line->height());
    }
}
