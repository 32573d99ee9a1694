// Where the player uses his items on the minister or consort of a ranking: he chooses one, and taps the figure.
#pragma once
#include "net/OneRequest.h"
#include "ui/widgets/View.h"

class CountSlider;
class ItemIconGroup;

class RaisingArea : public View {
public:
    RaisingArea(GroupPtr place, Value ranking);

private:
    struct Item {
        Value type, id;
        std::int64_t held() const;
    };

    void chooseFirstItem();
    void addUseZone();
    void addGetItemsButton();
    void choose(Item item);
    void addOptions();
    void use();
    void showUse(const Item& item, const Value& reply);
    void showAffection(const Value& gain);
    void afterUse();

    const Value record;
    Item chosen;
    std::int64_t perUse = 1;
    GroupPtr controls, choice;    // `choice`: all that depends on the chosen item
    std::shared_ptr<ItemIconGroup> icon;
    std::shared_ptr<CountSlider> slider;
    DisplayPtr heart;
    Timer::Handle heartShown;
    OneRequest raising{*group()};    // also open while a box offers to send the request again
};
