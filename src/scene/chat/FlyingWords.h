// Chat lines that fly above a page while it is open, and the button by which the player stops them.
#pragma once
#include "classes/barrage/Barrages.h"
#include "engine/Callback.h"
#include "scene/page/Row.h"

#include <optional>

class ChatMod;

namespace chatDialog {
class FlyingWords {
public:
    using Setting = bool (ChatMod::*)(std::optional<bool>);    // where the player's choice is kept
    FlyingWords(Setting keptIn, BarrageLook look, Callback<bool> onSwitch = {});

    void show() const;
    void hide() const { overlay->removeSelf(); }
    page::Action button() const;

private:
    const Setting setting;
    const Callback<bool> switched;
    const std::shared_ptr<Barrages> overlay;
};

void letFly(const Value& message);    // above all pages that show such words, as the chat would word it
}
