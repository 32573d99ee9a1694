// The palace's furniture that does not stand, at the side of the room. A piece is tapped, and finds its place, or dragged out.
#pragma once
#include "scene/love/RoomEditor.h"
#include "ui/widgets/ScrollView.h"

namespace loveUi {
class FurnitureStore : public Group {
public:
    static constexpr Bounds box{876, 8, 1128, 632};

    FurnitureStore(love::Furnishing& furnishing, RoomEditor& hand, Callback<> save, Callback<> leave);

    void show();    // how many of each are left

private:
    void addTabs();
    void addCard(std::int64_t furnitureId, int place);
    std::vector<std::int64_t> goods() const;

    love::Furnishing& editing;
    RoomEditor& editor;
    int tab = 0;
    GroupPtr tabs;
    std::shared_ptr<ScrollView> list;
};
}
