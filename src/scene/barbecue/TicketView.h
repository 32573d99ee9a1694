// An order on its peg: what is wanted, how long the guest will wait, and who cooks it.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Image.h"
#include "modules/social/barbecue/Kitchen.h"

namespace barbecue {
class TicketView : public Group {
public:
    static constexpr Size paper{156, 150};

    TicketView();

    const DisplayPtr& touchable() const { return area; }
    int order() const { return shown; }    // 0: the peg is free
    void show(const Order& order, Ms now, const std::string& self);
    void setReady(bool isReady);    // a dish that fits it is done
    void clear();                   // it flies up if it was served, else it falls

private:
    void write(const Order& order);
    void mark(const Order& order, const std::string& self);

    const DisplayPtr glow, area;
    GroupPtr sheet, marks;
    std::shared_ptr<Panel> bar;
    int shown = 0, shownPoints = 0;
    std::string shownCook;
};
}
