// How one type of exchange shop looks: its entry in `shopEnvset`.
#pragma once
#include "engine/display/PictureName.h"
#include "value/value.h"

struct ShopStyle {
    static ShopStyle of(const Value& shopType);

    PictureName currency{"island", "icon_gem"};
    float iconItmeScale = 0.5f, iconPageScale = 0.5f;    // of the currency, in a cell and in the panel
    bool newStyle =
        false;           // a header above the first line; prices tell what can be paid, and locked goods keep theirs
    float absY = 135;    // a step of the arrow
    float startY = 800, deltaY = 143, boardOffsetY = 0;
    float btnExChangeY = 80;
    std::string unlockTxt;    // a tier's header

    // Rows that are limited by the day or the week
    struct Period {
        Value limitType;
        std::string limitText, cellFrame;
    };
    const Period* periodOf(const Value& row) const;    // null for all others
    Period daily, weekly;

    struct GoodsIcon {
        float cellSide = 70, panelScale = 1, cellOffsetY = 0;
    };
    GoodsIcon iconOf(const Value& itemType) const;
    Value specialIconItemScore;

    // The texts of the panel
    float nameSize = 22, detailSize = 16, detailWidth = 280;
    float textsY = 250, aboveEffect = 10, aboveSource = 5;
    float buttonTextSize = 24;
    float unlockTextSize = 18;
};
