/*
 * Turns a minister's record into stacked lines of text, whose wording a caller's function supplies
 * anew at each update.
 */
#include "classes/minister/selectBox/MinisterPart.h"

#include "configs/CfgManager.h"
#include "ui/widgets/fontUtils.h"

Value academyText(Key name) { return cfgManager().contents("ACADEMY")[name]; }

MinisterLines::MinisterLines(const Value& minister, Write writer, const TextStyle& style, float width)
    : write(std::move(writer)), room(width), look(style) {
    update(minister);
}

void MinisterLines::update(const Value& minister) {
    constexpr float leading = 1.35f;
    const std::vector<std::string> texts = write(minister);
    // Text objects are made only for lines beyond those already there; with size 16 the second
    // stands 16 * 1.35 = 21.6 below the first.
    while (lines.size() < texts.size()) {
        auto line = add<Text>("", look);
        line->y = float(lines.size()) * look.size * leading;
        if (look.align == TextStyle::left) line->setAnchor(0, 0.5f);
        lines.push_back(line);
    }
    for (std::size_t i = 0; i < texts.size(); i++) {
        lines[i]->setText(texts[i]);
        lines[i]->setStyle(look);
        fontAdaptation(*lines[i], {room, 0});
    }
}
