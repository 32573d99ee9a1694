/*
 * Serves a player without an alliance: a list fetched page by page, a search by number, a request
 * to join any, and the founding of a new one. The list and the search result share one row
 * builder, so applying and withdrawing work alike in both. Both also watch checkInAlliance: the
 * tab is shown only while it is false, and the box with the search result is over once it is true.
 */
#include "modules/social/alliance/AllianceMembershipMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "scene/alliance/allianceTabs.h"
#include "scene/page/naming.h"
#include "scene/page/pageTurner.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/typedId.h"

using namespace page;

namespace allianceTabs {
namespace {
Row allianceRow(const Value& alliance) {
    const bool hasApplied = alliance["IsApplied"].integer() != 0;
    const auto toggle = [alliance, hasApplied](const Done& done) {
        // IsApplied is flipped by the callback handed to the request, not on the press itself, so
        // the row does not claim an application before there was an answer.
        const Done marked = done.after([=] { alliance.set("IsApplied", int(!hasApplied)); });
        if (hasApplied) allianceMembershipMod().cancelApplyForAlliance(alliance["Id"], marked);
        else allianceMembershipMod().applyForAlliance(alliance["Id"], marked);
    };
    const std::string summary =
        text("SUMMARY", {{"{level}", amount(alliance["Lv"])}, {"{members}", amount(alliance["MemberNum"])},
                            {"{leader}", alliance["LeaderName"].text()}});
    const std::string invitation = alliance["OuterMsg"].text();
    return {.icon = Icon::picture("glyph_alliance"),
        .title = alliance["Name"].text(),
        .detail = invitation.empty() ? summary : summary + "\n" + invitation,
        .actions = {{.label = text(hasApplied ? "WITHDRAW" : "APPLY"),
            .run = toggle,
            .style = hasApplied ? Action::plain : Action::main,
            .refusal = alliance["Id"] ? "" : text("NOT_FOUND")}}};
}

void showFound(const Value& reply) {
    // The one alliance of the reply is wrapped in a list, so that the sheet's rows and its text
    // for emptiness serve it as they serve the tab.
    const auto show = [found = Value::list({reply["Alliance"]})](Sheet& sheet) {
        sheet.whenEmpty(text("NOT_FOUND"));
        sheet.rows(found, allianceRow);
    };
    openBox(
        {.title = text("SEARCH"), .tabs = {{.show = show}}, .isOver = [] { return allianceMod().checkInAlliance(); }});
}

void search(const Done& done) {
    pickText({.title = text("SEARCH"), .placeholder = text("NUMBER")}, [done](const std::string& number) {
        allianceMembershipMod().searchAlliance(typedId(number), done.after(showFound));
    });
}

void found(const Done& done) {
    // Without a price the box opens with no sentence about costs.
    const Value price = priceOf(AllianceMembershipMod::foundAlliance);
    pickName(Named::alliance,
        {.title = text("FOUND"),
            .text = price ? text("FOUNDING_COSTS", {{"{price}", priceText(price)}}) : "",
            .placeholder = text("NAME"),
            .mostLetters = mostNameLetters},
        [done](const std::string& name) {
            allianceMembershipMod().createAlliance({{"AllianceName", name}}, done);
        });
}
}

Tab finding() {
    constexpr int pageSize = 10;
    // Shared, because show and fetch outlive this function: the page turner gets the pointer, and
    // fetch reads the number afresh at each call.
    const auto number = std::make_shared<int>(1);
    const auto show = [number](Sheet& sheet) {
        sheet.whenEmpty(text("NO_ALLIANCES"));
        sheet.rows(sheet.fetched, allianceRow);
        // A full page is taken as the sign that more may follow: 10 rows pass true, 9 pass false.
        showPageTurner(sheet, number, sheet.fetched.size() >= pageSize);
        sheet.button({text("SEARCH"), search, Action::plain});
        sheet.button({text("JOIN_ANY"), [](Done done) { allianceMembershipMod().randomSignInAlliance(done); }});
        sheet.button({text("FOUND"), found});
    };
    return {.label = text("ALLIANCES"),
        .show = show,
        .fetch = [number](Done done) { allianceMembershipMod().getAllianceList(done, *number, done); },
        .isShown = [] { return !allianceMod().checkInAlliance(); }};
}
}
