// An item of the store house with its button, which buys it, leads to where it is found, or chooses it.
#pragma once
#include "net/OneRequest.h"
#include "scene/activity/reusable/storeHouse.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/View.h"

namespace reusable {
class StoreRow : public View {
public:
    static constexpr Size size{808, 120};    // from its upper left corner

    // `onTaken` is given the id of the item when it was bought or chosen.
    StoreRow(Group& list, const Edition& edition, Value item, StoreTab tab, Callback<Value> onTaken);

private:
    void addDescription();
    void addSilverDot();
    void showOffer();
    void showPrice();
    std::shared_ptr<Button> addButton(const char* label, ButtonLook::Style style);
    bool isOnSale() const;

    void pressed();
    void buy();
    void goToSource();

    const Edition& edition;
    const Value item;
    const StoreTab tab;
    const Callback<Value> onTaken;
    GroupPtr offer;    // what a purchase changes
    OneRequest asking{*group()};
};
}
