// The shelves of an exchange shop: four goods a line, headers between the tiers, and an arrow that scrolls on.
#pragma once
#include "classes/shop/ShopCell.h"
#include "ui/widgets/ScrollView.h"

class ShopPage : public Group {
public:
    ShopPage(const ShopKeeper& keeper, const ShopStyle& style, bool needArrow, Callback<const Value&> onSelected);

    // The first goods if no row has this id; nothing in a shop without any.
    void select(const Value& shopId, bool scrollThere);
    void refresh();

    const std::shared_ptr<ScrollView> scrollView;
    DisplayPtr btn;    // the arrow

private:
    float lineY(int line) const;    // of its middle; line 0 lies above the first
    void findDividers(const TierHeaders& headers, int tiers);
    void addShelves();
    void addHeaders(const std::vector<std::int64_t>& thresholds);
    void addCell(const Value& row, Point at);
    void addHighlight();
    void selected(ShopCell& cell);
    void addArrow();
    void showArrow();

    const ShopKeeper& keeper;
    const ShopStyle& style;
    const Callback<const Value&> onSelected;
    const int lines;
    const float arrowUntil;       // how far the list may have scrolled
    std::vector<int> dividers;    // the lines that they follow
    std::vector<std::shared_ptr<ShopCell>> cells;
    GroupPtr selectGroup;
    Timer::Handle stepping;
};
