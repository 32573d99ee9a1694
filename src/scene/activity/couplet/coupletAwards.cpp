/*
 * Draws awards over the screen that is passed in: a standing panel with what the first place
 * earns, a short strip after a question, and the result of a whole round. The strip and the result
 * share addBand, which opens a band from the middle of the screen, and both lay a mask beneath it
 * to catch taps. The strip removes its own layer, while the result leaves closing to whoever
 * handles its event. Time, rank and round number are read from coupletMod when the result is
 * built, so the mod must have them by then.
 */
#include "scene/activity/couplet/coupletAwards.h"

#include "engine/display/Image.h"
#include "engine/display/Transition.h"
#include "engine/display/shapes.h"
#include "enum/ITEMTYPE.h"
#include "modules/festivals/couplet/CoupletMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/music/MusicMod.h"
#include "runtime/Switches.h"
#include "scene/activity/couplet/coupletPieces.h"
#include "tools/time.h"
#include "ui/RoleUi.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/Spine.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"

using namespace couplet;

namespace {
Value firstPlaceAwards() {
    Value awards;
    // The first place is the row whose range begins and ends at the same place. If several rows
    // do, the last one counts.
    for (const Value& row : coupletMod().getCoupletAward().second.items())
        if (row["Range"][1] == row["Range"][2]) awards = joined({row["AwardList"]});
    // Without such a row awards is still an empty Value, so it passes through tableOr before the
    // removal and the loops of the caller.
    awards = tableOr(awards);
    // The title is left out because the panel draws it as a picture above the list.
    awards.removeIf([](const Value& award) { return award[1] == ITEMTYPE::TITLE; });
    return awards;
}

// A band across the middle of the screen, which opens from there.
GroupPtr addBand(Group& layer, Size size) {
    // The container grows from width 0 while the panel inside has its full size from the start, so
    // the band is uncovered and not stretched.
    auto band = layer.add<Container>(0.f, size.height);
    band->setXY(HALF_W, HALF_H);
    band->add<Panel>("box_lacquer", size.width, size.height);
    transition().to(band, {.width = size.width, .time = 200});
    return band;
}

void addPulsingAwards(Group& content, const Value& awards) {
    constexpr int inRow = 5;
    constexpr float apart = 130, width = inRow * apart;
    auto list = content.add<ScrollView>(
        ScrollArea{.left = -width / 2, .top = 10, .width = width, .height = 160, .fade = "fade_lacquer"});
    // Centres a first row that is not full: three awards begin at (650 - 2 * 130) / 2 = 195, five
    // or more at 65. The sixth goes back to that x, one row lower, at y 180.
    const float first = (width - apart * float(std::min(awards.size(), inRow) - 1)) / 2;
    int place = 0;
    for (const Value& award : awards.items()) {
        const Point at{first + float(place % inRow) * apart, 50 + float(place / inRow) * apart};
        const GroupPtr icon = addAward(*list->content(), at, award, 80, true);
        // place is raised here, after the position has used it. The first icon grows at 200 and
        // shrinks again from 250, just when the second begins to grow, so the pulse runs along the
        // row.
        const double delay = 200 + 50 * place++;
        transition().to(icon, {.xScale = 1.1f, .yScale = 1.1f, .time = 50, .delay = delay});
        transition().to(icon, {.xScale = 1, .yScale = 1, .time = 50, .delay = delay + 50});
    }
}

void addCongratulations(Group& content, float y) {
    const auto [banner, isThere] = spine().create({.jsonName = "congratulations_emperor", .atlasFile = "award_text"});
    // If the animation can't be created, a ribbon with the same message takes its place, so the
    // result still has its headline.
    if (!isThere) {
        addRibbon(content, {0, y}, texts()["ROUND_COMPLETED"].text());
        return;
    }
    content.insert(banner);
    banner->y = y;
    banner->setAnimation(1, "animation", false);
    // The first animation plays once, and its end starts the looping one. The listener holds a
    // plain pointer, as a shared one would let the banner own itself.
    banner->addOnCompleteListener([banner = banner.get()] { banner->setAnimation(1, "animation2", true); });
    banner->play();
}
}

void addFirstPlaceAwards(Group& screen, Callback<> showRanking) {
    constexpr float width = 250, height = 460, apart = 76, edge = 24, side = 64;
    constexpr int scholarTitle = 18;
    auto panel = screen.add<Group>();
    panel->setXY(edge, 90);
    panel->add<Panel>("box_lacquer", width, height)->setXY(width / 2, height / 2);
    auto heading = addText(
        *panel, {width / 2, 42}, texts()["TITLE"][10].text(), {.colour = Colour::heading, .face = TextStyle::title});
    fontAdaptation(*heading, {width - 2 * edge, 0});
    const GroupPtr title = roleUi().createTitleImg(scholarTitle);
    panel->insert(title);
    title->setXY(width / 2, 96);
    // Rows stand at 172, 248 and 324. A fourth at 400 would run into the link, whose middle is at
    // 414.
    float y = 172;
    for (const Value& award : firstPlaceAwards().items()) {
        addAward(*panel, {edge + side / 2, y}, award, side);
        auto name = addText(*panel, {edge + side + 12, y}, itemMod().getItemName(award[1], award[2]), {.size = 18});
        name->setAnchor(0, 0.5f);
        fontAdaptation(*name, {width - 2 * edge - side - 12, 0});
        y += apart;
    }
    auto link = panel->add<Group>();
    link->setXY(width / 2, height - 46);
    // Widens the area for taps to 160 by 48, whatever the length of the translated text. The line
    // beneath follows the text's own width instead.
    link->add<TouchArea>(160.f, 48.f);
    const float linkWidth = link->add<Text>(texts()["TITLE"][11].text(), TextStyle{.colour = Colour::own})->width();
    link->add<Rect>(linkWidth, 2.f, Colour::own)->y = 15;
    btnClick(*link, std::move(showRanking));
    panel->alpha = 0.01f;
    transition().to(panel, {.alpha = 1, .time = 200, .delay = 900});
}

void showQuestionAwards(Group& screen, const Value& awards) {
    constexpr float apart = 120;
    musicMod().play("travel", 2);
    auto layer = screen.add<Group>();
    const auto remove = [layer = layer.get()] { layer->removeSelf(); };
    // Taps in the first 200, while the band is still opening, are ignored, so a leftover tap from
    // the answering does not close the strip unseen.
    const double opened = timer().uptime() + 200;
    uiCommon().createMaskLayer({.parent = layer, .tapListener = [=] {
                                    if (timer().uptime() >= opened) remove();
                                }});
    const GroupPtr band = addBand(*layer, {600, 220});
    addText(*band, {0, -70}, texts()["AWARDS_RECEIVED"].text(),
        {.size = 24, .colour = Colour::heading, .face = TextStyle::title});
    // Centres the row around the band's middle: two awards stand at -60 and 60, three at -120, 0
    // and 120.
    float x = -apart * float(awards.size() - 1) / 2;
    for (const Value& award : awards.items()) addAward(*band, {std::exchange(x, x + apart), 4}, award, 80, true);
    // Closes the band from 800 to 1000 after the start and then removes the whole layer, the mask
    // included. A tap on the mask does the same earlier.
    transition().to(band, {.width = 0, .time = 200, .delay = 800, .tag = "coupletShowSward", .onComplete = remove});
}

void showRoundResult(Group& screen, const Value& awards) {
    const CoupletMod& quiz = coupletMod();
    musicMod().play("other", 3);
    auto layer = screen.add<Group>();
    // The tap only raises the event. Nothing here removes the layer, so a listener has to close
    // the screen.
    uiCommon().createMaskLayer(
        {.alpha = 0.7f, .parent = layer, .tapListener = [] { eventManager().dispatchEvent("close_couplet_main_ui"); }});
    // The texts and icons sit in a group of their own, so that they can fade in while the band's
    // panel is already visible.
    auto content = addBand(*layer, {1100, 400})->add<Group>();
    addCongratulations(*content, -140);
    addEmblem(*content, {0, -50}, quiz.getRoundId());
    const Value labels = texts()["TITLE"];
    const TextStyle style{.size = 24, .colour = Colour::heading};
    addText(*content, {-200, -50}, labels[5].text() + formatTime(quiz.getUseTime().integer()), style);
    addText(*content, {200, -50}, labels[6].text() + numbered(labels[12], quiz.getRank().integer()), style);
    addPulsingAwards(*content, awards);
    content->alpha = 0.01f;
    transition().to(content, {.alpha = 1, .time = 300});
}
