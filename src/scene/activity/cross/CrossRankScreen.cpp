/*
 * Gives the full-screen popups of the cross-server rankings their background, ribbon, period line
 * and buttons. Derived screens pass their callbacks to the add methods, and the buttons take fixed
 * places along the right edge. The title and the saint button read current(), so the ranking must
 * be there before such a screen is built.
 */
#include "scene/activity/cross/CrossRankScreen.h"

#include "engine/display/Image.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/rewards/annals/AnnalsAscendMod.h"
#include "runtime/Switches.h"
#include "scene/activity/cross/crossPieces.h"
#include "scene/annals/AnnalsUi.h"
#include "tools/time.h"
#include "ui/widgets/UiCommon.h"

using namespace crossRank;

namespace {
constexpr float topY = 46, rightX = 1082;
}

CrossRankScreen::CrossRankScreen(const std::string& background)
    : ActivityScreen(Backdrop{.maskAlpha = 1, .showsBars = true}) {
    group()->add<Image>("assets/unpack/cross/" + background + ".jpg", SCREEN_W, SCREEN_H)->setXY(HALF_W, HALF_H);
    addRibbon(*group(), {HALF_W, topY}, isDuel() ? text("DUEL") : texts()["NAME"][current()["ActivityType"]].text());
}

void CrossRankScreen::addReturnButton(Callback<> pressed) {
    // The back key gets the callback first, because the next line moves it into the button.
    stackPopup().takeBackKey(group(), pressed);
    group()->add<Button>(ButtonLook{.glyph = "glyph_back", .onRelease = std::move(pressed)})->setXY(rightX, topY);
}

void CrossRankScreen::addRulesButton(Callback<> pressed) {
    constexpr float x = rightX - 82;
    group()->add<Button>(ButtonLook{.glyph = "glyph_rule", .onRelease = std::move(pressed)})->setXY(x, topY);
}

// Slot 0 lies at y 250 and each further one 110 lower, so slot 2 lies at 470.
Point CrossRankScreen::sidePlace(int number) {
    constexpr float firstY = 250, apart = 110;
    return {rightX, firstY + apart * float(number)};
}

std::shared_ptr<Button> CrossRankScreen::addSideButton(
    int number, const char* glyph, const char* label, Callback<> pressed) {
    auto button = group()->add<Button>(
        ButtonLook{.label = {.text = text(label), .width = 100}, .glyph = glyph, .onRelease = std::move(pressed)});
    button->setXY(sidePlace(number).x, sidePlace(number).y);
    return button;
}

void CrossRankScreen::addSaintButton(int number, Value score) {
    const Value id = current()["ActivityId"], type = current()["ActivityType"];
    // Id, type and rank are read while the button is built, so a later press still speaks of the
    // ranking this screen was opened for.
    const Value standing{{"activityType", type}, {"myRank", current()["Rank"].integer()}, {"myScore", score}};
    const auto show = [standing](const Value& reply) { annalsUi::createSaintKingPopupBox(standing, reply); };
    addSideButton(number, "glyph_court", "SAINTS", [this, id, type, show] {
        // The button is always added, so its slot stays reserved; the status only decides whether
        // it is seen. Presses are dropped while a request is open.
        if (!saints.isOpen()) annalsAscendMod().saintAntiqueCrossPopup(id, type, saints.answer(show));
    })->isVisible = annalsAscendMod().getCrossSaintBtnStatus();
}

void CrossRankScreen::addPeriod(const std::string& label, const Value& start, const Value& end) {
    constexpr float y = 610, width = 760, height = 40;
    group()->add<Panel>("panel_tip", width, height)->setXY(HALF_W, y);
    // Label and period form one text with a placeholder, which lets the period have its own colour
    // while both are placed together.
    const auto line = uiCommon().mulColorText2({.strs = label + "#{period}#",
        .replaceTxt = {{"period", {getTimePeriod(start, end), Colour::value}}},
        .txtColor = Colour::body,
        .txtSize = 18});
    group()->insert(line);
    line->setXY(HALF_W, y);
}

void CrossRankScreen::returnToHub() {
    // Without the tag the screen just leaves. With it, the tag is cleared before the hub opens, so
    // it counts for one return only, and leaving is left to the callback.
    if (!crossSetMod().getCrossEnterTag()) return leave();
    crossSetMod().clearCrossEnterTag();
    crossSetMod().openCrossSetDialog(whileOpen([this] { leave(); }));
}
