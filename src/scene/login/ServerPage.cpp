/*
 * Shows a list of servers as rows with a state dot, a name and a state word, and marks the
 * selected one. The list is fixed at construction; what changes is the selection, read from
 * loginMod. A tap hands the id to serverListMod, and "login_selectServer" makes show build the
 * rows anew.
 */
#include "scene/login/ServerPage.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/Text.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/login/ServerListMod.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"
#include "value/lists.h"

namespace {
struct State {
    const char* text;
    Colour colour;
    float hue, saturation;    // of its dot, whose picture is red
};

const State& stateOf(const Value& server) {
    static constexpr std::array<State, 4> states{{{"CLOSED", Colour::faint, 0, 0}, {"NEW", Colour::own, 155, 0.7f},
        {"BUSY", Colour::warning, 25, 1}, {"FULL", Colour::lacking, 0, 1}}};
    const std::int64_t state = server["state"].integer();
    // A state outside 0 to 3 counts as 1, so 7 is shown as NEW, and the index stays within the
    // array.
    return states[std::size_t(state >= 0 && state < std::ssize(states) ? state : 1)];
}
}

ServerPage::ServerPage(Value list) : servers(std::move(list)) {
    eventManager().addEventListener("login_selectServer", onSelect);
    show();
}

void ServerPage::show() {
    // Cleared first, since show also runs on a page that is filled already.
    clear();
    if (!servers.size()) {
        const std::string text = cfgManager().contents("LOGIN")["NO_RECENT"].text();
        add<Text>(text, TextStyle{.size = 18, .colour = Colour::faint, .width = listWidth})->setXY(listWidth / 2, 60);
        return;
    }
    auto rows = add<ScrollView>(ScrollArea{.width = listWidth, .height = listHeight, .fade = "fade_paper"});
    for (const Value& server : servers.items()) addRow(*rows->content(), server);
}

void ServerPage::addRow(Group& rows, const Value& server) {
    constexpr float rowHeight = 54, apart = 62, widestName = 220;
    const State& state = stateOf(server);
    const bool isSelected = isSameId(server["id"], loginMod().getData("sid"));
    auto row = rows.add<Group>();
    // The row is among the children by now, hence the minus 1: the first is centred at 27, the
    // second at 89, with 8 between them.
    row->setXY(listWidth / 2, apart * float(rows.children().size() - 1) + rowHeight / 2);
    row->add<Panel>(isSelected ? "row_own" : "row", listWidth, rowHeight);
    auto dot = row->add<Image>("red_dot", 16.f, 16.f);
    dot->x = 26 - listWidth / 2;
    dot->hue = state.hue;
    dot->saturation = state.saturation;
    auto name = row->add<Text>(server["name"].text(),
        TextStyle{.colour = isSelected ? Colour::own : Colour::ink, .align = TextStyle::left, .isBold = isSelected});
    fontAdaptation(*name, {widestName, 0});
    name->setAnchor(0, 0.5f);
    name->x = 48 - listWidth / 2;
    const std::string shown = cfgManager().contents("LOGIN")["SERVER_STATE"][state.text].text();
    auto word = row->add<Text>(shown, TextStyle{.size = 18, .colour = state.colour});
    word->setAnchor(1, 0.5f);
    word->x = listWidth / 2 - 20;
    // The id is kept by the handler itself, as the tap comes after this call has ended.
    btnClick(*row, [id = server["id"]] { serverListMod().selectServer(id); });
}
