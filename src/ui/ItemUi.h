// Items as the player sees them.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/display/Text.h"
#include "engine/registry.h"
#include "value/value.h"

struct ItemIcon {
    Value itemType, itemId;
    Value count = {};    // none: no number
    float width = 84, height = 84;
    bool notBg = false;         // without its frame, which tells the rarity
    bool notDescBox = false;    // else a tap tells what it is
    bool isTwinkled = false;    // lit from behind
    float lightScale = 1;
};

class ItemIconGroup : public Group {
public:
    explicit ItemIconGroup(const ItemIcon& icon);

    void setItemCount(const Value& count);    // none: no number

    GroupPtr showCountGroup, showCheck;    // the number; the mark of what is chosen, hidden at first

private:
    std::shared_ptr<Text> number;
};

class ItemUi {
public:
    std::shared_ptr<ItemIconGroup> createIcon(const ItemIcon& icon);    // null for an unknown item
    void showDescription(const Value& itemType, const Value& itemId);
    static std::string source(const Value& itemType, const Value& itemId);    // "From: Hunt Shop"; empty if unknown
    void showExchangeBox(const Value& award, Callback<> closed = {});
    void showGetMoreBox(const Value& itemType);
};
inline ItemUi& itemUi() { return module<ItemUi>(); }
