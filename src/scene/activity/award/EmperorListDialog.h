// The awards of one ranking as a panel for a host's box. It stands still once the time to claim them is over.
#pragma once
#include "engine/display/Group.h"
#include "value/value.h"

#include <string>

class EmperorListInfoDialog;

// Which ranking. At most one of the three kinds is given; with none it is the rank activity of that id.
struct EmperorList {
    Value id = {};
    std::string kind = {};    // "alliance_fight", "cross_siege_donate", "cross_siege_server", "cross_siege_role"
    int crossKind = 0;        // 1 the players, 2 the servers
    int sealKind = 0;         // 1 the players, 2 the alliances
};

// Fills the content of a box of `awardBoxFrame`: `box->content()->add<EmperorListDialog>(EmperorList{.id = id})`.
class EmperorListDialog : public Group {
public:
    explicit EmperorListDialog(const EmperorList& list);

    void clean();    // by the host before it closes the box; a logout needs none

private:
    void checkEnd();

    std::shared_ptr<EmperorListInfoDialog> panel;
    Timer::Handle checks;
};
