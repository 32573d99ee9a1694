/*
 * Opens the island shop as a dialog on top of the shared shop class, adding a title, the back key
 * and the player's score; the shop's red flag is updated before the view is built.
 */
#include "classes/shop/IslandShop.h"
#include "modules/expeditions/island/IslandShopMod.h"
#include "scene/island/islandTabs.h"
#include "ui/widgets/StackPopup.h"

namespace islandPage {
namespace {
class ShopDialog : public IslandShop {
public:
    ShopDialog() {
        createBox({.title = text("SHOP"), .needArrow = true});
        stackPopup().takeBackKey(group(), whileOpen([this] { close(); }));
    }

private:
    DisplayPtr curScore() override {
        return std::make_shared<Text>(
            text("SCORE_OF", {{"{num}", page::amount(own()["Score"])}}), TextStyle{.colour = Colour::heading});
    }
};
}

void openShop() {
    islandShopMod().setIslandShopRed();
    openView<ShopDialog>();
}
}
