/*
 * Draws one row of an endless milestone list and redraws it when the list gives it another
 * position. An update reloads the milestone and rebuilds the ground, the icons and then the state,
 * each in a group of its own. showState can also be called alone, as it replaces just the state
 * group and sets the check marks. The rows share the event, the progress, the claim callback and a
 * pool of icons, to which a row returns its old icons before it takes new ones.
 */
#include "scene/activity/season/MilestoneRow.h"

#include "configs/CfgManager.h"
#include "modules/activities/season/SeasonMod.h"
#include "scene/activity/award/sheet/art.h"
#include "scene/activity/season/seasonPage.h"
#include "scene/page/words.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/Sprite.h"
#include "ui/widgets/UiCommon.h"

namespace {
constexpr float rowWidth = widthOf(onSheet), edge = 18, headingY = 23;
constexpr float iconSide = 84, iconsApart = 94, iconsY = 88, buttonWidth = 160;
constexpr Point buttonPlace{rowWidth - edge - buttonWidth / 2, MilestoneRow::height / 2};
constexpr float room = rowWidth - 3 * edge - buttonWidth;
constexpr std::size_t seasonGains = 2;    // score and dan experience lead every row
}

MilestoneRow::MilestoneRow(std::shared_ptr<Milestones> list, int position)
    : shared(std::move(list)), ground(add<Group>()), iconRow(add<Group>()), state(add<Group>()) {
    MilestoneRow::update(position);
}

void MilestoneRow::update(int position) {
    index = position;
    milestone = shared->event.secondStageList[position];
    const bool isSpecial = milestone["IsSpecialShow"].integer() != 0;
    addGround(isSpecial);
    // The score and the dan experience go first, so that they become icons 0 and 1, which
    // showState counts on through seasonGains. The icons have to exist before showState runs.
    addIcons(joined({Value::list({milestone["SeasonScore"], milestone["DanExp"]}),
                 shared->event.response["SecondStageAwardCfg"][position]["AwardList"]}),
        isSpecial);
    showState();
}

void MilestoneRow::addGround(bool isSpecial) {
    constexpr int frames = 20, ms = 1800, withoutEnd = 0;
    const std::string prefix = "season_second_stage/season_second_stage_";
    ground->clear();
    addPanel(*ground, isSpecial ? "row_own" : "row", {0, 0, rowWidth, height});
    // The glow needs its art; when the first frame is missing, a special row keeps just its own
    // ground.
    if (!isSpecial || !hasArt(prefix + "1.png")) return;
    auto glow = uiCommon().createBigSprite(prefix, frames, ms, {}, withoutEnd);
    glow->setXY(rowWidth / 2, height / 2);
    ground->insert(glow);
    glow->play();
}

void MilestoneRow::addIcons(const Value& awards, bool isSpecial) {
    constexpr Colour highlighted{246, 210, 100};
    // exchange empties the vector as the icons are handed back, so the positions below count from
    // 0 again: the third icon starts at 2 * 94 = 188.
    for (const auto& icon : std::exchange(icons, {})) shared->icons.put(icon);
    iconRow->clear();
    for (const Value& award : awards.items()) {
        const float left = float(icons.size()) * iconsApart;
        addPanel(*iconRow, isSpecial ? "item_frame_5" : "item_frame_1",
            {left, -iconSide / 2, left + iconSide, iconSide / 2});
        auto icon = icons.emplace_back(shared->icons.get(award[1].text() + "_" + award[2].text(), award));
        iconRow->insert(icon);
        icon->setXY(left + iconSide / 2, 0);
        icon->setItemCount(award[3]);
        // An icon from the pool may still carry the colour of a special row, so the plain case has
        // to undo it.
        if (isSpecial) uiCommon().setFillColor(*icon->showCountGroup, highlighted);
        else uiCommon().cancelFillColor(*icon->showCountGroup);
    }
    iconRow->setXY(edge, iconsY);
    // Shrinks but does not enlarge: a strip 1.25 times as wide as the room is scaled to 0.8, a
    // narrower one stays at 1.
    iconRow->setScale(std::min(1.f, room / iconRow->width()));
}

void MilestoneRow::showState() {
    const bool isReached = shared->progress >= milestone["ProgressValue"].number();
    const bool isClaimed = isReached && seasonMod().isSecondStageClaimed(shared->event.activityType, index);
    for (std::size_t at = 0; at < icons.size(); at++)
        icons[at]->showCheck->isVisible = at < seasonGains && isReached && !isClaimed;

    state->clear();
    addHeading(isReached);
    if (isClaimed) return state->add<Image>("stamp_done")->setXY(buttonPlace.x, buttonPlace.y);
    // Keeps isReached as it was when drawn, so after a change of progress showState must run
    // again. The claim callback and the index are read at the press.
    const auto press = [this, isReached] {
        isReached ? shared->claim(index) : uiCommon().prompt(page::common("NOTHING_TO_CLAIM"));
    };
    auto button = state->add<Button>(
        ButtonLook{.label = {.text = cfgManager().contents("BUTTON")["GET_AWARD"].text(), .width = buttonWidth},
            .onRelease = press});
    button->setSlightGray(!isReached);
    button->setXY(buttonPlace.x, buttonPlace.y);
}

void MilestoneRow::addHeading(bool isReached) {
    const std::string task = std::to_string(index) + ". " + shared->event.taskTypeCfg["TaskDesc"].text();
    const std::string progress = uiCommon().numberWithSeparator(shared->progress) + "/" +
                                 uiCommon().numberWithSeparator(milestone["ProgressValue"]);
    state
        ->add<FilledText>(TemplateText{.strs = "#{task}# #({progress})#",
            .replaceTxt = {{"task", {task}}, {"progress", {progress, isReached ? Colour::reached : Colour::ink}}},
            .width = room,
            .height = 2 * headingY,
            .txtAnchorX = 0})
        ->setXY(edge, headingY);
}
