/*
 * Adds the night picture, the seal and the two title lines to a screen. The callers add their own
 * widgets after it, lest the picture cover them.
 */
#include "scene/login/titlePage.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/Text.h"
#include "runtime/Switches.h"
#include "ui/widgets/fontUtils.h"

void addTitlePage(Group& screen) {
    constexpr float left = 70, widest = 400;
    const Value texts = cfgManager().contents("LOGIN");
    screen.add<Image>("scene_night")->setXY(HALF_W, HALF_H);
    const auto add = [&](const char* text, float y, TextStyle style) {
        auto line = screen.add<Text>(texts[text].text(), style);
        fontAdaptation(*line, {widest, 0});
        line->setAnchor(0, 0.5f);
        line->setXY(left, y);
    };
    // Centred 24 to the right, so the 48 wide seal begins at 70 like the lines.
    screen.add<Image>("assets/unpack/login/seal.png", 48.f, 48.f)->setXY(left + 24, 200);
    add("TITLE", 262,
        {.size = 46,
            .colour = Colour::heading,
            .align = TextStyle::left,
            .face = TextStyle::title,
            .outline = Colour::outline});
    add("SUB_TITLE", 308, {.colour = Colour::onPicture, .align = TextStyle::left, .outline = Colour::outline});
}
