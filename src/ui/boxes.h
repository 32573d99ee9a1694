// What the boxes of `gameUi` are made from.
#pragma once
#include "engine/Callback.h"
#include "ui/FilledText.h"
#include "ui/StackPopup.h"

#include <optional>
#include <string>

// Shows awards that are already saved. An entry is an award {ItemType, ItemId, Count} or a gain {AddType, AddNum}.
struct AwardEffect {
    Value itemList;
    std::optional<float> setX = {}, setY = {};    // where it begins; else the centre
    int showType = 0;
    bool notInBag = false;
    Callback<> listFinish = {};
};

// A frame with a title and a rope button that closes it.
struct BoxFrame {
    std::string background = "assets/unpack/bg/big_window_bg.png";
    std::string title = {};
    float titleSize = 24;
    bool gradient = false;
    float width = 0, height = 0;                            // 0: those of the background
    std::optional<float> closeBtnX = {}, closeBtnY = {};    // from the middle of the box; else its upper right corner
    int ropeType = 1;
    Callback<> closeListener = {};
    bool guideClose = false;
    bool useStackPopup = false;    // the back key closes it
    GroupPtr parent = {};          // else it stands above the screen
};

class PopupBox : public Popup {
public:
    void removeGroup() { removeSelf(); }

    float boxWidth = 0, boxHeight = 0;
};

struct RopeButton {
    int ropeType = 1;    // 3: in a title band, without a knot
    Callback<> onRelease = {};
};

struct AwardPopup {
    std::string header;
    GroupPtr content = {};
    std::string tag = {};
    Callback<> closeListener = {};
};

struct Confirmation {
    std::string title, body;
    Callback<> confirm = {};
    float height = 340;
    bool hasCancel = true;
    Callback<> cancel = {};
    std::string confirmText = {}, cancelText = {};    // none: the common ones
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
