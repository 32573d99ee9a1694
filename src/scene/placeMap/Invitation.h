// What the client has to say to a player who has come to the palace: an invitation to a feature, a notice, a reminder.
// All of it waits in one queue, which opens one box at a time, and none while the player is about something else.
// Whoever has something to say registers it beside its screen, and never opens it by himself:
//     const InvitationOf invitation({.name = "tea",
//         .title = [] { return words("TEA", "TITLE"); },
//         .text = [] { return words("TEA", "INVITATION"); },
//         .until = [] { return teaMod().getEnd(); },
//         .isDue = [] { return teaMod().isOpen() && !teaMod().hasInvited(); },
//         .setShown = [](bool wasShown) { teaMod().setInvited(wasShown); },
//         .accept = [] { sceneManager().goTo(teaScene); }});
#pragma once
#include "modules/Module.h"
#include "tools/todayTick.h"
#include "ui/widgets/CheckGroup.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

class Group;

struct Invitation {
    std::string name = {};    // under which its tick "not again today" is kept
    bool isUrgent = false;    // it is the player's own, or soon gone: it comes before all others, and in any login
    std::function<std::string()> title = {}, text = {};
    std::function<Value()> until = {};     // a moment, and the box tells it. What ends sooner comes sooner
    std::function<Value()> awards = {};    // that can be had there, and the box shows them
    std::function<bool()> isDue;
    Callback<bool> setShown;    // after which it is not due
    Callback<> accept = {};
    Callback<> open = {};    // one that has a box of its own needs no title, text, tick and way in
};

struct InvitationOf {
    explicit InvitationOf(Invitation invitation);
};

const std::vector<Invitation>& allInvitations();

class Invitations : public Module {
public:
    static constexpr int mostInLogin = 3;    // of those that are not urgent

    void greetAt(Group& palace);    // as long as this stands

private:
    // Right after the login one box follows the other. From the moment at which the player begins something of his own,
    // the rest waits until he rests at the palace.
    struct Login {
        int shown = 0;
        bool isGreeting = true, wasAtPalace = false;
        std::optional<double> freeSince;    // none while something lies over the palace
        std::weak_ptr<Group> box;
    };

    void init() override { login = {}; }
    void look(const Group& palace);

    Login login;
};

inline Invitations& invitations() { return module<Invitations>(); }

// The tick of such a box. Once it was set in one, it is offered set in all that follow in this login.
CheckText notTodayTick(TodayTick tick);
