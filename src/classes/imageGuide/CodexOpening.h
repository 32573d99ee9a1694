// What a codex is opened with.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Colour.h"
#include "engine/display/geometry.h"
#include "value/value.h"

struct CodexOpening {
    struct Layout {
        float scrollTop = 87, spacingY = 0;
        float wearTxtX = 765, wearTxtY = 550;
        int normalType = 1;             // of the button that puts a figure on
        std::string confirmTxt = {};    // none: the common one
        float confirmBtnX = 765, confirmBtnY = 560;
        float characterX = 765, characterY = 530, characterScaleX = 1, characterScaleY = 1;
        float colorGroupX = 910, colorGroupY = 285;
        float effectTxtOffsetX = 770, effectTxtY = 130;
    };
    struct Colours {
        Colour wearTxtColor{255, 249, 181}, unHaveTxtColor{248, 242, 209};
    };

    int wearingCharacterLv = 1;
    Value wearingFigureId = 1, wearingItemId = 1;
    Layout pos = {};
    Colours color = {};
    Value activityType = 2018;
    Callback<> closeListener = {};    // however it closes
};
