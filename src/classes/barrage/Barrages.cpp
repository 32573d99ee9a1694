/*
 * Lets chat messages and cheers fly from right to left across the screen in rows. `show` gives a
 * message a free row or queues it; `enter` builds the item, moves it in and, once its tail has
 * cleared the edge, hands the row to the next one waiting. Ordinary messages and cheers have
 * separate `Rows`, but both count them from `look.y1`. `setSwitch` governs ordinary messages only.
 */
#include "classes/barrage/Barrages.h"

#include "classes/barrage/emoticons.h"
#include "configs/CfgManager.h"
#include "engine/display/Transition.h"
#include "modules/games/football/FootballMod.h"
#include "modules/social/chat/ChatMod.h"
#include "tools/random.h"
#include "ui/widgets/PackImg.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/playground.h"

#include <algorithm>

namespace {
constexpr const char *messageEvent = "show_a_barrage_Msg", *cheerEvent = "show_a_special_barrage_Msg";
constexpr float screenWidth = contentWidth;
constexpr std::size_t longestText = 100, longestName = 24;    // letters: no message holds a row for minutes
constexpr Colour outline{40, 24, 16}, gradientFoot{255, 255, 255};

struct CheerStyle {
    Colour text, highlight;
    Point at;
};
constexpr CheerStyle plainCheer{{140, 154, 255}, {24, 196, 135}, {65, 3}};
constexpr CheerStyle grandCheer{{252, 237, 155}, {93, 255, 173}, {115, -3}};
}

// The number of rows is rounded down: a band of 200 with rows of 60 has three. A band lower than
// one row has none and its messages would only queue; for cheers, half the band has to hold a row.
Barrages::Rows::Rows(GroupPtr in, float band, float rowHeight, float speed)
    : layer(std::move(in)), height(rowHeight), velocity(speed), isBusy(std::size_t(band / rowHeight)) {}

void Barrages::Rows::clear() {
    layer->clear();
    isBusy.assign(isBusy.size(), false);
    waiting.clear();
}

Barrages::Barrages(BarrageLook given)
    : look(std::move(given)), sky(addContentWindow(*this)),
      ordinary(sky->add<Group>(), look.y2 - look.y1, look.msgHeight, look.velocity),
      special(sky->add<Group>(), (look.y2 - look.y1) / 2, look.specialMsgHeight, look.velocity2) {
    eventManager().addEventListener(cheerEvent, onCheer);
    setSwitch(look.switchStatus);
}

void Barrages::setSwitch(bool isOn) {
    if (isOn == isSwitchedOn || isRemoved()) return;
    isSwitchedOn = isOn;
    // Either way the ordinary messages, flying or waiting, are dropped; cheers fly on.
    ordinary.clear();
    if (isOn) eventManager().addEventListener(messageEvent, onMessage);
    else eventManager().removeEventListener(messageEvent, onMessage);
}

void Barrages::finalize() {
    // Somebody may hold the overlay beyond its removal.
    onMessage = Listener([](Value) {});
    onCheer = Listener([](Value) {});
    Group::finalize();
}

void Barrages::show(Rows& rows, const Value& message) {
    // A row is free only when nothing waits, as `enter` refills it at once, so a newcomer
    // overtakes nobody.
    const auto free = std::find(rows.isBusy.begin(), rows.isBusy.end(), false);
    if (free == rows.isBusy.end()) rows.waiting.push_back(message);
    else enter(rows, std::size_t(free - rows.isBusy.begin()), message);
}

void Barrages::enter(Rows& rows, std::size_t row, const Value& message) {
    rows.isBusy[row] = true;
    const DisplayPtr item = &rows == &special ? createSpecialBarrages(message) : createSingleBarrage(message);
    rows.layer->insert(item);
    item->setXY(screenWidth, look.y1 + float(row) * rows.height);
    // The first leg ends with the tail `contentSpace` inside the screen. On a screen of 1000, an
    // item 200 wide with a space of 50 goes from 1000 to 750, frees its row and goes on to -200;
    // that is 950 points, the 1000 - 50 below. Both legs have the same speed, so the next item in
    // the row keeps its distance.
    const float width = item->contentWidth(), entry = width + look.contentSpace;
    const auto entered = [=, this, &rows, flying = item.get()] {
        rows.isBusy[row] = false;
        if (!rows.waiting.empty()) {
            const Value next = rows.waiting.front();
            rows.waiting.pop_front();
            enter(rows, row, next);
        }
        removeAfter(
            flying->shared_from_this(), {.x = -width, .time = (screenWidth - look.contentSpace) / rows.velocity});
    };
    transition().to(item, {.x = screenWidth - entry, .time = entry / rows.velocity, .onComplete = whileAlive(entered)});
}

DisplayPtr Barrages::createSingleBarrage(const Value& message) {
    // `txtColors` must not be empty, even if each sender has a colour of their own: the draw comes
    // first.
    Colour colour = look.txtColors[std::size_t(randomNumber(0, double(look.txtColors.size()) - 1))];
    TextFlow flow{.style = {.size = look.txtSize, .outline = outline}, .anchorX = 0};
    if (const auto own = look.specialRidColors.find(message["RoleGuid"].text()); own != look.specialRidColors.end()) {
        colour = own->second;
        flow.style.bottomColour = gradientFoot;
    }
    const auto item = std::make_shared<Group>();
    layOut(*item, withEmoticons(ChatMod::excerpt(message["Text"], longestText), colour), flow);
    return item;
}

DisplayPtr Barrages::createSpecialBarrages(const Value& message) {
    const Value extras = message["Ext"], cheer = footballMod().getSoccerCheerCfg(extras["CheerCfgId"]);
    // Without a zone name the brackets are left out as well.
    const Value zone = ChatMod::getZoneNameTable(message["ServerId"])[1];
    const Value team = footballMod().getCrossSoccerTeamCfgWithTeamId(extras["SupportTeamId"])["TeamName"];
    const CheerStyle& style = cheer["CheerType"] == 2 ? grandCheer : plainCheer;

    const auto item = std::make_shared<Group>();
    // The left middle of the picture is the item's origin. `enter` counts on an item that begins
    // at x 0, since it lets it leave at minus its width.
    packImg().create(item, "football", "cheer_barrage_base_" + cheer["CheerType"].text("1"))->setAnchor(0, 0.5f);
    const auto words =
        uiCommon().mulColorText2({.strs = cfgManager().contents("CHAT")["FOOTBALL_SYSTEM_CHEER_MSG"].text(),
            .replaceTxt = {{"service", {zone ? "[" + zone.text() + "]" : "", style.highlight}},
                {"role", {ChatMod::excerpt(message["Name"], longestName), style.highlight}},
                {"team", {team.text(), style.highlight}}, {"item", {cheer["Desc"].text(), style.text}}},
            .txtColor = style.text,
            .txtSize = 22,
            .txtAnchorX = 0});
    words->setXY(style.at.x, style.at.y);
    item->insert(words);
    return item;
}
