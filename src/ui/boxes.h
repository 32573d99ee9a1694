// What the boxes of `gameUi` are made from.
#pragma once
#include "ui/widgets/CheckGroup.h"
#include "ui/widgets/FilledText.h"
#include "ui/widgets/PopupBox.h"

// Shows awards that are already saved. An entry is an award {ItemType, ItemId, Count} or a gain {AddType, AddNum}.
struct AwardEffect {
    Value itemList;
    std::optional<float> setX = {}, setY = {};    // where it begins; else the centre
    bool notInBag = false;                        // else they fly into it
    Callback<> listFinish = {};
};

struct AwardPopup {
    std::string header = {};
    GroupPtr content = {};
    std::string tag = {};
    Callback<> closeListener = {};
};

struct Confirmation {
    std::string title, body;    // the body is a template: what comes from others goes into `replaceTxt`
    Callback<> confirm = {};
    bool hasCancel = true;
    Callback<> cancel = {};
    std::string confirmText = {}, cancelText = {};    // none: the common ones
    ReplaceTxt replaceTxt = {};
    std::optional<CheckText> check = {};                 // "not again today"
    DisplayPtr icon = {};                                // beside the body
    bool hasCloseButton = true, useStackPopup = true;    // without both only an answer closes it
};

// Asks before an item is used.
struct ItemUse {
    std::string title;
    Value item;    // {ItemType, ItemId, Count}: how many are held
    std::int64_t useCount = 1;
    std::string body = {};
    Callback<> confirm = {};
};

struct TextButton {
    struct Label {
        std::string text;
        float size = 20, y = 0;
        Colour defaultColor = Colour::ink, overColor = Colour::ink;
    } label;
    Callback<> onRelease = {};
};
