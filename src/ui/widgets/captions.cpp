/*
 * Puts plain texts and titled ribbons into a group at a given point.
 */
#include "ui/widgets/captions.h"

#include "engine/display/Image.h"

std::shared_ptr<Text> addText(Group& parent, Point at, const std::string& text, const TextStyle& style) {
    auto made = parent.add<Text>(text, style);
    made->setXY(at.x, at.y);
    return made;
}

GroupPtr addRibbon(Group& parent, Point at, const std::string& title) {
    constexpr float ends = 130, narrowest = 280, height = 60;
    auto ribbon = parent.add<Group>();
    ribbon->setXY(at.x, at.y);
    auto text = std::make_shared<Text>(title, TextStyle{.size = 26, .face = TextStyle::title});
    // The panel goes in before the text and so lies behind it. A title 200 wide gets 330, one 100
    // wide the least width, 280.
    ribbon->add<Panel>("ribbon_title", std::max(narrowest, text->width() + ends), height);
    ribbon->insert(text);
    text->y = -3;
    return ribbon;
}
