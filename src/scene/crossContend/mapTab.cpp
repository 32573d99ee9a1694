/*
 * Shows the academies of the contest map and lets the player occupy or attack one. The map is cut
 * into squares as large as one view, those with academies become the pages of the tab, and turning
 * to a page requests that part of the map. A tap on an academy requests its details and opens a
 * box, from which the choice of a team leads to moving in. That box reads the academy last viewed
 * from the module, so it is built only after the reply.
 */
#include "modules/expeditions/crossContend/ContendAcademyMod.h"
#include "modules/expeditions/crossContend/ContendMinisterMod.h"
#include "modules/expeditions/crossContend/calendar.h"
#include "modules/expeditions/crossContend/tables.h"
#include "modules/player/role/RoleMod.h"
#include "scene/crossContend/contestTabs.h"
#include "scene/page/listed.h"
#include "scene/page/pageTurner.h"
#include "scene/page/pickers.h"
#include "tools/displayNames.h"
#include "tools/lists.h"

#include <algorithm>
#include <cmath>
#include <set>

using namespace page;
using namespace crossContend;
using Place = ContendMapMod::Place;

namespace contestPage {
namespace {
// Both the most that can be chosen and how many are marked beforehand.
constexpr int teamSize = 5;

// The map is cut into squares, each as large as one view.
Place middleOfSquare(Place place) {
    // The side is odd, so each square has a true middle. With a reach of 3 the side is 7, and
    // every x from 7 to 13 gives 7 + 3 = 10.
    constexpr int side = 2 * ContendMapMod::reach + 1;
    // Rounded down as a double because integer division rounds towards zero. With a side of 7, -1
    // belongs to the square from -7 to -1, whose middle is -4; integer division would put it into
    // the square that starts at 0.
    const auto middle = [](std::int64_t at) { return saturated(std::floor(double(at) / side)) * side + side / 2; };
    return {middle(place.x), middle(place.y)};
}

std::vector<Place> squaresWithAcademies() {
    // A set, so several academies in one square make one page, and the pages have a fixed order.
    std::set<Place> squares;
    for (const Value& point : contendMapMod().getCrossContendMap().items())
        if (ContendMapMod::isAcademy(point))
            squares.insert(middleOfSquare({point["X"].integer(), point["Y"].integer()}));
    // One default place stands in for an empty map, since `mapTab` takes the front of this list
    // and clamps the page number to its size.
    if (squares.empty()) squares.emplace();
    return {squares.begin(), squares.end()};
}

bool isFree(const Value& academy) { return academy["OccupantId"].text().empty(); }
bool isOwn(const Value& academy) { return isSameId(academy["OccupantId"], roleMod().getRid()); }

// An academy counts as drained only while nobody holds it; a held one names its holder even with
// no wisdom left. The player's own is sorted out before the relation is judged.
std::string holderOf(const Value& academy) {
    if (isFree(academy)) return text(academy["Wisdom"] == 0 ? "DRAINED" : "FREE");
    if (isOwn(academy)) return text("MINE");
    return text(ContendMapMod::crossContendJudgeRelation(academy) == ContendMapMod::ally ? "ALLY" : "RIVAL");
}

// Whoever has to drive out a rival needs strength as well as patience.
Picking teamPicking(bool hasRival) {
    Picking picking{.title = text(hasRival ? "CHOOSE_FIGHTERS" : "CHOOSE_TEAM"),
        .among = Value::table(),
        .most = teamSize,
        .marked = Value::table()};
    for (const Value& minister : contendMinisterMod().getCrossContendMinisterDate().items()) {
        // The dead and entries without a configured minister cannot be chosen.
        if (minister["State"] == ContendMinisterMod::dead || !minister["MinisterCfgId"]) continue;
        picking.among.push(minister["MinisterCfgId"]);
        // The first ones in the module's order are marked beforehand: of eight available, all
        // eight can be chosen and the first five are marked.
        if (picking.marked.size() < teamSize) picking.marked.push(minister["MinisterCfgId"]);
    }
    picking.noteOf = [hasRival](const Value& id) {
        const Value minister = findById(contendMinisterMod().getCrossContendMinisterDate(), "MinisterCfgId", id);
        // How long a minister can study follows from his rank: the rank gives his patience, and
        // the patience gives the minutes. Against a rival his `HP` is put in front.
        const double patience = getCrossContendTcCrossContendPatience(minister["Rank"]).number();
        const std::string stay = common("MINUTES", {{"{num}", amount(getCrossContendPatienceCanLearnTimes(patience))}});
        return hasRival ? amount(minister["HP"]) + " · " + stay : stay;
    };
    return picking;
}

void moveIn(const Value& academy, const Done& done) {
    pickMinisters(teamPicking(!isFree(academy)), [academy, done](const Value& team) {
        // The callback learns whether there was a fight and shows either the battle or a toast.
        // The call at the end of the chain runs it at once.
        const auto entered = [done](bool hasFought) {
            done.thenClose().after([hasFought] { hasFought ? showBattle() : Module::toast(text("STUDY_BEGUN")); })();
        };
        // The request below is given only the place, so team and academy are put on record before
        // it goes out.
        crossContendMod().updateCrossContendRoleDate({{"MinisterList", team}});
        contendAcademyMod().updateCrossContendEnterAcademy(academy["AcademyType"], academy["AcademyId"]);
        contendAcademyMod().getCrossContendEnterBuildingInfoData(
            {academy["X"].integer(), academy["Y"].integer()}, entered);
    });
}

// The first reason that applies is the one told: the hours, then a study under way, then no wisdom
// left, then an ally. The relation is judged only if somebody holds the academy.
std::string whyNotEnter(const Value& viewed) {
    if (std::string closed = whyNotNow(); !closed.empty()) return closed;
    if (isStudying()) return text("ALREADY_STUDYING");
    if (viewed["Wisdom"] == 0) return text("NO_WISDOM");
    const bool isAlly = !isFree(viewed) && ContendMapMod::crossContendJudgeRelation(viewed) == ContendMapMod::ally;
    return isAlly ? text("HELD_BY_ALLY") : "";
}

// The order of another's ministers would tell against whom to send one's own.
Value defendersToShow() {
    const Value viewed = crossContendMod().getCrossContendAcademy();
    return isOwn(viewed) ? viewed["OccupantData"]["MinisterList"]
                         : ContendAcademyMod::getCrossContendRandomMinisterList();
}

void showAcademy(Sheet& sheet, const Value& academy, const Value& defenders) {
    const Value viewed = crossContendMod().getCrossContendAcademy(), occupant = viewed["OccupantData"];
    const Rates rate = ratesOf(academy["AcademyType"]);
    sheet.status(text("WISDOM_LEFT"), amount(viewed["Wisdom"]));
    sheet.paragraph(text("YIELD", {{"{num}", amount(rate.wisdom)}, {"{time}", timeSpan(saturated(rate.seconds))}}));
    if (!isFree(viewed))
        sheet.row({.icon = Icon::player(occupant),
            .title = getServerName(occupant["SrvId"], occupant["NickName"].text(common("NAMELESS"))),
            .detail = ministerNames(defenders)});
    // There is nothing to occupy or attack in one's own academy, so the sheet ends without a
    // button.
    if (isOwn(viewed)) return;
    sheet.button({.label = text(isFree(viewed) ? "OCCUPY" : "ATTACK"),
        .run = [academy](const Done& done) { moveIn(academy, done); },
        .style = isFree(viewed) ? Action::main : Action::danger,
        .refusal = whyNotEnter(viewed)});
}

Cell academyCell(const Value& listed) {
    // Changed below, so it has to be a copy; otherwise the module's own list would lose its
    // occupant.
    const Value academy = tableOr(listed.copy());
    if (isOwn(academy) && !isStudying()) academy.set("OccupantId", "");    // the study has ended since
    const auto open = [academy](const Done& done) {
        const auto show = [academy, done] {
            if (own()["died"]) return;    // the reply has ended the study, whose boxes come first
            // Taken once, when the box opens. A rival's ministers come in random order, which
            // would otherwise change each time the sheet is drawn.
            const auto defenders = defendersToShow();
            const auto showIt = [=](Sheet& sheet) { showAcademy(sheet, academy, defenders); };
            openCounted({.title = academyName(academy),
                .tabs = {{.show = showIt}},
                .closeOn = {"cross_contend_activity_academy_end"},
                .closed = done.thenFetch()});
        };
        // `show` runs after the reply, because both the defenders and the sheet read the viewed
        // academy from the module.
        contendAcademyMod().getCrossContendBuildingInfoData(
            academy["AcademyType"], academy["AcademyId"], done.after(show));
    };
    return {.icon = Icon::picture(isFree(academy) ? "glyph_court" : "glyph_helmet"),
        .label = academyName(academy),
        .note = holderOf(academy),
        .tap = open,
        .isMarked = isOwn(academy)};
}
}

Tab mapTab() {
    const std::vector<Place> squares = squaresWithAcademies();
    // Starts at the square the player stands in, or at the first if his place is unknown. A square
    // without academies is not in the list, and then page 1 is used.
    const auto home = std::ranges::find(squares, middleOfSquare(contendMapMod().getPosId().value_or(squares.front())));
    // Pages count from 1 and the list from 0, so the third square is page 3.
    const auto number = std::make_shared<int>(home == squares.end() ? 1 : int(home - squares.begin()) + 1);
    const auto show = [number, count = std::ssize(squares)](Sheet& sheet) {
        showCountdown(sheet);
        sheet.status(text("WISDOM"), amount(own()["Wisdom"]));
        sheet.cells(crossContendMod().academies(), academyCell, 4);
        showPageTurner(sheet, number, *number < count);
    };
    // The squares are copied into the tab, so a page number keeps its meaning when the map's data
    // changes. Clamping keeps the index in range: with three squares, page 3 reads entry 2.
    const auto fetch = [number, squares](Done done) {
        *number = std::clamp(*number, 1, int(squares.size()));
        contendMapMod().getCrossContendMapMoveInfoData(squares[std::size_t(*number - 1)], done);
    };
    return {.label = text("ACADEMIES"), .show = show, .fetch = fetch, .locked = whyNotForMe};
}
}
