/*
 * Lists the award boxes of the bosses in a popup and lets the player claim them. The popup fetches
 * the bosses of the current theme once and makes a row for each; a row draws itself as locked,
 * claimed or claimable from its boss's status. A claim goes to the server from the row, which on
 * the answer changes its own look and then calls back, so that the popup scrolls on to the next
 * box of interest.
 */
#include "scene/activity/reusable/bossBoxes.h"

#include "configs/CfgManager.h"
#include "net/OneRequest.h"
#include "runtime/Switches.h"
#include "scene/activity/ActivityScreen.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/looks.h"
#include "scene/activity/reusable/wording.h"
#include "tools/numbers.h"
#include "tools/text.h"
#include "ui/ItemUi.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"

namespace reusable {
namespace {
// The list shows a little under four rows at a time, 436 against a pitch of 114; each row is 106
// high and leaves a gap of 8.
constexpr float boxWidth = 800, edge = 24, listTop = 54, listHeight = 436, footnoteY = 510;
constexpr float pitch = 114, rowWidth = boxWidth - 2 * edge, rowHeight = pitch - 8;
constexpr float textX = 20, titleY = 20, awardsY = 68, iconSide = 60, iconGap = 10, stateX = rowWidth - 100;

// Theme 2 takes progress text 4 and theme 4 takes text 1. Theme 3 has none, and like a theme
// beyond the table, or a cross theme other than 1, it gets the general "ACHIEVE" text of its
// number.
Value titleTemplate(const Edition& edition) {
    constexpr int progressTextOfTheme[]{2, 4, 0, 1, 3, 5};    // 0: none
    const int theme = edition.mod().theme();
    Value progress;
    if (edition.isCross) progress = theme == 1 ? texts()["CROSS_ACTIVITY_PROGRESS"][1] : Value();
    else if (theme >= 1 && theme <= std::ssize(progressTextOfTheme))
        progress = texts()["ACTIVITY_PROGRESS"][progressTextOfTheme[theme - 1]];
    return progress ? progress : texts()["ACHIEVE"][theme];
}

// Box 3 fills {index} with "3" and {index2} with 4; a template uses whichever it holds. Just the
// own-server theme 5 has {index} passed through numberChange(). The cross edition's boss name is
// taken as it came, the other goes through translated().
std::string titleOf(const Edition& edition, const Value& boss, int number) {
    constexpr int themeInWords = 5;
    const bool isInWords = !edition.isCross && edition.mod().theme() == themeInWords;
    return extraStringGsub(titleTemplate(edition),
        {{"{index}", isInWords ? numberChange(number) : std::to_string(number)}, {"{index2}", number + 1},
            {"{bossName}", edition.isCross ? boss["BossName"].text() : translated(boss, "BossName")}});
}

// One box of the list. Its look is settled at construction; afterwards a successful claim is the
// one thing that changes it.
class BoxRow : public Group {
public:
    BoxRow(const Edition& ofEdition, Value ofBoss, int number, Callback<> claimed);

private:
    void addAwards(bool isLocked);
    void claim();
    DisplayPtr addStamp();

    const Edition& edition;
    const Value boss;
    const Callback<> onClaimed;
    std::shared_ptr<Button> button;
    OneRequest claiming{*this};
};

BoxRow::BoxRow(const Edition& ofEdition, Value ofBoss, int number, Callback<> claimed)
    : edition(ofEdition), boss(std::move(ofBoss)), onClaimed(std::move(claimed)) {
    constexpr float titleWidth = 650, buttonWidth = 160, lockSide = 48;
    const bool isLocked = boss["status"] == ReusableMod::locked;
    const auto ground = add<Panel>("row", rowWidth, rowHeight);
    ground->setXY(rowWidth / 2, rowHeight / 2);
    if (isLocked) ground->tint = {240, 238, 236};
    const auto title = add<Text>(titleOf(edition, boss, number));
    fontAdaptation(*title, {titleWidth, 0});
    title->anchorX = 0;
    title->setXY(textX, titleY);
    addAwards(isLocked);

    if (isLocked) add<Image>("lock", lockSide, lockSide)->setXY(stateX, rowHeight / 2);
    else if (boss["status"] == ReusableMod::claimed) addStamp();
    else {
        // Made for claimable boxes alone, and null otherwise. claim() may use it unchecked because
        // this button is what calls it.
        button = add<Button>(
            ButtonLook{.label = {.text = cfgManager().contents("BUTTON")["GET_AWARD"].text(), .width = buttonWidth},
                .onRelease = [this] { claim(); }});
        button->setXY(stateX, awardsY - 4);
    }
}

void BoxRow::addAwards(bool isLocked) {
    const auto label = add<Text>(cfgManager().contents("ACHIEVE")["AWARD"].text() + ":",
        TextStyle{.size = 18, .colour = isLocked ? Colour::faint : Colour::body});
    label->anchorX = 0;
    label->setXY(textX, awardsY);
    // Icons are placed by their middle, hence the half side. With a label 50 wide the first lies
    // at 20 + 50 + 10 + 30 = 110 and the next at 180.
    float x = textX + label->width() + iconGap + iconSide / 2;
    for (const Value& award : boss["BoxAward"].items()) {
        const auto icon = itemUi().createIcon(
            {.itemType = award[1], .itemId = award[2], .count = award[3], .width = iconSide, .height = iconSide});
        // Skipped before x moves on, so an award without an icon leaves no gap.
        if (!icon) continue;
        insert(icon);
        icon->setXY(std::exchange(x, x + iconSide + iconGap), awardsY);
        if (isLocked) uiCommon().setFillColor(*icon, {170, 170, 170});
    }
}

// Hands the stamp back so that claim() can animate it; the constructor places it without any
// motion.
DisplayPtr BoxRow::addStamp() {
    auto stamp = add<Image>("stamp_done");
    stamp->setXY(stateX, rowHeight / 2);
    return stamp;
}

void BoxRow::claim() {
    // A second tap before the answer sends nothing.
    if (claiming.isOpen()) return;
    edition.mod().getBossAwardBox(int(boss["boxIndex"].integer()), claiming.answer([this](const Value&) {
        // The status has to be written before onClaimed(), since the popup then searches by status
        // for the row to scroll to.
        boss.set("status", ReusableMod::claimed);
        button->isVisible = false;
        apply8({addStamp()});
        onClaimed();
    }));
}

class BossBoxes : public ActivityScreen {
public:
    explicit BossBoxes(const Edition& edition);

private:
    void updateScrollPos();

    const Value bosses;
    std::shared_ptr<ScrollView> list;
};

BoxFrame frameOf(const Edition& edition) {
    // These two languages get a smaller title, and just in the own-server edition.
    const bool isLong = !edition.isCross && (switches().LANGUAGE == "fr-fr" || switches().LANGUAGE == "pt-pt");
    return {.title = texts()["GET_AWARD_BOX"].text(),
        .titleSize = isLong ? 22.f : 26.f,
        .width = boxWidth,
        .useStackPopup = true};
}

BossBoxes::BossBoxes(const Edition& edition)
    : ActivityScreen(frameOf(edition)), bosses(edition.mod().getChangedReusableActivityBoss(edition.mod().theme())) {
    list = box().content()->add<ScrollView>(
        ScrollArea{.left = edge, .top = listTop, .width = rowWidth, .height = listHeight, .fade = "fade_paper"});
    // Numbers start at 1 like the list's own index, so the first row lies at y = 0.
    for (int number = 1; number <= bosses.size(); ++number)
        list->content()->add<BoxRow>(edition, bosses[number], number, [this] { updateScrollPos(); })->y =
            pitch * float(number - 1);
    const auto footnote =
        box().content()->add<Text>(texts()["GET_AWARD_TIPS"].text(), TextStyle{.size = 18, .colour = Colour::body});
    fontAdaptation(*footnote, {rowWidth, 0});
    footnote->setXY(boxWidth / 2, footnoteY);
    updateScrollPos();
}

// Goes to the first box that can be claimed, else to the first locked one. positionOf() gives 0
// where nothing matches, so once all are claimed max() leads back to row 1. Row 3 means a scroll
// of -228.
void BossBoxes::updateScrollPos() {
    int first = positionOf(bosses, {{"status", ReusableMod::claimable}});
    if (first == 0) first = std::max(1, positionOf(bosses, {{"status", ReusableMod::locked}}));
    list->scrollTo(-pitch * float(first - 1));
}
}
}

void getAwardBox(const Edition& edition) { openView<reusable::BossBoxes>(edition); }
