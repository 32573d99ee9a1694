/*
 * Shows one big dan at a time, with arrows that step through them and a page that the owning tab
 * completes. Each turn goes through turnTo, which gathers the dan's data, sets the arrows, empties
 * the page group, writes the name and progress, and finally hands the page to the fill callback.
 * The card, the moon and the arrows stay outside that group and so survive the clearing.
 */
#include "scene/activity/season/DanPager.h"

#include "engine/display/Image.h"
#include "i18n/I18nUiManager.h"
#include "modules/activities/season/SeasonConstantMod.h"
#include "modules/activities/season/SeasonDanMod.h"
#include "modules/activities/season/seasonTables.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/fontUtils.h"

namespace {
constexpr float moonSide = 232, nameY = 400, progressY = 452, arrowInwards = 36, arrowScale = 0.75f;
}

DanPager::DanPager(const char* progress, Fill fill)
    : bigDans(seasonDanMod().getSeasonNeedShowAccountDanCfg()), progressText(progress), fillPage(std::move(fill)) {
    addPanel(*this, "panel_tip", card);
    add<Image>("moon", moonSide, moonSide)->setXY(emblemPlace.x, emblemPlace.y);
    page = add<Group>();
    previous = addArrow(-1);
    next = addArrow(1);
    // Comes last, since it uses the page and both arrows.
    turnTo(seasonConstantMod().getUserConstntPage());
}

DisplayPtr DanPager::addArrow(int step) {
    auto arrow = add<Group>();
    auto button =
        arrow->add<Button>(ButtonLook{.glyph = "arrow", .onRelease = [this, step] { turnTo(current + step); }});
    button->setScale(arrowScale);
    // A scale of -1 mirrors the arrow for the left side. It is set on the group, because the
    // button's own scale already serves for its size.
    arrow->xScale = float(step);
    arrow->setXY(step < 0 ? card.xMin + arrowInwards : card.xMax - arrowInwards, nameY);
    return arrow;
}

void DanPager::turnTo(int number) {
    current = number;
    // Places count from 1, and number has to lie within bigDans; hiding the arrow at either end
    // keeps the steps inside.
    const Value dan = bigDans[number], bigDan = dan["VastDan"];
    const DanPage shown{.number = number,
        .isLast = number == bigDans.size(),
        .dan = dan,
        .held = seasonConstantMod().getConstantDanTime(bigDan).integer(),
        .awardRows = seasonConstantMod().getSeasonConstantDanAward(bigDan)};
    previous->isVisible = number > 1;
    next->isVisible = !shown.isLast;
    page->clear();

    auto name = page->add<Text>(
        dan["VastDanName"].text(), TextStyle{.size = 24, .colour = Colour::heading, .face = TextStyle::title});
    // Leaves the arrows free: 280 - 4 * 36 = 136 for the name.
    fontAdaptation(*name, {widthOf(card) - 4 * arrowInwards, 0});
    name->setXY(middleOf(card), nameY);
    if (shown.held > 0)
        page
            ->add<FilledText>(TemplateText{.strs = seasonText(progressText).text(),
                .replaceTxt = {{"num1", {shown.held, Colour::own}}, {"num2", {shown.awardRows.size(), Colour::ink}}},
                .width = widthOf(card) - arrowInwards})
            ->setXY(middleOf(card) + float(i18nUiManager()["ACTIVITY"]["DAN_INFO_X"].number()), progressY);
    fillPage(*page, shown);
}
