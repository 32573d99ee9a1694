/*
 * Shows won awards on panels laid over the whole stage. openPanel() supplies the mask and the tap,
 * addScroll() the unrolling; the small panel closes by itself, the large one with its list waits
 * for a tap. The weak pointers `once` and `tenTimes` tell whether such a panel is still up, and a
 * second of its kind is refused with false. `done` lets the caller go on: after the small panel
 * has closed, at the tap on the large one in the cross edition, and otherwise shortly after the
 * large one opens.
 */
#include "scene/activity/reusable/inside/AwardPanels.h"

#include "engine/display/Stage.h"
#include "engine/display/Transition.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/music/MusicMod.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/looks.h"
#include "scene/activity/reusable/inside/useSwitches.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/Spine.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/captions.h"

namespace reusable {
namespace {
constexpr double openingTime = 200;

bool isOpen(const std::weak_ptr<Group>& panel) {
    const GroupPtr shown = panel.lock();
    return shown && !shown->isRemoved();
}

// A tap anywhere reaches the panel itself, and no touch what lies below.
GroupPtr openPanel(float maskAlpha, std::function<void(Group&)> tapped) {
    auto panel = stage().root()->add<Group>();
    // A plain reference, because the panel stores this function: a shared pointer in it would keep
    // the panel alive for good.
    const auto onTap = [tapped = std::move(tapped), &panel = *panel] { tapped(panel); };
    uiCommon().createMaskLayer({.alpha = maskAlpha, .parent = panel, .tapListener = onTap});
    panel->onTap([onTap](const TapEvent&) { return onTap(), true; });
    return panel;
}

// Unrolls from the middle of the screen.
GroupPtr addScroll(Group& panel, Size size, Callback<> opened = {}) {
    auto clip = panel.add<Container>(0.f, size.height);
    clip->setXY(screenMiddle.x, screenMiddle.y);
    transition().to(clip, {.width = size.width, .time = openingTime, .onComplete = std::move(opened)});
    return clip;
}

void addHeading(Group& scroll, float y) { addRibbon(scroll, {0, y}, texts()["GOT_AWARD"].text()); }

// An icon at its origin, and a text below.
GroupPtr addCell(Group& parent, const DisplayPtr& icon, const std::string& caption, float width) {
    constexpr float captionY = 40;
    auto cell = parent.add<Group>();
    cell->insert(icon);
    auto text = cell->add<Text>(caption, TextStyle{.size = 18, .width = width});
    text->setAnchor(0.5f, 0);
    text->y = captionY;
    return cell;
}

std::string captionOf(const Award& award) {
    return itemMod().getItemName(award.type, award.id) + " +" + uiCommon().numberWithSeparator(award.count);
}

void addOnceAwards(Group& scroll, const Value& reply, float y, float room) {
    constexpr float iconSide = 70;
    const std::vector<Award> awards = awardsOf(reply);
    const bool isFew = awards.size() < 2;
    const float step = isFew ? 150 : float(metric("AWARD_SPACE").number());
    const float width = float(metric("NAME_WIDTH").number());
    // One award or none starts at -70. Otherwise the start moves left by 60 for each award beyond
    // two: -120 for two, -240 for four.
    float x = isFew ? -70 : -120 - float(awards.size() - 2) * 60;
    auto row = scroll.add<Group>();
    row->y = y;
    // `last` is where the last award stands, and the span adds half a cell at either end. Say four
    // awards with step 150 and width 120: x runs from -240 to 360, the span is 720, and a room of
    // 552 shrinks the row to about 0.77 and moves it by -46 to centre it.
    if (const float last = x + step * float(awards.size()), span = last - x + width; span > room) {
        row->setScale(room / span);
        row->x = -(x + last) / 2 * room / span;
    }
    auto score = std::make_shared<Image>(PictureName("reusactivity", "small_drill_fight_point"), 60.f, 60.f);
    addCell(*row, score, texts()["RANK"][13].text() + reply["AddScore"].text("0"), width)->x = x;
    for (const Award& award : awards) addCell(*row, awardIcon(award, iconSide), captionOf(award), width)->x = x += step;
}

void addAwardGrid(Group& content, const Value& reply, bool isCross) {
    constexpr int columns = 5;
    constexpr Point first{115, 50};
    constexpr float iconSide = 78, columnStep = 150, rowStep = 160, rowGap = 16;
    int index = 0;
    float y = first.y, tallest = 0;
    for (const Award& award : awardsOf(reply)) {
        // In the cross edition the next row follows the tallest cell of the one just filled, which
        // is reset for the new row: a cell 130 high brings it 146 lower. Elsewhere rows are 160
        // apart.
        if (index > 0 && index % columns == 0) y += isCross ? std::exchange(tallest, 0.f) + rowGap : rowStep;
        const GroupPtr cell = addCell(content, awardIcon(award, iconSide), captionOf(award), isCross ? 120 : 140);
        cell->setXY(first.x + float(index % columns) * columnStep, y);
        tallest = std::max(tallest, cell->height());
        // The first cell swells after 200 ms, when the scroll is open, and each further one 50 ms
        // later; the way back starts as the swelling ends.
        const double swells = openingTime + index++ * 50;
        transition().to(cell, {.xScale = 1.1f, .yScale = 1.1f, .time = 50, .delay = swells});
        transition().to(cell, {.xScale = 1, .yScale = 1, .time = 50, .delay = swells + 50});
    }
}

void addTenTimesHeading(Group& scroll, float y) {
    const auto [animation, status] = spine().create({"get_award", "award_text"});
    if (status == 0) return addHeading(scroll, y);
    animation->y = y;
    animation->setAnimation(0, "animation", false);
    animation->addOnCompleteListener([&shown = *animation] { shown.setAnimation(0, "animation2", true); });
    animation->play();
    scroll.insert(animation);
}
}

AwardPanels::~AwardPanels() {
    // The panel hangs on the stage and its tap handler uses `this`, so it must not outlast this
    // object. The large panel's handler has copies of its own.
    if (const GroupPtr panel = once.lock()) panel->removeSelf();
}

bool AwardPanels::showOnceAward(const Value& reply, Callback<> done) {
    constexpr Size size{600, 300};
    constexpr double closesAfter = 800;
    if (isOpen(once)) return false;
    musicMod().play("travel", 2);
    const auto close = [done = std::move(done)](Group& panel) {
        const Callback<> next = done;    // this function goes with the panel
        // Removed before `next` runs, so that the caller can open the next panel from there
        // without being refused.
        panel.removeSelf();
        next();
    };
    // Shared by the two functions below: taps count once the scroll is open, and not at all during
    // automatic use, when the panel closes on its own after 800 + 200 ms.
    const auto isUnrolled = std::make_shared<bool>();
    const GroupPtr panel = openPanel(0.01f, [this, close, isUnrolled](Group& tapped) {
        if (*isUnrolled && !edition.mod().getReusableActivityAutoUseItem()) close(tapped);
    });
    once = panel;
    const GroupPtr scroll = addScroll(*panel, size, [isUnrolled] { *isUnrolled = true; });
    transition().to(
        scroll, {.width = 0, .time = openingTime, .delay = closesAfter, .onComplete = [close, &panel = *panel] {
                     close(panel);
                 }});
    const float raised = edition.isCross ? 10 : 0;
    scroll->add<Panel>(artOr("assets/unpack/box/blue_info_bg.png", "box_lacquer"), size.width - 24, 200.f);
    addHeading(*scroll, -96 - raised);
    addOnceAwards(*scroll, reply, -24 - raised - float(metric("ICON_Y").number()), size.width - 48);
    return true;
}

bool AwardPanels::showTenTimesAward(const Value& reply, Callback<> done) {
    constexpr Size size{1100, 560}, box{880, 420};
    constexpr float listWidth = 830;
    const bool isAutomatic = edition.mod().getReusableActivityAutoUseItem();
    if (isOpen(tenTimes)) return false;
    musicMod().play("other", 3);
    // In the cross edition the tap also calls `done`; elsewhere it gets an empty callback, as the
    // timer below does that.
    const GroupPtr panel = openPanel(0.7f, [atTap = edition.isCross ? done : Callback<>()](Group& tapped) {
        const Callback<> next = atTap;    // this function goes with the panel
        tapped.removeSelf();
        next();
    });
    tenTimes = panel;
    if (!edition.isCross) timer().performWithDelay(1, done);    // also if the panel is tapped away before
    const GroupPtr scroll = addScroll(*panel, size);
    scroll->add<Panel>(artOr("assets/unpack/other/win_award_bg.png", "box_lacquer"), box.width, box.height);
    addTenTimesHeading(*scroll, -box.height / 2);
    auto list = scroll->add<ScrollView>(
        ScrollArea{.left = -listWidth / 2, .top = -160, .width = listWidth, .height = edition.isCross ? 320.f : 340.f});
    addAwardGrid(*list->content(), reply, edition.isCross);
    list->alpha = 0.01f;
    transition().to(list, {.alpha = 1, .time = 300});
    if (isAutomatic) panel->insert(createStopButton(edition));    // the panel covers the screen's own
    return true;
}
}
