// The palace's furniture that does not stand, at the side of the room. A tapped piece finds a place by
// itself; others are dragged.
#pragma once
#include "scene/love/RoomEditor.h"
#include "ui/widgets/ScrollView.h"

#include <set>

namespace loveUi {
class FurnitureStore : public Group {
public:
    static constexpr Bounds box{876, 8, 1128, 632};

    FurnitureStore(love::Furnishing& furnishing, RoomEditor& hand, Callback<> save, Callback<> leave);

    void show();    // how many of each are left

private:
    struct Ware {
        love::Piece piece;
        std::int64_t left = 0;    // in the store
        int standing = 0;         // one of those in the room; 0: there is none
        bool isLaid = false;      // it is the room's floor or its walls
    };

    void addTabs();
    void openTab(int shelf);
    std::vector<Ware> wares() const;
    void addCard(const Ware& ware, int place);
    void offer(DisplayObject& view, const Ware& ware);

    love::Furnishing& editing;
    RoomEditor& editor;
    int tab = 0;
    std::set<std::int64_t> leading;    // what was left when the tab was opened stands before the rest
    GroupPtr tabs;
    std::shared_ptr<ScrollView> list;
};
}
