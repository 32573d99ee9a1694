/*
 * Draws one step as a row: its goal, its award icons, and a stamp or a claim button. update()
 * finds the step for the row through StepOrder and rebuilds the contents of `inside`, so the same
 * row can show another step later. The icons are inserted into the row itself and not into
 * `inside`, because they are borrowed from the shared pool and go back there instead of being
 * cleared away.
 */
#include "scene/activity/list/StepRow.h"

#include "enum/ACTIVITY_CLASS.h"
#include "modules/activities/activity/ActivityMod.h"
#include "runtime/Switches.h"
#include "scene/activity/activityLook.h"
#include "scene/activity/list/StepOrder.h"
#include "scene/page/words.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/UiCommon.h"

using namespace activityLook;

namespace {
constexpr int iconsInLine = 6;
constexpr float firstLineDepth = 150, lineDepth = 110, gap = 8, edge = 18;

std::string deedOf(const Value& activityType) {
    constexpr int usualType = 1;
    Value row = activityMod().getActivityTypeCfg(ACTIVITY_CLASS::TIME_LIMIT, activityType);
    // A type without a row of its own borrows the description of type 1.
    if (!row) row = activityMod().getActivityTypeCfg(ACTIVITY_CLASS::TIME_LIMIT, usualType);
    return row["Desc"].text() + (switches().LANGUAGE == "ja-jp" ? "" : texts()["ACHIEVE"].text());
}
}

PoolCfg<ItemIconGroup> awardIcons() {
    return {.createFun = [](const Value& award) {
        return std::make_shared<ItemIconGroup>(ItemIcon{.itemType = award[1], .itemId = award[2]});
    }};
}

float StepRow::depthOf(const Value& awards) {
    // Six awards give 5 / 6 = 0 further lines and a depth of 150, seven give one and 260. An empty
    // list counts as one line.
    const int furtherLines = std::max(0, awards.size() - 1) / iconsInLine;
    return firstLineDepth + float(furtherLines) * lineDepth;
}

StepRow::StepRow(Value activity, AwardIconPool& pool, Callback<int> claimRow)
    : record(std::move(activity)), iconPool(pool), claim(std::move(claimRow)), inside(add<Group>()) {}

void StepRow::update(int row) {
    const int step = StepOrder(record).stepAt(row);
    const Value awards = record["AwardList"][step];
    // The panel ends 8 before the next row begins, which makes the gap between them.
    const float height = depthOf(awards) - gap;
    inside->clear();
    inside->add<Panel>("row", rowWidth, height)->setAnchor(0, 0);
    showGoal(step);
    showAwards(awards);
    showStatus(record["AchieveStatus"][step], height / 2);
}

void StepRow::showGoal(int step) {
    const std::int64_t score = record["Score"].integer(), goal = record["ConfigData"][step][1].integer();
    const std::string progress =
        "(" + uiCommon().numberWithSeparator(score) + "/" + uiCommon().numberWithSeparator(goal) + ")";
    addPieces(*inside, {.x = edge, .y = 23, .room = rowWidth - 2 * edge},
        {{deedOf(record["ActivityType"]) + " "}, {progress, score >= goal ? Colour::heading : Colour::ink}});
}

void StepRow::showAwards(const Value& awards) {
    constexpr Point first{60, 88};
    constexpr float apart = 94;
    for (const auto& icon : std::exchange(icons, {})) iconPool.put(icon);
    for (const Value& award : awards.items()) {
        const int column = int(icons.size()) % iconsInLine, line = int(icons.size()) / iconsInLine;
        const auto icon = iconPool.get(award[1].text() + "_" + award[2].text(), award);
        // Set on every use, as icons are pooled by type and id and may still carry another award's
        // count.
        icon->setItemCount(award[3]);
        icon->setXY(first.x + float(column) * apart, first.y + float(line) * lineDepth);
        insert(icon);
        icons.push_back(icon);
    }
}

void StepRow::showStatus(const Value& status, float middle) {
    constexpr float buttonX = rowWidth - 100, buttonWidth = 160;
    if (status == achieveStatus::claimed) return inside->add<Image>("stamp_done")->setXY(buttonX, middle);
    const bool canClaim = status == achieveStatus::claimable;
    // Passes on the row and not the step; ActivityInfoDialog::claim() looks the step up and turns
    // away rows other than the first.
    const auto press = [this, canClaim] {
        canClaim ? claim(index) : uiCommon().prompt(page::common("NOTHING_TO_CLAIM"));
    };
    auto button = inside->add<Button>(ButtonLook{
        .label = {.text = texts()["BTN_LABEL"]["GET_AWARD"].text(), .width = buttonWidth}, .onRelease = press});
    button->setSlightGray(!canClaim);
    button->setBadge(canClaim ? -1 : 0);
    button->setXY(buttonX, middle);
}
