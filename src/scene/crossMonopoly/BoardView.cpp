/*
 * Draws the monopoly board and plays the player's turns on it. A throw goes to monopolyDiceMod,
 * and the move arrives as the event monopoly_move_func, which fills `way` with the points that the
 * token then walks one by one. While it walks, `moving` holds the popups back, and `asking` keeps
 * a second request from starting while one is open. Labels and buttons are refreshed from the
 * modules, on events and by a regular tick.
 */
#include "scene/crossMonopoly/BoardView.h"

#include "classes/grid/GridFactory.h"
#include "engine/display/Transition.h"
#include "engine/display/shapes.h"
#include "enum/CROSS_MONOPOLY_ACTIVITY.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyAllianceMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyDiceMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyShopMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyVisitMod.h"
#include "modules/expeditions/crossMonopoly/tables.h"
#include "modules/player/item/ItemMod.h"
#include "scene/crossMonopoly/CrossMonopolyUi.h"
#include "scene/crossMonopoly/charms.h"
#include "scene/crossMonopoly/look.h"
#include "scene/dailyEvent/boxes.h"
#include "scene/dailyEvent/pages.h"
#include "scene/page/LastMinutes.h"
#include "scene/page/pickers.h"
#include "ui/ImageGuideUi.h"
#include "ui/RoleUi.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/fontUtils.h"
#include "ui/widgets/playground.h"

namespace crossMonopoly {
namespace {
using dailyEvent::shared;
using page::amount;

constexpr float boardHeight = 800, controlsY = 606;
constexpr double stepTime = 220;
constexpr int byChance = 1, byChoice = 2;     // `RollType`
constexpr int loadedDie = 6, mostPips = 6;    // the item that lets the player choose

std::int64_t loadedDice() {
    return itemMod().getItemNum(ITEMTYPE::ITEM_ACTIVITY, loadedDie, crossMonopolyMod().eventId());
}

// With the cell to which they lead. The gate ends every lap, and a hidden path has steps of its own.
std::string stepsTold(std::int64_t steps) {
    using namespace CROSS_MONOPOLY_ACTIVITY::GRID_TYPE;
    const std::string told = page::Counted(text("STEPS"))(steps);
    const Value cells = getTcCrossMonopolySceneMap(), standsOn = own()["AffairClass"];
    if (isSameId(standsOn, SECRET_ENTRANCE) || isSameId(standsOn, SECRET)) return told;
    // Past the last cell the walk stops at the gate, cell 1. With 40 cells and the token on 38, 2
    // steps name cell 40, while 3 give 41 and so name cell 1. A token without a cell counts as
    // standing on 1.
    const std::int64_t target = crossMonopolyMod().ownToken()["OldGridId"].integer(1) + steps;
    const std::string cell = cellName(int(cells[target <= cells.size() ? target : 1]["AffairClass"].integer()));
    return cell.empty() ? told : told + " · " + cell;
}

void openVitalityBox() {
    dailyEvent::openAffairBox(look(), shared("STAMINA"), [](page::Sheet& sheet) {
        sheet.paragraph(text("STAMINA_TEXT"));
        page::showVitalityOffers(sheet, dailyEvent::staminaOf(look()));
    });
}
}

BoardView::BoardView()
    : View(stackPopup().newPopup()), leaveBoard(monopolyVisitMod().noteBoardOpen()),
      places([](Callback<Value> answered) { monopolyAllianceMod().getMemberPosCfgList(std::move(answered)); },
          [this](const Value& reply) { placeAllies(reply); }) {
    // The order matters: placeToken needs the board, the scroll view and the token from addBoard,
    // and the two show methods write into labels and buttons that addStanding and addControls
    // create. The events are heard last for the same reason.
    addBoard(*addPlayground(*group()));
    addStanding();
    addControls();
    placeToken();
    showStanding();
    showVitality();

    hear("monopoly_move_func", [this](const Value& reply) { move(reply); });
    for (const char* changed : {"update_monopoly_score_info", "update_monopoly_coupon_info",
             "update_monopoly_rank_info", "update_monopoly_top_info"})
        hear(changed, [this](const Value&) { showStanding(); });
    for (const char* changed :
        {"http", "update_monopoly_vit", "update_monopoly_linglongtou_num", "update_assist_help_btn_red_point"})
        hear(changed, [this](const Value&) { showVitality(); });
    hear("monopoly_look_for_help", [this](const Value&) { lookForHelp(); });
    for (const char* over : {"cross_monopoly_close", "__scene"}) hear(over, [this](const Value&) { close(); });
    group()->performWithDelay(
        1000, [this] { tick(); }, 0);
    // Without an alliance there is nobody to place, so the repeated request is not started.
    if (!own()["AllianceId"].text().empty()) places.start();
}

void BoardView::addBoard(Group& ground) {
    scroll = ground.add<ScrollView>(ScrollArea{.width = contentWidth, .height = contentHeight});
    // What flies off the board must not make more of it to scroll through.
    const auto frame = scroll->content()->add<Container>(contentWidth, boardHeight);
    frame->setXY(contentWidth / 2, boardHeight / 2);
    frame->add<Image>(selectThemeAssets("1", "second_bg"), contentWidth, boardHeight);
    const auto land = frame->add<Group>();
    // Moves the origin from the middle of the frame to its top left corner, from which the points
    // of the board are then counted.
    land->setXY(-contentWidth / 2, -boardHeight / 2);
    // Lies outside the scroll view and is added after it, so what it holds is drawn above the
    // board and does not scroll along.
    const auto floating = ground.add<Group>();
    board = land->add<grid::GridFactory>(grid::BoardParams{
        .themeId = crossMonopolyMod().getCrossMonopolyThemeId(), .scrollview = *land, .viewGroup = *floating});

    // Added before the token, so that the player's own figure is drawn above the heads of the
    // allies.
    allies = land->add<Group>();
    const Value worn = monopolyShopMod().getMonopolyWearingItemId();
    token = land->add<Group>();
    const auto figure = imageGuideUi().createBigSpriteRole(MonopolyShopMod::getCharacterTcCfg(worn)["FigureId"], worn);
    figure->setScale(0.3f);
    figure->y = 8;
    // The figure is the only child of the token. Walking moves the group while the hop moves this
    // child, so the two movements do not disturb each other; step() relies on finding it first.
    token->insert(figure);
}

void BoardView::addStanding() {
    constexpr float first = 128, apart = 220, y = 555;
    float x = first;
    // Fills the five label members through their addresses, from left to right at x = 128, 348,
    // 568, 788 and 1008.
    for (auto* line : {&score, &coupons, &rank, &laps, &vitality}) {
        group()->add<Panel>("panel_tip", apart - 12, 34.f)->setXY(x, y);
        *line = addText(*group(), {x, y}, "");
        x += apart;
    }
    group()->add<page::LastMinutes>([] { return crossMonopolyMod().playTimes(); })->setXY(913, 42);
    group()->add<Button>(ButtonLook{.glyph = "glyph_back", .onRelease = [this] { close(); }})->setXY(1085, 42);
}

void BoardView::addControls() {
    const auto add = [this](float x, int style, const std::string& label, Callback<> pressed) {
        const auto button = group()->add<Button>(
            ButtonLook{.normalType = style, .label = {.text = label, .width = 190}, .onRelease = std::move(pressed)});
        button->setXY(x, controlsY);
        return button;
    };
    const auto choose = [this] {
        if (!isReady()) return;
        // The loaded die is not offered while a stop waits. A throw by chance has no such check
        // here; if it is refused, throwDice leads back to the stop.
        if (isStopOpen()) return Module::toast(text("STOP_FIRST"));
        const Value dice = Value::list({ITEMTYPE::ITEM_ACTIVITY, loadedDie, loadedDice()});
        // Each count from the picker is described by stepsTold, so the player sees the cell he
        // would reach. The answer may come after this view has closed, hence whileOpen.
        page::pickCount({stepsTold, page::Icon::item(dice), mostPips, text("LOADED_DIE")},
            whileOpen([this](std::int64_t pips) { throwDice(byChoice, pips); }));
    };
    helpButton =
        add(119, ButtonLook::plain, text("CALLS"), [] { crossMonopolyUi().createAllianceHelpBoxWindowView(); });
    add(321, ButtonLook::plain, page::textOf(page::VitalityTip::more), openVitalityBox);
    charmsButton = group()->add<Button>(ButtonLook{.glyph = "glyph_star", .onRelease = openCharms});
    charmsButton->setXY(467, controlsY);
    resumeButton = add(613, ButtonLook::plain, text("RESUME"), [this] { resume(); });
    chooseButton = add(815, ButtonLook::plain, text("LOADED_DIE"), choose);
    throwButton = add(1017, ButtonLook::gold, text("THROW"), [this] { throwDice(byChance, 0); });
}

// A delivery, or a reply whose box was closed meanwhile, may have queued something with nobody to start it.
void BoardView::tick() {
    showVitality();
    monopolyVisitMod().startPopEvent();
    // Asked after startPopEvent, so that a popup just opened can already count. While something is
    // still being shown the standing keeps its old numbers, unless checkMonopolyInAward holds.
    if (monopolyVisitMod().isAtRest() || crossMonopolyMod().checkMonopolyInAward()) showStanding();
}

void BoardView::showStanding() {
    const auto show = [](Text& line, const std::string& label, const std::string& value) {
        constexpr float room = 188;
        // The tick comes here often, so an unchanged line is spared a new layout. A changed one
        // has to be fitted again, because its width may have grown past the panel.
        if (line.text() == label + " " + value) return;
        line.setText(label + " " + value);
        fontAdaptation(line, {room, 0});
    };
    show(*score, page::common("SCORE"), amount(own()["Score"]));
    show(*coupons, text("COUPONS"), amount(own()["Coin"]));
    show(*rank, text("RANK"), own()["Rank"].integer() > 0 ? amount(own()["Rank"]) : "–");
    show(*laps, text("LAPS"), amount(own()["Laps"]));
}

void BoardView::showVitality() {
    const Value reds = crossMonopolyMod().reds();
    vitality->setText(
        shared("STAMINA") + " " + amount(own()["Vit"]["Remaining"]) + "/" + amount(own()["Vit"]["MaxRounds"]));
    helpButton->setBadge(reds["AssistRed"] || reds["InviteRed"] ? -1 : 0);
    charmsButton->isVisible = hasCharms();
    chooseButton->isVisible = loadedDice() > 0;
    // Grey goes with cases that the handlers answer themselves: isReady tells why the event is
    // shut, the loaded die says STOP_FIRST, and a throw without vitality opens the vitality box.
    const bool isShut = !crossMonopolyMod().checkMonopolyInDailyOpen();
    chooseButton->setSlightGray(isShut || isStopOpen());
    resumeButton->isVisible = isStopOpen();
    resumeButton->setSlightGray(isShut);
    throwButton->setSlightGray(isShut || own()["Vit"]["Remaining"].integer() <= 0);
}

// False during a walk whatever the status says, so that a stop is not offered before the token has
// reached its cell.
bool BoardView::isStopOpen() const { return !moving && own()["AffairContent"]["AffairStatus"] == 0; }

// Not a plain question: it tells the player by toast when the event is closed. A request under way
// or a popup still waiting makes it false without a word.
bool BoardView::isReady() const {
    if (const std::string closed = dailyEvent::whyNotNow(look()); !closed.empty()) {
        Module::toast(closed);
        return false;
    }
    return !asking.isOpen() && monopolyVisitMod().isAtRest();
}

void BoardView::throwDice(int rollType, std::int64_t pips) {
    if (!isReady()) return;
    // Only a throw by chance needs vitality; the loaded die passes this check.
    if (rollType == byChance && own()["Vit"]["Remaining"].integer() < 1) return openVitalityBox();
    // A refusal while a stop is still open brings that stop's box back. Without an open stop
    // nothing more happens here.
    const auto refused = [this](const Value& refusal) {
        if (refusal && isStopOpen()) returnToStop();
    };
    monopolyDiceMod().throwingDice(
        rollType, pips, asking.answer([](const Value&) { monopolyVisitMod().startPopEvent(); }), whileOpen(refused));
}

void BoardView::resume() {
    if (isReady()) returnToStop();
}

// The server knows whether the cell still waits, and brings its box back if so.
void BoardView::returnToStop() {
    monopolyVisitMod().enterMonopolySecondDialog(asking.answer([this](const Value&) { placeToken(); }));
}

// No push tells that an ally has pulled the player out of a pit.
void BoardView::lookForHelp() {
    if (asking.isOpen()) return;
    // The callback captures this hold, so the popups wait until the answer has been dealt with and
    // are let go together with the callback.
    const auto untilAnswered = monopolyVisitMod().holdPopups();
    monopolyVisitMod().enterMonopolySecondDialog(asking.answer([this, untilAnswered](const Value&) {
        placeToken();
        // The status has been renewed by the answer. If the stop is still open, no ally has helped
        // so far.
        if (isStopOpen()) Module::toast(shared("NOBODY_YET"));
    }));
}

Point BoardView::placeOf(const Value& gridId, const Value& affair) const {
    // Numbers count from 1 and are clamped to the list: with 40 points, 45 gives the last one and
    // 0 the first. The list must not be empty, which is why each use is preceded by a check.
    const auto at = [](const auto& list, const Value& number) {
        return list[std::size_t(number.within(1, int(list.size())) - 1)];
    };
    const Value content = affair["AffairContent"];
    // On a hidden path SecretId picks the path and StageId the step on it. If that path is missing
    // or empty, the place falls back to the loop, and without a loop to the middle of the screen.
    if (isSameId(affair["AffairClass"], CROSS_MONOPOLY_ACTIVITY::GRID_TYPE::SECRET) && !board->secretPaths.empty())
        if (const auto path = at(board->secretPaths, content["SecretId"]); !path.empty())
            return at(path, content["StageId"]);
    return board->loop.empty() ? screenMiddle : at(board->loop, gridId);
}

void BoardView::placeToken() {
    const Point place = placeOf(crossMonopolyMod().ownToken()["OldGridId"], own());
    token->setXY(place.x, place.y);
    scroll->scrollTo(screenMiddle.y - place.y);
}

void BoardView::placeAllies(const Value& reply) {
    constexpr float side = 44, lift = 30, apart = 16;
    // Each reply brings the whole list, so the old heads go first. The player himself is skipped,
    // since the token shows him.
    allies->clear();
    const Value standing = Value::table();
    for (const Value& ally : reply["MemberInfoList"].items()) {
        if (isSameId(ally["RoleGuid"], runtime().rid)) continue;
        const Point place = placeOf(ally["GridId"], ally);
        const auto head = roleUi().roleHead({.smallHeadId = ally["SmallHeadId"], .side = side});
        // `standing` counts the heads by cell, so each further ally on the same cell stands 16
        // further to the right instead of covering the one before.
        head->setXY(place.x + apart * float(standing.add(ally["GridId"], 1).integer()), place.y - lift);
        allies->insert(head);
    }
}

void BoardView::move(const Value& reply) {
    target = reply["GridId"];
    const int cells = int(board->loop.size());
    if (cells > 0) {
        // Collects the cells after the present one up to the target, across the gate if need be.
        // With 40 cells, from 38 to 2, it takes 39, 40, 1 and 2. Equal numbers add nothing.
        const int from = crossMonopolyMod().ownToken()["OldGridId"].within(1, cells), to = target.within(1, cells);
        for (int cell = from; cell != to; cell = cell % cells + 1)
            way.push_back(board->loop[std::size_t(cell % cells)]);
    }
    // The end may lie off the loop, on a hidden path, and is then added as a last step. This also
    // makes sure that `way` is not empty when back() is read below.
    if (const Point end = placeOf(target, reply["AffairInfo"]); way.empty() || way.back() != end) way.push_back(end);
    moving = monopolyVisitMod().holdPopups();
    crossMonopolyMod().updateOwnToken({{"IsInMove", true}});
    // The scrolling keeps pace with the walk for up to 6 steps: 4 points take 880, while 10 points
    // are scrolled in 1320 and not in 2200.
    scroll->scrollTo(screenMiddle.y - way.back().y, stepTime * double(std::min<std::size_t>(way.size(), mostPips)));
    step();
}

void BoardView::step() {
    if (way.empty()) {
        // The new cell must be stored before the popups are let go, because the next one may be a
        // move that starts from OldGridId. The exchange empties `moving` first and releases the
        // hold afterwards, so a move begun by that release can set `moving` anew without losing
        // it.
        crossMonopolyMod().updateOwnToken({{"OldGridId", target}, {"IsInMove", false}});
        std::exchange(moving, nullptr).reset();    // the next popup follows, which may be another move
        return;
    }
    const Point next = way.front();
    way.pop_front();
    // The hop takes 176 of the 220 of a step, so the figure has landed before the next step starts
    // a new one.
    upAndDown({.target = token->children().front(), .time = stepTime * 0.8});
    transition().to(token, {.x = next.x, .y = next.y, .time = stepTime, .onComplete = [this] { step(); }});
}
}
