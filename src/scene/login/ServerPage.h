// A page of servers. A touch selects one.
#pragma once
#include "event/EventManager.h"
#include "ui/widgets/NewTabPanel.h"

class ServerPage : public TabPage {
public:
    static constexpr float listWidth = 370, listHeight = 366;

    explicit ServerPage(Value servers);    // a list of records

private:
    void show();
    void addRow(Group& rows, const Value& server);

    const Value servers;
    Listener onSelect{[this](Value) { show(); }};
};
