// The button with the item that an attack uses, how many are left, and a tip. Without an item it leads to the shop.
#pragma once
#include "engine/display/Group.h"

struct Edition;

namespace reusable {
class ItemPanel : public Group {
public:
    static constexpr Point itemPlace{568, 570};

    ItemPanel(const Edition& edition, int theme);

    void update(bool hidesTip = false);
    // The item's picture leaves the button while it flies.
    void disappear();
    void appear();

private:
    void addTip();
    void showBuyButton();
    void showItemButton();
    void showCount();
    float iconScale() const;

    const Edition& edition;
    const int theme;
    std::optional<std::int64_t> chosen;    // as it is shown; 0: the player has none
    GroupPtr tip, button, badge;
    DisplayPtr icon;
};
}
