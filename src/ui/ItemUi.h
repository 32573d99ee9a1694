// Items as the player sees them.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/registry.h"
#include "value/value.h"

struct ItemIcon {
    Value itemType, itemId;
    Value count = {};    // none: no number
    float width = 84, height = 84;
    bool notBg = false;
    bool notDescBox = false;    // else a tap tells what it is
    bool isTwinkled = false;
    float lightScale = 1;
    bool notBookTip = false, activityStyle = false;
};

class ItemIconGroup : public Group {
public:
    void setItemCount(const Value& count);

    GroupPtr showCountGroup, showCheck;
};

class ItemUi {
public:
    std::shared_ptr<ItemIconGroup> createIcon(ItemIcon icon);    // null for an unknown item
    void showExchangeBox(const Value& award, Callback<> closed = {});
    void showGetMoreBox(const Value& itemType);
};
inline ItemUi& itemUi() { return module<ItemUi>(); }
