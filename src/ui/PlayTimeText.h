// How long a player whose time is limited has played today, and how long there is to go. It stands above every scene.
#pragma once
#include "engine/display/Text.h"
#include "event/EventManager.h"

class PlayTimeText : public Text {
public:
    PlayTimeText();

private:
    void refresh();

    Listener onChange{[this](Value) { refresh(); }};
};
