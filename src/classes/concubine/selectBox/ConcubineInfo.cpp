/*
 * Builds the panel once and afterwards only rewrites its texts and bar. `updateBaseInfo` chooses a
 * consort and shows her numbers without animation. `updateProgress` reads the same consort again
 * and animates the difference from the copy kept in `shown`, so it needs an `updateBaseInfo` for
 * her first.
 */
#include "classes/concubine/selectBox/ConcubineInfo.h"

#include "classes/concubine/selectBox/ConcubineFigure.h"
#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/Transition.h"
#include "modules/family/harem/HaremMod.h"
#include "tools/numbers.h"
#include "ui/HaremUi.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/fontUtils.h"

namespace {
constexpr Size panel{ConcubineFigure::frame.width, 164};
constexpr float labelWidth = 116, margin = 16;
constexpr float experienceY = 28, marksY = 72, attributesY = 104, specialityY = 136;
constexpr float firstColumn = 186, columnWidth = 94, barMiddle = 298;
constexpr std::array marks{"mark_silver", "mark_grain", "mark_scroll", "mark_soldiers"};

Value texts() { return cfgManager().contents("HAREM"); }
}

ConcubineInfo::ConcubineInfo() {
    add<Panel>("row_lacquer", panel.width, panel.height)->setXY(panel.width / 2, panel.height / 2);
    for (const auto& [name, line] :
        {std::pair{"TITLE_EXP", experienceY}, {"CONCUBINE_ATTRIBUTE", attributesY}, {"SPECAIL_ADD", specialityY}}) {
        auto label = addText(*this, {margin, line}, texts()[name].text() + ":", {.size = 18, .colour = Colour::quiet});
        label->setAnchor(0, 0.5f);
        fontAdaptation(*label, {labelWidth, 0});
    }
    bar = add<ProgressBar>(316.f, 0);
    bar->setXY(barMiddle, experienceY);
    constexpr TextStyle onBar{.size = 16, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline};
    experience = addText(*this, {barMiddle, experienceY}, "", onBar);
    // Anchored at its right edge, and the goal at its left, so the two meet at the middle of the
    // bar however long they are, as in "30/120".
    experience->setAnchor(1, 0.5f);
    goal = addText(*this, {barMiddle, experienceY}, "", onBar);
    goal->setAnchor(0, 0.5f);
    for (std::size_t i = 0; i < marks.size(); i++) {
        // The columns stand 94 apart: the third, with i = 2, is at 186 + 2 * 94 = 374. Mark,
        // attribute and speciality share it.
        const float middle = firstColumn + columnWidth * float(i);
        add<Image>(marks[i], 36.f, 36.f)->setXY(middle, marksY);
        attributes[i] = addText(*this, {middle, attributesY}, "", {});
        specialities[i] = addText(*this, {middle, specialityY}, "", {.size = 18, .colour = Colour::own});
    }
    auto more = add<Button>(ButtonLook{.glyph = "glyph_rule", .onRelease = [this] {
                                           // Nothing is on show before the first `updateBaseInfo`,
                                           // and then a press does nothing.
                                           if (shown) haremUi().showAddInfoBox(shown);
                                       }});
    more->setXY(panel.width - 34, experienceY + 2);
    more->setScale(0.67f);
}

Value ConcubineInfo::goalOf(const Value& concubine) {
    // The goal stands in the entry of the title after hers: title 3 looks in that of 4.
    return haremMod().getConcubineTitleCfgWithTitle(concubine["Title"].integer() + 1)["NeedTitleExp"];
}

double ConcubineInfo::shareOf(const Value& concubine, const Value& goal) {
    // Without a goal the bar is full, which also avoids dividing by zero. 30 of 120 gives 0.25.
    return goal.number() > 0 ? concubine["TitleExp"].number() / goal.number() : 1;
}

void ConcubineInfo::showNumbers() {
    // A count still running from `updateProgress` would write over the number set below.
    timer().cancel(counting);
    // A copy keeps the old numbers when the roster's record changes, and `updateProgress` compares
    // with them.
    shown = haremMod().getConcubineInfo(shownId).copy();
    const Value next = goalOf(shown), shares = haremMod().getConcubineSpecialCfg(shown["Special"])["SpecialAdd"];
    experience->setText(uiCommon().numberWithSeparator(shown["TitleExp"].integer()));
    goal->setText(next ? "/" + uiCommon().numberWithSeparator(next) : "/Max");
    for (int i = 0; i < std::ssize(marks); i++) {
        // The tables count from 1 and the arrays here from 0, hence i + 1. A share of 0.125
        // becomes 12.5 percent.
        const double percent = getNumFormPrecision(100 * shares[i + 1].number(), 2);
        writeNumber(*attributes[i], shown["Attribute"][i + 1].integer(), {.size = 18}, columnWidth - 8);
        specialities[i]->setText(percent > 0 ? percentConversion(percent) : texts()["NONE"].text());
    }
}

void ConcubineInfo::updateBaseInfo(const Value& concubineId) {
    shownId = concubineId;
    showNumbers();
    bar->setRatio(shareOf(shown, goalOf(shown)), 0);
}

void ConcubineInfo::updateProgress() {
    // Taken before `showNumbers` replaces `shown`, or there would be no difference left to show.
    const Value before = shown;
    showNumbers();
    bar->setRatio(shareOf(shown, goalOf(shown)));
    // Comes after `showNumbers`, which has cancelled the former count and written the final
    // number; this one runs up to it in 500 ms.
    counting = transitionNumEffect(experience, before["TitleExp"].integer(), shown["TitleExp"].integer(), 500);
    showGain(experience, shown["TitleExp"].integer() - before["TitleExp"].integer());
    // Only the first attribute that changed gets the effect: changes of 0, 5, 3 and 0 show the 5
    // at the second mark. If none changed, a 0 rises from the first.
    for (int i = 0; i < std::ssize(marks); i++)
        if (const auto gain = shown["Attribute"][i + 1].integer() - before["Attribute"][i + 1].integer(); gain != 0)
            return showGain(attributes[i], gain);
    showGain(attributes[0], 0);
}

void ConcubineInfo::showGain(const std::shared_ptr<Text>& number, std::int64_t gain) {
    constexpr double half = 250;
    const GroupPtr rising = haremUi().createConcubineAddNumEffect(gain);
    insert(rising);
    rising->setXY(number->x, number->y - 20);
    transition().to(number, {.xScale = 1.3f, .yScale = 1.3f, .time = half});
    // Starts when the growing ends, after 250 ms, and brings the number back to its size.
    transition().to(number, {.xScale = 1, .yScale = 1, .time = half, .delay = half});
}
