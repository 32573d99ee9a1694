// A box that invites the player to a feature when the palace opens, once a login. It registers itself beside the
// feature's screen:
//     const InvitationOf invitation({.name = "tea",
//         .title = [] { return words("TEA", "TITLE"); },
//         .text = [] { return words("TEA", "INVITATION"); },
//         .isDue = [] { return teaMod().isOpen() && !teaMod().hasInvited(); },
//         .setShown = [](bool wasShown) { teaMod().setInvited(wasShown); },
//         .accept = [] { sceneManager().goTo(teaScene); }});
#pragma once
#include "modules/Module.h"
#include "tools/todayTick.h"
#include "ui/widgets/CheckGroup.h"

#include <functional>
#include <string>
#include <vector>

struct Invitation {
    std::string name = {};    // under which its tick "not again today" is kept
    int order = 100;          // those of cross-server events come first, as the hub has them
    std::function<std::string()> title = {}, text = {};
    std::function<bool()> isDue;
    Callback<bool> setShown;    // after which it is not due
    Callback<> accept = {};
    Callback<> open = {};    // one that has a box of its own needs no title, text, tick and way in
};

struct InvitationOf {
    explicit InvitationOf(Invitation invitation);
};

const std::vector<Invitation>& allInvitations();    // in their order

class Invitations : public Module {
public:
    static constexpr int mostInLogin = 3;

    bool showNext();    // whether there was one

private:
    void init() override { shown = 0; }

    int shown = 0;
};

inline Invitations& invitations() { return module<Invitations>(); }

// The tick of such a box. Once it was set in one, it is offered set in all that follow in this login.
CheckText notTodayTick(TodayTick tick);
